/*
 * Spin enables the component, and Frame turns the object by the timer until it is done and
 * disables itself.
 */
namespace Cindervale;

/// <summary>Head over heels, once.</summary>
public sealed class Spinner : CinderBehaviour
{
    public const float SpinDuration = 0.3f; // seconds

    public readonly Timer timer = new();

    public Spinner() => Enabled = false;

    public bool IsSpinning => Enabled;

    public void Spin()
    {
        // A call during a spin is ignored, so the turn never jumps back to its start.
        if (Enabled)
            return;
        timer.SetNewDuration(SpinDuration);
        Enabled = true;
    }

    public override void Frame()
    {
        Object.LocalAngle = timer.IsDone ? 0f : -360f * timer.PercentageDoneSmoothStep;
        if (timer.IsDone)
            Enabled = false;
    }
}
