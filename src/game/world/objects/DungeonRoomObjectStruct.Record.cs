namespace Cindervale;

public partial class DungeonRoomObjectStruct
{
    private static readonly RecordFields<DungeonRoomObjectStruct> fields = new("ERROR: DungeonRoomObjectStruct._ImportDataFromReader does not have a case for header byte")
    {
        { 1, static (it, to) => to.Put(it.spawnVector), static (it, from) => it.spawnVector = SpawnVector.FromReader(from) },
        { 3, static it => ref it.parentDungeonRoomNetID, Written.Always },
        { 2, static it => it.UsesCustomExtendedData, static (it, to) => it._AddBytesToWriter(to), static (it, from) => it._ImportExtraDataFromReader(from) },
        { 4, static it => ref it.netID, Written.Always },
        { 5, static it => ref it.tagID },
    };

    /// <summary>An empty record of the class that belongs to that ID.</summary>
    internal static DungeonRoomObjectStruct New(DungeonRoomObjectID id) => RoomObjectKind.Get(id)?.NewRecord() ?? new DungeonRoomObjectStruct(id, default);

    /// <summary>The kind of object has fields of its own.</summary>
    protected virtual bool UsesCustomExtendedData => false;

    /// <summary>The fields of the kind, with an end of their own.</summary>
    protected virtual void _AddBytesToWriter(DataWriter writer) { }

    protected virtual void _ImportExtraDataFromReader(DataReader reader) { }

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(id);
        fields.Write(this, writer);
    }

    public static DungeonRoomObjectStruct NewFromReader(DataReader reader)
    {
        var record = New(reader.GetKey<DungeonRoomObjectID>());
        fields.Read(record, reader);
        return record;
    }
}
