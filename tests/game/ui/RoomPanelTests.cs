namespace Cindervale.Tests;

/// <summary>What stands at the edges of the screen about a room, and about the keys.</summary>
public sealed class RoomPanelTests : GameTest
{
    private void GoTo(ushort roomNumber)
    {
        Game.dungeonRoomTransitioner.BeginTransitioningToRoom(NetID.zero, roomNumber, LoadingSpeed.Regular, true, saveGameWhenDone: false, DungeonRoomLoadType.DevCommandWarp);
        Arrive();
    }

    private void Arrive() => Engine.RunUntil(static () => Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);

    [SetUp]
    public void BeginRun()
    {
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
        room.roomModifierIDs.AddRange([RoomModifierID.Spiky, RoomModifierID.HugeProjectiles]);
        Step(2);
        float[] heights = [.. new[] { room.GetLocalisedRoomName(run).ToUpperInvariant(), run.difficultyMode.Name, RoomModifier.Get(RoomModifierID.Spiky)!.Name, RoomModifier.Get(RoomModifierID.HugeProjectiles)!.Name }
            .Select(words => Engine.FindText(words)!.Rect.PixelBox.Centre.Y)];
        Assert.That(heights, Is.Ordered.Descending);
        Assert.That(heights[1] - heights[2], Is.GreaterThan(heights[2] - heights[3] + 1f), "what belongs to the room stands apart");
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
        Press(KeyCode.F1);
        Run(seconds: 0.4f);
        Assert.That(panel.state, Is.EqualTo(ControlsPanelState.Visible));
        Press(KeyCode.F1);
        Run(seconds: 0.4f);
        Assert.That(panel.IsActive, Is.False);
    }
}
