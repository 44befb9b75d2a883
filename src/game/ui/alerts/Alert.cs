namespace Cindervale;

/// <summary>A message for the <see cref="AlertBox"/>: what it says, which buttons it has, and what happens around it.</summary>
public sealed partial class Alert : CinderClass
{
    /// <summary>A new alert replaces an older one with the same ID. Generic ones never replace each other.</summary>
    public AlertID id;
    public string title = "";
    public string description = "";

    public bool returnToTitleScreenInsteadOfClosing;

    /// <summary>The same, and meanwhile nothing may cover the alert.</summary>
    public bool FORCE_RETURN_TO_TITLE_SCREEN;

    /// <summary>The only button, or the left one of two.</summary>
    public Action? actionA;
    public Action? actionB;

    /// <summary>Runs once, as soon as the alert is fully shown and <see cref="timer"/> is done.</summary>
    public Action? delayedAction;

    /// <summary>Runs since the alert was made, not since it was shown.</summary>
    public readonly Timer timer = new() { useUnscaledTime = true };
    public Action? onDismissedAction;

    /// <summary>On the stack for as long as the alert is shown.</summary>
    public GameState? correspondingGameState;

    public CheckmarkPosition checkmarkPosition;
    public byte extraPaddingLines;
    public bool showTitleIcon;
    public bool pauseGameIfPlayingOffline;
    public bool titleSaysDisconnected;
    public bool showInfiniteProgressBar;
    public bool hideGlyphAndKeyCode;
    public AlertStyle style;

    /// <summary>What fingers see on the only button.</summary>
    public InputDeviceGlyphProfile? touchscreenGlyphOverride;
    public bool touchscreen_showGlyphs = true;

    public Alert() { }

    /// <summary>With one button, or with one on either side.</summary>
    public Alert(string title, string description, Action actionA, Action? actionB = null)
    {
        (this.title, this.description) = (title, description);
        (this.actionA, this.actionB) = (actionA, actionB);
    }

    /// <summary>Without a button: the action runs after a while.</summary>
    public Alert(string title, string description, Action delayedAction, float delay)
    {
        (this.title, this.description, this.delayedAction) = (title, description, delayedAction);
        timer.SetNewDuration(delay);
    }

    public bool ShowCheckmark => checkmarkPosition != CheckmarkPosition.Hidden;
    public bool MakesAppReturnToTitleScreen => returnToTitleScreenInsteadOfClosing || FORCE_RETURN_TO_TITLE_SCREEN;

    /// <summary>The change of rooms covers everything else; some things must be read all the same.</summary>
    public bool ShowAboveDungeonRoomTransitioner
    {
        get
        {
            if (db.gameState_returningToTitleScreen.IsOnStack || db.gameState_forceQuittingDueToError.IsOnStack)
                return false;
            return id is AlertID.ControllerDisconnected or AlertID.ForceQuittingDueToError or AlertID.AsyncFileManager_StallingOnStartup
                    or AlertID.Privacy_PromptingUserToOptIntoSharingAnalytics
                || titleSaysDisconnected || actionB != null || actionA != null && game.dungeonRoomTransitioner.IsActiveOrFading
                || db.gameState_disconnected.IsOnStack;
        }
    }

    public void ShowAlert() => alertBox.ShowAlert(this);

    public void OnStartedShowing() => correspondingGameState?.AddToStack();

    public void OnAboutToBeDismissed()
    {
        onDismissedAction?.ExecuteAction();
        correspondingGameState?.RemoveFromStack();
    }

    /// <summary>Closes whatever alert is shown.</summary>
    public static Action GetAction_DismissAlert() => alertBox.action_dismissAlert_ok;
}
