/*
 * Works out the health and attack power of enemies and traps from what a player is expected to
 * have in that room. The public overloads turn a creature or a trap into a level and a pair of
 * IDs, one of them Null, and GetStrength chooses the calculation that the ruleset names. GetHealth
 * and GetAttackPower then start from the expected player, add the level-ups of that kind in order,
 * and apply the difficulty of the room last. Changes to expected weapons, shields or player
 * level-ups therefore change enemies too.
 */
namespace Cindervale;

/// <summary>What an enemy or trap has before elites, bosses, company and modifiers count. The additional part grew with its kind.</summary>
public readonly record struct EnemyStrength(uint baseHealth, uint additionalHealth, uint baseAttackPower, uint additionalAttackPower);

// Nobody sets the strength of an enemy by hand: it bears so many hits of the weapon that a player should carry by then, and kills with so many.
public sealed partial class Ruleset
{
    public EnemyStrength GetEnemyHealthAndAttackPowerForAlterantRebuilder(
        CreatureStruct creature, List<EnemyLevelUpResult> levelUps, GameMode gameMode) =>
        GetStrength(creature.level, creature.creatureTemplateID, DungeonRoomObjectID.Null, levelUps, gameMode);

    /// <summary>
    /// A trap without a room counts as level 0.
    /// </summary>
    public EnemyStrength GetEnemyHealthAndAttackPowerForAlterantRebuilder(TrapStruct trap, List<EnemyLevelUpResult> levelUps, GameMode gameMode) =>
        GetStrength(trap.ParentDungeonRoomStruct?.roomNumber ?? 0, CreatureTemplateID.Null, trap.id, levelUps, gameMode);

    /// <param name="level">Of the creature; a trap has the number of its room.</param>
    /// <param name="creatureTemplateID">Null for a trap.</param>
    /// <param name="trapID">Null for a creature.</param>
    /// <param name="levelUps">Of all kinds, in the order in which they happened.</param>
    /// <param name="gameMode">It may make enemies grow faster.</param>
    internal EnemyStrength GetStrength(
        ushort level, CreatureTemplateID creatureTemplateID, DungeonRoomObjectID trapID, List<EnemyLevelUpResult> levelUps, GameMode gameMode)
    {
        switch (EnemyHealthAndDamageCalculation)
        {
            case EnemyHealthAndDamageCalculation.Version0_2_VanillaHard:
                return GetStrength_VanillaHard(level, creatureTemplateID, trapID, levelUps);
            case EnemyHealthAndDamageCalculation.Version0_3_Better:
                // Traps get no health. Growth is already inside the base numbers here, so both
                // additional parts are 0.
                uint health = trapID == DungeonRoomObjectID.Null ? GetHealth(level, creatureTemplateID, levelUps, gameMode) : 0;
                return new(health, 0, GetAttackPower(level, creatureTemplateID, trapID, levelUps, gameMode), 0);
            default:
                Log.Error($"ERROR: Ruleset.GetEnemyHealthAndAttackPowerForAlterantRebuilder: No case for {EnemyHealthAndDamageCalculation}");
                return default;
        }
    }

    /// <summary>
    /// Both IDs have to match; for a creature that means the trap ID of the level-up is Null, and
    /// the reverse for a trap.
    /// </summary>
    private static bool IsFor(in EnemyLevelUpResult levelUp, CreatureTemplateID creatureTemplateID, DungeonRoomObjectID trapID) =>
        levelUp.trapObjectID == trapID && levelUp.creatureTemplateID == creatureTemplateID;

    private uint GetHealth(ushort level, CreatureTemplateID creatureTemplateID, List<EnemyLevelUpResult> levelUps, GameMode gameMode)
    {
        // Level-ups, weapon and tier make up the expected damage of one hit; rarity is left out.
        uint playerDamage = PLAYER_AverageDamagePerLevelUp * (uint)AssumedNumberOfTimesPlayerHasLeveledUpByRoomNumber(level) +
            GetPlayerWeaponBaseDamage_ExcludingRarityTierCombo(level) + GetItemTierExtraDamage(GetFlatTierForRoomNumber(level));
        uint health = HITS_TO_KILL_ENEMY * playerDamage;
        // Order matters, because health is held at 1 or more after each step: 5 with -10 and then
        // +4 ends at 5, but with +4 and then -10 it ends at 1.
        foreach (var levelUp in levelUps)
        {
            if (!IsFor(levelUp, creatureTemplateID, DungeonRoomObjectID.Null) || levelUp.roomNumber > level)
                continue;
            // The game mode multiplies only raises, and the fraction is cut off: 3 at 1.5 gives 4.
            long change = Scaled(GetEnemyLevelUpStatChange_Health(levelUp.healthIncrease), gameMode.EnemyExtraHealthPerLevelUpMultiplier);
            // The sum is made as a long, so a negative one shows up and is lifted to 1 instead of
            // wrapping round. A raise that would pass uint.MaxValue is left out whole.
            if (change != 0 && health + change <= uint.MaxValue)
                health = (uint)Math.Max(1, health + change);
        }

        // Applied after the level-ups, so difficulty multiplies what they added as well.
        return Math.Max(1, RoundedUp(GetDifficultyMultiplierForRoom(level) * health));
    }

    private uint GetAttackPower(
        ushort level, CreatureTemplateID creatureTemplateID, DungeonRoomObjectID trapID, List<EnemyLevelUpResult> levelUps, GameMode gameMode)
    {
        uint playerHealth = GetPlayerShieldBaseHealth_ExcludingRarityTierCombo(level) +
            PLAYER_AverageHealthPerLevelUp * (uint)AssumedNumberOfTimesPlayerHasLeveledUpByRoomNumber(level) +
            GetItemTierExtraHealth(GetFlatTierForRoomNumber(level)) + PLAYER_BASE_HEALTH;
        // 50 health and 4 hits give 12.5, so 12.
        uint attackPower = Math.Max(1, RoundedDown((float)playerHealth / HITS_TO_KILL_PLAYER));
        foreach (var levelUp in levelUps)
        {
            if (!IsFor(levelUp, creatureTemplateID, trapID) || levelUp.roomNumber > level)
                continue;
            long change = Scaled(GetEnemyLevelUpStatChange_Damage(levelUp.attackPowerIncrease), gameMode.EnemyExtraDamagePerLevelUpMultiplier);
            // A sum below 0 or above uint.MaxValue leaves the attack power as it was; a sum of
            // exactly 0 becomes 1.
            if (change != 0 && attackPower + change is >= 0 and <= uint.MaxValue)
                attackPower = (uint)Math.Max(1, attackPower + change);
        }

        // Rounding down can reach 0 here or in the step for traps, which is why the lower limit of
        // 1 is applied again at the end.
        attackPower = RoundedDown(GetDifficultyMultiplierForRoom(level) * attackPower);
        if (trapID != DungeonRoomObjectID.Null)
            attackPower = RoundedDown(TrapDamageMultiplier * attackPower);
        return Math.Max(1, attackPower);
    }

    /// <summary>Game modes only make enemies stronger, never weaker.</summary>
    private static short Scaled(short change, float multiplier) => change > 0 && multiplier > 1f ? (short)(multiplier * change) : change;

    public short GetEnemyLevelUpStatChange_Health(StatIncreaseAmount amount) => EnemyLevelUpStatChanges_Health.GetAmount(amount);
    public short GetEnemyLevelUpStatChange_Damage(StatIncreaseAmount amount) => EnemyLevelUpStatChanges_Damage.GetAmount(amount);

    public float GetDifficultyMultiplierForRoom(ushort roomNumber)
    {
        float multiplier = 1f;
        // Entries have to stand in ascending order, as the search ends at the first threshold that
        // is not below the room. A threshold of 10 first counts in room 11; before the first one
        // the multiplier is 1.
        foreach (var entry in RoomDifficultyMultipliers)
        {
            if (entry.roomNumberThreshold >= roomNumber)
                break;
            multiplier = entry.multiplier;
        }

        return multiplier;
    }

    /// <summary>
    /// AssumeRoomsBefore pays the imagined player half of this number in souls, so these counts
    /// also steer the strength of enemies in later rooms.
    /// </summary>
    public byte GetTotalEnemiesForRoom(ushort roomNumber) =>
        RoomGeneration_EnemiesPerRoom.TryGetValue(roomNumber, out byte enemies) ? enemies : RoomGeneration_EnemyLimit;

    public bool ElitesAreAllowedForRoom(ushort roomNumber) => roomNumber >= MinimumRoomNumberForElites;
}
