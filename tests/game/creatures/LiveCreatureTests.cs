namespace Cindervale.Tests;

public sealed class LiveCreatureTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;

    private CreatureBody Body => hero.body!;

    [SetUp]
    public void EnterRoom()
    {
        ground = new TrainingGround(
            "####################",
            "#..................#",
            "#..................#",
            "#..................#",
            "#..................#",
            "#...h......f..#....#",
            "####################");
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        Run(seconds: 0.5f);
    }

    /// <summary>Holds a direction as a player would: asked for again before every frame.</summary>
    private void Walk(Direction direction, float seconds)
    {
        for (float left = seconds; left > 0.001f; left -= 1f / 60f)
        {
            Body.pendingMovementDirection = direction;
            Step();
        }

        Body.pendingMovementDirection = Direction.None;
    }

    private float HighestPointOfJump()
    {
        float floor = Body.Object.Position.Y, highest = floor;
        Body.SetJumpTrue();
        for (int i = 0; i < 90; i++)
        {
            Step();
            highest = MathF.Max(highest, Body.Object.Position.Y);
        }

        Assert.That(Body.IsGrounded, "comes down again");
        return highest - floor;
    }

    [Test]
    public void AJumpRisesJustOverABlockAndAnswersAtOnce()
    {
        float before = Body.Object.Position.Y;
        Body.SetJumpTrue();
        Step();
        Assert.That(Body.thisRigidbody.Velocity.Y, Is.GreaterThan(8f));
        Step();
        Assert.That(Body.Object.Position.Y, Is.GreaterThan(before + 0.1f));
        Run(seconds: 1.5f);
        Assert.That(HighestPointOfJump(), Is.EqualTo(2.25f).Within(0.12f));
    }

    [Test]
    public void AHeroWalksSteadilyAndStopsAtOnce()
    {
        float from = Body.Object.Position.X;
        Walk(Direction.East, seconds: 1f);
        Assert.That(Body.Object.Position.X - from, Is.EqualTo(4.12f).Within(0.1f));
        from = Body.Object.Position.X;
        Run(seconds: 0.5f);
        Assert.That(Body.Object.Position.X, Is.EqualTo(from).Within(0.08f));
    }

    [Test]
    public void AWallStopsAHeroWhoStillTurnsToIt()
    {
        Walk(Direction.West, seconds: 4f);
        Assert.That(Body.IsFacingWest);
        Assert.That(Body.ColliderBounds.Min.X, Is.EqualTo(1f).Within(0.15f), "he stands right before it");
        Walk(Direction.East, seconds: 0.3f);
        Assert.That(Body.ColliderBounds.Min.X, Is.GreaterThan(1.8f));
    }

    private static readonly object[][] whatStatesAllow =
    [
        // state, walks, jumps
        [CreatureStateID.Default, true, true],
        [CreatureStateID.Flinching, false, false],
        [CreatureStateID.Stunned, false, false],
        [CreatureStateID.DrinkingPotion, true, true],
        [CreatureStateID.LeapingTowardsTarget, false, true], // the scythe leaps
        [CreatureStateID.UsingWaypoint, false, false],
        [CreatureStateID.ForceMovementEast, true, false],
    ];

    [TestCaseSource(nameof(whatStatesAllow))]
    public void AStateSaysWhatACreatureMayDo(CreatureStateID id, bool walks, bool jumps)
    {
        CreatureState.AffectCreature(Database.GetCreatureStateByID(id)!, hero, duration: 5f);
        float from = Body.Object.Position.X;
        Walk(Direction.East, seconds: 0.25f);
        Assert.That(Body.Object.Position.X - from > 0.5f, Is.EqualTo(walks), "walks");
        Body.SetJumpTrue();
        Step(2);
        Assert.That(Body.thisRigidbody.Velocity.Y > 1f, Is.EqualTo(jumps), "jumps");
    }

    [Test]
    public void TwoStunsEndWithTheLaterOne()
    {
        var stunned = Database.creatureState_stunned;
        CreatureState.AffectCreature(stunned, hero, duration: 0.2f);
        CreatureState.AffectCreature(stunned, hero, duration: 0.6f);
        Run(seconds: 0.4f);
        Assert.That(hero.IsIncapacitated);
        Run(seconds: 0.4f);
        Assert.That((hero.IsIncapacitated, hero.StateStackCount, stunned.availableCopies.Count), Is.EqualTo((false, 1, 2)), "both wait for the next one");
    }

    [Test]
    public void AKnockedBackCreatureFliesAndComesToRest()
    {
        float from = Body.Object.Position.X;
        hero.Flinch(Creature.FlinchDuration_Default);
        Body.thisRigidbody.Velocity = new Vector2(4f, 3f);
        Run(seconds: 2f);
        Assert.That(Body.Object.Position.X - from, Is.InRange(1f, 3f));
        Assert.That(Body.thisRigidbody.Velocity.X, Is.Zero);
    }

    [Test]
    public void WhoHasAFriendLeftFallsOverAndStandsUpAgain()
    {
        ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h') + Vector2.UnitX);
        hero.creatureStruct!.CurrentHealth = 0;
        hero.SlayOrFallOver(default, forceZavivuExplosionNow: false);
        Walk(Direction.East, seconds: 0.5f);
        Assert.That((hero.Exists(), Body.Object.Angle), Is.EqualTo((true, -90f)));

        hero.StandUp(revivingPlayer: null);
        Run(seconds: 0.5f);
        Assert.That((hero.IsAlive, Body.Object.Angle, Body.IsGrounded), Is.EqualTo((true, 0f, true)));
    }

    [Test]
    public void TheSlainLeaveTheRoomAndTheRun()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'));
        var netID = foe.NetID;
        foe.creatureStruct!.CurrentHealth = 0;
        foe.SlayOrFallOver(default, forceZavivuExplosionNow: false);
        Assert.That(foe.Exists(), Is.False);
        Assert.That(Game.currentGameStruct.netIDDatabase.GetCreatureStruct(netID), Is.Null);
    }

    [Test]
    public void EveryBodyStandsAndCanBeWorn()
    {
        foreach (var profile in Database.creatureBodies)
        {
            Assert.That(hero.ApplyBody(profile.id, isMidGame: true, MethodCaller.Other), profile.ToString());
            Run(seconds: 0.3f);
            var (bounds, floor) = (Body.ColliderBounds, 2f * ground.CellOf('h').Y - 1f);
            Assert.That(Body.Object.Position.Y, Is.EqualTo(floor).Within(profile.IsFlyer ? 0.6f : 0.1f), $"{profile} stands on the floor");
            Assert.That(Body.eyePoint.Position.Y, Is.InRange(bounds.Centre.Y - 0.3f, bounds.Max.Y + 0.01f), $"{profile} has its eyes in its head");
            Assert.That(Body.IsFacingEast, $"{profile} still looks to the east");
        }
    }
}
