namespace Cindervale;

/// <summary>Looks for creatures.</summary>
public static class Get
{
    /// <summary>The nearest living creature of a side, by the way from a place to its eye; null if there is none.</summary>
    /// <param name="asker">Never the answer itself.</param>
    /// <param name="eyePosition">Where one looks from.</param>
    /// <param name="faction">Null for nobody.</param>
    /// <param name="mustBeInFront">On the side to which the asker looks. If the nearest one there is hidden by a wall, whoever is most nearly at the same
    /// height comes first.</param>
    /// <param name="requiresLineOfSight">No wall may stand between.</param>
    /// <param name="exclude">Somebody who has been found already.</param>
    /// <param name="excludeKittens">Whether kittens are passed over.</param>
    /// <param name="list">Players only aim at what they see.</param>
    /// <param name="checkUiObstruction">What the display covers is not seen either.</param>
    public static Creature? NearestCreature(
        Creature asker, Vector2 eyePosition, Faction? faction, bool mustBeInFront, bool requiresLineOfSight, Creature? exclude, bool excludeKittens,
        CreatureList list, bool checkUiObstruction)
    {
        if (faction == null)
            return null;
        if (list == CreatureList.Auto)
            list = !device.isOnline || asker.player.Exists() ? CreatureList.OnScreen : CreatureList.InRoom;
        var creatures = list == CreatureList.OnScreen ? faction.creaturesOnScreen : faction.creaturesInRoom;
        Creature? nearest = null, nearestInHeight = null;
        float smallest = float.PositiveInfinity, smallestInHeight = float.PositiveInfinity;
        bool isHidden = false;
        foreach (var candidate in creatures)
        {
            if (candidate == asker || !candidate.Exists() || !candidate.IsAlive || candidate.body is not { } body || !body.Exists() ||
                mustBeInFront && !IsInFront(asker, body) || !IsInSight(asker, body, list, checkUiObstruction))
            {
                continue;
            }

            float height = MathF.Abs(body.CenterPointPosition.Y - eyePosition.Y);
            if (height < smallestInHeight)
                (nearestInHeight, smallestInHeight) = (candidate, height);
            if (candidate == exclude || excludeKittens && candidate.creatureStruct is { IsKitten: true })
                continue;

            // The dearest question comes last, and only for those who could win.
            var eye = body.eyePoint.Position;
            float distance = Vector2.DistanceSquared(eyePosition, eye);
            if (distance >= smallest)
                continue;
            bool isBehindWall = Physics.LineCast(eyePosition, eye, Layer.Block_Bitmask).Any;
            if (!isBehindWall || !requiresLineOfSight)
                (nearest, smallest, isHidden) = (candidate, distance, isBehindWall);
        }

        return mustBeInFront && isHidden ? nearestInHeight : nearest;
    }

    private static bool IsInFront(Creature asker, CreatureBody body) => asker.body is not { } own ||
        (own.IsFacingWest ? body.BottomPointPosition.X <= own.BottomPointPosition.X : body.BottomPointPosition.X >= own.BottomPointPosition.X);

    private static bool IsInSight(Creature asker, CreatureBody body, CreatureList list, bool checkUiObstruction) => list == CreatureList.OnScreen
        ? body.IsCompletelyVisible(checkUiObstruction)
        : asker.body is not { } own || Vector2.Distance(own.eyePoint.Position, body.CenterPointPosition) <= game.MaxEyesightDistance;
}

public sealed partial class Game
{
    private const float UsualEyesight = 5.4f; // units; while nothing is shown

    /// <summary>Half the height of what the camera shows.</summary>
    public float MaxEyesightDistance => Camera.Main.Exists() ? Camera.Main.View.Size.Y * 0.5f : UsualEyesight;
}
