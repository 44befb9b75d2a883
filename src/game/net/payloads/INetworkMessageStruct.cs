namespace Cindervale;

/// <summary>What a message carries: fields in a fixed order, without tags.</summary>
public interface INetworkMessageStruct
{
    void AddBytesToWriter(DataWriter writer);
}

/// <inheritdoc/>
/// <remarks>Readers take bytes from anywhere: a <see cref="DamagedDataException"/> drops the packet.</remarks>
public interface INetworkMessageStruct<TSelf> : INetworkMessageStruct where TSelf : INetworkMessageStruct<TSelf>
{
    static abstract TSelf NewFromReader(DataReader reader);
}
