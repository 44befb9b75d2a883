using System.Runtime.InteropServices;

namespace Cindervale;

/// <summary>Keeps the number of things in sight within a limit that the player has set: whatever has been seen for the longest time makes room.</summary>
public sealed class OldestFadesFirst<T>(Func<int> limit, Action<T> beginFading) where T : class
{
    private readonly List<T> visible = []; // the oldest first

    /// <summary>Without those that are fading already.</summary>
    public ReadOnlySpan<T> Visible => CollectionsMarshal.AsSpan(visible);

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
            Fade(visible[0]);
    }

    public void Fade(T thing)
    {
        visible.Remove(thing);
        beginFading(thing);
    }
}

public sealed partial class Game
{
    public readonly OldestFadesFirst<Decal> decalFader = new(static () => app.options.decalLimit.IntAmount, static decal => decal.BeginFadingOut());
    public readonly OldestFadesFirst<GibFade> debrisFader = new(static () => app.options.debrisLimit.IntAmount, static gib => gib.BeginFadingOut());
}
