namespace Cindervale;

/// <summary>Goes on with the run that was saved last, or begins one. Menus will ask for more.</summary>
public sealed class Action_Play : Action
{
    private static readonly SoundEffectProfile sound = new("game_start");

    public override string Title => GetString("Tab_Group_Play");

    public override void ExecuteAction()
    {
        bool begins = FindNewestRun() is { } newest
            ? game.LoadSavedGameFromFile(newest, LoadingSpeed.Regular, isQuickRestart: false)
            : game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, db.DefaultRuleset.ID);
        if (!begins)
            return; // the player has been told why
        sound.PlaySoundEffect();
        game.HandOutInputDevices();
    }

    /// <summary>A run that cannot be played must not bar the way into a new one.</summary>
    private static File? FindNewestRun()
    {
        File? newest = null;
        long savedAt = long.MinValue;
        foreach (var file in app.fileSystem.SavedGameFiles)
        {
            if (GameStruct.NewFromUncompressedBytes(file.bytes) is { } run && run.CanBePlayed(app.version.versionStruct) && run.timestamp_lastSaved > savedAt)
                (newest, savedAt) = (file, run.timestamp_lastSaved);
        }

        return newest;
    }
}
