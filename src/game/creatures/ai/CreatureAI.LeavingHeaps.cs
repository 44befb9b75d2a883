namespace Cindervale;

// Several who have got into one pit, or to the end of one corridor, while a hero bars the way out would stand there inside each other. So each but the nearest to him takes the
// next free place in the room, in sight or not, and nobody else may have it; where the only way leads past the hero, he leaps past him, also if others stand before that one.
public sealed partial class CreatureAI
{
    private const int CellsOfHeap = 2; // of floor: on more, they stand beside each other

    private bool leavesPastHeroes;

    /// <summary>On this way, or in this leap: heroes don't hold him up.</summary>
    internal bool SlipsPastHeroes => leavesPastHeroes && (Flies || IsOnWayToGround);

    private static bool IsAbovePit(Vector2 centre, Vector2 hero) => hero.Y - centre.Y > HeightOfStep;

    /// <summary>Others stand in his place, at the bottom of a pit: wherever he stands alone is better, however many there are on that floor.</summary>
    private bool IsInHeap => hasGivenWay && game.dungeonRoom.astarGrid is { } grid && CellUnder(grid, Centre) is var cell
        && CountFloor(grid, cell, -1) + 1 + CountFloor(grid, cell, 1) <= CellsOfHeap && CountFriendsAt(Centre) > 0;

    /// <summary>He comes down beyond whomever he leaps past.</summary>
    private bool IsPlaceOfHeroAbove(Vector2 place)
    {
        if (!SlipsPastHeroes)
            return false;
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (hero.Exists() && hero.body is { } body && body.Exists() && Vector2.Distance(body.CenterPointPosition, place) < LandsBesideHero)
                return true;
        }

        return false;
    }

    /// <summary>Where there are steps for one only, and somebody on each, nobody would ever get out of the heap: they come apart step by step.</summary>
    private bool HasMoreRoom(Vector2 place, Vector2 centre) => CountFriendsAt(place) < CountFriendsAt(centre);

    private int CountFriendsAt(Vector2 place)
    {
        int friends = 0;
        foreach (var friend in db.faction_dark.InFightNear(Box.Around(place, new(2f * BetweenLandings))))
        {
            if (friend != creature && friend.Exists() && friend is { IsAlive: true, body: { KeepsDistance: true } body, ai: { } ai }
                && Vector2.Distance(ai.Landing ?? body.CenterPointPosition, place) < BetweenLandings)
            {
                friends++;
            }
        }

        return friends;
    }

    /// <summary>The nearest place on which he stands alone.</summary>
    private Vector2? FindRoom(Vector2 centre, Vector2 hero)
    {
        if (game.dungeonRoom.astarGrid is not { } grid || grid.GetNode(grid.GetCellAt(centre)) is not { } own)
            return null;
        leavesPastHeroes = false;
        bool isInHeap = IsInHeap;
        if (FindIt(barred: grid.GetNode(grid.GetCellAt(hero))) is { } place)
            return place;
        leavesPastHeroes = IsAbovePit(centre, hero);
        return leavesPastHeroes ? FindIt(barred: null) : null;

        Vector2? FindIt(Astar.Node? barred)
        {
            Vector2? found = null;
            LookAround(grid, own, barred);
            foreach (var node in known)
            {
                if (!node.isFloor || PlaceOn(grid, node) is var place && (place == outOfReach || Vector2.Distance(place, hero) < SecondLine))
                    continue;
                if (IsTaken(place, BetweenGrounds) || !isInHeap && IsFull(place) || game.dungeonRoom.Endangers(Box.Around(place, Body.ColliderBounds.Size)))
                    continue;
                found = place;
                break;
            }

            known.Clear();
            return found;
        }
    }
}
