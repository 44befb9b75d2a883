/*
 * Starts a server as a process of its own, joins it as host through a headless engine and times
 * the same fight twice: connected, then after hanging up. The difference between the two is what
 * playing online costs in a frame. Run waits for the title screen, connects, steps the engine
 * until the hero stands in a room, lets Fill add the enemies and hands the frame to Play.
 * MeasureMessages comes between the two fights, because it needs the open connection.
 */
using System;
using System.IO;
using System.Linq;
using System.Numerics;
using Cindervale.Engine;
using Watch = System.Diagnostics.Stopwatch;
using Thread = System.Threading.Thread;

namespace Cindervale.Bench;

/// <summary>
/// What it costs to play with others: the captain's machine steers forty enemies and tells of all that they do. At most 0.3 ms of a frame, and no garbage for a
/// message.
/// </summary>
public static class OnlineBench
{
    private const int Enemies = 40;
    private const int Frames = 2000;
    private const int Messages = 20, Batches = 200;

    public static void Run()
    {
        // The process number keeps two benchmarks that run at once out of each other's folder. The
        // server is given the inner folder; the clean-up removes its parent along with it.
        string folder = Path.Combine(Path.GetTempPath(), $"cindervale-bench-{Environment.ProcessId}", "data");
        using var server = ServerBench.Start(folder);
        try
        {
            using var engine = new Headless();
            NetworkPort.KeepsStep = false; // threads and all
            StartScene.Build();
            var game = Game.Global;
            engine.RunUntil(() => game.GameState == Database.Global.gameState_showingTitleScreen);
            Network.Global.SetPendingServerStruct(RelayServerStruct.FromText($"127.0.0.1:{ServerBench.Port}"));
            game.ConnectToRelayServer(NetworkClientIntentionID.ConnectingAsHost);
            // Connecting and loading go on only while the engine is stepped; the pause leaves the
            // server time to answer. The fade has to be over too, or it would be measured as part
            // of the fight.
            while (!game.PlayerIsRompingThroughDungeon || game.dungeonRoomTransitioner.IsActiveOrFading)
            {
                engine.Step();
                Thread.Sleep(5);
            }

            var hero = Fill(game);
            void Frame()
            {
                engine.SoundsPlayed.Clear(); // notes for tests, not part of the game
                engine.Step();
            }

            Play($"fight of {Enemies} enemies, online", Frame);
            // Had the connection been lost on the way, the figures just printed would partly be
            // those of an offline fight.
            if (!Device.Global.isOnline)
                throw new InvalidOperationException("The server has hung up.");
            MeasureMessages(hero);
            Device.Global.relayClient.Disconnect();
            Play("the same offline", Frame);
        }
        finally
        {
            // The server must have ended before its folder is deleted, as a running process can
            // hold files open.
            server.Kill();
            server.WaitForExit();
            if (Directory.Exists(folder))
                Directory.Delete(Path.GetDirectoryName(folder)!, recursive: true);
        }
    }

    /// <summary>Nobody dies: the fight shall go on.</summary>
    private static CreatureStruct Fill(Game game)
    {
        var run = game.currentGameStruct;
        var hero = game.activeHumanPlayers[0].creature!.creatureStruct;
        Database.Global.gameState_rompingThroughDungeon.playerIsInvulnerable = true;
        // Warriors and bandits alternate over five spots, half a unit apart, beginning where the
        // hero stands. Number 7 is a bandit, 7 % 5 * 0.5 = 1 unit along; eight enemies share each
        // spot.
        for (int i = 0; i < Enemies; i++)
        {
            var record = CreatureTemplate.Get(i % 2 == 0 ? CreatureTemplateID.Enemy_CrescentWarrior : CreatureTemplateID.Enemy_Bandit)!
                .CreateNpcCreatureStruct(hero.CurrentBodyWorldPosition / DungeonRoom.Scale + new Vector2(i % 5 * 0.5f, 0f), faceWest: true);
            (record.factionID, record.parentDungeonRoomNetID) = (FactionID.Dark, run.currentDungeonRoomNetID);
            run.netIDDatabase.InsertNewStruct(record, NetIDType.Temp);
            Creature.InstantiateCreature(record, allowAI: true);
        }

        return hero;
    }

    /// <summary>In real time, or the server would take it for a flood.</summary>
    private static void Play(string name, Callback frame)
    {
        double[] times = new double[Frames];
        long before = 0;
        // The 500 frames below zero are a warm-up: they are played at the same pace, but neither
        // their time nor their bytes count.
        for (int i = -Frames / 4; i < Frames; i++)
        {
            if (i == 0)
                before = GC.GetAllocatedBytesForCurrentThread();
            long start = Watch.GetTimestamp();
            frame();
            var time = Watch.GetElapsedTime(start);
            if (i >= 0)
                times[i] = time.TotalMilliseconds;
            // Sleeps for the rest of 16 ms, outside the measured time: 14 ms after a frame of 2.7
            // ms, none after one of 20 ms.
            Thread.Sleep(Math.Max(0, 16 - (int)time.TotalMilliseconds));
        }

        long allocated = GC.GetAllocatedBytesForCurrentThread() - before;
        Measure.Print($"{name}, mean", times.Average(), "ms");
        Array.Sort(times);
        Measure.Print($"{name}, median", times[Frames / 2], "ms");
        Measure.Print($"{name}, 99th percentile", times[Frames * 99 / 100], "ms");
        Measure.Print($"{name}, allocated", (double)allocated / Frames, "bytes/frame");
    }

    private static void MeasureMessages(CreatureStruct hero)
    {
        var writer = new DataWriter();
        var walk = new NetworkStruct<NetID, Vector2, Direction>(hero.netID, hero.CurrentBodyWorldPosition, Direction.None);
        Network.message_setCreatureMovementState.PrepWriter(writer, walk);
        byte[] packet = writer.ToArray();
        Time("message sent", () => Network.message_setCreatureMovementState.SendToServer(walk));
        Time("message taken in", () => Device.Global.relayClient.OnNetworkReceive(packet));
    }

    private static void Time(string name, Callback act)
    {
        long allocated = 0;
        double[] times = new double[Batches];
        // Batches -200 to -1 warm up. Twenty messages are timed as one, since a single one is
        // short against the cost of reading the clock.
        for (int batch = -Batches; batch < Batches; batch++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            long start = Watch.GetTimestamp();
            for (int i = 0; i < Messages; i++)
                act();
            // The right side is evaluated from left to right, so the clock is read before the
            // bytes are asked for.
            if (batch >= 0)
                (times[batch], allocated) = (Watch.GetElapsedTime(start).TotalMicroseconds, allocated + GC.GetAllocatedBytesForCurrentThread() - before);
            Thread.Sleep(60); // as much as the server bears
        }

        Array.Sort(times); // a few belong to other programs
        // The median batch divided by 20 is the time of one message. The bytes are a sum over all
        // 200 measured batches, so they are divided by 4000.
        Measure.Print(name, times[Batches / 2] / Messages, "µs");
        Measure.Print($"{name}, allocated", (double)allocated / Batches / Messages, "bytes");
    }
}
