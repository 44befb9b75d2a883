namespace Cindervale;

/// <summary>Heroes do not stand before whoever speaks to them, or before what a scene is about: they take a step to the side, and look back at him.</summary>
public sealed class SteppingAside : CinderBehaviour
{
    public const float Distance = 1.6f; // units, from middle to middle
    private const float Longest = 1f; // seconds

    private readonly Timer timer = new();
    private CreatureBody body = null!;
    private float from;

    public SteppingAside() => Enabled = false;

    /// <summary>All who play here.</summary>
    /// <returns>False if one of them can't.</returns>
    public static bool MakeRoomFor(Vector2 place)
    {
        bool hasRoom = true;
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is { IsAlive: true, body: { } body } && MathF.Abs(body.CenterPointPosition.Y - place.Y) < Distance)
                hasRoom &= (body.Object.Get<SteppingAside>() ?? body.Object.Add(new SteppingAside { body = body })).Begin(place.X);
        }

        return hasRoom;
    }

    private bool Begin(float x)
    {
        float away = body.CenterPointPosition.X - x, side = away == 0f ? (body.IsFacingEast ? -1f : 1f) : MathF.Sign(away);
        if (MathF.Abs(away) >= Distance)
            return true;
        if (!CanStandAt(x + side * Distance))
            side = -side;
        if (!CanStandAt(x + side * Distance))
            return false; // better before him than down in the pit
        from = x;
        float seconds = MathF.Abs(x + side * Distance - body.CenterPointPosition.X) / MathF.Max(1f, body.MovementSpeed);
        timer.SetNewDuration(MathF.Min(seconds, Longest));
        CreatureState.AffectCreature(side > 0f ? db.creatureState_forceMovementEast : db.creatureState_forceMovementWest, body.creature, timer.Duration);
        return Enabled = true;
    }

    /// <summary>All the way there.</summary>
    private bool CanStandAt(float x)
    {
        const float Step = 0.4f, BelowFeet = 0.2f, AboveFeet = 0.5f; // units
        var feet = body.ColliderBottomWorldPosition;
        float way = x - feet.X;
        for (float gone = 0f; gone <= MathF.Abs(way); gone += Step)
        {
            var at = feet.PlusX(MathF.CopySign(gone, way));
            if (!game.HasBlockOnPoint(at.PlusY(-BelowFeet)) || game.HasBlockOnPoint(at.PlusY(AboveFeet)))
                return false;
        }

        return true;
    }

    public override void Frame()
    {
        if (!timer.IsDone)
            return;
        Enabled = false;
        body.pendingMovementDirection = Direction.None; // his player has no say just now
        body.FlipTowardsPositionX(from);
    }
}
