/*
 * Checks what a server still knows of runs and players after a restart, a lost connection, a
 * failed write or a party's death. The tests act through ScriptedPlayer machines and let the
 * server run until an answer comes or enough time has passed. RestartServer drops all players and
 * the old server, so only what lies on disk reaches the new one. Tests therefore note the run's
 * ID, the hero's net ID and the key beforehand, then come back with them and compare heroes.
 */
using Cindervale.Server;

namespace Cindervale.Tests;

// Who somebody is, and what waits for him.
public sealed partial class ServerTests
{
    /// <summary>Only its files are left.</summary>
    private void RestartServer(Callback? meanwhile = null, int maximumGames = 200)
    {
        players.ForEach(static player => player.Dispose());
        players.Clear();
        server.Dispose();
        // Runs while no server is up, so a test can put a save file in place after the old server
        // is gone and before the new one starts.
        meanwhile?.Invoke();
        server = new RelayServer(new ServerSettings { Port = 0, MaximumGames = maximumGames });
        Assert.That(server.Start());
    }

    /// <summary>
    /// Disposes his port as well. Tests that only call players.Remove leave the port undisposed,
    /// which makes a player silent rather than gone.
    /// </summary>
    private void Vanish(ScriptedPlayer player)
    {
        player.Dispose();
        players.Remove(player);
    }

    private ScriptedPlayer Load(string name, string onlineGameID, byte[]? key = null, string password = "")
    {
        var player = Connect(key);
        player.SayHello(NetworkClientIntentionID.ConnectingAsHost, name, password, savedGame: onlineGameID);
        // Ends on a refusal as well as on a welcome, so the caller must look at which it was: Hero
        // throws for a player who has heard no welcome.
        RunUntil(() => player.SentAwayWith != null || player.Heard(Network.message_handshakeWithRelayServer).Count > 0);
        return player;
    }

    private List<string> SavedRunsOf(ScriptedPlayer asker, byte[] key)
    {
        // Only a hint made from the key's trace is sent as ownRuns, not the key whose runs are
        // sought. The handshake reply ends the wait, and the runs heard by then are the answer.
        asker.SayHello(NetworkClientIntentionID.GettingOnlineCoopSavedGames, "", ownRuns: [RunKey.HintOf(RunKey.TraceOf(key))]);
        RunUntil(() => asker.Packets.Any(static packet => packet[0] == Network.message_handshakeWithRelayServer.HeaderByte));
        return asker.Heard(Network.message_getOnlineCoopSavedGames).ConvertAll(static run => GameStruct.NewFromUncompressedBytes(run.A)!.onlineGameID);
    }

    [Test]
    public void ARunIsFoundAgainByWhoWasInItAndByNobodyElse()
    {
        var captain = Enter(NetworkClientIntentionID.ConnectingAsHost, "Mia");
        Run.HighestRoomNumberReached = 1;
        var (id, game, hero, key) = (Run.onlineGameID, Run.netID, captain.Hero.netID, captain.Key);
        // The server lowers this flag itself, so waiting for it to fall shows that the save was
        // taken up before anybody asks for the run.
        server.Games.Single().WantsToBeSaved = true;
        RunUntil(() => !server.Games.Single().WantsToBeSaved);
        Assert.That(SavedRunsOf(Connect(), key), Is.EqualTo([id]));

        // Everybody here comes from the same address.
        byte[] guessed = RunKey.New();
        Assert.That(SavedRunsOf(Connect(), guessed), Is.Empty);
        var stranger = Connect();
        stranger.SayHello(NetworkClientIntentionID.ConnectingAsClient, "Mia", "cats", savedGame: id);
        RunUntil(() => stranger.SentAwayWith == DisconnectReason.IncorrectPassword);

        RestartServer();
        // The password is right here and the key is wrong: a run that belongs to keys is not
        // opened by its password alone.
        Assert.That(Load("Mia", id, guessed, "mice").SentAwayWith, Is.EqualTo(DisconnectReason.InvalidGameID));
        Assert.That(Load("Mia", id, RunKey.TraceOf(key), "mice").SentAwayWith, Is.EqualTo(DisconnectReason.InvalidGameID), "What servers know opens nothing.");
        // Another name and no password, but the right key: the key alone decides which hero is
        // given back.
        Assert.That(Load("Maria", id, key).Hero.netID, Is.EqualTo(hero));
        // Loading with an empty password must not replace the one the run was saved with.
        Assert.That(server.Games.Single().Password.IsSameAs("mice") && !server.Games.Single().Password.IsSameAs(""));

        RestartServer(); // in the middle of the run
        captain = Connect(key);
        // She comes as a client with the run's net ID and nobody loads it as host, so the new
        // server must have taken the run up again by itself.
        captain.SayHello(NetworkClientIntentionID.ConnectingAsClient, "Mia", game: game);
        RunUntil(() => captain.Heard(Network.message_handshakeWithRelayServer).Count > 0);
        Assert.That(captain.Hero.netID, Is.EqualTo(hero));
    }

    [Test]
    public void RunsFromBeforeThereWereKeysWaitForTheirPassword()
    {
        var (captain, friend) = EnterTwo();
        var (id, heroes, session) = (Run.onlineGameID, new[] { captain.Hero.netID, friend.Hero.netID }, friend.Welcome.sessionID);
        Run.HighestRoomNumberReached = 1;
        var writer = new DataWriter();
        // Builds a save by hand in the older layout: net ID, addresses, a net ID and session ID
        // for each player, the run, then its password. No key is in it, and the order must stay as
        // it is for the file to be read.
        writer.Put(Run.netID.ushortValue);
        writer.PutList(["127.0.0.1"], byte.MaxValue, static (to, place) => to.CV2_PutString(place, 45));
        writer.PutList([.. Run.netIDDatabase.playerStructs.Values], byte.MaxValue, static (to, player) =>
        {
            player.netID.AddBytesToWriter(to);
            to.Put(player.sessionID);
        });
        Run.SetCurrentTimeAsSaveTime();
        Run.ApplyGameStructVersion();
        Run.AddBytesToWriter(writer);
        server.Games.Single().Password.AddBytesToWriter(writer);
        RestartServer(() => Files.Write(Path.Combine("online", id + ".cv2"), writer.ToArray()));

        // A fresh key that no run knows is still shown this one, since the file names no owner.
        Assert.That(SavedRunsOf(Connect(), RunKey.New()), Is.EqualTo([id]));
        Assert.That(Load("Tom", id, password: "cats").SentAwayWith, Is.EqualTo(DisconnectReason.IncorrectPassword), "An address proves nothing.");
        captain = Load("Mia", id, password: "mice");
        Assert.That(captain.Hero.netID, Is.EqualTo(heroes[0]));
        friend = Connect();
        // No key is on record for him yet, so the session ID from his first welcome leads to his
        // old hero.
        friend.SayHello(NetworkClientIntentionID.ConnectingAsClient, "Tom", sessionID: session);
        RunUntil(() => friend.Heard(Network.message_handshakeWithRelayServer).Count > 0);
        Assert.That(friend.Hero.netID, Is.EqualTo(heroes[1]));

        var keys = (captain.Key, friend.Key);
        RestartServer();
        Assert.That(SavedRunsOf(Connect(), RunKey.New()), Is.Empty, "From now on it is theirs.");
        // The tuple is evaluated from left to right: Load brings the run up first, and only then
        // can Tom enter it as a client.
        Assert.That((Load("Mia", id, keys.Item1).Hero.netID, Enter(NetworkClientIntentionID.ConnectingAsClient, "Tom", keys.Item2).Hero.netID),
            Is.EqualTo((heroes[0], heroes[1])));
    }

    [Test]
    public void TwoGamesOnOneMachineAreTwoPlayers()
    {
        var captain = Enter(NetworkClientIntentionID.ConnectingAsHost, "Mia");
        var other = Enter(NetworkClientIntentionID.ConnectingAsClient, "Tom", captain.Key); // from the same option file
        // The key's first holder is still connected, so the second player must get a hero of his
        // own instead of taking over that seat.
        Assert.That((captain.IsConnected, other.Hero.netID == captain.Hero.netID, Run.TotalPlayers), Is.EqualTo((true, false, 2)));
    }

    [Test]
    public void WhoeverComesLateToTheNextRunThrowsNobodyOut()
    {
        var (captain, friend) = EnterTwo();
        var (id, lateKey) = (Run.onlineGameID, captain.Key);
        Run.HighestRoomNumberReached = 1;
        byte[] key = friend.Key;
        RestartServer();
        friend = Load("Tom", id, key);
        // Tom is alone in the loaded run, so his death is the death of the whole party.
        friend.Say(Network.message_dealDamageToCreature, new(friend.Hero.netID, NetworkMessage_DealDamageToCreature.Deadly, 0f, Vector2.One));
        RunUntil(() => friend.Heard(Network.message_performYouHaveDiedSequence).Count > 0);

        captain = Connect(lateKey);
        captain.SayHello(NetworkClientIntentionID.ConnectingAsClient, "Mia", game: Run.netID);
        RunUntil(() => captain.SentAwayWith == DisconnectReason.PartyHasDied);
        friend.Say(Network.message_restartGame, new(friend.Heard(Network.message_performYouHaveDiedSequence)[0].restartGame_uniqueInt, true));
        // The first handshake came from Load. The second is the welcome to the next run, and only
        // then may Mia enter.
        RunUntil(() => friend.Heard(Network.message_handshakeWithRelayServer).Count > 1);
        captain = Enter(NetworkClientIntentionID.ConnectingAsClient, "Mia", lateKey);
        RunUntil(() => friend.Heard(Network.message_playerJoinedGame).Count > 0);
        // Her key belongs to a hero of the run that ended. In the new one it must neither push Tom
        // out nor give her his hero.
        Assert.That(friend.IsConnected && captain.Hero.netID != friend.Hero.netID);
    }

    [Test]
    public void WhoeverLiesOnTheFloorWaitsForAFriendWhoIsLostButNotForEver()
    {
        var (captain, friend) = EnterTwo();
        Run.HighestRoomNumberReached = 1;
        captain.Say(Network.message_dealDamageToCreature, new(captain.Hero.netID, NetworkMessage_DealDamageToCreature.Deadly, 0f, Vector2.One));
        RunUntil(() => friend.Heard(Network.message_slayOrFallCreature).Count > 0);
        players.Remove(friend); // nothing is heard of him any more
        Pass(seconds: 100f);
        // After 100 seconds the friend is reported as disconnected, but the party is not yet dead.
        // After 130 it is, so the patience ends somewhere between the two.
        Assert.That(
            (captain.Heard(Network.message_playerDisconnected).Count, captain.Heard(Network.message_performYouHaveDiedSequence).Count), Is.EqualTo((1, 0)));
        Pass(seconds: 30f);
        Assert.That(captain.Heard(Network.message_performYouHaveDiedSequence), Has.Count.EqualTo(1));
    }

    /// <summary>
    /// Ten seconds after he was last heard the friend still counts, which makes 2; after 200
    /// seconds only the captain is left.
    /// </summary>
    [TestCase(10f, ExpectedResult = 2)]
    [TestCase(200f, ExpectedResult = 1)]
    public int OnlyWhoMayStillComeBackIsCountedWhenTheRunBegins(float secondsLost)
    {
        var (captain, friend) = EnterTwo();
        Run.ManipulateHomeRoom_HomeRoomRitualHappened();
        players.Remove(friend);
        Pass(secondsLost);
        captain.LeaveBy(Run.netIDDatabase.GetEasternCorridorStructForDungeonRoom(Run.currentDungeonRoomNetID)!);
        Follow(captain);
        return Run.TotalPlayers;
    }

    /// <summary>
    /// Tells the loop that 0.05 seconds have passed in each frame, without waiting for them: 10
    /// seconds are about 200 frames. Rounding in the added floats can shift the end by a frame, and
    /// zero seconds run none.
    /// </summary>
    private void Pass(float seconds)
    {
        const float Step = 0.05f;
        for (float passed = 0f; passed < seconds; passed += Step)
            Loop.RunFrameWithoutScene(Step, Frame);
    }

    [Test]
    public void AFaultInOneRunEndsNoOther()
    {
        var captain = Enter(NetworkClientIntentionID.ConnectingAsHost, "Mia");
        var other = Enter(NetworkClientIntentionID.ConnectingAsHost, "Tom");
        Run.HighestRoomNumberReached = 1;
        server.Games.First().WantsToBeSaved = true;
        RunUntil(() => !server.Games.First().WantsToBeSaved);
        var (id, hero) = (Run.onlineGameID, captain.Hero.netID);

        // A null player breaks the run from inside. The save was awaited before this, so an
        // unharmed copy is on disk for the load at the end.
        Run.netIDDatabase.playerStructs.Add(new NetID(NetIDType.Master, 4711), null!);
        RunUntil(() => captain.SentAwayWith != null);
        Assert.That((server.Games.Count, other.IsConnected), Is.EqualTo((1, true)));
        Assert.That(Load("Mia", id, captain.Key).Hero.netID, Is.EqualTo(hero));
    }

    [Test]
    public void WhatAFullDiskDidNotTakeIsWrittenLater()
    {
        Jobs.KeepOrder = true;
        RestartServer();
        var captain = Enter(NetworkClientIntentionID.ConnectingAsHost, "Mia");
        Run.HighestRoomNumberReached = 1;
        var (id, key) = (Run.onlineGameID, captain.Key);
        string inTheWay = Path.Combine(folder, "online");
        // A plain file takes the name of the save folder, so nothing can be written below it. This
        // works only while no run has been saved yet and the folder does not exist.
        System.IO.File.WriteAllText(inTheWay, "");
        Vanish(captain);
        Pass(seconds: 10f);
        // The last player has left, but the run must stay in memory as long as it is not on disk.
        Assert.That(server.Games.Single().Seats, Is.Empty);
        System.IO.File.Delete(inTheWay);
        // Eleven more seconds must be enough for another attempt at writing.
        Pass(seconds: 11f);
        Assert.That(System.IO.File.Exists(Path.Combine(inTheWay, id + ".cv2")));
        RestartServer();
        Assert.That(Load("Mia", id, key).IsConnected);
    }

    [Test]
    public void TimeCountsWhileSomebodyPlays()
    {
        const float Seconds = 10f;
        var captain = Enter(NetworkClientIntentionID.ConnectingAsHost, "Mia");
        Run.CreateRoomStructIfNeeded(1, out _, out _);
        Run.SetCurrentDungeonRoom(
            Run.netIDDatabase.GetDungeonRoomStructWithRoomNumber(1)!.netID, NetID.zero, NetID.zero, repositionPlayersOntoSpawnPoint: true);
        Run.HighestRoomNumberReached = 1;
        var (id, key) = (Run.onlineGameID, captain.Key);
        for (int evening = 1; evening <= 3; evening++)
        {
            var room = Run.CurrentDungeonRoomStruct!;
            // Opened by hand, so the way out is free without anything being done in the room.
            room.GetEasternDoorStruct(Run.netIDDatabase)!.doorState = DoorState.Open;
            captain.LeaveBy(Run.netIDDatabase.GetEasternCorridorStructForDungeonRoom(room.netID)!);
            RunUntil(() => captain.IsToldToLeave);
            Vanish(captain); // on the way into the next room
            Pass(Seconds); // nobody is there
            // The change of rooms is completed although the only player vanished halfway.
            Assert.That(Run.CurrentRoomNumber, Is.EqualTo(evening + 1));
            RestartServer();
            captain = Load("Mia", id, key);
            ComeIn(captain);
            // Taken after he has come in, so the time spent loading does not blur the ten seconds
            // measured next.
            float before = Run.TotalSecondsPlayed;
            Pass(Seconds);
            Assert.That(Run.TotalSecondsPlayed - before, Is.EqualTo(Seconds).Within(0.1f));
            // Allows 2 seconds for each evening's comings and goings. If the empty 10 seconds
            // counted too, the first evening would end near 20 instead of 10 and fail.
            Assert.That(Run.TotalSecondsPlayed, Is.EqualTo(evening * Seconds).Within(evening * 2f));
        }
    }
}
