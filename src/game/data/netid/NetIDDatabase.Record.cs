namespace Cindervale;

public sealed partial class NetIDDatabase
{
    private const byte HeaderByte_CreatureStructs = 1;
    private const byte HeaderByte_DungeonRoomObjectStructs = 2;
    private const byte HeaderByte_GameStructs = 3;
    private const byte HeaderByte_GibStructs = 4;
    private const byte HeaderByte_PlayerStructs = 5;
    private const byte HeaderByte_ProjectileStructs = 6;
    private const byte HeaderByte_DungeonRoomStructs = 7;
    private const byte HeaderByte_InventoryItemStructs = 8;

    /// <summary>False while it is being read, and for ever if its end was missing.</summary>
    public readonly bool hasFinishedConstructing;

    public void AddBytesToWriter(DataWriter writer)
    {
        PutTable(writer, HeaderByte_CreatureStructs, creatureStructs, static (record, to) => record.AddBytesToWriter(to));
        PutTable(writer, HeaderByte_DungeonRoomObjectStructs, dungeonRoomObjectStructs, static (record, to) => record.AddBytesToWriter(to));
        PutTable(writer, HeaderByte_GibStructs, gibStructs, static (record, to) => record.AddBytesToWriter(to));
        PutTable(writer, HeaderByte_PlayerStructs, playerStructs, static (record, to) => record.AddBytesToWriter(to));
        PutTable(writer, HeaderByte_ProjectileStructs, projectileStructs, static (record, to) => record.AddBytesToWriter(to));
        PutTable(writer, HeaderByte_DungeonRoomStructs, dungeonRoomStructs, static (record, to) => record.AddBytesToWriter(to));
        PutTable(writer, HeaderByte_InventoryItemStructs, inventoryItemStructs, static (record, to) => record.AddBytesToWriter(to));
        writer.Put(HeaderByte_Stop);
    }

    private static void PutTable<T>(DataWriter writer, byte tag, OrderedMap<NetID, T> table, Action<T, DataWriter> put)
    {
        if (table.Count == 0)
            return;
        writer.Put(tag);
        writer.Put(checked((ushort)table.Count));
        foreach (var record in table.Values)
            put(record, writer);
    }

    /// <summary>Records whose numbers clash are dropped with a warning.</summary>
    /// <exception cref="DamagedDataException">Something cannot be read; the whole run is then not to be played.</exception>
    public NetIDDatabase(DataReader reader, GameStruct gameStruct)
    {
        parentGameStruct = gameStruct;
        while (reader.AvailableBytes > 0)
        {
            byte tag = reader.GetByte();
            switch (tag)
            {
                case 0:
                    break;
                case HeaderByte_CreatureStructs:
                    Adopt(reader, from => new CreatureStruct(from, gameStruct));
                    break;
                case HeaderByte_DungeonRoomObjectStructs:
                    Adopt(reader, DungeonRoomObjectStruct.NewFromReader);
                    break;
                case HeaderByte_GameStructs:
                    // Only a server files runs here. Their numbers count, the runs themselves do not, and none may hold another one: a
                    // damaged file could go on like that until the stack ends.
                    if (gameStruct.isInsideAnotherRun)
                        throw new DamagedDataException("A run inside a run holds runs.");
                    for (int left = reader.CheckCount(reader.GetUShort()); left > 0; left--)
                        currentNetIDs.Add(new GameStruct(reader, isInsideAnotherRun: true).netID);
                    break;
                case HeaderByte_GibStructs:
                    Adopt(reader, GibStruct.NewFromReader);
                    break;
                case HeaderByte_PlayerStructs:
                    Adopt(reader, static from => new PlayerStruct(from, "NetIDDatabase constructor"));
                    break;
                case HeaderByte_ProjectileStructs:
                    Adopt(reader, static from => new ProjectileStruct(from));
                    break;
                case HeaderByte_DungeonRoomStructs:
                    Adopt(reader, static from => new DungeonRoomStruct(from));
                    break;
                case HeaderByte_InventoryItemStructs:
                    Adopt(reader, InventoryItemStruct.NewFromReader);
                    break;
                case HeaderByte_Stop:
                    hasFinishedConstructing = true;
                    return;
                default:
                    reader.OnUnknownTag($"ERROR: NetIDDatabase does not have a case for headerByte {tag}");
                    break;
            }
        }
    }

    private void Adopt(DataReader reader, Func<DataReader, NetworkedCinderClass> read)
    {
        for (int left = reader.CheckCount(reader.GetUShort()); left > 0; left--)
            AdoptStruct(read(reader));
    }
}
