using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace Cindervale.Engine;

/// <summary>
/// Carries the packets of a <see cref="NetworkPort"/> through TCP, for networks that close everything else. The port never knows: it talks to a door on its own
/// machine. Each packet travels behind its length in two bytes.
/// </summary>
public sealed class UdpNetWrapper
{
    private const int LongestPacket = 1498;
    private const int LongestFrame = 3000;
    private const int BuffSize = 1 << 20;
    private const int PatienceWithSilence = 10_000; // milliseconds

    private readonly CancellationTokenSource end = new();
    private readonly List<Socket> sockets = [];
    private readonly ConcurrentDictionary<int, IPAddress> callers = new(); // by the port on this machine where they come out

    private UdpNetWrapper() { }

    /// <summary>The door on this machine.</summary>
    public IPEndPoint LocalEnd { get; private set; } = new(IPAddress.Loopback, 0);

    /// <summary>The player's end. Null if this machine has no door for it.</summary>
    /// <param name="localPort">0 for any. Another game on this machine may have it: then any other will do.</param>
    /// <param name="server">Its TCP door; knocked at as soon as there is something to say.</param>
    public static UdpNetWrapper? ToServer(int localPort, IPEndPoint server)
    {
        var wrapper = new UdpNetWrapper();
        try
        {
            var udp = wrapper.NewUdpSocket(new IPEndPoint(IPAddress.Loopback, localPort));
            wrapper.LocalEnd = (IPEndPoint)udp.LocalEndPoint!;
            _ = wrapper.Carry(wrapper.Keep(new Socket(server.AddressFamily, SocketType.Stream, ProtocolType.Tcp)), udp, target: null, server);
            return wrapper;
        }
        catch (SocketException failure)
        {
            Log.Warn($"UdpNetWrapper: {failure.Message} (local port {localPort}, server {server})");
            wrapper.Close();
            return localPort == 0 ? null : ToServer(0, server);
        }
    }

    /// <summary>The server's end: whoever is handed to <see cref="Carry(Socket, Func{bool})"/> comes out at this UDP port.</summary>
    public static UdpNetWrapper ToGames(int udpPort) => new() { LocalEnd = new IPEndPoint(IPAddress.Loopback, udpPort) };

    /// <summary>Until he leaves, or the port no longer speaks to him.</summary>
    /// <param name="caller">Who speaks over TCP.</param>
    /// <param name="mayCarry">Asked for each of his packets. Until the answer is yes, he waits: thousands of them fit into one breath.</param>
    public async Task Carry(Socket caller, Func<bool> mayCarry)
    {
        var udp = NewUdpSocket(new IPEndPoint(IPAddress.Loopback, 0));
        int door = ((IPEndPoint)udp.LocalEndPoint!).Port;
        callers[door] = ((IPEndPoint)caller.RemoteEndPoint!).Address;
        await Carry(Keep(caller), udp, LocalEnd, server: null, mayCarry).ConfigureAwait(false);
        callers.TryRemove(door, out _);
    }

    /// <summary>Who it really is that speaks from this machine; null for somebody who did not come through here.</summary>
    public IPAddress? Behind(IPEndPoint local) => IPAddress.IsLoopback(local.Address) && callers.TryGetValue(local.Port, out var caller) ? caller : null;

    /// <summary>Ends everything that goes through it.</summary>
    public void Close()
    {
        end.Cancel();
        lock (sockets)
        {
            foreach (var socket in sockets)
                socket.Dispose();
            sockets.Clear();
        }
    }

    private Socket Keep(Socket socket)
    {
        lock (sockets)
            sockets.Add(socket);
        return socket;
    }

    private void Drop(params ReadOnlySpan<Socket> gone)
    {
        lock (sockets)
        {
            foreach (var socket in gone)
            {
                socket.Dispose();
                sockets.Remove(socket);
            }
        }
    }

    private Socket NewUdpSocket(IPEndPoint at)
    {
        var udp = Keep(new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { ReceiveBufferSize = BuffSize, SendBufferSize = BuffSize });
        udp.Bind(at);
        return udp;
    }

    /// <summary>Both directions of one connection; when one ends, so does the other.</summary>
    private async Task Carry(Socket tcp, Socket udp, IPEndPoint? target, IPEndPoint? server, Func<bool>? mayCarry = null)
    {
        using var over = CancellationTokenSource.CreateLinkedTokenSource(end.Token);
        try
        {
            tcp.NoDelay = true; // a packet that waits for others is late
            var pair = new Pair { Target = target };
            if (server != null)
            {
                // The first packet opens the way, and tells where on this machine the answers belong.
                var first = await pair.ReceiveUdp(udp, end.Token).ConfigureAwait(false);
                await tcp.ConnectAsync(server, end.Token).ConfigureAwait(false);
                await Pair.SendTcp(tcp, first, end.Token).ConfigureAwait(false);
            }

            await await Task.WhenAny(pair.ToTcp(udp, tcp, over), pair.ToUdp(tcp, udp, mayCarry, over.Token)).ConfigureAwait(false);
        }
        catch (Exception failure) when (failure is SocketException or OperationCanceledException or ObjectDisposedException)
        {
            if (!end.IsCancellationRequested && server != null) // a door has callers without end, and a line for each would fill the disk
                Log.Info($"UdpNetWrapper: {failure.Message}");
        }
        finally
        {
            Drop(tcp, udp);
        }
    }

    private sealed class Pair
    {
        private static readonly IPEndPoint anybody = new(IPAddress.Any, 0);

        private readonly byte[] outgoing = new byte[2 + LongestPacket];
        private readonly byte[] incoming = new byte[LongestFrame];

        /// <summary>Where packets belong on this machine: whoever knocked first, or the server's port. Nobody else is listened to.</summary>
        public EndPoint? Target { get; set; }

        public async ValueTask<ReadOnlyMemory<byte>> ReceiveUdp(Socket udp, CancellationToken cancel)
        {
            SocketReceiveFromResult received;
            do
            {
                received = await udp.ReceiveFromAsync(outgoing.AsMemory(2), SocketFlags.None, anybody, cancel).ConfigureAwait(false);
                if (Target == null && NetworkPort.IsKnock(outgoing.AsSpan(2, received.ReceivedBytes)))
                    Target = received.RemoteEndPoint;
            }
            while (!received.RemoteEndPoint.Equals(Target));

            BinaryPrimitives.WriteUInt16LittleEndian(outgoing, (ushort)received.ReceivedBytes);
            return outgoing.AsMemory(0, 2 + received.ReceivedBytes);
        }

        public static async ValueTask SendTcp(Socket tcp, ReadOnlyMemory<byte> frame, CancellationToken cancel)
        {
            while (!frame.IsEmpty)
                frame = frame[await tcp.SendAsync(frame, SocketFlags.None, cancel).ConfigureAwait(false)..];
        }

        /// <summary>A connection that lives is never silent on this machine; what is left of others ends here.</summary>
        public async Task ToTcp(Socket udp, Socket tcp, CancellationTokenSource over)
        {
            while (true)
            {
                over.CancelAfter(PatienceWithSilence);
                await SendTcp(tcp, await ReceiveUdp(udp, over.Token).ConfigureAwait(false), over.Token).ConfigureAwait(false);
            }
        }

        public async Task ToUdp(Socket tcp, Socket udp, Func<bool>? mayCarry, CancellationToken cancel)
        {
            const int Pause = 50; // milliseconds
            int waiting = 0;
            while (await tcp.ReceiveAsync(incoming.AsMemory(waiting), SocketFlags.None, cancel).ConfigureAwait(false) is > 0 and var count)
            {
                waiting += count;
                int at = 0;
                while (waiting - at >= 2)
                {
                    int length = BinaryPrimitives.ReadUInt16LittleEndian(incoming.AsSpan(at));
                    if (length > LongestFrame - 2)
                        throw new SocketException((int)SocketError.MessageSize); // no packet is that long
                    if (waiting - at < length + 2)
                        break;
                    while (mayCarry?.Invoke() == false)
                        await Task.Delay(Pause, cancel).ConfigureAwait(false);
                    await udp.SendToAsync(incoming.AsMemory(at + 2, length), SocketFlags.None, Target!, cancel).ConfigureAwait(false);
                    at += length + 2;
                }

                incoming.AsSpan(at, waiting - at).CopyTo(incoming);
                waiting -= at;
            }
        }
    }
}
