namespace Cindervale;

/// <summary>One kind of message. There is one object of each, in <see cref="Network"/>, which sends it and takes it in.</summary>
public abstract class NetworkMessage : CinderClass
{
    protected NetworkMessage() => ID = Enum.Parse<NetworkMessageID>(GetType().Name["NetworkMessage_".Length..]);

    /// <summary>The first byte of each packet. The name of the class says which.</summary>
    public NetworkMessageID ID { get; }

    public byte HeaderByte => (byte)ID;

    /// <summary>Reads what came behind the first byte, and does it.</summary>
    public abstract void ProcessReceivedPacket(NetworkPeer recipient, DataReader reader, GameStruct gameStruct);

    /// <summary>Writes the whole packet.</summary>
    public void PrepWriter<T>(DataWriter writer, in T payload) where T : INetworkMessageStruct
    {
        writer.Reset();
        writer.Put(HeaderByte);
        payload.AddBytesToWriter(writer);
    }

    protected void HandleMerchantError(MerchantTransactionError error, NetID relatedNetID) =>
        Log.Warn($"WARNING: {GetType().Name}: {error}. relatedNetID: {relatedNetID}");
}

/// <typeparam name="TSent">What a device tells the server.</typeparam>
/// <typeparam name="TReceived">What the server tells the devices.</typeparam>
public abstract class NetworkMessage<TSent, TReceived> : NetworkMessage
    where TSent : INetworkMessageStruct<TSent>
    where TReceived : INetworkMessageStruct<TReceived>
{
    /// <summary>Other code calls <see cref="Others.Hear{TSent,TReceived}"/> instead, which knows whether anybody listens.</summary>
    public void SendToServer(in TSent payload) => device.currentGameClient?.Send(this, payload);

    public override void ProcessReceivedPacket(NetworkPeer recipient, DataReader reader, GameStruct gameStruct)
    {
        var it = TReceived.NewFromReader(reader);
        reader.CheckTags();
        Apply(it, gameStruct);
    }

    /// <summary>
    /// Does on this machine what happened on another one, or what the server decided. Whatever names a record that is not there does nothing.
    /// </summary>
    protected abstract void Apply(TReceived it, GameStruct run);
}

/// <summary>A message that says the same in both directions.</summary>
public abstract class NetworkMessage<T> : NetworkMessage<T, T> where T : INetworkMessageStruct<T>;
