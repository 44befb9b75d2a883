/*
 * Steps of using a waypoint; the values skip 1, so don't count through them.
 */
namespace Cindervale;

public enum CreatureUsingWaypointState : byte
{
    Null = 0,
    ShowingFlare = 2,
    Dropping = 3,
}
