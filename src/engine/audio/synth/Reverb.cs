using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using System.Runtime.InteropServices;

namespace Cindervale.Engine;

/// <summary>A stone room: four diffusers blur the sound, eight delays of uneven length throw it back and forth.</summary>
public sealed class Reverb
{
    private const int Lines = 8, Diffusers = 4;
    private const int Size = 4096, Mask = Size - 1;
    private const float Blur = 0.65f;

    // Samples without a common factor, or the echoes would meet and ring.
    private static readonly int[] lineLengths = [1123, 1327, 1559, 1811, 2039, 2311, 2633, 2953];
    private static readonly int[] diffuserLengths = [142, 107, 379, 277];

    private readonly float[] memory = new float[Lines * Size]; // the eight delays side by side: one write serves all
    private readonly float[] diffuser = new float[Diffusers * Size];
    private readonly int[] lengths = new int[Lines];
    private Vector256<float> losses, damped;
    private float softness;
    private int place;

    /// <param name="seconds">Until the sound has fallen by 60 dB.</param>
    /// <param name="bright">Hz above which the walls swallow it sooner.</param>
    public void Set(float seconds, float bright)
    {
        Array.Clear(memory);
        Array.Clear(diffuser);
        damped = Vector256<float>.Zero;
        place = 0;
        float size = float.Clamp(0.35f + (0.3f * seconds), 0.3f, 1.35f);
        Span<float> gains = stackalloc float[Lines];
        for (int i = 0; i < Lines; i++)
        {
            lengths[i] = (int)(lineLengths[i] * size) | 1;
            gains[i] = MathF.Pow(10f, -3f * lengths[i] / (seconds * SoundFormat.Rate)) / MathF.Sqrt(Lines); // the mixing adds up eight
        }
        losses = Vector256.Create<float>(gains);
        softness = MathF.Exp(-MathF.Tau * bright / SoundFormat.Rate);
    }

    /// <summary>Adds the room's answer to both sides; a mono buffer has no right one.</summary>
    [MethodImpl(SoundFormat.FastFromTheStart)]
    public void Run(ReadOnlySpan<float> input, Span<float> left, Span<float> right)
    {
        var delays = MemoryMarshal.Cast<float, Vector256<float>>(memory.AsSpan());
        var toLeft = Vector256.Create(0.7f, 0f, -0.7f, 0f, 0.7f, 0f, -0.7f, 0f);
        var toRight = Vector256.Create(0f, 0.7f, 0f, -0.7f, 0f, 0.7f, 0f, -0.7f);
        var toMiddle = (toLeft + toRight) * 0.7f;
        var signs = Vector256.Create(1f, -1f, 1f, -1f, 1f, -1f, 1f, -1f);
        for (int n = 0; n < input.Length; n++)
        {
            float blurred = input[n];
            for (int i = 0; i < Diffusers; i++)
            {
                float old = diffuser[(i * Size) + ((place - diffuserLengths[i]) & Mask)];
                float now = blurred - (Blur * old);
                diffuser[(i * Size) + place] = now;
                blurred = old + (Blur * now);
            }

            var back = Vector256.Create(Back(0), Back(1), Back(2), Back(3), Back(4), Back(5), Back(6), Back(7));
            damped = back + ((damped - back) * softness);
            if (right.IsEmpty)
            {
                left[n] += Vector256.Dot(damped, toMiddle);
            }
            else
            {
                left[n] += Vector256.Dot(damped, toLeft);
                right[n] += Vector256.Dot(damped, toRight);
            }
            delays[place] = (Mix(damped) * losses) + (signs * blurred);
            place = (place + 1) & Mask;
        }
    }

    private float Back(int line) => memory[(((place - lengths[line]) & Mask) * Lines) + line];

    /// <summary>Every delay feeds every other: sums and differences of neighbours, then of pairs, then of halves.</summary>
    private static Vector256<float> Mix(Vector256<float> v)
    {
        v = (v * Vector256.Create(1f, -1f, 1f, -1f, 1f, -1f, 1f, -1f)) + Vector256.Shuffle(v, Vector256.Create(1, 0, 3, 2, 5, 4, 7, 6));
        v = (v * Vector256.Create(1f, 1f, -1f, -1f, 1f, 1f, -1f, -1f)) + Vector256.Shuffle(v, Vector256.Create(2, 3, 0, 1, 6, 7, 4, 5));
        return (v * Vector256.Create(1f, 1f, 1f, 1f, -1f, -1f, -1f, -1f)) + Vector256.Shuffle(v, Vector256.Create(4, 5, 6, 7, 0, 1, 2, 3));
    }
}
