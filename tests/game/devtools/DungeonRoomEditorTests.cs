/*
 * Tests the room editor through clicks and keys, and the plans that it saves. A DungeonRoomPlan is
 * the link between the two: the editor builds a room from one, GetPlan reads it back, and its text
 * form makes rooms easy to compare. OpenEditor runs before each test, and one test calls it again
 * to open the editor repeatedly.
 */
namespace Cindervale.Tests;

public sealed class DungeonRoomEditorTests : GameTest
{
    private static DungeonRoomEditor Editor => Game.dungeonRoomEditor!;

    [SetUp]
    public void OpenEditor()
    {
        DungeonRoomEditor.StartEditing();
        Run(seconds: 0.5f);
    }

    /// <summary>Holds the mouse on the middle of a cell for a moment.</summary>
    private void ClickOn(float x, float y)
    {
        // Cells are turned into world units by the scale, and then into the pixel under the mouse.
        Click(Camera.Main!.ToPixel(new Vector2(x, y) * DungeonRoom.Scale));
        Step(3);
    }

    [Test]
    public void DrawsARoomThatCanBeSavedAndLoaded()
    {
        ClickOn(0, 2); // the first mode opens cells
        Press(KeyCode.Digit2);
        ClickOn(-4, 0);
        Editor.SetModeSpawnMonster(CreatureTemplate.Get(CreatureTemplateID.Enemy_Archer)!);
        ClickOn(2, -1);
        ClickOn(1, 0); // no ground there
        Editor.SetModeSpawnObject(DungeonRoomObjectID.CorridorEast);
        ClickOn(4, -1);
        ClickOn(3, -1); // no rock beside it
        Press(KeyCode.Digit2);
        ClickOn(2, -1); // somebody stands there

        // An Open line gives a row, then its first and last column: "Open 0 -3 4" is row 0 from -3
        // to 4, which lacks the cell at -4 that was clicked shut. The three refused clicks leave
        // no trace, and row -1 is still whole under the archer.
        string drawn = Editor.GetPlan().ToText();
        Assert.That(drawn.Split('\n').Skip(1), Is.EqualTo(new[]
        {
            "Skin Generic", "Open 2 0 0", "Open 1 -4 4", "Open 0 -3 4", "Open -1 -4 4", "Object CorridorEast 4 -1", "Creature Enemy_Archer 2 -1", "",
        }));

        // A name that would lead out of the folder if it were used as a path. The file must still
        // lie in rooms, and the name must come back unchanged.
        DungeonRoomEditor.customRoomName.SetStringAndTrimIfNeeded("../the \"hall\"");
        Assert.That(Editor.Save());
        // Clears the room first, so that what is compared below can only come from the file.
        Editor.Build(new DungeonRoomPlan());
        Assert.That(Engine.All<Creature>(), Is.Empty);
        var (name, path) = DungeonRoomPlan.SavedRooms.Single();
        Assert.That((name, Path.GetDirectoryName(path)), Is.EqualTo(("../the \"hall\"", Files.PathOf("rooms"))));
        Editor.Build(DungeonRoomPlan.Load(name)!);
        Assert.That(Editor.GetPlan().ToText(), Is.EqualTo(drawn));
    }

    [Test]
    public void EverythingCanBePlacedAndIsGoneInTheEnd()
    {
        var plan = new DungeonRoomPlan();
        // Creatures take row 0 and objects row 11, one to a column, so nothing shares a cell. More
        // than 61 kinds of either would need longer rows.
        for (int y = 0; y < 12; y++)
            plan.OpenRow(y, 0, 60);
        foreach (var (i, template) in CreatureTemplate.All.Index())
            plan.creatures.Add(new Vector2(i, 0), template.id);
        foreach (var (i, kind) in RoomObjectKind.All.Index())
            plan.objects.Add(new Vector2(i, 11), (kind.id, TrapStruct.IsTrap(kind.id) ? TrapPositionID.Ceiling : default));

        int before = 0;
        for (int time = 0; time < 3; time++) // the first two leave templates and spare parts
        {
            // Overwritten each time, so the check after the loop compares the count before and
            // after the third visit alone, when the pools are already filled.
            before = TotalComponents;
            SeedFactory.Chance!.InitSeedFactory(1); // each time the same look of the room
            OpenEditor();
            Editor.Build(plan);
            Run(seconds: 1f);
            Assert.That(Editor.GetPlan().ToText(), Is.EqualTo(plan.ToText()));
            Assert.That(Engine.All<Creature>().Select(static creature => creature.body!.Object.Position.X),
                Is.EqualTo(plan.creatures.Keys.Select(static cell => cell.X * DungeonRoom.Scale)), "all stay where they are");

            Database.gameState_returningToTitleScreen.AddToStack();
            Run(seconds: 3f);
            Assert.That(Game.GameState, Is.EqualTo(Database.gameState_showingTitleScreen));
        }

        Assert.That(TotalComponents, Is.EqualTo(before));
    }

    [Test]
    public void DamagedLinesAreLeftOut()
    {
        // Row 0 from 0 to 2 gives the three cells. The endless row, the creature 77 and "foo" add
        // nothing, and the lines between them still count: one door and one archer.
        var plan = DungeonRoomPlan.Parse("Skin Nowhere\nOpen 0 0 2\nOpen 1 0 9999999\nObject Door 1 0\nCreature 77 1 0\nCreature Enemy_Archer 2 0\nfoo");
        Assert.That((plan.openCells.Count, plan.objects.Count, plan.creatures.Count), Is.EqualTo((3, 1, 1)));
    }
}
