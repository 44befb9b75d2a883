namespace Cindervale.Tests;

public sealed class MeleeWeaponTests : GameTest
{
    private const float Frame = 1f / 60f;

    private TrainingGround ground = null!;
    private Creature hero = null!;

    private CreatureBody Body => hero.body!;
    private MeleeWeapon Blade => (MeleeWeapon)hero.CurrentWeapon!;
    private Vector2 TipOfBlade => Blade.hold.ToWorld(new Vector2(0f, Blade.row.length));
    private float HeightOfBlade => TipOfBlade.Y - Body.CenterPointPosition.Y;

    [SetUp]
    public void EnterRoom()
    {
        ground = new TrainingGround(
            "##########",
            "#........#",
            "#........#",
            "#..h..f..#",
            "##########");
        Camera.Main = Make("camera", new Vector2(10f, 3f), new Camera { Size = 8f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        Run(seconds: 0.5f);
    }

    private static void Attack(Creature creature) => creature.body!.requests.attackIsDown = creature.body.requests.attackIsDown_LEGIT = true;

    private Creature AddFoe(float distance)
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'), allowAI: false);
        foe.body!.Object.Position = Body.Object.Position + new Vector2(distance, 0f);
        Run(seconds: 0.2f);
        return foe;
    }

    /// <summary>Presses and waits until the blade comes down.</summary>
    private float SecondsToBlow(Creature creature)
    {
        var blade = (MeleeWeapon)creature.CurrentWeapon!;
        Attack(creature);
        int frames = 0;
        while (blade.meleeWeaponState != MeleeWeaponState.PauseBeforeReturningUp && frames++ < 60)
            Step();
        return (frames - 1) * Frame;
    }

    [Test]
    public void FoesDrawBackLongerThanHeroes()
    {
        Assert.That(SecondsToBlow(hero), Is.EqualTo(0.05f).Within(1.1f * Frame));
        Assert.That(SecondsToBlow(AddFoe(distance: 5f)), Is.EqualTo(0.0875f).Within(1.1f * Frame));
    }

    [TestCase(InventoryItemID.Weapon_Katana)]
    [TestCase(InventoryItemID.Weapon_Scythe)]
    [TestCase(InventoryItemID.Weapon_Flail)]
    [TestCase(InventoryItemID.Weapon_Bow)]
    [TestCase(InventoryItemID.Weapon_ElementalStaff)]
    [TestCase(InventoryItemID.Weapon_ElementalBall)]
    public void TheThirdHitOfAHerosRowIsTheHeavyOne(InventoryItemID weapon)
    {
        ground.Arm(hero, weapon, WeaponRow.Get(weapon)!.PlainElement);
        var foe = AddFoe(distance: 2f);
        var record = foe.creatureStruct;
        var (weights, place) = (new List<float>(), foe.body!.Object.Position);
        for (int frame = 0; frame < 240 && weights.Count < 3; frame++)
        {
            uint health = record.CurrentHealth = record.MaxHealth;
            foe.body.Object.Position = place;
            Attack(hero);
            Body.requests.attackIsHeld = true;
            Step();
            if (record.CurrentHealth < health)
                weights.Add(foe.lastBlow.weight);
        }

        Assert.That(weights.ConvertAll(static weight => weight > 1f), Is.EqualTo(new[] { false, false, true }), string.Join(", ", weights));
    }

    /// <summary>Weapons are used again, and foes know fewer blows with some of them.</summary>
    [Test]
    public void InOtherHandsARowMayBeShorterThanTheOneThatWasBegun()
    {
        ground.Arm(hero, InventoryItemID.Weapon_Katana, WeaponRow.Get(InventoryItemID.Weapon_Katana)!.PlainElement);
        AddFoe(distance: 2f);
        Engine.RunUntil(() =>
        {
            Attack(hero);
            return hero.CurrentWeapon!.BlowInRow == 2;
        });
        hero.creatureStruct.factionID = FactionID.Dark;
        Assert.DoesNotThrow(() => Step(30));
    }

    /// <summary>Over the shoulder, from beside the knee, from behind the head; after a pause from the beginning.</summary>
    [Test]
    public void BlowsThatFollowEachOtherDifferAndEachIsSeenInTheFrameOfItsKey()
    {
        var heights = new List<float>();
        foreach (float pause in (ReadOnlySpan<float>)[0.1f, 0.1f, 1f, 0f])
        {
            Attack(hero);
            var before = TipOfBlade;
            Step();
            Assert.That(Vector2.Distance(TipOfBlade, before), Is.GreaterThan(0.3f));
            Step(2);
            heights.Add(HeightOfBlade);
            Run(0.1f + pause);
        }

        Assert.That(heights.ConvertAll(static height => height > 0f), Is.EqualTo(new[] { true, false, true, true }), string.Join(", ", heights));
        Assert.That(heights[3], Is.EqualTo(heights[0]).Within(0.05f));
    }

    /// <summary>It falls to the floor where it meets nobody, and stays in whoever it meets until it is torn out. That of a foe has to be read, and does neither.</summary>
    [Test]
    public void AnAxeWeighsSomethingInTheHandsOfAHero()
    {
        var foe = AddFoe(distance: 5f);
        Attack(foe);
        Run(seconds: 0.4f);
        Assert.That(Engine.SoundsPlayed, Does.Contain("axe_swing").And.Not.Contain("axe_in_floor"));
        Attack(hero);
        Run(seconds: 1f);
        Assert.That(Engine.SoundsPlayed, Does.Contain("axe_in_floor"));

        foe.body!.Object.Position = Body.Object.Position + new Vector2(1.5f, 0f);
        SecondsToBlow(hero);
        float deepest = TipOfBlade.X;
        Step(2);
        Assert.That(TipOfBlade.X, Is.EqualTo(deepest).Within(0.15f), "in him");
        Step(4);
        Assert.That(TipOfBlade.X, Is.LessThan(deepest - 0.4f), "torn out");
    }

    /// <summary>So one sees that it was a hit, and with what. Foes have no such sign: theirs are known by the wound.</summary>
    [Test]
    public void WhoeverIsStruckByTheLastBlowOfARowStandsBeforeTheShapeOfTheWeaponForAMoment()
    {
        var foe = AddFoe(distance: 1.3f);
        var shapes = new List<Sprite>();
        Game.contacts.Object.GetAllBelow(shapes);
        for (int blow = 1; blow <= 3; blow++)
        {
            foe.body!.Object.Position = Body.Object.Position + new Vector2(1.3f, 0f);
            foe.creatureStruct.CurrentHealth = foe.creatureStruct.MaxHealth;
            SecondsToBlow(hero);
            Assert.That(shapes.Any(static shape => shape.Enabled), Is.EqualTo(blow == 3), "the others only show in whoever takes them");
            if (blow < 3)
                Run(seconds: 0.2f);
        }

        var (shape, thrown) = (shapes.First(static shape => shape.Enabled).WorldBounds, new Vector2(foe.body!.motion.WayNow, 0f));
        Assert.That(shape.Contains(foe.body.ColliderBounds.Min + thrown) && shape.Contains(foe.body.ColliderBounds.Max + thrown));
        Run(seconds: 0.2f);
        Assert.That(shapes.Any(static shape => shape.Enabled), Is.False);

        Run(seconds: 1f);
        foe.body.Object.Position = Body.Object.Position + new Vector2(1.3f, 0f);
        foe.body.FacePositionXImmediately(Body.CenterPointPosition.X);
        SecondsToBlow(foe);
        Assert.That(hero.IsHurtAndAlive);
        Assert.That(shapes.Any(static shape => shape.Enabled), Is.False);
    }

    /// <summary>It would hide his face, or hang in the air while he is bent away from it.</summary>
    [Test]
    public void TheShapeBesideOneOfTheGreatTouchesHimAsLongAsItIsSeen()
    {
        var great = StrikeGreatWithScythe();
        var shapes = new List<Sprite>();
        Game.contacts.Object.GetAllBelow(shapes);
        Game.contacts.Show(great.CenterPointPosition, Vector2.UnitX, great.creature, isCritical: true);
        int seen = 0;
        for (Step(); shapes.Find(static shape => shape.Enabled) is { } shape; Step())
        {
            var face = great.Face!.Value;
            Assert.That((shape.WorldBounds.Overlaps(face), face.Contains(shape.Object.Position)), Is.EqualTo((true, false)), $"picture {seen++}");
        }

        Assert.That(seen, Is.GreaterThan(2));
    }

    /// <summary>Bent back, drawn in and flung away, he is too heavy for it.</summary>
    [Test]
    public void OneOfTheGreatNeverLeapsOutOfAPoseIntoWhichAScytheHasThrownHim()
    {
        var great = StrikeGreatWithScythe();
        Step(3);
        float farthest = 0f;
        for (int i = 0; i < 40; i++)
        {
            var before = great.Face!.Value.Centre;
            Step();
            farthest = MathF.Max(farthest, Vector2.Distance(before, great.Face!.Value.Centre));
        }

        Assert.That(farthest, Is.LessThan(1f), "units in one picture");
    }

    private CreatureBody StrikeGreatWithScythe()
    {
        ground.Arm(hero, InventoryItemID.Weapon_Scythe, ElementID.Physical);
        var great = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'), allowAI: false, isElite: true).body!;
        great.Object.Position = Body.Object.Position + new Vector2(1.5f, 0f);
        Run(seconds: 0.5f);
        Attack(hero);
        Engine.RunUntil(() => great.creature.IsHurtAndAlive, 1f);
        return great;
    }

    /// <summary>Else it would strike the floor as soon as somebody takes it into his hand again.</summary>
    [Test]
    public void AnAxeThatIsPutAwayInTheMiddleOfABlowForgetsIt()
    {
        SecondsToBlow(hero);
        ground.Arm(hero, InventoryItemID.Weapon_Katana, ElementID.Physical);
        Run(seconds: 1f);
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        Run(seconds: 1f);
        Assert.That(Engine.SoundsPlayed, Does.Contain("axe_swing").And.Not.Contain("axe_in_floor"));
    }

    [TestCase(InventoryItemID.Weapon_Axe)]
    [TestCase(InventoryItemID.Weapon_Katana)]
    public void TheLightOfABladeEndsAtAWall(InventoryItemID weapon)
    {
        ground.Arm(hero, weapon, ElementID.Physical);
        Assert.That(FramesOfLight(), Is.GreaterThan(3), "in the open");
        Body.Object.Position = new Vector2(16.4f, Body.Object.Position.Y);
        Run(seconds: 1f);
        Assert.That(FramesOfLight(), Is.Zero, "before a wall");

        int FramesOfLight()
        {
            int frames = 0;
            Attack(hero);
            for (int i = 0; i < 60; i++)
            {
                Step();
                frames += Blade.swoosh.IsShown ? 1 : 0;
            }

            return frames;
        }
    }

    /// <summary>Its chain is longer than the room is high.</summary>
    [Test]
    public void TheBallOfAFlailIsNeverSeenInTheRock()
    {
        ground.Arm(hero, InventoryItemID.Weapon_Flail, ElementID.Physical);
        var flail = (Flail)hero.CurrentWeapon!;
        int inRock = 0;
        for (int frames = 0; frames < 150; frames++)
        {
            hero.body!.requests.attackIsHeld = hero.body.requests.attackIsDown = true;
            Step();
            inRock += Game.Global.IsInRoom(flail.ball.Position) ? 0 : 1;
            Assert.That(Game.Global.IsInRoom(flail.look.Object.Position), $"frame {frames}");
        }

        Assert.That(inRock, Is.GreaterThan(10), "though it circles there");
    }

    /// <summary>Whose chain is long enough for that.</summary>
    [Test]
    public void TheBallOfAFlailStrikesNobodyThroughTheFloor()
    {
        ground = new TrainingGround("#####", "#...#", "#.h.#", "#####", "#.f.#", "#####");
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        ground.Arm(hero, InventoryItemID.Weapon_Flail, ElementID.Physical);
        var below = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'), allowAI: false);
        float nearest = float.PositiveInfinity;
        for (int frames = 0; frames < 240; frames++)
        {
            hero.body!.requests.attackIsHeld = hero.body.requests.attackIsDown = true;
            Step();
            nearest = MathF.Min(nearest, Vector2.Distance(((Flail)hero.CurrentWeapon!).ball.Position, below.body!.CenterPointPosition));
        }

        Assert.That(nearest, Is.LessThan(0.5f), "it would get there");
        Assert.That(below.creatureStruct.CurrentHealth, Is.EqualTo(below.creatureStruct.MaxHealth));
    }

    /// <summary>Its owner's arm is still drawn back when somebody stands near.</summary>
    [TestCase(0.9f)]
    [TestCase(1.5f)]
    [TestCase(3f)]
    public void TheBallOfAFlailIsSeenAtWhomItStrikes(float distance)
    {
        ground.Arm(hero, InventoryItemID.Weapon_Flail, ElementID.Physical);
        var flail = (Flail)hero.CurrentWeapon!;
        var foe = AddFoe(distance);
        var record = foe.creatureStruct;
        for (int frames = 0; record.CurrentHealth == record.MaxHealth; frames++)
        {
            Assert.That(frames, Is.LessThan(120));
            hero.body!.requests.attackIsHeld = hero.body.requests.attackIsDown = true;
            Step();
        }

        Assert.That(foe.body!.ColliderBounds.IsWithin(flail.ballCollider.Radius, flail.look.Object.Position));
        Run(seconds: 0.25f);
        if (!Game.Global.IsInRoom(flail.ball.Position)) // far out, its way leads through the floor
        {
            Engine.RunUntil(() => Game.Global.IsInRoom(flail.ball.Position));
            Run(seconds: 0.1f);
        }

        Assert.That(Vector2.Distance(flail.look.Object.Position, flail.ball.Position), Is.LessThan(0.01f), "it goes on from there");
    }

    /// <summary>Also when it has just leapt out from under an edge, or while its owner turns head over heels.</summary>
    [Test]
    public void TheBallOfAFlailStrikesNobodyWhereItIsNotSeen()
    {
        ground = new TrainingGround("#######", "#.....#", "#..f..#", "####..#", "#...h.#", "#######");
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        ground.Arm(hero, InventoryItemID.Weapon_Flail, ElementID.Physical);
        var flail = (Flail)hero.CurrentWeapon!;
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'), allowAI: false);
        foe.body!.thisRigidbody.Kind = BodyKind.Static;
        var record = foe.creatureStruct;
        int hits = 0;
        for (int frames = 0; frames < 1200; frames++)
        {
            hero.body!.requests.attackIsHeld = hero.body.requests.attackIsDown = true;
            hero.body.requests.jump = frames % 60 is 0 or 15;
            Step();
            if (record.CurrentHealth == record.MaxHealth)
                continue;
            record.CurrentHealth = record.MaxHealth;
            hits++;
            Assert.That(foe.body.ColliderBounds.IsWithin(flail.ballCollider.Radius, flail.look.Object.Position), $"frame {frames}");
        }

        Assert.That(hits, Is.GreaterThan(3));
    }

    [Test]
    public void AHeroSeesFromWhereHeIsStruckThoughHeStandsBeforeAllMarks()
    {
        var foe = AddFoe(distance: 1.5f);
        Attack(foe);
        Engine.RunUntil(() => hero.IsHurtAndAlive, withinSeconds: 1f);
        var star = Game.particles["wayPast"];
        Assert.That((star.Count, star.SortingLayer.Index > SortingLayers.Heroes.Index), Is.EqualTo((1, true)));
    }

    [Test]
    public void TheSecondBlowEndsHigherAlsoWhereSomebodyStandsBelow()
    {
        var foe = AddFoe(distance: 1.5f);
        var above = foe.body!.Object.Position + new Vector2(-0.4f, 1.3f);
        var heights = new List<float>();
        for (int i = 0; i < 2; i++)
        {
            (Body.Object.Position, Body.thisRigidbody.Velocity) = (above, default);
            uint before = foe.creatureStruct.CurrentHealth;
            SecondsToBlow(hero);
            Step();
            Assert.That(foe.creatureStruct.CurrentHealth, Is.LessThan(before));
            heights.Add(HeightOfBlade);
            Run(seconds: 0.1f);
        }

        Assert.That(heights[1], Is.GreaterThan(heights[0] + 0.4f));
    }

    [TestCase(false, 0f, true, TestName = "Whoever runs into a hero's blade that comes down is struck once")]
    [TestCase(false, 0.1f, false, TestName = "but not once it has come down")]
    [TestCase(true, 0f, true, TestName = "nor does a foe's blade pass through a hero")]
    public void RunningIntoBlades(bool isOfFoe, float tooLate, bool isStruck)
    {
        var foe = AddFoe(distance: 2.6f);
        var (striker, other) = isOfFoe ? (foe, hero) : (hero, foe);
        other.body!.thisRigidbody.Kind = BodyKind.Static;
        var (from, record) = (striker.body!, other.creatureStruct);
        from.FacePositionXImmediately(other.body.Object.Position.X);
        SecondsToBlow(striker);
        Run(tooLate);
        Assert.That(record.CurrentHealth, Is.EqualTo(record.MaxHealth));

        other.body.Object.Position = from.Object.Position + new Vector2(isOfFoe ? -1.4f : 1.6f, 0f);
        Step(2);
        uint after = record.CurrentHealth;
        Run(seconds: 0.2f);
        Assert.That((after < record.MaxHealth, record.CurrentHealth), Is.EqualTo((isStruck, after)));
    }

    [TestCase(2f), TestCase(7f)]
    public void TheArcOfAScytheIsSeenAsItStrikesHoweverFarAFoeLeapsWithIt(float distance)
    {
        var foe = AddFoe(distance);
        ground.Arm(foe, InventoryItemID.Weapon_Scythe, ElementID.Physical);
        foe.body!.FacePositionXImmediately(Body.Object.Position.X);
        Attack(foe);
        Engine.RunUntil(() => foe.CurrentWeapon is ScytheWeapon { swoosh.IsShown: true }, 1f);
        Step(2);
        Assert.That(hero.IsHurtAndAlive);
    }

    [Test]
    public void WhereABlowLandsTheEyeStopsAndTheNextKeyGoesOn()
    {
        AddFoe(distance: 1.5f);
        float Figure() => Body.Object.Position.Y + Body.glider.Way.Y;
        Body.thisRigidbody.Velocity = new Vector2(0f, 5f);
        SecondsToBlow(hero);
        var (body, figure) = (Body.Object.Position.Y, Figure());
        Step();
        Assert.That((Body.Object.Position.Y > body, Figure()), Is.EqualTo((true, figure)));
        Body.pendingMovementDirection = Direction.West;
        Step();
        Assert.That(Figure(), Is.GreaterThan(figure));
    }

    // The wall stands at 17 units, and he is a unit wide.
    [TestCase(12f, 1.62f, 0.25f, TestName = "whoever is struck is seen to give way, comes back, and has lost a step")]
    [TestCase(16.4f, 0.05f, 0f, TestName = "but never into a wall")]
    public void Recoil(float x, float way, float ground)
    {
        var foe = AddFoe(distance: 5f);
        foe.body!.Object.Position = foe.body.Object.Position with { X = x };
        Body.Object.Position = foe.body.Object.Position - new Vector2(1.5f, 0f);
        Run(seconds: 0.2f);
        float Seen() => foe.body.puppet!.Body.Position.X - foe.body.puppet.Object.Position.X;
        float stood = foe.body.Object.Position.X, farthest = 0f;
        Game.seedFactory_generic.InitSeedFactory(1); // a critical blow throws farther
        SecondsToBlow(hero);
        for (int i = 0; i < 12; i++)
        {
            Step();
            farthest = MathF.Max(farthest, Seen());
        }

        Assert.That(farthest, Is.EqualTo(way).Within(0.08f));
        Run(seconds: 0.3f);
        Assert.That(foe.body.Object.Position.X, Is.EqualTo(stood + ground).Within(0.1f));
        Assert.That(Seen(), Is.EqualTo(0f).Within(0.02f));
    }

    // Likewise.
    [TestCase(12f, 2.6f, TestName = "whoever strikes doesn't hide whom he strikes")]
    [TestCase(16.4f, 2f, TestName = "nor does that put anybody into a wall")]
    public void SeenClearOfStriker(float x, float clear)
    {
        var foe = AddFoe(distance: 5f).body!;
        foe.Object.Position = foe.Object.Position with { X = x };
        Body.Object.Position = foe.Object.Position - new Vector2(1.5f, 0f);
        Run(seconds: 0.2f);
        SecondsToBlow(hero);
        Assert.That(foe.Object.Position.X + foe.glider.Way.X - Body.Object.Position.X - Body.glider.Way.X, Is.EqualTo(clear).Within(0.1f));
        Run(seconds: 0.5f);
        Assert.That(foe.glider.Way.X, Is.Zero.Within(0.02f));
    }

    /// <summary>He is pressed against it, and yet no blow makes a line of him.</summary>
    [Test]
    public void WhoeverIsStruckBeforeAWallIsStillSeen()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'), allowAI: false, isElite: true).body!;
        foe.Object.Position = foe.Object.Position with { X = 16.4f };
        Body.Object.Position = foe.Object.Position - new Vector2(1.5f, 0f);
        float narrowest = 1f;
        for (int frame = 0; frame < 150; frame++)
        {
            if (frame % 15 == 0)
                Attack(hero);
            Step();
            narrowest = MathF.Min(narrowest, foe.puppet!.Body.LocalScale.X);
        }

        Assert.That(narrowest, Is.InRange(0.45f, 0.9f));
    }

    /// <summary>It goes after a foe whom the blow before has thrown back, further than his arm is long.</summary>
    [Test]
    public void NoAxeLeavesTheHandOfItsHeroWhileItIsInSomebody()
    {
        var foe = AddFoe(distance: 1.5f);
        var arm = Body.puppet![PuppetPart.Arm]!;
        var hand = arm.Get<Sprite>()!.Picture!.Socket("at-hand")!.Value / 100f;
        float farthest = 0f;
        for (int frame = 0; frame < 24; frame++)
        {
            foe.creatureStruct.CurrentHealth = foe.creatureStruct.MaxHealth;
            Attack(hero);
            Step();
            var grip = Blade.Grip.Position;
            if (grip.X > arm.Position.X + 0.3f)
                farthest = MathF.Max(farthest, Vector2.Distance(grip, arm.ToWorld(hand)));
        }

        Assert.That(farthest, Is.InRange(0.01f, 0.2f));
    }

    [Test]
    public void APressDuringTheReturnBringsExactlyOneMoreBlow()
    {
        SecondsToBlow(hero);
        Attack(hero);
        int blows = 0;
        var last = Blade.meleeWeaponState;
        for (int i = 0; i < 60; i++)
        {
            Step();
            if (Blade.meleeWeaponState == MeleeWeaponState.PauseBeforeReturningUp && last != MeleeWeaponState.PauseBeforeReturningUp)
                blows++;
            last = Blade.meleeWeaponState;
        }

        Assert.That((blows, last), Is.EqualTo((1, MeleeWeaponState.Up)));
    }

    // From the middle of the hero to the middle of the other; both are about a unit wide.
    [TestCase(1.1f, false, true, TestName = "an axe strikes who stands before its owner")]
    [TestCase(1.9f, false, true, TestName = "an axe strikes whom its arc of light touches")]
    [TestCase(3f, false, false, TestName = "an axe does not reach three units")]
    [TestCase(-1.1f, false, false, TestName = "an axe does not strike backwards")]
    [TestCase(1.1f, true, false, TestName = "heroes do not strike each other")]
    public void Reach(float distance, bool isFriend, bool isHurt)
    {
        var other = isFriend ? ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('f')) : AddFoe(distance);
        other.body!.Object.Position = Body.Object.Position + new Vector2(distance, 0f);
        Run(seconds: 0.1f);
        uint before = other.creatureStruct.CurrentHealth;
        SecondsToBlow(hero);
        Step();
        Assert.That(other.creatureStruct.CurrentHealth < before, Is.EqualTo(isHurt));
    }

    [TestCase(InventoryItemID.Weapon_Axe)]
    [TestCase(InventoryItemID.Weapon_Bow)]
    public void WhoeverTurnsAndStrikesAtOnceStrikesWhereHeTurns(InventoryItemID weapon)
    {
        ground.Arm(hero, weapon, ElementID.Physical);
        var foe = AddFoe(distance: -1.3f);
        uint before = foe.creatureStruct.CurrentHealth;
        Body.pendingMovementDirection = Direction.West;
        Attack(hero);
        Step();
        Body.pendingMovementDirection = Direction.None;
        Run(seconds: 0.15f);
        Assert.That(foe.creatureStruct.CurrentHealth, Is.LessThan(before));
    }

    [TestCase(InventoryItemID.Weapon_Axe)]
    [TestCase(InventoryItemID.Weapon_Bow)]
    public void ABlowInTheMiddleOfASomersaultLandsInFront(InventoryItemID weapon)
    {
        ground.Arm(hero, weapon, ElementID.Physical);
        var foe = AddFoe(distance: 1.3f);
        foe.body!.thisRigidbody.Kind = BodyKind.Static;
        for (int wait = 1; wait < 16; wait += 3)
        {
            Run(seconds: 1f);
            foe.creatureStruct.CurrentHealth = foe.creatureStruct.MaxHealth;
            Body.requests.jump = true;
            Step(wait);
            foe.body.Object.Position = Body.Object.Position + new Vector2(1.3f, 0.3f);
            Attack(hero);
            Run(seconds: 0.15f);
            Assert.That(foe.creatureStruct.CurrentHealth, Is.LessThan(foe.creatureStruct.MaxHealth), $"after {wait} frames");
        }
    }

    // Rooms are full of shafts, one cell wide.
    [TestCase(0f, 1.65f, TestName = "an axe strikes who stands on its owner's head")]
    [TestCase(0f, -1.65f, TestName = "an axe strikes who is stood upon")]
    public void ReachUpAndDown(float x, float y)
    {
        var foe = AddFoe(distance: 5f);
        hero.body!.thisRigidbody.Kind = foe.body!.thisRigidbody.Kind = BodyKind.Static;
        Body.Object.Position += new Vector2(0f, 2f);
        foe.body.Object.Position = Body.Object.Position + new Vector2(x, y);
        Run(seconds: 0.1f);
        uint before = foe.creatureStruct.CurrentHealth;
        SecondsToBlow(hero);
        Step();
        Assert.That(foe.creatureStruct.CurrentHealth, Is.LessThan(before));
    }

    [Test]
    public void ARaisedShieldStopsTheBlowAndThrowsBothBack()
    {
        var foe = AddFoe(distance: 1.1f);
        ProjectileTests.RaiseShield(ground, foe);
        uint before = foe.creatureStruct.CurrentHealth;
        SecondsToBlow(hero);
        Assert.That(foe.creatureStruct.CurrentHealth, Is.EqualTo(before));
        Assert.That(Body.thisRigidbody.Velocity.X, Is.Negative);
    }

    // Close by, a ball needs a while to leave his place, and a leap goes on.
    [TestCase(InventoryItemID.Weapon_Flail)]
    [TestCase(InventoryItemID.Weapon_Scythe)]
    [TestCase(InventoryItemID.Weapon_Axe)]
    public void WhatAShieldHasStoppedIsOverButTheNextBlowIsNot(InventoryItemID weapon)
    {
        var foe = AddFoe(distance: 1.6f);
        ground.Arm(foe, weapon, ElementID.Physical);
        ProjectileTests.RaiseShield(ground, hero);
        var record = hero.creatureStruct;
        uint Blocked() => record.Journal.GetPage(Game.currentGameStruct.CurrentRoomNumber).incomingHitsBlocked;
        Attack(foe);
        Engine.RunUntil(() => Blocked() > 0);
        hero.CurrentShield!.Lower();
        Run(seconds: 0.4f);
        Assert.That(record.CurrentHealth, Is.EqualTo(record.MaxHealth));
        Engine.RunUntil(() => !foe.CurrentWeapon!.IsBusySwinging);
        foe.body!.Object.Position = Body.Object.Position + new Vector2(1.6f, 0f); // it has stepped back
        Attack(foe);
        Engine.RunUntil(() => hero.IsHurtAndAlive, withinSeconds: 1.5f);
    }

    /// <summary>The machine that leads him shows another part of the room.</summary>
    [Test]
    public void TheBallOfAFoeFindsAHeroWhomOnlyAFriendSees()
    {
        var foe = AddFoe(distance: 1.6f);
        ground.Arm(foe, InventoryItemID.Weapon_Flail, ElementID.Physical);
        Device.Global.isOnline = true;
        Camera.Main!.Object.Position += new Vector2(100f, 0f);
        Step();
        Attack(foe);
        Engine.RunUntil(() => hero.lastHit.itemID == InventoryItemID.Weapon_Flail, withinSeconds: 3f);
    }

    /// <summary>Whoever comes down on somebody's head strikes him, also if he stands a little behind his feet.</summary>
    [TestCase(InventoryItemID.Weapon_Axe, -0.3f)]
    [TestCase(InventoryItemID.Weapon_Scythe, -0.6f)]
    public void ABlowFromAboveStrikesWhoeverIsAtTheFeet(InventoryItemID weapon, float beside)
    {
        ground.Arm(hero, weapon, ElementID.Physical);
        Body.FacePositionXImmediately(100f);
        var foe = AddFoe(distance: 0f);
        foe.body!.thisRigidbody.Kind = Body.thisRigidbody.Kind = BodyKind.Static;
        Body.Object.Position = foe.body.Object.Position + new Vector2(-beside, 2f);
        Attack(hero);
        Run(seconds: 0.5f);
        Assert.That(foe.creatureStruct.CurrentHealth, Is.LessThan(foe.creatureStruct.MaxHealth));
    }

    /// <summary>One sees that he has struck at the wrong side.</summary>
    [Test]
    public void ABlowEndsOnTheFloorBeforeAFoeWhoseVictimHasGotBehindHim()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'), isElite: true);
        ground.Arm(foe, InventoryItemID.Weapon_Axe, ElementID.Physical);
        var (body, blade) = (foe.body!, (MeleeWeapon)foe.CurrentWeapon!);
        Engine.RunUntil(() => blade.meleeWeaponState == MeleeWeaponState.PauseBeforeSwingingDown, withinSeconds: 10f);
        float behind = body.IsFacingWest ? 1.3f : -1.3f;
        Body.Object.Position = body.Object.Position.PlusX(behind);
        Engine.RunUntil(() => blade.meleeWeaponState == MeleeWeaponState.PauseBeforeReturningUp);
        Step(3);
        var tip = blade.hold.ToWorld(new Vector2(0f, blade.row.length)) - body.CenterPointPosition;
        Assert.That((tip.X * behind < 0f, tip.Y < 0.3f), Is.EqualTo((true, true)), $"{tip}");
    }

    /// <summary>However close both stand.</summary>
    [TestCase(0.9f)]
    [TestCase(1.3f)]
    public void ABladeRestsOutsideOfTheShieldThatHasStoppedIt(float distance)
    {
        var foe = AddFoe(distance);
        ProjectileTests.RaiseShield(ground, foe);
        SecondsToBlow(hero);
        Assert.That(TipOfBlade.X, Is.LessThan(foe.CurrentShield!.Object.Position.X));
    }

    /// <summary>He has an axe, and looks at the hero.</summary>
    private Creature AddGreatOne(float distance)
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'), allowAI: false, isElite: true);
        ground.Arm(foe, InventoryItemID.Weapon_Axe, ElementID.Physical);
        Run(seconds: 0.2f);
        Body.Object.Position = foe.body!.Object.Position.PlusX(-distance);
        foe.body.FacePositionXImmediately(Body.Object.Position.X);
        return foe;
    }

    [Test]
    public void TheArcOfOneOfTheGreatEndsAtTheShieldThatStopsHim()
    {
        var foe = AddGreatOne(distance: 1f);
        ProjectileTests.RaiseShield(ground, hero);
        SecondsToBlow(foe);
        float edge = ((MeleeWeapon)foe.CurrentWeapon!).swoosh.Object.ToWorld(new Vector2(2.3f, 0f)).X; // of its picture
        Assert.That(edge - hero.CurrentShield!.Object.Position.X, Is.InRange(0f, 0.6f));
    }

    [Test]
    public void OneOfTheGreatStrikesWhomHisLargeBladeIsSeenToReach()
    {
        var foe = AddGreatOne(distance: 2.25f);
        SecondsToBlow(foe);
        Assert.That(hero.IsHurtAndAlive);
    }

    [Test]
    public void AFoesBladeEndsBeforeWhomItSpares()
    {
        var foe = AddFoe(distance: 1.3f);
        foe.body!.FacePositionXImmediately(Body.Object.Position.X);
        hero.Spare(2f);
        SecondsToBlow(foe);
        var blade = (MeleeWeapon)foe.CurrentWeapon!;
        for (int frame = 0; frame < 5; frame++, Step())
            Assert.That(blade.hold.ToWorld(new Vector2(0f, blade.row.length)).X, Is.GreaterThan(Body.ColliderBounds.Max.X));
    }

    [Test]
    public void AKatanaTakesItsHeroToMarkedFoes()
    {
        ground.Arm(hero, InventoryItemID.Weapon_Katana, ElementID.Physical);
        var foe = AddFoe(distance: 4f);
        SecondsToBlow(hero);
        Assert.That(MathF.Abs(Body.Object.Position.X - foe.body!.Object.Position.X), Is.EqualTo(1.1f).Within(0.15f));
        Assert.That(Body.IsFacingX(foe.body.Object.Position.X));
    }

    /// <summary>It takes him to the other side each time, and each blow bends the large head down.</summary>
    [Test]
    public void WhoeverCutsAtAnEliteIsSeenBesideIt()
    {
        ground.Arm(hero, InventoryItemID.Weapon_Katana, ElementID.Physical);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'), isElite: true).body!;
        int hidden = 0;
        for (int frame = 0; frame < 240; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            if (frame % 20 == 0)
                Attack(hero);
            Step();
            hidden += MathF.Abs(foe.headRenderer!.WorldBounds.Centre.X - Body.headRenderer!.WorldBounds.Centre.X) < 0.7f ? 1 : 0;
        }

        Assert.That(hidden, Is.LessThan(20), "frames");
    }

    [Test]
    public void AKatanaTakesItsHeroToTheFoeWhoseMarkStandsOut()
    {
        ground.Arm(hero, InventoryItemID.Weapon_Katana, ElementID.Physical);
        Creature[] foes = [AddFoe(distance: 4f), AddFoe(distance: -4f)];
        var start = Body.Object.Position;
        foreach (var announced in foes)
        {
            Body.Object.Position = start;
            Engine.RunUntil(() => hero.CurrentWeapon!.hunterMarkAoeModule!.nextTarget != null);
            hero.CurrentWeapon!.hunterMarkAoeModule!.nextTarget = announced;
            SecondsToBlow(hero);
            Assert.That(MathF.Abs(Body.Object.Position.X - announced.body!.Object.Position.X), Is.EqualTo(1.1f).Within(0.15f));
            Run(seconds: 1f);
        }
    }

    [Test]
    public void AKatanaTakesItsHeroWhereHeWalks()
    {
        ground.Arm(hero, InventoryItemID.Weapon_Katana, ElementID.Physical);
        Creature[] foes = [AddFoe(distance: 3f), AddFoe(distance: -3f), AddFoe(distance: 4f)];
        var start = Body.Object.Position;
        foreach (var way in (ReadOnlySpan<Direction>)[Direction.West, Direction.East, Direction.West, Direction.East])
        {
            Body.Object.Position = start;
            Body.pendingMovementDirection = way;
            Step();
            Assert.That(hero.CurrentWeapon!.hunterMarkAoeModule!.nextTarget == foes[1], Is.EqualTo(way == Direction.West));
        }
    }

    [Test]
    public void AKatanaTakesNobodyToWhoeverMayBurstIfThereIsAnother()
    {
        ground.Arm(hero, InventoryItemID.Weapon_Katana, ElementID.Physical);
        var bloat = ground.AddCreature(CreatureTemplateID.Enemy_Bloat, ground.CellOf('f') - Vector2.UnitX, allowAI: false);
        var marks = hero.CurrentWeapon!.hunterMarkAoeModule!;
        Engine.RunUntil(() => marks.nextTarget == bloat);
        bloat.creatureStruct.CurrentHealth = 1;
        Run(seconds: 0.5f);
        Assert.That(marks.nextTarget, Is.EqualTo(bloat), "nobody else is there");
        var other = AddFoe(distance: -2f);
        for (int choice = 0; choice < 20; choice++)
        {
            marks.nextTarget = null;
            Step();
            Assert.That(marks.nextTarget, Is.EqualTo(other));
        }
    }

    /// <summary>He comes down on the other side each time.</summary>
    [Test]
    public void AKatanaTakesNobodyIntoAWall()
    {
        ground.Arm(hero, InventoryItemID.Weapon_Katana, ElementID.Physical);
        var foe = AddFoe(distance: -4.4f);
        for (int blow = 0; blow < 2; blow++)
        {
            var start = Body.Object.Position = foe.body!.Object.Position.PlusX(4f);
            Body.FacePositionXImmediately(foe.body.Object.Position.X);
            Run(seconds: 1f);
            SecondsToBlow(hero);
            Assert.That(Vector2.Distance(start, Body.Object.Position), Is.GreaterThan(2f));
            Assert.That(Physics.InBox(Body.ColliderBounds.Enlarged(-0.2f), Layer.Block_Bitmask).Any, Is.False);
        }
    }

    [Test]
    public void AKatanaTakesItsHeroToTheSideThatIsNotOnFire()
    {
        ground.Arm(hero, InventoryItemID.Weapon_Katana, ElementID.Physical);
        var foe = AddFoe(distance: 4f);
        float spikes = MathF.Round(foe.body!.Object.Position.X / DungeonRoom.Scale + 0.6f);
        ground.Add(TrapStruct.New(DungeonRoomObjectID.Trap_Spikes, ground.CellOf('f') with { X = spikes }, TrapPositionID.Floor, Game.seedFactory_generic));
        foe.body.Object.Position = foe.body.Object.Position with { X = spikes * DungeonRoom.Scale - 1.1f };
        for (int blow = 0; blow < 2; blow++)
        {
            Body.Object.Position = foe.body.Object.Position.PlusX(-3f);
            Run(seconds: 1f);
            SecondsToBlow(hero);
            Assert.That(Body.Object.Position.X, Is.LessThan(foe.body.Object.Position.X));
        }
    }

    /// <summary>He would stand before that one, and nobody would see the blow come.</summary>
    [Test]
    public void AKatanaTakesItsHeroToTheSideWhereNobodyElseIsAboutToStrike()
    {
        ground.Arm(hero, InventoryItemID.Weapon_Katana, ElementID.Physical);
        var foe = AddFoe(distance: 3f);
        var other = AddFoe(distance: 4.2f);
        for (int blow = 0; blow < 2; blow++)
        {
            Body.Object.Position = foe.body!.Object.Position.PlusX(-3f);
            Run(seconds: 1f);
            other.body!.tell!.StartTell(CreatureTellProfile.Red);
            hero.CurrentWeapon!.hunterMarkAoeModule!.nextTarget = foe;
            SecondsToBlow(hero);
            Assert.That(Body.Object.Position.X, Is.LessThan(foe.body.Object.Position.X));
        }
    }

    [Test]
    public void AWeaponFromThePoolRemembersNobody()
    {
        var axe = hero.CurrentWeapon!;
        ground.Arm(hero, InventoryItemID.Weapon_Bow, ElementID.Physical);
        Assert.That((axe.creature, axe.itemStruct, axe.IsActive), Is.EqualTo(((Creature?)null, (InventoryItemStruct?)null, false)));
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Fire);
        Assert.That((hero.CurrentWeapon, axe.creature, axe.ElementID), Is.EqualTo((axe, hero, ElementID.Fire)));
    }
}
