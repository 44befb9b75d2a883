/*
 * Sets what a demon statue can offer: the kinds of reward, how many there are by creature level,
 * and how much each mystery gives. Each StatChanges holds three amounts, and its GetAmount takes
 * one by the grade of the roll. Stats come as a Bonus and a Regular row, except the merchant
 * discount and the pain limit, which have a Regular row alone. Amounts for plain attack power and
 * health stand apart, in the DemonStatue_RewardNumbers properties. A ruleset can set other values
 * only while it is being created; init guards the arrays as references, not their elements.
 */
namespace Cindervale;

// What demon statues offer.
public partial class RulesetParams
{
    /// <summary>
    /// Three kinds for the two basic places that the rows below give, so an offer without repeats
    /// leaves one of them out.
    /// </summary>
    public RewardType[] DemonStatue_BasicRewardTypes { get; init; } =
        [RewardType.AttackPower, RewardType.Health, RewardType.HealthAndAttackPowerCombo];
    /// <summary>
    /// One kind is enough as long as no row below asks for more than one extra reward.
    /// </summary>
    public RewardType[] DemonStatue_ExtraRewardTypes { get; init; } = [RewardType.Mystery];
    /// <summary>
    /// Each row is creature level, basic count, extra count. Level 2 gives 2 + 0 = 2 rewards, level
    /// 3 gives 2 + 1 = 3, which is what TotalRewardCount returns.
    /// </summary>
    public RewardCountThreshold[] DemonStatue_RewardCountThresholds { get; init; } = // from level 2: 2 basic ones, no extra one
        [new(2, 2, 0), new(3, 2, 1)];
    /// <summary>
    /// The bonus reward is not part of TotalRewardCount: the row for level 3 counts 3, and with the
    /// bonus a statue at level 4 comes to 4.
    /// </summary>
    public ushort DemonStatue_MinimumCreatureLevelForBonusRewards { get; init; } = 4; // one more from here on
    public bool DemonStatue_LuckyRollsExposeMysteryRewards { get; init; } = true;

    // Mysteries: below average, average, above average. A bonus reward gives less than a regular one.
    public StatChanges DemonStatueReward_ExtraWeaponDamage_BonusStats { get; init; } = new(1, 2, 3);
    /// <summary>
    /// The worst regular roll, 8, beats the best bonus roll, 3. The other pairs keep this order
    /// too, except chest find, where the two meet.
    /// </summary>
    public StatChanges DemonStatueReward_ExtraWeaponDamage_RegularStats { get; init; } = new(8, 9, 10);
    public StatChanges DemonStatueReward_ExtraElementDamage_BonusStats { get; init; } = new(1, 2, 3);
    public StatChanges DemonStatueReward_ExtraElementDamage_RegularStats { get; init; } = new(8, 9, 10);
    public StatChanges DemonStatueReward_BuffDurationExtension_BonusStats { get; init; } = new(30, 45, 60);
    /// <summary>
    /// The steps are uneven, 30 and then 40, so the average can't be reckoned from the two ends:
    /// their middle would be 125, not 120.
    /// </summary>
    public StatChanges DemonStatueReward_BuffDurationExtension_RegularStats { get; init; } = new(90, 120, 160);
    public StatChanges DemonStatueReward_ArcaneResist_BonusStats { get; init; } = new(1, 2, 3);
    public StatChanges DemonStatueReward_ArcaneResist_RegularStats { get; init; } = new(5, 10, 15);
    public StatChanges DemonStatueReward_AllResist_BonusStats { get; init; } = new(1, 2, 3);
    /// <summary>
    /// The same 5, 10, 15 as for each single resistance in this table, and the bonus rows agree as
    /// well. Whoever changes one has to change the others to keep them level.
    /// </summary>
    public StatChanges DemonStatueReward_AllResist_RegularStats { get; init; } = new(5, 10, 15);
    public StatChanges DemonStatueReward_ExtraCritDamage_BonusStats { get; init; } = new(1, 2, 3);
    public StatChanges DemonStatueReward_ExtraCritDamage_RegularStats { get; init; } = new(8, 10, 12);
    public StatChanges DemonStatueReward_ElementalResist_BonusStats { get; init; } = new(1, 2, 3);
    public StatChanges DemonStatueReward_ElementalResist_RegularStats { get; init; } = new(5, 10, 15);
    /// <summary>
    /// Below average and average give the same here, so only the best grade makes a difference.
    /// </summary>
    public StatChanges DemonStatueReward_ChestFind_BonusStats { get; init; } = new(1, 1, 2);
    /// <summary>
    /// Starts at 2, where the bonus row ends: a poor regular roll gives no more than the best bonus
    /// roll.
    /// </summary>
    public StatChanges DemonStatueReward_ChestFind_RegularStats { get; init; } = new(2, 2, 3);
    public StatChanges DemonStatueReward_DeathstrikeChance_BonusStats { get; init; } = new(1, 2, 3);
    public StatChanges DemonStatueReward_DeathstrikeChance_RegularStats { get; init; } = new(5, 6, 7);
    public StatChanges DemonStatueReward_MysteryAttackPower_BonusStats { get; init; } = new(1, 2, 3);
    /// <summary>
    /// Two more at each grade than the plain attack power reward, which gives 3, 4 or 5.
    /// </summary>
    public StatChanges DemonStatueReward_MysteryAttackPower_RegularStats { get; init; } = new(5, 6, 7);
    public StatChanges DemonStatueReward_CritChance_BonusStats { get; init; } = new(1, 2, 3);
    public StatChanges DemonStatueReward_CritChance_RegularStats { get; init; } = new(5, 6, 7);
    public StatChanges DemonStatueReward_ExtraDamageAgainstElites_BonusStats { get; init; } = new(2, 3, 4);
    public StatChanges DemonStatueReward_ExtraDamageAgainstElites_RegularStats { get; init; } = new(7, 8, 9);
    public StatChanges DemonStatueReward_ExtraHeartHealPercentage_BonusStats { get; init; } = new(2, 3, 4);
    public StatChanges DemonStatueReward_ExtraHeartHealPercentage_RegularStats { get; init; } = new(5, 6, 7);
    public StatChanges DemonStatueReward_FireResist_BonusStats { get; init; } = new(1, 2, 3);
    public StatChanges DemonStatueReward_FireResist_RegularStats { get; init; } = new(5, 10, 15);
    public StatChanges DemonStatueReward_ExtraMeleeDamage_BonusStats { get; init; } = new(1, 2, 3);
    public StatChanges DemonStatueReward_ExtraMeleeDamage_RegularStats { get; init; } = new(6, 7, 8);
    public StatChanges DemonStatueReward_ExtraRangedDamage_BonusStats { get; init; } = new(1, 2, 3);
    /// <summary>
    /// The closest that regular amounts come to a bonus row without touching it: 4 against 3.
    /// </summary>
    public StatChanges DemonStatueReward_ExtraRangedDamage_RegularStats { get; init; } = new(4, 5, 6);
    public StatChanges DemonStatueReward_HealthRegenPerTick_BonusStats { get; init; } = new(1, 2, 3);
    public StatChanges DemonStatueReward_HealthRegenPerTick_RegularStats { get; init; } = new(5, 6, 7);
    public StatChanges DemonStatueReward_ExtraGoldFind_BonusStats { get; init; } = new(1, 2, 3);
    public StatChanges DemonStatueReward_ExtraGoldFind_RegularStats { get; init; } = new(5, 6, 7);
    public StatChanges DemonStatueReward_InstantGold_BonusStats { get; init; } = new(200, 300, 400);
    /// <summary>
    /// Ten times the bonus row at each grade. These are shorts, so no amount can go beyond 32767.
    /// </summary>
    public StatChanges DemonStatueReward_InstantGold_RegularStats { get; init; } = new(2000, 3000, 4000);
    public StatChanges DemonStatueReward_HealthOnKill_BonusStats { get; init; } = new(1, 2, 3);
    public StatChanges DemonStatueReward_HealthOnKill_RegularStats { get; init; } = new(5, 6, 7);
    public StatChanges DemonStatueReward_HeartFind_BonusStats { get; init; } = new(1, 2, 3);
    public StatChanges DemonStatueReward_HeartFind_RegularStats { get; init; } = new(5, 6, 7);
    public StatChanges DemonStatueReward_LifestealAmount_BonusStats { get; init; } = new(1, 2, 3);
    public StatChanges DemonStatueReward_LifestealAmount_RegularStats { get; init; } = new(5, 6, 7);
    /// <summary>
    /// Without a bonus row, there is no smaller amount to fall back on when this is to be given as
    /// a bonus.
    /// </summary>
    public StatChanges DemonStatueReward_MerchantDiscountPercentage_RegularStats { get; init; } = new(5, 10, 15);
    public StatChanges DemonStatueReward_LightningResist_BonusStats { get; init; } = new(1, 2, 3);
    public StatChanges DemonStatueReward_LightningResist_RegularStats { get; init; } = new(5, 10, 15);
    public StatChanges DemonStatueReward_LifestealChance_BonusStats { get; init; } = new(1, 2, 3);
    public StatChanges DemonStatueReward_LifestealChance_RegularStats { get; init; } = new(5, 6, 7);
    public StatChanges DemonStatueReward_Luck_BonusStats { get; init; } = new(1, 2, 3);
    public StatChanges DemonStatueReward_Luck_RegularStats { get; init; } = new(5, 6, 7);
    public StatChanges DemonStatueReward_MysteryMaxHealth_BonusStats { get; init; } = new(5, 6, 7);
    /// <summary>
    /// Two and a half times the plain health reward at each grade: 6, 8, 10 become 15, 20, 25. The
    /// bonus row stays below the plain one.
    /// </summary>
    public StatChanges DemonStatueReward_MysteryMaxHealth_RegularStats { get; init; } = new(15, 20, 25);
    /// <summary>
    /// Negative, because a better roll lowers the limit further. Code that compares grades by the
    /// larger number would take -1 for the best of them.
    /// </summary>
    public StatChanges DemonStatueReward_PainLimitPercentage_RegularStats { get; init; } = new(-1, -2, -3);
    public StatChanges DemonStatueReward_MovementSpeed_BonusStats { get; init; } = new(1, 2, 3);
    public StatChanges DemonStatueReward_MovementSpeed_RegularStats { get; init; } = new(5, 6, 7);
    public StatChanges DemonStatueReward_PhysicalResist_BonusStats { get; init; } = new(1, 2, 3);
    public StatChanges DemonStatueReward_PhysicalResist_RegularStats { get; init; } = new(5, 10, 15);
    public StatChanges DemonStatueReward_MultishotChance_BonusStats { get; init; } = new(4, 5, 6);
    /// <summary>
    /// Steps of 2 where the bonus row has steps of 1, so the grade of the roll weighs more here.
    /// </summary>
    public StatChanges DemonStatueReward_MultishotChance_RegularStats { get; init; } = new(8, 10, 12);
    public StatChanges DemonStatueReward_PoisonResist_BonusStats { get; init; } = new(1, 2, 3);
    public StatChanges DemonStatueReward_PoisonResist_RegularStats { get; init; } = new(5, 10, 15);
    public StatChanges DemonStatueReward_StunOnHitChance_BonusStats { get; init; } = new(1, 2, 3);
    public StatChanges DemonStatueReward_StunOnHitChance_RegularStats { get; init; } = new(5, 6, 7);
}
