namespace Cindervale.Engine;

/// <summary>A quick random stream. The same seed gives the same numbers on every machine, so a sound is the same for all players.</summary>
public struct SoundDice(uint seed)
{
    private uint state = (seed * 2654435769u) | 1u;

    /// <summary>Seeds by a name, since the hash codes of strings differ from start to start.</summary>
    public static uint Seed(string name, int number = 0)
    {
        uint hash = 2166136261u;
        foreach (char letter in name)
            hash = (hash ^ letter) * 16777619u;
        return (hash ^ (uint)number) * 16777619u;
    }

    /// <summary>A number from -1 to 1.</summary>
    public float Both()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (int)state * (1f / 2147483648f);
    }

    /// <summary>A number from 0 to 1.</summary>
    public float Next() => (Both() * 0.5f) + 0.5f;
}
