namespace Cindervale;

/// <summary>Hangs in the way out, and says how many kittens would be left behind.</summary>
public sealed class Trigger_KittensRemaining : Trigger
{
    public static void ParentIntoDoor(DungeonRoomObject door) => new SceneObject("KittensRemaining", door.Object).Add(new Trigger_KittensRemaining());

    public override void Frame()
    {
        if (Clock.Scale <= 0f || game.dungeonRoomTransitioner.Enabled || PlayerInside == null)
            return;
        var run = game.currentGameStruct;
        if (run.netIDDatabase.GetTotalKittensForDungeonRoom(run.currentDungeonRoomNetID) is > 0 and var left)
            game.canvas_miniWarnings.ShowWarning_KittensRemaining(left);
    }
}
