/*
 * Stages in a soul's movement, stored as one byte, Null by default.
 */
namespace Cindervale;

public enum GibSoulState : byte
{
    Null = 0,
    MovingToNearbyPosition = 1,
    Pausing = 2,
    MovingToCreature = 3,
}
