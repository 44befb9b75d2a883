/*
 * Tells a boomerang's way out from its way back; zero is neither.
 */
namespace Cindervale;

public enum BoomerangProjectileState : byte
{
    Null = 0,
    GoingToTarget = 1,
    ReturningToOwner = 2,
}
