namespace Cindervale;

/// <summary>
/// Every number by which a run is balanced. What stands here are the rules of today; <see cref="Ruleset"/> says where older ones differ. All runs
/// share them, so nobody changes them.
/// </summary>
public partial class RulesetParams : CinderClass
{
    // Which rules these are, and how they reckon.
    public RulesetID rulesetID { get; init; } = RulesetID.Version_0_3_6;
    public string LeaderboardID { get; init; } = "0.3.6";
    public EnemyHealthAndDamageCalculation EnemyHealthAndDamageCalculation { get; init; } = EnemyHealthAndDamageCalculation.Version0_3_Better;
    public GoldDropCalculation GoldDropCalculation { get; init; } = GoldDropCalculation.SpecificAmount;
    public LootScale LootScale { get; init; } = LootScale.Flat;
    public ChestItemTypeRollerMethod ChestItemTypeRollerMethod { get; init; } = ChestItemTypeRollerMethod.DispersedPerPlayer;
    public LuckyRollCalculation MaxDamage_LuckyRoll_Calculation { get; init; } = LuckyRollCalculation.Variable;

    // How strong everybody is.
    public uint PLAYER_BASE_HEALTH { get; init; } = 5; // before items and levels
    public uint HITS_TO_KILL_ENEMY { get; init; } = 8; // of an average player
    public uint HITS_TO_KILL_PLAYER { get; init; } = 10; // of an average enemy
    public float ELITE_DAMAGE_MULTIPLIER { get; init; } = 2f;
    public float ELITE_HEALTH_MULTIPLIER { get; init; } = 3.5f;
    public byte EliteExtraBaseHealth { get; init; } = 10; // before it is multiplied
    public uint BOSS_DAMAGE_MULTIPLIER { get; init; } = 2;
    public uint BOSS_HEALTH_MULTIPLIER { get; init; } = 8;
    public ushort MinimumRoomNumberForElites { get; init; } = 5;

    // What a hit makes of attack power.
    public float MinDamageMultiplier { get; init; } = 0.9f;
    public float MaxDamageMultiplier { get; init; } = 1.1f;
    public float MaxDamageMultiplier_Lucky { get; init; } = 1.1f;
    public byte MaxDamage_LuckyRoll_FlatRate_Amount { get; init; } // percent, for everybody under FlatRate
    public byte MaxDamage_EnemyLuckyRoll_Variable_Amount { get; init; } = 10; // percent, for enemies under Variable

    // What rooms, blessings and company make of health.
    public float SquishyMonsterHealthMultiplier { get; init; } = 0.333f;
    public float TankyMonsterHealthMultiplier { get; init; } = 2f;
    public float EnemyMaxHealthCoopMultiplier { get; init; } = 1f; // for each player, if there are several
    public float EnemyHealthRegenTickPercentage { get; init; } = 0.1f; // share of the health
    public float GenericHealthRegenTickPercentage { get; init; } = 0.1f; // likewise

    // How players grow. Enemies are measured by it.
    public uint Souls_IncrementPerLevel { get; init; } = 5; // each level needs so many more
    public uint Souls_Cap { get; init; } = 60; // and no more than this
    public RewardNumbers DemonStatue_RewardNumbers_Damage { get; init; } = new(3, 4, 5);
    public RewardNumbers DemonStatue_RewardNumbers_Health { get; init; } = new(6, 8, 10);
    public RewardNumbers DemonStatue_RewardNumbers_HealthDamageCombo_Damage { get; init; } = new(1, 2, 3); // a reward that gives a bit of both
    public RewardNumbers DemonStatue_RewardNumbers_HealthDamageCombo_Health { get; init; } = new(4, 5, 6);

    // How enemies grow.
    public byte DungeonGrowsStronger_RoomNumberInterval { get; init; } = 5; // rooms from one growth of the enemies to the next
    public StatChanges EnemyLevelUpStatChanges_Health { get; init; } = new(0, 4, 10); // under Version0_3_Better
    public StatChanges EnemyLevelUpStatChanges_Damage { get; init; } = new(0, 1, 3); // likewise
    public uint EnemyBaseHealth_IncreaseByRoomNumberMultiplier { get; init; } = 4; // for each room after the first, under Version0_2_VanillaHard
    public List<RoomDifficultyMultiplier> RoomDifficultyMultipliers { get; init; } = // each begins in the room after its number
    [
        new(1, 1f), new(15, 1.1f), new(20, 1.15f), new(25, 1.2f), new(30, 1.25f), new(35, 1.2f), new(40, 1.25f), new(45, 1.3f),
        new(50, 1.35f), new(55, 1.4f), new(60, 1.4f), new(65, 1.45f), new(70, 1.5f), new(80, 1.55f), new(90, 1.6f), new(105, 1.7f),
        new(120, 1.8f), new(135, 1.9f), new(150, 2f), new(165, 2.125f), new(200, 2.25f), new(225, 2.5f), new(250, 2.75f), new(300, 3f),
        new(325, 3.25f), new(350, 3.5f), new(375, 3.75f), new(400, 4f), new(425, 4.25f), new(450, 4.5f), new(475, 4.75f), new(500, 5f),
        new(525, 5.25f), new(550, 5.5f), new(575, 5.75f), new(600, 6f), new(625, 6.25f), new(650, 6.5f), new(675, 6.75f), new(700, 7f),
        new(725, 7.25f), new(750, 7.5f), new(775, 7.75f), new(800, 8f), new(825, 8.25f), new(850, 8.5f), new(875, 8.75f), new(900, 9f),
    ];

    // How enemies fight.
    public EnemyAIBurstCap[] EnemyAI_BurstCaps { get; init; } = [new(15, 1), new(30, 2)]; // up to room 15: one attack at a time
    public int EnemyAI_EliteBurstCountMultiplier { get; init; } = 2;
    public int EnemyAI_EliteBurstCountAdjustment { get; init; } = -1;
    public OrderedMap<InventoryItemID, byte> EnemyAI_ForceEliteWeaponBurstCount { get; init; } = // whatever the two above say
        new() { { InventoryItemID.Weapon_LightningOrb, 3 } };
    public byte RoomMod_ExtraAttacks_Amount { get; init; } = 2;
    public float EnemyAI_WalkDelayAfterGettingHit { get; init; } = 0.265f; // seconds

    // Traps.
    public float TrapDamageMultiplier { get; init; } = 0.9f; // under Version0_3_Better
    public float TrapDamageAgainstEnemyMultiplier { get; init; } = 2.5f;
}
