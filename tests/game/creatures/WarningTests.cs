using System.Globalization;

namespace Cindervale.Tests;

/// <summary>Whatever a hero does, and whoever of both moves towards the other: he sees each attack coming.</summary>
public sealed class WarningTests : GameTest
{
    private static readonly string[] hall =
    [
        "####################",
        "#..................#",
        "#..................#",
        "#..................#",
        "#..................#",
        "#.h...........e....#",
        "####################",
    ];

    private static readonly string[] ledges =
    [
        "####################",
        "#..................#",
        "#..................#",
        "#....####..........#",
        "#..........####....#",
        "#..................#",
        "#.h..###.......e...#",
        "####################",
    ];

    private enum Manner
    {
        Stands,
        WalksAtIt,
        Strikes,
        RunsPast,
        JumpsOntoIt,
        FallsFromAbove,
        ComesFromAfar,
        LooksAway,
    }

    private static IEnumerable<CreatureTemplateID> PlainKinds =>
        Ruleset.Default.MainEnemies.Select(static group => group[0]).Concat(Ruleset.Default.MinorEnemies);

    private static IEnumerable<CreatureTemplateID> Kinds => Ruleset.Default.MainEnemies.SelectMany(static group => group)
        .Concat(Ruleset.Default.MinorEnemies).Concat(Ruleset.Default.RareEnemies).Append(CreatureTemplateID.Boss_Rozeradu);

    /// <summary>A bloat that swells bursts, whether or not anybody looks.</summary>
    private static IEnumerable<Manner> MannersTowards(CreatureTemplateID kind) =>
        Enum.GetValues<Manner>().Where(manner => manner != Manner.LooksAway || kind != CreatureTemplateID.Enemy_Bloat);

    private Camera? camera;

    private void Fight(WarningWatch watch, string[] plan, CreatureTemplateID kind, ushort room, Manner manner, int players, float seconds, bool isElite = false)
    {
        var ground = new TrainingGround(plan);
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomNumber = room;
        if (!camera.Exists())
            Camera.Main = camera = Make("camera", default, new Camera()).Get<Camera>();
        var heroes = new List<Creature>();
        for (int i = 0; i < players; i++)
        {
            heroes.Add(ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h') + new Vector2(i, 0f)));
            ground.Arm(heroes[i], InventoryItemID.Weapon_Axe, ElementID.Physical);
        }

        Creature? foe = null;
        for (int frame = 0; frame < seconds * 60f; frame++)
        {
            if (!foe.Exists() || !foe.body.Exists())
                foe = ground.AddCreature(kind, ground.CellOf('e'), isElite: isElite);
            foe.creatureStruct.CurrentHealth = foe.creatureStruct.MaxHealth;
            var (least, most) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            for (int i = 0; i < players; i++)
            {
                var (record, body) = (heroes[i].creatureStruct, heroes[i].body!);
                record.CurrentHealth = record.MaxHealth;
                record.RemoveDebuff(DebuffID.Poisoned);
                Act(body, foe.body!, i == 0 ? manner : Manner.Strikes, frame);
                (least, most) = (Vector2.Min(least, body.CenterPointPosition), Vector2.Max(most, body.CenterPointPosition));
            }

            bool looksAway = manner == Manner.LooksAway && frame % 97 < 40;
            camera!.Object.Position = (least + most) * 0.5f + new Vector2(looksAway ? 100f : 0f, 0f);
            camera.Size = MathF.Max(GameCamera.DefaultSize, (most.X - least.X) * 0.4f);
            Step();
            watch.Look(heroes);
        }
    }

    private static void Act(CreatureBody hero, CreatureBody foe, Manner manner, int frame)
    {
        var way = foe.CenterPointPosition - hero.CenterPointPosition;
        var (towards, away) = way.X > 0f ? (Direction.East, Direction.West) : (Direction.West, Direction.East);
        hero.pendingMovementDirection = Direction.None;
        switch (manner)
        {
            case Manner.WalksAtIt or Manner.Strikes or Manner.LooksAway:
                if (MathF.Abs(way.X) > 1.2f || !hero.IsFacingX(foe.CenterPointPosition.X))
                    hero.pendingMovementDirection = towards;
                hero.requests.jump = (way.Y > 1f || hero.IsFacingSomethingSolid) && frame % 30 == 0;
                hero.requests.attackIsDown = hero.requests.attackIsDown_LEGIT = manner == Manner.Strikes && frame % 20 == 0;
                break;
            case Manner.RunsPast:
                hero.pendingMovementDirection = frame / 200 % 2 == 0 ? Direction.East : Direction.West;
                hero.requests.jump = MathF.Abs(way.X) < 3f && frame % 25 == 0;
                break;
            case Manner.JumpsOntoIt:
                hero.pendingMovementDirection = frame % 240 < 60 ? away : towards;
                hero.requests.jump = frame % 240 > 60 && frame % 20 == 0;
                break;
            case Manner.FallsFromAbove:
                if (frame % 300 == 150)
                    hero.Object.Position = foe.CenterPointPosition + new Vector2(frame / 300 % 2 == 0 ? 0.9f : -0.9f, 4f);
                break;
            case Manner.ComesFromAfar:
                if (frame % 420 == 200)
                    hero.Object.Position = hero.Object.Position with { X = foe.CenterPointPosition.X > 20f ? 3f : 35f };
                hero.pendingMovementDirection = frame % 420 > 200 ? towards : Direction.None;
                hero.requests.jump = hero.IsFacingSomethingSolid && frame % 20 == 0;
                break;
        }
    }

    [TestCaseSource(nameof(PlainKinds))]
    public void NobodyStrikesOutOfNothing(CreatureTemplateID kind)
    {
        int attacks = 0;
        foreach (var manner in MannersTowards(kind))
        {
            var watch = new WarningWatch();
            Fight(watch, hall, kind, room: 38, manner, players: 1, seconds: 14f);
            Assert.That(watch.warnings, Is.All.GreaterThan(WarningWatch.Least), $"{manner}");
            Assert.That(watch.delays, Is.All.LessThan(WarningWatch.MostDelay), $"{manner}: he strikes when his flame says so");
            if (manner == Manner.Stands)
                Assert.That(watch.EmptyThreats, Is.Zero, "nobody threatens him for nothing");
            attacks += watch.warnings.Count;
        }

        Assert.That(attacks, Is.GreaterThan(5));
    }

    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior, false)]
    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior, true)]
    [TestCase(CreatureTemplateID.Enemy_Bushido, true)]
    [TestCase(CreatureTemplateID.Enemy_Leaper, true)]
    [TestCase(CreatureTemplateID.Enemy_FlameLord, true)]
    public void WhoeverSeesStarsThreatensNobody(CreatureTemplateID kind, bool isSwinging)
    {
        var ground = new TrainingGround(hall);
        Camera.Main = Make("camera", new Vector2(20f, 4f), new Camera { Size = 16f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(kind, ground.CellOf('h') + new Vector2(1.5f, 0f));
        for (int frame = 0; frame < 600 && !(isSwinging ? foe.CurrentWeapon is { IsBusySwinging: true } : foe.body!.tell!.IsShowing); frame++)
            Step();
        Assert.That(foe.body!.tell!.IsShowing);
        CreatureState.AffectCreature(Database.creatureState_stunned, foe, duration: 1f);
        for (int frame = 0; frame < 60; frame++)
        {
            Step();
            Assert.That(foe.body!.tell!.IsShowing, Is.False);
        }

        Run(CreatureTell.LeastFlame);
        Assert.That(hero.IsHurtAndAlive, Is.False, "he begins anew");
    }

    [Test]
    public void ALeapThatNobodySeesThreatensNobody()
    {
        var ground = new TrainingGround("####################", "#..................#", "#..................#", "#..................#", "#..h....e..........#", "####################");
        Camera.Main = Make("camera", new Vector2(20f, 4f), new Camera { Size = 16f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), isElite: true);
        Engine.RunUntil(() =>
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            return foe is { ai.Flies: true, body.tell.IsBurning: true };
        }, withinSeconds: 30f);
        Camera.Main!.Object.Position += new Vector2(100f, 0f);
        Step(2);
        Assert.That(foe is { ai.Flies: true, body.tell.IsShowing: false }, "back in the picture, it begins anew");
    }

    [TestCase(CreatureTemplateID.Enemy_Leaper, 1)]
    [TestCase(CreatureTemplateID.Enemy_Bushido, 38)]
    [TestCase(CreatureTemplateID.Enemy_Bandit, 38)]
    public void AGlowEndsWithItsBlow(CreatureTemplateID kind, int room)
    {
        var ground = new TrainingGround(hall);
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomNumber = (ushort)room;
        Camera.Main = Make("camera", new Vector2(20f, 4f), new Camera { Size = 16f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(kind, ground.CellOf('h') + new Vector2(3f, 0f));
        int hits = 0, sinceHit = 0, burnt = 0;
        for (int frame = 0; frame < 1800; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            Step();
            bool isHit = hero.creatureStruct.CurrentHealth < hero.creatureStruct.MaxHealth;
            sinceHit = isHit ? 0 : sinceHit + 1;
            hits += isHit ? 1 : 0;
            bool burns = foe.body!.tell!.IsBurning;
            if (hits > 0 && sinceHit == 3 && foe.CurrentWeapon is not (StunBombWeapon or GrenadeWeapon)) // a bomb bursts while the next is announced
                Assert.That(burns, Is.False, $"after blow {hits}");
            if (!burns && burnt > 0)
                Assert.That(burnt / 60f, Is.GreaterThan(WarningWatch.Least), $"{sinceHit} frames after blow {hits}");
            burnt = burns ? burnt + 1 : 0;
        }

        Assert.That(hits, Is.GreaterThan(4));
    }

    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior)]
    [TestCase(CreatureTemplateID.Enemy_Bushido)]
    [TestCase(CreatureTemplateID.Enemy_FlailKnight)]
    public void AGlowTellsHowSoonTheBlowComes(CreatureTemplateID kind)
    {
        const int Before = 12; // frames
        var ground = new TrainingGround(hall);
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomNumber = 38;
        Camera.Main = Make("camera", new Vector2(20f, 4f), new Camera { Size = 16f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(kind, ground.CellOf('h') + new Vector2(3f, 0f));
        Step(3); // until both are as strong as they will be
        var told = new List<float>();
        int hits = 0;
        for (int frame = 0; frame < 1200; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            Step();
            told.Add(foe.body!.tell!.SecondsLeft);
            if (hero.creatureStruct.CurrentHealth == hero.creatureStruct.MaxHealth)
                continue;
            hits++;
            Assert.That(told[^(Before + 1)], Is.EqualTo(Before / 60f).Within(0.06f), $"before blow {hits}");
        }

        Assert.That(hits, Is.GreaterThan(4));
    }

    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior)]
    [TestCase(CreatureTemplateID.Enemy_Bushido)]
    [TestCase(CreatureTemplateID.Enemy_Leaper)]
    [TestCase(CreatureTemplateID.Enemy_Archer)]
    [TestCase(CreatureTemplateID.Enemy_Conductor)]
    [TestCase(CreatureTemplateID.Enemy_Grenadier)]
    [TestCase(CreatureTemplateID.Enemy_FlameLord)]
    public void EachBlowComesAsLongAfterTheFlash(CreatureTemplateID kind)
    {
        var ground = new TrainingGround(hall);
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomNumber = 38;
        Camera.Main = Make("camera", new Vector2(20f, 4f), new Camera { Size = 16f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(kind, ground.CellOf('h') + new Vector2(3f, 0f));
        Step(3); // until both are as strong as they will be
        int blows = 0, sinceFlash = 0;
        bool flashed = false, wasDark = false, flies = foe.CurrentWeapon is RangedWeapon { ProjectileTemplate: not null }; // then one sees that
        for (int frame = 0; frame < 1200; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            Step();
            var tell = foe.body!.tell!;
            sinceFlash = tell.Flash > 0f && !flashed ? 0 : sinceFlash + 1;
            if (sinceFlash == 0 && blows % 2 == 1)
                hero.LetAnswer(); // a trap strikes him in this moment
            if (tell.IsDark && !wasDark)
            {
                Assert.That(sinceFlash / 60f, Is.EqualTo(CreatureTell.FlashBefore).Within(0.03f), $"before blow {++blows}");
                Assert.That(flashed, $"he is white until blow {blows}");
                Assert.That(tell.edge!.Enabled, Is.EqualTo(tell.StrikesStill), $"nothing burns after blow {blows}");
            }

            if (hero.creatureStruct.CurrentHealth < hero.creatureStruct.MaxHealth)
                Assert.That(flashed || flies, $"who is dark strikes nobody, as blow {blows} does");
            (flashed, wasDark) = (tell.Flash > 0f, tell.IsDark);
        }

        Assert.That(blows, Is.GreaterThan(4));
    }

    /// <summary>He has as long to answer as whoever waits for it.</summary>
    [Test]
    public void WhoeverRunsIntoAScytheIsStruckWhenItsFlashSaysSo()
    {
        var ground = new TrainingGround(hall);
        Camera.Main = Make("camera", new Vector2(20f, 4f), new Camera { Size = 16f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Leaper, ground.CellOf('h') + new Vector2(4f, 0f)).body!;
        Engine.RunUntil(() => foe is { tell.HasFlashed: true, IsGrounded: false });
        Assert.That(foe.tell!.SecondsAfterFlash, Is.GreaterThan(0.1f));
        hero.body!.Object.Position = foe.Object.Position.PlusX(-1f);
        while (foe.tell.SecondsAfterFlash > 0.06f)
        {
            Step();
            Assert.That(hero.IsHurtAndAlive, Is.False);
        }

        Run(0.1f);
        Assert.That(hero.IsHurtAndAlive);
    }

    [TestCase(0.8f)]
    [TestCase(1.5f)]
    [TestCase(2.5f)]
    [TestCase(4.2f)]
    [TestCase(4.6f)] // it only grazes him
    public void AFlailBurnsBeforeItHurtsAndOnlyThen(float distance)
    {
        var ground = new TrainingGround(hall);
        Camera.Main = Make("camera", new Vector2(20f, 4f), new Camera { Size = 16f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var knight = ground.AddCreature(CreatureTemplateID.Enemy_FlailKnight, ground.CellOf('e'));
        Step(3); // until he is as strong as he will be
        int hits = 0, sinceHit = 0, burnt = 0, calm = 0, warnings = 0;
        for (int frame = 0; frame < 1800; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            if (!knight.CurrentWeapon!.IsBusySwinging)
                hero.body!.Object.Position = knight.body!.Object.Position.PlusX(-distance);
            Step();
            var tell = knight.body!.tell!;
            int burntBefore = burnt;
            burnt = tell is { IsBurning: true } and { edge.Risen: > 0f } ? burnt + 1 : 0;
            warnings += burnt == 1 ? 1 : 0;
            calm += knight.CurrentWeapon.IsBusySwinging && burnt == 0 ? 1 : 0;
            if (++sinceHit == 3 && hits > 0)
                Assert.That(burnt, Is.Zero, $"after blow {hits}");
            if (hero.creatureStruct.CurrentHealth == hero.creatureStruct.MaxHealth)
                continue;
            (hits, sinceHit) = (hits + 1, 0);
            Assert.That(burntBefore / 60f, Is.GreaterThan(WarningWatch.Least), $"seconds before blow {hits}");
        }

        Assert.That(hits, Is.GreaterThan(10), "in half a minute, however near he stands");
        Assert.That(warnings, Is.LessThanOrEqualTo(hits + 1), "each is followed by a blow");
        Assert.That(calm, Is.GreaterThan(120), "frames in which it circles and hurts nobody");
    }

    /// <summary>The ball circles, and wherever he comes from, he has time to raise his shield.</summary>
    [Test]
    public void WhoeverRunsIntoTheBallOfAFlailHasSeenItsOwnerInGold()
    {
        const int Least = 9; // frames
        var ground = new TrainingGround(hall);
        Camera.Main = Make("camera", new Vector2(20f, 4f), new Camera { Size = 16f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var knight = ground.AddCreature(CreatureTemplateID.Enemy_FlailKnight, ground.CellOf('e')).body!;
        Step(3); // until he is as strong as he will be
        int hits = 0, gold = 0;
        bool hasFaded = false;
        for (int frame = 0; frame < 3600; frame++)
        {
            hero.creatureStruct.CurrentHealth = hero.creatureStruct.MaxHealth;
            if (frame % 37 == 0)
                hero.body!.Object.Position = knight.creature.CurrentWeapon is Flail { IsBusySwinging: true } flail ? flail.ball.Position.PlusY(-0.8f) : knight.Object.Position.PlusX(3f);
            int before = gold;
            Step();
            gold = knight.tell!.Flash > 0f ? gold + 1 : 0;
            hasFaded |= hero.body!.headRenderer!.Tint.A < 0.5f;
            if (hero.creatureStruct.CurrentHealth == hero.creatureStruct.MaxHealth)
                continue;
            hits++;
            Assert.That(before, Is.GreaterThanOrEqualTo(Least), $"frames before blow {hits}");
        }

        Assert.That(hits, Is.GreaterThan(5));
        Assert.That(hasFaded, "where it came too early to hurt him");
    }

    [Explicit("Prints how long each kind is seen before it strikes: see docs/creatures.md")]
    [Test]
    public void PrintTableOfWarnings()
    {
        TestContext.Progress.WriteLine("| kind | attacks | announced too late | median | 5 % | least | empty threats | outshone | later than said, 95 % | at most |\n|---|---|---|---|---|---|---|---|---|---|");
        string only = Environment.GetEnvironmentVariable("KINDS") ?? "";
        foreach (var kind in Kinds.Where(kind => only.Split(',').Any(word => kind.ToString().Contains(word))))
        {
            var watch = new WarningWatch();
            foreach (var manner in MannersTowards(kind))
            {
                foreach (ushort room in (ushort[])[3, 12, 25, 38])
                {
                    Fight(watch, hall, kind, room, manner, players: 1 + (room + (int)manner) % 2, seconds: 20f, isElite: room == 25);
                    Fight(watch, ledges, kind, room, manner, players: 2 - (room + (int)manner) % 2, seconds: 20f, isElite: room == 25);
                }
            }

            TestContext.Progress.WriteLine(string.Create(CultureInfo.InvariantCulture, $"| {kind.ToString().Replace("Enemy_", "")} | {watch}"));
        }
    }
}
