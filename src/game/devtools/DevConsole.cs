/*
 * Keeps the last sixty messages of the log and shows them in an overlay that fades in and out.
 * HandleLog fills the queue and marks the text as outdated; Frame rebuilds it only while the
 * overlay fades in or stands open. Toggle starts a fade through Begin, and Frame ends it, so the
 * state runs from Hidden over FadingIn to Showing, and over FadingOut back to Hidden. Input and
 * Action_ShowDebugLog both go through Toggle.
 */
using System.Globalization;

namespace Cindervale;

/// <summary>One message of the log.</summary>
public readonly record struct DevConsoleLogEntry(DateTime Date, string Message, string StackTrace, LogType LogType, int FrameNumber);

/// <summary>The end of the log on the screen, for those who want to know at once. It listens from the start, but writes only while somebody looks.</summary>
public sealed class DevConsole : CinderBehaviour, ITakesInput
{
    private const int MaxEntries = 60;
    private const float FadeDuration = 0.15f; // seconds
    private const float ScrollStep = 60f; // canvas units
    private const string Grey = "#a58fc0";

    private static readonly SoundEffectProfile openSound = new("menu_open") { type = SoundEffectType.AlertBox };
    private static readonly SoundEffectProfile closeSound = new("menu_close") { type = SoundEffectType.AlertBox };

    /// <summary>
    /// One place more than MaxEntries, because a new entry goes in before the oldest goes out: for
    /// a moment there are 61.
    /// </summary>
    private readonly Queue<DevConsoleLogEntry> logEntries = new(MaxEntries + 1);
    private readonly StringBuilder sb = new();
    /// <summary>
    /// Unscaled, so that the fade also ends while the game's time stands still.
    /// </summary>
    private readonly Timer timer = new() { useUnscaledTime = true };
    private UICanvas canvas = null!;
    private UIGroup canvasGroup = null!;
    private UIText headerText = null!, output = null!;
    private UIRect viewport = null!;
    private TouchArea touchArea = null!;
    private DevConsoleState state;
    /// <summary>
    /// Set by HandleLog and cleared by UpdateOnscreenText, so many messages in one frame cost one
    /// rebuild.
    /// </summary>
    private bool isOutdated;

    public bool IsVisibleAtAll => state != DevConsoleState.Hidden;
    /// <summary>
    /// Leaves out FadingOut, unlike IsVisibleAtAll: a closing console still takes input, but its
    /// text is no longer renewed.
    /// </summary>
    public bool IsShowing => state is DevConsoleState.FadingIn or DevConsoleState.Showing;
    public string Text => output.Text;

    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.Developer, order: 2, active: false);
        canvasGroup = canvas.Object.Add<UIGroup>();
        var shade = Widgets.Shade("shade", canvas.Rect, Widgets.Night.WithAlpha(0.92f));
        touchArea = shade.Object.Add<TouchArea>();
        headerText = Widgets.Heading("header", canvas.Rect, 20, UIAlign.UpperLeft, Widgets.Ember);
        headerText.Rect.Stretch(new UIEdges(20f, 20f, 12f, 0f));
        viewport = UIRect.Make("viewport", canvas.Rect).Stretch(new UIEdges(20f, 20f, 44f, 30f));
        viewport.Object.Add<UIMask>();
        output = Widgets.Label("output", viewport, 13, UIAlign.LowerLeft);
        // An event reaches the console even while it is disabled, so messages are kept before it
        // is first opened.
        Log.Written += HandleLog;
        Enabled = false;
    }

    /// <summary>
    /// Without this the log would hold on to the destroyed console and go on calling it.
    /// </summary>
    public override void OnDestroyed() => Log.Written -= HandleLog;

    private void HandleLog(LogMessage message)
    {
        logEntries.Enqueue(new DevConsoleLogEntry(Clock.LocalTime, message.Text, message.StackTrace.ToPrettyStackTrace(), message.Type, Clock.FrameNumber));
        if (logEntries.Count > MaxEntries)
            logEntries.Dequeue();
        isOutdated = true;
    }

    /// <summary>Opens or closes it; while it does either, nothing happens.</summary>
    public void Toggle()
    {
        if (state == DevConsoleState.Hidden)
        {
            // Logged before the text is rebuilt, so that the state of the game can stand among the
            // newest lines.
            Log.Info(game.GameStatesAsString);
            headerText.Text = GetString("InputAction_DebugLog");
            output.Rect.AnchoredPosition = Vector2.Zero;
            // Frame must be enabled here, since it both draws the fade and ends it.
            canvas.Object.Active = Enabled = true;
            Begin(DevConsoleState.FadingIn, openSound);
        }
        else if (state == DevConsoleState.Showing)
        {
            InputPreventer.PreventInput();
            game.ResetAllInputActionStates(); // the key that closed it closes nothing else when it comes up
            Begin(DevConsoleState.FadingOut, closeSound);
        }
    }

    /// <summary>
    /// State and timer must be set before Frame is called. That call sets the opacity at once;
    /// otherwise the canvas could show for a moment with the value left from the last fade.
    /// </summary>
    private void Begin(DevConsoleState next, SoundEffectProfile sound)
    {
        state = next;
        sound.PlaySoundEffect();
        timer.SetNewDuration(FadeDuration);
        Frame();
    }

    public override void Frame()
    {
        if (IsShowing && isOutdated)
            UpdateOnscreenText();
        if (state == DevConsoleState.Showing)
            return;
        canvasGroup.Alpha = state == DevConsoleState.FadingIn ? timer.PercentageDoneSmoothStep : timer.PercentageRemainingSmoothStep;
        if (!timer.IsDone)
            return;
        // After fading in, the console stays enabled to catch new messages; after fading out,
        // canvas and Frame are both switched off until the next Toggle.
        state = state == DevConsoleState.FadingIn ? DevConsoleState.Showing : DevConsoleState.Hidden;
        canvas.Object.Active = Enabled = state == DevConsoleState.Showing;
    }

    #region Input

    /// <summary>
    /// Once visible, it takes input from whichever player is asked about. While hidden, the
    /// platform must allow the log, and the player must press the key or tap the error canvas.
    /// </summary>
    public bool TakesInputFrom(Player player) =>
        IsVisibleAtAll || platform.AllowsShowingDebugLog && (player.toggleDebugLog.isDown || game.criticalErrorCanvas.IsTapped);

    public void ProcessInputForPlayer(Player player)
    {
        // Hidden here means that TakesInputFrom has just let an opening press through. During a
        // fade Toggle does nothing, yet the input is still held back.
        if (state == DevConsoleState.Hidden || player.toggleDebugLog.isDown || player.menusGoBack.isDown || Keys.WentDown(KeyCode.Escape) || touchArea.IsDown)
        {
            Toggle();
            InputPreventer.PreventInput();
        }
        else if (player.devBar_moveUp.isHeld_repeatTickThisFrame || player.devBar_moveDown.isHeld_repeatTickThisFrame)
        {
            // If both directions are held, up wins.
            Scroll(player.devBar_moveUp.isHeld ? ScrollStep : -ScrollStep);
        }
        else if (Pointer.Wheel != 0f)
        {
            Scroll(Pointer.Wheel * ScrollStep);
        }
    }

    /// <summary>The newest lines stand at the lower edge; older ones come down from above.</summary>
    private void Scroll(float by)
    {
        // With text 1000 high in a viewport of 600, 400 are hidden, and the position may run from
        // 0 to -400. One step up from 0 gives -60, and from -380 it stops at -400. Text that fits
        // leaves 0 as the only position.
        float hidden = MathF.Max(0f, output.HeightAt(viewport.Width) - viewport.Height);
        output.Rect.AnchoredPosition = new Vector2(0f, Math.Clamp(output.Rect.AnchoredPosition.Y - by, -hidden, 0f));
    }

    #endregion

    #region Text

    private void UpdateOnscreenText()
    {
        isOutdated = false;
        sb.Clear();
        foreach (var entry in logEntries)
        {
            string time = entry.Date.ToString("h:mm:ss", CultureInfo.InvariantCulture);
            sb.Append('\n').Append(
                WrapTextWithLogColor($"<color={Grey}><color={Grey}>{time}</color> Frame {entry.FrameNumber} </color>{Harmless(entry.Message)}", entry.LogType));
            // Only these three kinds bring their stack trace; for the others it is stored but not
            // shown.
            if (entry.LogType is LogType.Error or LogType.Assert or LogType.Exception)
                sb.Append('\n').Append(WrapTextWithLogColor(Harmless(entry.StackTrace), entry.LogType));
        }
        output.Text = sb.ToString();
    }

    /// <summary>Names of other people and of generic types are no tags.</summary>
    private static string Harmless(string text) => text.Replace('<', '＜').Replace('>', '＞');

    /// <summary>
    /// Kinds not named here come out white. The text goes in unchanged, so callers must first
    /// replace angle brackets that are not meant as tags.
    /// </summary>
    public static string WrapTextWithLogColor(string text, LogType type)
    {
        string color = type switch
        {
            LogType.Error => "e00000",
            LogType.Assert => "d7007e",
            LogType.Warning => "ddbb00",
            LogType.Exception => "e48600",
            _ => "ffffff",
        };
        return $"<color=#{color}>{text}</color>";
    }

    #endregion
}

/// <summary>Shows the log, for players who were told that it says more.</summary>
public sealed class Action_ShowDebugLog : Action
{
    public override string Title => GetString("InputAction_DebugLog");
    public override string Description => GetString("InputAction_DebugLog_DescriptionAdvanced");
    public override string ConfirmText => GetString("COMMON_View") + Language.Current.threeDots;
    /// <summary>
    /// Toggle plays its own sound on opening, and a second one would sound over it.
    /// </summary>
    public override bool PlayConfirmSound => false;
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Inspect);

    public override void ExecuteAction()
    {
        game.devConsole.Toggle();
        InputPreventer.PreventInput();
    }
}
