/*
 * Plays short scenes in a training room and measures what a boon changes in health, attack power,
 * speed, debuffs or projectiles. EnterRoom builds the room anew before each test, with an armed
 * hero and a foe without AI. Bless, Carry and Accept hand over a boon and then run the game for a
 * tenth of a second, so that a test reads its numbers after the game has taken notice. Simple
 * gains are rows of one table; boons that need a hit, a death or a shot have tests of their own.
 */
namespace Cindervale.Tests;

/// <summary>Blessings, runes and offerings at work in a room.</summary>
public sealed class BoonTests : GameTest
{
    /// <summary>
    /// EnterRoom replaces all three before every test, so nothing done to them carries over to the
    /// next.
    /// </summary>
    private TrainingGround ground = null!;
    private Creature hero = null!;
    private Creature foe = null!;

    private static GameStruct Party => Game.currentGameStruct;

    [SetUp]
    public void EnterRoom()
    {
        // The letters mark the cells that CellOf looks up: h is column 3 and f column 7, so hero
        // and foe start four cells apart.
        ground = TrainingGround.Hall("#..h...f...........#", height: 4);
        Camera.Main = Make("camera", new Vector2(19f, 5f), new Camera { Size = 12f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        foe = ground.AddCreature(CreatureTemplateID.Enemy_TrainingDummy, ground.CellOf('f'), allowAI: false);
        Run(seconds: 0.5f);
    }

    private void Bless(BlessingID id)
    {
        Party.ReceiveBlessing(Blessing.Get(id)!, out _);
        Run(seconds: 0.1f);
    }

    /// <summary>
    /// Returns the effect of the very rune that was handed over, read only after the game has run
    /// with it.
    /// </summary>
    private RuneEffect Carry(InventoryItemID runeID)
    {
        var rune = new SimpleItemStruct(runeID) { quantity = 1 };
        ground.Give(hero, rune);
        Run(seconds: 0.1f);
        return rune.RuneEffect!;
    }

    /// <summary>
    /// Copies the matches into an array, so the result is a snapshot of this moment and does not
    /// follow the room's list later.
    /// </summary>
    private static Projectile[] Flying(ProjectileID id) => [.. Game.dungeonRoom.projectiles.Where(shot => shot.projectileID == id)];

    /// <summary>
    /// Each row holds a name, the deed, the number to read and the expected difference. The table
    /// is static and exists apart from any fixture, so the deed receives the running test as its
    /// argument. Speeds are fractions, so they are multiplied by 100 and rounded: a gain of 0.1 is
    /// written as 10. Repeats matter: two hairballs still give 20 health, while two swords add up
    /// to 8.
    /// </summary>
    private static readonly (string What, Action<BoonTests> Given, Func<CreatureStruct, long> Asked, long Change)[] gains =
    [
        ("a hairball",          static test => test.Bless(BlessingID.LovelyHairball),             static hero => hero.MaxHealth, 20),
        ("a hairball, twice",   static test => { test.Bless(BlessingID.LovelyHairball); test.Bless(BlessingID.LovelyHairball); },
            static hero => hero.MaxHealth, 20),
        ("hot paws",            static test => test.Bless(BlessingID.Speedy),
            static hero => (long)MathF.Round(hero.AlterantTracker.MovementSpeed * 100f), 10),
        ("rubbed fur",          static test => test.Bless(BlessingID.StaticCharge),
            static hero => hero.AlterantTracker[CoreAttributeID.ShockOnHitChance], 25),
        ("multishot",           static test => test.Bless(BlessingID.Multishot),
            static hero => hero.AlterantTracker[CoreAttributeID.MultishotChance], 50),
        ("a golden sword",      static test => test.Accept(OfferingID.AttackPowerSword_Rank3),    static hero => hero.AlterantTracker.baseAttackPower, 5),
        ("two swords add up",   static test => { test.Accept(OfferingID.AttackPowerSword_Rank1); test.Accept(OfferingID.AttackPowerSword_Rank4); },
            static hero => hero.AlterantTracker.baseAttackPower, 8),
        ("most of a heart",     static test => test.Accept(OfferingID.HeartPiece_Large),          static hero => hero.MaxHealth, 20),
        ("boots for the run",   static test => test.Accept(OfferingID.SpikedBoots),
            static hero => (long)MathF.Round(hero.AlterantTracker.MovementSpeed * 100f), 80),
    ];

    /// <summary>
    /// A case carries only the row's index, and its name comes from What, so two rows with the same
    /// What could not be told apart in the results.
    /// </summary>
    private static IEnumerable<TestCaseData> Gains => gains.Select(static (row, i) => new TestCaseData(i).SetName($"Gains: {row.What}"));

    [TestCaseSource(nameof(Gains))]
    public void WhatItGives(int row)
    {
        var (_, given, asked, change) = gains[row];
        // Only the difference is compared, so a row stays right when the hero's starting values
        // change.
        long before = asked(hero.creatureStruct);
        given(this);
        Assert.That(asked(hero.creatureStruct) - before, Is.EqualTo(change));
    }

    /// <summary>
    /// Does what a visit to a pedestal leads to, without one: the offering is entered with the
    /// party, uncursed, then its gifts are granted. The run at the end comes after both, so callers
    /// may read the tracker at once.
    /// </summary>
    private void Accept(OfferingID id)
    {
        Party.AcceptOffering(new OfferingStruct(id, CurseID.Null, hasBeenUsed: false), addToDebugLog: false);
        Party.GrantGiftsOfOffering(OfferingProfile.Get(id)!);
        Run(seconds: 0.1f);
    }

    /// <summary>
    /// The expected extra power fits attack power times missing health over maximum health,
    /// rounded. With 40 power and 45 health, one point missing gives 40 × 1 / 45 = 0.89, so 1, and
    /// 44 missing give 39.1, so 39.
    /// </summary>
    [TestCase(45, 0)]
    [TestCase(44, 1, TestName = "the first scratch counts")]
    [TestCase(1, 39)]
    public void TheBerserkHitHarderTheLessIsLeftOfThem(int health, int more)
    {
        // These offerings bring the hero to the round numbers that the cases are worked out from.
        // The assertion below checks them before any damage is done, so a changed offering fails
        // there and not in the berserk numbers.
        for (int i = 0; i < 5; i++)
            Accept(OfferingID.AttackPowerSword_Rank4);
        Accept(OfferingID.AttackPowerSword_Rank2);
        Accept(OfferingID.AttackPowerSword_Rank1);
        Accept(OfferingID.HeartPiece_Large);
        Accept(OfferingID.HeartPiece_Large);
        Carry(InventoryItemID.Rune_BerserkerSkull);
        var tracker = hero.creatureStruct.AlterantTracker;
        Assert.That((tracker.baseAttackPower, tracker.maxHealth, tracker.extraAttackPower), Is.EqualTo((40u, 45u, 0u)));

        // One real hit comes first, so that the game sees damage being received; then health is
        // written directly to reach the number of the case. The unhurt case gets no hit at all.
        if (health < 45)
            hero.creatureStruct.ReceiveDamage(null, default, new DamageBlob(1), null, default);
        hero.creatureStruct.CurrentHealth = (uint)health;
        Run(seconds: 0.1f);
        Assert.That((tracker.extraAttackPower, hero.creatureStruct.debuffs.ContainsKey(DebuffID.Berserk)), Is.EqualTo(((uint)more, more > 0)));

        Accept(OfferingID.HeartPiece_Large); // whoever was unhurt still is
        Assert.That(hero.creatureStruct.debuffs.ContainsKey(DebuffID.Berserk), Is.EqualTo(more > 0));
        // The last heart piece raised the maximum from 45 to 65, so 100 points fill the hero up in
        // every case, and both the extra power and the debuff must go.
        hero.creatureStruct.ReceiveHealing(100, showFloatingText: false, tellServer: false);
        Run(seconds: 0.1f);
        Assert.That((tracker.extraAttackPower, hero.creatureStruct.debuffs.ContainsKey(DebuffID.Berserk)), Is.EqualTo((0u, false)));
    }

    [TestCase(InventoryItemID.Rune_FlashOfLight, false)]
    [TestCase(InventoryItemID.Rune_RuneOfCloaking, false, TestName = "nobody's charm does nothing")]
    [TestCase(InventoryItemID.Rune_GiantToe, false)]
    [TestCase(InventoryItemID.Rune_GiantToe, true, TestName = "nobody is stunned from behind a shield")]
    public void RunesReachAllEnemiesAround(InventoryItemID runeID, bool raisesShield)
    {
        // The two enemies stand one and two cells to the right of the hero.
        Creature[] foes = [.. Enumerable.Range(1, 2)
            .Select(i => ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('h') + new Vector2(i, 0f), allowAI: false))];
        Carry(runeID);
        Run(seconds: 0.3f);
        // The shield goes up after the rune has been handed over and before the hit, so it is
        // raised when the rune is set off.
        if (raisesShield)
            ProjectileTests.RaiseShield(ground, hero);
        var before = Array.ConvertAll(foes, static creature => creature.creatureStruct.CurrentHealth);
        // Every rune gets both occasions, a hit taken and a landing, so one body serves all cases.
        // The assertions then tell them apart: only the flash hurts, and only the toe stuns,
        // provided the shield is down.
        hero.creatureStruct.ReceiveDamage(null, default, new DamageBlob(1), null, default);
        hero.creatureStruct.AlterantTracker.OnLanded();
        Run(seconds: 0.1f);
        Assert.That(Array.TrueForAll(foes, creature => creature.creatureStruct.CurrentHealth < before[Array.IndexOf(foes, creature)]),
            Is.EqualTo(runeID == InventoryItemID.Rune_FlashOfLight));
        Assert.That(Array.TrueForAll(foes, static creature => creature.creatureStruct.debuffs.ContainsKey(DebuffID.Stunned)),
            Is.EqualTo(runeID == InventoryItemID.Rune_GiantToe && !raisesShield));
    }

    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior, 12)]
    [TestCase(CreatureTemplateID.Enemy_Zavivu, 8)]
    public void SlainEnemiesHurtTheirFriends(CreatureTemplateID templateID, int bolts)
    {
        Bless(BlessingID.DarkCorruption);
        var dying = ground.AddCreature(templateID, new Vector2(10f, 2f), allowAI: false);
        Run(seconds: 0.2f);
        // The bolts are counted straight after this call, before another frame runs, so none can
        // have hit something and vanished.
        dying.SlayOrFallOver(dying.body!.CenterPointPosition, forceZavivuExplosionNow: true);
        Assert.That(Flying(ProjectileID.DarkEruptionBolt), Has.Length.EqualTo(bolts));
        // A bolt may have no ProjectileStruct; where it has one, the bolt must be limited to the
        // Dark faction, so that it strikes the dead enemy's friends.
        Assert.That(Flying(ProjectileID.DarkEruptionBolt),
            Has.All.Matches<Projectile>(static bolt => bolt!.ProjectileStruct is null or { onlyHitCertainFactionID: FactionID.Dark }));
    }

    [Test]
    public void LeavesGrowAroundAHeroAndFlyAlongWithHisShot()
    {
        Bless(BlessingID.LeafShield);
        var leaves = hero.currentLeafShieldBehaviour!.dynamicObjectSpinner;
        // Moves the foe away, since a leaf that hits somebody is used up and the count would not
        // reach its maximum.
        foe.body!.Object.Position += new Vector2(12f, 0f);
        Run(seconds: 5f);
        Assert.That(leaves.Count, Is.EqualTo(LeafShieldBehaviour.MaxLeaves));

        ground.Arm(hero, InventoryItemID.Weapon_ElementalBall, ElementID.Fire);
        var shot = Projectile.CreateProjectile(
            hero.CurrentWeapon, ProjectileProfile.Get(ProjectileID.Fireball_Fire), Game.seedFactory_generic, hero.body!.CenterPointPosition.PlusY(1f), 0f)!;
        // A new shot takes the whole ring along: none stay with the hero and all four circle the
        // projectile.
        Assert.That((leaves.Count, shot.currentProjectileShield!.Count), Is.EqualTo((0, 4)));
        shot.StartDestroying();
        // Together the two runs pin down the pause before leaves grow again: nothing 1.9 seconds
        // after the shot is gone, one leaf after 2.1.
        Run(seconds: 1.9f);
        Assert.That((leaves.Count, shot.currentProjectileShield), Is.EqualTo((0, (DynamicObjectSpinner?)null)));
        Run(seconds: 0.2f);
        Assert.That(leaves.Count, Is.EqualTo(1));
    }

    [Test]
    public void ALeafIsSpentOnTheFirstWhomItHits()
    {
        Bless(BlessingID.LeafShield);
        uint health = foe.creatureStruct.CurrentHealth;
        // Puts the foe 1.4 units beside the hero, where the circling leaves can reach it.
        foe.body!.Object.Position = hero.body!.Object.Position + new Vector2(1.4f, 0f);
        var leaves = hero.currentLeafShieldBehaviour!.dynamicObjectSpinner;
        int before = 0;
        // Goes frame by frame because leaves keep growing while the test waits. The count that
        // matters is the one just before the frame of the hit, and a count from the start could be
        // too low. The loop gives up after 150 frames, and the health assertion then fails.
        for (int frame = 0; frame < 150 && foe.creatureStruct.CurrentHealth == health; frame++)
        {
            before = leaves.Count;
            Step();
        }

        Assert.That(foe.creatureStruct.CurrentHealth, Is.LessThan(health));
        Assert.That(leaves.Count, Is.EqualTo(before - 1));
    }

    [TestCase(false)]
    [TestCase(true, TestName = "a cloud does not strike from behind a shield")]
    public void ACloudStrikesTheNearestEnemy(bool raisesShield)
    {
        if (raisesShield)
            ProjectileTests.RaiseShield(ground, hero);
        Bless(BlessingID.StormCloud);
        uint health = foe.creatureStruct.CurrentHealth;
        // Gives the cloud 2.5 seconds in steps of a tenth, so that the shield can be raised again
        // before each step and does not drop in between.
        for (int i = 0; i < 25; i++)
        {
            if (raisesShield)
                hero.CurrentShield!.Raise(out _);
            Run(seconds: 0.1f);
        }

        // The foe must be hurt exactly when the shield is down; the two flags may never be equal.
        Assert.That(foe.creatureStruct.CurrentHealth < health, Is.Not.EqualTo(raisesShield));
    }

    [Test]
    public void AWispHealsAsLongAsAnEliteIsNear()
    {
        // The elite stands one cell before the foe, three from the hero, and is there before the
        // blessing. The effect must therefore come from who is near now, not from somebody walking
        // up.
        var elite = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f') - new Vector2(1f, 0f), allowAI: false, isElite: true);
        Run(seconds: 0.2f);
        Bless(BlessingID.WispHealing); // he stands there already
        Run(seconds: 0.1f);
        Assert.That(hero.creatureStruct.debuffs.ContainsKey(DebuffID.WispHealing));
        // Distance alone must end the effect, for the elite is still alive.
        elite.body!.Object.Position += new Vector2(12f, 0f);
        Run(seconds: 0.2f);
        Assert.That(hero.creatureStruct.debuffs.ContainsKey(DebuffID.WispHealing), Is.False);
    }

    [TestCase(true, 1)]
    [TestCase(false, 0)]
    public void OnlyTheUnhurtThrowBeams(bool isUnhurt, int beams)
    {
        Bless(BlessingID.MasterBeam);
        // A single missing point is enough to lose the beam. It is taken off directly, so no
        // damage event plays a part.
        if (!isUnhurt)
            hero.creatureStruct.CurrentHealth--;
        // Calls the hook that follows a swing, so no swing has to be played, and the beam can be
        // counted at once.
        hero.creatureStruct.AlterantTracker.OnFinishedCastingOrSwinging(Game.seedFactory_generic, hero.CurrentWeapon!);
        Assert.That(Flying(ProjectileID.Temperament), Has.Length.EqualTo(beams));
    }

    [Test]
    public void AnAnkhIsGoodForOneDeath()
    {
        Party.difficultyID = DifficultyID.Feral;
        Accept(OfferingID.Ankh);
        Die();
        Assert.That(Database.Global.gameState_singleplayer_respawning.IsOnStack);
        // The first death puts the respawning state on the stack. The test waits until it has left
        // again, because the hero is alive only after that and the second death must start from a
        // living hero.
        Engine.RunUntil(static () => !Database.Global.gameState_singleplayer_respawning.IsOnStack);
        Run(seconds: 0.2f);
        Assert.That(hero.IsAlive);
        Die();
        Assert.That(Database.Global.gameState_singleplayer_respawning.IsOnStack, Is.False);

        // Health is set to 1 before a hit of 9, so the hero dies whatever health the ankh has
        // brought back.
        void Die()
        {
            hero.creatureStruct.CurrentHealth = 1;
            hero.creatureStruct.ReceiveDamage(null, default, new DamageBlob(9), null, default);
        }
    }

    [Test]
    public void APedestalStaysAwayWhenNothingIsLeftForIt()
    {
        var seed = new SeedFactory();
        seed.InitSeedFactory(1);
        List<OfferingID> everything = [.. OfferingProfile.All.Select(static profile => profile.offeringID)];
        // The party already owns every offering, and the same ids are passed to the roll as a
        // list, so both ways of excluding an offering are in force.
        foreach (var profile in OfferingProfile.All)
            Party.offeringStructs.Add(new OfferingStruct(profile.offeringID, CurseID.Null, hasBeenUsed: false));
        // A roll still has to yield something here, but only an offering that may be had
        // repeatedly. The 200 rolls come from one fixed seed, so a failure can be repeated.
        for (int i = 0; i < 200; i++)
        {
            var id = Pedestal.RollNewPedestalStruct(default, seed, 5, Party, everything)!.offeringStruct.offeringID;
            // The two properties are looked up by name at run time, so renaming them breaks this
            // line without a compile error.
            Assert.That(OfferingProfile.Get(id), Has.Property("isUnique").False.And.Property("isUniquePerRoom").False);
        }
    }
}
