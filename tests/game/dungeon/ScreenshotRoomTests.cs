/*
 * Grows each room kind that serves for pictures and checks its number of open cells and creatures.
 */
namespace Cindervale.Tests;

public sealed class ScreenshotRoomTests : GameTest
{
    [TestCase(DungeonRoomID.ILikeTurtles, 33, 2)]
    [TestCase(DungeonRoomID.ACurseHasBeenCast, 30, 1)]
    [TestCase(DungeonRoomID.KittenSeemsSpooky, 19, 1)]
    [TestCase(DungeonRoomID.YouHaveDied, 68, 4)]
    public void ScenesForPicturesChangeNothingElse(DungeonRoomID kind, int cells, int creatures)
    {
        var run = DungeonSurvey.NewRun(1);
        run.dict_roomNumbers_roomParams.Add(1, new(1, kind, 0, isSafeRoom: false, default, default));
        // The state of the item rolls is kept as text before growing, since a single roll drawn by
        // the scene would change the loot that follows.
        string chance = run.seedFactory_itemRolling.JsonForRecords;
        var room = run.GrowRoom(1);
        Assert.That((room.wallVectors.Count, run.netIDDatabase.GetCreatureStructsForDungeonRoom(room.netID).Count), Is.EqualTo((cells, creatures)));
        Assert.That(run.seedFactory_itemRolling.JsonForRecords, Is.EqualTo(chance));
    }
}
