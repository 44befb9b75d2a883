/*
 * Tells whether a creature at a waypoint is fading out, fading in or neither.
 */
namespace Cindervale;

public enum UsingWaypointState : byte
{
    Null = 0,
    FadingOutCreature = 1,
    FadingInCreature = 2,
}
