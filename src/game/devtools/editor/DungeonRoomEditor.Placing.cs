/*
 * Keeps what has been placed in two maps by cell, and what is still carried in two fields beside
 * them. WorkOn calls CarryObjectTo or CarryCreatureTo in each frame of their modes, and their
 * answer colours the cell and decides whether a click may place. Placing moves the carried thing
 * from its field into the map without making it again. Carried and placed things alike have
 * records in the run's database, so taking one away means removing it from the room as well as
 * from here.
 */
namespace Cindervale;

// What stands and lives in the room. What is about to be placed follows the pointer and is real already, as far as it fits there.
public sealed partial class DungeonRoomEditor
{
    /// <summary>
    /// Empty sets for the check in PositionOf, shared so that none are made in each frame. They
    /// must stay empty, since an entry would count in later checks too.
    /// </summary>
    private static readonly HashSet<int> noLines = [];
    private static readonly HashSet<Vector2> noCells = [];

    /// <summary>
    /// At most one creature and one object to a cell, but a cell may hold one of each, because
    /// neither check asks the other map. GetPlan saves what is in these maps, so what is only
    /// carried is never saved.
    /// </summary>
    private readonly OrderedMap<Vector2, Creature> startingCreatures = new();
    private readonly OrderedMap<Vector2, DungeonRoomObject> dungeonRoomObjects = new();

    private DungeonRoomObjectID selectedDungeonRoomObjectID;
    private DungeonRoomObject? dungeonRoomObjectBeingMoved;
    private CreatureTemplate? selectedCreatureTemplate;
    private Creature? creatureBeingMoved;

    private void DropWhatIsCarried()
    {
        DropObject();
        if (creatureBeingMoved.Exists())
            Remove(creatureBeingMoved);
        // Cleared outside the condition, so that a reference to a creature that no longer exists
        // is forgotten too.
        creatureBeingMoved = null;
    }

    /// <summary>
    /// WorkOn calls this only for a cell that holds something, which is why the flag and the sound
    /// come first. Where a creature stands on an object, the first click takes the creature and the
    /// second the object.
    /// </summary>
    private void RemoveFrom(Vector2 cell)
    {
        hasUnsavedChanges = true;
        removeWallTileSound.PlaySoundEffect();
        if (startingCreatures.TryGetValue(cell, out var creature))
        {
            startingCreatures.Remove(cell);
            Remove(creature);
        }
        else if (dungeonRoomObjects.TryGetValue(cell, out var thing))
        {
            dungeonRoomObjects.Remove(cell);
            game.dungeonRoom.RemoveDungeonRoomObject(thing);
            game.dungeonRoom.RefreshSceneObjects();
        }
    }

    #region Things

    /// <summary>Where it can be, of what players should find there.</summary>
    private static bool DungeonRoomObjectCanSpawnOnVector(DungeonRoomObject template, Vector2 cell) => Room.wallVectors.Contains(cell)
        && (!template.MustBeGrounded || game.dungeonRoom.blockVectors.Contains(cell - Vector2.UnitY))
        && (!template.MustHaveBlockOnEastSide || game.dungeonRoom.blockVectors.Contains(cell + Vector2.UnitX))
        && (!template.MustHaveBlockOnWestSide || game.dungeonRoom.blockVectors.Contains(cell - Vector2.UnitX));

    /// <summary>Traps hang on the side that is nearest to the pointer.</summary>
    private static TrapPositionID PositionOf(DungeonRoomObjectID id, Vector2 cell)
    {
        var pointer = game.gameCamera.engineCamera.ToWorld(Pointer.Position);
        // Of the sides that are valid here, the nearest wins. Each is measured at a point one step
        // from the middle of the cell against its way into the room: for a trap that faces up,
        // that is below the middle. No valid side gives default, as does anything that is no trap.
        return !TrapStruct.IsTrap(id)
            ? default
            : id.ValidPositions().Where(position => position.IsValidFromWallVector(cell, Room, noLines, noLines, id, noCells))
                .OrderBy(position => Vector2.DistanceSquared(pointer, cell * DungeonRoom.Scale - position.IntoTheRoom())).FirstOrDefault();
    }

    private static DungeonRoomObject NewObject(DungeonRoomObjectID id, Vector2 cell, TrapPositionID position)
    {
        var record = DungeonRoomObjectStruct.New(id, cell);
        record.parentDungeonRoomNetID = Room.netID;
        // Mounted before the scene object is made from the record. The way of the trap is measured
        // through the open cells, so they must be in the room by then; Build adds them first.
        if (record is TrapStruct trap)
            trap.MountForShow(position, Room.wallVectors);
        Records.InsertNewStruct(record, NetIDType.Master);
        var thing = game.dungeonRoom.InstantiateDungeonRoomObjectFromStruct(record)!;
        thing.Enabled = false; // it is only looked at
        thing.EnableEditorContainer();
        return thing;
    }

    private bool CarryObjectTo(Vector2 cell)
    {
        var position = PositionOf(selectedDungeonRoomObjectID, cell);
        // Same cell and same side: what is there can stay, and nothing is rebuilt in each frame. A
        // pointer that moves within one cell can still change the side of a trap, and then the
        // object is made anew.
        if (dungeonRoomObjectBeingMoved is { } carried && carried.spawnVector == cell
            && ((carried.objectStruct as TrapStruct)?.positionID ?? default) == position)
        {
            return true;
        }

        // Dropped before the checks, so that nothing is left hanging at the old cell when the new
        // one is refused.
        DropObject();
        // A trap for which PositionOf found no side is refused here; for other things default is
        // the usual position and says nothing.
        if (dungeonRoomObjects.ContainsKey(cell) || TrapStruct.IsTrap(selectedDungeonRoomObjectID) && position == default
            || !DungeonRoomObjectCanSpawnOnVector(db.GetDungeonRoomObject(selectedDungeonRoomObjectID)!, cell))
        {
            return false;
        }

        dungeonRoomObjectBeingMoved = NewObject(selectedDungeonRoomObjectID, cell, position);
        game.dungeonRoom.RefreshSceneObjects();
        return true;
    }

    private void DropObject()
    {
        if (!dungeonRoomObjectBeingMoved.Exists())
            return;
        game.dungeonRoom.RemoveDungeonRoomObject(dungeonRoomObjectBeingMoved);
        dungeonRoomObjectBeingMoved = null;
        game.dungeonRoom.RefreshSceneObjects();
    }

    /// <summary>
    /// Only after CarryObjectTo has returned true for this cell. With the field cleared, the next
    /// DropObject cannot take away what was just placed, and the next frame finds the cell taken
    /// and shows it red.
    /// </summary>
    private void PlaceCarriedObject(Vector2 cell)
    {
        hasUnsavedChanges = true;
        dungeonRoomObjects.Add(cell, dungeonRoomObjectBeingMoved!);
        dungeonRoomObjectBeingMoved = null;
        placeWallTileSound.PlaySoundEffect();
    }

    #endregion
    #region Creatures

    /// <summary>
    /// Creatures with canSpawnOnGround need a block right below: for (2, 0) that is (2, -1). Others
    /// may be put in any open cell that has no creature yet.
    /// </summary>
    private bool CreatureCanSpawnOnVector(CreatureTemplate template, Vector2 cell) =>
        Room.wallVectors.Contains(cell) && !startingCreatures.ContainsKey(cell)
        && (!template.canSpawnOnGround || game.dungeonRoom.blockVectors.Contains(cell - Vector2.UnitY));

    /// <summary>Null if nobody knows how it looks.</summary>
    private static Creature? NewCreature(CreatureTemplateID id, Vector2 cell)
    {
        var template = CreatureTemplate.Get(id)!;
        var record = template.CreateNpcCreatureStruct(cell, faceWest: true);
        (record.factionID, record.parentDungeonRoomNetID) = (template.factionID, Room.netID);
        Records.InsertNewStruct(record, NetIDType.Master);
        record.CreateInsertAndEquipStartingWeaponStruct();
        var creature = Creature.InstantiateCreature(record, game.dungeonRoom.allowAI);
        creature?.InitForDungeonRoomEditor();
        return creature;
    }

    private static void Remove(Creature creature)
    {
        // Read before the creature goes back to its pool, because the record is removed by this ID
        // afterwards.
        var netID = creature.creatureStruct.netID;
        creature.ReturnCreatureToPool(reloadingScene: false);
        Records.RemoveCreatureStruct(netID, removeInventoryItemStructsToo: true, out _);
    }

    private bool CarryCreatureTo(Vector2 cell)
    {
        if (selectedCreatureTemplate is not { } template)
            return false;
        // Unlike an object, a creature is made once and then only moved, even over cells where it
        // may not stand; the result alone says whether a click can place it. If NewCreature gives
        // null, the answer is false and the next frame tries again.
        if (!creatureBeingMoved.Exists())
            creatureBeingMoved = NewCreature(template.id, cell);
        if (creatureBeingMoved?.body is { } body)
            body.Object.Position = SpawnVector.ToWorldPosition(cell);
        return creatureBeingMoved.Exists() && CreatureCanSpawnOnVector(template, cell);
    }

    private void PlaceCarriedCreature(Vector2 cell)
    {
        hasUnsavedChanges = true;
        // From here on the key is the creature's cell. Its record was made for the cell where the
        // carrying began, so GetPlan reads the key and not the record.
        startingCreatures.Add(cell, creatureBeingMoved!);
        creatureBeingMoved = null;
        placeWallTileSound.PlaySoundEffect();
    }

    #endregion
}

public partial class DungeonRoomObject
{
    /// <summary>What players never see gets a sign, so that whoever builds the room knows where it is.</summary>
    public void EnableEditorContainer()
    {
        var pictures = Lent<Sprite>.Take();
        Object.GetAllBelow(pictures, alsoInactive: false);
        // Only active sprites that have a picture count; an object whose sprites are all hidden or
        // empty still gets the sign.
        if (!pictures.Exists(static sprite => sprite.Picture != null))
            Object.AddPicture("icon/info", Vector2.Zero, SortingLayers.WorldMarks, -1);
        Lent<Sprite>.Return(pictures);
    }
}

public sealed partial class TrapStruct
{
    /// <summary>What runs across the room gets its way. Nobody is to be hurt.</summary>
    internal void MountForShow(TrapPositionID newPosition, OrderedSet<Vector2> openCells)
    {
        positionID = newPosition;
        var (end, step) = (spawnVector, newPosition.IntoTheRoom());
        // Walks from cell to cell until the next one is not open: from (0, 0) with step (1, 0) and
        // cells open up to x = 4, it ends at (4, 0). A step of zero has to be ruled out, because
        // it would stay on an open cell and never end.
        while (step != Vector2.Zero && openCells.Contains(end + step))
            end += step;
        (worldPositionA, worldPositionB) = (spawnVector * DungeonRoom.Scale, end * DungeonRoom.Scale);
    }
}
