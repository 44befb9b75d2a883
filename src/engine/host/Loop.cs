using System.Diagnostics;

namespace Cindervale.Engine;

/// <summary>The order of one frame, from the first window event to the last thing drawn.</summary>
public static class Loop
{
    /// <summary>Everything but drawing. The desktop program and the tests run the same frames.</summary>
    internal static void RunFrame(float duration)
    {
        Host.Window.BeginFrame();
        if (Application.StandsStill)
            return;
        Clock.BeginFrame(duration);
        UICanvas.FitAll(); // the window may have another size
        Application.BeginFrame();
        InputLatch.BeginFrame();
        Jobs.BeginFrame();
        Log.Flush();
        Physics.RunFrame(Clock.FrameDelta);
        Scene.RunFrame();
        Scene.RunLate();
        Scene.EndFrame();
        Layout.Run();
        ParticleSystem.AdvanceAll();
        Trail.AdvanceAll();
        Stage.UpdateVisibility();
        Sounds.EndFrame();
        InputLatch.EndFrame();
    }

    /// <summary>For programs that show nothing: only time passes, until somebody asks the program to end.</summary>
    /// <param name="frame">Called some sixty times a second.</param>
    public static void RunWithoutScene(System.Action frame)
    {
        var sinceLast = Stopwatch.StartNew(); // the clock of the game only moves with its frames
        while (!Application.IsQuitting)
        {
            float duration = (float)sinceLast.Elapsed.TotalSeconds;
            sinceLast.Restart();
            RunFrameWithoutScene(duration, frame);
            Thread.Sleep(15);
        }
    }

    internal static void RunFrameWithoutScene(float duration, System.Action frame)
    {
        Clock.BeginFrame(duration);
        Application.BeginFrame();
        Jobs.BeginFrame();
        Log.Flush();
        frame();
    }

    /// <summary>Everything as it is before the first frame; tests begin with it.</summary>
    internal static void Reset(long? unixSeconds = null)
    {
        Scene.Reset();
        Stage.Reset();
        Physics.Reset();
        Layout.Reset();
        Clock.Reset(unixSeconds);
        Sounds.Reset();
        ParticleSystem.Reset();
        InputLatch.Reset();
        Jobs.Reset();
        NetworkPort.KeepsStep = false;
        Application.Reset();
        Machine.Reset();
        Log.Reset();
    }
}
