/*
 * Gives the balance tables small immutable rows that are compared by value and copied when read.
 * Most only carry numbers; RewardNumbers and StatChanges also choose one of their three amounts by
 * the grade of a roll. A row doesn't know on which side of its threshold it holds, so that is up
 * to the code that reads the table.
 */
namespace Cindervale;

// The rows of the tables in RulesetParams. What a threshold means stands beside each table.

public readonly record struct ByteRange(byte min, byte max);

/// <summary>
/// Holds from its room on, or from its number of enemies on: either is enough.
/// </summary>
public readonly record struct ChestIncrement(ushort roomNumberThreshold, byte mobCountThreshold, byte chestIncrement);

/// <summary>
/// Holds up to and including its room, unlike a ChestIncrement, which begins at its own.
/// </summary>
public readonly record struct EnemyAIBurstCap(ushort roomNumberThreshold, byte burstCap);

public readonly record struct ItemTierNumbers(uint extraDamage, uint extraHealth);

public readonly record struct ItemTierRoomNumberThreshold(ItemTierID tierID, ushort roomNumberThreshold);

public readonly record struct LootRollExtraRoomNumberRange(ushort maxRoomNumberThreshold, int extraRoomNumber_min, int extraRoomNumber_max);

/// <summary>
/// Begins one room later than its number: intensity 2 has 10 and so starts in room 11.
/// </summary>
public readonly record struct PotionIntensityRoomNumberThreshold(VesselIntensity intensity, ushort roomNumberThreshold);

public readonly record struct PowerLevelThreshold(ushort powerLevel, byte amount);

public readonly record struct RarityCap(RarityID rarityID, ushort roomNumberCap);

public readonly record struct RewardCountThreshold(ushort creatureLevel, byte basicRewardCount, byte extraRewardCount)
{
    /// <summary>
    /// Adding two bytes makes an int, hence the cast back.
    /// </summary>
    public byte TotalRewardCount => (byte)(basicRewardCount + extraRewardCount);
}

public readonly record struct RoomDifficultyMultiplier(ushort roomNumberThreshold, float multiplier);

public readonly record struct RoomNumberCap(ushort roomNumberThreshold, ushort roomNumberCap);

public readonly record struct RoomNumberSpread(ushort roomNumberThreshold, ushort roomNumberSpreadDecrease, ushort roomNumberSpreadIncrease);

public readonly record struct SpecialPotionData(VesselExtensionID extensionID, ushort buffDuration);

/// <summary>What a reward gives, by how well it was rolled.</summary>
public readonly record struct RewardNumbers(byte belowAverage, byte average, byte aboveAverage)
{
    /// <summary>
    /// A grade outside the three gives 0 instead of throwing.
    /// </summary>
    public byte GetAmount(StatIncreaseAmount grade) => grade switch
    {
        StatIncreaseAmount.BelowAverage => belowAverage,
        StatIncreaseAmount.Average => average,
        StatIncreaseAmount.AboveAverage => aboveAverage,
        _ => 0,
    };
}

/// <summary>How a number changes, by how well it was rolled.</summary>
public readonly record struct StatChanges(short belowAverage, short average, short aboveAverage)
{
    /// <summary>
    /// Works like RewardNumbers.GetAmount, but on signed shorts, so that a reward can also lower a
    /// number or go beyond 255. Average of (90, 120, 160) gives 120; an unknown grade gives 0,
    /// which changes nothing.
    /// </summary>
    public short GetAmount(StatIncreaseAmount grade) => grade switch
    {
        StatIncreaseAmount.BelowAverage => belowAverage,
        StatIncreaseAmount.Average => average,
        StatIncreaseAmount.AboveAverage => aboveAverage,
        _ => 0,
    };
}
