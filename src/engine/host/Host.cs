namespace Cindervale.Engine;

/// <summary>The devices that this run of the program has. Until somebody opens a window, all of them are headless.</summary>
internal static class Host
{
    public static IWindow Window { get; set; } = new HeadlessWindow();
    public static IPainter Painter { get; set; } = new NoPainter();
    public static IInputDevices Devices { get; set; } = new HeadlessDevices();
    public static ISpeaker Speaker { get; set; } = new SilentSpeaker();
    public static ISystem System { get; set; } = new HeadlessSystem();
    public static INetwork Network { get; set; } = new HeadlessNetwork();

    /// <summary>The window is closed: what still runs, runs without devices.</summary>
    public static void Reset()
    {
        Window = new HeadlessWindow();
        Painter = new NoPainter();
        Devices = new HeadlessDevices();
        Speaker = new SilentSpeaker();
        System = new HeadlessSystem();
        Network = new HeadlessNetwork();
    }
}
