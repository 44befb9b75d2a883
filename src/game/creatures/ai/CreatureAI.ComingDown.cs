namespace Cindervale;

// One of the great who fights a hero never stands about, nor does he strike from one spot for ever: as soon as nothing has come of it for a moment, whatever keeps him from a threat, and from ground on which there
// is only room for blows on the spot, he is gone in one leap, straight up, comes down beside him, and burns.
public sealed partial class CreatureAI
{
    private const float StandsAboutFor = 0.8f, BetweenDescents = 2.5f, ChangesGroundAgain = 8f, StandsFirstFor = 0.4f; // seconds
    private const int MostFromThere = 3; // blows that he announces
    private const float OneGround = 2.5f; // units

    private float standsAboutSince, cameDownAt = float.NegativeInfinity, lookedForPlaceAt = float.NegativeInfinity; // game time
    private Vector2 threatensFrom;
    private int threatsFromThere;
    private bool changesGround; // in this leap: he comes back at once
    private Vector2? placeFound; // before he left, for when the hero leaves him no other meanwhile

    /// <returns>True if he leaves his ground now.</returns>
    private bool ComesDownToHero()
    {
        if (!ComesOn || !TakesPartInDuels || opponent is not { IsAlive: true, IsAffectedByStunDebuff: false, body.PlaceAfterHurl: var there } || !opponent.Exists() || opponent.duellist != creature
            || IsCommitted || Body.IsHelpless || Flies || Rushes || HandIsEmpty)
        {
            standsAboutSince = Clock.Time;
            return false;
        }

        bool standsAbout = StandsAbout;
        changesGround = standsAbout || HasToChangeGround;
        if (!changesGround || Clock.Time - cameDownAt < (standsAbout ? BetweenDescents : ChangesGroundAgain) || !Body.HasAFootOnRock || cheats.enemiesStandStill.isEnabled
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

    /// <summary>He neither threatens, nor is he open, nor does he roar.</summary>
    private bool StandsAbout
    {
        get
        {
            if (Body.tell is { IsShowing: true } || restTimer.IsRunning || IsOutOfStep || creature.IsAffectedByStunDebuff || Body.motion is { HasYetToRoar: true } or { Enters: true } || HasHurledHero)
                standsAboutSince = Clock.Time;
            return Clock.Time - standsAboutSince >= StandsAboutFor;
        }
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

    /// <summary>He comes down from there, and burns already: his blow comes once he stands.</summary>
    private void ComeBackAt(Creature hero)
    {
        changesGround = false;
        visiblePlayerCreature = hero;
        BeginPursuing();
        restTimer.SetDurationAndPercentageDone(restTimer.Duration, percentageDone: 1f);
        comesOver = false;
        ThreatenOnWay(Body.PlaceBelow.PlusY(HalfABodyOnGround), CreatureBody.FallsInFor + StandsFirstFor);
    }
}
