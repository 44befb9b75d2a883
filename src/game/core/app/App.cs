/*
 * Holds what belongs to the running program as a whole, such as mode, version, platform and
 * options, and offers it through the one instance in Global. OnAwake claims that place, or
 * destroys its own object when another App holds it; then it hooks the closing of the window,
 * records the launch in the session and writes a report on the machine to the log. Version and
 * platform must be set before OnAwake, because the report reads both. CreateSavefileDirectory is
 * called separately and needs the platform too.
 */
using System.Globalization;

namespace Cindervale;

/// <summary>The program itself: its edition, its settings and files, and what happens when it goes to the background.</summary>
public sealed partial class App : CinderBehaviour
{
    private const string Publisher = "Cindervale";

    public static App Global { get; internal set; } = null!;

    public readonly CommandLineArgumentImporter commandLineArgumentImporter = new();
    public readonly UniqueMessageLogger uniqueMessageLogger = new();
    public readonly Screenshotter screenshotter = new();

    public AppMode mode;
    public Version version = null!;
    public FileSystem fileSystem = null!;
    public Options options = null!;

    /// <summary>The loudspeakers don't work; the game goes on without a sound.</summary>
    public bool audioSystemHasError => Sounds.HasError;

    public Platform currentPlatform
    {
        get;
        // The null initializer below fills the backing field without passing through here, so only
        // later assignments are logged. The value must not be null, since its Object is read for
        // the log line.
        set
        {
            field = value;
            Log.Info("App.currentPlatform is now " + value.Object.Name);
        }
    } = null!;

    public bool IsHeadlessServer => mode == AppMode.HeadlessServer;

    /// <summary>Everything on the command line, as it was typed.</summary>
    public static string Path => string.Join(' ', Application.Arguments);

    public static OperatingSystemID OperatingSystemID =>
        OperatingSystem.IsWindows() ? OperatingSystemID.Windows
        : OperatingSystem.IsMacOS() ? OperatingSystemID.macOS
        : OperatingSystem.IsLinux() ? OperatingSystemID.Linux
        : OperatingSystemID.Null;

    public static int GetUnixTimestamp() => (int)Clock.UnixSeconds;

    public static DateTime UnixTimestampToDateTime(double seconds) => DateTime.UnixEpoch.AddSeconds(seconds).ToLocalTime();

    public override void OnDestroyed()
    {
        // A duplicate destroyed by OnAwake was never Global; the check keeps its end from clearing
        // the place of the App that stays.
        if (Global == this)
            Global = null!;
    }

    public void OnAwake()
    {
        if (Global.Exists() && Global != this)
        {
            Object.Destroy();
            return;
        }
        Global = this;
        Application.MayClose = MayCloseWindow;
        // Comes before the version check, so the launch is recorded even when the report is left
        // out.
        session.LogAction(SessionActionID.LaunchedApp);
        if (version == null)
        {
            Log.Error("ERROR: App.OnAwake: version is null");
            return;
        }
        WriteSystemReport();
    }

    private void WriteSystemReport()
    {
        Log.Info($"Cindervale 2 v{version.GetString_XXX(appendLetter: true)} ({currentPlatform.id})");
        // The word after a secret key is masked: "-token abc" is logged as "-token ***".
        Log.Info("Path: " + CommandLineArgumentImporter.WithoutSecrets(Application.Arguments));
        Log.Info("Publisher: " + Publisher);
        Log.Info("Local Date: " + Clock.LocalTime.ToString("dddd, dd MMMM yyyy @ HH:mm", CultureInfo.InvariantCulture));
        Log.Info($"OS: {OperatingSystemID}, {Machine.System}");
        Log.Info($"OS.Platform: {Environment.OSVersion.Platform}");
        // The pattern matches neither null nor an empty string, so without a service pack the line
        // is left out.
        if (Environment.OSVersion.ServicePack is { Length: > 0 } pack)
            Log.Info("OS.ServicePack: " + pack);
        Log.Info($"OS.Version: {Environment.OSVersion.Version}");
        Log.Info("OS.VersionString: " + Environment.OSVersion.VersionString);
        Log.Info($"CPU: {Machine.Processor}, {(Machine.ProcessorCount == 1 ? "1 core" : $"{Machine.ProcessorCount} cores")}");
        Log.Info($"RAM: {Machine.MemoryMegabytes.ToStringWithCommas()} MB");
        Log.Info($"GPU: {Machine.Graphics}{(Machine.GraphicsMegabytes > 0 ? $", {Machine.GraphicsMegabytes.ToStringWithCommas()} MB" : "")}");
        Log.Info($"Device Name + Model: {Machine.Name}, {Machine.Model}");
        if (IsHeadlessServer)
            Log.Info("AppMode: HeadlessServer");
    }

    /// <summary>A folder that cannot be made is told here and again by every file that then cannot be written.</summary>
    public void CreateSavefileDirectory()
    {
        string folder = currentPlatform.SavefileDirectory_Local;
        Log.Info("App.CreateSavefileDirectory: savefileDirectory: " + folder);
        if (Directory.Exists(folder))
            return;
        Log.Info("App.CreateSavefileDirectory: savefileDirectory does not exist. Creating...");
        // Only I/O and access errors end here, as a log line, and the caller goes on without the
        // folder; other exceptions reach the caller.
        try
        {
            Directory.CreateDirectory(folder);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"ERROR: App.CreateSavefileDirectory: {exception.Message}");
        }
    }
}

public enum AppMode : byte
{
    RegularGameClient = 0,
    HeadlessServer = 4,
}
