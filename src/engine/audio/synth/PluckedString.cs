using System.Runtime.CompilerServices;

namespace Cindervale.Engine;

/// <summary>A string as a loop: the pluck runs round and round and loses a little at every turn, the high partials most.</summary>
public sealed class PluckedString
{
    private const int Size = 2048; // down to 22 Hz
    private const float PluckPoint = 0.19f; // of the length of the string; a fifth sounds full, not nasal

    private readonly float[] loop = new float[Size];
    private int head, length;
    private float softness, loss, store;    // the losses of one turn
    private float fraction, lastIn, lastOut; // tunes the loop between two whole lengths

    /// <param name="frequency">Hz</param>
    /// <param name="ring">Seconds to fall by 60 dB for a string of 220 Hz; higher ones are shorter.</param>
    /// <param name="bright">0 the thumb, 1 a plectrum</param>
    /// <param name="dull">0 steel, 1 gut</param>
    /// <param name="seed">No two plucks are quite the same.</param>
    public void Strike(float frequency, float ring, float bright, float dull, uint seed)
    {
        frequency = float.Clamp(frequency, 25f, 4000f);
        ring *= MathF.Pow(220f / frequency, 0.45f);

        // The partial near 3 kHz dies sooner than the lowest: find the softness of the loop that does that.
        float partial = float.Clamp(3000f, frequency * 2f, SoundFormat.Rate * 0.4f);
        float wanted = TurnGain(frequency, ring * MathF.Pow(2f, -6f * dull)) / TurnGain(frequency, ring);
        float least = 0f, most = 0.95f;
        for (int i = 0; i < 14; i++)
        {
            softness = (least + most) / 2f;
            if (Softened(partial) / Softened(frequency) > wanted)
                least = softness;
            else
                most = softness;
        }
        loss = MathF.Min(TurnGain(frequency, ring) / Softened(frequency), 0.99999f);

        float turn = (SoundFormat.Rate / frequency) - (softness / (1f - softness));
        length = int.Clamp((int)(turn - 0.3f), 2, Size - 1);
        float rest = turn - length;
        fraction = (1f - rest) / (1f + rest);
        store = lastIn = lastOut = 0f;
        Pull(bright, seed);
    }

    private static float TurnGain(float frequency, float ring) => MathF.Pow(10f, -3f / (frequency * ring));

    private float Softened(float frequency) => (1f - softness)
        / MathF.Sqrt(1f - (2f * softness * MathF.Cos(MathF.Tau * frequency / SoundFormat.Rate)) + (softness * softness));

    private void Pull(float bright, uint seed)
    {
        var dice = new SoundDice(seed);
        float finger = MathF.Exp(-MathF.Tau * (500f + (9000f * bright * bright)) / SoundFormat.Rate);
        float a = 0f, b = 0f, mean = 0f;
        for (int i = -length; i < length; i++) // once round to settle, once to keep
        {
            float place = (float)((i + length) % length) / length;
            float shape = (place < PluckPoint ? 1f - PluckPoint : -PluckPoint) + (dice.Both() * 0.08f);
            a = shape + ((a - shape) * finger);
            b = a + ((b - a) * finger);
            if (i < 0)
                continue;
            loop[i] = b * 1.6f;
            mean += loop[i] / length;
        }
        for (int i = 0; i < length; i++)
            loop[i] -= mean;
        head = 0;
    }

    [MethodImpl(SoundFormat.FastFromTheStart)]
    public void Fill(Span<float> block)
    {
        var (soft, before, after, place) = (store, lastIn, lastOut, head);
        foreach (ref float sample in block)
        {
            float heard = loop[place];
            soft = heard + ((soft - heard) * softness);
            after = (fraction * (soft - after)) + before;
            before = soft;
            loop[place] = after * loss;
            if (++place >= length)
                place = 0;
            sample = heard;
        }
        (store, lastIn, lastOut, head) = (soft, before, after, place);
    }
}
