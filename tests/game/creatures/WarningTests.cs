/*
 * Sets heroes steered by a script against one creature at a time and measures how long its tell
 * showed before each attack. Fight builds the room, has Act write each hero's inputs, steps the
 * game by a frame and then lets a WarningWatch look at the outcome. NobodyStrikesOutOfNothing
 * asserts on a fresh watch for each manner, while PrintTableOfWarnings gathers all fights of a
 * kind in one watch and only prints. Health is refilled before each step, so that a fight lasts
 * its full time.
 */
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

    /// <summary>
    /// Both tests run through all members, so a new one is tried at once, but its hero just stands
    /// until Act has a case for it. The numeric value also decides how many heroes fight in the
    /// table.
    /// </summary>
    private enum Manner
    {
        Stands,
        WalksAtIt,
        Strikes,
        RunsPast,
        JumpsOntoIt,
        FallsFromAbove,
        ComesFromAfar,
    }

    /// <summary>All but flyers, whose saws never rest.</summary>
    private static IEnumerable<CreatureTemplateID> PlainKinds =>
        Ruleset.Default.MainEnemies.Select(static group => group[0]).Concat(Ruleset.Default.MinorEnemies)
            .Where(static kind => CreatureTemplate.Get(kind) is { fliesTowardsTarget: false });

    /// <summary>
    /// Unlike PlainKinds this takes every member of each main group, not just the first, and keeps
    /// the flyers.
    /// </summary>
    private static IEnumerable<CreatureTemplateID> Kinds => Ruleset.Default.MainEnemies.SelectMany(static group => group)
        .Concat(Ruleset.Default.MinorEnemies).Concat(Ruleset.Default.RareEnemies).Append(CreatureTemplateID.Boss_Rozeradu);

    /// <summary>
    /// Kept between fights, since one test calls Fight many times; another is made only when this
    /// one no longer exists.
    /// </summary>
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
            // A foe that is gone is replaced in the same place, so one fight may show the watch
            // several creatures.
            if (!foe.Exists() || !foe.body.Exists())
                foe = ground.AddCreature(kind, ground.CellOf('e'), isElite: isElite);
            foe.creatureStruct.CurrentHealth = foe.creatureStruct.MaxHealth;
            var (least, most) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            for (int i = 0; i < players; i++)
            {
                var (record, body) = (heroes[i].creatureStruct, heroes[i].body!);
                record.CurrentHealth = record.MaxHealth;
                record.RemoveDebuff(DebuffID.Poisoned);
                // Only the first hero follows the manner under test; a second one always strikes.
                Act(body, foe.body!, i == 0 ? manner : Manner.Strikes, frame);
                (least, most) = (Vector2.Min(least, body.CenterPointPosition), Vector2.Max(most, body.CenterPointPosition));
            }

            camera!.Object.Position = (least + most) * 0.5f;
            // The view widens once heroes are far apart: 30 units between them ask for a size of
            // 12, and the default is the lower limit.
            camera.Size = MathF.Max(GameCamera.DefaultSize, (most.X - least.X) * 0.4f);
            Step();
            // The watch must look after the step, for it compares tells, health and hits with
            // those of the frame before.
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
            case Manner.WalksAtIt or Manner.Strikes:
                // Within 1.2 units he stops, unless the foe is behind him; then he takes a step
                // just to turn round.
                if (MathF.Abs(way.X) > 1.2f || !hero.IsFacingX(foe.CenterPointPosition.X))
                    hero.pendingMovementDirection = towards;
                hero.requests.jump = (way.Y > 1f || hero.IsFacingSomethingSolid) && frame % 30 == 0;
                // The button is down for one frame in 20 and up for the rest, so each press is a
                // new one.
                hero.requests.attackIsDown = hero.requests.attackIsDown_LEGIT = manner == Manner.Strikes && frame % 20 == 0;
                break;
            case Manner.RunsPast:
                hero.pendingMovementDirection = frame / 200 % 2 == 0 ? Direction.East : Direction.West;
                hero.requests.jump = MathF.Abs(way.X) < 3f && frame % 25 == 0;
                break;
            case Manner.JumpsOntoIt:
                // Each round of 240 frames is a run-up: 60 frames away from the foe, then 180
                // towards it, with jumps at frames 80, 100 and so on up to 220.
                hero.pendingMovementDirection = frame % 240 < 60 ? away : towards;
                hero.requests.jump = frame % 240 > 60 && frame % 20 == 0;
                break;
            case Manner.FallsFromAbove:
                // At frame 150 he is put 4 units above the foe and slightly to its right, at frame
                // 450 to its left, at 750 to its right again.
                if (frame % 300 == 150)
                    hero.Object.Position = foe.CenterPointPosition + new Vector2(frame / 300 % 2 == 0 ? 0.9f : -0.9f, 4f);
                break;
            case Manner.ComesFromAfar:
                // At frame 200 of each 420 he is moved to the side of the room where the foe is
                // not, and walks back for the rest of the round.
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
        foreach (var manner in Enum.GetValues<Manner>())
        {
            var watch = new WarningWatch();
            Fight(watch, hall, kind, room: 38, manner, players: 1, seconds: 14f);
            // A blow without any tell is noted as 0 seconds and fails here.
            Assert.That(watch.warnings, Is.All.GreaterThan(WarningWatch.Least), $"{manner}");
            if (manner == Manner.Stands)
                Assert.That(watch.EmptyThreats, Is.Zero, "nobody threatens him for nothing");
            attacks += watch.warnings.Count;
        }

        // An empty list passes the check of all warnings above, so this makes sure that the kind
        // did attack.
        Assert.That(attacks, Is.GreaterThan(5));
    }

    [Explicit("Prints how long each kind is seen before it strikes: see docs/creatures.md")]
    [Test]
    public void PrintTableOfWarnings()
    {
        TestContext.Progress.WriteLine("| kind | attacks | announced too late | median | 5 % | least | empty threats |\n|---|---|---|---|---|---|---|");
        string only = Environment.GetEnvironmentVariable("KINDS") ?? "";
        // KINDS holds pieces of names parted by commas, and case matters: "Bloat,Leaper" prints
        // each kind whose name contains one of the two.
        foreach (var kind in Kinds.Where(kind => only.Split(',').Any(word => kind.ToString().Contains(word))))
        {
            var watch = new WarningWatch();
            foreach (var manner in Enum.GetValues<Manner>())
            {
                foreach (ushort room in (ushort[])[3, 12, 25, 38])
                {
                    // The two plans share three heroes between them: room 3 with Stands puts two
                    // in the hall and one on the ledges, room 12 the other way round.
                    Fight(watch, hall, kind, room, manner, players: 1 + (room + (int)manner) % 2, seconds: 20f, isElite: room == 25);
                    Fight(watch, ledges, kind, room, manner, players: 2 - (room + (int)manner) % 2, seconds: 20f, isElite: room == 25);
                }
            }

            TestContext.Progress.WriteLine(string.Create(CultureInfo.InvariantCulture, $"| {kind.ToString().Replace("Enemy_", "")} | {watch}"));
        }
    }
}
