/*
 * Shows one key binding as a row and, when it is chosen, hands the binding to the game state that
 * waits for a key. The description starts with what the action does and adds paragraphs as they
 * apply: rivals on the same key, the default if it differs, and an additional key. AddRivals and
 * AddNote are shared with the row for controller buttons, so a change to their wording or spacing
 * shows in both.
 */
namespace Cindervale;

/// <summary>An action and its key. Whoever chooses it presses the new one.</summary>
public sealed class Action_KeyboardProfile_PromptUserToPressKeyForKeyCodeBinding(KeyCodeBinding keyCodeBinding) : Action
{
    /// <summary>In words: the arrow stands on the cap.</summary>
    private static string NameOf(KeyCodeCombo? combo) => (combo ?? KeyCodeCombo.Empty).GetLocalisedName(allowArrowSymbols: false, getShortArrowKeys: false);

    public override string Title => keyCodeBinding.ActionName + Language.Current.colon;
    public override string RightPanelTitle =>
        keyCodeBinding.ActionName + Language.Current.ColonAndSpace + NameOf(keyCodeBinding.mainKeyCodeCombo).WrapAsWhite();
    public override bool UsesRightAlignedText => true;
    public override bool RightAlignedTextIsKey => true;
    /// <summary>
    /// Like NameOf, but with the short names of the arrow keys, as the text has to fit on a key
    /// cap. A missing combo is read as the empty one, so there is a text in either case.
    /// </summary>
    public override string RightAlignedText =>
        (keyCodeBinding.mainKeyCodeCombo ?? KeyCodeCombo.Empty).GetLocalisedName(allowArrowSymbols: false, getShortArrowKeys: true);
    public override bool ShowRightAlignedWarningSymbol => keyCodeBinding.Rivals.Any();
    public override StageAct ActOnStage => StageAct.Of(keyCodeBinding.inputActionID);
    public override string ConfirmText => GetString("COMMON_Edit").AddThreeDots();
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Cog);

    /// <summary>The default is only told once it was changed.</summary>
    public override string Description
    {
        get
        {
            var text = New.StringBuilder(keyCodeBinding.ActionDescription);
            AddRivals(text, keyCodeBinding.Rivals.Select(static rival => rival.ActionName));
            var standard = keyCodeBinding.DefaultKeyCodeBinding;
            // Null is kept apart here because NameOf would turn it into the name of the empty
            // combo, which would then be told as a default.
            string? main = standard?.mainKeyCodeCombo == null ? null : NameOf(standard.mainKeyCodeCombo);
            // Compares the names and not the combos, so two combos that read the same count as
            // unchanged and no note appears.
            if (main != null && main != NameOf(keyCodeBinding.mainKeyCodeCombo))
                AddNote(text, "COMMON_Default", main);
            // Comes from the default binding, and is told whether or not the main key was changed.
            if (standard?.altKeyCodeCombo is { } alt)
                AddNote(text, "COMMON_AdditionalBinding", NameOf(alt));
            return text.ToString();
        }
    }

    /// <summary>A key or a button that does two things at once is rarely meant to.</summary>
    internal static void AddRivals(StringBuilder text, IEnumerable<string> actions)
    {
        // Joining no names gives an empty text, so without rivals nothing is added, not even the
        // blank line. Two rivals, say Jump and Dash, become "Jump, Dash".
        if (string.Join(", ", actions) is { Length: > 0 } names)
            text.AddDoubleNewLine().Append((GetString("Keyboard_AlsoDoes") + Language.Current.ColonAndSpace + names).WrapAsOrangeWarning());
    }

    internal static void AddNote(StringBuilder text, string stringID, string? name) =>
        text.AddDoubleNewLine().Append((GetString(stringID) + Language.Current.ColonAndSpace + name).WrapAsGrey());

    public override void ExecuteAction()
    {
        // While an alert is shown or fading, the press is ignored, so that no listening begins
        // behind it.
        if (alertBox.State != FadableState.Hidden)
            return;
        // The state is a shared object and takes no arguments when stacked, so it must know its
        // binding beforehand.
        db.gameState_listeningForKeyCode.keyCodeBinding = keyCodeBinding;
        db.gameState_listeningForKeyCode.AddToStack();
    }
}
