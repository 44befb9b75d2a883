namespace Cindervale;

/// <summary>
/// Lies around and is worth nothing: a piece of somebody, a splinter, a mark on a wall. It fades when there are too many in sight, and steps back while one of the
/// living fights where it lies (<see cref="ClearFloor"/>).
/// </summary>
public abstract class Leftover : CinderBehaviour
{
    private const float StepsBackFor = 0.3f, ReturnsFor = 1.5f; // seconds

    private const int LooksEvery = 4; // frames: hundreds may lie there, and none steps back at once

    private readonly Timer timer = new();
    private float distance; // 0 to 1: how far it has stepped back
    private float wished; // 0 or 1
    private int looksAgain; // frame

    protected Leftover() => Enabled = false;

    protected abstract Sprite Look { get; }
    protected abstract float FadeDuration { get; }

    /// <summary>From 0 to 1: what is still seen of it behind a fighter.</summary>
    protected abstract float ShareBehindFighters { get; }

    /// <summary>It no longer flies: so long one wants to see it.</summary>
    protected virtual bool IsSettled => true;

    protected abstract void OnFaded();

    internal void BeginFadingOut()
    {
        timer.SetNewDuration(FadeDuration);
        Enabled = true;
    }

    public override void Frame()
    {
        Show();
        if (timer.IsDone)
            OnFaded();
    }

    /// <summary>Called in each frame in which it may be seen.</summary>
    internal void MakeWay(ReadOnlySpan<Box> fighters)
    {
        if (fighters.Length == 0)
        {
            wished = 0f;
        }
        else if (Clock.FrameNumber >= looksAgain || Clock.FrameNumber < looksAgain - LooksEvery)
        {
            wished = IsSettled && IsBehindAny(fighters) ? 1f : 0f;
            looksAgain = Clock.FrameNumber + LooksEvery;
        }

        if (distance == wished)
            return;
        distance = Math.Clamp(wished, distance - Clock.FrameDelta / ReturnsFor, distance + Clock.FrameDelta / StepsBackFor);
        Show();
    }

    private bool IsBehindAny(ReadOnlySpan<Box> fighters)
    {
        var bounds = Look.WorldBounds;
        foreach (ref readonly var fighter in fighters)
        {
            if (fighter.Overlaps(bounds))
                return true;
        }

        return false;
    }

    private void Show() =>
        Look.Tint = Look.Tint.WithAlpha((Enabled ? timer.PercentageRemaining : 1f) * float.Lerp(1f, ShareBehindFighters, distance));

    /// <summary>Whole again, for whoever uses it next.</summary>
    internal void Restore()
    {
        (Enabled, distance, wished, looksAgain) = (false, 0f, 0f, 0);
        Show();
    }
}
