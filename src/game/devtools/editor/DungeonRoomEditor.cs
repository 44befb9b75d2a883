/*
 * Runs the editor from start to end and decides in each frame what the pointer does to the room.
 * StartEditing makes the object once; Begin gives it a fresh run with one room and builds a small
 * plan there. ProcessInputForPlayer then moves the camera, tries the buttons and the panel, and
 * hands what is left to WorkOn. Build and GetPlan turn a plan into the live room and back, and
 * saving and changing the skin rest on them. HardReset clears up and puts the object to sleep
 * until the next start.
 */
namespace Cindervale;

/// <summary>
/// Where rooms are drawn by hand: the live room is emptied, and whoever has the mouse opens cells, fills them again, and says what stands and lives there. It
/// works on a run of its own that nobody plays. This part says how it begins and ends, and what happens in a frame.
/// </summary>
public sealed partial class DungeonRoomEditor : CinderBehaviour, ITakesInput
{
    private const float PanStep = 4f; // units
    private const float LargestZoom = 1.5f; // of the usual size of the picture

    public static readonly CustomString customRoomName = new(maxLength: 24) { stringID_header = "DungeonRoomEditor_RoomName" };

    private readonly SceneObject cameraTarget = new("Target of the editor's camera");
    /// <summary>
    /// Set by each change to the room, cleared by Build and by a save that worked, and asked only
    /// by Leave.
    /// </summary>
    private bool hasUnsavedChanges;

    public DungeonRoomEditorMode mode { get; private set; }

    /// <summary>
    /// Looked up at each use, because Begin replaces the run. It needs a run whose current room is
    /// set.
    /// </summary>
    private static DungeonRoomStruct Room => game.dungeonRoom.CurrentDungeonRoomStruct!;
    private static NetIDDatabase Records => game.currentGameStruct.netIDDatabase;

    #region From beginning to end

    /// <summary>Not during a run: its room would be lost.</summary>
    public static bool CanStart => !game.PlayerIsRompingThroughDungeon && !device.isOnline;

    public static void StartEditing()
    {
        if (!CanStart)
            return;
        // HardReset only makes the object inactive, so later starts find it again and go straight
        // to Begin. Begin uses the widgets that OnCreated makes, so those must exist by then.
        if (!dungeonRoomEditor.Exists())
        {
            game.dungeonRoomEditor = new SceneObject(nameof(DungeonRoomEditor)).Add<DungeonRoomEditor>();
            game.SetInputTaker(InputOrder.DungeonRoomEditor, dungeonRoomEditor);
        }

        dungeonRoomEditor.Begin();
    }

    private void Begin()
    {
        db.gameState_dungeonRoomEditor_creatingRoom.AddToStack();
        game.titleScreen.HideTitleScreen();
        // The new run must be the current one, and must name its room, before anything below uses
        // Room or Records. Otherwise Build would work on whatever run was there before.
        var run = game.currentGameStruct = game.gameSetup.NewPlaceholder();
        var room = new DungeonRoomStruct(1);
        run.netIDDatabase.InsertNewStruct(room, NetIDType.Master);
        run.currentDungeonRoomNetID = room.netID;
        game.dungeonRoom.allowAI = false;
        game.dungeonRoom.EmptyDungeonRoom(returnPlayerCreatures: true);

        Object.Active = true;
        monsterGridContainer.Object.Active = false;
        ReloadTextComponents();
        var plan = new DungeonRoomPlan();
        // Three rows of nine cells, from (-4, -1) to (4, 1), so that there is an open space to
        // start from. Build leaves no unsaved changes, so leaving at once asks nothing.
        for (int y = -1; y <= 1; y++)
            plan.OpenRow(y, -4, 4);
        Build(plan);
        SetModeCarveWalls();
        cameraTarget.Position = Vector2.Zero;
        game.gameCamera.SetTarget(cameraTarget, null);
        game.gameCamera.WarpToTarget();
    }

    /// <summary>Takes away whatever is there, and builds what the plan says.</summary>
    public void Build(DungeonRoomPlan plan)
    {
        Clear();
        // A skin that is not found falls back to the default one instead of stopping the build.
        game.dungeonRoom.ChooseLook(DungeonRoomSkin.Get(plan.skinID) ?? DungeonRoomSkin.Default);
        // Cells come before things, because a trap measures its way through the open cells as it
        // is made; with none open yet, the way would end where it starts.
        foreach (var cell in plan.openCells)
            Room.AddWallVector(cell);
        game.dungeonRoom.RefreshSceneObjects();
        foreach (var (cell, (id, position)) in plan.objects)
            dungeonRoomObjects.Add(cell, NewObject(id, cell, position));
        foreach (var (cell, id) in plan.creatures)
        {
            // A creature that cannot be shown is left out of the map, and so also out of the next
            // plan that GetPlan makes.
            if (NewCreature(id, cell) is { } creature)
                startingCreatures.Add(cell, creature);
        }

        game.dungeonRoom.RefreshSceneObjects(); // some things open cells beside their own
        // What has just been built counts as saved. A caller that builds in order to change
        // something has to set the flag again afterwards.
        hasUnsavedChanges = false;
    }

    /// <summary>As it could be built again.</summary>
    public DungeonRoomPlan GetPlan()
    {
        // Read from the live room, since no plan is kept while editing. Build must have chosen a
        // look before, as the skin may not be null here.
        var plan = new DungeonRoomPlan { skinID = game.dungeonRoom.skin!.id };
        foreach (var cell in Room.wallVectors)
            plan.openCells.Add(cell);
        foreach (var (cell, thing) in dungeonRoomObjects)
            plan.objects.Add(cell, (thing.id, (thing.objectStruct as TrapStruct)?.positionID ?? default));
        foreach (var (cell, creature) in startingCreatures)
            plan.creatures.Add(cell, creature.creatureStruct.creatureTemplateID);
        return plan;
    }

    private void Clear()
    {
        // The maps are emptied only after the loops that walk them. The scene is not refreshed for
        // them here: Build does that itself once the new cells are in.
        DropWhatIsCarried();
        foreach (var thing in dungeonRoomObjects.Values)
            game.dungeonRoom.RemoveDungeonRoomObject(thing);
        foreach (var creature in startingCreatures.Values)
            Remove(creature);
        dungeonRoomObjects.Clear();
        startingCreatures.Clear();
        Room.wallVectors.Clear();
    }

    public bool Save()
    {
        bool isSaved = GetPlan().Save(customRoomName.theString);
        // A save that worked clears the flag; one that failed leaves it as it was, so Leave still
        // warns.
        hasUnsavedChanges &= !isSaved;
        return isSaved;
    }

    private void Leave()
    {
        // Nothing is cleared here in either case. Without unsaved changes the way to the title
        // screen starts at once; otherwise the alert offers to cancel or to leave all the same.
        if (hasUnsavedChanges)
        {
            new Alert(GetString("DungeonRoomEditor_Leave"), GetString("DungeonRoomEditor_Sentence_ChangesAreLost"),
                new Action_DismissAlert(GetString("Menus_Cancel")), new Action_DungeonRoomEditor_Leave()).ShowAlert();
        }
        else
        {
            db.gameState_returningToTitleScreen.AddToStack();
        }
    }

    /// <summary>Nothing of it is left. The live room is emptied by whoever calls this.</summary>
    public void HardReset()
    {
        // Needed because Clear works on whatever room is current: without an editor at work, that
        // could be the room of a real run, and its open cells would be lost. For the same reason
        // the editor's own run must still be current when this is called.
        if (!Object.Active)
            return;
        Clear();
        mode = DungeonRoomEditorMode.None;
        game.dungeonRoom.allowAI = true;
        Object.Active = false;
    }

    #endregion
    #region In a frame

    /// <summary>
    /// The same answer for each player; ProcessInputForPlayer then lets only the system player
    /// through.
    /// </summary>
    public bool TakesInputFrom(Player player) => game.GameState == db.gameState_dungeonRoomEditor_creatingRoom;

    public void ProcessInputForPlayer(Player player)
    {
        if (player != game.SystemPlayer)
            return;
        if (player.menusGoBack.isUp)
        {
            Leave();
            return;
        }

        MoveCamera(player);
        if (PressesButton())
            return;
        bool isOverPanel = IsUnderMouse(fullCornerPanelRectTransform);
        // A closed grid still has its place on the screen, so it counts only while it is shown.
        bool isOverGrid = monsterGridContainer.Object.Active && IsUnderMouse(monsterGridContainer);
        if (isOverPanel || isOverGrid)
        {
            HideSquareGlow();
            // Otherwise a carried thing would stay in the room at the last cell while the pointer
            // is on the panel.
            DropWhatIsCarried();
            if (isOverGrid)
                ChooseInGrid();
            return;
        }

        WorkOn(DungeonRoom.GetSnappedCell(game.gameCamera.engineCamera.ToWorld(Pointer.Position)));
    }

    private void MoveCamera(Player player)
    {
        // Each direction gives 1 in a frame where its key ticks, so opposite keys cancel out. The
        // target moves by steps of PanStep and is kept within the reach of a plan.
        var step = new Vector2(Ticks(player.dungeonRoomEditor_moveRight) - Ticks(player.dungeonRoomEditor_moveLeft),
            Ticks(player.dungeonRoomEditor_moveUp) - Ticks(player.dungeonRoomEditor_moveDown));
        if (step != Vector2.Zero)
        {
            var end = new Vector2(DungeonRoomPlan.Furthest * DungeonRoom.Scale);
            cameraTarget.Position = Vector2.Clamp(cameraTarget.Position + step * PanStep, -end, end);
        }

        float size = game.gameCamera.engineCamera.Size, wanted = size;
        if (player.dungeonRoomEditor_zoomIn.isHeld_repeatTickThisFrame || Pointer.Wheel > 0f)
            wanted--;
        if (player.dungeonRoomEditor_zoomOut.isHeld_repeatTickThisFrame || Pointer.Wheel < 0f)
            wanted++;
        // A step that would leave the range is dropped, not cut to fit. Were the usual size 10,
        // sizes from 10 to 15 would be allowed. Zooming in and out at once leaves the size alone.
        if (wanted != size && wanted >= GameCamera.DefaultSize && wanted <= GameCamera.DefaultSize * LargestZoom)
            game.gameCamera.SetCameraSize(wanted);

        static int Ticks(InputAction action) => action.isHeld_repeatTickThisFrame ? 1 : 0;
    }

    private static bool IsUnderMouse(UIRect rect) => rect.PixelBox.Contains(Pointer.Position);

    private void WorkOn(Vector2 cell)
    {
        if (!DungeonRoomPlan.IsInReach(cell))
        {
            HideSquareGlow();
            return;
        }

        ShowSquareGlow(cell);
        bool isHeld = Keys.IsHeld(KeyCode.MouseLeft), wentDown = Keys.WentDown(KeyCode.MouseLeft);
        // More than a question: in the two spawning modes this makes or moves what is carried, so
        // it has to run in each frame, with or without a click.
        bool isPossible = mode switch
        {
            DungeonRoomEditorMode.CarveWalls => !Room.wallVectors.Contains(cell) && !startingCreatures.ContainsKey(cell),
            DungeonRoomEditorMode.RestoreWalls =>
                Room.wallVectors.Contains(cell) && !startingCreatures.ContainsKey(cell) && !dungeonRoomObjects.ContainsKey(cell),
            DungeonRoomEditorMode.SpawnMonsters => CarryCreatureTo(cell),
            DungeonRoomEditorMode.SpawnObject => CarryObjectTo(cell),
            DungeonRoomEditorMode.DeleteMonsters => startingCreatures.ContainsKey(cell) || dungeonRoomObjects.ContainsKey(cell),
            _ => false,
        };
        squareGlow.Tint = isPossible ? greenColor : redColor;
        if (!isPossible)
            return;
        // Walls follow a held button, so they can be drawn by dragging. A cell that was just
        // changed is no longer possible, so each is done once, with one sound. Placing and
        // removing take a new click each time.
        switch (mode)
        {
            case DungeonRoomEditorMode.CarveWalls when isHeld:
                Room.AddWallVector(cell);
                OnWallsChanged(placeWallTileSound);
                break;
            case DungeonRoomEditorMode.RestoreWalls when isHeld:
                Room.wallVectors.Remove(cell);
                OnWallsChanged(removeWallTileSound);
                break;
            case DungeonRoomEditorMode.SpawnMonsters when wentDown:
                PlaceCarriedCreature(cell);
                break;
            case DungeonRoomEditorMode.SpawnObject when wentDown:
                PlaceCarriedObject(cell);
                break;
            case DungeonRoomEditorMode.DeleteMonsters when wentDown:
                RemoveFrom(cell);
                break;
        }
    }

    /// <summary>
    /// Called after wallVectors has changed, so that the refresh shows the new cells.
    /// </summary>
    private void OnWallsChanged(SoundEffectProfile sound)
    {
        hasUnsavedChanges = true;
        sound.PlaySoundEffect();
        game.dungeonRoom.RefreshSceneObjects();
    }

    #endregion
}
