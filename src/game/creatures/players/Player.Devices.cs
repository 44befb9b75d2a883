namespace Cindervale;

// The device in this player's hands.
public sealed partial class Player
{
    [Own] public InputDevice? inputDevice;

    /// <summary>Given back when handing out devices anew is broken off.</summary>
    [Own] public InputDevice? origInputDevice;

    public KeyboardProfile? keyboardProfile;
    public ControllerProfile? controllerProfile;

    public bool HasInputDevice => inputDevice != null;
    public bool IsUsingKeyboard => inputDevice is { usesKeyboardKeys: true };
    public bool IsUsingGamepad => inputDevice is { usesGlyphs: true };
    public bool InputDeviceIsTouchscreen => inputDevice is { usesTouchscreen: true };

    /// <summary>A mouse belongs to whoever has the keyboard.</summary>
    public bool HasPointer => IsUsingKeyboard || InputDeviceIsTouchscreen;
    public bool Clicks(Button button) => HasPointer && button.IsClicked();

    public bool InputDeviceIsTvRemote => inputDevice is { IsTvRemote: true };
    public bool InputDeviceHasInvalidButtons => inputDevice is { } device && device.HasInvalidButtons(this);
    public bool AnyMainButtonIsDown => inputDevice is { AnyMainButtonIsDown: true };
    public bool AnyTouchIsDown => inputDevice is { AnyTouchIsDown: true };

    public void SetInputDevice(InputDevice? newDevice)
    {
        if (inputDevice == newDevice)
            return;
        // Menus follow the player who steers them. If he gives his device back, they take whatever is touched next.
        if (IsHumanPlayer && inputDevice != null && game.SystemPlayer is { } systemPlayer && systemPlayer.inputDevice == inputDevice)
            systemPlayer.SetInputDevice(newDevice);
        inputDevice?.OnStoppedBeingActiveDeviceForPlayer(this);
        inputDevice = newDevice;
        newDevice?.OnBecameActiveDeviceForPlayer(this);
        game.OnInputDeviceChangedForPlayer(this);
    }
}
