namespace Cindervale.Engine;

/// <summary>The texts of all sounds, read, and the samples made of them so far.</summary>
internal sealed class SoundShelf
{
    private const int MostPieces = 3; // 15 MB each: the one that fades, the next one, and the ambience

    private readonly SoundBook book = new();
    private readonly HashSet<Sound> hurried = [];
    private readonly List<(MusicPiece Piece, Task<RenderedSound> Samples)> prepared = []; // the latest one last

    public readonly Dictionary<string, Sound> Sounds = [];
    public readonly Dictionary<string, MusicPiece> Music = [];

    public IReadOnlyList<string> Problems => book.Problems;

    public SoundShelf(string folder)
    {
        foreach (var (name, text) in TextsIn(Path.Combine(folder, "effects")))
            book.ReadSounds(name, text);
        var music = TextsIn(Path.Combine(folder, "music")).ToLookup(static file => file.Name == "instruments");
        foreach (var (name, text) in music[true])
            book.ReadInstruments(name, text);
        foreach (var (name, text) in music[false])
            book.ReadScore(name, text);

        foreach (string problem in book.Problems)
            Log.Warn(problem);
        foreach (var recipe in book.Sounds.Values)
            Sounds.Add(recipe.Name, new Sound(recipe, Engine.Sounds.Group(recipe.Group)));
        foreach (var score in book.Music.Values)
            Music.Add(score.Name, new MusicPiece(score));
    }

    private static IEnumerable<(string Name, string Text)> TextsIn(string folder) =>
        Directory.EnumerateFiles(folder, "*.txt").Order(StringComparer.Ordinal)
            .Select(static path => (Path.GetFileNameWithoutExtension(path), File.ReadAllText(path)));

    /// <summary>Renders every effect; returns when all are done.</summary>
    public void RenderAll() => Parallel.ForEach(Sounds.Values, ScorePlayer.HalfTheCores, Render);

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
        var samples = at >= 0 ? prepared[at].Samples : Task.Run(() => book.RenderMusic(piece.Name));
        if (at >= 0)
            prepared.RemoveAt(at);
        else if (prepared.Count == MostPieces)
            prepared.RemoveAt(0);
        prepared.Add((piece, samples));
    }

    /// <summary>Null while it is being rendered. Throws what the rendering threw.</summary>
    public RenderedSound? SamplesOf(MusicPiece piece)
    {
        foreach (var (one, samples) in prepared)
        {
            if (one == piece)
                return samples.IsCompleted ? samples.GetAwaiter().GetResult() : null;
        }

        Prepare(piece); // others have pushed it out
        return null;
    }
}
