namespace Cindervale.Engine;

public enum SourceKind : byte { Sine, Triangle, Saw, Pulse, Noise, Dust, Pair, Pluck, Bar }

public enum NoiseColor : byte { White, Pink, Brown, Blue }

public enum FilterKind : byte { Low, High, Band, Notch, Vowel }

public sealed record SoundFilter(FilterKind Kind, Sweep Cutoff, float Resonance, string Vowels = "");

/// <summary>One voice of a sound: a source, what shapes it, and when it plays. All times are seconds.</summary>
public sealed class SoundLayer
{
    public SourceKind Source;
    public NoiseColor Color;
    public BarShape Shape;
    public Sweep Pitch = new(440f);

    // What one kind of source needs.
    public Sweep Width = new(0.5f); // pulse
    public Sweep Ratio = new(2f);   // pair: pitch of the hidden tone
    public Sweep Index = new(2f);   // pair: how strongly it bends the heard one
    public float Ring = 0.8f;       // pluck, bar: time to fall by 60 dB
    public float Bright = 0.5f;     // pluck, bar: hardness of the blow
    public float Dull = 0.4f;       // pluck, bar: how much sooner the high partials die

    // The course of the volume. A held layer stays at Sustain until its note ends.
    public float Attack = 0.001f, Hold, Decay = 0.1f, Sustain, Release;
    public bool IsHeld;
    public Sweep Gain = new(0f); // dB, among the layers
    public float Balance = 1f;   // makes every source equally loud, so that Gain means what it says
    public Sweep Pan = new(0f);

    public float Start;
    public readonly List<SoundFilter> Filters = [];
    public Sweep? Drive;
    public float Bits, HoldSamples;
    public float VibratoRate, VibratoDepth, VibratoDelay;
    public Sweep? TremoloRate;
    public float TremoloDepth;
    public float[] Steps = []; // half steps, one after the other
    public float StepTime = 0.06f;

    public int Unison = 1;
    public float UnisonCents;

    // Repeats, for rattles, gulps and showers.
    public int Repeats = 1;
    public Sweep Interval = new(100f); // ms; moves from the first repeat to the last
    public float LooseTime, LoosePitch, LooseGain, LoosePan;
    public float Fade; // dB from one repeat to the next

    /// <summary>Seconds from the first sample to the last, when the note is held for the given time.</summary>
    public float LengthFor(float held) => IsHeld
        ? held + Release
        : Release > 0f ? MathF.Min(Attack + Hold + Decay, held + Release) : Attack + Hold + Decay;

    /// <summary>When the last repeat has ended, at its latest.</summary>
    public float EndFor(float held)
    {
        float end = Start;
        for (int i = 1; i < Repeats; i++)
            end += IntervalAfter(i) * (1f + LooseTime);
        return end + LengthFor(held);
    }

    /// <summary>Seconds between a repeat and the one before it.</summary>
    public float IntervalAfter(int repeat) => Interval.GlideAt(repeat - 1, int.Max(1, Repeats - 2)) / 1000f;
}
