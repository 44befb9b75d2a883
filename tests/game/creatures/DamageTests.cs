/*
 * Checks what a hit does to the record of whoever receives it: the health lost and its limits,
 * slaying at one blow, knockback, stun, the journal, and healing afterwards. Before each test Meet
 * builds a hall with a hero and a foe without AI, both at 100 of 100 health. Strike hands a
 * DamageBlob straight to ReceiveDamage and measures the loss, so no swing or aim takes part; where
 * the making of a blow is the question, the blob is built from the hero's AlterantTracker instead.
 */
namespace Cindervale.Tests;

public sealed class DamageTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;
    private Creature foe = null!;

    /// <summary>
    /// The health is set last, so nothing that the first 0.3 seconds do to it changes the round
    /// numbers on which the tests rely.
    /// </summary>
    [SetUp]
    public void Meet()
    {
        ground = TrainingGround.Hall("#...h..f.....#", height: 3);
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
        // Null and 0 differ: null means that ReceiveDamage has refused the hit. Without an
        // attacker the hit comes from one unit west of the target, so that it still has a
        // direction.
        var record = target.creatureStruct;
        uint before = record.CurrentHealth;
        var from = by?.body!.CenterPointPosition ?? target.body!.CenterPointPosition - Vector2.UnitX;
        return record.ReceiveDamage(by, from, hit, null, default) ? before - record.CurrentHealth : null;
    }

    // A hero has 100 health at most.
    [TestCase(100u, 10u, false, false, 10u, TestName = "a blow")]
    [TestCase(100u, 90u, false, false, 25u, TestName = "no blow takes more than a quarter")]
    [TestCase(100u, 90u, false, true, 90u, TestName = "but for those that slay")]
    [TestCase(5u, 9u, true, false, 4u, TestName = "poison leaves the last bit")]
    [TestCase(1u, 9u, true, false, null, TestName = "and then nothing happens")]
    public void WhatAHeroSuffers(uint health, uint amount, bool isPoison, bool isDeathstrike, uint? expected)
    {
        // Of a blow of 90 a quarter of 100 is left, so 25. Poison of 9 at 5 health takes 4 and
        // leaves 1; at 1 there is nothing more for it to take, the hit is refused, and the result
        // is null.
        SetHealth(hero, health, 100);
        var hit = new DamageBlob(amount) { amountIsFromPoisonDebuff = isPoison };
        if (isDeathstrike)
            hit.ImportDamageProfile(DamageProfile.Deathstrike);
        Assert.That(Strike(hero, hit), Is.EqualTo(expected));
    }

    [Test]
    public void EveryAttackerMaySlayAtOneBlowOnlyOnce()
    {
        var journal = hero.creatureStruct.Journal;
        var deathstrike = new DamageBlob(1);
        deathstrike.ImportDamageProfile(DamageProfile.Deathstrike);

        // Any first hit uses up the chance, even a plain one. The deathstrike after it therefore
        // takes only its own amount of 1.
        Strike(foe, new DamageBlob(1), hero); // the one chance
        Assert.That(Strike(foe, deathstrike, hero), Is.EqualTo(1));

        var other = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'));
        // A foe whom this hero has not struck yet still has the chance open: all 80 go, though the
        // amount is 1.
        SetHealth(other, 80, 100);
        Assert.That(Strike(other, deathstrike, hero), Is.EqualTo(80));
        Assert.That(other.Exists(), Is.False);
        var page = journal.GetPage(1);
        // The sum is 1 + 1 + 80 = 82. The highest hit stays at 1, so the 80 of the deathstrike
        // don't count as one, and of the two deathstrikes only the one that slew is written down.
        Assert.That((page.damageDealt, page.highestHit, page.deathstrikesLanded, page.enemiesSlain), Is.EqualTo((82u, 1u, (ushort)1, (ushort)1)));
    }

    [Test]
    public void AHitThrowsBackStunsAndIsRemembered()
    {
        var hit = new DamageBlob(5, InventoryItemID.Weapon_Axe);
        hit.ImportDamageProfile(DamageProfile.Knockback(KnockbackProfileID.Strong));
        hit.ImportDamageProfile(DamageProfile_Debuff.Stun);
        Strike(foe, hit, hero);
        // Read before any frame passes, since movement would change the speed at once. The hero
        // stands west of the foe, so the force keeps its sign. The stun, by contrast, is looked
        // for only after two frames.
        Assert.That(foe.body!.thisRigidbody.Velocity, Is.EqualTo(KnockbackProfile.Get(KnockbackProfileID.Strong).force), "away from the hero");
        Assert.That(foe.creatureStruct.localLastHitInfo.creatureThatDealtDamageNetID, Is.EqualTo(hero.NetID));
        Step(2);
        Assert.That(foe.IsIncapacitated);
    }

    [Test]
    public void EveryStunIsAsLongAsTheFirst()
    {
        // The stun still holds after 1.6 seconds and is over after 2. The second round demands the
        // same, so having been stunned before must not shorten it.
        for (int i = 0; i < 2; i++)
        {
            foe.creatureStruct.ApplyDebuff(DamageProfile_Debuff.Stun, beingAppliedForFirstTime: true, InventoryItemID.Null, tellServer: false);
            Run(seconds: 1.6f);
            Assert.That(foe.IsIncapacitated);
            Run(seconds: 0.4f);
            Assert.That(foe.IsIncapacitated, Is.False);
        }
    }

    [Test]
    public void KittensAndThoseWhoWatchASceneAreSafe()
    {
        var kitten = ground.AddCreature(CreatureTemplateID.Neutral_Kitten, ground.CellOf('f'));
        SetHealth(kitten, 10, 10);
        // Shows first that a kitten can be hurt at all, or the refusals below would prove nothing.
        Assert.That(Strike(kitten, new DamageBlob(1)), Is.EqualTo(1));
        Database.gameState_usingLevelUpCanvas.AddToStack();
        // While the scene is on the stack the kitten and the hero are spared, but the foe is not.
        Assert.That((Strike(kitten, new DamageBlob(1)), Strike(hero, new DamageBlob(1)), Strike(foe, new DamageBlob(1))),
            Is.EqualTo(((uint?)null, (uint?)null, (uint?)1)));
        // Taken off again before the last check, so that only the difficulty can be what spares
        // the kitten there.
        Database.gameState_usingLevelUpCanvas.RemoveFromStack();
        Game.currentGameStruct.difficultyID = DifficultyID.Cuddly;
        Assert.That(Strike(kitten, new DamageBlob(1)), Is.Null);
    }

    [Test]
    public void ABlowIsWhatItsAttackerCan()
    {
        var tracker = hero.creatureStruct.AlterantTracker;
        // Both chances are 100, so no luck is left in the outcome, and only the amount has a
        // range.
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
        // A crit doubles the damage and then adds the extra 7, which is not doubled. A minimum of
        // 10, for example, would give 2 * 10 + 7 = 27.
        Assert.That(blow.amount, Is.InRange(2 * tracker.MinDamage + 7, 2 * tracker.MaxDamage_Lucky + 7));
        Assert.That(blow.knockback, Is.EqualTo(KnockbackProfile.Get(KnockbackProfileID.Super).force));

        tracker.alterants.Add(new Alterant { DeathstrikeChance = 100 });
        tracker.RecalculateAlterantsViaAlterantRebuilder(rebuild: false, default);
        blow = new DamageBlob(tracker, InventoryItemID.Weapon_Axe, ElementID.Null, DamageSource.Generic);
        // The tracker still holds a crit chance of 100 and the knockback from above, but a
        // deathstrike displaces both.
        Assert.That((blow.isDeathstrike, blow.isCrit, blow.knockback), Is.EqualTo((true, false, Vector2.Zero)));
    }

    [Test]
    public void WhoRegeneratesHealsBeatByBeatAfterAPause()
    {
        // Rewards, blessings and the maximum that Meet has set are cleared, so that the milk alone
        // heals him. What full health and one beat then are is read from the record below.
        hero.creatureStruct.rewards.Clear();
        hero.creatureStruct.maxHealth_fromServer = 0;
        Game.currentGameStruct.acquiredBlessings.Clear();
        hero.creatureStruct.ApplyDebuff(new DamageProfile_Debuff(DebuffID.MothersMilk_TempHealthRegen, 60f), true, InventoryItemID.Null, tellServer: false);
        Run(seconds: 0.1f);
        uint full = hero.creatureStruct.MaxHealth, beat = hero.creatureStruct.AlterantTracker.healthRegenPerTick;
        Strike(hero, new DamageBlob(2));
        uint hurt = hero.creatureStruct.CurrentHealth;
        // No healing yet after 2.8 seconds, and exactly one beat after 3.2, cut off at full
        // health. Three seconds later he must be hale and the ticker switched off.
        Run(seconds: 2.8f);
        Assert.That(hero.creatureStruct.CurrentHealth, Is.EqualTo(hurt));
        Run(seconds: 0.4f);
        Assert.That(hero.creatureStruct.CurrentHealth, Is.EqualTo(Math.Min(full, hurt + beat)));
        Run(seconds: 3f);
        Assert.That((hero.creatureStruct.HasFullHealth, hero.healthRegenTicker.Enabled), Is.EqualTo((true, false)));
    }
}
