namespace Cindervale;

/// <summary>Keeps the number of things in sight within a limit that the player has set: whatever has been seen for the longest time makes room.</summary>
public sealed class OldestFadesFirst<T>(Func<int> limit, Action<T> beginFading) where T : class
{
    private readonly List<T> visible = []; // the oldest first

    public void OnBecameVisible(T thing)
    {
        if (!visible.Contains(thing))
            visible.Add(thing);
        KeepLimit();
    }

    /// <summary>Out of sight, it counts no more, and never fades.</summary>
    public void OnBecameInvisible(T thing) => visible.Remove(thing);

    public void KeepLimit()
    {
        while (visible.Count > limit())
        {
            var oldest = visible[0];
            visible.RemoveAt(0);
            beginFading(oldest);
        }
    }
}

public sealed partial class Game
{
    public readonly OldestFadesFirst<Decal> decalFader = new(static () => app.options.decalLimit.IntAmount, static decal => decal.BeginFadingOut());
    public readonly OldestFadesFirst<GibFade> debrisFader = new(static () => app.options.debrisLimit.IntAmount, static gib => gib.Begin());
}
