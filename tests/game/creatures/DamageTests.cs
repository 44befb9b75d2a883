namespace Cindervale.Tests;

public sealed class DamageTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;
    private Creature foe = null!;

    [SetUp]
    public void Meet()
    {
        ground = new TrainingGround(
            "##############",
            "#............#",
            "#............#",
            "#...h..f.....#",
            "##############");
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'), allowAI: false);
        Run(seconds: 0.3f);
        SetHealth(hero, 100, 100);
        SetHealth(foe, 100, 100);
    }

    private static void SetHealth(Creature creature, uint health, uint maximum) =>
        (creature.creatureStruct.CurrentHealth, creature.creatureStruct.maxHealth_fromServer) = (health, maximum);

    /// <returns>What the target lost; null if the hit did not count.</returns>
    private static uint? Strike(Creature target, in DamageBlob hit, Creature? by = null)
    {
        var record = target.creatureStruct;
        uint before = record.CurrentHealth;
        var from = by?.body!.CenterPointPosition ?? target.body!.CenterPointPosition - Vector2.UnitX;
        return record.ReceiveDamage(by, from, hit, null, default) ? before - record.CurrentHealth : null;
    }

    /// <summary>An arrow may touch him above his head, and a boomerang his back.</summary>
    [TestCase(InventoryItemID.Weapon_Bow, 0.3f, 1.2f, 180f, 100u, TestName = "an arrow is seen to come from whoever shot it")]
    [TestCase(InventoryItemID.Weapon_Grenade, 0.5f, 0.5f, -135f, 100u, TestName = "a blast from where it was")]
    [TestCase(InventoryItemID.Weapon_Boomerang, -0.5f, 0f, 0f, 100u, TestName = "a boomerang that comes back, from behind him")]
    [TestCase(InventoryItemID.Weapon_Axe, 0.5f, 0f, 180f, 1u, TestName = "the blow of which he falls over, from whoever struck it")]
    public void TheStarBehindAHeroPointsAwayFromWhatHasStruckHim(InventoryItemID weapon, float x, float y, float angle, uint health)
    {
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('f') + new Vector2(3f, 0f)); // or he would burst
        SetHealth(hero, health, 100);
        var at = hero.body!.CenterPointPosition + new Vector2(x, y);
        Assert.That(hero.creatureStruct.ReceiveDamage(foe, at, new DamageBlob(5, weapon), null, default));
        Step();
        var star = hero.body.Object.Find("Wound/Star")!;
        Assert.That(MathF.Abs(MathF.IEEERemainder(star.Angle - angle, 360f)), Is.LessThan(3f));
        Assert.That(star.ActiveInTree);
        Run(seconds: 0.3f);
        Assert.That(star.ActiveInTree, Is.False);
    }

    [Test]
    public void WhatPoisonTakesFromAFoeIsTold()
    {
        Strike(foe, new DamageBlob(7) { amountIsFromPoisonDebuff = true });
        Assert.That(Engine.Texts, Does.Contain("-7"));
    }

    // A hero has 100 health at most.
    [TestCase(100u, 10u, false, false, 10u, TestName = "a blow")]
    [TestCase(100u, 90u, false, false, 25u, TestName = "no blow takes more than a quarter")]
    [TestCase(100u, 90u, false, true, 90u, TestName = "but for those that slay")]
    [TestCase(5u, 9u, true, false, 4u, TestName = "poison leaves the last bit")]
    [TestCase(1u, 9u, true, false, null, TestName = "and then nothing happens")]
    public void WhatAHeroSuffers(uint health, uint amount, bool isPoison, bool isDeathstrike, uint? expected)
    {
        SetHealth(hero, health, 100);
        var hit = new DamageBlob(amount) { amountIsFromPoisonDebuff = isPoison };
        if (isDeathstrike)
            hit.ImportDamageProfile(DamageProfile.Deathstrike);
        Assert.That(Strike(hero, hit), Is.EqualTo(expected));
    }

    /// <summary>A trap in the way of a leap: else one would only see his health.</summary>
    [TestCase(1.5f, -1f, true, TestName = "a hero in the air is tossed up by what strikes him from below")]
    [TestCase(1.5f, 1f, false, TestName = "but not against what hangs above him")]
    [TestCase(0f, -1f, false, TestName = "nor is whoever stands")]
    public void HeroesWhoAreStruckInTheAir(float height, float above, bool isTossed)
    {
        var body = hero.body!;
        body.Object.Position += new Vector2(0f, height);
        Step();
        hero.creatureStruct.ReceiveDamage(null, body.CenterPointPosition + new Vector2(0.2f, above), new DamageBlob(10), null, default);
        float highest = 0f;
        for (int i = 0; i < 20; i++)
        {
            Step();
            highest = MathF.Max(highest, body.puppet!.Body.Position.Y - body.Object.Position.Y);
        }

        Assert.That(highest > 0.9f, Is.EqualTo(isTossed), $"{highest} units");
    }

    [Test]
    public void WhoeverWasJustHurtIsSparedByAllButThePoisonInHisBlood()
    {
        var journal = hero.creatureStruct.Journal;
        var (tick, blow) = (new DamageBlob(1) { amountIsFromPoisonDebuff = true }, new DamageBlob(10));
        Assert.That((Strike(hero, tick), Strike(hero, blow), Strike(hero, blow, foe), Strike(hero, tick)), Is.EqualTo(((uint?)1, (uint?)10, (uint?)null, (uint?)1)));
        Assert.That(journal.GetPage(1).incomingDamageReceived, Is.EqualTo(12));
        Run(seconds: 0.55f);
        Assert.That(Strike(hero, blow, foe), Is.EqualTo(10));
        Assert.That((Strike(foe, blow), Strike(foe, blow)), Is.EqualTo(((uint?)10, (uint?)10)), "only heroes");
    }

    /// <summary>First one sees his wound.</summary>
    [Test]
    public void WhoeverIsSparedFadesWhileABlowPassesThroughHim()
    {
        float Density() => hero.body!.headRenderer!.Tint.A;
        float StrikeAndLook()
        {
            Strike(hero, new DamageBlob(10), foe);
            Step();
            return Density();
        }

        Assert.That((StrikeAndLook(), StrikeAndLook()), Is.EqualTo((1f, 1f)));
        Run(seconds: 0.2f);
        Assert.That(StrikeAndLook(), Is.LessThan(0.5f));
        Run(seconds: 0.3f);
        Assert.That(Density(), Is.EqualTo(1f));
    }

    [Test]
    public void EveryAttackerMaySlayAtOneBlowOnlyOnce()
    {
        var journal = hero.creatureStruct.Journal;
        var deathstrike = new DamageBlob(1);
        deathstrike.ImportDamageProfile(DamageProfile.Deathstrike);

        Strike(foe, new DamageBlob(1), hero); // the one chance
        Assert.That(Strike(foe, deathstrike, hero), Is.EqualTo(1));

        var other = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'));
        SetHealth(other, 80, 100);
        Assert.That(Strike(other, deathstrike, hero), Is.EqualTo(80));
        Assert.That(other.Exists(), Is.False);
        var page = journal.GetPage(1);
        Assert.That((page.damageDealt, page.highestHit, page.deathstrikesLanded, page.enemiesSlain), Is.EqualTo((82u, 1u, (ushort)1, (ushort)1)));
    }

    [Test]
    public void AHitThrowsBackStunsAndIsRemembered()
    {
        var hit = new DamageBlob(5, InventoryItemID.Weapon_Axe);
        hit.ImportDamageProfile(DamageProfile.Knockback(KnockbackProfileID.Strong));
        hit.ImportDamageProfile(DamageProfile_Debuff.Stun);
        Strike(foe, hit, hero);
        Assert.That(foe.body!.thisRigidbody.Velocity, Is.EqualTo(KnockbackProfile.Get(KnockbackProfileID.Strong).force), "away from the hero");
        Assert.That(foe.creatureStruct.localLastHitInfo.creatureThatDealtDamageNetID, Is.EqualTo(hero.NetID));
        Step(2);
        Assert.That(foe.IsIncapacitated);
    }

    [Test]
    public void EveryStunIsAsLongAsTheFirstButWhoeverComesToGetsToAct()
    {
        for (int i = 0; i < 2; i++)
        {
            Stun();
            Run(seconds: 1.6f);
            Assert.That(foe.IsIncapacitated);
            Run(seconds: 0.4f);
            Stun();
            Run(seconds: 1.9f);
            Assert.That(foe.IsIncapacitated, Is.False);
        }

        void Stun() => foe.creatureStruct.ApplyDebuff(DamageProfile_Debuff.Stun, beingAppliedForFirstTime: true, InventoryItemID.Null, tellServer: false);
    }

    [Test]
    public void KittensAndThoseWhoWatchASceneAreSafe()
    {
        var kitten = ground.AddCreature(CreatureTemplateID.Neutral_Kitten, ground.CellOf('f'));
        SetHealth(kitten, 10, 10);
        Assert.That(Strike(kitten, new DamageBlob(1)), Is.EqualTo(1));
        Database.gameState_usingLevelUpCanvas.AddToStack();
        Assert.That((Strike(kitten, new DamageBlob(1)), Strike(hero, new DamageBlob(1)), Strike(foe, new DamageBlob(1))),
            Is.EqualTo(((uint?)null, (uint?)null, (uint?)1)));
        Database.gameState_usingLevelUpCanvas.RemoveFromStack();
        Game.currentGameStruct.difficultyID = DifficultyID.Cuddly;
        Assert.That(Strike(kitten, new DamageBlob(1)), Is.Null);
    }

    [Test]
    public void ABlowIsWhatItsAttackerCan()
    {
        var tracker = hero.creatureStruct.AlterantTracker;
        tracker.alterants.Add(new Alterant
        {
            BaseDamage = 10,
            CritChance = 100,
            ExtraCritDamage = 7,
            StunOnHitChance = 100,
            KnockbackProfile = KnockbackProfile.Get(KnockbackProfileID.Super),
        });
        tracker.RecalculateAlterantsViaAlterantRebuilder(rebuild: false, default);
        var blow = new DamageBlob(tracker, InventoryItemID.Weapon_Axe, ElementID.Null, DamageSource.Generic);
        Assert.That((blow.isCrit, blow.damageProfile_debuff.debuffID, blow.elementID), Is.EqualTo((true, DebuffID.Stunned, ElementID.Physical)));
        Assert.That(blow.amount, Is.InRange(2 * tracker.MinDamage + 7, 2 * tracker.MaxDamage_Lucky + 7));
        Assert.That(blow.knockback, Is.EqualTo(KnockbackProfile.Get(KnockbackProfileID.Super).force));

        tracker.alterants.Add(new Alterant { DeathstrikeChance = 100 });
        tracker.RecalculateAlterantsViaAlterantRebuilder(rebuild: false, default);
        blow = new DamageBlob(tracker, InventoryItemID.Weapon_Axe, ElementID.Null, DamageSource.Generic);
        Assert.That((blow.isDeathstrike, blow.isCrit, blow.knockback), Is.EqualTo((true, false, Vector2.Zero)));
    }

    [Test]
    public void WhoRegeneratesHealsBeatByBeatAfterAPause()
    {
        hero.creatureStruct.rewards.Clear();
        hero.creatureStruct.maxHealth_fromServer = 0;
        Game.currentGameStruct.acquiredBlessings.Clear();
        hero.creatureStruct.ApplyDebuff(new DamageProfile_Debuff(DebuffID.MothersMilk_TempHealthRegen, 60f), true, InventoryItemID.Null, tellServer: false);
        Run(seconds: 0.1f);
        uint full = hero.creatureStruct.MaxHealth, beat = hero.creatureStruct.AlterantTracker.healthRegenPerTick;
        Strike(hero, new DamageBlob(2));
        uint hurt = hero.creatureStruct.CurrentHealth;
        Run(seconds: 2.8f);
        Assert.That(hero.creatureStruct.CurrentHealth, Is.EqualTo(hurt));
        Run(seconds: 0.4f);
        Assert.That(hero.creatureStruct.CurrentHealth, Is.EqualTo(Math.Min(full, hurt + beat)));
        Run(seconds: 3f);
        Assert.That((hero.creatureStruct.HasFullHealth, hero.healthRegenTicker.Enabled), Is.EqualTo((true, false)));
    }
}
