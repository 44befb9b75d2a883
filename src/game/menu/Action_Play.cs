namespace Cindervale;

/// <summary>Goes on with the run that was saved last, or begins one. Menus will ask for more.</summary>
public sealed class Action_Play : Action
{
    private static readonly SoundEffectProfile sound = new("game_start");

    public override string Title => GetString("Tab_Group_Play");

    public override void ExecuteAction()
    {
        var newest = FindNewestRun(out bool someAreDamaged);
        bool begins = newest != null
            ? game.LoadSavedGameFromFile(newest, LoadingSpeed.Regular, isQuickRestart: false)
            : game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, db.DefaultRuleset.ID);
        if (!begins)
            return; // the player has been told why
        if (newest == null && someAreDamaged)
            alertBox.ShowAlert(new Alert { title = GetString("FileSystem_DamagedRun"), description = GetString("FileSystem_DamagedRun_Sentence") });
        sound.PlaySoundEffect();
        game.HandOutInputDevices();
    }

    /// <summary>A run that cannot be played must not bar the way into a new one.</summary>
    private static File? FindNewestRun(out bool someAreDamaged)
    {
        someAreDamaged = false;
        File? newest = null;
        long savedAt = long.MinValue;
        foreach (var file in app.fileSystem.SavedGameFiles)
        {
            var run = Game.ReadRunOrItsBackup(file, out bool isOfOtherVersion);
            someAreDamaged |= run == null && !isOfOtherVersion;
            if (run != null && run.timestamp_lastSaved > savedAt)
                (newest, savedAt) = (file, run.timestamp_lastSaved);
        }

        return newest;
    }
}
