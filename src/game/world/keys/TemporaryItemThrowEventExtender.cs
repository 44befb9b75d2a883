/*
 * Gives each reason for letting go of a carried item its launch velocity, and tells whether the
 * main item is shown again afterwards.
 */
namespace Cindervale;

public static class TemporaryItemThrowEventExtender
{
    /// <summary>Units a second; away from the body.</summary>
    public static Vector2 Velocity(this TemporaryItemThrowEvent throwEvent, bool isFacingWest)
    {
        // Written for a body that faces east. A value without a case gives zero, so the item gets
        // no push.
        var velocity = throwEvent switch
        {
            TemporaryItemThrowEvent.FullThrow => new Vector2(7f, 3f),
            TemporaryItemThrowEvent.ShieldRaised => new Vector2(3f, 1f),
            TemporaryItemThrowEvent.CreatureDied => new Vector2(3f, 1f),
            TemporaryItemThrowEvent.NewItemEquipped => new Vector2(4f, 1f),
            TemporaryItemThrowEvent.DrinkingPotion => new Vector2(2.5f, 1f),
            TemporaryItemThrowEvent.EnteringWaypointOrCorridor => new Vector2(3f, 0.5f),
            _ => Vector2.Zero,
        };
        // Only X is mirrored: a FullThrow to the west is (-7, 3).
        return isFacingWest ? velocity with { X = -velocity.X } : velocity;
    }

    /// <summary>The hand is free for the weapon again.</summary>
    public static bool ShouldShowMainItem(this TemporaryItemThrowEvent throwEvent) =>
        throwEvent is not (TemporaryItemThrowEvent.ShieldRaised or TemporaryItemThrowEvent.DrinkingPotion);
}
