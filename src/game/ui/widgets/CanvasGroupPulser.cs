/*
 * Drives the alpha of a group through Revealing, Visible, Hiding and Hidden, each with its own
 * duration on one timer. StartPulsing begins with Revealing and enables the component; Frame then
 * blends the alpha and picks the next state when the time is up. The automatic type goes round and
 * round, while the manual one stops after a single step and waits for another call.
 */
using static Cindervale.CanvasGroupPulserState;

namespace Cindervale;

/// <summary>Makes a part of the interface blink: by itself for ever, or in and out when somebody says so.</summary>
public sealed class CanvasGroupPulser : CinderBehaviour
{
    public CanvasGroupPulserType pulserType;
    public UIGroup canvasGroup = null!;
    [Own] public CanvasGroupPulserState state;
    public float revealingDuration, visibleDuration, hidingDuration, hiddenDuration; // seconds
    public readonly Timer timer = new();

    /// <summary>How much is left to be seen while it is hidden.</summary>
    public float customNullAlpha;

    public CanvasGroupPulser() => Enabled = false;

    public bool IsManual => pulserType == CanvasGroupPulserType.Manual;
    private float MaxVisibility => IsManual ? 0.7f : 1f;

    public void StartPulsing() => Enter(Revealing);

    public override void Frame()
    {
        if (state is Revealing or Hiding)
        {
            float shown = state == Revealing ? timer.PercentageDoneSmoothStep : 1f - timer.PercentageDoneSmoothStep;
            // Runs between the hidden alpha and the maximum. With customNullAlpha 0.1 in manual
            // mode, halfway gives 0.1 + 0.6 * 0.5 = 0.4.
            canvasGroup.Alpha = customNullAlpha + (MaxVisibility - customNullAlpha) * shown;
        }
        if (!timer.IsDone)
            return;
        // Null counts like Hidden here: both lead to Revealing.
        var next = state switch { Revealing => Visible, Visible => Hiding, Hiding => Hidden, _ => Revealing };
        if (!IsManual)
        {
            Begin(next);
            return;
        }
        // The state moves on but no timer is started for it, because a disabled pulser has nothing
        // to wait for.
        state = next;
        Enabled = false;
    }

    private void Enter(CanvasGroupPulserState next)
    {
        Begin(next);
        SetActiveIfNeeded();
        Enabled = true;
        // Sets the first alpha in the same call, so that the old one isn't left standing until the
        // next frame.
        Frame();
    }

    private void Begin(CanvasGroupPulserState next)
    {
        state = next;
        timer.SetNewDuration(next switch { Revealing => revealingDuration, Visible => visibleDuration, Hiding => hidingDuration, _ => hiddenDuration });
    }
}

public enum CanvasGroupPulserState : byte
{
    Null = 0,
    Revealing = 1,
    Visible = 2,
    Hiding = 3,
    Hidden = 4,
}

public enum CanvasGroupPulserType : byte
{
    Automatic = 0,
    Manual = 1,
}
