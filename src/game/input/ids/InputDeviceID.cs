/*
 * Identifies kinds of input device, keyboard and touchscreen included. GamepadStyle ties seven of
 * them to styles, and templates are looked up by these values.
 */
namespace Cindervale;

public enum InputDeviceID : byte
{
    Null = 0,
    GenericKeyboard = 1,
    MicrosoftXbox360Controller = 2,
    MicrosoftXboxOneController = 3,
    SonyPlayStation3Controller = 4,
    SonyPlayStation4Controller = 5,
    GenericMobileController = 6,
    ValveSteamController = 7,
    NintendoSwitchJoyConPair = 8,
    GenericTouchscreen = 9,
    CustomController = 10,
    NintendoSwitchProController = 11,
    EightBitDoController = 12,
    SonyPlayStation5Controller = 13,
    AndroidTvRemote = 14,
}
