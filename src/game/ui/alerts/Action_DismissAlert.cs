/*
 * Closes the current alert through alertBox; a button without its own text says the common "OK".
 */
namespace Cindervale;

/// <summary>Closes the alert that is shown.</summary>
public sealed class Action_DismissAlert(string buttonText = "") : Action
{
    public override string ConfirmText => buttonText.HasLength() ? buttonText : GetString("COMMON_OK");

    public override void ExecuteAction() => alertBox.DismissCurrentAlert();
}
