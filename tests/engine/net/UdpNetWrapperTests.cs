/*
 * Checks both sides of a wrapper that carries UDP packets through a TCP stream. In the stream each
 * packet follows its length in two bytes, the lower one first: 1, 0, 3 is a packet with the single
 * byte 3. The tests play the other ends with real sockets on loopback, and a token of 60 seconds
 * turns an endless wait into a failure.
 */
using System.Net;
using System.Net.Sockets;
using System.Threading;

namespace Cindervale.Tests;

public sealed class UdpNetWrapperTests
{
    /// <summary>Ports are given away again: another program may still speak to whoever had this one before.</summary>
    [Test]
    public async Work OnlyWhoeverKnockedIsCarried()
    {
        using var patience = new CancellationTokenSource(60_000);
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var wrapper = UdpNetWrapper.ToServer(0, (IPEndPoint)server.LocalEndpoint)!;
        using UdpClient player = new(), stranger = new();
        const byte Knock = 6;
        player.Connect(wrapper.LocalEnd);
        // The stranger speaks before and after the knock; had either packet been carried, the six
        // bytes read below would differ.
        stranger.Send([1], wrapper.LocalEnd);
        player.Send([Knock]);
        stranger.Send([2], wrapper.LocalEnd);
        player.Send([3]);
        // Accepted only now, as the listener keeps a connection waiting until somebody asks for
        // it.
        using var caller = await server.AcceptTcpClientAsync(patience.Token);
        byte[] heard = new byte[6];
        await caller.GetStream().ReadExactlyAsync(heard, patience.Token);
        Assert.That(heard, Is.EqualTo([1, 0, Knock, 1, 0, 3]));

        await caller.GetStream().WriteAsync(new byte[] { 1, 0, 4 }, patience.Token);
        Assert.That((await player.ReceiveAsync(patience.Token)).Buffer, Is.EqualTo([4]));
        wrapper.Close();
    }

    /// <summary>Over TCP, a slow line brings as many tiny packets as a fast one over UDP, and friends would be lost among them.</summary>
    [Test]
    public async Work WhoeverHasTooMuchToSayWaits()
    {
        using var patience = new CancellationTokenSource(60_000);
        using var server = new TcpListener(IPAddress.Loopback, 0);
        using var door = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        using var caller = new TcpClient();
        server.Start();
        caller.Connect((IPEndPoint)server.LocalEndpoint);
        var wrapper = UdpNetWrapper.ToGames(((IPEndPoint)door.Client.LocalEndPoint!).Port);
        int left = 2;
        // Not awaited, since it works while the test reads at the door. Each packet needs a yes:
        // with left at 2 the answers are 1, 0 and then -1, which holds the third back.
        _ = wrapper.Carry(await server.AcceptSocketAsync(patience.Token), () => Interlocked.Decrement(ref left) >= 0);
        // Three packets in one write; the wrapper must part them by their lengths.
        caller.GetStream().Write([1, 0, 1, 1, 0, 2, 1, 0, 3]);
        Assert.That((await door.ReceiveAsync(patience.Token)).Buffer, Is.EqualTo([1]));
        Assert.That((await door.ReceiveAsync(patience.Token)).Buffer, Is.EqualTo([2]));
        await Work.Delay(200, patience.Token);
        Assert.That(door.Available, Is.Zero);
        // Refused questions have counted further below zero, so the 1 is set and not added. The
        // next question makes it 0, and the third packet must still be there to go out.
        left = 1;
        Assert.That((await door.ReceiveAsync(patience.Token)).Buffer, Is.EqualTo([3]));
        wrapper.Close();
    }
}
