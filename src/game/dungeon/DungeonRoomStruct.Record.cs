namespace Cindervale;

public partial class DungeonRoomStruct
{
    private const byte HeaderByte_DungeonRoomID = 1;
    private const byte HeaderByte_WallVectors = 2;
    private const byte HeaderByte_DecalStructs = 3;
    private const byte HeaderByte_RoomNumber = 4;
    private const byte HeaderByte_NetID = 5;
    private const byte HeaderByte_RandomRoomSkinIDOverride = 6;
    private const byte HeaderByte_RoomModifiers = 7;
    private const byte HeaderByte_Stopwatch = 8;
    private const byte HeaderByte_Journal_EnemiesSpawned = 9;
    private const byte HeaderByte_Journal_SoulsSpawned = 10;
    private const byte HeaderByte_IsKittenChamber = 11;
    private const byte HeaderByte_RoomModifierCustomDatas = 12;
    private const byte HeaderByte_SpawnPointObjectNetID = 13;

    private const int BytesOfCell = 8;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_DungeonRoomID);
        writer.Put(roomID);
        if (wallVectors.Count > 0)
        {
            writer.ResizeForUpcomingExtraBytes(wallVectors.Count * BytesOfCell + 5);
            writer.Put(HeaderByte_WallVectors);
            writer.Put(wallVectors.Count);
            foreach (var cell in wallVectors)
                writer.Put(cell);
        }

        if (decalStructs.Count > 0)
        {
            writer.ResizeForUpcomingExtraBytes(decalStructs.Count * DecalStruct.ExpectedExtraBytes + 5);
            writer.Put(HeaderByte_DecalStructs);
            writer.Put(decalStructs.Count);
            foreach (var decal in decalStructs)
                decal.AddBytesToWriter(writer);
        }

        writer.PutFieldIfSet(HeaderByte_RoomNumber, roomNumber);
        writer.PutFieldIfSet(HeaderByte_NetID, netID);
        writer.PutFieldIfSet(HeaderByte_RandomRoomSkinIDOverride, randomRoomSkinIDOverride);
        if (roomModifierIDs.Count > 0)
        {
            writer.Put(HeaderByte_RoomModifiers);
            writer.Put((byte)roomModifierIDs.Count);
            foreach (var roomModifierID in roomModifierIDs)
                writer.Put(roomModifierID);
        }

        if (stopwatch.IsWorthAddingToWriter)
        {
            writer.Put(HeaderByte_Stopwatch);
            stopwatch.AddBytesToWriter(writer);
        }

        writer.PutFieldIfSet(HeaderByte_Journal_EnemiesSpawned, journal_enemiesSpawned);
        writer.PutFieldIfSet(HeaderByte_Journal_SoulsSpawned, journal_soulsSpawned);
        if (isKittenChamber)
            writer.Put(HeaderByte_IsKittenChamber);
        if (dict_roomModifierCustomDatas.Count > 0)
        {
            writer.Put(HeaderByte_RoomModifierCustomDatas);
            writer.Put((byte)dict_roomModifierCustomDatas.Count);
            foreach (var data in dict_roomModifierCustomDatas.Values)
                data.AddBytesToWriter(writer);
        }

        writer.PutFieldIfSet(HeaderByte_SpawnPointObjectNetID, spawnPointObjectNetID);
        writer.Put(HeaderByte_Stop);
    }

    public DungeonRoomStruct(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_DungeonRoomID:
                    roomID = reader.GetKnown<DungeonRoomID>();
                    break;
                case HeaderByte_WallVectors:
                    int totalCells = reader.CheckCount(reader.GetInt(), BytesOfCell);
                    wallVectors.EnsureCapacity(totalCells);
                    for (int i = 0; i < totalCells; i++)
                        AddWallVector(ReadCell(reader));
                    break;
                case HeaderByte_DecalStructs:
                    for (int left = reader.CheckCount(reader.GetInt()); left > 0; left--)
                        decalStructs.Add(new DecalStruct(reader));
                    break;
                case HeaderByte_RoomNumber:
                    roomNumber = reader.GetUShort();
                    break;
                case HeaderByte_NetID:
                    netID = reader.GetNetID();
                    break;
                case HeaderByte_RandomRoomSkinIDOverride:
                    randomRoomSkinIDOverride = reader.GetKnown<DungeonRoomSkinID>();
                    break;
                case HeaderByte_RoomModifiers:
                    for (int left = reader.GetByte(); left > 0; left--)
                        ImportRoomModifierID(reader.Get<RoomModifierID>());
                    break;
                case HeaderByte_Stopwatch:
                    stopwatch = new Stopwatch(reader);
                    break;
                case HeaderByte_Journal_EnemiesSpawned:
                    journal_enemiesSpawned = reader.GetUShort();
                    break;
                case HeaderByte_Journal_SoulsSpawned:
                    journal_soulsSpawned = reader.GetUShort();
                    break;
                case HeaderByte_IsKittenChamber:
                    isKittenChamber = true;
                    break;
                case HeaderByte_RoomModifierCustomDatas:
                    for (int left = reader.GetByte(); left > 0; left--)
                    {
                        var data = RoomModifierCustomData.NewFromReader(reader);
                        if (IsKnown(data.roomModifierID))
                            dict_roomModifierCustomDatas[data.roomModifierID] = data;
                    }

                    break;
                case HeaderByte_SpawnPointObjectNetID:
                    spawnPointObjectNetID = reader.GetNetID();
                    break;
                default:
                    reader.OnUnknownTag($"ERROR: DungeonRoomStruct does not have a case for header byte {tag}");
                    return;
            }
        }
    }

    private static Vector2 ReadCell(DataReader reader)
    {
        var cell = SpawnVector.FromReader(reader);
        return float.IsInteger(cell.X) && float.IsInteger(cell.Y)
            ? cell
            : throw new DamagedDataException($"There is no cell {cell}.");
    }

    private void ImportRoomModifierID(RoomModifierID roomModifierID)
    {
        if (!IsKnown(roomModifierID))
            Log.Warn($"Room {roomNumber}: there is no rule {roomModifierID}; the room goes without it.");
        else if (!roomModifierIDs.Contains(roomModifierID))
            roomModifierIDs.Add(roomModifierID);
    }

    private static bool IsKnown(RoomModifierID roomModifierID) => RoomModifier.Get(roomModifierID) != null;

    /// <summary>Shares nothing with this one.</summary>
    public DungeonRoomStruct CreateCopy()
    {
        var writer = new DataWriter();
        AddBytesToWriter(writer);
        return new DungeonRoomStruct(new DataReader(writer.ToArray()));
    }
}
