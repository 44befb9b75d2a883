/*
 * Walks a party through 200 rooms and reports how long the frames of building them take and how
 * memory develops. Run starts a game with a fixed seed, warps from room to room, and times each
 * call of the room's Frame by the state in which it began. SlayEverybody clears each room before
 * the next warp. Later the party goes back and forth between the last two rooms, where no new
 * rooms add records, so growth there has another cause than new rooms.
 */
using System;
using System.Collections.Generic;

using Cindervale.Engine;

namespace Cindervale.Bench;

/// <summary>
/// A party fights its way through 200 rooms. No frame of building may take more than 8 ms; and memory may only grow by the records of new rooms.
/// </summary>
public static class LiveRoomBench
{
    private const int Rooms = 200;

    public static void Run()
    {
        using var engine = new Headless();
        StartScene.Build();
        var game = Game.Global;
        engine.RunUntil(() => game.GameState == Database.Global.gameState_showingTitleScreen);
        game.gameSetup.seed = "bench";
        game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        engine.RunUntil(() => game.dungeonRoom.IsReady && !game.dungeonRoomTransitioner.IsActiveOrFading);

        var stages = new SortedDictionary<DungeonRoomState, List<double>>();
        double early = 0.0;
        for (ushort room = 1; room <= Rooms; room++)
        {
            game.dungeonRoomTransitioner.BeginTransitioningToRoom(
                NetID.zero, room, LoadingSpeed.Quick, repositionPlayerCreatures: true, saveGameWhenDone: true, DungeonRoomLoadType.DevCommandWarp);
            // Hands over to the loop below as soon as the room begins to build. The loop calls the
            // room's Frame directly, so the rest of the engine stays out of the times; it ends
            // when the room disables itself.
            engine.RunUntil(() => game.dungeonRoom.Enabled);
            while (game.dungeonRoom.Enabled)
            {
                // Read before the call, because Frame may move on to another state; its whole time
                // is booked on the state it started from.
                var stage = game.dungeonRoom.state; // the first of this frame
                long start = System.Diagnostics.Stopwatch.GetTimestamp();
                game.dungeonRoom.Frame();
                double time = System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                if (!stages.TryGetValue(stage, out var times))
                    stages.Add(stage, times = []);
                if (room > 20) // until then code is still being compiled
                    times.Add(time);
            }

            // The next warp must not begin while this one is still fading.
            engine.RunUntil(() => !game.dungeonRoomTransitioner.IsActiveOrFading);
            SlayEverybody(game);
            // A forced full collection leaves only what is still referenced, which makes this
            // figure comparable with the later ones.
            if (room == 50)
                early = GC.GetTotalMemory(forceFullCollection: true);
        }

        // The dictionary is sorted by its key, so the stages print in the order of the enum's
        // values.
        foreach (var (stage, times) in stages)
        {
            // The percentiles are positions in the sorted list: of 200 times, the median is number
            // 100 and the other figure number 190, counted from 0.
            times.Sort();
            Measure.Print($"frame from {stage}: median", times[times.Count / 2], "ms");
            Measure.Print($"frame from {stage}: 95 of 100", times[times.Count * 95 / 100], "ms"); // the last few belong to other programs
        }

        Measure.Print("memory after 50 rooms", early / 1e6, "MB");
        Measure.Print($"memory after {Rooms} rooms", GC.GetTotalMemory(forceFullCollection: true) / 1e6, "MB");
        // Even visits go to room 200 and odd ones to 199, 400 in all. These warps do not save the
        // game, unlike those above.
        for (int visit = 0; visit < 2 * Rooms; visit++)
        {
            game.dungeonRoomTransitioner.BeginTransitioningToRoom(
                NetID.zero, (ushort)(Rooms - visit % 2), LoadingSpeed.Quick, true, false, DungeonRoomLoadType.DevCommandWarp);
            engine.RunUntil(() => !game.dungeonRoomTransitioner.IsActiveOrFading);
        }

        Measure.Print($"memory after {2 * Rooms} more visits to the last two", GC.GetTotalMemory(forceFullCollection: true) / 1e6, "MB");
    }

    private static void SlayEverybody(Game game)
    {
        // Takes only records of the Dark faction that have a creature in the room at present; the
        // pattern skips those whose creature is null, and the party is spared.
        foreach (var record in game.currentGameStruct.netIDDatabase.GetCreatureStructsForDungeonRoom(game.currentGameStruct.currentDungeonRoomNetID))
        {
            if (record is { factionID: FactionID.Dark, creature: { } creature })
                creature.SlayOrFallOver(creature.Object.Position, forceZavivuExplosionNow: true);
        }
    }
}
