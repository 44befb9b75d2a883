namespace Cindervale;

/// <summary>Fades a part of the interface in or out, and rests when it is done.</summary>
public sealed class CanvasGroupLerper : CinderBehaviour
{
    public UIGroup canvasGroup = null!;
    public readonly Timer timer = new();
    public float alphaA;
    public float alphaB = 1f;

    public CanvasGroupLerper() => Enabled = false;

    /// <param name="group">What it fades.</param>
    /// <param name="isUnscaled">It goes on while the game is paused.</param>
    public static CanvasGroupLerper Make(UIGroup group, bool isUnscaled = false)
    {
        var lerper = group.Object.Add(new CanvasGroupLerper { canvasGroup = group });
        lerper.timer.useUnscaledTime = isUnscaled;
        return lerper;
    }

    public void FadeIn(float from, float to, float duration)
    {
        (alphaA, alphaB) = (from, to);
        timer.SetNewDuration(duration);
        Enabled = true;
        Frame();
    }

    /// <summary>Does nothing while a fade is under way, or when there is nothing left to fade.</summary>
    public void FadeOut(float from, float to, float duration)
    {
        if (!Enabled && canvasGroup.Alpha != 0f)
            FadeIn(from, to, duration);
    }

    /// <summary>Fully visible at once.</summary>
    public void Reset()
    {
        Enabled = false;
        canvasGroup.Alpha = 1f;
    }

    public override void Frame()
    {
        canvasGroup.Alpha = alphaA + (alphaB - alphaA) * timer.PercentageDoneSmoothStep;
        if (timer.IsDone)
            Enabled = false;
    }
}
