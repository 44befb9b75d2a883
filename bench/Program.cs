/*
 * Chooses what to run from the command line. The special first words are tried before the table,
 * as they are no benchmarks to be listed: some make this same program do a single job in a process
 * of its own, as RegistryBench does. Everything else is looked up in the table, and without any
 * names the whole table is run.
 */
using System;
using System.Collections.Generic;
using System.Globalization;

namespace Cindervale.Bench;

/// <summary>Prints the figures of every benchmark, or only of those named on the command line.</summary>
public static class Program
{
    /// <summary>
    /// The keys are the words to type, and upper and lower case differ. An entry added here is also
    /// run when no name is given.
    /// </summary>
    private static readonly Dictionary<string, Callback> benches = new()
    {
        ["scene"] = SceneBench.Run,
        ["physics"] = PhysicsBench.Run,
        ["drawing"] = DrawingBench.Run,
        ["particles"] = ParticleBench.Run,
        ["start"] = StartBench.Run,
        ["registry"] = RegistryBench.Run,
        ["ui"] = UIBench.Run,
        ["run"] = RunBench.Run,
        ["attributes"] = AttributeBench.Run,
        ["sound"] = SoundBench.Run,
        ["rooms"] = RoomBench.Run,
        ["play"] = PlayBench.Run,
        ["live"] = LiveRoomBench.Run,
        ["loot"] = LootBench.Run,
        ["fight"] = FightBench.Run,
        ["hud"] = HudBench.Run,
        ["menu"] = MenuBench.Run,
        ["pieces"] = GibBench.Run,
        ["server"] = ServerBench.Run,
        ["online"] = OnlineBench.Run,
        ["siege"] = SiegeBench.Run,
    };

    public static void Main(string[] names)
    {
        if (names is [StartBench.Pictures500])
        {
            StartBench.ShowFirstFrame();
            return;
        }
        if (names is [StartBench.Game])
        {
            StartBench.ShowGame();
            return;
        }
        if (names is [RegistryBench.OwnProgram])
        {
            RegistryBench.FillFirst();
            return;
        }
        // The words after the first go on to the server untouched.
        if (names is [ServerBench.OwnProgram, .. var settings])
        {
            Server.Program.Main(settings);
            return;
        }
        if (names is [SiegeBench.Enemies, var target])
        {
            SiegeBench.Attack(int.Parse(target, CultureInfo.InvariantCulture));
            return;
        }
        if (names is ["ears", .. var sounds])
        {
            EarsBench.Run(sounds);
            return;
        }
        // Also true for an empty list, which then runs everything. "rooms" alone passes, but
        // "rooms 500" does not, since 500 is no key; so RoomBench gets at least one word below.
        if (!Array.TrueForAll(names, benches.ContainsKey))
        {
            if (names is ["rooms", .. var words])
                RoomBench.Run(words);
            else if (names is ["loot", var seed] && int.TryParse(seed, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number))
                LootBench.Run(number);
            else
                Console.Error.WriteLine($"There are {string.Join(", ", benches.Keys)} and ears.");
            return;
        }
        // Goes through the table and not through the names, so a benchmark named twice still runs
        // once.
        foreach (var (name, run) in benches)
        {
            if (names.Length == 0 || Array.IndexOf(names, name) >= 0)
                run();
        }
    }
}
