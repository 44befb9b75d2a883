/*
 * Files records in the table of their kind and reserves their numbers. InsertNewStruct numbers a
 * record first and then takes the same way as AdoptStruct, which serves records that already carry
 * a number, such as those Adopt reads from a DataReader. AdoptStruct picks the table by the
 * record's runtime type, and the typed methods all end in the private Insert. There the clash
 * check decides, and an accepted record enters its table and currentNetIDs together.
 */
namespace Cindervale;

/// <summary>How records come in. They never throw: what is refused stands in the log.</summary>
public sealed partial class NetIDDatabase
{
    /// <summary>Numbers a new record, makes it ours and files it.</summary>
    /// <returns>False if it was refused.</returns>
    public bool InsertNewStruct(NetworkedCinderClass record, NetIDType netIDType)
    {
        // The number has to come first, because Insert uses record.netID both for the clash check
        // and as the key in the table.
        record.AssignNewNetID(this, netIDType);
        return AdoptStruct(record);
    }

    /// <summary>Files a record that came with its number.</summary>
    public bool AdoptStruct(NetworkedCinderClass record)
    {
        record.parentNetIDDatabase = this;
        bool inserted = false;
        // Subclasses go with their base: a TrapStruct matches DungeonRoomObjectStruct and lands in
        // that table. A record that fits no case leaves inserted false.
        switch (record)
        {
            case CreatureStruct creature:
                InsertCreatureStruct(creature, true, out inserted);
                break;
            case DungeonRoomObjectStruct roomObject:
                InsertDungeonRoomObjectStruct(roomObject, true, out inserted);
                break;
            case GibStruct gib:
                InsertGibStruct(gib, true, out inserted);
                break;
            case PlayerStruct player:
                InsertPlayerStruct(player, true, out inserted);
                break;
            case ProjectileStruct projectile:
                InsertProjectileStruct(projectile, true, out inserted);
                break;
            case DungeonRoomStruct room:
                InsertDungeonRoomStruct(room, true, out inserted);
                break;
            case InventoryItemStruct item:
                InsertInventoryItemStruct(item, true, out inserted);
                break;
        }

        return inserted;
    }

    /// <summary>
    /// The typed methods let a caller pass false to keep a clash out of the log; inserted tells the
    /// outcome either way.
    /// </summary>
    public void InsertCreatureStruct(CreatureStruct creatureStruct, bool warnIfAlreadyExists, out bool inserted) =>
        Insert(creatureStructs, creatureStruct, warnIfAlreadyExists, out inserted);

    public void InsertDungeonRoomObjectStruct(DungeonRoomObjectStruct objectStruct, bool warnIfAlreadyExists, out bool inserted) =>
        Insert(dungeonRoomObjectStructs, objectStruct, warnIfAlreadyExists, out inserted);

    public void InsertGibStruct(GibStruct gibStruct, bool warnIfAlreadyExists, out bool inserted) =>
        Insert(gibStructs, gibStruct, warnIfAlreadyExists, out inserted);

    public void InsertPlayerStruct(PlayerStruct playerStruct, bool warnIfAlreadyExists, out bool inserted) =>
        Insert(playerStructs, playerStruct, warnIfAlreadyExists, out inserted);

    public void InsertProjectileStruct(ProjectileStruct projectileStruct, bool warnIfAlreadyExists, out bool inserted) =>
        Insert(projectileStructs, projectileStruct, warnIfAlreadyExists, out inserted);

    public void InsertDungeonRoomStruct(DungeonRoomStruct roomStruct, bool warnIfAlreadyExists, out bool inserted) =>
        Insert(dungeonRoomStructs, roomStruct, warnIfAlreadyExists, out inserted);

    public void InsertInventoryItemStruct(InventoryItemStruct itemStruct, bool warnIfAlreadyExists, out bool inserted) =>
        Insert(inventoryItemStructs, itemStruct, warnIfAlreadyExists, out inserted);

    private void Insert<T>(OrderedMap<NetID, T> table, T record, bool warnIfAlreadyExists, out bool inserted) where T : NetworkedCinderClass
    {
        AssertStructIsValid(record);
        CheckIfAnyInsertedStructAlreadyUsesNetID(record.netID, record, out bool clashes, out inserted, out string? details);
        if (clashes && warnIfAlreadyExists)
        {
            // T is the type of the table, not of the record, so a clashing TrapStruct is reported
            // under InsertDungeonRoomObjectStruct.
            Log.Warn(typeof(T) == typeof(GibStruct)
                ? $"WARNING: NetIDDatabase.InsertGibStruct: gibStructs already contains key for NetID {record.netID}\n{details}"
                : $"WARNING: NetIDDatabase.Insert{typeof(T).Name}: {details}");
        }

        if (inserted)
        {
            table.Add(record.netID, record);
            // Reserves a number that came with its record, so that GetNewNetID skips it. A number
            // from GetNewNetID is in the set already, and adding it again changes nothing.
            currentNetIDs.Add(record.netID);
        }
    }
}
