namespace Cindervale;

// One of the great who shoots or throws does so once from above the hero: he leaps from where he burns, is over that one's head as his shot goes straight down, and lands beyond him.
public sealed partial class CreatureAI
{
    private Vector2? fliesOverTo; // the middle of its body there

    /// <summary>Perhaps on a ledge.</summary>
    private Vector2? FindPlaceBeyond() =>
        FindPlaceBesideHero(isBeyond: true, FarthestOfShooters, CellsBeforeShooter, CellsAbove) ?? FindPlaceBesideHero(isBeyond: true, FarthestOfShooters, nearest: 1);

    /// <summary>He has just taken off for his shot.</summary>
    /// <param name="hero">Over whom he flies.</param>
    /// <param name="left">Seconds until his shot.</param>
    private void FlyOver(Vector2 hero, float left)
    {
        fliesOverTo = FindPlaceBeyond();
        if (fliesOverTo != null)
            pouncesAt = Math.Clamp((hero.X - Centre.X) / MathF.Max(left, Clock.FrameDelta), -FastestOfGreat, FastestOfGreat);
    }

    /// <summary>He has shot, and comes down as out of any other leap.</summary>
    private void LandBeyond(Vector2 place)
    {
        (landing, column, getsOut) = (place, null, true);
        crossing = place.Y;
        creature.Faction?.ExpectAt(place, creature);
        flightTimer.SetNewDuration(LongestFlight);
        jumpedAt = movedAt = Clock.Time;
        IsInFlight();
    }
}
