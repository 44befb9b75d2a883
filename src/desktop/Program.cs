namespace Cindervale.Desktop;

/// <summary>Opens the window and hands it to the game, or to one page of the <see cref="Gallery"/>.</summary>
public static class Program
{
    public static void Main(string[] arguments)
    {
        Application.Begin("Cindervale2", arguments);
        if (Gallery.Asked(arguments) is { } page)
            DesktopHost.Run($"{page.Name}: {page.Try}", 1920, 1080, page.Build);
        else
            DesktopHost.Run("Cindervale 2", 1280, 720, StartScene.Build);
    }
}
