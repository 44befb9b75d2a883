/*
 * Renders the game's sounds and music and prints figures for judging them without listening. Run
 * mixes the first take of each sound down to one channel with Middle, then derives its loudest
 * moment, mean frequency, share of low and high energy, and level on small loudspeakers. Music
 * gets that level only, as an average over the whole piece instead of the loudest twenty
 * milliseconds. The helpers work on plain float arrays and leave their input unchanged, so one
 * array can serve several figures.
 */
using System;
using System.IO;
using System.Linq;
using System.Runtime.InteropServices;
using Cindervale.Engine;

namespace Cindervale.Bench;

/// <summary>
/// What an ear would notice, in figures: when each sound is loudest, where its energy lies, and what small loudspeakers leave of it beside the music.
/// </summary>
public static class EarsBench
{
    private const float LowestOfSmallLoudspeakers = 300f; // Hz
    private const float UsualMusic = 0.4f, UsualEffects = 0.75f; // volumes as delivered

    public static void Run(string[] names)
    {
        var shelf = new SoundShelf(Path.Combine(AppContext.BaseDirectory, "assets", "sounds"), cacheFolder: null);
        shelf.RenderAll();
        Console.WriteLine($"{"sound",-24} {"loudest ms",10} {"centre Hz",10} {"< 400 Hz %",10} {"> 1500 Hz %",11} {"small dB",9}");
        // No names means all sounds. The names do not restrict the music below, which is listed in
        // full.
        foreach (var sound in shelf.Sounds.Values.Where(sound => names.Length == 0 || names.Contains(sound.Name))
            .OrderBy(static sound => sound.Name, StringComparer.Ordinal))
        {
            float[] heard = Middle(sound.Samples!, take: 0);
            Console.WriteLine($"{sound.Name,-24} {Strongest(heard).At * 1000f,10:0} {Centre(heard),10:0} " +
                $"{Share(heard, 400f, FilterKind.Low),10:0} {Share(heard, 1500f, FilterKind.High),11:0} " +
                $"{Decibels(Strongest(FromSmall(heard)).Energy) + 20f * MathF.Log10(UsualEffects),9:0.0}");
        }

        foreach (var piece in shelf.Music.Values.OrderBy(static piece => piece.Name, StringComparer.Ordinal))
        {
            shelf.Prepare(piece);
            // Prepare may return before the samples exist, so this polls until they do.
            while (shelf.SamplesOf(piece) == null)
                System.Threading.Thread.Sleep(1);
            float[] heard = FromSmall(Middle(shelf.SamplesOf(piece)!, take: 0));
            Console.WriteLine($"{piece.Name,-24} small dB {Decibels(Energy(heard) / heard.Length) + 20f * MathF.Log10(UsualMusic),6:0.0}");
        }
    }

    /// <summary>
    /// Averages interleaved 16-bit samples into one channel scaled to -1 to 1. In stereo, samples 6
    /// and 7 both go to middle[3]; 16384 on the left and 0 on the right give 0.25. The number of
    /// samples must be a multiple of the channels, or the last index would lie past the end.
    /// </summary>
    private static float[] Middle(RenderedSound sound, int take)
    {
        var samples = MemoryMarshal.Cast<byte, short>(sound.Takes[take]);
        float[] middle = new float[samples.Length / sound.Channels];
        for (int i = 0; i < samples.Length; i++)
            middle[i / sound.Channels] += samples[i] / 32768f / sound.Channels;
        return middle;
    }

    /// <summary>
    /// Filtering twice makes the cut below 300 Hz steeper than one pass would.
    /// </summary>
    private static float[] FromSmall(float[] heard) =>
        Filtered(Filtered(heard, LowestOfSmallLoudspeakers, FilterKind.High), LowestOfSmallLoudspeakers, FilterKind.High);

    private static float[] Filtered(float[] heard, float cutoff, FilterKind kind)
    {
        // The filter overwrites what it is given, so it gets a copy. It is also new for each call,
        // so nothing lingers from the sound before.
        float[] rest = [.. heard];
        var filter = new StateFilter();
        filter.Set(cutoff, 0.7f);
        filter.Run(rest, kind);
        return rest;
    }

    private static float Energy(float[] heard) => heard.Sum(static sample => sample * sample);

    /// <summary>
    /// In percent of the unfiltered energy. Complete silence divides zero by zero and prints NaN.
    /// </summary>
    private static float Share(float[] heard, float cutoff, FilterKind kind) =>
        100f * Energy(Filtered(Filtered(heard, cutoff, kind), cutoff, kind)) / Energy(heard);

    /// <summary>
    /// Energy is already a square, hence 10 and not the 20 used for volumes: 0.01 gives -20 dB, and
    /// 0 gives minus infinity.
    /// </summary>
    private static float Decibels(float energy) => 10f * MathF.Log10(energy);

    /// <summary>Its strongest twenty milliseconds: seconds until their middle, and their energy.</summary>
    private static (float At, float Energy) Strongest(float[] heard)
    {
        int window = SoundFormat.Samples(0.02f);
        double sum = 0.0, most = 0.0;
        int at = 0;
        for (int i = 0; i < heard.Length; i++)
        {
            // A running sum: the newest square comes in and the one that leaves the window goes
            // out, so the cost does not depend on the window's length. It is a double to keep
            // rounding errors from piling up.
            sum += heard[i] * heard[i] - (i >= window ? heard[i - window] * heard[i - window] : 0f);
            if (sum > most)
                (most, at) = (sum, i);
        }

        // The index marks the window's end, so half a window is taken off to reach its middle; a
        // peak right at the start would fall below zero and is clamped.
        return (Math.Max(0f, (at - window / 2f) / SoundFormat.Rate), (float)(most / window));
    }

    /// <summary>How bright it is: the mean slope of a wave tells its frequency.</summary>
    private static float Centre(float[] heard)
    {
        // For a sine, the ratio of slope to level is about 2π times its frequency over the sample
        // rate, so the last line solves for the frequency. A ratio of 0.0628 means a hundredth of
        // the rate. High partials have steep slopes and pull the figure up.
        float slopes = 0f;
        for (int i = 1; i < heard.Length; i++)
            slopes += (heard[i] - heard[i - 1]) * (heard[i] - heard[i - 1]);
        return MathF.Sqrt(slopes / Energy(heard)) * SoundFormat.Rate / MathF.Tau;
    }
}
