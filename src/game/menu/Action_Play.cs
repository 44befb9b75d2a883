namespace Cindervale;

/// <summary>Goes on with the run that was saved last, or begins one. Menus will ask for more.</summary>
public sealed class Action_Play : Action
{
    private static readonly SoundEffectProfile sound = new("game_start");

    public override string Title => GetString("Tab_Group_Play");

    public override void ExecuteAction()
    {
        bool begins = app.fileSystem.SavedGameFiles.MaxBy(static file => file.timestamp_modified) is { } newest
            ? game.LoadSavedGameFromFile(newest, LoadingSpeed.Regular, isQuickRestart: false)
            : game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, db.DefaultRuleset.ID);
        if (!begins)
            return; // the player has been told why
        sound.PlaySoundEffect();
        game.HandOutInputDevices();
    }
}
