namespace Cindervale;

// The big moments that others announce, and who has to hear of them.
public sealed partial class Game
{
    /// <summary>The merchant of the home room says his piece once for each visit.</summary>
    public bool homeRoomMerchantDialogue_seen;

    public void OnRoomIsBeingRevealed(ushort roomNumber)
    {
        homeRoomMerchantDialogue_seen = false;
        UpdatePlayerHuds();
        EnsurePlayerHudsAreVisible();
        controlsPanel.OnRoomIsBeingRevealed(roomNumber);
        account.OnReachedRoom(roomNumber, currentGameStruct.gameModeID);
    }

    /// <summary>In the first room of the first run, where there is anybody to report to.</summary>
    internal static void AskForReportsOnce()
    {
        var options = app.options;
        if (!options.promptUserToOptIntoSharingAnalytics.IsEnabled || device.isOnline || !GameWebService.IsThere)
            return;
        options.promptUserToOptIntoSharingAnalytics.SetEnabled(false, saveToDisk: true);
        if (options.shareAnonymousStatsWithDev.IsEnabled || options.shareErrorsWithDev.IsEnabled)
            return;
        new Alert
        {
            id = AlertID.Privacy_PromptingUserToOptIntoSharingAnalytics,
            title = GetString("Advanced_ShareStatistics"),
            description = GetString("Privacy_ShareStatistics_DescriptionQuestion"),
            actionA = new Action_DismissAlert(GetString("Privacy_DontShare")),
            actionB = new Action_OptIntoSharingAnalytics(),
            pauseGameIfPlayingOffline = true,
        }.ShowAlert();
    }

    /// <summary>Nobody sees it if things vanish or time stands still for a moment.</summary>
    public void OnDungeonRoomTransitionerHasMadeScreenGoCompletelyBlack()
    {
        canvasMenu.SlideDown(playSoundEffect: false);
        canvas_miniWarnings.HideImmediately();
        titleScreen.HideTitleScreen();
        youHaveDied.HideImmediately();
        highScoreCanvas.HardResetHighScoreCanvas();
        particles.Clear();
        if (device.isOnline)
            app.fileSystem.CommitPendingTaskProgressToFileSystem(); // the server saves the run, but not what is earned here
        GarbageCollector.CollectGarbage();
    }
}
