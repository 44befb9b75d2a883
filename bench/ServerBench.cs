using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using LiteNetLib;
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
        var players = new Player[Runs * PlayersPerRun];
        try
        {
            // The first of each run begins it; the others need to know its number.
            for (int place = 0; place < PlayersPerRun; place++)
            {
                for (int i = place; i < players.Length; i += PlayersPerRun)
                    players[i] = new Player(place == 0 ? default : players[i - place].Run, new IPAddress([127, 0, 1, (byte)(i / PlayersPerRun)]));
                for (long start = Watch.GetTimestamp(); !Array.TrueForAll(players, static player => player is null or { IsIn: true }) && Watch.GetElapsedTime(start).TotalSeconds < 30.0;)
                    Update(players);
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
    public static Process Start(string folder)
    {
        var server = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [OwnProgram, folder])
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

    private static void Update(Player[] players)
    {
        foreach (var player in players)
            player?.Update();
        Thread.Sleep(5);
    }

    private static void Play(Process server, Player[] players)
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
        Measure.Print("server, messages of one run, both ways", (Array.ConvertAll(players, static player => player.Bytes).Sum() - bytes) / seconds / Runs / 1000.0, "kB/s");
        Measure.Print("server, players still there", Array.FindAll(players, static player => player.IsConnected).Length, $"of {players.Length}");
    }

    /// <summary>What the started program does.</summary>
    public static void Serve(string folder) => Server.Program.Main(["-port", $"{Port}", "-webport", "none", "-games", $"{Runs}", "-folder", folder]);

    /// <summary>A connection without threads of its own: eight hundred of those would be measured, not the server.</summary>
    private sealed class Player : ILiteNetEventListener, IDisposable
    {
        private readonly LiteNetManager port;
        private readonly DataWriter writer = new();
        private readonly NetID runToJoin;
        private LiteNetPeer? server;
        private NetID hero;
        private long updatedAt = Watch.GetTimestamp();

        /// <param name="runToJoin">None for whoever begins one.</param>
        /// <param name="from">Nobody gets all places of a server from one address.</param>
        public Player(NetID runToJoin, IPAddress from)
        {
            this.runToJoin = runToJoin;
            port = new LiteNetManager(this) { AutoRecycle = true, PingInterval = 2000, DisconnectTimeout = 10000, IPv6Enabled = false };
            port.StartInManualMode(from, IPAddress.IPv6Any, 0);
            port.Connect(new IPEndPoint(IPAddress.Loopback, Port), Network.RelayServerConnectionKey);
        }

        public NetID Run { get; private set; }
        public long Bytes { get; private set; }
        public bool IsConnected => server != null;
        public bool IsIn => hero.HasValue;

        public void Update()
        {
            port.PollEvents();
            port.ManualUpdate((float)Watch.GetElapsedTime(updatedAt).TotalMilliseconds);
            updatedAt = Watch.GetTimestamp();
        }

        /// <summary>Walks to and fro, and looks around.</summary>
        public void Act(int round)
        {
            if (server == null)
                return;
            if (round % 2 == 0)
                Say(Network.message_setCreatureMovementState, new(hero, new System.Numerics.Vector2(round % 40, 1f), round % 40 < 20 ? Direction.East : Direction.West));
            else
                Say(Network.message_makeCreatureFaceDirection, new(hero, Direction.East));
        }

        private void Say<TSent, TReceived>(NetworkMessage<TSent, TReceived> message, in TSent what)
            where TSent : INetworkMessageStruct<TSent>
            where TReceived : INetworkMessageStruct<TReceived>
        {
            message.PrepWriter(writer, what);
            Bytes += writer.Written.Length;
            server!.Send(writer.Written, DeliveryMethod.ReliableOrdered);
        }

        public void OnPeerConnected(LiteNetPeer peer)
        {
            server = peer;
            Say(Network.message_handshakeWithRelayServer, new(Database.CurrentVersion.GetString_XXX(appendLetter: false), PlatformID.Itch_Desktop,
                runToJoin.HasValue ? NetworkClientIntentionID.ConnectingAsClient : NetworkClientIntentionID.ConnectingAsHost, runToJoin, "Mia", "The keep", 0, "", default, ""));
        }

        public void OnPeerDisconnected(LiteNetPeer peer, DisconnectInfo info) => server = null;

        public void OnNetworkReceive(LiteNetPeer peer, NetPacketReader reader, DeliveryMethod deliveryMethod)
        {
            Bytes += reader.AvailableBytes;
            if (reader.PeekByte() != Network.message_handshakeWithRelayServer.HeaderByte)
                return;
            var welcome = NetworkConfirmation_OkayToJoinGame.NewFromReader(new DataReader(reader.GetRemainingBytes().AsMemory(1)));
            (Run, hero) = (welcome.gameStruct.netID, welcome.gameStruct.netIDDatabase.GetPlayerStruct(welcome.newPlayerNetID)!.creatureNetID);
        }

        public void OnConnectionRequest(LiteConnectionRequest request) => request.Reject();
        public void OnNetworkError(IPEndPoint endPoint, SocketError socketError) { }
        public void OnNetworkReceiveUnconnected(IPEndPoint remoteEndPoint, NetPacketReader reader, UnconnectedMessageType messageType) { }
        public void OnNetworkLatencyUpdate(LiteNetPeer peer, int latency) { }

        public void Dispose() => port.Stop();
    }
}
