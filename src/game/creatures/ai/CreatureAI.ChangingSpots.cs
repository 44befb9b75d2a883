namespace Cindervale;

// Whoever waits takes a good place once, and keeps it until it is his turn: nothing small around a hero moves but those who fight him. He only leaps on if he doesn't see the hero from there,
// stands in the ring of a duel, has somebody in his place, or has shot from there: of several who shoot, the farthest holds the hero from afar, and the others come closer with each shot.
public sealed partial class CreatureAI
{
    private const int CellsOfFight = 5, FloorsOfFight = 4; // around the hero
    private const int MostSpotsToLookAt = 16, MostFriends = 40;

    // Seconds.
    private const float StaysOnSpot = 0.95f, LooksForSpotAgain = 0.7f;
    private const float BetweenThoseWhoChange = 0.5f, BetweenThoseWhoLook = 0.04f; // around one hero: each is seen, and no frame is long
    private const float LongestRun = 0.7f;

    // Units.
    private const float EndOfFight = 11f; // from the hero
    private const float OutsideDuel = 5.3f, OutsideHeap = 4.6f, ShootsFrom = 5.2f, ShootsFromNearby = 3.6f; // likewise: he comes no nearer than that
    private const float OneSpot = 0.5f, ToNextSpot = 2.2f, FarthestSpot = 13f;
    private const float FarRun = 2.7f, ShortRun = 1.4f;

    // Units a second.
    private const float LeapsUp = 8.5f, LeapsOverFriend = 10.5f; // the second one leaves air between the two
    private const float FastestToSpot = 12f;

    // A spot is worth as many units from the next friend more.
    private const float Apart = 5f; // farther away is no better
    private const float WorthOfFreeSide = 4f, WorthOfSight = 4f, WorthOfNewSpot = 3f, WorthOfOtherSide = 1.5f, WorthOfOtherFloor = 1f, WorthOfNearness = 0.4f;

    private Vector2 spot, lastSpot;
    private float leavesSpotAt; // game time
    private bool changesSpot; // in this leap: he is faster
    private bool hasShotFromSpot;
    private readonly Timer runTimer = new();
    private float runsTo, runsAt; // X, and units a second

    private bool Runs => runTimer.IsRunning;

    /// <summary>He does nothing that players would wait for. The great have ways of their own.</summary>
    private bool OnlyLooksOn => !IsCalled && !IsOpponent && (state == CreatureAIState.Pursuing || IsListening) && !creature.IsElite && !IsCommitted && !HasJustBeenHit && !HasToAnswer && !IsAboutToThreaten && !IsOutOfStep
        && !IsOutOfBreath && !Flies && !(creature.creatureStruct is { aiOverride: CreatureAIOverride.StayStillUntilEnemyIsSeen } && !hasSeenEnemy)
        && Body is { KeepsDistance: true, HasAFootOnRock: true, IsDoingBloatSequence: false, tell: not { IsShowing: true } };

    /// <summary>He has rested, and nobody keeps him from a shot.</summary>
    private bool ShootsNow => FightsFromAfar && restTimer.IsDone && WaitsBecause == ReasonToWait.None && CanStrikeFromHere;

    /// <returns>True if he leaps or runs.</returns>
    private bool ChangesSpot()
    {
        var centre = Centre;
        if (Runs && !IsCommitted && !HasJustBeenHit && MathF.Abs(runsTo - centre.X) > SamePlace)
        {
            Body.pendingMovementDirection = Direction.None;
            return true;
        }

        runTimer.Reset();
        bool leaves = ShootsFromElsewhere;
        if (!OnlyLooksOn && !leaves || (visiblePlayerCreature ?? (IsListening ? heard : opponent)) is not { IsAlive: true, IsAffectedByStunDebuff: false, body.CenterPointPosition: var there } hero || !hero.Exists()
            || Vector2.Distance(centre, there) is var distance && (distance > EndOfFight || distance < SecondLine && !HoldsBack && !leaves))
        {
            StayOnSpot(centre);
            return false;
        }

        if (!leaves && Vector2.Distance(centre, spot) > OneSpot)
            StayOnSpot(centre);
        float sooner = leaves ? StaysOnSpot : 0f;
        if (Clock.Time < leavesSpotAt - sooner || !hero.changedSpotTimer.IsDone || !CanLeap || ShootsNow || !leaves && IsGoodSpot(centre))
            return false;
        leavesSpotAt = Clock.Time + sooner + LooksForSpotAgain;
        hero.changedSpotTimer.SetNewDuration(BetweenThoseWhoLook);
        changesSpot = true; // or he would get to fewer of them
        if (FindSpot(centre, there) is not { } next)
        {
            changesSpot = false;
            return leaves && hasShotFromSpot && RunsAfterShot(centre, there);
        }

        hero.changedSpotTimer.SetNewDuration(BetweenThoseWhoChange);
        LeapToSpot(next);
        return true;
    }

    private bool IsGoodSpot(Vector2 centre) => !hasShotFromSpot && !(WaitsBecause == ReasonToWait.NobodySeesIt && Weapon is RangedWeapon)
        && visiblePlayerCreature is { body.CenterPointPosition: var hero } && !Body.IsInFriend && !Body.IsCrushed && !(LooksOn && Vector2.Distance(centre, hero) < OutsideDuel);

    private void LeapToSpot(Vector2 place)
    {
        lastSpot = Centre;
        changesSpot = true;
        hasShotFromSpot = false;
        LeaveGround();
        EndDetour();
        LeapTo(lastSpot, place, LeapsUp);
    }

    /// <summary>One of several who shoot at a hero.</summary>
    private void NoteShotFromSpot()
    {
        hasShotFromSpot = Weapon is RangedWeapon && !creature.IsElite && SharesHero(visiblePlayerCreature);
        if (hasShotFromSpot)
            leavesSpotAt = Clock.Time;
    }

    /// <summary>Where no leap takes him anywhere: towards the hero, or back.</summary>
    private bool RunsAfterShot(Vector2 centre, Vector2 hero)
    {
        float side = centre.X < hero.X ? 1f : -1f;
        hasShotFromSpot = !RunsAside(side, hero, RunsIn) && !(CreatureTracker.IsSeen(centre.PlusX(-side * (FarRun + BesideAim))) && RunsAside(-side, hero, RunsIn));
        return Runs;
    }

    /// <summary>He has just shot from here, or no shot gets from here to the hero, whoever's turn it is next.</summary>
    private bool ShootsFromElsewhere => state == CreatureAIState.Pursuing && Weapon is RangedWeapon && !creature.IsElite && !IsCommitted && !HasJustBeenHit && !HasToAnswer && !IsOutOfStep && !Flies
        && Body is { KeepsDistance: true, HasAFootOnRock: true, tell: not { IsShowing: true } }
        && (restTimer.IsDone ? !visiblePlayerCreature.Exists() || !TriesFromCloserBy && !IsCloseEnoughToAttack : hasShotFromSpot); // who has missed walks up to him

    private void StayOnSpot(Vector2 centre) => (spot, leavesSpotAt) = (centre, hasShotFromSpot ? leavesSpotAt : Clock.Time + StaysOnSpot);

    private Vector2? FindSpot(Vector2 centre, Vector2 hero, bool mayHide = false) => FindSpot(centre, hero, mayHide, out var pastFriends) ?? pastFriends;

    /// <summary>The best to which one leap takes him. Nobody small crosses a duel.</summary>
    /// <param name="pastFriends">The best on whose way he would disappear in somebody.</param>
    private Vector2? FindSpot(Vector2 centre, Vector2 hero, bool mayHide, out Vector2? pastFriends)
    {
        pastFriends = null;
        if (game.dungeonRoom.astarGrid is not { } grid)
            return null;
        Span<(Vector2 Place, float Worth, bool IsHidden)> spots = stackalloc (Vector2, float, bool)[(2 * CellsOfFight + 1) * (2 * FloorsOfFight + 1)];
        Span<Vector2> friends = stackalloc Vector2[MostFriends];
        friends = friends[..FindFriendsAround(hero, friends)];
        float nearest = LooksOn ? OutsideDuel : NearestToShootFrom(centre, hero) ?? (IsOutsideRing(hero) ? OutsideHeap : SecondLine);
        int count = 0;
        var cell = grid.GetCellAt(hero);
        foreach (var (place, cells) in FloorsAround(hero, CellsOfFight, -FloorsOfFight, FloorsOfFight))
        {
            if (grid.IsPassage(cell + cells) || grid.IsNarrow(cell + cells) || Vector2.Distance(place, hero) is var toHero && (toHero < nearest || toHero > EndOfFight)
                || Vector2.Distance(place, centre) is < ToNextSpot or > FarthestSpot || LooksOn && IsBeyond(place, centre, hero) || !PlayersSee(place))
            {
                continue;
            }

            spots[count++] = (place, WorthOf(place, centre, hero, friends) + WorthOfSight, false);
        }

        // What takes long is only asked of the best.
        for (int i = 0; i < MostSpotsToLookAt && count > 0; i++)
        {
            ref var best = ref spots[0];
            foreach (ref var one in spots[1..count])
            {
                if (one.Worth > best.Worth)
                    best = ref one;
            }

            if (!best.IsHidden && !SeesHeroFrom(best.Place, hero))
                (best.Worth, best.IsHidden) = (best.Worth - (mayHide ? WorthOfSight : float.PositiveInfinity), true);
            else if (float.IsNegativeInfinity(best.Worth))
                break;
            else if (!CanLeapTo(centre, best.Place, FarthestSpot))
                best.Worth = float.NegativeInfinity;
            else if (WouldMeetFriend(centre, best.Place, LeapsUp))
                (pastFriends, best.Worth) = (pastFriends ?? best.Place, float.NegativeInfinity);
            else
                return best.Place;
        }

        return null;
    }

    /// <summary>Units from the hero: who reaches him with his shots comes no nearer, unless another one shoots from farther away.</summary>
    private float? NearestToShootFrom(Vector2 centre, Vector2 hero) => Weapon is not RangedWeapon weapon ? null : !SeesHeroFrom(centre, hero) ? ShootsFromNearby
        : MathF.Min(hasShotFromSpot && AnotherShootsFromAfar(centre, hero) ? ShootsFromNearby : ShootsFrom, Vector2.Distance(centre, hero));

    private bool AnotherShootsFromAfar(Vector2 centre, Vector2 hero)
    {
        float own = Vector2.DistanceSquared(centre, hero);
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend != creature && friend.Exists() && friend is { IsAlive: true, CurrentWeapon: RangedWeapon, body: { } body, ai.visiblePlayerCreature: not null }
                && Vector2.DistanceSquared(body.CenterPointPosition, hero) > own)
            {
                return true;
            }
        }

        return false;
    }

    private static bool IsBeyond(Vector2 place, Vector2 centre, Vector2 hero) => (place.X - hero.X) * (centre.X - hero.X) < 0f;

    /// <summary>Far from all others, rather on a free side of the hero, and not straight back.</summary>
    private float WorthOf(Vector2 place, Vector2 centre, Vector2 hero, ReadOnlySpan<Vector2> friends)
    {
        float apart = Apart;
        bool isFreeSide = true;
        foreach (var its in friends)
        {
            apart = MathF.Min(apart, Vector2.Distance(its, place));
            isFreeSide &= IsBeyond(its, place, hero);
        }

        return apart - (Vector2.Distance(place, hero) + Vector2.Distance(place, centre)) * WorthOfNearness + (isFreeSide ? WorthOfFreeSide : 0f) + (IsBeyond(place, centre, hero) ? WorthOfOtherSide : 0f)
            + (MathF.Abs(place.Y - centre.Y) > HeightOfStep ? WorthOfOtherFloor : 0f) - (Vector2.Distance(place, lastSpot) < ToNextSpot ? WorthOfNewSpot : 0f);
    }

    /// <summary>And whoever shoots reaches him.</summary>
    private bool SeesHeroFrom(Vector2 place, Vector2 hero) =>
        IsFree(place, hero) && (Weapon is not RangedWeapon weapon || weapon.Reaches(place, hero) && (ThrowsOverFriends || !HasFriendBetween(place, hero, isShot: true)));

    /// <summary>Where they stand, or will come down.</summary>
    /// <returns>How many.</returns>
    private int FindFriendsAround(Vector2 hero, Span<Vector2> places)
    {
        int count = 0;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (count < places.Length && friend != creature && friend.Exists() && friend is { IsAlive: true, body: { profile.IsFlyer: false } body, ai: { } ai }
                && (ai.Landing ?? body.CenterPointPosition) is var its && Vector2.Distance(its, hero) < EndOfFight)
            {
                places[count++] = its;
            }
        }

        return count;
    }

    /// <summary>Along his own floor.</summary>
    /// <param name="side">To the west if negative.</param>
    private bool RunsAside(float side, Vector2 hero, float speed)
    {
        var centre = Centre;
        foreach (float way in (ReadOnlySpan<float>)[side * FarRun, side * ShortRun])
        {
            if (!IsGoodStep(way, hero) || Vector2.Distance(centre.PlusX(way), hero) < NearestToShootFrom(centre, hero))
                continue;
            RunTo(centre.X + way, speed);
            return true;
        }

        return false;
    }

    private void RunTo(float x, float speed)
    {
        (runsTo, runsAt) = (x, speed);
        runTimer.SetNewDuration(LongestRun);
    }
}

public sealed partial class Creature
{
    /// <summary>Runs after one of those around this hero has changed his spot; the next one waits for it.</summary>
    internal readonly Timer changedSpotTimer = new();
}
