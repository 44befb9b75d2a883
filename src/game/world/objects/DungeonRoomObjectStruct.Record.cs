namespace Cindervale;

public partial class DungeonRoomObjectStruct
{
    private const byte HeaderByte_SpawnVector = 1;
    private const byte HeaderByte_EXTRA_CUSTOM_DATA = 2;
    private const byte HeaderByte_ParentDungeonRoomNetID = 3;
    private const byte HeaderByte_NetID = 4;
    private const byte HeaderByte_Tag = 5;

    /// <summary>An empty record of the class that belongs to that ID.</summary>
    private static DungeonRoomObjectStruct New(DungeonRoomObjectID id) => id switch
    {
        DungeonRoomObjectID.CorridorWest or DungeonRoomObjectID.CorridorEast => new CorridorStruct(id, default),
        DungeonRoomObjectID.Door => new DungeonRoomObjectStruct_Door(default),
        DungeonRoomObjectID.TreasureChest => new DungeonRoomObjectStruct_TreasureChest(default, default),
        DungeonRoomObjectID.Waypoint => new WaypointStruct(id, default, default),
        DungeonRoomObjectID.Pedestal => new PedestalStruct(default, default, default, false),
        DungeonRoomObjectID.Terminal => new TerminalStruct(id, default),
        DungeonRoomObjectID.Trigger_HomeRoomKittenSnatching_RozeraduEntrance => new DungeonRoomObjectStruct_GenericTrigger(id, default, true),
        _ when TrapStruct.IsTrap(id) => new TrapStruct(id, default),
        _ => new DungeonRoomObjectStruct(id, default),
    };

    /// <summary>The kind of object has fields of its own.</summary>
    protected virtual bool UsesCustomExtendedData => false;

    /// <summary>The fields of the kind, with an end of their own.</summary>
    protected virtual void _AddBytesToWriter(DataWriter writer) { }

    protected virtual void _ImportExtraDataFromReader(DataReader reader) { }

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(id);
        writer.Put(HeaderByte_SpawnVector);
        writer.Put(spawnVector);
        writer.Put(HeaderByte_ParentDungeonRoomNetID);
        parentDungeonRoomNetID.AddBytesToWriter(writer);
        if (UsesCustomExtendedData)
        {
            writer.Put(HeaderByte_EXTRA_CUSTOM_DATA);
            _AddBytesToWriter(writer);
        }

        writer.Put(HeaderByte_NetID);
        netID.AddBytesToWriter(writer);
        writer.PutFieldIfSet(HeaderByte_Tag, tagID);
        writer.Put(HeaderByte_Stop);
    }

    public static DungeonRoomObjectStruct NewFromReader(DataReader reader)
    {
        var record = New(reader.GetKey<DungeonRoomObjectID>());
        record._ImportDataFromReader(reader);
        return record;
    }

    private void _ImportDataFromReader(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_SpawnVector:
                    spawnVector = SpawnVector.FromReader(reader);
                    break;
                case HeaderByte_EXTRA_CUSTOM_DATA:
                    _ImportExtraDataFromReader(reader);
                    break;
                case HeaderByte_ParentDungeonRoomNetID:
                    parentDungeonRoomNetID = reader.GetNetID();
                    break;
                case HeaderByte_NetID:
                    netID = reader.GetNetID();
                    break;
                case HeaderByte_Tag:
                    tagID = reader.GetKnown<TagID>();
                    break;
                default:
                    reader.OnUnknownTag($"ERROR: DungeonRoomObjectStruct._ImportDataFromReader does not have a case for header byte {tag}");
                    break;
            }
        }
    }
}
