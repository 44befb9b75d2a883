using System.Net;
using System.Net.Sockets;
using LiteNetLib;

namespace Cindervale.Engine;

/// <summary>Hears what happens at a <see cref="NetworkPort"/>, always within <see cref="NetworkPort.Poll"/>.</summary>
public interface INetworkPortListener
{
    void OnConnected(NetworkLink link);

    /// <param name="link">It is gone already.</param>
    /// <param name="cause">As this side sees it.</param>
    /// <param name="lastWords">What the other side gave along; mostly nothing.</param>
    void OnDisconnected(NetworkLink link, NetworkEnd cause, ReadOnlySpan<byte> lastWords);

    /// <param name="link">Where it came from.</param>
    /// <param name="packet">Whole, and in the order in which they were sent. Only good during the call.</param>
    void OnReceived(NetworkLink link, ReadOnlyMemory<byte> packet);

    /// <summary>The way there and back was measured anew.</summary>
    void OnPing(NetworkLink link) { }
}

/// <summary>Why a connection ended.</summary>
public enum NetworkEnd
{
    ConnectionFailed,
    Timeout,
    HostUnreachable,
    NetworkUnreachable,
    RemoteConnectionClose,
    DisconnectPeerCalled,
    ConnectionRejected,
    InvalidProtocol,
    UnknownHost,
    Reconnect,
    PeerToPeerConnection,
    PeerNotFound,
}

/// <summary>A connection to another machine. What is sent arrives, once and in order, or the connection ends.</summary>
public sealed class NetworkLink
{
    private readonly LiteNetPeer peer;

    internal NetworkLink(LiteNetPeer peer) => this.peer = peer;

    public IPEndPoint Address => peer;

    /// <summary>Milliseconds there and back.</summary>
    public int Ping => peer.RoundTripTime;

    /// <summary>For its owner.</summary>
    public object? Tag { get; set; }

    public void Send(ReadOnlySpan<byte> packet) => peer.Send(packet, DeliveryMethod.ReliableOrdered);

    /// <summary>What was sent before may be lost.</summary>
    public void Disconnect(params ReadOnlySpan<byte> lastWords) => peer.NetManager.DisconnectPeer(peer, lastWords);
}

/// <summary>One UDP port: others may knock, or it knocks itself. Everything happens in <see cref="Poll"/>, on the thread that calls it.</summary>
public sealed class NetworkPort : ILiteNetEventListener, IDisposable
{
    private readonly INetworkPortListener listener;
    private readonly string key;
    private readonly byte[] wordsForStrangers;
    private readonly int mostLinks;
    private readonly LiteNetManager manager;

    private NetworkPort(INetworkPortListener listener, string key, int mostLinks, int longestPacket, byte[]? wordsForStrangers = null)
    {
        (this.listener, this.key, this.mostLinks, this.wordsForStrangers) = (listener, key, mostLinks, wordsForStrangers ?? []);
        manager = new LiteNetManager(this)
        {
            AutoRecycle = true,
            UpdateTime = 15,
            PingInterval = 2000,
            DisconnectTimeout = 4000,
            MaxFragmentsCount = (ushort)Math.Clamp(longestPacket / 500, 1, ushort.MaxValue), // no piece on the way is smaller
        };
    }

    /// <summary>Lets others in who know the key. Null if the port is taken.</summary>
    /// <param name="listener">Hears of everything.</param>
    /// <param name="port">0 for any that is free.</param>
    /// <param name="key">Whoever says another one is sent away.</param>
    /// <param name="mostLinks">Further ones are sent away, too.</param>
    /// <param name="longestPacket">About how many bytes others may send at once.</param>
    /// <param name="wordsForStrangers">What those hear who say another key.</param>
    public static NetworkPort? Open(INetworkPortListener listener, int port, string key, int mostLinks, int longestPacket, byte[] wordsForStrangers)
    {
        var opened = new NetworkPort(listener, key, mostLinks, longestPacket, wordsForStrangers);
        opened.manager.PingInterval = 500; // so that a lost one more or less ends nothing
        return opened.Start(port) ? opened : null;
    }

    /// <summary>Knocks at another machine; the listener hears what comes of it. Null if this machine has no network.</summary>
    public static NetworkPort? Connect(INetworkPortListener listener, IPEndPoint to, string key)
    {
        var opened = new NetworkPort(listener, key, mostLinks: 0, longestPacket: int.MaxValue);
        if (!opened.Start(port: 0))
            return null;
        opened.manager.Connect(to, key);
        return opened;
    }

    public int Number => manager.LocalPort;

    /// <summary>For tests: no threads, and nothing is lost. What was sent before the other port polls is there when it does, however fast the frames follow.</summary>
    internal static bool KeepsStep { get; set; }

    private bool Start(int port) => KeepsStep ? manager.StartInManualMode(port) : manager.Start(port);

    public void Poll()
    {
        manager.PollEvents();
        if (KeepsStep)
            manager.ManualUpdate(Clock.UnscaledDelta * 1000f);
    }

    /// <summary>Ends all connections without a word; the listener hears nothing any more.</summary>
    public void Dispose() => manager.Stop();

    void ILiteNetEventListener.OnConnectionRequest(LiteConnectionRequest request)
    {
        if (manager.ConnectedPeersCount >= mostLinks)
            request.Reject();
        else if (request.Data.TryGetString(out string said) && said == key)
            request.Accept();
        else
            request.Reject(wordsForStrangers);
    }

    void ILiteNetEventListener.OnPeerConnected(LiteNetPeer peer)
    {
        var link = new NetworkLink(peer);
        peer.Tag = link;
        listener.OnConnected(link);
    }

    void ILiteNetEventListener.OnPeerDisconnected(LiteNetPeer peer, DisconnectInfo info) =>
        listener.OnDisconnected(peer.Tag as NetworkLink ?? new NetworkLink(peer), (NetworkEnd)info.Reason, info.AdditionalData is { } words ? words.GetRemainingBytesSpan() : default);

    void ILiteNetEventListener.OnNetworkReceive(LiteNetPeer peer, NetPacketReader reader, DeliveryMethod deliveryMethod)
    {
        if (peer.Tag is NetworkLink link)
            listener.OnReceived(link, reader.AvailableBytes == 0 ? default : reader.RawData.AsMemory(reader.Position, reader.AvailableBytes));
    }

    void ILiteNetEventListener.OnNetworkLatencyUpdate(LiteNetPeer peer, int latency)
    {
        if (peer.Tag is NetworkLink link)
            listener.OnPing(link);
    }

    void ILiteNetEventListener.OnNetworkError(IPEndPoint endPoint, SocketError socketError) => Log.Warn($"NetworkPort: {socketError} ({endPoint})");
    void ILiteNetEventListener.OnNetworkReceiveUnconnected(IPEndPoint remoteEndPoint, NetPacketReader reader, UnconnectedMessageType messageType) { }
}
