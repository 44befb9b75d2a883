/*
 * Builds the editor's corner panel, the grid of creatures and the mark on the cell under the
 * pointer, and turns button presses into modes. OnCreated makes the widgets once; Begin fills in
 * their texts at each start. In a frame, ProcessInputForPlayer asks PressesButton first, then
 * ChooseInGrid if the pointer is over the grid, and otherwise WorkOn, which calls ShowSquareGlow.
 * A new mode goes through SetModeInWords, which drops what is carried before it sets the mode that
 * WorkOn reads.
 */
namespace Cindervale;

// Its buttons, the creatures to choose from, and what marks a cell.
public sealed partial class DungeonRoomEditor
{
    // Canvas units.
    private const float ButtonWidth = 150f, ButtonHeight = 36f, Gap = 5f, Edge = 12f;
    /// <summary>
    /// Side of one creature's box, in canvas units like the sizes above; ten of them side by side
    /// make the grid 460 wide, plus Edge on either side.
    /// </summary>
    private const float Box = 46f;
    private const int BoxesInRow = 10;

    private static readonly Color greenColor = Color.Hex("#7bff58").WithAlpha(0.35f), redColor = Color.Hex("#ff4a3a").WithAlpha(0.35f);
    private static readonly SoundEffectProfile placeWallTileSound = new("tile_place"), removeWallTileSound = new("tile_remove");

    /// <summary>In the order of their keys, from 1 on. The first ones stay down while their mode lasts.</summary>
    private static readonly (string StringID, DungeonRoomEditorMode Mode, Action<DungeonRoomEditor> Press)[] commands =
    [
        ("DungeonRoomEditor_CarveWall", DungeonRoomEditorMode.CarveWalls, static editor => editor.SetModeCarveWalls()),
        ("DungeonRoomEditor_RestoreWall", DungeonRoomEditorMode.RestoreWalls, static editor => editor.SetModeRestoreWalls()),
        ("DungeonRoomEditor_SpawnMonster", DungeonRoomEditorMode.SpawnMonsters, static editor => editor.ToggleMonsterGridBox()),
        ("DungeonRoomEditor_Object", DungeonRoomEditorMode.SpawnObject, static _ => ShowPage(CategoryID.DungeonEditor_SpawnObject)),
        ("DungeonRoomEditor_Remove", DungeonRoomEditorMode.DeleteMonsters,
            static editor => editor.SetMode(DungeonRoomEditorMode.DeleteMonsters, "DungeonRoomEditor_Remove", "DungeonRoomEditor_Remove_Description")),
        ("DungeonRoomEditor_RoomSkin", default, static _ => ShowPage(CategoryID.DungeonEditor_RoomSkin)),
        ("DungeonRoomEditor_Load", default, static _ => new Action_DungeonRoomEditor_RetrieveDungeonRoomFilenames().ExecuteAction()),
        ("DungeonRoomEditor_Save", default, static _ => ShowPage(CategoryID.DungeonEditor_SaveRoom)),
        ("DungeonRoomEditor_Leave", default, static editor => editor.Leave()),
    ];

    /// <summary>
    /// Shares its index with commands: buttons[i] shows the text of commands[i] and runs its Press,
    /// so the order of that list is also the order on the panel.
    /// </summary>
    private readonly Button[] buttons = new Button[commands.Length];
    /// <summary>
    /// Filled once by BuildGrid. ChooseInGrid walks it to find the box under the pointer and the
    /// template that belongs to it.
    /// </summary>
    private readonly List<(UIRect Rect, UIImage Border, CreatureTemplate Template)> gridBoxes = [];
    private UIRect fullCornerPanelRectTransform = null!, monsterGridContainer = null!;
    private UIText cornerPanelTitle = null!;
    private Tooltip spawnVectorTooltip = null!;
    private Sprite squareGlow = null!, wallTemplateBeingMoved = null!;

    public override void OnCreated()
    {
        var canvas = Widgets.Canvas("canvas", Object, SortingLayers.Hud).Rect;
        // Two buttons to a row, rounded up: nine commands give (9 + 1) / 2 = 5 rows, the last with
        // one button.
        int rows = (commands.Length + 1) / 2;
        // Five rows make it 40 + 5 * 41 + 12 - 5 = 252 high: 40 for the title, then the rows, then
        // the edge. One Gap is taken off because nothing follows the last row. The width is 2 *
        // 162 + 5 = 329.
        fullCornerPanelRectTransform = Widgets.Image("corner panel", canvas, "ui/tooltip").Rect
            .Place(Vector2.One, new Vector2(-8f, -8f), new Vector2(2f * (ButtonWidth + Edge) + Gap, 40f + rows * (ButtonHeight + Gap) + Edge - Gap));
        cornerPanelTitle = Widgets.Heading("title", fullCornerPanelRectTransform, 17, UIAlign.UpperCentre, Widgets.Ember);
        cornerPanelTitle.Rect.Stretch(new UIEdges(0f, 0f, 10f, 0f));
        for (int i = 0; i < buttons.Length; i++)
        {
            buttons[i] = Button.Make("button", fullCornerPanelRectTransform, ButtonWidth, fontSize: 14, height: ButtonHeight);
            // Even indexes go left and odd ones right, counted from the upper left corner with y
            // going down as a negative number. Button 3 is in column 1 of row 1: x = 12 + 155 =
            // 167, y = -40 - 41 = -81.
            buttons[i].panelRect.Place(new Vector2(0f, 1f), new Vector2(Edge + i % 2 * (ButtonWidth + Gap), -40f - i / 2 * (ButtonHeight + Gap)),
                new Vector2(ButtonWidth, ButtonHeight));
        }

        BuildGrid(canvas);
        spawnVectorTooltip = Tooltip.Make(Widgets.WholeScreen("room", canvas), Vector2.Zero, Vector2.Zero);
        // With its upper left corner as pivot, the tooltip hangs to the right of and below the
        // point that ShowSquareGlow gives it, and so leaves the cell itself in view.
        spawnVectorTooltip.panel.Pivot = new Vector2(0f, 1f);

        squareGlow = new SceneObject("Glow", Object, active: false).Add(new Sprite
        {
            Picture = new Picture("cell", Texture.White, new Vector2(DungeonRoom.Scale * 100f)),
            SortingLayer = SortingLayers.WorldMarks,
            SortingOrder = 1,
        });
        // Added to the object of the glow, so that ShowSquareGlow has to place only the glow.
        // Whether it is seen is still switched apart, since only the two wall modes show a piece
        // of wall.
        wallTemplateBeingMoved = squareGlow.Object.AddPicture("tile/wall_stone_a", new Vector2(-1f, 1f), SortingLayers.WorldMarks);
        wallTemplateBeingMoved.Tint = Color.White.WithAlpha(0.6f);
    }

    /// <summary>One box for each kind of creature that can be placed.</summary>
    private void BuildGrid(UIRect canvas)
    {
        // Custom is left out here, so it gets no box and cannot be chosen in the grid.
        var templates = CreatureTemplate.All.Where(static template => template.id != CreatureTemplateID.Custom).ToList();
        // Rounded up, so that a row that is not full still gets its space: 23 creatures need (23 +
        // 9) / 10 = 3 rows.
        int rows = (templates.Count + BoxesInRow - 1) / BoxesInRow;
        monsterGridContainer = Widgets.Image("monsters", canvas, "ui/tooltip").Rect
            .Place(new Vector2(0f, 1f), new Vector2(8f, -8f), new Vector2(BoxesInRow, rows) * Box + new Vector2(2f * Edge));
        foreach (var (i, template) in templates.Index())
        {
            // Filled row by row from the upper left. The thirteenth creature has i = 12, so column
            // 2 of row 1: x = 12 + 2 * 46 = 104, y = -12 - 46 = -58.
            var box = Widgets.Group(
                "box", monsterGridContainer, new Vector2(0f, 1f), new Vector2(Edge + i % BoxesInRow * Box, -Edge - i / BoxesInRow * Box), new Vector2(Box));
            var icon = Widgets.Image("icon", box, null);
            icon.Picture = template.dungeonEditorIcon;
            icon.KeepsAspect = true;
            icon.Rect.Stretch(new UIEdges(3f));
            var border = Widgets.Image("border", box, "ui/focus", Color.Hex("#7bff58"));
            border.Object.Active = false;
            gridBoxes.Add((box, border, template));
        }
    }

    /// <summary>
    /// Called from Begin and not from OnCreated, because the widgets are made once but the texts
    /// are to be looked up again at each start.
    /// </summary>
    private void ReloadTextComponents()
    {
        cornerPanelTitle.Text = GetString("DungeonRoomEditor_DungeonEditor");
        for (int i = 0; i < buttons.Length; i++)
            buttons[i].SetKeyAndText(i == buttons.Length - 1 ? KeyCode.Escape : KeyCode.Digit1 + i, GetString(commands[i].StringID));
    }

    /// <summary>
    /// Handles one button at most. True tells ProcessInputForPlayer to leave the room alone in this
    /// frame; otherwise the click that pressed a button could also be taken as a click on the cell
    /// behind it.
    /// </summary>
    private bool PressesButton()
    {
        for (int i = 0; i < buttons.Length; i++)
        {
            if (!buttons[i].IsClicked() && !Keys.WentDown(KeyCode.Digit1 + i))
                continue;
            // The grid's own button is spared because it toggles: if the grid were closed here
            // first, ToggleMonsterGridBox would find it closed and open it again, and the button
            // could never close it.
            if (commands[i].Mode != DungeonRoomEditorMode.SpawnMonsters)
                monsterGridContainer.Object.Active = false;
            commands[i].Press(this);
            InputPreventer.PreventInput();
            return true;
        }

        return false;
    }

    /// <summary>
    /// Opening a page leaves the mode as it is; the mode for objects begins only when
    /// SetModeSpawnObject is called with an ID. The system player and the category must both exist.
    /// </summary>
    private static void ShowPage(CategoryID pageID) => canvasMenu.ShowPageTo(game.SystemPlayer!, game.GetCategory(pageID)!, db.gameState_usingMainMenu);

    #region Modes

    /// <param name="newMode">What a click does from now on.</param>
    /// <param name="stringID">What that is called.</param>
    /// <param name="stringID_leftClick">What it does.</param>
    private void SetMode(DungeonRoomEditorMode newMode, string stringID, string stringID_leftClick) =>
        SetModeInWords(newMode, GetString(stringID), GetString(stringID_leftClick));

    private void SetModeInWords(DungeonRoomEditorMode newMode, string name, string leftClick, string more = "")
    {
        // Has to come before a new selection counts. CarryCreatureTo keeps a creature that is
        // already carried without comparing it with the template, so the old kind would go on
        // following the pointer.
        DropWhatIsCarried();
        mode = newMode;
        monsterGridContainer.Object.Active = false;
        spawnVectorTooltip.SetTooltipText($"<size=18>{name}</size>\n<size=16><color=#ffffff>{GetString("COMMON_LeftClick")}: {leftClick}{more}</color></size>");
        for (int i = 0; i < buttons.Length; i++)
            buttons[i].SetQuiet(commands[i].Mode != mode);
    }

    public void SetModeCarveWalls() => SetMode(DungeonRoomEditorMode.CarveWalls, "DungeonRoomEditor_CarveWall", "DungeonRoomEditor_CarveWall_Description");
    public void SetModeRestoreWalls() =>
        SetMode(DungeonRoomEditorMode.RestoreWalls, "DungeonRoomEditor_RestoreWall", "DungeonRoomEditor_RestoreWall_Description");

    public void SetModeSpawnObject(DungeonRoomObjectID id)
    {
        // The selection is set after this call, which is early enough: what was carried is gone,
        // and the new object is made when WorkOn next asks for it.
        SetModeInWords(DungeonRoomEditorMode.SpawnObject, NameOf(id), GetString("DungeonRoomEditor_SpawnMonsterNatural"));
        selectedDungeonRoomObjectID = id;
        canvasMenu.SlideDownIfActive();
    }

    public void SetModeSpawnMonster(CreatureTemplate template)
    {
        // The extra sentence goes with the same flag that makes CreatureCanSpawnOnVector ask for a
        // block below the cell.
        string more = template.canSpawnOnGround ? $".\n{GetString("DungeonRoomEditor_Sentence_MustBePlacedOnGround")}" : ".";
        SetModeInWords(DungeonRoomEditorMode.SpawnMonsters, template.Name, GetString("DungeonRoomEditor_SpawnMonsterNatural"), more);
        selectedCreatureTemplate = template;
    }

    public void SetRoomSkin(DungeonRoomSkin skin)
    {
        // The skin is changed by taking the room down and building it again from its own plan.
        // Build clears hasUnsavedChanges, so the flag must be set after it, or the new skin could
        // be lost without a question.
        var plan = GetPlan();
        plan.skinID = skin.id;
        Build(plan); // what stands there wears the colours of the room
        hasUnsavedChanges = true;
    }

    /// <summary>Many are never named outside the editor.</summary>
    internal static string NameOf(DungeonRoomObjectID id) =>
        db.GetDungeonRoomObject(id)?.GetName(NameScope.Generic) is { Length: > 0 } name ? name : GetString($"DungeonRoomEditor_Object_{id}");

    #endregion
    #region The grid of monsters

    /// <summary>
    /// Only shows or hides the grid. The mode stays what it was until a creature is chosen, so
    /// closing the grid again changes nothing else.
    /// </summary>
    public void ToggleMonsterGridBox() => monsterGridContainer.Object.Active = !monsterGridContainer.Object.Active;

    private void ChooseInGrid()
    {
        foreach (var (rect, border, template) in gridBoxes)
        {
            border.Object.Active = IsUnderMouse(rect);
            if (!border.Object.Active || !Keys.WentDown(KeyCode.MouseLeft))
                continue;
            // SetModeSpawnMonster closes the grid, and borders are only brought up to date while
            // the pointer is over an open one. Left on, this one would still be lit when the grid
            // is next opened.
            border.Object.Active = false;
            SetModeSpawnMonster(template);
            return;
        }
    }

    #endregion
    #region The marked cell

    private void ShowSquareGlow(Vector2 cell)
    {
        squareGlow.Object.Position = cell * DungeonRoom.Scale;
        squareGlow.Object.Active = true;
        // Looked up each time from the scenery of the live room, so that the piece of wall follows
        // a change of skin.
        wallTemplateBeingMoved.Picture = game.dungeonRoom.scenery.GetTile($"tile/wall_{game.dungeonRoom.scenery.Wall}_a");
        wallTemplateBeingMoved.Object.Active = mode is DungeonRoomEditorMode.CarveWalls or DungeonRoomEditorMode.RestoreWalls;
        spawnVectorTooltip.MoveToWorldPoint(cell * DungeonRoom.Scale - new Vector2(1f, 1.3f));
        spawnVectorTooltip.ShowTooltipIfNeeded();
    }

    private void HideSquareGlow()
    {
        squareGlow.Object.Active = false;
        spawnVectorTooltip.Hide();
    }

    #endregion
}

public sealed partial class CreatureTemplate
{
    /// <summary>Its face, in its own colours.</summary>
    public Picture dungeonEditorIcon
    {
        get
        {
            // Takes the part of the folder after its first slash: "a/b" leads to "portrait/b".
            // Without a slash IndexOf gives -1, the cut starts at 0 and the whole folder name is
            // used.
            var look = CreatureFigure.Of(id, CreatureBodyProfile.Get(creatureBodyID)!);
            return Pictures.Get("portrait/" + look.folder[(look.folder.IndexOf('/', StringComparison.Ordinal) + 1)..], look.colors);
        }
    }
}
