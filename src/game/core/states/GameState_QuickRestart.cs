namespace Cindervale;

/// <summary>After a game over: black, and the same party stands in a new dungeon.</summary>
public sealed class GameState_QuickRestart : GameState
{
    private const float FadeFactor = 1.5f; // times the fade of a room

    private static readonly SoundEffectProfile restartSound = new("restart");

    /// <summary>Bodies and classes of the party that has just died.</summary>
    private readonly List<QuickRestartCreatureBlob> creatureBlobs = [];

    private readonly Timer timer = new() { useUnscaledTime = true }; // an alert may pause the game meanwhile

    public GameState_QuickRestart() => Enabled = false;

    /// <summary>To be called while the records of the old run are still there.</summary>
    public void PopulateQuickRestartCreatureBlobs()
    {
        if (device.isOnline)
            return;
        creatureBlobs.Clear();
        foreach (var player in game.currentGameStruct.netIDDatabase.playerStructs.Values)
        {
            if (player.CreatureStruct is { } creature)
            {
                creatureBlobs.Add(new QuickRestartCreatureBlob(creature.creatureBodyID, creature.characterClassID));
                continue;
            }
            Log.Warn("WARNING: GameState_QuickRestart.PopulateQuickRestartCreatureBlobs: playerCreatureStruct is null. " +
                "Using default creature body and character class.");
            creatureBlobs.Add(new QuickRestartCreatureBlob(CreatureBodyID.Catbeast, CharacterClassID.AxeMaster));
        }
    }

    public override void OnAddedToStack()
    {
        restartSound.PlaySoundEffect();
        float duration = game.dungeonRoomTransitioner.timerDuration * FadeFactor;
        timer.SetNewDuration(duration);
        game.musicPlayer.FadeOut(duration);
        db.gameState_returningToTitleScreen.ShowCover(0f);
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        db.gameState_returningToTitleScreen.ShowCover(timer.PercentageDoneSmoothStepDouble);
        if (!timer.IsDone)
            return;
        Enabled = false;
        if (Restart())
            return;
        // Better the title than a black screen for ever.
        RemoveFromStack();
        db.gameState_returningToTitleScreen.AddToStack();
    }

    private bool Restart()
    {
        var old = game.currentGameStruct;
        if (old.gameSetupMode == GameSetupMode.Null)
        {
            Log.Error("ERROR: GameState_QuickRestart.Update: gameSetupMode is null");
            return false;
        }
        if (game.gameSetup.CreateQuickRestart(old, creatureBlobs) is not { } file)
            return false;
        game.OnPlayerHasChosenToStartGame(hardResetHumanPlayers: false);
        return game.LoadSavedGameFromFile(file, LoadingSpeed.Quick, isQuickRestart: true);
    }
}
