/*
 * Turns a record into bytes and back: first its ID, then its numbered fields. The ID leads because
 * NewFromReader needs it to let New pick the class before any field can be read. What a subclass
 * adds travels inside entry 2, through OwnFields, and is left out where that is null.
 */
namespace Cindervale;

public partial class DungeonRoomObjectStruct
{
    private static readonly RecordFields<DungeonRoomObjectStruct> fields = new(
        "ERROR: DungeonRoomObjectStruct._ImportDataFromReader does not have a case for header byte")
    {
        { 1, static (it, to) => to.Put(it.spawnVector), static (it, from) => it.spawnVector = SpawnVector.FromReader(from) },
        { 3, static it => ref it.parentDungeonRoomNetID, Written.Always },
        { 2, static it => it.OwnFields != null, static (it, to) => it.OwnFields!.Write(it, to), static (it, from) => it.OwnFields?.Read(it, from) },
        { 4, static it => ref it.netID, Written.Always },
        { 5, static it => ref it.tagID },
    };

    /// <summary>Of the class that belongs to that ID.</summary>
    public static DungeonRoomObjectStruct New(DungeonRoomObjectID id, Vector2 cell) =>
        RoomObjectKind.Get(id)?.NewRecord(cell) ?? throw new DamagedDataException($"No thing in a room has the number {id:D}.");

    /// <summary>Those of its kind, with an end of their own; null if it remembers no more than all do.</summary>
    private protected virtual IRecordFields? OwnFields => null;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(id);
        fields.Write(this, writer);
    }

    public static DungeonRoomObjectStruct NewFromReader(DataReader reader)
    {
        // The cell is only a placeholder until entry 1 is read. An ID that no kind has ends in a
        // DamagedDataException here, before any field is touched.
        var record = New((DungeonRoomObjectID)reader.GetUShort(), default);
        fields.Read(record, reader);
        return record;
    }
}
