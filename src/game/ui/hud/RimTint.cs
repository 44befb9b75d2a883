namespace Cindervale;

/// <summary>
/// Colours the rim of the screen while something is wrong with a hero: broad when it begins or gets worse, and then hardly more than a frame, for the fight
/// that brought it goes on.
/// </summary>
public sealed class RimTint : CinderBehaviour
{
    private const float Duration = 1.2f; // seconds
    private const float Withdrawn = 0.055f; // of the size of the screen, beyond each of its edges

    private readonly Timer timer = new();

    /// <summary>The picture of the rim.</summary>
    public UIRect rim = null!;

    public RimTint() => Enabled = false;

    // Whoever comes into a room nearly dead knows it already.
    public override void OnCreated() => Frame();

    public void Swell()
    {
        timer.SetNewDuration(Duration);
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        float beyond = Withdrawn * (timer.IsDone ? 1f : timer.PercentageDoneSmoothStep);
        (rim.AnchorMin, rim.AnchorMax) = (new Vector2(-beyond), new Vector2(1f + beyond));
        Enabled = !timer.IsDone;
    }
}
