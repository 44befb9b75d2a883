/*
 * Measures what 300 loose pieces add to a frame of the headless engine. Run first takes the median
 * frame of the bare room, then creates the pieces, throws them repeatedly, and lets them settle.
 * Both printed times are differences from that first median, so it has to be taken before any
 * piece exists. Median steps the engine itself, so each measurement also moves the simulation on.
 */
using System.Collections.Generic;
using System.Numerics;
using Cindervale.Engine;
using Watch = System.Diagnostics.Stopwatch;

namespace Cindervale.Bench;

/// <summary>
/// 300 loose pieces in one room: remains, coins and gems, thrown up again and again by explosions. They should cost at most 1 ms a frame, whether they fly or
/// lie, and come to rest.
/// </summary>
public static class GibBench
{
    private const int Pieces = 300;
    private const int Throws = 20;
    private const int FramesOfThrow = 240;

    private static readonly GibID[] kinds =
    [
        GibID.Catbeast_Head, GibID.Treasure_GoldCoin_Value1, GibID.FlailKnight_TorsoTop, GibID.Treasure_GoldCoin_Value1, GibID.Leaper_TorsoBottom,
        GibID.Treasure_BlueGem_Value5,
    ];

    public static void Run()
    {
        using var engine = new Headless();
        StartScene.Build();
        engine.RunUntil(static () => Game.Global.Exists() && Game.Global.GameState == Database.Global.gameState_showingTitleScreen);
        _ = new TrainingGround(
            "########################", "#......................#", "#...####..####..####...#", "#......................#", "########################");
        Camera.Main = new SceneObject("camera") { Position = new Vector2(23f, 4f) }.Add(new Camera { Size = 24f });

        double empty = Median(engine, 600);
        var run = Game.Global.currentGameStruct;
        var pieces = Game.Global.dungeonRoom.instantiatedGibs;
        for (int i = 0; i < Pieces; i++)
        {
            // Spreads the pieces over x = 3 to 42 at two heights: 0 to 39 start at y = 2, 40 to 79
            // at 2.5, 80 to 119 at 2 again. Several therefore share a starting point.
            var record = new GibStruct(kinds[i % kinds.Length]) { position = new Vector2(3f + i % 40, 2f + i / 40 % 2 * 0.5f) };
            // The record enters the database of the run before its visible piece is created.
            run.netIDDatabase.ImportSingleGibStruct(record, run.currentDungeonRoomNetID, out _);
            record.InstantiateGib();
        }

        double flying = 0;
        for (int i = 0; i < Throws; i++) // the first ones warm up
        {
            // The first argument lies one unit to the left of the piece itself, so each gets the
            // same push wherever the last throw left it.
            foreach (var piece in pieces)
            {
                piece.OnGibStart();
                piece.Fly(piece.Object.Position - Vector2.UnitX, Vector2.Zero, piece.Object.Position, 0f);
            }

            // Overwritten by each throw: only the median of the last 240 frames is printed, after
            // 19 throws have served as warm-up.
            flying = Median(engine, FramesOfThrow);
        }

        Measure.Print($"{Pieces} loose pieces that fly and bounce, median of a frame", flying - empty, "ms");
        // Lets the pieces fall and settle first, or the figure for rest would include flight.
        for (int i = 0; i < 600; i++)
            engine.Step();
        Measure.Print("the same at rest", Median(engine, 600) - empty, "ms");
        // Compares with exactly zero, so even a piece that barely creeps counts as moving.
        Measure.Print("still moving after ten seconds", pieces.FindAll(static piece => piece.thisRigidbody!.Velocity != Vector2.Zero).Count, "pieces");
    }

    /// <summary>
    /// Returns its figure instead of printing it as Measure.Frames does, so that the caller can
    /// subtract the bare room. It has no warm-up of its own and needs at least one frame.
    /// </summary>
    private static double Median(Headless engine, int frames)
    {
        var times = new List<double>(frames);
        for (int i = 0; i < frames; i++)
        {
            long start = Watch.GetTimestamp();
            engine.Step();
            times.Add(Watch.GetElapsedTime(start).TotalMilliseconds);
        }

        times.Sort();
        return times[frames / 2];
    }
}
