namespace Cindervale.Engine;

/// <summary>The running program as the system sees it.</summary>
public static class Application
{
    /// <summary>What was written behind the program's name when it was started.</summary>
    public static IReadOnlyList<string> Arguments { get; internal set; } = [];

    /// <summary>Whether the game goes on while another window is in front.</summary>
    public static bool RunsInBackground { get; set; } = true;

    public static bool IsQuitting { get; private set; }
    public static int ExitCode { get; private set; }

    /// <summary>Ends the program after this frame; <see cref="Notice.Quitting"/> gives everybody a last word.</summary>
    public static void Quit(int code = 0)
    {
        if (IsQuitting)
            return;
        (IsQuitting, ExitCode) = (true, code);
        Scene.Tell(Notice.Quitting);
        Host.Window.Close();
    }

    /// <summary>Shows a page in the player's browser. Anything but http and https is refused.</summary>
    public static bool OpenAddress(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme != Uri.UriSchemeHttp && uri.Scheme != Uri.UriSchemeHttps)
        {
            Log.Warn($"'{address}' is no address of a web page and is not opened.");
            return false;
        }
        return Host.System.Open(uri);
    }

    internal static void Reset()
    {
        Arguments = [];
        RunsInBackground = true;
        (IsQuitting, ExitCode) = (false, 0);
    }
}
