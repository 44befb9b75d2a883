/*
 * Starts the game from the command line. Main either checks the content and returns, or prepares
 * the application and the database and goes on to Play, which opens one window with the game or a
 * gallery page. An exception that leaves Play ends in a log, a message for the player and exit
 * code 1.
 */
namespace Cindervale.Desktop;

/// <summary>Opens the window and hands it to the game, or to one page of the <see cref="Gallery"/>.</summary>
public static partial class Program
{
    public static int Main(string[] arguments)
    {
        if (OperatingSystem.IsWindows())
            _ = AttachConsole(ConsoleOfParent); // a program with a window has none of its own to write to
        if (arguments.Contains("-check"))
            return Check();
        Application.Begin("Cindervale2", arguments);
        Database.BeginPreparing();
        if (arguments.Contains("-standinpads"))
            StandInPads.Begin();
        try
        {
            Play(arguments);
        }
        catch (Exception fault)
        {
            string log = OutputLogger.KeepLastWords(fault);
            LastWords.Show("Cindervale 2 has to end", $"{LastWords.ReasonOf(fault)}\n\nMore about it, for whoever can help: {log}");
            return 1;
        }

        // A number returned from Main takes the place of Environment.ExitCode, so this very value
        // is returned: a code set during the run gets through, and it is 0 if none was.
        return Environment.ExitCode;
    }

    /// <summary>
    /// Windows reads this value, -1 as a signed number, as the console of the parent process.
    /// </summary>
    private const uint ConsoleOfParent = uint.MaxValue;

    [System.Runtime.InteropServices.LibraryImport("kernel32.dll")]
    private static partial int AttachConsole(uint process);

    private static void Play(string[] arguments)
    {
        if (!Directory.Exists(Files.ShippedFolder))
            throw new DirectoryNotFoundException($"The folder {Files.ShippedFolder} is missing. Please copy the game anew, with all that belongs to it.");
        if (Gallery.Asked(arguments) is { } page)
        {
            DesktopHost.Run($"{page.Name}: {page.Try}", 1920, 1080, page.Build);
        }
        else
        {
            DesktopHost.Run("Cindervale 2", 1280, 720, LoadingScene.IsWanted(arguments) ? static () => LoadingScene.Begin(StartScene.Build) : StartScene.Build,
                firstMode: FirstWindow.In);
        }
    }

    /// <summary>For those who write texts: tells what leads nowhere, without opening a window.</summary>
    private static int Check()
    {
        var (faults, untranslated) = ContentCheck.Run();
        foreach (string line in untranslated.Concat(faults))
            Console.WriteLine(line);
        if (untranslated.Count > 0)
            Console.WriteLine($"Texts that wait for translators: {untranslated.Count}.");
        Console.WriteLine(faults.Count == 0 ? "All names lead somewhere." : $"{faults.Count} faults.");
        // Texts that wait for translators are listed but leave the code at 0; a script that runs
        // the check fails on faults alone.
        return faults.Count == 0 ? 0 : 1;
    }
}
