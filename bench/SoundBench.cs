using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using Watch = System.Diagnostics.Stopwatch;
using Cindervale.Engine;

namespace Cindervale.Bench;

/// <summary>What it costs to make all sounds from their texts, which the game does beside its first frames.</summary>
public static class SoundBench
{
    public static void Run()
    {
        SoundShelf shelf = null!;
        Print("reading all sounds and scores", () => shelf = new SoundShelf(Path.Combine(AppContext.BaseDirectory, "assets", "sounds"), cacheFolder: null));
        Print("rendering all sounds", shelf.RenderAll);
        var title = shelf.Music["title"];
        Print("rendering the title music", () =>
        {
            shelf.Prepare(title);
            while (shelf.SamplesOf(title) == null)
                System.Threading.Thread.Sleep(1);
        });
        Measure.Print("samples of all sounds", shelf.Sounds.Values.Sum(static sound => sound.Samples!.Takes.Sum(static take => (long)take.Length)) / 1e6, "MB");
    }

    private static void Print(string name, Callback work)
    {
        using var self = Process.GetCurrentProcess();
        var before = self.TotalProcessorTime;
        long start = Watch.GetTimestamp();
        work();
        double wall = Watch.GetElapsedTime(start).TotalMilliseconds;
        self.Refresh();
        Measure.Print(name, wall, "ms");
        Measure.Print($"{name}, all cores together", (self.TotalProcessorTime - before).TotalMilliseconds, "ms");
    }
}
