/*
 * Digs the room, then sets its doors at both ends and the things that the plan calls for. Despite
 * its name, wallVectors holds the cells that are dug out, and what is not in it is rock;
 * spawnableVectors holds the floors on which something can still be put. Carve has to come first,
 * since the doors are placed from the leftmost and rightmost floors it finds. Doors and things
 * also enter their rows in trapFreeRows, which PlaceTraps obeys later.
 */
namespace Cindervale;

// The shape of the room, and what always stands at the same place in it.
internal sealed partial class RoomGrower
{
    private static readonly Vector2[] steps = [new(0, 1), new(1, 0), new(0, -1), new(-1, 0)];

    // Around a chamber there must be rock, or one could see into it.
    private static readonly Vector2[] rockAroundChamber =
        [new(1, 0), new(2, 0), new(3, 0), new(4, 0), new(1, 1), new(2, 1), new(3, 1), new(1, -1), new(2, -1), new(3, -1)];

    private const int CorridorLength = 3; // cells, in the west; the eastern one is dug when the room is built

    private Vector2 spawnCell;
    private readonly List<Vector2> westCorridorCells = [];
    private readonly List<Vector2> chamberEnemyCells = [];
    private CorridorStruct? eastCorridor;
    private DungeonRoomObjectStruct_Door? eastDoor;

    private void Carve()
    {
        room.randomRoomSkinIDOverride = ruleset.GetRandomDungeonRoomSkin(sf);
        int needed = SpawnCellsNeeded;
        if (plan.isSafeRoom)
            CarveHall(needed);
        else
            CarveAtRandom(needed);
        room.SetLeftmostAndRightmostSpawnableVectors(reservedColumns, reservedRows);

        if (segment is not { Carves: true })
            return;
        // The segment may change the shape, so the floors and both ends found above are out of
        // date afterwards and must be found again.
        segment.CarveRoomStruct(room, sf);
        room.RecalculateSpawnableVectors();
        room.SetLeftmostAndRightmostSpawnableVectors(reservedColumns, reservedRows);
    }

    /// <summary>
    /// The hall is two cells high and flat: a length of 12 digs x from 0 to 11 in rows 0 and 1,
    /// with its floors in row 0.
    /// </summary>
    private void CarveHall(int length)
    {
        room.wallVectors.Clear();
        room.spawnableVectors.Clear();
        for (int x = 0; x < length; x++)
        {
            room.spawnableVectors.Add(new Vector2(x, 0f));
            room.AddWallVector(new Vector2(x, 0f));
            room.AddWallVector(new Vector2(x, 1f));
        }
    }

    /// <summary>One long walk that never leaves the rock in two, so every cell can be reached from every other.</summary>
    private void CarveAtRandom(int needed)
    {
        var cells = room.wallVectors;
        var walker = Vector2.Zero;
        int floors = 0;
        CountFloors();
        // At least one step, or a ruleset with 0 would keep the loop below going forever.
        int stepsPerWalk = Math.Max(1, (int)ruleset.RoomGeneration_StepsPerWalk);
        // Tested only between walks, so the room can end up with more floors than needed.
        while (floors < needed)
        {
            for (int step = 0; step < stepsPerWalk; step++)
            {
                walker += steps[sf.GetRandomInt(0, steps.Length)];
                // Only a new cell changes the count. One dug right below a lone cell gains a floor
                // and takes the other's, 1 - 1 = 0; one dug beside it adds 1.
                if (cells.Add(walker))
                    CountFloors();
            }
        }

        room.RecalculateSpawnableVectors();

        // A new cell may have a floor, and may take that of the cell above it.
        void CountFloors() => floors += (cells.Contains(walker.PlusY(-1f)) ? 0 : 1) - (cells.Contains(walker.PlusY(1f)) ? 1 : 0);
    }

    private void PlaceDoors()
    {
        var west = room.leftmostSpawnableVector;
        // With the leftmost floor at x = -4, the corridor covers -5 to -7, the door stands at -5
        // and the spawn cell is -7.
        spawnCell = west.PlusX(-CorridorLength);
        trapFreeRows.Add((int)west.Y);
        if (segment is not { CreateWestCorridor: false })
        {
            for (int x = 1; x <= CorridorLength; x++)
                westCorridorCells.Add(west.PlusX(-x));
            blob.AddNumbered(new CorridorStruct(DungeonRoomObjectID.CorridorWest, spawnCell));
            blob.Add(new DungeonRoomObjectStruct_Door(west.PlusX(-1f)) { doorState = DoorState.Open });
        }

        // The last room ends here without a way east. Its rightmost floor is not moved, so the
        // kitten statue can stand on it.
        if (roomCap != 0 && roomNumber >= roomCap)
            return;
        // This changes the room's own value: a rightmost floor at x = 7 puts the corridor at 9 and
        // the door at 8.
        room.rightmostSpawnableVector = room.rightmostSpawnableVector.PlusX(2f);
        eastCorridor = blob.AddNumbered(new CorridorStruct(DungeonRoomObjectID.CorridorEast, room.rightmostSpawnableVector));
        eastDoor = blob.Add(new DungeonRoomObjectStruct_Door(room.rightmostSpawnableVector.PlusX(-1f)));
        trapFreeRows.Add((int)eastDoor.spawnVector.Y);
        BanVectorsAroundVector(eastDoor.spawnVector);
    }

    private void PlaceFixedThings()
    {
        if (hasKittenStatue)
        {
            var cell = room.rightmostSpawnableVector;
            blob.Add(DungeonRoomObjectID.KittenStatue, cell.X, cell.Y);
            MarkPlacedCell(cell);
            trapFreeRows.Add((int)cell.Y);
        }

        if (hasBackerSign)
            AddOnFloor(DungeonRoomObjectID.BackerSignScrawl);
        // The chamber takes its place before the waypoint, statue and guard use up floors, as few
        // of them may have enough rock beside them.
        if (hasKittenChamber)
            PlaceKittenChamber();
        if (hasWaypoint && TakeSpawnableCell() is { } waypointCell)
        {
            // The waypoint is linked to that of room 0, or to NetID.zero if there is none.
            var home = run.netIDDatabase.GetWaypointStructForRoomNumber(0);
            blob.AddNumbered(new WaypointStruct(DungeonRoomObjectID.Waypoint, waypointCell, home?.netID ?? NetID.zero));
            MarkPlacedCell(waypointCell);
            trapFreeRows.Add((int)waypointCell.Y);
        }

        if (hasDemonStatue)
            AddOnFloor(DungeonRoomObjectID.DemonStatue);
        if (hasCollectathonGuard && TakeSpawnableCell() is { } guardCell)
        {
            blob.AddNpc(CreatureTemplateID.NPC_Guard, guardCell, faceWest: true).conversationID = ConversationID.KittenCollectathon_Guard01;
            MarkPlacedCell(guardCell);
        }
    }

    private void PlaceKittenChamber()
    {
        // The chamber lies east of its floor, so four cells in that row and three in the rows
        // above and below must still be rock.
        var candidates = room.spawnableVectors.FindAll(cell => Array.TrueForAll(rockAroundChamber, offset => !room.wallVectors.Contains(cell + offset)));
        if (candidates.Count == 0)
        {
            // Above the highest cell there is always rock enough.
            var highest = room.wallVectors.MaxBy(static cell => cell.Y);
            // The lower cell joins the upper one to the room. All rows checked around the upper
            // one lie above the highest dug cell, so nothing there is open.
            room.AddWallVector(highest.PlusY(1f));
            room.AddWallVector(highest.PlusY(2f));
            candidates.Add(highest.PlusY(2f));
        }

        whiteKeys = 1;
        var profile = cheats.forceLockedArea.Decides(out var forced) ? LockedAreaProfile.Get(forced) : ruleset.GetRandomLockedAreaProfile(sf, run);
        if (profile == null)
            return;
        var cell = candidates[sf.GetRandomInt(0, candidates.Count)];
        // Keeps other things off this floor. The cell dug above the room was never in the list,
        // and for it this does nothing.
        room.spawnableVectors.Remove(cell);
        profile.CreateLockedArea(cell, run, blob, out var doorCell, out var enemyCell);
        MarkPlacedCell(cell);
        for (int x = 1; x <= 3; x++)
            BanVectorsAroundVector(cell.PlusX(x));
        trapFreeRows.Add((int)doorCell.Y);
        BanVectorsAroundVector(doorCell);
        // PlaceEnemies makes the guard here later, so it must run after this.
        chamberEnemyCells.Add(enemyCell);
        room.isKittenChamber = true;
    }
}
