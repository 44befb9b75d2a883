namespace Cindervale;

public sealed partial class NetIDDatabase
{
    // Whoever refers to others comes after them.
    private static readonly RecordFields<NetIDDatabase> fields = new("ERROR: NetIDDatabase does not have a case for headerByte")
    {
        {
            1, static it => it.creatureStructs.Count > 0,
            static (it, to) => PutTable(to, it.creatureStructs, static (record, to) => record.AddBytesToWriter(to)),
            static (it, from) => it.Adopt(from, it.creatureStructs, static from => new CreatureStruct(from))
        },
        {
            2, static it => it.dungeonRoomObjectStructs.Count > 0,
            static (it, to) => PutTable(to, it.dungeonRoomObjectStructs, static (record, to) => record.AddBytesToWriter(to)),
            static (it, from) => it.Adopt(from, it.dungeonRoomObjectStructs, DungeonRoomObjectStruct.NewFromReader)
        },
        {
            4, static it => it.gibStructs.Count > 0, static (it, to) => PutTable(to, it.gibStructs, static (record, to) => record.AddBytesToWriter(to)),
            static (it, from) => it.Adopt(from, it.gibStructs, GibStruct.NewFromReader)
        },
        {
            5, static it => it.playerStructs.Count > 0, static (it, to) => PutTable(to, it.playerStructs, static (record, to) => record.AddBytesToWriter(to)),
            static (it, from) => it.Adopt(from, it.playerStructs, static from => new PlayerStruct(from, nameof(NetIDDatabase)))
        },
        {
            6, static it => it.projectileStructs.Count > 0,
            static (it, to) => PutTable(to, it.projectileStructs, static (record, to) => record.AddBytesToWriter(to)),
            static (it, from) => it.Adopt(from, it.projectileStructs, static from => new ProjectileStruct(from))
        },
        {
            7, static it => it.dungeonRoomStructs.Count > 0,
            static (it, to) => PutTable(to, it.dungeonRoomStructs, static (record, to) => record.AddBytesToWriter(to)),
            static (it, from) => it.Adopt(from, it.dungeonRoomStructs, static from => new DungeonRoomStruct(from))
        },
        {
            8, static it => it.inventoryItemStructs.Count > 0,
            static (it, to) => PutTable(to, it.inventoryItemStructs, static (record, to) => record.AddBytesToWriter(to)),
            static (it, from) => it.Adopt(from, it.inventoryItemStructs, InventoryItemStruct.NewFromReader)
        },

        { 3, static (it, from) => it.CountRunsOfServer(from) },
    };

    /// <summary>False while it is being read, and for ever if its end was missing.</summary>
    public readonly bool hasFinishedConstructing;

    public void AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    private static void PutTable<T>(DataWriter writer, OrderedMap<NetID, T> table, Action<T, DataWriter> put)
    {
        writer.Put(checked((ushort)table.Count));
        foreach (var record in table.Values)
            put(record, writer);
    }

    /// <summary>Records whose numbers clash are dropped with a warning.</summary>
    /// <exception cref="DamagedDataException">Something cannot be read; the whole run is then not to be played.</exception>
    public NetIDDatabase(DataReader reader, GameStruct gameStruct)
    {
        parentGameStruct = gameStruct;
        hasFinishedConstructing = fields.Read(this, reader);
    }

    /// <summary>
    /// Only a server files runs here. Their numbers count, the runs themselves do not, and none may hold another one: a damaged file could go on like that
    /// until the stack ends.
    /// </summary>
    private void CountRunsOfServer(DataReader reader)
    {
        if (parentGameStruct!.isInsideAnotherRun)
            throw new DamagedDataException("A run inside a run holds runs.");
        for (int left = reader.CheckRecords(reader.GetUShort()); left > 0; left--)
            currentNetIDs.Add(new GameStruct(reader, isInsideAnotherRun: true).netID);
    }

    private void Adopt<T>(DataReader reader, OrderedMap<NetID, T> table, Func<DataReader, NetworkedCinderClass> read)
    {
        int count = reader.CheckRecords(reader.GetUShort());
        table.EnsureCapacity(table.Count + count);
        currentNetIDs.EnsureCapacity(currentNetIDs.Count + count);
        for (int i = 0; i < count; i++)
            AdoptStruct(read(reader));
    }
}
