namespace Cindervale.Engine;

/// <summary>The whole state of the generator: four words, never all zero.</summary>
public readonly record struct RandomState(uint A, uint B, uint C, uint D);

/// <summary>
/// The one generator behind all chance (xoshiro128**). Runs are grown from seeds and shared between machines: what a state
/// draws next must never change.
/// </summary>
public static class RandomGenerator
{
    private static uint a = 1, b = 2, c = 3, d = 4;

    public static RandomState State
    {
        get => new(a, b, c, d);
        set
        {
            (a, b, c, d) = (value.A, value.B, value.C, value.D);
            if ((a | b | c | d) == 0)
                a = 1;
        }
    }

    /// <summary>Spreads one number over the whole state (splitmix32).</summary>
    public static void Seed(int seed)
    {
        uint x = (uint)seed;
        State = new RandomState(Next(ref x), Next(ref x), Next(ref x), Next(ref x));

        static uint Next(ref uint x)
        {
            x += 0x9e3779b9;
            uint z = x;
            z = (z ^ z >> 16) * 0x85ebca6b;
            z = (z ^ z >> 13) * 0xc2b2ae35;
            return z ^ z >> 16;
        }
    }

    public static uint NextWord()
    {
        uint result = BitOperations.RotateLeft(b * 5, 7) * 9;
        uint t = b << 9;
        c ^= a;
        d ^= b;
        b ^= c;
        a ^= d;
        c ^= t;
        d = BitOperations.RotateLeft(d, 11);
        return result;
    }

    /// <summary>From the lower end up to, but not including, the upper one. An empty range answers its lower end and draws all the same.</summary>
    public static int Range(int from, int below)
    {
        uint word = NextWord();
        return below <= from ? from : (int)(from + (long)((ulong)word * (ulong)((long)below - from) >> 32));
    }

    /// <summary>Between two numbers, both ends included.</summary>
    public static float Range(float from, float to) => from + (to - from) * Unit();

    /// <summary>From 0 to 1, both ends included.</summary>
    public static float Unit() => (NextWord() >> 8) / 16777215f;

    /// <summary>Evenly spread over a circle of radius 1.</summary>
    public static Vector2 PointInCircle()
    {
        float radius = MathF.Sqrt(Unit());
        var (sin, cos) = MathF.SinCos(Unit() * MathF.Tau);
        return new Vector2(cos, sin) * radius;
    }
}
