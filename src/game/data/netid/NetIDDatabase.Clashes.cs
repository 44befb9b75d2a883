/*
 * Checks records for missing or doubled numbers before they are inserted, and repairs an item
 * filed under number zero. AssertStructIsValid logs and raises the flag for such an item;
 * CheckIfAnyInsertedStructAlreadyUsesNetID compares a newcomer with the record that holds its
 * number and leaves the decision to the caller. FixItemsWithNetIDZero works on a filled database:
 * it vacuums, files the item under a fresh number and then renames it in its owner's inventory.
 */
namespace Cindervale;

/// <summary>One number must never name two records: the checks before each insertion, and the cure for an item without a number.</summary>
public sealed partial class NetIDDatabase
{
    /// <summary>An item without a number came in: runs of old versions can hold one.</summary>
    public bool errorDuringConstructing_anItemHasNetIDUshortValueZero;

    /// <summary>Logs what is wrong with a record that is about to come in, but refuses nothing.</summary>
    public void AssertStructIsValid(NetworkedCinderClass record)
    {
        string name = record.GetType().Name;
        if (!record.netID.HasValue)
        {
            // Once raised, the flag stays up whatever records follow; here only items raise it.
            errorDuringConstructing_anItemHasNetIDUshortValueZero |= record is InventoryItemStruct;
            GetTotalNetIDsInUse(out int master, out int temp);
            // A warning while the database is being built, when an old run may bring such a
            // record; an error afterwards.
            Log.Write(hasFinishedConstructing ? LogType.Error : LogType.Warning,
                $"{(hasFinishedConstructing ? "ERROR" : "WARNING")}: Shouldn't be adding networked class {name} to netIDDatabase. " +
                $"cinderClass.netID.ushortValue == 0{(record is WaypointStruct ? ".\nClass is WaypointStruct" : "")}." +
                $"\nTotal master NetIDs in use: {master}.\nTotal temp NetIDs in use: {temp}");
        }

        if (record.parentNetIDDatabase == null)
            Log.Error($"ERROR: Shouldn't be adding networked class {name} to netIDDatabase. cinderClass.parentNetIDDatabase is null.");
        else if (record.parentNetIDDatabase != this)
            Log.Error($"ERROR: Shouldn't be adding networked class {name} to netIDDatabase. cinderClass.parentNetIDDatabase doesn't match this db");
    }

    /// <summary>Whether a record may come in under a number. One that is here already is neither a clash nor inserted again.</summary>
    public void CheckIfAnyInsertedStructAlreadyUsesNetID(
        NetID netID, NetworkedCinderClass record, out bool clashes, out bool okayToInsert, out string? details)
    {
        // A free number gives okayToInsert, one held by a different record gives clashes and a
        // report; the two are never true together.
        var existing = FindAny(netID);
        okayToInsert = existing == null;
        clashes = existing != null && !IsTheSame(existing, record);
        details = clashes ? ClashReport(netID, existing!) : null;
    }

    /// <summary>
    /// The same object, or two of one kind that are roughly the same, such as a second copy of a
    /// record. Records of different kinds, and kinds without a row here, match only as one and the
    /// same object; otherwise they clash.
    /// </summary>
    private static bool IsTheSame(NetworkedCinderClass existing, NetworkedCinderClass record) => existing == record || (existing, record) switch
    {
        (CreatureStruct a, CreatureStruct b) => a.IsRoughlySameAs(b),
        (DungeonRoomObjectStruct a, DungeonRoomObjectStruct b) => a.IsRoughlySameAs(b),
        (GibStruct a, GibStruct b) => a.IsRoughlySameAs(b),
        (ProjectileStruct a, ProjectileStruct b) => a.IsRoughlySameAs(b),
        (InventoryItemStruct a, InventoryItemStruct b) => a.IsRoughlySameAs(b),
        (DungeonRoomStruct a, DungeonRoomStruct b) => a.IsRoughlySameAs(b),
        (PlayerStruct a, PlayerStruct b) => a.IsRoughlySameAs(b),
        _ => false,
    };

    /// <summary>
    /// The switch binds tighter than the plus, so it chooses only the end of the text; a kind
    /// without a row adds nothing.
    /// </summary>
    private string ClashReport(NetID netID, NetworkedCinderClass existing) =>
        $"CLASH: A struct has already been inserted with netID {netID}\nType: {existing.GetType().Name}" + existing switch
        {
            CreatureStruct creature => $". Creature name: {creature.name}. BelongsToAPlayer: {creature.BelongsToAPlayer}" +
                $". BodyID: {creature.creatureBodyID}{RoomDetails(creature.parentDungeonRoomNetID)}",
            DungeonRoomObjectStruct roomObject =>
                $". DungeonRoomObjectID: {roomObject.id}{RoomDetails(roomObject.parentDungeonRoomNetID)}",
            GibStruct gib => $". GibID: {gib.id}{RoomDetails(gib.parentDungeonRoomNetID)}",
            ProjectileStruct projectile => $". ProjectileID: {projectile.id}{RoomDetails(projectile.parentDungeonRoomNetID)}",
            InventoryItemStruct item =>
                $". InventoryItemID: {item.itemID}. Item name: {item.Name}. BelongsToMerchant: {item.ParentCreatureStruct is { IsMerchant: true }}" +
                    $". parentInventoryNetID: {item.parentInventoryNetID}" +
                    (item.ParentCreatureStruct is { } owner ? $". parentCreatureStruct.Name: {owner.name}" : ". parentCreatureStruct: Null"),
            DungeonRoomStruct room => $". DungeonRoomID: {room.roomID}. RoomNumber: {room.roomNumber}",
            PlayerStruct player => $". Player name: {player.name}",
            _ => "",
        };

    /// <summary>
    /// A room that isn't found is written as Null, so a missing room doesn't stop the report.
    /// </summary>
    private string RoomDetails(NetID roomNetID) => $". Parent room: ({GetDungeonRoomStruct(roomNetID)?.ToString() ?? "Null"})";

    /// <summary>Gives the item that came without a number one of its own, and tells its owner.</summary>
    public void FixItemsWithNetIDZero()
    {
        const string Here = "NetIDDatabase.FixItemsWithNetIDZero: ";
        if (GetInventoryItemStruct(NetID.zero) is not { } item)
            return;

        Log.Info($"{Here}itemStruct detected using netID zero.");
        GetTotalNetIDsInUse(out int master, out _);
        Log.Info($"{Here}Total master NetIDs in use before vacuuming: {master}");
        Log.Info($"{Here}Vacuuming...");
        // Comes before the second count, so that numbers it frees are there for the item.
        Vacuum();
        GetTotalNetIDsInUse(out master, out _);
        // A ushort has 65535 numbers besides zero, so with 65535 in use there is none left to
        // give.
        bool hasRoom = master < ushort.MaxValue;
        Log.Info($"{Here}Total master NetIDs in use after vacuuming: {master} -- {(hasRoom ? "good" : "bad")}");
        if (!hasRoom)
        {
            // Leaves before the removal below, so the item isn't taken out without a number to go
            // back in under.
            Log.Warn($"WARNING: {Here}No ushorts available after vacuuming. Abandoning the fix.");
            return;
        }

        // The entry under zero goes first, while the item still has that number; InsertNewStruct
        // then gives it a new one.
        RemoveInventoryItemStruct(NetID.zero, out bool removed);
        if (!removed) // the vacuum took it: nobody owned it
            return;
        InsertNewStruct(item, NetIDType.Master);
        // The item is filed by now. What is left is its owner's reference, and without a creature
        // there is none to mend here.
        if (GetCreatureStruct(item.parentInventoryNetID) is not { } creature)
            return;

        Log.Info($"{Here}Remapping item {item.itemID} ({item.GetType().Name}) from netID zero to netID {item.netID}");
        Log.Info($"{Here}itemStruct.parentInventoryNetID: {item.parentInventoryNetID}");
        Log.Info($"{Here}creatureStruct.netID: {creature.netID}");
        // The inventory names its items by number and would otherwise still point to zero, where
        // the item no longer is.
        creature.inventoryStruct.RemapItemNetIDs(NetID.zero, item.netID);
    }
}
