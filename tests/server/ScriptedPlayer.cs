using System.Net;

namespace Cindervale.Tests;

/// <summary>A machine that speaks to a server over the real network, but says only what a test wants, and remembers what it hears.</summary>
public sealed class ScriptedPlayer : INetworkPortListener, IDisposable
{
    private readonly NetworkPort port;
    private readonly DataWriter writer = new();
    private readonly List<byte[]> heard = [];
    private NetworkLink? server;

    public ScriptedPlayer(int serverPort) =>
        port = NetworkPort.Connect(this, new IPEndPoint(IPAddress.Loopback, serverPort), Network.RelayServerConnectionKey)!;

    /// <summary>By it the server knows him again.</summary>
    public byte[] Key { get; init; } = RunKey.New();

    public bool IsConnected => server != null;
    public DisconnectReason? SentAwayWith { get; private set; }

    /// <summary>The run as it was when this player came in.</summary>
    public NetworkConfirmation_OkayToJoinGame Welcome => Heard(Network.message_handshakeWithRelayServer)[^1];
    public CreatureStruct Hero => Welcome.gameStruct.netIDDatabase.GetPlayerStruct(Welcome.newPlayerNetID)!.CreatureStruct!;

    /// <summary>Whole packets, in their order.</summary>
    public IReadOnlyList<byte[]> Packets => heard;

    public void Poll() => port.Poll();
    public void Dispose() => port.Dispose();

    public void Say<TSent, TReceived>(NetworkMessage<TSent, TReceived> message, in TSent what)
        where TSent : INetworkMessageStruct<TSent>
        where TReceived : INetworkMessageStruct<TReceived>
    {
        message.PrepWriter(writer, what);
        server!.Send(writer.Written);
    }

    public void SayBytes(ReadOnlySpan<byte> packet) => server!.Send(packet);

    public void SayHello(NetworkClientIntentionID intention, string name, string password = "", int sessionID = 0, NetID game = default, string? version = null,
        LastUsedPlayerInfo looks = default, string savedGame = "", IReadOnlyList<ulong>? ownRuns = null) => Say(
        Network.message_handshakeWithRelayServer,
        new(version ?? Database.CurrentVersion.GetString_XXX(appendLetter: false), PlatformID.Itch_Desktop, intention, game, name, "The keep", sessionID,
            password, looks, savedGame)
        {
            key = Key,
            ownRuns = ownRuns ?? [],
        });

    /// <summary>Captains wish for the whole party.</summary>
    public static DungeonRoomTransitionDesire WishToLeaveBy(DungeonRoomObjectStruct gate) => new(
        gate is WaypointStruct
            ? NetworkMessage_DungeonRoomTransitionHelper.Desire_EnterWaypoint
            : NetworkMessage_DungeonRoomTransitionHelper.Desire_EnterCorridor,
        netID: gate.netID);

    public void LeaveBy(DungeonRoomObjectStruct gate) => Say(Network.message_dungeonRoomTransitionHelper, WishToLeaveBy(gate));

    /// <summary>How far his machine is on the way into the next room.</summary>
    public void Report(byte step, DungeonRoomLoadType way = DungeonRoomLoadType.Corridor) =>
        Say(Network.message_dungeonRoomTransitionHelper, new(step, way, Welcome.newPlayerNetID));

    /// <summary>The party leaves its room, and he knows it.</summary>
    public bool IsToldToLeave => Heard(Network.message_dungeonRoomTransitionHelper).Exists(static it => it.desire
        is NetworkMessage_DungeonRoomTransitionHelper.Desire_EnterWaypoint or NetworkMessage_DungeonRoomTransitionHelper.Desire_EnterCorridor);

    /// <summary>Everything of one kind that has come so far.</summary>
    public List<TReceived> Heard<TSent, TReceived>(NetworkMessage<TSent, TReceived> message)
        where TSent : INetworkMessageStruct<TSent>
        where TReceived : INetworkMessageStruct<TReceived> =>
        [.. heard.Where(packet => packet[0] == message.HeaderByte).Select(static packet => TReceived.NewFromReader(new DataReader(packet.AsMemory(1))))];

    void INetworkPortListener.OnConnected(NetworkLink link) => server = link;
    void INetworkPortListener.OnReceived(NetworkLink link, ReadOnlyMemory<byte> packet) => heard.Add(packet.ToArray());

    void INetworkPortListener.OnDisconnected(NetworkLink link, NetworkEnd cause, ReadOnlySpan<byte> lastWords)
    {
        server = null;
        SentAwayWith = lastWords.IsEmpty ? DisconnectReason.Null : (DisconnectReason)lastWords[0];
    }
}
