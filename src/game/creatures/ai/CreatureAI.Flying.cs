namespace Cindervale;

// Flyers wait until they see somebody, and go back if they find no way to him.
public sealed partial class CreatureAI
{
    private const float HalfABody = 0.5f, BesideHead = 1.2f, SlipAside = 2f; // units
    private const float IsNear = 5f; // units from middle to middle: it begins to glow faintly
    private const float IsVeryNear = 2.5f;
    private const float IsAtHim = 1.7f; // its saw touches him
    private const float AnnouncedBy = 0.55f; // seconds before it cuts
    private const float LeastWarning = 0.5f; // its arm follows whoever steps aside: he needs time to get out of its way
    private const float DartsFor = CreatureTell.FlashBefore + 0.07f, LongestDart = DartsFor + 0.15f; // seconds: from the flash until it has cut him, or missed
    private const float HasArrived = 1.3f; // units from him: else it goes on for a little longer
    private const float SpeedOfDart = 8f, FastestDart = 13f, TurnsInDart = 12f, RisesAfterDart = 6f; // units a second, and how fast it turns there
    private const float NearMiss = 0.2f; // units

    private const float TumblesFor = 1.2f; // seconds
    private const float CatchesItself = 6f; // a second: of its speed, where a wall throws it back

    private const float Steers = 3f; // a second: of what carries it elsewhere
    private const float Follows = 3f, TurnsToPlace = 8f; // a second: of the way to its place among those who wait, and of what carries it elsewhere
    private const float FastestInCircle = 8f; // units a second

    private const float SearchesFor = 1.5f, StrollsFor = 2f; // seconds
    private const float Stroll = 2.5f; // units
    private const float PaceOfStroll = 0.4f; // of its speed

    private readonly Timer strollTimer = new();
    private Vector2? stroll, home;
    private Creature? prey;
    private float sawHimAt; // game time
    private Vector2 searchesFrom;
    private float searchesSince; // game time: it has got no further
    private float untilCut = float.PositiveInfinity; // seconds
    private int touchedIn = -2; // frame
    private float tumblesUntil = float.NegativeInfinity; // game time

    /// <summary>A blast takes the turn of a flyer: it stays away for a while, and then others come first.</summary>
    public void OnThrownByBlast()
    {
        if (!Enabled || !Body.profile.IsFlyer)
            return;
        tumblesUntil = outOfStepUntil = Clock.Time + TumblesFor;
        hasMetShield = false;
        StopTell(sendNetworkMessage: true);
    }

    private void LookForTargetInFlight()
    {
        if (device.isOnline && !creature.IsControlledByDevice)
            return;
        if (!IsInPictureOfFight(checkUiObstruction: true)
            || (FindNearest(creature.OpposingFaction) is { } seen ? seen.attackAnnouncedTimer.IsDone && !IsNotNeeded(seen) ? seen : null : FindWhoFights()) is not { } target)
        {
            PointArm(Body.GenericPointInFrontOfBody);
            MakeWayForTrap();
            StrollInFlight();
            PartInAir();
            Swerve();
            return;
        }

        Body.Exclaim(Body.DirectionOfX(lastKnownPositionOfTarget.X));
        lastKnownPositionOfTarget = target.body!.CenterPointPosition;
        Body.FlipTowardsPositionX(lastKnownPositionOfTarget.X);
        GoOnInFlight(CreatureAIState.Flying_FlyingTowardsTarget);
        OnUpdate(respondingToNearbyCreatureExclaimer: false);
    }

    /// <summary>Other machines let it fly on by themselves: they have to know whether it is after somebody.</summary>
    private void GoOnInFlight(CreatureAIState next)
    {
        (state, triesSince) = (next, Clock.Time);
        Others.Hear(Network.message_setCreatureAIState, new(creature.NetID, (byte)state));
    }

    /// <summary>Its saw cuts friends as well: until it is about to cut a hero, it flies around them.</summary>
    /// <param name="way">To where it wants to get: whoever is in it turns it aside, and doesn't hold it up.</param>
    private void KeepOffFriends(Vector2 way)
    {
        const float Berth = 2.8f, Gain = 12f; // units from middle to middle; units per second, in a second
        const float TurnsAside = 2.5f, StillHoldsOff = 0.4f; // of that push, if he is in its way
        bool isAboutToCut = Body.tell is { IsShowing: true };
        var centre = Centre;
        float untilHero = Vector2.Distance(lastKnownPositionOfTarget, centre);
        foreach (var friend in db.faction_dark.InFightNear(Box.Around(centre, new(2f * Berth))))
        {
            if (friend == creature || !friend.Exists() || friend is not { IsAlive: true, body: { } other })
                continue;
            var off = centre - other.CenterPointPosition;
            float distance = off.Length();
            if (distance is <= 0.01f or >= Berth)
                continue;
            off /= distance;
            bool isInWay = Vector2.Dot(off, way) < 0f;
            if (distance > untilHero ? isInWay || isAboutToCut : isAboutToCut && !isInWay)
                continue;
            if (isInWay)
            {
                var aside = Vector2.Normalize(new Vector2(-way.Y, way.X));
                float side = Vector2.Dot(off, aside) + (other.profile.IsFlyer ? 0f : aside.Y); // rather over his head
                off = off * StillHoldsOff + aside * (side < 0f ? -TurnsAside : TurnsAside);
            }

            Body.thisRigidbody.Velocity += off * ((1f - distance / Berth) * Gain * Elapsed);
        }
    }

    /// <summary>At whoever is meant, or, if a friend is in the way of the saw, away from all who are near.</summary>
    private void PointArm(Vector2 target)
    {
        const float Near = 2.6f, Berth = 0.4f; // units
        if (Body.zavivuArm is not { } arm || Weapon is not MeleeWeapon { circleCollider: { } saw })
            return;
        var shoulder = arm.Object.Position;
        var place = shoulder + Vector2.Normalize(target - shoulder) * Vector2.Distance(saw.Object.Position, shoulder);
        float reach = saw.WorldRadius + Berth;
        var away = Vector2.Zero;
        bool isInWay = false;
        foreach (var friend in db.faction_dark.InFightNear(Box.Around(shoulder, new(2f * Near))))
        {
            if (friend == creature || !friend.Exists() || friend is not { IsAlive: true, body: { } other })
                continue;
            var off = shoulder - other.CenterPointPosition;
            float distance = off.Length();
            if (distance is <= 0.01f or >= Near)
                continue;
            away += off * ((Near - distance) / distance);
            isInWay |= other.ColliderBounds.IsWithin(reach, place);
        }

        arm.LookAtTarget(isInWay ? shoulder + away : target, rotateImmediately: false);
    }

    /// <summary>It flies past whatever turns or runs to and fro, and through where that has just been, but never into it, nor into spikes, nor with its saw into a friend.</summary>
    private bool Swerve()
    {
        const int Ways = 12;
        const float Berth = 0.15f, Room = 1.2f; // units
        const float LeastSpeed = 4f, Swerves = 24f; // units a second, and how fast it turns there
        var (rigidbody, own) = (Body.thisRigidbody, Body.ColliderBounds.Enlarged(Berth));
        var velocity = rigidbody.Velocity;
        if (!DoesHarm(own, velocity))
            return false;
        float speed = MathF.Max(velocity.Length(), LeastSpeed), nearest = float.NegativeInfinity;
        Vector2? free = null;
        for (int i = 0; i < Ways; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / Ways);
            Vector2 way = new(cos, sin);
            float likeness = Vector2.Dot(way, velocity);
            if (likeness > nearest && !DoesHarm(own, way * speed) && IsFree(own.Centre, own.Centre + way * Room))
                (free, nearest) = (way * speed, likeness);
        }

        if (free is { } wished)
            rigidbody.Velocity += (wished - velocity) * MathF.Min(Swerves * Elapsed, 1f);
        return free != null;
    }

    /// <summary>To itself or to a friend, if it goes on like that.</summary>
    private bool DoesHarm(in Box own, Vector2 velocity) => game.dungeonRoom.WillMeetTrap(creature, own, velocity) || !IsThrownBack && !HasAnnouncedItself && WouldCutFriend(velocity);

    private bool WouldCutFriend(Vector2 velocity)
    {
        const float Step = 0.1f, Within = 0.3f, Berth = 0.2f; // seconds, and units
        const float Fastest = 20f; // units a second: a friend
        if (Weapon is not MeleeWeapon { circleCollider: { } saw })
            return false;
        var place = saw.Object.Position;
        float reach = saw.WorldRadius + Berth;
        foreach (var friend in db.faction_dark.InFightNear(Box.Around(place + velocity * (Within * 0.5f), Vector2.Abs(velocity) * Within + new Vector2(2f * (reach + Fastest * Within)))))
        {
            if (friend == creature || !friend.Exists() || friend is not { IsAlive: true, body: { } body })
                continue;
            var (bounds, nearer) = (body.ColliderBounds, velocity - body.OwnVelocity);
            if (!bounds.IsWithin(reach + nearer.Length() * Within, place))
                continue; // as nearly all
            for (float seconds = Step; seconds <= Within; seconds += Step)
            {
                if (bounds.IsWithin(reach, place + nearer * seconds))
                    return true;
            }
        }

        return false;
    }

    /// <summary>Without a fight it drifts out of spikes and whatever comes by, on the shortest way.</summary>
    private void MakeWayForTrap()
    {
        const float Gain = 5f; // units per second, in a second
        var own = Body.ColliderBounds.Enlarged(HalfABody);
        if (game.dungeonRoom.FindTrapInWay(own) is not { } trap)
            return;
        var reach = trap.Reach;
        Vector2 from = own.Centre - reach.Centre, left = (own.Size + reach.Size) * 0.5f - Vector2.Abs(from);
        var way = left.X < left.Y ? new Vector2(from.X < 0f ? -1f : 1f, 0f) : new Vector2(0f, from.Y < 0f ? -1f : 1f);
        Body.thisRigidbody.Velocity += way * (Gain * Elapsed);
    }

    /// <summary>Behind a corner. It goes there from its stroll, so that they don't come all at once.</summary>
    private Creature? FindWhoFights() => strollTimer is { HasDuration: true, IsDone: true } && HearsFight() && !HasNoWayTo(heard!) && !StaysAtHome(heard!.body!.CenterPointPosition) ? heard : null;

    /// <summary>Whoever fights him on foot behind a corner fills the passage.</summary>
    private bool HasNoWayTo(Creature hero) => IsNotNeeded(hero) || IsSurrounded(hero.body!.CenterPointPosition, by: 1);

    /// <summary>Around where it was.</summary>
    private void StrollInFlight()
    {
        if (creature.Faction is not { IsDark: true })
            return;
        home ??= Centre;
        if (!strollTimer.HasDuration)
            strollTimer.SetNewDuration(StrollsFor * Chance.GetRandomFloat(0f, 1f));
        if (strollTimer.IsDone)
        {
            strollTimer.SetNewDuration(StrollsFor);
            stroll = FindStroll();
        }

        if (game.fightWatch.IsHeard && FindNearestHero(Territory) is { body.CenterPointPosition.X: var hero } && IsFree(Centre, home.Value))
        {
            // He has enough of them around him already, and it is with them all the same.
            var swoop = PlaceAtHome - Centre;
            float left = MathF.Max(swoop.Length(), 1e-5f);
            Steer(swoop / left, left, waits: true);
            Body.FlipTowardsPositionX(hero);
            return;
        }

        var way = (stroll ?? FindWayAround(home.Value) ?? home.Value) - Centre;
        float distance = way.Length();
        if (distance < HalfABody)
            way = new Vector2(-way.Y, way.X); // it never hangs still
        if (distance <= 1e-5f)
            return;
        if (stroll == null || game.fightWatch.IsHeard) // it has a long way back, or others fight
            Steer(way / distance, distance + HalfABody, waits: true);
        if (MathF.Abs(way.X) > HalfABody)
            Body.FlipTowardsPositionX(Centre.X + way.X);
        Body.thisRigidbody.Velocity += way * (creature.Template!.flyingSpeed * PaceOfStroll * Elapsed / distance);
    }

    private Vector2? FindStroll()
    {
        var (sin, cos) = MathF.SinCos(Chance.GetRandomFloat(0f, MathF.Tau));
        var place = home!.Value + new Vector2(cos, sin * 0.5f) * Stroll;
        return IsFree(Centre, place) && !game.dungeonRoom.Endangers(Box.Around(place, Body.ColliderBounds.Size)) ? place : null;
    }

    public void FlyTowardsClosestCreature()
    {
        if (HasAnnouncedItself && HasGotAway(prey))
            StopTell(sendNetworkMessage: true);
        var seen = FindNearest(creature.OpposingFaction);
        var target = prey = seen ?? (HasAnnouncedItself ? prey : null);
        if (target != null || Vector2.Distance(Centre, searchesFrom) > GetsOn)
            (searchesFrom, searchesSince) = (Centre, Clock.Time);
        if (target == null && Enabled && Clock.Time > sawHimAt + SearchesFor && (Clock.Time > searchesSince + SearchesFor || HearsFight() && HasNoWayTo(heard!)))
        {
            // Where friends fill the passage to him, it goes back, and tries again later.
            strollTimer.SetNewDuration(StrollsFor);
            stroll = FindStroll();
            GoOnInFlight(CreatureAIState.Flying_LookingForTarget);
            StopTell(sendNetworkMessage: true);
            return;
        }

        if (seen != null)
            (lastKnownPositionOfTarget, sawHimAt) = (seen.body!.CenterPointPosition, Clock.Time);
        else if (target == null && HearsFight())
            lastKnownPositionOfTarget = heard!.body!.CenterPointPosition;
        if (IsThrownBack && target != null && IsThreatenedByOther(target))
            hasMetShield = false; // he can't strike it now, and it would only hide whom he has to look at
        if (IsThrownBack)
        {
            HangBeforeShield();
            return;
        }

        // Right above its victim it would flutter to and fro.
        if (MathF.Abs(lastKnownPositionOfTarget.X - Centre.X) >= TooCloseToTurn)
            Body.FlipTowardsPositionX(lastKnownPositionOfTarget.X);
        PointArm(lastKnownPositionOfTarget);
        if (!device.isOnline && app.options.bullshotMode.IsEnabled)
            return;
        if (target == null)
            isItsTurn = false;
        home ??= Centre; // it may have been called before it has strolled
        var hovers = target == null ? null : FindPlaceToHover(target);
        if (!isItsTurn)
            triesSince = Clock.Time;
        if (Dart() || target != null && ComeDown(target))
            return;
        var goal = hovers ?? (target == null ? FindAirOver(lastKnownPositionOfTarget) : lastKnownPositionOfTarget);
        var around = FindWayAround(goal);
        if ((hovers != null || target == null) && around == null && !IsFree(Centre, goal))
            goal = PlaceAtHome; // as long as it knows no way to him it would only hang at the wall
        var way = (around ?? goal) - Centre;
        if (hovers == null && target != null && around == null && MathF.Abs(way.X) < BesideHead && way.Y < -HalfABody)
            way = new Vector2(way.X > 0f ? -SlipAside : SlipAside, way.Y > -IsAtHim ? 0f : way.Y); // on his head nobody could strike it, nor would it ever come down
        if (FallenHeroIsInTheWay(way.X))
            way.Y = MathF.Max(way.Y, MathF.Abs(way.X) + SlipAside);
        float distance = way.Length();
        if (distance <= 1e-5f)
            return;
        if (hovers == null && (distance < IsNear && target is { IsAffectedByStunDebuff: true } || distance < IsAtHim && IsOutOfStep))
            way = -way; // it waits beside him until he comes to, and flees from whoever runs after it
        var rigidbody = Body.thisRigidbody;
        if (Clock.Time < tumblesUntil && target != null)
        {
            way = Centre - target.body!.CenterPointPosition;
            distance = MathF.Max(way.Length(), 0.01f);
            if (Vector2.Dot(rigidbody.Velocity, way) < 0f)
                rigidbody.Velocity *= MathF.Max(0f, 1f - CatchesItself * Clock.FrameDelta);
        }

        bool waits = hovers != null || target == null;
        if (!waits)
            KeepOffFriends(way);
        if (waits || !Swerve())
            Steer(way / distance, distance, waits);
        if (waits)
            Swerve();
        AnnounceCut(target?.body, waits: hovers != null);
    }

    /// <summary>After its flash it comes at him once, wherever he goes meanwhile, or where it last saw him, and then lets others come. Whoever falls keeps to its line.</summary>
    /// <returns>It is on its way.</returns>
    private bool Dart()
    {
        if (Body.tell is not { HasFlashed: true, SecondsSinceFlash: var since } tell)
            return false;
        bool falls = WayDown != null;
        var way = lastKnownPositionOfTarget - Centre;
        if (since >= LongestDart || since >= DartsFor && (falls || way.Length() < HasArrived))
        {
            tell.GoDark();
            StopTell(sendNetworkMessage: true);
            fallsAt = float.PositiveInfinity;
            (outOfStepUntil, hasMetShield) = (Clock.Time + OutOfStep, false);
            Body.thisRigidbody.Velocity = Body.thisRigidbody.Velocity with { Y = RisesAfterDart };
            return false;
        }

        if (falls)
            return false;
        var rigidbody = Body.thisRigidbody;
        // So that it is there when its flash says so.
        float speed = Math.Clamp(way.Length() / MathF.Max(DartsFor - since, Clock.FrameDelta), SpeedOfDart, FastestDart);
        if (!Swerve())
            rigidbody.Velocity += (way / MathF.Max(way.Length(), HalfABody) * speed - rigidbody.Velocity) * MathF.Min(TurnsInDart * Clock.FrameDelta, 1f);
        return true;
    }

    /// <summary>They have the whole air: on its stroll, too, none hangs before another.</summary>
    private void PartInAir()
    {
        var (rigidbody, wished) = (Body.thisRigidbody, Body.thisRigidbody.Velocity);
        LeaveAir(db.faction_dark, ref wished);
        rigidbody.Velocity += (wished - rigidbody.Velocity) * MathF.Min(TurnsToPlace * Elapsed, 1f);
    }

    /// <summary>Whoever waits leaves air between itself and everybody else, wherever they leap or fly.</summary>
    private void Steer(Vector2 heading, float distance, bool waits)
    {
        var rigidbody = Body.thisRigidbody;
        if (waits)
        {
            var wished = heading * MathF.Min(distance * Follows, FastestInCircle);
            LeaveAir(db.faction_dark, ref wished);
            LeaveAir(db.faction_light, ref wished);
            rigidbody.Velocity += (wished - rigidbody.Velocity) * MathF.Min(TurnsToPlace * Elapsed, 1f);
            return;
        }

        float pace = MathF.Max(Vector2.Dot(rigidbody.Velocity, heading), Brood.leastPace);
        if (!IsOutOfStep) // what has thrown it back doesn't carry it off
            rigidbody.Velocity += (heading * pace - rigidbody.Velocity) * (Steers * Elapsed);
        rigidbody.Velocity += heading * (creature.Template!.flyingSpeed * Elapsed);
    }

    private void LeaveAir(Faction faction, ref Vector2 wished)
    {
        const float Air = 1.9f, AirBesideFlyer = 2.2f, Upwards = 0.6f; // units from its middle, and how much rather over a head than beside it
        const float Flees = 9f; // units a second
        var centre = Centre;
        foreach (var other in faction.InFightNear(Box.Around(centre, new(2f * Air))))
        {
            if (other == creature || !other.Exists() || other is not { IsAlive: true, body: { } body })
                continue;
            var bounds = body.ColliderBounds;
            var off = centre - Vector2.Clamp(centre, bounds.Min, bounds.Max);
            float gap = off.Length(), air = body.profile.IsFlyer ? AirBesideFlyer : Air;
            if (gap >= air)
                continue;
            float nearness = 1f - gap / air;
            bool isHigher = centre.Y != bounds.Centre.Y ? centre.Y > bounds.Centre.Y : creature.NetID.ushortValue > other.NetID.ushortValue;
            float up = isHigher || !body.profile.IsFlyer ? Upwards : -Upwards; // of two flyers, the lower one sinks
            off = Vector2.Normalize((gap > 0.01f ? off / gap : Vector2.Zero).PlusY(up));
            wished += off * (nearness * Flees - MathF.Min(Vector2.Dot(wished, off), 0f));
        }
    }

    /// <summary>Straight on it would beat against the rock behind which he fights. Null if there is none, or no way around it.</summary>
    private Vector2? FindWayAround(Vector2 goal)
    {
        if (waitingForPathingJob && pathingJob.IsDone)
            TakePath();
        var centre = Centre;
        if (!Physics.CircleCast(centre, goal, WidthOfWay, Layer.Block_Bitmask).Any)
        {
            ForgetPath();
            return null;
        }

        if (!HasPath || Vector2.Distance(goal, parentCreaturePositionAtStartOfPathRequest) >= MasterHasMoved)
        {
            RequestPath(centre, goal);
            return null;
        }

        if (!circleCastTimer.IsDone)
            return targetPosition;
        circleCastTimer.SetNewDuration(LookAheadPause);
        for (int i = pathingJob.bestPath.Count - 1; i >= 0; i--)
        {
            targetPosition = pathingJob.GetNodeWorldPosition(i);
            if (!Physics.CircleCast(centre, targetPosition, WidthOfWay, Layer.Block_Bitmask).Any)
                return targetPosition;
        }

        ForgetPath(); // it was driven off
        return null;
    }

    /// <summary>Nobody flies through him: whoever wants to get at his friend behind him has to rise.</summary>
    private bool FallenHeroIsInTheWay(float wayX)
    {
        const float Near = 0.4f; // units
        var own = Body.ColliderBounds;
        foreach (var (_, record) in game.currentGameStruct.netIDDatabase.playerStructs)
        {
            if (record.Creature is not { IsAlive: false, body: { } fallen } || !fallen.Exists())
                continue;
            var lies = fallen.ColliderBounds;
            float gap = wayX < 0f ? own.Min.X - lies.Max.X : lies.Min.X - own.Max.X;
            if (gap < Near && (lies.Centre.X - own.Centre.X) * wayX > 0f && own.Min.Y < lies.Max.Y && own.Max.Y > lies.Min.Y)
                return true;
        }

        return false;
    }

    /// <summary>
    /// Its saw never rests, so only its way tells when it cuts: whoever is near sees it glow faintly, and fully for the last half second, whoever of both moves
    /// towards the other.
    /// </summary>
    private void AnnounceCut(CreatureBody? target, bool waits)
    {
        if (Body.tell is not { } tell)
            return;
        float distance = target == null ? float.PositiveInfinity : Vector2.Distance(target.CenterPointPosition, Centre);
        tell.Faintness = waits || IsOutOfStep ? 0f : Math.Clamp((IsNear - distance) / (IsNear - IsVeryNear), 0f, 1f);
        if (tell.IsShowing)
        {
            untilCut = MathF.Min(untilCut, AnnouncedBy) - Clock.FrameDelta; // it comes when its flame says so, wherever he goes meanwhile
            target?.creature.KeepBusy();
            return;
        }

        untilCut = distance < IsNear && !waits ? TimeUntilCut(target!) : float.PositiveInfinity;
        if (untilCut < AnnouncedBy && !IsOutOfStep && !target!.creature.MayStrikeBack)
        {
            target.creature.attackAnnouncedTimer.SetNewDuration(BetweenAnnouncements); // it can't wait, but others can
            StartTell(sendNetworkMessage: true);
        }
    }

    /// <summary>If both go on as they do now; without end if they pass each other.</summary>
    private float TimeUntilCut(CreatureBody target)
    {
        const float Step = 0.05f; // seconds
        if (Weapon is not MeleeWeapon { circleCollider: { } saw })
            return float.PositiveInfinity;
        var (from, bounds) = (saw.Object.Position, target.ColliderBounds);
        float reach = saw.WorldRadius + NearMiss;
        var (own, toHim) = (Body.thisRigidbody.Velocity, Vector2.Normalize(bounds.Centre - Centre));
        var turned = toHim * MathF.Max(Vector2.Dot(own, toHim), Brood.leastPace);
        var gain = toHim * creature.Template!.flyingSpeed + new Vector2(0f, target.IsGrounded ? 0f : Physics.Gravity);
        float last = float.PositiveInfinity;
        for (float seconds = 0f; seconds < AnnouncedBy; seconds += Step)
        {
            float turns = (1f - MathF.Exp(-Steers * seconds)) / Steers;
            var place = from + (turned - target.OwnVelocity + gain * (0.5f * seconds)) * seconds + (own - turned) * turns;
            float distance = Vector2.Distance(place, Vector2.Clamp(place, bounds.Min, bounds.Max));
            if (distance <= reach && distance <= last && seconds > 0f) // not while it is thrown back
                return seconds;
            last = distance;
        }

        return float.PositiveInfinity;
    }

    /// <summary>
    /// Nobody is cut out of nothing, nor while he could not yet answer another blow: a saw that meets a hero too early glows, and bites if he is still there when
    /// he could have answered.
    /// </summary>
    public bool HasAnnouncedCut(Creature victim)
    {
        if (!victim.BelongsToAPlayer || !Body.tell.Exists())
            return !HasAnnouncedItself || victim.Faction != creature.Faction; // on its way to a hero it spares its friends
        touchedIn = Clock.FrameNumber;
        if (Body.tell.IsShowing)
            return Body.tell is { HasFlashed: true, SecondsAfterFlash: < OneFrame } && !victim.IsSpared && IsItsTurn(victim);
        if ((isItsTurn || !seesPrey) && !victim.MayStrikeBack && !IsOutOfStep && WayDown == null)
            StartTell(sendNetworkMessage: true);
        return false;
    }
}
