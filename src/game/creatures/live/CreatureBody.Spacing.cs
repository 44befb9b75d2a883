namespace Cindervale;

// Foes keep half a body's distance: whoever fights can be seen, and so can his opponent.
public sealed partial class CreatureBody
{
    // Units.
    private const float AirToHeroes = 0.65f; // every blade is longer
    private const float LeastAirToHeroes = 0.3f; // until they have stepped back
    private const float AirOfHeroes = 0.75f; // who walks on; a friend behind him must still reach his foe
    private const float AirBetweenBlows = 1f; // they step in to strike, and back again
    private const float AirOfBloat = 0.5f; // it has to come close
    private const float AirOfSwelling = 0.9f; // it grows, and its burst still reaches him
    private const float AirOfLightning = 1.2f; // or it would leap back
    private const float AirOfShooters = 2.4f; // they have no business at arm's length
    private const float AirOfShield = 0.2f; // a raised one stands out before its owner
    private const float AirBehindShield = 1.8f; // for whoever has struck it with a blade
    private const float AboveHead = 0.5f; // there a hero stands on it
    private const float BelowHero = 1.6f; // he falls on it from there
    private const float AirToFriends = 1.05f; // a hero who comes down on them falls between them
    private const float AirOfElite = 0.7f; // more: its head is larger
    private const float AirOfEliteToHeroes = 0.6f, AirOfStrikingElite = 0.15f; // likewise: both faces are seen, and each blow between them
    private const float TurnsEarlier = 0.15f; // on patrol, before anybody has to step aside
    private const float MostAirToFriends = AirToFriends + 2f * AirOfElite + TurnsEarlier;
    private const float Crush = 0.4f; // less air than wished: half of one is hidden
    private const float SamePlace = 0.1f;
    private const float InHim = 0.3f; // of its body is in that of a hero
    private const float Patience = 0.05f; // less than that is not worth a step
    private const float Trembling = 0.01f; // in a frame
    private const float Foothold = 0.15f; // from its middle to an edge
    private const float DepthOfPit = 6f;
    private const float LandsBeside = 1.5f;

    private const float Falling = 1f; // units per second
    private const float StepAsideSpeed = 2.4f; // units per second; heroes are faster
    private const float PartingSpeed = 5f; // of two who cover each other
    private const float FallsBackSpeed = 4f; // of whoever lets the next one through
    private const float ThrownBackSpeed = 7f; // by a shield
    private const float BetweenHeroes = 1.45f; // units from middle to middle: each is seen, and who strikes
    internal const float BetweenRestingHeroes = 1.7f; // all of both is seen: while nobody fights, and of their figures always
    private const float Peace = 7f; // units to the next foe
    private const float StepBesideFriendSpeed = 1.5f; // units per second
    private const float PushedBackSpeed = 2.4f; // units per second
    private const float SlideOffFoeSpeed = 3.6f; // units per second
    private const float BearsHero = 0.1f, LeavesHeroWithin = 0.6f; // seconds on a step that is too small for both

    /// <summary>Units that it stands too close to others, to the west if negative.</summary>
    [Own] private float crowding;

    /// <summary>It should give way, but there is a wall, an edge, or another one who can't: whoever is before it steps forward.</summary>
    [Own] private bool isPressed;

    /// <summary>Friends leave it too little of the ground on which it stands.</summary>
    internal bool IsCrushed { get; private set; }

    /// <summary>Two stand in one place, and it has to make room.</summary>
    internal bool IsInFriend { get; private set; }

    /// <summary>A friend is ahead of it, and comes or stands.</summary>
    internal bool MeetsFriend { get; private set; }

    [Own] private float besideHero; // seconds in which it had no room to step back from him

    // Spikes throw it back: it steps, but gets nowhere.
    [Own] private bool isSteppingAside;
    [Own] private float steppedFrom; // X

    // Of a hero.
    [Own] private float restedAt; // X after the last frame: while some have taken their step and others not, nobody could say who is in front

    internal bool KeepsDistance =>
        !profile.IsFlyer && !IsKitten && !IsBoss && creature is { BelongsToAPlayer: false, IsNPC: false, IsMinion: false, ai.IsLedByScene: false };

    private bool IsFoe => !IsBoss && creature is { IsNPC: false, creatureStruct.factionID: FactionID.Dark };
    private bool IsFoeOnFoot => IsFoe && !profile.IsFlyer;

    /// <summary>
    /// Nobody stands on the head of a friend, nor holds him in the air: foes keep their distance, but come through each other, as heroes do. Only flyers push each other
    /// away.
    /// </summary>
    internal void PassFriends()
    {
        if (!IsFoe)
            return;
        foreach (var friend in game.dungeonRoom.creatureContainer.Children)
        {
            if (friend.Get<Creature>() is { body: { } other } && other != this && other.Exists() && other.IsFoe && (IsFoeOnFoot || other.IsFoeOnFoot))
                MainCreatureCollider.thisCollider.Ignore(other.MainCreatureCollider.thisCollider);
        }
    }

    private bool IsCrowdedTowards(Direction direction) => direction == Direction.West ? crowding > 0f : crowding < 0f;

    /// <summary>A hero who walks on presses his foes back, but not into them. In the air he is free.</summary>
    private bool IsHeldOffTowards(Direction direction)
    {
        if (!IsGrounded)
            return false;
        var own = ColliderBounds;
        float ahead = direction == Direction.West ? -1f : 1f;
        float air = AirOfHeroes - Patience;
        if (BelongsToAPlayer && FriendAt(own, BetweenHeroes) is { wasGroundedPreviousFrame: true } friend && IsWestOf(friend) == (direction == Direction.East))
        {
            // He was first.
            if (friend.IsStoppedByWall(direction))
                return true;
            air = AirToHeroes - Patience + BetweenHeroes;
        }

        foreach (var foe in db.faction_dark.CreaturesInFight)
        {
            if (!foe.Exists() || foe.body is not { KeepsDistance: true } other)
                continue;
            var bounds = other.ColliderBounds;
            float way = (bounds.Centre.X - own.Centre.X) * ahead;
            if (way > 0f && way < (own.Width + bounds.Width) * 0.5f + air + other.AirOfLargeHead && own.Min.Y < bounds.Max.Y && own.Max.Y > bounds.Min.Y)
                return true;
        }

        return false;
    }

    /// <summary>Measures how far it has to give way, and gives way.</summary>
    private void KeepDistance()
    {
        if (!LooksAround && isGrounded && !isSteppingAside && inGreatFor == 0f)
            return; // it had room when it last looked
        crowding = 0f;
        FallOutOfPress();
        if (IsCarriedOutOfGreat())
        {
            IsCrushed = IsInFriend = isPressed = isSteppingAside = false;
            MeetsFriend = IsCrowdedTowards(IsFacingWest ? Direction.West : Direction.East); // on patrol, he turns there
            return;
        }

        if (BelongsToAPlayer)
        {
            DriftOutOfGreat();
            SlideOffFoe();
            MakeRoomForCornered();
            KeepBesideFriends();
        }

        if (!KeepsDistance)
            return;
        IsCrushed = IsInFriend = MeetsFriend = false;
        if (creature.ai.Flies || creature.ai.SlipsPastHeroes)
        {
            isPressed = isSteppingAside = false; // those who stand make room for him
            besideHero = 0f;
            return;
        }

        var own = ColliderBounds;
        if (SlideOffHead(own))
        {
            besideHero = 0f;
            return;
        }

        bool falls = !isGrounded && !HasAFootOnRock && thisRigidbody.Velocity.Y < -Falling; // else it would be pushed back onto its edge for ever
        var place = falls ? new Box(own.Min.PlusY(-LandsBeside), own.Max) : own; // whoever comes down on a friend drifts to his side
        float toHeroes = 0f, back = 0f, forth = 0f, outOfCornered = 0f;
        float closest = 0f; // units that are missing to the nearest friend, or in a hero
        float fallsBack = 0f; // units a second, to the west if negative
        bool isThrownBack = creature.ai.SlidesBack;
        var beforeHeroes = isThrownBack ? new Box(own.Min, own.Max.PlusY(AboveHead)) : creature.IsElite ? BodyAndHead : own; // also from below one
        float airToHeroes = AirItWants;
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            float missing = MissingTo(hero, ComesDownOnIt(hero) ? new Box(beforeHeroes.Min, beforeHeroes.Max.PlusY(BelowHero)) : beforeHeroes, airToHeroes);
            toHeroes += missing;
            closest = MathF.Max(closest, creature.IsElite ? MathF.Abs(missing) : 2f * (MathF.Abs(missing) - airToHeroes)); // in his place: nobody could tell whose blow comes
        }

        foreach (var friend in db.faction_dark.InFightNear(place.Enlarged(MostAirToFriends)))
        {
            if (friend == creature)
                continue;
            float missing = MissingTo(friend, place, AirBeside(friend) + TurnsEarlier);
            if (missing == 0f || friend.body is not { KeepsDistance: true } other || creature.ai.Passes(friend) || friend.ai.FallsBackBehind(creature.ai) != 0f)
                continue;
            if (creature.ai.FallsBackBehind(friend.ai) is not 0f and var side)
            {
                if (creature.ai.FallsBackOver(friend.ai, side))
                    return;
                fallsBack = side * FallsBackSpeed; // below a low ceiling, through him
                continue;
            }

            if (friend.ai.Passes(creature))
            {
                forth += WayPast(other, own);
                continue;
            }

            MeetsFriend |= missing > 0f == IsFacingWest;
            missing = MathF.CopySign(MathF.Max(0f, MathF.Abs(missing) - TurnsEarlier), missing);
            bool covers = MathF.Abs(missing) > AirToFriends;
            closest = MathF.Max(closest, MathF.Abs(missing));
            if (YieldsTo(other, own, covers))
                back += missing;
            else if (other.isPressed || covers)
                forth += missing;
            if (covers && other.isPressed)
                outOfCornered += MathF.CopySign(MathF.Abs(missing) - AirToFriends, missing);
        }

        IsCrushed = MathF.Abs(back) > Crush;
        IsInFriend = MathF.Abs(back) > AirToFriends;
        // The air to heroes comes first, but nobody backs away from them into a friend who has a wall behind him.
        bool shields = toHeroes * outOfCornered < 0f;
        if (fallsBack != 0f)
            crowding = fallsBack;
        else if (toHeroes == 0f)
            crowding = KeepOffHeroes(back + forth, own, airToHeroes);
        else if (shields)
            crowding = KeepOffHeroes(outOfCornered, own, LeastAirToHeroes);
        else
            crowding = back = back * toHeroes > 0f && MathF.Abs(back) > MathF.Abs(toHeroes) ? back : toHeroes;
        bool takesStep = creature.ai.WayOfStep != null && (MathF.Abs(crowding) <= Patience || creature.ai.LeavesTrap);
        if (takesStep)
        {
            crowding = creature.ai.WayOfStep!.Value;
        }
        else if (crowding == 0f && creature.ai.HoldsBack)
        {
            foreach (var hero in db.faction_light.CreaturesInFight)
                crowding += MissingTo(hero, own, creature.ai.LineToWaitInAt(hero) - own.Width);
        }
        else if (MathF.Abs(crowding) <= Patience && creature.ai.AirWhileResting is { } air)
        {
            foreach (var hero in db.faction_light.CreaturesInFight)
            {
                // Whoever is further away stays there.
                if (MissingTo(hero, own, air + CreatureAI.StepToAndFro) is not 0f and var missing)
                    crowding += missing - MathF.CopySign(CreatureAI.StepToAndFro, missing);
            }
        }

        // Over an edge, too, but into no spikes.
        falls &= !(isThrownBack && game.dungeonRoom.Endangers(new Box(own.Min - new Vector2(own.Width, DepthOfPit), own.Max.PlusX(own.Width))));
        float usual = falls ? SlideOffFoeSpeed
            : fallsBack != 0f ? FallsBackSpeed
            : creature.ai.LeavesTrap ? MathF.Max(StepAsideSpeed, MovementSpeed)
            : takesStep ? creature.ai.SpeedOfStep : StepAsideSpeed;
        float speed = isThrownBack ? ThrownBackSpeed
            : float.Lerp(usual, PartingSpeed, Math.Clamp(2f * closest / AirToFriends - 1f, 0f, 1f));
        bool stepsAside = MathF.Abs(crowding) > Patience && !flipper.IsFlipping && !creature.ai.Flies
            && StepAside(MathF.Sign(crowding) * MathF.Min(MathF.Abs(crowding), speed * Clock.FrameDelta), own, falls);
        bool getsOn = stepsAside && crowding > 0f == back > 0f && !(isSteppingAside && MathF.Abs(own.Centre.X - steppedFrom) < Trembling);
        isPressed = shields || MathF.Abs(back) > Patience && !getsOn;
        IsCrushed &= isPressed;
        LeaveStepOfHero(own, stepsAside && !(isSteppingAside && MathF.Abs(own.Centre.X - steppedFrom) < Trembling));
        (isSteppingAside, steppedFrom) = (stepsAside, own.Centre.X);
    }

    /// <summary>Unless its blow is on its way, it steps from under him: he comes down beside it.</summary>
    private bool ComesDownOnIt(Creature hero) => isGrounded && !creature.IsElite && tell is not { Threatens: true }
        && hero.Exists() && hero.body is { IsGrounded: false } body && body.Exists() && body.thisRigidbody.Velocity.Y < 0f;

    /// <summary>It threatens him from there; where it finds no other place, soon from here.</summary>
    internal bool IsAboutToLeaveHero => besideHero is > 0f and < LeavesHeroWithin;

    /// <summary>On a step that is too small for both, no blow would come from a side, nor could anybody step out of its way: the foe goes on from the next one.</summary>
    private void LeaveStepOfHero(in Box own, bool getsOn)
    {
        float missing = 0f;
        if (!getsOn && isGrounded && !creature.IsIncapacitated && (Shoots || creature.ai.AirWhileResting != null))
        {
            foreach (var hero in db.faction_light.CreaturesInFight)
                missing += MissingTo(hero, own, AirBetweenBlows);
        }

        besideHero = MathF.Abs(missing) > Patience ? besideHero + Clock.FrameDelta : 0f;
        if (besideHero > BearsHero)
            creature.ai.LeaveStep(missing);
    }

    /// <summary>Whom a friend walks through goes the other way meanwhile.</summary>
    private float WayPast(CreatureBody friend, in Box own) => creature.ai.IsCommitted || MissingTo(friend.creature, own, Patience) == 0f ? 0f
        : friend.pendingMovementDirection == Direction.West ? own.Width : -own.Width;

    /// <summary>That much of a way as leaves them their air.</summary>
    private float KeepOffHeroes(float way, in Box own, float air)
    {
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (way != 0f && MissingTo(hero, own, air + MathF.Abs(way)) is var missing && missing * way < 0f)
                way = MathF.CopySign(MathF.Max(0f, MathF.Abs(way) - MathF.Abs(missing)), way);
        }

        return way;
    }

    private float AirBeside(Creature friend) => AirToFriends + (creature.IsElite ? AirOfElite : 0f) + (friend.IsElite ? AirOfElite : 0f);

    /// <summary>Between itself and a hero.</summary>
    private float AirItWants => creature.CurrentWeapon is Flail { IsOnItsWay: true } ? 0f // he has aimed from there: a step back, and the ball falls short of whom it has announced
        : creature.ai.SlidesBack ? AirBehindShield : IsOnItsKnees || creature.ai.IsOffBalance ? AirToHeroes + AirOfLargeHead
        : Shoots && creature.ai is { IsCommitted: false, TriesFromCloserBy: false } ? AirOfShooters : AirItNeeds;

    private bool Shoots => creature.CurrentWeapon is RangedWeapon;

    private float AirOfLargeHead => !creature.IsElite || IsBloat ? 0f : creature.ai is { IsCommitted: true, FightsFromAfar: false } ? AirOfStrikingElite : AirOfEliteToHeroes;

    private float AirItNeeds => AirOfLargeHead + AirItsWeaponNeeds;

    private float AirItsWeaponNeeds => IsBloat ? IsDoingBloatSequence ? AirOfSwelling : AirOfBloat
        : creature.CurrentWeapon is LightningOrb ? AirOfLightning
        : creature.ai is { IsCommitted: true, FightsFromAfar: false } ? AirToHeroes : AirBetweenBlows;

    /// <summary>A foe with its back to a wall or an edge can't give way: then he does, as far as he has room.</summary>
    private void MakeRoomForCornered()
    {
        if (!isGrounded || !creature.IsControlledByDevice || creature.CurrentState is not { canMove: true, forceMovement: false })
            return;
        var own = ColliderBounds;
        float missing = MissingToCornered(own);
        if (MathF.Abs(missing) > Patience)
            StepAside(MathF.Sign(missing) * MathF.Min(MathF.Abs(missing), (SharesOutline ? PartingSpeed : PushedBackSpeed) * Clock.FrameDelta), own);
    }

    private float MissingToCornered(in Box own)
    {
        float missing = 0f;
        foreach (var foe in db.faction_dark.CreaturesInFight)
        {
            if (foe.Exists() && foe.body is { KeepsDistance: true, isPressed: true, wasGroundedPreviousFrame: true } cornered)
                missing += MissingTo(foe, own, cornered.AirItNeeds);
        }

        return missing;
    }

    /// <summary>
    /// Two heroes in one place hide each other. Where they stand, both take half a step; at a foe or a wall, only the one behind does; where they walk
    /// together, the one in front is a little faster. Whoever goes his own way is free.
    /// </summary>
    private void KeepBesideFriends()
    {
        var own = ColliderBounds;
        if (!creature.IsControlledByDevice || !isGrounded)
            return;
        var friend = FriendAt(own, BetweenHeroes);
        float between = BetweenHeroes;
        if (Rests && FriendAt(own, BetweenRestingHeroes) is { Rests: true } resting)
            (friend, between) = (resting, BetweenRestingHeroes);
        if (friend is not { wasGroundedPreviousFrame: true })
            return;
        float missing = between - MathF.Abs(own.Centre.X - friend.ColliderBounds.Centre.X);
        if (missing <= Patience)
            return;
        bool goesWest = IsWestOf(friend), isInFront = pendingMovementDirection == (goesWest ? Direction.West : Direction.East);
        float step = MathF.Min(missing, StepBesideFriendSpeed * Clock.FrameDelta) * (goesWest ? -1f : 1f);
        if (StandsStill && friend.StandsStill)
        {
            if (!isInFront && game.GameState == db.gameState_rompingThroughDungeon) // in talks and scenes they stand where they shall be seen
                StepAside(step, own);
        }
        else if (isInFront && friend.pendingMovementDirection == pendingMovementDirection && !StandsStill)
        {
            TakeStep(step);
        }
    }

    /// <summary>Units to a friend who stands before him: his blade reaches over him, to the foe of both.</summary>
    internal float WayOverFriend
    {
        get
        {
            if (!BelongsToAPlayer || FriendAt(ColliderBounds, BetweenHeroes + Foothold) is not { } friend)
                return 0f;
            float way = friend.CenterPointPosition.X + friend.glider.Way.X - CenterPointPosition.X - glider.Way.X;
            return Math.Clamp(IsFacingWest ? -way : way, 0f, BetweenHeroes);
        }
    }

    /// <summary>He needs neither this place nor his weapon. Of somebody at another machine nobody knows that in time.</summary>
    private bool Rests => creature.IsControlledByDevice && StandsStill && creature.HUD?.LastInteractableObject == null
        && DistanceTo(db.faction_dark.CreaturesInFight, CenterPointPosition) > Peace;

    /// <summary>Another hero who is closer than that.</summary>
    private CreatureBody? FriendAt(in Box own, float distance)
    {
        foreach (var friend in db.faction_light.CreaturesInFight)
        {
            if (friend == creature || !friend.Exists() || friend.body is not { BelongsToAPlayer: true, CreatureStruct.IsAlive: true } other)
                continue;
            var bounds = other.ColliderBounds;
            if (MathF.Abs(bounds.Centre.X - own.Centre.X) < distance && own.Min.Y < bounds.Max.Y && own.Max.Y > bounds.Min.Y)
                return other;
        }

        return null;
    }

    private bool IsWestOf(CreatureBody friend) =>
        restedAt != friend.restedAt ? restedAt < friend.restedAt : CreatureNetID.ushortValue < friend.CreatureNetID.ushortValue;

    private bool StandsStill => creature.CurrentState is { canMove: true, forceMovement: false }
        && (pendingMovementDirection == Direction.None || IsStoppedByWall(pendingMovementDirection) || IsHeldOffTowards(pendingMovementDirection));

    private bool IsStoppedByWall(Direction direction) =>
        pendingMovementDirection == direction && IsFacingWest == (direction == Direction.West) && WallIsBlockingHorizontalMovement();

    /// <summary>Where it is, with where others make room for it.</summary>
    internal Box PlaceInFight => ColliderBounds is var own && (creature.ai?.Landing ?? ComesDownAt) is { } landing ? own.With(Box.Around(landing, own.Size)) : own;

    /// <summary>How far it has to go for that much air between them, to the west if negative.</summary>
    private float MissingTo(Creature other, in Box own, float air)
    {
        if (!other.Exists() || !other.body.Exists())
            return 0f;
        var bounds = (other.ai?.Landing ?? other.body.ComesDownAt) is { } landing ? Box.Around(landing, other.body.ColliderBounds.Size) : other.body.ColliderBounds;
        float away = own.Centre.X - bounds.Centre.X, missing = (own.Width + bounds.Width) * 0.5f + air - MathF.Abs(away);
        if (missing <= 0f || own.Min.Y > bounds.Max.Y || own.Max.Y < bounds.Min.Y)
            return 0f;
        // Two who were driven to one wall stand in the same place: they must not both go the same way.
        bool isWest = MathF.Abs(away) < SamePlace ? CreatureNetID.ushortValue < other.NetID.ushortValue : away < 0f;
        if (isGrounded && other.BelongsToAPlayer && missing > air + InHim && !HasRoomBeside(bounds, own, isWest) && HasRoomBeside(bounds, own, !isWest))
            (isWest, missing) = (!isWest, missing + 2f * MathF.Abs(away)); // else it would strike him from within him for ever
        return isWest ? -missing : missing;
    }

    /// <summary>It has floor there, and no rock.</summary>
    private bool HasRoomBeside(in Box other, in Box own, bool isWest)
    {
        float side = isWest ? -1f : 1f, way = (own.Width + other.Width) * 0.5f;
        return HasFloorAt(own, other.Centre.X + side * way - own.Centre.X) && RoomBeside(other.Centre.X, side, own) >= way + own.Width * 0.5f - Patience;
    }

    /// <summary>Of the heroes over whom it would have to fly; without any, the height at which it is.</summary>
    internal float TopOfHeroesBefore(Vector2 place)
    {
        var own = ColliderBounds;
        var way = own.With(Box.Around(place, own.Size));
        float top = own.Min.Y;
        if (creature.ai.SlipsPastHeroes)
            return top + own.Height * 0.5f;
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (hero.Exists() && hero.body is { } body && body.Exists() && body.ColliderBounds is var bounds && way.Overlaps(bounds))
                top = MathF.Max(top, bounds.Max.Y);
        }

        return top + own.Height * 0.5f;
    }

    /// <summary>Whoever presses against a hero or his shield in the air hangs there, and doesn't come down.</summary>
    /// <param name="way">To the west if negative.</param>
    internal bool MeetsHero(float way)
    {
        if (creature.ai.SlipsPastHeroes)
            return false;
        var own = ColliderBounds;
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (MissingTo(hero, own, AirOfShield) * way < 0f)
                return true;
        }

        return false;
    }

    /// <summary>Whoever steps over an edge where a friend stands right below would only stand on his head: it waits up there until he has gone on.</summary>
    internal bool WouldComeDownOnFriend(Direction way)
    {
        if (!KeepsDistance)
            return false;
        var own = ColliderBounds;
        float ahead = way == Direction.West ? -1f : 1f;
        var beyond = new Vector2(own.Centre.X + ahead * own.Width, own.Min.Y);
        if (game.HasBlockOnPoint(beyond.PlusY(-0.3f)) || !HasAFootOnRock)
            return false;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend == creature || !friend.Exists() || friend.body is not { KeepsDistance: true } other)
                continue;
            var below = other.ColliderBounds;
            if (MathF.Abs(below.Centre.X - beyond.X) < (own.Width + below.Width) * 0.5f && below.Centre.Y < own.Min.Y && below.Max.Y > own.Min.Y - DepthOfPit
                && game.TotalBlocksInPath(beyond, below.Centre) == 0)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>One of the great keeps his place, then whoever is closer to a hero, but for somebody who comes down from his head.</summary>
    /// <param name="covers">One of them hides the other: then whoever is about to strike keeps his place.</param>
    private bool YieldsTo(CreatureBody other, in Box own, bool covers)
    {
        if (other.creature.ai.Flies)
            return true;
        if (covers && creature.ai.IsCommitted != other.creature.ai.IsCommitted)
            return other.creature.ai.IsCommitted;
        if (creature.IsElite != other.creature.IsElite)
            return other.creature.IsElite; // nobody small stays in the figure of one of the great
        if (wasGroundedPreviousFrame != other.wasGroundedPreviousFrame)
            return other.wasGroundedPreviousFrame;
        if (other.SlidesOffHead)
            return true;
        float mine = DistanceToHero(own.Centre), others = DistanceToHero(other.CenterPointPosition);
        return mine != others ? mine > others : CreatureNetID.ushortValue > other.CreatureNetID.ushortValue;
    }

    private static float DistanceToHero(Vector2 from) => DistanceTo(db.faction_light.CreaturesInFight, from);

    private static float DistanceTo(List<Creature> others, Vector2 from)
    {
        float nearest = float.PositiveInfinity;
        foreach (var other in others)
        {
            if (other.Exists() && other.body.Exists())
                nearest = MathF.Min(nearest, Vector2.DistanceSquared(other.body.CenterPointPosition, from));
        }

        return MathF.Sqrt(nearest);
    }

    private static bool MayBeLedTo(in Box place, in Box from) =>
        game.dungeonRoom.LeadsOut(place.Centre) == game.dungeonRoom.LeadsOut(from.Centre) && !game.dungeonRoom.Endangers(place);

    /// <summary>Nor out of the way of a blade into spikes.</summary>
    private static bool WouldStepIntoTrap(in Box next, in Box own) => game.dungeonRoom.FindTrapInWay(next) is { } trap
        && (game.dungeonRoom.FindTrapInWay(own) is not { } here || trap.OnlyWaits && !here.OnlyWaits);

    /// <summary>Without turning, and never over an edge or into a trap. A hero goes neither near one, nor into or out of a corridor: whoever stands there wants to leave.</summary>
    /// <returns>False if there is no room.</returns>
    private bool StepAside(float step, in Box own, bool isInAir = false)
    {
        Box next = new(own.Min.PlusX(step), own.Max.PlusX(step));
        if (BelongsToAPlayer ? !MayBeLedTo(next, own) : WouldStepIntoTrap(next, own))
            return false;
        float edge = own.Centre.X + step + (step < 0f ? -Foothold : Foothold);
        if (!isInAir && !game.HasBlockOnPoint(Tilted(Object.Position, new Vector2(edge, own.Min.Y)).PlusY(-0.3f)))
            return false;
        float before = Object.Position.X;
        TakeStep(step);
        if (Object.Position.X == before)
            return false;
        if (!isInAir)
            waddler?.StartWaddling(step < 0f ? Direction.West : Direction.East, playFootstepSoundImmediately: false);
        return true;
    }
}
