namespace Cindervale;

// What he has thrown is still on its way.
public sealed partial class CreatureAI
{
    private const float LooksAfterFeat = 0.5f; // seconds: what comes of it

    /// <summary>He begins nothing else, whoever stands before him.</summary>
    /// <param name="seconds">Until it is there.</param>
    internal void WatchFeat(float seconds)
    {
        outOfStepUntil = MathF.Max(outOfStepUntil, Clock.Time + seconds);
        restTimer.SetNewDuration(MathF.Max(restTimer.SecondsRemaining, seconds + LooksAfterFeat));
    }
}
