/*
 * Chooses between three modes in one byte; an unset field means Regular.
 */
namespace Cindervale;

public enum WorldRotationEnforcerMode : byte
{
    Regular = 0,
    WeaponFakeProjectile = 1,
    CreatureBodyNeck = 2,
}
