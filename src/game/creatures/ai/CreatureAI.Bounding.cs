namespace Cindervale;

// The great bloat doesn't stand beside a hero until it bursts: it comes at him in heavy bounds, each unlike the one before, and where it comes down, the floor throws him back. It burns from
// when it crouches until it is down, and no blow stops or moves it. After two of them it is out of breath, but only for as long as it takes one row of blows: then it stamps. So it fights
// on until little health is left, or until it has had enough of him: only then does it swell.
public sealed partial class CreatureAI
{
    private const int BoundsInARow = 2, LeastBlowsToStamp = 2;

    // Seconds.
    private const float CrouchesFor = 0.42f, BetweenBounds = 0.35f; // one sees each of them come
    private const float PantsAfterBounds = 1f;
    private const float WalksFor = 1.2f; // to where it can get at him
    private const float LeavesFloorWithin = 0.1f;
    private const float HeldUpFor = 0.08f; // longer than at the top of its way
    private const float LongestFightOfBloat = 35f; // from its first bound on

    private const float FarthestBound = 11f, FarthestStamp = 2.8f; // units
    private const float HighBound = 12.5f, Stamp = 7f, LowestStamp = 2f; // units a second, where there is room
    private const float AtRest = 0.2f; // likewise
    private const float SwellsAt = 0.25f; // of its health

    private static readonly Vector2 RollsOff = new(5f, 5f); // units a second

    private int boundsDone;
    private float boundsSince = float.PositiveInfinity, crouchedAt = float.NegativeInfinity; // game time
    private float walksUntil, movedAt; // likewise
    private bool comesDownWithBlow; // it has crouched for that, and is not down yet

    private bool HasYetToBound => IsBloat && creature.IsElite && !Body.IsDoingBloatSequence && Body.bloatModule is { MayFallSoon: false }
        && creature.creatureStruct.GetHealthPercentage > SwellsAt && Clock.Time - boundsSince < LongestFightOfBloat;

    /// <summary>It has taken a whole row: whatever it was about, it answers.</summary>
    private bool OwesStamp => BlowsInARow >= Math.Max(LeastBlowsToStamp, RowOfTheGreat - Body.Chapter);

    private bool Crouches => comesDownWithBlow && !float.IsNegativeInfinity(crouchedAt);

    /// <returns>It crouches or pants, and does nothing else.</returns>
    private bool BoundsAtHero()
    {
        if (comesDownWithBlow)
            return GoesOnBounding();
        if (!HasYetToBound || IsSecond || state != CreatureAIState.Pursuing || visiblePlayerCreature is not { IsAlive: true, IsAffectedByStunDebuff: false, body: { } hero } || !hero.Exists()
            || Vector2.Distance(hero.CenterPointPosition, Centre) > FarthestBound || !Body.HasAFootOnRock || Body.IsHelpless || Body.motion.HasYetToRoar || cheats.enemiesStandStill.isEnabled)
        {
            return false;
        }

        if (Clock.Time < walksUntil && Vector2.Distance(hero.CenterPointPosition, Centre) > FarthestStamp)
            return false;
        if (!OwesStamp && (IsOutOfBreath || Clock.Time - Body.LandedAt < BetweenBounds))
            return true;
        if (FindReasonToWait() != ReasonToWait.None)
            return true;
        FindBreath();
        (crouchedAt, boundsSince, comesDownWithBlow) = (Clock.Time, MathF.Min(boundsSince, Clock.Time), true);
        Body.FlipTowardsPositionX(hero.CenterPointPosition.X);
        Body.motion.Play("crouches");
        if (device.IsOffline && !CreatureTracker.IsSeen(Centre))
            return true;
        Body.tell?.StartTell(Body.profile.tellProfile, isSure: true);
        SendTellState(NetworkMessage_SetCreatureTellState.Begin(WayOfTheGreat.Plain, isSure: true), sendNetworkMessage: true);
        TellOthers(CrouchesFor + SecondsOfHop(LiftOfStamp), isHeld: false);
        visiblePlayerCreature.attackAnnouncedTimer.SetNewDuration(BetweenAnnouncements);
        return true;
    }

    /// <summary>Whatever becomes of the hero meanwhile.</summary>
    private bool GoesOnBounding()
    {
        if (Crouches && Clock.Time - crouchedAt < CrouchesFor)
            return true;
        if (Crouches && Body.HasAFootOnRock)
        {
            crouchedAt = float.NegativeInfinity;
            Bound((visiblePlayerCreature ?? opponent)?.body is { } hero && hero.Exists() ? hero.CenterPointPosition : lastKnownPositionOfTarget);
            return true;
        }

        float since = Clock.Time - MathF.Max(jumpedAt, crouchedAt);
        if (MathF.Abs(Body.thisRigidbody.Velocity.Y) >= AtRest)
            movedAt = Clock.Time;
        bool isOnShield = !Body.IsGrounded && Clock.Time - movedAt > HeldUpFor, isHeldUp = isOnShield
            || !Body.IsGrounded && (Body.HasAFootOnRock || Body.RestsOnSomebody) && MathF.Abs(Body.thisRigidbody.Velocity.Y) < AtRest;
        if (!Crouches && since > LeavesFloorWithin && (isHeldUp || Body.wasGroundedPreviousFrame)) // by an edge or a head: that is where it has come down
        {
            SendTellState(NetworkMessage_SetCreatureTellState.Struck, sendNetworkMessage: true); // where nothing leads it, it may never seem to land
            Body.ShakeFloor();
            if (isOnShield) // it rolls off
                Body.Hop(new Vector2(MathF.CopySign(RollsOff.X, Centre.X - ((visiblePlayerCreature ?? opponent)?.body?.CenterPointPosition.X ?? Centre.X)), RollsOff.Y));
        }
        else if (since > LongestFlight)
        {
            comesDownWithBlow = false;
            StopTell(sendNetworkMessage: true);
        }

        return true;
    }

    /// <summary>In turn at him, over his head, and down from high above. Who has just struck it a whole row is answered with a stamp, as is whoever stands where there is no place beside him.</summary>
    private void Bound(Vector2 hero)
    {
        bool isBeyond = boundsDone % 3 == 1, isHigh = boundsDone % 3 == 2 && HasRoomToRise(HighBound * Body.Spring);
        float distance = Vector2.Distance(hero, Centre), seconds;
        if (!(OwesStamp && distance < FarthestStamp) && (LeapBesideHero(isBeyond, FarthestBound) || LeapBesideHero(!isBeyond, FarthestBound)))
        {
            if (isHigh && Body.thisRigidbody.Velocity is var velocity && velocity.Y < HighBound * Body.Spring)
                Body.Hop(velocity with { Y = HighBound * Body.Spring });
            seconds = SecondsUntilDown;
        }
        else if (distance > FarthestStamp && FindLanding(Centre, hero, least: distance - ComesNearerBy, lowest: -CellsBelow) is { } place)
        {
            LeapTo(Centre, place, CreatureBody.BaseJumpForce); // as near as it can, and from there at him
            seconds = SecondsUntilDown;
        }
        else
        {
            float lift = LiftOfStamp;
            jumpTimer.SetNewDuration(JumpPause);
            jumpedAt = Clock.Time;
            Body.Leap(new Vector2(0f, lift));
            seconds = SecondsOfHop(lift);
            walksUntil = Clock.Time + seconds + WalksFor;
        }

        getsOut = Flies; // no blow ends that
        boundsDone++;
        TellOthers(seconds, isHeld: false);
    }

    private float SecondsUntilBurstOrBound => creature.creatureStruct is { bloatState: BloatState.Chirping, bloatTimer: { } timer } ? timer.SecondsRemaining
        : comesDownWithBlow && Flies ? SecondsUntilDown
        : float.IsPositiveInfinity(SecondsAsTold) ? TellDuration
        : SecondsAsTold;

    /// <summary>Units a second: below a low ceiling it only hops.</summary>
    private float LiftOfStamp
    {
        get
        {
            float lift = Stamp;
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
        if (Body.IsDoingBloatSequence || Enabled && (!comesDownWithBlow || Crouches || Clock.Time - jumpedAt < LeavesFloorWithin))
            return false;
        (comesDownWithBlow, crouchedAt, blowsTaken) = (false, float.NegativeInfinity, 0);
        ForgetBlow();
        if (Enabled && boundsDone % BoundsInARow == 0)
        {
            isLongPause = true;
            restTimer.SetNewDuration(PantsAfterBounds + FindsBreath);
            SendTellState(NetworkMessage_SetCreatureTellState.BreathesFor(PantsAfterBounds), sendNetworkMessage: true);
        }

        if (Body.tell is not { IsShowing: true } tell)
            return false;
        GoDark();
        tell.FadeOut();
        return true;
    }

    /// <summary>It is too heavy to come back up: as long as it sees the hero, it leaps down to him, or stays where it is.</summary>
    private void StayOnEdge()
    {
        if (HasYetToBound && visiblePlayerCreature.Exists() && Body is { pendingMovementDirection: not Direction.None, IsAboutToWalkOffLedge_TightCheck: true })
            Body.pendingMovementDirection = Direction.None;
    }
}
