namespace Cindervale.Server;

/// <summary>One machine that is connected, and its place in a run once it has one.</summary>
internal sealed class Seat(NetworkLink link, string place, Allowance letters)
{
    private const int MessagesPerSecond = 400; // a captain who speaks for a crowd needs up to 250
    private const double LongestMessage = 64.0; // bytes; longer ones count as several, since the others must be able to hear them all
    private const int MostAtOnce = 4 * MessagesPerSecond; // what waited on the line comes in one go; after a longer silence it is lost
    private const double PatienceWithFaults = 20.0;
    private const double FaultsForgottenPerSecond = 0.1;
    private const float LongestPause = 1.2f; // seconds; the port asks four times in each

    private readonly DataWriter writer = new(512);
    private double mayStillSay = MostAtOnce;
    private double spokeAt = Clock.Uptime;
    private double faults;
    private double erredAt = Clock.Uptime;

    public NetworkLink Link { get; } = link;

    /// <summary>The address of its network.</summary>
    public string Place { get; } = place;

    /// <summary>The runs that it has asked for, while they are read.</summary>
    public Job<List<byte[]>>? SavedRuns { get; set; }

    /// <summary>Once is enough for whatever it wants.</summary>
    public bool HasSaidHello { get; set; }

    /// <summary>It has said hello, and comes in as soon as the party stands in a room.</summary>
    public Callback? Waits { get; set; }

    public double ConnectedSince { get; } = Clock.Uptime;

    public double HeardAt { get; set; } = Clock.Uptime;

    /// <summary>How much of what was sent to it its network has answered for.</summary>
    public long BytesCounted { get; set; }

    /// <summary>Its connection may be dead: whoever has nothing to say still answers that he is there.</summary>
    public bool IsSilent => Clock.Uptime - HeardAt > LongestPause;

    /// <summary>Null until it has said hello.</summary>
    public OnlineGame? Game { get; set; }
    public NetID PlayerNetID { get; set; }

    public PlayerStruct? Player => Game?.Run.netIDDatabase.GetPlayerStruct(PlayerNetID);
    public CreatureStruct? Hero => Player?.CreatureStruct;
    public bool IsCaptain => Game?.Run.captainPlayerNetID == PlayerNetID;

    /// <summary>
    /// It was sent the whole run in the middle of the game, and has not gone dark for it yet: what it says is about another room, or another run.
    /// </summary>
    public bool IsElsewhere { get; set; }

    public SeatStep Step { get; set; }

    /// <summary>It stood in the room when the last scene began. Whoever came later sees nothing that he could skip.</summary>
    public bool SeesScene { get; set; }

    public void Tell<TSent, TReceived>(NetworkMessage<TSent, TReceived> message, in TReceived what)
        where TSent : INetworkMessageStruct<TSent>
        where TReceived : INetworkMessageStruct<TReceived>
    {
        message.PrepWriter(writer, what);
        Link.Send(writer.Written);
    }

    /// <summary>It gets all that it has asked for, and hangs up at the last word.</summary>
    public void SendSavedRuns(List<byte[]> runs)
    {
        foreach (byte[] run in runs)
            Tell(Network.message_getOnlineCoopSavedGames, new(run));
        Link.Send([Network.message_handshakeWithRelayServer.HeaderByte]);
    }

    /// <summary>Whoever floods the server is let go. Each second allows a number of messages; those that nobody needed may come later.</summary>
    public bool MaySpeak(int bytes)
    {
        mayStillSay = Math.Min(mayStillSay + (Clock.Uptime - spokeAt) * MessagesPerSecond, MostAtOnce) - Math.Max(1.0, bytes / LongestMessage);
        spokeAt = Clock.Uptime;
        return mayStillSay >= 0.0;
    }

    /// <summary>
    /// It said something that no honest game can say. That may be a fault of ours, and is forgotten after a while; whoever goes on is let go.
    /// </summary>
    public bool IsForgivenFor(string what)
    {
        Note(what, LogType.Warning);
        faults = Math.Max(0.0, faults - (Clock.Uptime - erredAt) * FaultsForgottenPerSecond) + 1.0;
        erredAt = Clock.Uptime;
        return faults <= PatienceWithFaults;
    }

    public void LetGo(DisconnectReason reason)
    {
        Note($"is let go: {reason}");
        Link.Disconnect((byte)reason);
    }

    /// <summary>For the log, as long as its network has letters left there.</summary>
    public void Note(string text, LogType type = LogType.Log)
    {
        if (letters.Take(Place, text.Length))
            Log.Write(type, $"{Link.Address}: {text}");
    }
}

/// <summary>How far a machine is on the way into the room where the party is.</summary>
internal enum SeatStep : byte
{
    /// <summary>It takes over the whole run, or will get it with the next room.</summary>
    Coming = 0,

    /// <summary>It has all that it needs.</summary>
    Building = 1,

    InRoom = 2,

    /// <summary>The party goes on, and it goes dark by itself.</summary>
    Leaving = 3,

    /// <summary>It waits for the next room.</summary>
    InTheDark = 4,
}
