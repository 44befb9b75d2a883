namespace Cindervale;

/// <summary>
/// The one door to the other machines of an online run. Nobody asks first whether there are any: offline the door is shut, and so it is while a
/// message from outside is applied, so that nothing is told twice.
/// </summary>
public static class Others
{
    private static int arriving;

    /// <summary>Whether a word would go out now. Only for what costs something to find out.</summary>
    public static bool Listen => arriving == 0 && device is { isOnline: true };

    /// <summary>Something happened here; it happens there, too: <c>Others.Hear(Network.message_healCreature, new(netID, amount, type));</c></summary>
    public static void Hear<TSent, TReceived>(NetworkMessage<TSent, TReceived> message, in TSent what)
        where TSent : INetworkMessageStruct<TSent>
        where TReceived : INetworkMessageStruct<TReceived>
    {
        if (Listen)
            message.SendToServer(what);
    }

    /// <summary>
    /// Something that must be decided once for everybody. If it answers true, the server was asked: leave everything as it is, his answer does it on all machines.
    /// Otherwise do it here and now: <c>if (Others.Decide(Network.message_reviveCreature, new(fallen, helper))) return;</c>
    /// </summary>
    public static bool Decide<TSent, TReceived>(NetworkMessage<TSent, TReceived> message, in TSent request)
        where TSent : INetworkMessageStruct<TSent>
        where TReceived : INetworkMessageStruct<TReceived>
    {
        if (!Listen)
            return false;
        message.SendToServer(request);
        return true;
    }

    /// <summary>Applies what came from outside.</summary>
    internal static void Apply(NetworkMessage message, NetworkPeer recipient, DataReader reader, GameStruct run)
    {
        arriving++;
        try
        {
            message.ProcessReceivedPacket(recipient, reader, run);
        }
        finally
        {
            arriving--;
        }
    }
}
