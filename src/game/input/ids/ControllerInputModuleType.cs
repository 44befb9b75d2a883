/*
 * Names the input module for controllers; an unset value means Default.
 */
namespace Cindervale;

public enum ControllerInputModuleType : byte
{
    Default = 0,
    GamepadKit_Native = 1,
    GamepadKit_Legacy = 2,
    SteamInput = 3,
}
