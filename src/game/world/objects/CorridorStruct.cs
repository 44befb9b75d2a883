namespace Cindervale;

/// <summary>The way out of a room, to the next one (east) or back (west).</summary>
public sealed partial class CorridorStruct(DungeonRoomObjectID id, Vector2 spawnVector) : DungeonRoomObjectStruct(id, spawnVector)
{
    public bool HeadsEast => id == DungeonRoomObjectID.CorridorEast;

    protected override bool UsesCustomExtendedData => true;

    protected override void _AddBytesToWriter(DataWriter writer) => writer.Put(HeaderByte_Stop);

    protected override void _ImportExtraDataFromReader(DataReader reader)
    {
        while (reader.GetTag(out _))
            reader.OnUnknownTag();
    }
}
