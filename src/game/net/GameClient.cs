namespace Cindervale;

/// <summary>This machine's end of a connection to an online run.</summary>
public class GameClient : NetworkPeer
{
    private readonly DataWriter writer = new(1024);

    /// <summary>It only looks for runs that were saved online; nobody plays through it.</summary>
    public virtual bool IsJustGettingOnlineCoopSavedGames => false;

    /// <summary>Without a connection, nothing happens.</summary>
    public void Send<T>(NetworkMessage message, in T payload) where T : INetworkMessageStruct
    {
        message.PrepWriter(writer, payload);
        SendToServer(writer.Written);
    }

    protected virtual void SendToServer(ReadOnlySpan<byte> packet) { }

    protected override void OnUnknownMessage(NetworkMessageID messageID) =>
        Log.Warn($"WARNING: NetworkPeer.OnNetworkReceive:\nMessage not found for messageID {messageID}\nmessageID_byte: {(byte)messageID}");

    protected override void OnDamagedMessage() { }
}
