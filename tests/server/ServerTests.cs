/*
 * Starts a RelayServer for each test and lets ScriptedPlayers talk to it over loopback, then
 * checks what they heard and what the server's own records say. Open and Close set up and clear
 * away the server, its folder and the static switches. In between, server and players move when
 * RunUntil turns the loop, so a test says something, runs until an answer is there, and then
 * asserts. Connect, Enter, ComeIn and Follow take players through the stages of joining and
 * changing rooms, in that order. Where a test must show that something was ignored, it sends a
 * harmless message afterwards and waits for that one: messages keep their order, so the earlier
 * ones have been dealt with by then.
 */
using System.Net;
using System.Net.Http;
using System.Net.Sockets;
using System.Threading;
using Cindervale.Server;

namespace Cindervale.Tests;

/// <summary>The server as players meet it: over the real network, with real runs.</summary>
public sealed partial class ServerTests : WithRegistry
{
    /// <summary>
    /// Open puts a fresh one here before each test, so the null is never what a test sees.
    /// </summary>
    private RelayServer server = null!;
    /// <summary>
    /// Frame polls whoever is in here and Close disposes them. A test that disposes a player in the
    /// middle usually takes him out as well, so that Frame does not poll him further.
    /// </summary>
    private readonly List<ScriptedPlayer> players = [];
    /// <summary>
    /// One for each player who connects while isFarAway holds; the newest player talks through the
    /// last one.
    /// </summary>
    private readonly List<BadLine> lines = [];
    /// <summary>
    /// Connect reads this at the moment of connecting, so players who are already there keep the
    /// way they came by.
    /// </summary>
    private bool isFarAway;
    /// <summary>
    /// The inner "data" folder. Its parent has the unique name and is what Close deletes.
    /// </summary>
    private string folder = "";

    [SetUp]
    public void Open()
    {
        Loop.Reset();
        NetworkPort.KeepsStep = true; // a machine that is busy for some seconds must not cost anybody his connection
        folder = Path.Combine(Path.GetTempPath(), $"cindervale-server-{Guid.NewGuid():N}", "data"); // its claim lies beside it
        Files.Open(folder);
        // Port 0 lets the system pick a free port, so tests do not collide with other programs.
        // The real number has to be read from server.Port.
        server = new RelayServer(new ServerSettings { Port = 0 });
        Assert.That(server.Start());
    }

    [TearDown]
    public void Close()
    {
        // Players go first, then the lines between, then the server, so that each end is gone
        // before what it talks to.
        players.ForEach(static player => player.Dispose());
        players.Clear();
        lines.ForEach(static line => line.Dispose());
        lines.Clear();
        // The fixture object is shared by its tests and KeepsStep is static, so whatever GoFarAway
        // changed would otherwise reach into the next test.
        isFarAway = NetworkPort.KeepsStep = false;
        server.Dispose();
        // Going one level up from "data" also removes what was put beside it.
        Directory.Delete(Path.GetDirectoryName(folder)!, recursive: true);
        Loop.Reset();
    }

    /// <summary>Words travel at the pace of the real clock, and some are lost.</summary>
    private void GoFarAway()
    {
        // Call this before the first Connect: only players who connect afterwards get a BadLine.
        // The switches are set before the restart, so the new server begins under them.
        isFarAway = true;
        NetworkPort.KeepsStep = false;
        RestartServer();
    }

    /// <summary>What other threads do takes its time on a busy machine.</summary>
    private void RunUntil(Func<bool> holds)
    {
        // The condition is checked before each frame, so one that holds already costs no frame.
        // Otherwise there are at most 12,000 rounds, which is 120 seconds of loop time and, with 5
        // ms of sleep each, at least a minute on the clock; then the test fails instead of
        // hanging.
        for (int left = 12_000; !holds(); left--)
        {
            Assert.That(left, Is.GreaterThan(0), "Nobody answers.");
            Loop.RunFrameWithoutScene(0.01f, Frame);
            // Sockets and other threads need real time, which the 0.01 seconds told to the loop do
            // not give them.
            Thread.Sleep(5);
        }
    }

    private void Frame()
    {
        // The server goes first, so that players can already find in this round what it has just
        // sent.
        server.Frame();
        players.ForEach(static player => player.Poll());
    }

    private ScriptedPlayer Connect(byte[]? key = null)
    {
        // Each far player gets a line of his own. The seed is the number of lines so far (0, 1, 2
        // and so on), so a test has the same seeds on every run.
        if (isFarAway)
            lines.Add(new BadLine(server.Port, seed: lines.Count));
        // The key is how a player is known again: pass the Key of an earlier player to come back
        // as him, or nothing to be somebody new.
        var player = new ScriptedPlayer(isFarAway ? lines[^1].Port : server.Port) { Key = key ?? RunKey.New() };
        // He must be in the list before the wait below, because Frame polls nobody else and he
        // would never notice that he is connected.
        players.Add(player);
        RunUntil(() => player.IsConnected);
        return player;
    }

    /// <summary>
    /// Returns once the player is welcomed and sits in his room. It is for players who are let in;
    /// whoever is to be refused needs Connect and SayHello, since the wait for the welcome would
    /// fail the test.
    /// </summary>
    private ScriptedPlayer Enter(NetworkClientIntentionID intention, string name, byte[]? key = null)
    {
        var player = Connect(key);
        player.SayHello(intention, name, "mice");
        // ComeIn looks for the player by the ID in his Welcome, so the handshake has to be here
        // first.
        RunUntil(() => player.Heard(Network.message_handshakeWithRelayServer).Count > 0);
        ComeIn(player);
        return player;
    }

    /// <summary>His machine has built the room.</summary>
    private void ComeIn(ScriptedPlayer player)
    {
        // The reports follow the order of a real machine: dark first, then the room is built.
        // InitialLoad marks this as arriving, where Follow reports a change of rooms without it.
        player.Report(NetworkMessage_DungeonRoomTransitionHelper.Desire_PlayerHasFadedToBlack, DungeonRoomLoadType.InitialLoad);
        player.Report(NetworkMessage_DungeonRoomTransitionHelper.Desire_PlayerFinishedLoadingRoom);
        // This waits for the server's own view of the seat, not for a message, so that what a test
        // says next comes from somebody who is in the room.
        RunUntil(() => server.Games.Any(game => game.Seats.Exists(seat => seat.PlayerNetID == player.Welcome.newPlayerNetID && seat.Step == SeatStep.InRoom)));
    }

    /// <summary>Everybody hears that the party leaves, goes dark, and builds the room that the server has made.</summary>
    private void Follow(params ScriptedPlayer[] party)
    {
        // Remember the number before anybody reports darkness, because the server moves on after
        // that and the change could no longer be seen.
        ushort from = Run.CurrentRoomNumber;
        RunUntil(() => party.All(static player => player.IsToldToLeave));
        foreach (var player in party)
            player.Report(NetworkMessage_DungeonRoomTransitionHelper.Desire_PlayerHasFadedToBlack);
        // Any other number will do, since a waypoint may lead back, as from room 1 to room 0.
        RunUntil(() => Run.CurrentRoomNumber != from);
        // Nothing waits for these last reports. A test that needs everybody seated must wait for
        // SeatStep.InRoom itself.
        foreach (var player in party)
            player.Report(NetworkMessage_DungeonRoomTransitionHelper.Desire_PlayerFinishedLoadingRoom);
    }

    /// <summary>
    /// The parts of a tuple are evaluated from left to right, so Mia has opened the run before Tom
    /// asks to join it.
    /// </summary>
    private (ScriptedPlayer Captain, ScriptedPlayer Friend) EnterTwo() =>
        (Enter(NetworkClientIntentionID.ConnectingAsHost, "Mia"), Enter(NetworkClientIntentionID.ConnectingAsClient, "Tom"));

    /// <summary>
    /// This is the server's own run, looked up anew on each use, so it also finds the new one after
    /// a restart. Tests change it directly between two waits, to get into a situation without
    /// playing up to it.
    /// </summary>
    private GameStruct Run => server.Games.First().Run;

    [Test]
    public void FriendsMeetInTheSameRunAndSeeEachOtherWalk()
    {
        var (captain, friend) = EnterTwo();
        // Mia was alone when she was welcomed, so she learns of Tom by this message; Tom finds
        // both names in his Welcome, in the order in which they came.
        RunUntil(() => captain.Heard(Network.message_playerJoinedGame).Count > 0);
        Assert.That(captain.Heard(Network.message_playerJoinedGame)[0].creatureStruct.netID, Is.EqualTo(friend.Hero.netID));
        Assert.That(friend.Welcome.gameStruct.netIDDatabase.playerStructs.Values.Select(static player => player.name), Is.EqualTo(["Mia", "Tom"]));

        friend.Say(Network.message_setCreatureMovementState, new(friend.Hero.netID, new Vector2(3f, 4f), Direction.East));
        RunUntil(() => captain.Heard(Network.message_setCreatureMovementState).Count > 0);
        Assert.That(friend.Heard(Network.message_setCreatureMovementState), Is.Empty, "Who walks need not be told.");
        // The captain has heard of the step, so the server's record must have it too.
        Assert.That(Run.netIDDatabase.GetCreatureStruct(friend.Hero.netID)!.CurrentBodyWorldPosition, Is.EqualTo(new Vector2(3f, 4f)));
    }

    [Test]
    public void BadLinesCarryEverythingOnceAndInOrder()
    {
        GoFarAway();
        var (captain, friend) = EnterTwo();
        // Each step carries its own number as X, so a lost, doubled or swapped one shows in the
        // list.
        for (int i = 0; i < 200; i++)
            friend.Say(Network.message_setCreatureMovementState, new(friend.Hero.netID, new Vector2(i, 0f), Direction.East));
        // At least 200, so that a doubled step ends the wait and is caught by the comparison
        // instead of running out of time. NUnit compares the floats with the integers by value.
        RunUntil(() => captain.Heard(Network.message_setCreatureMovementState).Count >= 200);
        Assert.That(captain.Heard(Network.message_setCreatureMovementState).ConvertAll(static it => it.B.X), Is.EqualTo(Enumerable.Range(0, 200)));
    }

    [Test]
    public void WhateverStrangersKnockWithFriendsComeIn()
    {
        GoFarAway();
        // This plain socket stands where a server would be and catches the first packet a player
        // sends.
        using var wall = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        wall.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        // He is not in the list of players and nobody polls him; the blocking Receive below counts
        // on him knocking by himself.
        using var caller = new ScriptedPlayer(((IPEndPoint)wall.LocalEndPoint!).Port);
        byte[] knock = new byte[200];
        // Receive fills the array first and returns the length, then Resize cuts the array to it.
        // What remains is the packet without the unused end.
        Array.Resize(ref knock, wall.Receive(knock));
        // One stranger for each byte, each from a socket of its own, with that byte set to 255 and
        // the others as they were. A packet of 50 bytes would give 50 strangers.
        for (int i = 0; i < knock.Length; i++)
        {
            using var stranger = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
            stranger.SendTo([.. knock[..i], byte.MaxValue, .. knock[(i + 1)..]], new IPEndPoint(IPAddress.Loopback, server.Port));
        }

        // The waits inside are the check: they fail if either friend is not let in.
        EnterTwo();
    }

    [Test]
    public void RunsAreListedByTheNameUnderWhichTheServerWasAsked()
    {
        EnterTwo();
        List<GameHeartbeat> runs = [];
        // The lambda keeps each list it fetches, so the assertions below look at the very one in
        // which both players were counted.
        RunUntil(
            () => (runs = JsonCodec.FromOutside<List<GameHeartbeat>>(server.ListGames("keep.example"))!).Exists(static run => run.currentPlayerCount == 2));
        Assert.That(runs[0].ExistingGameNetID, Is.EqualTo(Run.netID));
        Assert.That((runs[0].address, runs[0].port, runs[0].hasPassword), Is.EqualTo(("keep.example", (ushort)server.Port, (byte)1)));
        // "mice" is the password with which Enter says hello.
        Assert.That(server.ListGames(""), Does.Not.Contain("mice"), "Passwords are nobody's business.");
    }

    [Test]
    public void ThePortOfTheGamesAlsoTellsWhichThereAre()
    {
        // Without a web port of its own the service answers at the number of the games. Both fit
        // there, because the games use UDP and HTTP uses TCP.
        using var web = new WebService(new ServerSettings { WebPort = null }, server);
        Assert.That(web.Start());
        EnterTwo();
        RunUntil(() => server.ListGames("").Contains("Tom"));
        using var client = new HttpClient();
        List<GameHeartbeat> Ask(string query)
        {
            // The request is not awaited, so that RunUntil can keep the server's frames going
            // while it is under way. Result then returns at once, or throws if the request failed.
            var asked = client.GetStringAsync($"http://localhost:{server.Port}/Games.json{query}");
            RunUntil(() => asked.IsCompleted);
            return JsonCodec.FromOutside<List<GameHeartbeat>>(asked.Result)!;
        }

        Assert.That(Ask("").Single().port, Is.EqualTo(server.Port));
        Assert.That(Ask("?version=1.0&devCommandsEnabled=1"), Is.Empty, "Developers would spoil their run.");
    }

    [Test]
    public void TheLongestHelloIsHeard()
    {
        // This character takes three bytes in UTF-8, so 32 of them make 96 bytes, where Latin
        // letters would make 32.
        string longest = new('界', 32);
        var player = Connect();
        // Every part of the hello is filled to its length at once, with as many own runs as
        // OwnOnlineRuns.Most allows. What the answer says does not matter: any packet shows that
        // the hello was read.
        player.SayHello(NetworkClientIntentionID.GettingOnlineCoopSavedGames, longest, longest,
            looks: new(CreatureBodyID.GoatLord, CharacterClassID.AxeMaster, longest), savedGame: "ABCDE",
            ownRuns: [.. Enumerable.Repeat(7UL, OwnOnlineRuns.Most)]);
        RunUntil(() => player.Packets.Count > 0);
        player = Connect();
        player.SayHello(NetworkClientIntentionID.ConnectingAsHost, longest, longest, looks: new(CreatureBodyID.GoatLord, CharacterClassID.AxeMaster, longest));
        RunUntil(() => player.Packets.Count > 0);
    }

    /// <summary>
    /// Each case has one thing wrong and the rest right, so the reason is clear. The number of
    /// players inside counts the captain: with 4, Mia and Tom 1 to Tom 3 are there and the stranger
    /// would be the fifth; with 1, the loop adds nobody.
    /// </summary>
    [TestCase("cats", null, 1, ExpectedResult = DisconnectReason.IncorrectPassword)]
    [TestCase("mice", "0.9.9", 1, ExpectedResult = DisconnectReason.VersionMismatch)]
    [TestCase("mice", null, 4, ExpectedResult = DisconnectReason.GameIsFull)]
    public DisconnectReason? StrangersStayOutside(string password, string? version, int playersInside)
    {
        Enter(NetworkClientIntentionID.ConnectingAsHost, "Mia");
        for (int i = 1; i < playersInside; i++)
            Enter(NetworkClientIntentionID.ConnectingAsClient, $"Tom {i}");
        var stranger = Connect();
        stranger.SayHello(NetworkClientIntentionID.ConnectingAsClient, "Eve", password, version: version);
        RunUntil(() => stranger.SentAwayWith != null);
        return stranger.SentAwayWith;
    }

    [TestCase(false)]
    [TestCase(true)]
    public void AHitIsAHitForEverybodyAndTheServerSaysWhoDies(bool overBadLines)
    {
        if (overBadLines)
            GoFarAway();
        var (captain, friend) = EnterTwo();
        // The archer is put straight into the server's records, in the room where the party
        // stands, so that the test knows his ID and health. The key he carries is what he drops
        // below.
        var enemy = new CreatureStruct
        {
            creatureTemplateID = CreatureTemplateID.Enemy_Archer,
            factionID = FactionID.Dark,
            parentDungeonRoomNetID = Run.currentDungeonRoomNetID,
        };
        enemy.gibIDsToSpawnOnDeath.Add(GibID.Key_Yellow);
        Run.netIDDatabase.InsertNewStruct(enemy, NetIDType.Master);
        enemy.Measure();
        uint health = enemy.MaxHealth;

        // A player sends the damage he did, and the server answers with the health that is left.
        // With a maximum of 10, a hit of 1 comes back as 9.
        friend.Say(Network.message_dealDamageToCreature, new(enemy.netID, 1, 0f, Vector2.One));
        RunUntil(() => captain.Heard(Network.message_dealDamageToCreature).Count > 0 && friend.Heard(Network.message_dealDamageToCreature).Count > 0);
        Assert.That(captain.Heard(Network.message_dealDamageToCreature)[0], Is.EqualTo(new NetworkStruct<NetID, uint>(enemy.netID, health - 1)));

        // One health is gone already, so a hit of the full amount surely kills.
        friend.Say(Network.message_dealDamageToCreature, new(enemy.netID, health, 0f, Vector2.One));
        // Each hears it in his own time.
        RunUntil(() => captain.Heard(Network.message_spawnGib).Count > 0 && friend.Heard(Network.message_slayOrFallCreature).Count > 0);
        Assert.That(friend.Heard(Network.message_slayOrFallCreature)[0].A, Is.EqualTo(enemy.netID));

        // Both reach for the key; one gets it.
        var key = captain.Heard(Network.message_spawnGib)[0].A;
        // Both messages leave before another frame runs, so the server has to choose between them.
        captain.Say(Network.message_pickUpTemporaryItem, new(captain.Hero.netID, key.netID));
        friend.Say(Network.message_pickUpTemporaryItem, new(friend.Hero.netID, key.netID));
        RunUntil(() => captain.Heard(Network.message_pickUpTemporaryItem).Count > 0 && friend.Heard(Network.message_pickUpTemporaryItem).Count > 0);
        Assert.That(Run.netIDDatabase.GetGibStruct(key.netID)!.IsBeingHeld);
        Assert.That(friend.Heard(Network.message_pickUpTemporaryItem), Has.Count.EqualTo(1));

        // The press that throws it strikes nobody.
        var (bearer, other) = Run.netIDDatabase.GetGibStruct(key.netID)!.beingHeldByCreatureNetID == friend.Hero.netID ? (friend, captain) : (captain, friend);
        // The first press throws the key and is not passed on, the second is a real blow. As
        // messages keep their order, hearing seed 2 first proves that seed 1 was held back.
        foreach (ushort seed in new ushort[] { 1, 2 })
            bearer.Say(Network.message_setCreatureAttackState, new(bearer.Hero.netID, InputActionState.Down, seed));
        RunUntil(() => other.Heard(Network.message_setCreatureAttackState).Count > 0);
        Assert.That(other.Heard(Network.message_setCreatureAttackState)[0].seed, Is.EqualTo(2));
    }

    [Test]
    public void HeroesLookAsTheirPlayersHaveEarnedIt()
    {
        // Enter has no way to pass looks, so the hello is said by hand. The Welcome already holds
        // the hero, and nobody has to enter the room.
        var player = Connect();
        player.SayHello(NetworkClientIntentionID.ConnectingAsHost, "Mia", looks: new(CreatureBodyID.GoatLord, CharacterClassID.AxeMaster, "Mia"));
        RunUntil(() => player.Heard(Network.message_handshakeWithRelayServer).Count > 0);
        Assert.That(player.Hero.creatureBodyID, Is.EqualTo(CreatureBodyID.GoatLord));
    }

    [Test]
    public void WhoeverBecomesStrongerHasAllOfHisNewHealth()
    {
        var (captain, friend) = EnterTwo();
        uint before = friend.Hero.CurrentHealth;
        friend.Say(Network.message_setCreatureBody2, new(friend.Hero.netID, (ushort)CreatureBodyID.FlailKnight2));
        // The hit of 1 is there to make the server name the health that is left. More than before,
        // even after the hit, means that the stronger body came with its added health filled.
        friend.Say(Network.message_dealDamageToCreature, new(friend.Hero.netID, 1, 0f, Vector2.One));
        RunUntil(() => captain.Heard(Network.message_dealDamageToCreature).Count > 0);
        Assert.That(captain.Heard(Network.message_dealDamageToCreature)[0].B, Is.GreaterThan(before));
    }

    [Test]
    public void WhoeverIsLostComesBackToHisHero()
    {
        var (captain, friend) = EnterTwo();
        // Set by hand, so that the run is past its home room without anybody walking there.
        Run.HighestRoomNumberReached = 1;
        var hero = friend.Hero.netID;
        var weapon = friend.Hero.inventoryStruct.itemNetIDs[0];
        // The weapon goes into slot 4 of the grid, and then he changes to the radial layout. The
        // grid must keep its slots although it is no longer the one in use.
        friend.Say(Network.message_setWeaponSelectorPrefs, new(WeaponSelectorLayoutID.Grid, 1, 5, default));
        friend.Say(Network.message_setWeaponSelectorSlotData, new((byte)WeaponSelectorLayoutID.Grid, 4, weapon));
        friend.Say(Network.message_setWeaponSelectorPrefs, new(WeaponSelectorLayoutID.Radial, 2, 4, default));
        // The jump comes last, so once the captain hears it the server has taken in the three
        // settings before it.
        friend.Say(Network.message_makeCreatureJump, new(hero, Vector2.One, default));
        RunUntil(() => captain.Heard(Network.message_makeCreatureJump).Count > 0);
        friend.Dispose();
        players.Remove(friend);

        // The name would not be enough; the old key brings him back to the hero with the same ID.
        friend = Enter(NetworkClientIntentionID.ConnectingAsClient, "Tom", friend.Key);
        Assert.That(friend.Hero.netID, Is.EqualTo(hero));
        Assert.That(friend.Hero.ParentPlayerStruct!.weaponSelectorData.grid_slotDatas.Select(static slot => slot.itemNetID),
            Is.EqualTo(new[] { default, default, default, default, weapon }), "His weapons lie where he put them.");
        Assert.That(captain.IsConnected);
    }

    [Test]
    public void WhatWaitedOnTheLineIsNoFlood()
    {
        var (captain, friend) = EnterTwo();
        // All 1500 are sent before the server gets a frame, as if they had piled up. They must all
        // be passed on and cost him nothing.
        Speak(1500); // three seconds in a large crowd
        RunUntil(() => friend.Heard(Network.message_makeCreatureFaceDirection).Count == 1500);
        Assert.That(captain.IsConnected);
        // The condition is asked once per frame, so this adds 20 messages every 0.01 seconds, or
        // 2000 a second, where the crowd above made 500. Kept up, that must end the connection.
        RunUntil(() =>
        {
            Speak(20);
            return !captain.IsConnected;
        });
        Assert.That(captain.SentAwayWith, Is.EqualTo(DisconnectReason.MessageNotAllowed));

        void Speak(int times)
        {
            // The loop stops as soon as he is sent away, so nothing is said on a closed
            // connection.
            for (int i = 0; i < times && captain.IsConnected; i++)
                captain.Say(Network.message_makeCreatureFaceDirection, new(captain.Hero.netID, Direction.East));
        }
    }

    /// <summary>It costs a hundred times what other answers do, and the server has one thread for all runs.</summary>
    [Test]
    public void NobodyKeepsTheServerBusyByAskingForWholeRuns()
    {
        const int Many = 1000;
        var (captain, friend) = EnterTwo();
        for (int i = 0; i < Many; i++)
            captain.Say(Network.message_syncGameStruct, new(captain.Welcome.newPlayerNetID));
        // It stands behind all the requests, so when the friend hears it the server has gone
        // through them.
        captain.Say(Network.message_makeCreatureFaceDirection, new(captain.Hero.netID, Direction.East));
        RunUntil(() => friend.Heard(Network.message_makeCreatureFaceDirection).Count > 0);
        // Fewer than 600 of the 1000 requests may be answered. The packets are told apart by their
        // first byte. The rest is dropped quietly, and he stays connected.
        Assert.That(captain.Packets.Count(static packet => packet[0] == Network.message_syncGameStruct.HeaderByte), Is.LessThan(Many * 0.6));
        Assert.That(captain.IsConnected);
    }

    [Test]
    public void WhoeverIsAwayWhenTheOthersGoOnFindsThemInTheirRoom()
    {
        var (captain, friend) = EnterTwo();
        Run.HighestRoomNumberReached = 1;
        Run.ManipulateHomeRoom_HomeRoomRitualHappened();
        friend.Dispose();
        players.Remove(friend);
        // The server must know that the friend is gone before the captain leaves, as Follow then
        // has nobody else to report for.
        RunUntil(() => captain.Heard(Network.message_playerDisconnected).Count > 0);
        captain.LeaveBy(Run.netIDDatabase.GetEasternCorridorStructForDungeonRoom(Run.currentDungeonRoomNetID)!);
        Follow(captain);

        // He comes with his old key after the party has moved, so his Welcome must show room 1 and
        // not the room he left.
        friend = Enter(NetworkClientIntentionID.ConnectingAsClient, "Tom", friend.Key);
        Assert.That(friend.Welcome.gameStruct.CurrentRoomNumber, Is.EqualTo(1));
        Assert.That(friend.Hero.parentDungeonRoomNetID, Is.EqualTo(Run.currentDungeonRoomNetID));
    }

    [Test]
    public void TheShelvesAreEmptyOnceSomebodyHasOpenedTheFirstDoor()
    {
        var (captain, friend) = EnterTwo();
        var key = Run.netIDDatabase.GetGibStructForRoom(Run.currentDungeonRoomNetID, GibID.Key_Yellow)!;
        var door = Run.netIDDatabase.GetDungeonRoomObjectStructsForRoom(Run.currentDungeonRoomNetID).First(static thing => thing.tagID == TagID.Door_East_2);
        // The key must be in his hand before he uses the door, and the order of the two messages
        // sees to that.
        friend.Say(Network.message_pickUpTemporaryItem, new(friend.Hero.netID, key.netID));
        friend.Say(Network.message_interactWithDungeonRoomObject, new(friend.Hero.netID, door.netID));
        RunUntil(() => captain.Heard(Network.message_interactWithDungeonRoomObject).Count > 0);
        Assert.That(Run.kittenShelfStructs.Select(static shelf => shelf.shelfState), Is.All.EqualTo(KittenShelfState.Hidden));
    }

    [Test]
    public void OnlyTheCaptainOpensAWaypointAndItLeadsBackAgain()
    {
        var (captain, friend) = EnterTwo();
        var home = Run.netIDDatabase.GetWaypointStructForRoomNumber(0)!;
        Run.CreateRoomStructIfNeeded(1, out _, out _);
        var room = Run.netIDDatabase.GetDungeonRoomStructWithRoomNumber(1)!;
        // The far waypoint already points home, while the one at home does not yet lead here;
        // using it is what ties the way back, as the last assertion checks.
        var far = new WaypointStruct(DungeonRoomObjectID.Waypoint, default, home.netID) { parentDungeonRoomNetID = room.netID };
        Run.netIDDatabase.InsertNewStruct(far, NetIDType.Master);
        // Puts the server's run into room 1 directly, without the steps that Follow goes through.
        Run.SetCurrentDungeonRoom(room.netID, NetID.zero, NetID.zero, repositionPlayersOntoSpawnPoint: true);

        friend.LeaveBy(far);
        // If the friend's attempt had counted, the captain would have been told to leave by the
        // time he hears this jump.
        friend.Say(Network.message_makeCreatureJump, new(friend.Hero.netID, Vector2.One, default));
        RunUntil(() => captain.Heard(Network.message_makeCreatureJump).Count > 0);
        Assert.That(captain.IsToldToLeave, Is.False);

        captain.LeaveBy(far);
        Follow(captain, friend);
        Assert.That(Run.CurrentRoomNumber, Is.Zero);
        Assert.That(home.targetWaypointNetID, Is.EqualTo(far.netID));
    }

    [Test]
    public void NewRoomsBringTheMerchantNewGoodsAndHaveSomethingForEachFriend()
    {
        var (captain, friend) = EnterTwo();
        captain.Say(Network.message_startGameModeFromPortal, new((ushort)GameModeID.EnemyChallenge_Zavivus));
        Follow(captain, friend);
        // The lambda fills this with the first room that the friend was sent; it is null until a
        // message with a blob arrives.
        NetworkedRoomStructBlob? room = null;
        RunUntil(() => (room = friend.Heard(Network.message_dungeonRoomTransitionHelper).Select(static it => it.fractionBlob)
            .FirstOrDefault(static blob => blob != null)) != null);

        var friendsRun = friend.Welcome.gameStruct;
        // The friend's copy of the run gets the room as his machine would take it in, so that it
        // can be compared with the server's own.
        friendsRun.netIDDatabase.ImportRoomBlob(room!, out _);
        Assert.That(Goods(friendsRun), Is.EqualTo(Goods(Run)).And.No.Member(null));

        // One room need not hold something for both, so several are made, and each of the two must
        // be named at least once among the items.
        for (ushort number = 2; number <= 6; number++)
            Run.CreateRoomStructIfNeeded(number, out _, out _);
        Assert.That(Run.netIDDatabase.inventoryItemStructs.Values.Select(static item => item.reservedForPlayerNetID),
            Is.SupersetOf(new[] { captain.Hero.parentPlayerNetID, friend.Hero.parentPlayerNetID }));

        // Gives a line for each of the merchant's goods, or null where an item has no record or
        // belongs to somebody else. That is why equal lists are not enough and null is ruled out
        // too.
        static string?[] Goods(GameStruct run)
        {
            var merchant = run.netIDDatabase.GetCreatureStruct(TagID.HomeRoomMerchant)!;
            return [.. merchant.inventoryStruct.GetAllInventoryItemStructs(run.netIDDatabase)
                .Select(item => item?.parentInventoryNetID == merchant.netID ? $"{item.netID} {item.Name} {item.Strength}" : null)];
        }
    }

    [Test]
    public void WhatLiesFarBehindIsForgottenOnAllMachines()
    {
        var (captain, friend) = EnterTwo();
        for (ushort number = 1; number <= 14; number++)
            Run.CreateRoomStructIfNeeded(number, out _, out _);
        var database = Run.netIDDatabase;
        // Somebody from room 1 is remembered by his ID, since his record is expected to go.
        var enemy = database.GetCreatureStructsForDungeonRoom(database.GetDungeonRoomStructWithRoomNumber(1)!.netID)[0];
        var room = database.GetDungeonRoomStructWithRoomNumber(14)!.netID;
        // The party is set down in room 14 and the door is opened by hand, so one more room is all
        // they have to walk.
        Run.SetCurrentDungeonRoom(room, NetID.zero, NetID.zero, repositionPlayersOntoSpawnPoint: true);
        Run.CurrentDungeonRoomStruct!.GetEasternDoorStruct(database)!.doorState = DoorState.Open;

        captain.LeaveBy(database.GetEasternCorridorStructForDungeonRoom(room)!);
        Follow(captain, friend);
        RunUntil(() => friend.Heard(Network.message_vacuum).Count > 0);
        // The message lists the IDs of the creatures to forget, so the friend's machine drops the
        // same ones as the server, whose own record is checked next.
        Assert.That(friend.Heard(Network.message_vacuum)[0].ushorts_creatures, Does.Contain(enemy.netID.ushortValue));
        Assert.That(database.GetCreatureStruct(enemy.netID), Is.Null);
    }

    [Test]
    public void APartyFindsItsKittensTogetherAndTouchesTheGoldenOne()
    {
        var (captain, friend) = EnterTwo();
        captain.Say(Network.message_startGameModeFromPortal, new((ushort)GameModeID.KittenCollectathon));
        Follow(captain, friend);
        // Follow returns when the reports are sent, not when they are heard, so this waits until
        // both are seated before the room is filled.
        RunUntil(() => server.Games.Single().Seats.TrueForAll(static seat => seat.Step == SeatStep.InRoom));
        const byte number = 39; // a healthy one
        Run.backerKittenData!.AddRewardFromRoomGeneration(number, Reward.New(RewardID.DemonStatueBasic_HealthIncrease, Run));
        var kitten = new CreatureStruct
        {
            creatureTemplateID = CreatureTemplateID.BackerKitten,
            backerKittenNumber = number,
            parentDungeonRoomNetID = Run.currentDungeonRoomNetID,
        };
        var statue = new DungeonRoomObjectStruct(DungeonRoomObjectID.KittenStatue, default) { parentDungeonRoomNetID = Run.currentDungeonRoomNetID };
        Run.netIDDatabase.InsertNewStruct(kitten, NetIDType.Master);
        Run.netIDDatabase.InsertNewStruct(statue, NetIDType.Master);

        // Both claim the same kitten before a frame runs. It must be announced once and counted
        // once.
        foreach (var player in new[] { captain, friend })
            player.Say(Network.message_rescueBackerKitten, new(kitten.netID)); // both at once
        friend.Say(Network.message_interactWithDungeonRoomObject, new(friend.Hero.netID, statue.netID));
        RunUntil(() => captain.Heard(Network.message_performYouHaveDiedSequence).Count > 0);
        Assert.That(captain.Heard(Network.message_rescueBackerKitten), Has.Count.EqualTo(1));
        Assert.That(Run.TotalKittensRescued, Is.EqualTo(1));
        Assert.That(captain.Heard(Network.message_performYouHaveDiedSequence)[0].gameOverEvent, Is.EqualTo(GameOverEvent.PartyTouchedStatue));

        // The run has ended by now, so this deadly hit must do nothing. The turn of the head after
        // it tells when the hit has been dealt with.
        friend.Say(Network.message_dealDamageToCreature, new(friend.Hero.netID, NetworkMessage_DealDamageToCreature.Deadly, 0f, Vector2.One)); // was on its way
        friend.Say(Network.message_makeCreatureFaceDirection, new(friend.Hero.netID, Direction.West));
        RunUntil(() => captain.Heard(Network.message_makeCreatureFaceDirection).Count > 0);
        Assert.That(friend.Hero.IsAlive);
    }

    [Test]
    public void WhenAllAreDownTheyReadTheSameEndAndBeginAgain()
    {
        var (captain, friend) = EnterTwo();
        // Something has to be there before the end, or finding zero afterwards would prove
        // nothing.
        server.Games.Single().LeftFor(captain.Welcome.newPlayerNetID).Souls = 1;
        foreach (var player in new[] { captain, friend })
            player.Say(Network.message_dealDamageToCreature, new(player.Hero.netID, NetworkMessage_DealDamageToCreature.Deadly, 0f, Vector2.One));
        RunUntil(
            () => captain.Heard(Network.message_performYouHaveDiedSequence).Count > 0 && friend.Heard(Network.message_performYouHaveDiedSequence).Count > 0);
        var end = captain.Heard(Network.message_performYouHaveDiedSequence)[0];
        Assert.That(friend.Heard(Network.message_performYouHaveDiedSequence)[0], Is.EqualTo(end));

        // Neither of these may begin a new run: the first has the wrong number, the second the
        // right one but says no. The captain still has one handshake after them; the second comes
        // with the right number and a yes.
        friend.Say(Network.message_restartGame, new(end.restartGame_uniqueInt + 1, true)); // of another run
        friend.Say(Network.message_restartGame, new(end.restartGame_uniqueInt, false));
        RunUntil(() => captain.Heard(Network.message_restartGame).Count > 0);
        Assert.That(captain.Heard(Network.message_handshakeWithRelayServer), Has.Count.EqualTo(1));
        friend.Say(Network.message_restartGame, new(end.restartGame_uniqueInt, true));
        RunUntil(() => captain.Heard(Network.message_handshakeWithRelayServer).Count > 1);
        Assert.That(captain.Hero.IsAlive && captain.Welcome.gameStruct.captainPlayerNetID == captain.Welcome.newPlayerNetID);
        Assert.That(server.Games.Single().LeftFor(captain.Welcome.newPlayerNetID).Souls, Is.Zero, "The souls of the old run stay there.");
    }

    [Test]
    public void WhoeverBeginsAgainKeepsHisNameAndHisColour()
    {
        var first = Enter(NetworkClientIntentionID.ConnectingAsHost, "");
        var second = Enter(NetworkClientIntentionID.ConnectingAsClient, "");
        first.Dispose();
        // The server must have let the first player go, so that the second is alone and his fall
        // ends the run.
        RunUntil(() => Run.TotalPlayers == 1);
        second.Say(Network.message_dealDamageToCreature, new(second.Hero.netID, NetworkMessage_DealDamageToCreature.Deadly, 0f, Vector2.One));
        RunUntil(() => second.Heard(Network.message_performYouHaveDiedSequence).Count > 0);
        second.Say(Network.message_restartGame, new(second.Heard(Network.message_performYouHaveDiedSequence)[0].restartGame_uniqueInt, true));
        RunUntil(() => second.Heard(Network.message_handshakeWithRelayServer).Count > 1);
        Enter(NetworkClientIntentionID.ConnectingAsClient, "\n"); // no name either

        // The second keeps "Player 2" and blue although he is now first in the new run, and the
        // newcomer gets the number and colour that are free.
        Assert.That(Run.netIDDatabase.playerStructs.Values.Select(static player => (player.name, player.playerColorID)), Is.EqualTo(
            [("Player 2", PlayerColorID.Coop_Blue), ("Player 1", PlayerColorID.Coop_Green)]));
    }

    [Test]
    public void NetworksThatCloseUdpAreNoHindrance()
    {
        var door = new IPEndPoint(IPAddress.Loopback, server.Port);
        var neighbour = UdpNetWrapper.ToServer(0, door)!; // another game on this machine
        // It asks for the local port that the neighbour holds, so it has to settle for another.
        // The player therefore reads LocalEnd instead of relying on the number that was asked for.
        var wrapper = UdpNetWrapper.ToServer(neighbour.LocalEnd.Port, door)!;
        var player = new ScriptedPlayer(wrapper.LocalEnd.Port);
        players.Add(player);
        RunUntil(() => player.IsConnected);
        player.SayHello(NetworkClientIntentionID.ConnectingAsHost, "Mia");
        RunUntil(() => player.Heard(Network.message_handshakeWithRelayServer).Count > 0);

        wrapper.Close();
        neighbour.Close();
        // Losing the connection when the wrapper closes shows that his words really went through
        // it.
        RunUntil(() => !player.IsConnected);
    }

    [Test]
    public void OneNetworkCannotTakeAllPlacesAndRunsThatWaitTakeNone()
    {
        // Fifty places are far more than the test fills, so the refusal of the sixth comes from
        // the limit for one network and not from a full server.
        RestartServer(maximumGames: 50);
        for (int i = 0; i < 5; i++)
            Enter(NetworkClientIntentionID.ConnectingAsHost, $"Eve {i}");
        var next = Connect();
        next.SayHello(NetworkClientIntentionID.ConnectingAsHost, "Eve");
        RunUntil(() => next.SentAwayWith != null);
        Assert.That(next.SentAwayWith, Is.EqualTo(DisconnectReason.RelayServerIsFull));

        players[0].Dispose();
        players.RemoveAt(0);
        // The run stays in the list without anybody in it. It does not count against the network,
        // so Mia is let in, and there are five runs afterwards, not six.
        RunUntil(() => server.Games.Any(static game => game.Seats.Count == 0));
        Enter(NetworkClientIntentionID.ConnectingAsHost, "Mia");
        Assert.That(server.Games, Has.Count.EqualTo(5));
    }

    [Test]
    public void NobodySpeaksForOthers()
    {
        var (captain, friend) = EnterTwo();
        friend.Say(Network.message_setCreatureMovementState, new(captain.Hero.netID, new Vector2(900f, 0f), Direction.East));
        friend.Say(Network.message_dealDamageToCreature, new(captain.Hero.netID, 1000, 0f, Vector2.One));
        friend.Say(Network.message_spawnCreature, new((ushort)CreatureTemplateID.Enemy_Archer, Vector2.One));
        // The friend signs with the captain's ID, and the server puts his own in its place. As the
        // last of the four, it also shows that the other three have been dealt with.
        friend.Say(Network.message_createChatMessage, new(ChatPanelMessageType.PlayerMessage, captain.Hero.parentPlayerNetID, "I am Mia"));
        RunUntil(() => captain.Heard(Network.message_createChatMessage).Count > 0);

        Assert.That(captain.Heard(Network.message_createChatMessage)[0].fromPlayerNetID, Is.EqualTo(friend.Hero.parentPlayerNetID));
        Assert.That(captain.Heard(Network.message_setCreatureMovementState), Is.Empty);
        Assert.That(Run.netIDDatabase.GetCreatureStruct(captain.Hero.netID)!.IsAlive);
    }

    [Test]
    public void NoiseHarmsNobody()
    {
        var captain = Enter(NetworkClientIntentionID.ConnectingAsHost, "Mia");
        // A fixed seed gives the same noise on every run, so a failure can be repeated.
        var seed = Seed(7);
        for (int round = 0; round < 40; round++)
        {
            var noisy = Connect();
            // In even rounds the noise comes from somebody who has said hello, in odd rounds from
            // somebody who has not, so both states of a connection are tried.
            if (round % 2 == 0)
                noisy.SayHello(NetworkClientIntentionID.ConnectingAsClient, "Tom", "mice");
            for (int i = 0; i < 100; i++)
            {
                byte[] packet = new byte[seed.GetRandomInt(0, 60)];
                for (int at = 0; at < packet.Length; at++)
                    packet[at] = (byte)seed.GetRandomInt(0, 256);
                noisy.SayBytes(packet);
            }

            // The server has to end the connection by itself; the test does not hang up before
            // that.
            RunUntil(() => !noisy.IsConnected);
            noisy.Dispose();
            players.Remove(noisy);
        }

        Assert.That(captain.IsConnected);
        Assert.That(Run.netIDDatabase.playerStructs, Is.Not.Empty);
    }
}
