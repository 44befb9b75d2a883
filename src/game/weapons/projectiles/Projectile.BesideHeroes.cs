namespace Cindervale;

// What is lobbed comes slowly, or lies there. Beside a hero it is small, or one would see it, and not him; it strikes as far as ever.
public partial class Projectile
{
    private const float SizeOfOwnLobbed = 0.8f;
    private const float SizeOnFloor = 0.65f, SizeInAir = 0.8f, LargestElsewhere = 1.15f; // of the picture
    private const float SizeOnFloorOfTheGreat = 1.3f, SizeInAirOfTheGreat = 1.5f; // likewise: one knows by it whose it is
    private const float BesideHero = 2.2f, AwayFromHero = 5f; // units, between their middles: in between it grows
    private const float GreatGrowsFor = 0.09f; // seconds: some five pictures

    /// <summary>What the great shoot leaves their weapons as small as any other shot.</summary>
    private float GrowsFor => isOfTheGreat && !profile.IsLobbed ? GreatGrowsFor : 0f;

    /// <summary>In parts of what its size says.</summary>
    protected float SizeOfLobbed
    {
        get
        {
            var (usual, beside, elsewhere) = FactionIsLight
                ? (SizeOfOwnLobbed, SizeOfOwnLobbed, SeenSize)
                : isOfTheGreat ? (1f, ActsLikeGrenade ? SizeOnFloorOfTheGreat : SizeInAirOfTheGreat, SeenSize)
                : (1f, ActsLikeGrenade ? SizeOnFloor : SizeInAir, LargestElsewhere);
            float away = (MathF.Min(Trap.DistanceOfHeroes(Object.Position, AwayFromHero), DistanceOfThrower) - BesideHero) / (AwayFromHero - BesideHero);
            return MathF.Min(usual, float.Lerp(beside, elsewhere, Math.Clamp(away, 0f, 1f)) / SeenSize);
        }
    }

    /// <summary>In the hand of one of the great, and at his feet, it hides him no more than it does a hero.</summary>
    private float DistanceOfThrower => isOfTheGreat && Owner?.body is { } thrower && thrower.Exists() ? Vector2.Distance(thrower.CenterPointPosition, Object.Position) : AwayFromHero;
}
