using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Cindervale.Engine;

/// <summary>Adds samples to samples, eight at a time: in a full score this is done more often than anything else.</summary>
public static class SampleMixer
{
    private static readonly Vector<float> count = MakeCount();

    private static Vector<float> MakeCount()
    {
        Span<float> numbers = stackalloc float[Vector<float>.Count];
        for (int i = 0; i < numbers.Length; i++)
            numbers[i] = i + 1;
        return new Vector<float>(numbers);
    }

    public static void Add(ReadOnlySpan<float> samples, Span<float> to, float gain) => Add(samples, to, gain, gain);

    /// <summary>Adds with a gain that moves evenly from one value to another.</summary>
    [MethodImpl(SoundFormat.FastFromTheStart)]
    public static void Add(ReadOnlySpan<float> samples, Span<float> to, float from, float until)
    {
        float change = (until - from) / samples.Length;
        to = to[..samples.Length];
        var wideSamples = MemoryMarshal.Cast<float, Vector<float>>(samples);
        var wideTo = MemoryMarshal.Cast<float, Vector<float>>(to);
        var gain = new Vector<float>(from) + (count * change);
        var step = new Vector<float>(change * Vector<float>.Count);
        for (int i = 0; i < wideSamples.Length && i < wideTo.Length; i++)
        {
            wideTo[i] += wideSamples[i] * gain;
            gain += step;
        }
        for (int i = wideSamples.Length * Vector<float>.Count; i < samples.Length; i++)
            to[i] += samples[i] * (from + (change * (i + 1)));
    }
}
