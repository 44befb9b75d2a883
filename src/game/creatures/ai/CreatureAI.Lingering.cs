namespace Cindervale;

// One of the great never lingers: where he gets no farther on foot, he leaps to the last place on the way to the hero that one leap reaches, out of his pit or down from his ledge.
public sealed partial class CreatureAI
{
    private const float LingersAfter = 0.45f; // seconds
    private const float GetsOnBy = 0.3f; // units: also whoever turns first walks farther in that time
    private const int MostPlaces = 24; // at which he looks in one go

    private Vector2 lingersAt;
    private float lingersSince; // game time

    private bool Lingers => creature.IsElite && !LooksOn && Clock.Time - lingersSince > LingersAfter;

    /// <summary>Whoever rests or strikes means to stand there.</summary>
    private void NoteWhetherItGetsOn(Vector2 centre, Pursuit pursuit)
    {
        if (pursuit is Pursuit.Rest or Pursuit.Attack || Vector2.Distance(centre, lingersAt) > GetsOnBy)
            (lingersAt, lingersSince) = (centre, Clock.Time);
    }

    /// <summary>The nearest to the hero, by the ways that lead to him; never down to where he isn't.</summary>
    private Vector2? FindPlaceOnWay(Vector2 centre, Vector2 hero)
    {
        if (game.dungeonRoom.astarGrid is not { } grid || grid.GetNode(grid.GetCellAt(hero)) is not { } first)
            return null;
        float lowest = MathF.Min(centre.Y, hero.Y) - HeightOfStep;
        bool keepsOut = IsOutsideRing(hero);
        int looks = 0;
        Vector2? found = null;
        LookAround(grid, first);
        foreach (var node in known)
        {
            var place = PlaceOn(grid, node);
            if (looks == MostPlaces || Vector2.Distance(place, centre) < LandsBesideHero)
                break; // from here on, none is nearer than his own
            if (!node.isFloor || place.Y <= lowest || Vector2.Distance(place, hero) <= LandsBesideHero || WalksTo(place, centre) || keepsOut && IsInRing(place, hero)
                || place.Y - centre.Y > FarthestLeapOfGreat || MathF.Abs(place.X - centre.X) > FarthestLeapOfGreat || !PlayersSee(place))
            {
                continue;
            }

            looks++;
            if (!CanLeapTo(centre, place, FarthestLeapOfGreat, FarthestLeapOfGreat))
                continue;
            found = place;
            break;
        }

        known.Clear();
        return found;
    }
}
