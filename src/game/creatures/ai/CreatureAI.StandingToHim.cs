namespace Cindervale;

// Whoever is wounded stays in the fight until he falls: he comes straight back from wherever a blow has thrown him.
public sealed partial class CreatureAI
{
    private const float ComesBackFrom = 1.9f, ComesBackWithin = 7f; // units from the hero: nearer than that he walks
    private const float LeastWayBack = 1f; // units: he doesn't hop on the spot
    private const float ShakesHimselfFor = 0.2f; // seconds, on his feet

    private float onHisFeetSince; // game time

    /// <summary>The hero has wounded him: nobody takes his place. Each of the great has a duel instead.</summary>
    internal bool IsOpponent => Prey is { } hero && hero.Phrase is { IsConducted: true } phrase && phrase.Opponent == creature;

    private void BecomeOpponent()
    {
        if (!creature.IsElite && !IsBloat && !Body.profile.IsFlyer)
            creature.Striker?.Phrase.NoteWound(creature);
    }

    /// <summary>By the shortest way. Whoever strikes from afar stays where he is.</summary>
    /// <returns>True if he leaps.</returns>
    private bool ComesBack()
    {
        if (!IsOpponent || IsOutOfStep || Body.motion.IsOffHisFeet)
        {
            onHisFeetSince = Clock.Time;
            return false;
        }

        if (Clock.Time - onHisFeetSince < ShakesHimselfFor || FightsFromAfar || state != CreatureAIState.Pursuing || IsOffBalance || !CanLeap || Body.tell is { IsShowing: true }
            || visiblePlayerCreature is not { body.CenterPointPosition: var hero } || Vector2.Distance(Centre, hero) is < ComesBackFrom or > ComesBackWithin || IsCloseEnoughToAttack
            || FindPlaceBesideHero(isBeyond: false, FarthestOverHero, nearest: 1) is not { } place || Vector2.Distance(place, Centre) < LeastWayBack)
        {
            return false;
        }

        LeapTo(Centre, place, CreatureBody.BaseJumpForce);
        restTimer.SetDurationAndPercentageDone(restTimer.Duration, percentageDone: 1f);
        FindBreath();
        return true;
    }
}
