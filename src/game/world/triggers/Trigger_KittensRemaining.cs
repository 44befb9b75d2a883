namespace Cindervale;

/// <summary>Something that happens to players who come to a place.</summary>
public abstract class Trigger : CinderBehaviour
{
    /// <summary>Of the area, in units; its object is the middle.</summary>
    public Vector2 size = new(3f, 2f);

    /// <summary>In every frame in which one is there. If there are several, one is enough.</summary>
    protected abstract void OnCreatureEnteredTrigger(Creature creature);

    public override void Frame()
    {
        if (Clock.Scale <= 0f || game.dungeonRoomTransitioner.Enabled)
            return;
        var area = Box.Around(Object.Position, size);
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is not { body: { } body } creature || !body.Exists() || !area.Overlaps(body.ColliderBounds))
                continue;
            OnCreatureEnteredTrigger(creature);
            return;
        }
    }
}

/// <summary>Hangs in the way out, and says how many kittens would be left behind.</summary>
public sealed class Trigger_KittensRemaining : Trigger
{
    public static void ParentIntoDoor(DungeonRoomObject door) => new SceneObject("KittensRemaining", door.Object).Add(new Trigger_KittensRemaining());

    protected override void OnCreatureEnteredTrigger(Creature creature)
    {
        var run = game.currentGameStruct;
        if (run.netIDDatabase.GetTotalKittensForDungeonRoom(run.currentDungeonRoomNetID) is > 0 and var left)
            game.canvas_miniWarnings.ShowWarning_KittensRemaining(left);
    }
}
