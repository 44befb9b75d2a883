namespace Cindervale;

/// <summary>What came of saving a run; callers choose their words by it.</summary>
public readonly record struct GameSaverOutcome(GameSaverResult result, FileSystemOperationResult operationResult);

/// <summary>Writes the run into its file, all in one call. Whoever calls asks first whether this run may be saved at all.</summary>
public static class GameSaver
{
    private const float ExpectedPartOfLastSize = 0.95f;

    public static GameSaverOutcome SaveGameImmediately(GameStruct gameStruct, bool showGameSavedMessage)
    {
        var (app, game) = (App.Global, Game.Global);
        var files = app.fileSystem;
        files.CommitPendingTaskProgressToFileSystem();
        gameStruct.OnAboutToBeSavedToDisk();

        int expectedSize = files.GetExistingFile(File.GetFilenameSansExtension(gameStruct)) is { } lastSave
            ? (int)MathF.Round(lastSave.bytes.Length * ExpectedPartOfLastSize)
            : -1;
        files.AddOrReplaceFile(new File(gameStruct, expectedSize), commitFile: true, out var operationResult);
        if (operationResult != FileSystemOperationResult.Success)
        {
            Log.Warn("WARNING: GameSaver.SaveGameImmediately: Error saving. GameStruct not saved to disk.");
            if (game.PlayerIsRompingThroughDungeon && !Database.Global.gameState_usingMiniPauseMenu.IsOnStack)
                NotificationSystem.CreateNotification(game.notificationSystem?.icon_hazard, Database.TextOf("Save_UnableToSave"), operationResult.ToString(), NotificationSystem.colorProfile_red);
            return new GameSaverOutcome(GameSaverResult.ErrorSaving, operationResult);
        }

        if (showGameSavedMessage)
            NotificationSystem.CreateNotification(game.notificationSystem?.icon_disk, Database.TextOf("COMMON_System"), Database.TextOf("Notification_GameSaved"), NotificationSystem.colorProfile_green);
        game.account.SaveAndCommitLastUsedHumanPlayerInfos();
        game.gameHasBeenSavedThisSession = true;
        return new GameSaverOutcome(GameSaverResult.SavedOkay, FileSystemOperationResult.Success);
    }
}
