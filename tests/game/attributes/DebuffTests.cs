/*
 * Checks how timed effects on a creature begin, run out, get reused and survive saving. There is
 * no running game here: Enter resets the clock and builds a hero, Give applies an effect and
 * updates the creature at once, and Pass moves the clock by hand. What an effect does to the
 * tracker counts only after a recalculation, so tests about immunity call Rebuild when a potion
 * begins and again when it ends.
 */
namespace Cindervale.Tests;

public class DebuffTests : WithRegistry
{
    private GameStruct run = null!;
    private CreatureStruct hero = null!;

    [SetUp]
    public void Enter()
    {
        Clock.Reset(0);
        run = SampleRun.With(rooms: 1);
        hero = run.Hero();
        hero.creature = new Creature { creatureStruct = hero };
        Rebuild();
    }

    private void Rebuild() => hero.AlterantTracker.RecalculateAlterantsViaAlterantRebuilder(rebuild: true, default);

    /// <summary>
    /// Moves the clock first and then updates the debuffs, so each update sees the new time. The
    /// limit of 0.001 absorbs rounding: 1.1 seconds are eleven frames, and a tiny float remainder
    /// does not add a twelfth.
    /// </summary>
    private void Pass(float seconds)
    {
        for (; seconds > 0.001f; seconds -= 0.1f)
        {
            Clock.BeginFrame(0.1f);
            hero.UpdateDebuffs();
        }
    }

    /// <summary>
    /// Null means that the creature does not bear the effect after the update, which is how tests
    /// see that it was refused.
    /// </summary>
    private Debuff? Give(CreatureStruct creature, DamageProfile_Debuff profile)
    {
        creature.ApplyDebuff(profile, beingAppliedForFirstTime: true, InventoryItemID.Null, tellServer: false);
        creature.UpdateDebuffs();
        return creature.debuffs.TryGetValue(profile.debuffID, out var debuff) ? debuff : null;
    }

    private Debuff? Give(DebuffID debuffID, float seconds) => Give(hero, new DamageProfile_Debuff(debuffID, seconds));

    /// <summary>
    /// The hero's damage fits two fifths of the attack power and at least 1: 10 gives 4, 5 gives 2,
    /// and 1 would be 0.4 but gives 1. Ticks come half as often, every 1.6 seconds instead of 0.8.
    /// An enemy takes the full number.
    /// </summary>
    [TestCase(1, 1)]
    [TestCase(5, 2)]
    [TestCase(10, 4)]
    public void HeroesBearPoisonBetter(int attackPower, int damage)
    {
        var poison = (Debuff_Poisoned)Give(hero, DamageProfile_Debuff.CreateDamageProfileForPoison((uint)attackPower))!;
        Assert.That((poison.damagePerTick, poison.delayBetweenTicks), Is.EqualTo(((uint)damage, 1.6f)));
        Assert.That(poison.timer.SecondsRemaining, Is.EqualTo(7.2f).Within(0.001f));

        var enemy = new CreatureStruct { creature = new Creature() };
        poison = (Debuff_Poisoned)Give(enemy, DamageProfile_Debuff.CreateDamageProfileForPoison((uint)attackPower))!;
        Assert.That((poison.damagePerTick, poison.delayBetweenTicks), Is.EqualTo(((uint)attackPower, 0.8f)));
        Assert.That(poison.timer.SecondsRemaining, Is.EqualTo(4f));
    }

    [Test]
    public void ASecondPotionIsWasted()
    {
        Give(DebuffID.Haste, 2f);
        Pass(1f);
        Give(DebuffID.Haste, 2f);
        // By now 2.1 seconds have passed since the first potion. Had the second one restarted or
        // extended the effect, it would last until second 3 and still be there.
        Pass(1.1f);
        Assert.That(hero.debuffs, Is.Empty);
    }

    [Test]
    public void IsUsedAgainAsSoonAsNobodyShowsIt()
    {
        var stun = Give(DebuffID.Stunned, 1f)!;
        // A held effect must not be handed out again, even after it has run out on the creature.
        stun.Hold(); // a label
        Pass(1.1f);
        Assert.That(Give(DebuffID.Stunned, 1f), Is.Not.SameAs(stun), "its label still fades");

        stun.LetGo();
        Pass(1.1f);
        // The second request goes to another creature because the hero already bears the first. It
        // must get the released object and the first must not, so the order in which freed effects
        // are handed out is fixed here too.
        var (first, second) =
            (Give(DebuffID.Stunned, 1f), Give(new CreatureStruct { creature = new Creature() }, new DamageProfile_Debuff(DebuffID.Stunned, 1f)));
        Assert.That(second, Is.SameAs(stun).And.Not.SameAs(first));
    }

    [TestCase(DebuffID.PoisonImmunity, DebuffID.Poisoned)]
    [TestCase(DebuffID.OgresBlood_TempStunImmunity, DebuffID.Stunned)]
    public void PotionsProtect(DebuffID potion, DebuffID harm)
    {
        Give(potion, 1f);
        Rebuild();
        Assert.That(Give(harm, 5f), Is.Null);
        Pass(1.1f);
        Rebuild();
        Assert.That(Give(harm, 5f), Is.Not.Null);
    }

    [TestCase(DebuffID.Haste, 60f, 70f, TestName = "good effects last longer")]
    [TestCase(DebuffID.Stunned, 60f, 60f, TestName = "bad ones do not")]
    [TestCase(DebuffID.MothersMilk_TempHealthRegen, 60f, 60f, TestName = "nor does healing")]
    [TestCase(DebuffID.Haste, -1f, -1f, TestName = "nor what has no end")]
    public void LongerEffects(DebuffID debuffID, float seconds, float lasts)
    {
        // Added to the list by hand, hence the recalculation with rebuild: false. A duration of 60
        // becomes 70, but -1 stands for no end and must not become 9.
        hero.AlterantTracker.alterants.Add(new Alterant { BuffDurationExtension = 10f });
        hero.AlterantTracker.RecalculateAlterantsViaAlterantRebuilder(rebuild: false, default);
        Assert.That(Give(debuffID, seconds)!.timer.Duration, Is.EqualTo(lasts));
    }

    [Test]
    public void SavedRunsKeepWhatIsLeft()
    {
        run.acquiredBlessings.Add(BlessingID.LovelyHairball); // 25 health
        Give(DebuffID.VampireTears_TempLifeLeech, 10f);
        Give(DebuffID.Healing, -1f);
        Give(DebuffID.WispHealing, -1f); // its reason may be gone
        Give(DebuffID.Stunned, 1f);
        // Two seconds pass without UpdateDebuffs, so the stun of one second is over but still in
        // the dictionary when the hero is saved. Loading must leave it out, and the ten seconds of
        // life leech must have become eight.
        for (int i = 0; i < 20; i++)
            Clock.BeginFrame(0.1f); // a room change: time goes on, creatures do not

        var writer = new DataWriter();
        hero.AddBytesToWriter(writer);
        // The reader is given the run before the creature is read from it.
        var loaded = new CreatureStruct(new DataReader(writer.ToArray()) { GameStruct = run }) { parentNetIDDatabase = run.netIDDatabase };
        Assert.That(loaded.debuffs.Keys, Is.EqualTo(new[] { DebuffID.VampireTears_TempLifeLeech, DebuffID.Healing }));
        Assert.That(loaded.debuffs[DebuffID.VampireTears_TempLifeLeech].timer.SecondsRemaining, Is.EqualTo(8f).Within(0.001f));

        loaded.AlterantTracker.RecalculateAlterantsViaAlterantRebuilder(rebuild: true, default);
        Assert.That(loaded.AlterantTracker[CoreAttributeID.LifestealAmount], Is.EqualTo(2), "a twentieth of 25, rounded up");
    }
}
