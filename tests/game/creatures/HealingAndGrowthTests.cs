/*
 * Checks the sums behind a hero's health, potions, souls, gold and journal, mostly at the edges
 * where rounding, limits or overflow decide. Enter builds a new run and hero before each case, so
 * nothing carries over from one to the next. The tests set the hero's numbers directly, make one
 * or two calls on him and compare the results as one tuple, so that a failure shows all the values
 * together.
 */
namespace Cindervale.Tests;

public class HealingAndGrowthTests : WithRegistry
{
    private GameStruct run = null!;
    private CreatureStruct hero = null!;

    [SetUp]
    public void Enter()
    {
        run = SampleRun.With(rooms: 2);
        hero = run.Hero();
        hero.seedFactory_rewards = new SeedFactory();
        hero.seedFactory_rewards.InitSeedFactory(1);
    }

    private void SetHealth(uint health, uint maximum) => (hero.CurrentHealth, hero.maxHealth_fromServer) = (health, maximum);

    /// <summary>
    /// The journal gets only what was really gained: 90 and 50 stop at 100, so 10 are written. The
    /// largest uint must not wrap, as 10 plus it would come to 9. Revival raises the dead but
    /// writes nothing.
    /// </summary>
    [TestCase(90u, 50u, HealingType.Default, 100u, 10u)]
    [TestCase(100u, 50u, HealingType.Default, 100u, 0u)]
    [TestCase(10u, uint.MaxValue, HealingType.Default, 100u, 90u)]
    [TestCase(0u, 50u, HealingType.Default, 0u, 0u, TestName = "the dead stay dead")]
    [TestCase(0u, 25u, HealingType.CreatureRevival, 25u, 0u, TestName = "unless somebody helps them up")]
    public void Healing(uint before, uint amount, HealingType type, uint after, uint written)
    {
        SetHealth(before, 100);
        hero.Journal.EnsurePageExists(1);
        hero.ReceiveHealing(amount, showFloatingText: false, tellServer: false, type);
        Assert.That((hero.CurrentHealth, hero.journal!.GetPage(1).healthRecovered), Is.EqualTo((after, written)));
    }

    /// <summary>He still builds the room, and a foe in it gets some health back.</summary>
    [Test]
    public void HealingIsNobodysEndBeforeHeIsMeasured()
    {
        // A maximum of 0 stands for a hero not measured yet. Limiting 25 to that maximum would
        // leave him with 0 health and so kill him.
        SetHealth(20, 0);
        hero.ReceiveHealing(5, showFloatingText: false, tellServer: false);
        Assert.That((hero.MaxHealth, hero.CurrentHealth), Is.EqualTo((0u, 25u)));
    }

    /// <summary>
    /// Half is rounded to the nearest number, and to the even one at a tie: 22.5 gives 22, but 23.5
    /// gives 24. Revival is a quarter rounded down, so 11.75 gives 11; it is not half of the half,
    /// which would be 12.
    /// </summary>
    [TestCase(45u, 22u, 11u)]
    [TestCase(47u, 24u, 11u)]
    [TestCase(103u, 52u, 25u)]
    public void SharesOfTheMaximum(uint maximum, uint half, uint afterRevival)
    {
        SetHealth(1, maximum);
        Assert.That((hero.GetAmountOfHealthToRecover(0.5f), hero.AmountOfHealthToRegainOnRevival), Is.EqualTo((half, afterRevival)));
    }

    [Test]
    public void TheBestPotionWastesLeast()
    {
        uint weakHeals = run.Ruleset.GetVesselHealingValue(VesselIntensity.Weak, VesselExtensionID.Null);
        var weak = Give(VesselIntensity.Weak);
        var strong = Give(VesselIntensity.Strong);
        // Exactly as much is missing as the weak potion heals, so a stronger one would be partly
        // wasted.
        SetHealth(1000 - weakHeals, 1000);
        Assert.That(hero.FindBestHealthPotion(), Is.SameAs(weak));
        SetHealth(1, 1000);
        Assert.That(hero.FindBestHealthPotion(), Is.SameAs(strong), "none is wasted, and the strong ones lie first");
    }

    private SimpleItemStruct Give(VesselIntensity intensity)
    {
        var potion = new SimpleItemStruct(new VesselStruct { intensity = intensity });
        // The potion is entered in the database before the hero takes it, and the same object is
        // returned, because the test compares by reference.
        run.netIDDatabase.InsertNewStruct(potion, NetIDType.Master);
        hero.AcquireOrEquipInventoryItemStruct(potion, equip: false, transferringFromOtherCreature: false);
        return potion;
    }

    // The first level-up takes 10 souls, each further one 5 more, but never more than 60.
    [TestCase(1, 9u, 1, 9u, 0)]
    [TestCase(1, 10u, 2, 0u, 1)]
    [TestCase(1, 35u, 3, 10u, 2, TestName = "several levels at once")]
    [TestCase(40, 60u, 41, 0u, 1, TestName = "high levels cost no more")]
    public void SoulsMakeLevels(int level, uint souls, int newLevel, uint left, int rewardSets)
    {
        hero.level = (ushort)level;
        // With 35 souls, level 1 takes 10 and level 2 takes 15; the 10 left are fewer than the 20
        // that level 3 asks. Level 40 would cost 205 without the limit of 60.
        var rewardSet = hero.IncreaseSouls(souls, run);
        Assert.That((hero.level, hero.Souls, hero.pendingRewardSets.Count, (int)hero.soulGroups), Is.EqualTo(((ushort)newLevel, left, rewardSets, rewardSets)));
        // Without a new level the list is empty and LastOrDefault gives null, so null is what
        // IncreaseSouls has to return then.
        Assert.That(rewardSet, Is.SameAs(hero.pendingRewardSets.LastOrDefault()));
    }

    [Test]
    public void NothingIsWonByCountingTooFar()
    {
        (hero.Gold, hero.soulGroups) = (uint.MaxValue - 1, byte.MaxValue);
        // Both stop at the top of their type; wrapping would leave 3 gold and 0 soul groups.
        hero.IncreaseGold(5);
        hero.LevelUp(run);
        Assert.That((hero.Gold, hero.soulGroups), Is.EqualTo((uint.MaxValue, byte.MaxValue)));
    }

    [Test]
    public void TwoFoesAtOneBlowAreOneHit()
    {
        var journal = hero.Journal;
        // The shared attackID makes the first two one landed hit and one crit, yet both add to the
        // damage: 5 + 8 + 90 = 103. The deathstrike lands too, but its 90 does not count as the
        // highest hit.
        journal.RecordEvent_DealtDamage(1, attackID: 7, 5, isDeathstrike: false, wasCrit: true);
        journal.RecordEvent_DealtDamage(1, attackID: 7, 8, isDeathstrike: false, wasCrit: true);
        journal.RecordEvent_DealtDamage(1, attackID: 8, 90, isDeathstrike: true, wasCrit: false);
        var page = journal.GetPage(1);
        Assert.That((page.attacksLanded, page.critsLanded, page.damageDealt, page.highestHit), Is.EqualTo((2u, 1u, 103u, 8u)));
    }
}
