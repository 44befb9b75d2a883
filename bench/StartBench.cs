using System;
using System.Diagnostics;
using System.Linq;
using Cindervale.Engine;

namespace Cindervale.Bench;

/// <summary>How long players wait: from the start of a program of its own to its first frame with 500 pictures in it.</summary>
public static class StartBench
{
    public const string OwnProgram = "first-frame";

    public static void Run()
    {
        double[] times = new double[5];
        for (int i = 0; i < times.Length; i++)
        {
            var start = new ProcessStartInfo(Environment.ProcessPath!, OwnProgram) { RedirectStandardOutput = true, RedirectStandardError = true };
            using var program = Process.Start(start)!;
            var answer = program.StandardOutput.ReadToEnd();
            if (!double.TryParse(answer, out times[i]))
            {
                Console.WriteLine("No display, so no time to the first frame.");
                return;
            }
        }

        Array.Sort(times);
        Measure.Print("from start to the first frame with 500 pictures", times[times.Length / 2], "ms");
    }

    /// <summary>What the started program does.</summary>
    public static void ShowFirstFrame()
    {
        var names = Pictures.Names.Where(static name => !name.StartsWith("title/", StringComparison.Ordinal)).Take(500);
        DesktopHost.Run("Cindervale 2: benchmark", 1280, 720, static () =>
        {
            while (Pictures.Progress < 1f)
                Stage.Draw(Host.Painter);
            using var self = Process.GetCurrentProcess();
            Console.WriteLine((DateTimeOffset.Now - self.StartTime).TotalMilliseconds);
            Host.Window.Close();
        }, names);
    }
}
