/*
 * Measures how long filling the registries takes, first in fresh processes and then in this one,
 * where the code is already compiled. Run starts this program again with OwnProgram, Main passes
 * that on to FillFirst, and the time comes back as text on the standard output. The look-ups come
 * last, because they read the database that Fill has left behind.
 */
using System;
using System.Diagnostics;
using Cindervale.Engine;
using Watch = System.Diagnostics.Stopwatch;

namespace Cindervale.Bench;

/// <summary>Filling the registries is part of every start: all of it, texts included, in at most 50 ms. A look-up allocates nothing.</summary>
public static class RegistryBench
{
    public const string OwnProgram = "first-registry";

    public static void Run()
    {
        double[] times = new double[5];
        for (int i = 0; i < times.Length; i++)
        {
            // Reading to the end waits for the child to finish. It must print its number and
            // nothing else, or the parsing fails.
            using var program = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, OwnProgram) { RedirectStandardOutput = true })!;
            times[i] = double.Parse(program.StandardOutput.ReadToEnd(), System.Globalization.CultureInfo.InvariantCulture);
        }

        Array.Sort(times);
        Measure.Print("registries filled, code compiled on the way", times[times.Length / 2], "ms");
        Measure.Call("registries filled, code compiled before", Fill, batch: 1, batches: 50);
        Measure.Frames("looking up a text, a creature, a weapon's element and a room's rule", static () =>
        {
            Database.TextOf("Menus_Resume");
            CreatureTemplate.Get(CreatureTemplateID.Enemy_Leaper);
            Element.Get(ElementID.Fire);
            RoomModifier.Get(RoomModifierID.Tilted);
        });
    }

    /// <summary>What the started program does.</summary>
    public static void FillFirst()
    {
        // What other threads do while the window opens.
        _ = Sounds.Problems;
        Database.BeginPreparing();
        // The preparation gets 200 ms of head start, which the clock does not see.
        System.Threading.Thread.Sleep(200);
        long start = Watch.GetTimestamp();
        Fill();
        Console.WriteLine(Watch.GetElapsedTime(start).TotalMilliseconds.ToString(System.Globalization.CultureInfo.InvariantCulture));
    }

    private static void Fill()
    {
        // Each call begins with a new database, so a repeated fill finds nothing of the last one.
        Database.Global = new Database();
        Database.Global.RebuildDatabase();
    }
}
