/*
 * Reckons the health and attack power of enemies and traps from what a player is expected to wield
 * and wear at a level or room. GetStrength_VanillaHard joins the base values with the sum of the
 * level-ups that apply to the creature or trap.
 */
namespace Cindervale;

// How strong enemies were in 0.2: harder, since the rooms count as well as the levels of the players.
public sealed partial class Ruleset
{
    private EnemyStrength GetStrength_VanillaHard(
        ushort level, CreatureTemplateID creatureTemplateID, DungeonRoomObjectID trapID, List<EnemyLevelUpResult> levelUps)
    {
        // Summed as floats and rounded up once at the end: two halves of 2.5 make 5, where
        // rounding each would make 6.
        float health = 0f, attackPower = 0f;
        foreach (var levelUp in levelUps)
        {
            if (!IsFor(levelUp, creatureTemplateID, trapID))
                continue;
            // Traps have no health, neither base nor added, but their attack power grows like that
            // of creatures.
            if (trapID == DungeonRoomObjectID.Null)
                health += VANILLA_HARD_GetEnemyLevelUpHealthAmountFromStatIncrease_Halved(levelUp.healthIncrease);
            attackPower += VANILLA_HARD_GetEnemyLevelUpAttackPowerAmountFromStatIncrease_Halved(levelUp.attackPowerIncrease);
        }

        uint baseHealth = trapID == DungeonRoomObjectID.Null ? VANILLA_HARD_GetEnemyBaseHealth(level) : 0;
        return new(baseHealth, RoundedUp(health), VANILLA_HARD_GetEnemyBaseAttackPower(level), RoundedUp(attackPower));
    }

    public uint VANILLA_HARD_GetEnemyBaseHealth(ushort roomNumberOrLevel)
    {
        uint playerDamage = GetPlayerWeaponBaseDamage_ExcludingRarityTierCombo(roomNumberOrLevel) +
            GetWeaponDamageForRarity(GetExpectedRarityForRoomNumber(roomNumberOrLevel)!.id) +
            GetItemTierExtraDamage(GetFlatTierForRoomNumber(roomNumberOrLevel));
        // Subtracted as signed numbers, so room 0 gives 0 and does not wrap round to a huge uint.
        // Room 1 adds nothing, room 11 adds ten times the multiplier.
        uint roomsAfterTheFirst = (uint)Math.Max(0, roomNumberOrLevel - 1);
        return HITS_TO_KILL_ENEMY * playerDamage + EnemyBaseHealth_IncreaseByRoomNumberMultiplier * roomsAfterTheFirst;
    }

    /// <summary>
    /// Never below 1, however little health is expected.
    /// </summary>
    public uint VANILLA_HARD_GetEnemyBaseAttackPower(ushort roomNumberOrLevel) =>
        Math.Max(1, Rounded((float)GetExpectedTotalPlayerHealthFromEquippedItems(roomNumberOrLevel) / HITS_TO_KILL_PLAYER));

    /// <summary>
    /// Takes the numbers of the demon statues, so changing those rewards changes enemy growth too.
    /// </summary>
    public float VANILLA_HARD_GetEnemyLevelUpHealthAmountFromStatIncrease_Halved(StatIncreaseAmount amount) =>
        DemonStatue_RewardNumbers_Health.GetAmount(amount) * 0.5f;

    public float VANILLA_HARD_GetEnemyLevelUpAttackPowerAmountFromStatIncrease_Halved(StatIncreaseAmount amount) =>
        DemonStatue_RewardNumbers_Damage.GetAmount(amount) * 0.5f;
}
