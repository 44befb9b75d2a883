/*
 * Connects real ports over loopback and checks what survives a stall, how much a door takes from
 * whom, and what it tells strangers. The test class listens at the door and a Caller at the other
 * end; both mostly note what they are told, and the assertions read these notes. The tests on
 * connections run frames of 0.02 seconds and poll the ports inside them, so a side moves on only
 * as far as the test lets it.
 */
using System.Net;
using System.Net.Sockets;
using LiteNetLib;
using LiteNetLib.Utils;

namespace Cindervale.Tests;

/// <summary>A door and somebody who knocks at it, with a line between them that can be cut. Time passes only in frames.</summary>
public sealed class NetworkPortTests : INetworkPortListener
{
    private const string Key = "hum";

    private readonly List<string> heard = [];
    private readonly Caller caller = new();
    private NetworkPort door = null!;
    private bool hasLost;

    private sealed class Caller : INetworkPortListener
    {
        public NetworkLink? Link { get; private set; }
        /// <summary>
        /// The size of the largest single packet, not a sum: it reaches three million only when the
        /// door's greeting has arrived whole.
        /// </summary>
        public int LongestHeard { get; private set; }
        public byte[]? LastWords { get; private set; }

        public void OnConnected(NetworkLink link) => Link = link;
        /// <summary>
        /// A span cannot be kept in a field, so the words are copied.
        /// </summary>
        public void OnDisconnected(NetworkLink link, NetworkEnd cause, ReadOnlySpan<byte> lastWords) => (Link, LastWords) = (null, lastWords.ToArray());
        public void OnReceived(NetworkLink link, ReadOnlyMemory<byte> packet) => LongestHeard = Math.Max(LongestHeard, packet.Length);
    }

    void INetworkPortListener.OnConnected(NetworkLink link) => link.Send(new byte[3_000_000]); // a whole run, and more
    void INetworkPortListener.OnDisconnected(NetworkLink link, NetworkEnd cause, ReadOnlySpan<byte> lastWords) => hasLost = true;
    void INetworkPortListener.OnReceived(NetworkLink link, ReadOnlyMemory<byte> packet) => heard.Add(packet.Length.ToString());

    [SetUp]
    public void Open()
    {
        Loop.Reset();
        NetworkPort.KeepsStep = true;
        // Number 0 lets the system choose a free one, which the tests read from door.Number. The
        // bytes 1, 2, 3 are what a refused caller gets as last words.
        door = NetworkPort.Open(this, 0, Key, 4, [1, 2, 3], [])!;
    }

    [TearDown]
    public void Close()
    {
        door.Dispose();
        Loop.Reset();
    }

    /// <summary>
    /// Six moments, each with and without talk, make twelve cases. The extra time shifts the cut
    /// against whatever the two sides send at intervals, so that one lucky moment cannot hide a
    /// loss.
    /// </summary>
    [Test]
    public void ConnectionsOutliveAStallOfThreeSeconds([Values(0f, 0.3f, 0.7f, 1.1f, 1.5f, 1.9f)] float after, [Values] bool isQuiet)
    {
        using var line = new SteppedLine { Server = door.Number };
        // The caller knocks at the line and not at the door, or the cut would not touch its
        // packets.
        using var port = NetworkPort.Connect(caller, new IPEndPoint(IPAddress.Loopback, line.Port), Key)!;
        Run(10f + after, isCut: false, speaks: !isQuiet);
        // Talk has ended here in either case, and the line stays whole for a few more frames
        // before the cut.
        Run(0.2f, isCut: false);
        Run(3f, isCut: true);
        Run(6f, isCut: false);
        // Both ends are asked, because one may give up without the other knowing. The six seconds
        // before give a late farewell time to show.
        Assert.That(caller.Link, Is.Not.Null);
        Assert.That(hasLost, Is.False);

        void Run(float seconds, bool isCut, bool speaks = false)
        {
            line.IsCut = isCut;
            for (; seconds > 0f; seconds -= 0.02f)
            {
                Loop.RunFrameWithoutScene(0.02f, () =>
                {
                    door.Poll();
                    port.Poll();
                    if (speaks)
                        caller.Link?.Send([1]);
                });
                // Carried after the frame, so what is sent in one frame is polled in the next at
                // the earliest.
                line.Carry();
            }
        }
    }

    [Test]
    public void ADoorAnswersAtAnyLengthButHoldsNoBeginningsOfStrangers()
    {
        using var port = NetworkPort.Connect(caller, new IPEndPoint(IPAddress.Loopback, door.Number), Key)!;
        // At most 2000 frames, 40 seconds of game time; without this bound a lost piece would keep
        // the loop going for good.
        for (int frames = 0; caller.LongestHeard < 3_000_000; frames++)
        {
            Assert.That(frames, Is.LessThan(2000), "It never arrives.");
            Loop.RunFrameWithoutScene(0.02f, () =>
            {
                door.Poll();
                port.Poll();
            });
        }

        // The lengths differ by direction: the door has just sent three million bytes, while a
        // caller's port refuses a single byte above LongestWord.
        Assert.That(() => caller.Link!.Send(new byte[NetworkPort.LongestWord + 1]), Throws.ArgumentException);

        // Somebody who does not care.
        var events = new EventBasedLiteNetListener();
        var stranger = new LiteNetManager(events) { AutoRecycle = true };
        // The parameter door is the peer that was lost and hides the field. The key goes along in
        // the form that Connect gives to a string.
        events.PeerDisconnectedEvent += static (door, answer) => NetworkPort.KnocksAgain(door, answer, NetDataWriter.FromString(Key).CopyData());
        // Manual mode starts no threads; ManualUpdate(20) below gives this side the 20
        // milliseconds of each frame.
        stranger.StartInManualMode(0);
        stranger.Connect(new IPEndPoint(IPAddress.Loopback, door.Number), Key);
        for (int frame = 0; frame < 100; frame++)
        {
            // One second has passed, enough for the knock to be answered, so FirstPeer is there.
            if (frame == 50)
            {
                var link = stranger.FirstPeer;
                link.Send(new byte[NetworkPort.LongestWord], DeliveryMethod.ReliableOrdered);
                link.Send(new byte[1500], DeliveryMethod.ReliableOrdered); // the second piece travels together with what follows
                link.Send(new byte[7], DeliveryMethod.ReliableOrdered);
            }

            Loop.RunFrameWithoutScene(0.02f, door.Poll);
            stranger.PollEvents();
            stranger.ManualUpdate(20f);
        }

        stranger.Stop();
        // Of the three packets only the longest permitted one is heard. The one in pieces is not
        // put together, and the 7 bytes behind it don't get through either.
        Assert.That(heard, Is.EqualTo(["1020"]));
    }

    [Test]
    public void StrangersHearWhyTheyMustGoAndWhoeverNeverAnswersHardlyAnything()
    {
        using var silent = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        silent.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        // Needed only for its first packet, a proper knock with the right key. Connect has to send
        // it at once, as Receive waits and no frame has run.
        using var friend = NetworkPort.Connect(caller, (IPEndPoint)silent.LocalEndPoint!, Key)!;
        byte[] packet = new byte[1500];
        int said = silent.Receive(packet), told = 0;
        // The same knock reaches the door from a socket that will not reply to anything.
        silent.SendTo(packet.AsSpan(0, said), new IPEndPoint(IPAddress.Loopback, door.Number));
        using var stranger = NetworkPort.Connect(caller, new IPEndPoint(IPAddress.Loopback, door.Number), "ham")!;
        for (int frame = 0; frame < 100; frame++)
        {
            Loop.RunFrameWithoutScene(0.02f, () =>
            {
                door.Poll();
                stranger.Poll();
            });
            while (silent.Available > 0)
                told += silent.Receive(packet);
        }

        Assert.That(caller.LastWords, Is.EqualTo([1, 2, 3]));
        // Over two seconds, the door spends fewer bytes on an address that never answers than the
        // one knock had.
        Assert.That(told, Is.LessThan(said));
    }

    [Test]
    public void AGameWhoseNetworkIsGoneIsNotClosedForItsWarnings()
    {
        int warnings = 0;
        Log.Written += _ => warnings++;
        for (int packet = 0; packet < 300; packet++) // what a fight sends until the connection is given up
            ((ILiteNetEventListener)door).OnNetworkError(new IPEndPoint(IPAddress.Loopback, door.Number), SocketError.NetworkUnreachable);
        // The trouble must be told at least once, but 300 errors may not become 300 warnings. No
        // frame runs in between.
        Assert.That(warnings, Is.InRange(1, 100));
    }
}
