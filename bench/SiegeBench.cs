using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Net.Sockets;
using System.Text;
using System.Threading.Tasks;
using Cindervale.Engine;
using Cindervale.Server;
using CancellationToken = System.Threading.CancellationToken;
using Thread = System.Threading.Thread;
using Watch = System.Diagnostics.Stopwatch;

namespace Cindervale.Bench;

/// <summary>
/// Two friends play on a server that has kept as many runs as there are numbers, while one other household does its worst: silent connections, runs that nobody
/// plays, questions without end for kept runs, and forms that are longer than they may be, or just as long. Ends with an error if the friends notice it, if a
/// newcomer waits for his list, or if the log fills the disk.
/// </summary>
/// <remarks>
/// An ordinary household has 256 networks of newer addresses. It uses them if this machine has them, too; as root:
/// <c>for i in $(seq 0 255); do ip address add $(printf fd58:8800:0:2%02x::1 $i) dev lo; done</c>
/// </remarks>
public static class SiegeBench
{
    public const string Enemies = "siege-enemies";

    private const int StoredRuns = 65_534, SilentConnections = 10_000, RunsBegun = 200, FormsAtOnce = 8;
    private const int Networks = 256, Questioners = 79;
    private const double SecondsOfQuestions = 10.0;
    private const int MostMemory = 400; // MB
    private const double LongestWait = 100.0; // milliseconds from one friend to the other
    private const double MostLogged = 1.0; // MB a minute

    private static readonly IPAddress friends = IPAddress.Parse("127.0.0.2"), newcomer = IPAddress.Parse("127.0.0.3"), enemies = IPAddress.Loopback;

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
        using var client = new HttpClient(new SocketsHttpHandler { ConnectCallback = ComeAsNewcomer }) { Timeout = TimeSpan.FromSeconds(2) };
        try
        {
            return client.GetStringAsync($"http://127.0.0.1:{port}/Servers.json").GetAwaiter().GetResult().Length > 0;
        }
        catch (Exception failure) when (failure is HttpRequestException or OperationCanceledException)
        {
            return false;
        }
    }

    private static async ValueTask<Stream> ComeAsNewcomer(SocketsHttpConnectionContext context, CancellationToken end)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        try
        {
            socket.Bind(new IPEndPoint(newcomer, 0));
            await socket.ConnectAsync(context.DnsEndPoint, end).ConfigureAwait(false);
            return new NetworkStream(socket, ownsSocket: true);
        }
        catch (SocketException)
        {
            socket.Dispose();
            throw;
        }
    }

    /// <summary>One is written as the server does it. The others are copies with numbers of their own, or the disk would take minutes.</summary>
    private static void FillWithRuns(string folder)
    {
        Database.Global = new Database();
        Database.Global.RebuildDatabase();
        string own = Path.Combine(folder, "own"); // the other one belongs to the server
        Files.Open(own);
        var store = new GameStore();
        var game = OnlineGame.Begin(new NetID(NetIDType.Master, 1), "The keep", "", "FIRST");
        game.Run.HighestRoomNumberReached = 1;
        game.Run.KeepOnlySummary();
        store.Save(game);
        store.Write();
        byte[] run = System.IO.File.ReadAllBytes(Directory.GetFiles(Path.Combine(own, "online")).Single());
        string kept = Directory.CreateDirectory(Path.Combine(folder, "online")).FullName;
        for (int number = 1; number <= StoredRuns; number++)
        {
            BinaryPrimitives.WriteUInt16LittleEndian(run, (ushort)number);
            System.IO.File.WriteAllBytes(Path.Combine(kept, $"{number:00000}.cv2"), run);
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
        long logged = 0, began = Watch.GetTimestamp();
        server.OutputDataReceived += (_, line) => logged += line.Data?.Length + 1 ?? 0;
        server.ErrorDataReceived += (_, line) => logged += line.Data?.Length + 1 ?? 0;
        using var attack = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [Enemies, $"{port}"]))!;
        int asked = 0, answered = 0;
        using var looksForGames = new System.Threading.Timer(_ => (asked, answered) = (asked + 1, answered + (Answers(port) ? 1 : 0)), null, 3000, 3000);
        double worst = WorstWait(seconds: 120.0, () => attack.HasExited);
        looksForGames.Change(-1, -1);
        double loggedPerMinute = logged / 1e6 / Watch.GetElapsedTime(began).TotalMinutes;
        Measure.Print("siege, longest wait of friends", worst, "ms");
        Measure.Print("siege, a newcomer gets the list", answered, $"of {asked} times");
        Measure.Print("siege, log", loggedPerMinute, "MB a minute");
        Measure.Print("siege, most memory", peak / 1e6, "MB");

        long knocked = Watch.GetTimestamp();
        using var next = new ScriptedFriend(default, friends, port);
        Wait(() => next.IsIn, captain, friend, next);
        Measure.Print("siege, the next run of friends begins within", Watch.GetElapsedTime(knocked).TotalMilliseconds, "ms");
        if (worst > LongestWait || loggedPerMinute > MostLogged || answered < asked || peak > MostMemory * 1_000_000L
            || !captain.IsConnected || !friend.IsConnected || !attack.HasExited)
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
        var household = Household();
        var silent = new Socket[SilentConnections];
        for (int i = 0; i < silent.Length; i++)
        {
            var from = household[i % household.Length];
            silent[i] = new Socket(from.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { Blocking = false };
            silent[i].Bind(new IPEndPoint(from, 0));
            try
            {
                silent[i].Connect(from == enemies ? door : new IPEndPoint(IPAddress.IPv6Loopback, port));
            }
            catch (SocketException) // it is on its way
            {
            }

            if (i % 100 == 0)
                Thread.Sleep(10);
        }

        AskForRuns(household, port);
        var hosts = new ScriptedFriend[RunsBegun];
        for (int i = 0; i < hosts.Length; i++)
            hosts[i] = new ScriptedFriend(default, household[i % household.Length], port);
        for (int round = 0; round < 1000; round++)
        {
            foreach (var host in hosts)
                host.Update();
            Thread.Sleep(5);
        }

        Measure.Print("siege, runs that one household could begin", hosts.Count(static host => host.IsIn), $"of {hosts.Length}");
        foreach (int megabytes in new[] { 60, 9 })
        {
            byte[] form = Encoding.ASCII.GetBytes(
                "json={\"feedback_type\":1,\"feedback_words\":\"mice\",\"outputLog_currentSession\":\"" + new string('x', megabytes * 1_000_000) + "\"}");
            var answers = new string[FormsAtOnce];
            System.Threading.Tasks.Parallel.For(0, FormsAtOnce, new() { MaxDegreeOfParallelism = FormsAtOnce }, i => answers[i] = Send(door, form));
            var same = answers.GroupBy(static answer => answer).Select(static same => $"{same.Count()} × {same.Key}");
            Console.WriteLine($"siege, {FormsAtOnce} forms of {megabytes} MB: {string.Join(", ", same)}");
        }

        Array.ForEach(hosts, static host => host.Dispose());
        Array.ForEach(silent, static socket => socket.Dispose());
    }

    /// <summary>One address from each network that this machine has.</summary>
    private static IPAddress[] Household()
    {
        IPAddress[] newer = [.. Enumerable.Range(0, Networks).Select(static i => IPAddress.Parse($"fd58:8800:0:2{i:x2}::1"))];
        using var probe = new Socket(AddressFamily.InterNetworkV6, SocketType.Stream, ProtocolType.Tcp);
        try
        {
            probe.Bind(new IPEndPoint(newer[^1], 0));
            return newer;
        }
        catch (SocketException)
        {
            Console.WriteLine("siege: this machine has no newer addresses; everybody comes from a single one.");
            return [enemies];
        }
    }

    /// <summary>As fast as it goes; whoever is sent away comes again.</summary>
    private static void AskForRuns(IPAddress[] household, int port)
    {
        var questioners = new ScriptedFriend?[Questioners];
        int questions = 0, answers = 0, next = 0;
        for (long start = Watch.GetTimestamp(); Watch.GetElapsedTime(start).TotalSeconds < SecondsOfQuestions;)
        {
            foreach (ref var questioner in questioners.AsSpan())
            {
                if (questioner is null or { IsSentAway: true })
                {
                    questioner?.Dispose();
                    questioner = new ScriptedFriend(default, household[next++ % household.Length], port) { AsksForRuns = true, OnHeard = _ => answers++ };
                }

                questioner.Update();
                if (!questioner.IsConnected)
                    continue;
                questions++;
                questioner.SayHello();
            }

            Thread.Sleep(2);
        }

        Array.ForEach(questioners, static questioner => questioner?.Dispose());
        Measure.Print("siege, questions for kept runs", questions / SecondsOfQuestions, $"a second, {answers} answers in all");
    }

    /// <summary>Goes on sending whatever the server thinks of it.</summary>
    private static string Send(IPEndPoint door, byte[] form)
    {
        using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { ReceiveTimeout = 20_000, SendTimeout = 20_000 };
        byte[] answer = new byte[100];
        try
        {
            socket.Connect(door);
            socket.Send(Encoding.ASCII.GetBytes("POST /SubmitGameClientFeedback.request HTTP/1.1\r\nHost: keep\r\n" +
                $"Content-Type: application/x-www-form-urlencoded\r\nContent-Length: {form.Length}\r\n\r\n"));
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
