namespace Cindervale.Tests;

/// <summary>Whoever only looks on at a fight is seen to care for it.</summary>
public sealed class CaringTests : GameTest
{
    private readonly List<Creature> foes = [];

    private TrainingGround Begin(string floor)
    {
        string air = $"#{new string('.', floor.Length - 2)}#", rock = new('#', floor.Length);
        var ground = new TrainingGround([rock, air, air, air, floor, rock]);
        Camera.Main = Make("camera", new Vector2(floor.Length, 6f), new Camera { Size = 12f }).Get<Camera>();
        foes.Clear();
        foreach (var (sign, _) in ground.signs.FindAll(static entry => char.IsDigit(entry.Sign)))
            foes.Add(ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf(sign), faceWest: sign % 2 == 0));
        Step(3); // until the camera has seen them
        return ground;
    }

    private bool SomebodyIn(float seconds, Func<Creature, bool> does)
    {
        for (float left = seconds; left > 0f; left -= Clock.FrameDelta)
        {
            if (foes.Exists(foe => foe.Exists() && does(foe)))
                return true;
            Step();
        }

        return false;
    }

    [Test]
    public void WhenAHeroIsWoundedWhoeverWaitsLeapsForJoy()
    {
        var ground = Begin("#..1...h...2..4..6#");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        Assert.That(SomebodyIn(seconds: 15f, foe =>
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            return foe.body!.motion.Plays("cheers");
        }));
    }

    [Test]
    public void WhomABurstDoesNotThrowCowersAndLooksThere()
    {
        Begin("#..2......4......#");
        BodyMotion.ShowBurst(foes[0].body!.CenterPointPosition.PlusX(3f)); // behind his back
        Assert.That(SomebodyIn(seconds: 0.5f, foe => foe == foes[0] && foe.body!.motion.Plays("cowers")));
        Assert.That(SomebodyIn(seconds: 0.4f, foe => foe == foes[0] && foe.body!.IsFacingEast));
    }

    [Test]
    public void WhoeverLooksOnLivesThroughTheFightOfOneOfTheGreat()
    {
        var ground = Begin("#..1..3...h..e..#");
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var great = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), allowAI: false, isElite: true);
        Step(3);
        great.body!.motion.ShakeThoseWhoWait();
        Assert.That(SomebodyIn(seconds: 1f, static foe => foe.body!.motion.Plays("isShaken")));
        great.BecomeStunned(2f);
        Assert.That(SomebodyIn(seconds: 1f, static foe => foe.body!.motion.Plays("despairs")));
    }
}
