/*
 * Fills blocks with random samples that go on from one call to the next, starting from a seed.
 * Fill colours them by running sums or differences, FillDust lets through only single grains. Both
 * draw from the same dice and store them back, so a sound needs one and the same value from its
 * first block to its last.
 */
using System.Runtime.CompilerServices;

namespace Cindervale.Engine;

/// <summary>Noise in four colours, and dust: single grains that fall at random.</summary>
public struct NoiseSource(uint seed)
{
    private SoundDice kept = new(seed);
    private float low, middle, high, last;

    [MethodImpl(SoundFormat.FastFromTheStart)]
    public void Fill(Span<float> block, NoiseColor color)
    {
        var dice = kept;
        switch (color)
        {
            case NoiseColor.White:
                foreach (ref float sample in block)
                    sample = dice.Both();
                break;

            case NoiseColor.Pink: // three leaky sums, an octave or three apart, fall by 3 dB an octave together
                foreach (ref float sample in block)
                {
                    float white = dice.Both();
                    low = (0.99765f * low) + (white * 0.0990460f);
                    middle = (0.96300f * middle) + (white * 0.2965164f);
                    high = (0.57000f * high) + (white * 1.0526913f);
                    sample = (low + middle + high + (white * 0.1848f)) * 0.4f;
                }
                break;

            case NoiseColor.Brown:
                foreach (ref float sample in block)
                {
                    // The sum leaks half a percent at each sample, so it cannot drift away: an
                    // input held at 1 would settle at 0.1 / 0.005 = 20. Pink noise keeps its
                    // slowest sum in the same field.
                    low = (0.995f * low) + (dice.Both() * 0.1f);
                    sample = low * 1.7f;
                }
                break;

            case NoiseColor.Blue:
                foreach (ref float sample in block)
                {
                    float white = dice.Both();
                    sample = (white - last) * 0.7f;
                    // Outlives the block, so that the first sample of the next one is a true
                    // difference too.
                    last = white;
                }
                break;
        }
        kept = dice;
    }

    /// <summary>Grains of random size, on average <paramref name="chance"/> in each sample.</summary>
    public void FillDust(Span<float> block, float chance)
    {
        var dice = kept;
        foreach (ref float sample in block)
            sample = dice.Next() < chance ? dice.Both() * 3f : 0f;
        kept = dice;
    }
}
