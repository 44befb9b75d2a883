namespace Cindervale;

/// <summary>
/// The one dialog that tells or asks the player something important. It shows one <see cref="Alert"/> after the other; while it does, nobody else gets any
/// input. This part says which alert is shown when.
/// </summary>
public sealed partial class AlertBox : CinderBehaviour
{
    private const float FadeDuration = 0.185f; // seconds
    private const float NoFade = 0.001f;

    public Alert? currentAlert;
    private readonly List<Alert> pendingAlerts = []; // oldest first
    private bool isBeingReset;
    private readonly Timer timer = new() { useUnscaledTime = true }; // an alert may stand in a paused game
    private FadableState state;

    internal readonly Action action_dismissAlert_ok = new Action_DismissAlert();

    public FadableState State => state;
    public bool IsFadingInOrShowing => state is FadableState.FadingIn or FadableState.Showing;
    public bool IsShowingFully => state == FadableState.Showing;
    public bool IsVisibleAtAll => state != FadableState.Hidden;

    public bool ShouldPauseGameIfPlayingOffline =>
        currentAlert is { pauseGameIfPlayingOffline: true } || pendingAlerts.Exists(static alert => alert.pauseGameIfPlayingOffline);

    public bool ShouldShowTouchscreenGlyphs => !IsFadingInOrShowing || currentAlert is not { touchscreen_showGlyphs: false };

    public string InfoForDebugPanel => $"CurrentAlert: {currentAlert?.id.ToString() ?? "None"}. PendingAlerts: {pendingAlerts.Count}";

    #region Which alert

    /// <summary>Shows it now, after those that wait already, or in the place of one with the same ID.</summary>
    public void ShowAlert(Alert alert)
    {
        if (isBeingReset)
            return;
        bool hasIdentity = alert.id != AlertID.Generic;
        int sameAt = hasIdentity ? pendingAlerts.FindIndex(pending => pending.id == alert.id) : -1;
        if (sameAt >= 0)
        {
            pendingAlerts[sameAt] = alert;
            return;
        }

        if (currentAlert != null && !(hasIdentity && currentAlert.id == alert.id))
        {
            pendingAlerts.Add(alert);
            return;
        }

        Log.Info($"Alert: {alert.title}: {alert.description}");
        if (currentAlert == null)
        {
            timer.SetNewDuration(alert.id == AlertID.RetrievingOnlineCoopSavedGames ? NoFade : FadeDuration);
            state = FadableState.FadingIn;
        }

        SetAlert(alert);
        if (alert.id == AlertID.PromptToSkipCutscene && device.IsOffline)
            game.soundEffectPlayer.PauseCurrentSoundEffects();
        db.gameState_viewingAlertBox.AddToStack();
        Frame();
    }

    public void DismissCurrentAlert()
    {
        if (currentAlert is not { } alert)
            return;
        InputPreventer.PreventInput();
        alert.OnAboutToBeDismissed();
        if (alert.MakesAppReturnToTitleScreen)
            pendingAlerts.Clear();
        currentAlert = null;

        if (pendingAlerts.Count > 0)
        {
            var next = pendingAlerts[0];
            pendingAlerts.RemoveAt(0);
            ShowAlert(next);
            return;
        }
        if (!IsFadingInOrShowing)
            return;
        db.gameState_viewingAlertBox.RemoveFromStack();
        if (currentAlert != null)
            return; // what lay below had something to say at once
        if (alert.MakesAppReturnToTitleScreen)
        {
            db.gameState_returningToTitleScreen.AddToStack(); // the box stays to be seen until everything is reset
            return;
        }
        state = FadableState.FadingOut;
        bool isSceneSkipped = game.cutscene is { IsFadingToBlack: true, currentFinishType: CutsceneFinishType.Skip };
        timer.SetNewDuration(isSceneSkipped ? game.cutscene.EndingDuration : FadeDuration);
        Frame();
    }

    /// <summary>Whatever they told is over.</summary>
    public void ClearAlertsWithID(AlertID id)
    {
        pendingAlerts.RemoveAll(alert => alert.id == id);
        if (currentAlert?.id == id)
            DismissCurrentAlert();
        if (currentAlert == null)
            db.gameState_viewingAlertBox.RemoveFromStack();
    }

    public bool IsShowingAlertWithID(AlertID id) => IsFadingInOrShowing && currentAlert?.id == id;
    public bool ContainsAlertWithID(AlertID id) => GetAlertWithID(id) != null;
    public Alert? GetAlertWithID(AlertID id) => currentAlert?.id == id ? currentAlert : pendingAlerts.Find(alert => alert.id == id);

    /// <summary>
    /// Nothing is shown, nothing waits, and no state of an alert is left on the stack. What the alert has to say in parting, and what lies below it and would
    /// ask once more, is not heard: whoever calls this ends that as well.
    /// </summary>
    public void HardReset()
    {
        pendingAlerts.Clear();
        var alert = currentAlert;
        currentAlert = null;
        isBeingReset = true;
        try
        {
            alert?.OnAboutToBeDismissed();
            db?.gameState_viewingAlertBox?.RemoveFromStack();
        }
        finally
        {
            isBeingReset = false;
        }

        state = FadableState.Hidden;
        Hide();
    }

    #endregion

    #region Changes to the alert that is shown

    public void UpdateAlertDescriptionMessage(string text)
    {
        if (currentAlert == null)
            return;
        currentAlert.description = text;
        WriteDescription(currentAlert);
    }

    /// <param name="gameState">Leaves the stack with the alert, if that has none of its own.</param>
    public void ShowCancelButton(GameState gameState)
    {
        if (currentAlert == null)
            return;
        currentAlert.correspondingGameState ??= gameState;
        currentAlert.actionA = new Action_DismissAlert(GetString("Menus_Cancel"));
        currentAlert.touchscreenGlyphOverride = Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Close);
        UpdateButtons();
    }

    #endregion
}

public enum FadableState : byte
{
    Hidden = 0,
    FadingIn = 1,
    Showing = 2,
    FadingOut = 3,
}
