namespace Cindervale;

/// <summary>Names one record of a run. Records know each other only by these.</summary>
public readonly record struct NetID(NetIDType netIDType, ushort ushortValue)
{
    public NetID(DataReader reader) : this((NetIDType)reader.GetByte(), reader.GetUShort()) { }

    public static NetID zero => default;

    public bool IsMaster => netIDType == NetIDType.Master;

    /// <summary>False when it names no record, whatever its type.</summary>
    public bool HasValue => ushortValue != 0;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put((byte)netIDType);
        writer.Put(ushortValue);
    }

    public override int GetHashCode() => (17 * 23 + (int)netIDType) * 23 + ushortValue;

    public override string ToString() => $"{netIDType}{ushortValue}";
}
