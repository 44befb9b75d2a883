/*
 * Names an action's state; values 0 to 2 match KeyCodeState, Up is extra.
 */
namespace Cindervale;

public enum InputActionState : byte
{
    Null = 0,
    Down = 1,
    Held = 2,
    Up = 3,
}
