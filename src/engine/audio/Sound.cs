namespace Cindervale.Engine;

/// <summary>The common volume of sounds: one group for each text of recipes, and whatever else the game names.</summary>
public sealed class SoundGroup(string name) : IShared
{
    public string Name => name;
    public float Volume { get; set; } = 1f;
    public override string ToString() => name;
}

/// <summary>A sound effect by name.</summary>
public sealed class Sound : IShared
{
    private volatile RenderedSound? samples;
    private int lastTake = -1;
    private float lastPlayed = float.NegativeInfinity;

    internal Sound(SoundRecipe recipe, SoundGroup group)
    {
        Recipe = recipe;
        Group = group;
    }

    internal SoundRecipe Recipe { get; }

    public string Name => Recipe.Name;
    public SoundGroup Group { get; }
    public bool Loops => Recipe.Loop > 0f;

    /// <summary>How many versions it has; they are played in turn.</summary>
    public int TakeCount => Recipe.Takes;

    /// <summary>Length of the version that is played next.</summary>
    public float Seconds => SecondsOf(NextTake);

    private int NextTake => (lastTake + 1) % TakeCount;

    /// <summary>Null until a worker has rendered it.</summary>
    internal RenderedSound? Samples { get => samples; set => samples = value; }

    internal float SecondsOf(int take) => Samples?.SecondsOf(take) ?? SoundRenderer.LongestOf(Recipe);

    /// <summary>Chooses the version for one play. In a shower of equal sounds some stay away.</summary>
    internal bool Begin(out int take)
    {
        take = NextTake;
        float now = Clock.UnscaledTime;
        if (now < lastPlayed + Recipe.Pause)
            return false;
        lastPlayed = now;
        lastTake = take;
        return true;
    }

    /// <summary>As if it had never been played.</summary>
    internal void Rewind() => (lastTake, lastPlayed) = (-1, float.NegativeInfinity);

    public override string ToString() => Name;
}

/// <summary>A piece of music or ambience by name. Its samples are large, so only those that are heard soon are kept.</summary>
public sealed class MusicPiece : IShared
{
    internal MusicPiece(MusicScore score) => Score = score;

    internal MusicScore Score { get; }
    public string Name => Score.Name;
    public float Seconds => Score.FullSeconds;

    /// <summary>Its end leads into its beginning.</summary>
    public bool Loops => Score.Loops;

    public override string ToString() => Name;
}
