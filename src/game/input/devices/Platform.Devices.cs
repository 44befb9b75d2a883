namespace Cindervale;

public partial class Platform
{
    /// <summary>How pads look that nobody knows by name.</summary>
    public InputDevice? defaultInputDeviceTemplate_gamepad => db.GetInputDeviceTemplate(InputDeviceID.GenericMobileController);

    public static bool AllowsKeyboardsInCouchCoop => false;
    public virtual bool IsAndroidTV => false;
}
