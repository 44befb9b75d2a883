/*
 * Sorts settings into groups; Options orders its list by these numbers, then by id.
 */
namespace Cindervale;

public enum OptionGroup : byte
{
    Null = 0,
    Audio = 1,
    Input = 2,
    Video = 3,
    General = 4,
    Advanced = 5,
    Cosmetic = 6,
    Input_KeyboardBindings = 8,
    Input_ControllerBindings = 9,
    Input_Touchscreen = 10,
    Account = 11,
}
