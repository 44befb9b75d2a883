namespace Cindervale.Server;

/// <summary>One run that friends play on several machines: its record, and who is there. <see cref="Answers"/> holds what it decides.</summary>
internal sealed partial class OnlineGame
{
    private const float PatienceWithEmptiness = 300f; // seconds; whoever lost the connection may come back
    private const float PatienceWithSlowest = 30f; // seconds before a black screen

    private readonly HashSet<NetID> heroesWithoutPlayers = []; // since it was loaded
    private readonly SeedFactory chance = new();

    public OnlineGame(SavedGame saved)
    {
        (Run, Password, PlayedFrom) = (saved.Run, saved.Password, [.. saved.PlayedFrom]);
        chance.InitSeedFactory();
        foreach (var player in Run.netIDDatabase.playerStructs.Values)
        {
            player.connectionStatus = ConnectionStatus.Offline;
            heroesWithoutPlayers.Add(player.netID);
            if (player.CreatureStruct is { } hero)
                Measure(hero); // from here on, whoever has full health keeps it full when he can have more
        }
    }

    public GameStruct Run { get; private set; }
    public List<Seat> Seats { get; } = [];
    /// <summary>Something has happened that nobody wants to do again if the machine stops now.</summary>
    public bool WantsToBeSaved { get; set; }

    /// <summary>The addresses of all who were here: only they see it among the runs that can be loaded.</summary>
    public HashSet<string> PlayedFrom { get; }

    public GamePassword Password { get; }

    /// <summary>Others may join it, or whoever was in it may come back.</summary>
    public bool IsListed => !Run.PartyHasDiedOrTouchedKittenStatue && (Seats.Count > 0 || Run.DungeonHasBegun);

    /// <summary>Only counts while nobody is there.</summary>
    public double EmptySince { get; private set; } = Clock.Uptime;

    /// <summary>Everybody has left, and nobody came back.</summary>
    public bool IsOver => Seats.Count == 0 && Clock.Uptime - EmptySince > PatienceWithEmptiness;

    /// <summary>Whose place it takes on the server: the network of who began it, or went on with it.</summary>
    public string BegunFrom { get; set; } = "";

    public override string ToString() => $"\"{Run.gameName}\" ({Run.onlineGameID}, {Seats.Count} of {Run.TotalPlayers} players are there)";

    public static OnlineGame Begin(NetID netID, string name, string password, string onlineGameID)
    {
        var run = NewRun(GameModeID.ClassicEndless, DifficultyID.Feral);
        run.netID = netID;
        (run.gameName, run.onlineGameID) = (name, onlineGameID);
        return new OnlineGame(new SavedGame(run, GamePassword.Of(password), [])) { WantsToBeSaved = true };
    }

    private static GameStruct NewRun(GameModeID mode, DifficultyID difficulty)
    {
        var run = new GameStruct();
        run.OnEmptyGameStructCreated(GameSetupMode.NetworkCoop, Ruleset.Default.ID, mode, difficulty);
        run.BeginNewRun(quickRestart: false);
        return run;
    }

    #region Who is there

    /// <summary>Null lets him in. Whoever names the run by its ID has chosen it from his own saved runs, and is not asked for the password again.</summary>
    public DisconnectReason RefusalFor(Seat seat, NetworkHandshakeStruct hello)
    {
        if (hello.sessionID != 0)
            return PlayerOfSession(hello.sessionID) == null ? DisconnectReason.InvalidSessionID : DisconnectReason.Null;
        return !HasPlayedIt(seat, hello) && !Password.IsSameAs(hello.password) ? DisconnectReason.IncorrectPassword
            : Run.PartyHasDiedOrTouchedKittenStatue ? DisconnectReason.PartyHasDied
            : FreeHero(seat, hello) != null ? DisconnectReason.Null
            : Run.DungeonHasBegun ? DisconnectReason.DungeonHasAlreadyStarted
            : Run.IsFull && LostPlayer == null ? DisconnectReason.GameIsFull
            : DisconnectReason.Null;
    }

    private PlayerStruct? PlayerOfSession(int sessionID) => Run.netIDDatabase.playerStructs.Values.FirstOrDefault(player => player.sessionID == sessionID);

    private bool HasPlayedIt(Seat seat, NetworkHandshakeStruct hello) => hello.desiredOnlineGameID.Length > 0 && PlayedFrom.Contains(seat.Place);

    /// <summary>Whoever lost the connection before the run began keeps his place only until somebody else wants it.</summary>
    private PlayerStruct? LostPlayer => Run.DungeonHasBegun ? null : Run.netIDDatabase.playerStructs.Values.FirstOrDefault(static player => !player.IsConnectedAndOnline);

    /// <summary>In a run that was loaded, whoever comes takes the hero of his name, or the next one that nobody plays. So does whoever chooses it from his saved runs while others play it.</summary>
    private PlayerStruct? FreeHero(Seat seat, NetworkHandshakeStruct hello)
    {
        bool hasPlayedIt = HasPlayedIt(seat, hello);
        var free = Run.netIDDatabase.playerStructs.Values.Where(player => heroesWithoutPlayers.Contains(player.netID) || hasPlayedIt && !player.IsConnectedAndOnline).ToList();
        return free.Find(player => player.name == hello.newPlayerJoiningAccountDisplayName) ?? free.FirstOrDefault();
    }

    /// <summary>The next room is not there yet: whoever comes now would see the old one.</summary>
    public bool IsBetweenRooms => isChangingRooms && !hasSentRoom;

    public void Seat(Seat seat, NetworkHandshakeStruct hello)
    {
        var player = hello.sessionID != 0 ? PlayerOfSession(hello.sessionID) : FreeHero(seat, hello);
        PlayedFrom.Add(seat.Place);
        bool isNew = player == null;
        if (isNew && Run.IsFull && LostPlayer is { } lost)
            Forget(lost);
        player ??= AddPlayer(hello.newPlayerJoiningAccountDisplayName, hello.lastUsedPlayerInfo);
        if (player.sessionID == 0)
            player.sessionID = BitConverter.ToInt32(System.Security.Cryptography.RandomNumberGenerator.GetBytes(sizeof(int))) | 1;
        if (Seats.Find(other => other.PlayerNetID == player.netID) is { } ghost)
        {
            // The old connection has not yet noticed that it is dead.
            ghost.Game = null;
            Seats.Remove(ghost);
            ghost.LetGo(DisconnectReason.TimedOut);
        }

        heroesWithoutPlayers.Remove(player.netID);
        player.connectionStatus = ConnectionStatus.Online;
        (seat.Game, seat.PlayerNetID) = (this, player.netID);
        if (Run.netIDDatabase.GetPlayerStruct(Run.captainPlayerNetID) is not { IsConnectedAndOnline: true })
            Run.captainPlayerNetID = player.netID;
        seat.Tell(Network.message_handshakeWithRelayServer, new(player.netID, Run, player.sessionID));
        if (isNew)
            TellOthers(seat, Network.message_playerJoinedGame, new NetworkPlayerJoinedGameStruct(player, player.CreatureStruct!));
        else
            TellOthers(seat, Network.message_playerReconnected, new(player.netID));
        seat.MissesConch = AcceptedConch != null;
        Seats.Add(seat);
        Log.Info($"{player.name} comes to {this}");
    }

    private PlayerStruct AddPlayer(string name, LastUsedPlayerInfo looks)
    {
        int index = Enumerable.Range(0, Run.TotalPlayers).FirstOrDefault(i => !Run.netIDDatabase.playerStructs.Values.Any(player => player.playerColorID == ColorOf(i)), Run.TotalPlayers); // somebody may have left
        if (CreatureBodyProfile.Get(looks.creatureBodyID) is not { canBeChosenDuringGameSetup: true })
            looks = looks with { creatureBodyID = default }; // nobody comes as a boss
        var player = Run.AddNewPlayer(index, totalHumanPlayers: 2, looks with { couchCoopPlayerName = name });
        player.playerColorID = ColorOf(index);
        player.CreatureStruct!.InsertAndAcquireStartingItemsForPlayer_AndSetSpawnPosition(
            Run.currentDungeonRoomNetID, Run.seedFactory_inventoryItemNames, Run.netIDDatabase);
        Measure(player.CreatureStruct);
        player.CreatureStruct.HealToFullHealth();
        return player;
    }

    private static PlayerColorID ColorOf(int index) => (PlayerColorID)Math.Min(index + 1, (int)Enum.GetValues<PlayerColorID>()[^1]);

    public void OnSeatLeft(Seat seat, bool hasLeftForGood)
    {
        if (!Seats.Remove(seat))
            return;
        if (Seats.Count == 0)
            EmptySince = Clock.Uptime;
        if (seat.Player is not { } player)
            return;
        player.connectionStatus = ConnectionStatus.Offline;
        Log.Info($"{player.name} leaves {this}");
        if (player.CreatureStruct is { } hero)
            ThrowKey(hero, TemporaryItemThrowEvent.CreatureDied); // the others need it

        // In the home room nobody keeps a place; in the dungeon everybody finds back to his hero.
        bool isForgotten = hasLeftForGood && !Run.DungeonHasBegun && Run.TotalPlayers > 1;
        if (isForgotten)
            Forget(player);
        else
            Tell(Network.message_playerDisconnected, new(player.netID, NetworkMessage_PlayerDisconnected.WentOffline));
        if (!hasLeftForGood && !Run.DungeonHasBegun)
            heroesWithoutPlayers.Add(player.netID); // his game has forgotten the way back: he comes like a stranger, and finds his hero by his name

        if (Run.captainPlayerNetID == player.netID && Seats.Count > 0)
        {
            Run.captainPlayerNetID = Seats[0].PlayerNetID;
            Tell(Network.message_setCaptain, new(Run.captainPlayerNetID));
        }

        FollowTransition();
        this.CountVotesToSkip();
        if (hasLeftForGood)
            EndIfPartyIsDown();
    }

    private void Forget(PlayerStruct player)
    {
        Tell(Network.message_playerDisconnected, new(player.netID, NetworkMessage_PlayerDisconnected.Left));
        Run.netIDDatabase.RemoveCreatureStruct(player.creatureNetID, removeInventoryItemStructsToo: true, out _);
        Run.netIDDatabase.RemovePlayerStruct(player.netID);
    }

    #endregion

    #region Telling

    /// <summary>To everybody, also to who asked for it.</summary>
    public void Tell<TSent, TReceived>(NetworkMessage<TSent, TReceived> message, in TReceived what)
        where TSent : INetworkMessageStruct<TSent>
        where TReceived : INetworkMessageStruct<TReceived>
    {
        foreach (var seat in Seats)
            seat.Tell(message, what);
    }

    public void TellOthers<TSent, TReceived>(Seat speaker, NetworkMessage<TSent, TReceived> message, in TReceived what)
        where TSent : INetworkMessageStruct<TSent>
        where TReceived : INetworkMessageStruct<TReceived>
    {
        foreach (var seat in Seats)
        {
            if (seat != speaker)
                seat.Tell(message, what);
        }
    }

    #endregion

    public void Frame()
    {
        if (isChangingRooms && Clock.Uptime - waitingSince > PatienceWithSlowest)
            FollowTransition(waitsNoLonger: true);
    }
}
