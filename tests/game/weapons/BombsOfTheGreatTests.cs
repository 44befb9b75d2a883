/*
 * Lets elite throwers use their feat with three bombs and counts the wounds of a hero who either
 * stays or runs at them. ThrowAll waits until the foe does it by himself and then switches his AI
 * off, so that WoundsWithin sees only what these bombs do. Flying is used both to recognise the
 * moment of the throw and to check that nothing is left afterwards.
 */
namespace Cindervale.Tests;

public sealed class BombsOfTheGreatTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;

    [SetUp]
    public void EnterRoom()
    {
        ground = new TrainingGround(
            "########################",
            "#......................#",
            "#......................#",
            "#......................#",
            "#......................#",
            "#.........h......f.....#",
            "########################");
        Camera.Main = Make("camera", new Vector2(24f, 6f), new Camera { Size = 14f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
    }

    /// <summary>It comes by itself; then he does nothing else.</summary>
    private Creature ThrowAll(CreatureTemplateID who)
    {
        var great = ground.AddCreature(who, ground.CellOf('f'), isElite: true);
        var place = hero.body!.Object.Position;
        Engine.RunUntil(() =>
        {
            // He is put back on each round, so that the throw is always aimed at the same place.
            hero.body.Object.Position = place;
            hero.Spare(0.1f); // what comes before would throw him about
            // The feat must be under way and all three bombs in the air at once; bombs from an
            // ordinary throw do not fulfil both.
            return great.ai.WayOfBlow == WayOfTheGreat.Feat && Flying == 3;
        }, 30f);
        // Without this the thrower would go on fighting, and later blows would be counted as
        // wounds from these bombs.
        great.ai.Enabled = false;
        return great;
    }

    private static int Flying => Game.dungeonRoom.projectiles.Count(static shot => !shot.isBeingDestroyed);

    private int WoundsWithin(float seconds, Creature thrower, bool runsAtHim)
    {
        int wounds = 0;
        // The time is counted down by a sixtieth for each step, so 2.5 seconds are about 150
        // steps. A step in which health falls is one wound, however much is lost.
        for (uint before = hero.creatureStruct.CurrentHealth; seconds > 0f; seconds -= 1f / 60f)
        {
            // The direction is chosen anew before each step, so he turns round if he has run past
            // the thrower.
            if (runsAtHim)
                hero.body!.pendingMovementDirection = thrower.body!.CenterPointPosition.X > hero.body.CenterPointPosition.X ? Direction.East : Direction.West;
            Step();
            wounds += hero.creatureStruct.CurrentHealth < before ? 1 : 0;
            before = hero.creatureStruct.CurrentHealth;
        }

        return wounds;
    }

    [TestCase(false, 1, TestName = "whoever stays where he is")]
    [TestCase(true, 0, TestName = "nobody who runs at the thrower")]
    public void ThreeBombsInARowWound(bool runsAtHim, int wounds)
    {
        var thrower = ThrowAll(CreatureTemplateID.Enemy_Grenadier);
        Assert.That(WoundsWithin(2.5f, thrower, runsAtHim), Is.EqualTo(wounds));
        Assert.That(Flying, Is.Zero);
    }

    /// <summary>Also after he is gone; and whoever uses them next has none of their ways.</summary>
    [Test]
    public void NothingIsLeftOfBombsThatWereThrownAtOnce()
    {
        var great = ThrowAll(CreatureTemplateID.Enemy_Grenadier);
        // Far more damage than he can bear, while his three bombs are still in the air.
        great.creatureStruct.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(100000), null, default);
        Run(seconds: 6f);
        Assert.That(Game.dungeonRoom.projectiles, Is.Empty);
        ground.Arm(hero, InventoryItemID.Weapon_Grenade, ElementID.Fire);
        hero.body!.requests.attackIsDown = true;
        Step();
        Run(seconds: 0.1f);
        // Single also demands that the hero has thrown exactly one. Its speed shows that it flies
        // off like any other bomb.
        Assert.That(Game.dungeonRoom.projectiles.Single().Velocity.Length(), Is.GreaterThan(1f));
    }

    [TestCase(false, TestName = "comes upon whoever stays there")]
    [TestCase(true, TestName = "and is left behind by whoever runs at the thrower")]
    public void AFanOfStunBombs(bool runsAtHim)
    {
        var thrower = ThrowAll(CreatureTemplateID.Enemy_Bandit);
        // Three bombs are thrown, but whoever stays is wounded only once by them.
        Assert.That(WoundsWithin(3f, thrower, runsAtHim), Is.EqualTo(runsAtHim ? 0 : 1));
        Assert.That(Flying, Is.Zero);
    }
}
