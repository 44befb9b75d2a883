/*
 * Blends its object's scale from scaleA to scaleB while the component is enabled, which only
 * BeginScaling switches on. Each Frame reads the timer; at its end the component disables itself
 * or, with automaticPingPong, swaps the two scales and starts the timer again.
 */
namespace Cindervale;

/// <summary>Lets its object grow or shrink, and fade with it if it has a group.</summary>
public sealed class Scaler : CinderBehaviour
{
    public Vector2 scaleA;
    public Vector2 scaleB = Vector2.One;
    public float duration; // seconds
    public UIGroup? canvasGroup;
    public bool makeCanvasGroupFadeOut;
    public bool automaticPingPong;

    /// <summary>May go beyond 1: the object then overshoots.</summary>
    public Curve? curve;
    public readonly Timer timer = new();

    public Scaler() => Enabled = false;

    public void BeginScaling()
    {
        timer.SetNewDuration(duration);
        Enabled = true;
        // Applies the start scale at once, so the object isn't seen at its old size until the next
        // frame.
        Frame();
    }

    public void ResetScale() => RestAt(scaleB);

    public override void Frame()
    {
        float t = curve?.At(timer.PercentageDone) ?? timer.PercentageDoneSmoothStep;
        Object.LocalScale = Vector2.Lerp(scaleA, scaleB, t);
        // The alpha follows the same t as the scale: at t = 0.25 it is 0.25, or 0.75 when fading
        // out.
        if (canvasGroup.Exists())
            canvasGroup.Alpha = makeCanvasGroupFadeOut ? 1f - t : t;
        if (!timer.IsDone)
            return;
        if (!automaticPingPong)
        {
            Enabled = false;
            return;
        }
        (scaleA, scaleB) = (scaleB, scaleA);
        timer.SetNewDuration(duration);
    }

    private void RestAt(Vector2 scale)
    {
        Enabled = false;
        Object.LocalScale = scale;
    }
}
