/*
 * Checks what an AlterantTracker computes for the creatures of a SampleRun. The cases of
 * Attributes put alterants straight into the tracker's list and calculate with rebuild: false, so
 * the list is used as it stands. The other tests change the run, its rooms or the creature and
 * have the alterants collected anew, through Numbers, a direct call or a request that waits for
 * the end of the frame.
 */
namespace Cindervale.Tests;

/// <summary>What a creature's numbers become when things are given to it.</summary>
public class AttributeTests : WithRegistry
{
    /// <summary>One question about an attribute, and the answer with some alterants.</summary>
    public sealed record Case(string Name, Func<AlterantTracker, object> Asked, object Expected, params Alterant[] Given)
    {
        /// <summary>
        /// NUnit names the test after this; a record would otherwise print all its members.
        /// </summary>
        public override string ToString() => Name;
    }

    private static Case Sum(string name, CoreAttributeID id, uint expected, params Alterant[] given) => new(name, tracker => tracker[id], expected, given);
    private static Case Speed(string name, float expected, params Alterant[] given) => new(name, static tracker => tracker.MovementSpeed, expected, given);
    private static Case Limit(string name, float expected, params Alterant[] given) => new(name, static tracker => tracker.DamageLimit, expected, given);

    /// <summary>
    /// The usual values count too: 5 luck, 5 crit chance and a damage limit of 0.25. So crits are 5
    /// + 50 + 60 = 115, 405 is held at 255, and a luck of 135 at 100. The limit 0.25 - 0.1 - 0.1
    /// would be 0.05 and stops at 0.1. Two factors of 2 add 10 each to a base of 10, so 20 extra,
    /// where multiplying would give 30. A lone alterant names its type, since a bare new() would be
    /// taken for the params array itself.
    /// </summary>
    private static readonly Case[] cases =
    [
        Sum("everybody has some luck", CoreAttributeID.Luck, 5),
        Sum("luck ends at 100", CoreAttributeID.Luck, 100, new() { Luck = 60 }, new() { Luck = 50 }, new() { Luck = 20 }),
        Sum("hearts heal a quarter at most", CoreAttributeID.HeartHeal, 25, new() { HeartHealPercentage = 10 }, new() { HeartHealPercentage = 10 }),
        Sum("crits may pass 100", CoreAttributeID.CritChance, 115, new() { CritChance = 50 }, new() { CritChance = 60 }),
        Sum("but never begin again at 0", CoreAttributeID.CritChance, 255, new() { CritChance = 200 }, new() { CritChance = 200 }),
        Sum("a chance to steal life steals a little", CoreAttributeID.LifestealAmount, 1, new Alterant { LifestealChance = 20 }),
        Sum("stolen life has a small chance", CoreAttributeID.LifestealChance, 5, new Alterant { LifestealAmount = 9 }),
        Sum("gold find ends at 60", CoreAttributeID.GoldFind, 60, new() { ExtraGoldFindBy = static _ => 50 }, new() { ExtraGoldFindBy = static _ => 50 }),

        Speed("nobody runs faster than 1.8", 1.8f, new() { MovementSpeedAdjustment = 30 }, new() { MovementSpeedAdjustment = 30 },
            new() { MovementSpeedAdjustment = 30 }),
        Speed("haste beats everything", 1.8f, new() { MovementSpeedAdjustment = -50 }, new() { ForceMaximumMovementSpeed = true }),

        Limit("the lowest fixed limit holds, whatever adjusts it", 0.15f,
            new() { PainLimitOverride = 0.2f }, new() { PainLimitOverride = 0.15f }, new() { PainLimitPercentageAdjustment = -10 }),
        Limit("a fixed limit above the usual one is none", 0.25f, new Alterant { PainLimitOverride = 0.3f }),
        Limit("adjustments end at a tenth", 0.1f, new() { PainLimitPercentageAdjustment = -10 }, new() { PainLimitPercentageAdjustment = -10 }),
        Limit("and may make it worse", 0.35f, new Alterant { PainLimitPercentageAdjustment = 10 }),

        new("the strongest magnet counts", static tracker => tracker.Magnetism, MagnetismStrength.Super,
            new() { MagnetismStrength = MagnetismStrength.Super }, new() { MagnetismStrength = MagnetismStrength.Minor }),
        new("factors are added", static tracker => (tracker.baseAttackPower, tracker.extraAttackPower), (10u, 20u),
            new() { BaseDamage = 10 }, new() { BaseDamageMultiplier = 2f }, new() { BaseDamageMultiplier = 2f }),
    ];

    [TestCaseSource(nameof(cases))]
    public void Attributes(Case given)
    {
        var hero = SampleRun.With(rooms: 1).Hero();
        hero.AlterantTracker.alterants.AddRange(given.Given);
        // With rebuild: true, as in Numbers, the list would be collected from what the run holds.
        hero.AlterantTracker.RecalculateAlterantsViaAlterantRebuilder(rebuild: false, default);
        Assert.That(given.Asked(hero.AlterantTracker), Is.EqualTo(given.Expected));
    }

    [Test]
    public void AHeroIsWhatHeHas()
    {
        var run = SampleRun.With(rooms: 2);
        var hero = run.Hero();
        hero.creatureBodyID = CreatureBodyID.CrescentWarrior2; // 3 attack power
        Assert.That(Numbers(hero), Is.EqualTo((5u, 3u)));

        run.Equip(hero, new ShieldStruct(InventoryItemID.Shield_Golden), 1); // 10 health
        run.Equip(hero, new WeaponStruct(InventoryItemID.Weapon_Bow) { elementID = ElementID.Poison }, 16); // 6 attack power
        run.acquiredBlessings.Add(BlessingID.LovelyHairball); // 20 health
        run.acquiredBlessings.Add(BlessingID.DarkCorruption); // for enemies
        run.offeringStructs.Add(new OfferingStruct(OfferingID.AttackPowerSword_Rank4, CurseID.Null, hasBeenUsed: false)); // 7 attack power
        run.RoomAt(1).roomModifierIDs.AddRange([RoomModifierID.SquishyMonsters, RoomModifierID.HugeProjectiles]); // the first is for enemies only
        // Health is 5 + 10 + 20 and attack power 3 + 6 + 7. DarkCorruption and SquishyMonsters are
        // there to show that they leave a hero alone.
        Assert.That(Numbers(hero), Is.EqualTo((35u, 16u)));
        Assert.That(hero.AlterantTracker.projectileSize, Is.EqualTo(ProjectileSizeID.Huge));

        hero.MainItemStruct!.AddOrReplaceItemModifier(ItemModifier.New(ItemModifierID.ExtraCritChance, 7));
        hero.CurrentShieldStruct!.AddOrReplaceItemModifier(ItemModifier.New(ItemModifierID.ExtraMaxHealth, 4));
        run.difficultyID = DifficultyID.Cuddly; // 15 health
        // The 35 from before, 4 from the shield's modifier and 15 from the difficulty.
        Assert.That(Numbers(hero), Is.EqualTo((54u, 16u)));
        // The usual 5 and the 7 of the weapon's modifier.
        Assert.That(hero.AlterantTracker[CoreAttributeID.CritChance], Is.EqualTo(12));
        // The last entry already shows the full 54, so the item modifier is added after the
        // difficulty's health.
        Assert.That(
            hero.AlterantTracker.logEntries_maxHealth[^1].Reason, Is.EqualTo("Alterant ItemModifier_ExtraMaxHealth.MaxHealthIncrease. Adjusted value: 54"));
    }

    /// <summary>
    /// Rebuilds before it reads, so whatever was changed in the run since the last call counts.
    /// </summary>
    private static (uint health, uint attackPower) Numbers(CreatureStruct creature)
    {
        creature.AlterantTracker.RecalculateAlterantsViaAlterantRebuilder(rebuild: true, default);
        return (creature.AlterantTracker.maxHealth, creature.AlterantTracker.baseAttackPower);
    }

    // An enemy of level 16 has 124 health and 5 attack power.
    [TestCase(124, 5, TestName = "an enemy by itself")]
    [TestCase(469, 10, true, TestName = "an elite: 10 more, then three and a half times as much")]
    [TestCase(469, 10, true, true, TestName = "an elite boss is only an elite")]
    [TestCase(992, 10, false, true, TestName = "a boss")]
    [TestCase(248, 5, false, false, 2, TestName = "two players have twice as much to do")]
    [TestCase(42, 5, false, false, 1, RoomModifierID.SquishyMonsters, TestName = "a third of the health, rounded up")]
    [TestCase(903, 10, true, false, 1, RoomModifierID.TankyMonsters, TestName = "a thick-skinned elite")]
    public void Enemies(int health, int attackPower, bool isElite = false, bool isBoss = false, int players = 1, RoomModifierID rule = RoomModifierID.Null)
    {
        // An elite has (124 + 10) * 3.5 = 469, and being a boss adds nothing to that. A boss alone
        // has 124 * 8 = 992. SquishyMonsters leaves 124 / 3 = 41.3, rounded up to 42.
        // TankyMonsters doubles before the elite's steps: (248 + 10) * 3.5 = 903.
        var run = SampleRun.With(rooms: 2);
        // The run already has one player, so only those beyond the first are added.
        for (int i = 1; i < players; i++)
            run.netIDDatabase.InsertNewStruct(new PlayerStruct(), NetIDType.Master);
        // HealthRegen is needed for the last assertion; a rule of Null changes nothing.
        run.RoomAt(1).roomModifierIDs.AddRange([RoomModifierID.HealthRegen, rule]);
        var enemy = new CreatureStruct
        {
            level = 16,
            factionID = FactionID.Dark,
            parentDungeonRoomNetID = run.RoomAt(1).netID,
            isElite = isElite,
            isBoss = isBoss,
        };
        run.netIDDatabase.InsertNewStruct(enemy, NetIDType.Master);

        Assert.That(Numbers(enemy), Is.EqualTo(((uint)health, (uint)attackPower)));
        Assert.That(enemy.CurrentHealth, Is.EqualTo(health), "new creatures are unhurt");
        // These are 42 / 10 and 124 / 10, rounded up. Rank, a second player and TankyMonsters
        // leave it at 13.
        uint usual = rule == RoomModifierID.SquishyMonsters ? 5u : 13u;
        Assert.That(enemy.AlterantTracker.healthRegenPerTick, Is.EqualTo(usual), "a tenth of the health that it would have without its rank");
    }

    /// <summary>
    /// The maximum goes from 5 to 25. A health of 5 was full and rises along, 3 and 0 stay as they
    /// are, and only madeNew fills up a hurt hero.
    /// </summary>
    [TestCase(5, 25, TestName = "the unhurt stay unhurt")]
    [TestCase(3, 3, TestName = "the hurt keep what they have")]
    [TestCase(0, 0, TestName = "the dead stay dead")]
    [TestCase(3, 25, true, TestName = "whoever is made new is whole")]
    public void MoreHealth(int before, int after, bool madeNew = false)
    {
        var run = SampleRun.With(rooms: 1);
        var hero = run.Hero();
        // Brings the maximum to 5 first, as that decides whether the health set below is full.
        Numbers(hero);
        hero.CurrentHealth = (uint)before;
        run.acquiredBlessings.Add(BlessingID.LovelyHairball);
        hero.AlterantTracker.RecalculateAlterantsViaAlterantRebuilder(rebuild: true, new(madeNew));
        Assert.That(hero.CurrentHealth, Is.EqualTo(after));
    }

    [Test]
    public void ManyRequestsInAFrameAreOneRebuild()
    {
        // This class does not derive from EngineTest, so the test clears the scene itself, before
        // and after.
        Scene.Reset();
        var run = SampleRun.With(rooms: 1);
        var hero = run.Hero();
        var body = new SceneObject("hero");
        var rebuilder = body.Add<AlterantRebuilder>();
        // Creature, struct and rebuilder are tied together by hand, so that a request on the
        // struct can reach the rebuilder.
        hero.creature = rebuilder.creature = body.Add<Creature>();
        (hero.creature.creatureStruct, hero.creature.alterantRebuilder) = (hero, rebuilder);
        // The new components get through their first frame before the health is lowered, so that
        // only the requests below can fill it.
        Loop.RunFrame(1 / 60f);
        hero.CurrentHealth = 1;

        // Only the fifth request asks for full health, and the five after it must not take that
        // back.
        for (int i = 0; i < 10; i++)
            hero.QueueAlterantsForRebuilding(new(makeCurrentHealthEqualMaxHealth: i == 4));
        Assert.That(hero.CurrentHealth, Is.EqualTo(1), "until the end of the frame");
        Loop.RunFrame(1 / 60f);
        // A health of 5 shows that the one wish outlived the later requests; with its work done,
        // the rebuilder is switched off.
        Assert.That((hero.CurrentHealth, rebuilder.Enabled), Is.EqualTo((5, false)));
        Scene.Reset();
    }
}
