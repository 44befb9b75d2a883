/*
 * Waits for a player to press one control and writes it into a profile, or lights up a picture
 * while he tries them. PrepAndAddToStack must be the way in: it sets the profile, button and mode
 * and notes where all axes stand before the state goes on the stack. Frame then either lets Learn
 * look for a press or updates the picture. A find runs through Assign to
 * OnControlValueGotAssigned, which saves, moves the menu on and closes; cancelling closes by the
 * same method.
 */
using static Cindervale.InputDeviceButtonID;

namespace Cindervale;

/// <summary>
/// A player shows the game one control of an unknown pad, or tries those that he has shown it. A picture of a pad says which; meanwhile no pad does anything
/// else.
/// </summary>
public sealed class GameState_CustomGamepad_ListeningForInput : GameState
{
    private static readonly SoundEffectProfile checkmarkSound = new("checkmark") { type = SoundEffectType.AlertBox };

    /// <summary>
    /// One for each slot, since any joystick may answer. They remember from frame to frame where
    /// their axes rest, so they must not be made anew while listening.
    /// </summary>
    private readonly EngineGamepad[] engineGamepads = [.. Enumerable.Range(1, Joysticks.SlotCount).Select(static number => new EngineGamepad(number))];
    private CustomGamepadProfile profile = null!;
    private InputDeviceButtonID buttonID;

    public CustomGamepadListenMode ListenMode { get; private set; }
    public bool Assigning => ListenMode == CustomGamepadListenMode.Assigning;
    public bool Testing => !Assigning;

    public GameState_CustomGamepad_ListeningForInput() => Enabled = false;

    /// <param name="newProfile">What the game knows of the pad.</param>
    /// <param name="newButtonID">What is to be shown; none for a test.</param>
    /// <param name="newListenMode">Learn or try.</param>
    public void PrepAndAddToStack(CustomGamepadProfile newProfile, InputDeviceButtonID newButtonID, CustomGamepadListenMode newListenMode)
    {
        (profile, buttonID, ListenMode) = (newProfile, newButtonID, newListenMode);
        // A stick still pushed from the control before counts as held and has to come to rest
        // before it can be an answer. The control now being taught is left out of that check.
        foreach (var gamepad in engineGamepads)
            gamepad.SetDeadzoneValues((axis, value) => profile.HoldsAxis(axis, value, except: buttonID));
        AddToStack();
    }

    private static InputDevice? DeviceOfMenuPlayer => (canvasMenu.CurrentPlayer ?? game.SystemPlayer)?.inputDevice;

    public override void OnAddedToStack()
    {
        // Empty lines under the text keep room for the picture of the pad.
        const int LinesOfPicture = 11;
        Enabled = true;
        new Alert(
            Testing ? UIText.Plain(DeviceOfMenuPlayer?.Name ?? "") : CustomGamepadControl.GetLocalisedName(buttonID),
            (Testing ? GetString("CustomGamepad_TestTheControlsOnYourCustomGamepad") : CustomGamepadControl.GetDescriptionForAlertBox(buttonID))
                + new string('\n', LinesOfPicture),
            new Action_DismissAlert(GetString(Testing ? "COMMON_Done" : "Menus_Cancel")))
        {
            id = AlertID.CustomGamepad_ListeningForInput,
            correspondingGameState = this,
            touchscreenGlyphOverride = Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Close),
            hideGlyphAndKeyCode = true,
        }.ShowAlert();
        alertBox.customGamepadDiagram.EnableGlowForControl(buttonID);
    }

    public override void OnRemovedFromStack()
    {
        // The press that was just learnt must not also work in the menu underneath.
        InputPreventer.PreventInput();
        Enabled = false;
    }

    /// <summary>One may lead the menu meanwhile; its buttons are not to be learnt.</summary>
    private static bool AnyTvRemoteGoesBack =>
        game.inputDevices.Exists(
            static one => one is { IsTvRemote: true, pad: { } remote } && (remote.WentDown(PadControl.Select) || remote.WentDown(PadControl.Start)));

    public override void Frame()
    {
        // Comes before learning, so that leaving is never taken for an answer.
        if (KeyCode.Escape.IsDown() || AnyTvRemoteGoesBack)
        {
            CloseAlertBoxAndRemoveFromStack(playCancelSound: true);
            return;
        }

        if (Assigning)
            Learn();
        else if (DeviceOfMenuPlayer is { IsCustomGamepad: true } device)
            alertBox.customGamepadDiagram.EnableGlow(button => GamepadAPI.CustomGamepad_ControlIsHeld(device, button, includeAnalogChecks: true));
    }

    #region Learning

    /// <summary>Buttons first: many triggers are both.</summary>
    private void Learn()
    {
        // The lowest slot wins, then the lowest button. Learn returns after the first find because
        // Assign has already closed the state.
        foreach (var gamepad in engineGamepads)
        {
            for (int button = 0; button < Joysticks.ButtonCount; button++)
            {
                if (!Joysticks.KeyOf(gamepad.JoystickX - 1, button).IsDown())
                    continue;
                Assign(gamepad, control => control.Value = button, button: true);
                return;
            }
        }

        // Only triggers and directions can be axes. They are also the only ones for which the
        // profile has an axis and a side, so the "!" further down rely on this check.
        if (buttonID is not (LeftTrigger or RightTrigger) and not (>= DPadUp and <= RightStickRight))
            return;
        foreach (var gamepad in engineGamepads)
        {
            for (int axis = 0; axis < Joysticks.AxisCount; axis++)
            {
                // Has to be asked in each frame, as it counts how long an axis has been calm. A
                // trigger that rests at -1 on axis 5 gives 0 at 0.3 and 1 at 0.5; then side 1 and
                // axis 5 are stored.
                int went = gamepad.SideToWhichItWent(axis);
                if (went == 0)
                    continue;
                profile.GetAnalogControls(buttonID, out _, out var side);
                side!.Value = went;
                Assign(gamepad, control => control.Value = axis, button: false);
                return;
            }
        }
    }

    /// <summary>A control is a button or an axis, never both.</summary>
    private void Assign(EngineGamepad gamepad, Action<CustomGamepadControl> set, bool button)
    {
        var buttonControl = profile.GetButtonControl(buttonID)!;
        profile.GetAnalogControls(buttonID, out var axis, out var side);
        if (button)
        {
            set(buttonControl);
            // Without its side a direction no longer counts as known by axis, so the axis itself
            // can stay for the opposite one. Face buttons have no side, hence the "?".
            side?.NullifyValue();
            if (buttonID is LeftTrigger or RightTrigger)
                axis?.NullifyValue(); // a stick shares its axis with the opposite direction
        }
        else
        {
            // Otherwise the old button would go on counting beside the axis.
            buttonControl.NullifyValue();
            set(axis!);
        }
        OnControlValueGotAssigned(gamepad);
    }

    private void OnControlValueGotAssigned(EngineGamepad gamepad)
    {
        // Kept for the comparison below, because the style may be chosen in between.
        string styleBefore = profile.Style;
        profile.engineGamepadID = gamepad.GetEngineGamepadID();
        // Guessed from the hardware only while the profile has none; a style that is already set
        // stays.
        if (profile.style.Length == 0)
            profile.style = GamepadStyle.GetBestStyleFromEngineHardwareID(profile.engineGamepadID) ?? "";
        // Each control is saved as soon as it is learnt, so cancelling a later one loses nothing.
        app.options.GenerateIniFilesAndCommitToDisk(includeSyncedFile: false, profile.number);
        canvasMenu.NeedsToUpdateAppearance(updateTextOnly: false);
        game.category_customGamepads_setupProfile.GoOnToNextControl();
        CloseAlertBoxAndRemoveFromStack(playCancelSound: false);
        checkmarkSound.PlaySoundEffect();

        var gamepads = device.gamepads;
        // The call has to stand first: the other way round, an unchanged style would skip it and a
        // joystick that now fits would get no device. If it made one, or the style is the same, no
        // existing device needs a new look.
        if (gamepads.engineGamepadConnectionPoller.EnsureCustomGamepadsAreInstantiated() || profile.Style == styleBefore)
            return;
        if (game.inputDevices.Find(one => one.customGamepadInfo?.ProfileNumber == profile.number) is { } old)
            gamepads.OnCustomGamepadStyleChanged(old, profile, gamepad.JoystickX);
    }

    #endregion

    /// <summary>
    /// Takes away the alert and the state together. After a success the cancel sound is left out,
    /// as the checkmark sounds instead.
    /// </summary>
    public void CloseAlertBoxAndRemoveFromStack(bool playCancelSound)
    {
        alertBox.ClearAlertsWithID(AlertID.CustomGamepad_ListeningForInput);
        if (playCancelSound)
            AlertBox.cancelSoundProfile.PlaySoundEffect();
        RemoveFromStack();
    }
}
