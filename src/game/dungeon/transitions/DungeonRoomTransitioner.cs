namespace Cindervale;

/// <summary>
/// Takes the party from one room to the next: fades to black, brings the records up to date, makes the next room if nobody has seen it yet, lets
/// <see cref="DungeonRoom"/> build it, saves, and opens a window on it that grows from player 1. One step a frame; this part holds their order.
/// </summary>
public sealed partial class DungeonRoomTransitioner : CinderBehaviour
{
    /// <summary>Seconds until the screen is black.</summary>
    public float timerDuration = 0.35f;

    /// <summary>Seconds until the whole room is seen.</summary>
    public float revealDuration = 1.2f;

    private const float SilenceAfterLoading = 0.5f; // seconds without steps and landings
    private const float PatienceForPictures = 2f; // seconds
    private const int RoomsOfArea = 5;

    private readonly Timer timer = new();
    private readonly Timer unscaledTimer = new() { useUnscaledTime = true }; // for what also goes on in a pause
    private readonly Timer minorSoundEffectPreventionTimer = new();
    private readonly MissingData missingData = new();

    private DungeonRoomTransitionerState state
    {
        get;
        set
        {
            field = value;
            game.gameCamera.engineCamera.IsCovered = IsHidingTheRoomCompletelyBlack; // a slow graphics card has other things to do
        }
    }

    private LoadingSpeed loadingSpeed;
    private NetID fromCorridorOrWaypointNetID;
    private ushort toRoomNumber;
    private bool saveGameWhenDone;
    private DungeonRoomLoadType roomLoadType;

    /// <summary>The party is put at the entrance; otherwise everybody stands where his record says.</summary>
    [Own] public bool repositionPlayerCreatures;

    public DungeonRoomTransitioner() => Enabled = false;

    public DungeonRoomTransitionerState State => state;

    /// <summary>Asked for again on the way, it only changes where that leads; once the next room has been made, the party goes on from there.</summary>
    /// <param name="fromNetID">The corridor or waypoint that the party comes through, if any.</param>
    /// <param name="toRoomNumber">0 is the home room.</param>
    /// <param name="loadingSpeed">Quick when there is no time for a show.</param>
    /// <param name="repositionPlayerCreatures">They begin at the entrance; otherwise they stand where they stood.</param>
    /// <param name="saveGameWhenDone">Writes the run as soon as the room stands.</param>
    /// <param name="roomLoadType">What brought the party there.</param>
    public void BeginTransitioningToRoom(
        NetID fromNetID, ushort toRoomNumber, LoadingSpeed loadingSpeed, bool repositionPlayerCreatures, bool saveGameWhenDone,
        DungeonRoomLoadType roomLoadType)
    {
        if (state > DungeonRoomTransitionerState.CreatingNewRoomStructIfNeeded)
        {
            wayOn = () => BeginTransitioningToRoom(fromNetID, toRoomNumber, loadingSpeed, repositionPlayerCreatures, saveGameWhenDone, roomLoadType);
            return;
        }

        if (game.PlayerIsRompingThroughDungeon)
            canvasMenu.SlideDownIfActive();
        (fromCorridorOrWaypointNetID, this.toRoomNumber, this.roomLoadType) = (fromNetID, toRoomNumber, roomLoadType);
        (this.repositionPlayerCreatures, this.saveGameWhenDone) = (repositionPlayerCreatures, saveGameWhenDone);
        ForgetWhatServerSaid();
        if (db.gameState_transitioningToDungeonRoom.IsOnStack)
            return;

        var run = game.currentGameStruct;
        ushort from = run.CurrentRoomNumber;
        FadeToBlack(loadingSpeed);
        if (from != toRoomNumber)
        {
            Log.Info($"DungeonRoomTransitioner.BeginTransitioningToRoom: Departing Room {from}, going to Room {toRoomNumber}...\n" +
                $"Highest room reached: {run.highestRoomNumberReached}");
        }

        if (LeavesArea(from, toRoomNumber))
            game.musicPlayer.FadeOut(timerDuration * 2f);
    }

    /// <summary>Every area has its own music.</summary>
    internal static bool LeavesArea(ushort from, ushort to) =>
        from != 0 && to != 0 && (from % RoomsOfArea == 0 && to > from || from % RoomsOfArea == 1 && to < from);

    public void FadeToBlack(LoadingSpeed speed)
    {
        db.gameState_transitioningToDungeonRoom.AddToStack();
        loadingSpeed = speed;
        state = DungeonRoomTransitionerState.FadingToBlack;
        wayOn = null;
        unscaledTimer.SetNewDuration(timerDuration);
        missingData.Forget();
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        switch (state)
        {
            case DungeonRoomTransitionerState.FadingToBlack:
                float done = loadingSpeed == LoadingSpeed.Quick || unscaledTimer.IsDone ? 1f : unscaledTimer.PercentageDoneSmoothStep;
                ShowBlack(done);
                if (done < 1f)
                    return;
                EnterNewRunIfOneWaits();
                OnBlack();
                state = device.isOnline ? DungeonRoomTransitionerState.Online_WaitingForServer : DungeonRoomTransitionerState.Offline_ApplyNewGameMode;
                return;

            case DungeonRoomTransitionerState.Online_WaitingForServer when !online_receivedFractionBlobFromServer:
                return;

            case DungeonRoomTransitionerState.Offline_ApplyNewGameMode: // whoever chose a mode has applied it
            case DungeonRoomTransitionerState.Online_WaitingForServer:
                state = DungeonRoomTransitionerState.UpdatingCurrentDungeonRoomStructWithInstantiatedData;
                goto case DungeonRoomTransitionerState.UpdatingCurrentDungeonRoomStructWithInstantiatedData;

            case DungeonRoomTransitionerState.UpdatingCurrentDungeonRoomStructWithInstantiatedData:
                if (game.currentGameStruct.CurrentDungeonRoomStruct is not { } oldRoom)
                {
                    GiveUpIfNothingComes("roomStruct is null");
                    return;
                }

                oldRoom.stopwatch.StopStopwatch();
                if (game.IsQuickLoading)
                    state = DungeonRoomTransitionerState.LevelingUpEnemyCreatures; // nothing in the scene belongs to this run yet, and nobody grows
                else if (!SaveIfWanted()) // whoever closes the game while the next room is built still has what he did in this one
                    game.currentGameStruct.netIDDatabase.UpdateStructsWithBehaviourValues();
                break;

            case DungeonRoomTransitionerState.LevelingUpEnemyCreatures:
                if (!LevelUpEnemies())
                    return;
                break;

            case DungeonRoomTransitionerState.CreatingNewRoomStructIfNeeded:
                CreateRoom();
                break;

            case DungeonRoomTransitionerState.UpdatingPlayerCreatureStructs:
                if (NextRoom is not { } newRoom)
                    return;
                var party = game.currentGameStruct;
                if (party.CurrentRoomNumber == 0 && newRoom.roomNumber > 0 && !party.WorldEventHasHappened(WorldEventID.HomeRoomRitual) && device.IsOffline)
                    party.SetWorldEvent(new WorldEvent(WorldEventID.HomeRoomRitual, true, 0)); // whoever has left without seeing it comes back to empty shelves
                MovePlayerRecords(newRoom);
                break;

            case DungeonRoomTransitionerState.LoadingRoom:
                if (NextRoom is not { } room)
                    return;
                if (HasMissingDoors(room))
                    db.gameState_resyncOnlineGameStruct.BeginIfPossible();
                game.dungeonRoom.allowAI = true;
                game.dungeonRoom.BeginLoadingFromDungeonRoomNetID(room.netID, fromCorridorOrWaypointNetID);
                break;

            case DungeonRoomTransitionerState.WaitingForRoomToLoad:
                if (!game.dungeonRoom.IsReady || device.isOnline && !OthersAreReady())
                    return;
                var run = game.currentGameStruct;
                if (run.highestRoomNumberReached < game.dungeonRoom.CurrentRoomNumber)
                    run.HighestRoomNumberReached = game.dungeonRoom.CurrentRoomNumber;
                unscaledTimer.SetNewDuration(PatienceForPictures);
                break;

            case DungeonRoomTransitionerState.SavingGame:
                if (Pictures.Progress < 1f && !unscaledTimer.IsDone)
                    return; // a look that nobody has seen yet is still being drawn
                SaveIfWanted();
                saveGameWhenDone = false;
                TellWhereWeStand();
                BeginToReveal(game.dungeonRoom.CurrentDungeonRoomStruct!);
                state = DungeonRoomTransitionerState.RevealingRoom;
                Reveal();
                return;

            default:
                Reveal();
                return;
        }

        state++;
    }

    /// <summary>
    /// For whoever cannot wait until he sees the next room. Online, only what is left to be seen can be hurried: the others decide about the rest.
    /// </summary>
    public void FinishNow()
    {
        const int MostFrames = 100;
        if (device.isOnline && !IsRevealingRoom)
            return;
        loadingSpeed = LoadingSpeed.Quick;
        for (int left = MostFrames; left > 0 && Enabled; left--)
        {
            game.dungeonRoom.FinishBuildingNow();
            unscaledTimer.Reset(); // nobody waits for pictures
            Frame();
        }
    }

    private void OnBlack()
    {
        if (game.CurrentScriptedSequence != null)
            db.gameState_showingCutscene.EndNow(); // whoever leads the party away may not see it, and those who act in it stay behind
        Tell(NetworkMessage_DungeonRoomTransitionHelper.Desire_PlayerHasFadedToBlack);
        device.isWaitingToRestartOnlineGame = false;
        if (db.gameState_quickRestart.IsOnStack)
            loadingSpeed = LoadingSpeed.Regular; // it only had to be dark at once
        game.OnDungeonRoomTransitionerHasMadeScreenGoCompletelyBlack();
        alertBox.ClearAlertsWithID(AlertID.ConnectingToServer);
        foreach (var player in game.currentGameStruct.netIDDatabase.playerStructs.Values)
        {
            if (player.CreatureStruct is not { } creature)
                continue;
            creature.movementDirection = Direction.None;
            if (creature.creature is { body: { } body })
                body.pendingMovementDirection = Direction.None;
        }
    }

    /// <returns>False while the party is being told about it.</returns>
    private bool LevelUpEnemies()
    {
        var panel = game.intermissionPanel;
        if (panel.State == IntermissionPanelState.Done || panel.IsActive && loadingSpeed == LoadingSpeed.Quick)
        {
            panel.HardReset();
            return true;
        }

        if (panel.IsActive)
            return false;
        var run = game.currentGameStruct;
        if (!run.NeedsToLevelUpEnemyCreaturesBeforeLoadingRoomNumber(toRoomNumber))
            return true;
        if (!device.isOnline)
            run.LevelUpEnemies(toRoomNumber);
        else if (run.PartyHasDiedOrTouchedKittenStatue || !run.hashSet_onlineOnly_roomNumbersWeHaveShownIntermissionFor.Add(toRoomNumber))
            return true; // the server makes them grow, and it is told once
        if (loadingSpeed == LoadingSpeed.Quick)
            return true;
        panel.BeginShowing();
        return false;
    }

    private void CreateRoom()
    {
        if (device.isOnline)
            return; // the server has sent it
        if (cheats.forceRoomNumber.Decides(out ushort forced))
        {
            toRoomNumber = forced;
            cheats.forceRoomNumber.isEnabled = false;
        }

        game.currentGameStruct.CreateRoomStructIfNeeded(toRoomNumber, out _, out _);
    }

    private DungeonRoomStruct? NextRoom
    {
        get
        {
            var room = game.currentGameStruct.netIDDatabase.GetDungeonRoomStructWithRoomNumber(toRoomNumber);
            if (room == null)
                GiveUpIfNothingComes($"roomStruct is null. toRoomNumber: {toRoomNumber}");
            return room;
        }
    }

    private void MovePlayerRecords(DungeonRoomStruct room)
    {
        foreach (var player in game.currentGameStruct.netIDDatabase.playerStructs.Values)
        {
            if (player.CreatureStruct is not { } creature)
                continue;
            creature.parentDungeonRoomNetID = room.netID;
            if (roomLoadType != DungeonRoomLoadType.InitialLoad) // he was in this room before
                creature.RemoveDebuffsThatShouldBeRemovedOnRoomTransition();
        }
    }

    private static bool HasMissingDoors(DungeonRoomStruct room)
    {
        if (room.RoomProfile is not { } profile || room.parentNetIDDatabase is not { } database)
            return false;
        bool lacksWest = profile.ShouldContainWesternDoor && room.GetWesternDoorStruct(database) == null;
        bool lacksEast = profile.ShouldContainEasternDoor && room.GetEasternDoorStruct(database) == null;
        if (lacksWest || lacksEast)
        {
            Log.Warn($"WARNING: DungeonRoomTransitioner: roomProfile {profile.GetRoomProfileName(room.roomNumber)} " +
                $"should contain {(lacksWest ? "western" : "eastern")} door, but room data is invalid (door is missing?)");
        }

        return lacksWest || lacksEast;
    }

    private bool SaveIfWanted()
    {
        bool isWanted = saveGameWhenDone && !game.DevCheatsAreActive;
        if (isWanted)
            GameSaver.SaveGameImmediately(game.currentGameStruct, showGameSavedMessage: false);
        return isWanted;
    }

    private void GiveUpIfNothingComes(string what)
    {
        if (missingData.HasWaitedInVain($"DungeonRoomTransitioner.Update: {state}: {what}"))
            Enabled = false;
    }

    /// <summary>The way ends here, wherever it led.</summary>
    public void HardResetRoomTransitioner()
    {
        Enabled = false;
        state = DungeonRoomTransitionerState.Null;
        saveGameWhenDone = false;
        wayOn = null;
        HideCovers();
    }
}

/// <summary>The steps from one room to the next, in order.</summary>
public enum DungeonRoomTransitionerState : byte
{
    Null = 0,
    FadingToBlack = 1,
    Offline_ApplyNewGameMode = 2,
    Online_WaitingForServer = 3,
    UpdatingCurrentDungeonRoomStructWithInstantiatedData = 4,
    LevelingUpEnemyCreatures = 5,
    CreatingNewRoomStructIfNeeded = 6,
    UpdatingPlayerCreatureStructs = 7,
    LoadingRoom = 8,
    WaitingForRoomToLoad = 9,
    SavingGame = 10,
    RevealingRoom = 11,
}
