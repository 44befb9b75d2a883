using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Net.Sockets;
using System.Text;
using Cindervale.Engine;
using Cindervale.Server;
using Thread = System.Threading.Thread;
using Watch = System.Diagnostics.Stopwatch;

namespace Cindervale.Bench;

/// <summary>
/// Two friends play on a server that has kept as many runs as there are numbers, while somebody at another address does his worst: silent connections, runs
/// that nobody plays, and forms that are longer than they may be, or just as long. Ends with an error if the friends notice it.
/// </summary>
public static class SiegeBench
{
    public const string Enemies = "siege-enemies";

    private const int StoredRuns = 65_534, SilentConnections = 10_000, RunsBegun = 200, FormsAtOnce = 8;
    private const int MostMemory = 400; // MB
    private const double LongestWait = 100.0; // milliseconds from one friend to the other

    private static readonly IPAddress friends = IPAddress.Parse("127.0.0.2"), enemies = IPAddress.Loopback;

    public static void Run()
    {
        string folder = Path.Combine(Path.GetTempPath(), $"cindervale-siege-{Environment.ProcessId}");
        int port = FreePort();
        try
        {
            FillWithRuns(folder);
            using var server = ServerBench.Start(ServerBench.OwnProgram, "-port", $"{port}", "-webport", $"{FreePort()}", "-folder", folder);
            try
            {
                long start = Watch.GetTimestamp();
                while (!Answers(port))
                    Thread.Sleep(100);
                Measure.Print("siege, seconds until the server answers", Watch.GetElapsedTime(start).TotalSeconds + 3.0, "s");
                Play(server, port);
            }
            finally
            {
                server.Kill();
                server.WaitForExit();
            }
        }
        finally
        {
            if (Directory.Exists(folder))
                Directory.Delete(folder, recursive: true);
        }
    }

    private static int FreePort()
    {
        using var probe = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        probe.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return ((IPEndPoint)probe.LocalEndPoint!).Port;
    }

    private static bool Answers(int port)
    {
        using var client = new HttpClient { Timeout = TimeSpan.FromSeconds(2) };
        try
        {
            return client.GetStringAsync($"http://127.0.0.1:{port}/Servers.json").GetAwaiter().GetResult().Length > 0;
        }
        catch (Exception failure) when (failure is HttpRequestException or OperationCanceledException)
        {
            return false;
        }
    }

    /// <summary>As the server itself writes them, in portions that it still bears.</summary>
    private static void FillWithRuns(string folder)
    {
        const int AtOnce = 16_384;
        Database.Global = new Database();
        Database.Global.RebuildDatabase();
        string kept = Path.Combine(folder, "online");
        Directory.CreateDirectory(kept);
        for (int from = 0; from < StoredRuns; from += AtOnce)
        {
            string portion = Path.Combine(folder, $"{from}");
            Files.Open(portion);
            var store = new GameStore();
            var game = OnlineGame.Begin(default, "The keep", "", "");
            game.Run.HighestRoomNumberReached = 1;
            game.Run.KeepOnlySummary();
            for (int i = from; i < Math.Min(StoredRuns, from + AtOnce); i++)
            {
                (game.Run.netID, game.Run.onlineGameID) = (new NetID(NetIDType.Master, (ushort)(i + 1)), $"{i:00000}");
                store.Save(game);
            }

            store.Write();
            foreach (string file in Directory.GetFiles(Path.Combine(portion, "online")))
                System.IO.File.Move(file, Path.Combine(kept, Path.GetFileName(file)));
            Directory.Delete(portion, recursive: true);
        }
    }

    private static void Play(Process server, int port)
    {
        byte walk = Network.message_setCreatureMovementState.HeaderByte;
        long said = 0;
        List<double> waits = [];
        bool hasHeard = true;
        using var captain = new ScriptedFriend(default, friends, port) { OnHeard = Hear };
        Wait(() => captain.IsIn, captain);
        using var friend = new ScriptedFriend(captain.Run, friends, port);
        Wait(() => friend.IsIn, captain, friend);

        long peak = 0;
        double quiet = WorstWait(seconds: 10.0, () => false);
        Measure.Print("siege, longest wait of friends before it", quiet, "ms");
        if (quiet > LongestWait / 2)
            Console.WriteLine("siege: this machine has other work. What friends wait for during the siege says little about the server.");
        Measure.Print("siege, memory before it", peak / 1e6, "MB");
        using var attack = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [Enemies, $"{port}"]))!;
        double worst = WorstWait(seconds: 90.0, () => attack.HasExited);
        Measure.Print("siege, longest wait of friends", worst, "ms");
        Measure.Print("siege, most memory", peak / 1e6, "MB");

        long asked = Watch.GetTimestamp();
        using var next = new ScriptedFriend(default, friends, port);
        Wait(() => next.IsIn, captain, friend, next);
        Measure.Print("siege, the next run of friends begins within", Watch.GetElapsedTime(asked).TotalMilliseconds, "ms");
        if (worst > LongestWait || peak > MostMemory * 1_000_000L || !captain.IsConnected || !friend.IsConnected || !attack.HasExited)
        {
            Console.WriteLine("siege: the server does not hold.");
            Environment.ExitCode = 1;
        }

        void Hear(byte message)
        {
            if (message != walk || hasHeard)
                return;
            hasHeard = true;
            waits.Add(Watch.GetElapsedTime(said).TotalMilliseconds);
        }

        double WorstWait(double seconds, Func<bool> isOver)
        {
            waits.Clear();
            for (long start = Watch.GetTimestamp(); Watch.GetElapsedTime(start).TotalSeconds < seconds && !isOver();)
            {
                if (hasHeard)
                {
                    (hasHeard, said) = (false, Watch.GetTimestamp());
                    friend.Act(0);
                }

                captain.Update();
                friend.Update();
                server.Refresh();
                peak = Math.Max(peak, server.WorkingSet64);
                Thread.Sleep(1);
            }

            if (!hasHeard)
                waits.Add(Watch.GetElapsedTime(said).TotalMilliseconds); // perhaps nobody has heard a word
            return waits.Count == 0 ? 0.0 : waits.Max();
        }
    }

    private static void Wait(Func<bool> holds, params ScriptedFriend[] players)
    {
        for (long start = Watch.GetTimestamp(); !holds();)
        {
            if (Watch.GetElapsedTime(start).TotalSeconds > 10.0)
            {
                Console.WriteLine("siege: friends cannot get in.");
                Environment.ExitCode = 1;
                return;
            }

            foreach (var player in players)
                player.Update();
            Thread.Sleep(1);
        }
    }

    #region The other side

    /// <summary>In a process of its own, or its work would be taken for the server's.</summary>
    public static void Attack(int port)
    {
        var door = new IPEndPoint(IPAddress.Loopback, port);
        var silent = new Socket[SilentConnections];
        for (int i = 0; i < silent.Length; i++)
        {
            silent[i] = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { Blocking = false };
            try
            {
                silent[i].Connect(door);
            }
            catch (SocketException) // it is on its way
            {
            }

            if (i % 100 == 0)
                Thread.Sleep(10);
        }

        var hosts = new ScriptedFriend[RunsBegun];
        for (int i = 0; i < hosts.Length; i++)
            hosts[i] = new ScriptedFriend(default, enemies, port);
        for (int round = 0; round < 1000; round++)
        {
            foreach (var host in hosts)
                host.Update();
            Thread.Sleep(5);
        }

        Measure.Print("siege, runs that one address could begin", hosts.Count(static host => host.IsIn), $"of {hosts.Length}");
        foreach (int megabytes in new[] { 60, 9 })
        {
            byte[] form = Encoding.ASCII.GetBytes(
                "json={\"feedback_type\":1,\"feedback_words\":\"mice\",\"outputLog_currentSession\":\"" + new string('x', megabytes * 1_000_000) + "\"}");
            var answers = new string[FormsAtOnce];
            System.Threading.Tasks.Parallel.For(0, FormsAtOnce, new() { MaxDegreeOfParallelism = FormsAtOnce }, i => answers[i] = Send(door, form));
            Console.WriteLine($"siege, {FormsAtOnce} forms of {megabytes} MB: {string.Join(", ", answers.GroupBy(static answer => answer).Select(static same => $"{same.Count()} × {same.Key}"))}");
        }

        Array.ForEach(hosts, static host => host.Dispose());
        Array.ForEach(silent, static socket => socket.Dispose());
    }

    /// <summary>Goes on sending whatever the server thinks of it.</summary>
    private static string Send(IPEndPoint door, byte[] form)
    {
        using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { ReceiveTimeout = 20_000, SendTimeout = 20_000 };
        byte[] answer = new byte[100];
        try
        {
            socket.Connect(door);
            socket.Send(Encoding.ASCII.GetBytes($"POST /SubmitGameClientFeedback.request HTTP/1.1\r\nHost: keep\r\nContent-Type: application/x-www-form-urlencoded\r\nContent-Length: {form.Length}\r\n\r\n"));
            for (int at = 0; at < form.Length;)
                at += socket.Send(form.AsSpan(at, Math.Min(65536, form.Length - at)));
            int length = socket.Receive(answer);
            return length == 0 ? "closed" : Encoding.ASCII.GetString(answer, 9, 3);
        }
        catch (SocketException)
        {
            return "closed";
        }
    }

    #endregion
}
