/*
 * Names one reward at a time; these are no flags, as 1 | 2 would read as PlayerGainedGold.
 */
namespace Cindervale;

public enum IntermissionReward : ushort
{
    Null = 0,
    PlayerGainedHealth = 1,
    PlayerGainedDamage = 2,
    PlayerGainedGold = 3,
    EnemyGainedHealth = 4,
    EnemyGainedDamage = 5,
    RoomModifiersAdded = 6,
}
