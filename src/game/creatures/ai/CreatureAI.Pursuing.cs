namespace Cindervale;

// How it gets at somebody: over ledges and gaps, up shafts, down from a victim's head.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float PauseBeforePursuing = 0.4f;
    private const float PauseBeforePursuing_WithTell = 0.01f; // the tell gives warning enough
    private const float JumpPause = 0.325f;
    private const float BetweenFriendsJumps = 0.17f;
    private const float MovingOffHeadDuration = 0.8f;
    private const float ComesOutWithin = 0.7f;
    private const float ShortDistanceFlipPause = 0.825f;
    private const float PATROL_AGAIN_MIN_DELAY = 1.5f;
    private const float PATROL_AGAIN_MAX_DELAY = 1.9f;

    // Units.
    private const float TooCloseToTurn = 0.5f;
    private const float RightAbove = 0.25f;
    private const float JumpHeight = 3f;
    private const float BlockHeight = 1.5f;
    private const float WidthOfCreature = 1.2f;
    private const float SeenTogether = 3f;
    private const float GetsOn = 1f;
    private const float GetsOn_Up = 2.5f; // more than one jump

    private readonly Timer pursuingTimer = new();
    private readonly Timer jumpTimer = new();
    private float jumpedAt = float.NegativeInfinity;
    private readonly Timer movingOffOfEnemyHeadTimer = new();
    private readonly Timer shortXDistanceFlipTimer = new();
    private readonly Timer justGotHitTimer = new();

    /// <summary>Every return to the patrol takes a while, so that nobody forgets a hero who only jumped out of sight.</summary>
    private readonly Timer startPatrollingAgainTimer = new();

    private readonly Timer fallbackAbortPursuingTimer = new();
    private CreatureBodyIs bodyIs; // in this decision
    private Vector2 lastPositionOnTheWay;
    private float sideToComeOut; // -1 west, 1 east
    private float ridden; // seconds that a hero has stood on its head

    public bool CanBeginPatrollingOrFollowing
    {
        get
        {
            if (WaitingForWeaponToFinish || !Body.IsGrounded)
                return false;
            if (startPatrollingAgainTimer.HasDuration)
                return startPatrollingAgainTimer.IsDone;
            startPatrollingAgainTimer.SetNewDuration(Chance.GetRandomFloat(PATROL_AGAIN_MIN_DELAY, PATROL_AGAIN_MAX_DELAY));
            return false;
        }
    }

    public void BeginPatrollingIfNeeded()
    {
        if (CanBeginPatrollingOrFollowing)
            BeginPatrollingOrFollowing();
    }

    private void BeginPursuing()
    {
        ResetBurstsDoneToZero();
        ForgetMisses();
        opponent = visiblePlayerCreature ?? (comesToHelp ? heard : null);
        SetOutToHelp();
        threatenedAt = Clock.Time;
        state = CreatureAIState.Pursuing;
        pursuingTimer.SetNewDuration(Body.tell.Exists() ? PauseBeforePursuing_WithTell : PauseBeforePursuing);
    }

    private bool HasJustBeenHit => justGotHitTimer.IsRunning && !IsSetOnBlow && !Answers;

    /// <summary>What whoever pursues a hero does in this frame.</summary>
    private enum Pursuit : byte
    {
        Rest,
        BeginMovingOffHead,
        ComeOutFromUnderFeet,
        FollowBall,
        GoAnotherWay,
        HoldGround,
        ComeCloser,
        Attack,
        HoldBack,
        LoseInterest,
    }

    private void Pursue()
    {
        bodyIs = new CreatureBodyIs(Body);
        if (KeepsPromise() || IsMovingOffHead())
            return;
        if (CanSeeEnemyCreature(Check.FrontAndBehind))
            startPatrollingAgainTimer.Reset();
        var (centre, target) = (Centre, lastKnownPositionOfTarget);
        if (Attacker is { } attacker)
        {
            TurnToIfNotTurning(attacker.CenterPointPosition.X); // however close he is
            shortXDistanceFlipTimer.SetNewDuration(ShortDistanceFlipPause);
        }
        else if (MathF.Abs(target.X - centre.X) >= TooCloseToTurn && !bodyIs.StandingOnEnemy && !isOnDetour && !IsOnWayToGround)
        {
            TurnToPlace(centre, target.X);
        }

        EndStandOff();
        EvadeShots(centre);
        var pursuit = DecideHowToPursue(centre, target);
        if (LeapsWithBall(centre) || LeapsAtHero(centre, target, pursuit))
            return;
        switch (pursuit)
        {
            case Pursuit.BeginMovingOffHead:
                ThreatenFromFarAway(); // in a shaft it has to strike from there
                BeginMovingOffHead();
                break;
            case Pursuit.ComeOutFromUnderFeet:
                Body.pendingMovementDirection = sideToComeOut < 0f ? Direction.West : Direction.East;
                break;
            case Pursuit.FollowBall:
                FollowBall(centre);
                break;
            case Pursuit.GoAnotherWay:
                GoThere(centre, target);
                break;
            case Pursuit.HoldGround:
                EndDetour();
                GoToGround(centre);
                break;
            case Pursuit.ComeCloser:
                ThreatenFromFarAway();
                ComeCloser(centre, target);
                break;
            case Pursuit.Attack:
                Attack(visiblePlayerCreature!, target);
                break;
            case Pursuit.HoldBack:
                EndDetour();
                break;
            case Pursuit.LoseInterest:
                BeginPatrollingIfNeeded();
                break;
        }
    }

    /// <summary>Right below a hero, or beside him, it would otherwise turn at every step that one of them takes: it thinks before it turns its back on him.</summary>
    private void TurnToPlace(Vector2 centre, float x)
    {
        bool looksAtHero = visiblePlayerCreature?.body is not { } hero || Body.IsFacingX(hero.CenterPointPosition.X);
        if (Body.IsFacingX(x) || MathF.Abs(x - centre.X) < WidthOfCreature && looksAtHero && !shortXDistanceFlipTimer.IsDone)
            return;
        TurnToIfNotTurning(x);
        shortXDistanceFlipTimer.SetNewDuration(ShortDistanceFlipPause);
    }

    /// <summary>Moves nothing; only what it knows of its target and of the ways there may change.</summary>
    private Pursuit DecideHowToPursue(Vector2 centre, Vector2 target)
    {
        if (Attacker == null && HasToComeOutFromUnderFeet(centre))
            return Pursuit.ComeOutFromUnderFeet;
        if (Weapon is Flail { IsBusySwinging: true } && visiblePlayerCreature?.body != null)
            return Pursuit.FollowBall;
        if (!pursuingTimer.IsDone || IsOutOfStep || IsOutOfBreath || restTimer.PercentageDone < 0.5f || StaysForFeat)
            return Pursuit.Rest;
        if (WaitsAroundDazed)
        {
            EndDetour(); // it could get at him
            return Pursuit.Rest;
        }

        if (Attacker == null && HoldsGround(centre))
            return Pursuit.HoldGround;
        bool isCloseEnough = IsCloseEnoughToAttack && !(creature.IsElite && IsDue && HasFriendInLineOfFire); // past that friend
        if (HoldsBack && !isCloseEnough)
            return Pursuit.HoldBack;
        if (!HasJustBeenHit && !bodyIs.StandingOnEnemy && LooksForAnotherWay(centre, target, isCloseEnough))
            return Pursuit.GoAnotherWay;

        if (Weapon is { } weapon && !WaitingForWeaponToFinish && bodyIs.StandingOnEnemy)
        {
            if (!weapon.StandingOnEnemyIsConsideredInRangeForAttacking)
                return Pursuit.BeginMovingOffHead;
        }
        else if (!isCloseEnough)
        {
            return Pursuit.ComeCloser;
        }

        return visiblePlayerCreature.Exists() ? Pursuit.Attack : Pursuit.LoseInterest;
    }

    private void Attack(Creature victim, Vector2 target)
    {
        // In range, but perhaps above a gap in which it would get stuck.
        if (!HasJustBeenHit && !creature.IsFlinching && Body.IsFacingX(target.X)
            && (Body.IsAlmostOnLedge || !bodyIs.FacingSomethingSolid && Body.IsOverChasm))
        {
            SetPendingMovementDirectionToDirectionWeAreFacing();
        }

        // The place to which it would go may be on his other side.
        float x = victim.body!.CenterPointPosition.X;
        bool isRightAbove = MathF.Abs(x - Centre.X) < RightAbove; // else it would only turn to and fro below him
        if (!isRightAbove)
            TurnToIfNotTurning(x);
        shortXDistanceFlipTimer.SetNewDuration(ShortDistanceFlipPause);
        if (creature.IsElite && restTimer.IsRunning && burstsDone == 0 && TriesFromCloserByNow(victim))
            return; // it goes there while it rests: players wait for its blow, and not for its way
        if (RisesForDazed(victim))
            restTimer.SetDurationAndPercentageDone(restTimer.Duration, percentageDone: 1f);
        if (restTimer.PercentageDone >= 1f && (isRightAbove || Body.IsFacingX(x)))
            DoAttack();
    }

    #region On somebody's head

    /// <summary>It has come down on a hero and steps aside before it strikes.</summary>
    private bool IsMovingOffHead()
    {
        if (!movingOffOfEnemyHeadTimer.HasDuration)
            return false;
        if (movingOffOfEnemyHeadTimer.IsDone || bodyIs.Grounded || bodyIs.FacingSomethingSolid)
        {
            movingOffOfEnemyHeadTimer.Reset();
            return false;
        }

        Body.FlipTowardsPositionX(lastKnownPositionOfTarget.X);
        if (Body.IsFacingX(lastKnownPositionOfTarget.X)) // also under blows, or it would never come down
            SetPendingMovementDirectionToDirectionWeAreFacing();
        return true;
    }

    private void BeginMovingOffHead()
    {
        var beside = lastKnownPositionOfTarget with { X = Body.WayOffHeads };
        if (game.TotalBlocksOrTrapsOnPoint(beside) > 0)
        {
            CreatureBody.GetFreeBellyPositionInFrontOrBack(lastKnownPositionOfTarget, out bool isFree, out beside);
            if (!isFree)
            {
                BeginPatrollingIfNeeded();
                return;
            }
        }

        lastKnownPositionOfTarget = beside;
        movingOffOfEnemyHeadTimer.SetNewDuration(MovingOffHeadDuration);
    }

    /// <summary>The other way round: a hero on its own head would be safe there for ever.</summary>
    private bool HasToComeOutFromUnderFeet(Vector2 centre)
    {
        if (visiblePlayerCreature?.body is not { } rider || !IsAboveHead(rider.CenterPointPosition - centre))
        {
            (sideToComeOut, ridden) = (0f, 0f);
            return false;
        }

        if (!rider.RestsOnSomebody) // one of them hops
            return false;
        ridden += Elapsed;
        if (ridden > ComesOutWithin)
            return false; // others hold it there: it strikes
        float side = sideToComeOut != 0f ? sideToComeOut : rider.CenterPointPosition.X > centre.X ? -1f : 1f;
        sideToComeOut = IsWalledIn(side) ? -side : side;
        return !IsWalledIn(sideToComeOut);

        static bool IsAboveHead(Vector2 way) => MathF.Abs(way.X) < WidthOfCreature && way.Y > 1f && way.Y < JumpHeight;

        bool IsWalledIn(float side) => game.TotalBlocksOrTrapsOnPoint(centre.PlusX(side * WidthOfCreature)) > 0; // in a shaft, on both sides
    }

    #endregion
    #region Ways

    private void ComeCloser(Vector2 centre, Vector2 target)
    {
        if (HasJustBeenHit)
            return;
        if (target.Y > centre.Y)
            TurnToPlace(centre, target.X); // also to somebody right above it
        bool isFacingTarget = Body.IsFacingX(target.X);
        if (Body.IsAlmostOnLedge)
        {
            if (isFacingTarget)
                SetPendingMovementDirectionToDirectionWeAreFacing();
        }
        else if (visiblePlayerCreature.Exists() || Body.CanSeePosition(lastKnownPositionOfTarget, Check.Front))
        {
            if (isFacingTarget && !bodyIs.FacingSomethingSolid && !cheats.enemiesStandStill.isEnabled)
                SetPendingMovementDirectionToDirectionWeAreFacing();
        }
        else if (target.Y <= centre.Y)
        {
            if (isFacingTarget && !bodyIs.FacingSomethingSolid)
                SetPendingMovementDirectionToDirectionWeAreFacing();
        }
    }

    /// <summary>A blade that swings is about to reach him.</summary>
    private void ThreatenFromFarAway()
    {
        if (visiblePlayerCreature.Exists() && Body.tell is not { IsShowing: true } && calmTimer.IsDone && restTimer.SecondsRemaining <= TellDuration && Weapon is not ScytheWeapon && IsCloseEnoughToStartTellFromFarAway)
            StartTell(sendNetworkMessage: true);
    }

    /// <summary>Two who leap side by side at the same moment look as if they hung on one string.</summary>
    private bool FriendHasJustJumped
    {
        get
        {
            if (creature.Faction is not { IsDark: true } faction)
                return false;
            foreach (var friend in faction.CreaturesInFight)
            {
                if (friend != creature && friend.Exists() && friend is { ai: { } other, body: not null } && Clock.Time - other.jumpedAt < BetweenFriendsJumps
                    && Vector2.Distance(other.Centre, Centre) < SeenTogether)
                {
                    return true;
                }
            }

            return false;
        }
    }

    private static bool IsFree(Vector2 from, Vector2 to) => !Physics.LineCast(from, to, Layer.BlocksOrTraps).Any;

    public void Jump()
    {
        if (cheats.enemiesStandStill.isEnabled || Body.SlidesOffHead)
            return;
        Body.Jump();
        jumpTimer.SetNewDuration(JumpPause);
        jumpedAt = Clock.Time;
    }

    #endregion

    /// <summary>Whoever has lost his target and does not get on any more goes back to the patrol. Hopping below a ceiling is not getting on.</summary>
    private void GiveUpIfStuck()
    {
        if (state != CreatureAIState.Pursuing || !creature.body.Exists() || !creature.IsControlledByDevice)
            return;
        var way = Body.Object.Position - lastPositionOnTheWay;
        if (visiblePlayerCreature is { IsAlive: true } || ground != null || isOnDetour && !detourTimer.IsDone || restTimer.PercentageDone < 0.5f || MathF.Abs(way.X) >= GetsOn
            || MathF.Abs(way.Y) >= GetsOn_Up)
        {
            lastPositionOnTheWay = Body.Object.Position;
            fallbackAbortPursuingTimer.Reset();
        }
        else if (!fallbackAbortPursuingTimer.HasDuration)
        {
            fallbackAbortPursuingTimer.SetNewDuration(Chance.GetRandomFloat(PATROL_AGAIN_MIN_DELAY, PATROL_AGAIN_MAX_DELAY));
        }
        else if (fallbackAbortPursuingTimer.IsDone)
        {
            BeginPatrollingOrFollowing();
        }
    }
}
