/*
 * Turns the layers of a sound into samples and adds them to buffers that may already hold others.
 * Play works out the time, pitch, level and place of each repeat and twin and has PlayOnce render
 * it block by block: source, filters, overdrive, crushing, volume course, then the mix. What moves
 * is looked up at the end of each block. Balance sends layers through the same path into a private
 * buffer and writes the level it finds into the layer, so it has to run before the Play that is to
 * use it. Work space and running state belong to the instance, so one instance can serve only one
 * thread at a time.
 */
using System.Runtime.CompilerServices;

namespace Cindervale.Engine;

/// <summary>What a layer is asked to play.</summary>
/// <param name="Frequency">Hz of the note that "x1" means.</param>
/// <param name="Held">Seconds until the key is let go.</param>
/// <param name="Strength">1 is a normal blow; soft notes are quieter and darker.</param>
/// <param name="Shake">How far each number of the recipe may stray.</param>
/// <param name="Seed">Same seed, same sound.</param>
/// <param name="Bend">Factor for every pitch, also for those that do not follow the note.</param>
public readonly record struct PlayedNote(float Frequency, float Held, float Strength, float Shake, uint Seed, float Bend = 1f);

/// <summary>Plays layers into a buffer, one after the other. It keeps its work space, so playing makes no garbage.</summary>
public sealed class LayerVoice
{
    private const int Block = 32; // samples between two looks at what moves: 0.7 ms, too short to hear as a step
    private const int MostFilters = 4;

    private readonly float[] block = new float[Block];
    private readonly StateFilter[] filters = new StateFilter[MostFilters];
    private readonly VowelFilter[] vowels = new VowelFilter[MostFilters];
    private readonly float[] settings = new float[MostFilters]; // of the filters; setting one costs more than running it
    private readonly PluckedString pluck = new();
    private StruckBar bar;
    private NoiseSource noise;
    /// <summary>
    /// These carry a sound from one block to the next; PlayOnce resets them, or the next layer
    /// would begin with the remains of the last.
    /// </summary>
    private float phase, hiddenPhase, held, heldLeft;
    private float[] trial = [];

    /// <summary>Adds a layer with all its repeats and doubled voices to a buffer; a mono buffer has no right side.</summary>
    public void Play(SoundLayer layer, in PlayedNote note, Span<float> left, Span<float> right)
    {
        // Each throw is made even if its loose value is 0, so changing one of them leaves the
        // throws for the others as they were.
        var dice = new SoundDice(note.Seed);
        float start = layer.Start * Shaken(ref dice, note.Shake);
        for (int repeat = 0; repeat < layer.Repeats; repeat++)
        {
            // Intervals add up: a repeat that comes late also delays those after it.
            if (repeat > 0)
                start += layer.IntervalAfter(repeat) * (1f + (layer.LooseTime * dice.Both()));
            float bend = note.Bend * MathF.Pow(2f, layer.LoosePitch * dice.Both() / 12f);
            float gain = (layer.Fade * repeat) - (layer.LooseGain * dice.Next());
            float pan = layer.LoosePan * dice.Both();
            for (int twin = 0; twin < layer.Unison; twin++)
            {
                // Spreads the twins evenly from -1 to 1: three of them get -1, 0 and 1. A single
                // one stays in the middle, which also avoids a division by zero.
                float side = layer.Unison == 1 ? 0f : (2f * twin / (layer.Unison - 1)) - 1f;
                // Dividing by the root keeps the power of the sum about the same: four twins play
                // at half level each. Each gets a seed of its own, or their noise and starting
                // phases would be identical and only add up.
                PlayOnce(layer, note, SoundFormat.Samples(start), left, right,
                    bend * MathF.Pow(2f, side * layer.UnisonCents / 1200f),
                    SoundFormat.Gain(gain) / MathF.Sqrt(layer.Unison),
                    pan + (side * 0.6f),
                    note.Seed + (uint)((repeat * 31) + (twin * 7919)));
            }
        }
    }

    /// <summary>Listens to the layers one by one and makes them equally loud before their gains apply.</summary>
    /// <remarks>Otherwise a narrow band of noise would need 20 dB more than a sine to be heard beside it.</remarks>
    public void Balance(IEnumerable<SoundLayer> layers, in PlayedNote note)
    {
        foreach (var layer in layers)
        {
            // Three seconds at most are listened to, which limits the work for long layers.
            int length = SoundFormat.Samples(MathF.Min(3f, layer.Start + layer.LengthFor(note.Held)));
            if (trial.Length < length)
                trial = new float[length];
            var side = trial.AsSpan(0, length);
            // Play adds to what is there, so the remains of the layer before would be measured
            // too.
            side.Clear();
            // PlayOnce multiplies by Balance; an old value would distort the measurement.
            layer.Balance = 1f;
            Play(layer, note, side, []);
            // Taking off the layer's own highest gain leaves the loudness of the bare source, so
            // that gain still counts afterwards. Measured at -30 dB with a gain of -6, the source
            // has -24 and gets 12 dB more; it then plays at -18, which is 6 below the common -12.
            // The limits keep a nearly silent layer from being raised by more than 40 dB.
            float raw = Loudness.OfMoment(side) - layer.Gain.Highest;
            layer.Balance = SoundFormat.Gain(float.Clamp(-12f - raw, -20f, 40f));
        }
    }

    private static float Shaken(ref SoundDice dice, float shake) => 1f + (shake * dice.Both());

    /// <summary>
    /// Renders one repeat of one twin. What reaches beyond the end of the left buffer is cut off; a
    /// right buffer, if there is one, must be at least as long as the left.
    /// </summary>
    private void PlayOnce(SoundLayer layer, in PlayedNote note, int start, Span<float> left, Span<float> right,
        float bend, float gain, float pan, uint seed)
    {
        if (start >= left.Length)
            return;
        left = left[start..];
        right = right.IsEmpty ? right : right[start..];

        var dice = new SoundDice(seed);
        float length = layer.LengthFor(note.Held);
        float filterShake = Shaken(ref dice, note.Shake * 2f);
        float strength = note.Strength;
        // Strength counts to the power of 1.5: a blow of 0.25 comes out at 0.125. A shake of 0.1
        // scales the throw to 1 dB.
        gain *= layer.Balance * strength * MathF.Sqrt(strength) * SoundFormat.Gain(note.Shake * 10f * dice.Both());
        var course = new VolumeCourse(layer, note.Held, Shaken(ref dice, note.Shake * 2f));
        int total = int.Min(SoundFormat.Samples(length), left.Length);

        // Twins start at different places of the wave, or they would begin as one loud voice. This
        // throw comes last, because it is not made for a single voice and would otherwise shift
        // the others.
        phase = layer.Unison > 1 ? dice.Next() : 0f;
        hiddenPhase = held = heldLeft = 0f;
        noise = new NoiseSource(seed);
        Array.Clear(filters);
        Array.Clear(vowels);
        // Zero differs from any real cutoff, so the first block sets each filter it uses.
        Array.Clear(settings);
        float frequency = FrequencyAt(layer, note, 0f, length) * bend;
        if (layer.Source == SourceKind.Pluck)
            pluck.Strike(frequency, layer.Ring, layer.Bright * MathF.Min(1.2f, 0.5f + (0.5f * strength)), layer.Dull, seed);
        else if (layer.Source == SourceKind.Bar)
            bar.Strike(layer.Shape, frequency, layer.Ring, MathF.Min(1f, layer.Bright * (0.6f + (0.4f * strength))), layer.Dull);

        var (leftGain, rightGain) = GainsAt(layer, 0f, length, gain, pan, right.IsEmpty);
        // A total of 100 samples gives blocks of 32, 32, 32 and 4.
        for (int done = 0; done < total; done += Block)
        {
            var part = block.AsSpan(0, int.Min(Block, total - done));
            float seconds = (float)(done + part.Length) / SoundFormat.Rate;

            // The value at the end of this block is the start of the next, so pitch glides without
            // steps.
            float nextFrequency = FrequencyAt(layer, note, seconds, length) * bend;
            FillFromSource(layer, part, frequency, nextFrequency, seconds, length, strength);
            frequency = nextFrequency;

            // Filters run in a row, each on the result of the one before; those after the fourth
            // are ignored.
            for (int i = 0; i < layer.Filters.Count && i < MostFilters; i++)
                Filter(layer.Filters[i], i, part, seconds, length, note.Frequency * bend, filterShake, strength);
            if (layer.Drive != null)
                Overdrive(part, layer.Drive.At(seconds, length));
            if (layer.Bits > 0f || layer.HoldSamples > 1f)
                Crush(part, layer.Bits, layer.HoldSamples);

            // The volume course follows overdrive and crushing, so a fading tail does not change
            // how strongly they act.
            course.Apply(part);
            var (nextLeft, nextRight) = GainsAt(layer, seconds, length, gain, pan, right.IsEmpty);
            SampleMixer.Add(part, left[done..], leftGain, nextLeft);
            if (!right.IsEmpty)
                SampleMixer.Add(part, right[done..], rightGain, nextRight);
            (leftGain, rightGain) = (nextLeft, nextRight);
        }
    }

    private static float FrequencyAt(SoundLayer layer, in PlayedNote note, float seconds, float length)
    {
        float frequency = layer.Pitch.GlideAt(seconds, length);
        if (layer.Pitch.FollowsNote)
            frequency *= note.Frequency;
        float halfSteps = 0f;
        // The last step is held: with steps 0, 4, 7 of 0.1 s each, 0.25 s gives 7, and so does 0.9
        // s.
        if (layer.Steps.Length > 0)
            halfSteps = layer.Steps[int.Min((int)(seconds / layer.StepTime), layer.Steps.Length - 1)];
        if (layer.VibratoDepth > 0f)
        {
            // Vibrato sets in at half the delay and is full at one and a half times: a delay of
            // 0.4 s lets it grow from 0.2 s to 0.6 s.
            float grown = layer.VibratoDelay <= 0f ? 1f : float.Clamp((seconds / layer.VibratoDelay) - 0.5f, 0f, 1f);
            halfSteps += layer.VibratoDepth * grown * Waves.Sine(seconds * layer.VibratoRate);
        }
        return halfSteps == 0f ? frequency : frequency * MathF.Pow(2f, halfSteps / 12f);
    }

    private static (float Left, float Right) GainsAt(SoundLayer layer, float seconds, float length, float gain, float pan, bool isMono)
    {
        gain *= SoundFormat.Gain(layer.Gain.At(seconds, length));
        if (layer.TremoloRate != null)
        {
            float wave = 0.5f + (0.5f * Waves.Sine(seconds * layer.TremoloRate.At(seconds, length)));
            gain *= 1f - (layer.TremoloDepth * wave * wave); // squared: short dips between longer bursts, like a rattle
        }
        if (isMono)
            return (gain, 0f);
        pan = float.Clamp(pan + layer.Pan.At(seconds, length), -1f, 1f);
        // Roots keep the power equal wherever the sound stands. In the middle both sides get about
        // the plain gain, the same as in mono; at the far right it is 0 and 1.414.
        return (gain * MathF.Sqrt(0.5f * (1f - pan)) * 1.414f, gain * MathF.Sqrt(0.5f * (1f + pan)) * 1.414f);
    }

    [MethodImpl(SoundFormat.FastFromTheStart)]
    private void FillFromSource(SoundLayer layer, Span<float> part, float from, float to, float seconds, float length, float strength)
    {
        // Phases count in turns, so this is turns per sample, kept below the half turn beyond
        // which a pitch folds back. The step then moves evenly: from 0.0100 to 0.0132 in 32
        // samples it grows by 0.0001 each time.
        float step = MathF.Min(from / SoundFormat.Rate, 0.45f);
        float change = (MathF.Min(to / SoundFormat.Rate, 0.45f) - step) / part.Length;
        float place = phase;
        switch (layer.Source)
        {
            case SourceKind.Sine:
                foreach (ref float sample in part)
                {
                    sample = Waves.Sine(place);
                    place = Waves.Turn(place + (step += change));
                }
                break;

            case SourceKind.Triangle:
                foreach (ref float sample in part)
                {
                    sample = Waves.Triangle(place);
                    place = Waves.Turn(place + (step += change));
                }
                break;

            case SourceKind.Saw:
                foreach (ref float sample in part)
                {
                    sample = Waves.Saw(place, step) * 0.8f;
                    place = Waves.Turn(place + (step += change));
                }
                break;

            case SourceKind.Pulse:
                // At a width of 0 or 1 the pulse would never change sides and so have no tone.
                float width = float.Clamp(layer.Width.At(seconds, length), 0.02f, 0.98f);
                foreach (ref float sample in part)
                {
                    sample = Waves.Pulse(place, step, width) * 0.7f;
                    place = Waves.Turn(place + (step += change));
                }
                break;

            case SourceKind.Pair:
                float ratio = layer.Ratio.At(seconds, length);
                // The index is given in radians, while the sine takes turns: 2 becomes about
                // 0.318. Harder blows bend the wave more and sound brighter.
                float index = layer.Index.At(seconds, length) * strength / MathF.Tau;
                float hidden = hiddenPhase;
                foreach (ref float sample in part)
                {
                    sample = Waves.Sine(place + (index * Waves.Sine(hidden)));
                    place = Waves.Turn(place + (step += change));
                    hidden += step * ratio;
                    // With a high ratio one step can span several turns, so all whole turns are
                    // taken off at once.
                    hidden -= MathF.Floor(hidden);
                }
                hiddenPhase = hidden;
                break;

            case SourceKind.Noise:
                noise.Fill(part, layer.Color);
                break;

            case SourceKind.Dust:
                noise.FillDust(part, step);
                break;

            case SourceKind.Pluck:
                // The string keeps the pitch it was struck with; glides and vibrato do not reach
                // it.
                pluck.Fill(part);
                break;

            case SourceKind.Bar:
                if (from != to)
                    bar.Tune(to);
                bar.Fill(part);
                break;
        }
        // The next block goes on from here; without it the wave would jump at each border and
        // click.
        phase = place;
    }

    private void Filter(SoundFilter filter, int index, Span<float> part, float seconds, float length, float note, float shake, float strength)
    {
        if (filter.Kind == FilterKind.Vowel)
        {
            float way = float.Clamp(seconds / length, 0f, 1f);
            float size = filter.Cutoff.At(seconds, length) * shake;
            // A single vowel has nothing to move towards, so time stays out of the comparison and
            // a constant size sets the filter only once.
            float setting = filter.Vowels.Length == 1 ? size : size + way;
            if (settings[index] != setting)
                vowels[index].Set(filter.Vowels, way, size, filter.Resonance);
            settings[index] = setting;
            vowels[index].Run(part);
            return;
        }

        float cutoff = filter.Cutoff.GlideAt(seconds, length) * shake;
        // This is the played note with its bend, without the glide, steps or vibrato of the layer.
        if (filter.Cutoff.FollowsNote)
            cutoff *= note;
        // Softer blows are darker: at strength 0.5 a cutoff of 2000 Hz falls to 1400.
        if (filter.Kind == FilterKind.Low)
            cutoff *= 0.4f + (0.6f * strength);
        if (settings[index] != cutoff)
            filters[index].Set(cutoff, filter.Resonance);
        settings[index] = cutoff;
        filters[index].Run(part, filter.Kind);
    }

    private static void Overdrive(Span<float> part, float drive)
    {
        // Takes back part of the added level: a drive of 4 is halved afterwards. Below 1 nothing
        // is made up for.
        float back = 1f / MathF.Sqrt(MathF.Max(1f, drive));
        foreach (ref float sample in part)
            sample = Waves.Saturate(sample * drive) * back;
    }

    private void Crush(Span<float> part, float bits, float holdSamples)
    {
        // 8 bits give 128 steps up to full scale; without a bit count the rounding is as fine as
        // 16 bits.
        float steps = bits > 0f ? MathF.Pow(2f, bits - 1f) : 32768f;
        foreach (ref float sample in part)
        {
            if (--heldLeft < 0f)
            {
                // Adding instead of setting keeps the fraction: a hold of 2.5 takes new samples at
                // 0, 2, 5 and 7, so 2 and 3 alternate. The count runs on across blocks.
                heldLeft += MathF.Max(1f, holdSamples);
                held = MathF.Round(sample * steps) / steps;
            }
            sample = held;
        }
    }
}
