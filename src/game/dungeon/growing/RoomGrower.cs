namespace Cindervale;

/// <summary>
/// Grows one room of the dungeon: decides what it will hold, walks about at random until there is space for all of it, and puts everything in its
/// place. This part holds what the others share, and the order of the steps.
/// </summary>
/// <remarks>
/// Rooms are the same on every machine that knows the seed. They are drawn from two streams of the run, <see cref="sf"/> and <see cref="sfItem"/>, so
/// neither the order nor the number of the draws may ever change: one more here, and every later room is another one.
/// </remarks>
internal sealed partial class RoomGrower : CinderClass
{
    private readonly GameStruct run;
    private readonly NetworkedRoomStructBlob blob;
    private readonly DungeonRoomStruct room;
    private readonly DungeonRoomParams plan;
    private readonly ushort roomNumber;
    private readonly GameMode gameMode;
    private readonly Ruleset ruleset;
    private readonly DungeonRoomSegment? segment;
    private readonly PlayerStruct[] players;

    /// <summary>The rooms themselves.</summary>
    private readonly SeedFactory sf;

    /// <summary>What is found in them.</summary>
    private readonly SeedFactory sfItem;

    private readonly byte partyLuck;
    private float tiltedAngle;
    private bool isFull;

    // Places that are taken.
    private readonly HashSet<int> reservedColumns = [];
    private readonly HashSet<int> reservedRows = [];
    private readonly HashSet<int> trapFreeRows = [];

    /// <summary>Too close to something for an arm that turns.</summary>
    private readonly HashSet<Vector2> bannedCells = [];

    public RoomGrower(GameStruct run, NetworkedRoomStructBlob blob, DungeonRoomParams plan, byte keysForEnemies)
    {
        this.run = run;
        this.blob = blob;
        this.plan = plan;
        room = blob.roomStruct;
        roomNumber = plan.roomNumber;
        gameMode = run.gameMode;
        ruleset = run.Ruleset;
        segment = DungeonRoomSegment.Get(plan.dungeonRoomSegmentID);
        players = [.. run.netIDDatabase.playerStructs.Values];
        sf = run.seedFactory_roomCreation;
        sfItem = run.seedFactory_itemRolling;
        partyLuck = run.AverageLuckForParty;
        yellowKeys = keysForEnemies;
    }

    public void Grow()
    {
        if (!sf.hasBeenInitialised)
        {
            Log.Error("ERROR: gameStruct.seedFactory_roomCreation has not been initialised.");
            return;
        }

        MakePlan();
        Carve();

        PlaceDoors();
        PlaceFixedThings();

        PlaceEnemies();
        if (!PlaceKittens() || !PlaceChests())
            return; // nothing of it comes into the run
        PlaceEliteChests();
        PlacePedestals();
        PlaceTraps();

        blob.Add(DungeonRoomObjectID.SpawnPoint, spawnCell.X, spawnCell.Y);
        if (plan.isSafeRoom && TakeSpawnableCell() is { } ladysCell)
            blob.AddNpc(CreatureTemplateID.NPC_LadyCindervale, ladysCell, faceWest: false);
        foreach (var cell in westCorridorCells)
            room.AddWallVector(cell);
        if (eastCorridor != null && eastDoor != null)
            segment?.ManipulateRoomStructSetup(new SegmentSite(run, blob, room.rightmostSpawnableVector, room.leftmostSpawnableVector, eastCorridor, eastDoor));

        run.netIDDatabase.ImportRoomBlob(blob, out _);
        foreach (var creature in blob.creatureStructs)
            creature.CreateInsertAndEquipStartingWeaponStruct();
    }

    #region Taking places

    /// <summary>Somewhere on a floor. Null, without a draw, if the room is full: what was to stand there is left out.</summary>
    private Vector2? TakeSpawnableCell()
    {
        var free = room.spawnableVectors;
        if (free.Count == 0)
        {
            if (!isFull)
                Log.Warn($"WARNING: Room {roomNumber} is full; something is left out.");
            isFull = true;
            return null;
        }

        int index = sf.GetRandomInt(0, free.Count);
        var cell = free[index];
        free.RemoveAt(index);
        return cell;
    }

    /// <summary>No trap reaches what stands there.</summary>
    private void MarkPlacedCell(Vector2 cell)
    {
        reservedColumns.Add((int)cell.X);
        reservedRows.Add((int)cell.Y);
        BanVectorsAroundVector(cell);
    }

    private void BanVectorsAroundVector(Vector2 cell)
    {
        const int Reach = 3; // cells, in each of the eight directions
        bannedCells.Add(cell);
        for (int distance = 1; distance <= Reach; distance++)
        {
            for (int x = -1; x <= 1; x++)
            {
                for (int y = -1; y <= 1; y++)
                    bannedCells.Add(cell.Plus(x * distance, y * distance));
            }
        }
    }

    private void AddOnFloor(DungeonRoomObjectID id)
    {
        if (TakeSpawnableCell() is not { } cell)
            return;
        blob.Add(id, cell.X, cell.Y);
        MarkPlacedCell(cell);
    }

    #endregion
}
