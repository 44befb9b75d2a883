namespace Cindervale;

/// <summary>What came of saving a run; callers choose their words by it.</summary>
public readonly record struct GameSaverOutcome(GameSaverResult result, FileSystemOperationResult operationResult);

/// <summary>Writes the run into its file, all in one call. Whoever calls asks first whether this run may be saved at all.</summary>
public static class GameSaver
{
    private const float ExpectedPartOfLastSize = 0.95f;

    public static GameSaverOutcome SaveGameImmediately(GameStruct gameStruct, bool showGameSavedMessage)
    {
        var files = app.fileSystem;
        files.CommitPendingTaskProgressToFileSystem();
        int lastSavedAt = gameStruct.timestamp_lastSaved;
        gameStruct.OnAboutToBeSavedToDisk();
        LeaveSlotsOfOtherRuns(gameStruct, files);

        int expectedSize = files.GetExistingFile(File.GetFilenameSansExtension(gameStruct)) is { } lastSave
            ? (int)MathF.Round(lastSave.bytes.Length * ExpectedPartOfLastSize)
            : -1;
        var operationResult = FileSystemOperationResult.Error_NoFreeSlot;
        if (gameStruct.savefileID is >= 1 and <= FileSystem.MaxSavedGames)
        {
            game.lastSavedGameFileLoaded = files.AddOrReplaceFile(new File(gameStruct, expectedSize), commitFile: true, out operationResult)
                ?? game.lastSavedGameFileLoaded;
        }

        if (operationResult != FileSystemOperationResult.Success)
        {
            gameStruct.timestamp_lastSaved = lastSavedAt; // players are told by it how much they would lose
            TellFailure(operationResult);
            return new GameSaverOutcome(GameSaverResult.ErrorSaving, operationResult);
        }

        if (showGameSavedMessage)
        {
            NotificationSystem.CreateNotification(
                game.notificationSystem?.icon_disk, GetString("COMMON_System"), GetString("Notification_GameSaved"), NotificationSystem.colorProfile_green);
        }

        game.account.SaveAndCommitLastUsedHumanPlayerInfos();
        game.gameHasBeenSavedThisSession = true;
        RememberWeaponSelector(app.options);
        return new GameSaverOutcome(GameSaverResult.SavedOkay, FileSystemOperationResult.Success);
    }

    /// <summary>The next run begins with the selector as player 1 has it now.</summary>
    internal static void RememberWeaponSelector(Options options)
    {
        if (game.GetFirstActiveHumanPlayer()?.playerStruct?.weaponSelectorPrefs is not { IsTheSameAsLocalSettings: false } prefs)
            return;
        options.SetWeaponSelectorLayoutValues(prefs);
        options.GenerateIniFilesAndCommitToDisk(includeSyncedFile: true);
    }

    /// <summary>Files are copied, renamed and exchanged while the game runs. A slot that holds another run by now is not ours any more.</summary>
    private static void LeaveSlotsOfOtherRuns(GameStruct gameStruct, FileSystem files)
    {
        var file = files.GetExistingFile(File.GetFilenameSansExtension(gameStruct));
        bool isOurs = file == null || file == game.lastSavedGameFileLoaded
            || GameStruct.NewFromUncompressedBytes(file.bytes)?.IsRoughlySameAs(gameStruct) == true;
        if (gameStruct.savefileID is < 1 or > FileSystem.MaxSavedGames || !isOurs)
            gameStruct.savefileID = files.GetNextBestGameStructSavefileID();
    }

    private static void TellFailure(FileSystemOperationResult operationResult)
    {
        Log.Warn("WARNING: GameSaver.SaveGameImmediately: Error saving. GameStruct not saved to disk.");
        if (operationResult == FileSystemOperationResult.Error_WriteFailed) // the player has just heard which file it was
            return;
        if (!game.PlayerIsRompingThroughDungeon || db.gameState_usingMiniPauseMenu.IsOnStack)
            return;
        string title = GetString("Save_UnableToSave");
        Log.Warn($"WARNING: GameSaver.SaveGameImmediately: {title} -- {operationResult}");
        string reason = operationResult == FileSystemOperationResult.Error_NoFreeSlot ? AlertBox.TextOfFileLimit
            : GetString("Error_StorageTypeHasChangedThisSession");
        NotificationSystem.CreateNotification(game.notificationSystem?.icon_hazard, title, reason, NotificationSystem.colorProfile_red);
    }
}
