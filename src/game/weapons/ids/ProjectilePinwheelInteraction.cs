/*
 * What becomes of a projectile at a pinwheel; by default it passes.
 */
namespace Cindervale;

public enum ProjectilePinwheelInteraction : byte
{
    ProjectileGoesThrough = 0,
    ProjectileBounces = 1,
    ProjectileGetsDestroyed = 2,
}
