/*
 * Shows a notice about an error at the top of the screen for 7 seconds and fades it out within one
 * more. Show only raises a flag, which Late picks up, so that the interface is touched in the
 * game's own loop and not by the thread that reports the error. Appear then writes the text and
 * starts timer, pop and sound.
 */
namespace Cindervale;

/// <summary>Tells at the edge of the screen that something went wrong, and where to read more. A tap on it opens the <see cref="DevConsole"/>.</summary>
public sealed class CriticalErrorCanvas : CinderBehaviour
{
    private const float ShowingDuration = 7f, FadingDuration = 1f; // seconds

    private static readonly SoundEffectProfile errorSound = new("fatal_error") { intervalBetweenSounds = 0.5f };

    /// <summary>
    /// Unscaled, so that the notice also runs its course while game time stands still.
    /// </summary>
    private readonly Timer timer = new() { useUnscaledTime = true };
    private UICanvas canvas = null!;
    private UIGroup group = null!;
    private Scaler scaler = null!;
    private UIText text = null!;
    private TouchArea touchArea = null!;
    /// <summary>
    /// Written by any thread and read in Late; volatile lets Late see the change.
    /// </summary>
    private volatile bool isAsked;

    public bool IsTapped => touchArea.IsDown;

    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.Developer, order: 1, active: false);
        var panel = Widgets.Image("panel", canvas.Rect, "ui/tooltip").Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, -14f), new Vector2(10f, 10f));
        panel.Object.Add(
            new UILayoutHorizontal { Padding = new UIEdges(18f, 11f), Spacing = 10f, ControlsWidths = true, ControlsHeights = true, Align = UIAlign.Centre });
        panel.Object.Add(new UIFitter { Horizontal = UIFit.Preferred, Vertical = UIFit.Preferred });
        group = panel.Object.Add<UIGroup>();
        touchArea = panel.Object.Add<TouchArea>();
        scaler = panel.Object.Add(new Scaler { scaleA = new Vector2(0.8f), duration = 0.12f });
        scaler.timer.useUnscaledTime = true;
        var sign = Widgets.Image("sign", panel, "icon/plain_hazard");
        sign.KeepsAspect = true;
        sign.Object.Add(new UISizeWish { PreferredWidth = 22f, PreferredHeight = 22f });
        text = Widgets.Label("text", panel, 15);
        text.Wraps = false;
    }

    /// <summary>Errors may come from any thread, and while the scene is being built.</summary>
    public void Show() => isAsked = true;

    public override void Late()
    {
        if (isAsked)
        {
            // Cleared before Appear, so a request that arrives meanwhile is kept for the next
            // frame. Several requests between two frames make one notice.
            isAsked = false;
            Appear();
        }
        else if (canvas.Object.Active && timer.IsDone && !db.gameState_forceQuittingDueToError.IsOnStack)
        {
            // The alpha itself keeps count of the fade, going from 1 to 0 in one second without a
            // second timer. While the game is being forced to quit, this is not reached and the
            // notice stays.
            group.Alpha -= Clock.UnscaledDelta / FadingDuration;
            canvas.Object.Active = group.Alpha > 0f;
        }
    }

    private void Appear()
    {
        // During a forced quit the notice already stays up, so further errors don't make it pop
        // and sound again. Otherwise each new error gives it full alpha and another 7 seconds.
        if (canvas.Object.Active && db.gameState_forceQuittingDueToError.IsOnStack)
            return;
        // Written at each appearance, so it fits the current language, and asks for a tap only
        // where touch buttons are in use.
        text.Text = (GetString("HUD_CriticalError") + Language.Current.period + Language.Current.singleSpace).WrapWithColor(Color.Hex("#fcff00"))
            + (InputDevice.ShouldShowTouchscreenButtons
                ? GetString("HUD_TapHereToViewLog")
                : GetString("HUD_PleaseCheckLogForDetails") + Language.Current.period);
        group.Alpha = 1f;
        canvas.Object.Active = true;
        timer.SetNewDuration(ShowingDuration);
        scaler.BeginScaling();
        errorSound.PlaySoundEffect();
    }
}
