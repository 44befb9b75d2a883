/*
 * Numbers world events in two bytes; an unset value is Null, no event.
 */
namespace Cindervale;

public enum WorldEventID : ushort
{
    Null = 0,
    HomeRoomRitual = 1,
}
