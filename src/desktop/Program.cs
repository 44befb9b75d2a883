namespace Cindervale.Desktop;

/// <summary>Opens the window and hands it to the game, or to one page of the <see cref="Gallery"/>.</summary>
public static class Program
{
    public static int Main(string[] arguments)
    {
        if (arguments.Contains("-check"))
            return Check();
        Application.Begin("Cindervale2", arguments);
        Database.BeginPreparing();
        if (arguments.Contains("-standinpads"))
            StandInPads.Begin();
        if (Gallery.Asked(arguments) is { } page)
            DesktopHost.Run($"{page.Name}: {page.Try}", 1920, 1080, page.Build);
        else
            DesktopHost.Run("Cindervale 2", 1280, 720, LoadingScene.IsWanted(arguments) ? static () => LoadingScene.Begin(StartScene.Build) : StartScene.Build, firstMode: FirstWindow.In);
        return Environment.ExitCode;
    }

    /// <summary>For those who write texts: tells what leads nowhere, without opening a window.</summary>
    private static int Check()
    {
        var faults = ContentCheck.Run();
        foreach (string fault in faults)
            Console.WriteLine(fault);
        Console.WriteLine(faults.Count == 0 ? "All names lead somewhere." : $"{faults.Count} faults.");
        return faults.Count == 0 ? 0 : 1;
    }
}
