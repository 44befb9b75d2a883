namespace Cindervale.Server;

// From one room into the next: everybody goes dark, the room is made, everybody builds it, everybody sees it at once. Where that is, is decided here alone.
// Whoever does not stand ready in the old room when the party leaves gets the whole run with the new one.
internal sealed partial class OnlineGame
{
    private bool isArriving; // not everybody has built it yet
    private double waitingSince;
    private DungeonRoomObjectStruct? way;
    private ushort nextRoomNumber;

    /// <summary>The next room has not been made yet.</summary>
    public bool IsLeaving { get; private set; }

    private bool IsChangingRooms => IsLeaving || isArriving;

    public void EnterCorridor(CorridorStruct corridor) =>
        Enter(corridor, corridor.ConnectedRoomNumber, NetworkMessage_DungeonRoomTransitionHelper.Desire_EnterCorridor);

    public void EnterWaypoint(WaypointStruct waypoint)
    {
        if (!CanLeaveBy(waypoint) || waypoint.IsGameModePortal || !Run.AllPlayerCreaturesAreAlive)
            return;
        waypoint.RememberWayBack(Run);
        if (waypoint.TargetRoomNumber is { } number)
            Enter(waypoint, number, NetworkMessage_DungeonRoomTransitionHelper.Desire_EnterWaypoint);
    }

    /// <summary>A special run begins: the party goes through the portal at home into its first room.</summary>
    public void EnterPortal(GameMode mode)
    {
        const ushort First = 1;

        if (Run.DungeonHasBegun || Run.TotalPlayers < 2
            || Run.netIDDatabase.dungeonRoomObjectStructs.Values.OfType<WaypointStruct>().FirstOrDefault(static gate => gate.IsGameModePortal) is not { } portal
            || !CanLeaveBy(portal))
        {
            return;
        }

        LetGoOfKeys(); // the one of this room is gone as soon as its doors are open
        Run.SetGameMode(mode.id);
        mode.InitGameModeForGameStruct(Run);
        Run.ManipulateHomeRoom_HomeRoomRitualHappened();
        Tell(Network.message_startGameModeFromPortal, new((ushort)mode.id));
        Enter(portal, First, NetworkMessage_DungeonRoomTransitionHelper.Desire_EnterWaypoint);
    }

    private bool CanLeaveBy(DungeonRoomObjectStruct gate) =>
        !IsLeaving && !Run.PartyHasDiedOrTouchedKittenStatue && gate.parentDungeonRoomNetID == Run.currentDungeonRoomNetID && !IsBehindClosedDoor(gate);

    /// <summary>
    /// Whoever came in by a corridor stands between it and its door, and may always leave again: a conch leads past doors that nobody has opened.
    /// </summary>
    private bool IsBehindClosedDoor(DungeonRoomObjectStruct gate) =>
        gate is CorridorStruct corridor && corridor.ParentDungeonRoomStruct is { } room && room.spawnPointObjectNetID != gate.netID &&
        (corridor.HeadsEast ? room.GetEasternDoorStruct(Run.netIDDatabase) : room.GetWesternDoorStruct(Run.netIDDatabase)) is { doorState: DoorState.Closed };

    private void Enter(DungeonRoomObjectStruct gate, int roomNumber, byte desire)
    {
        if (!CanLeaveBy(gate))
            return;
        Begin(gate, roomNumber, static seat => seat.Step == SeatStep.InRoom);
        foreach (var seat in Seats.FindAll(static seat => seat.Step == SeatStep.Leaving))
            seat.Tell(Network.message_dungeonRoomTransitionHelper, new(desire, netID: gate.netID));
        FollowTransition();
    }

    /// <param name="gate">The corridor, the waypoint or the pedestal that takes them along.</param>
    /// <param name="roomNumber">Where it leads.</param>
    /// <param name="knowsWay">Whose machine goes dark by itself. The others are not waited for.</param>
    private void Begin(DungeonRoomObjectStruct gate, int roomNumber, Predicate<Seat> knowsWay)
    {
        FinishFreeing();
        if (AcceptedConch is { } conch)
            silentConches.Add(conch.netID);
        if (isArriving)
            FollowTransition(waitsNoLonger: true); // for those who still build the room that the party leaves
        (IsLeaving, waitingSince, way, nextRoomNumber) = (true, Clock.Uptime, gate, Run.NearestRoomInDungeon(roomNumber));
        Seats.ForEach(seat => seat.Step = knowsWay(seat) ? SeatStep.Leaving : SeatStep.Coming);
        LetGoOfKeys();
    }

    private void LetGoOfKeys()
    {
        foreach (var hero in Seats.Select(static seat => seat.Hero).OfType<CreatureStruct>())
            ThrowKey(hero, TemporaryItemThrowEvent.EnteringWaypointOrCorridor);
    }

    private readonly HashSet<NetID> silentConches = []; // the party has gone, with the storm or before it, and may come back here on foot

    /// <summary>The one that plays now.</summary>
    private PedestalStruct? AcceptedConch => Run.netIDDatabase.GetDungeonRoomObjectStructsForRoom(Run.currentDungeonRoomNetID).OfType<PedestalStruct>()
        .FirstOrDefault(pedestal => pedestal.offeringHasBeenAccepted && OfferingProfile.Get(pedestal.offeringStruct.offeringID) is { NumberOfRoomsToSkip: > 0 }
            && !silentConches.Contains(pedestal.netID));

    /// <summary>Everybody is on his way already, and has no hands free.</summary>
    public bool HearsConch => AcceptedConch != null;

    /// <summary>Its scene ends in the dark on every machine; nobody has to be told.</summary>
    private void FollowConch()
    {
        if (AcceptedConch is not { } pedestal || !CanLeaveBy(pedestal))
            return;
        Begin(pedestal, Run.CurrentRoomNumber + OfferingProfile.Get(pedestal.offeringStruct.offeringID)!.NumberOfRoomsToSkip,
            static seat => seat is { Step: SeatStep.InRoom, SeesScene: true });
    }

    /// <summary>Nobody is left whose screen could go dark at the end of its scene, but the party has paid for the journey.</summary>
    private void FollowConchThatNobodySees()
    {
        if (!Seats.Exists(static seat => seat.SeesScene))
            FollowConch();
    }

    public void OnBlack(Seat seat, DungeonRoomLoadType loadType)
    {
        if (loadType == DungeonRoomLoadType.InitialLoad) // it has just got the whole run
        {
            (seat.IsElsewhere, seat.Step) = (false, SeatStep.Coming);
            if (!IsLeaving) // or he waits in the dark for the next room
                BuildRoom(seat, default);
            FollowTransition();
            return;
        }

        if (loadType == DungeonRoomLoadType.ConchShell && !IsLeaving)
            FollowConch();
        if (seat.Step == SeatStep.Leaving)
            seat.Step = SeatStep.InTheDark;
        else if (seat.Step == SeatStep.InRoom && Run.CurrentDungeonRoomStruct is { } room)
            BuildRoom(seat, BlobOf(room, isNew: false)); // nobody leaves
        FollowTransition();
    }

    private static void BuildRoom(Seat seat, NetworkedRoomStructBlob? room)
    {
        seat.Step = SeatStep.Building;
        seat.Tell(Network.message_dungeonRoomTransitionHelper, new(NetworkMessage_DungeonRoomTransitionHelper.Desire_BeginLoadingRoom, fractionBlob: room));
    }

    public void OnRoomLoaded(Seat seat)
    {
        if (seat.Step != SeatStep.Building)
            return; // it was another room
        seat.Step = SeatStep.InRoom;
        if (!isArriving)
        {
            seat.Tell(Network.message_dungeonRoomTransitionHelper, new(NetworkMessage_DungeonRoomTransitionHelper.Desire_RevealRoom));
            TellWhatLasts(seat);
        }

        FollowTransition();
    }

    /// <summary>Something was missing there, or its player wants to see everything anew.</summary>
    public void TellWholeRunAgain(Seat seat)
    {
        if (Run.PartyHasDiedOrTouchedKittenStatue)
            return; // he has been told of its end, which no run that is sent knows
        (seat.SeesScene, seat.Step) = (false, SeatStep.Coming);
        FollowConchThatNobodySees();
        if (!IsLeaving) // or it gets the run with the next room
        {
            seat.Step = SeatStep.Building;
            seat.Tell(Network.message_syncGameStruct, new(Run));
        }

        FollowTransition();
    }

    /// <summary>It begins there as soon as the screen is dark. Until then, he acts in a room where nobody else is.</summary>
    private void SendWholeRun(Seat seat)
    {
        (seat.IsElsewhere, seat.SeesScene, seat.Step) = (true, false, SeatStep.Coming);
        seat.Tell(Network.message_handshakeWithRelayServer, new(seat.PlayerNetID, Run, seat.Player!.sessionID));
    }

    private void FollowTransition(bool waitsNoLonger = false)
    {
        if (IsLeaving && (waitsNoLonger || !Seats.Exists(static seat => seat.Step == SeatStep.Leaving)))
        {
            (IsLeaving, isArriving, waitingSince, waitsNoLonger) = (false, true, Clock.Uptime, false);
            MakeRoom();
        }

        if (!isArriving || !waitsNoLonger && !Seats.TrueForAll(static seat => seat.Step == SeatStep.InRoom))
            return;
        isArriving = false;
        WantsToBeSaved = true;
        ForgetWhatLiesFarBehind();
        if (Seats.Count > 0) // or the last one left in the dark
            StartStopwatch();
        Tell(Network.message_dungeonRoomTransitionHelper, new(NetworkMessage_DungeonRoomTransitionHelper.Desire_RevealRoom));
    }

    /// <summary>Time counts only while somebody is there.</summary>
    private void StartStopwatch()
    {
        if (Run.CurrentDungeonRoomStruct is not { } room)
            return;
        if (room.IsHomeRoom && Run.DungeonHasBegun)
            room.stopwatch.IsLocked = false;
        room.stopwatch.StartStopwatch();
    }

    /// <summary>On all machines, or a long run would grow without end. The doors towards it close.</summary>
    private void ForgetWhatLiesFarBehind()
    {
        var database = Run.netIDDatabase;
        var (creatures, items, things) =
            (database.creatureStructs.Keys.ToList(), database.inventoryItemStructs.Keys.ToList(), database.dungeonRoomObjectStructs.Keys.ToList());
        var openDoors = database.dungeonRoomObjectStructs.Values.OfType<DungeonRoomObjectStruct_Door>()
            .Where(static door => door.doorState == DoorState.Open).ToList();
        database.Vacuum();
        var gone = new NetworkStruct_Vacuum(NumbersOfLost(creatures, database.creatureStructs), NumbersOfLost(items, database.inventoryItemStructs),
            NumbersOfLost(things, database.dungeonRoomObjectStructs));
        if (gone.ushorts_creatures.Count + gone.ushorts_items.Count + gone.ushorts_objects.Count > 0)
            Tell(Network.message_vacuum, gone);
        foreach (var door in openDoors)
        {
            if (door.doorState == DoorState.Closed && database.GetDungeonRoomObjectStruct(door.netID) != null)
                Tell(Network.message_setDoorState, new(door.netID, (byte)door.doorState));
        }
    }

    private static List<ushort> NumbersOfLost<T>(List<NetID> before, OrderedMap<NetID, T> now) =>
        [.. before.Where(netID => netID.netIDType == NetIDType.Master && !now.ContainsKey(netID)).Select(static netID => netID.ushortValue)];

    private void MakeRoom()
    {
        if (!Run.DungeonHasBegun)
            Players.Where(player => player.HasLostConnection && !IsExpected(player)).ToList().ForEach(Forget); // or a part of all chests would be for them
        ushort number = nextRoomNumber;
        foreach (var player in Run.netIDDatabase.playerStructs.Values)
        {
            if (player.CreatureStruct is not { } hero)
                continue;
            hero.movementDirection = Direction.None; // every machine lets go of the keys in the dark
            hero.Measure(); // the luck of the party is that of what it wears, and has drunk
        }

        int grownBefore = Run.enemyLevelUpResults.Count;
        if (Run.NeedsToLevelUpEnemyCreaturesBeforeLoadingRoomNumber(number))
        {
            Run.LevelUpEnemies(number);
            Tell(Network.message_levelUpEnemies, new(Run.enemyLevelUpResults[grownBefore..], Run.roomNumberEnemiesLastLeveledUpIn));
        }

        var plansBefore = Run.dict_roomNumbers_roomParams.Count;
        var from = Run.CurrentDungeonRoomStruct!;
        from.stopwatch.StopStopwatch();
        Run.CreateRoomStructIfNeeded(number, out _, out bool isNew);
        if (isNew && number == LeaderboardEntrySubmitter.SpeedrunRoom && Run.gameMode.AllowsMidGameSpeedrunLeaderboardEntries)
            Tell(Network.message_submitLeaderboardEntries, new(number, (int)Run.TotalSecondsPlayed));
        for (int i = plansBefore; i < Run.dict_roomNumbers_roomParams.Count; i++)
            Tell(Network.message_setDungeonRoomParams, new(Run.dict_roomNumbers_roomParams.At(i).Value));
        if (Run.netIDDatabase.GetDungeonRoomStructWithRoomNumber(number) is not { } room)
        {
            Log.Error($"Room {number} of {this} could not be made.");
            return;
        }

        if (isNew)
        {
            SpreadOut(room);
            TellWhatKittensBring(room);
        }

        Run.SetCurrentDungeonRoom(room.netID, from.netID, way!.netID, repositionPlayersOntoSpawnPoint: true);
        var blob = BlobOf(room, isNew);
        foreach (var seat in Seats)
        {
            if (seat.Step == SeatStep.InTheDark)
                BuildRoom(seat, blob);
            else
                SendWholeRun(seat);
        }
    }

    /// <summary>
    /// Those who begin in the same place would be pushed apart in another order on each machine, and friends would strike somebody else than they see.
    /// </summary>
    private void SpreadOut(DungeonRoomStruct room)
    {
        const float Width = 1f; // units; as much as there is surely room for
        foreach (var crowd in Run.netIDDatabase.GetCreatureStructsForDungeonRoom(room.netID).Where(static creature => !creature.BelongsToAPlayer)
            .GroupBy(static creature => creature.CurrentBodyWorldPosition))
        {
            int last = crowd.Count() - 1;
            foreach (var (i, creature) in crowd.Index())
                creature.CurrentBodyWorldPosition = crowd.Key.PlusX(last == 0 ? 0f : Width * (i / (float)last - 0.5f));
        }
    }

    private void TellWhatKittensBring(DungeonRoomStruct room)
    {
        foreach (var kitten in Run.netIDDatabase.GetCreatureStructsForDungeonRoom(room.netID))
        {
            if (kitten.backerKittenNumber != 0 && Run.backerKittenData?.GetReward(kitten.backerKittenNumber) is { } reward)
                Tell(Network.message_addBackerKittenRewardInfo, new(kitten.backerKittenNumber, reward));
        }
    }

    /// <summary>A new room with everything in it; of an old one, everybody has the records.</summary>
    private NetworkedRoomStructBlob BlobOf(DungeonRoomStruct room, bool isNew)
    {
        var blob = new NetworkedRoomStructBlob(room);
        var database = Run.netIDDatabase;
        if (!isNew)
        {
            blob.creaturePositions.AddRange(database.GetCreatureStructsForDungeonRoom(room.netID).Where(static creature => !creature.BelongsToAPlayer)
                .Take(byte.MaxValue).Select(static creature => (creature.netID, creature.CurrentBodyWorldPosition)));
            return blob;
        }

        blob.creatureStructs.AddRange(database.GetCreatureStructsForDungeonRoom(room.netID).Where(static creature => !creature.BelongsToAPlayer));
        blob.objectStructs.AddRange(database.GetDungeonRoomObjectStructsForRoom(room.netID));
        blob.gibStructs.AddRange(database.GetGibStructsForDungeonRoom(room.netID));
        // A kitten in the room has its place there already.
        blob.kittenShelfStructChanges.AddRange(Run.kittenShelfStructs.Where(static shelf => shelf.leftToRightIndex >= 0));
        var merchant = database.GetCreatureStruct(TagID.HomeRoomMerchant); // he has new goods with each new room
        (blob.homeMerchantRefreshedStock, blob.homeMerchantInventoryStruct) = (merchant != null, merchant?.inventoryStruct);
        var owners = blob.creatureStructs.Select(static creature => creature.netID).Concat(blob.objectStructs.Select(static it => it.netID))
            .Append(merchant?.netID ?? NetID.zero).ToHashSet();
        owners.Remove(NetID.zero);
        blob.itemStructs.AddRange(database.inventoryItemStructs.Values.Where(item => owners.Contains(item.parentInventoryNetID)));
        return blob;
    }
}
