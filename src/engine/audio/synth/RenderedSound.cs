using System.Runtime.InteropServices;

namespace Cindervale.Engine;

/// <summary>Samples that are ready to play: 16 bits, 44100 a second, the sides of a stereo sound in turn.</summary>
/// <param name="Name">The name of its recipe or score.</param>
/// <param name="Channels">1 or 2</param>
/// <param name="Takes">The versions of the sound; play them in turn.</param>
public sealed record RenderedSound(string Name, int Channels, byte[][] Takes)
{
    public float SecondsOf(int take) => (float)Takes[take].Length / (2 * Channels * SoundFormat.Rate);

    /// <summary>Packs both sides; what would be too loud is bent, not cut.</summary>
    public static void Pack(ReadOnlySpan<float> left, ReadOnlySpan<float> right, float gain, Span<byte> bytes)
    {
        int channels = right.IsEmpty ? 1 : 2;
        var samples = MemoryMarshal.Cast<byte, short>(bytes);
        for (int i = 0; i < left.Length; i++)
        {
            samples[i * channels] = (short)(Bend(left[i] * gain) * 32767f);
            if (channels == 2)
                samples[(i * 2) + 1] = (short)(Bend(right[i] * gain) * 32767f);
        }
    }

    private static float Bend(float sample)
    {
        const float Straight = 0.6f; // below this nothing is changed
        const float Most = 0.95f;
        float size = MathF.Abs(sample);
        if (size <= Straight)
            return sample;
        float over = (size - Straight) / (Most - Straight);
        return MathF.CopySign(Straight + ((Most - Straight) * (over / (1f + over))), sample);
    }
}
