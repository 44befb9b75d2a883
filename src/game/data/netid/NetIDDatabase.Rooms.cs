/*
 * Answers questions about a room by filtering the tables of the database. Callers name the room by
 * its NetID or by its room number; a number is first turned into the room's record, whose netID
 * then selects the contents. The private queries CreaturesIn, ObjectsIn and GibsIn hold the
 * filter, and the public methods narrow, count or copy what they yield. Lists are new, but the
 * records in them are the filed ones, so changing one changes the database.
 */
namespace Cindervale;

/// <summary>What is in a room. Records only name their room, so each question walks a whole table: ask once, not in every frame.</summary>
public sealed partial class NetIDDatabase
{
    /// <summary>
    /// Null if no room has the number. Room 0 is the home room, so 0 is a valid question and not a
    /// sign for none.
    /// </summary>
    public DungeonRoomStruct? GetDungeonRoomStructWithRoomNumber(ushort roomNumber) =>
        dungeonRoomStructs.Values.FirstOrDefault(room => room.roomNumber == roomNumber);

    public bool HasDungeonRoomStructWithRoomNumber(ushort roomNumber) => GetDungeonRoomStructWithRoomNumber(roomNumber) != null;

    #region Creatures

    /// <summary>
    /// Evaluated lazily: each enumeration walks the table again and sees its state at that time.
    /// The public methods that return lists copy the result, so later inserts and removals do not
    /// alter a list already handed out.
    /// </summary>
    private IEnumerable<CreatureStruct> CreaturesIn(NetID roomNetID) =>
        creatureStructs.Values.Where(creature => creature.parentDungeonRoomNetID == roomNetID);

    /// <summary>Players' creatures too.</summary>
    public List<CreatureStruct> GetCreatureStructsForDungeonRoom(NetID roomNetID) => [.. CreaturesIn(roomNetID)];

    public CreatureStruct? GetCreatureStruct(NetID roomNetID, CreatureTemplateID creatureTemplateID) =>
        CreaturesIn(roomNetID).FirstOrDefault(creature => creature.creatureTemplateID == creatureTemplateID);

    /// <summary>
    /// Null has two meanings here: the room is unknown, which is logged, or no creature in it has
    /// the tag, which is not.
    /// </summary>
    public CreatureStruct? GetCreatureStruct(ushort roomNumber, TagID tagID)
    {
        if (GetDungeonRoomStructWithRoomNumber(roomNumber) is { } room)
            return CreaturesIn(room.netID).FirstOrDefault(creature => creature.tagID == tagID);
        Log.Warn($"WARNING: NetIDDatabase.GetCreatureStruct: roomStruct is null for roomNumber {roomNumber}");
        return null;
    }

    public int GetTotalKittensForDungeonRoom(NetID roomNetID) => CreaturesIn(roomNetID).Count(static creature => creature.IsKitten);

    /// <summary>How many of them will drop when the creatures of the room die.</summary>
    public int GetTotalPendingGibIDsForDeathForDungeonRoom(NetID roomNetID, GibID gibID) =>
        CreaturesIn(roomNetID).Sum(creature => creature.gibIDsToSpawnOnDeath.Count(id => id == gibID));

    /// <summary>Counts those that lie in the room, wherever their bearer is said to be.</summary>
    public int GetTotalTemporaryItemsHeldForDungeonRoom(NetID roomNetID, TemporaryItemID temporaryItemID) =>
        creatureStructs.Values.Count(creature =>
            creature.holdingImportantGibNetID.HasValue &&
            GetGibStruct(creature.holdingImportantGibNetID) is { } gib &&
            gib.parentDungeonRoomNetID == roomNetID &&
            gib.id.ToTemporaryItemID() == temporaryItemID);

    #endregion

    #region Objects of the room

    private IEnumerable<DungeonRoomObjectStruct> ObjectsIn(NetID roomNetID) =>
        dungeonRoomObjectStructs.Values.Where(roomObject => roomObject.parentDungeonRoomNetID == roomNetID);

    /// <summary>
    /// Compares the id only. Callers that need a certain class still have to check the type.
    /// </summary>
    private IEnumerable<DungeonRoomObjectStruct> ObjectsIn(NetID roomNetID, DungeonRoomObjectID objectID) =>
        ObjectsIn(roomNetID).Where(roomObject => roomObject.id == objectID);

    public List<DungeonRoomObjectStruct> GetDungeonRoomObjectStructsForRoom(NetID roomNetID) => [.. ObjectsIn(roomNetID)];

    public List<DungeonRoomObjectStruct> GetDungeonRoomObjectStructsForRoom(NetID roomNetID, DungeonRoomObjectID objectID) =>
        [.. ObjectsIn(roomNetID, objectID)];

    public DungeonRoomObjectStruct? GetDungeonRoomObjectStructForRoom(NetID roomNetID, DungeonRoomObjectID objectID) =>
        ObjectsIn(roomNetID, objectID).FirstOrDefault();

    /// <summary>
    /// Stops at the first match, so it is cheaper than fetching the list to look at its count.
    /// </summary>
    public bool DungeonRoomObjectExistsInRoom(NetID roomNetID, DungeonRoomObjectID objectID) => ObjectsIn(roomNetID, objectID).Any();

    public DungeonRoomObjectStruct? GetSpawnPointStructForRoom(NetID roomNetID) =>
        GetDungeonRoomObjectStructForRoom(roomNetID, DungeonRoomObjectID.SpawnPoint);

    /// <summary>
    /// Only the first object with this id is looked at; if it is not a CorridorStruct, the answer
    /// is null.
    /// </summary>
    public CorridorStruct? GetEasternCorridorStructForDungeonRoom(NetID roomNetID) =>
        GetDungeonRoomObjectStructForRoom(roomNetID, DungeonRoomObjectID.CorridorEast) as CorridorStruct;

    /// <summary>
    /// Selects by class and not by id, so traps of different ids come back together.
    /// </summary>
    public List<TrapStruct> GetTrapStructsForDungeonRoom(NetID roomNetID) => [.. ObjectsIn(roomNetID).OfType<TrapStruct>()];

    /// <summary>
    /// The type filter comes before the choice: if the first object with the id is no TrapStruct
    /// but the second is, the second is returned.
    /// </summary>
    public TrapStruct? GetTrapStructForDungeonRoom(NetID roomNetID, DungeonRoomObjectID objectID) =>
        ObjectsIn(roomNetID, objectID).OfType<TrapStruct>().FirstOrDefault();

    public WaypointStruct? GetWaypointStructForRoomNumber(ushort roomNumber)
    {
        // A room without a waypoint gives null without a warning; only a missing room is logged.
        if (GetDungeonRoomStructWithRoomNumber(roomNumber) is { } room)
            return GetDungeonRoomObjectStructForRoom(room.netID, DungeonRoomObjectID.Waypoint) as WaypointStruct;
        Log.Warn($"WARNING: NetIDDatabase.GetWaypointStructForRoomNumber: homeRoomStruct is null for roomNumber {roomNumber}");
        return null;
    }

    public void UnlockAllDoorsForRoom(ushort roomNumber)
    {
        if (GetDungeonRoomStructWithRoomNumber(roomNumber) is not { } room)
            return;
        // A door must have both the id Door and the door class to be opened. Setting doorState
        // while the query runs is no trouble, since the filter reads neither more nor less than
        // room, id and type.
        foreach (var door in ObjectsIn(room.netID, DungeonRoomObjectID.Door).OfType<DungeonRoomObjectStruct_Door>())
            door.doorState = DoorState.Open;
    }

    #endregion

    #region Projectiles and gibs

    private IEnumerable<GibStruct> GibsIn(NetID roomNetID) => gibStructs.Values.Where(gib => gib.parentDungeonRoomNetID == roomNetID);

    public List<ProjectileStruct> GetProjectileStructsForDungeonRoom(NetID roomNetID) =>
        [.. projectileStructs.Values.Where(projectile => projectile.parentDungeonRoomNetID == roomNetID)];

    public List<GibStruct> GetGibStructsForDungeonRoom(NetID roomNetID) => [.. GibsIn(roomNetID)];
    /// <summary>
    /// With several gibs of the same id in the room, the one filed first is returned; null if there
    /// is none.
    /// </summary>
    public GibStruct? GetGibStructForRoom(NetID roomNetID, GibID gibID) => GibsIn(roomNetID).FirstOrDefault(gib => gib.id == gibID);

    #endregion
}
