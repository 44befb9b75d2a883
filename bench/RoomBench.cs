/*
 * Grows whole dungeons without playing them and checks that they can be repeated and walked
 * through. Both ways in call Register first, since modes, difficulties and rooms come from the
 * registries. Survey then grows each combination twice through Grow, compares the bytes and lets
 * RoomWalk examine the rooms of the first run. Look only draws, and checks nothing.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Watch = System.Diagnostics.Stopwatch;

namespace Cindervale.Bench;

/// <summary>
/// Grows rooms 0 to 60 for many seeds in every mode and difficulty, each run twice: both must be equal to the last byte, and every room must have a way
/// out. <c>rooms 500</c> takes 500 seeds, <c>rooms look 7</c> draws the rooms of seed 7 as text. A room should take less than 5 ms.
/// </summary>
public static class RoomBench
{
    private const int LastRoom = 60;

    public static void Run()
    {
        Register();
        Survey(firstSeed: 1, lastSeed: 1);
    }

    public static void Run(string[] words)
    {
        Register();
        if (words is ["look", var seed, ..])
            Look(int.Parse(seed, CultureInfo.InvariantCulture));
        else
            Survey(int.Parse(words[0].Split('-')[0], CultureInfo.InvariantCulture), int.Parse(words[0].Split('-')[^1], CultureInfo.InvariantCulture));
    }

    private static void Register()
    {
        Database.Global = new Database();
        Database.Global.RebuildDatabase();
    }

    private static void Survey(int firstSeed, int lastSeed)
    {
        var times = new List<double>();
        int faults = 0;
        for (int seed = firstSeed; seed <= lastSeed; seed++)
        {
            foreach (var mode in GameMode.All)
            {
                foreach (var difficulty in DifficultyMode.All)
                {
                    var run = Grow(seed, mode.id, difficulty.id, times);
                    // The second run is grown only to be compared, but its times count too, so
                    // every room appears twice among them.
                    if (!run.Bytes.AsSpan().SequenceEqual(Grow(seed, mode.id, difficulty.id, times).Bytes))
                        Complain($"seed {seed}, {mode.id}, {difficulty.id}: two runs differ");
                    foreach (var room in run.netIDDatabase.dungeonRoomStructs.Values)
                    {
                        // The pattern merely gives the walk a name. A room is at fault if it
                        // cannot be left or if anything in it is out of reach.
                        if (new RoomWalk(run.netIDDatabase, room) is { } walk && !(walk.CanLeave && walk.OutOfReach.Count == 0))
                        {
                            Complain($"seed {seed}, {mode.id}, {difficulty.id}, room {room.roomNumber}: " +
                                $"{(walk.CanLeave ? "out of reach: " + string.Join(", ", walk.OutOfReach) : "no way out")}");
                        }
                    }
                }
            }
        }

        times.Sort();
        Measure.Print("rooms grown", times.Count, "");
        Measure.Print("rooms with faults", faults, "");
        Measure.Print("a room, median", times[times.Count / 2], "ms");
        Measure.Print("a room, 99th percentile", times[times.Count * 99 / 100], "ms");
        // A script can tell from the exit code whether any fault was found.
        Environment.ExitCode = faults == 0 ? 0 : 1;

        void Complain(string fault)
        {
            // Every fault is counted, but only the first 20 are printed.
            if (faults++ < 20)
                Console.WriteLine(fault);
        }
    }

    private static GameStruct Grow(int seed, GameModeID mode, DifficultyID difficulty, List<double> times)
    {
        // The seed also sets the size of the party, from one to four: seed 4 gives 1 player, seed
        // 7 gives 4.
        var run = DungeonSurvey.NewRun(seed, mode, difficulty, players: 1 + seed % 4);
        // Rooms are grown in rising order from 0. The run decides where to stop, so runs may
        // differ in length.
        for (int number = 0; number <= run.LastRoom(LastRoom); number++)
        {
            // Only the growing is timed, not the making of the run.
            long start = Watch.GetTimestamp();
            run.GrowRoom(number);
            times.Add(Watch.GetElapsedTime(start).TotalMilliseconds);
        }

        return run;
    }

    private static void Look(int seed)
    {
        var run = DungeonSurvey.NewRun(seed);
        Console.WriteLine(RoomText.Legend);
        for (int number = 0; number <= LastRoom; number++)
        {
            var room = run.GrowRoom(number);
            Console.WriteLine($"\nRoom {number}, {room.GetSkin(run)?.id} {string.Join(' ', room.roomModifierIDs)}\n{RoomText.Draw(run.netIDDatabase, room)}");
        }
    }
}
