namespace Cindervale;

/// <summary>A row with a text that players may type anew: a name, a password.</summary>
/// <param name="customString">What is edited.</param>
/// <param name="stringID_inputBoxLabel">Over the box.</param>
/// <param name="stringID_confirmText">On the button that opens it.</param>
/// <param name="stringID_menuItemLabel">On the row, before the text itself.</param>
/// <param name="actionOnConfirm">Runs with the new text.</param>
/// <param name="kept">The text itself, if the one that is edited is only a copy of it: it may change elsewhere, too.</param>
public sealed class Action_PromptPlayerToEditCustomString(
    CustomString customString, string stringID_inputBoxLabel, string stringID_confirmText, string stringID_menuItemLabel, Action? actionOnConfirm,
    Func<string?>? kept = null) : Action
{
    private CustomString Current
    {
        get
        {
            if (kept != null)
                customString.SetStringAndTrimIfNeeded(kept());
            return customString;
        }
    }

    public override string Title => GetTitle(forRightPanel: false);
    public override string RightPanelTitle => GetTitle(forRightPanel: true);
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_EditPencil);

    public override string Description => actionOnConfirm?.DescriptionForInputPrompt is { Length: > 0 } description ? description
        : $"{GetString(customString.stringID_header)}:\n\n<size=24>{(Current.IsNullOrEmpty ? None.WrapAsGrey() : Shown.WrapAsYellow())}</size>";

    public override string ConfirmText => actionOnConfirm?.ConfirmTextForInputPrompt is { Length: > 0 } text ? text : GetString(stringID_confirmText);

    private static string None => $"<{GetString("COMMON_None")}>";
    private string Shown => UIText.Plain(customString.StringToDisplay);

    private string GetTitle(bool forRightPanel) => GetString(stringID_menuItemLabel) + Language.Current.ColonAndSpace
        + (Current.IsNullOrEmpty ? None.WrapAsGrey() : forRightPanel ? Shown.WrapAsWhite() : Shown.WrapAsYellow());

    public override void ExecuteAction() => game.inputPrompt.ShowPromptForCustomString(Current, stringID_inputBoxLabel, actionOnConfirm);
}
