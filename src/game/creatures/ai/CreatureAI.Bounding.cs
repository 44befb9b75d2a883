namespace Cindervale;

// The great bloat doesn't stand beside a hero until it bursts: it comes at him in two heavy bounds, and where it comes down, the floor throws him back. It only swells after that,
// once two blows may slay it, or where it has no room to leap.
public sealed partial class CreatureAI
{
    private const int Bounds = 2;
    private const float CrouchesFor = 0.42f, BetweenBounds = 0.35f; // seconds: one sees each of them come
    private const float FarthestBound = 8f; // units

    private int boundsDone;
    private float crouchedAt = float.NegativeInfinity; // game time

    private bool HasYetToBound => IsBloat && creature.IsElite && boundsDone < Bounds && !Body.IsDoingBloatSequence && Body.bloatModule is { MayFallSoon: false };

    /// <returns>It crouches, and does nothing else.</returns>
    private bool BoundsAtHero()
    {
        if (!HasYetToBound || state != CreatureAIState.Pursuing || visiblePlayerCreature is not { IsAlive: true, IsAffectedByStunDebuff: false, body: { } hero } || !hero.Exists()
            || Vector2.Distance(hero.CenterPointPosition, Centre) > FarthestBound)
        {
            return false;
        }

        float crouchedFor = Clock.Time - crouchedAt;
        if (crouchedFor < CrouchesFor)
            return true;
        if (crouchedFor > CrouchesFor + LooksForLandingAgain) // what came between has ended the last one
        {
            if (!CanLeap || !Body.wasGroundedPreviousFrame || Clock.Time - Body.LandedAt < BetweenBounds)
                return false;
            crouchedAt = Clock.Time;
            Body.FlipTowardsPositionX(hero.CenterPointPosition.X);
            Body.motion.Play("crouches");
            return true;
        }

        boundsDone++;
        crouchedAt = float.NegativeInfinity;
        if (!LeapBesideHero(isBeyond: false, FarthestBound) && !LeapBesideHero(isBeyond: true, FarthestBound))
            boundsDone = Bounds;
        getsOut = Flies; // no blow ends that
        return true;
    }
}
