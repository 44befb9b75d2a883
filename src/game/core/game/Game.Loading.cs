namespace Cindervale;

// From a file into the dungeon, and what becomes of the file.
public sealed partial class Game
{
    /// <summary>The file that the present run lives in.</summary>
    public File? lastSavedGameFileLoaded;

    /// <summary>
    /// Reads a run and takes the party to the room where it was left. A run that cannot be played leaves everything as it is; the player is told.
    /// </summary>
    public bool LoadSavedGameFromFile(File file, LoadingSpeed loadingSpeed, bool isQuickRestart)
    {
        Log.Info($"Loading {file.NameWithExtension}...");
        if (ReadRun(file) is not { } run)
            return false;

        foreach (var hud in CurrentHuds)
            hud.SoftReset();
        currentGameStruct = run;
        Discretion.IntroduceEverybodyIn(run);
        isTrialRun = false;
        lastSavedGameFileLoaded = file;
        gameSetup.gameSetupMode = run.gameSetupMode;
        // The file may have been copied or renamed since: its name tells where the next save goes, not what it says inside.
        run.savefileID = file.SavefileID is not 0 and var slot ? slot : app.fileSystem.GetNextBestGameStructSavefileID();
        Log.Info($"Ruleset: {run.rulesetID}. GameMode: {run.gameModeID}");
        GiveRecordsToPlayers(run);
        _LoadSavedGameFromGameStruct(run, loadingSpeed, isQuickRestart);
        return true;
    }

    public void _LoadSavedGameFromGameStruct(GameStruct run, LoadingSpeed loadingSpeed, bool isQuickRestart) =>
        dungeonRoomTransitioner.BeginTransitioningToRoom(
            fromNetID: default, run.CurrentDungeonRoomStruct?.roomNumber ?? 0, loadingSpeed, repositionPlayerCreatures: isQuickRestart, saveGameWhenDone: false,
            DungeonRoomLoadType.InitialLoad);

    private GameStruct? ReadRun(File file)
    {
        if (ReadRunOrItsBackup(file, out bool isOfOtherVersion) is { } run)
            return run;
        Log.Warn($"WARNING: Game.LoadSavedGameFromFile: {file.NameWithExtension} cannot be played.");
        if (isOfOtherVersion)
            Alert.ShowTexts("Version_IncompatibleVersion", "Version_SavedGameIsIncompatibleMessage");
        else
            Alert.ShowTexts("FileSystem_DamagedRun", "FileSystem_DamagedRun_Sentence");
        return null;
    }

    /// <summary>The run in that file; the one from before the last save if the file is damaged. Null if neither can be played.</summary>
    internal static GameStruct? ReadRunOrItsBackup(File file, out bool isOfOtherVersion)
    {
        var version = app.version.versionStruct;
        var run = GameStruct.NewFromUncompressedBytes(file.bytes, out ushort writtenBy);
        isOfOtherVersion = writtenBy > version.gameStructVersion || run is { hasBeenSet: true } && !run.IsCompatibleWithVersion(version);
        bool isGood = run?.CanBePlayed(version) == true ||
            !isOfOtherVersion && app.fileSystem.TakeBackup(file, bytes => (run = GameStruct.NewFromUncompressedBytes(bytes))?.CanBePlayed(version) == true);
        return isGood ? run : null;
    }

    /// <summary>The first records belong to those who play here, in their order; the others play on other machines.</summary>
    private void GiveRecordsToPlayers(GameStruct run)
    {
        var records = run.netIDDatabase.playerStructs;
        for (int i = 0; i < humanPlayers.Count; i++)
        {
            var record = i < records.Count ? records.At(i).Value : null;
            humanPlayers[i].playerStruct = record;
            humanPlayers[i].SetPlayerEnabled(record != null);
            if (record == null)
                continue;
            record.player = humanPlayers[i];
            record.weaponSelectorData.FillIfEmpty(record);
        }
    }

    public void OnPlayerHasChosenToStartGame(bool hardResetHumanPlayers)
    {
        if (hardResetHumanPlayers)
            HardResetHumanPlayers(nullifyInputDevices: false);
        DirtyMerchantCategories();
        db.onGameSelectedSoundProfile.PlaySoundEffect();
    }

    /// <summary>Tells of what is really gone, and of every file that stays.</summary>
    public void DeleteAllSavedGameFiles(bool createNotification)
    {
        lastSavedGameFileLoaded = null;
        bool allDeleted = true;
        foreach (var file in app.fileSystem.SavedGameFiles)
        {
            if (app.fileSystem.DeleteFile(file))
                continue;
            allDeleted = false;
            if (createNotification)
                app.fileSystem.ShowFileLockedIOErrorAlert(app.fileSystem.GetFullPathAndFilenameForFile(file));
        }

        alertBox.ClearAlertsWithID(AlertID.DeleteSavedGames);
        if (createNotification && allDeleted)
        {
            NotificationSystem.CreateNotification(
                notificationSystem.icon_hazard, GetString("COMMON_System"), GetString("Save_SavedGamesDeleted"), NotificationSystem.colorProfile_default);
        }
    }

    /// <summary>A run that has ended is not played again.</summary>
    public void DeleteLastSavedGameFileLoaded()
    {
        if (lastSavedGameFileLoaded is { } file)
            app.fileSystem.DeleteFile(file);
        lastSavedGameFileLoaded = null;
    }
}
