namespace Cindervale;

/// <summary>Counts from one number to another.</summary>
public sealed class TextLerper : CinderBehaviour
{
    public float duration; // seconds
    public TextLerperType type;
    public readonly Timer timer = new() { useUnscaledTime = true };
    [Own] private int from, to;

    public TextLerper() => Enabled = false;

    public void LerpText(int newFrom, int newTo, float durationMultiplier)
    {
        (from, to) = (newFrom, newTo);
        timer.SetNewDuration(duration * durationMultiplier);
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        float shown = from + (to - from) * (timer.IsDone ? 1f : timer.PercentageDoneSmoothStep);
        if (type == TextLerperType.CanvasMenu_YourGoldContainer && canvasMenu.yourGold_container.Object.Active)
            canvasMenu.ShowYourGold(isGood: true, (uint)MathF.Round(shown, MidpointRounding.ToEven));
        if (timer.IsDone)
            Enabled = false;
    }
}
