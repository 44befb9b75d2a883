namespace Cindervale;

public static class LineOfSight
{
    /// <summary>From eye to eye, with no wall between them.</summary>
    public static bool CreatureCanSeeCreature(Creature creature, Creature other) =>
        creature.body is { } body && other.body is { } otherBody && body.Exists() && otherBody.Exists() &&
        !Physics.LineCast(body.eyePoint.Position, otherBody.eyePoint.Position, Layer.Block_Bitmask).Any;
}
