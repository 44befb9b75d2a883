/*
 * Picks a fake projectile by number, with zero, Null, as the default.
 */
namespace Cindervale;

public enum FakeProjectileID : byte
{
    Null = 0,
    Leaf = 1,
}
