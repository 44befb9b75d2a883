namespace Cindervale.Engine;

/// <summary>Asks the devices once at the start of a frame, so that everything in it sees the same keys.</summary>
internal static class InputLatch
{
    private static InputReport report = new();

    public static void BeginFrame()
    {
        report.ForgetEvents();
        Host.Devices.Read(report);
        Joysticks.Update(report);
        Keys.Update(report);
        Pointer.Update(report);
        Touches.Update(report);
        Pads.Update(report);
    }

    public static void EndFrame() => Pads.SendVibrations();

    public static void Reset()
    {
        report = new InputReport();
        Keys.Reset();
        Pointer.Reset();
        Touches.Reset();
        Pads.Reset();
        Joysticks.Reset();
    }
}
