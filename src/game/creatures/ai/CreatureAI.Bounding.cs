namespace Cindervale;

// The great bloat doesn't stand beside a hero until it bursts: it leaps high up and comes down with all its weight, and the floor heaves from there to both sides; then it rolls at him
// (CreatureAI.Rolling.cs), and lies on its back. It burns from when it crouches until that is over, and no blow stops or moves it. So it fights on until little health is left, or until it has
// had enough of him: only then does it swell. After the first third of its fight, it comes down twice before it rolls.
public sealed partial class CreatureAI
{
    private const int AttacksAtFirst = 2, AttacksLater = 3; // in a row

    // Seconds.
    private const float CrouchesFor = 0.42f, BetweenBounds = 0.35f; // one sees each of them come
    private const float PantsAfterBounds = 1f;
    private const float WalksFor = 1.2f; // to where it can get at him
    private const float LeavesFloorWithin = 0.1f;
    private const float HeldUpFor = 0.08f; // longer than at the top of its way
    private const float LongestFightOfBloat = 35f; // from its first bound on

    private const float FarthestBound = 13f, FarthestStamp = 2.8f, LongestStamp = 4.5f; // units; the last one on his floor
    private const float HighBound = 12.5f, LowestStamp = 2f, FastestStamp = 6f; // units a second, where there is room
    private const float AtRest = 0.6f; // likewise: along a wall or a shield into which it flies, it sinks slowly
    private const float SwellsAt = 0.25f; // of its health
    private const int PartsOfItsFight = 3;

    private static readonly Vector2 slipsOff = new(5f, 5f); // units a second

    private int attacksDone; // of this row
    private int boundsDone;
    private float boundsSince = float.PositiveInfinity, crouchedAt = float.NegativeInfinity; // game time
    private float walksUntil, movedAt; // likewise
    private bool comesDownWithBlow; // it has crouched for that, and is not down yet
    private float stampsAt; // units a second, to the side

    private bool HasYetToBound => IsBloat && creature.IsElite && !Body.IsDoingBloatSequence && Body.bloatModule is { MayFallSoon: false }
        && creature.creatureStruct.GetHealthPercentage > SwellsAt && Clock.Time - boundsSince < LongestFightOfBloat;

    /// <summary>Thirds that are gone of the health it has until it swells, from 0 to 2.</summary>
    private int PartOfItsFight =>
        Math.Clamp((int)((1f - creature.creatureStruct.GetHealthPercentage) / (1f - SwellsAt) * PartsOfItsFight), 0, PartsOfItsFight - 1);

    private int AttacksInARow => PartOfItsFight == 0 ? AttacksAtFirst : AttacksLater;

    /// <summary>It has taken a whole row: whatever it was about, it answers.</summary>
    private bool HasTakenRow => BlowsInARow >= BlowsOfExchange && !LiesOnItsBack;

    private bool Crouches => comesDownWithBlow && !float.IsNegativeInfinity(crouchedAt);

    /// <returns>It crouches or pants, and does nothing else.</returns>
    private bool BoundsAtHero()
    {
        if (comesDownWithBlow)
            return GoesOnBounding();
        if (!HasYetToBound || IsSecond || state != CreatureAIState.Pursuing || (visiblePlayerCreature ?? opponent) is not { IsAlive: true, IsAffectedByStunDebuff: false, body: { } hero } || !hero.Exists()
            || Vector2.Distance(hero.CenterPointPosition, Centre) > FarthestBound || !Body.HasAFootOnRock || Body.IsHelpless || Body.motion.HasYetToRoar || cheats.enemiesStandStill.isEnabled)
        {
            return false;
        }

        if (Clock.Time < walksUntil && !IsInStamp(hero.CenterPointPosition))
            return false;
        if (!HasTakenRow && (IsOutOfBreath || Clock.Time - Body.LandedAt < BetweenBounds))
            return true;
        if (FindReasonToWait() != ReasonToWait.None)
            return true;
        bool willRoll = attacksDone == AttacksInARow - 1 && CanRoll(hero.CenterPointPosition);
        if (!HasTakenRow && !willRoll && !IsInStamp(hero.CenterPointPosition) && FindPlaceToBound(hero.CenterPointPosition) == null)
        {
            walksUntil = Clock.Time + LooksForLandingAgain; // it would only stamp where it stands
            return false;
        }

        FindBreath();
        (boundsSince, comesDownWithBlow, hasRolled) = (MathF.Min(boundsSince, Clock.Time), true, false);
        Body.FlipTowardsPositionX(hero.CenterPointPosition.X);
        crouchedAt = Clock.Time;
        CountThreatFromThere();
        if (willRoll)
            TuckIn();
        else
            Body.motion.Play("crouches");
        if (device.IsOffline && !CreatureTracker.IsSeen(Centre))
            return true;
        Body.tell?.StartTell(Body.profile.tellProfile, isSure: true);
        SendTellState(NetworkMessage_SetCreatureTellState.Begin(rolls ? WayOfTheGreat.Rush : WayOfTheGreat.Leap, isSure: true), sendNetworkMessage: true);
        TellOthers(rolls ? SecondsUntilRoll : CrouchesFor + SecondsOfHop(LiftOfStamp), isHeld: false);
        visiblePlayerCreature?.attackAnnouncedTimer.SetNewDuration(BetweenAnnouncements);
        return true;
    }

    /// <summary>Whatever becomes of the hero meanwhile.</summary>
    private bool GoesOnBounding()
    {
        if (Crouches && Clock.Time - crouchedAt < (rolls ? SpinsFor : CrouchesFor))
            return true;
        if (Crouches && Body.HasAFootOnRock)
        {
            crouchedAt = float.NegativeInfinity;
            if (rolls)
                RollOn();
            else
                Bound((visiblePlayerCreature ?? opponent)?.body is { } hero && hero.Exists() ? hero.CenterPointPosition : lastKnownPositionOfTarget);
            return true;
        }

        if (!Crouches && rolls)
        {
            SendTellState(NetworkMessage_SetCreatureTellState.Struck, sendNetworkMessage: true);
            Body.ShakeFloor();
            return true;
        }

        if (!Crouches && stampsAt != 0f && !Body.IsGrounded)
            Body.FlyOn(stampsAt);
        float since = Clock.Time - MathF.Max(jumpedAt, crouchedAt);
        if (MathF.Abs(Body.thisRigidbody.Velocity.Y) >= AtRest)
            movedAt = Clock.Time;
        bool isOnShield = IsOnShield, isHeldUp = isOnShield
            || !Body.IsGrounded && (Body.HasAFootOnRock || Body.RestsOnSomebody) && MathF.Abs(Body.thisRigidbody.Velocity.Y) < AtRest;
        if (!Crouches && since > LeavesFloorWithin && (isHeldUp || Body.wasGroundedPreviousFrame)) // by an edge or a head: that is where it has come down
        {
            SendTellState(NetworkMessage_SetCreatureTellState.Struck, sendNetworkMessage: true); // where nothing leads it, it may never seem to land
            Body.ShakeFloor();
            if (isOnShield)
                SlipOff();
        }
        else if (since > LongestFlight)
        {
            comesDownWithBlow = rolls = false;
            StopTell(sendNetworkMessage: true);
        }

        return true;
    }

    /// <summary>Or wedged between a hero and a wall: it neither falls nor stands, and nobody hangs in the air.</summary>
    private bool IsOnShield => !Body.IsGrounded && Clock.Time - movedAt > HeldUpFor;

    private void SlipOff() =>
        Body.Hop(new Vector2(MathF.CopySign(slipsOff.X, Centre.X - ((visiblePlayerCreature ?? opponent)?.body?.CenterPointPosition.X ?? Centre.X)), slipsOff.Y));

    /// <summary>Down from high above, in turn before him and beyond him. Who has just struck it a whole row is answered with a stamp, as is whoever stands where there is no place beside him.</summary>
    private void Bound(Vector2 hero)
    {
        bool isBeyond = boundsDone % 2 == 1;
        float seconds;
        if (!(HasTakenRow && Vector2.Distance(hero, Centre) < FarthestStamp) && (LeapBesideHero(isBeyond, FarthestBound) || LeapBesideHero(!isBeyond, FarthestBound)))
        {
            if (HasRoomToRise(HighBound * Body.Spring) && Body.thisRigidbody.Velocity is var velocity && velocity.Y < HighBound * Body.Spring)
                Body.Hop(velocity with { Y = HighBound * Body.Spring });
            seconds = SecondsUntilDown;
        }
        else if (!IsInStamp(hero) && FindPlaceToBound(hero) is { } place)
        {
            LeapTo(Centre, place); // as near as it can, and from there at him
            seconds = SecondsUntilDown;
        }
        else
        {
            float lift = LiftOfStamp;
            jumpTimer.SetNewDuration(JumpPause);
            jumpedAt = Clock.Time;
            seconds = SecondsOfHop(lift);
            stampsAt = FindSpeedOfStamp(hero, seconds);
            Body.Leap(new Vector2(stampsAt, lift));
            walksUntil = Clock.Time + seconds + WalksFor;
        }

        getsOut = Flies; // no blow ends that
        Body.tell?.Lasts = MathF.Max(CrouchesFor + seconds, CreatureTell.FlameDuration); // or the flame would go out on a long way
        boundsDone++;
        TellOthers(seconds, isHeld: false);
    }

    /// <summary>It comes down beside him without any other place: on his floor.</summary>
    private bool IsInStamp(Vector2 hero) => Vector2.Distance(hero, Centre) < FarthestStamp
        || MathF.Abs(hero.Y - Centre.Y) < BlockHeight && MathF.Abs(hero.X - Centre.X) < LongestStamp && IsFreeForRush(Centre, hero.X - Centre.X);

    /// <summary>As near to him as one bound takes it.</summary>
    private Vector2? FindPlaceToBound(Vector2 hero) => FindPlaceBeside(hero, Centre) ?? FindPlaceOnWay(Centre, hero)
        ?? FindLanding(Centre, hero, least: Vector2.Distance(hero, Centre) - ComesNearerBy, lowest: -CellsBelow);

    /// <summary>To the side, so that it comes down before the hero: who takes one step back is not out of its way yet.</summary>
    private float FindSpeedOfStamp(Vector2 hero, float seconds)
    {
        float way = hero.X - Centre.X;
        way = MathF.CopySign(MathF.Min(MathF.Abs(way) - LandsBesideHero, FastestStamp * seconds), way);
        return MathF.Abs(hero.X - Centre.X) > LandsBesideHero && IsFreeForRush(Centre, way) && !WouldFillPit(Centre.PlusX(way)) ? way / seconds : 0f;
    }

    private float SecondsUntilBurstOrBound => creature.creatureStruct is { bloatState: BloatState.Chirping, bloatTimer: { } timer } ? timer.SecondsRemaining
        : comesDownWithBlow && Rushes ? SecondsUntilRam
        : Crouches && rolls ? SecondsUntilRoll
        : comesDownWithBlow && Flies ? SecondsUntilDown
        : float.IsPositiveInfinity(SecondsAsTold) ? TellDuration
        : SecondsAsTold;

    /// <summary>Through whoever stands there: that is its blow, wherever it comes down.</summary>
    private float SecondsUntilRam => (visiblePlayerCreature ?? opponent)?.body is { } hero && hero.Exists() && (hero.CenterPointPosition.X - Centre.X) * (rushesTo - Centre.X) > 0f
        ? MathF.Max(0f, MathF.Min(MathF.Abs(hero.CenterPointPosition.X - Centre.X) - LandsBesideHero, MathF.Abs(rushesTo - Centre.X))) / SpeedOfRush : 0f;

    /// <summary>Units a second: below a low ceiling it only hops.</summary>
    private float LiftOfStamp
    {
        get
        {
            float lift = HighBound;
            while (lift > LowestStamp && !HasRoomToRise(lift * Body.Spring))
                lift--;
            return lift * Body.Spring;
        }
    }

    /// <param name="lift">Units a second.</param>
    private float SecondsOfHop(float lift) => 2f * lift / Body.Fall;

    /// <summary>It is down, and all is dark.</summary>
    /// <returns>Whether players have seen it come.</returns>
    internal bool EndBound()
    {
        if (Body.IsDoingBloatSequence || Enabled && (!comesDownWithBlow || Crouches || Rushes || Clock.Time - jumpedAt < LeavesFloorWithin))
            return false;
        (comesDownWithBlow, crouchedAt, blowsTaken) = (false, float.NegativeInfinity, 0);
        if (stampsAt != 0f)
            Body.ComeDown();
        stampsAt = 0f;
        ForgetBlow();
        if (Body.tell is not { IsShowing: true } tell)
            return false;
        GoDark();
        tell.FadeOut();
        return true;
    }

    internal void RestAfterBound()
    {
        if (Enabled && ++attacksDone >= AttacksInARow)
            BeOpen(PantsAfterBounds);
    }

    /// <summary>It gives him time to get up, and rolls then.</summary>
    internal void HasStruckHero()
    {
        if (!Enabled || rolls)
            return;
        BeOpen(PantsAfterBounds);
        attacksDone = AttacksInARow - 1;
    }

    private void BeOpen(float seconds)
    {
        attacksDone = 0;
        isLongPause = true;
        restTimer.SetNewDuration(seconds + FindsBreath);
        SendTellState(NetworkMessage_SetCreatureTellState.BreathesFor(seconds), sendNetworkMessage: true);
    }

    /// <summary>It is too heavy to come back up: as long as it sees the hero up there, it stays there as well.</summary>
    private void StayOnEdge()
    {
        if (HasYetToBound && visiblePlayerCreature is { body.CenterPointPosition.Y: var height } && height > Centre.Y - BlockHeight && Body is { pendingMovementDirection: not Direction.None, IsAboutToWalkOffLedge_TightCheck: true })
            Body.pendingMovementDirection = Direction.None;
    }
}
