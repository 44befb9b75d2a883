/*
 * Checks what is written at the edges of the screen: the room's name and rules, and the panel of
 * keys. SetUp enters a trial run with one player and waits until he can play, so each test begins
 * in the home room. GoTo warps to another room and uses the same wait. Tests then change options,
 * bindings or the room itself, and read texts, their pixel boxes or the state of the panel.
 */
namespace Cindervale.Tests;

/// <summary>What stands at the edges of the screen about a room, and about the keys.</summary>
public sealed class RoomPanelTests : GameTest
{
    private void GoTo(ushort roomNumber)
    {
        Game.dungeonRoomTransitioner.BeginTransitioningToRoom(
            NetID.zero, roomNumber, LoadingSpeed.Regular, true, saveGameWhenDone: false, DungeonRoomLoadType.DevCommandWarp);
        Arrive();
    }

    /// <summary>
    /// Both conditions are needed: during a change of rooms the game may already be running while
    /// the picture still fades.
    /// </summary>
    private void Arrive() => Engine.RunUntil(static () => Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);

    [SetUp]
    public void BeginRun()
    {
        // The seed is set before entering, so that the rooms are the same each time. Devices are
        // handed out afterwards, when the run has its player.
        Game.gameSetup.seed = "vale";
        Game.gameSetup.EnterDungeonForTrial(totalHumanPlayers: 1);
        Game.HandOutInputDevices();
        Arrive();
    }

    [Test]
    public void TheRulesOfTheRoomStandInItsCorner()
    {
        var run = Game.currentGameStruct;
        var room = Game.dungeonRoom.CurrentDungeonRoomStruct!;
        run.SetDifficulty(DifficultyMode.Get(DifficultyID.Cuddly), showMessage: false, recalculateAlterants: false);
        // MeleeOnly and BowsOnly are put in together to see which is listed: the panel must leave
        // out the rule for melee.
        room.roomModifierIDs.AddRange([RoomModifierID.Spiky, RoomModifierID.MeleeOnly, RoomModifierID.HugeProjectiles, RoomModifierID.BowsOnly]);
        Game.bigRoomName.HideImmediately(); // the name is not written twice
        Step(2);
        // Gathers the heights of four lines in the order in which they should stand: room name,
        // difficulty, then two modifiers. Y grows upwards, so the heights must fall.
        float[] heights = [.. new[]
        {
            room.GetLocalisedRoomName(run).ToUpperInvariant(), run.difficultyMode.Name, RoomModifier.Get(RoomModifierID.Spiky)!.Name,
            RoomModifier.Get(RoomModifierID.HugeProjectiles)!.Name,
        }
            .Select(words => Engine.FindText(words)!.Rect.PixelBox.Centre.Y)];
        Assert.That(heights, Is.Ordered.Descending);
        // The gap between the difficulty and the first modifier must be over a pixel wider than
        // the gap between two modifiers.
        Assert.That(heights[1] - heights[2], Is.GreaterThan(heights[2] - heights[3] + 1f), "what belongs to the room stands apart");
        Assert.That(Engine.Texts, Does.Not.Contain(RoomModifier.Get(RoomModifierID.MeleeOnly)!.Name), "all of them shoot");
    }

    /// <summary>
    /// At 1920 pixels the corners fit beside the menu with a scale of 110, but not with 120. At
    /// 1280 even 100 is too much.
    /// </summary>
    [TestCase(1920, 110, true)]
    [TestCase(1920, 120, false)]
    [TestCase(1280, 100, false)]
    public void BesideTheMenuTheCornersNeedAWideScreen(int width, int uiScale, bool areSeen)
    {
        Engine.Window.SetMode(new ScreenMode(width, width * 9 / 16, 60), fullScreen: false);
        App.Global.options.uiScale.SetInt(uiScale, saveToDisk: false);
        Press(KeyCode.I);
        Run(seconds: 0.6f);
        Assert.That(Singletons.canvasMenu.IsShowingAndNotSliding);
        Assert.That(Game.canvas_room.Object.Get<UIGroup>()!.Alpha, Is.EqualTo(areSeen ? 1f : 0f));
        Press(KeyCode.Escape);
        Run(seconds: 0.6f);
        // Closing the menu must bring the corners back in every case, including those that hid
        // them.
        Assert.That(Game.canvas_room.Object.Get<UIGroup>()!.Alpha, Is.EqualTo(1f));
    }

    [Test]
    public void TheKeysAreThoseThatWorkNow()
    {
        var player = Game.activeHumanPlayers[0];
        Assert.That(Engine.Texts, Does.Contain("SPACE").And.Contain("Jump"));
        // The binding is changed directly, without the options menu. Opening and closing the menu
        // with Escape gives the panel its occasion to write the keys anew.
        player.keyboardProfile!.GetKeyCodeBinding(InputActionID.Creature_Jump)!.mainKeyCodeCombo = new KeyCodeCombo(KeyCode.K);
        Press(KeyCode.Escape);
        Run(seconds: 0.5f);
        Press(KeyCode.Escape);
        Run(seconds: 0.5f);
        Assert.That(Engine.Texts, Does.Contain("K").And.Not.Contain("SPACE"));
        Game.SetLanguage(Database.GetLanguage(LanguageID.German)!);
        Step(2);
        Assert.That(Engine.Texts, Does.Not.Contain("Jump"));
    }

    /// <summary>Some televisions cut off the edges of the picture.</summary>
    [TestCase(1), TestCase(2)]
    public void EverythingStaysInsideTheEdgesThatThePlayerHasSet(int players)
    {
        // SetUp has already begun a run for one player, so it is ended before another begins with
        // the wanted number.
        Game.HardResetBackToTitleScreen();
        Game.gameSetup.EnterDungeonForTrial(players);
        Game.HandOutInputDevices();
        Arrive();
        // "Jump" is looked for only with one player, so only then is the panel of keys opened;
        // with two, "Player 2" is sought instead.
        if (players == 1)
            Game.controlsPanel.ShowControlsPanel(Game.activeHumanPlayers[0]);
        var options = App.Global.options;
        options.screenBounds_horizontal.SetInt(95, saveToDisk: false);
        options.screenBounds_vertical.SetInt(95, saveToDisk: false);
        Run(seconds: 4f);
        // One pixel is added on each side to allow for rounding.
        var edges = ExtensionMethods.UsableScreen(factorInScreenBoundOptions: true).Enlarged(1f);
        foreach (string words in new[]
        {
            Game.dungeonRoom.CurrentDungeonRoomStruct!.GetLocalisedRoomName(Game.currentGameStruct).ToUpperInvariant(),
            players == 1 ? "Jump" : "Player 2", "15 / 15", "0 / 10",
        })
        {
            var text = Engine.All<UIText>().Last(text => text.Words == words);
            var box = text.Rect.PixelBox;
            // Both corners get the X of the box's centre, so the full height is checked but only
            // the middle of the width. A text's box can be wider than its words.
            Assert.That(
                (edges.Contains(box.Min with { X = box.Centre.X }), edges.Contains(box.Max with { X = box.Centre.X })), Is.EqualTo((true, true)), words);
        }
    }

    [Test]
    public void TheKeysAreShownUntilTheFirstFightIsOverAndWhenSomebodyAsks()
    {
        var panel = Game.controlsPanel;
        Assert.That(panel.IsActive, "in the home room");
        GoTo(1);
        Assert.That(panel.IsActive, "in the first room with foes");
        GoTo(2);
        Assert.That(panel.IsActive, Is.False);
        // From here on the panel is no longer shown by itself, so F1 alone decides: one press
        // opens it, the next closes it, each with 0.4 seconds to finish.
        Press(KeyCode.F1);
        Run(seconds: 0.4f);
        Assert.That(panel.state, Is.EqualTo(ControlsPanelState.Visible));
        Press(KeyCode.F1);
        Run(seconds: 0.4f);
        Assert.That(panel.IsActive, Is.False);
    }
}
