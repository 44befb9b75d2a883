/*
 * Tests level-up rewards, once through the statue's menu and once through the roll itself. The
 * first test puts a hero beside a statue, fills his souls and picks a reward by key presses. The
 * second rolls rewards for many levels and compares them as text. Keys go through Tap, which also
 * lets game time pass, so the menu can react before the next assertion.
 */
namespace Cindervale.Tests;

public sealed class DemonStatueTests : GameTest
{
    [Test]
    public void ANewLevelIsWorthOneRewardAtTheStatue()
    {
        var ground = TrainingGround.Hall("#hs#");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        ground.Add(new DungeonRoomObjectStruct(DungeonRoomObjectID.DemonStatue, ground.CellOf('s')));
        var record = hero.creatureStruct;
        record.CreateInsertAndEquipStartingWeaponStruct();
        record.IncreaseSouls(record.MaxSouls, Game.currentGameStruct);
        hero.body!.Object.Position += new Vector2(DungeonRoom.Scale, 0f);
        Run(seconds: 0.3f);
        record.HealToFullHealth();
        uint health = record.MaxHealth;

        Tap(KeyCode.E);
        Assert.That(Game.quasiModalCanvas.IsVisible);
        Tap(KeyCode.Right); // after strength comes health
        Tap(KeyCode.Return);

        Assert.That(record.MaxHealth, Is.GreaterThan(health));
        Assert.That((record.soulGroups, record.pendingRewardSets.Count, Game.quasiModalCanvas.IsVisible), Is.EqualTo(((byte)0, 0, false)));
        Tap(KeyCode.E);
        Assert.That(Game.quasiModalCanvas.IsVisible, Is.False, "one level, one reward");
    }

    [Test]
    public void TheSameSeedOffersTheSameRewards()
    {
        var run = new GameStruct();
        // Each call seeds a new factory, so equal seeds start equal sequences. Range(2, 40) rolls
        // levels 2 to 41.
        string Offers(int seed)
        {
            var seedFactory = new SeedFactory();
            seedFactory.InitSeedFactory(seed);
            return string.Join(";", Enumerable.Range(2, 40).Select(level => RewardSet.Roll((ushort)level, seedFactory, 50, [], run, [])).Select(static set =>
                $"{set.bonusIndex} {set.exposeMysteryReward} " +
                $"{string.Join(",", set.rewards.Select(static reward => $"{reward.RewardID} {reward.RewardString}"))}"));
        }

        string first = Offers(7), again = Offers(7);
        Assert.That(again, Is.EqualTo(first));
        Assert.That(Offers(8), Is.Not.EqualTo(first));
        Assert.That(first, Does.Not.Contain("[x]"));

        // Doubling the first entry lengthens both tables, while the same run object is passed
        // again, so seed 7 must still give the same text.
        Database.demonStatueMysteryRewards.Add(Database.demonStatueMysteryRewards[0]);
        Database.demonStatueBonusRewards.Add(Database.demonStatueBonusRewards[0]);
        Assert.That(Offers(7), Is.EqualTo(first), "a run that has begun knows no new kinds");
    }

    /// <summary>
    /// Releases the key and waits, so that a second Tap of the same key counts as a new press.
    /// </summary>
    private void Tap(KeyCode key)
    {
        Engine.Devices.Hold(key);
        Run(seconds: 0.1f);
        Engine.Devices.Release(key);
        Run(seconds: 0.4f);
    }
}
