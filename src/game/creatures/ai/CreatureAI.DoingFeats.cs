namespace Cindervale;

// One of the great leaps to where there is room for his feat. With a blade he does it from afar: he goes back as soon as he has rested, and stands still until he has struck.
public sealed partial class CreatureAI
{
    private const float BestForFeat = 6.2f, FarthestFeat = 10f; // units to him

    private float lookedForFeatAt = float.NegativeInfinity; // game time
    private bool seesFeat;

    /// <summary>He comes no closer, and leaps at nobody.</summary>
    private bool StandsForFeat => creature.IsElite && Way == WayOfTheGreat.Feat && Weapon is MeleeWeapon { WindUpOfFeat: not null };

    /// <summary>For whom it is meant. Machines that don't lead him look as far as it reaches.</summary>
    internal Creature? VictimOfFeat => Enabled ? visiblePlayerCreature : FindNearestHero(FarthestFeat, mustBeInFront: true);

    /// <summary>His blade is in the floor, or under way without him.</summary>
    private bool StaysForFeat => WayOfBlow == WayOfTheGreat.Feat && Weapon is MeleeWeapon { IsBusySwinging: true, WindUpOfFeat: not null };

    /// <summary>From where he stands. What he has announced, he does, wherever the hero is by then.</summary>
    private bool CanDoFeat
    {
        get
        {
            if (!StandsForFeat)
                return false;
            if (announcedWay == WayOfTheGreat.Feat && Body.tell is { IsShowing: true })
                return true;
            if (Clock.Time - lookedForFeatAt >= LooksForWayAgain) // it is asked several times in a frame
                (lookedForFeatAt, seesFeat) = (Clock.Time, HasRoomForFeat);
            return seesFeat;
        }
    }

    /// <returns>True if he is there, or on his way.</returns>
    private bool GoesBackForFeat()
    {
        if (!StandsForFeat || state != CreatureAIState.Pursuing || visiblePlayerCreature is not { body: { PlaceAfterHurl: var hero } body })
            return false;
        if (RoarsIntoPit(body))
            return true;
        bool hasRoom = HasRoomForFeat;
        if (hasRoom && Vector2.Distance(Centre, hero) >= SecondLine)
            return true;
        if (FindGroundForFeat(hero) is not { } place)
            return hasRoom; // then from where he stands
        justGotHitTimer.Reset(); // or he would fall back at once
        LeapTo(Centre, place, CreatureBody.BaseJumpForce);
        return true;
    }

    private Vector2? FindGroundToShoot(Vector2 hero) => Way == WayOfTheGreat.Feat && FindGroundForFeat(hero) is { } place ? place : FindFarGround(hero);

    private Vector2? FindGroundForFeat(Vector2 hero)
    {
        var (centre, least, best) = (Centre, float.PositiveInfinity, (Vector2?)null);
        float nearest = Weapon is RangedWeapon ? LandsBesideHero : SecondLine;
        foreach (var (place, _) in FloorsAround(hero, CellsToComeDown, -CellsAbove, CellsAbove))
        {
            float cost = MathF.Abs(Vector2.Distance(place, hero) - BestForFeat);
            if (cost < least && Vector2.Distance(place, hero) >= nearest && Vector2.Distance(place, centre) >= LandsBesideHero && !game.dungeonRoom.IsInPassage(place) && PlayersSee(place)
                && !game.dungeonRoom.Endangers(Box.Around(place, Body.ColliderBounds.Size)) && CanLeapTo(centre, place, FarthestOfShooters) && Weapon!.HasRoomForFeat(place, hero))
            {
                (best, least) = (place, cost);
            }
        }

        return best;
    }
}
