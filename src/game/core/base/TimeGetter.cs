namespace Cindervale;

/// <summary>The times of this frame, in seconds, under the names that the game uses. The same for everybody during the whole frame.</summary>
public sealed class TimeGetter
{
    public static readonly TimeGetter Global = new();

    private TimeGetter() { }

    /// <summary>Time of play since the start; stands still in pauses.</summary>
    public float time => Clock.Time;
}
