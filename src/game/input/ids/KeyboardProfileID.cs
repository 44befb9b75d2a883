/*
 * Identifies keyboard profiles; a co-op player's value is the player number plus 2.
 */
namespace Cindervale;

public enum KeyboardProfileID : byte
{
    Null = 0,
    SystemPlayer = 1,
    RegularPlayer = 2,
    KeyboardCoop_Player1 = 3,
    KeyboardCoop_Player2 = 4,
    KeyboardCoop_Player3 = 5,
    KeyboardCoop_Player4 = 6,
}
