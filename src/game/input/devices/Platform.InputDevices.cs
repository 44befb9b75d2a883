namespace Cindervale;

public partial class Platform
{
    /// <summary>How pads look that nobody knows by name.</summary>
    public InputDevice? defaultInputDeviceTemplate_gamepad => db.GetInputDeviceTemplate(InputDeviceID.GenericMobileController);

    /// <summary>One on the keyboard, one with a pad.</summary>
    public virtual bool AllowsKeyboardsInCouchCoop => true;
}
