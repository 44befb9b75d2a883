namespace Cindervale;

/// <summary>
/// Whatever was touched last is what menus are steered with, and the hero of somebody who plays alone. Several players keep the devices that were handed out.
/// </summary>
public sealed class InputDeviceListener : CinderBehaviour
{
    public override void Frame()
    {
        // A click presses buttons and menus; while creatures are steered it may be an attack, and touches nothing.
        Touches.Mouse = game.MouseIsFinger ? MouseTouch.AsFinger
            : game.GameState is { allowPlayerCreatureInput: true } ? MouseTouch.Off : MouseTouch.Marked;

        if (GamepadAPI.IsListeningForCustomGamepad || game.SystemPlayer is not { } systemPlayer)
            return;
        SwitchIfNeeded(systemPlayer);
        if (game.TotalHumanPlayers != 1)
            return;
        var player = game.activeHumanPlayers[0];
        SwitchIfNeeded(player);
        if (player.inputDevice == null)
            player.SetInputDevice(systemPlayer.inputDevice);
    }

    private static void SwitchIfNeeded(Player player)
    {
        if (GamepadAPI.MakePlayerSwitchToGamepadIfNeeded(player, out bool isUsingGamepad) || isUsingGamepad && GamepadAPI.AnyControlIsHeld(player.inputDevice))
            return;
        if (AnyFingerIsDown)
        {
            player.SetInputDevice(game.inputDevice_touchscreen);
            return;
        }
        if (player.inputDevice is not { usesKeyboardKeys: true } && device.AnyKeyCodeIsDown(keyboard: true, mouse: true, joystick: false) && !IsArrowKeyOfPad)
            player.SetInputDevice(game.inputDevice_keyboard);
    }

    private static bool AnyFingerIsDown
    {
        get
        {
            foreach (var touch in Touches.All)
            {
                if (!touch.IsMouse)
                    return true;
            }

            return false;
        }
    }

    /// <summary>Some pads send arrow keys as well; they must not take their own player away.</summary>
    private static bool IsArrowKeyOfPad =>
        game.TotalGamepadsInstantiated > 0 && (KeyCode.Up.IsDown() || KeyCode.Down.IsDown() || KeyCode.Left.IsDown() || KeyCode.Right.IsDown());
}
