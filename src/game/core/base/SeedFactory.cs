using System.Globalization;
using System.Security.Cryptography;
using System.Text.Json;

namespace Cindervale;

/// <summary>
/// A stream of chance of its own. Runs with the same seed are the same run on every machine, so the order of draws from a stream is part of
/// what a seed means. Draws from one stream never disturb another.
/// </summary>
public sealed class SeedFactory : CinderClass
{
    /// <summary>The longest JSON form that records can hold, in chars.</summary>
    public const int LongestJson = 256;

    // In this order they make the JSON form.
    public string initialSeed_string = "";
    public int initialSeed_int;
    public SeedState state;
    public bool hasBeenInitialised;

    public struct SeedState
    {
        public int s0, s1, s2, s3;
    }

    /// <summary>For tests that must go the same way each time: seeds that nobody chose are drawn from here.</summary>
    internal static SeedFactory? Chance { get; set; }

    /// <summary>Seeds it unpredictably.</summary>
    public void InitSeedFactory() =>
        InitSeedFactory(Chance?.GetRandomInt(int.MinValue, int.MaxValue) ?? BitConverter.ToInt32(RandomNumberGenerator.GetBytes(4)));

    public void InitSeedFactory(int seed)
    {
        initialSeed_int = seed;
        RandomGenerator.Seed(seed);
        KeepState();
        hasBeenInitialised = true;
    }

    /// <summary>Seeds it from what a player typed: a whole number counts as that number, other texts by their hash, nothing as chance.</summary>
    public void InitSeedFactory(string? text)
    {
        if (string.IsNullOrEmpty(text))
        {
            InitSeedFactory();
            return;
        }

        initialSeed_string = text;
        bool isNumber = int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number) &&
            number.ToString(CultureInfo.InvariantCulture) == text;
        InitSeedFactory(isNumber ? number : HashOf(text));
    }

    public int GetRandomInt(int minInclusive, int maxExclusive)
    {
        LoadState();
        int drawn = RandomGenerator.Range(minInclusive, maxExclusive);
        KeepState();
        return drawn;
    }

    public float GetRandomFloat(float minInclusive, float maxInclusive)
    {
        LoadState();
        float drawn = RandomGenerator.Range(minInclusive, maxInclusive);
        KeepState();
        return drawn;
    }

    /// <summary>Never 65535.</summary>
    public ushort GetRandomUShort() => (ushort)GetRandomInt(0, ushort.MaxValue);

    public Vector2 GetRandomPointInsideCircle()
    {
        LoadState();
        var drawn = RandomGenerator.PointInCircle();
        KeepState();
        return drawn;
    }

    /// <summary>Succeeds always from 100 up, and even with 0 once in 101 times.</summary>
    public bool LuckyRoll(byte luck) => GetRandomInt(0, 101) <= luck;

    private void LoadState() => RandomGenerator.State = new RandomState((uint)state.s0, (uint)state.s1, (uint)state.s2, (uint)state.s3);

    private void KeepState()
    {
        var (a, b, c, d) = RandomGenerator.State;
        state = new SeedState { s0 = (int)a, s1 = (int)b, s2 = (int)c, s3 = (int)d };
    }

    /// <summary>The same on every machine and for ever, which <see cref="string.GetHashCode()"/> is not.</summary>
    internal static int HashOf(string text)
    {
        int even = 5381, odd = 5381;
        for (int i = 0; i < text.Length && text[i] != 0; i += 2)
        {
            even = (even << 5) + even ^ text[i];
            if (i + 1 == text.Length || text[i + 1] == 0)
                break;
            odd = (odd << 5) + odd ^ text[i + 1];
        }

        return even + odd * 1566083941;
    }

    /// <summary>The form for records: a seed text that is too long for them is shortened; it no longer matters for what is drawn.</summary>
    internal string JsonForRecords
    {
        get
        {
            string json = JsonString;
            if (json.Length <= LongestJson)
                return json;
            var shorter = (SeedFactory)MemberwiseClone();
            while (json.Length > LongestJson)
            {
                int kept = shorter.initialSeed_string.Length - 1;
                if (kept > 0 && char.IsHighSurrogate(shorter.initialSeed_string[kept - 1]))
                    kept--;
                shorter.initialSeed_string = shorter.initialSeed_string[..kept];
                json = shorter.JsonString;
            }

            return json;
        }
    }

    /// <exception cref="DamagedDataException">The text is no stream.</exception>
    public static SeedFactory CreateSeedFactoryFromJsonString(string jsonString)
    {
        try
        {
            var stream = JsonCodec.FromFields<SeedFactory>(jsonString) ?? throw new JsonException("null");
            stream.initialSeed_string ??= "";
            return stream;
        }
        catch (JsonException exception)
        {
            throw new DamagedDataException($"A random stream cannot be read: {exception.Message}\njsonString: {jsonString}", exception);
        }
    }
}
