/*
 * Finds out from the records of a room whether its exit can be reached, and what can't. The
 * constructor does all the work: it collects open cells, closed doors and keys, walks from the
 * spawn point, and walks on from each door that a reached key opens. The set of reached cells
 * grows over these walks and then answers OutOfReach and CanLeave. Without a spawn point it stops
 * early, with no Exit and an empty OutOfReach.
 */
namespace Cindervale;

/// <summary>
/// Walks through the record of a room as a party would: fights for the keys, opens the doors, and looks at everything. Heroes can jump again in the
/// air, so whoever stands in a cell gets into every open one beside it.
/// </summary>
public sealed class RoomWalk
{
    /// <summary>
    /// Up, right, down and left; diagonal steps don't count.
    /// </summary>
    private static readonly Vector2[] ways = [new(0, 1), new(1, 0), new(0, -1), new(-1, 0)];

    private readonly HashSet<Vector2> reached = [];
    private readonly HashSet<Vector2> open = [];
    /// <summary>
    /// From the cell of a closed door to the key it needs. Such a cell is in open as well, so
    /// removing its entry here is enough to unlock it.
    /// </summary>
    private readonly Dictionary<Vector2, GibID> lockedDoors = [];

    public RoomWalk(NetIDDatabase database, DungeonRoomStruct room)
    {
        var roomObjects = database.GetDungeonRoomObjectStructsForRoom(room.netID);
        open.UnionWith(room.wallVectors);
        foreach (var roomObject in roomObjects)
        {
            // Added separately, so that the walk can enter them even where the wall vectors don't
            // include their cells.
            if (roomObject is CorridorStruct or DungeonRoomObjectStruct_Door)
                open.Add(roomObject.spawnVector);
            if (roomObject is DungeonRoomObjectStruct_Door { doorState: DoorState.Closed } door)
                lockedDoors[door.spawnVector] = door.IsSpecialDoor ? GibID.Key_White : GibID.Key_Yellow;
        }

        var keys = new List<(GibID Key, Vector2 Cell)>();
        // Takes whatever a creature drops; a piece that no door asks for opens nothing below.
        foreach (var creature in database.GetCreatureStructsForDungeonRoom(room.netID))
            keys.AddRange(creature.gibIDsToSpawnOnDeath.Select(key => (key, CellOf(creature.SpawnVector))));
        // Turns the world position back into a cell: without tilt, (6, 7) is raised to (6, 8) and
        // halved to (3, 4).
        foreach (var gib in database.GetGibStructsForDungeonRoom(room.netID))
            keys.Add((gib.id, CellOf(RoomTilt.TiltAboutRoom(gib.position, -room.TiltedAngle).PlusY(1f) / 2f)));

        if (roomObjects.Find(static roomObject => roomObject.id == DungeonRoomObjectID.SpawnPoint) is not { } spawnPoint)
            return;
        Walk(spawnPoint.spawnVector);
        // Each pass removes one entry from keys, so the loop ends even if no door opens.
        while (keys.FindIndex(key => reached.Contains(key.Cell)) is >= 0 and var found)
        {
            var key = keys[found].Key;
            keys.RemoveAt(found);
            var door = lockedDoors.FirstOrDefault(door => door.Value == key && ways.Any(way => reached.Contains(door.Key + way)));
            // If no door fits, FirstOrDefault gives an empty pair, which must not count as a door.
            // The entry has to be removed before Walk, which would otherwise stop at the locked
            // cell.
            if (door.Value == key && lockedDoors.Remove(door.Key))
                Walk(door.Key);
        }

        Exit = roomObjects.Find(static roomObject => roomObject.id is DungeonRoomObjectID.CorridorEast or DungeonRoomObjectID.KittenStatue);
        // Relies on the order of DungeonRoomObjectID: IDs from
        // LockedAreaEffectContainer_Corruption upwards are not reported, and neither are traps.
        OutOfReach =
        [
            .. roomObjects.Where(static roomObject => roomObject is not TrapStruct && roomObject.id < DungeonRoomObjectID.LockedAreaEffectContainer_Corruption)
                .Where(roomObject => !reached.Contains(CellOf(roomObject.spawnVector))).Select(static roomObject => roomObject.id.ToString()),
            .. database.GetCreatureStructsForDungeonRoom(room.netID).Where(creature => !reached.Contains(CellOf(creature.SpawnVector)))
                .Select(static creature => creature.creatureTemplateID.ToString()),
        ];
    }

    /// <summary>The way on, or what ends the run.</summary>
    public DungeonRoomObjectStruct? Exit { get; }

    public bool CanLeave => Exit != null && reached.Contains(Exit.spawnVector);

    /// <summary>Things and creatures to which nobody can get.</summary>
    public IReadOnlyList<string> OutOfReach { get; } = [];

    private static Vector2 CellOf(Vector2 place) => new(MathF.Round(place.X), MathF.Round(place.Y));

    /// <summary>
    /// Add comes last in the test, so a locked door is never marked as reached and can be entered
    /// later. It returns false for a cell already reached, so each is expanded once and the walk
    /// ends.
    /// </summary>
    private void Walk(Vector2 from)
    {
        var next = new Stack<Vector2>([from]);
        while (next.TryPop(out var cell))
        {
            if (!open.Contains(cell) || lockedDoors.ContainsKey(cell) || !reached.Add(cell))
                continue;
            foreach (var way in ways)
                next.Push(cell + way);
        }
    }
}
