using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Net;
using Watch = System.Diagnostics.Stopwatch;
using Thread = System.Threading.Thread;

namespace Cindervale.Bench;

/// <summary>What a server bears: two hundred runs of four friends each, all of them walking and striking at once. One core should be enough.</summary>
public static class ServerBench
{
    public const string OwnProgram = "server-itself";
    public const int Port = 5898;

    private const int Runs = 200, PlayersPerRun = 4;
    private const int Seconds = 15;
    private const int MessagesPerSecond = 10; // of each player

    public static void Run()
    {
        string folder = Path.Combine(Path.GetTempPath(), $"cindervale-bench-{Environment.ProcessId}", "data");
        using var server = Start(folder);
        var players = new ScriptedFriend[Runs * PlayersPerRun];
        try
        {
            // The first of each run begins it; the others need to know its number.
            for (int place = 0; place < PlayersPerRun; place++)
            {
                for (int i = place; i < players.Length; i += PlayersPerRun)
                    players[i] = new ScriptedFriend(place == 0 ? default : players[i - place].Run, new IPAddress([127, 0, 1, (byte)(i / PlayersPerRun)]), Port);
                for (long start = Watch.GetTimestamp(); !Array.TrueForAll(players, static player => player is null or { IsIn: true })
                    && Watch.GetElapsedTime(start).TotalSeconds < 30.0;)
                {
                    Update(players);
                }
            }

            Play(server, players);
        }
        finally
        {
            foreach (var player in players)
                player?.Dispose();
            server.Kill();
            server.WaitForExit();
            if (Directory.Exists(folder))
                Directory.Delete(Path.GetDirectoryName(folder)!, recursive: true);
        }
    }

    /// <summary>A server in a process of its own; it listens when this returns.</summary>
    public static Process Start(string folder) => Start(OwnProgram, "-port", $"{Port}", "-webport", "none", "-games", $"{Runs}", "-folder", folder);

    public static Process Start(params string[] arguments)
    {
        var server = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, arguments)
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["DOTNET_EnableDiagnostics"] = "0" }, // it is killed, and its pipes would lie in the temporary folder for ever
        })!;
        server.BeginOutputReadLine(); // or it would wait for somebody who listens
        server.BeginErrorReadLine();
        Thread.Sleep(3000);
        return server;
    }

    private static void Update(ScriptedFriend[] players)
    {
        foreach (var player in players)
            player?.Update();
        Thread.Sleep(5);
    }

    private static void Play(Process server, ScriptedFriend[] players)
    {
        server.Refresh();
        var processor = server.TotalProcessorTime;
        long bytes = Array.ConvertAll(players, static player => player.Bytes).Sum();
        long start = Watch.GetTimestamp();
        for (int round = 0; round < Seconds * MessagesPerSecond; round++)
        {
            foreach (var player in players)
                player.Act(round);
            do
                Update(players);
            while (Watch.GetElapsedTime(start).TotalSeconds < (round + 1.0) / MessagesPerSecond);
        }

        double seconds = Watch.GetElapsedTime(start).TotalSeconds;
        server.Refresh();
        Measure.Print($"server with {Runs} runs, processor", (server.TotalProcessorTime - processor).TotalSeconds / seconds * 100.0, "% of a core");
        Measure.Print($"server with {Runs} runs, memory", server.WorkingSet64 / 1e6, "MB");
        Measure.Print("server, messages of one run, both ways",
            (Array.ConvertAll(players, static player => player.Bytes).Sum() - bytes) / seconds / Runs / 1000.0, "kB/s");
        Measure.Print("server, players still there", Array.FindAll(players, static player => player.IsConnected).Length, $"of {players.Length}");
    }

}
