namespace Cindervale;

public sealed partial class Device
{
    /// <summary>Some key of the chosen kinds went down in this frame.</summary>
    public bool AnyKeyCodeIsDown(bool keyboard, bool mouse, bool joystick) =>
        keyboard && Keys.AnyWentDown(KeyLists.Keyboard) || mouse && Keys.AnyWentDown(KeyLists.MouseButtons)
        || joystick && Keys.AnyWentDown(KeyLists.JoystickButtons);
}
