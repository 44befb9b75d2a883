using System.Collections.Concurrent;

namespace Cindervale.Engine;

/// <summary>All sounds and music of the game by name, read from their texts. Start here.</summary>
public sealed class SoundBook
{
    private readonly ConcurrentBag<SoundRenderer> renderers = []; // they keep large buffers, so they are used again
    private readonly Lock balancing = new();
    private bool isBalanced;

    public Dictionary<string, SoundRecipe> Sounds { get; } = [];
    public Dictionary<string, SoundRecipe> Instruments { get; } = [];
    public Dictionary<string, MusicScore> Music { get; } = [];

    /// <summary>One sentence for each mistake in the texts, with file and line.</summary>
    public List<string> Problems { get; } = [];

    /// <summary>Adds the sounds of one text; the file's name becomes their group.</summary>
    public void ReadSounds(string file, string text)
    {
        foreach (var recipe in RecipeReader.Read(new SoundText(file, text, Problems)))
        {
            if (recipe.Layers.Count == 0)
                Problems.Add($"{file}: '{recipe.Name}' has no layer and stays silent.");
            if (!Sounds.TryAdd(recipe.Name, recipe))
                Problems.Add($"{file}: there is already a sound '{recipe.Name}'; the first one is kept.");
        }
    }

    /// <summary>Adds instruments; they must be there before the scores that use them.</summary>
    public void ReadInstruments(string file, string text)
    {
        foreach (var instrument in RecipeReader.Read(new SoundText(file, text, Problems)))
            Instruments[instrument.Name] = instrument;
        isBalanced = false;
    }

    /// <summary>Makes all instruments equally loud. Takes a moment, so whoever only counts notes never asks for it.</summary>
    private void BalanceInstruments()
    {
        lock (balancing)
        {
            if (isBalanced)
                return;
            // A long note, so that slow strings are judged by their full tone.
            Parallel.ForEach(Instruments.Values, ScorePlayer.HalfTheCores, static () => new LayerVoice(), static (instrument, _, voice) =>
            {
                voice.Balance(instrument.Layers, new PlayedNote(instrument.Note, 2.5f, 1f, 0f, 1));
                return voice;
            }, static _ => { });
            isBalanced = true;
        }
    }

    /// <summary>Adds a piece of music; the file's name becomes its own.</summary>
    public void ReadScore(string file, string text)
    {
        var score = ScoreReader.Read(new SoundText(file, text, Problems), Instruments);
        Music[score.Name] = score;
    }

    /// <summary>Renders one piece, when it is about to be heard: all at once would fill the memory.</summary>
    public RenderedSound RenderMusic(string name)
    {
        BalanceInstruments();
        return ScorePlayer.Render(Music[name]);
    }

    public RenderedSound Render(SoundRecipe recipe)
    {
        if (!renderers.TryTake(out var renderer))
            renderer = new SoundRenderer();
        var sound = renderer.Render(recipe);
        renderers.Add(renderer);
        return sound;
    }
}
