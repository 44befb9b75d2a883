using Cindervale.Server;

namespace Cindervale.Tests;

/// <summary>
/// Friends play for an evening: whole games and their server, with journeys home, deals, falls, lost connections and a new beginning. Every message that the
/// server refuses, every error in a log, and whatever one machine knows differently is told at the end.
/// </summary>
public sealed partial class EveningTests : WithRegistry
{
    private const int Rooms = 40, RoomsOfShortEvening = 5, RoomOfDeath = 25;
    private const int Minute = 60 * 60; // frames

    /// <summary>In the log of the server.</summary>
    private static readonly string[] faultsOfGames = ["is refused", "is damaged", nameof(DisconnectReason.MessageNotAllowed)];

    /// <summary>Which of his things are junk, and how he chooses his weapons, only the player himself sees; the server keeps it for him.</summary>
    private static readonly Dictionary<System.Type, byte[]> own = new(RecordDifferences.Own)
    {
        [typeof(InventoryItemStruct)] = [12],
        [typeof(PlayerStruct)] = [.. RecordDifferences.Own[typeof(PlayerStruct)], 9],
    };

    private readonly List<dynamic> games = [];
    private readonly Dictionary<string, string> faults = []; // the first of each kind
    private RelayServer server = null!;
    private string folder = "";
    private int helpAfter = 2 * Minute; // for whoever finds neither key nor way

    private GameStruct Run => server.Games.Single().Run;

    [SetUp]
    public void Open()
    {
        Loop.Reset();
        NetworkPort.KeepsStep = true;
        folder = Path.Combine(Path.GetTempPath(), $"cindervale-server-{Guid.NewGuid():N}", "data"); // its claim lies beside it
        Files.Open(folder);
        Log.Written += message =>
        {
            if (message.Type is LogType.Error or LogType.Exception || Array.Exists(faultsOfGames, message.Text.Contains))
                Note(message.Text);
        };
        server = new RelayServer(new ServerSettings { Port = 0 });
        Assert.That(server.Start());
    }

    [TearDown]
    public void Close()
    {
        games.ForEach(static game => game.Dispose());
        games.Clear();
        lines.ForEach(static line => line.Dispose());
        lines.Clear();
        faults.Clear();
        server.Dispose();
        SeedFactory.Chance = null;
        Directory.Delete(Path.GetDirectoryName(folder)!, recursive: true);
        Loop.Reset();
    }

    [Test]
    public void NothingGoesWrongAtFirst() => Play(players: 2, RoomsOfShortEvening, isCuddly: true, GameTest.ChanceOr(1));

    /// <summary>Each time another evening, if CHANCE is "any".</summary>
    [Explicit("Takes some minutes: dotnet test --filter WholeEveningWithFriends")]
    [TestCase(2, false), TestCase(3, true), TestCase(4, false)]
    public void NothingGoesWrongInAWholeEveningWithFriends(int players, bool isCuddly) => Play(players, Rooms, isCuddly, GameTest.ChanceOr(players));

    /// <summary>Almost a thousand frames a second, and nothing but flails: whoever holds one asks for it to circle in each of them.</summary>
    [Explicit("Takes the better part of an hour: dotnet test --filter OnFastMachines")]
    [Test]
    public void NobodyIsLetGoInAWholeEveningOnFastMachines()
    {
        var weapons = Ruleset.Default.WeaponPool;
        var usual = weapons.ToArray();
        Array.Fill(weapons, InventoryItemID.Weapon_Flail);
        try
        {
            Play(players: 3, Rooms, isCuddly: true, GameTest.ChanceOr(3), onFastMachines: true);
        }
        finally
        {
            usual.CopyTo(weapons, 0);
        }
    }

    private void Play(int players, int rooms, bool isCuddly, int chance, bool onFastMachines = false)
    {
        TestContext.Out.WriteLine($"To have this evening again: dotnet test -e CHANCE={chance}");
        helpAfter = onFastMachines ? Minute / 2 : 2 * Minute; // it would take hours otherwise
        Meet(players, chance, onFastMachines);
        if (isCuddly)
        {
            games[0].BeCuddly();
            PlayUntil(() => Run.difficultyMode.IsCuddly);
        }

        // No way leads on from the last cuddly room.
        for (int visited = 0; visited < rooms && (!isCuddly || Run.CurrentRoomNumber < GameMode.RoomCapInclusive_Cuddly); visited++)
            PlayRoom(visited);
        Compare();
        foreach (string fault in games.SelectMany(static game => (string[])game.Faults))
            Note(fault);
        Assert.That(faults.Values, Is.Empty);
    }

    private void Meet(int players, int chance, bool onFastMachines = false)
    {
        SeedFactory.Chance = new SeedFactory();
        SeedFactory.Chance.InitSeedFactory(chance);
        for (int i = 0; i < players; i++)
        {
            games.Add(SteeredGame.InOwnWorld(unchecked(chance * 4 + i)));
            if (onFastMachines)
            {
                games[i].FramesAtOnce = 16;
                games[i].LearnTheFlail();
            }

            games[i].Connect(server.Port, i == 0);
            PlayUntil(() => games[i].IsInRun);
        }
    }

    private void PlayRoom(int visited)
    {
        if (Run is { CurrentRoomNumber: 0, DungeonHasBegun: true })
            Travel(); // both reached for something else on a waypoint
        int room = Run.CurrentRoomNumber;
        var one = games[visited / 2 % games.Count];
        games.ForEach(static game => game.Rest());
        PlayFor(Minute / 6);
        if (visited == RoomOfDeath && !Run.difficultyMode.unlimitedLives)
        {
            BeginAnew();
            return;
        }

        if (visited % 5 == 3 && Run.difficultyMode.unlimitedLives)
            FallTogether();

        if (visited % 3 == 2)
            one.Fall();
        PlayUntil(() => games.TrueForAll(static game => game.IsReady), heroesPlay: true);
        Compare();
        if (visited % 4 == 1)
        {
            one.LoseConnection();
            PlayFor(Minute / 20, heroesPlay: false);
            one.FindBack();
            PlayUntil(() => one.IsInRun);
            Compare();
        }

        if (visited % 4 == 3 && HaveWaypoint())
        {
            Travel();
            PlayUntil(() => games.TrueForAll(static game => game.IsReady), heroesPlay: true);
            if (HaveWaypoint()) // or somebody was already on his way through the door
                Travel();
        }

        PlayUntil(() => Run.CurrentRoomNumber != room && games.TrueForAll(static game => game.IsInRun), heroesPlay: true);
    }

    private bool HaveWaypoint() => games.TrueForAll(static game => game.HasWaypoint);

    private void Travel()
    {
        int from = Run.CurrentRoomNumber;
        games.ForEach(static game => game.Rest());
        PlayUntil(() => Run.CurrentRoomNumber != from && games.TrueForAll(static game => game.IsInRun), everySecond: () =>
        {
            if (AreStillThere() && games.Exists(static game => game.Lies))
            {
                // He fell beside it, and helping him up takes longer than a press.
                PlayUntil(() => !AreStillThere() || games.TrueForAll(static game => game.Stands), heroesPlay: true);
                games.ForEach(static game => game.Rest());
            }

            if (!AreStillThere())
                return;
            games.ForEach(static game => game.StepOntoWaypoint());
            PlayFor(20, heroesPlay: false);
            if (AreStillThere())
                games.ForEach(static game => game.PressUse());
        });
        Compare();

        bool AreStillThere() => Run.CurrentRoomNumber == from && games.TrueForAll(static game => game.IsInRun);
    }

    /// <summary>Whoever has lives without end gets up again, and nobody takes offence, however often that happens.</summary>
    private void FallTogether()
    {
        PlayUntil(() => games.TrueForAll(static game => game.Stands)); // they may have gone on meanwhile
        games.ForEach(static game => game.Fall());
        PlayUntil(() => games.TrueForAll(static game => game.Lies), everySecond: () => games.ForEach(static game =>
        {
            if (!game.Lies)
                game.Fall(); // whoever had just been struck was spared
        }));
        PlayUntil(() => games.TrueForAll(static game => game.Stands));
        Compare();
    }

    /// <summary>Also if they have another life left.</summary>
    private void BeginAnew()
    {
        games.ForEach(static game => game.Rest());
        PlayUntil(() => Run.CurrentRoomNumber == 0 && games.TrueForAll(static game => game.IsInRun && game.Room == 0), everySecond: () => games.ForEach(game =>
        {
            if (Run.CurrentRoomNumber != 0 && game.IsInRun)
                game.Fall();
            game.BeginAgain();
        }));
        Compare();
    }

    /// <summary>What they know is the same as soon as all words have arrived; some are always on their way.</summary>
    private void Compare()
    {
        List<string> lasting = [];
        for (int look = 0; look < 20; look++)
        {
            PlayFor(7 + look, heroesPlay: false); // somebody may be hurt at a steady beat, and the word of it is on its way at each
            var known = Read(Run.Bytes);
            List<string> now = [.. games.SelectMany(game => RecordDifferences.Between(known, Read((byte[])game.Knowledge), own))];
            lasting = look == 0 ? now : lasting.FindAll(known => now.Exists(difference => PlaceOf(difference) == PlaceOf(known)));
            if (lasting.Count == 0)
                break;
        }

        foreach (string ghost in games.SelectMany(static game => (string[])game.Ghosts))
            Note(ghost);
        foreach (string difference in lasting)
        {
            Note(
                $"{difference}. Health of all heroes: {SteeredGame.HealthOfHeroes(Run)}; {string.Join("; ", games.Select(static game => (string)game.Health))}",
                PlaceOf(difference));
        }

        static string PlaceOf(string difference) => difference[..difference.IndexOf(':', StringComparison.Ordinal)];
    }

    /// <summary>Each machine measures somebody when it needs him. Here, all of them have just done so.</summary>
    private static GameStruct Read(byte[] knowledge)
    {
        var run = GameStruct.NewFromUncompressedBytes(knowledge)!;
        foreach (var creature in run.netIDDatabase.creatureStructs.Values)
            creature.Measure();
        return run;
    }

    private void Note(string fault, string? kind = null) =>
        faults.TryAdd(string.Concat((kind ?? fault).Where(static letter => !char.IsDigit(letter))),
            $"Room {(server?.Games.Count > 0 ? Run.CurrentRoomNumber : 0)}: {fault}");

    private string WhatServerKnows => $"""
        {server.Games.Single()}, ended: {Run.PartyHasDiedOrTouchedKittenStatue},
        eastern door: {Run.CurrentDungeonRoomStruct?.GetEasternDoorStruct(Run.netIDDatabase)?.doorState}
        captain: {Run.captainPlayerNetID}, players: {string.Join(", ", Run.netIDDatabase.playerStructs.Values.Select(static player =>
            $"{player.netID} {player.connectionStatus} with {player.CreatureStruct?.CurrentHealth} health"))}
        """;

    #region Frames

    private void PlayFor(int frames, bool heroesPlay = true)
    {
        for (; frames > 0; frames--)
            PlayFrame(_ => heroesPlay);
    }

    private void PlayFrame(Func<dynamic, bool> plays)
    {
        Loop.RunFrameWithoutScene(1f / 60f, server.Frame);
        lines.ForEach(static line => line.Carry());
        games.ForEach(game => game.Frame(plays(game)));
    }

    private void PlayUntil(Func<bool> holds, bool heroesPlay = false, Callback? everySecond = null)
    {
        for (int frame = 1; !holds(); frame++)
        {
            if (frame > 10 * Minute || games.Exists(static game => game.Room > 0 && !game.IsOnline))
            {
                Assert.Fail($"Room {Run.CurrentRoomNumber}: nobody gets on.\n{WhatServerKnows}\n{string.Join("\n", faults.Values)}\n" +
                    $"{string.Join("\n", games.Select(static game => (string)game.Story))}");
            }

            if (frame % 60 == 0)
                everySecond?.Invoke();
            if (frame % helpAfter == 0 && heroesPlay)
                games[0].FindKey();
            if (frame % helpAfter == helpAfter / 2 && heroesPlay)
                games.ForEach(static game => game.FindWay()); // they look for each other, and always miss each other
            PlayFor(1, heroesPlay);
        }
    }

    #endregion
}
