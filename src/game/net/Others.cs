namespace Cindervale;

/// <summary>
/// The one door to the other machines of an online run. Nobody asks first whether there are any: offline the door is shut. While a message from outside is
/// applied, nothing of its own kind goes out, or it would be told twice; what follows from it (whom a dying bloat tears along, what somebody gains by the
/// death) is news, and is told like anything else.
/// </summary>
public static class Others
{
    private static NetworkMessage? arriving;

    /// <summary>Whether this machine plays with others. Only for what costs something to find out.</summary>
    public static bool Listen => device is { isOnline: true };

    /// <summary>Whether a word of this kind would go out now.</summary>
    public static bool WouldHear(NetworkMessage message) => arriving != message && Listen;

    /// <summary>Something happened here; it happens there, too: <c>Others.Hear(Network.message_healCreature, new(netID, amount, type));</c></summary>
    public static void Hear<TSent, TReceived>(NetworkMessage<TSent, TReceived> message, in TSent what)
        where TSent : INetworkMessageStruct<TSent>
        where TReceived : INetworkMessageStruct<TReceived>
    {
        if (WouldHear(message))
            message.SendToServer(what);
    }

    /// <summary>
    /// Something that must be decided once for everybody. If it answers true, the server was asked: leave everything as it is, his answer does it on all
    /// machines. Otherwise do it here and now: <c>if (Others.Decide(Network.message_reviveCreature, new(fallen, helper))) return;</c>
    /// </summary>
    public static bool Decide<TSent, TReceived>(NetworkMessage<TSent, TReceived> message, in TSent request)
        where TSent : INetworkMessageStruct<TSent>
        where TReceived : INetworkMessageStruct<TReceived>
    {
        if (!WouldHear(message))
            return false;
        message.SendToServer(request);
        return true;
    }

    /// <summary>Applies what came from outside.</summary>
    internal static void Apply(NetworkMessage message, NetworkPeer recipient, DataReader reader, GameStruct run)
    {
        var before = arriving;
        arriving = message;
        try
        {
            message.ProcessReceivedPacket(recipient, reader, run);
        }
        finally
        {
            arriving = before;
        }
    }
}
