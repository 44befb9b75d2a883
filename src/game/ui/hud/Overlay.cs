using static Cindervale.OverlayState;

namespace Cindervale;

/// <summary>
/// Tells for a while in what state a creature is: a tint with particles that stream in from the edges, and a word. Over the whole screen, or small at the
/// display of one of several players.
/// </summary>
public sealed partial class Overlay : CinderBehaviour
{
    public OverlayType type;

    /// <summary>The ID of the word in large letters; empty for none.</summary>
    public string languageString = "";

    public UIGroup canvasGroup = null!;
    public UIText? textComponent;

    /// <summary>The word, and below it the time that is left.</summary>
    public UIRect? wordContainer;

    public float transitionDuration = 0.35f; // seconds
    public float customFadeoutDuration = -1f; // seconds; as long as the fade in if it is not set

    /// <summary>The particles grow while it fades in, and shrink while it fades out.</summary>
    public bool scalesDuringTransition;

    /// <summary>The word comes nearer while it fades in.</summary>
    public bool zoomTextInAtStart;

    public TimerLine? timerLine;

    /// <summary>Showing it again begins anew.</summary>
    public bool forceRestartIfNeeded;

    /// <summary>It hides by itself after so many seconds; 0 waits for somebody to say so.</summary>
    public float fixedDuration;

    /// <summary>How far the particles at the edges are from the middle: top, right, bottom, left.</summary>
    public ParticleSystem[] edgeParticles = [];
    public Vector2 hiddenOffset, visibleOffset;

    private readonly Timer timer = new();

    public Overlay() => Enabled = false;

    public OverlayState State { get; private set; }
    public bool IsHidden => State == Hidden;

    /// <param name="timerLineDuration">How long the state lasts.</param>
    public void BeginShowingOverlay(float timerLineDuration)
    {
        timerLine?.SetDuration(timerLineDuration);
        BeginShowingOverlay();
    }

    public void BeginShowingOverlay()
    {
        if (State is BecomingVisible or Visible && !forceRestartIfNeeded)
            return;
        if (textComponent != null && languageString.Length > 0)
        {
            textComponent.Text = GetString(languageString).InCapitals();
            wordContainer!.Object.LocalScale = new Vector2(Banner.ScaleForScreen);
        }

        Enter(BecomingVisible, transitionDuration);
    }

    public void BeginHidingOverlay()
    {
        if (State is BecomingVisible or Visible)
            Enter(BecomingHidden, customFadeoutDuration > 0f ? customFadeoutDuration : transitionDuration);
    }

    /// <summary>Gone at once; the next showing begins from nothing.</summary>
    public void HardResetOverlay()
    {
        State = Hidden;
        timer.Reset();
        Enabled = Object.Active = false;
    }

    private void Enter(OverlayState next, float duration)
    {
        State = next;
        timer.SetNewDuration(duration);
        Object.Active = Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        switch (State)
        {
            case BecomingVisible:
                Show(timer.PercentageDoneSmoothStepDouble);
                if (timer.IsDone)
                    BecomeVisible();
                break;
            case Visible when fixedDuration > 0f:
                if (timer.IsDone)
                    BeginHidingOverlay();
                break;
            case BecomingHidden:
                Show(1f - timer.PercentageDoneSmoothStepDouble);
                canvasGroup.Alpha = timer.PercentageRemainingSmoothStep;
                if (timer.IsDone)
                    HardResetOverlay();
                break;
            default:
                Enabled = false;
                break;
        }
    }

    private void BecomeVisible()
    {
        State = Visible;
        if (fixedDuration > 0f)
            timer.SetNewDuration(fixedDuration);
        else
            Enabled = false;
    }

    private void Show(float part)
    {
        canvasGroup.Alpha = part;
        if (zoomTextInAtStart && State == BecomingVisible && textComponent != null)
            textComponent.Object.LocalScale = new Vector2(1.5f - 0.5f * part);
        var offset = Vector2.Lerp(hiddenOffset, visibleOffset, part);
        for (int i = 0; i < edgeParticles.Length; i++)
        {
            var particles = edgeParticles[i].Object;
            if (scalesDuringTransition)
                particles.LocalScale = new Vector2(part);
            if (hiddenOffset != visibleOffset)
                particles.Get<UIRect>()!.AnchoredPosition = outwards[i] * offset;
        }
    }
}

/// <summary>Runs down with the time that is left.</summary>
public sealed class TimerLine : Component
{
    public UIImage line = null!;
    private readonly Timer timer = new();

    public TimerLine() => Enabled = false;

    public void SetDuration(float seconds)
    {
        timer.SetNewDuration(seconds);
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        line.FillAmount = timer.PercentageRemaining;
        if (timer.IsDone)
            Enabled = false;
    }
}

public enum OverlayState : byte
{
    Hidden = 0,
    BecomingVisible = 1,
    Visible = 2,
    BecomingHidden = 3,
}
