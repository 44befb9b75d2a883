/*
 * Special modes of a throat, kept in a ushort; zero is None.
 */
namespace Cindervale;

public enum ThroatMode : ushort
{
    None = 0,
    KittenDistressedLocked = 1,
    KittenHomeRoomSqueaks = 2,
}
