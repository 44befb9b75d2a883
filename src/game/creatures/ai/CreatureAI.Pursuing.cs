/*
 * Steers a creature towards the goal where it last knew its target, one decision per frame, and
 * gives up when that fails. BeginPursuing sets the state, a short pause and the search limit.
 * Pursue then looks, turns, asks FindWay for a goal, and ends in an attack, a step off a head, or
 * ComeCloser and JumpIfNeeded. The setter of LastKnownPositionOfTarget also records the creature's
 * own Centre, so heights are compared with where it stood when the goal was set. Pursue must fill
 * bodyIs, centre, target and isFacingTarget before its helpers read them, and GiveUpIfStuck needs
 * the position that Pursue stored.
 */
namespace Cindervale;

// How it gets at somebody: over ledges and gaps, up shafts, down from a victim's head.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float PauseBeforePursuing = 0.4f;
    private const float PauseBeforePursuing_WithTell = 0.01f; // the tell gives warning enough
    private const float JumpPause = 0.325f;
    private const float MovingOffHeadDuration = 0.8f;
    private const float ShortDistanceFlipPause = 0.825f;
    private const float PATROL_AGAIN_MIN_DELAY = 1.5f;
    private const float PATROL_AGAIN_MAX_DELAY = 1.9f;
    private const float LongestSearch = 15f; // longer than any way that leads somewhere

    // Units.
    private const float TooCloseToTurn = 0.5f;
    private const float JumpHeight = 3f;
    /// <summary>
    /// Parts high goals from low ones in JumpLeadsCloser, and is also a sideways offset in
    /// FindWayBesideShaft and a limit of height in CanRoll: a change reaches all three.
    /// </summary>
    private const float BlockHeight = 1.5f;

    private readonly Timer pursuingTimer = new();
    private readonly Timer jumpTimer = new();
    private readonly Timer movingOffOfEnemyHeadTimer = new();
    private readonly Timer shortXDistanceFlipTimer = new();
    private readonly Timer justGotHitTimer = new();

    /// <summary>Every return to the patrol takes a while, so that nobody forgets a hero who only jumped out of sight.</summary>
    private readonly Timer startPatrollingAgainTimer = new();

    private readonly Timer fallbackAbortPursuingTimer = new();
    private readonly Timer searchTimer = new();
    private Vector2 positionAtStartOfFrame;

    // What the decision of this frame is about: where it is, and where the target was before it looked for a way.
    private CreatureBodyIs bodyIs;
    private Vector2 centre, target;
    private bool isFacingTarget;

    private bool HasJustBeenHit => justGotHitTimer.IsRunning;
    private bool CanWalk => isFacingTarget && !HasJustBeenHit;
    private bool SeesTarget => visiblePlayerCreature.Exists();
    private float Ahead => Body.IsFacingWest ? -1f : 1f;

    private void BeginPursuing()
    {
        ResetBurstsDoneToZero();
        state = CreatureAIState.Pursuing;
        pursuingTimer.SetNewDuration(Body.tell.Exists() ? PauseBeforePursuing_WithTell : PauseBeforePursuing);
        searchTimer.SetNewDuration(LongestSearch);
    }

    private void Pursue()
    {
        // Stored before any early return, since GiveUpIfStuck measures against it whether the
        // creature has moved.
        positionAtStartOfFrame = Body.Object.Position;
        bodyIs = new CreatureBodyIs(Body);
        // This comes before the look: seeing the hero would overwrite the goal beside him with his
        // own position, and the step aside would be lost.
        if (IsMovingOffHead())
            return;
        // The result is not needed: on success the goal is renewed, otherwise the old one stays
        // and the creature goes on searching for it.
        CanSeeEnemyCreature(Check.FrontAndBehind);
        (centre, target) = (Centre, lastKnownPositionOfTarget);
        if (MathF.Abs(target.X - centre.X) >= TooCloseToTurn && !bodyIs.StandingOnEnemy)
            FlipTowardsTargetIfNotFlipping();
        // During the pause and the first half of its rest it gets no further than turning.
        if (!pursuingTimer.IsDone || restTimer.PercentageDone < 0.5f)
            return;

        isFacingTarget = Body.IsFacingX(target.X);
        if (!FindWay(out bool needsJump))
        {
            BeginPatrollingIfNeeded();
            return;
        }

        // Without a weapon, or in the middle of a swing, it doesn't count as standing on a head,
        // and the ordinary test of range decides.
        bool isOnHead = Weapon is { IsBusySwinging: false } && bodyIs.StandingOnEnemy;
        if (isOnHead ? Weapon!.StandingOnEnemyIsConsideredInRangeForAttacking : IsCloseEnoughToAttack)
        {
            AttackInRange();
        }
        else if (isOnHead)
        {
            BeginMovingOffHead();
        }
        else
        {
            ComeCloser();
            JumpIfNeeded(needsJump);
        }
    }

    #region On somebody's head

    /// <summary>It has come down on a hero, and steps aside before it strikes.</summary>
    private bool IsMovingOffHead()
    {
        if (!movingOffOfEnemyHeadTimer.HasDuration)
            return false;
        // Ground below or something solid ahead ends the step early, and the same frame goes on as
        // an ordinary pursuit.
        if (movingOffOfEnemyHeadTimer.IsDone || bodyIs.Grounded || bodyIs.FacingSomethingSolid)
        {
            movingOffOfEnemyHeadTimer.Reset();
            return false;
        }

        Body.FlipTowardsPositionX(lastKnownPositionOfTarget.X);
        if (!HasJustBeenHit && Body.IsFacingX(lastKnownPositionOfTarget.X))
            SetPendingMovementDirectionToDirectionWeAreFacing();
        return true;
    }

    private void BeginMovingOffHead()
    {
        float west = Body.DistanceToBlock(-2f), east = Body.DistanceToBlock(2f);
        // Away from the nearer block: with 0.5 to the west and 1.5 to the east, side is 1. Equal
        // distances, or a negative one on either side, leave it the way it faces.
        float side = west >= 0f && west < east ? 1f : west > east && east >= 0f ? -1f : Ahead;
        var beside = lastKnownPositionOfTarget.PlusX(side);
        if (!IsFree(beside))
        {
            CreatureBody.GetFreeBellyPositionInFrontOrBack(lastKnownPositionOfTarget, out bool isFree, out beside);
            if (!isFree)
            {
                BeginPatrollingIfNeeded();
                return;
            }
        }

        LastKnownPositionOfTarget = beside;
        movingOffOfEnemyHeadTimer.SetNewDuration(MovingOffHeadDuration);
    }

    #endregion
    #region Ways

    /// <summary>Whoever does not face his target may have to go somewhere else first. False if there is no way.</summary>
    private bool FindWay(out bool needsJump)
    {
        needsJump = false;
        if (isFacingTarget)
            return true;
        if (target.Y <= centre.Y)
        {
            // It has climbed past a goal that is out of sight: set at height 5 from 3, say, and
            // the creature is now at 6.
            if (!SeesTarget && target.Y > ourPositionWhenLastSpottedTarget.Y)
                FindWayBesideShaft();
            return true;
        }

        if (SeesTarget)
        {
            // Right below its target it would turn in every frame.
            if (!shortXDistanceFlipTimer.IsDone)
                return true;
            FlipTowardsTargetIfNotFlipping();
            shortXDistanceFlipTimer.SetNewDuration(ShortDistanceFlipPause);
            return true;
        }

        if (target.Y > ourPositionWhenLastSpottedTarget.Y)
        {
            if (!Body.HasRoomToJump)
                return true;
            // Within half a unit of the goal, a nearby ledge becomes the next one. Otherwise it
            // jumps, but no longer once the wait for the patrol has begun, which can only end in a
            // patrol from the ground.
            Body.GetNearbyLedgeGroundPoint(out bool isLedgeNear, out var ledge);
            if (isLedgeNear && Vector2.Distance(centre, target) <= TooCloseToTurn)
                LastKnownPositionOfTarget = ledge;
            else
                needsJump = !startPatrollingAgainTimer.HasDuration;
            return true;
        }

        // The goal is above the creature now, but wasn't when it was set, so it has dropped since:
        // a goal at 5, set from 6, with the creature at 3, leads to FindWayDown. FindWayUp is left
        // with a goal set from exactly its own height.
        if ((target.Y < ourPositionWhenLastSpottedTarget.Y ? FindWayDown() : FindWayUp()) is not { } way)
            return false;
        // The setter records the present Centre too, so the next frame compares heights from here.
        LastKnownPositionOfTarget = way;
        return true;
    }

    /// <summary>
    /// Tries one unit ahead and one down first. If that is blocked, only a creature before
    /// something solid asks the game for another place; for others the answer is null.
    /// </summary>
    private Vector2? FindWayDown()
    {
        Vector2 front = centre.PlusX(Ahead), frontBelow = front.PlusY(-1f);
        if (IsFree(front, frontBelow))
            return frontBelow;
        if (!Body.IsFacingSomethingSolid)
            return null;
        var direction = Body.IsFacingWest ? Direction.West : Direction.East;
        return game.GetOppositeLedgeToWalkTo(centre, direction) ?? game.GetCeilingEntryPointToWalkTo(centre, direction);
    }

    private Vector2? FindWayUp()
    {
        var front = centre.PlusX(Ahead);
        return bodyIs.Grounded && IsFree(front) ? game.GetUpwardsLVacantLocation(front) : null;
    }

    /// <summary>It has climbed higher than the target was: it looks for the floor beside it, or for the way out of the shaft.</summary>
    private void FindWayBesideShaft()
    {
        Body.GetNearbyLedgeGroundPoint(out bool isLedgeNear, out var ledge);
        if (isLedgeNear)
        {
            LastKnownPositionOfTarget = ledge;
            return;
        }

        float top = Camera.Main.Exists() ? Camera.Main.View.Max.Y : centre.Y;
        var ceiling = game.GetBlockIntersectionFromLine(centre, centre with { Y = top });
        // Zero counts as no ceiling found, and the goal stays as it was.
        if (ceiling == Vector2.Zero)
            return;
        foreach (float side in (ReadOnlySpan<float>)[BlockHeight, -BlockHeight])
        {
            // For a ceiling at (10, 8) it tries (11.5, 7), which needs a block at (11.5, 5.5) for
            // a floor, then (8.5, 7). The first that fits wins.
            var beside = ceiling + new Vector2(side, -1f);
            if (!game.HasBlockOnPoint(beside.PlusY(-BlockHeight)))
                continue;
            LastKnownPositionOfTarget = beside;
            return;
        }
    }

    private void ComeCloser()
    {
        // Stands before the test of CanWalk, so that a creature which was just hit or looks away
        // can still start its tell.
        if (SeesTarget && IsCloseEnoughToStartTellFromFarAway)
            StartTell(sendNetworkMessage: true);
        if (!CanWalk)
            return;
        if (Body.IsAlmostOnLedge)
        {
            SetPendingMovementDirectionToDirectionWeAreFacing();
        }
        else if (SeesTarget || Body.CanSeePosition(lastKnownPositionOfTarget, Check.Front))
        {
            if (!bodyIs.FacingSomethingSolid && !cheats.enemiesStandStill.isEnabled)
                SetPendingMovementDirectionToDirectionWeAreFacing();
        }
        else if (target.Y <= centre.Y)
        {
            // Out of sight and no higher than itself: it walks on blindly until something solid is
            // before it.
            if (!bodyIs.FacingSomethingSolid)
                SetPendingMovementDirectionToDirectionWeAreFacing();
        }
        else if (target.Y > ourPositionWhenLastSpottedTarget.Y && game.PointHasBlocksAboveAndBelow(lastKnownPositionOfTarget)
            && lastKnownPositionOfTarget.PlusX(Ahead) is var beyond && IsFree(beyond))
        {
            // No step in this frame: in a passage the goal moves one unit on, and later frames
            // walk there once that place can be seen, or push it further.
            LastKnownPositionOfTarget = beyond;
        }
    }

    private void JumpIfNeeded(bool needsJump)
    {
        if (!jumpTimer.IsDone)
            return;
        if (needsJump)
        {
            // needsJump is set only while it looks away from the goal. From the ground it jumps as
            // it stands, and turns when a later call finds it in the air.
            if (!bodyIs.Grounded)
                FlipTowardsTargetIfNotFlipping();
            Jump();
        }
        else if (target.Y > centre.Y && Weapon is { AI.jumpTowardsEnemyIfNeeded: true } && Body.HasRoomToJump && JumpLeadsCloser())
        {
            Jump();
        }
    }

    private bool JumpLeadsCloser()
    {
        float height = target.Y - centre.Y;
        if (height >= BlockHeight && target.Y > ourPositionWhenLastSpottedTarget.Y)
        {
            // One of three lines must be free: slanting from 3 units up to the goal, straight up
            // to its height, or from 3 units up across and then on to it.
            Vector2 top = centre.PlusY(JumpHeight), aboveTarget = top with { X = target.X };
            return IsFree(top, lastKnownPositionOfTarget) || IsFree(centre, centre with { Y = target.Y })
                || IsFree(top, aboveTarget) && IsFree(aboveTarget, lastKnownPositionOfTarget);
        }

        var overBlock = centre.PlusY(BlockHeight);
        // A low goal is worth a jump only against a block, with none in the way 1.5 units up as
        // far as the goal's X. A goal 4 units up that wasn't above the creature's old place also
        // ends here, and fails by its height.
        return height <= BlockHeight && bodyIs.FacingSomethingSolid && game.TotalBlocksInPath(overBlock, overBlock with { X = target.X }) == 0;
    }

    public void Jump()
    {
        if (cheats.enemiesStandStill.isEnabled)
            return;
        Body.Jump();
        jumpTimer.SetNewDuration(JumpPause);
    }

    /// <summary>
    /// Traps count like blocks here, so a way that leads through one isn't free.
    /// </summary>
    private static bool IsFree(Vector2 point) => game.TotalBlocksOrTrapsOnPoint(point) == 0;
    private static bool IsFree(Vector2 from, Vector2 to) => game.TotalBlocksAndTrapsInPath(from, to) == 0;

    #endregion
    #region Giving up

    private void BeginPatrollingIfNeeded()
    {
        if (CanBeginPatrollingOrFollowing())
            BeginPatrollingOrFollowing();
    }

    /// <summary>
    /// Asking has an effect: the first call on the ground starts a wait of 1.5 to 1.9 seconds and
    /// says no, and later ones say yes when it is over. In the air, or while the weapon has to
    /// finish, the wait doesn't even start.
    /// </summary>
    private bool CanBeginPatrollingOrFollowing()
    {
        if (WaitingForWeaponToFinish || !Body.IsGrounded)
            return false;
        if (startPatrollingAgainTimer.HasDuration)
            return startPatrollingAgainTimer.IsDone;
        startPatrollingAgainTimer.SetNewDuration(Chance.GetRandomFloat(PATROL_AGAIN_MIN_DELAY, PATROL_AGAIN_MAX_DELAY));
        return false;
    }

    /// <summary>Whoever has lost his target and stands still goes back to the patrol. Some would hop below a ledge or pace on it for ever.</summary>
    private void GiveUpIfStuck()
    {
        if (state != CreatureAIState.Pursuing || !creature.body.Exists() || !creature.IsControlledByDevice)
            return;
        bool seesTarget = visiblePlayerCreature is { IsAlive: true };
        // Only sight renews the search; movement doesn't, so whoever hops or paces unseen is
        // stopped after 15 seconds.
        if (seesTarget)
            searchTimer.SetNewDuration(LongestSearch);
        // The limit is squared: less than 0.00001 units counts as standing still. Sight or
        // movement clears the shorter wait, and the first still frame after that starts it anew.
        if (seesTarget || Vector2.DistanceSquared(Body.Object.Position, positionAtStartOfFrame) >= 1e-10f)
            fallbackAbortPursuingTimer.Reset();
        else if (!fallbackAbortPursuingTimer.HasDuration)
            fallbackAbortPursuingTimer.SetNewDuration(Chance.GetRandomFloat(PATROL_AGAIN_MIN_DELAY, PATROL_AGAIN_MAX_DELAY));
        // Goes to the patrol without asking CanBeginPatrollingOrFollowing, so also from the air,
        // where that would say no.
        if (searchTimer.IsDone || fallbackAbortPursuingTimer is { HasDuration: true, IsDone: true })
            BeginPatrollingOrFollowing();
    }

    #endregion
}
