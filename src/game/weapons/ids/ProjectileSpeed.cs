/*
 * Choices of projectile speed; the numbers do not rise with speed.
 */
namespace Cindervale;

public enum ProjectileSpeed : byte
{
    Default = 0,
    Slow = 1,
    Fast = 2,
}
