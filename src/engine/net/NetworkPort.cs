using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using System.Text;
using LiteNetLib;
using LiteNetLib.Layers;
using LiteNetLib.Utils;

namespace Cindervale.Engine;

/// <summary>Hears what happens at a <see cref="NetworkPort"/>, always within <see cref="NetworkPort.Poll"/>.</summary>
public interface INetworkPortListener
{
    /// <summary>Somebody who knows the key wants to come in. False sends him away as if the port were full.</summary>
    bool LetsIn(IPEndPoint caller) => true;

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
    private readonly float usualDelay;

    internal NetworkLink(LiteNetPeer peer) => (this.peer, usualDelay) = (peer, peer.ResendFixedDelay);

    public IPEndPoint Address => peer;

    /// <summary>Milliseconds there and back.</summary>
    public int Ping => peer.RoundTripTime;

    /// <summary>How much of what was sent has not even left yet, in packets of a good thousand bytes.</summary>
    public int PacketsWaiting => peer.GetPacketsCountInReliableQueue(ordered: true);

    /// <summary>Bytes that have left for it, also whatever was sent again. Only a door counts them.</summary>
    public long BytesSent => peer.Statistics.BytesSent;

    /// <summary>
    /// What isn't confirmed is sent again some thirty times a second. Whoever answers, but confirms nothing, would have the whole line of a door for himself.
    /// </summary>
    public bool RepeatsRarely { set => peer.ResendFixedDelay = value ? 10_000f : usualDelay; } // milliseconds

    /// <summary>For its owner.</summary>
    public object? Tag { get; set; }

    /// <summary>Whoever knocked says no more than <see cref="NetworkPort.LongestWord"/> at once; the answer may be as long as it likes.</summary>
    public void Send(ReadOnlySpan<byte> packet)
    {
        if (HasKnocked && packet.Length > NetworkPort.LongestWord)
            throw new ArgumentException($"{packet.Length} bytes are more than the other side listens to.", nameof(packet));
        peer.Send(packet, DeliveryMethod.ReliableOrdered);
    }

    internal bool HasKnocked { get; init; }

    /// <summary>What was sent before may be lost.</summary>
    public void Disconnect(params ReadOnlySpan<byte> lastWords) => peer.NetManager.DisconnectPeer(peer, lastWords);
}

/// <summary>One UDP port: others may knock, or it knocks itself. Everything happens in <see cref="Poll"/>, on the thread that calls it.</summary>
public sealed class NetworkPort : ILiteNetEventListener, IDisposable
{
    /// <summary>Bytes that whoever knocks may say at once. They travel in one piece.</summary>
    public const int LongestWord = 1020;

    private readonly INetworkPortListener listener;
    private readonly byte[] key, wordsForStrangers, wordsWhenFull;
    private readonly int mostLinks;
    private readonly bool isDoor;
    private readonly Doorkeeper doorkeeper = new();
    private readonly LiteNetManager manager;
    private int timesSentAway, errors;

    private NetworkPort(INetworkPortListener listener, string key, int mostLinks = 0, byte[]? wordsForStrangers = null, byte[]? wordsWhenFull = null)
    {
        (this.listener, this.key, this.mostLinks, this.wordsForStrangers, this.wordsWhenFull) =
            (listener, NetDataWriter.FromString(key).CopyData(), mostLinks, wordsForStrangers ?? [], wordsWhenFull ?? []);
        isDoor = mostLinks > 0;
        manager = new LiteNetManager(this, isDoor ? doorkeeper : null)
        {
            AutoRecycle = true,
            UpdateTime = isDoor ? 25 : 15, // a door sends after each poll, and this late only if its owner is busy
            // One side is enough; pings are not repeated, and after a stall several must have their chance before the time is up.
            PingInterval = isDoor ? 250 : 2000,
            DisconnectTimeout = 4000,
            EnableStatistics = isDoor,
        };
    }

    /// <summary>Lets others in who know the key. Null if the port is taken.</summary>
    /// <param name="listener">Hears of everything.</param>
    /// <param name="port">0 for any that is free.</param>
    /// <param name="key">Whoever says another one is sent away.</param>
    /// <param name="mostLinks">Further ones are sent away, too.</param>
    /// <param name="wordsForStrangers">What those hear who say another key.</param>
    /// <param name="wordsWhenFull">What those hear for whom there is no room.</param>
    public static NetworkPort? Open(INetworkPortListener listener, int port, string key, int mostLinks, byte[] wordsForStrangers, byte[] wordsWhenFull)
    {
        var opened = new NetworkPort(listener, key, mostLinks, wordsForStrangers, wordsWhenFull);
        return opened.Start(port) ? opened : null;
    }

    /// <summary>Knocks at another machine; the listener hears what comes of it. Null if this machine has no network.</summary>
    public static NetworkPort? Connect(INetworkPortListener listener, IPEndPoint to, string key)
    {
        var opened = new NetworkPort(listener, key);
        if (!opened.Start(port: 0))
            return null;
        opened.manager.Connect(to, opened.key);
        return opened;
    }

    public int Number => manager.LocalPort;

    /// <summary>
    /// For tests: no threads, and time passes only in frames, however fast or slowly they follow. What was sent before the other port polls is there when it
    /// does, and what was lost is sent again in the next frame.
    /// </summary>
    internal static bool KeepsStep { get; set; }

    /// <summary>Milliseconds until something is sent again. The library counts them by the real clock, also where it is told how time passes.</summary>
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_resendDelay")]
    private static extern ref float PatienceWithAnswer(LiteNetPeer peer);

    static NetworkPort() => NetDebug.Logger = new Complaints();

    private bool Start(int port) => KeepsStep ? manager.StartInManualMode(port) : manager.Start(port);

    public void Poll()
    {
        manager.PollEvents();
        doorkeeper.ListensAgain();
        if (KeepsStep)
            manager.ManualUpdate(Clock.UnscaledDelta * 1000f);
        else if (isDoor)
            manager.TriggerUpdate(); // answers leave at once, in one packet with the receipts
    }

    /// <summary>Whether somebody begins with it. What comes from anybody else may be meant for whoever had the same port before.</summary>
    internal static bool IsKnock(ReadOnlySpan<byte> packet) => packet is [var first, ..] && (first & Kind) == Knock;

    private const byte Kind = 0x1F, IsPiece = 0x80; // of the first byte of a packet
    private const byte Knock = 6;
    private const byte Several = 13; // packets in one, each behind its length

    /// <summary>Ends all connections without a word; the listener hears nothing any more.</summary>
    public void Dispose() => manager.Stop();

    void ILiteNetEventListener.OnConnectionRequest(LiteConnectionRequest request)
    {
        // Whoever is sent away is told so once, and forgotten: a crowd outside must cost nothing, and whoever has not heard it knocks again.
        var said = request.Data.GetRemainingBytesSpan();
        byte[] proof = ProofFor(request.RemoteEndPoint);
        if (!said.StartsWith(key)) // as bytes: what strangers say need not be text
            request.RejectForce(wordsForStrangers);
        else if (!said[key.Length..].SequenceEqual(proof))
            request.RejectForce(proof);
        else if (manager.ConnectedPeersCount >= mostLinks || !listener.LetsIn(request.RemoteEndPoint))
            request.RejectForce(wordsWhenFull);
        else
            request.Accept();
    }

    private const byte KnockAgain = 255; // begins a proof, and no last words
    private static readonly byte[] secret = RandomNumberGenerator.GetBytes(32);

    /// <summary>
    /// Anybody can knock under somebody else's address, and would have a whole run sent there. So whoever knocks is first told what only that address hears, and
    /// knocks again with it. It follows from the address and the minute: until then nothing is kept of him, and he is told less than he said.
    /// </summary>
    private byte[] ProofFor(IPEndPoint caller) =>
        [KnockAgain, .. HMACSHA256.HashData(secret, Encoding.ASCII.GetBytes($"{caller} {(long)Clock.Uptime / 60}")).AsSpan(0, 8)];

    /// <summary>False if he was sent away for good.</summary>
    internal static bool KnocksAgain(LiteNetPeer door, DisconnectInfo answer, byte[] key)
    {
        if (answer is not { Reason: DisconnectReason.ConnectionRejected, AdditionalData: { AvailableBytes: > 0 } words } || words.PeekByte() != KnockAgain)
            return false;
        door.NetManager.Connect(door, (ReadOnlySpan<byte>)[.. key, .. words.GetRemainingBytesSpan()]);
        return true;
    }

    void ILiteNetEventListener.OnPeerConnected(LiteNetPeer peer)
    {
        if (KeepsStep)
            PatienceWithAnswer(peer) = peer.ResendFixedDelay = peer.ResendRttMultiplier = 0f;
        var link = new NetworkLink(peer) { HasKnocked = !isDoor };
        peer.Tag = link;
        listener.OnConnected(link);
    }

    void ILiteNetEventListener.OnPeerDisconnected(LiteNetPeer peer, DisconnectInfo info)
    {
        // More than once if the minute ends meanwhile; but a door that lies must not keep him there for ever.
        if (timesSentAway++ < 3 && KnocksAgain(peer, info, key))
            return;
        listener.OnDisconnected(peer.Tag as NetworkLink ?? new NetworkLink(peer), (NetworkEnd)info.Reason,
            info.AdditionalData is { } words ? words.GetRemainingBytesSpan() : default);
    }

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

    void ILiteNetEventListener.OnNetworkError(IPEndPoint endPoint, SocketError socketError)
    {
        const int Most = 10; // there is one for each packet that finds no way, and a game that warns without end is closed
        if (errors++ < Most)
            Log.Warn($"NetworkPort: {socketError} ({endPoint})");
    }

    void ILiteNetEventListener.OnNetworkReceiveUnconnected(IPEndPoint remoteEndPoint, NetPacketReader reader, UnconnectedMessageType messageType) { }

    /// <summary>The library has a line for each damaged packet, and anybody can send a hundred thousand a second.</summary>
    private sealed class Complaints : INetLogger
    {
        private const int Most = 100;
        private int told;

        public void WriteNet(NetLogLevel level, string str, params object[] args)
        {
            if (told < Most && Interlocked.Increment(ref told) <= Most)
                Log.Info($"NetworkPort: {str}");
        }
    }

    /// <summary>
    /// The pieces of a long packet wait in memory until all of them are there, and strangers could send nothing but beginnings. The library knows one limit for
    /// both directions, so those that come in at a door are dropped here. So are more knocks than can be answered at once: whoever means it knocks again.
    /// </summary>
    private sealed class Doorkeeper() : PacketLayerBase(0)
    {
        private const int MostKnocks = 1000;
        private int knocks;

        public void ListensAgain() => Volatile.Write(ref knocks, 0);

        public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length)
        {
            var packet = data.AsSpan(0, length);
            if (HasPieces(packet) || IsKnock(packet) && Interlocked.Increment(ref knocks) > MostKnocks)
                length = 0;
        }

        private static bool HasPieces(ReadOnlySpan<byte> packet)
        {
            if ((packet[0] & IsPiece) != 0)
                return true;
            if ((packet[0] & Kind) != Several)
                return false;
            for (packet = packet[1..]; packet.Length > 2;)
            {
                int length = BinaryPrimitives.ReadUInt16LittleEndian(packet);
                if ((packet[2] & IsPiece) != 0 || (packet[2] & Kind) == Several)
                    return true;
                if (length == 0 || length + 2 > packet.Length)
                    return false; // the rest is not read
                packet = packet[(length + 2)..];
            }

            return false;
        }

        public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length) { }
    }
}
