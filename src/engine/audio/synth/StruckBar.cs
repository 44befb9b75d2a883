using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Cindervale.Engine;

public enum BarShape : byte { Metal, Bell, Glass, Wood, Stone, Skin, Tine, Plate }

/// <summary>Something solid that is struck: eight partials that each fade by themselves.</summary>
public struct StruckBar
{
    private Vector256<float> across, along; // the two hands of eight turning clocks
    private Vector256<float> cosine, sine;
    private Vector256<float> partials, rings;

    // The partials of ideal bodies, as multiples of the lowest. What they are made of decides how they sound.
    private static Vector256<float> PartialsOf(BarShape shape) => shape switch
    {
        BarShape.Metal => Vector256.Create(1f, 2.756f, 5.404f, 8.933f, 13.34f, 18.64f, 1.006f, 2.77f),
        BarShape.Bell => Vector256.Create(0.5f, 1f, 1.19f, 1.5f, 2f, 2.51f, 2.66f, 4.1f),
        BarShape.Glass => Vector256.Create(1f, 2.32f, 4.25f, 6.63f, 9.38f, 1.004f, 2.326f, 12.2f),
        BarShape.Wood => Vector256.Create(1f, 2.57f, 4.95f, 7.8f, 1.48f, 3.6f, 6.1f, 9.9f),
        BarShape.Stone => Vector256.Create(1f, 1.42f, 2.11f, 2.73f, 3.41f, 4.66f, 5.87f, 7.9f),
        BarShape.Skin => Vector256.Create(1f, 1.594f, 2.136f, 2.296f, 2.653f, 2.918f, 3.156f, 3.5f),
        BarShape.Tine => Vector256.Create(1f, 6.27f, 17.5f, 1.003f, 2f, 3f, 5.4f, 11f),
        _ => Vector256.Create(1f, 1.71f, 2.39f, 3.08f, 3.93f, 5.12f, 6.47f, 8.29f),
    };

    private static Vector256<float> WeightsOf(BarShape shape) => shape switch
    {
        BarShape.Bell => Vector256.Create(0.6f, 0.9f, 0.6f, 0.35f, 1f, 0.4f, 0.3f, 0.3f),
        BarShape.Glass => Vector256.Create(1f, 0.5f, 0.25f, 0.15f, 0.08f, 0.5f, 0.25f, 0.05f),
        BarShape.Metal => Vector256.Create(0.7f, 0.8f, 0.6f, 0.4f, 0.25f, 0.15f, 0.5f, 0.4f),
        BarShape.Tine => Vector256.Create(0.8f, 0.2f, 0.06f, 0.5f, 0.12f, 0.05f, 0.05f, 0.03f),
        BarShape.Skin => Vector256.Create(1f, 0.7f, 0.5f, 0.4f, 0.35f, 0.3f, 0.25f, 0.2f),
        _ => Vector256.Create(1f, 0.75f, 0.6f, 0.5f, 0.4f, 0.32f, 0.25f, 0.2f),
    };

    /// <param name="shape">What is struck.</param>
    /// <param name="frequency">Hz of its lowest partial.</param>
    /// <param name="ring">Seconds until that has fallen by 60 dB.</param>
    /// <param name="bright">0 a soft mallet, 1 steel</param>
    /// <param name="dull">How much sooner the high partials die: 0 all alike, 1 at once.</param>
    public void Strike(BarShape shape, float frequency, float ring, float bright, float dull)
    {
        partials = PartialsOf(shape);
        Span<float> weights = stackalloc float[8];
        Span<float> times = stackalloc float[8];
        WeightsOf(shape).CopyTo(weights);
        for (int i = 0; i < 8; i++)
        {
            float above = MathF.Max(1f, partials[i]);
            times[i] = ring * MathF.Pow(above, -2.5f * dull);
            // A soft mallet touches for longer than a high partial swings, and so never wakes it.
            weights[i] *= 0.5f * MathF.Exp(-(above - 1f) * (1f - bright) * (1f - bright) * 1.2f);
            if (frequency * partials[i] > SoundFormat.Rate * 0.42f)
                weights[i] = 0f;
        }
        along = Vector256<float>.Zero;
        across = Vector256.Create<float>(weights);
        rings = Vector256.Create<float>(times);
        Tune(frequency);
    }

    /// <summary>Moves the pitch of a bar that already rings.</summary>
    public void Tune(float frequency)
    {
        Span<float> cosines = stackalloc float[8];
        Span<float> sines = stackalloc float[8];
        for (int i = 0; i < 8; i++)
        {
            float fade = MathF.Pow(10f, -3f / (rings[i] * SoundFormat.Rate));
            (float up, float side) = MathF.SinCos(MathF.Tau * frequency * partials[i] / SoundFormat.Rate);
            cosines[i] = side * fade;
            sines[i] = up * fade;
        }
        cosine = Vector256.Create<float>(cosines);
        sine = Vector256.Create<float>(sines);
    }

    [MethodImpl(SoundFormat.FastFromTheStart)]
    public void Fill(Span<float> block)
    {
        var (x, y, up, side) = (across, along, sine, cosine);
        foreach (ref float sample in block)
        {
            (x, y) = ((side * x) - (up * y), (up * x) + (side * y));
            sample = Vector256.Sum(y);
        }
        (across, along) = (x, y);
    }
}
