using System.Net;
using System.Net.Sockets;

namespace Cindervale.Tests;

/// <summary>
/// Between one game and the server, in the time of the test. It may lose something, stand still, or come from another network from now on. Whoever had its port
/// before may still be spoken to, by the servers of other tests that run on this machine: such words go nowhere.
/// </summary>
public sealed class SteppedLine : IDisposable
{
    private const int LongestGap = 15; // looks

    private readonly Socket door = Open(IPAddress.Loopback);
    private readonly byte[] buffer = new byte[65536];
    private readonly SeedFactory chance = new();
    private Socket way = Open(IPAddress.Loopback);
    private EndPoint player = new IPEndPoint(IPAddress.Any, 0);
    private byte network = 1;

    public SteppedLine() => chance.InitSeedFactory(1);

    public int Port => ((IPEndPoint)door.LocalEndPoint!).Port;
    public int Server { get; set; }

    /// <summary>Nothing arrives, in neither direction.</summary>
    public bool IsCut { get; set; }

    /// <summary>The part of the time in which nothing arrives. What is lost is mostly lost together.</summary>
    public float Loss { get; set; }

    private int gap;

    private static Socket Open(IPAddress address)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { ReceiveBufferSize = 1 << 20 };
        socket.Bind(new IPEndPoint(address, 0));
        return socket;
    }

    private void CallAnew()
    {
        way.Dispose();
        way = Open(new IPAddress([127, 0, 0, network]));
    }

    /// <summary>His provider gives him another address: the server hears a stranger.</summary>
    public void ChangeNetwork()
    {
        network++;
        CallAnew();
    }

    public void Carry()
    {
        if (gap > 0)
            gap--;
        else if (Loss > 0f && chance.GetRandomFloat(0f, 1f) < Loss / (LongestGap / 2f))
            gap = chance.GetRandomInt(1, LongestGap);
        bool arrives = !IsCut && gap == 0;

        while (door.Available > 0)
        {
            EndPoint from = new IPEndPoint(IPAddress.Any, 0);
            int length = door.ReceiveFrom(buffer, ref from);
            if (!from.Equals(player))
            {
                if (!NetworkPort.IsKnock(buffer.AsSpan(0, length)))
                    continue;
                player = from; // he calls again
                CallAnew();
            }

            if (arrives)
                way.SendTo(buffer.AsSpan(0, length), new IPEndPoint(IPAddress.Loopback, Server));
        }

        while (way.Available > 0)
        {
            EndPoint from = new IPEndPoint(IPAddress.Any, 0);
            int length = way.ReceiveFrom(buffer, ref from);
            if (arrives && ((IPEndPoint)from).Port == Server)
                door.SendTo(buffer.AsSpan(0, length), player);
        }
    }

    public void Dispose()
    {
        door.Dispose();
        way.Dispose();
    }
}
