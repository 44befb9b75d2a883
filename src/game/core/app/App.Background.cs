namespace Cindervale;

// What happens when the player looks away.
public sealed partial class App
{
    private bool isInBackground;
    private int savedInFrame = -1;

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

    private void SaveBeforeQuitting()
    {
        SaveWhateverIsOpen();
        if (device.isOnline)
            fileSystem.CommitPendingTaskProgressToFileSystem();
        fileSystem.WriteWhatCouldNotBeWritten();
    }

    /// <summary>Nobody comes back to this run, so it is kept whatever is going on.</summary>
    private bool SaveWhateverIsOpen()
    {
        if (!game.Exists() || !game.PlayerIsRompingThroughDungeon || !KeepsRun)
            return true;
        game.EndWhateverIsOpen();
        return game.IsLoadingRoom || Autosave();
    }

    /// <summary>The run as it is now, if it may be kept. Whoever leaves it, for whatever reason, loses nothing.</summary>
    /// <returns>False if it should have been kept, but could not be written.</returns>
    public bool Autosave()
    {
        if (!MayAutosave || savedInFrame == Clock.FrameNumber)
            return true;
        Log.Info("App.OnApplicationPause: Saving game...");
        bool isSaved = GameSaver.SaveGameImmediately(game.currentGameStruct, showGameSavedMessage: false).result == GameSaverResult.SavedOkay;
        if (isSaved)
            Log.Info("App.OnApplicationPause: Game saved okay.");
        else
            Log.Warn("App.OnApplicationPause: Failed to save game.");
        savedInFrame = isSaved ? Clock.FrameNumber : -1;
        return isSaved;
    }

    /// <summary>Keeps the run of somebody who is about to leave it. Where it can't be written he hears so before he loses anything, and may stay.</summary>
    /// <param name="leaveAllTheSame">What he can do then.</param>
    /// <returns>Whether he can go.</returns>
    public bool SavesBeforeLeaving(Action leaveAllTheSame)
    {
        if (SaveWhateverIsOpen())
            return true;
        db.gameState_usingMiniPauseMenu.AddToStack(); // whoever stays has time to look around
        string text = string.Join(StringConsts.DoubleNewLine,
            GetString("Save_ErrorSavingGame_Sentence"), GetString("Save_AnyUnsavedProgressWillBeLost"), game.currentGameStruct.GameWasSavedHowLongAgoSentence);
        new Alert(GetString("Save_ErrorSaving"), text, new Action_DismissAlert(GetString("COMMON_Stay")), leaveAllTheSame)
        {
            id = AlertID.LeavingUnsavedRun,
            pauseGameIfPlayingOffline = true,
        }.ShowAlert();
        return false;
    }

    /// <summary>The cross in the corner of the window takes nobody's run either. Whoever presses it again, below the question, has answered.</summary>
    private bool MayCloseWindow()
    {
        bool isLeaving = game.Exists()
            && (db.gameState_fadingOutToExitApp.IsOnStack || db.gameState_returningToTitleScreen.IsOnStack || db.gameState_forceQuittingDueToError.IsOnStack);
        if (isLeaving || !game.Exists() || !game.PlayerIsRompingThroughDungeon || game.isTrialRun || device.isOnline
            || game.currentGameStruct.PartyHasDiedOrTouchedKittenStatue)
        {
            return true;
        }

        if (alertBox.IsShowingAlertWithID(AlertID.LeavingUnsavedRun))
            return true;
        if (KeepsRun)
            return SavesBeforeLeaving(new Action_ExitToPlatform(isSure: true));
        if (alertBox.IsShowingAlertWithID(AlertID.ExitApp))
            return true;
        new Action_PromptUserToExitApp(useSingleWordForTitle: false).ExecuteAction(); // it tells what he would lose
        return false;
    }

    /// <summary>Stands below the question whether to leave. Empty if nobody would leave a run of his own.</summary>
    public string WhatBecomesOfRun => !game.PlayerIsRompingThroughDungeon || device.isOnline ? ""
        : StringConsts.DoubleNewLine + (MayAutosave ? GetString("Save_RunIsSavedOnLeaving").WrapAsGreen()
            : game.DevCheatsAreActive ? GetString("Save_CantSaveBecauseCheatsAreEnabled").WrapAsOrangeWarning()
            : GetString("Save_AnyUnsavedProgressWillBeLost") + StringConsts.DoubleNewLine + game.currentGameStruct.GameWasSavedHowLongAgoSentence);

    private bool KeepsRun => !game.DevCheatsAreActive && !device.isOnline && options.autoSave.IsEnabled;

    /// <summary>A run saved between the last death and the game-over screen would load with nobody alive, so it is not.</summary>
    public bool MayAutosave => KeepsRun && game.currentGameStruct.PartyIsAlive;
}
