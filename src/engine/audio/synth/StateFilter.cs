using System.Runtime.CompilerServices;

namespace Cindervale.Engine;

/// <summary>A filter of 12 dB an octave that stays calm however fast its cutoff moves.</summary>
public struct StateFilter
{
    private float first, second;   // the two stores
    private float damping, a, b, c;

    /// <param name="cutoff">Hz</param>
    /// <param name="resonance">0.7 is flat, 10 rings</param>
    public void Set(float cutoff, float resonance)
    {
        float bend = MathF.Tan(MathF.PI * float.Clamp(cutoff, 15f, SoundFormat.Rate * 0.45f) / SoundFormat.Rate);
        damping = 1f / resonance;
        a = 1f / (1f + (bend * (bend + damping)));
        b = bend * a;
        c = bend * b;
    }

    [MethodImpl(SoundFormat.FastFromTheStart)]
    public void Run(Span<float> block, FilterKind kind)
    {
        // The output is a mix of the input, the band and the low part; the mix is all that differs.
        var (through, band, low) = kind switch
        {
            FilterKind.Low => (0f, 0f, 1f),
            FilterKind.High => (1f, -damping, -1f),
            FilterKind.Notch => (1f, -damping, 0f),
            _ => (0f, damping, 0f),
        };
        var (one, two) = (first, second); // registers are faster than fields
        foreach (ref float sample in block)
        {
            float rest = sample - two;
            float inBand = (a * one) + (b * rest);
            float inLow = two + (b * one) + (c * rest);
            one = (2f * inBand) - one;
            two = (2f * inLow) - two;
            sample = (through * sample) + (band * inBand) + (low * inLow);
        }
        (first, second) = (one, two);
    }
}
