namespace Cindervale;

/// <summary>Looks for creatures.</summary>
public static class Get
{
    /// <summary>The nearest living creature of a side, by the way from a place to its eye; null if there is none.</summary>
    /// <param name="asker">Never the answer itself.</param>
    /// <param name="eyePosition">Where one looks from.</param>
    /// <param name="faction">Null for nobody.</param>
    /// <param name="mustBeInFront">On the side to which the asker looks.</param>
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
            list = asker.player.Exists() ? CreatureList.OnScreen : CreatureList.InRoom;
        Creature? nearest = null;
        float smallest = float.PositiveInfinity;
        var records = Game.Global.currentGameStruct.netIDDatabase.creatureStructs;
        for (int i = 0; i < records.Count; i++)
        {
            var record = records.At(i).Value;
            if (record.factionID != faction.id || !record.IsAlive || record.creature is not { body: { } body } candidate || candidate == asker || candidate == exclude ||
                excludeKittens && record.IsKitten || !body.Exists())
            {
                continue;
            }

            // The dearest questions come last, and only for those who could win.
            var eye = body.eyePoint.Position;
            float distance = Vector2.DistanceSquared(eyePosition, eye);
            if (distance >= smallest || mustBeInFront && !asker.IsFacingX(body.CenterPointPosition.X) || !IsInSight(asker, body, list, checkUiObstruction) ||
                requiresLineOfSight && Physics.LineCast(eyePosition, eye, Layer.Block_Bitmask).Any)
            {
                continue;
            }

            (nearest, smallest) = (candidate, distance);
        }

        return nearest;
    }

    private static bool IsInSight(Creature asker, CreatureBody body, CreatureList list, bool checkUiObstruction) => list == CreatureList.OnScreen
        ? body.IsCompletelyVisible(checkUiObstruction)
        : asker.body is not { } own || Vector2.Distance(own.eyePoint.Position, body.eyePoint.Position) <= Game.Global.MaxEyesightDistance;
}

public sealed partial class Game
{
    private const float UsualEyesight = 5.4f; // units; while nothing is shown

    /// <summary>Half the height of what the camera shows.</summary>
    public float MaxEyesightDistance => Camera.Main.Exists() ? Camera.Main.View.Size.Y * 0.5f : UsualEyesight;
}
