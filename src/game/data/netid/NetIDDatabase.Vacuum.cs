namespace Cindervale;

/// <summary>Forgets what lies far behind the party, so that runs stay small. Runs before each save.</summary>
public sealed partial class NetIDDatabase
{
    // Counted back from the current room.
    private const int RoomsThatStayUntidy = 5;
    private const int RoomsThatStayWhole = 10;

    /// <summary>
    /// Rooms further back lose their marks and loose gibs; still older ones everything but their record, and the doors towards them close.
    /// </summary>
    public void Vacuum()
    {
        var untidy = Tidy();
        if (untidy.Count == 0)
            return;

        var run = parentGameStruct!;
        int lastWhole = run.CurrentRoomNumber - RoomsThatStayWhole;
        var home = GetDungeonRoomStructWithRoomNumber(0);
        if (home != null && lastWhole > 0)
            CloseDoor(home.GetEasternDoorStruct(this));
        // Every waypoint leads home, and the one there only leads back to the room from which it was last reached.
        var reachable = home != null && GetWaypointStructForRoomNumber(0)?.ConnectedWaypointStruct is { } target ? target.parentDungeonRoomNetID : NetID.zero;
        HashSet<NetID> emptied = [];
        foreach (var room in untidy)
        {
            if (room.roomNumber > lastWhole || room.wallVectors.Count == 0) // the latter was emptied before
                continue;
            if (room.roomNumber < lastWhole && room.netID != reachable)
            {
                emptied.Add(room.netID);
                continue;
            }
            CloseDoor(room.GetWesternDoorStruct(this));
            if (room.roomNumber < lastWhole)
                CloseDoor(room.GetEasternDoorStruct(this));
        }

        if (lastWhole > 1)
        {
            if (emptied.Count > 0)
                Empty(emptied);
            TrimBuybackItems(run.Ruleset.MerchantBuybackItemLimit);
        }
    }

    /// <summary>Only the marks and loose gibs: of an online run, each machine has some that no other knows.</summary>
    /// <returns>The rooms that lie so far behind.</returns>
    public List<DungeonRoomStruct> Tidy()
    {
        if (parentGameStruct is not { highestRoomNumberReached: > RoomsThatStayUntidy, gameMode: null or { AllowVacuuming: true } } run ||
            run.CurrentDungeonRoomStruct is not { roomNumber: > RoomsThatStayUntidy and var current })
        {
            return [];
        }

        var rooms = dungeonRoomStructs.Values.Where(room => room.roomNumber != 0 && room.roomNumber < current - RoomsThatStayUntidy).ToList();
        foreach (var room in rooms)
            room.decalStructs.Clear();
        var netIDs = rooms.Select(static room => room.netID).ToHashSet();
        foreach (var gib in gibStructs.Values)
        {
            if (!gib.isImportant && netIDs.Contains(gib.parentDungeonRoomNetID))
                RemoveGibStruct(gib.netID);
        }

        return rooms;
    }

    /// <summary>Only the records of the rooms stay, with their numbers and statistics, and whoever belongs to a player.</summary>
    private void Empty(HashSet<NetID> rooms)
    {
        bool Goes(CreatureStruct creature) => !creature.BelongsToAPlayer && rooms.Contains(creature.parentDungeonRoomNetID);

        foreach (var item in inventoryItemStructs.Values)
        {
            var creature = GetCreatureStruct(item.parentInventoryNetID);
            var roomObject = GetDungeonRoomObjectStruct(item.parentInventoryNetID);
            bool isOrphan = creature == null && roomObject == null;
            if (isOrphan)
            {
                Log.Warn($"WARNING: NetIDDatabase.Vacuum: Vacuuming itemStruct with netID {item.netID} ({item.itemID}) " +
                    "because its parentInventoryNetID is zero");
            }

            if (isOrphan || creature != null && Goes(creature) || roomObject != null && rooms.Contains(roomObject.parentDungeonRoomNetID))
                RemoveInventoryItemStruct(item.netID, out _);
        }

        foreach (var creature in creatureStructs.Values)
        {
            if (Goes(creature))
                RemoveCreatureStruct(creature.netID, false, out _);
        }

        foreach (var roomObject in dungeonRoomObjectStructs.Values)
        {
            if (rooms.Contains(roomObject.parentDungeonRoomNetID))
                RemoveDungeonRoomObjectStruct(roomObject.netID);
        }

        foreach (var projectile in projectileStructs.Values)
        {
            if (rooms.Contains(projectile.parentDungeonRoomNetID))
                RemoveProjectileStruct(projectile.netID);
        }

        foreach (var room in rooms)
            GetDungeonRoomStruct(room)?.wallVectors.Clear();
    }

    /// <summary>All merchants together keep only so many things for buying back; the oldest go first.</summary>
    private void TrimBuybackItems(int limit)
    {
        var items =
            inventoryItemStructs.Values.Where(item => item.IsForBuyback && GetCreatureStruct(item.parentInventoryNetID) is { IsMerchant: true }).ToList();
        foreach (var item in items.Take(items.Count - limit))
        {
            var merchant = GetCreatureStruct(item.parentInventoryNetID)!;
            merchant.inventoryStruct.RemoveItemNetID(item.netID, merchant, equipAdjacentItemIfNeeded: false, removeFromNetIDDatabase: true, out _);
        }
    }

    private static void CloseDoor(DungeonRoomObjectStruct_Door? door)
    {
        if (door != null)
            door.doorState = DoorState.Closed;
    }
}
