namespace Cindervale;

// One of the great who has seen a hero is no spectator, nor does he strike from one spot for ever: from where he can neither strike him nor gets any closer, as on a perch or behind a wall, and from ground
// on which there is only room for blows on the spot, he is gone in one leap, straight up, and comes down beside him.
public sealed partial class CreatureAI
{
    private const float OnlyLooksOnFor = 2f, BetweenDescents = 8f; // seconds
    private const float GetsNearerBy = 2f; // units, meanwhile: who only creeps up looks on as well
    private const int MostFromThere = 3; // blows that he announces
    private const float OneGround = 2.5f; // units

    private float looksOnSince, cameDownAt = float.NegativeInfinity, lookedForPlaceAt = float.NegativeInfinity; // game time
    private float lookedOnFrom = float.PositiveInfinity; // units from the hero
    private Vector2 threatensFrom;
    private int threatsFromThere;
    private bool changesGround; // in this leap: he comes back at once
    private Vector2? placeFound; // before he left, for when the hero leaves him no other meanwhile

    /// <returns>True if he leaves his ground now.</returns>
    private bool ComesDownToHero()
    {
        if (!ComesOn || !TakesPartInDuels || opponent is not { IsAlive: true, IsAffectedByStunDebuff: false, body: { PlaceAfterHurl: var there } hero } || !opponent.Exists() || opponent.duellist != creature
            || IsCommitted || Body.IsHelpless || Flies || Rushes || HandIsEmpty || HasJustBeenHit)
        {
            (looksOnSince, lookedOnFrom) = (Clock.Time, float.PositiveInfinity);
            return false;
        }

        bool isOnlooker = IsOnlooker(there);
        changesGround = HasToChangeGround;
        if (!(isOnlooker || changesGround) || Clock.Time - cameDownAt < BetweenDescents || !Body.IsGrounded || !(hero.HasAFootOnRock || changesGround) || cheats.enemiesStandStill.isEnabled
            || !(device.isOnline ? WayOut(Centre, there) < 1f : CreatureTracker.IsSeen(Centre)) || !FindsPlaceToComeDown(there))
        {
            changesGround = false;
            return false;
        }

        (cameDownAt, threatsFromThere) = (Clock.Time, 0);
        LeaveInOneLeap();
        return true;
    }

    private bool FindsPlaceToComeDown(Vector2 hero)
    {
        if (Clock.Time - lookedForPlaceAt < LooksForLandingAgain)
            return false;
        lookedForPlaceAt = Clock.Time;
        placeFound = FindPlaceToComeDown(hero);
        return placeFound != null;
    }

    private bool IsOnlooker(Vector2 hero)
    {
        float distance = Vector2.Distance(Centre, hero);
        if (CanStrikeFromHere || distance < SecondLine)
            (looksOnSince, lookedOnFrom) = (Clock.Time, float.PositiveInfinity);
        else if (distance < lookedOnFrom - GetsNearerBy)
            (looksOnSince, lookedOnFrom) = (Clock.Time, distance);
        return Clock.Time - looksOnSince >= OnlyLooksOnFor;
    }

    /// <summary>Whoever has opened him there has earned it: he goes when he could strike again, or over his roar.</summary>
    private bool HasToChangeGround => threatsFromThere >= MostFromThere && Vector2.Distance(Centre, threatensFrom) < OneGround && state == CreatureAIState.Pursuing && Body.tell is not { IsShowing: true }
        && (Body.motion.StillRoars || !IsOutOfBreath && !IsOutOfStep && !IsOffBalance && !Body.motion.HasYetToRoar && restTimer.SecondsRemaining < BeforeRow);

    private void CountThreatFromThere()
    {
        var place = Landing ?? Centre; // many begin in a leap
        if (Vector2.Distance(place, threatensFrom) >= OneGround)
            (threatensFrom, threatsFromThere) = (place, 0);
        threatsFromThere++;
    }

    /// <summary>He is about to come down from there, and has his next blow in mind.</summary>
    private void ComeBackAt(Creature hero)
    {
        changesGround = false;
        visiblePlayerCreature = hero;
        BeginPursuing();
        restTimer.SetDurationAndPercentageDone(restTimer.Duration, percentageDone: 1f);
        comesOver = true;
    }
}
