namespace Cindervale.Server;

/// <summary>One run that friends play on several machines: its record, and who is there. <see cref="Answers"/> holds what it decides.</summary>
internal sealed partial class OnlineGame
{
    private const float PatienceWithEmptiness = 300f; // seconds; whoever lost the connection may come back
    private const float PatienceWithSlowest = 30f; // seconds before a black screen
    private const float PatienceWithLost = 120f, PatienceWithLeft = 15f; // seconds in which the others wait on the floor for somebody who still stood
    private const float PatienceWithGhosts = 1.5f; // seconds

    private readonly Dictionary<NetID, double> expectedUntil = [];
    private readonly SeedFactory chance = new();

    public OnlineGame(SavedGame saved)
    {
        (Run, Password, PlayedFrom) = (saved.Run, saved.Password, saved.PlayedFrom);
        chance.InitSeedFactory();
        silentConches.UnionWith(
            Run.netIDDatabase.dungeonRoomObjectStructs.Values.Where(static thing => thing is PedestalStruct { offeringHasBeenAccepted: true })
                .Select(static pedestal => pedestal.netID));
        foreach (var player in Run.netIDDatabase.playerStructs.Values)
        {
            player.connectionStatus = ConnectionStatus.Offline;
            if (player.CreatureStruct is not { } hero)
                continue;
            hero.Measure(); // from here on, whoever has full health keeps it full when he can have more
            ThrowKey(hero, TemporaryItemThrowEvent.CreatureDied); // the others may come first
        }
    }

    public GameStruct Run { get; private set; }
    public List<Seat> Seats { get; } = [];

    /// <summary>Something has happened that nobody wants to do again if the machine stops now.</summary>
    public bool WantsToBeSaved { get; set; }

    // Seconds that may be lost.
    public const float PatienceWithLoot = 1f;
    public const float PatienceWithRest = 5f;

    private double saveAt = double.PositiveInfinity;

    public void SaveWithin(float seconds) => saveAt = Math.Min(saveAt, Clock.Uptime + seconds);

    /// <summary>Of a run that was begun before there were keys: see <see cref="SavedGame"/>.</summary>
    public IReadOnlyCollection<string> PlayedFrom { get; }

    public GamePassword Password { get; }

    /// <summary>Others may join it, or whoever was in it may come back.</summary>
    public bool IsListed => !Run.PartyHasDiedOrTouchedKittenStatue && (Seats.Count > 0 || Run.DungeonHasBegun);

    /// <summary>Only counts while nobody is there.</summary>
    public double EmptySince { get; private set; } = Clock.Uptime;

    /// <summary>Everybody has left, and nobody came back.</summary>
    public bool IsOver => Seats.Count == 0 && Clock.Uptime - EmptySince > PatienceWithEmptiness;

    /// <summary>Whose place it takes on the server: the network of who began it, or went on with it.</summary>
    public string BegunFrom { get; set; } = "";

    public bool AllowsDevCommands { get; set; }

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

    private IEnumerable<PlayerStruct> Players => Run.netIDDatabase.playerStructs.Values;

    /// <summary>Null lets him in. Whoever was in it before is not asked for the password again.</summary>
    public DisconnectReason RefusalFor(NetworkHandshakeStruct hello)
    {
        bool isKnown = PlayerOf(hello) != null;
        return !isKnown && hello.sessionID != 0 ? DisconnectReason.InvalidSessionID
            : !isKnown && !Password.IsSameAs(hello.password) ? DisconnectReason.IncorrectPassword
            : Run.PartyHasDiedOrTouchedKittenStatue ? DisconnectReason.PartyHasDied
            : isKnown || FreeHero(hello) != null ? DisconnectReason.Null
            : Run.DungeonHasBegun ? DisconnectReason.DungeonHasAlreadyStarted
            : Run.IsFull && LostPlayer == null ? DisconnectReason.GameIsFull
            : DisconnectReason.Null;
    }

    /// <summary>Whether a run that nobody plays may be woken for him.</summary>
    public bool Awaits(NetworkHandshakeStruct hello) => PlayerOf(hello) != null || FreeHero(hello) != null;

    /// <summary>Who he was when he was here before. Only his key tells; in runs that were begun before there were keys, the number of his session.</summary>
    private PlayerStruct? PlayerOf(NetworkHandshakeStruct hello)
    {
        byte[] trace = RunKey.TraceOf(hello.key);
        return Players.FirstOrDefault(player => RunKey.AreSame(player.keyTrace, trace) && !Seats.Exists(seat => seat.PlayerNetID == player.netID))
            ?? Players.FirstOrDefault(player => hello.sessionID != 0 && player.sessionID == hello.sessionID && player.keyTrace.Length == 0);
    }

    /// <summary>
    /// The next room may not be there yet: whoever came now would see the old one. Or somebody plays here with his key: that is his own old connection, which
    /// has not yet noticed that it is dead, or another game on the same machine, which will soon be heard.
    /// </summary>
    public bool MustWait(NetworkHandshakeStruct hello, double secondsWaited)
    {
        byte[] trace = RunKey.TraceOf(hello.key);
        var withSameKey = Seats.FindAll(seat => RunKey.AreSame(seat.Player!.keyTrace, trace));
        if (withSameKey.Find(static seat => seat.IsSilent) is { } ghost)
            LetGoOf(ghost);
        else if (withSameKey.Count > 0 && secondsWaited < PatienceWithGhosts)
            return true;
        return IsLeaving;
    }

    private void LetGoOf(Seat ghost)
    {
        ghost.LetGo(DisconnectReason.TimedOut);
        OnSeatLeft(ghost, hasLeftForGood: false);
        ghost.Game = null;
    }

    /// <summary>Whoever lost the connection before the run began keeps his place only until somebody else wants it.</summary>
    private PlayerStruct? LostPlayer => Run.DungeonHasBegun ? null : Players.FirstOrDefault(static player => !player.IsConnectedAndOnline);

    /// <summary>Of a run that was begun before there were keys, the hero of his name, or the next one that nobody plays.</summary>
    private PlayerStruct? FreeHero(NetworkHandshakeStruct hello)
    {
        var free = Players.Where(static player => player is { keyTrace.Length: 0, IsConnectedAndOnline: false }).ToList();
        return free.Find(player => player.name == hello.newPlayerJoiningAccountDisplayName) ?? free.FirstOrDefault();
    }

    public void Seat(Seat seat, NetworkHandshakeStruct hello)
    {
        var player = PlayerOf(hello) ?? FreeHero(hello);
        bool isNew = player == null;
        if (isNew && Run.IsFull && LostPlayer is { } lost)
            Forget(lost);
        player ??= AddPlayer(hello.newPlayerJoiningAccountDisplayName, hello.lastUsedPlayerInfo, FreeColor);
        if (player.sessionID == 0)
            player.sessionID = BitConverter.ToInt32(System.Security.Cryptography.RandomNumberGenerator.GetBytes(sizeof(int))) | 1;
        if (hello.key.Length > 0)
            player.keyTrace = RunKey.TraceOf(hello.key);
        if (Seats.Find(other => other.PlayerNetID == player.netID) is { } ghost)
            LetGoOf(ghost);

        expectedUntil.Remove(player.netID);
        if (Seats.Count == 0)
        {
            StartStopwatch();
            if (player.CreatureStruct is { IsAlive: false } fallen && !Players.Any(IsExpected))
                fallen.CurrentHealth = fallen.AmountOfHealthToRegainOnRevival; // nobody is there who could help him up
        }

        player.connectionStatus = ConnectionStatus.Online;
        (seat.Game, seat.PlayerNetID) = (this, player.netID);
        if (Run.netIDDatabase.GetPlayerStruct(Run.captainPlayerNetID) is not { IsConnectedAndOnline: true })
            Run.captainPlayerNetID = player.netID;
        seat.Tell(Network.message_handshakeWithRelayServer, new(player.netID, Run, player.sessionID));
        if (isNew)
            TellOthers(seat, Network.message_playerJoinedGame, new NetworkPlayerJoinedGameStruct(player, player.CreatureStruct!));
        else
            TellOthers(seat, Network.message_playerReconnected, new(player.netID));
        Seats.Add(seat);
        seat.Note($"{player.name} comes to {this}");
    }

    /// <summary>Whoever gives no name is called by the number of his colour.</summary>
    private PlayerStruct AddPlayer(string name, LastUsedPlayerInfo looks, PlayerColorID color)
    {
        if (CreatureBodyProfile.Get(looks.creatureBodyID) is not { canBeChosenDuringGameSetup: true })
            looks = looks with { creatureBodyID = default }; // nobody comes as a boss
        var player = Run.AddNewPlayer(color - FirstColor, totalHumanPlayers: 2, looks with { couchCoopPlayerName = name });
        player.playerColorID = color;
        player.CreatureStruct!.InsertAndAcquireStartingItemsForPlayer_AndSetSpawnPosition(
            Run.currentDungeonRoomNetID, Run.seedFactory_inventoryItemNames, Run.netIDDatabase);
        player.CreatureStruct.Measure();
        player.CreatureStruct.HealToFullHealth();
        return player;
    }

    private const PlayerColorID FirstColor = PlayerColorID.Coop_Green;

    /// <summary>Somebody may have left.</summary>
    private PlayerColorID FreeColor =>
        Array.Find(Enum.GetValues<PlayerColorID>(), color => color >= FirstColor && !Players.Any(player => player.playerColorID == color));

    public void OnSeatLeft(Seat seat, bool hasLeftForGood)
    {
        if (!Seats.Remove(seat))
            return;
        if (Seats.Count == 0)
        {
            EmptySince = Clock.Uptime;
            Run.CurrentDungeonRoomStruct?.stopwatch.StopStopwatch();
        }

        if (seat.Player is not { } player)
            return;
        player.connectionStatus = ConnectionStatus.Offline;
        seat.Note($"{player.name} leaves {this}");
        if (player.CreatureStruct is { } hero)
        {
            ThrowKey(hero, TemporaryItemThrowEvent.CreatureDied); // the others need it
            (hero.movementDirection, hero.holdsUpShield) = (Direction.None, false);
        }

        // In the home room nobody keeps a place; in the dungeon everybody finds back to his hero.
        bool isForgotten = hasLeftForGood && !Run.DungeonHasBegun && Run.TotalPlayers > 1;
        if (isForgotten)
            Forget(player);
        else
            Tell(Network.message_playerDisconnected, new(player.netID, NetworkMessage_PlayerDisconnected.WentOffline));
        expectedUntil[player.netID] = Clock.Uptime + (hasLeftForGood ? PatienceWithLeft : PatienceWithLost);

        if (Run.captainPlayerNetID == player.netID)
            FinishFreeing();
        if (Run.captainPlayerNetID == player.netID && Seats.Count > 0)
        {
            Run.captainPlayerNetID = Seats[0].PlayerNetID;
            Tell(Network.message_setCaptain, new(Run.captainPlayerNetID));
        }

        FollowConchThatNobodySees();
        FollowTransition();
        this.CountVotesToSkip();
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

    /// <summary>What somebody does until he says otherwise: whoever has just built the room has not heard it.</summary>
    private void TellWhatLasts(Seat newcomer)
    {
        foreach (var creature in Run.netIDDatabase.GetCreatureStructsForDungeonRoom(Run.currentDungeonRoomNetID))
        {
            if (creature.parentPlayerNetID == newcomer.PlayerNetID)
                continue;
            if (creature.movementDirection is Direction.East or Direction.West)
                newcomer.Tell(Network.message_setCreatureMovementState, new(creature.netID, creature.CurrentBodyWorldPosition, creature.movementDirection));
            if (creature.aimTargetNetIDs is not [{ HasValue: false }, { HasValue: false }])
                newcomer.Tell(Network.message_setCreatureAimTargets, new(creature.netID, creature.aimTargetNetIDs[0], creature.aimTargetNetIDs[1]));
            if (creature.holdsUpShield)
            {
                newcomer.Tell(Network.message_setShieldState, new(creature.netID, ShieldState.Raised));
                // The newcomer didn't know of the shield, and took a step back behind it for a turn.
                newcomer.Tell(Network.message_makeCreatureFaceDirection, new(creature.netID, creature.facingWest ? Direction.West : Direction.East));
            }
        }
    }

    #endregion

    public void Frame()
    {
        TellHealth();
        if (Clock.Uptime >= saveAt && !IsChangingRooms)
            WantsToBeSaved = true;
        if (WantsToBeSaved)
            saveAt = double.PositiveInfinity;
        if (IsChangingRooms && Clock.Uptime - waitingSince > PatienceWithSlowest)
            FollowTransition(waitsNoLonger: true);
        if (expectedUntil.Count > 0)
            EndIfPartyIsDown(); // for how long they wait
    }
}
