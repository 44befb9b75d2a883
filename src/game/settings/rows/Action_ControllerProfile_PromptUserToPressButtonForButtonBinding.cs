/*
 * Shows one button binding as a row and starts listening for a new button when it is chosen. Glyph
 * decides the right side of the row: a picture if the bound button has one, otherwise the grey
 * word for unassigned. The description gathers rivals, default, alternative and a warning about a
 * button that the pad doesn't report, borrowing its helpers from the keyboard's counterpart.
 * Choosing the row passes player and binding to a game state, provided that a gamepad is there.
 */
namespace Cindervale;

/// <summary>An action and its button, drawn as on the pad that the player holds. Whoever chooses it presses the new one.</summary>
public sealed class Action_ControllerProfile_PromptUserToPressButtonForButtonBinding(Player player, ControllerButtonBinding buttonBinding) : Action
{
    private static string Unassigned => $"<{GetString("COMMON_Unassigned")}>".WrapAsGrey();

    /// <summary>
    /// Null if the player has no such button or the button has no glyph. Both cases count as
    /// unassigned in this row.
    /// </summary>
    private InputDeviceGlyphProfile? Glyph => buttonBinding.GetButtonForPlayer(player, ButtonIDType.MainButtonID)?.GlyphProfile;

    /// <summary>The player's own button, if what he holds is a pad.</summary>
    private InputDeviceButton? OwnButton => player.inputDevice is { usesGlyphs: true } pad
        && pad.GetButton(buttonBinding.OnPad(pad, buttonBinding.mainButtonID)) is { GlyphProfile: not null } button ? button : null;

    /// <summary>The kind of pad has that button, but this one never reports it.</summary>
    private bool GamepadKitDeviceExistsButButtonIsNotDetected =>
        player.inputDevice is { IsGamepadKitDevice: true } && OwnButton is { ExistsOnGamepadKitDevice: false };

    public override string Title => buttonBinding.ActionName + Language.Current.colon;
    public override string RightPanelTitle => buttonBinding.ActionName + Language.Current.ColonAndSpace + (Glyph?.Name.WrapAsWhite() ?? Unassigned);
    /// <summary>
    /// The exact opposite of UsesRightAlignedText, so the row shows either the picture or the word.
    /// </summary>
    public override bool UsesRightAlignedSprite => Glyph != null;
    public override Picture? RightAlignedSprite => Glyph?.Sprite;
    public override bool UsesRightAlignedText => Glyph == null;
    public override string RightAlignedText => Unassigned;
    /// <summary>
    /// Two separate reasons for one symbol: the pad doesn't report the button, or another action
    /// shares it. The description tells which.
    /// </summary>
    public override bool ShowRightAlignedWarningSymbol => GamepadKitDeviceExistsButButtonIsNotDetected || buttonBinding.Rivals.Any();
    /// <summary>
    /// The warning adds up to two paragraphs, which may not fit the panel.
    /// </summary>
    public override bool ShowScrollbarIfNeeded => GamepadKitDeviceExistsButButtonIsNotDetected;
    public override StageAct ActOnStage => StageAct.Of(buttonBinding.inputActionID);
    public override string ConfirmText => GetString("COMMON_Edit").AddThreeDots();
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Cog);

    public override string Description
    {
        get
        {
            var text = New.StringBuilder(buttonBinding.ActionDescription);
            Action_KeyboardProfile_PromptUserToPressKeyForKeyCodeBinding.AddRivals(text, buttonBinding.Rivals.Select(static rival => rival.ActionName));
            // Told only once the button was changed and the default has a name. If the default is
            // A and the player chose B, the note says A; back on A, it disappears.
            if (buttonBinding.mainButtonID != buttonBinding.defaultMainButtonID && NameOf(ButtonIDType.DefaultMainButtonID) is { } main)
                Action_KeyboardProfile_PromptUserToPressKeyForKeyCodeBinding.AddNote(text, "COMMON_Default", main);
            // The alternative is measured against the current button, not against the default: a
            // player who has moved the action onto its alternative isn't told of it again.
            if (buttonBinding.defaultAltButtonID != buttonBinding.mainButtonID && NameOf(ButtonIDType.DefaultAltButtonID) is { } alt)
                Action_KeyboardProfile_PromptUserToPressKeyForKeyCodeBinding.AddNote(text, "Controller_AlternativeBinding", alt);
            // Also guards AddWarning, which reads OwnButton without a check; this condition can't
            // be true while OwnButton is null.
            if (GamepadKitDeviceExistsButButtonIsNotDetected)
                AddWarning(text);
            return text.ToString();
        }
    }

    private string? NameOf(ButtonIDType type) => buttonBinding.GetButtonNameForPlayer(player, type);

    private void AddWarning(StringBuilder text)
    {
        text.AddDoubleNewLine().Append((GetString("COMMON_Warning") + Language.Current.ColonAndSpace
            + GetString("Controller_ButtonIsNotDetectedOnYourController")
                .Replace("[button_name]", OwnButton!.Name.WrapAsLightOrangeWarning())).WrapAsOrangeWarning());
        // The suggestion is drawn from the platform's template pad, not from the one in the
        // player's hands. Without a template, or without a glyph for the button, the paragraph is
        // left out.
        if (platform.defaultInputDeviceTemplate_gamepad?.GetButton(Suggestion).GlyphProfile is { } suggested)
            text.AddDoubleNewLine().Append(GetString("Controller_SuggestedBinding")).AddColonAndSpace().Append(suggested.Name.WrapAsYellow());
    }

    /// <summary>For those actions whose usual buttons small pads often lack.</summary>
    private InputDeviceButtonID Suggestion => buttonBinding.inputActionID switch
    {
        InputActionID.Creature_RaiseShield => InputDeviceButtonID.RightBumper,
        InputActionID.Creature_QuickHeal => InputDeviceButtonID.LeftBumper,
        InputActionID.Creature_EquipPreviousItem => InputDeviceButtonID.RightStickUp,
        InputActionID.Creature_EquipNextItem => InputDeviceButtonID.RightStickDown,
        _ => InputDeviceButtonID.Null,
    };

    public override void ExecuteAction()
    {
        // Anything but Hidden includes an alert that is still fading, so the press that closes one
        // can't start listening as well.
        if (alertBox.State != FadableState.Hidden)
            return;
        // Counts gamepads as a whole, not whether this player holds one.
        if (game.TotalGamepadsInstantiated > 0)
            db.gameState_listeningForControllerButton.PrepAndAddToStack(player, buttonBinding);
        else
            Alert.ShowTexts("Controller_ControllerRequired", "Controller_NoControllersAreConnected", "Controller_ConnectAControllerAndTryAgain");
    }
}
