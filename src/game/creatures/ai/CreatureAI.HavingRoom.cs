namespace Cindervale;

// Three figures can be told from each other, and a heap can't. So little ground has room for as many as stand beside each other with half a figure between them, heroes among them. Whoever is one
// too many, wherever he has come from, leaps out before he does anything else: onto the brink, or over the others. And no fight stays in a pit: whoever has struck there rests on its brink.
public sealed partial class CreatureAI
{
    internal const int LongestPit = 8; // cells: on more, there is always room to step aside
    private const int CellsForFigure = 3; // with the air beside it
    private const float CellsOfLeap = 1f; // a hero's, straight up

    // Seconds.
    private const float EliteWaitsAtPit = 0.2f, EliteComesAnyway = 0.8f;
    private const float LooksForWayOutAgain = 1f;
    private const float IsToBeStruckFor = 0.5f, LeastRestOnBrink = 0.5f; // after a blow in a pit

    private static readonly Box everywhere = new(new(float.NegativeInfinity), new(float.PositiveInfinity));

    private float foundNoRoomAt = float.NegativeInfinity; // game time
    private float restsInPitSince = float.PositiveInfinity; // game time
    private int? leavesFloor; // while it looks for another one: how many too many it would be there, as in a crowded room it goes to where fewer stand

    /// <summary>He threatens nobody from where he only hides others, but for whoever strikes him again and again. Where there is no other ground, he does.</summary>
    private bool IsAboutToMakeRoom { get; set; }

    /// <returns>True if he leaps now.</returns>
    private bool LeavesFullFloor()
    {
        IsAboutToMakeRoom = false;
        if (creature.IsElite || state != CreatureAIState.Pursuing || IsCommitted || (visiblePlayerCreature ?? opponent) is not { IsAlive: true, body: { CenterPointPosition: var hero } } || !Body.HasAFootOnRock
            || Vector2.Distance(Centre, hero) > EndOfFight)
        {
            restsInPitSince = float.PositiveInfinity;
            return false;
        }

        var centre = Centre;
        restsInPitSince = RestsInPit(centre, hero) ? MathF.Min(restsInPitSince, Clock.Time) : float.PositiveInfinity;
        if (Clock.Time - foundNoRoomAt < LooksForWayOutAgain)
            return false;
        int tooMany = CountTooMany(centre, hero);
        if (tooMany == 0 && Clock.Time - restsInPitSince < IsToBeStruckFor)
            return false;
        IsAboutToMakeRoom = !HasToAnswer;
        if (IsOutOfStep || !CanLeap)
            return false;
        leavesFloor = Math.Max(0, tooMany - 1);
        changesSpot = true; // he leaps faster
        var found = FindSpot(centre, hero, mayHide: !visiblePlayerCreature.Exists()) ?? FindLanding(centre, centre, least: FarthestDrop, lowest: -CellsBelow);
        leavesFloor = null;
        if (found is not { } place)
        {
            (changesSpot, IsAboutToMakeRoom, foundNoRoomAt) = (false, false, Clock.Time);
            if (!HasFewerBeyond(centre, hero))
                return false;
            justGotHitTimer.Reset(); // or he would fall back at once
            return LeapOverHero();
        }

        justGotHitTimer.Reset();
        LeaveGround();
        EndDetour();
        LeapTo(centre, place);
        return true;
    }

    /// <summary>All others stand on its own side of the hero, or most of them, as in a corner.</summary>
    private bool HasFewerBeyond(Vector2 centre, Vector2 hero)
    {
        int more = 0;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend != creature && friend.Exists() && friend is { IsAlive: true, body: { profile.IsFlyer: false } body, ai: { } ai } && (ai.Landing ?? body.CenterPointPosition) is var its && IsOnOwnFloor(its))
                more += (its.X - hero.X) * (centre.X - hero.X) > 0f ? 1 : -1;
        }

        return more > 0;
    }

    /// <summary>There is a wall on each side, and room for him and the hero only.</summary>
    private bool RestsInPit(Vector2 centre, Vector2 hero)
    {
        if (restTimer.SecondsRemaining < LeastRestOnBrink || game.dungeonRoom.astarGrid is not { } grid)
            return false;
        var cell = CellUnder(grid, centre);
        int west = CountFloor(grid, cell, -1), east = CountFloor(grid, cell, 1);
        return west + 1 + east < 2 * CellsForFigure && IsOn(CellUnder(grid, hero), cell, west, east) && grid.GetNode(cell.PlusX(-west - 1f)) == null && grid.GetNode(cell.PlusX(east + 1f)) == null;
    }

    /// <summary>Somebody who stands on the brink of a pit, or under a ledge, is on another floor.</summary>
    private bool IsOnOwnFloor(Vector2 place)
    {
        if (game.dungeonRoom.astarGrid is not { } grid)
            return false;
        var cell = CellUnder(grid, Centre);
        var way = CellUnder(grid, place) - cell;
        return way.Y == 0f && MathF.Abs(way.X) <= CountFloor(grid, cell, MathF.Sign(way.X));
    }

    /// <summary>Whoever leaps to the hero's other side is not one more.</summary>
    private bool HasNoRoomFor(Vector2 place) => IsInHeap ? IsOnOwnFloor(place)
        : leavesFloor is { } most ? IsOnOwnFloor(place) || CountTooMany(place, hero: null) > most : IsFull(place) && !IsOnOwnFloor(place);

    private bool IsOneTooMany(Vector2 centre, Vector2 hero) => bodyIs.Grounded && (IsFull(centre, hero) || IsInRing(centre, hero) && IsOutsideRing(hero));

    /// <summary>On so little floor that nobody could tell them apart, as many stand already, heroes among them, or will come down or go there.</summary>
    /// <param name="place">The middle of somebody who stands there.</param>
    /// <param name="hero">Then only those foes count who would stay: whoever is about to strike, and who is closer to him.</param>
    internal bool IsFull(Vector2 place, Vector2? hero = null) => CountTooMany(place, hero) > 0;

    /// <summary>If it stands there as well.</summary>
    private int CountTooMany(Vector2 place, Vector2? hero)
    {
        if (game.dungeonRoom.astarGrid is not { } grid)
            return 0;
        var cell = CellUnder(grid, place);
        int west = CountFloor(grid, cell, -1), east = CountFloor(grid, cell, 1), cells = west + 1 + east, others = 0;
        if (cells > LongestPit)
            return 0;
        // Who stands there, falls there, or goes there; in a tilted room they may be anywhere.
        var area = grid.TiltedAngle != 0f ? everywhere
            : new Box(place - new Vector2(west + 2, 2f) * DungeonRoom.Scale, new(place.X + (east + 2) * DungeonRoom.Scale, float.PositiveInfinity));
        foreach (var friend in hero == null ? db.faction_dark.InFightNearOrClaiming(area) : db.faction_dark.InFightNear(area))
        {
            if (friend == creature || !friend.Exists() || friend is not { IsAlive: true, body: { profile.IsFlyer: false } body, ai: { } ai })
                continue;
            var its = ai.Landing ?? body.CenterPointPosition;
            if ((IsThere(its, ai.Landing == null ? body : null) || hero == null && ai.ground is { } claim && IsThere(claim, whoMayFall: null))
                && (hero is not { } target || ai.IsCommitted || Vector2.DistanceSquared(its, target) < Vector2.DistanceSquared(place, target)))
            {
                others += PlacesFor(friend.creatureStruct);
            }
        }

        if (others == 0)
            return 0; // one always has room at a hero's side
        if (MakesRoomForItself)
            return CountTooMany(cells, others, own: 1);
        foreach (var player in db.faction_light.CreaturesInFight)
        {
            if (player.Exists() && player is { BelongsToAPlayer: true, IsAlive: true, body.CenterPointPosition: var its } && IsOn(CellUnder(grid, its), cell, west, east))
                others++;
        }

        return CountTooMany(cells, others, PlacesFor(creature.creatureStruct));

        bool IsThere(Vector2 its, CreatureBody? whoMayFall)
        {
            var other = CellUnder(grid, its);
            if (other.Y < cell.Y || other.X < cell.X - west || other.X > cell.X + east)
                return false;
            // Whether somebody falls is by far the dearest question, and most stand elsewhere.
            return other.Y == cell.Y || whoMayFall != null && FloorBelow(grid, other, cell.Y).Y == cell.Y && !whoMayFall.HasAFootOnRock;
        }
    }

    /// <summary>Whoever has only one foot on the edge of a ledge stands on it, though the middle of his body is over the pit beside it.</summary>
    private static Vector2 CellUnder(Astar.Grid grid, Vector2 place)
    {
        const float ToFoot = 0.4f; // units
        var cell = grid.GetCellAt(place);
        if (grid.IsFloor(cell))
            return cell;
        Vector2 west = grid.GetCellAt(place.PlusX(-ToFoot)), east = grid.GetCellAt(place.PlusX(ToFoot));
        return grid.IsFloor(west) ? west : grid.IsFloor(east) ? east : cell;
    }

    private static int CountFloor(Astar.Grid grid, Vector2 cell, int side) =>
        grid.GetNode(cell.PlusX(side)) is { } next ? Math.Min(LongestPit, side < 0 ? next.floorToWest : next.floorToEast) : 0;

    /// <summary>Also while a hero leaps there.</summary>
    private static bool IsOn(Vector2 hero, Vector2 cell, int west, int east) => hero - cell is var way && way.Y >= 0f && way.Y <= CellsOfLeap && way.X >= -west && way.X <= east;

    /// <summary>An elite who has waited long enough comes down among small ones, who step aside for him.</summary>
    private bool MakesRoomForItself => FightsDuel || creature.IsElite && WaitsTooLongFor > EliteWaitsAtPit;

    /// <summary>The heads of the great are as wide as two others.</summary>
    internal static int PlacesFor(CreatureStruct foe) => foe.isElite ? 2 : 1;

    /// <param name="cells">Of floor.</param>
    /// <param name="others">Places for those who are there.</param>
    /// <param name="own">Places for one who comes.</param>
    internal static int CountTooMany(int cells, int others, int own) => cells <= LongestPit && others > 0 ? Math.Max(0, others + own - 1 - cells / CellsForFigure) : 0;
}
