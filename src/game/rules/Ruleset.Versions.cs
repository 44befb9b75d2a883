/*
 * Defines each version of the rules as the defaults of RulesetParams plus the values it sets
 * itself. All builds one instance of each when the type is initialised, byID indexes them, and Get
 * and Default hand out these shared instances. No version builds on another: a value that 0.3 and
 * 0.2 have in common is written in both. A change to a default therefore reaches every version
 * that does not set that value, so to keep older runs as they were, the former value has to be
 * written into the older versions.
 */
using static Cindervale.VesselExtensionID;

namespace Cindervale;

// The rules there are. The older ones are today's but for what stands here.
public sealed partial class Ruleset
{
    /// <summary>The newest first.</summary>
    public static readonly Ruleset[] All = [Params_0_3_6, Params_0_3_1, Params_0_3, Params_0_2];

    /// <summary>
    /// Must stand below All in this same file: static fields are initialised in the order of the
    /// text, and above it this would find All still null.
    /// </summary>
    private static readonly OrderedMap<RulesetID, Ruleset> byID = All.ToOrderedMap(static ruleset => ruleset.ID);

    /// <summary>Of new runs.</summary>
    public static Ruleset Default => All[0];

    /// <summary>Runs without a known one are played by the newest.</summary>
    public static Ruleset Get(RulesetID id) => byID.TryGetValue(id, out var ruleset) ? ruleset : Default;

    /// <summary>
    /// Sets nothing, so it is the defaults themselves. Like the other Params properties it builds a
    /// new object at each call, which is not the one in All. Use Get or Default for the shared
    /// instance, and compare rulesets by ID.
    /// </summary>
    public static Ruleset Params_0_3_6 => new();

    /// <summary>
    /// Sets only its identity, so it takes its numbers from the defaults while keeping an ID and a
    /// leaderboard of its own.
    /// </summary>
    public static Ruleset Params_0_3_1 => new()
    {
        rulesetID = RulesetID.Version_0_3_1,
        LeaderboardID = "0.3.1",
    };

    /// <summary>
    /// Its last two settings stand again in Params_0_2, which does not inherit them from here.
    /// </summary>
    public static Ruleset Params_0_3 => new()
    {
        rulesetID = RulesetID.Version_0_3,
        LeaderboardID = "0.3",
        Pedestals_SpawnIfNoCursesAreAvailable = true,
        Boomerang_MultishotMaxDistance = -1f,
    };

    /// <summary>
    /// The switches at the top choose whole formulas, and some numbers matter only under one of
    /// them. With LootScale.Gradual, RollItemTier and RollRarity read the room table, so the flat
    /// rarity chances and LootRolling_RarityCaps do not touch their results. The merchant always
    /// rolls from room 1 and gains no rooms by luck: at room 20 the range is 1 to 25 before the
    /// cap. RollableItemModifierIDs is copied from fresh defaults with one multishot exchanged in
    /// its place, so a modifier added to the defaults appears here too. An expected health of 100
    /// gives 33.3 healing, rounded up to 34.
    /// </summary>
    public static Ruleset Params_0_2 => new()
    {
        rulesetID = RulesetID.Version_0_2,
        LeaderboardID = "0.2",
        EnemyHealthAndDamageCalculation = EnemyHealthAndDamageCalculation.Version0_2_VanillaHard,
        GoldDropCalculation = GoldDropCalculation.Vanilla_Random,
        LootScale = LootScale.Gradual,
        ChestItemTypeRollerMethod = ChestItemTypeRollerMethod.Vanilla,
        MaxDamage_LuckyRoll_Calculation = LuckyRollCalculation.FlatRate,

        // Creatures and traps.
        ELITE_HEALTH_MULTIPLIER = 4f,
        EliteExtraBaseHealth = 0,
        MaxDamage_LuckyRoll_FlatRate_Amount = 10,
        MaxDamage_EnemyLuckyRoll_Variable_Amount = 0,
        DemonStatue_RewardNumbers_Damage = new(1, 2, 3),
        DemonStatue_RewardNumbers_Health = new(4, 5, 6),
        EnemyLevelUpStatChanges_Damage = new(0, 1, 2),
        EnemyLevelUpStatChanges_Health = new(0, 2, 4),
        RoomDifficultyMultipliers = [new(1, 1f)],
        EnemyAI_BurstCaps = [new(5, 1), new(10, 2)],
        EnemyAI_WalkDelayAfterGettingHit = 2f,
        TrapDamageMultiplier = 1f,
        TrapDamageAgainstEnemyMultiplier = 1f,

        // Loot.
        PLAYER_WEAPON_DAMAGE_FACTOR = 1.35f,
        PLAYER_SHIELD_HEALTH_FACTOR = 1.35f,
        ShieldHealth_StartAmount = 9,
        ShieldHealth_HealthPerItemLevel = 0,
        ShieldHealth_EndAmount = -4,
        ItemTierNumbers = ByTier<ItemTierNumbers>(new(0, 0), new(20, 50), new(40, 100), new(60, 150), new(80, 200)),
        RarityWeaponDamageValues = ByRarity<uint>(0, 1, 2, 3, 4, 5, 6),
        RarityShieldHealthValues = ByRarity<uint>(0, 2, 4, 6, 8, 10, 12),
        LootRolling_RegularChestTopRoomNumberSpreads = [new(2, 2, 2), new(4, 5, 2), new(9, 5, 2), new(AnyHigher, 10, 10)],
        HomeMerchant_RoomNumberSpreads = [new(2, 2, 2), new(4, 5, 5), new(AnyHigher, 5, 5)],
        HomeMerchant_ForceMinRoomNumberToOne = true,
        HomeMerchant_LuckImprovesRoomNumbers = false,
        LootRolling_FlatRarityChanceIncrease_RegularChest = 0,
        LootRolling_FlatRarityChanceIncrease_HomeMerchant = 0,
        LootRolling_FlatRarityChanceIncrease_EliteChest = 0,
        LootRolling_RarityCaps = FirstRooms(1, 5, 10, 15, 20, 25, 30),
        ShieldPool = [InventoryItemID.Shield_Golden, InventoryItemID.Shield_Serpent],
        EliteChestSpawnChance = 0,

        // Modifiers.
        RollableItemModifierIDs =
        [
            .. new RulesetParams().RollableItemModifierIDs.Select(static id =>
                id == ItemModifierID.Multishot_NEW_0_3 ? ItemModifierID.Multishot_VANILLA_0_2 : id),
        ],
        ItemModifier_ExtraGoldFind_MaxAmountCap = 10,
        ItemModifier_Knockback_CanBeAddedToMeleeWeapons = true,
        ItemModifier_Multishot_RarityChanceRanges =
            ByRarity<ByteRange>(new(1, 3), new(2, 4), new(3, 7), new(4, 8), new(5, 10), new(6, 12), new(7, 15)),

        // Gold.
        GibTreasureGoldValues = new()
        {
            { GibTreasureID.GoldCoin_Value1, 1 }, { GibTreasureID.BlueGem_Value5, 5 }, { GibTreasureID.RedGem_Value20, 20 },
        },
        GoldPerMob_AdditionPerRoomNumber = 0.5f,
        GoldPerMob_MinorEnemyMultiplier = 0.5f,
        CoreAttribute_GoldFind_MaxAmount = -1,
        ClassTrait_Bandit_GoldFindAmount = 5,
        SpecialPotion_KingsMarrow_GoldFindAmount = 10,

        // Potions.
        PotionHealPercentage = 0.333f,
        PotionIntensityAdditionalHealValues = ByIntensity(first: 0, step: 2),
        SpecialPotionDatas = PotionEffects(
            new(ArcaneJuice_TempStunOnHit, 15),
            new(ArmadilloSweat_TempDamageReduction, 30),
            new(ConcentratedClover_TempLuck, 120),
            new(DeathsBlend_TempDeathstrike, 10),
            new(DistilledSparrow_TempMovementSpeed, 20),
            new(KangarooBroth_TempKnockback, 30),
            new(KingsMarrow_TempGoldFind, 30),
            new(MothersMilk_TempHealthRegen, 30),
            new(OgresBlood_TempStunImmunity, 60),
            new(PureedPorcupine_TempThorns, 90),
            new(VampireTears_TempLifeLeech, 45),
            new(ViperVenom_TempPoisonOnHit, 60),
            new(WerewolfFoam_TempHealthOnKill, 60),
            new(WizardsBlood_TempDoubleDamage, 20)),

        // Demon statues.
        DemonStatue_BasicRewardTypes = [RewardType.AttackPower, RewardType.Health],
        DemonStatue_LuckyRollsExposeMysteryRewards = false,
        DemonStatueReward_ExtraWeaponDamage_RegularStats = new(6, 7, 8),
        DemonStatueReward_ExtraElementDamage_RegularStats = new(5, 6, 7),
        DemonStatueReward_BuffDurationExtension_BonusStats = new(10, 15, 20),
        DemonStatueReward_BuffDurationExtension_RegularStats = new(30, 45, 60),
        DemonStatueReward_ExtraCritDamage_RegularStats = new(5, 10, 15),
        DemonStatueReward_MultishotChance_BonusStats = new(5, 6, 7),
        DemonStatueReward_MultishotChance_RegularStats = new(10, 11, 12),

        // Forces, and how single things behave.
        ExplosionExtraYForce_Grenade = 2f,
        OnHitCreature_UpwardForceIfMidAir = 1.75f,
        Grenade_DecreaseBouncinessAfterCreatureCollision = false,
        FlailsCanHitEnemiesInLockedAreas = true,
        RoomMods_ProjectileSizesAffectPlayers = false,
        RoomMods_ProjectileSpeedsAffectPlayers = false,
        Blessing_Multishot_Chance = 100,
        CouchCoop_GoldCollectedIsGivenToEveryPlayer = false,
        CouchCoop_HeartsCollectedHealEveryPlayer = false,
        Pedestals_SpawnIfNoCursesAreAvailable = true,
        Boomerang_MultishotMaxDistance = -1f,
    };
}
