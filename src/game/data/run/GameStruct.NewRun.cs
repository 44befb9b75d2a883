namespace Cindervale;

// How a run begins: its choices, its seed, the home room and who stands in it.
public partial class GameStruct
{
    /// <summary>Takes over what was chosen. The record has no rooms and no players yet.</summary>
    /// <param name="gameSetupMode">Who plays, and where.</param>
    /// <param name="rulesetID">The rules for the whole run.</param>
    /// <param name="gameModeID">May still change in the home room.</param>
    /// <param name="difficultyID">May still change in the home room.</param>
    /// <param name="seed">The same text makes the same run; an empty one leaves it to chance.</param>
    public void OnEmptyGameStructCreated(
        GameSetupMode gameSetupMode, RulesetID rulesetID, GameModeID gameModeID, DifficultyID difficultyID, string? seed = null)
    {
        SetGameMode(gameModeID);
        gameMode.InitGameModeForGameStruct(this);
        this.difficultyID = difficultyID;
        savefileID = app?.fileSystem?.GetNextBestGameStructSavefileID() ?? 1;
        this.gameSetupMode = gameSetupMode;
        this.rulesetID = rulesetID;
        InitSeedFactories(seed);
    }

    private void InitSeedFactories(string? seed)
    {
        seedFactory_roomCreation.InitSeedFactory(seed);
        seedFactory_inventoryItemNames.InitSeedFactory(seed);
        seedFactory_levelUpEnemies.InitSeedFactory(seed);
        seedFactory_itemRolling.InitSeedFactory(seed);
        seedFactory_playerCreatureCreation.InitSeedFactory(seed);
    }

    public void SetGameMode(GameModeID gameModeID) => this.gameModeID = gameModeID;

    /// <summary>Makes the home room and gives the run its file, from which it is then loaded like any other.</summary>
    /// <returns>False if there is no place for the file; the player has been told.</returns>
    public bool CreateSavedGameFileForNewGame(out File? file, bool quickRestart)
    {
        file = null;
        BeginNewRun(quickRestart);
        if (savefileID is >= 1 and <= FileSystem.MaxSavedGames)
        {
            file = app.fileSystem.AddOrReplaceFile(new File(this, -1), commitFile: true, out var result);
            game?.gameHasBeenSavedThisSession = result == FileSystemOperationResult.Success;
        }

        if (file == null)
            alertBox?.ShowAlert(new Alert(GetString("Save_UnableToSave"), GetString("Save_ErrorSavingGame_Sentence"), Alert.GetAction_DismissAlert()));
        return file != null;
    }

    /// <summary>Everything but its file.</summary>
    public void BeginNewRun(bool quickRestart)
    {
        OnPlayerWantsToCreateDungeon(quickRestart);
        SetCurrentTimeAsSaveTime();
        timestamp_created = timestamp_lastSaved;
        ApplyGameStructVersion();
    }

    /// <summary>The party wakes up in the home room; after a quick restart it stands in the first room at once.</summary>
    public void OnPlayerWantsToCreateDungeon(bool quickRestart)
    {
        game?.gameHasBeenSavedThisSession = true;
        permadeath = true;
        gameMode.PopulateGameStructWithRoomSequences(this);
        CreateRoomStructIfNeeded(0, out _, out _);
        var homeRoom = netIDDatabase.GetDungeonRoomStructWithRoomNumber(0)!;
        SetCurrentDungeonRoom(homeRoom.netID, NetID.zero, NetID.zero, repositionPlayersOntoSpawnPoint: true);
        foreach (var player in netIDDatabase.playerStructs.Values)
            player.CreatureStruct?.InsertAndAcquireStartingItemsForPlayer_AndSetSpawnPosition(homeRoom.netID, seedFactory_inventoryItemNames, netIDDatabase);

        if (device is not { isOnline: true } && netIDDatabase.playerStructs.Count is >= 1 and <= 4 and var players)
            session?.LogAction(startedWith[players - 1]);
        if (!quickRestart)
            return;
        gameMode.InitGameModeForGameStruct(this);
        ManipulateHomeRoom_HomeRoomRitualHappened();
    }

    private static readonly SessionActionID[] startedWith =
    [
        SessionActionID.StartedSingleplayerGame, SessionActionID.StartedCouchCoopGame_2Players,
        SessionActionID.StartedCouchCoopGame_3Players, SessionActionID.StartedCouchCoopGame_4Players,
    ];

    /// <summary>Nothing happens if it is the present one already.</summary>
    public void SetDifficulty(DifficultyMode? difficulty, bool showMessage, bool recalculateAlterants)
    {
        if (difficulty == null || difficulty.id == difficultyID)
            return;
        difficultyID = difficulty.id;
        if (showMessage)
        {
            game.chatPanel.CreateSystemMessage(
                GetString("DifficultyMode_DifficultySet") + Language.Current.ColonAndSpace + difficulty.Name.WrapWithColor(difficulty.titleColor));
        }

        if (game != null)
            Terminal.GetTerminal()?.OnDifficultyChanged(difficulty);
        if (recalculateAlterants)
            RecalculatePlayers(new AlterantRebuildFilter(makeCurrentHealthEqualMaxHealth: true));
    }

    private void RecalculatePlayers(AlterantRebuildFilter filter)
    {
        foreach (var player in netIDDatabase.playerStructs.Values)
            player.CreatureStruct?.QueueAlterantsForRebuilding(filter);
    }
}
