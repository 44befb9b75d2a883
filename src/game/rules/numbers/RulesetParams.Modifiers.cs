/*
 * Default numbers for the modifiers rolled onto items: which ones can be drawn, and how high each
 * may go. Strength follows the power level of the item in one of three ways: a range with a spread
 * or cap, a pair of multipliers, or a list of steps. Multishot goes by rarity and tier instead.
 * The properties can be set only while the object is being made, so a ruleset with other numbers
 * gives them in its initializer.
 */
namespace Cindervale;

// What is rolled onto items besides their strength.
public partial class RulesetParams
{
    /// <summary>
    /// The order counts as much as the content: an entry put in or taken out shifts all behind it,
    /// and the same draw then gives another modifier.
    /// </summary>
    public List<ItemModifierID> RollableItemModifierIDs { get; init; } = // draws pick by index
    [
        ItemModifierID.ExtraCritChance, ItemModifierID.ExtraCritDamage, ItemModifierID.ExtraDeathstrikeChance, ItemModifierID.ExtraGoldFind,
        ItemModifierID.Knockback, ItemModifierID.ExtraMaxHealth, ItemModifierID.ExtraLuck, ItemModifierID.ExtraMovementSpeed,
        ItemModifierID.ModifyProjectileSize, ItemModifierID.AllResist, ItemModifierID.PhysicalResist, ItemModifierID.FireResist,
        ItemModifierID.LightningResist, ItemModifierID.PoisonResist, ItemModifierID.ArcaneResist, ItemModifierID.StunImmunity,
        ItemModifierID.PoisonImmunity, ItemModifierID.Multishot_NEW_0_3, ItemModifierID.LifestealChance, ItemModifierID.LifestealAmount,
        ItemModifierID.Magnetism, ItemModifierID.HealthOnKill, ItemModifierID.ChestFind, ItemModifierID.HeartFind,
        ItemModifierID.HeartHealing, ItemModifierID.BouncyProjectiles,
    ];

    // Most rolls begin at 1 and end near the power level of the item. A spread is added to it, a cap ends it.
    public byte ItemModifier_AllResist_TopSpread { get; init; } = 3;
    /// <summary>
    /// The single resists and the one for all share a spread of 3 and have no cap here, so the top
    /// keeps growing: 13 at power level 10.
    /// </summary>
    public byte ItemModifier_ArcaneResist_TopSpread { get; init; } = 3;
    public List<PowerLevelThreshold> ItemModifier_ChestFind_ThresholdValues { get; init; } = // up to power level 7: 1 at most
        [new(7, 1), new(14, 2), new(AnyHigher, 3)];
    /// <summary>
    /// Together with the cap: power level 4 gives at most 10, level 9 reaches 15, and higher levels
    /// stay there.
    /// </summary>
    public byte ItemModifier_ExtraCritChance_MaxAmountSpread { get; init; } = 6;
    public byte ItemModifier_ExtraCritChance_MaxAmountCap { get; init; } = 15;
    /// <summary>
    /// At power level 20 this is 2 to 10. At level 1 both ends are below 1, so there the result
    /// hangs on rounding.
    /// </summary>
    public Vector2 ItemModifier_ExtraCritDamage_MinMaxMultipliers { get; init; } = new(0.1f, 0.5f); // from and to, times the power level
    public byte ItemModifier_ExtraDeathstrikeChance_MaxAmountCap { get; init; } = 10;
    public byte ItemModifier_ExtraGoldFind_MaxAmountCap { get; init; } = 15;
    public Vector2 ItemModifier_ExtraHealthRegenPerTick_MinMaxMultipliers { get; init; } = new(0.1f, 0.5f);
    /// <summary>
    /// The cap of 10 is reached at power level 7.
    /// </summary>
    public byte ItemModifier_ExtraLuck_MaxAmountSpread { get; init; } = 3;
    public byte ItemModifier_ExtraLuck_MaxAmountCap { get; init; } = 10;
    public byte ItemModifier_ExtraMaxHealth_MinAmountIncrease { get; init; } = 4;
    public byte ItemModifier_ExtraMovementSpeed_MaxAmountSpread { get; init; } = 6;
    public byte ItemModifier_ExtraMovementSpeed_MaxAmountCap { get; init; } = 15;
    public byte ItemModifier_FireResist_TopSpread { get; init; } = 3;
    public Vector2 ItemModifier_HealthOnKill_MinMaxMultipliers { get; init; } = new(0.1f, 0.5f);
    public byte ItemModifier_HeartFind_MaxAmountCap { get; init; } = 5;
    public byte ItemModifier_HeartHealing_MaxAmountCap { get; init; } = 5;
    /// <summary>
    /// Up to power level 3 at most 1, for 4 and 5 at most 2, from 6 on 3. Limits must rise, and
    /// AnyHigher stands last so that no level is left without a step.
    /// </summary>
    public List<PowerLevelThreshold> ItemModifier_Knockback_ThresholdValues { get; init; } = [new(3, 1), new(5, 2), new(AnyHigher, 3)];
    /// <summary>
    /// False unless a ruleset sets it.
    /// </summary>
    public bool ItemModifier_Knockback_CanBeAddedToMeleeWeapons { get; init; }
    public byte ItemModifier_LifestealAmount_MaxAmount { get; init; } = 20;
    /// <summary>
    /// A fixed range that does not follow the power level; keep it no higher than the maximum
    /// below.
    /// </summary>
    public byte ItemModifier_LifestealChance_MinAmount { get; init; } = 5;
    public byte ItemModifier_LifestealChance_MaxAmount { get; init; } = 10;
    public byte ItemModifier_LightningResist_TopSpread { get; init; } = 3;
    public List<PowerLevelThreshold> ItemModifier_Magnetism_ThresholdValues { get; init; } = [new(3, 1), new(5, 2), new(AnyHigher, 3)];
    public byte ItemModifier_PhysicalResist_TopSpread { get; init; } = 3;
    public byte ItemModifier_PoisonResist_TopSpread { get; init; } = 3;

    // Percent.
    public OrderedMap<RarityID, ByteRange> ItemModifier_Multishot_RarityChanceRanges { get; init; } =
        ByRarity<ByteRange>(new(1, 5), new(3, 10), new(5, 15), new(7, 20), new(10, 25), new(15, 30), new(20, 35));
    /// <summary>
    /// Comes on top of the range for the rarity: the rarest ends at 35, and the fifth tier adds 15,
    /// which makes 50. The first tier adds nothing.
    /// </summary>
    public OrderedMap<ItemTierID, byte> ItemModifier_Multishot_ItemTierChanceIncrease { get; init; } = ByTier<byte>(0, 3, 6, 10, 15);
}
