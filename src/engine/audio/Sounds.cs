using System.Collections.Concurrent;

namespace Cindervale.Engine;

/// <summary>All sounds and music by name, their volumes, and the two channels for long pieces.</summary>
public static class Sounds
{
    /// <summary>How long a sound that is still being rendered may come late.</summary>
    internal const float LongestWait = 0.15f;

    private const int MostAtOnce = 40;

    private static readonly Dictionary<string, Sound> sounds = [];
    private static readonly Dictionary<string, MusicPiece> pieces = [];
    private static readonly Dictionary<string, SoundGroup> groups = [];
    private static readonly List<SoundSource> playing = [];
    private static readonly ConcurrentDictionary<MusicPiece, Task<RenderedSound>> music = new();
    private static Random chance = new(1); // only ever heard, so it may stand apart from the chance of the game
    private static SoundBook book = new();
    private static long plays;

    /// <summary>Told for every effect that starts.</summary>
    internal static event Action<Sound>? Played;

    public static float MasterVolume { get; set; } = 1f;

    public static MusicChannel Music { get; } = new();
    public static MusicChannel Ambience { get; } = new();

    /// <summary>The sound device failed; the game goes on in silence.</summary>
    public static bool HasError { get; private set; }

    public static IEnumerable<Sound> All => sounds.Values;
    public static IEnumerable<MusicPiece> AllMusic => pieces.Values;

    /// <summary>Null, and a line in the log, if there is no such sound.</summary>
    public static Sound? Get(string name) => Find(sounds, name, "sound");

    public static MusicPiece? GetMusic(string name) => Find(pieces, name, "piece of music");

    public static SoundGroup Group(string name)
    {
        if (!groups.TryGetValue(name, out var group))
            groups.Add(name, group = new SoundGroup(name));
        return group;
    }

    private static T? Find<T>(Dictionary<string, T> all, string name, string kind) where T : class
    {
        if (all.TryGetValue(name, out var found))
            return found;
        Log.Warn($"There is no {kind} '{name}'; it stays silent.");
        return null;
    }

    /// <summary>Reads all recipes and scores, and begins to render the effects while the game goes on.</summary>
    public static void Load()
    {
        book = new SoundBook();
        sounds.Clear();
        pieces.Clear();
        foreach (string file in Texts("effects"))
            book.ReadSounds(Path.GetFileNameWithoutExtension(file), File.ReadAllText(file));
        var scores = Texts("music").ToLookup(static file => Path.GetFileNameWithoutExtension(file) == "instruments");
        foreach (string file in scores[true])
            book.ReadInstruments(Path.GetFileNameWithoutExtension(file), File.ReadAllText(file));
        foreach (string file in scores[false])
            book.ReadScore(Path.GetFileNameWithoutExtension(file), File.ReadAllText(file));
        foreach (string problem in book.Problems)
            Log.Warn(problem);

        foreach (var recipe in book.Sounds.Values)
            sounds.Add(recipe.Name, new Sound(recipe, Group(recipe.Group)));
        foreach (var score in book.Music.Values)
            pieces.Add(score.Name, new MusicPiece(score));
    }

    private static IEnumerable<string> Texts(string folder) =>
        Directory.EnumerateFiles(Path.Combine(AppContext.BaseDirectory, "assets", "sounds", folder), "*.txt").Order(StringComparer.Ordinal);

    /// <summary>Renders a piece in the background, to have it ready when it is wanted.</summary>
    public static void Prepare(MusicPiece piece)
    {
        if (Host.Speaker.NeedsSamples)
            music.GetOrAdd(piece, static one => Task.Run(() => ScorePlayer.Render(one.Score)));
    }

    /// <summary>-1 to 1</summary>
    internal static float Chance() => chance.NextSingle() * 2f - 1f;

    internal static RenderedSound? SamplesOf(Sound sound) => sound.Rendered ??= Host.Speaker.NeedsSamples ? book.Render(sound.Recipe) : null;

    internal static long Join(SoundSource source)
    {
        playing.Remove(source);
        if (playing.Count >= MostAtOnce)
        {
            playing[0].Stop();
            playing.RemoveAt(0);
        }
        playing.Add(source);
        return ++plays;
    }

    internal static IVoice? Start(Sound sound, int take, bool loops, in Loudspeaking how)
    {
        var voice = Host.Speaker.Play(sound, take, loops, how);
        Played?.Invoke(sound);
        return voice;
    }

    internal static IVoice? Start(MusicPiece piece, float volume) => Host.Speaker.Play(piece, piece.Loops, volume);

    /// <summary>After everything has moved: volumes, pitches and ends of all that is heard.</summary>
    internal static void EndFrame()
    {
        for (int i = playing.Count - 1; i >= 0; i--)
        {
            playing[i].UpdateVoice();
            if (!playing[i].HasVoice)
                playing.RemoveAt(i);
        }

        Music.Update();
        Ambience.Update();
    }

    internal static void Reset()
    {
        foreach (var source in playing)
            source.Stop();
        playing.Clear();
        Music.Stop();
        Ambience.Stop();
        Music.Volume = Ambience.Volume = MasterVolume = 1f;
        groups.Clear();
        HasError = false;
        Played = null;
        chance = new Random(1);
    }
}
