namespace Cindervale;

// One of the great who fights a hero never stands about, nor does he strike from one spot for ever: as soon as nothing has come of it for a moment, whatever keeps him from a threat, and from ground on which there
// is only room for blows on the spot, he leaps to him in one arc, burning. Where none leads elsewhere, he threatens again from where he is. Only if he can't get at the hero for more than a second,
// he is gone straight up, comes down beside him, and burns.
public sealed partial class CreatureAI
{
    private const float StandsAboutFor = 0.5f, LeavesPictureAfter = 1.1f, BetweenDescents = 2.5f, ChangesGroundAgain = 8f, StandsFirstFor = 0.45f; // seconds
    private const int MostFromThere = 3; // blows that he announces
    private const float OneGround = 2.5f, LeapsNearer = 4f; // units

    private float standsAboutSince, cameDownAt = float.NegativeInfinity, lookedForPlaceAt = float.NegativeInfinity; // game time
    private Vector2 threatensFrom;
    private int threatsFromThere;
    private bool comesBackAnywhere; // he has only stood about
    private bool changesGround; // in this leap: he comes back at once
    private Vector2? placeFound; // his feet, there
    private bool leapsThere; // in one arc that one sees

    /// <returns>True if he leaves his ground now.</returns>
    private bool ComesDownToHero()
    {
        if (!TakesPartInDuels || !ComesOn || (opponent ?? FindNearestHero(2f * HalfWidthOfPicture)) is not { IsAlive: true, IsAffectedByStunDebuff: false, body: { } his } hero || !hero.Exists() || hero.duellist != creature
            || Body.IsHelpless || HandIsEmpty && Weapon is not BoomerangWeapon || Body.tell is { IsShowing: true })
        {
            standsAboutSince = Clock.Time;
            return false;
        }

        if (IsCommitted || HandIsEmpty || Flies || Rushes)
            return false; // who only leaps to and fro stands about as well, and so does who waits for his boomerang

        bool standsAbout = StandsAbout;
        return (standsAbout || HasToChangeGround) && ComesDownElsewhere(PlaceToMeet(his), standsAbout ? BetweenDescents : ChangesGroundAgain, standsAbout);
    }

    /// <summary>Whoever falls deep is on the floor below by the time a leap at him is over.</summary>
    private static Vector2 PlaceToMeet(CreatureBody hero)
    {
        var there = hero.PlaceAfterHurl;
        if (hero.IsHurled || hero.IsGrounded || hero.thisRigidbody.Velocity.Y >= 0f || game.dungeonRoom.astarGrid is not { } grid)
            return there;
        var cell = grid.GetCellAt(there);
        return grid.GetNode(FloorBelow(grid, cell, cell.Y - CellsToComeDown)) is { isFloor: true } node && PlaceOn(grid, node) is var floor && there.Y - floor.Y > TwoCells ? floor with { X = there.X } : there;
    }

    private bool ComesDownElsewhere(Vector2 hero, float again, bool anywhere = false)
    {
        (changesGround, comesBackAnywhere) = (true, anywhere);
        if (!MayComeDown(hero, again))
        {
            changesGround = false;
            return false;
        }

        (cameDownAt, threatsFromThere) = (Clock.Time, 0);
        if (leapsThere && placeFound is { } place)
            LeapAcross(place);
        else
            LeaveInOneLeap();
        return true;
    }

    /// <summary>Over all heads, as far as the picture is wide: he burns on his way, as in each of his leaps.</summary>
    private void LeapAcross(Vector2 feet)
    {
        changesGround = comesOver = false;
        visiblePlayerCreature ??= opponent ?? FindNearestHero(2f * HalfWidthOfPicture);
        BeginPursuing();
        restTimer.SetDurationAndPercentageDone(restTimer.Duration, percentageDone: 1f);
        justGotHitTimer.Reset(); // or he would fall back at once
        LeapTo(Centre, feet.PlusY(HalfABodyOnGround), CreatureBody.BaseJumpForce);
    }

    /// <param name="again">Seconds after the last time.</param>
    private bool MayComeDown(Vector2 hero, float again) => Clock.Time - cameDownAt >= again && Body.HasAFootOnRock && !cheats.enemiesStandStill.isEnabled
        && Vector2.Distance(Centre, hero) < FollowsWithin && FindsPlaceToComeDown(hero);

    private bool FindsPlaceToComeDown(Vector2 hero)
    {
        if (Clock.Time - lookedForPlaceAt < LooksForLandingAgain)
            return placeFound != null;
        lookedForPlaceAt = Clock.Time;
        placeFound = FindPlaceToComeDown(hero, isWithinLeap: true);
        if (comesBackAnywhere)
            placeFound ??= FindPlaceToComeDown(hero, isWithinLeap: true, LeapsNearer);
        leapsThere = placeFound != null;
        if (comesBackAnywhere && Clock.Time - standsAboutSince >= LeavesPictureAfter)
            placeFound ??= FindPlaceToComeDown(hero);
        return placeFound != null;
    }

    /// <summary>He neither threatens, nor is he open, nor does he roar.</summary>
    private bool StandsAbout
    {
        get
        {
            if (Body.tell is { IsShowing: true } || restTimer.IsRunning || IsOutOfStep || creature.IsAffectedByStunDebuff || Body.motion is { HasYetToRoar: true } or { Enters: true } || HasHurledHero || HasToBreathe)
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
        if (ShootsFromLeap)
            way = WayOfTheGreat.Row; // he has leapt already, and shoots standing firm
        ThreatenOnWay(Body.PlaceBelow.PlusY(HalfABodyOnGround), CreatureBody.FallsInFor + StandsFirstFor);
    }
}
