namespace Cindervale;

// What he has thrown is still on its way: he begins nothing else meanwhile.
public sealed partial class CreatureAI
{
    internal void WatchFeat(float seconds) => restTimer.SetNewDuration(MathF.Max(restTimer.SecondsRemaining, seconds));
}
