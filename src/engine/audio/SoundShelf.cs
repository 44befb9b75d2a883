namespace Cindervale.Engine;

/// <summary>The texts of all sounds, read, and the samples made of them so far.</summary>
internal sealed class SoundShelf
{
    private const int MostPieces = 3; // 15 MB each: the one that fades, the next one, and the ambience
    private const string Effects = "effects";

    private readonly SoundBook book = new();
    private readonly SampleCache? cache;
    private readonly HashSet<Sound> hurried = [];
    private readonly List<(MusicPiece Piece, Task<RenderedSound> Samples)> prepared = []; // the latest one last
    private bool hasBegun;

    public readonly Dictionary<string, Sound> Sounds = [];
    public readonly Dictionary<string, MusicPiece> Music = [];

    /// <param name="folder">Holds the texts.</param>
    /// <param name="cacheFolder">Where samples wait for the next start; null keeps none.</param>
    public SoundShelf(string folder, string? cacheFolder)
    {
        var effects = TextsIn(Path.Combine(folder, Effects));
        var music = TextsIn(Path.Combine(folder, "music"));
        foreach (var (name, text) in effects)
            book.ReadSounds(name, text);
        foreach (var (name, text) in music.Where(static file => file.Name == "instruments"))
            book.ReadInstruments(name, text);
        foreach (var (name, text) in music.Where(static file => file.Name != "instruments"))
            book.ReadScore(name, text);
        if (cacheFolder != null)
            cache = new SampleCache(cacheFolder, SampleCache.KeyOf(effects.Concat(music).Select(static file => file.Text)));

        foreach (string problem in book.Problems)
            Log.Warn(problem);
        foreach (var recipe in book.Sounds.Values)
            Sounds.Add(recipe.Name, new Sound(recipe, Engine.Sounds.Group(recipe.Group)));
        foreach (var score in book.Music.Values)
            Music.Add(score.Name, new MusicPiece(score));
    }

    public IReadOnlyList<string> Problems => book.Problems;

    private static List<(string Name, string Text)> TextsIn(string folder) =>
    [
        .. Directory.EnumerateFiles(folder, "*.txt").Order(StringComparer.Ordinal)
            .Select(static path => (Path.GetFileNameWithoutExtension(path), File.ReadAllText(path))),
    ];

    /// <summary>Makes the samples of every effect; returns when all are there.</summary>
    public void RenderAll()
    {
        if (cache?.Read(Effects) is { } kept)
        {
            foreach (var samples in kept)
                Sounds[samples.Name].Samples ??= samples;
        }
        else
        {
            Parallel.ForEach(Sounds.Values, ScorePlayer.HalfTheCores, Render);
            cache?.Write(Effects, [.. Sounds.Values.Select(static sound => sound.Samples!)]);
        }
    }

    /// <summary>Renders a sound that somebody wants to hear now, ahead of its turn.</summary>
    public void Hurry(Sound sound)
    {
        if (hurried.Add(sound))
            Task.Run(() => Render(sound));
    }

    private void Render(Sound sound) => sound.Samples ??= book.Render(sound.Recipe);

    public void Prepare(MusicPiece piece)
    {
        int at = prepared.FindIndex(one => one.Piece == piece);
        var samples = at >= 0 ? prepared[at].Samples : Begin(piece);
        if (at >= 0)
            prepared.RemoveAt(at);
        else if (prepared.Count == MostPieces)
            prepared.RemoveAt(0);
        prepared.Add((piece, samples));
    }

    private Task<RenderedSound> Begin(MusicPiece piece)
    {
        // Only the first piece of a session has nothing before it that could be heard meanwhile, so only that one is kept.
        var keeps = hasBegun ? null : cache;
        hasBegun = true;
        return Task.Run(() =>
        {
            try
            {
                if (keeps?.Read(piece.Name) is [var kept])
                    return kept;
                var samples = book.RenderMusic(piece.Name);
                keeps?.Write(piece.Name, [samples]);
                return samples;
            }
            catch (Exception failure)
            {
                Log.Exception(failure, $"while rendering '{piece.Name}', which stays silent");
                return new RenderedSound(piece.Name, 2, [new byte[SoundFormat.Rate]]);
            }
        });
    }

    /// <summary>Null while it is being rendered.</summary>
    public RenderedSound? SamplesOf(MusicPiece piece)
    {
        foreach (var (one, samples) in prepared)
        {
            if (one == piece)
                return samples.IsCompleted ? samples.Result : null;
        }

        Prepare(piece); // others have pushed it out
        return null;
    }
}
