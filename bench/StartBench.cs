using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using Cindervale.Engine;

namespace Cindervale.Bench;

/// <summary>
/// How long players wait, each time in a program of its own: for the first frame with 500 pictures in it, for the first picture of the game, and until the game
/// can be played (1 s).
/// </summary>
public static class StartBench
{
    public const string Pictures500 = "first-frame", Game = "first-game";

    private const int Starts = 5;

    public static void Run()
    {
        if (!Measured(Pictures500, "from start to the first frame with 500 pictures"))
        {
            Console.WriteLine("No display, so no time to the first frame.");
            return;
        }

        Measured(Game, "from start to the first picture of the game", "from start until the game is ready");
    }

    /// <summary>The program prints as many times as there are names.</summary>
    private static bool Measured(string ownProgram, params string[] names)
    {
        var times = Array.ConvertAll(names, static _ => new double[Starts]);
        for (int i = 0; i < Starts; i++)
        {
            var start = new ProcessStartInfo(Environment.ProcessPath!, ownProgram) { RedirectStandardOutput = true, RedirectStandardError = true };
            using var program = Process.Start(start)!;
            program.ErrorDataReceived += static (_, _) => { };
            program.BeginErrorReadLine();
            string[] answers = program.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
            if (answers.Length != names.Length)
                return false;
            for (int j = 0; j < names.Length; j++)
            {
                if (!double.TryParse(answers[j], out times[j][i]))
                    return false;
            }
        }

        for (int j = 0; j < names.Length; j++)
        {
            Array.Sort(times[j]);
            Measure.Print(names[j], times[j][Starts / 2], "ms");
        }

        return true;
    }

    private static void PrintTime()
    {
        using var self = Process.GetCurrentProcess();
        Console.WriteLine((DateTimeOffset.Now - self.StartTime).TotalMilliseconds);
    }

    /// <summary>The game as players start it, with a data folder that is still empty.</summary>
    public static void ShowGame()
    {
        string folder = Path.Combine(Path.GetTempPath(), $"cindervale-bench-{Environment.ProcessId}", "data");
        Application.Begin("Cindervale2", [], folder);
        Database.BeginPreparing();
        DesktopHost.Run("Cindervale 2: benchmark", 1280, 720, static () =>
        {
            LoadingScene.Begin(StartScene.Build);
            new SceneObject("watch").Add<Watching>();
        }, firstMode: FirstWindow.In);
        Directory.Delete(Path.GetDirectoryName(folder)!, recursive: true);
    }

    private sealed class Watching : Component
    {
        private bool hasSeenPicture;

        public override void Frame()
        {
            if (!hasSeenPicture && Screen.HasShownPicture)
            {
                hasSeenPicture = true;
                PrintTime();
            }

            if (!LoadingScene.GameIsReady)
                return;
            PrintTime();
            Host.Window.Close();
            Enabled = false;
        }
    }

    public static void ShowFirstFrame()
    {
        var names = Pictures.Names.Where(static name => !name.StartsWith("title/", StringComparison.Ordinal)).Take(500);
        DesktopHost.Run("Cindervale 2: benchmark", 1280, 720, static () =>
        {
            while (Pictures.Progress < 1f)
                Stage.Draw(Host.Painter);
            PrintTime();
            Host.Window.Close();
        }, names);
    }
}
