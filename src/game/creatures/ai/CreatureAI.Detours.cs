namespace Cindervale;

// Whoever knows where a hero is, but neither gets at him nor any closer, takes the way that the room offers: up a step, around a rock, over a gap.
public sealed partial class CreatureAI
{
    private const float Patience = 0.7f; // seconds in which it should have come closer
    private const float LongestDetour = 6f; // seconds in which it does not give up
    private const float ComesCloser = 0.4f; // units: less than that is no way
    private const float BesidePath = 2f; // cells, squared

    private readonly Timer patienceTimer = new();
    private readonly Timer detourTimer = new();
    private float closestToTarget = float.PositiveInfinity;
    private bool isOnDetour;

    private void ForgetMisses()
    {
        missesInARow = 0;
        closerByTimer.Reset();
        EndDetour();
    }

    private void EndDetour()
    {
        closestToTarget = float.PositiveInfinity;
        isOnDetour = false;
    }

    private bool LooksForAnotherWay(Vector2 centre, Vector2 target, bool isCloseEnough)
    {
        bool sees = visiblePlayerCreature.Exists();
        if (sees && isCloseEnough && (!isOnDetour || Weapon is not { IsRangedWeapon: true } || Body.HasAFootOnRock)) // nobody aims while he jumps up a step
        {
            EndDetour();
            return false;
        }

        if (isOnDetour)
            return true;
        float distance = Vector2.Distance(centre, target);
        if (distance < closestToTarget - ComesCloser)
        {
            closestToTarget = distance;
            patienceTimer.SetNewDuration(Patience);
        }

        if (patienceTimer.IsDone && sees && TriesFromCloserBy)
        {
            closerByTimer.Reset(); // it goes on from where it has got to
            return false;
        }

        isOnDetour = patienceTimer.IsDone || !sees && distance > StraightAhead;
        if (isOnDetour)
            detourTimer.SetNewDuration(LongestDetour);
        return isOnDetour;
    }

    /// <summary>Along a path, as minions follow their master; as long as he fights, it hears where he is. At the end of it, he may be gone.</summary>
    private void GoThere(Vector2 centre, Vector2 target)
    {
        ThreatenFromFarAway();
        if (!visiblePlayerCreature.Exists() && game.fightWatch.IsHeard && (opponent ?? heard) is { IsAlive: true, body: { } hero } && hero.IsWithinScreenMargin(0f, checkCentre: true))
            target = lastKnownPositionOfTarget = hero.CenterPointPosition;
        if (GetsNowhere())
            RequestPath(centre, target);
        WalkTo(centre, target);
        if (!visiblePlayerCreature.Exists() && Vector2.Distance(centre, target) <= StraightAhead)
            BeginPatrollingIfNeeded();
    }

    private void WalkTo(Vector2 centre, Vector2 target)
    {
        if (waitingForPathingJob && pathingJob.IsDone)
            TakePath();
        if (Vector2.Distance(centre, target) <= StraightAhead)
        {
            ForgetPath();
            targetPosition = target;
            MoveTowardsTargetPosition(centre);
        }
        else if (!HasPath || Vector2.Distance(target, parentCreaturePositionAtStartOfPathRequest) >= MasterHasMoved || HasFallenOffPath(centre))
        {
            if (Body.HasAFootOnRock) // else it would begin at an edge that it has already left
                RequestPath(centre, target);
        }
        else if (!LeapsAlongPath(centre))
        {
            FollowPath(centre);
        }
    }

    /// <summary>Beside a ledge that it has missed, it would leap for ever.</summary>
    private bool HasFallenOffPath(Vector2 centre)
    {
        if (!Body.IsGrounded || game.dungeonRoom.astarGrid is not { } grid)
            return false;
        var own = grid.GetCellAt(centre);
        foreach (var node in pathingJob.bestPath)
        {
            if (Vector2.DistanceSquared(node.vector, own) <= BesidePath)
                return false;
        }

        return true;
    }

    /// <summary>Once for each second in which it has stood there.</summary>
    private bool GetsNowhere()
    {
        if (stoodFor <= GetsNowhereFor)
            return false;
        stoodFor = 0f;
        return true;
    }

    /// <summary>Nobody comes down where friends leave him no room: whoever took a way through there would wait before them.</summary>
    private void FindFullFloors(Astar.Grid grid, List<Astar.Node> taken)
    {
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend == creature || !friend.Exists() || friend is not { IsAlive: true, body: { profile.IsFlyer: false, CenterPointPosition: var place } }
                || grid.GetNode(CellUnder(grid, place)) is not { isFloor: true } node || taken.Contains(node) || IsOnOwnFloor(place) || !IsFull(place))
            {
                continue;
            }

            for (int x = 1 - node.floorToWest; x < node.floorToEast; x++)
                taken.Add(grid.GetNode(node.vector.PlusX(x))!);
        }
    }
}
