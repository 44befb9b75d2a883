namespace Cindervale;

// What happens when the player looks away.
public sealed partial class App
{
    public override void OnNotice(Notice notice)
    {
        if (notice is Notice.Minimised or Notice.Quitting)
            OnApplicationPause(isQuitting: notice == Notice.Quitting);
    }

    private void OnApplicationPause(bool isQuitting)
    {
        if (!game.Exists() || game.GameState is not { } state)
            return;
        bool isRomping = state == db.gameState_rompingThroughDungeon;
        if (!isRomping && state != db.gameState_usingMiniPauseMenu)
            return;

        if (MayAutosave)
        {
            Log.Info("App.OnApplicationPause: Saving game...");
            if (GameSaver.SaveGameImmediately(game.currentGameStruct, showGameSavedMessage: false).result == GameSaverResult.SavedOkay)
                Log.Info("App.OnApplicationPause: Game saved okay.");
            else
                Log.Warn("App.OnApplicationPause: Failed to save game.");
        }
        if (isRomping && !device.isOnline && !isQuitting)
        {
            Log.Info("App.OnApplicationPause: Showing pause menu...");
            db.gameState_usingMiniPauseMenu.AddToStack();
        }
    }

    /// <summary>A run saved between the last death and the game-over screen would load with nobody alive, so it is not.</summary>
    private bool MayAutosave => !game.ShowDevCheats && !device.isOnline && options.autoSave.IsEnabled && game.currentGameStruct.PartyIsAlive;
}
