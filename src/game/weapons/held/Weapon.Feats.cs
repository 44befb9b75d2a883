namespace Cindervale;

// What one of the great can do with a weapon, and nobody else: its picture is another one from the first moment on. What it does to whom it meets is what the weapon always does.
public abstract partial class Weapon
{
    private protected const float FarthestOfFeat = 10f; // units
    private const float NearestOfFeat = 2.6f; // likewise

    /// <summary>One of assets/effects/motions.md, by which one knows it; null if its owner can't do any.</summary>
    internal virtual string? WindUpOfFeat => null;

    /// <summary>It is the blow that he has announced.</summary>
    protected bool DoesFeat => IsOfGreatOne && WindUpOfFeat != null && creature!.ai.WayOfBlow == WayOfTheGreat.Feat;

    /// <summary>It is not over yet: he stays wound up, looks at nothing else, and is open after it.</summary>
    internal virtual bool FeatGoesOn => false;

    /// <summary>As much of the room as what he raises to strike takes: the picture shows it.</summary>
    internal virtual Box Raised => look.WorldBounds;

    /// <param name="from">The middle of its owner if he stood there.</param>
    /// <param name="hero">The middle of whom he means.</param>
    internal virtual bool HasRoomForFeat(Vector2 from, Vector2 hero) => IsInRangeOfFeat(from, hero) && game.TotalBlocksInPath(from, hero) == 0;

    private protected static bool IsInRangeOfFeat(Vector2 from, Vector2 hero) => Vector2.Distance(from, hero) is >= NearestOfFeat and <= FarthestOfFeat;
}
