/*
 * Relays UDP packets between one player and a server on the loopback address, and delays, reorders
 * or drops them. The player talks to one socket and the server to the other, so each gets its
 * answers from the address it sent to. A background thread reads both sockets, queues what is not
 * lost by the time it is due, and sends it then, until disposal ends the loop.
 */
using System.Net;
using System.Net.Sockets;
using System.Threading;

namespace Cindervale.Tests;

/// <summary>A way to a server as it is between two continents: everything takes its time, now and then more than usual, and some of it never arrives.</summary>
public sealed class BadLine : IDisposable
{
    private const int Delay = 50, Jitter = 30; // milliseconds, one way
    private const double Loss = 0.05;

    private readonly Socket door = Open(), way = Open(); // one player only
    private readonly IPEndPoint server;
    private readonly PriorityQueue<(byte[] Packet, Socket By, EndPoint To), long> onTheWay = new();
    private readonly SeedFactory chance = new();
    private readonly Thread carrier;
    private EndPoint player = new IPEndPoint(IPAddress.Any, 0);
    private volatile bool isClosed;

    public BadLine(int serverPort, int seed)
    {
        server = new IPEndPoint(IPAddress.Loopback, serverPort);
        chance.InitSeedFactory(seed);
        // Started last, because the thread uses the server address and the seeded chance at once.
        carrier = new Thread(Carry) { IsBackground = true };
        carrier.Start();
    }

    /// <summary>Where the player knocks.</summary>
    public int Port => ((IPEndPoint)door.LocalEndPoint!).Port;

    private static Socket Open()
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return socket;
    }

    private void Carry()
    {
        byte[] buffer = new byte[65536];
        while (!isClosed)
        {
            EndPoint from = server;
            while (door.Available > 0)
            {
                var packet = buffer.AsSpan(0, door.ReceiveFrom(buffer, ref from));
                // A knock makes its sender the player, so a later knock from another address moves
                // the line there. Other packets count only if they come from the present player.
                if (NetworkPort.IsKnock(packet))
                    player = from;
                if (from.Equals(player))
                    Take(packet, way, server);
            }

            while (way.Available > 0)
            {
                var packet = buffer.AsSpan(0, way.ReceiveFrom(buffer, ref from));
                if (from.Equals(server))
                    Take(packet, door, player);
            }

            while (onTheWay.TryPeek(out var next, out long due) && due <= Environment.TickCount64)
            {
                onTheWay.Dequeue();
                next.By.SendTo(next.Packet, next.To);
            }

            Thread.Sleep(1);
        }
    }

    private void Take(ReadOnlySpan<byte> packet, Socket by, EndPoint to)
    {
        // Each packet draws its own delay, about 35 to 65 milliseconds, so a later one can
        // overtake an earlier one. The bytes are copied because the buffer is used again for the
        // next packet.
        if (chance.GetRandomFloat(0f, 1f) >= Loss)
            onTheWay.Enqueue((packet.ToArray(), by, to), Environment.TickCount64 + Delay + chance.GetRandomInt(-Jitter / 2, Jitter / 2));
    }

    public void Dispose()
    {
        isClosed = true;
        // The thread must have ended before its sockets are closed under it.
        carrier.Join();
        door.Dispose();
        way.Dispose();
    }
}
