namespace Cindervale;

/// <summary>Where words over the room have no business: on heroes, on their names, under the displays. In pixels, as things stand at the last look.</summary>
public sealed class TakenPlaces : CinderClass
{
    private const float AroundHero = 3f; // pixels
    private const int MostPushes = 4; // between two heroes nobody gets free

    private readonly List<Box> heroes = [], displays = []; // a name belongs to its hero

    public void Look()
    {
        heroes.Clear();
        displays.Clear();
        if (!Camera.Main.Exists())
            return;
        foreach (var player in game.currentGameStruct.netIDDatabase.playerStructs.Values)
        {
            if (player.Creature is not { body: { } body } hero || !hero.Exists() || !body.Object.ActiveInTree)
                continue;
            var bounds = body.ColliderBounds;
            heroes.Add(new Box(Camera.Main.ToPixel(bounds.Min), Camera.Main.ToPixel(bounds.Max)).Enlarged(AroundHero));
            if (hero.NameLabel is { Object.ActiveInTree: true } label)
                heroes.Add(label.PixelBox);
        }

        foreach (var display in game.uiObstructorTracker.pixelSimpleRects)
            displays.Add(new Box(display.bottomLeft, display.topRight));
    }

    public bool CoversHero(in Box words) => Covers(heroes, words);
    public bool CoversAnything(in Box words) => Covers(heroes, words) || Covers(displays, words);

    private static bool Covers(List<Box> places, in Box words)
    {
        foreach (var place in places)
        {
            if (place.Overlaps(words))
                return true;
        }

        return false;
    }

    /// <summary>The shortest way off all heroes: up or to a side, or down for what sinks.</summary>
    public Vector2 WayOffHeroes(Box words, bool sinks)
    {
        var way = Vector2.Zero;
        for (int i = 0; i < MostPushes; i++)
        {
            var step = StepOffHeroes(words, sinks);
            if (step == Vector2.Zero)
                break;
            way += step;
            words = new Box(words.Min + step, words.Max + step);
        }

        return way;
    }

    private Vector2 StepOffHeroes(in Box words, bool sinks)
    {
        const float Clear = 0.5f; // pixels
        foreach (var hero in heroes)
        {
            if (!hero.Overlaps(words))
                continue;
            float vertical = sinks ? hero.Min.Y - words.Max.Y - Clear : hero.Max.Y - words.Min.Y + Clear;
            float left = hero.Min.X - words.Max.X - Clear, right = hero.Max.X - words.Min.X + Clear;
            float aside = -left < right ? left : right;
            return MathF.Abs(vertical) <= MathF.Abs(aside) ? new Vector2(0f, vertical) : new Vector2(aside, 0f);
        }

        return Vector2.Zero;
    }
}
