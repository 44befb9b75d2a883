namespace Cindervale;

// A fight moves: whoever strikes or shoots from one place in vain leaves it, lets the next one through, and goes on from elsewhere.
public sealed partial class CreatureAI
{
    private const int MostFromOnePlace = 5; // blows or shots
    private const byte LeastOfRow = 2; // as many as that
    private const float OnePlace = 1.5f; // units
    private const int DeepestFall = 15; // cells: what lies below that is out of the picture
    private const float BehindFriend = 0.6f, Touch = 0.1f, MeetsAt = 2.6f, RoomBehindFriend = 1f, OnBrink = 0.3f; // units

    // Seconds.
    private const float LetsOthersFight = 4f;
    private const float PushesFor = 0.3f, LongestPass = 0.8f;
    private const float WaitsForFreeLine = 0.6f, LeavesWithoutOne = 1.2f;
    private const float BetweenExchanges = 1.5f;

    private readonly Timer fallBackTimer = new();
    private readonly Timer passTimer = new();
    private readonly Timer exchangeTimer = new();
    private Vector2 struckFrom;
    private int blowsFromThere, rowsFromThere;
    private bool wantsToFallBack; // as soon as it has rested
    private bool needsOtherLedge;
    private float barredFor; // seconds
    private Creature? passed; // a friend through whom it walks
    private float stoppedAt, stoppedFor; // X, and seconds

    /// <summary>They don't keep their distance meanwhile. Nobody bars the way of the great.</summary>
    internal bool Passes(Creature friend) => (creature.IsElite || passed == friend && passTimer.IsRunning) && IsOnLongWay;

    /// <summary>The line before a hero turns: whoever has had his turn falls back to its end, through those who still wait for theirs, and the next one steps forward.</summary>
    /// <returns>-1 to the west, 1 to the east, 0 if he stays.</returns>
    internal float FallsBackBehind(CreatureAI next)
    {
        if (!Enabled || IsCommitted || IsOpponent || !next.WaitsForTurn || next.InLineSince >= InLineSince
            || next.visiblePlayerCreature?.body is not { CenterPointPosition: var hero })
        {
            return 0f;
        }


        float way = Centre.X - hero.X, nexts = next.Centre.X - hero.X;
        if (way * nexts <= 0f || MathF.Abs(way) > MathF.Abs(nexts) + BehindFriend)
            return 0f;
        var place = next.Centre.PlusX(MathF.CopySign(RoomBehindFriend, way));
        bool hasRoom = IsFree(Centre, place) && !IsFree(place, place.PlusY(-RoomToLand)); // or the next one leaves it some
        return hasRoom || !next.hasNoPlace && next.Body.pendingMovementDirection != Direction.None ? MathF.Sign(way) : 0f;
    }

    /// <summary>With air between the two.</summary>
    /// <param name="way">To the west if negative.</param>
    internal bool FallsBackOver(CreatureAI next, float way)
    {
        var (centre, place) = (Centre, next.Centre.PlusX(way * (BetweenLandings + Touch)));
        if (!CanLeap || !HasRoomToRise(LeapsOverFriend * Body.Spring) || !CanLeapTo(centre, place))
            return false;
        LeapTo(centre, place, LeapsOverFriend);
        return true;
    }

    /// <summary>To other ground, or around something to a hero at whom it can't get straight.</summary>
    private bool IsOnLongWay => state == CreatureAIState.Pursuing && (IsOnWayToGround || isOnDetour) && Body.pendingMovementDirection != Direction.None;

    /// <summary>After each row.</summary>
    private void CountBlowsFromHere(Vector2 centre)
    {
        if (Vector2.Distance(centre, struckFrom) > OnePlace)
            (struckFrom, blowsFromThere, rowsFromThere) = (centre, 0, 0);
        rowsFromThere++;
        blowsFromThere += Math.Max(blowsOfLastRow, LeastOfRow);
        needsOtherLedge = false;
        wantsToFallBack = blowsFromThere >= MostFromOnePlace && Weapon is RangedWeapon && !creature.IsElite;
    }

    /// <summary>Whoever is struck answers first, if nobody bars him.</summary>
    private void StayAndAnswer()
    {
        if (HasFriendInLineOfFire)
            return;
        (wantsToFallBack, blowsFromThere) = (false, 0);
        fallBackTimer.Reset();
    }

    public void OnHurtSomebody()
    {
        OnStruckSomebody();
        blowsFromThere = 0;
    }

    /// <returns>True while it has something better to do than to come closer.</returns>
    private bool LeavesPlace(Creature hero)
    {
        if (wantsToFallBack)
        {
            (wantsToFallBack, blowsFromThere) = (false, 0);
            fallBackTimer.SetNewDuration(LetsOthersFight);
            groundTimer.Reset();
            if (hero.whoComesIn == creature.NetID)
                hero.comesInTimer.Reset(); // the next one may
            return true;
        }

        if (fallBackTimer.IsRunning && (!IsOnWayToGround || stoodFor > PushesFor && CanStrikeFromHere))
            fallBackTimer.Reset(); // it goes on from there, also if it can't get away
        return fallBackTimer.IsRunning;
    }

    /// <summary>Whoever has struck from there makes room for him; at once if he has been struck himself. If nobody does, or he gets no farther, he goes elsewhere.</summary>
    private void AskForFreeLine(bool isBarred, Vector2 centre, Vector2 target)
    {
        barredFor = isBarred ? barredFor + Elapsed : 0f;
        if ((barredFor > WaitsForFreeLine || HasJustBeenHit && isBarred)
            && FindFriendBetween(centre, target, isShot: false) is { ai: { blowsFromThere: > 0 } other })
        {
            other.wantsToFallBack = true;
        }

        if (barredFor > LeavesWithoutOne && !fallBackTimer.IsRunning)
            (wantsToFallBack, needsOtherLedge, struckFrom, barredFor) = (true, true, centre, 0f);
    }

    /// <summary>Or closer to the hero.</summary>
    private bool IsWhereItWas(Vector2 place, Vector2 target) =>
        Vector2.Distance(place, struckFrom) < BetweenGrounds || Vector2.Distance(place, target) < Vector2.Distance(struckFrom, target);

    /// <summary>Where it bars nobody for long. On one floor, those behind would only walk to and fro.</summary>
    private bool IsWayOut(Vector2 centre, Vector2 place, Vector2 target) =>
        (!needsOtherLedge || MathF.Abs(place.Y - centre.Y) > HeightOfStep) && CanWaitAt(place, target) && !IsTaken(place, OnePlace);

    /// <summary>On a ledge two who want to change places would push each other for ever.</summary>
    private void PassFriends()
    {
        var own = Body.ColliderBounds;
        if (passTimer.IsRunning && IsOnLongWay && passed is { IsAlive: true, body: { } other } && passed.Exists()
            && (own.Enlarged(Touch).Overlaps(other.ColliderBounds) || IsAhead(other)))
        {
            return;
        }

        passed = null;

        if (!IsOnLongWay || hasGivenWay || MathF.Abs(stoppedAt - Centre.X) > Touch)
            (stoppedAt, stoppedFor) = (Centre.X, 0f);
        stoppedFor += Elapsed;
        if (stoppedFor < PushesFor)
            return;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend == creature || !friend.Exists() || friend is not { IsAlive: true, ai.passed: null, body: { KeepsDistance: true } next } || !IsAhead(next))
                continue;

            (passed, stoppedFor) = (friend, 0f);
            passTimer.SetNewDuration(LongestPass);
            return;
        }

        bool IsAhead(CreatureBody friend)
        {
            var (centre, there) = (own.Centre, friend.CenterPointPosition);
            float toFriend = MathF.Abs(there.X - centre.X), toGo = IsOnWayToGround || isOnDetour ? MathF.Abs(targetPosition.X - centre.X) : 0f;
            if (!IsOnWayToGround)
                toGo = MathF.Max(toGo, MathF.Abs(lastKnownPositionOfTarget.X - centre.X));
            return Body.IsFacingX(there.X) && toFriend < MeetsAt && toGo > toFriend + RoomBehindFriend && MathF.Abs(there.Y - centre.Y) < own.Height;
        }
    }

    /// <summary>
    /// Friends stand where it would come down: rather than look on from its ledge, it changes places with one of them who has threatened since it has. That one leaps up or
    /// down to its place, and leaves it his. The great keep theirs.
    /// </summary>
    /// <param name="place">On its way, where it would come down.</param>
    private void ChangePlacesWithFriendAt(Vector2 centre, Vector2 place)
    {
        if (!IsDue || IsCommitted || !bodyIs.Grounded || !exchangeTimer.IsDone)
            return;
        exchangeTimer.SetNewDuration(LooksForLandingAgain);
        if (IsFull(Centre))
            return; // nobody leaps into a heap
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend == creature || !friend.Exists()
                || friend is not { IsAlive: true, IsElite: false, IsIncapacitated: false, body: { KeepsDistance: true, CenterPointPosition: var there }, ai: { Enabled: true } ai }
                || MathF.Abs(there.Y - place.Y) > HeightOfStep || MathF.Abs(there.X - place.X) > WidestLeap || !ai.MakesWayFor(this, there, centre))
            {
                continue;
            }

            ai.LeaveGround();
            ai.EndDetour();
            ai.LeapTo(there, centre);
            exchangeTimer.SetNewDuration(BetweenExchanges);
            return;
        }
    }

    private bool MakesWayFor(CreatureAI next, Vector2 centre, Vector2 place) =>
        next.InLineSince < InLineSince && CanLeap && !IsAboutToThreaten && !HasJustBeenHit && IsWithinLeap(centre, place);

    /// <summary>Who shoots, and would have it in his line if it stood there.</summary>
    private int CountBarredFrom(Vector2 place, Vector2 target)
    {
        int barred = 0;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend != creature && friend.Exists() && friend is { IsAlive: true, CurrentWeapon: RangedWeapon, body: { } body }
                && IsBetween(place, body.CenterPointPosition, target, WidthOfLine))
            {
                barred++;
            }
        }

        return barred;
    }

    /// <summary>
    /// Nobody steps onto a friend's head, nor down to where as many stand as have room; whoever has waited long enough leaps over them or, without room for that, comes down at
    /// his side, if there is room for both. For one of the great, they step aside.
    /// </summary>
    private void WaitForFriendBelow(CreatureBody body)
    {
        if (MakesRoomForItself)
            return;
        var way = body.pendingMovementDirection;
        bool isFull = !IsCommitted && IsFullBelow(way);
        if (!isFull && !body.WouldComeDownOnFriend(way))
            return;
        var own = body.ColliderBounds;
        if (game.HasBlockOnPoint(new Vector2(own.Centre.X + (way == Direction.West ? -OnBrink : OnBrink), own.Min.Y - Floor)))
            return; // from the brink he sees who is down there
        if (IsDue && !IsCommitted && CanLeap)
        {
            landingTimer.SetNewDuration(LooksForLandingAgain);
            var target = ground ?? lastKnownPositionOfTarget;
            if (FindLanding(Centre, target, least: Vector2.Distance(Centre, target)) is { } place)
            {
                LeapTo(Centre, place);
                return;
            }
        }

        if (PlaceBelow(way) is { } below)
            ChangePlacesWithFriendAt(Centre, below);
        if (!IsDue || isFull)
            body.pendingMovementDirection = Direction.None;
    }

    private bool IsFullBelow(Direction way) => PlaceBelow(way) is { } place && IsFull(place);

    /// <summary>Over the edge before it.</summary>
    private Vector2? PlaceBelow(Direction way)
    {
        if (game.dungeonRoom.astarGrid is not { } grid)
            return null;
        var own = grid.GetCellAt(Centre);
        var floor = FloorBelow(grid, grid.GetCellAt(Centre.PlusX(way == Direction.West ? -Body.ColliderBounds.Width : Body.ColliderBounds.Width)), own.Y - DeepestFall);
        return floor.Y < own.Y && grid.GetNode(floor) is { } node ? PlaceOn(grid, node) : null;
    }
}
