/*
 * Checks the great ball thrown by an elite fire spitter: the wound it deals, the small shots that
 * come of it, and its end when the thrower is slain. The set-up plays the fight until the ball has
 * a place to burst, so a test begins at the throw and reckons its time from there. Wounds and
 * shots are counted frame by frame, while a callback can hold or move the fighters before a step.
 */
namespace Cindervale.Tests;

public sealed class MotherOfBallsTests : GameTest
{
    private Creature hero = null!, foe = null!;

    private FireballWeapon Weapon => (FireballWeapon)foe.CurrentWeapon!;

    [SetUp]
    public void WaitUntilItIsThrown()
    {
        var ground = new TrainingGround(
            "########################", "#......................#", "#......................#", "#......................#", "#......................#", "#......................#",
            "#.........h.....b......#", "########################");
        Camera.Main = Make("camera", new Vector2(24f, 8f), new Camera { Size = 16f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        foe = ground.AddCreature(CreatureTemplateID.Enemy_FireSpitter, ground.CellOf('b'), isElite: true);
        Engine.RunUntil(() =>
        {
            // The foe acts on his own until the throw, so the hero is healed at each check to
            // outlast up to 40 s.
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            return Weapon.BurstsAt != null;
        }, 40f);
    }

    private static int CountShots() => Game.dungeonRoom.projectiles.Count(static shot => !shot.isBeingDestroyed);

    private int CountWounds(float seconds, Callback? each = null)
    {
        int wounds = 0;
        uint health = hero.creatureStruct.CurrentHealth;
        for (float left = seconds; left > 0f; left -= 1f / 60f)
        {
            each?.Invoke();
            Step();
            // Counts frames in which health fell: two hits in one frame are one wound, whatever
            // they cost.
            wounds += hero.creatureStruct.CurrentHealth < health ? 1 : 0;
            health = hero.creatureStruct.CurrentHealth;
        }

        return wounds;
    }

    [Test]
    public void WhoeverStaysInItsRingIsWoundedOnce()
    {
        var goal = Weapon.BurstsAt!.Value;
        hero.body!.Object.Position = hero.body.Object.Position with { X = goal.X + 0.6f };
        uint health = foe.creatureStruct.CurrentHealth;
        // The foe is held 2.5 units to the west of the burst before each step, and his own small
        // shots must not hurt him.
        Assert.That(CountWounds(MotherOfBalls.FliesFor + 0.8f, () => foe.body!.Object.Position = hero.body.Object.Position with { X = goal.X - 2.5f }), Is.EqualTo(1));
        Assert.That(foe.creatureStruct.CurrentHealth, Is.EqualTo(health), "he stands in their way");
    }

    [Test]
    public void WhoeverLeavesItAndLeapsOverTheSmallOnesIsNot()
    {
        var goal = Weapon.BurstsAt!.Value;
        // The sign points from the thrower to the goal, so the hero stands 3 units beyond it.
        float away = MathF.Sign(goal.X - foe.body!.CenterPointPosition.X);
        hero.body!.Object.Position = hero.body.Object.Position with { X = goal.X + 3f * away };
        int small = 0;
        Assert.That(CountWounds(MotherOfBalls.FliesFor + 0.8f, () =>
        {
            int flying = CountShots();
            // small is still zero only when shots are first seen, so he leaps once. After that it
            // keeps the highest count.
            if (small == 0 && flying > 0)
                hero.body.thisRigidbody.Velocity = new Vector2(0f, 9f);
            small = Math.Max(small, flying);
        }), Is.Zero);
        Assert.That(small, Is.EqualTo(5));
    }

    [Test]
    public void ItGoesOutWithWhoeverHasThrownIt()
    {
        foe.creatureStruct.CurrentHealth = 0;
        foe.SlayOrFallOver(hero.body!.CenterPointPosition, forceZavivuExplosionNow: false);
        Assert.That(CountWounds(MotherOfBalls.FliesFor + 0.5f), Is.Zero);
        Assert.That((CountShots(), Game.dungeonRoom.idleMothers.Count), Is.EqualTo((0, 1)));
    }
}
