using System;
using System.Net;
using System.Net.Sockets;
using Cindervale.Engine;
using LiteNetLib;
using LiteNetLib.Utils;
using Watch = System.Diagnostics.Stopwatch;

namespace Cindervale.Bench;

/// <summary>A connection without threads of its own: eight hundred of those would be measured, not the server.</summary>
internal sealed class ScriptedFriend : ILiteNetEventListener, IDisposable
{
    private readonly LiteNetManager port;
    private readonly DataWriter writer = new();
    private readonly NetID runToJoin;
    private LiteNetPeer? server;
    private NetID hero;
    private long updatedAt = Watch.GetTimestamp();

    /// <param name="runToJoin">None for whoever begins one.</param>
    /// <param name="from">Nobody gets all places of a server from one address.</param>
    /// <param name="serverPort">On this machine.</param>
    public ScriptedFriend(NetID runToJoin, IPAddress from, int serverPort)
    {
        this.runToJoin = runToJoin;
        bool isNewer = from.AddressFamily == AddressFamily.InterNetworkV6;
        port = new LiteNetManager(this) { AutoRecycle = true, PingInterval = 2000, DisconnectTimeout = 10000, IPv6Enabled = isNewer };
        port.StartInManualMode(isNewer ? IPAddress.Any : from, isNewer ? from : IPAddress.IPv6Any, 0);
        // All newer addresses of a machine are near to each other: the answer comes from the one that it goes to.
        port.Connect(new IPEndPoint(isNewer ? from : IPAddress.Loopback, serverPort), Network.RelayServerConnectionKey);
    }

    public NetID Run { get; private set; }
    public long Bytes { get; private set; }
    public bool IsConnected => server != null;

    /// <summary>Nobody plays: it only wants to know which runs are kept.</summary>
    public bool AsksForRuns { get; init; }

    /// <summary>The server wants to hear nothing more of it.</summary>
    public bool IsSentAway { get; private set; }

    /// <summary>Told the first byte of each message.</summary>
    public Action<byte>? OnHeard { get; init; }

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
        {
            Say(Network.message_setCreatureMovementState,
                new(hero, new System.Numerics.Vector2(round % 40, 1f), round % 40 < 20 ? Direction.East : Direction.West));
        }
        else
        {
            Say(Network.message_makeCreatureFaceDirection, new(hero, Direction.East));
        }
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
        SayHello();
    }

    public void SayHello() => Say(Network.message_handshakeWithRelayServer, new(Database.CurrentVersion.GetString_XXX(appendLetter: false),
        PlatformID.Itch_Desktop, AsksForRuns ? NetworkClientIntentionID.GettingOnlineCoopSavedGames
            : runToJoin.HasValue ? NetworkClientIntentionID.ConnectingAsClient : NetworkClientIntentionID.ConnectingAsHost, runToJoin, "Mia",
        "The keep", 0, "", default, ""));

    public void OnPeerDisconnected(LiteNetPeer peer, DisconnectInfo info)
    {
        if (!NetworkPort.KnocksAgain(peer, info, NetDataWriter.FromString(Network.RelayServerConnectionKey).CopyData()))
            (server, IsSentAway) = (null, true);
    }

    public void OnNetworkReceive(LiteNetPeer peer, NetPacketReader reader, DeliveryMethod deliveryMethod)
    {
        Bytes += reader.AvailableBytes;
        OnHeard?.Invoke(reader.PeekByte());
        if (reader.PeekByte() != Network.message_handshakeWithRelayServer.HeaderByte || AsksForRuns)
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
