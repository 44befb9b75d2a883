/*
 * Names the key state asked for; an unset value is Null.
 */
namespace Cindervale;

public enum KeyCodeState : byte
{
    Null = 0,
    Down = 1,
    Held = 2,
}
