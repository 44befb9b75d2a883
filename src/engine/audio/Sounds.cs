namespace Cindervale.Engine;

/// <summary>
/// All sounds and music by name, their volumes, and the two channels for long pieces. Nothing is recorded: worker threads turn the texts in
/// assets/sounds into samples while the game already runs.
/// </summary>
public static class Sounds
{
    /// <summary>How many seconds a sound that is still being rendered may come late; after that it is better left out.</summary>
    internal const float LongestWait = 0.15f;

    private const int MostAtOnce = 40;

    private static readonly Lazy<SoundShelf> shelf = new(static () => new SoundShelf(Path.Combine(Files.ShippedFolder, "sounds"), cacheFolder));
    private static string? cacheFolder;
    private static readonly Dictionary<string, SoundGroup> groups = [];
    private static readonly List<SoundSource> playing = [];
    private static Random chance = new(1); // only ever heard, so it may stand apart from the chance of the game

    /// <summary>Told for every effect that is played.</summary>
    internal static event Action<Sound>? Played;

    public static float MasterVolume { get; set; } = 1f;

    /// <summary>While somebody has more urgent work for all cores, only those sounds are made that are asked for; the others follow afterwards.</summary>
    public static bool CanWait { get; set; }

    public static MusicChannel Music { get; } = new();
    public static MusicChannel Ambience { get; } = new();

    /// <summary>The sound device has failed; the game goes on in silence.</summary>
    public static bool HasError { get; private set; }

    public static IEnumerable<Sound> All => shelf.Value.Sounds.Values;
    public static IEnumerable<MusicPiece> AllMusic => shelf.Value.Music.Values;

    /// <summary>One sentence for each mistake in the texts.</summary>
    public static IReadOnlyList<string> Problems => shelf.Value.Problems;

    /// <summary>Null, and a line in the log, if there is no such sound.</summary>
    public static Sound? Get(string name) => Find(shelf.Value.Sounds, name, "sound");

    public static MusicPiece? GetMusic(string name) => Find(shelf.Value.Music, name, "piece of music");

    public static SoundGroup Group(string name)
    {
        lock (groups)
        {
            if (!groups.TryGetValue(name, out var group))
                groups.Add(name, group = new SoundGroup(name));
            return group;
        }
    }

    private static T? Find<T>(Dictionary<string, T> all, string name, string kind) where T : class
    {
        if (all.TryGetValue(name, out var found))
            return found;
        Log.Error($"There is no {kind} '{name}'; it stays silent.");
        return null;
    }

    /// <summary>Makes a piece ready in the background, so that it can start at once when it is wanted.</summary>
    public static void Prepare(MusicPiece piece)
    {
        if (Host.Speaker.NeedsSamples)
            shelf.Value.Prepare(piece);
    }

    /// <summary>Lets another thread read all texts while the window opens.</summary>
    internal static void BeginReading()
    {
        cacheFolder = Files.DataFolder.Length > 0 ? Path.Combine(Files.DataFolder, "..", "cache") : null;
        Task.Run(static () => shelf.Value);
    }

    /// <summary>Lets worker threads make the samples of all effects before anybody asks for them.</summary>
    internal static void BeginRendering() => Jobs.Run(static _ => shelf.Value.RenderAll());

    /// <summary>-1 to 1</summary>
    internal static float Chance() => chance.NextSingle() * 2f - 1f;

    internal static void Join(SoundSource source, Sound sound)
    {
        playing.Remove(source);
        if (playing.Count >= MostAtOnce)
        {
            // The oldest one is missed least, but a torch that falls silent would stay so.
            int least = Math.Max(0, playing.FindIndex(static one => !one.IsEndless));
            playing[least].Stop();
            playing.RemoveAt(least);
        }
        playing.Add(source);
        Played?.Invoke(sound);
    }

    /// <summary>Null while its samples are not ready.</summary>
    internal static IVoice? Start(Sound sound, int take, bool loops, in Loudspeaking how)
    {
        if (Host.Speaker.NeedsSamples && sound.Samples == null)
        {
            shelf.Value.Hurry(sound);
            return null;
        }

        try
        {
            return Host.Speaker.Play(sound, take, loops, how);
        }
        catch (Exception failure)
        {
            FallSilent(failure);
            return Host.Speaker.Play(sound, take, loops, how);
        }
    }

    /// <summary>Null while its samples are not ready.</summary>
    internal static IVoice? Start(MusicPiece piece, float volume)
    {
        var samples = Host.Speaker.NeedsSamples ? shelf.Value.SamplesOf(piece) : null;
        if (samples == null && Host.Speaker.NeedsSamples)
            return null;

        try
        {
            return Host.Speaker.Play(piece, samples, volume);
        }
        catch (Exception failure)
        {
            FallSilent(failure);
            return Host.Speaker.Play(piece, null, volume);
        }
    }

    private static void FallSilent(Exception failure)
    {
        HasError = true;
        Host.Speaker = new SilentSpeaker();
        Log.Warn($"The sound device does not work, the game goes on in silence: {failure.Message}");
    }

    /// <summary>After everything has moved: volumes, pitches and ends of all that is heard.</summary>
    internal static void EndFrame()
    {
        for (int i = playing.Count - 1; i >= 0; i--)
        {
            if (!playing[i].UpdateVoice())
                playing.RemoveAt(i);
        }

        Music.Update();
        Ambience.Update();
        Host.Speaker.Update();
    }

    internal static void Reset()
    {
        foreach (var source in playing)
            source.Stop();
        playing.Clear();
        Music.Reset();
        Ambience.Reset();
        MasterVolume = 1f;
        foreach (var group in groups.Values)
            group.Volume = 1f;
        if (shelf.IsValueCreated)
        {
            foreach (var sound in All)
                sound.Rewind();
        }
        HasError = CanWait = false;
        Played = null;
        chance = new Random(1);
    }
}
