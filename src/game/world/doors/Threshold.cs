namespace Cindervale;

/// <summary>
/// Nobody leaves a room but on his own feet. Whoever stands where he came in has the way out right behind him, and blows, blasts and foes that run into him add
/// up: what they push him out by is taken back at once.
/// </summary>
/// <remarks>Steps are set and not pushed, so the solver only moves those whom something pushes.</remarks>
public sealed class Threshold : CinderBehaviour
{
    public DungeonRoomObject_Corridor corridor = null!;

    private readonly List<(CreatureBody Body, float X)> places = new(4); // before anything pushed

    public override void Fixed()
    {
        if (places.Count > 0)
            return; // a slow frame has several steps
        foreach (var player in game.currentGameStruct.netIDDatabase.playerStructs.Values)
        {
            if (player.Creature is { body: { } body } && body.Exists())
                places.Add((body, body.Object.Position.X));
        }
    }

    /// <summary>Before anybody takes a step, or hears from another machine where he is.</summary>
    public override void Frame()
    {
        foreach (var (body, x) in places)
        {
            float pushed = body.Object.Position.X - x;
            bool isOutwards = corridor.id == DungeonRoomObjectID.CorridorEast ? pushed > 0f : pushed < 0f;
            if (!isOutwards || !corridor.triggerBox.Bounds.Contains(body.CenterPointPosition))
                continue;
            body.Object.Position = body.Object.Position with { X = x };
            body.ResetXVelocity();
        }

        places.Clear();
    }
}
