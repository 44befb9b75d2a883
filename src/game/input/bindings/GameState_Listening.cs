/*
 * Shows an alert while an action waits for its new key or button, and closes it again. Becoming
 * current enables the state and shows the alert; a subclass then reads input in Frame and ends
 * with LeaveAsItWas or Confirm. Both go through CloseAlertBox, which finds the alert by the same
 * ID.
 */
namespace Cindervale;

/// <summary>An action waits for what is pressed next, and an alert says so.</summary>
public abstract class GameState_Listening : GameState
{
    private readonly AlertID alertID;

    protected GameState_Listening(AlertID alertID)
    {
        this.alertID = alertID;
        Enabled = false;
    }

    protected abstract string Title { get; }
    protected abstract string Description { get; }

    protected override void _OnBecameCurrentState()
    {
        if (alertBox.ContainsAlertWithID(alertID))
            return;
        Enabled = true;
        // Title and Description read the subclass's binding, so that must be set before the state
        // is pushed.
        new Alert { id = alertID, title = Title, description = Description }.ShowAlert();
    }

    protected void LeaveAsItWas()
    {
        AlertBox.cancelSoundProfile.PlaySoundEffect();
        CloseAlertBox();
        InputPreventer.PreventInput(); // the button means nothing else
    }

    /// <param name="isNew">It was another one before.</param>
    protected void Confirm(bool isNew)
    {
        // Choosing the same key or button again writes no file.
        if (isNew)
            app.options.GenerateIniFilesAndCommitToDisk(includeSyncedFile: false);
        canvasMenu.NeedsToUpdateAppearance(updateTextOnly: false);
        AlertBox.confirmSoundProfile.PlaySoundEffect();
        CloseAlertBox();
    }

    private void CloseAlertBox()
    {
        Enabled = false;
        RemoveFromStack();
        alertBox.ClearAlertsWithID(alertID);
    }

    public override void OnRemovedFromStack() => Enabled = false;
}
