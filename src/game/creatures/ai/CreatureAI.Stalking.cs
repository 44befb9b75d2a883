namespace Cindervale;

// Whoever can't get at a hero yet is one of a pack, and no spectator: one after the other, they leap on to where nobody stands, over his head, behind his back, up to a ledge or down from one.
// So a hero has them on both sides, and not in a queue. Where there is no such place, they prowl (CreatureAI.Waiting.cs).
public sealed partial class CreatureAI
{
    private const int CellsOfPack = 4, FloorsOfPack = 3; // around the hero
    private const int MostPlacesOfPack = 8; // at which he looks in one go

    // Units.
    private const float FarthestOfPack = 8.6f; // from the hero
    private const float OutsideDuel = 5.3f, OutsideHeap = 4.6f;
    private const float OverBrink = 2.2f;
    private const float ShortestStalk = 2.6f, FarthestStalk = 13f;
    private const float FastestStalk = 12f; // a second
    private const float Apart = 5f; // from the next friend; farther away is no better

    // A place is worth as many units from friends more.
    private const float WorthOfFreeSide = 4f, WorthOfOtherSide = 1.5f, WorthOfOtherFloor = 1f, WorthOfNearness = 0.4f;

    // Seconds.
    private const float WaitsFirst = 0.25f;
    private const float LeastBetweenStalks = 0.9f, MostBetweenStalks = 1.7f, BetweenStalkers = 0.5f;

    private float stalksAt, waitsSince; // game time
    private bool stalks; // in this leap

    /// <summary>He isn't let, or finds no way. Whoever has struck and rests is to be struck for it.</summary>
    private bool WaitsForHero(Pursuit pursuit) => pursuit switch
    {
        _ when restTimer.IsRunning => false,
        Pursuit.HoldBack => true,
        Pursuit.HoldGround => !IsOnWayToGround || stoodFor > StandsFor,
        Pursuit.ComeCloser or Pursuit.GoAnotherWay => stoodFor > StandsFor,
        _ => false,
    };

    /// <summary>The great have ways of their own, and a ball on a chain reaches a hero past his friends.</summary>
    /// <returns>True if he leaps now.</returns>
    private bool Stalks(Vector2 centre, Pursuit pursuit)
    {
        if (creature.IsElite || Weapon is Flail || IsCommitted || hasGivenWay || !WaitsForHero(pursuit) || HasJustBeenHit || HasToAnswer || IsAboutToThreaten || FightsFromAfar && CanStrikeFromHere
            || visiblePlayerCreature is not { IsAlive: true, IsAffectedByStunDebuff: false, body.CenterPointPosition: var there } hero || Vector2.Distance(centre, there) > FarthestOfPack
            || IsAbovePit(centre, there) && CountFriendsAt(centre) > 0) // they come apart first
        {
            waitsSince = Clock.Time;
            return false;
        }

        if (Clock.Time < MathF.Max(stalksAt, waitsSince + WaitsFirst) || !hero.stalkedTimer.IsDone || !CanLeap || game.dungeonRoom.IsInPassage(centre))
            return false;
        stalks = true; // he leaps faster
        if (FindPlaceOfPack(centre, there) is not { } place)
        {
            (stalks, stalksAt) = (false, Clock.Time + BetweenStalkers);
            return false;
        }

        stalksAt = Clock.Time + Chance.GetRandomFloat(LeastBetweenStalks, MostBetweenStalks);
        hero.stalkedTimer.SetNewDuration(BetweenStalkers);
        LeaveGround();
        EndDetour();
        LeapTo(centre, place);
        return true;
    }

    /// <summary>The best to which one leap takes him. Nobody small crosses a duel.</summary>
    private Vector2? FindPlaceOfPack(Vector2 centre, Vector2 hero)
    {
        if (game.dungeonRoom.astarGrid is not { } grid)
            return null;
        var cell = grid.GetCellAt(hero);
        float nearest = LooksOn ? OutsideDuel : IsOutsideRing(hero) ? OutsideHeap : SecondLine;
        Span<(Vector2 Place, float Worth)> places = stackalloc (Vector2, float)[(2 * CellsOfPack + 1) * (2 * FloorsOfPack + 1)];
        int count = 0;
        for (int x = -CellsOfPack; x <= CellsOfPack; x++)
        {
            for (int y = -FloorsOfPack; y <= FloorsOfPack; y++)
            {
                var at = cell + new Vector2(x, y);
                if (!grid.IsFloor(at) || grid.IsPassage(at) || grid.GetNode(at) is not { } node)
                    continue;
                var place = PlaceOn(grid, node);
                float toHero = Vector2.Distance(place, hero);
                if (toHero < nearest || toHero > FarthestOfPack || Vector2.Distance(place, centre) is < ShortestStalk or > FarthestStalk || LooksOn && IsBeyond(place))
                    continue;
                places[count++] = (place, WorthToPack(place, hero) - toHero * WorthOfNearness + (IsBeyond(place) ? WorthOfOtherSide : 0f)
                    + (MathF.Abs(place.Y - centre.Y) > HeightOfStep ? WorthOfOtherFloor : 0f));
            }
        }

        float below = float.PositiveInfinity;
        for (int i = 0; i < MostPlacesOfPack; i++)
        {
            var best = (Place: default(Vector2), Worth: float.NegativeInfinity);
            foreach (var one in places[..count])
            {
                if (one.Worth > best.Worth && one.Worth < below)
                    best = one;
            }

            if (float.IsNegativeInfinity(best.Worth))
                return null;
            if (IsGoodForPack(best.Place, hero) && CanLeapTo(centre, best.Place, FarthestStalk))
                return best.Place;
            below = best.Worth;
        }

        return null;

        bool IsBeyond(Vector2 place) => (place.X - hero.X) * (centre.X - hero.X) < 0f;
    }

    /// <summary>Players see him there, also on the brink of the pit in which the hero is, and whoever shoots reaches that one.</summary>
    private bool IsGoodForPack(Vector2 place, Vector2 hero) => (device.isOnline || CreatureTracker.IsSeen(place))
        && (IsFree(place, hero) || IsFree(place.PlusY(OverBrink), hero.PlusY(OverBrink)))
        && (Weapon is not RangedWeapon weapon || weapon.Reaches(place, hero) && (ThrowsOverFriends || !HasFriendBetween(place, hero, isShot: true)));

    /// <summary>Far from all others, and best where nobody stands on that side of the hero.</summary>
    private float WorthToPack(Vector2 place, Vector2 hero)
    {
        float apart = Apart;
        bool isFreeSide = true;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend == creature || !friend.Exists() || friend is not { IsAlive: true, body: { profile.IsFlyer: false } body, ai: { } ai })
                continue;
            var its = ai.Landing ?? body.CenterPointPosition;
            apart = MathF.Min(apart, Vector2.Distance(its, place));
            isFreeSide &= Vector2.Distance(its, hero) > FarthestOfPack || (its.X - hero.X) * (place.X - hero.X) < 0f;
        }

        return apart + (isFreeSide ? WorthOfFreeSide : 0f);
    }
}

public sealed partial class Creature
{
    /// <summary>Runs after one of those around this hero has leapt on; the next one waits for it.</summary>
    internal readonly Timer stalkedTimer = new();
}
