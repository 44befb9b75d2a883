/*
 * Lets two games play over lossy lines and brings one mishap after another upon them, to see that
 * both return to the run with what they owned. Each round waits until both are ready, lets them
 * rest, notes belongings and gold, causes the mishap and helps whoever is outside until all are
 * back. Then the notes are compared, and the party must reach another room before the next round.
 * Faults collected on the way are judged only at the end.
 */
using Cindervale.Server;

namespace Cindervale.Tests;

// The same two friends, on an evening on which everything goes wrong that can.
public sealed partial class EveningTests
{
    private const float Loss = 0.05f;

    private readonly List<SteppedLine> lines = [];

    private static readonly (string Name, Action<EveningTests> Happens)[] mishaps =
    [
        ("the lines stand still for 1 to 3 seconds", static it =>
        {
            // The lines take turns while the length goes 1, 2, 3, 1, 2, 3: the first stands still
            // for 1, 3 and 2 seconds, the second for 2, 1 and 3.
            for (int i = 0; i < 6; i++)
                it.Stall(seconds: 1 + i % 3, it.lines[i % 2]);
        }),
        ("the captain closes his game", static it => it.games.Find(static game => game.IsCaptain)!.CloseGame()),
        ("the server is killed", static it => it.KillServer()),
        ("one of them has a new network address", static it => it.lines[0].ChangeNetwork()),
        ("both are lost", static it => it.Stall(seconds: 10, [.. it.lines])),
        ("the other one has a new network address", static it => it.lines[1].ChangeNetwork()),
    ];

    [Explicit("Takes some minutes: dotnet test --filter WithAllThatHeOwned")]
    [TestCase(4), TestCase(5)]
    public void EverybodyEndsAtHisHeroWithAllThatHeOwned(int usualChance)
    {
        int chance = GameTest.ChanceOr(usualChance);
        TestContext.Out.WriteLine($"To have this evening again: dotnet test -e CHANCE={chance}");
        Jobs.KeepOrder = true;
        SeedFactory.Chance = new SeedFactory();
        SeedFactory.Chance.InitSeedFactory(chance);
        for (int i = 0; i < 2; i++)
        {
            lines.Add(new SteppedLine { Server = server.Port, Loss = Loss });
            // Neighbouring chances share no seed: 4 gives 8 and 9, 5 gives 10 and 11.
            games.Add(SteeredGame.InOwnWorld(chance * 2 + i));
            games[i].Connect(lines[i].Port, i == 0);
            // The second friend connects only once the first is in the run. The lambda reads the
            // loop variable itself, which works because the wait ends before it changes.
            PlayUntil(() => games[i].IsInRun);
        }

        PlayUntil(() => Run.CurrentRoomNumber > 0 && games.TrueForAll(static game => game.IsInRun), heroesPlay: true);
        // Six mishaps make 18 rounds, so each happens three times, in the order of the table.
        for (int visited = 0; visited < 3 * mishaps.Length; visited++)
        {
            PlayUntil(() => games.TrueForAll(static game => game.IsReady), heroesPlay: true);
            games.ForEach(static game => game.Rest());
            PlayFor(Minute / 10, heroesPlay: false); // whoever has just struck somebody still gets what falls from him
            int room = Run.CurrentRoomNumber;
            // Noted only after the rest, so that late loot is not mistaken for a difference made
            // by the mishap.
            List<string> before = games.ConvertAll(static game => (string)game.Belongings);
            List<uint> gold = games.ConvertAll(static game => (uint)game.Gold);
            var (name, happens) = mishaps[visited % mishaps.Length];
            TestContext.Out.WriteLine($"Room {room}: {name}");

            happens(this);
            PlayFor(Minute / 10, heroesPlay: false); // until they have noticed
            // Each try lasts 30 frames, so 120 of them give the friends 3600 frames, a minute of
            // play, to find back.
            for (int patience = 120; !games.TrueForAll(static game => game.IsInRun); patience--)
            {
                Assert.That(
                    patience, Is.GreaterThan(0), () => $"{name}: nobody finds back.\n{string.Join("\n", games.Select(static game => (string)game.Story))}");
                games.FindAll(static game => !game.IsInRun).ForEach(static game => game.LookForWayBack());
                PlayFor(30, heroesPlay: false);
            }

            Compare();
            Assert.That(games.ConvertAll(static game => (string)game.Belongings), Is.EqualTo(before), name);
            Assert.That(games.Zip(gold, static (game, before) => (uint)game.Gold >= before), Is.All.True, name); // some still lay about
            Assert.That(games.ConvertAll(static game => (int)game.Room), Is.All.EqualTo(Run.CurrentRoomNumber), name);
            room = Run.CurrentRoomNumber; // whoever was left alone in a corridor went on
            PlayUntil(() => Run.CurrentRoomNumber != room && games.TrueForAll(static game => game.IsInRun), heroesPlay: true);
        }

        Assert.That(faults.Values, Is.Empty);
    }

    /// <summary>
    /// Cuts the given lines together, for 60 frames to each second asked for, and then plays one
    /// more second with them open so that both ends can catch up.
    /// </summary>
    private void Stall(int seconds, params SteppedLine[] some)
    {
        Array.ForEach(some, static line => line.IsCut = true);
        PlayFor(seconds * 60, heroesPlay: false);
        Array.ForEach(some, static line => line.IsCut = false);
        PlayFor(60, heroesPlay: false);
    }

    /// <summary>Without a word, and without time to save anything.</summary>
    private void KillServer()
    {
        // The order matters. The lines are cut first, so that no farewell of the closing server
        // gets through. The files are read before it is disposed and written back afterwards,
        // which undoes whatever closing saved to them. Only then does a new server start from
        // them.
        lines.ForEach(static line => line.IsCut = true);
        var files = Directory.GetFiles(Path.Combine(Files.DataFolder, "online"), "*.cv2").ToDictionary(static path => path, System.IO.File.ReadAllBytes);
        server.Dispose();
        foreach (var (path, bytes) in files)
            System.IO.File.WriteAllBytes(path, bytes);
        server = new RelayServer(new ServerSettings { Port = 0 });
        Assert.That(server.Start());
        // Port 0 lets the system choose a free port, so the new server may listen elsewhere and
        // each line has to be pointed at it before it opens again.
        foreach (var line in lines)
            (line.Server, line.IsCut) = (server.Port, false);
    }
}
