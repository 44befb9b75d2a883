namespace Cindervale;

/// <summary>
/// Colours the rim of the screen while something is wrong with a hero: broad when it begins or gets worse, and then hardly more than a frame, for the fight
/// that brought it goes on.
/// </summary>
public sealed class RimTint : CinderBehaviour
{
    private const float Duration = 0.6f; // seconds
    private const float BroadestShare = 0.6f; // of all that it could cover
    private const float Withdrawn = 0.055f; // of the size of the screen, beyond each of its edges

    private readonly Timer timer = new();
    private float beyond = Withdrawn, beyondAtFirst;

    /// <summary>The picture of the rim.</summary>
    public UIRect rim = null!;

    public RimTint() => Enabled = false;

    /// <summary>It has not yet withdrawn.</summary>
    public bool IsSwollen => timer.IsRunning;

    // Whoever comes into a room nearly dead knows it already.
    public override void OnCreated() => Frame();

    /// <param name="strength">From 0 to 1: how broad it becomes, if it is not broader already.</param>
    public void Swell(float strength = 1f)
    {
        beyondAtFirst = MathF.Min(beyond, Withdrawn * (1f - BroadestShare * strength));
        timer.SetNewDuration(Duration);
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        beyond = timer.IsDone ? Withdrawn : float.Lerp(beyondAtFirst, Withdrawn, timer.PercentageDoneSmoothStep);
        (rim.AnchorMin, rim.AnchorMax) = (new Vector2(-beyond), new Vector2(1f + beyond));
        Enabled = !timer.IsDone;
    }
}
