namespace Cindervale;

// What happens when the player looks away.
public sealed partial class App
{
    private bool isInBackground;

    public override void OnNotice(Notice notice)
    {
        switch (notice)
        {
            // A game that goes on behind another window needs no pause.
            case Notice.Minimised:
            case Notice.FocusLost when !Application.RunsInBackground:
                if (!isInBackground) // both come when a window is minimised
                    OnApplicationPause();
                isInBackground = true;
                break;
            case Notice.Restored:
            case Notice.FocusGained:
                isInBackground = false;
                break;
            case Notice.Quitting:
                SaveBeforeQuitting();
                break;
        }
    }

    private void OnApplicationPause()
    {
        if (!game.Exists())
            return;
        InputPreventer.PreventInput();
        bool isRomping = game.GameState == db.gameState_rompingThroughDungeon;
        if (!isRomping && game.GameState != db.gameState_usingMiniPauseMenu)
            return;
        Autosave();
        if (isRomping && !device.isOnline)
        {
            Log.Info("App.OnApplicationPause: Showing pause menu...");
            db.gameState_usingMiniPauseMenu.AddToStack();
        }
    }

    /// <summary>Nobody comes back to this run, so it is kept whatever menu is open. A room that is half built is finished first: else all that happened in the one before it would be lost.</summary>
    private void SaveBeforeQuitting()
    {
        if (db.gameState_creatingDungeonRoom.IsOnStack && !game.IsQuickLoading)
            game.dungeonRoom.FinishBuildingNow();
        if (game.Exists() && game.PlayerIsRompingThroughDungeon && !game.IsLoadingRoom)
            Autosave();
        if (device.isOnline)
            fileSystem.CommitPendingTaskProgressToFileSystem();
    }

    /// <summary>The run as it is now, if it may be kept. Whoever leaves it, for whatever reason, loses nothing.</summary>
    public void Autosave()
    {
        if (!MayAutosave)
            return;
        Log.Info("App.OnApplicationPause: Saving game...");
        if (GameSaver.SaveGameImmediately(game.currentGameStruct, showGameSavedMessage: false).result == GameSaverResult.SavedOkay)
            Log.Info("App.OnApplicationPause: Game saved okay.");
        else
            Log.Warn("App.OnApplicationPause: Failed to save game.");
    }

    /// <summary>A run saved between the last death and the game-over screen would load with nobody alive, so it is not.</summary>
    public bool MayAutosave => !game.DevCheatsAreActive && !device.isOnline && options.autoSave.IsEnabled && game.currentGameStruct.PartyIsAlive;
}
