namespace Cindervale.Tests;

public sealed class GameCameraTests : GameTest
{
    private static GameCamera Eye => Game.gameCamera;

    private static (Creature Near, Creature Far) TwoHeroes() => TwoHeroes(out _);

    private static (Creature Near, Creature Far) TwoHeroes(out TrainingGround ground, int cellsBetween = 20)
    {
        var (rock, air) = (new string('#', cellsBetween + 4), new string('.', cellsBetween));
        ground = new TrainingGround(rock, $"#.{air}.#", $"#a{air}b#", rock);
        var heroes = (ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('a')), ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('b')));
        Game.SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(warp: true);
        return heroes;
    }

    [Test]
    public void TwoPlayersStayInView()
    {
        var (near, far) = TwoHeroes();
        Run(seconds: 5f);
        Assert.That(near.body!.IsWithinScreenMargin(100f, checkCentre: false) && far.body!.IsWithinScreenMargin(100f, checkCentre: false));
        Assert.That(near.body.IsWithinScreenMargin(150f, checkCentre: false), Is.False, "it shows no more than they need");
        Assert.That(Eye.engineCamera.Size, Is.GreaterThan(GameCamera.DefaultSize));
    }

    /// <summary>Whatever burns or points at a hero counts as much while friends are far apart.</summary>
    [Test]
    public void FromFarAwayWarningsAreAsWideOnTheScreen()
    {
        var shot = new SceneObject("shot").Add(new Sprite { Picture = new Picture("point", Texture.White, Vector2.Zero) });
        Drawable[] warnings = [shot.Object.Add(new SpriteRim()), new SceneObject("line").Add(new LightLine { To = new Vector2(5f, 0f) })];
        float[] WidthsInPixels() => [.. warnings.Select(static warning =>
        {
            var batch = new QuadBatch();
            batch.Clear(Eye.engineCamera);
            warning.Draw(batch);
            var heights = batch.Vertices.ToArray().Select(static corner => corner.Place.Y).ToList();
            return (heights.Max() - heights.Min()) * Eye.engineCamera.PixelsPerUnit;
        })];

        var usual = WidthsInPixels();
        TwoHeroes();
        Run(seconds: 5f);
        Assert.That(Eye.engineCamera.Size, Is.GreaterThan(GameCamera.DefaultSize * 1.2f));
        Assert.That(WidthsInPixels(), Is.EqualTo(usual).Within(0.01f).And.All.GreaterThan(2f));
    }

    /// <summary>Who climbs wants to see where he jumps.</summary>
    [Test]
    public void ThereIsRoomAboveWhoeverIsHigherUp()
    {
        var ground = new TrainingGround(
            "#####",
            "#...#",
            "#.a.#",
            "#.#.#",
            "#...#",
            "#...#",
            "#...#",
            "#...#",
            "#...#",
            "#b..#",
            "#####");
        var upper = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('a'));
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('b'));
        Game.SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(warp: true);
        Run(seconds: 5f);
        Assert.That(upper.body!.IsWithinScreenMargin(80f, checkCentre: false));
    }

    /// <summary>One would see neither him nor the counters.</summary>
    [Test]
    public void AFoeUnderTheDisplayIsBroughtOutFromThere()
    {
        var ground = new TrainingGround(
            "################",
            "#..............#",
            "#..............#",
            "#....f.........#",
            "#....#.........#",
            "#..............#",
            "#........h..a..#",
            "################");
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('f'), allowAI: false);
        Game.AssignPlayerHUDs();
        Game.UpdatePlayerHuds();
        Game.SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(warp: true);
        Run(seconds: 1f);
        bool IsHidden() => Game.uiObstructorTracker.pixelSimpleRects.Exists(
            display => new Box(display.bottomLeft, display.topRight).Contains(Eye.engineCamera.ToPixel(foe.body!.eyePoint.Position)));
        Assert.That(IsHidden());
        ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('a'), allowAI: false).body!.tell!.StartTell(null);
        Run(seconds: 2f);
        Assert.That(IsHidden(), Is.False);
    }

    [Test]
    public void WhoeverFightsAloneSeesAFoeFarBelowAsSoonAsHeBurns()
    {
        var air = Enumerable.Repeat("#..............#", 5);
        var ground = new TrainingGround(["################", .. air, "#......ha......#", "#.....###......#", "#..............#", "#..........f...#", "################"]);
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('f'), allowAI: false).body!;
        Game.AssignPlayerHUDs();
        Game.UpdatePlayerHuds();
        Game.SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(warp: true);
        Run(seconds: 1f);
        bool IsWhole() => foe.ColliderBounds.Min.Y > Eye.engineCamera.View.Min.Y;
        ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('a'), allowAI: false).body!.tell!.StartTell(null);
        Run(seconds: 2f);
        Assert.That(IsWhole(), Is.False);
        foe.tell!.StartTell(null);
        Run(seconds: 0.5f);
        Assert.That(IsWhole());
    }

    /// <summary>He rears up, and his bow with him: far above the body that can be hit.</summary>
    [Test]
    public void AGreatArcherAtTheUpperEdgeIsWholeInThePictureBeforeHeShoots()
    {
        var air = Enumerable.Repeat("#..............#", 12);
        var ground = new TrainingGround(["################", .. air, "#......h...a...#", "################"]);
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var archer = ground.AddCreature(CreatureTemplateID.Enemy_Archer, ground.CellOf('a'), allowAI: false, isElite: true).body!;
        Game.SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(warp: true);
        Run(seconds: 1f);
        archer.thisRigidbody.Kind = BodyKind.Static;
        archer.Object.Position = archer.Object.Position with { Y = Eye.engineCamera.View.Max.Y - archer.ColliderBounds.Height };
        archer.tell!.StartTell(null);
        Run(seconds: 0.5f);
        float top = archer.puppet!.Sprites.Max(static part => part.WorldBounds.Max.Y);
        Assert.That(top, Is.LessThan(Eye.engineCamera.View.Max.Y));
    }

    [Test]
    public void FriendsSeeAWholeFoeWhomAnEdgeWouldCutOff([Values] bool isAbove)
    {
        var air = Enumerable.Repeat("#..............#", 8);
        var ground = new TrainingGround(["################", .. air, "#....a..b..c...#", "################"]);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('a'));
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('b'));
        Game.SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(warp: true);
        Run(seconds: 1f);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('c'), allowAI: false).body!;
        foe.thisRigidbody.Kind = BodyKind.Static;
        foe.Object.Position = new Vector2(hero.body!.Object.Position.X, Edge() - foe.ColliderBounds.Height * 0.5f);
        Assert.That(IsCutOff());
        ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('c'), allowAI: false).body!.tell!.StartTell(null);
        Run(seconds: 2f);
        Assert.That(IsCutOff(), Is.False);

        float Edge() => isAbove ? Eye.engineCamera.View.Max.Y : Eye.engineCamera.View.Min.Y + GameCamera.HeightOfDisplays / Eye.engineCamera.PixelsPerUnit;
        bool IsCutOff() => isAbove ? foe.ColliderBounds.Max.Y > Edge() : foe.ColliderBounds.Min.Y < Edge();
    }

    /// <summary>Also with what he raises, which is longer than he is high.</summary>
    [Test]
    public void FriendsSeeAllOfTheGreatWhoStrikesFromTheEdge([Values] bool isAbove)
    {
        var air = Enumerable.Repeat("#......................#", 8);
        var ground = new TrainingGround(["########################", .. air, "#.....a.b.........c....#", "########################"]);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('a')).body!;
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('b'));
        Game.SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(warp: true);
        Run(seconds: 1f);
        var great = ground.AddCreature(CreatureTemplateID.Enemy_PoisonLord, ground.CellOf('c'), allowAI: false, isElite: true).body!;
        great.thisRigidbody.Kind = BodyKind.Static;
        var view = Eye.engineCamera.View;
        great.Object.Position = isAbove ? new Vector2(hero.Object.Position.X, view.Max.Y - 2f) : great.Object.Position with { X = view.Max.X - 2.5f };
        great.tell!.StartTell(null);
        Run(seconds: 0.65f);
        Assert.That(great.tell.Threatens);
        Assert.That(Eye.engineCamera.View.Contains(GreatDuel.FigureOf(great)));
    }

    [Test]
    public void TheSceneryGivesWayUntilTheFightIsOver()
    {
        TwoHeroes(out var ground);
        Run(seconds: 1f);
        Assert.That(Eye.engineCamera.Hush, Is.Zero);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, new Vector2(4f, 1f), allowAI: false);
        foe.body!.tell!.StartTell(null);
        Run(seconds: 1f);
        Assert.That(Eye.engineCamera.Hush, Is.EqualTo(1f));
        foe.ReturnCreatureToPool(reloadingScene: false);
        Run(seconds: 5f);
        Assert.That(Eye.engineCamera.Hush, Is.Zero);
    }

    [Test]
    public void InAFightItIsDarkAwayFromHeroesTheMoreFoesThereAre()
    {
        var (hero, _) = TwoHeroes(out var ground);
        Game.dungeonRoom.ChooseLook(DungeonRoomSkin.Default);
        var far = new Vector2(60f, 2f);
        Assert.That(Game.fightDusk.LightOnFoe(far), Is.EqualTo(1f), "in peace");

        ground.AddCreature(CreatureTemplateID.Enemy_Bandit, new Vector2(4f, 1f), allowAI: false).body!.tell!.StartTell(null);
        Run(seconds: 1f);
        float withOne = Game.fightDusk.LightOnFoe(far);
        for (int i = 0; i < 8; i++)
            ground.AddCreature(CreatureTemplateID.Enemy_Bandit, new Vector2(3f + i * 0.3f, 1f), allowAI: false);
        Run(seconds: 1f);
        Assert.That(withOne, Is.LessThan(1f));
        Assert.That(Game.fightDusk.LightOnFoe(far), Is.LessThan(withOne));
        Assert.That(Game.fightDusk.LightOnFoe(hero.body!.CenterPointPosition), Is.EqualTo(1f));
    }

    [Test]
    public void AFastMachineComesAsCloseAgain()
    {
        const int FramesPerSecond = 1000;
        var (near, far) = TwoHeroes();
        Engine.Step(FramesPerSecond, 1f / FramesPerSecond);
        far.body!.Object.Position = near.body!.Object.Position.PlusX(3f);
        Engine.Step(12 * FramesPerSecond, 1f / FramesPerSecond);
        Assert.That(Eye.engineCamera.Size, Is.LessThan(0.8f * GameCamera.DefaultSize));
    }

    [Test]
    public void HeroesWhoPartStayInThePictureThoughOnlyOneFights()
    {
        const float Speed = 0.2f; // units per frame: faster than anybody runs
        var (near, far) = TwoHeroes(out var ground);
        far.body!.Object.Position = near.body!.Object.Position.PlusX(2f);
        Run(seconds: 3f);
        ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, new Vector2(20f, 1f));
        for (int frame = 0; frame < 300; frame++)
        {
            if (far.body.Object.Position.X - near.body.Object.Position.X < 18f)
                far.body.Object.Position = far.body.Object.Position.PlusX(Speed);
            far.creatureStruct.CurrentHealth = far.creatureStruct.MaxHealth;
            Step();
            Assert.That(near.body.IsWithinScreenMargin(60f, checkCentre: false) && far.body.IsWithinScreenMargin(60f, checkCentre: false), $"frame {frame}");
        }
    }

    [Test]
    public void WhoeverFightsAtTheEdgeSeesWhatComes()
    {
        var (near, far) = TwoHeroes();
        far.body!.Object.Position = near.body!.Object.Position.PlusX(30f);
        Run(seconds: 8f);
        Assert.That(near.body.IsWithinScreenMargin(250f, checkCentre: false), Is.False, "in a calm room nobody needs that");
        near.creatureStruct.CurrentHealth = 1;
        Run(seconds: 5f);
        Assert.That(near.body.IsWithinScreenMargin(250f, checkCentre: false));
    }

    private static bool IsParted => Eye.engineCamera.Beside != null;

    /// <summary>They run apart and meet again: whatever the picture does, each is in it once, and nobody loses himself.</summary>
    [Test]
    public void ThePicturePartsBetweenFriendsAndClosesAgainWithoutACut()
    {
        const float Speed = 0.3f, Farthest = 60f; // units per frame, and units
        var (near, far) = TwoHeroes(out _, cellsBetween: 34);
        float left = near.body!.Object.Position.X, parted = 0f;
        far.body!.Object.Position = near.body.Object.Position.PlusX(5f);
        Run(seconds: 3f);
        Vector2[]? before = null;
        for (int frame = 0; frame < 600; frame++)
        {
            far.body.Object.Position = far.body.Object.Position with { X = left + 5f + Math.Clamp(Speed * MathF.Min(frame, 500 - frame), 0f, Farthest) };
            Step();
            Creature[] heroes = [near, far];
            var now = Array.ConvertAll(heroes, static hero => Eye.engineCamera.ToPixel(hero.body!.ColliderBounds.Centre));
            foreach (var hero in heroes)
            {
                var cameras = new[] { Eye.engineCamera, Eye.engineCamera.Beside }.Where(camera => camera?.View.Contains(hero.body!.ColliderBounds.Centre) == true);
                Assert.That(cameras.Count(), Is.EqualTo(1), $"frame {frame}");
            }

            for (int i = 0; before != null && i < heroes.Length; i++)
                Assert.That(Vector2.Distance(now[i], before[i]), Is.LessThan(0.03f * Screen.Width), $"frame {frame}");
            (before, parted) = (now, MathF.Max(parted, Eye.Parted));
        }

        Assert.That((parted, IsParted), Is.EqualTo((1f, false)));
    }

    [Test]
    public void WhoeverFightsFarFromHisFriendIsInTheMiddleOfHisHalf()
    {
        var (near, far) = TwoHeroes(out var ground, cellsBetween: 32);
        Attack(ground, far, fromEast: false);
        Run(seconds: 3f);
        Assert.That(Eye.engineCamera.ToPixel(near.body!.CenterPointPosition).X / Screen.Width, Is.EqualTo(0.25f).Within(0.1f));
        Assert.That(Eye.engineCamera.ToPixel(far.body!.CenterPointPosition).X / Screen.Width, Is.EqualTo(0.75f).Within(0.1f));
        Assert.That(Eye.engineCamera.Size, Is.LessThan(GameCamera.DefaultSize));
        Assert.That(far.body.IsCompletelyVisible(checkUiObstruction: true), "or nobody would fight there");

        var hidden = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('a'), allowAI: false).body!;
        hidden.Object.Position = near.body.Object.Position.PlusX(Eye.engineCamera.VisibleSize.X * 0.4f); // the half of his friend lies over him
        Step();
        Assert.That((hidden.IsWithinScreenMargin(0f, checkCentre: true), CreatureTracker.IsSeen(hidden.CenterPointPosition)), Is.EqualTo((false, false)));
    }

    private static void Attack(TrainingGround ground, Creature hero, bool fromEast)
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('a'), allowAI: false);
        foe.body!.Object.Position = hero.body!.Object.Position.PlusX(fromEast ? 2f : -2f);
        foe.ai.visiblePlayerCreature = hero;
    }

    /// <summary>One picture of both would show the fight so small that nobody could read a blow.</summary>
    [Test]
    public void FriendsPartSoonerOnceOneOfThemFights()
    {
        var (near, _) = TwoHeroes(out var ground);
        Run(seconds: 4f);
        Assert.That(IsParted, Is.False);
        Attack(ground, near, fromEast: true);
        Run(seconds: 2.5f);
        Assert.That(IsParted);
    }

    [Test]
    public void FriendsWhoFightAFloorApartShareOnePicture()
    {
        const string Rock = "####################", Air = "#..................#";
        var ground = new TrainingGround(Rock, Air, Air, "#........b.........#", "#........###.......#", Air, Air, Air, Air, "#........a.........#", Rock);
        var (near, far) = (ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('a')), ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('b')));
        Game.SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(warp: true);
        Attack(ground, near, fromEast: true);
        for (int frame = 0; frame < 240; frame++)
        {
            Step();
            Assert.That(IsParted, Is.False, $"frame {frame}");
        }

        Assert.That(near.body!.IsWithinScreenMargin(60f, checkCentre: false) && far.body!.IsWithinScreenMargin(60f, checkCentre: false));
    }

    /// <summary>They leap, run to and fro and part a little: only whoever stays away for a while makes the picture wide, and then it is at once.</summary>
    [Test]
    public void FriendsWhoFightSeeHeldShotsOfTwoSizes()
    {
        var (near, far) = TwoHeroes(out var ground);
        float west = near.body!.Object.Position.X;
        far.body!.Object.Position = near.body.Object.Position.PlusX(3f);
        Attack(ground, near, fromEast: true);
        Run(seconds: 4f);
        var (close, middle) = (Eye.engineCamera.Size, Vector2.Zero);
        for (int frame = 0; frame < 240; frame++)
        {
            far.body.Object.Position = far.body.Object.Position with { X = west + 3f + 2f * MathF.Sin(frame * 0.2f) };
            Step();
            if (frame == 60)
                middle = Eye.engineCamera.LooksAt;
            Assert.That(frame < 60 || Vector2.Distance(Eye.engineCamera.LooksAt, middle) < 0.1f, $"frame {frame}");
        }

        far.body.Object.Position = far.body.Object.Position with { X = west + 16f };
        Run(seconds: 0.5f);
        Assert.That(Eye.engineCamera.Size, Is.EqualTo(close).Within(0.01f));
        Run(seconds: 1f);
        Assert.That(Eye.engineCamera.Size, Is.EqualTo(close / 0.75f).Within(0.1f));
    }

    [Test]
    public void FriendsWhoRunToAndFroDoNotPartThePictureAgainAndAgain()
    {
        var (_, far) = TwoHeroes(out _, cellsBetween: 32);
        Engine.RunUntil(static () => IsParted);
        var away = far.body!.Object.Position;
        for (int frame = 0; frame < 300; frame++)
        {
            far.body.Object.Position = away.PlusX(frame / 30 % 2 * -8f);
            Step();
            Assert.That(IsParted, $"frame {frame}");
        }
    }

    /// <summary>One finds himself where his display is, and the picture neither turns nor blinks.</summary>
    [Test]
    public void EachHasTheHalfAboveHisDisplayForAWhileWhereverHisFriendIs()
    {
        var (first, second) = TwoHeroes(out _, cellsBetween: 24);
        var (west, east) = (first.body!.Object.Position, second.body!.Object.Position);
        first.body.Object.Position = east.PlusX(-3f);
        Run(seconds: 1f);
        first.body.Object.Position = west;
        Run(seconds: 0.3f);
        first.body.Object.Position = east.PlusX(-3f);
        Run(seconds: 1f);
        Assert.That(IsParted, Is.False, "he was thrown away, and is back");

        (first.body.Object.Position, second.body.Object.Position) = (east, west);
        Engine.RunUntil(static () => Eye.Parted == 1f);
        for (int frame = 0; frame < 150; frame++)
        {
            Assert.That(IsParted, $"frame {frame}");
            Assert.That(Eye.engineCamera.ToPixel(first.body.CenterPointPosition).X, Is.LessThan(Screen.Width * 0.5f), $"frame {frame}");
            Assert.That(Eye.engineCamera.ToPixel(second.body.CenterPointPosition).X, Is.GreaterThan(Screen.Width * 0.5f), $"frame {frame}");
            if (frame == 60)
                second.body.Object.Position = east.PlusX(-20f);
            Step();
        }

        Run(seconds: 1.5f);
        Assert.That(IsParted, Is.False);
    }

    [Test]
    public void WhoeverWaitsInAWayOutIsSeenButDoesNotMakeTheFightOfHisFriendSmall()
    {
        var (near, far) = TwoHeroes(out var ground);
        ground.Add(new CorridorStruct(DungeonRoomObjectID.CorridorEast, ground.CellOf('b').PlusX(-3f)));
        Run(seconds: 5f);
        Assert.That(near.body!.IsWithinScreenMargin(60f, checkCentre: false) && far.body!.IsWithinScreenMargin(60f, checkCentre: false));
        near.creatureStruct.CurrentHealth = 1;
        Run(seconds: 12f);
        Assert.That(Eye.engineCamera.Size, Is.LessThan(GameCamera.DefaultSize * 1.4f));
        Assert.That(near.body.IsWithinScreenMargin(100f, checkCentre: false));
        far.body!.Object.Position = far.body.Object.Position.PlusX(-8f);
        Run(seconds: 3f);
        Assert.That(near.body.IsWithinScreenMargin(60f, checkCentre: false) && far.body.IsWithinScreenMargin(60f, checkCentre: false));
    }

    [Test]
    public void TheLastBlowIsSeenThoughAFriendLiesFarAway()
    {
        var (last, fallen) = TwoHeroes();
        foreach (var hero in new[] { fallen, last })
        {
            hero.creatureStruct.CurrentHealth = 0;
            hero.SlayOrFallOver(hero.body!.CenterPointPosition, forceZavivuExplosionNow: false);
            if (hero == fallen)
                Run(seconds: 5f);
        }

        var seen = Eye.engineCamera.View.Centre;
        Run(seconds: 1f);
        Assert.That(Vector2.Distance(Eye.engineCamera.View.Centre, seen), Is.LessThan(1f));
    }

    [Test]
    public void WhoeverComesInSeesMoreOfTheRoomThanOfTheRock()
    {
        Game.gameSetup.seed = "vale";
        Game.gameSetup.EnterDungeonForTrial(totalHumanPlayers: 1);
        Arrive();
        Game.dungeonRoomTransitioner.BeginTransitioningToRoom(
            NetID.zero, 1, LoadingSpeed.Quick, true, saveGameWhenDone: false, DungeonRoomLoadType.DevCommandWarp);
        Arrive();
        float entrance = Game.activeHumanPlayers[0].creature!.body!.CenterPointPosition.X;
        Assert.That(Eye.engineCamera.View.Centre.X - entrance, Is.InRange(4f, 8f), "the room lies east of it, and whoever comes in is still well inside the picture");

        void Arrive() => Engine.RunUntil(static () => Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);
    }

    [Test]
    public void WhoeverFightsAloneIsInTheMiddleOfAPictureThatRests()
    {
        var ground = new TrainingGround(".a.b............", "################");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('a')).body!;
        for (float x = 0f; x <= 8f; x++)
            Game.dungeonRoom.finalWallVectors.Add(ground.CellOf('a').PlusX(x));
        Game.SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(warp: true);
        Assert.That(Aside(), Is.GreaterThan(0.17f), "in peace one sees the room");

        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('b'), allowAI: false);
        foe.body!.tell!.StartTell(null);
        Run(seconds: 3f);
        Assert.That(Aside(), Is.LessThan(0.15f));
        float rests = Eye.engineCamera.LooksAt.X;
        hero.Object.Position = hero.Object.Position.PlusX(0.8f);
        Run(seconds: 1f);
        Assert.That(Eye.engineCamera.LooksAt.X, Is.EqualTo(rests).Within(0.4f));

        foe.ReturnCreatureToPool(reloadingScene: false);
        Run(seconds: 9f);
        Assert.That(Aside(), Is.GreaterThan(0.17f));

        float Aside() => (Eye.engineCamera.LooksAt.X - hero.CenterPointPosition.X) / Eye.engineCamera.VisibleSize.X;
    }

    /// <summary>Far from the middle about which it leans, a room is not where its cells would be in an upright one.</summary>
    [Test]
    public void ACrookedShaftStandsInTheMiddleOfThePicture()
    {
        const float Angle = 20f;
        var hero = new TrainingGround(".").AddHero(CreatureBodyID.Catbeast, new Vector2(0f, 16f));
        for (float y = 0f; y <= 32f; y++)
            Game.dungeonRoom.finalWallVectors.Add(new Vector2(0f, y));
        Game.dungeonRoom.SetRoomRotation(Angle);
        hero.body!.Object.Position = RoomTilt.TiltAboutRoom(hero.body.Object.Position, Angle);
        Game.SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(warp: true);
        Assert.That(MathF.Abs(Eye.engineCamera.Lean.X), Is.LessThan(1f));
    }

    [Test]
    public void AJumpDoesNotTakeThePictureWithItButAWayUpDoes()
    {
        var ground = new TrainingGround(
            "..........",
            "..........",
            "......b...",
            "......####",
            "a.....####",
            "##########");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('a')).body!;
        Game.SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(warp: true);
        Run(seconds: 1f);
        float before = Eye.engineCamera.LooksAt.Y, highest = before, floor = hero.Object.Position.Y, top = floor;
        hero.SetJumpTrue();
        for (int frame = 0; frame < 90; frame++)
        {
            Step();
            (highest, top) = (MathF.Max(highest, Eye.engineCamera.LooksAt.Y), MathF.Max(top, hero.Object.Position.Y));
        }

        Assert.That(top - floor, Is.GreaterThan(2f));
        Assert.That(highest - before, Is.LessThan(0.8f));
        hero.Object.Position = hero.Object.Position with { X = SpawnVector.ToWorldPosition(ground.CellOf('b')).X, Y = floor + 2f * DungeonRoom.Scale };
        Run(seconds: 2f);
        Assert.That(Eye.engineCamera.LooksAt.Y - before, Is.EqualTo(2f * DungeonRoom.Scale).Within(0.1f));
    }

    /// <summary>Thrown, in a shaft, or with wings: whoever fights there wants to see himself and what is before him.</summary>
    [Test]
    public void NoEdgeReachesAHeroHoweverFastHeIs([Values(-20f, 20f)] float speed)
    {
        const float LeastToEdge = 1.2f; // units
        var hero = new TrainingGround("......", "......", "..a...", "######").AddHero(CreatureBodyID.Catbeast, Vector2.Zero).body!;
        Game.SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(warp: true);
        hero.thisRigidbody.Simulated = false;
        for (int frame = 0; frame < 60; frame++)
        {
            hero.Object.Position = hero.Object.Position.PlusY(speed / 60f);
            Step();
            var (figure, view) = (hero.ColliderBounds, Eye.engineCamera.View);
            Assert.That(MathF.Min(figure.Min.Y - view.Min.Y, view.Max.Y - figure.Max.Y), Is.GreaterThan(LeastToEdge), $"in frame {frame}");
        }
    }

    /// <summary>He fights with others there.</summary>
    [Test]
    public void ThePictureGoesWithAHeroWhoLeavesOneOfTheGreatFarBelow()
    {
        const string Air = "#............#";
        var ground = new TrainingGround("##############", Air, Air, Air, "#....l.......#", "#....##......#", Air, Air, Air, Air, "#....h..g....#", "##############");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h')).body!;
        Game.SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(warp: true);
        var great = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('g'), allowAI: false, isElite: true).body!;
        great.tell!.StartTell(null);
        Run(seconds: 2f);
        great.tell.FadeOut();
        hero.Object.Position = hero.Object.Position.PlusY(6f * DungeonRoom.Scale);
        Run(seconds: 1f);
        Assert.That(Game.greatDuel.IsOn);
        Assert.That(MathF.Abs(hero.CenterPointPosition.Y - Eye.engineCamera.LooksAt.Y) / Eye.engineCamera.VisibleSize.Y, Is.LessThan(0.25f));
    }

    /// <summary>It lasts a moment longer than they, and whoever leaves the game in the middle of it would take the program along.</summary>
    [Test]
    public void TheDuelIsStillSeenOnceItsPlayersAreGone()
    {
        const string Air = "#............#";
        var ground = new TrainingGround("##############", Air, Air, "#....h..g....#", "##############");
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        Game.SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(warp: true);
        ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('g'), allowAI: false, isElite: true).body!.tell!.StartTell(null);
        Run(seconds: 1f);
        Assert.That(Game.greatDuel.IsOn);
        Game.activeHumanPlayers.Clear();
        Eye.Late();
    }

    /// <summary>Friends far above each other need the whole picture: it would sway all the time.</summary>
    [Test]
    public void ALeapHighAboveAFriendLeavesThePictureCalm()
    {
        var air = Enumerable.Repeat("#...#", 5);
        var ground = new TrainingGround(["#####", "#...#", "#...#", "#.a.#", "#.#.#", .. air, "#b..#", "#####"]);
        var upper = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('a')).body!;
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('b'));
        Game.SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(warp: true);
        Run(seconds: 5f);
        var (before, size, floor) = (Eye.engineCamera.LooksAt.Y, Eye.engineCamera.Size, upper.Object.Position.Y);
        float sway = 0f, zoom = 0f, top = floor;
        upper.SetJumpTrue();
        for (int frame = 0; frame < 90; frame++)
        {
            Step();
            (sway, zoom) = (MathF.Max(sway, MathF.Abs(Eye.engineCamera.LooksAt.Y - before)), MathF.Max(zoom, MathF.Abs(Eye.engineCamera.Size - size)));
            top = MathF.Max(top, upper.Object.Position.Y);
        }

        Assert.That(top - floor, Is.GreaterThan(2f));
        Assert.That(MathF.Max(sway, zoom), Is.LessThan(0.5f), $"moves by {sway}, grows by {zoom}");
    }

    [Test]
    public void AnInterfaceThatCoversTheScreenDoesNotHangTheGame()
    {
        TwoHeroes();
        App.Global.options.uiScale.SetInt(1000, saveToDisk: false);
        Run(seconds: 5f);
        Assert.That(Eye.engineCamera.Size, Is.AtMost(40f));
    }

    [Test]
    public void AShakeEndsWhereItBegan()
    {
        Eye.SetTargetPosition(new Vector2(3f, 4f));
        Run(seconds: 3f);
        Eye.Shake(applyChromaticAberration: true, zoomIn: true, doDeathEffect: true);
        Eye.Shake(applyChromaticAberration: false, zoomIn: false);
        Step();
        Assert.That((Eye.Object.LocalAngle == 0f, ScreenEffects.Fringe.IsOn, Eye.engineCamera.Size < GameCamera.DefaultSize), Is.EqualTo((false, true, true)));
        Run(seconds: 2f);
        Assert.That((Eye.Object.LocalAngle, ScreenEffects.Fringe.IsOn, Eye.engineCamera.Size), Is.EqualTo((0f, false, GameCamera.DefaultSize)));
        Assert.That(Vector2.Distance(Eye.Position, new Vector2(3f, 4f)), Is.LessThan(0.01f));
    }

    /// <summary>The shake of a death is strong enough to move the camera in scenes, too.</summary>
    [Test]
    public void ASceneThatBeginsAtADeathStaysWhereItHappened()
    {
        TwoHeroes();
        Run(seconds: 3f);
        var place = Eye.Position;
        Game.ShowHitOnScreen(ElementID.Physical, 1f, hasDied: true);
        Game.cutscene.Begin(hasBlackBars: true);
        Run(seconds: 0.2f);
        Assert.That(Vector2.Distance(Eye.Position, place), Is.LessThan(1f));
    }
}
