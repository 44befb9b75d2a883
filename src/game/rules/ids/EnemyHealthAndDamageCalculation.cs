/*
 * Chooses the enemy strength formulas; Version0_2_VanillaHard also turns on
 * EnemiesLevelUpWithPlayer.
 */
namespace Cindervale;

public enum EnemyHealthAndDamageCalculation : byte
{
    Null = 0,
    Version0_2_VanillaHard = 1,
    Version0_3_Better = 2,
}
