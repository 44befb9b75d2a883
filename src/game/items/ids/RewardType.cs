/*
 * Names four rewards in one byte; an unset value reads as AttackPower.
 */
namespace Cindervale;

public enum RewardType : byte
{
    AttackPower = 0,
    Health = 1,
    Mystery = 2,
    HealthAndAttackPowerCombo = 3,
}
