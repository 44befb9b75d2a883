namespace Cindervale.Engine;

/// <summary>The plain waveforms. Phases run from 0 to 1.</summary>
public static class Waves
{
    private const int Size = 4096;
    private static readonly float[] sines = MakeSines();

    private static float[] MakeSines()
    {
        var table = new float[Size + 2];
        for (int i = 0; i < table.Length; i++)
            table[i] = MathF.Sin(i * MathF.Tau / Size);
        return table;
    }

    public static float Sine(float phase)
    {
        float place = (phase - MathF.Floor(phase)) * Size;
        int index = (int)place;
        float left = sines[index];
        return left + ((sines[index + 1] - left) * (place - index));
    }

    /// <summary>Starts a new round when one is full.</summary>
    public static float Turn(float phase) => phase >= 1f ? phase - 1f : phase;

    public static float Triangle(float phase) => 1f - (4f * MathF.Abs(phase - 0.5f));

    public static float Saw(float phase, float step) => (2f * phase) - 1f - Corner(phase, step);

    public static float Pulse(float phase, float step, float width)
    {
        float late = phase - width;
        late -= MathF.Floor(late);
        float wave = phase < width ? 1f : -1f;
        // A narrow pulse is mostly below zero: without this the sound would push the loudspeaker to one side.
        return wave + Corner(phase, step) - Corner(late, step) + 1f - (2f * width);
    }

    /// <summary>Rounds the jump of a wave over two samples, or its partials above hearing would fold back as whistles.</summary>
    private static float Corner(float phase, float step)
    {
        if (phase < step)
        {
            float way = phase / step;
            return way + way - (way * way) - 1f;
        }
        if (phase > 1f - step)
        {
            float way = (phase - 1f) / step;
            return (way * way) + way + way + 1f;
        }
        return 0f;
    }

    /// <summary>Bends a signal softly towards 1 and never beyond.</summary>
    public static float Saturate(float value)
    {
        value = float.Clamp(value, -3f, 3f);
        float square = value * value;
        return value * (27f + square) / (27f + (9f * square));
    }
}
