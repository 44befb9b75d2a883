/*
 * Writes a room to bytes and reads it back through one table, which pairs each header byte with
 * the way its value goes out and comes in. The reading constructor fills a fresh room from that
 * table. Walls, modifiers and custom data have helpers of their own, which write a count before
 * the entries. On the way in, a cell that is not whole stops the reading, while a modifier without
 * a rule is only left out.
 */
namespace Cindervale;

public partial class DungeonRoomStruct
{
    /// <summary>
    /// A number in use must keep its field and the form of its value, or older bytes would be
    /// misread. Entries with a condition go out only while it holds: a room without open cells has
    /// no entry 2.
    /// </summary>
    private static readonly RecordFields<DungeonRoomStruct> fields = new("ERROR: DungeonRoomStruct does not have a case for header byte", endsThere: true)
    {
        { 1, static it => ref it.roomID, Written.Always },
        { 2, static it => it.wallVectors.Count > 0, static (it, to) => it.PutWalls(to), static (it, from) => it.GetWalls(from) },
        { 3, static it => it.decalStructs, int.MaxValue, static (to, decal) => decal.AddBytesToWriter(to), static from => new DecalStruct(from) },
        { 4, static it => ref it.roomNumber },
        { 5, static it => ref it.netID },
        { 6, static it => ref it.randomRoomSkinIDOverride },
        {
            7, static it => it.roomModifierIDs.Count > 0, static (it, to) => to.PutList(it.roomModifierIDs, byte.MaxValue, static (to, id) => to.Put(id)),
            static (it, from) => it.GetRoomModifiers(from)
        },
        {
            8, static it => it.stopwatch.IsWorthAddingToWriter, static (it, to) => it.stopwatch.AddBytesToWriter(to),
            static (it, from) => it.stopwatch = new(from)
        },
        { 9, static it => ref it.journal_enemiesSpawned },
        { 10, static it => ref it.journal_soulsSpawned },
        { 11, static it => ref it.isKittenChamber, Written.AsTagAlone },
        { 12, static it => it.dict_roomModifierCustomDatas.Count > 0, static (it, to) => it.PutCustomDatas(to), static (it, from) => it.GetCustomDatas(from) },
        { 13, static it => ref it.spawnPointObjectNetID },
    };

    private const int BytesOfCell = 8;

    public void AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    public DungeonRoomStruct(DataReader reader) => fields.Read(this, reader);

    private void PutWalls(DataWriter writer)
    {
        writer.ResizeForUpcomingExtraBytes(wallVectors.Count * BytesOfCell + sizeof(int));
        writer.Put(wallVectors.Count);
        // The order matters: GetWalls opens the cells in this same order, and later seeded steps
        // depend on it.
        foreach (var cell in wallVectors)
            writer.Put(cell);
    }

    private void GetWalls(DataReader reader)
    {
        // The count passes CheckCount, at 8 bytes a cell, before it sizes the set, so no memory is
        // reserved on the word of an unchecked number.
        int totalCells = reader.CheckCount(reader.GetInt(), BytesOfCell);
        wallVectors.EnsureCapacity(totalCells);
        for (int i = 0; i < totalCells; i++)
            AddWallVector(ReadCell(reader));
    }

    private void GetRoomModifiers(DataReader reader)
    {
        for (int left = reader.GetByte(); left > 0; left--)
            ImportRoomModifierID(reader.Get<RoomModifierID>());
    }

    private void PutCustomDatas(DataWriter writer)
    {
        writer.Put((byte)dict_roomModifierCustomDatas.Count);
        foreach (var data in dict_roomModifierCustomDatas.Values)
            data.AddBytesToWriter(writer);
    }

    private void GetCustomDatas(DataReader reader)
    {
        for (int left = reader.GetByte(); left > 0; left--)
        {
            // Read whole before its ID is judged: the data of an unknown modifier must still be
            // passed over to reach the next.
            var data = RoomModifierCustomData.NewFromReader(reader);
            if (IsKnown(data.roomModifierID))
                dict_roomModifierCustomDatas[data.roomModifierID] = data;
        }
    }

    /// <summary>
    /// Cells are looked up by exact value, so a neighbour of (3, 2.5) would be missed among whole
    /// ones. NaN and infinity are refused too, as float.IsInteger is false for them.
    /// </summary>
    private static Vector2 ReadCell(DataReader reader)
    {
        var cell = SpawnVector.FromReader(reader);
        return float.IsInteger(cell.X) && float.IsInteger(cell.Y)
            ? cell
            : throw new DamagedDataException($"There is no cell {cell}.");
    }

    /// <summary>
    /// Keeps a modifier at its first place and ignores repeats: A, B, A becomes A, B.
    /// </summary>
    private void ImportRoomModifierID(RoomModifierID roomModifierID)
    {
        if (!IsKnown(roomModifierID))
            Log.Warn($"Room {roomNumber}: there is no rule {roomModifierID}; the room goes without it.");
        else if (!roomModifierIDs.Contains(roomModifierID))
            roomModifierIDs.Add(roomModifierID);
    }

    private static bool IsKnown(RoomModifierID roomModifierID) => RoomModifier.Get(roomModifierID) != null;
}
