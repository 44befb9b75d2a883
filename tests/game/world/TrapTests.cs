using static Cindervale.DungeonRoomObjectID;
using static Cindervale.TrapPositionID;

namespace Cindervale.Tests;

public sealed class TrapTests : GameTest
{
    private TrainingGround ground = null!;

    private Trap Build(DungeonRoomObjectID id, TrapPositionID position)
    {
        ground = new TrainingGround(
            "############",
            "#..........#",
            "#.h..e...t.#",
            "############");
        Camera.Main = Make("camera", new Vector2(11f, 4f), new Camera { Size = 10f }).Get<Camera>();
        var cell = ground.CellOf('t');
        var trap = id == Trap_Pinwheel
            ? TrapStruct.NewStructForPinwheel(cell, position, cell * DungeonRoom.Scale, (cell - 5f * Vector2.UnitX) * DungeonRoom.Scale, lerpDuration: 3f)
            : TrapStruct.New(id, cell, position, Game.seedFactory_generic);
        ground.Add(trap);
        trap.QueueAlterantsForRebuilding();
        return trap.trap!;
    }

    // h hero, e somebody between him and the muzzle in the eastern wall
    [TestCase(Trap_FireTrap, CreatureTemplateID.Null, true, TestName = "A muzzle shoots at a hero")]
    [TestCase(Trap_LightningTrap, CreatureTemplateID.Null, true, TestName = "So does lightning")]
    [TestCase(Trap_FireTrap, CreatureTemplateID.Enemy_TrainingDummy, false, TestName = "It spares those of the keep, and whoever stands behind them")]
    public void TrapsThatWatchALine(DungeonRoomObjectID id, CreatureTemplateID between, bool isHurt)
    {
        Build(id, EastBlock);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        if (between != CreatureTemplateID.Null)
            ground.AddCreature(between, ground.CellOf('e'), allowAI: false);
        Run(seconds: 4f);
        Assert.That(hero.creatureStruct.HasFullHealth, Is.EqualTo(!isHurt));
    }

    [Test]
    public void WhatATrapShootsSparesWhoeverHasJustStoodUp([Values(Trap_FireTrap, Trap_LightningTrap)] DungeonRoomObjectID id)
    {
        Build(id, EastBlock);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        for (int i = 0; i < 8; i++)
        {
            hero.trapDamageNullifier.NullifyAllTrapDamageForPostRevival();
            Run(seconds: 0.5f);
        }

        Assert.That(hero.creatureStruct.HasFullHealth);
    }

    [TestCase(true, ExpectedResult = true, TestName = "Who holds a key towards a muzzle is spared")]
    [TestCase(false, ExpectedResult = false, TestName = "Who holds it the other way is not")]
    public bool KeysAsShields(bool facesMuzzle)
    {
        Build(Trap_FireTrap, EastBlock);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        ground.Drop(GibID.Key_Yellow, hero.body!.CenterPointPosition);
        for (int i = 0; i < 60 && !hero.instantiatedTemporaryItem.Exists(); i++)
        {
            hero.body.requests.interact = true;
            Step();
        }

        Assert.That(hero.instantiatedTemporaryItem.Exists());
        hero.body.FacePositionXImmediately(facesMuzzle ? float.MaxValue : float.MinValue);
        Run(seconds: 4f);
        return hero.creatureStruct.HasFullHealth;
    }

    /// <summary>Or a hero who looks his way would take the wound for his own doing.</summary>
    [Test]
    public void AFoeIsSeenToBeThrownAwayFromATrap()
    {
        var trap = Build(Trap_Pinwheel, WestBlock);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), allowAI: false);
        Engine.RunUntil(() => foe.IsHurtAndAlive);
        float fromX = trap.containerToRotate.Position.X;
        Run(seconds: 0.1f);
        Assert.That(foe.body!.motion.WayToFigure(fromX).X * MathF.Sign(foe.body.Object.Position.X - fromX), Is.GreaterThan(0.1f));
    }

    [TestCase(Trap_Spikes, Floor)]
    [TestCase(Trap_ElementalSpinner_Fire, SpinnerTrap_Bottom)]
    public void WhoeverWasHurtIsSparedForAMoment(DungeonRoomObjectID id, TrapPositionID position)
    {
        Build(id, position);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('t'));
        Run(seconds: 0.1f);
        int hits = 0;
        uint health = hero.creatureStruct.CurrentHealth;
        for (float left = 6f; left > 0f; left -= 1f / 60f)
        {
            Step();
            hits += hero.creatureStruct.CurrentHealth < health ? 1 : 0;
            health = hero.creatureStruct.CurrentHealth;
        }

        Assert.That(hits, Is.InRange(1, 10));
    }

    [Test]
    public void WhoeverSeesStarsGetsToLeaveATrap([Values] bool leaves)
    {
        Build(Trap_Spikes, Floor);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('t'));
        CreatureState.AffectCreature(Database.creatureState_stunned, hero, duration: 1.5f);
        Run(seconds: 1.8f);
        Assert.That(hero.creatureStruct.HasFullHealth);
        if (leaves)
            hero.body!.Object.Position -= new Vector2(4f, 0f);
        Run(seconds: 1f);
        Assert.That(hero.creatureStruct.HasFullHealth, Is.EqualTo(leaves));
    }

    /// <summary>Such a passage may be the only way on, also where a rule throws everybody far: whoever jumps first, and walks on his way down, goes in unharmed.</summary>
    [Test]
    public void ALowPassageUnderSpikesCanBeTakenFromBelow()
    {
        ground = new TrainingGround(
            "########",
            "##.st..#",
            "#.h#####",
            "########");
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomModifierIDs.Add(RoomModifierID.ExtraKnockback);
        foreach (char sign in "st")
            ground.Add(TrapStruct.New(Trap_Spikes, ground.CellOf(sign), Ceiling, Game.seedFactory_generic));
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        Run(seconds: 0.5f);
        Engine.Devices.Hold(KeyCode.Space);
        Run(seconds: 0.2f);
        Engine.Devices.Release(KeyCode.Space);
        Run(seconds: 0.22f);
        Engine.Devices.Hold(KeyCode.D);
        Run(seconds: 2f);
        Assert.That(hero.body!.CenterPointPosition.X, Is.GreaterThan(9f), "he is through");
        Assert.That(hero.creatureStruct.HasFullHealth);
    }

    [Test]
    public void AMuzzleWaitsWhileAFoeBurns([Values(Trap_FireTrap, Trap_LightningTrap)] DungeonRoomObjectID id)
    {
        Build(id, EastBlock);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        for (int frame = 0; frame < 240; frame++)
        {
            hero.IsSoonest(NetID.zero, inSeconds: 0.3f);
            Engine.Step();
        }

        Assert.That(hero.creatureStruct.HasFullHealth);
        Run(seconds: 3f);
        Assert.That(hero.creatureStruct.HasFullHealth, Is.False);
    }

    [Test]
    public void NoFoeFallsInHisOwnRoomBeforeAHeroHasCome()
    {
        Build(Trap_Spikes, Floor);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('t'));
        Run(seconds: 1f);
        Assert.That(foe.creatureStruct.HasFullHealth);
    }

    [TestCase(Trap_ElementalSpinner_Fire, SpinnerTrap_Bottom, 4.1f)]
    [TestCase(Trap_FireTrap, Ceiling, 1.2f)]
    [TestCase(Trap_Spikes, Floor, 1.7f)]
    public void HeroesWhoMakeRoomForEachOtherKeepOutOfTraps(DungeonRoomObjectID id, TrapPositionID position, float distance)
    {
        var trap = Build(id, position);
        Creature[] heroes = [ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h')), ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'))];
        foreach (var hero in heroes)
            hero.body!.Object.Position = hero.body.Object.Position with { X = trap.Object.Position.X - distance };
        Run(seconds: 4f);
        Assert.That(heroes.Select(static hero => hero.creatureStruct.HasFullHealth), Is.All.True);
    }

    [TestCase(Trap_FireTrap, EastBlock, 0f)]
    [TestCase(Trap_LightningTrap, EastBlock, 0f)]
    [TestCase(Trap_Spikes, Floor, 2.9f)]
    [TestCase(Trap_ElementalSpinner_Fire, SpinnerTrap_Bottom, 2f)]
    [TestCase(Trap_Pinwheel, WestBlock, 2f)]
    public void EachTrapWarnsInTime(DungeonRoomObjectID id, TrapPositionID position, float distance)
    {
        var trap = Build(id, position);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        if (distance > 0f)
            hero.body!.Object.Position = hero.body.Object.Position with { X = trap.Object.Position.X - distance };
        hero.body!.pendingMovementDirection = id == Trap_Spikes ? Direction.East : Direction.None;
        if (trap is Trap_ElementalSpinner spinner)
            spinner.spinnerContainer.LocalAngle = 0f;
        float warned = 0f;
        Engine.RunUntil(() =>
        {
            warned += trap.Alarm > 0f ? Clock.Delta : 0f;
            return !hero.creatureStruct.HasFullHealth;
        });
        Assert.That(warned, Is.InRange(0.3f, 0.7f));
    }

    [Test]
    public void BallsThatSpareAHeroAreOutAndBurnAgainBeforeTheyHurt()
    {
        var trap = (Trap_ElementalSpinner)Build(Trap_ElementalSpinner_Fire, SpinnerTrap_Bottom);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        HoldInBallsUntilHurt();
        Run(seconds: 0.3f);
        Assert.That(trap.pictures.Select(static ball => ball.Flash.A), Is.All.GreaterThan(0.5f), "out");
        Assert.That(HoldInBallsUntilHurt(), Is.True, "all of them burn");

        bool HoldInBallsUntilHurt()
        {
            uint health = hero.creatureStruct.CurrentHealth;
            bool burn = false;
            Engine.RunUntil(() =>
            {
                if (hero.creatureStruct.CurrentHealth < health)
                    return true;
                burn = trap.pictures.All(static ball => ball.Flash.A == 0f);
                hero.body!.Object.Position = trap.balls[^2].Position;
                return false;
            });
            return burn;
        }
    }

    [Test]
    public void ASawThatSparesAHeroDoesNotBurn()
    {
        var trap = Build(Trap_Pinwheel, WestBlock);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('t'));
        float burns = 0f;
        Engine.RunUntil(() => !hero.creatureStruct.HasFullHealth);
        Run(seconds: 0.3f);
        for (int i = 0; i < 30; i++)
        {
            hero.body!.Object.Position = trap.containerToRotate.Position;
            Step();
            burns += trap.Alarm;
        }

        Assert.That(burns, Is.Zero);
    }

    /// <summary>There its line is so short that a hero in it reaches from wall to wall.</summary>
    [Test]
    public void AMuzzleInAShaftWarnsWhoeverLeapsUpThere()
    {
        ground = new TrainingGround("#####", "##.##", "##t##", "##h##", "#####");
        Camera.Main = Make("camera", new Vector2(4f, 5f), new Camera { Size = 10f }).Get<Camera>();
        var record = TrapStruct.New(Trap_LightningTrap, ground.CellOf('t'), EastBlock, Game.seedFactory_generic);
        ground.Add(record);
        record.QueueAlterantsForRebuilding();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        Run(seconds: 4f);
        hero.body!.requests.jump = true;
        float warned = 0f;
        Engine.RunUntil(() =>
        {
            warned += record.trap!.Alarm > 0f ? Clock.Delta : 0f;
            return !hero.creatureStruct.HasFullHealth;
        });
        Assert.That(warned, Is.GreaterThan(0.15f));
    }

    [Test]
    public void SpikesBurnAboveWhoeverCouldLeapIntoThem()
    {
        var trap = Build(Trap_Spikes, Ceiling);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('t'));
        Run(seconds: 0.3f);
        Assert.That((hero.creatureStruct.HasFullHealth, trap.Alarm > 0f), Is.EqualTo((true, true)));
    }

    [Test]
    public void SpikesCrossOneOfTheGreatOnlyBeforeTheyHurtAHero()
    {
        var trap = Build(Trap_Spikes, Ceiling);
        var place = ground.CellOf('t');
        var hero = ground.AddHero(CreatureBodyID.Catbeast, place - 2f * Vector2.UnitX);
        Run(seconds: 0.3f);
        Assert.That(trap.visibilitySprite.SortingLayer, Is.EqualTo(SortingLayers.Heroes), "before all things, beside a hero");

        ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, place, allowAI: false, isElite: true);
        Run(seconds: 0.3f);
        Assert.That(trap.visibilitySprite.SortingLayer, Is.EqualTo(SortingLayers.BehindFoes));

        hero.body!.Object.Position = trap.visibilitySprite.WorldBounds.Centre.PlusY(-2f);
        hero.body.thisRigidbody.Velocity = new Vector2(0f, 8f);
        Step(2);
        Assert.That(trap.visibilitySprite.SortingLayer, Is.EqualTo(SortingLayers.Heroes));
    }

    [Test]
    public void WhoeverSlidesOffAFoeComesDownBesideSpikes()
    {
        var trap = Build(Trap_Spikes, Floor);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('t') - Vector2.UnitX, allowAI: false);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        Step();
        hero.body!.Object.Position = foe.body!.Object.Position + new Vector2(0.1f, foe.body.ColliderBounds.Height + 0.1f);
        Engine.RunUntil(() => hero.body.IsGrounded);
        Assert.That((hero.creatureStruct.HasFullHealth, hero.body.Object.Position.X < trap.Object.Position.X), Is.EqualTo((true, true)));
    }

    [Test]
    public void ABladeGoesOnWhereItWas()
    {
        ground = new TrainingGround("#####", "#...#", "#####");
        var record = TrapStruct.NewStructForPinwheel(new Vector2(1f, 1f), WestBlock, new Vector2(2f, 2f), new Vector2(6f, 2f), lerpDuration: 2f);
        record.timer.SetNewDuration(2f);
        Run(seconds: 0.5f);
        var writer = new DataWriter();
        record.AddBytesToWriter(writer);
        var loaded = (TrapStruct)DungeonRoomObjectStruct.NewFromReader(new DataReader(writer.ToArray()));
        ground.Add(loaded);
        Run(seconds: 0.5f);
        Assert.That(loaded.trap!.containerToRotate.Position.X, Is.EqualTo(4f).Within(0.2f), "half of the way, half of the time");
    }

    [Test]
    public void TheOldestMarksFadeFirst()
    {
        int limit = 3;
        var faded = new List<string>();
        var marks = new OldestFadesFirst<string>(() => limit, faded.Add);
        foreach (string mark in (string[])["a", "b", "c", "b"])
            marks.OnBecameVisible(mark);
        marks.OnBecameInvisible("a");
        marks.OnBecameVisible("a");
        marks.OnBecameVisible("d");
        Assert.That(faded, Is.EqualTo(["b"]));
        limit = 1;
        marks.KeepLimit();
        Assert.That(faded, Is.EqualTo(["b", "c", "a"]));
    }
}
