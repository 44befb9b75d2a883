namespace Cindervale;

// Where it can't walk on it leaps, in one go, to a place on which it can come down: out of a pit, up a step, over a gap, also over a hero's head. As long as
// there is none, or friends stand on it, it stays on the floor.
public sealed partial class CreatureAI
{
    // Units.
    private const float HighestLeap = 8.9f; // four cells
    private const float WidestLeap = 6.6f; // two cells lie between
    private const float FarthestDrop = 11f; // away from a ledge that has no room
    private const float AirOverHead = 0.3f; // of a hero
    private const float AirOverEdge = 0.1f; // no more, or spikes that hang over the next cell would shut it in
    private const float HalfWidthInFlight = 0.4f;
    private const float HalfWidthOfGreat = 1.3f; // as one sees him
    private const float WallBesideIt = 0.1f;
    private const float TouchesWall = 0.03f; // whoever is farther below an edge strikes it with his head
    private const float ToWall = 0.6f;
    private const float AtColumn = 0.25f;
    private const float LandsWithin = 0.4f; // of the middle of a cell
    private const float BetweenLandings = 2.2f;
    private const float LandsBesideHero = 1.5f;
    private const float FastestOfOthers = 7f, FastestOfGreat = 13f, FastestUnderFire = 14f; // a second
    private const float LeastLift = 5f, LowestHop = 3.6f; // a second; the second one leaves room for its head in a passage
    private const float BesideShooter = 3f; // there he has no time to aim

    // Seconds.
    private const float LongestFlight = 2f;
    private const float LooksForLandingAgain = 0.2f, LooksForWayAgain = 0.07f;
    private const float PartsWithin = 0.3f;
    private const float StaysBelowThrow = 0.4f;
    private const float LeapsOutWithin = 0.4f; // else it would come down later than it can shoot
    private const float AnnouncesAhead = 0.35f; // of its landing; the great come down with their blow
    private const float MayLandLater = 0.1f; // than its flame says, if a blow or a wall has held it up: then it strikes in the air
    private const float RisesFor = 0.3f; // to a hero two cells above it
    private const float PouncesFor = 0.4f; // before that he crouches
    private const float ReapsDownFor = 0.12f; // from the top of his leap

    private const float AboveHand = 0.5f; // units
    private const float FarthestPounce = 5f, HighLeap = 2.8f, LowLeap = 1.8f; // units
    private const float DeepInReach = 0.6f, JustInReach = 0.95f; // of it: there he means to strike; out of a long leap, one step back is enough
    private const float FastestLunge = 5f, HighLift = 12.5f; // a second; the second one to a hero two cells above it

    private const int CellsOut = 2; // from under an edge

    private readonly Timer flightTimer = new();
    private readonly Timer landingTimer = new();
    private Vector2? landing; // the middle of its body there
    private float? column; // X: there it takes off once more
    private float pouncesAt; // units a second, until its blow comes
    private float crossing; // Y of its middle: from there on nothing is in its way to the side
    private float inFriendFor; // seconds
    private float leaptOutAt = float.NegativeInfinity; // game time

    private readonly (Vector2 Place, float At, bool IsWithinLeap)[] looksAlongPath = new (Vector2, float, bool)[4]; // the last ones, by game time: a path may have several leaps
    private int oldestLook;
    private (Vector2 From, Vector2 To)? barredLeap; // cells: from then on, its paths lead there only if there is no other

    private float FastestFlight => IsUnderFire ? FastestUnderFire : creature.IsElite ? FastestOfGreat : changesSpot ? FastestToSpot : FastestOfOthers;

    internal bool Flies => landing != null && flightTimer.IsRunning;

    /// <summary>No blow moves it: it leaps, or nothing stops what it has announced. Of those whom others lead, only they know that.</summary>
    internal bool HoldsItsWay => !Enabled || !creature.IsIncapacitated && (GetsOut || IsSetOnBlow || comesDownWithBlow);

    /// <summary>Where it will come down: there others make room already.</summary>
    internal Vector2? Landing => Flies ? landing : null;

    /// <summary>It flies past the wall or the hero before it, and only then to the side: nothing else moves it there.</summary>
    private bool IsInFlight()
    {
        if (landing is not { } place)
            return false;
        var (centre, velocity) = (Centre, Body.thisRigidbody.Velocity);
        bool isDown = velocity.Y <= 0f && (Body.IsGrounded || Body.RestsOnSomebody || Body.IsHeldUp && Body.HasAFootOnRock);
        bool isLate = Body.tell is { HasFlashed: true, SecondsSinceFlash: > CreatureTell.FlashBefore + MayLandLater };
        if (MathF.Abs(velocity.Y) >= AtRest || Body.IsGrounded)
            movedAt = Clock.Time;
        bool isOnShield = IsOnShield;
        if (isOnShield && !IsBloat)
            SlipOff();
        if (isOnShield || flightTimer.IsDone || HasJustBeenHit && !getsOut || isLate || isDown && (column == null || SpeedTo(place, centre, velocity) == 0f))
        {
            landing = null;
            column = null;
            getsOut = changesSpot = false;
            ForgetPath(); // it began elsewhere
            if (Body.IsGrounded)
                Body.ComeDown();
            return false;
        }

        if (SlipsPastHeroes)
            Body.PassHeroes();
        if (column is { } x && MathF.Abs(x - centre.X) < AtColumn)
        {
            column = null;
            Rise(centre, place, LeastLift * Body.Spring);
        }
        else if (isDown)
        {
            Body.Hop(HopOut(centre));
        }

        Body.FlyOn(SpeedTo(place, centre, Body.thisRigidbody.Velocity));
        if (visiblePlayerCreature?.body is { } hero)
            TurnToIfNotTurning(hero.CenterPointPosition.X);
        if (!changesSpot)
            AnnounceOnWayDown(place);
        return true;
    }

    /// <summary>
    /// Whoever leaps at a hero to strike him says so on his way down: if he only began to glow once he stands there, he would have come to be struck.
    /// </summary>
    private void AnnounceOnWayDown(Vector2 place)
    {
        float seconds = SecondsUntilDown;
        if (ComesOn && Weapon is not (Katana or ScytheWeapon) || BurnsOnWayToShooter)
        {
            if (column == null && seconds + (ShootsFromLeap ? RisesAgainFor : 0f) <= LongestFlame)
                ThreatenOnWay(place, seconds);
            if (Body.tell is { Threatens: true, SecondsLeft: var left } && (visiblePlayerCreature ?? opponent)?.body is { } hero)
                LeapWarning.Show(Body, place.PlusY(-HalfABodyOnGround), hero, MathF.Min(left, LeapWarning.Duration));
            return;
        }

        if (seconds <= (creature.IsElite || IsCalled || IsUnderFire && FacesShooter ? TellDuration : AnnouncesAhead) && state == CreatureAIState.Pursuing && !IsCommitted && !IsBloat && !HandIsEmpty
            && (restTimer.SecondsRemaining <= seconds || HasToAnswer && FacesShooter) && CanSeeEnemyCreature(Check.FrontAndBehind) && CanStrikeFrom(place, visiblePlayerCreature!.body!.CenterPointPosition))
        {
            StartTell(sendNetworkMessage: true);
        }
    }

    private bool CanStrikeFrom(Vector2 place, Vector2 hero) => IsFree(place, hero)
        && (Weapon is RangedWeapon weapon ? weapon.Reaches(place, hero)
            : Vector2.Distance(place, hero) < SecondLine && MathF.Abs(place.Y - hero.Y) < BlockHeight);

    /// <summary>Of a leap: until it stands there.</summary>
    private float SecondsUntilDown => landing is { } place && column == null ? SecondsUntilAt(place.Y, Centre.Y, Body.thisRigidbody.Velocity.Y) : LongestFlight;

    /// <param name="y">Where it comes by in its fall.</param>
    /// <param name="from">Y, too.</param>
    /// <param name="speed">Upwards.</param>
    private float SecondsUntilAt(float y, float from, float speed) =>
        (speed + MathF.Sqrt(MathF.Max(0f, speed * speed + 2f * Body.Fall * (from - y)))) / Body.Fall;

    /// <summary>To the side, so that it is above its landing before it falls below the edges on its way; 0 where rock, a trap or a hero is in its way.</summary>
    private float SpeedTo(Vector2 place, Vector2 centre, Vector2 velocity)
    {
        var own = Body.ColliderBounds;
        float seconds = SecondsUntilAt(crossing, centre.Y, velocity.Y);
        float speed = column is { } side ? MathF.CopySign(FastestFlight, side - centre.X)
            : Math.Clamp((place.X - centre.X) / MathF.Max(seconds, Clock.FrameDelta), -FastestFlight, FastestFlight);
        float edge = centre.X + MathF.CopySign(own.Width * 0.5f + MathF.Abs(speed) * Clock.FrameDelta, speed);
        float feet = own.Min.Y + MathF.Max(0f, SlopeTo(speed)), head = own.Max.Y - WallBesideIt, floor = crossing - own.Height * 0.5f;
        if (column == null && own.Min.Y < floor)
            head = MathF.Max(head, floor - Floor); // it rises past all that lies below the edge
        bool isAtWall = game.TotalBlocksInPath(new Vector2(edge, feet), new Vector2(edge, head)) > 0 || MeetsTrap(Box.Around(centre.PlusX(MathF.CopySign(BesideTrap, speed)), own.Size));
        return !isAtWall && !Body.MeetsHero(speed) ? speed : column == null ? velocity.Y * LeanOfWalls : 0f;
    }

    /// <summary>Nobody who is seen to burn: his blow would come when he is down again, later than his flame says.</summary>
    private bool CanLeap => !IsCommitted && HasFeetToLeap;

    private bool HasFeetToLeap => landingTimer.IsDone && HasFeetOnRock;

    /// <summary>However lately it has looked for another place in vain.</summary>
    private bool HasFeetOnRock => jumpTimer.IsDone && !Body.flipper.IsFlipping && Body.HasAFootOnRock && !cheats.enemiesStandStill.isEnabled
        && !FriendHasJustJumped && !HasJustLobbed && !Body.motion.HasYetToRoar;

    /// <summary>What he has thrown up would rise beside him, as if he still held it.</summary>
    private bool HasJustLobbed => ThrowsBombs && Body.tell is { SecondsSinceBlow: < StaysBelowThrow };

    /// <summary>Where two stand in one place, or too close, and neither has room beside the other, one leaps over the hero who holds them there, or on to the nearest free place.</summary>
    private void PartFromFriend()
    {
        inFriendFor = Body.IsInFriend || Body.IsCrushed ? inFriendFor + Elapsed : 0f;
        if (!IsCommitted && inFriendFor >= PartsWithin)
            LeapAway();
    }

    /// <summary>A hero's blows hold it in a friend: it answers him from where both are seen, if there is such a place.</summary>
    private bool LeavesHeap()
    {
        if (!Body.IsInFriend || !leapTimer.IsDone || !CanLeap)
            return false;
        justGotHitTimer.Reset(); // or it would fall back at once
        LeapAway();
        if (Flies)
            leapTimer.SetNewDuration(BetweenLeaps);
        return Flies;
    }

    /// <summary>It is driven against a step: up there is more ground to give.</summary>
    /// <param name="way">To the west if negative.</param>
    /// <param name="lowest">Cells above its own floor.</param>
    internal bool LeapOntoStep(float way, int lowest = 1)
    {
        if (!Enabled || IsCommitted || !Body.IsGrounded || cheats.enemiesStandStill.isEnabled || game.dungeonRoom.astarGrid is not { } grid)
            return false;
        var centre = Centre;
        var cell = grid.GetCellAt(centre).PlusX(MathF.Sign(way));
        for (int y = 1; y >= lowest; y--)
        {
            if (!grid.IsFloor(cell.PlusY(y)) || grid.GetNode(cell.PlusY(y)) is not { } node)
                continue;
            var place = PlaceOn(grid, node);
            if (!CanLeapTo(centre, place))
                continue;
            justGotHitTimer.Reset(); // or it would fall back at once
            LeapTo(centre, place);
            return true;
        }

        return false;
    }

    /// <summary>A hero stands on it, too: it goes on from the next one, up or down, or from his other side.</summary>
    /// <param name="way">Away from him, to the west if negative.</param>
    internal void LeaveStep(float way)
    {
        if (Enabled && CanLeap && !IsCommitted && !LeapOntoStep(way, lowest: -CellsBelow))
            LeapAway();
    }

    /// <summary>A wall keeps it in the figure of one of the great.</summary>
    internal void LeapOutOfGreat()
    {
        if (Enabled)
            LeapAway();
    }

    private void LeapAway()
    {
        if (!CanLeap)
            return;
        landingTimer.SetNewDuration(LooksForLandingAgain);
        var centre = Centre;
        if (!LeapOverHero() && FindLanding(centre, centre, least: FarthestDrop, lowest: -CellsBelow) is { } place)
            LeapTo(centre, place);
    }

    /// <summary>
    /// Whoever shoots has no business beside a hero: while he can't shoot, he leaps out of his reach, to where he sees him. Once for each row of shots, or no blade would get
    /// at him. Where there is no such place, he shoots at once, and rests later.
    /// </summary>
    private void LeapOutOfReach()
    {
        if (creature.IsElite)
        {
            MakesRoom();
            return;
        }

        if (Weapon is not RangedWeapon || IsOpponent || state != CreatureAIState.Pursuing || leaptOutAt >= threatenedAt || restTimer.SecondsRemaining < LeapsOutWithin && !HandIsEmpty
            || IsOutOfBreath || IsOutOfStep || visiblePlayerCreature is not { body.CenterPointPosition: var hero } || Vector2.Distance(Centre, hero) > BesideShooter || !CanLeap)
        {
            return;
        }

        leaptOutAt = Clock.Time;
        if (FindLanding(Centre, Centre, least: FarthestDrop, lowest: -CellsBelow, awayFrom: hero) is { } place)
        {
            LeapTo(Centre, place);
        }
        else if (restTimer.IsRunning)
        {
            waited -= MathF.Min(restTimer.SecondsRemaining, RestsLater); // it rests the longer after that
            restTimer.SetDurationAndPercentageDone(restTimer.Duration, percentageDone: 1f);
        }
    }

    /// <summary>The middle of somebody who stands there.</summary>
    private static Vector2 PlaceOn(Astar.Grid grid, Astar.Node node) => grid.GetWorldPosition(node) - new Vector2(0f, DungeonRoom.Scale * 0.5f - HalfABodyOnGround);

    /// <summary>Where its path leaves the floor.</summary>
    /// <returns>False if it can walk on.</returns>
    private bool LeapsAlongPath(Vector2 centre)
    {
        if (!Body.IsGrounded || game.dungeonRoom.astarGrid is not { } grid)
            return false;
        var path = pathingJob.bestPath;
        var own = grid.GetCellAt(centre);
        int first = 0;
        for (int i = 1; i <= nextNodeIndex; i++) // it may see beyond a gap already
        {
            if (Vector2.DistanceSquared(path[i].vector, own) <= Vector2.DistanceSquared(path[first].vector, own))
                first = i;
        }

        var takeOff = centre;
        float edge = own.X;
        bool hasGap = false, hasToWait = false;
        for (int i = first; i < path.Count; i++)
        {
            var cell = FloorBelow(grid, path[i].vector, own.Y);
            bool isOnOwnFloor = !hasGap && grid.IsFloor(own with { X = cell.X });
            if (!grid.IsFloor(cell) || cell == own || cell.Y == own.Y && isOnOwnFloor)
            {
                if (isOnOwnFloor)
                    (takeOff, edge) = (PlaceOn(grid, grid.GetNode(own with { X = cell.X })!), cell.X); // paths rise as soon as they can
                hasGap |= !isOnOwnFloor;
                continue;
            }

            if (cell.Y < own.Y && MathF.Abs(cell.X - edge) <= 1f)
                break; // it steps down
            var place = PlaceOn(grid, grid.GetNode(cell)!);
            if (!IsLeapOnPath(centre, place))
            {
                if (hasToWait)
                    break;
                return WalksToTakeOff(centre, takeOff, place);
            }

            if (IsLandingTaken(place) && !(hasGivenWay && (SlipsPastHeroes || HasMoreRoom(place, centre))) || IsPlaceOfHeroAbove(place))
            {
                if (!hasToWait && !hasGivenWay)
                    ChangePlacesWithFriendAt(centre, place);
                hasGap = hasToWait = true;
                continue;
            }

            if (!CanLeap)
                return true;
            if (IsLeapOnPath(centre, place, looksAgain: true))
                LeapTo(centre, place);
            return true;
        }

        if (hasToWait && MathF.Abs(takeOff.X - centre.X) > OnItsGround)
        {
            targetPosition = takeOff;
            MoveTowardsTargetPosition(centre);
        }
        else if (hasToWait && IsDue && CanLeap)
        {
            LeapOverHero(); // who stands there keeps his place
        }

        return hasToWait;
    }

    /// <summary>It asks in each frame on its way there, and while it waits; at the moment of its leap, it looks again in any case.</summary>
    private bool IsLeapOnPath(Vector2 centre, Vector2 place, bool looksAgain = false)
    {
        foreach (ref var look in looksAlongPath.AsSpan())
        {
            if (look.Place != place)
                continue;
            if (looksAgain || Clock.Time - look.At >= LooksForWayAgain)
                look = (place, Clock.Time, IsWithinLeap(centre, place));
            return look.IsWithinLeap;
        }

        bool isWithinLeap = IsWithinLeap(centre, place);
        looksAlongPath[oldestLook] = (place, Clock.Time, isWithinLeap);
        oldestLook = (oldestLook + 1) % looksAlongPath.Length;
        return isWithinLeap;
    }

    /// <summary>Paths fly over steps on which it could come down.</summary>
    private static Vector2 FloorBelow(Astar.Grid grid, Vector2 cell, float lowest)
    {
        for (var below = cell; below.Y >= lowest; below.Y--)
        {
            if (grid.IsFloor(below))
                return below;
        }

        return cell;
    }

    /// <returns>False if it has to go down first.</returns>
    private bool WalksToTakeOff(Vector2 centre, Vector2 takeOff, Vector2 place)
    {
        if (MathF.Abs(takeOff.X - centre.X) <= OnItsGround)
        {
            if (place.Y - centre.Y <= HeightOfStep)
                return false;
            BarLeap(game.dungeonRoom.astarGrid!, place); // something is in its way up there
            return true;
        }

        targetPosition = takeOff;
        MoveTowardsTargetPosition(centre);
        return true;
    }

    /// <summary>From where it stands. Nobody waits below an edge or above a blade while there is another way.</summary>
    /// <param name="place">There, or on the floor below, it would come down.</param>
    private void BarLeap(Astar.Grid grid, Vector2 place)
    {
        var own = grid.GetCellAt(Centre);
        own = grid.FindFooting(own)?.vector ?? own; // it may stand there with one foot
        barredLeap = (own, FloorBelow(grid, grid.GetCellAt(place), own.Y - CellsBelow));
    }

    /// <summary>How much higher than its middle the edge of a cell lies.</summary>
    /// <param name="side">To the west if negative.</param>
    private float SlopeTo(float side) => RoomTilt.TiltAboutRoom(new Vector2(MathF.CopySign(DungeonRoom.Scale * 0.5f, side), 0f), Body.CurrentRoomTiltedAngle).Y;

    /// <summary>Where it stands on the higher one of both floors, or above the wall between them; in a room that leans, at its edge or in its middle, whichever lies higher.</summary>
    private float CrossingOf(Vector2 from, Vector2 to)
    {
        float slope = SlopeTo(to.X - from.X);
        return MathF.Max(from.Y + MathF.Max(0f, slope), to.Y + MathF.Max(0f, -slope) + Body.ColliderBounds.Height * 0.5f - HalfABodyOnGround) + overWall;
    }

    /// <summary>Also over the heads of heroes, and so high that it gets across before it falls below the edges.</summary>
    private float TopOf(Vector2 from, Vector2 to, float level)
    {
        float seconds = MathF.Max(0f, MathF.Abs(to.X - from.X) - LandsWithin) / FastestFlight, fall = Body.Fall * seconds * 0.5f;
        float top = level + MathF.Max(AirOverEdge, fall * seconds * 0.25f), head = Body.TopOfHeroesBefore(to) - from.Y;
        if (head <= AirOverEdge)
            return top;
        float lift = fall * seconds > head ? fall + head / seconds : 0f; // with which it is still that high when it has passed him
        return MathF.Max(top, from.Y + MathF.Max(head + AirOverHead, lift * lift / (2f * Body.Fall)));
    }

    private bool CanLeapTo(Vector2 centre, Vector2 place, float widest = WidestLeap, float highest = HighestLeap) =>
        !IsLandingTaken(place) && IsWithinLeap(centre, place, widest, highest) && !game.dungeonRoom.Endangers(Box.Around(place, Body.ColliderBounds.Size)) && !WouldLandAtBomb(place);

    /// <summary>And no rock in its way.</summary>
    private bool IsWithinLeap(Vector2 centre, Vector2 place, float widest = WidestLeap, float highest = HighestLeap) =>
        place.Y - centre.Y <= highest && MathF.Abs(place.X - centre.X) <= widest && !WouldFillPit(place) && FindColumn(centre, place) != null;

    /// <summary>In which it rises: its own or, from under an edge, the next one, where it takes off once more in the air.</summary>
    private float? FindColumn(Vector2 centre, Vector2 place)
    {
        overWall = 0f;
        if (IsFreeFrom(centre, place) || creature.IsElite && GetsOverWall(centre, place))
            return centre.X;
        float side = place.X < centre.X ? -DungeonRoom.Scale : DungeonRoom.Scale;
        int sides = place.Y - centre.Y > HeightOfStep ? 2 : 1; // nobody leaps away first but from under the ledge above him
        for (int i = 0; i < sides; i++, side = -side)
        {
            for (int cells = 1; cells <= CellsOut; cells++)
            {
                var beside = centre.PlusX(side * cells);
                if (Body.TopOfHeroesBefore(beside) > centre.Y + AirOverHead || !HasRoomToFly(centre, beside) || MeetsTrap(centre, beside))
                    break;
                if (IsFreeFrom(beside, place))
                    return beside.X;
            }
        }

        return null;
    }

    private bool IsFreeFrom(Vector2 centre, Vector2 place)
    {
        var size = Body.ColliderBounds.Size;
        float level = CrossingOf(centre, place), top = TopOf(centre, place, level), side = size.X * 0.5f - TouchesWall, half = size.Y * 0.5f - WallBesideIt;
        Vector2 above = AlongWalls(centre, top), abovePlace = AlongWalls(place, top), head = new(0f, half);
        Vector2 takesOff = AlongWalls(centre, level), comesDown = AlongWalls(place, level), highest = (above + abovePlace) * 0.5f;
        return IsFree(centre.PlusX(-side), above.PlusX(-side) + head) && IsFree(centre.PlusX(side), above.PlusX(side) + head) && IsFree(above + head, abovePlace + head)
            && IsFree(takesOff - head, highest - head) && IsFree(highest - head, comesDown - head) && HasRoomToFly(comesDown, place)
            && !MeetsTrap(centre, above) && !MeetsTrap(above, abovePlace) && !MeetsTrap(abovePlace, place);
    }

    private static bool HasRoomToFly(Vector2 from, Vector2 to) => IsFree(from, to) && !Physics.CircleCast(from, to, HalfWidthInFlight, Layer.Block_Bitmask).Any;

    /// <summary>Whoever rises drifts to the wall before him.</summary>
    private static Vector2 OnWayTo(Vector2 place, Vector2 above) => above.PlusX(Math.Clamp(place.X - above.X, -ToWall, ToWall));

    /// <summary>Spikes, or what turns or runs to and fro and is there now.</summary>
    private bool MeetsTrap(Vector2 from, Vector2 to) => MeetsTrap(Box.Around(from, Body.ColliderBounds.Size).With(Box.Around(to, Body.ColliderBounds.Size)));

    private bool MeetsTrap(in Box way) => game.dungeonRoom.FindTrapInWay(way) is { } trap && (trap.OnlyWaits || trap.WillSoonHurt(creature, way));

    private bool IsLandingTaken(Vector2 place)
    {
        if (Body.WouldStandInGreat(place))
            return true;
        bool makesRoom = MakesRoomForItself, comesInAnyCase = FightsDuel || makesRoom && WaitsTooLongFor > EliteComesAnyway;
        foreach (var friend in db.faction_dark.InFightNear(Box.Around(place, new(2f * BetweenLandings))))
        {
            if (friend != creature && friend.Exists() && friend is { IsAlive: true, body: { KeepsDistance: true } body, ai: { } ai }
                && !(makesRoom && !friend.IsElite && !ai.Flies && (comesInAnyCase || !ai.IsCommitted)) // he steps aside
                && Vector2.Distance(ai.Flies ? ai.landing!.Value : body.CenterPointPosition, place) < BetweenLandings)
            {
                return true;
            }
        }

        return !comesInAnyCase && HasNoRoomFor(place);
    }

    /// <summary>
    /// At a hero above it or below it, a blade leaps as it flashes, or a little sooner if he stands high, so that the blow comes where he was then: whoever
    /// goes on from there gets out of its way.
    /// </summary>
    private void LeapIntoBlow()
    {
        if (pouncesAt != 0f && Body.tell is { Threatens: true } && !Body.IsGrounded)
        {
            Body.FlyOn(pouncesAt);
            if (fliesOverTo != null)
                Body.PassHeroes();
        }
        else if (pouncesAt != 0f && Body.tell is not { Threatens: true })
        {
            pouncesAt = 0f;
            if (fliesOverTo is { } beyond && !Body.IsGrounded)
                LandBeyond(beyond);
            else
                Body.ComeDown();
            fliesOverTo = null;
        }

        if (Body.tell is not { Threatens: true, SecondsLeft: var left } tell || !Body.IsGrounded || !jumpTimer.IsDone || cheats.enemiesStandStill.isEnabled
            || strikesFromThere && !ShootsFromLeap || StandsForFeat || visiblePlayerCreature?.body is not { } hero)
        {
            return;
        }

        if (RushesIntoBlow(left))
            return;
        if (ShootsFromBelow(hero.CenterPointPosition))
        {
            RiseIntoShot(MathF.Min(hero.CenterPointPosition.Y - Centre.Y, HighestShot), left);
            return;
        }

        bool reaps = ReapsFromLeap(hero.CenterPointPosition);
        if (reaps || ShootsFromLeap && (IsFreeLeap(HighLeap, hero.CenterPointPosition) || IsFreeLeap(LowLeap, hero.CenterPointPosition)))
        {
            if (RiseIntoShot(!reaps && IsFreeLeap(HighLeap, hero.CenterPointPosition) ? HighLeap : LowLeap, reaps ? left - ReapsDownFor : left) && !reaps)
                FlyOver(hero.CenterPointPosition, left);
            return;
        }

        if (Weapon is Katana or not MeleeWeapon { SwingsPrimitively: true } || WouldFillPit(hero.CenterPointPosition))
            return;

        bool pounces = CanPounce;
        bool isHigh = hero.HasAFootOnRock && hero.CenterPointPosition.Y - Centre.Y > JumpHeight; // else he has leapt out of its way
        if (pounces ? left > PouncesFor : !tell.HasFlashed && !(isHigh && left < RisesFor))
            return;

        var (hand, bounds) = (Body.axeDownPoint.Position, hero.ColliderBounds);
        var way = Vector2.Clamp(hand, bounds.Min, bounds.Max) - hand;
        float reach = ((MeleeWeapon)Weapon).ReachForAI;
        if (!pounces && (MathF.Abs(way.Y) < AboveHand || way.Length() <= reach))
            return;
        left = MathF.Max(left, Clock.FrameDelta);
        reach *= pounces ? JustInReach : DeepInReach;
        way *= MathF.Max(0f, 1f - reach / MathF.Max(way.Length(), reach));
        float height = Math.Clamp(way.Y, 0f, MathF.Max(0f, bounds.Min.Y - Body.ColliderBounds.Max.Y)); // or his head would stop him before his blade comes
        float lift = height / left + Body.Fall * left * 0.5f;
        float fastest = pounces || isHigh && creature.IsElite ? FastestOfGreat : FastestLunge, speed = Math.Clamp(way.X / left, -fastest, fastest);
        jumpTimer.SetNewDuration(JumpPause);
        jumpedAt = Clock.Time;
        speed = MeetsTrap(Centre, Centre + way) ? 0f : speed;
        pouncesAt = pounces ? speed : 0f;
        Body.Leap(new Vector2(speed, MathF.Min(lift, (isHigh ? HighLift : CreatureBody.BaseJumpForce) * Body.Spring)));
    }

    private bool CanPounce => Pounces && !isBehindFriend && !hasNoPlace && visiblePlayerCreature is { body.CenterPointPosition: var hero }
        && MathF.Abs(hero.X - Centre.X) < FarthestPounce && MathF.Abs(hero.Y - Centre.Y) < HeightOfStep && IsFree(Centre, hero)
        && !HasFriendBetween(Centre, hero, isShot: false) && !MeetsTrap(Centre, hero);

    /// <summary>One of the great, also where no other ground is free: his shot comes from above.</summary>
    private bool ShootsFromLeap => creature.IsElite && Way == WayOfTheGreat.Leap && Weapon is RangedWeapon and not ElementalStaff;

    /// <summary>Units that it will leap up in a moment, to shoot from there.</summary>
    internal float RisesSoonBy => ShootsFromLeap && Body is { IsGrounded: true, tell.IsSeen: true } ? HighLeap : 0f;

    /// <summary>Likewise, with a scythe: from up there it carries him down to the hero.</summary>
    private bool ReapsFromLeap(Vector2 hero) => creature.IsElite && Way == WayOfTheGreat.Leap && Weapon is ScytheWeapon && IsFreeLeap(LowLeap, hero);

    /// <summary>Who shoots from up there has air for all of his figure: before rock, he would seem to hang on it.</summary>
    private bool IsFreeLeap(float height, Vector2 hero) =>
        Centre.PlusY(height) is var top && IsFree(Centre, top.PlusY(BlockHeight)) && IsFree(top, hero) && (Weapon is not RangedWeapon || HasAirBeside(top) && HasAirBeside(top.PlusY(BlockHeight)));

    private static bool HasAirBeside(Vector2 place) => game.TotalBlocksInPath(place.PlusX(-HalfWidthOfGreat), place.PlusX(HalfWidthOfGreat)) == 0;

    /// <summary>So that he is a little above that height when the shot leaves him, and hangs there for a moment.</summary>
    /// <returns>True if he leaps now.</returns>
    private bool RiseIntoShot(float height, float left)
    {
        float lift = MathF.Sqrt(2f * Body.Fall * (height + 2f * AboveHand)), rest = MathF.Sqrt(2f * Body.Fall * AboveHand);
        if (left > (lift - rest) / Body.Fall)
            return false;
        jumpTimer.SetNewDuration(JumpPause);
        jumpedAt = Clock.Time;
        Body.Leap(new Vector2(0f, lift));
        return true;
    }

    private void LeapTo(Vector2 centre, Vector2 place, float leastLift = LeastLift)
    {
        StopTell(sendNetworkMessage: true); // he gave way to others, so nobody has seen it yet
        landing = place = AtArmsLengthOf(place);
        creature.Faction?.ExpectAt(place, creature);
        getsOut = creature.IsElite || IsUnderFire && FacesShooter; // no blow ends a leap of the great, nor a shot that of whoever comes to end them
        column = FindColumn(centre, place) is { } x && MathF.Abs(x - centre.X) >= AtColumn ? x : null;
        flightTimer.SetNewDuration(LongestFlight);
        jumpTimer.SetNewDuration(JumpPause);
        jumpedAt = movedAt = Clock.Time;
        if (column != null)
            Body.Leap(HopOut(centre));
        else
            Rise(centre, place, leastLift * Body.Spring);
        IsInFlight();
    }

    private void Rise(Vector2 centre, Vector2 place, float leastLift)
    {
        float level = CrossingOf(centre, place), lift = MathF.Sqrt(2f * Body.Fall * (TopOf(centre, place, level) - centre.Y));
        crossing = MathF.Max(level, Body.TopOfHeroesBefore(place)); // or it would come down on a head
        Body.Leap(new Vector2(0f, lift < leastLift && HasRoomToRise(leastLift) ? leastLift : lift));
    }

    /// <summary>To the column in which it rises: in a passage it takes several.</summary>
    private Vector2 HopOut(Vector2 centre)
    {
        float lift = Body.Fall * MathF.Abs(column!.Value - centre.X) / FastestFlight * 0.5f;
        return new Vector2(0f, lift > LowestHop && !HasRoomToRise(lift) ? LowestHop : lift);
    }

    /// <summary>Whoever strikes the ceiling with his head comes down too soon.</summary>
    private bool HasRoomToRise(float lift)
    {
        var own = Body.ColliderBounds;
        float top = own.Max.Y + lift * lift / (2f * Body.Fall);
        return IsFree(own.Max, own.Max with { Y = top }) && IsFree(own.Min with { Y = own.Max.Y }, own.Min with { Y = top });
    }
}
