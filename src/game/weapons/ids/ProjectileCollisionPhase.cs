/*
 * Tells whether a projectile still moves or already explodes; zero is neither.
 */
namespace Cindervale;

public enum ProjectileCollisionPhase : byte
{
    Null = 0,
    BouncingOrFlying = 1,
    Exploding = 2,
}
