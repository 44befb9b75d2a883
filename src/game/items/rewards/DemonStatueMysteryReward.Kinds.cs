/*
 * Describes each mystery reward as a row in one static table and passes its number on as creature
 * attributes. A Kind holds the texts, the picture and a function that reads the numbers for choice
 * and bonus from a Ruleset; the table is shared by all rewards of this class, so nothing of a
 * single run may be kept in it. The overrides below the table each tie one attribute to one
 * RewardID, mostly through ValueOf, while immunities, magnetism and knockback only compare the
 * RewardID. A new kind that changes an attribute needs both its row and an override.
 */
using static Cindervale.RewardID;

namespace Cindervale;

// The kinds: what each one is called and worth. Its numbers come from the rules of the run whenever they are asked for.
public sealed partial class DemonStatueMysteryReward
{
    /// <param name="text">What the player gains.</param>
    /// <param name="numbers">By the rules: as a choice, and as a bonus.</param>
    /// <param name="name">If it is not the text without its number.</param>
    /// <param name="unit">Behind the number.</param>
    /// <param name="hasSign">The number has a plus, unless the text brings one.</param>
    /// <param name="icon">None for the mask of all mysteries.</param>
    /// <param name="isNeverBonus">Only a choice of its own.</param>
    /// <param name="isUnique">Two of them would be no better than one.</param>
    /// <param name="isGold">Worth nothing where there is no gold.</param>
    /// <param name="isNeverExposed">Nobody sees it before it is chosen, as all without an icon.</param>
    private sealed class Kind(
        string text, Func<Ruleset, (StatChanges Choice, StatChanges Bonus)>? numbers = null, string? name = null, string unit = "",
        bool hasSign = true, string? icon = null, bool isNeverBonus = false, bool isUnique = false, bool isGold = false, bool isNeverExposed = false)
    {
        /// <summary>
        /// On the right-hand side the names mean the constructor's parameters, not the fields. A
        /// kind without a name of its own uses its text for both: Luck has Modifier_Luck twice,
        /// while StunOnHitChance is named by COMMON_StunChance and described by its longer text.
        /// </summary>
        public readonly string text = text, nameText = name ?? text, unit = unit;
        /// <summary>
        /// Null for the four kinds without a number: the two immunities, Magnetism and Knockback.
        /// Being a function, it takes the rules as an argument, so one row serves runs with
        /// different rulesets.
        /// </summary>
        public readonly Func<Ruleset, (StatChanges Choice, StatChanges Bonus)>? numbers = numbers;
        /// <summary>
        /// In the table, the unique kinds are also never a bonus, but not the other way round:
        /// PainLimitPercentage and MerchantDiscount are never a bonus, yet not unique.
        /// </summary>
        public readonly bool hasSign = hasSign, isNeverBonus = isNeverBonus, isUnique = isUnique, isGold = isGold;
        /// <summary>
        /// ChestFind has an icon and is still hidden by isNeverExposed; LifestealAmount is hidden
        /// because it has none. Leaving out the icon of a new kind therefore also keeps it from
        /// being exposed.
        /// </summary>
        public readonly bool canBeExposed = icon != null && !isNeverExposed;
        /// <summary>
        /// Built once with the kind, all in the same colour: luck becomes icon/luck. Null without
        /// an icon, so whoever reads it must have another picture ready.
        /// </summary>
        public readonly RewardProfile? profile = icon == null ? null : new RewardProfile("icon/" + icon, "#c79bff");
    }

    /// <summary>
    /// Must stand above kinds. Static fields are set in the order of the text, so further down this
    /// would still be null when the table is built, and since numbers may be null, the eleven
    /// weapon kinds would silently lose their numbers.
    /// </summary>
    private static readonly Func<Ruleset, (StatChanges, StatChanges)> weapon =
        static r => (r.DemonStatueReward_ExtraWeaponDamage_RegularStats, r.DemonStatueReward_ExtraWeaponDamage_BonusStats);

    /// <summary>
    /// Has to stand above kinds for the same reason as weapon. The five elements share these
    /// numbers, so a change to the rule moves Physical, Arcane, Fire, Lightning and Poison
    /// together.
    /// </summary>
    private static readonly Func<Ruleset, (StatChanges, StatChanges)> element =
        static r => (r.DemonStatueReward_ExtraElementDamage_RegularStats, r.DemonStatueReward_ExtraElementDamage_BonusStats);

    /// <summary>
    /// One row per kind, found by its RewardID. Each function gives the choice first and the bonus
    /// second; swapping them would compile, as both are StatChanges. Where a kind is never a bonus,
    /// the second is default or there is no function at all. DemonStatueMystery_ShockOnHitChance
    /// has no row, and Rebuild_Rewards makes no template of it. The unit and hasSign are for the
    /// text: CritChance has a plus and %, StunOnHitChance has neither of them added.
    /// </summary>
    private static readonly OrderedMap<RewardID, Kind> kinds = new()
    {
        [DemonStatueMystery_MovementSpeed] = new("Modifier_MovementSpeed",
            static r => (r.DemonStatueReward_MovementSpeed_RegularStats, r.DemonStatueReward_MovementSpeed_BonusStats), unit: "%", icon: "movement_speed"),
        [DemonStatueMystery_Luck] = new(
            "Modifier_Luck", static r => (r.DemonStatueReward_Luck_RegularStats, r.DemonStatueReward_Luck_BonusStats), unit: "%", icon: "luck"),
        [DemonStatueMystery_StunOnHitChance] = new("RacialTrait_ExtraStunChance_Description",
            static r => (r.DemonStatueReward_StunOnHitChance_RegularStats, r.DemonStatueReward_StunOnHitChance_BonusStats), name: "COMMON_StunChance",
            hasSign: false, icon: "chance_to_stun_on_hit"),
        [DemonStatueMystery_DeathstrikeChance] = new(
            "Modifier_DeathstrikeChance", static r => (r.DemonStatueReward_DeathstrikeChance_RegularStats, r.DemonStatueReward_DeathstrikeChance_BonusStats),
            unit: "%", icon: "deathstrike_chance"),
        [DemonStatueMystery_AllResist] = new(
            "Modifier_XAllResist", static r => (r.DemonStatueReward_AllResist_RegularStats, r.DemonStatueReward_AllResist_BonusStats), icon: "all_resist"),
        [DemonStatueMystery_PhysicalResist] = new("Modifier_XPhysicalResist",
            static r => (r.DemonStatueReward_PhysicalResist_RegularStats, r.DemonStatueReward_PhysicalResist_BonusStats), icon: "physical_resist"),
        [DemonStatueMystery_ArcaneResist] = new("Modifier_XArcaneResist",
            static r => (r.DemonStatueReward_ArcaneResist_RegularStats, r.DemonStatueReward_ArcaneResist_BonusStats), icon: "arcane_resist"),
        [DemonStatueMystery_FireResist] = new(
            "Modifier_XFireResist", static r => (r.DemonStatueReward_FireResist_RegularStats, r.DemonStatueReward_FireResist_BonusStats), icon: "fire_resist"),
        [DemonStatueMystery_PoisonResist] = new("Modifier_XPoisonResist",
            static r => (r.DemonStatueReward_PoisonResist_RegularStats, r.DemonStatueReward_PoisonResist_BonusStats), icon: "poison_resist"),
        [DemonStatueMystery_LightningResist] = new("Modifier_XLightningResist",
            static r => (r.DemonStatueReward_LightningResist_RegularStats, r.DemonStatueReward_LightningResist_BonusStats), icon: "lightning_resist"),
        [DemonStatueMystery_ElementalResist] = new("Modifier_XElementalResist",
            static r => (r.DemonStatueReward_ElementalResist_RegularStats, r.DemonStatueReward_ElementalResist_BonusStats), icon: "elemental_resist"),
        [DemonStatueMystery_CritChance] = new("Modifier_CritChance",
            static r => (r.DemonStatueReward_CritChance_RegularStats, r.DemonStatueReward_CritChance_BonusStats), unit: "%", icon: "crit_chance"),
        [DemonStatueMystery_CritDamage] = new("Modifier_ExtraCritDamage",
            static r => (r.DemonStatueReward_ExtraCritDamage_RegularStats, r.DemonStatueReward_ExtraCritDamage_BonusStats), icon: "extra_crit_damage"),
        [DemonStatueMystery_LifestealChance] = new(
            "Modifier_XLifestealChance", static r => (r.DemonStatueReward_LifestealChance_RegularStats, r.DemonStatueReward_LifestealChance_BonusStats),
            unit: "%", icon: "lifesteal_chance"),
        [DemonStatueMystery_LifestealAmount] = new(
            "Modifier_XLifesteal", static r => (r.DemonStatueReward_LifestealAmount_RegularStats, r.DemonStatueReward_LifestealAmount_BonusStats)),
        [DemonStatueMystery_HealthOnKill] = new("Modifier_XHealthOnKill",
            static r => (r.DemonStatueReward_HealthOnKill_RegularStats, r.DemonStatueReward_HealthOnKill_BonusStats), icon: "health_on_kill"),
        [DemonStatueMystery_GoldFind] = new(
            "Modifier_XGoldFind", static r => (r.DemonStatueReward_ExtraGoldFind_RegularStats, r.DemonStatueReward_ExtraGoldFind_BonusStats), isGold: true),
        [DemonStatueMystery_AttackPower] = new(
            "Modifier_XAttackPower", static r => (r.DemonStatueReward_MysteryAttackPower_RegularStats, r.DemonStatueReward_MysteryAttackPower_BonusStats)),
        [DemonStatueMystery_MaxHealth] = new(
            "Modifier_XMaxHealth", static r => (r.DemonStatueReward_MysteryMaxHealth_RegularStats, r.DemonStatueReward_MysteryMaxHealth_BonusStats)),
        [DemonStatueMystery_InstantGold] = new(
            "Reward_XGold", static r => (r.DemonStatueReward_InstantGold_RegularStats, r.DemonStatueReward_InstantGold_BonusStats), isGold: true),
        [DemonStatueMystery_HealthRegen] = new("Modifier_HealthRegen",
            static r => (r.DemonStatueReward_HealthRegenPerTick_RegularStats, r.DemonStatueReward_HealthRegenPerTick_BonusStats), icon: "health_regen"),
        [DemonStatueMystery_StunImmunity] = new("Modifier_StunImmunity", icon: "stun_immunity", isUnique: true, isNeverBonus: true),
        [DemonStatueMystery_PoisonImmunity] = new("Modifier_PoisonImmunity", icon: "poison_immunity", isUnique: true, isNeverBonus: true),
        [DemonStatueMystery_PainLimitPercentage] = new("CoreAttribute_PainLimitImprovedByX",
            static r => (r.DemonStatueReward_PainLimitPercentage_RegularStats, default), unit: "%", hasSign: false, isNeverBonus: true),
        [DemonStatueMystery_MerchantDiscount] = new(
            "Modifier_XMerchantDiscount", static r => (r.DemonStatueReward_MerchantDiscountPercentage_RegularStats, default), unit: "%", hasSign: false,
            icon: "merchant_discount", isGold: true, isNeverBonus: true),
        [DemonStatueMystery_Magnetism] = new(
            "Modifier_Magnetism_Super", name: "CoreAttribute_Magnetism", icon: "magnetism", isUnique: true, isNeverBonus: true),
        [DemonStatueMystery_MultishotChance] = new(
            "Modifier_XMultishotChance", static r => (r.DemonStatueReward_MultishotChance_RegularStats, r.DemonStatueReward_MultishotChance_BonusStats),
            unit: "%", icon: "multishot_chance"),
        [DemonStatueMystery_BuffDurationExtension] = new("Modifier_XBuffDuration",
            static r => (r.DemonStatueReward_BuffDurationExtension_RegularStats, r.DemonStatueReward_BuffDurationExtension_BonusStats),
            name: "CoreAttribute_ExtraBuffDuration", hasSign: false, icon: "buff_duration_extension"),
        [DemonStatueMystery_ChestFind] = new("Modifier_XChestFind",
            static r => (r.DemonStatueReward_ChestFind_RegularStats, r.DemonStatueReward_ChestFind_BonusStats), icon: "chest_find", isNeverExposed: true),
        [DemonStatueMystery_HeartFind] = new(
            "Modifier_XHeartFind", static r => (r.DemonStatueReward_HeartFind_RegularStats, r.DemonStatueReward_HeartFind_BonusStats), unit: "%"),
        [DemonStatueMystery_ExtraHeartHeal] = new("Modifier_XHeartHealing",
            static r => (r.DemonStatueReward_ExtraHeartHealPercentage_RegularStats, r.DemonStatueReward_ExtraHeartHealPercentage_BonusStats),
            unit: "%", icon: "heart_heal"),
        [DemonStatueMystery_Knockback] = new("Modifier_Knockback_Mega", name: "Skill_Knockback", icon: "knockback", isUnique: true, isNeverBonus: true),
        [DemonStatueMystery_ExtraAxeDamage] = new("Modifier_XAxeDamage", weapon),
        [DemonStatueMystery_ExtraKatanaDamage] = new("Modifier_XKatanaDamage", weapon),
        [DemonStatueMystery_ExtraBowDamage] = new("Modifier_XBowDamage", weapon),
        [DemonStatueMystery_ExtraStunBombDamage] = new("Modifier_XStunBombDamage", weapon),
        [DemonStatueMystery_ExtraFlailDamage] = new("Modifier_XFlailDamage", weapon),
        [DemonStatueMystery_ExtraLightningOrbDamage] = new("Modifier_XLightningOrbDamage", weapon),
        [DemonStatueMystery_ExtraElementalBallDamage] = new("Modifier_XElementalBallDamage", weapon),
        [DemonStatueMystery_ExtraElementalStaffDamage] = new("Modifier_XElementalStaffDamage", weapon),
        [DemonStatueMystery_ExtraGrenadeDamage] = new("Modifier_XGrenadeDamage", weapon),
        [DemonStatueMystery_ExtraBoomerangDamage] = new("Modifier_XBoomerangDamage", weapon),
        [DemonStatueMystery_ExtraScytheDamage] = new("Modifier_XScytheDamage", weapon),
        [DemonStatueMystery_ExtraPhysicalDamage] = new("Modifier_XPhysicalDamage", element, name: "Element_PhysicalDamage", icon: "extra_physical_damage"),
        [DemonStatueMystery_ExtraArcaneDamage] = new("Modifier_XArcaneDamage", element, name: "Element_ArcaneDamage", icon: "extra_arcane_damage"),
        [DemonStatueMystery_ExtraFireDamage] = new("Modifier_XFireDamage", element, name: "Element_FireDamage", icon: "extra_fire_damage"),
        [DemonStatueMystery_ExtraLightningDamage] = new("Modifier_XLightningDamage", element, name: "Element_LightningDamage", icon: "extra_lightning_damage"),
        [DemonStatueMystery_ExtraPoisonDamage] = new("Modifier_XPoisonDamage", element, name: "Element_PoisonDamage", icon: "extra_poison_damage"),
        [DemonStatueMystery_ExtraMeleeDamage] = new(
            "Modifier_XMeleeDamage", static r => (r.DemonStatueReward_ExtraMeleeDamage_RegularStats, r.DemonStatueReward_ExtraMeleeDamage_BonusStats)),
        [DemonStatueMystery_ExtraRangedDamage] = new(
            "Modifier_XRangedDamage", static r => (r.DemonStatueReward_ExtraRangedDamage_RegularStats, r.DemonStatueReward_ExtraRangedDamage_BonusStats)),
        [DemonStatueMystery_ExtraDamageAgainstElites] = new("Modifier_XDamageAgainstElites",
            static r => (r.DemonStatueReward_ExtraDamageAgainstElites_RegularStats, r.DemonStatueReward_ExtraDamageAgainstElites_BonusStats),
            icon: "extra_damage_against_elites"),
    };

    #region What they change

    /// <summary>
    /// Signed, unlike most numbers here, so the rules can also slow the player down. The cast holds
    /// -128 to 127.
    /// </summary>
    public override sbyte MovementSpeedAdjustment => (sbyte)ValueOf(DemonStatueMystery_MovementSpeed);
    /// <summary>
    /// From here on many attributes are bytes: the cast has room for 0 to 255, and a rule beyond
    /// that would not arrive as written.
    /// </summary>
    public override byte Luck => (byte)ValueOf(DemonStatueMystery_Luck);
    public override byte StunOnHitChance => (byte)ValueOf(DemonStatueMystery_StunOnHitChance);
    public override byte DeathstrikeChance => (byte)ValueOf(DemonStatueMystery_DeathstrikeChance);
    /// <summary>
    /// Each resist has its own kind and attribute; nothing here adds AllResist or ElementalResist
    /// to the single ones. A ushort holds up to 65535.
    /// </summary>
    public override ushort AllResist => (ushort)ValueOf(DemonStatueMystery_AllResist);
    public override ushort PhysicalResist => (ushort)ValueOf(DemonStatueMystery_PhysicalResist);
    public override ushort ArcaneResist => (ushort)ValueOf(DemonStatueMystery_ArcaneResist);
    public override ushort FireResist => (ushort)ValueOf(DemonStatueMystery_FireResist);
    public override ushort PoisonResist => (ushort)ValueOf(DemonStatueMystery_PoisonResist);
    public override ushort LightningResist => (ushort)ValueOf(DemonStatueMystery_LightningResist);
    public override ushort ElementalResist => (ushort)ValueOf(DemonStatueMystery_ElementalResist);
    public override byte CritChance => (byte)ValueOf(DemonStatueMystery_CritChance);
    /// <summary>
    /// The kind is called CritDamage, the attribute ExtraCritDamage, and its row reads the
    /// ExtraCritDamage rules. As a uint it has no room for a negative number.
    /// </summary>
    public override uint ExtraCritDamage => (uint)ValueOf(DemonStatueMystery_CritDamage);
    public override byte LifestealChance => (byte)ValueOf(DemonStatueMystery_LifestealChance);
    /// <summary>
    /// The amount and the chance of lifesteal are two kinds, each with its own rules and its own
    /// attribute.
    /// </summary>
    public override ushort LifestealAmount => (ushort)ValueOf(DemonStatueMystery_LifestealAmount);
    public override uint HealthOnKill => (uint)ValueOf(DemonStatueMystery_HealthOnKill);
    /// <summary>
    /// AttackPower feeds BaseDamage, the same attribute that DemonStatueBasicReward fills by its
    /// rolled amount; here the number comes from the MysteryAttackPower rules.
    /// </summary>
    public override uint BaseDamage => (uint)ValueOf(DemonStatueMystery_AttackPower);
    /// <summary>
    /// Reads the MysteryMaxHealth rules, not the amounts of the basic rewards, so the two can be
    /// balanced apart.
    /// </summary>
    public override uint MaxHealthIncrease => (uint)ValueOf(DemonStatueMystery_MaxHealth);
    public override uint HealthRegenPerTick => (uint)ValueOf(DemonStatueMystery_HealthRegen);
    /// <summary>
    /// Signed, so that the rules may move the limit either way. The kind is never a bonus and its
    /// bonus numbers are default.
    /// </summary>
    public override sbyte PainLimitPercentageAdjustment => (sbyte)ValueOf(DemonStatueMystery_PainLimitPercentage);
    /// <summary>
    /// One of the three kinds marked isGold, with GoldFind and InstantGold. InstantGold is the only
    /// kind with numbers that has no attribute in this list.
    /// </summary>
    public override byte MerchantDiscount => (byte)ValueOf(DemonStatueMystery_MerchantDiscount);
    /// <summary>
    /// The only number here without a cast, so a fraction is kept if ValueOf gives one.
    /// </summary>
    public override float BuffDurationExtension => ValueOf(DemonStatueMystery_BuffDurationExtension);
    public override byte ChestFind => (byte)ValueOf(DemonStatueMystery_ChestFind);
    public override byte HeartFind => (byte)ValueOf(DemonStatueMystery_HeartFind);
    /// <summary>
    /// The names differ: the kind ExtraHeartHeal fills HeartHealPercentage, while HeartFind above
    /// is a kind of its own.
    /// </summary>
    public override byte HeartHealPercentage => (byte)ValueOf(DemonStatueMystery_ExtraHeartHeal);
    /// <summary>
    /// The eleven weapon kinds, down to ExtraScytheDamage, share their numbers through weapon but
    /// not their attribute. The id must match the property, or a reward for axes would strengthen
    /// another weapon.
    /// </summary>
    public override uint ExtraAxeDamage => (uint)ValueOf(DemonStatueMystery_ExtraAxeDamage);
    public override uint ExtraKatanaDamage => (uint)ValueOf(DemonStatueMystery_ExtraKatanaDamage);
    public override uint ExtraBowDamage => (uint)ValueOf(DemonStatueMystery_ExtraBowDamage);
    public override uint ExtraStunBombDamage => (uint)ValueOf(DemonStatueMystery_ExtraStunBombDamage);
    public override uint ExtraFlailDamage => (uint)ValueOf(DemonStatueMystery_ExtraFlailDamage);
    public override uint ExtraLightningOrbDamage => (uint)ValueOf(DemonStatueMystery_ExtraLightningOrbDamage);
    public override uint ExtraElementalBallDamage => (uint)ValueOf(DemonStatueMystery_ExtraElementalBallDamage);
    public override uint ExtraElementalStaffDamage => (uint)ValueOf(DemonStatueMystery_ExtraElementalStaffDamage);
    public override uint ExtraGrenadeDamage => (uint)ValueOf(DemonStatueMystery_ExtraGrenadeDamage);
    public override uint ExtraBoomerangDamage => (uint)ValueOf(DemonStatueMystery_ExtraBoomerangDamage);
    public override uint ExtraScytheDamage => (uint)ValueOf(DemonStatueMystery_ExtraScytheDamage);
    /// <summary>
    /// The five elements take their numbers from element instead, so they can be worth more or less
    /// than a weapon kind.
    /// </summary>
    public override uint ExtraPhysicalDamage => (uint)ValueOf(DemonStatueMystery_ExtraPhysicalDamage);
    public override uint ExtraArcaneDamage => (uint)ValueOf(DemonStatueMystery_ExtraArcaneDamage);
    public override uint ExtraFireDamage => (uint)ValueOf(DemonStatueMystery_ExtraFireDamage);
    public override uint ExtraLightningDamage => (uint)ValueOf(DemonStatueMystery_ExtraLightningDamage);
    public override uint ExtraPoisonDamage => (uint)ValueOf(DemonStatueMystery_ExtraPoisonDamage);
    /// <summary>
    /// Melee and ranged damage each have rules of their own, so they follow neither weapon nor
    /// element.
    /// </summary>
    public override uint ExtraMeleeDamage => (uint)ValueOf(DemonStatueMystery_ExtraMeleeDamage);
    public override uint ExtraRangedDamage => (uint)ValueOf(DemonStatueMystery_ExtraRangedDamage);
    public override uint ExtraDamageAgainstElites => (uint)ValueOf(DemonStatueMystery_ExtraDamageAgainstElites);
    /// <summary>
    /// An immunity is there or not, so no rules are asked and ValueOf is not needed; the row has no
    /// numbers to give.
    /// </summary>
    public override bool StunImmunity => RewardID == DemonStatueMystery_StunImmunity;
    public override bool PoisonImmunity => RewardID == DemonStatueMystery_PoisonImmunity;
    /// <summary>
    /// Other kinds give MagnetismStrength.Null, a value and not a missing one.
    /// </summary>
    public override MagnetismStrength MagnetismStrength => RewardID == DemonStatueMystery_Magnetism ? MagnetismStrength.Super : MagnetismStrength.Null;
    /// <summary>
    /// The namespace makes plain that the type is meant and not this property of the same name.
    /// Other kinds give null.
    /// </summary>
    public override KnockbackProfile? KnockbackProfile =>
        RewardID == DemonStatueMystery_Knockback ? Cindervale.KnockbackProfile.Get(KnockbackProfileID.Super) : null;
    /// <summary>
    /// The caller brings the rules here and for ExtraGoldFind, so the number follows the ruleset
    /// handed in.
    /// </summary>
    public override byte MultishotChance(Ruleset ruleset) => (byte)ValueOf(DemonStatueMystery_MultishotChance, ruleset);
    public override byte ExtraGoldFind(Ruleset ruleset) => (byte)ValueOf(DemonStatueMystery_GoldFind, ruleset);

    #endregion
}
