namespace Cindervale.Tests;

/// <summary>Small rooms: # rock, h hero, e and f enemies.</summary>
public sealed class CreatureAITests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;
    private Creature enemy = null!;
    private Creature friend = null!; // looks east

    private void Enter(bool enemyLooksWest, params string[] plan)
    {
        ground = new TrainingGround(plan);
        Camera.Main = Make("camera", new Vector2(plan[0].Length, plan.Length), new Camera { Size = 16f }).Get<Camera>();
        if (ground.signs.Exists(static entry => entry.Sign == 'h'))
            hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        enemy = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), enemyLooksWest);
        if (ground.signs.Exists(static entry => entry.Sign == 'f'))
            friend = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'), faceWest: false);
        Step(3); // until the camera has seen them
    }

    private bool RunUntil(Func<bool> condition, float seconds)
    {
        for (float left = seconds; left > 0f; left -= 1f / 60f)
        {
            if (condition())
                return true;
            Step();
        }

        return false;
    }

    [TestCase("#.h....e.#", true, true, TestName = "sees who stands before it")]
    [TestCase("#.h....e.#", false, false, TestName = "does not see who stands behind it")]
    [TestCase("#.h.#..e.#", true, false, TestName = "does not see through a wall")]
    [TestCase("#....h.e.#", false, true, true, TestName = "is one of the great, and hears who comes up behind him")]
    [TestCase("#....h.e.#", false, false, TestName = "hears nobody")]
    public void Sight(string row, bool looksWest, bool sees, bool isGreat = false)
    {
        Enter(looksWest, "##########", "##########", row, "##########");
        enemy.creatureStruct.isElite = isGreat;
        Run(seconds: 0.2f);
        Assert.That(enemy.ai.state != CreatureAIState.Patrolling, Is.EqualTo(sees));
    }

    [Test]
    public void ABlowFromBehindMakesItTurnAndExclaim()
    {
        Enter(enemyLooksWest: false, "##########", "#........#", "#.h....e.#", "##########");
        Run(seconds: 0.1f);
        enemy.ai.OnCreatureReceivedDamage();
        Assert.That(enemy.ai.state, Is.EqualTo(CreatureAIState.Exclaiming));
        Assert.That(enemy.body!.HasExclamation);
        Assert.That(RunUntil(() => enemy.body.IsFacingWest, seconds: 0.5f));
    }

    [Test]
    public void WhoeverWasStruckWhileHeSawStarsFindsTheHeroBehindHim()
    {
        Enter(enemyLooksWest: false, "##########", "#........#", "#.h....e.#", "##########");
        enemy.creatureStruct.ApplyDebuff(DamageProfile_Debuff.Stun, beingAppliedForFirstTime: true, InventoryItemID.Null, tellServer: false);
        Step(2);
        enemy.creatureStruct.ReceiveDamage(
            hero, hero.body!.CenterPointPosition, new DamageBlob(1, InventoryItemID.Weapon_Axe), null, new LastHitInfo(InventoryItemID.Weapon_Axe, ElementID.Physical, FactionID.Light));
        Assert.That(enemy.IsIncapacitated);
        Assert.That(RunUntil(() => !enemy.IsIncapacitated, seconds: 4f));
        Step(2);
        Assert.That(enemy.ai.state, Is.EqualTo(CreatureAIState.Exclaiming));
    }

    [Test]
    public void APatrolTurnsAtEdgesAndWalls()
    {
        Enter(
            enemyLooksWest: true,
            "##########",
            "#........#",
            "#....e...#",
            "#..#######",
            "#..#######",
            "##########");
        float west = float.MaxValue, east = float.MinValue;
        for (int i = 0; i < 60 * 20; i++)
        {
            Step();
            west = MathF.Min(west, enemy.body!.Object.Position.X);
            east = MathF.Max(east, enemy.body.Object.Position.X);
        }

        Assert.That(west, Is.InRange(5f, 6.5f), "the edge");
        Assert.That(east, Is.InRange(15.5f, 17f), "the wall");
        Assert.That(enemy.body!.Object.Position.Y, Is.EqualTo(5f).Within(0.2f), "it never fell");
    }

    [Test]
    public void APatrolTurnsBeforeABladeThatRunsToAndFro()
    {
        Enter(enemyLooksWest: true, "##########", "#........#", "#......e.#", "##########");
        ground.Add(TrapStruct.NewStructForPinwheel(new Vector2(3f, 1f), TrapPositionID.WestBlock, new Vector2(6f, 2f), new Vector2(6f, 4f), lerpDuration: 2f));
        for (int i = 0; i < 60 * 15; i++)
        {
            Step();
            Assert.That(enemy.creatureStruct.HasFullHealth);
        }
    }

    [Test]
    public void WhoSeesAHeroCallsFriendsThatLookAway()
    {
        Enter(enemyLooksWest: true, "############", "#..........#", "#.h...e.f..#", "############");
        Assert.That(enemy.ai.state, Is.EqualTo(CreatureAIState.Exclaiming));
        Assert.That(friend.ai.state, Is.EqualTo(CreatureAIState.Patrolling));
        Run(seconds: 0.6f);
        Assert.That(friend.ai.visiblePlayerCreature, Is.EqualTo(hero));
    }

    [Test]
    public void EveryAttackIsAnnouncedAndFollowedByARest()
    {
        Enter(enemyLooksWest: true, "##########", "#........#", "#..h...e.#", "##########");
        var attacks = new List<float>();
        float glowsSince = -1f, shortestWarning = float.MaxValue, now = 0f;
        for (int i = 0; i < 60 * 15; i++, now += 1f / 60f)
        {
            Step();
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            bool glows = enemy.body!.tell!.IsShowing;
            glowsSince = !glows ? -1f : glowsSince < 0f ? now : glowsSince;
            if (enemy.CurrentWeapon is not MeleeWeapon { meleeWeaponState: MeleeWeaponState.PauseBeforeSwingingDown }
                || attacks.Count > 0 && now - attacks[^1] < 0.1f)
            {
                continue;
            }

            attacks.Add(now);
            shortestWarning = MathF.Min(shortestWarning, now - glowsSince);
        }

        Assert.That(attacks, Has.Count.GreaterThan(3));
        Assert.That(shortestWarning, Is.GreaterThan(0.5f));
    }

    [Test]
    public void TwoNeverBeginToStrikeAtTheSameMoment()
    {
        Enter(enemyLooksWest: true, "##########", "#........#", "#f..h..e.#", "##########");
        var began = new Dictionary<Creature, int>();
        for (int frame = 0; began.Count < 2 && frame < 600; frame++)
        {
            Step();
            foreach (var foe in new[] { enemy, friend })
            {
                if (foe.body!.tell!.IsShowing)
                    began.TryAdd(foe, frame);
            }
        }

        Assert.That(MathF.Abs(began[enemy] - began[friend]), Is.GreaterThan(15));
    }

    [Test]
    public void FoesLeaveAirAroundAHeroAndEachOther()
    {
        Enter(enemyLooksWest: true, "##############", "#............#", "#.h....fe....#", "##############");
        Assert.That(RunUntil(() => friend.body!.CenterPointPosition.X - hero.body!.CenterPointPosition.X < 2.2f, seconds: 10f), "they come");
        int close = 0, movedIn = 0;
        float stoodAt = 0f;
        for (int frame = 0; frame < 600; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            hero.body!.pendingMovementDirection = frame % 200 < 60 ? Direction.East : Direction.None; // he presses into them
            Step();
            var (first, second) = (friend.body!.ColliderBounds, enemy.body!.ColliderBounds);
            if (MathF.Abs(hero.body.CenterPointPosition.X - stoodAt) > 0.1f) // also under their blows
                (stoodAt, movedIn) = (hero.body.CenterPointPosition.X, frame);
            if (frame - movedIn < 40)
                continue; // and they step back
            if (!friend.body.IsGrounded || !enemy.body.IsGrounded)
                continue; // one leaps over him
            var own = hero.body.ColliderBounds;
            Assert.That(MathF.Min(MathF.Abs(first.Centre.X - own.Centre.X), MathF.Abs(second.Centre.X - own.Centre.X)) - (own.Width + first.Width) * 0.5f, Is.GreaterThan(0.3f), $"frame {frame}");
            close += MathF.Abs(second.Centre.X - first.Centre.X) < first.Width + 0.4f ? 1 : 0;
        }

        Assert.That(close, Is.LessThan(90), "frames, as one comes past the other for his blow");
    }

    [Test]
    public void OnlyTwoFightAtArmsLengthAndOthersTakeTheirPlaces()
    {
        Enter(enemyLooksWest: true, "####################", "#..................#", "#...f....h....e....#", "####################");
        var foes = new List<Creature> { enemy, friend };
        foreach (float x in (ReadOnlySpan<float>)[5.2f, 12.8f])
            foes.Add(ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, new Vector2(x, 1f), faceWest: x > 9f));
        float DistanceOf(Creature foe) => MathF.Abs(foe.body!.CenterPointPosition.X - hero.body!.CenterPointPosition.X);
        int crowded = 0;
        for (int frame = -300; frame < 600; frame++) // first they come
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            Step();
            crowded = frame >= 0 && foes.Count(foe => DistanceOf(foe) < 2.8f) > 2 ? crowded + 1 : 0;
            Assert.That(crowded, Is.LessThan(90), $"frame {frame}: two may change places, not stay");
        }

        var first = foes.MinBy(DistanceOf)!;
        foes.Remove(first);
        var next = foes.Where(foe => DistanceOf(foe) > 2.8f).ToList();
        first.creatureStruct.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(first.creatureStruct.MaxHealth), null, default);
        Assert.That(RunUntil(() => next.Exists(foe => DistanceOf(foe) < 2.4f), seconds: 10f), "somebody takes his place");
    }

    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior)]
    [TestCase(CreatureTemplateID.Enemy_Leaper)]
    public void OfManyOnlyAFewStayAroundAHeroButEachGetsHisTurn(CreatureTemplateID kind)
    {
        string rock = new('#', 32), air = $"#{new string('.', 30)}#";
        Enter(enemyLooksWest: true, rock, air, air, "#.............h.....e..........#", rock);
        Creature[] foes = [enemy, .. from x in new[] { 9f, 10.5f, 12f, 16f, 17.5f, 19f } select ground.AddCreature(kind, new Vector2(x, 1f), faceWest: x > 14f)];
        var threats = new HashSet<Creature>();
        const int Frames = 1200;
        int around = 0;
        for (int frame = -180; frame < Frames; frame++) // first they part
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            Step();
            threats.UnionWith(foes.Where(static foe => foe.body!.tell is { Threatens: true, HasFlashed: true }));
            around += frame < 0 ? 0 : foes.Count(foe => Vector2.Distance(foe.body!.CenterPointPosition, hero.body!.CenterPointPosition) < 4.5f);
        }

        Assert.That((float)around / Frames, Is.LessThan(4f), "of seven, on an average");
        Assert.That(threats, Has.Count.EqualTo(foes.Length));
    }

    [Test]
    public void BeforeAHeroAtAWallEachOneOfALineGetsHisTurn()
    {
        Enter(enemyLooksWest: true, "##############", "#............#", "#h......e....#", "##############");
        Creature[] line = [enemy, .. from x in new[] { 9.5f, 10.5f } select ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, new Vector2(x, 1f))];
        var threats = new HashSet<Creature>();
        Assert.That(RunUntil(HaveAllThreatened, seconds: 15f), "those behind as well");

        bool HaveAllThreatened()
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            threats.UnionWith(line.Where(static foe => foe.body!.tell is { Threatens: true, HasFlashed: true }));
            return threats.Count == line.Length;
        }
    }

    [TestCase("#f#h.....e...#", false, TestName = "Whoever is walled in keeps no place at a hero")]
    [TestCase("#f.h.....e...#", true, TestName = "Whoever sees stars keeps no place at a hero")]
    public void WhoeverCannotStrikeKeepsNoPlace(string row, bool seesStars)
    {
        Enter(enemyLooksWest: true, "##############", "###..........#", row, "##############");
        if (seesStars)
            CreatureState.AffectCreature(Database.creatureState_stunned, friend, duration: 10f);
        Assert.That(RunUntil(() => !hero.creatureStruct.HasFullHealth, seconds: 10f));
    }

    [Test]
    public void NobodyWaitsForAFriendWhoOnlyHopsInAPit()
    {
        Enter(enemyLooksWest: true, "############", "#....h...e.#", "####f#######", "############");
        friend.creatureStruct.movementSpeedOverride = 0.001f;
        Assert.That(RunUntil(() => !hero.creatureStruct.HasFullHealth, seconds: 10f));
    }

    [Test]
    public void ACorneredFoeAndAHeroArePartedByTheHero()
    {
        Enter(enemyLooksWest: true, "########", "#......#", "#....he#", "########");
        hero.body!.Object.Position = enemy.body!.Object.Position - new Vector2(1.05f, 0f);
        Run(seconds: 0.5f);
        Assert.That(enemy.body.ColliderBounds.Min.X - hero.body.ColliderBounds.Max.X, Is.GreaterThan(0.4f));
    }

    [Test]
    public void OfSeveralArchersAtAWallEachOneShoots()
    {
        Enter(enemyLooksWest: true, "################", "#..............#", "#h.............#", "################");
        var archers = Enumerable.Range(0, 4).Select(i => ground.AddCreature(CreatureTemplateID.Enemy_Archer, new Vector2(12.7f + i * 0.5f, 1f))).ToArray();
        Assert.That(RunUntil(HaveParted, seconds: 8f));
        var shooters = new HashSet<Creature?>();
        Assert.That(RunUntil(HaveAllShot, seconds: 16f), "those behind shoot as well");

        float[] Places()
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth; // or they would have nobody to fight
            return [.. archers.Select(static archer => archer.body!.CenterPointPosition.X).Order()];
        }

        bool HaveAllShot()
        {
            Places();
            shooters.UnionWith(Game.dungeonRoom.projectiles.Select(static shot => shot.Owner));
            return archers.All(shooters.Contains);
        }

        bool HaveParted()
        {
            float[] places = Places();
            return places.Zip(places.Skip(1), static (one, next) => next - one).All(static between => between > 1.4f);
        }
    }

    [Test]
    public void NobodyStepsIntoAPitOntoTheHeadOfAFriend()
    {
        Enter(enemyLooksWest: true, "############", "#..........#", "#.h.....e..#", "#####.######", "#####f######", "############");
        friend.ai.Enabled = false; // stays down there
        for (int frame = 0; frame < 480; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            Step();
            Assert.That(enemy.body!.ColliderBounds.Overlaps(friend.body!.ColliderBounds), Is.False, $"frame {frame}");
        }
    }

    [Test]
    public void InAPitForTwoNobodyComesThird()
    {
        Enter(enemyLooksWest: false, "############", "#..........#", "#.e........#", "#####hf#####", "############");
        for (int frame = 0; frame < 600; frame++) // however long he has waited
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            Step();
            Assert.That(IsInPit(enemy) && IsInPit(friend), Is.False, $"frame {frame}");
        }

        bool IsInPit(Creature foe) => foe.body!.CenterPointPosition.Y < hero.body!.CenterPointPosition.Y + 1f;
    }

    [TestCase("######h....######", 1, TestName = "In a pit of five cells a hero fights one, and the others leap out")]
    [TestCase("####h.......#####", 2, TestName = "In a pit of eight cells he fights two")]
    public void InAPitFightAsManyAsCanBeTold(string pit, int most)
    {
        const string Open = "#...............#";
        Enter(enemyLooksWest: true, "#################", Open, Open, Open.Remove(2, 1).Insert(2, "e"), pit, "#################");
        Creature[] foes = [enemy, .. Enumerable.Range(1, 3).Select(cell => ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('h').PlusX(cell), faceWest: true))];
        var blow = new LastHitInfo(InventoryItemID.Weapon_Axe, ElementID.Physical, FactionID.Light);
        Run(seconds: 2f);
        int crowded = 0;
        for (int frame = 0; frame < 600; frame++)
        {
            foreach (var foe in foes.Append(hero))
                foe.creatureStruct.CurrentHealth = foe.creatureStruct.MaxHealth;
            if (frame % 40 == 0)
                foes.MinBy(foe => Vector2.Distance(foe.body!.CenterPointPosition, hero.body!.CenterPointPosition))!.creatureStruct.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(1, InventoryItemID.Weapon_Axe), null, blow);
            Step();
            crowded = foes.Count(foe => foe.body!.HasAFootOnRock && foe.body.CenterPointPosition.Y < hero.body!.CenterPointPosition.Y + 1f) > most ? crowded + 1 : 0;
            Assert.That(crowded, Is.LessThan(120), $"frame {frame}: two may change places, or strike first, not stay"); // whoever finds no way out looks again after a second
        }
    }

    [TestCase("#..........#", "#.......####", TestName = "A heap in a pit comes apart, past a hero on its brink")]
    [TestCase("############", "############", TestName = "A heap in a pit comes apart, past a hero in a passage")]
    public void AHeapInAPitComesApart(string high, string above)
    {
        Enter(enemyLooksWest: true, "############", high, above, "#......h.###", "########e###", "############");
        Creature[] foes = [enemy, .. Enumerable.Range(0, 4).Select(_ => ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), faceWest: true))];
        Assert.That(RunUntil(IsOneLeft, seconds: 25f), $"{CountThere()} are still there");

        bool IsOneLeft()
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            return CountThere() <= 1;
        }

        int CountThere() => foes.Count(foe => Vector2.Distance(foe.body!.CenterPointPosition, ground.CellOf('e') * DungeonRoom.Scale) < DungeonRoom.Scale * 0.6f);
    }

    [TestCase("#.h.......ef...#", 0.2f, TestName = "Whoever sees stars staggers out of his friend")]
    [TestCase("#.h.......ef...#", 0f, TestName = "Two who were driven to one place don't go the same way")]
    [TestCase("#..........hfe##", 0f, TestName = "A hero who drives two to a wall sees both")]
    public void WhoeverSeesStarsStaggersOutOfHisFriend(string row, float between)
    {
        Enter(enemyLooksWest: true, "################", "#..............#", row, "################");
        hero.body!.pendingMovementDirection = Direction.East;
        friend.body!.Object.Position = enemy.body!.Object.Position + new Vector2(between, 0f);
        foreach (var foe in new[] { enemy, friend })
            CreatureState.AffectCreature(Database.creatureState_stunned, foe, duration: 2f);
        Run(seconds: 1f);
        Assert.That(MathF.Abs(friend.body.CenterPointPosition.X - enemy.body.CenterPointPosition.X), Is.GreaterThan(0.9f));
    }

    [TestCase(false, 0f, TestName = "Two foes in one place are seen beside each other before they have parted")]
    [TestCase(true, 0f, TestName = "Of a hero and a foe in one place, the foe is seen aside")]
    [TestCase(true, 0.3f, TestName = "Whoever passes a hero in the air is seen aside")]
    public void FiguresPartBeforeBodies(bool isHero, float above)
    {
        Enter(enemyLooksWest: true, "############", "#..........#", "#..h..e.f..#", "############");
        var (other, own) = ((isHero ? hero : friend).body!, enemy.body!);
        other.Object.Position = own.Object.Position + new Vector2(0.05f, above);
        Run(seconds: 0.1f);
        Assert.That(MathF.Abs(own.glider.Way.X - other.glider.Way.X), Is.GreaterThan(0.3f));
        Assert.That(hero.body!.glider.Way.X, Is.Zero, "he is seen where his player has led him");
    }

    [Test]
    public void WhoeverHasOneFootOnALedgeIsSeenOnIt()
    {
        Enter(enemyLooksWest: true, "############", "#e..h......#", "#####......#", "#####......#", "############");
        enemy.ReturnCreatureToPool(reloadingScene: false);
        var body = hero.body!;
        Run(seconds: 0.5f);
        float edge = (ground.CellOf('h').X + 0.5f) * DungeonRoom.Scale, height = body.Object.Position.Y;
        body.Object.Position = body.Object.Position with { X = edge + body.ColliderBounds.Width * 0.3f };
        Run(seconds: 0.5f);
        Assert.That(body.Object.Position.Y, Is.EqualTo(height).Within(0.1f), "he doesn't fall");
        Assert.That(body.CenterPointPosition.X + body.glider.Way.X, Is.LessThan(edge + 0.05f));
    }

    [Test]
    public void InAPitFiguresPartNoFartherThanItsWalls()
    {
        Enter(enemyLooksWest: true, "#####", "#...#", "##e##", "#####");
        friend = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e') + new Vector2(0.1f, 0f));
        float middle = ground.CellOf('e').X * DungeonRoom.Scale, farthest = 0f;
        CreatureState.AffectCreature(Database.creatureState_stunned, enemy, duration: 1f);
        CreatureState.AffectCreature(Database.creatureState_stunned, friend, duration: 1f);
        for (int frame = 0; frame < 50; frame++)
        {
            Step();
            foreach (var body in new[] { enemy.body!, friend.body! })
                farthest = MathF.Max(farthest, MathF.Abs(body.CenterPointPosition.X + body.glider.Way.X - middle) + body.ColliderBounds.Width * 0.5f);
        }

        Assert.That(farthest, Is.InRange(0.7f, 1.18f), "the walls are at 1, and a figure is a little slimmer than its body");
    }

    [Test]
    public void NobodyHoldsAFriendInTheAirByJumpingBelowHim()
    {
        Enter(enemyLooksWest: true, "########", "#......#", "#......#", "#......#", "#......#", "#h..ef.#", "########");
        friend.body!.Object.Position = enemy.body!.Object.Position + new Vector2(0f, 3f);
        CreatureState.AffectCreature(Database.creatureState_stunned, friend, duration: 3f);
        for (int frame = 0; frame < 90; frame++)
        {
            enemy.ai.Jump();
            Step();
            Assert.That(friend.body.thisRigidbody.Velocity.Y, Is.LessThan(0.5f), $"frame {frame}");
        }
    }

    [Test]
    public void FlailsTakeTurns()
    {
        Enter(enemyLooksWest: true, "################", "#..............#", "#......h.......#", "################");
        var knights = new[] { 4f, 5f, 9f, 10f }.Select(x => ground.AddCreature(CreatureTemplateID.Enemy_FlailKnight, new Vector2(x, 1f), faceWest: x > 7f)).ToArray();
        int most = 0;
        var threatens = new int[knights.Length];
        for (int frame = 0; frame < 1200; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            Step();
            var balls = knights.Select(static knight => (Flail)knight.CurrentWeapon!).Where(static flail => flail.IsBusySwinging).ToArray();
            most = Math.Max(most, balls.Length);
            for (int i = 0; i < knights.Length; i++)
                threatens[i] = knights[i].body!.tell!.IsSeen ? threatens[i] + 1 : 0; // whoever still waits is dark
            Assert.That(threatens, Is.All.LessThan(300), "whoever has had his turn rests");
            if (balls.Length == 2)
                Assert.That(MathF.Abs(Turn.Normalised(balls[0].rotator.LocalAngle - balls[1].rotator.LocalAngle)), Is.EqualTo(180f).Within(36f), $"frame {frame}");
        }

        Assert.That(most, Is.EqualTo(2));
    }

    [Test]
    public void AFlailReachesPastThoseWhoStandBeforeItsOwner()
    {
        Enter(enemyLooksWest: true, "################", "#..............#", "#.....f.h.e....#", "################");
        var knight = ground.AddCreature(CreatureTemplateID.Enemy_FlailKnight, new Vector2(13f, 1f), faceWest: true);
        Assert.That(RunUntil(IsThrown, seconds: 12f), "he needs no place at arm's length, only his turn");

        bool IsThrown()
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            return knight.CurrentWeapon is Flail { IsBusySwinging: true };
        }
    }

    [Test]
    public void WhereNobodySeesThemFoesDoNotStandInEachOtherEither()
    {
        string rock = new('#', 60), air = $"#{new string('.', 58)}#";
        Enter(enemyLooksWest: true, rock, air, air, $"#.h{new string('.', 50)}e.....#", rock);
        friend = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'));
        Assert.That(RunUntil(() => MathF.Abs(enemy.body!.CenterPointPosition.X - friend.body!.CenterPointPosition.X) > 1.5f, seconds: 2f));
        Assert.That(Database.faction_dark.creaturesOnScreen, Is.Empty);
    }

    [Test]
    public void WhereALedgeHasNoRoomForTwoOneStepsDown()
    {
        Enter(enemyLooksWest: true, "########", "#......#", "#e.....#", "##.....#", "##.....#", "########");
        friend = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e') + new Vector2(0.1f, 0f));
        Assert.That(RunUntil(() => MathF.Abs(enemy.body!.Object.Position.Y - friend.body!.Object.Position.Y) > 1f, seconds: 20f));
    }

    [Test]
    public void WhoeverIsThrownUpThreatensOnlyOnceHeIsAlmostDown()
    {
        Enter(enemyLooksWest: true, "############", "#..........#", "#..........#", "#..........#", "#..h....e..#", "############");
        var body = ground.AddCreature(CreatureTemplateID.Enemy_Archer, ground.CellOf('e'), faceWest: true).body!;
        enemy.ReturnCreatureToPool(reloadingScene: false);
        float floor = body.CenterPointPosition.Y;
        int threats = 0;
        for (int frame = 0; frame < 1200; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            if (body.IsGrounded)
                body.Hop(new Vector2(0f, 11f));
            bool threatened = body.tell!.IsShowing;
            Step();
            if (threatened || !body.tell.IsShowing)
                continue;
            threats++;
            Assert.That(body.CenterPointPosition.Y - floor, Is.LessThan(2f), $"frame {frame}");
        }

        Assert.That(threats, Is.GreaterThan(2));
    }

    [Test]
    public void ABloatComesCloseBeforeItSwellsAndAGreatOneAlsoAfterThat([Values] bool isGreat)
    {
        Enter(enemyLooksWest: false, "##################", "#................#", "#.......h.......e#", "##################");
        var bloat = ground.AddCreature(CreatureTemplateID.Enemy_Bloat, new Vector2(12f, 1f), isElite: isGreat);
        enemy.ReturnCreatureToPool(reloadingScene: false); // his blow would throw the hero out of its way
        Step(2);
        bloat.creatureStruct.CurrentHealth = bloat.creatureStruct.MaxHealth / 5; // before, a great one only bounds
        float Distance() => Vector2.Distance(bloat.body!.CenterPointPosition, hero.body!.CenterPointPosition);
        Assert.That(RunUntil(() => bloat.StateStackContains(CreatureStateID.DoingBloatSequence), seconds: 10f));
        Assert.That(Distance(), Is.LessThan(1.6f));
        hero.body!.Object.Position += new Vector2(bloat.body!.CenterPointPosition.X < hero.body.CenterPointPosition.X ? 2f : -2f, 0f);
        Assert.That(RunUntil(() => bloat.creatureStruct is { bloatState: BloatState.Chirping, bloatTimer.SecondsRemaining: < 0.1f }, seconds: 3f));
        Assert.That(Distance() < BloatModule.Reach, Is.EqualTo(isGreat));
        Assert.That(RunUntil(() => !bloat.Exists(), seconds: 3f), "it bursts");
    }

    [Test]
    public void WhoeverIsCalledAtTheAltarFightsLikeABoss()
    {
        Enter(enemyLooksWest: false, "##############", "#............#", "#............#", "#..h........e#", "##############");
        Game.currentGameStruct.roomNumberEnemiesLastLeveledUpIn = 10;
        var altar = (RozeraduBossCutsceneTrigger)ground.Add(new DungeonRoomObjectStruct(DungeonRoomObjectID.RozeraduBossCutsceneTrigger, new Vector2(7f, 1f)));
        altar.OnCreaturePressedActionToInteract(hero);
        Step(3);
        var boss = Game.currentGameStruct.netIDDatabase.GetCreatureStruct(Game.currentGameStruct.currentDungeonRoomNetID, CreatureTemplateID.Boss_Rozeradu)!;
        Assert.That((boss.isBoss, boss.level), Is.EqualTo((true, (ushort)10)));
        Assert.That(boss.MaxHealth, Is.GreaterThan(5 * enemy.creatureStruct.MaxHealth));
        enemy.ReturnCreatureToPool(reloadingScene: false);
        Assert.That(RunUntil(() => boss.creature!.body!.tell!.IsShowing, seconds: 1.5f), Is.False, "whoever called him may step back");
        Assert.That(RunUntil(() => hero.creatureStruct.CurrentHealth < hero.creatureStruct.MaxHealth, seconds: 6f), "he strikes");
    }

    [TestCase(CreatureTemplateID.Enemy_Zavivu, FlyerManner.Circles)]
    [TestCase(CreatureTemplateID.Enemy_Zavivu, FlyerManner.Dives)]
    [TestCase(CreatureTemplateID.Enemy_Zavivu, FlyerManner.Flutters)]
    [TestCase(CreatureTemplateID.Enemy_Zavivu, FlyerManner.Slants)]
    [TestCase(CreatureTemplateID.Enemy_Zavivu, FlyerManner.Follows)]
    [TestCase(CreatureTemplateID.Enemy_GoldenZavivu, FlyerManner.Circles)]
    public void WhoeverRunsIntoAFlyerSeesEachCutComing(CreatureTemplateID kind, FlyerManner manner)
    {
        Enter(enemyLooksWest: false, "##################", "#................#", "#................#", "#.h.............e#", "##################");
        enemy.ReturnCreatureToPool(reloadingScene: false);
        var flyer = ground.AddCreature(kind, new Vector2(9f, 1f));
        Teach(flyer, manner);
        const float LeavesHimAlone = 0.6f; // seconds
        int cuts = 0, warned = 0;
        float cutAt = float.NegativeInfinity;
        for (int frame = 0; frame < 1800; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            hero.body!.pendingMovementDirection = hero.body.DirectionOfX(flyer.body!.CenterPointPosition.X);
            Step();
            if (hero.creatureStruct.CurrentHealth < hero.creatureStruct.MaxHealth)
            {
                Assert.That(warned, Is.GreaterThan(28), $"frames in which it glowed before cut {++cuts}: it follows whoever steps aside");
                (warned, cutAt) = (0, Clock.Time);
            }
            else if (Clock.Time - cutAt < LeavesHimAlone)
            {
                Assert.That(flyer.body.tell!.IsShowing, Is.False, $"{Clock.Time - cutAt} s after cut {cuts}");
            }

            warned = flyer.body.tell!.IsShowing ? warned + 1 : 0;
        }

        Assert.That(cuts, Is.GreaterThan(2));
    }

    [Test]
    public void WhoeverComesDownOnTwoHeroesStepsDownAndStrikes()
    {
        Enter(enemyLooksWest: true, "############", "#..........#", "#..........#", "#....h....e#", "############");
        var second = ground.AddHero(CreatureBodyID.Catbeast, new Vector2(5.2f, 1f));
        second.body!.Object.Position = hero.body!.Object.Position + new Vector2(1f, 0f);
        enemy.body!.Object.Position = hero.body.Object.Position + new Vector2(0.5f, 1.4f);
        Assert.That(RunUntil(() => enemy.body.IsGrounded, seconds: 3f));
        Assert.That(RunUntil(() => hero.IsHurtAndAlive || second.IsHurtAndAlive, seconds: 6f));
    }

    [Test]
    public void TwoHeroesAtOneFoeAreBothSeenAndBothReachIt()
    {
        Enter(enemyLooksWest: true, "############", "#..........#", "#.h.....e..#", "############");
        enemy.ai.Enabled = false;
        var second = ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h'));
        for (int i = 0; i < 240; i++)
        {
            hero.body!.pendingMovementDirection = second.body!.pendingMovementDirection = Direction.East;
            Step();
        }

        Assert.That(MathF.Abs(hero.body!.CenterPointPosition.X - second.body!.CenterPointPosition.X), Is.GreaterThan(0.95f));
        foreach (var one in (Creature[])[hero, second])
        {
            ground.Arm(one, InventoryItemID.Weapon_Axe, ElementID.Physical);
            enemy.creatureStruct.CurrentHealth = enemy.creatureStruct.MaxHealth;
            one.body!.requests.attackIsDown = one.body.requests.attackIsDown_LEGIT = true;
            Assert.That(RunUntil(() => enemy.IsHurtAndAlive, seconds: 0.5f));
            Run(seconds: 0.5f);
        }
    }

    [TestCase(Direction.East, 0.5f, 0.6f, TestName = "Two heroes who walk together are soon both seen")]
    [TestCase(Direction.East, 4f, 0.95f, TestName = "Two heroes who press against a wall are both seen")]
    [TestCase(Direction.None, 1f, 1.6f, TestName = "Of two heroes who rest, all is seen")]
    public void TwoHeroesInOnePlacePart(Direction wished, float seconds, float least)
    {
        Enter(enemyLooksWest: true, "############", "#..........#", "#h.........#", "############", "#......e...#", "############");
        enemy.ReturnCreatureToPool(reloadingScene: false);
        var second = ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h'));
        for (int i = 0; i < seconds * 60f; i++)
        {
            hero.body!.pendingMovementDirection = second.body!.pendingMovementDirection = wished;
            Step();
        }

        Assert.That(MathF.Abs(hero.body!.CenterPointPosition.X - second.body!.CenterPointPosition.X), Is.GreaterThan(least));
    }

    [Test]
    public void WhoeverWaitsInACorridorIsNotLedOutOfItByHisFriend()
    {
        Enter(enemyLooksWest: true, "##############", "#h...........#", "##############", "#e...........#", "##############");
        enemy.ReturnCreatureToPool(reloadingScene: false);
        Creature[] waiting = [ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h')), ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h'))];
        var way = (DungeonRoomObject_Corridor)ground.Add(new CorridorStruct(DungeonRoomObjectID.CorridorEast, new Vector2(6f, 3f)));
        foreach (var (i, friend) in waiting.Index())
            friend.body!.Object.Position = friend.body.Object.Position with { X = way.triggerBox.Bounds.Min.X + 0.1f + 0.2f * i };
        Run(seconds: 2f);
        Assert.That(waiting.Select(friend => way.triggerBox.Bounds.Contains(friend.body!.CenterPointPosition)), Is.All.True);
    }

    [Test]
    public void WhoeverFallsInTheSamePlaceIsSeenWhereHeLies()
    {
        Enter(enemyLooksWest: true, "############", "#..........#", "#....h.....#", "############", "#......e...#", "############");
        enemy.ReturnCreatureToPool(reloadingScene: false);
        var second = ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h'));
        Run(seconds: 0.1f);
        Assert.That(hero.body!.glider.Way, Is.Not.EqualTo(Vector2.Zero));
        hero.creatureStruct.CurrentHealth = 0;
        hero.SlayOrFallOver(default, forceZavivuExplosionNow: false);
        second.body!.Object.Position = second.body.Object.Position.PlusX(4f);
        Run(seconds: 1f);
        Assert.That(hero.body.glider.Way, Is.EqualTo(Vector2.Zero));
    }

    [TestCase(CreatureTemplateID.Enemy_Archer)]
    [TestCase(CreatureTemplateID.Enemy_FireSpitter)]
    [TestCase(CreatureTemplateID.Enemy_FlameLord)]
    [TestCase(CreatureTemplateID.Enemy_Outlander)]
    public void WhoeverShootsGoesOnFromWhereHeIsAlsoAtAShield(CreatureTemplateID kind)
    {
        Enter(enemyLooksWest: true, "####################", "#..................#", "#..................#", "#.h...............e#", "####################");
        var shooter = ground.AddCreature(kind, new Vector2(9f, 1f));
        enemy.ReturnCreatureToPool(reloadingScene: false);
        ground.Give(hero, new ShieldStruct(InventoryItemID.Shield_Golden) { rarityTierCombo = new RarityTierCombo(RarityTierComboID.Tier1_Rarity1) });
        hero.CurrentShield!.Raise(out _);
        var (journal, room) = (hero.creatureStruct.Journal, Game.currentGameStruct.CurrentRoomNumber);
        Assert.That(RunUntil(() => journal.GetPage(room).incomingHitsBlocked > 12, seconds: 60f), "shots, one after the other");
        Assert.That(hero.IsHurtAndAlive, Is.False);
        Assert.That(MathF.Abs(shooter.body!.CenterPointPosition.X - hero.body!.CenterPointPosition.X), Is.GreaterThan(8f));
    }

    [TestCase(true, "############", "#..........#", "#..........#", "#.h......e.#", "############", "############", TestName = "a ball leaps along the floor")]
    [TestCase(true, "############", "#..........#", "#......e...#", "#...h.######", "############", "############", TestName = "and down a step")]
    [TestCase(false, "############", "#..........#", "#.h......e.#", "###.....####", "###.....####", "############", TestName = "but falls into a pit")]
    [TestCase(false, "############", "#.h........#", "###........#", "###......e.#", "############", "############", TestName = "and doesn't climb")]
    public void ASpitterKnowsWhereHisBallComes(bool arrives, params string[] plan)
    {
        const float Near = 1.2f; // units
        Enter(enemyLooksWest: true, plan);
        enemy.ReturnCreatureToPool(reloadingScene: false);
        var spitter = ground.AddCreature(CreatureTemplateID.Enemy_FireSpitter, ground.CellOf('e'), faceWest: true);
        spitter.ai.Enabled = false;
        Run(seconds: 0.5f);
        var target = hero.body!.CenterPointPosition;
        Assert.That(spitter.CurrentWeapon!.Reaches(spitter.body!.CenterPointPosition, target), Is.EqualTo(arrives));
        spitter.body.requests.attackIsDown = true;
        Assert.That(RunUntil(() => Game.dungeonRoom.projectiles.Count > 0, seconds: 0.5f));
        Assert.That(RunUntil(() => Game.dungeonRoom.projectiles.Exists(ball => Vector2.Distance(ball.Object.Position, target) < Near), seconds: 1.5f), Is.EqualTo(arrives));
    }

    [Test]
    public void WhoeverHasWaitedForLongAlsoSpitsPastAHero()
    {
        Enter(enemyLooksWest: true, "############", "#..h.......#", "####..e....#", "############");
        enemy.ReturnCreatureToPool(reloadingScene: false);
        var spitter = ground.AddCreature(CreatureTemplateID.Enemy_FireSpitter, ground.CellOf('e'), faceWest: true);
        spitter.ai.Enabled = false;
        Run(seconds: 2f);
        spitter.ai.visiblePlayerCreature = hero;
        var (weapon, target) = (spitter.CurrentWeapon!, hero.body!.CenterPointPosition);
        Assert.That(weapon.Reaches(spitter.body!.CenterPointPosition, target), Is.False);
        Assert.That(weapon.IsCloseEnoughToAttackAsAI(spitter.ai, target));
    }

    /// <summary>Who pressed against him there would hang in the air.</summary>
    [Test]
    public void WhoeverLeapsAndMeetsAHeroComesDownBesideHim()
    {
        const float High = 0.8f, Beside = 1.02f; // units
        Enter(enemyLooksWest: true, "############", "#..........#", "#..........#", "#....h.e...#", "############");
        Assert.That(RunUntil(() => enemy.ai.state == CreatureAIState.Pursuing, seconds: 2f));
        var (foe, own) = (enemy.body!, hero.body!);
        foe.Object.Position = own.Object.Position.PlusX(1.2f);
        enemy.ai.LeaveStep(1f);
        var landing = enemy.ai.Landing!.Value;
        Assert.That(RunUntil(() => foe.thisRigidbody.Velocity.Y < 0f && foe.CenterPointPosition.Y - landing.Y < High, seconds: 2f));
        own.Object.Position = own.Object.Position with { X = foe.Object.Position.X + MathF.CopySign(Beside, landing.X - foe.CenterPointPosition.X) };
        Assert.That(RunUntil(() => foe.IsGrounded, seconds: 0.5f));
    }

    private static void Teach(Creature flyer, FlyerManner manner) => flyer.body!.brood = Array.Find(FlyerBrood.All, brood => brood.Manner == manner);

    [Test]
    public void OfSeveralFlyersOneAtATimeComesDown([Values] FlyerManner manner)
    {
        Enter(enemyLooksWest: true, "################", "#..............#", "#..............#", "#..............#", "#..............#", "#......h......e#", "################");
        enemy.ReturnCreatureToPool(reloadingScene: false);
        const float AtHim = 2f; // units
        var flyers = new[] { 3f, 6f, 9f, 12f }.Select(x => ground.AddCreature(CreatureTemplateID.Enemy_Zavivu, new Vector2(x, 4f))).ToList();
        flyers.ForEach(flyer => Teach(flyer, manner));
        var came = new HashSet<Creature>();
        int crowded = 0;
        for (int frame = 0; frame < 1800; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            Step();
            if (hero.creatureStruct.CurrentHealth < hero.creatureStruct.MaxHealth)
                came.Add(flyers.MinBy(DistanceToHero)!);
            crowded += flyers.Count(flyer => DistanceToHero(flyer) < AtHim) > 1 ? 1 : 0;
        }

        Assert.That(came, Has.Count.EqualTo(flyers.Count), "each has cut him");
        Assert.That(crowded, Is.LessThan(180), "frames with two of them at him");

        float DistanceToHero(Creature flyer) => Vector2.Distance(flyer.body!.CenterPointPosition, hero.body!.CenterPointPosition);
    }

    [Test]
    public void EachFlameOfAFlyerEndsInACutAlsoBesideAFriend([Values] FlyerManner manner)
    {
        Enter(enemyLooksWest: true, "################", "#..............#", "#..............#", "#..............#", "#..............#", "#......h.e.....#", "################");
        enemy.ai.Enabled = false;
        var flyers = new[] { 3f, 12f }.Select(x => ground.AddCreature(CreatureTemplateID.Enemy_Zavivu, new Vector2(x, 4f))).ToList();
        flyers.ForEach(flyer => Teach(flyer, manner));
        var burning = new HashSet<Creature>();
        int flames = 0, cuts = 0;
        for (int frame = 0; frame < 1200; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            Step();
            cuts += hero.creatureStruct.CurrentHealth < hero.creatureStruct.MaxHealth ? 1 : 0;
            foreach (var flyer in flyers)
            {
                if (flyer.body!.tell!.IsShowing)
                    flames += burning.Add(flyer) ? 1 : 0;
                else
                    burning.Remove(flyer);
            }
        }

        Assert.That(flames, Is.GreaterThan(5));
        Assert.That(cuts, Is.EqualTo(flames).Within(1), "he stands still");
    }

    [Test]
    public void AFlyerFlashesOnlyAtAHeroWhomItIsAboutToCut()
    {
        Enter(enemyLooksWest: true, "####################", "#..................#", "#..................#", "#..h............e..#", "####################");
        enemy.ReturnCreatureToPool(reloadingScene: false);
        var flyer = ground.AddCreature(CreatureTemplateID.Enemy_Zavivu, ground.CellOf('h') + new Vector2(2f, 1f)).body!;
        Assert.That(RunUntil(() => flyer.tell!.IsShowing, seconds: 6f));
        hero.body!.Object.Position += new Vector2(22f, 0f);
        Assert.That(RunUntil(() => flyer.tell!.HasFlashed, seconds: 0.5f), Is.False, "he has got away");
    }

    [Test]
    public void AFlyerGetsPastAFriendWhoFightsOnFoot()
    {
        Enter(enemyLooksWest: true, "############", "#..........#", "#..........#", "#..........#", "#.he.......#", "############");
        enemy.ai.Enabled = false;
        var flyer = ground.AddCreature(CreatureTemplateID.Enemy_Zavivu, ground.CellOf('e') + new Vector2(5f, 0f));
        Assert.That(RunUntil(() => flyer.body!.CenterPointPosition.X < enemy.body!.CenterPointPosition.X, seconds: 12f));
    }

    [Test]
    public void FlyersKeepTheirSawsAwayFromAFriendWhoFightsBeforeThem([Values(FlyerManner.Dives, FlyerManner.Follows)] FlyerManner manner)
    {
        Enter(enemyLooksWest: true, "################", "#######........#", "#######........#", "#..............#", "#.h.e..........#", "################");
        var flyers = new[] { 8f, 10f, 12f }.Select(x => ground.AddCreature(CreatureTemplateID.Enemy_Zavivu, new Vector2(x, 3.5f))).ToList();
        flyers.ForEach(flyer => Teach(flyer, manner));
        int cuts = 0;
        for (int frame = 0; frame < 900; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            uint health = enemy.creatureStruct.CurrentHealth;
            Step();
            cuts += enemy.creatureStruct.CurrentHealth < health ? 1 : 0;
            enemy.creatureStruct.CurrentHealth = enemy.creatureStruct.MaxHealth;
        }

        Assert.That(cuts, Is.LessThan(2));
    }

    [Test]
    public void AFlyerGetsOverAFallenHeroToHisFriend()
    {
        Enter(enemyLooksWest: true, "############", "#..........#", "#..........#", "#...h......#", "############", "#......e...#", "############");
        enemy.ReturnCreatureToPool(reloadingScene: false);
        var friend = ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h') - Vector2.UnitX);
        hero.creatureStruct.CurrentHealth = 0;
        hero.SlayOrFallOver(default, forceZavivuExplosionNow: false);
        ground.AddCreature(CreatureTemplateID.Enemy_Zavivu, ground.CellOf('h') + new Vector2(2f, 0f));
        Assert.That(RunUntil(() => friend.IsHurtAndAlive, seconds: 10f));
    }

    [Test]
    public void ASlainFlyerFallsAndBurstsOnTheFloor()
    {
        Enter(enemyLooksWest: false, "############", "#..........#", "#..........#", "#..........#", "#.h.......e#", "############");
        var flyer = ground.AddCreature(CreatureTemplateID.Enemy_Zavivu, new Vector2(6f, 4f));
        Assert.That(RunUntil(() => flyer.ai.state == CreatureAIState.Flying_FlyingTowardsTarget, seconds: 1f));
        flyer.creatureStruct.CurrentHealth = 0;
        flyer.SlayOrFallOver(flyer.body!.CenterPointPosition, forceZavivuExplosionNow: false);
        Run(seconds: 0.2f);
        Assert.That(flyer.Exists(), "it tumbles first");
        var blade = (MeleeWeapon)flyer.CurrentWeapon!;
        Assert.That(blade.saw!.Enabled, Is.False);
        Assert.That(RunUntil(() => !flyer.Exists(), seconds: 3f));
        var next = ground.AddCreature(CreatureTemplateID.Enemy_Zavivu, new Vector2(6f, 4f));
        Assert.That(next.CurrentWeapon, Is.SameAs(blade));
        Assert.That(blade.saw.Enabled, "it turns again for whoever gets it next");
    }

    /// <summary>Where no blow can strike it far enough away.</summary>
    [TestCase(true)]
    [TestCase(false)]
    public void ASlainFlyerSparesOnlyWhoeverHasSlainIt(bool isSlainByHero)
    {
        Enter(enemyLooksWest: false, "########", "#..##..#", "#..##..#", "#h.##.e#", "########");
        var from = hero.body!.CenterPointPosition;
        var flyer = ground.AddCreature(CreatureTemplateID.Enemy_Zavivu, from + new Vector2(0.4f, 1.4f), allowAI: false);
        Step(3);
        flyer.creatureStruct.ReceiveDamage(isSlainByHero ? hero : null, from, new DamageBlob(flyer.creatureStruct.CurrentHealth), null, default);
        Assert.That(RunUntil(() => !flyer.Exists(), seconds: 3f));
        Assert.That(hero.IsHurtAndAlive, Is.Not.EqualTo(isSlainByHero));
    }

    /// <summary>From the end of the flash of the kill on, and as long as it takes to step out of it, also if it lies there at once.</summary>
    [TestCase(0, 0.45f, 0.6f)]
    [TestCase(4, 0.65f, 1.2f, Description = "then it bursts as it comes down")]
    public void TheRingOfASlainFlyerFillsUntilItBursts(int cellsAbove, float least, float most)
    {
        Enter(enemyLooksWest: false, "##########", "#........#", "#........#", "#........#", "#........#", "#........#", "#h......e#", "##########");
        var flyer = ground.AddCreature(CreatureTemplateID.Enemy_Zavivu, ground.CellOf('h') + new Vector2(1f, cellsAbove), allowAI: false);
        Step(3);
        flyer.creatureStruct.ReceiveDamage(null, hero.body!.CenterPointPosition, new DamageBlob(flyer.creatureStruct.CurrentHealth), null, default);
        var ring = flyer.body!.Object.Get<ZavivuCorpse>()!.ring;
        Step();
        float slainAt = Clock.Time, grown = ring.field.Grown;
        Assert.That(ring.line.Enabled, Is.False);
        Assert.That(RunUntil(() => ring.line.Enabled, seconds: 0.15f));
        float seenAt = Clock.Time;
        for (; flyer.Exists(); Step())
        {
            Assert.That(ring.line.Enabled);
            Assert.That(ring.field.Grown, Is.GreaterThanOrEqualTo(grown - 0.01f));
            grown = ring.field.Grown;
        }

        Assert.That(Clock.Time - slainAt, Is.InRange(least, most));
        Assert.That(Clock.Time - seenAt, Is.GreaterThan(0.35f), "nobody leaves it sooner");
        Assert.That(grown, Is.GreaterThan(0.9f));
    }

    [Test]
    public void ResidentsTurnToWhoeverComes()
    {
        Enter(enemyLooksWest: false, "############", "#..........#", "#.h.....#.e#", "############");
        var merchant = ground.AddCreature(CreatureTemplateID.NPC_Merchant, new Vector2(5f, 1f), faceWest: false);
        Assert.That(RunUntil(() => merchant.body!.IsFacingWest, seconds: 1f));
        hero.body!.Object.Position += new Vector2(9f, 0f);
        Assert.That(RunUntil(() => merchant.body!.IsFacingEast, seconds: 1f));
    }

    [Test]
    public void WhoLosesAHeroGoesBackToThePatrol()
    {
        Enter(enemyLooksWest: true, "##########", "#........#", "#..h...e.#", "##########");
        Assert.That(RunUntil(() => enemy.ai.state == CreatureAIState.Pursuing, seconds: 1f));
        hero.ReturnCreatureToPool(reloadingScene: false);
        Run(seconds: 0.5f);
        Assert.That(enemy.ai.state, Is.EqualTo(CreatureAIState.Pursuing), "not at once");
        Assert.That(RunUntil(() => enemy.ai.state == CreatureAIState.Patrolling, seconds: 6f));
    }

    [TestCase("#..h...e...#", "#......f...#", TestName = "Whoever comes down on a friend steps down, though a hero waits on the other side")]
    [TestCase("#..h......e#", "#.........f#", TestName = "Whoever comes down on a friend at a wall steps down on the free side")]
    [TestCase("#..h...e####", "######.f####", TestName = "Whoever comes down on a friend in a pit finds room beside him")]
    public void NobodyStaysOnTheHeadOfAFriend(string upper, string lower)
    {
        Enter(enemyLooksWest: true, "############", "#..........#", upper, lower, "############");
        int onHead = 0, longest = 0;
        for (int frame = 0; frame < 600; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            Step();
            onHead = enemy.body!.ColliderBounds.Overlaps(friend.body!.ColliderBounds) ? onHead + 1 : 0;
            longest = Math.Max(longest, onHead);
        }

        Assert.That(longest, Is.LessThan(45));
    }

    [TestCase(0.2f, TestName = "Whoever comes down on two heroes at a wall steps down beside them")]
    [TestCase(0.8f, TestName = "Whoever comes down on a hero at a wall steps down beside him")]
    public void NobodyStaysOnTheHeadOfAHero(float toFriend)
    {
        Enter(enemyLooksWest: true, "############", "#..........#", "#...e......#", "####h......#", "#####......#", "############");
        ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('h') + new Vector2(toFriend, 0f));
        Run(seconds: 1.5f);
        Assert.That(MathF.Abs(enemy.body!.CenterPointPosition.X - hero.body!.CenterPointPosition.X), Is.GreaterThan(0.9f));
    }

    [TestCase("#..........#", "####h#######", TestName = "Whoever comes down on a hero in a pit hops out of it")]
    [TestCase("####.......#", "####h#######", TestName = "Whoever comes down on a hero in a pit hops out to the side that is free")]
    public void NobodyStandsOnAHeroInAPit(string above, string pit)
    {
        Enter(enemyLooksWest: true, "############", "#..........#", above.Remove(4, 1).Insert(4, "e"), pit, "############");
        int onHead = 0, longest = 0;
        for (int frame = 0; frame < 300; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            Step();
            onHead = enemy.body!.RestsOnSomebody ? onHead + 1 : 0;
            longest = Math.Max(longest, onHead);
        }

        Assert.That(longest, Is.LessThan(45));
    }

    [TestCase(9)]
    [TestCase(14)]
    public void NobodyRidesOnAHeroWhoJumps(int every)
    {
        Enter(enemyLooksWest: true, "############", "#..........#", "#..........#", "#e.........#", "#h.........#", "############");
        ground.Arm(enemy, InventoryItemID.Weapon_Scythe, ElementID.Physical);
        int onHead = 0, longest = 0;
        for (int frame = 0; frame < 600; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            hero.body!.requests.jump = frame % every == 0;
            Step();
            var way = enemy.body!.CenterPointPosition - hero.body.CenterPointPosition;
            onHead = MathF.Abs(way.X) < 0.9f && way.Y is > 1.2f and < 1.9f ? onHead + 1 : 0;
            longest = Math.Max(longest, onHead);
        }

        Assert.That(longest, Is.LessThan(30));
    }

    [TestCase(-0.4f, 2.3f, 0f, true, TestName = "Whoever strikes at a hero above him leaps into his blow")]
    [TestCase(-0.4f, 2.3f, -2.5f, false, TestName = "Whoever goes on as a foe leaps at him gets out of its way")]
    [TestCase(-1.2f, -2f, 0f, true, TestName = "Whoever strikes at a hero one step below him reaches him")]
    public void ABlowGoesUpAndDown(float x, float y, float goesOn, bool isStruck)
    {
        Enter(enemyLooksWest: true, "##########", "#........#", "#........#", "#....he..#", "#....#####", "##########");
        var edge = hero.body!.Object.Position.PlusX(-0.6f);
        var tell = enemy.body!.tell!;
        Assert.That(RunUntil(() => tell is { IsUrgent: true, SecondsLeft: < 0.3f }, seconds: 5f));
        enemy.body.Object.Position = edge;
        bool hasFlashed = false;
        for (int frame = 0; frame < 30 && !tell.IsDark; frame++)
        {
            hasFlashed |= tell.HasFlashed;
            hero.body.Object.Position = edge + new Vector2(hasFlashed ? x + goesOn : x, y);
            hero.body.thisRigidbody.Velocity = default;
            Step();
        }

        Assert.That(hero.creatureStruct.CurrentHealth < hero.creatureStruct.MaxHealth, Is.EqualTo(isStruck));
    }

    [Test]
    public void AHeroIsNotSafeAtTheMouthOfAShaft()
    {
        Enter(enemyLooksWest: true, "##########", "#...h.####", "#####.####", "#####e####", "##########");
        var mouth = hero.body!.Object.Position.PlusX(1.2f); // with one foot on its edge
        enemy.ai.OnCreatureReceivedDamage();
        Assert.That(RunUntil(() =>
        {
            hero.body.Object.Position = mouth;
            hero.body.thisRigidbody.Velocity = default;
            return hero.creatureStruct.CurrentHealth < hero.creatureStruct.MaxHealth;
        }, seconds: 5f));
    }

    [Test]
    public void AHeroIsNotSafeOnTheHeadOfAFoe()
    {
        Enter(enemyLooksWest: true, "##########", "#........#", "#....h...#", "#....e...#", "##########");
        enemy.ai.OnCreatureReceivedDamage();
        Assert.That(RunUntil(() => hero.body!.IsGrounded, seconds: 2f), "it comes out from under him");
        Assert.That(RunUntil(() => hero.creatureStruct.CurrentHealth < hero.creatureStruct.MaxHealth, seconds: 3f), "and strikes");
    }

    [Test]
    public void NoFlyerCarriesAHero()
    {
        Enter(enemyLooksWest: true, "##########", "#........#", "#........#", "#........#", "#........#", "#h......e#", "##########");
        var flyer = ground.AddCreature(CreatureTemplateID.Enemy_Zavivu, new Vector2(10f, 6f), allowAI: false);
        Run(seconds: 0.1f);
        hero.body!.Object.Position = flyer.body!.Object.Position.PlusY(flyer.body.ColliderBounds.Height + 0.3f);
        Assert.That(RunUntil(() => hero.body.ColliderBounds.Max.Y < flyer.body.ColliderBounds.Centre.Y, seconds: 1f));
    }

    [Test]
    public void WhoeverIsStruckAtTheEdgeOfAShaftFallsIn()
    {
        Enter(enemyLooksWest: true, "##########", "#........#", "#..he.####", "#####.####", "#####.####", "#####.####", "##########");
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        enemy.body!.Object.Position = enemy.body.Object.Position.PlusX(1.1f);
        int blows = 0;
        for (int frame = 0; frame < 240 && hero.body!.CenterPointPosition.Y - enemy.body.CenterPointPosition.Y < 3f; frame++)
        {
            hero.body.pendingMovementDirection = enemy.body.CenterPointPosition.X - hero.body.CenterPointPosition.X > 1.5f ? Direction.East : Direction.None;
            hero.body.requests.attackIsDown = hero.body.requests.attackIsDown_LEGIT = frame % 12 == 0;
            Step();
            blows += enemy.IsHurtAndAlive ? 1 : 0;
            enemy.creatureStruct.CurrentHealth = enemy.creatureStruct.MaxHealth;
        }

        Assert.That(hero.body!.CenterPointPosition.Y - enemy.body.CenterPointPosition.Y, Is.GreaterThan(3f));
        Assert.That(blows, Is.InRange(1, 8), "he may answer once before, and stands firm meanwhile");
    }

    [Test]
    public void NobodyStaysOnAHeadByStrikingAndWalkingBack()
    {
        Enter(enemyLooksWest: true, "##########", "#........#", "#....h...#", "#....e...#", "##########");
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        int onHead = 0, longest = 0;
        for (int frame = 0; frame < 600; frame++)
        {
            var (own, foe) = (hero.body!, enemy.body!);
            (enemy.creatureStruct.CurrentHealth, hero.creatureStruct.CurrentHealth) = (enemy.creatureStruct.MaxHealth, hero.creatureStruct.MaxHealth);
            own.pendingMovementDirection = foe.CenterPointPosition.X < own.CenterPointPosition.X ? Direction.West : Direction.East;
            own.requests.attackIsDown = own.requests.attackIsDown_LEGIT = frame % 12 == 0;
            Step();
            onHead = own.RestsOnSomebody ? onHead + 1 : 0;
            longest = Math.Max(longest, onHead);
        }

        Assert.That(longest, Is.InRange(1, 60));
    }

    [TestCase(-0.3f)]
    [TestCase(0.3f)]
    public void AHeroOnTheHeadOfALeaperInAPitIsStruck(float besideIt)
    {
        Enter(enemyLooksWest: true, "##########", "#........#", "#####h####", "#####e####", "##########");
        ground.Arm(enemy, InventoryItemID.Weapon_Scythe, ElementID.Physical);
        hero.body!.Object.Position += new Vector2(besideIt, 0f);
        Assert.That(RunUntil(() => hero.creatureStruct.CurrentHealth < hero.creatureStruct.MaxHealth, seconds: 6f));
    }

    [Test]
    public void WhoeverWasHeavedOffAHeadAndLeapsOnSteersHimself()
    {
        Enter(enemyLooksWest: true, "############", "#..........#", "#..........#", "#....h.....#", "#####e######", "############");
        var body = hero.body!;
        body.Object.Position = enemy.body!.Object.Position.PlusY(enemy.body.ColliderBounds.Height + 0.1f);
        Assert.That(RunUntil(() => body.thisRigidbody.Velocity.Y > 1f, seconds: 3f), "heaved");
        float from = body.Object.Position.X;
        for (int side = -1; side <= 1; side += 2)
        {
            for (int frame = 0; frame < 40; frame++)
            {
                body.pendingMovementDirection = side < 0 ? Direction.West : Direction.East;
                body.requests.jump = frame % 15 == 0;
                Step();
            }

            float to = body.Object.Position.X;
            Assert.That((to - from) * side, Is.GreaterThan(0.5f), $"side {side}");
            from = to;
        }
    }

    [TestCase("#....#####", TestName = "A foe in a pit heaves a hero off its head")]
    [TestCase("###.....##", TestName = "A foe in a pit heaves a hero off its head, to the side that is free")]
    public void NobodyStaysOnAHeadInAPit(string above)
    {
        Enter(enemyLooksWest: true, "##########", above, above.Remove(4, 1).Insert(4, "h"), "####e#####", "##########");
        int onHead = 0, longest = 0;
        for (int frame = 0; frame < 120; frame++)
        {
            Step();
            onHead = hero.body!.RestsOnSomebody ? onHead + 1 : 0;
            longest = Math.Max(longest, onHead);
        }

        Assert.That(longest, Is.InRange(1, 42));
        Assert.That(hero.body!.IsGrounded);
    }

    [TestCase("#####.####", "#####e####", "#####h####")]
    [TestCase("####...###", "####.e.###", "####.h.###")]
    public void WhoeverHasComeDownOnAHeroStrikesAsHeThreatens(string top, string middle, string bottom)
    {
        Enter(enemyLooksWest: true, "##########", top, middle, bottom, "##########");
        enemy.ai.OnCreatureReceivedDamage();
        int burns = 0, longest = 0, blows = 0;
        for (int frame = 0; frame < 600; frame++)
        {
            bool strikes = enemy.CurrentWeapon!.IsBusySwinging;
            Step();
            blows += !strikes && enemy.CurrentWeapon.IsBusySwinging ? 1 : 0;
            burns = enemy.body!.tell is { IsBurning: true, GivesWay: false } ? burns + 1 : 0;
            longest = Math.Max(longest, burns);
        }

        Assert.That(blows, Is.GreaterThan(2));
        Assert.That(longest, Is.LessThan(90), "frames");
    }

    [Test]
    public void AnArcherBehindAFriendDoesNotGlow()
    {
        Enter(enemyLooksWest: true, "##############", "#.h....f...e.#", "##############");
        ground.Arm(enemy, InventoryItemID.Weapon_Bow, ElementID.Physical);
        friend.ai.Enabled = false;
        for (int frame = 0; frame < 240; frame++)
        {
            Step();
            Assert.That(enemy.body!.tell is { IsShowing: true }, Is.False, $"frame {frame}");
        }
    }

    [Test]
    public void AnArcherOnHisWayToABetterPlaceThreatensAsSoonAsNobodyStandsBeforeHim()
    {
        Enter(enemyLooksWest: true, "##############", "#.h..f....e..#", "##############");
        ground.Arm(enemy, InventoryItemID.Weapon_Bow, ElementID.Physical);
        friend.ai.Enabled = false;
        Run(seconds: 3f);
        Assert.That(enemy.body!.pendingMovementDirection, Is.EqualTo(Direction.West));
        friend.body!.Object.Position = enemy.body.Object.Position.PlusX(4f);
        Assert.That(RunUntil(() => enemy.body.tell is { IsShowing: true }, seconds: 0.5f));
    }

    [Test]
    public void AnArcherWhoseFlameIsHalfwayUpShootsThoughAFriendStepsBeforeHim()
    {
        Enter(enemyLooksWest: true, "##############", "#.h.......e.f#", "##############");
        ground.Arm(enemy, InventoryItemID.Weapon_Bow, ElementID.Physical);
        friend.ai.Enabled = false;
        Assert.That(RunUntil(() => enemy.body!.tell is { IsUrgent: true, SecondsLeft: < CreatureTell.FlameDuration * 0.4f }, seconds: 5f));
        friend.body!.Object.Position = (hero.body!.Object.Position + enemy.body!.Object.Position) * 0.5f;
        Assert.That(RunUntil(() => Game.dungeonRoom.projectiles.Count > 0, seconds: 0.5f));
    }

    [Test]
    public void WhoeverWaitsStepsOutOfTheWayOfABlade()
    {
        Enter(enemyLooksWest: true, "####################", "#..................#", "#.h.......e........#", "####################");
        ground.Arm(enemy, InventoryItemID.Weapon_Bow, ElementID.Physical);
        Run(seconds: 1f);
        float x = enemy.body!.Object.Position.X;
        ground.Add(TrapStruct.NewStructForPinwheel(new Vector2(10f, 2f), TrapPositionID.WestBlock, new Vector2(x, 2f), new Vector2(x - 5f, 2f), lerpDuration: 4f));
        for (int frame = 0; frame < 60 * 15; frame++)
        {
            Step();
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            Assert.That(enemy.creatureStruct.HasFullHealth, $"frame {frame}");
        }
    }

    [Test]
    public void WhoeverIsPressedAgainstSpikesComesOutOfThem()
    {
        Enter(enemyLooksWest: true, "#########", "#.......#", "#.h....e#", "#########");
        ground.Arm(enemy, InventoryItemID.Weapon_Bow, ElementID.Physical);
        ground.Add(TrapStruct.New(DungeonRoomObjectID.Trap_Spikes, ground.CellOf('e'), TrapPositionID.EastBlock, Game.seedFactory_generic));
        var (body, target) = (hero.body!, enemy.body!);
        uint before = enemy.creatureStruct.MaxHealth;
        int hits = 0;
        for (int frame = 0; frame < 60 * 10; frame++)
        {
            // He goes after it, and leaves it no air.
            body.pendingMovementDirection = body.Object.Position.X < target.Object.Position.X ? Direction.East : Direction.West;
            Step();
            hits += enemy.creatureStruct.CurrentHealth < before ? 1 : 0;
            (enemy.creatureStruct.CurrentHealth, hero.creatureStruct.CurrentHealth) = (before, hero.creatureStruct.MaxHealth);
        }

        Assert.That(hits, Is.LessThan(2));
    }

    [Test]
    public void WhoeverFallsIntoAShaftPassesTheSpikesInIt()
    {
        Enter(enemyLooksWest: false, "############", "#..........#", "#..e....h..#", "#####..#####", "#####..#####", "############");
        for (int y = 1; y <= 2; y++)
            ground.Add(TrapStruct.New(DungeonRoomObjectID.Trap_Spikes, new Vector2(6f, y), TrapPositionID.EastBlock, Game.seedFactory_generic));
        float edge = enemy.body!.Object.Position.Y, lowest = edge;
        for (int frame = 0; frame < 60 * 15; frame++)
        {
            Step();
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            lowest = MathF.Min(lowest, enemy.body.Object.Position.Y);
            Assert.That(enemy.creatureStruct.HasFullHealth, $"frame {frame}");
        }

        Assert.That(lowest, Is.LessThan(edge - DungeonRoom.Scale), "it fell");
    }

    [TestCase("#.h.e............#", TestName = "A grenadier steps back before he throws")]
    [TestCase("#.h.fe...........#", TestName = "A grenadier spares his friends")]
    public void BombsAreForHeroes(string floor)
    {
        Enter(enemyLooksWest: true, "##################", "#................#", "#................#", floor, "##################");
        ground.Arm(enemy, InventoryItemID.Weapon_Grenade, ElementID.Fire);
        bool hasThrown = false;
        int hits = 0;
        for (int frame = 0; frame < 60 * 20; frame++)
        {
            Step();
            hasThrown |= Game.dungeonRoom.projectiles.Count > 0;
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            foreach (var foe in Database.faction_dark.creaturesOnScreen)
            {
                hits += foe.creatureStruct.HasFullHealth ? 0 : 1;
                foe.creatureStruct.CurrentHealth = foe.creatureStruct.MaxHealth;
            }
        }

        Assert.That(hasThrown);
        Assert.That(hits, Is.LessThan(4)); // of some eight: whoever strikes just then stays
    }

    [TestCase("####################", TestName = "Whoever rests in sight of a hero keeps out of traps")]
    [TestCase("############.###...#", TestName = "Whoever rests on a ledge never steps over its edge")]
    public void NobodyRestsInDanger(string floor)
    {
        Enter(enemyLooksWest: true, "####################", "#..................#", "#.h...........e....#", floor, "####################");
        ground.Arm(enemy, InventoryItemID.Weapon_Bow, ElementID.Physical);
        ground.Add(TrapStruct.NewStructForPinwheel(new Vector2(16f, 2f), TrapPositionID.WestBlock, new Vector2(32f, 4f), new Vector2(32f, 6f), lerpDuration: 2f));
        float height = enemy.body!.Object.Position.Y;
        for (int frame = 0; frame < 60 * 20; frame++)
        {
            Step();
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
        }

        Assert.That(enemy.creatureStruct.HasFullHealth, "no trap has met it");
        Assert.That(enemy.body.Object.Position.Y, Is.EqualTo(height).Within(0.2f), "it never fell");
    }

    [TestCase("#.h......e.........#", true, TestName = "A shooter who rests leaps out of the reach of whoever comes")]
    [TestCase("#.h...............e#", false, TestName = "A shooter with his back to a wall threatens whoever comes, though he would still rest")]
    public void NobodyWhoShootsWaitsBesideAHero(string floor, bool hasRoom)
    {
        const float Beside = 2.5f, Soon = 0.5f; // units, seconds
        Enter(enemyLooksWest: true, "####################", "#..................#", "#..................#", floor, "####################");
        ground.Arm(enemy, InventoryItemID.Weapon_Bow, ElementID.Physical);
        var (foe, own) = (enemy.body!, hero.body!);
        Assert.That(RunUntil(() => Game.dungeonRoom.projectiles.Count > 0, seconds: 10f));
        Assert.That(RunUntil(() => enemy.ai.AirWhileResting != null && foe.tell is { IsShowing: false }, seconds: 3f));
        own.Object.Position = own.Object.Position with { X = foe.Object.Position.X - Beside };
        Assert.That(RunUntil(() => hasRoom ? enemy.ai.Landing is { } landing && landing.X > foe.CenterPointPosition.X : foe.tell is { IsShowing: true }, Soon));
    }

    [Test]
    public void TheGreatComeDownFromTheirLedgeThoughTheyCouldShootFromThere()
    {
        Enter(enemyLooksWest: true, "###############", "#.............#", "#.............#", "#........e....#", "#........######", "#.h......######", "###############");
        enemy.creatureStruct.isElite = true;
        ground.Arm(enemy, InventoryItemID.Weapon_Bow, ElementID.Physical);
        Assert.That(RunUntil(HasComeDown, seconds: 15f));

        bool HasComeDown()
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            return enemy.body is { IsGrounded: true } body && body.CenterPointPosition.Y < hero.body!.CenterPointPosition.Y + 1f;
        }
    }

    [TestCase("############", "#..........#", "#..........#", "#.h....#####", "####.....e.#", "####..######", "####..######", "############", TestName = "The great come out from under an edge, over a gap")]
    [TestCase("############", "#..........#", "#..........#", "#..h.......#", "####.......#", "####.......#", "####.......#", "####....e..#", "############", TestName = "The great come up a high wall in one leap")]
    public void NobodyIsSafeFromTheGreatOnALedge(params string[] plan)
    {
        const float Beside = 5f; // units: his blow throws the hero away
        Enter(enemyLooksWest: true, plan);
        enemy.creatureStruct.isElite = true;
        var (foe, own) = (enemy.body!, hero.body!);
        var hit = new LastHitInfo { itemID = InventoryItemID.Weapon_Bow, factionID = FactionID.Light };
        enemy.creatureStruct.ReceiveDamage(hero, own.CenterPointPosition, new DamageBlob(1), null, hit); // so he knows of him
        bool burnsOnWay = false;
        Assert.That(RunUntil(() =>
        {
            burnsOnWay |= foe is { HasAFootOnRock: false, tell.IsShowing: true };
            return burnsOnWay && DistanceToHero() < Beside && foe.HasAFootOnRock;
        }, seconds: 4f), () => $"{DistanceToHero()} units are left");
        Assert.That(burnsOnWay);

        float DistanceToHero() => Vector2.Distance(foe.CenterPointPosition, own.CenterPointPosition);
    }

    [Test]
    public void OfTwoGreatOnesOneFightsAndTheOtherComesOnceHeIsSlain()
    {
        Enter(enemyLooksWest: true, "###############", "#.............#", "#.............#", "#f.....h.....e#", "###############");
        foreach (var great in new[] { enemy, friend })
        {
            great.creatureStruct.isElite = true;
            ground.Arm(great, InventoryItemID.Weapon_Axe, ElementID.Physical);
        }

        var place = hero.body!.Object.Position;
        Assert.That(RunUntil(() => Threatens(enemy) || Threatens(friend), seconds: 5f));
        var (first, second) = Threatens(enemy) ? (enemy, friend) : (friend, enemy);
        Assert.That(RunUntil(() => Threatens(second), seconds: 4f), Is.False);
        Assert.That(Database.faction_dark.creaturesOnScreen, Is.EqualTo(new[] { first }), "though the room has no other ground");
        first.creatureStruct.CurrentHealth = 0;
        first.SlayOrFallOver(default, forceZavivuExplosionNow: false);
        Assert.That(RunUntil(() => Threatens(second), seconds: 4f));
        Assert.That(Game.IsInRoom(second.body!.CenterPointPosition));

        bool Threatens(Creature one)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            hero.body!.Object.Position = place; // or a blow would throw him to the other one
            return one.body!.tell is { IsShowing: true };
        }
    }

    [Test]
    public void WhoeverFightsOneOfTheGreatHasHimToHimselfUntilHeIsSlain()
    {
        Enter(enemyLooksWest: true, "########################", "#......................#", "#......................#", "#......................#", "#..he.f................#", "########################");
        var rival = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, new Vector2(8f, 1f), faceWest: true, isElite: true);
        enemy.creatureStruct.isElite = true;
        foreach (var foe in new[] { enemy, friend, rival })
            ground.Arm(foe, InventoryItemID.Weapon_Axe, ElementID.Physical);
        var place = hero.body!.Object.Position;
        Assert.That(RunUntil(() => Threatens(enemy), seconds: 5f));
        RunUntil(() => Threatens(friend), seconds: 2f); // or has begun before
        Assert.That(RunUntil(() => Threatens(friend) || Threatens(rival), seconds: 4f), Is.False);
        Assert.That(DistanceTo(friend), Is.GreaterThan(4f), "units: on the edge of the ring");
        Assert.That(DistanceTo(rival), Is.GreaterThan(10f), "units: out of the picture");
        Slay(enemy);
        Assert.That(RunUntil(() => Threatens(rival), seconds: 4f), "he comes back at once, from wherever he has waited");
        Slay(rival);
        Assert.That(RunUntil(() => Threatens(friend), seconds: 10f), "two falls have driven him to the other end of the hall");

        static void Slay(Creature one)
        {
            one.creatureStruct.CurrentHealth = 0;
            one.SlayOrFallOver(default, forceZavivuExplosionNow: false);
        }

        float DistanceTo(Creature one) => Vector2.Distance(one.body!.CenterPointPosition, hero.body!.CenterPointPosition);

        bool Threatens(Creature one)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            hero.body!.Object.Position = place;
            return one.body!.tell is { IsShowing: true };
        }
    }

    [Test]
    public void TheGreatLeapOverAWallOnWhichNobodyCanStand()
    {
        Enter(enemyLooksWest: true, "###########", "#.........#", "#.........#", "#.........#", "#....s....#", "#.h..#..e.#", "###########");
        ground.Add(TrapStruct.New(DungeonRoomObjectID.Trap_Spikes, ground.CellOf('s'), TrapPositionID.Floor, Game.seedFactory_generic));
        enemy.creatureStruct.isElite = true;
        Assert.That(RunUntil(() =>
        {
            Game.fightWatch.HearBlow();
            return enemy.body!.CenterPointPosition.X < ground.CellOf('s').X * DungeonRoom.Scale - 1f;
        }, seconds: 5f));
    }

    [Test]
    public void NobodyGreatWaitsWhileSmallOnesShootAgainAndAgain()
    {
        Enter(enemyLooksWest: true, "####################", "#..................#", "#..................#", "#..................#", "#f........h.......e#", "####################");
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomNumber = 20; // where they shoot several times in a row
        friend.creatureStruct.isElite = true;
        ground.Arm(friend, InventoryItemID.Weapon_Bow, ElementID.Physical);
        ground.Arm(enemy, InventoryItemID.Weapon_LightningOrb, ElementID.Lightning);
        foreach (float x in (float[])[12f, 14f, 16f])
            ground.AddCreature(CreatureTemplateID.Enemy_Conductor, new Vector2(x, 1f), faceWest: true);
        int waits = 0, longest = 0;
        for (int frame = 0; frame < 1800; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            hero.body!.requests.jump = true;
            Step();
            waits = friend.body!.tell is { IsShowing: true, GivesWay: true } ? waits + 1 : 0;
            longest = Math.Max(longest, waits);
        }

        Assert.That(longest, Is.LessThan(90), "frames");
    }

    [Test]
    public void FoesStandFirmWhereTheFloorThrowsEverythingBack()
    {
        const float HighLeap = 12f; // units a second
        Enter(enemyLooksWest: true, "######", "#....#", "#....#", "#....#", "#....#", "#..e.#", "######");
        Game.dungeonRoom.Object.Find("Blocks")!.Get<MergedBlocks>()!.Material = new PhysicsMaterial(Friction: 0.4f, Bounce: 0.9f);
        enemy.ai.Enabled = false;
        enemy.body!.Leap(new Vector2(0f, HighLeap));
        Run(seconds: 2.2f);
        Assert.That(RunUntil(() => !enemy.body.HasAFootOnRock, seconds: 0.5f), Is.False);
    }

    [Test]
    public void WhoeverLeapsAsHeComesDownLeapsAsHighAsEver()
    {
        const float Lift = 6f; // units a second
        Enter(enemyLooksWest: true, "######", "#....#", "#..e.#", "#....#", "#....#", "######");
        enemy.ai.Enabled = false;
        Assert.That(RunUntil(() => enemy.body!.HasAFootOnRock, seconds: 2f));
        enemy.body!.Leap(new Vector2(0f, Lift));
        Step(2);
        Assert.That(enemy.body.thisRigidbody.Velocity.Y, Is.GreaterThan(Lift * 0.8f));
    }

    [TestCase("#######.....#/#######.f...#", 1, true, TestName = "whoever hears a fight comes to help")]
    [TestCase("#######.....#/#######.f...#", 3, true, TestName = "whoever hears a fight comes though three are there")]
    [TestCase("##########.##/##########.##/##########.##/##########.##/##########f##", 1, false, TestName = "whoever can't get out is seen to rage where he is")]
    [TestCase("#######.....#/#######.f...#", 3, true, InventoryItemID.Weapon_Grenade, TestName = "whoever throws comes though friends stand around the hero")]
    public void Helpers(string below, int opponents, bool comes, InventoryItemID weapon = InventoryItemID.Weapon_Axe)
    {
        Enter(enemyLooksWest: true, ["#############", "#...........#", "#...........#", "#.h..e......#", .. below.Split('/'), "#############"]);
        for (int i = 1; i < opponents; i++)
            ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('e') - new Vector2(i, 0f));
        ground.Arm(friend, weapon, ElementID.Physical);
        Assert.That(RunUntil(() => Game.fightWatch.IsOn, seconds: 5f));
        float back = 0f, forward = 0f; // degrees
        bool hasCome = RunUntil(
            () =>
            {
                hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
                float lean = friend.body!.puppet!.Body.LocalAngle;
                (back, forward) = (MathF.Max(back, lean), MathF.Min(forward, lean));
                return friend.ai.visiblePlayerCreature == hero;
            },
            seconds: 14f); // if his way was barred at first, he tries again
        Assert.That(hasCome, Is.EqualTo(comes));
        Assert.That(comes || back - forward > 25f, "one sees from afar that he is awake");
    }

    [Test]
    public void BlowsAreHeardBeforeAnybodyAnswersThem()
    {
        Enter(enemyLooksWest: true, "#############", "#...........#", "#...........#", "#.h..e......#", "#######.....#", "#######.f...#", "#############");
        enemy.BecomeStunned(10f);
        var blow = new LastHitInfo(InventoryItemID.Weapon_Axe, ElementID.Physical, FactionID.Light);
        bool hasCome = false;
        for (int i = 0; i < 8 && !hasCome; i++)
        {
            enemy.creatureStruct.CurrentHealth = enemy.creatureStruct.MaxHealth;
            enemy.creatureStruct.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(1, InventoryItemID.Weapon_Axe), null, blow);
            hasCome = RunUntil(() => friend.ai.visiblePlayerCreature == hero, seconds: 1f);
        }

        Assert.That(hasCome);
    }

    [TestCase("#.h..e.f.....#", false, true, TestName = "whoever has his back to a friend who is struck turns to the hero at once")]
    [TestCase("#.h..e.f.....#", true, true, TestName = "whoever has his back to a friend who is slain turns to the hero at once")]
    [TestCase("#.h..e....f..#", false, false, TestName = "whoever is far from a friend who is struck strolls on")]
    public void Witnesses(string row, bool isSlain, bool notices)
    {
        Enter(enemyLooksWest: true, "##############", "##############", row, "##############");
        var blow = new LastHitInfo(InventoryItemID.Weapon_Axe, ElementID.Physical, FactionID.Light);
        enemy.creatureStruct.ReceiveDamage(
            hero, hero.body!.CenterPointPosition, new DamageBlob(isSlain ? enemy.creatureStruct.CurrentHealth : 1, InventoryItemID.Weapon_Axe), null, blow);
        Assert.That(RunUntil(() => friend.ai.visiblePlayerCreature == hero && friend.body!.HasExclamation, seconds: 0.33f), Is.EqualTo(notices));
    }

    [TestCase("h", "e", false, TestName = "In a shaft a hero comes down past the foe on whose head he stands")]
    [TestCase("h", "e", true, TestName = "In a shaft a hero who sees stars comes down past the foe on whose head he stands")]
    [TestCase("e", "h", false, TestName = "In a shaft a foe comes down past the hero on whose head it stands")]
    [TestCase("e", "h", true, TestName = "In a shaft a foe comes down past a hero who sees stars")]
    public void NobodyStandsOnAHeadInAShaft(string above, string below, bool isStunned)
    {
        Enter(enemyLooksWest: true, "##########", "#####.####", $"#####{above}####", $"#####{below}####", "##########");
        if (isStunned)
            hero.creatureStruct.ApplyDebuff(DamageProfile_Debuff.Stun, beingAppliedForFirstTime: true, InventoryItemID.Null, tellServer: false);
        Assert.That(RunUntil(() => hero.body!.IsGrounded && enemy.body!.IsGrounded, seconds: 1.2f));
        Run(seconds: 0.5f);
        Assert.That(MathF.Abs(hero.body!.CenterPointPosition.X - enemy.body!.CenterPointPosition.X), Is.GreaterThan(0.4f), "both are seen");
    }

    [TestCase(0.05f, TestName = "A hero leaps out from under a foe on his head")]
    [TestCase(0.5f, TestName = "A hero leaps up past a foe who is about to come down on his head")]
    public void AHeroLeapsOutFromUnderAFoe(float air)
    {
        Enter(enemyLooksWest: true, "##########", "#........#", "#........#", "#...e....#", "#...h....#", "##########");
        float floor = hero.body!.CenterPointPosition.Y;
        Assert.That(RunUntil(() => enemy.body!.ColliderBounds.Min.Y - hero.body.ColliderBounds.Max.Y < air, seconds: 1f));
        hero.body.requests.jump = true;
        Assert.That(RunUntil(() => hero.body.CenterPointPosition.Y > floor + 1.5f, seconds: 0.5f));
    }

    [Test]
    public void NobodyIsJuggledOnAHead()
    {
        const float ComesDownIn = 2f, AnswersIn = 2.5f; // seconds
        Enter(enemyLooksWest: true, "##########", "#####e####", "#####.####", "#####h####", "##########");
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        enemy.BecomeStunned(10f);
        float floor = hero.body!.CenterPointPosition.Y;
        int frame = 0, blows = 0;
        bool WhileHeStrikes(Func<bool> condition, float seconds) => RunUntil(
            () =>
            {
                blows += enemy.IsHurtAndAlive ? 1 : 0;
                enemy.creatureStruct.CurrentHealth = enemy.creatureStruct.MaxHealth;
                hero.body.requests.attackIsDown = hero.body.requests.attackIsDown_LEGIT = ++frame % 14 == 0;
                hero.body.requests.jump = frame % 28 == 0;
                return condition();
            },
            seconds);
        Assert.That(WhileHeStrikes(() => enemy.body!.CenterPointPosition.Y < floor + 0.5f, ComesDownIn), "down");
        Assert.That(WhileHeStrikes(() => enemy.body!.tell!.Threatens, AnswersIn), "and awake");
        Assert.That(blows, Is.GreaterThan(1));
    }

    [TestCase(false, TestName = "a minion finds the way to its master")]
    [TestCase(true, TestName = "somebody is sent to a place")]
    public void Ways(bool isSent)
    {
        Enter(
            enemyLooksWest: false,
            "##############",
            "#............#",
            "#............#",
            "#.....###....#",
            "#..e..###..h.#",
            "##############");
        enemy.creatureStruct.factionID = FactionID.Light;
        if (isSent)
            enemy.ai.AStar_BeginNavigatingToSpecificWorldPoint(hero.body!.CenterPointPosition + new Vector2(2f, 0f));
        else
            enemy.BecomeMinionForParent(hero);
        Assert.That(RunUntil(() => isSent
            ? enemy.ai.HasReachedDestination
            : Vector2.Distance(enemy.body!.CenterPointPosition, hero.body!.CenterPointPosition) < 2.5f, seconds: 15f));
    }
}

/// <summary>s start, g goal, + the way that is expected, f a friend in the way, # rock.</summary>
public sealed class PathTests : GameTest
{
    [TestCase("s++g", TestName = "straight on")]
    [TestCase("s#g", TestName = "no way")]
    [TestCase("s#g/+#+/+++", TestName = "around a wall, not across its corners")]
    [TestCase("s.../####/...g", TestName = "no way between two halls")]
    [TestCase("sfg/.+.", TestName = "around a friend")]
    [TestCase("sfg", TestName = "through a friend where there is no other way")]
    public void Ways(string plan)
    {
        string[] rows = plan.Split('/');
        var cells = new Dictionary<Vector2, char>();
        for (int y = 0; y < rows.Length; y++)
        {
            for (int x = 0; x < rows[y].Length; x++)
                cells[new Vector2(x, -y)] = rows[y][x];
        }

        var grid = new Astar.Grid(cells.Keys.Where(cell => cells[cell] != '#'));
        var job = new Astar.Job_GetBestPath();
        job.taken.AddRange(grid.Nodes.Where(node => cells[node.vector] == 'f'));
        job.StartJob_GetBestPath(grid, cells.Keys.First(cell => cells[cell] == 's'), cells.Keys.First(cell => cells[cell] == 'g'), out _);
        Engine.RunUntil(() => job.IsDone);
        var expected = plan.Contains('+') ? cells.Keys.Where(cell => cells[cell] is 's' or '+' or 'g') : plan.Contains('#') ? [] : cells.Keys;
        Assert.That(job.bestPath.Select(static node => node.vector), Is.EquivalentTo(expected));
        Assert.That(grid.JobsInProgress, Is.Zero);
    }

    [TestCase(false, TestName = "over a pit in one leap")]
    [TestCase(true, TestName = "through the pit, if something bars that leap")]
    public void WaysWithoutBarredLeaps(bool isBarred)
    {
        Vector2 start = new(0f, 1f), goal = new(3f, 1f);
        var grid = new Astar.Grid([start.PlusY(1f), new(1f, 2f), new(2f, 2f), goal.PlusY(1f), start, new(1f, 1f), new(2f, 1f), goal, new(1f, 0f), new(2f, 0f)]);
        var job = new Astar.Job_GetBestPath { barred = isBarred ? (start, goal) : null };
        job.StartJob_GetBestPath(grid, start, goal, out _, onFoot: true);
        Engine.RunUntil(() => job.IsDone);
        Assert.That(job.IsOnFoot);
        Assert.That(job.bestPath.Any(static node => node.vector.Y == 0f), Is.EqualTo(isBarred));
    }

    [TestCase("......./s.....g/#.....#/#o....#", true, TestName = "on foot, out of a wide pit again, not over it")]
    [TestCase("..../s++g/#..#/#..#/#..#/#..#/#..#", true, TestName = "on foot, over a gap in one leap")]
    [TestCase("##../#g+./##+./#s+./###.", true, TestName = "on foot, onto the ledge above, around its edge")]
    [TestCase("g./#./#./#./#./#./s.", false, TestName = "not on foot, up to where nobody can leap")]
    public void WaysOnFoot(string plan, bool isOnFoot)
    {
        string[] rows = plan.Split('/');
        var cells = new Dictionary<Vector2, char>();
        for (int y = 0; y < rows.Length; y++)
        {
            for (int x = 0; x < rows[y].Length; x++)
                cells[new Vector2(x, -y)] = rows[y][x];
        }

        var job = new Astar.Job_GetBestPath();
        job.StartJob_GetBestPath(
            new Astar.Grid(cells.Keys.Where(cell => cells[cell] != '#')), cells.Keys.First(cell => cells[cell] == 's'), cells.Keys.First(cell => cells[cell] == 'g'), out _,
            onFoot: true);
        Engine.RunUntil(() => job.IsDone);
        Assert.That(job.IsOnFoot, Is.EqualTo(isOnFoot));
        Assert.That(job.bestPath.Select(static node => node.vector), Is.SupersetOf(cells.Keys.Where(cell => cells[cell] is 's' or 'o' or '+' or 'g')));
    }

    [Test]
    public void WhoeverLooksForAWayAgainAndAgainMakesNoGarbage()
    {
        var grid = new Astar.Grid([Vector2.Zero, Vector2.UnitX, Vector2.UnitX * 2f]);
        var job = new Astar.Job_GetBestPath();
        Assert.That(Garbage.Of(Search), Is.Zero);
        Assert.That(job.bestPath, Has.Count.EqualTo(3));

        void Search()
        {
            job.StartJob_GetBestPath(grid, Vector2.Zero, Vector2.UnitX * 2f, out _);
            while (!job.IsDone)
                Engine.Step();
        }
    }
}
