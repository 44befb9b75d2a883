namespace Cindervale;

/// <summary>Words that hide somebody go, and stay away for a while after he has left: whoever hops about there would let them blink.</summary>
/// <param name="seconds">How long.</param>
public sealed class Retreat(float seconds)
{
    private readonly Timer timer = new();

    /// <summary>Each frame.</summary>
    public bool IsCalledFor(bool somebodyIsHidden)
    {
        if (somebodyIsHidden)
            timer.SetNewDuration(seconds);
        return timer.IsRunning;
    }
}
