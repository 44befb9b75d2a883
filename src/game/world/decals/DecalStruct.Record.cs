namespace Cindervale;

public sealed partial class DecalStruct
{
    private const byte HeaderByte_Position = 2;
    private const byte HeaderByte_ZRotation = 3;
    private const byte HeaderByte_XScale = 4;
    private const byte HeaderByte_ParentDungeonRoomObjectNetID = 5;

    /// <summary>Enough for any decal, so that a room makes room for all of them at once.</summary>
    public const int ExpectedExtraBytes = 26;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(id);
        writer.Put(HeaderByte_Position);
        writer.Put(position);
        writer.Put(HeaderByte_ZRotation);
        writer.Put(zRotation);
        writer.Put(HeaderByte_XScale);
        writer.Put(xScale);
        writer.PutFieldIfSet(HeaderByte_ParentDungeonRoomObjectNetID, parentDungeonRoomObjectNetID);
        writer.Put(HeaderByte_Stop);
    }

    public DecalStruct(DataReader reader)
    {
        id = reader.GetKey<DecalID>();
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_Position:
                    position = reader.GetVector2();
                    break;
                case HeaderByte_ZRotation:
                    zRotation = reader.GetFloat();
                    break;
                case HeaderByte_XScale:
                    xScale = reader.GetFloat();
                    break;
                case HeaderByte_ParentDungeonRoomObjectNetID:
                    parentDungeonRoomObjectNetID = reader.GetNetID();
                    break;
                default:
                    reader.OnUnknownTag($"ERROR: DecalStruct does not have case for headerByte {tag}");
                    return;
            }
        }
    }
}
