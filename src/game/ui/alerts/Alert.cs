namespace Cindervale;

/// <summary>A message for the <see cref="AlertBox"/>: what it says, which buttons it has, and what happens around it.</summary>
public sealed class Alert : CinderClass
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
    public bool showSignInContainer;
    public bool showTitleIcon;
    public bool pauseGameIfPlayingOffline;
    public bool titleSaysDisconnected;
    public bool showInfiniteProgressBar;
    public bool hideGlyphAndKeyCode;
    public AlertStyle style;
    public bool touchscreen_showGlyphs = true;

    public bool ShowCheckmark => checkmarkPosition != CheckmarkPosition.Hidden;
    public bool MakesAppReturnToTitleScreen => returnToTitleScreenInsteadOfClosing || FORCE_RETURN_TO_TITLE_SCREEN;
}
