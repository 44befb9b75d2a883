namespace Cindervale.Engine;

/// <summary>The devices that this run of the program has. Until somebody opens a window, all of them are headless.</summary>
internal static class Host
{
    public static IWindow Window { get; set; } = new HeadlessWindow();
    public static IPainter Painter { get; set; } = new NoPainter();
}
