namespace Cindervale.Engine;

/// <summary>
/// How loud something is to an ear at ordinary loudspeakers, which loses the lowest notes and is keen on the high ones. In dB, 0 is full scale.
/// </summary>
public static class Loudness
{
    private const int Step = 256;  // samples
    private const int Event = 22;  // steps, an eighth of a second: the ear takes what is shorter as one event
    private const int Moment = 5;  // steps, 30 ms: how strongly a part of a sound stands out

    /// <summary>The loudest eighth of a second: right for whole sounds, however long their tail is.</summary>
    public static float OfEvent(ReadOnlySpan<float> left, ReadOnlySpan<float> right) => Measure(left, right, Event);

    /// <summary>The loudest moment: right for the layers of a sound among each other.</summary>
    public static float OfMoment(ReadOnlySpan<float> side) => Measure(side, [], Moment);

    /// <summary>The average: right for music.</summary>
    public static float OfMusic(ReadOnlySpan<float> left, ReadOnlySpan<float> right) => Measure(left, right, 0);

    private static float Measure(ReadOnlySpan<float> left, ReadOnlySpan<float> right, int together)
    {
        Span<float> recent = stackalloc float[int.Max(1, together)];
        Span<float> part = stackalloc float[Step];
        Span<float> high = stackalloc float[Step];
        Span<StateFilter> filters = stackalloc StateFilter[4];
        for (int i = 0; i < 4; i++)
            filters[i].Set(i % 2 == 0 ? 100f : 1680f, 0.6f);

        int sides = right.IsEmpty ? 1 : 2;
        double all = 0.0;
        float window = 0f, most = 0f;
        for (int start = 0, step = 0; start < left.Length; start += Step, step++)
        {
            int count = int.Min(Step, left.Length - start);
            float energy = 0f;
            for (int side = 0; side < sides; side++)
            {
                var heard = part[..count];
                var keen = high[..count];
                (side == 0 ? left : right).Slice(start, count).CopyTo(heard);
                filters[side * 2].Run(heard, FilterKind.High);
                heard.CopyTo(keen);
                filters[(side * 2) + 1].Run(keen, FilterKind.High);
                for (int i = 0; i < count; i++)
                {
                    float sample = heard[i] + (keen[i] * 0.58f);
                    energy += sample * sample / sides;
                }
            }
            all += energy;
            window += energy - recent[step % recent.Length];
            recent[step % recent.Length] = energy;
            most = MathF.Max(most, window);
        }
        double mean = together > 0 ? most / (Step * together) : all / int.Max(1, left.Length);
        return (float)(10.0 * double.Log10(mean + 1e-12));
    }
}
