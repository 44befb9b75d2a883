using System.Runtime.InteropServices;

namespace Cindervale.Engine;

/// <summary>The running program as the system sees it.</summary>
public static class Application
{
    /// <summary>
    /// The first line of the program, before any other call into the engine. The player's files lie in a folder with the product's name, next to those
    /// of other programs.
    /// </summary>
    /// <param name="product">Names the folder.</param>
    /// <param name="arguments">Of the command line.</param>
    /// <param name="folder">Where else the files shall lie.</param>
    public static void Begin(string product, IReadOnlyList<string> arguments, string? folder = null)
    {
        Log.TakeMainThread();
        Log.Written += static message =>
            Console.Error.WriteLine(
                $"{message.Type.ToString().ToUpperInvariant()} {message.Text}{(message.StackTrace.Length > 0 ? "\n" : "")}{message.StackTrace}");
        Arguments = arguments;
        string home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        QuitWhenAsked();
        Files.Open(folder ?? Path.Combine(home.Length > 0 ? home : Path.GetTempPath(), product, "data"));
    }

    private static readonly List<PosixSignalRegistration> listening = [];
    private static volatile bool isAskedToQuit;

    /// <summary>A computer that is shut down and a terminal that is closed ask first. Whoever asks twice does not want to wait.</summary>
    private static void QuitWhenAsked()
    {
        foreach (var signal in new[] { PosixSignal.SIGTERM, PosixSignal.SIGHUP, PosixSignal.SIGINT })
        {
            listening.Add(PosixSignalRegistration.Create(signal, static context =>
            {
                context.Cancel = !isAskedToQuit;
                isAskedToQuit = true;
            }));
        }
    }

    /// <summary>What was written behind the program's name when it was started.</summary>
    public static IReadOnlyList<string> Arguments { get; internal set; } = [];

    /// <summary>Whether the game goes on while another window is in front.</summary>
    public static bool RunsInBackground { get; set; } = true;

    public static bool IsQuitting { get; private set; }
    public static int ExitCode { get; private set; }

    private static (int Width, int Height) toldSize;
    private static bool toldFocus = true, toldMinimised;

    /// <summary>Somebody else has the player's attention, and the game waits for it.</summary>
    internal static bool StandsStill => !isAskedToQuit && !RunsInBackground && !Host.Window.HasFocus && !toldFocus;

    /// <summary>Tells what has happened to the window.</summary>
    internal static void BeginFrame()
    {
        if (isAskedToQuit)
            Quit();
        var window = Host.Window;
        if (toldSize == default)
            toldSize = (window.Width, window.Height); // everybody has seen the first one
        if (toldSize != (window.Width, window.Height))
        {
            toldSize = (window.Width, window.Height);
            Scene.Tell(Notice.ScreenSizeChanged);
        }
        if (toldMinimised != window.IsMinimised)
        {
            toldMinimised = window.IsMinimised;
            Scene.Tell(toldMinimised ? Notice.Minimised : Notice.Restored);
        }
        if (toldFocus != window.HasFocus)
        {
            toldFocus = window.HasFocus;
            Scene.Tell(toldFocus ? Notice.FocusGained : Notice.FocusLost);
        }
    }

    /// <summary>
    /// Asked when the player closes the window. Whoever answers false still has something to say to him, and leaves the end to <see cref="Quit"/>.
    /// </summary>
    public static Func<bool>? MayClose { get; set; }

    /// <summary>The player closes the window.</summary>
    /// <returns>False if it stays open for now.</returns>
    internal static bool CloseWindow()
    {
        if (!IsQuitting && MayClose?.Invoke() == false)
            return false;
        Quit();
        return true;
    }

    /// <summary>Ends the program after this frame; <see cref="Notice.Quitting"/> gives everybody a last word.</summary>
    public static void Quit(int code = 0)
    {
        if (IsQuitting)
            return;
        (IsQuitting, ExitCode) = (true, code);
        Scene.Tell(Notice.Quitting);
        Pads.StopVibrations();
        Host.Window.Close();
    }

    /// <summary>Shows a page in the player's browser. Anything but http and https is refused.</summary>
    public static bool OpenAddress(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || !Web.IsWebPage(uri))
        {
            Log.Warn($"'{address}' is no address of a web page and is not opened.");
            return false;
        }
        return Host.System.Open(uri);
    }

    internal static void Reset()
    {
        (Arguments, MayClose) = ([], null);
        RunsInBackground = true;
        (IsQuitting, ExitCode) = (false, 0);
        (toldFocus, toldMinimised) = (true, false);
        toldSize = default;
    }
}
