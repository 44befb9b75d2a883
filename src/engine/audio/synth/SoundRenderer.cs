namespace Cindervale.Engine;

/// <summary>Turns recipes into samples. One renderer serves one thread; it keeps its buffers from sound to sound.</summary>
public sealed class SoundRenderer
{
    private const float LoopOverlap = 0.25f; // seconds in which the end of a loop fades into its beginning
    private const float HighestPeak = 2f;    // beyond full scale; the packing bends that much without a rasp

    private readonly LayerVoice voice = new();
    private readonly SoundTreatments treatments = new();
    private float[] leftSide = [], rightSide = [], spareSide = [];

    public RenderedSound Render(SoundRecipe recipe)
    {
        voice.Balance(recipe.Layers, new PlayedNote(recipe.Note, HeldFor(recipe), 1f, 0f, 1));
        var takes = new byte[recipe.Takes][];
        for (int take = 0; take < takes.Length; take++)
            takes[take] = RenderTake(recipe, take);
        return new RenderedSound(recipe.Name, recipe.IsStereo ? 2 : 1, takes);
    }

    private byte[] RenderTake(SoundRecipe recipe, int take)
    {
        // The first take is the recipe as it is written, the others stray from it.
        uint seed = SoundDice.Seed(recipe.Name, take);
        float shake = take == 0 ? 0f : recipe.Shake;
        float held = HeldFor(recipe);
        float bend = 1f + (shake * new SoundDice(seed).Both());

        int length = SoundFormat.Samples(recipe.Loop > 0f ? held : LongestOf(recipe, shake));
        var left = Clean(ref leftSide, length);
        var right = recipe.IsStereo ? Clean(ref rightSide, length) : [];

        for (int i = 0; i < recipe.Layers.Count; i++)
            voice.Play(recipe.Layers[i], new PlayedNote(recipe.Note, held, 1f, shake, seed + (uint)(i * 977), bend), left, right);
        foreach (var treatment in recipe.Treatments)
            treatments.Apply(treatment, left, right, Clean(ref spareSide, length));
        RemoveRumble(left);
        RemoveRumble(right);

        if (recipe.Loop > 0f)
        {
            int loop = SoundFormat.Samples(recipe.Loop);
            left = CloseLoop(left, loop);
            right = right.IsEmpty ? right : CloseLoop(right, loop);
            BeginInSilence(left, right);
        }
        else
        {
            int end = int.Max(FindEnd(left), FindEnd(right));
            left = FadeEnd(left[..end]);
            right = right.IsEmpty ? right : FadeEnd(right[..end]);
        }
        var bytes = new byte[(left.Length + right.Length) * 2];
        RenderedSound.Pack(left, right, GainFor(recipe, left, right), bytes);
        return bytes;
    }

    /// <summary>Seconds until a sound has surely ended, without rendering it.</summary>
    public static float LongestOf(SoundRecipe recipe, float shake = 0f)
    {
        float seconds = 0f;
        foreach (var layer in recipe.Layers)
            seconds = MathF.Max(seconds, layer.EndFor(HeldFor(recipe)) * (1f + shake));
        return seconds + SoundTreatments.TailOf(recipe) + 0.01f;
    }

    private static float HeldFor(SoundRecipe recipe) => recipe.Loop > 0f ? recipe.Loop + LoopOverlap : 0.4f;

    private static Span<float> Clean(ref float[] side, int length)
    {
        if (side.Length < length)
            side = new float[int.Max(length, SoundFormat.Rate * 4)];
        var part = side.AsSpan(0, length);
        part.Clear();
        return part;
    }

    private static float GainFor(SoundRecipe recipe, Span<float> left, Span<float> right)
    {
        float gain = SoundFormat.Gain(recipe.Loudness - Loudness.OfEvent(left, right));
        return MathF.Min(gain, HighestPeak / MathF.Max(1e-6f, MathF.Max(Peak(left), Peak(right))));
    }

    private static float Peak(ReadOnlySpan<float> side)
    {
        float peak = 0f;
        foreach (float sample in side)
            peak = MathF.Max(peak, MathF.Abs(sample));
        return peak;
    }

    /// <summary>Takes away what no loudspeaker plays and what would push it off its middle.</summary>
    private static void RemoveRumble(Span<float> side)
    {
        var filter = new StateFilter();
        filter.Set(28f, 0.7f);
        filter.Run(side, FilterKind.High);
    }

    private static Span<float> CloseLoop(Span<float> side, int loop)
    {
        int overlap = side.Length - loop;
        for (int i = 0; i < overlap; i++)
        {
            float way = (float)i / overlap;
            side[i] = (side[i] * MathF.Sqrt(way)) + (side[loop + i] * MathF.Sqrt(1f - way));
        }
        return side[..loop];
    }

    /// <summary>Turns a closed loop round until it begins where the wave crosses zero; anywhere else its first play would tick.</summary>
    private static void BeginInSilence(Span<float> left, Span<float> right)
    {
        int quietest = 0;
        float least = float.MaxValue;
        for (int i = 0; i < int.Min(left.Length, SoundFormat.Samples(0.1f)); i++)
        {
            float size = MathF.Abs(left[i]) + (right.IsEmpty ? 0f : MathF.Abs(right[i]));
            if (size < least)
                (least, quietest) = (size, i);
        }

        Turn(left, quietest);
        Turn(right.IsEmpty ? [] : right, right.IsEmpty ? 0 : quietest);

        static void Turn(Span<float> side, int by)
        {
            side[..by].Reverse();
            side[by..].Reverse();
            side.Reverse();
        }
    }

    /// <summary>Where nothing is left to hear: 54 dB under the peak.</summary>
    private static int FindEnd(ReadOnlySpan<float> side)
    {
        float quiet = Peak(side) * 0.002f;
        int end = side.Length;
        while (end > 1 && MathF.Abs(side[end - 1]) <= quiet)
            end--;
        return end;
    }

    private static Span<float> FadeEnd(Span<float> side)
    {
        int fade = int.Min(side.Length, int.Clamp(side.Length / 8, SoundFormat.Samples(0.008f), SoundFormat.Samples(0.025f)));
        for (int i = 0; i < fade; i++)
            side[^(i + 1)] *= (float)i / fade;
        return side;
    }
}
