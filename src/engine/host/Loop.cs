namespace Cindervale.Engine;

/// <summary>The order of one frame, from the first window event to the last thing drawn.</summary>
public static class Loop
{
    /// <summary>Everything but drawing. The desktop program and the tests run the same frames.</summary>
    internal static void RunFrame(float duration)
    {
        Clock.BeginFrame(duration);
        Log.Flush();
        Physics.RunFrame(Clock.FrameDelta);
        Scene.RunFrame();
        Scene.RunLate();
        Scene.EndFrame();
        Layout.Run();
        Stage.UpdateVisibility();
    }
}
