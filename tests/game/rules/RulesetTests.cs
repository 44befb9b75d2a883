/*
 * Pins the numbers of the rules: the strength of enemies and traps, the worth of items, gold and
 * potions, under the default ruleset and under the old one. Most tests ask a ruleset for a single
 * value and compare it with a table of rooms, often on both sides of a step. The tests of strength
 * also pass a list of level-ups, from which the ruleset picks those that concern the enemy or
 * trap. When a rule is changed on purpose, the expected numbers here have to be worked out again.
 */
namespace Cindervale.Tests;

public class RulesetTests : WithRegistry
{
    /// <summary>
    /// These three differ only in the size of the increase, which is the same for health and attack
    /// power. They name no creature, trap or room. Tests add those with "with", which makes a copy
    /// and leaves the shared ones as they are.
    /// </summary>
    private static readonly EnemyLevelUpResult quiet = Grown(StatIncreaseAmount.BelowAverage);
    private static readonly EnemyLevelUpResult usual = Grown(StatIncreaseAmount.Average);
    private static readonly EnemyLevelUpResult great = Grown(StatIncreaseAmount.AboveAverage);

    private static EnemyLevelUpResult Grown(StatIncreaseAmount amount) => new() { healthIncrease = amount, attackPowerIncrease = amount };

    /// <summary>
    /// Follows whatever ruleset is the default, so a new default changes what these tests measure.
    /// Vanilla stays with one version.
    /// </summary>
    private static Ruleset Today => Ruleset.Default;
    private static Ruleset Vanilla => Ruleset.Get(RulesetID.Version_0_2);
    private static GameMode Mode(GameModeID id) => GameMode.Get(id)!;

    // A player is expected to deal (2 for each level-up + weapon) and to stand (3 for each level-up + shield + 5).
    [TestCase(0, 8, 1, TestName = "home")]
    [TestCase(1, 8, 1, TestName = "room 1: weapon 1, shield 10")]
    [TestCase(6, 40, 2, TestName = "room 6: one level-up, weapon 3, shield 20")]
    [TestCase(16, 124, 5, TestName = "room 16: four level-ups, weapon 6, shield 36, a tenth more")]
    [TestCase(30, 375, 14, TestName = "room 30: nine level-ups, weapon 21, shield 90, a fifth more")]
    public void EnemiesAreMeasuredByTheExpectedPlayer(int level, int health, int attackPower)
    {
        // Health comes to eight times the expected damage, rounded up: in room 16 that is 8 x (4 x
        // 2 + 6) = 112, a tenth more is 123.2, so 124. Attack power comes to a tenth of what the
        // player stands, rounded down: 4 x 3 + 36 + 5 = 53 gives 5, a tenth more is 5.5, so 5
        // again. In room 30, 122 gives 12, a fifth more is 14.4, so 14.
        var enemy = new CreatureStruct { level = (ushort)level, creatureTemplateID = CreatureTemplateID.Enemy_Bandit };
        var strength = Today.GetEnemyHealthAndAttackPowerForAlterantRebuilder(enemy, [], Mode(GameModeID.ClassicEndless));
        Assert.That(strength, Is.EqualTo(new EnemyStrength((uint)health, 0, (uint)attackPower, 0)));
    }

    [TestCase(1, 8, 1)]
    [TestCase(2, 12, 1)]
    [TestCase(30, 436, 9)]
    public void OldEnemiesAreMeasuredByTheRoomAsWell(int level, int health, int attackPower)
    {
        // These base values depend on the level alone. The kind of enemy, the mode and the
        // level-ups play no part yet.
        Assert.That(Vanilla.VANILLA_HARD_GetEnemyBaseHealth((ushort)level), Is.EqualTo(health));
        Assert.That(Vanilla.VANILLA_HARD_GetEnemyBaseAttackPower((ushort)level), Is.EqualTo(attackPower));
    }

    [Test]
    public void KindsOfEnemiesGrow()
    {
        var bandit = new CreatureStruct { level = 1, creatureTemplateID = CreatureTemplateID.Enemy_Bandit };
        // Today only the first two entries count for a bandit of level 1. The third comes from a
        // later room, and the last two belong to another kind of enemy and to a trap. The old
        // rules take the third as well.
        List<EnemyLevelUpResult> levelUps =
        [
            quiet with { creatureTemplateID = CreatureTemplateID.Enemy_Bandit, roomNumber = 1 },
            usual with { creatureTemplateID = CreatureTemplateID.Enemy_Bandit, roomNumber = 1 },
            great with { creatureTemplateID = CreatureTemplateID.Enemy_Bandit, roomNumber = 2 }, // not yet, except by the old rules
            great with { creatureTemplateID = CreatureTemplateID.Enemy_Bloat, roomNumber = 1 },
            great with { trapObjectID = DungeonRoomObjectID.Trap_Spikes, roomNumber = 1 },
        ];

        EnemyStrength Under(Ruleset ruleset, GameModeID mode) =>
            ruleset.GetEnemyHealthAndAttackPowerForAlterantRebuilder(bandit, levelUps, Mode(mode));
        Assert.That(Under(Today, GameModeID.ClassicEndless), Is.EqualTo(new EnemyStrength(8 + 4, 0, 1 + 1, 0)));
        // The same two level-ups weigh far more in this mode: 80 health instead of 4, and 5 attack
        // power instead of 1.
        Assert.That(Under(Today, GameModeID.KittenCollectathon), Is.EqualTo(new EnemyStrength(8 + 80, 0, 1 + 5, 0)));
        // The old rules leave the base as it is and put the growth into the second and fourth
        // numbers, where today's rules add it to the first and third. The health of 7.5 becomes 8.
        Assert.That(Under(Vanilla, GameModeID.ClassicEndless), Is.EqualTo(new EnemyStrength(8, 8, 1, 3))); // 2 + 2.5 + 3, and 0.5 + 1 + 1.5
    }

    [Test]
    public void TrapsHaveNoHealthAndHitALittleLessHard()
    {
        // The level-up names a trap and no creature, and GetStrength is likewise asked with a null
        // creature and the same trap.
        List<EnemyLevelUpResult> levelUps = [great with { trapObjectID = DungeonRoomObjectID.Trap_Spikes, roomNumber = 16 }];
        var spikes = Today.GetStrength(16, CreatureTemplateID.Null, DungeonRoomObjectID.Trap_Spikes, levelUps, Mode(GameModeID.ClassicEndless));
        // In numbers: 8 x 1.1 x 0.9 = 7.92, which is cut to 7.
        Assert.That(spikes, Is.EqualTo(new EnemyStrength(0, 0, 7, 0))); // 5 + 3, a tenth more, a tenth less
    }

    [Test]
    public void AShrinkingEnemyKeepsItsLastPoint()
    {
        // The first of the three numbers belongs to growth below average, the only kind used here.
        // Health would fall from 8 to -92 and attack power from 1 to 0, but both stop at 1.
        var rules = new Ruleset { EnemyLevelUpStatChanges_Health = new(-100, 0, 0), EnemyLevelUpStatChanges_Damage = new(-1, 0, 0) };
        var enemy = new CreatureStruct { level = 1, creatureTemplateID = CreatureTemplateID.Enemy_Bandit };
        var strength = rules.GetEnemyHealthAndAttackPowerForAlterantRebuilder(
            enemy, [quiet with { creatureTemplateID = CreatureTemplateID.Enemy_Bandit }], Mode(GameModeID.ClassicEndless));
        Assert.That(strength, Is.EqualTo(new EnemyStrength(1, 0, 1, 0)));
    }

    /// <summary>
    /// Room 16 is the first case above plain strength. Its 1.1 is the "tenth more" in the tests of
    /// enemies and traps at that level.
    /// </summary>
    [TestCase(15, 1f)]
    [TestCase(16, 1.1f)]
    [TestCase(35, 1.25f)]
    [TestCase(36, 1.2f)]
    [TestCase(41, 1.25f)]
    [TestCase(65, 1.4f)]
    [TestCase(901, 9f)]
    public void RoomsGrowHarder(int room, float multiplier) => Assert.That(Today.GetDifficultyMultiplierForRoom((ushort)room), Is.EqualTo(multiplier));

    // Level, damage and health of a plain item, by the room in which it dropped.
    [TestCase(0, 1, 1, 10)]
    [TestCase(2, 1, 1, 10)]
    [TestCase(3, 2, 2, 16)]
    [TestCase(10, 4, 4, 26)]
    [TestCase(20, 7, 7, 40)]
    [TestCase(100, 35, 35, 180)]
    public void ItemsGrowWithTheRooms(int room, int level, int damage, int health)
    {
        // In all these cases the damage equals the item level. Health grows by about five for each
        // level: level 1 has 10, level 7 has 40 and level 35 has 180.
        Assert.That(Today.GetItemLevel((ushort)room).itemLevel, Is.EqualTo(level));
        Assert.That(Today.GetPlayerWeaponBaseDamage_ExcludingRarityTierCombo((ushort)room), Is.EqualTo(damage));
        Assert.That(Today.GetPlayerShieldBaseHealth_ExcludingRarityTierCombo((ushort)room), Is.EqualTo(health));
    }

    [TestCase(RarityTierComboID.Tier1_Rarity1, 0, 0, 0, 1)]
    [TestCase(RarityTierComboID.Tier1_Rarity2, 1, 4, 160, 2)]
    [TestCase(RarityTierComboID.Tier2_Rarity1, 9, 30, 1190, 20)]
    [TestCase(RarityTierComboID.Tier5_Rarity7, 34, 105, 5900, 56)]
    public void QualityAdds(RarityTierComboID comboID, int damage, int health, int gold, int powerLevel)
    {
        // These are the shares that tier and rarity bring, apart from the base values by room
        // above. The plainest combination brings no damage, health or gold, but still has a power
        // level of 1.
        var combo = new RarityTierCombo(comboID);
        Assert.That(Today.GetPlayerWeaponBaseDamage_JustRarityTierCombo(combo), Is.EqualTo(damage));
        Assert.That(Today.GetPlayerShieldBaseHealth_JustRarityTierCombo(combo), Is.EqualTo(health));
        Assert.That(combo.GetGoldValue(Today), Is.EqualTo(gold));
        Assert.That(combo.GetPowerLevel(Today), Is.EqualTo(powerLevel));
    }

    [TestCase(1, 1, ItemTierID.Tier1_Stars, TestName = "a tier begins plain")]
    [TestCase(30, 7, ItemTierID.Tier2_Demonic_Skull, TestName = "and ends with the rarest")]
    [TestCase(31, 1, ItemTierID.Tier2_Demonic_Skull)]
    [TestCase(105, 4, ItemTierID.Tier4_Royal_Crown, TestName = "halves go to the even neighbour")]
    [TestCase(500, 7, ItemTierID.Tier5_Celestial_Sun)]
    public void OldRoomsHaveAnExpectedQuality(int room, int stars, ItemTierID tierID)
    {
        // Rarity and tier are asked for separately and don't turn in the same room: room 30 still
        // has rarity 7 but is already in the second tier, where room 31 begins again at 1. Room
        // 105 lies halfway between 90 and 120, and half of seven rarities is 3.5, which goes to 4.
        Assert.That(Vanilla.GetExpectedRarityForRoomNumber((ushort)room)!.level, Is.EqualTo(stars));
        Assert.That(Vanilla.GetFlatTierForRoomNumber((ushort)room).id, Is.EqualTo(tierID));
    }

    /// <summary>
    /// The order is checked as well, with the greatest treasure first. An amount too small for a
    /// gem is paid in single coins, and 0 gives no treasure at all.
    /// </summary>
    [TestCase(27, "RedGem_Value20 RedGem_Value20 BlueGem_Value5 GoldCoin_Value1 GoldCoin_Value1")]
    [TestCase(3, "GoldCoin_Value1 GoldCoin_Value1 GoldCoin_Value1")]
    [TestCase(0, "")]
    public void GoldIsPaidInTheGreatestTreasures(int gold, string treasures) =>
        Assert.That(string.Join(' ', Today.BreakIntoTreasures((uint)gold)), Is.EqualTo(treasures));

    [TestCase(1, false, false, 1, 3)]
    [TestCase(1, true, false, 1, 1, TestName = "a minor enemy has one coin")]
    [TestCase(20, false, false, 1, 18)]
    [TestCase(20, false, true, 2, 36, TestName = "an elite has twice as much")]
    public void TheSlainLeaveGold(int room, bool isMinor, bool isElite, int least, int most)
    {
        var seed = Seed(1);
        // Each roll gives a list of treasures, which is turned back into gold by adding up their
        // values. The 2000 rolls share one seed, so the result is the same each time.
        var amounts = Enumerable.Range(0, 2000)
            .Select(_ => Today.GetGibTreasureIDsToDrop(seed, 0, (ushort)room, isMinor, isElite, false, 0))
            .Select(treasures => treasures.Sum(id => Today.GetGibTreasureGoldValue(id)))
            .ToList();
        // Even without luck, one roll in a hundred is lucky, which makes a tenth more of the most.
        Assert.That(amounts.Min(), Is.EqualTo(least));
        // The upper end leaves room for a lucky roll: for 18 it may be up to 20, since 19.8 is
        // rounded up, and for an elite's 36 up to 40.
        Assert.That(amounts.Max(), Is.InRange(most, MathF.Ceiling(most * 1.1f)));
    }

    /// <summary>
    /// Both results are rounded up: 0.35 x 25 + 5 = 13.75 gives 14, and a tenth more, 15.125, gives
    /// 16.
    /// </summary>
    [TestCase(VesselIntensity.Weak, VesselExtensionID.Null, 14, TestName = "0.35 of 25, and 5")]
    [TestCase(VesselIntensity.Weak, VesselExtensionID.MothersMilk_TempHealthRegen, 16, TestName = "a tenth more for milk")]
    public void PotionsSuitTheirRooms(VesselIntensity intensity, VesselExtensionID extensionID, int healing) =>
        Assert.That(Today.GetVesselHealingValue(intensity, extensionID), Is.EqualTo(healing));

    /// <summary>
    /// The cases stand on both sides of a step. Room 10 still has the weaker potion and room 11 the
    /// next one, and likewise with 85 and 86.
    /// </summary>
    [TestCase(1, VesselIntensity.Weak)]
    [TestCase(10, VesselIntensity.Weak)]
    [TestCase(11, VesselIntensity.Bitter)]
    [TestCase(85, VesselIntensity.Heavenly)]
    [TestCase(86, VesselIntensity.Divine)]
    public void PotionsGrowStronger(int room, VesselIntensity intensity) =>
        Assert.That(Today.GetVesselIntensityForRoomNumber((ushort)room), Is.EqualTo(intensity));
}
