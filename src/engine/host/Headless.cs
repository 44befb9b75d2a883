namespace Cindervale.Engine;

/// <summary>
/// The whole engine without window, graphics card and sound: tests start one, press keys, run frames, and look at what came of it. The same
/// steps always give the same run. Only one can be there at a time.
/// </summary>
internal sealed partial class Headless : IDisposable
{
    /// <summary>Where the clock stands at the start: some day in the year 2027.</summary>
    public const long UnixSeconds = 1_800_000_000;

    private readonly string folder = Path.Combine(Path.GetTempPath(), $"cindervale-{Guid.NewGuid():N}");

    public Headless(int width = 1920, int height = 1080, long unixSeconds = UnixSeconds, params string[] arguments)
    {
        Loop.Reset(unixSeconds);
        Host.Window = Window = new HeadlessWindow(width, height);
        Host.Devices = Devices = new HeadlessDevices();
        Host.System = System = new HeadlessSystem();
        Host.Network = Network = new HeadlessNetwork();
        Host.Speaker = new SilentSpeaker();
        Host.Painter = new NoPainter();
        Screen.AtStart = new ScreenMode(width, height, 60);
        Application.Arguments = arguments;
        Files.Open(Path.Combine(folder, "data"));
        Jobs.KeepOrder = true;
        NetworkPort.KeepsStep = true;
        Scene.LetExceptionsThrough = true;
        Log.Written += message => Messages.Add(message);
        Sounds.Played += sound => SoundsPlayed.Add(sound.Name);
        ParticleSystem.Emitted += (system, number) => ParticlesEmitted[system.Recipe!.Name] = ParticlesEmitted.GetValueOrDefault(system.Recipe.Name) + number;
    }

    public HeadlessWindow Window { get; }
    public HeadlessDevices Devices { get; }
    public HeadlessSystem System { get; }
    public HeadlessNetwork Network { get; }

    /// <summary>Runs some frames.</summary>
    public void Step(int frames = 1, float duration = 1f / 60f)
    {
        for (int i = 0; i < frames; i++)
            Loop.RunFrame(duration);
    }

    /// <summary>Runs as many frames as fit into that time.</summary>
    public void Run(float seconds) => Step((int)MathF.Round(seconds * 60f));

    /// <summary>Runs frames until something holds; an exception tells if it never does.</summary>
    public void RunUntil(Func<bool> holds, float withinSeconds = 10f)
    {
        for (int left = (int)(withinSeconds * 60f); !holds(); left--)
        {
            if (left <= 0)
                throw new TimeoutException($"Still not so after {withinSeconds} s.");
            Step();
        }
    }

    #region What can be seen

    public List<LogMessage> Messages { get; } = [];

    /// <summary>The names of all sounds that were played, in their order.</summary>
    public List<string> SoundsPlayed { get; } = [];

    /// <summary>How many particles of each recipe were emitted.</summary>
    public Dictionary<string, int> ParticlesEmitted { get; } = new(256); // room enough, so that it never looks like garbage of the game

    /// <summary>The first object with that path of names ("room/hero/head"), active or not.</summary>
    public SceneObject? Find(string path)
    {
        var (root, rest) = path.IndexOf('/', StringComparison.Ordinal) is >= 0 and var slash ? (path[..slash], path[(slash + 1)..]) : (path, "");
        foreach (var thing in Scene.Roots)
        {
            if (thing.Name == root && (rest.Length == 0 ? thing : thing.Find(rest)) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>All components of a kind on active objects, in tree order.</summary>
    public List<T> All<T>() where T : class
    {
        var found = new List<T>();
        foreach (var root in Scene.Roots)
            root.GetAllBelow(found, alsoInactive: false);
        return found;
    }

    /// <summary>The only component of its kind.</summary>
    public T The<T>() where T : class => All<T>() is [var only]
        ? only
        : throw new InvalidOperationException($"There are {All<T>().Count} components {typeof(T).Name}, not one.");

    #endregion

    #region What is wrong

    private readonly List<string> expected = [];

    /// <summary>An error with this text in it is part of the test; if it never comes, that is a fault.</summary>
    public void Expect(string error) => expected.Add(error);

    /// <summary>Everything that should not have happened so far: errors in the log that nobody expected, and expected ones that did not come.</summary>
    public List<string> Faults()
    {
        var errors = Messages.FindAll(static message => message.Type is LogType.Error or LogType.Assert or LogType.Exception);
        return
        [
            .. errors.Where(error => !expected.Exists(error.Text.Contains)).Select(static error => $"{error.Type}: {error.Text}\n{error.StackTrace}"),
            .. expected.Where(text => !errors.Exists(error => error.Text.Contains(text))).Select(static text => $"Nobody logged an error with \"{text}\"."),
        ];
    }

    #endregion

    public void Dispose()
    {
        Loop.Reset();
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
    }
}
