/*
 * Answers questions about gamepads, both those known by name and those whose controls a player has
 * assigned in a custom profile. The first methods name a pad, pick one whose glyphs to show, and
 * move a player to the pad being pressed. The CustomGamepad methods go through the device's
 * profile instead: it says whether a control is bound to a button or to one side of an axis, and
 * the engine's joystick is then read. The class keeps no state; devices come from the game's list,
 * and only MakePlayerSwitchToGamepadIfNeeded changes anything, the player's device.
 */
namespace Cindervale;

/// <summary>Questions about pads, whichever way they are read.</summary>
public static class GamepadAPI
{
    private const float StickThreshold = 0.5f;

    /// <summary>While a pad is being taught, its buttons do nothing else.</summary>
    public static bool IsListeningForCustomGamepad => game.GameStateStackContainsGameState(db.gameState_customGamepad_listeningForInput);

    /// <summary>
    /// A taught profile is asked before the pad's own name, so its display name wins. Null, or a
    /// device with neither, ends in the marker text.
    /// </summary>
    public static string GetGamepadName(InputDevice? device) => device switch
    {
        { customGamepadInfo.Profile: { } profile } => profile.DisplayName,
        { pad: { } pad } => pad.Name switch
        {
            "Pro Controller" => GetString("Controller_ProController"),
            "Dual Joy-Con Controllers" => GetString("Controller_JoyConPair"),
            "Switch + Joy-Con Controllers" =>
                $"{GetString("Controller_JoyConPair")} {Language.Current.Parenthesis_Left}"
                + $"{GetString("InputDevice_HandheldMode")}{Language.Current.Parenthesis_Right}",
            var name => name,
        },
        _ => "<GamepadAPI.GetGamepadName>",
    };

    /// <summary>The pad whose signs the player sees: its own, else any that is there, else how pads usually look.</summary>
    public static InputDevice? GetGamepadForDisplayPurposes(Player? player)
    {
        if (player?.inputDevice is { usesGlyphs: true } own)
            return own;
        foreach (var device in game.inputDevices)
        {
            if (device.usesGlyphs && (device.IsCustomGamepad || device.IsGamepadKitDevice))
                return device;
        }
        // A template and not a connected device: use it for its looks, not to read input.
        return app.currentPlatform.defaultInputDeviceTemplate_gamepad;
    }

    /// <summary>Hands the player the pad that was just pressed. True if that changed the player's device.</summary>
    public static bool MakePlayerSwitchToGamepadIfNeeded(Player player, out bool isUsingGamepad)
    {
        // A stick that has just been taught still leans; its player goes on with the keyboard.
        bool isBeingTaught = canvasMenu.IsActive && canvasMenu.CurrentCategory == game.category_customGamepads_setupProfile;
        foreach (var device in game.inputDevices)
        {
            // The player's own device is skipped, so pressing it never counts as a switch. Among
            // several pressed pads the first in the list wins.
            if (device == player.inputDevice || !device.usesGlyphs || !device.Object.ActiveInTree
                || !device.AnyGamepadButtonOrDirectionIsDown(includeAxes: !isBeingTaught))
            {
                continue;
            }

            player.SetInputDevice(device);
            isUsingGamepad = true;
            return true;
        }
        // No switch can still mean a gamepad: a player who already holds one gets false with
        // isUsingGamepad true.
        isUsingGamepad = player.inputDevice is { usesGlyphs: true };
        return false;
    }

    public static bool AnyControlIsHeld(InputDevice? device)
    {
        if (device is not { usesGlyphs: true })
            return false;
        foreach (var button in device.buttons)
        {
            if (button.IsHeld)
                return true;
        }
        return false;
    }

    #region Pads that players have taught the game

    public static bool CustomGamepad_ControlIsAssignedAsButton(InputDevice? device, InputDeviceButtonID button) =>
        device?.customGamepadInfo?.Profile?.GetButtonControl(button) is { HasValue: true };

    public static bool CustomGamepad_ControlIsAssignedAsAnalog(InputDevice? device, InputDeviceButtonID button)
    {
        if (device?.customGamepadInfo?.Profile is not { } profile)
            return false;
        // An axis alone is not enough: without a side, nobody could tell which direction of it is
        // meant.
        profile.GetAnalogControls(button, out var axis, out var side);
        return axis is { HasValue: true } && side is { HasValue: true };
    }

    public static bool CustomGamepad_ControlIsDown(InputDevice? device, InputDeviceButtonID button, bool includeAnalogChecks) =>
        ControlMatchesKeyCodeState(device, button, KeyCodeState.Down, includeAnalogChecks);

    public static bool CustomGamepad_ControlIsHeld(InputDevice? device, InputDeviceButtonID button, bool includeAnalogChecks) =>
        ControlMatchesKeyCodeState(device, button, KeyCodeState.Held, includeAnalogChecks);

    /// <summary>An axis is "down" for as long as it is held; <see cref="InputDeviceButton"/> makes a press of that.</summary>
    private static bool ControlMatchesKeyCodeState(InputDevice? device, InputDeviceButtonID button, KeyCodeState state, bool includeAnalogChecks)
    {
        if (device?.customGamepadInfo is not { Profile: { } profile } info)
            return false;
        // A button binding decides alone: if it is up, the answer is false and no axis is looked
        // at.
        if (profile.GetButtonControl(button) is { HasValue: true } control)
        {
            // Slots are counted from 1 in the device but from 0 here, so JoystickX 1 asks for
            // joystick 0.
            var key = Joysticks.KeyOf(info.EngineGamepad.JoystickX - 1, control.Value);
            return state == KeyCodeState.Down ? key.IsDown() : key.IsHeld();
        }
        if (!includeAnalogChecks)
            return false;
        profile.GetAnalogControls(button, out var axis, out var side);
        // Multiplying by the side folds both directions into one test. With side -1, a raw -0.6
        // gives 0.6 and counts, while a raw 0.6 gives -0.6 and does not.
        return axis is { HasValue: true } && side is { HasValue: true, Value: not 0 }
            && info.EngineGamepad.RawValue(axis.Value) * side.Value >= StickThreshold;
    }

    #endregion
}

public enum KeyCodeState : byte
{
    Null = 0,
    Down = 1,
    Held = 2,
}
