using Cindervale.Engine;

namespace Cindervale.Desktop;

/// <summary>Opens the window and hands it to the game.</summary>
public static class Program
{
    public static void Main() => DesktopHost.Run("Cindervale 2", 1280, 720, SampleRoom.Build, SampleRoom.Pictures);
}
