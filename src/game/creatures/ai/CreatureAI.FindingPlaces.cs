namespace Cindervale;

// Where somebody comes down, out of a leap or from above the picture. Each search goes over the floors around him or the hero, and takes the best one that has all he needs.
// What takes long is asked last.
public sealed partial class CreatureAI
{
    // Cells.
    private const int CellsAround = 2, CellsAbove = 3, CellsBelow = 5; // the one on which it stands
    private const int CellsBeside = 3, CellsOver = 1, CellsUnder = 3; // the hero
    private const int CellsToComeDown = 6; // around him

    // Units.
    private const float FarFromHero = 5.5f, BestFromHero = 7.5f; // for a row
    private const float WorthOfLedge = 1.5f, ToEdgeOfPicture = 2.5f; // likewise: each shot drives him back
    private const float ComesDownAt = 6f, LeastToComeDown = 4f, StrikesFromThere = 2.6f, LeastToStrike = 2.4f; // from him; the last two with a blade, in his own duel
    private const float WorthOfOwnFloor = 2f, WorthOfRoom = 3f; // of a place to come down: the first one for each unit of height
    private const float OnFriend = 1.5f; // from middle to middle: of several who come down together, each has a place of his own
    private const float AboveEdge = 1.5f; // he looks over it, and strikes over it as well
    private const float LeapsAcross = 20f; // he is rather seen to leap so far than to vanish

    private static readonly List<(Vector2 Place, Vector2 Cells)> floors = new((2 * CellsToComeDown + 1) * (2 * CellsToComeDown + 1));

    /// <summary>From west to east, each column from below; until the next search.</summary>
    /// <param name="lowest">Cells above the one in the middle.</param>
    /// <param name="highest">Likewise.</param>
    /// <returns>The middle of somebody who stands there, and how many cells away that is.</returns>
    private static List<(Vector2 Place, Vector2 Cells)> FloorsAround(Vector2 middle, int columns, int lowest, int highest)
    {
        floors.Clear();
        if (game.dungeonRoom.astarGrid is not { } grid)
            return floors;
        var cell = grid.GetCellAt(middle);
        for (int x = -columns; x <= columns; x++)
        {
            for (int y = lowest; y <= highest; y++)
            {
                if (grid.GetNode(cell + new Vector2(x, y)) is { isFloor: true } node)
                    floors.Add((PlaceOn(grid, node), new(x, y)));
            }
        }

        return floors;
    }

    private static bool PlayersSee(Vector2 place) => device.isOnline || CreatureTracker.IsSeen(place);

    /// <summary>A bomb flies over what is between them.</summary>
    private bool ReachesFrom(Vector2 place, Vector2 hero) => ThrowsBombs ? Weapon!.Reaches(place, hero) : IsFree(place, hero);

    /// <summary>The nearest to the target.</summary>
    /// <param name="awayFrom">A hero who sees it there, but has to come closer. It never leaps past him.</param>
    /// <param name="isOutlook">Players see it there, and whoever shoots reaches the target.</param>
    private Vector2? FindLanding(Vector2 centre, Vector2 target, float least, int lowest = 0, Vector2? awayFrom = null, bool isOutlook = false)
    {
        Vector2? best = null;
        bool leavesPit = leavesFloor != null; // the brink may be far
        foreach (var (place, cells) in FloorsAround(centre, leavesPit ? CellsOfFight : isOutlook ? CellsAround + 1 : CellsAround, lowest, CellsAbove))
        {
            float left = Vector2.Distance(place, target);
            if (left < least && left > LandsBesideHero && cells != default && (target == centre || IsFree(place, target)) && IsOutOfReach(place)
                && (!isOutlook || IsOutlook(place)) && CanLeapTo(centre, place, leavesPit ? FarthestSpot : WidestLeap))
            {
                (best, least) = (place, left);
            }
        }

        return best;

        bool IsOutOfReach(Vector2 place) => awayFrom is not { } hero
            || (place.X - centre.X) * (centre.X - hero.X) > 0f && Vector2.Distance(place, hero) > SecondLine && IsFree(place, hero);

        bool IsOutlook(Vector2 place) => !WalksTo(place, centre) && !game.dungeonRoom.IsInPassage(place) && PlayersSee(place)
            && (Weapon is not RangedWeapon weapon || Vector2.Distance(place, target) > SecondLine && weapon.Reaches(place, target)
                && (ThrowsOverFriends || !HasFriendBetween(place, target, isShot: false)));
    }

    /// <summary>In one leap: closer to him, and for whoever shoots also within his reach.</summary>
    private Vector2? FindOutlook(Vector2 centre, Vector2 hero) => FindLanding(
        centre, hero, Weapon is RangedWeapon ? MostToHero : Vector2.Distance(centre, hero) - ComesNearerBy, lowest: -CellsBelow, isOutlook: true);

    /// <summary>
    /// The nearest to him from which nobody bars the way. Who shoots takes the nearest to himself from which he reaches him and, unless he is one of the great,
    /// keeps away from him.
    /// </summary>
    private Vector2? FindPlaceBeside(Vector2 hero, Vector2 centre)
    {
        bool shoots = Weapon is RangedWeapon;
        float farthest = creature.IsElite ? FarthestLeapOfGreat : FarthestLeap, least = shoots ? float.PositiveInfinity : Vector2.Distance(centre, hero) - ComesNearerBy;
        Vector2? best = null;
        foreach (var (place, _) in FloorsAround(hero, CellsBeside, -CellsUnder, shoots ? CellsAbove : CellsOver))
        {
            float toHero = Vector2.Distance(place, hero), cost = shoots ? Vector2.Distance(place, centre) : toHero;
            if (cost < least && !WalksTo(place, centre) && toHero > (shoots && !creature.IsElite ? SecondLine : LandsBesideHero) && IsFree(place, hero)
                && (ThrowsOverFriends || !HasFriendBetween(place, hero, isShot: false)) && PlayersSee(place)
                && CanLeapTo(centre, place, farthest, farthest) && (!shoots || Weapon!.Reaches(place, hero)))
            {
                (best, least) = (place, cost);
            }
        }

        return best;
    }

    /// <summary>At the other end of the picture, rather on a ledge than on the hero's floor.</summary>
    private Vector2? FindFarGround(Vector2 hero)
    {
        var (centre, least, best) = (Centre, float.PositiveInfinity, (Vector2?)null);
        foreach (var (place, cells) in FloorsAround(hero, CellsToComeDown, -CellsAbove, CellsAbove))
        {
            float away = Vector2.Distance(place, hero), cost = MathF.Abs(away - BestFromHero) - (cells.Y > 0f ? WorthOfLedge : 0f);
            if (away >= FarFromHero && cost < least && !game.dungeonRoom.IsInPassage(place) && Vector2.Distance(place, centre) >= OneGround
                && PlayersSee(place.PlusX(MathF.CopySign(ToEdgeOfPicture, place.X - hero.X))) && ReachesFrom(place, hero) && CanLeapTo(centre, place, FarthestOfShooters))
            {
                (best, least) = (place, cost);
            }
        }

        return best;
    }

    /// <summary>Where the hero sees it, on his own floor if there is room.</summary>
    /// <param name="hero">The middle of his body.</param>
    /// <param name="isWithinLeap">One leap takes it there, and that is worth it.</param>
    /// <param name="further">Units from the hero, if there is no place from where it strikes him.</param>
    /// <returns>Its feet.</returns>
    private Vector2? FindPlaceToComeDown(Vector2 hero, bool isWithinLeap = false, float further = 0f)
    {
        bool isSmall = !creature.IsElite, isAnywhereRight = comesBackAnywhere || isSmall, shoots = Weapon is RangedWeapon;
        var (ideal, nearest) = !changesGround && !isSmall ? (ComesDownAt, LeastToComeDown)
            : ShootsFromAfar || ShootsFromLeap ? (BestFromHero, isAnywhereRight ? LeastToStrike : FarFromHero)
            : shoots ? (isSmall ? ComesDownAt : LeastToComeDown, LeastToStrike)
            : (StrikesFromThere, isAnywhereRight ? LandsBesideHero : LeastToStrike);
        float farthest = isAnywhereRight && Weapon is MeleeWeapon ? StrikesFromLanding + further : FarthestOfShooters, leastLeap = shoots || further > 0f ? TwoCells : 0f;
        var (centre, least, best) = (Centre, float.PositiveInfinity, (Vector2?)null);
        foreach (var (place, _) in FloorsAround(hero, CellsToComeDown, -CellsToComeDown, CellsToComeDown))
        {
            float away = Vector2.Distance(place, hero), cost = MathF.Abs(away - ideal) + WorthOfOwnFloor * MathF.Abs(place.Y - hero.Y);
            if (away < nearest || away > farthest || cost >= least)
                continue; // what follows only adds to it
            cost += game.dungeonRoom.IsInPassage(place) || IsTaken(place, BetweenLandings) ? WorthOfRoom : 0f;
            cost += shoots && away < LeastToComeDown || isSmall && (place.X - hero.X) * comesToSide < 0f ? WorthOfRoom : 0f;
            if (cost < least && (isAnywhereRight || !changesGround || Vector2.Distance(place, threatensFrom) >= TwoCells)
                && (ReachesFrom(place, hero) || isAnywhereRight && !ThrowsBombs && IsFree(place.PlusY(AboveEdge), hero.PlusY(HalfABodyOnGround)))
                && !(isSmall && IsTaken(place, OnFriend)) && !WouldFillPit(place) && PlayersSee(place) && !game.dungeonRoom.Endangers(Box.Around(place, Body.ColliderBounds.Size))
                && (!isWithinLeap || Vector2.Distance(place, centre) >= leastLeap && CanLeapTo(centre, place, LeapsAcross)))
            {
                (best, least) = (place, cost);
            }
        }

        return best?.PlusY(-HalfABodyOnGround);
    }
}
