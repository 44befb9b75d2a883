namespace Cindervale;

// The direct way: whoever can't strike a hero near him leaps to free ground from which he can, over gaps, walls, friends and the hero himself, rather than walk around,
// wait or hop at a wall. The great come from farther away.
public sealed partial class CreatureAI
{
    // Units.
    private const float FarthestLeap = 8.9f, FarthestLeapOfGreat = 11f;
    private const float ComesNearerBy = 1f;
    private const float OneStep = 2.3f; // to the next cell
    private const float RightBelow = 1.3f, HighestBlow = 4.3f, HighestShot = 4.6f; // of somebody who strikes him in a leap
    private const float BelowForGreat = 3f, HighestOfGreat = 5.4f; // likewise

    // Seconds.
    private const float BetweenThoseWhoLeap = 0.5f;
    private const float RestsInFlight = 0.5f;
    private const float StandsFor = 0.35f; // on a way that leads no farther
    private const float RemembersThat = 0.5f; // there is no place beside him
    private const float StandsBelowFor = 0.4f; // after his rest

    private readonly Timer directWayTimer = new();
    private float foundNoPlaceAt = float.NegativeInfinity, lookedOverEdgeAt = float.NegativeInfinity; // game time
    private Vector2 lookedOverEdgeTo;
    private bool seesOverEdge;

    /// <summary>One after the other. Whoever finds no place beside him, and has stood there for a moment, takes one from which he sees him.</summary>
    private bool LeapsAtHero(Vector2 centre, Vector2 target, Pursuit pursuit)
    {
        NoteWhetherItGetsOn(centre, pursuit);
        if (!HasToLeap(centre, target, pursuit) || !directWayTimer.IsDone || !CanLeap || (visiblePlayerCreature ?? opponent) is not { IsAlive: true, body: { } body } hero
            || !hero.Exists())
        {
            return false;
        }

        directWayTimer.SetNewDuration(LooksForLandingAgain);
        var there = creature.IsElite && !body.IsHurled ? PlaceToMeet(body) : body.CenterPointPosition;
        Vector2? place = null;
        if (hero.leaptAtTimer.IsDone && (creature.IsElite || !IsSurrounded(there)) && !IsOutsideRing(there))
        {
            place = FindPlaceBeside(there, centre);
            if (place == null)
                foundNoPlaceAt = Clock.Time;
            else if (!MayComeCloser(hero, centre, there))
                return false;
            else
                hero.leaptAtTimer.SetNewDuration(BetweenThoseWhoLeap);
        }

        if (place == null && !LooksOn && !CanStrikeFromHere && (creature.IsElite ? Lingers || LeapsOn && (visiblePlayerCreature == null || Vector2.Distance(centre, there) > EndOfLine) : stoodFor > StandsFor && !game.dungeonRoom.IsInPassage(centre)))
            place = creature.IsElite ? FindPlaceOnWay(centre, there) : FindOutlook(centre, there);

        if (place is not { } free)
            return false;
        LeaveGround();
        EndDetour();
        justGotHitTimer.Reset(); // or it would fall back at once
        LeapTo(centre, free);
        return true;
    }

    /// <summary>At once if he is shot there, or if no other way leads on, else as soon as he has waited long enough.</summary>
    private bool HasToLeap(Vector2 centre, Vector2 target, Pursuit pursuit)
    {
        if (pursuit is not (Pursuit.GoAnotherWay or Pursuit.HoldGround or Pursuit.HoldBack or Pursuit.ComeCloser) || FightsFromAfar && CanStrikeFromHere)
            return false;
        if (IsUnderFire || LeapsOn)
            return true;
        bool walks = pursuit == Pursuit.ComeCloser;
        if (walks && !Lingers && target.Y - centre.Y < BlockHeight && !(bodyIs.FacingSomethingSolid && Body.HasBlockOrTrapInFront) && !isBehindFriend)
            return false;
        return walks && Weapon is { AI.jumpTowardsEnemyIfNeeded: true } || IsDue && restTimer.SecondsRemaining < RestsInFlight;
    }

    /// <summary>
    /// A hero stands at the mouth of its pit, and leaves it no place up there: before it only waits below him, it strikes from there, in a leap.
    /// </summary>
    private bool StrikesFromBelow => IsDue && Clock.Time - foundNoPlaceAt < RemembersThat && Weapon is MeleeWeapon { SwingsPrimitively: true } and not Katana
        && visiblePlayerCreature?.body is { CenterPointPosition: var hero } && MathF.Abs(hero.X - Centre.X) < (creature.IsElite ? BelowForGreat : RightBelow)
        && hero.Y - Centre.Y is > BlockHeight and var height && height < (creature.IsElite ? HighestOfGreat : HighestBlow) && Body.HasAFootOnRock && IsFree(Centre, hero);

    /// <summary>Likewise whoever shoots: he rises above the edge as he flashes, and shoots from the air. A bomb flies over it by itself.</summary>
    private bool ShootsFromBelow(Vector2 hero) => !ThrowsOverFriends && SeesFromLeap(hero);

    /// <summary>Over the edge below which it stands: one of the great as long as there is no place up there, all others as soon as they have stood there for a moment.</summary>
    private bool SeesFromLeap(Vector2 hero)
    {
        bool isSet = Body.tell is { IsShowing: true };
        if (Weapon is not RangedWeapon || !isSet && !(creature.IsElite ? IsDue && Clock.Time - foundNoPlaceAt < RemembersThat : restTimer.SecondsRemaining < -StandsBelowFor))
            return false;
        var centre = Centre;
        float height = hero.Y - centre.Y;
        if (height <= HeightOfStep || height > HighestShot && !isSet || MathF.Abs(hero.X - centre.X) > EndOfLine)
            return false;
        if (Clock.Time - lookedOverEdgeAt >= LooksForWayAgain || Vector2.Distance(hero, lookedOverEdgeTo) > WidthOfCreature) // it may be another one
        {
            var top = centre.PlusY(MathF.Min(height, HighestShot) + AboveHand);
            (lookedOverEdgeAt, lookedOverEdgeTo, seesOverEdge) = (Clock.Time, hero, (!IsFree(centre, hero) || WouldStickInRock(Weapon)) && IsFree(centre, top) && IsFree(top, hero));
        }

        return seesOverEdge;
    }

    /// <summary>One step away on its own floor: whoever leapt there would only hop.</summary>
    private bool WalksTo(Vector2 place, Vector2 centre) =>
        MathF.Abs(place.Y - centre.Y) < HeightOfStep && MathF.Abs(place.X - centre.X) < OneStep && !HasFriendBetween(centre, place, isShot: false);
}

public sealed partial class Creature
{
    /// <summary>Runs after a foe has leapt at this hero; the next one waits for it.</summary>
    internal readonly Timer leaptAtTimer = new();
}
