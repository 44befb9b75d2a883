/*
 * Walks a creature to a goal by path job, or straight ahead when close. BeginNavigating sets state
 * and goal; DoAStarNavigation then takes in a finished job, measures the distance, and stops,
 * walks, asks for a path or follows the one it has. While waitingForPathingJob is set, the job
 * owns bestPath, and nothing here reads or clears it. Movement is only asked of Body, as a
 * direction or a jump.
 */
namespace Cindervale;

// Minions follow their master, and scenes send somebody to a place; both along a path through the room.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float JumpPause_OnPath = 0.45f;
    private const float LookAheadPause = 0.25f;
    private const float StepAfterTurning = 0.1f;
    private const float PauseWithoutPath = 0.5f;

    // Units.
    private const float Arrived = 0.5f;
    private const float NearMaster_OnPath = 1.4f;
    /// <summary>
    /// Wider than the limit with a path, so that small steps of the master don't set a resting
    /// minion going: at 2.2 units it stays, but one already on a path walks on.
    /// </summary>
    private const float NearMaster = 2.4f;
    private const float StraightAhead = 2f;
    private const float MasterHasMoved = 2.8f;
    private const float NodeReached = 0.48f;
    private const float WidthOfWay = 0.4f;
    private const float TooNarrowToWalk = 0.2f;
    private const float NeedsJump = 1.6f;

    private readonly Timer astarTimer = new();
    private readonly Timer circleCastTimer = new();
    private readonly Timer withoutPathTimer = new();
    private Astar.Job_GetBestPath? pathingJob;
    private bool waitingForPathingJob;
    private int nextNodeIndex;
    private Vector2 targetPosition;
    /// <summary>
    /// Holds the goal of the last request, for a fixed point as well as for a master.
    /// </summary>
    private Vector2 parentCreaturePositionAtStartOfPathRequest;
    private SceneObject? specificPoint_transform;
    private Vector2 specificPoint_worldPosition;

    private bool HasPath => !waitingForPathingJob && pathingJob is { bestPath.Count: > 0 };

    public void AStar_BeginNavigatingToSpecificTransform(SceneObject thing) => BeginNavigating(thing, default);
    public void AStar_BeginNavigatingToSpecificWorldPoint(Vector2 point) => BeginNavigating(null, point);

    /// <summary>
    /// An older path stays until DoAStarNavigation finds the new goal MasterHasMoved or more from
    /// the old one, or the path ends.
    /// </summary>
    private void BeginNavigating(SceneObject? thing, Vector2 point)
    {
        state = CreatureAIState.NavigatingToSpecificPoint;
        (specificPoint_transform, specificPoint_worldPosition) = (thing, point);
        Enabled = true;
    }

    private void DoAStarNavigation()
    {
        // Taken in once per job. An empty result starts the pause that RequestPath waits for, or a
        // goal out of reach would cost a search on each call.
        if (waitingForPathingJob && pathingJob!.IsDone)
        {
            waitingForPathingJob = false;
            nextNodeIndex = 0;
            if (HasPath)
                targetPosition = pathingJob.GetNodeWorldPosition(0);
            else
                withoutPathTimer.SetNewDuration(PauseWithoutPath);
        }

        bool followsMaster = state == CreatureAIState.NavigatingToParentCreature;
        // Whoever exclaims skips the return below even while a job runs, so ForgetPath and
        // RequestPath must check for that themselves.
        if (followsMaster && CanSeeEnemyCreature(Check.FrontAndBehind))
            Exclaim();
        else if (waitingForPathingJob)
            return;
        if (followsMaster && creature.parentCreature is not { body: { } })
            return;
        var centre = Centre;
        // Read anew on each call, so a thing that moves is followed; the point counts only without
        // a thing.
        var goal = followsMaster ? creature.parentCreature!.body!.CenterPointPosition : specificPoint_transform?.Position ?? specificPoint_worldPosition;
        float distance = Vector2.Distance(centre, goal);
        if (distance <= (!followsMaster ? Arrived : HasPath ? NearMaster_OnPath : NearMaster))
        {
            ForgetPath();
            if (!followsMaster)
                state = CreatureAIState.FINISHED_ReachedSpecificPoint;
        }
        else if (distance <= StraightAhead)
        {
            ForgetPath();
            targetPosition = goal;
            MoveTowardsTargetPosition(centre);
        }
        else if (!HasPath || Vector2.Distance(goal, parentCreaturePositionAtStartOfPathRequest) >= MasterHasMoved)
        {
            RequestPath(centre, goal);
        }
        else
        {
            FollowPath(centre);
        }
    }

    private void ForgetPath()
    {
        if (!waitingForPathingJob)
            pathingJob?.bestPath.Clear();
    }

    private void RequestPath(Vector2 centre, Vector2 goal)
    {
        if (waitingForPathingJob || !withoutPathTimer.IsDone || game.dungeonRoom.astarGrid is not { } grid)
            return;
        parentCreaturePositionAtStartOfPathRequest = goal;
        pathingJob ??= new Astar.Job_GetBestPath();
        // The job sets the waiting flag through its out parameter, and HasPath is false from then
        // until the result is taken in.
        pathingJob.StartJob_GetBestPath(grid, grid.GetCellAt(centre), grid.GetCellAt(goal), out waitingForPathingJob);
    }

    private void FollowPath(Vector2 centre)
    {
        int last = pathingJob!.bestPath.Count - 1;
        // Cuts corners: from node 2, with 3 and 4 free and 5 blocked, it heads for 4. It stops at
        // the first blocked node, even if a later one is free, and the timer spares casts.
        if (nextNodeIndex < last && circleCastTimer.IsDone)
        {
            circleCastTimer.SetNewDuration(LookAheadPause);
            int reachable = nextNodeIndex;
            while (reachable < last && !Physics.CircleCast(centre, pathingJob.GetNodeWorldPosition(reachable + 1), WidthOfWay, Layer.Block_Bitmask).Any)
                reachable++;
            if (reachable > nextNodeIndex)
            {
                nextNodeIndex = reachable;
                targetPosition = pathingJob.GetNodeWorldPosition(reachable);
            }
        }

        if (Vector2.Distance(centre, targetPosition) <= NodeReached)
        {
            // With the path gone, the next call measures the distance again, and either ends there
            // or asks for another path.
            if (nextNodeIndex == last)
            {
                ForgetPath();
                return;
            }

            targetPosition = pathingJob.GetNodeWorldPosition(++nextNodeIndex);
        }

        MoveTowardsTargetPosition(centre);
    }

    private void MoveTowardsTargetPosition(Vector2 centre)
    {
        var flipper = Body.flipper;
        float way = targetPosition.X - centre.X;
        // Straight above or below its target it neither turns nor walks, or it would flip to and
        // fro.
        if (MathF.Abs(way) >= TooNarrowToWalk)
        {
            // It turns first, and walks only once the flip is over and StepAfterTurning has
            // passed.
            if (way > 0f && !Body.IsFacingEast)
                flipper.FlipEast(Flipper.Duration);
            else if (way < 0f && !Body.IsFacingWest)
                flipper.FlipWest(Flipper.Duration);
            else if (!flipper.IsFlipping && Clock.Time - flipper.timeFinishedFlipping >= StepAfterTurning && !Body.HasBlockOrTrapInFront)
                Body.pendingMovementDirection = way > 0f ? Direction.East : Direction.West;
        }

        // Height counts from the body's object, not from its centre: a node 1.5 above that needs
        // no jump, one 1.7 above does. A block overhead would stop the leap.
        if (!astarTimer.IsDone || targetPosition.Y - Body.Object.Position.Y <= NeedsJump || game.HasBlockOnPoint(centre.PlusY(2f)))
            return;
        Body.requests.jump = true;
        astarTimer.SetNewDuration(JumpPause_OnPath);
    }
}
