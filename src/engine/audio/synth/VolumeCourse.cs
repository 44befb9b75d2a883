using System.Runtime.CompilerServices;

namespace Cindervale.Engine;

/// <summary>The course of a note's volume. It starts and ends at nothing, so that no note can click.</summary>
public struct VolumeCourse
{
    private const float Depth = 5.5f;   // how deep a fading curve bends
    private const float Rest = 0.00409f; // what is left of it at its end: e to the power of -Depth
    private const float Whole = 1f / (1f - Rest);

    private readonly int attack, hold, release, releaseStart;
    private readonly float fall, sustain, releaseFall;
    private readonly bool isHeld;
    private float level = 1f, releaseLevel = 1f;
    private int done;

    public VolumeCourse(SoundLayer layer, float held, float shake)
    {
        attack = int.Max(1, SoundFormat.Samples(layer.Attack));
        hold = attack + SoundFormat.Samples(layer.Hold * shake);
        isHeld = layer.IsHeld;
        sustain = layer.Sustain;
        // Shaken decays only get shorter: a longer one would be cut off.
        fall = MathF.Exp(-Depth / MathF.Max(1f, layer.Decay * MathF.Min(1f, shake) * SoundFormat.Rate));
        release = int.Max(1, SoundFormat.Samples(layer.Release));
        releaseStart = layer.Release > 0f ? SoundFormat.Samples(held) : int.MaxValue;
        releaseFall = MathF.Exp(-Depth / release);
    }

    [MethodImpl(SoundFormat.FastFromTheStart)]
    public void Apply(Span<float> part)
    {
        int i = 0;
        for (; i < part.Length && done + i < attack; i++)
        {
            float way = (float)(done + i) / attack;
            part[i] *= way * way * (3f - (2f * way));
        }
        i = int.Max(i, int.Min(part.Length, hold - done)); // full volume

        float now = level;
        if (isHeld && MathF.Abs(now - sustain) < 0.001f)
        {
            // Most of a long note: it has arrived where it stays.
            for (; i < part.Length; i++)
                part[i] *= sustain;
        }
        else if (isHeld)
        {
            for (; i < part.Length; i++)
            {
                now = sustain + ((now - sustain) * fall);
                part[i] *= now;
            }
        }
        else
        {
            for (; i < part.Length; i++)
            {
                now *= fall;
                part[i] *= MathF.Max(0f, now - Rest) * Whole;
            }
        }
        level = now;

        for (i = int.Max(0, releaseStart - done); i < part.Length; i++)
        {
            releaseLevel *= releaseFall;
            part[i] *= MathF.Max(0f, releaseLevel - Rest) * Whole;
        }
        done += part.Length;
    }
}
