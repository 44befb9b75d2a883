/*
 * Identifies a pad's controls independently of its make, with a value of its own for each D-pad
 * and stick direction. As bindings are stored by name, renaming a member would leave saved
 * bindings without their match.
 */
namespace Cindervale;

/// <summary>The names are stored in the files of controller bindings.</summary>
public enum InputDeviceButtonID : byte
{
    Null = 0,
    ABXY_South = 1,
    ABXY_East = 2,
    ABXY_West = 3,
    ABXY_North = 4,
    Select = 5,
    Start = 6,
    LeftBumper = 7,
    LeftTrigger = 8,
    RightBumper = 9,
    RightTrigger = 10,
    DPadUp = 11,
    DPadDown = 12,
    DPadLeft = 13,
    DPadRight = 14,
    LeftStickUp = 15,
    LeftStickDown = 16,
    LeftStickLeft = 17,
    LeftStickRight = 18,
    RightStickUp = 19,
    RightStickDown = 20,
    RightStickLeft = 21,
    RightStickRight = 22,
    LeftStickButton = 23,
    RightStickButton = 24,
}
