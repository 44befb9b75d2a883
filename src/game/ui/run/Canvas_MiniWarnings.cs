/*
 * Shows one short message at a time on a Banner, red or blue, with a pop when it comes and a
 * shrinking fade when it goes. The ShowWarning methods each put their words on the banner and then
 * call Show, which sets colours, state and timer and starts the animation. Frame takes the state
 * from Showing to Fading to Hidden as the timer runs out. A new message may come in any state and
 * starts again at Showing. OnCreated has to run before all of this.
 */
using static Cindervale.MiniWarningType;

namespace Cindervale;

/// <summary>A short red line, why something did not work, or a blue one, what others want. The newest takes the place of the one before.</summary>
public sealed class Canvas_MiniWarnings : CinderBehaviour
{
    private enum State : byte { Hidden, Showing, Fading }

    private const float ShowingDuration = 2.75f; // seconds
    private const float FadingDuration = 0.25f;

    private static readonly SoundEffectProfile warningSound = new("warning");
    private static readonly Color red = Color.Hex("#ff8a7a"), darkRed = Color.Hex("#7d1430e0");
    private static readonly Color blue = Color.Hex("#bfe6ff"), darkBlue = Color.Hex("#1c3a7ae0");

    /// <summary>
    /// Unscaled, so that a message also goes away while game time is slowed or stopped.
    /// </summary>
    private readonly Timer timer = new() { useUnscaledTime = true };
    private UICanvas canvas = null!;
    private Banner banner = null!;
    private Scaler scaler = null!, scaler_fadeOut = null!;
    private State state;

    /// <summary>The ID of its text, if it has one: it follows the language.</summary>
    private string? stringID;
    /// <summary>
    /// The count shown last, by which a repeated call is recognised.
    /// </summary>
    private int kittensRemaining;

    public Canvas_MiniWarnings() => Enabled = false;

    public MiniWarningType CurrentWarningType { get; private set; }

    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.Messages, order: 1, active: false);
        canvas.IsPixelPerfect = false;
        banner = new Banner(canvas.Rect, new Vector2(0.5f, 0.24f), Vector2.Zero, fontSize: 24, height: 52f);
        var group = banner.container.Object.Add<UIGroup>();
        scaler = banner.container.Object.Add(new Scaler { scaleA = new Vector2(0.7f), duration = 0.14f, canvasGroup = group });
        scaler_fadeOut = banner.container.Object.Add(
            new Scaler { scaleA = Vector2.One, scaleB = new Vector2(0.85f), duration = FadingDuration, canvasGroup = group, makeCanvasGroupFadeOut = true });
        // Both scalers run on the same clock as the timer above; otherwise the fade would drift
        // from the moment at which Frame hides the canvas.
        scaler.timer.useUnscaledTime = scaler_fadeOut.timer.useUnscaledTime = true;
        game.LanguageChanged += UpdateText;
    }

    public void ShowWarning(string newStringID)
    {
        // Set before UpdateText, which reads it. It is kept, so a later change of language writes
        // the line again.
        stringID = newStringID;
        UpdateText();
        warningSound.PlaySoundEffect();
        Show(GenericRed);
    }

    /// <summary>In words that nobody has to translate.</summary>
    public void ShowWarning_Dev(string text)
    {
        // Without an ID, UpdateText leaves the banner alone, and a change of language cannot
        // overwrite this text with an older warning.
        stringID = null;
        banner.Text = UIText.Plain(text, longest: int.MaxValue);
        warningSound.PlaySoundEffect();
        Show(GenericRed);
    }

    /// <summary>What another player wants, or that he is not there yet.</summary>
    public void ShowWarning(MiniWarningType warningType, PlayerStruct fromPlayerStruct)
    {
        // While the message is showing, this means the first 2.06 seconds: 0.75 of 2.75. The state
        // is asked too, because CurrentWarningType keeps its value after hiding.
        bool isStillNew = state != State.Hidden && timer.PercentageDone < 0.75f;
        // Only the waiting message is held back, so that repeated calls don't make it pop again
        // and again. The others start anew each time.
        if (warningType == WaitingForPlayersToLoad && CurrentWarningType == warningType && isStillNew)
            return;
        string? text = warningType switch
        {
            PlayerWantsToUseWaypoint => "Multiplayer_PlayerXWantsToUseWaypoint",
            PlayerWantsToAdvance => "Multiplayer_PlayerXWantsToAdvance",
            PlayerWantsToGoBack => "Multiplayer_PlayerXWantsToGoBack",
            WaitingForPlayersToLoad => "Network_WaitingForPlayersToLoad",
            _ => null,
        };
        // GenericRed and KittensRemaining end here too, as they have methods of their own.
        // Whatever was on the banner stays as it was.
        if (text == null)
        {
            Log.Warn($"WARNING: Canvas_MiniWarnings.ShowWarning >> No case for warningType {warningType}");
            return;
        }

        stringID = null;
        banner.Text = GetString(text).Replace("[player_x]", UIText.Plain(fromPlayerStruct.name), StringComparison.Ordinal)
            + (warningType == WaitingForPlayersToLoad ? Language.Current.threeDots : "");
        Show(warningType);
    }

    public void ShowWarning_KittensRemaining(int count)
    {
        // The same count is ignored while it is on screen, without sound or a new start. After 3,
        // another 3 does nothing, but a 2 replaces it.
        if (state != State.Hidden && CurrentWarningType == KittensRemaining && kittensRemaining == count)
            return;
        (stringID, kittensRemaining) = (null, count);
        banner.Text = GetString("KittenCollectathon_KittensRemaining") + Language.Current.ColonAndSpace + NumberFormatter.FormatNumber(count);
        warningSound.PlaySoundEffect();
        Show(KittensRemaining);
    }

    public void HideImmediately()
    {
        state = State.Hidden;
        canvas.Object.Active = Enabled = false;
    }

    private void UpdateText()
    {
        if (stringID != null)
            banner.Text = GetString(stringID);
    }

    /// <summary>
    /// The caller writes the text first; this does the rest, and is the one place where a message
    /// starts.
    /// </summary>
    private void Show(MiniWarningType warningType)
    {
        CurrentWarningType = warningType;
        bool isRed = warningType is GenericRed or KittensRemaining;
        banner.SetColors(isRed ? red : blue, isRed ? darkRed : darkBlue);
        state = State.Showing;
        timer.SetNewDuration(ShowingDuration);
        canvas.Object.Active = Enabled = true;
        // Both scalers work on the same container and group. A fade still running from the message
        // before would pull against the one that begins here.
        scaler_fadeOut.Enabled = false;
        scaler.BeginScaling();
    }

    public override void Frame()
    {
        if (!timer.IsDone)
            return;
        // The timer serves both phases: its first end starts the fade, its second hides the
        // canvas.
        if (state == State.Fading)
        {
            HideImmediately();
            return;
        }

        state = State.Fading;
        timer.SetNewDuration(FadingDuration);
        scaler_fadeOut.BeginScaling();
    }
}
