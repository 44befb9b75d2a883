/*
 * Tells apart three ways a projectile can move; zero names none.
 */
namespace Cindervale;

public enum ProjectileFlightID : byte
{
    Null = 0,
    Bounces = 1,
    FliesStraight = 2,
    CurvesThroughAir = 3,
}
