namespace Cindervale;

/// <summary>
/// Where words over the room have no business: on heroes, on their names, on the bar of a revival, on the faces and the health of foes, before whoever is about
/// to strike, under the displays. In pixels, as things stand at the last look.
/// </summary>
public sealed class TakenPlaces : CinderClass
{
    private const float AroundHero = 3f; // pixels
    private const float Fur = 0.25f; // units: it stands out on either side of a hero, and so does his tail
    private const float Ears = 0.6f; // units: they stand out above him; words go higher for them, but no sooner aside
    private const float HalfAFace = 0.35f; // units
    private const float FromEdge = 8f; // pixels
    private const int MostPushes = 4;
    private const int MostPushesAside = 2; // between two heroes it only gets free above them

    private readonly List<Box> heroes = [], foes = [], figures = [], bars = [], displays = []; // a name belongs to its hero, and faces are what counts of most foes
    private readonly List<NetID> owners = []; // of the figures
    private Matrix3x2 toPixels;

    public void Look()
    {
        heroes.Clear();
        displays.Clear();
        foes.Clear();
        figures.Clear();
        owners.Clear();
        bars.Clear();
        if (!Camera.Main.Exists())
            return;
        toPixels = Camera.Main.ToPixels;
        foreach (var player in game.currentGameStruct.netIDDatabase.playerStructs.Values)
        {
            if (player.Creature is not { body: { } body } hero || !hero.Exists() || !body.Object.ActiveInTree)
                continue;
            heroes.Add(InPixels(AsSeen(body)).Enlarged(AroundHero));
            if (hero.NameLabel is { Object.ActiveInTree: true } label)
                heroes.Add(label.PixelBox);
            if (body.reviveTrigger is { Words: { } revival })
                heroes.Add(revival);
        }

        foreach (var foe in db.faction_dark.creaturesOnScreen)
        {
            if (!foe.Exists() || foe.body is not { Object.ActiveInTree: true } body)
                continue;
            figures.Add(InPixels(FigureOf(body)));
            owners.Add(body.CreatureNetID);
            if (body.eliteHealthbar is { IsRunning: true } bar)
                bars.Add(InPixels(bar.Area));
            foes.Add(body.tell is { IsShowing: true } ? figures[^1] : InPixels(FaceOf(body)));
        }

        foreach (var display in game.uiObstructorTracker.pixelSimpleRects)
            displays.Add(new Box(display.bottomLeft, display.topRight));
        displays.Add(game.roomInfoPanel.PixelBox);
        if (game.yourHealthIsLow.Words is { } warning)
            displays.Add(warning);
        if (game.nameOfFallen.Words is { } name)
            displays.Add(name);
    }

    private static Box FaceOf(CreatureBody body) => Box.Around(body.eyePoint.Position, new Vector2(HalfAFace * 2f));

    /// <summary>Colliders know nothing of large heads.</summary>
    private static Box FigureOf(CreatureBody body) => body.ColliderBounds.With(FaceOf(body));

    /// <summary>As he is seen, with the bar over his head.</summary>
    public static Box RoomOf(CreatureBody foe) => foe.eliteHealthbar is { IsRunning: true } bar ? AsSeen(foe).With(bar.Area) : AsSeen(foe);

    /// <summary>After a blow the figure rests where it struck, and the body is further on.</summary>
    private static Box AsSeen(CreatureBody body)
    {
        var (figure, way) = (FigureOf(body), body.glider.Way);
        return new Box(figure.Min + way, figure.Max + way);
    }

    private Box InPixels(in Box box) => new(Vector2.Transform(box.Min, toPixels), Vector2.Transform(box.Max, toPixels));

    public bool CoversHero(in Box words) => Covers(heroes, words);
    public bool CoversFoe(in Box words) => Covers(foes, words);
    public bool CoversFigure(in Box words) => Covers(figures, words);

    /// <summary>It would seem to be about somebody else.</summary>
    public bool CoversFigureOfOther(in Box words, NetID owner)
    {
        for (int i = 0; i < figures.Count; i++)
        {
            if (owners[i] != owner && figures[i].Overlaps(words))
                return true;
        }

        return false;
    }

    /// <summary>Nobody could read it: it lies under a display, or leaves the picture.</summary>
    public bool IsLost(in Box words)
    {
        var screen = new Box(Vector2.Zero, Screen.Size);
        return !screen.Contains(words.Min) || !screen.Contains(words.Max) || Covers(displays, words);
    }

    /// <summary>The nearest place where words of that size are whole, and under no display.</summary>
    public Vector2 InPicture(Vector2 middle, Vector2 half)
    {
        var least = half + new Vector2(FromEdge);
        var place = Vector2.Clamp(middle, least, Vector2.Max(least, Screen.Size - least));
        foreach (var display in displays)
        {
            if (display.Overlaps(new Box(place - half, place + half)))
                place.Y = display.Centre.Y > Screen.Size.Y / 2f ? display.Min.Y - half.Y : display.Max.Y + half.Y;
        }

        return place;
    }

    public bool CoversAnyone(in Box words) => Covers(heroes, words) || Covers(foes, words);
    public bool CoversAnything(in Box words) => CoversAnyone(words) || Covers(bars, words) || IsLost(words) || CoversRing(words);

    /// <summary>Of a blast to come: one must see how far it reaches.</summary>
    public static bool CoversRing(in Box words) => LightRing.AnyCrosses(new Box(Camera.Main!.ToWorld(words.Min), Camera.Main.ToWorld(words.Max)));

    private static bool Covers(List<Box> places, in Box words)
    {
        foreach (var place in places)
        {
            if (place.Overlaps(words))
                return true;
        }

        return false;
    }

    /// <summary>The shortest way off all heroes. What is written above a hero seems to be his, so it goes there only if that is much nearer than his side.</summary>
    public Vector2 WayOffHeroes(Box words)
    {
        float fur = Fur * Camera.Main!.PixelsPerUnit, ears = Ears * Camera.Main.PixelsPerUnit;
        words = new Box(words.Min - new Vector2(fur, ears), words.Max.PlusX(fur));
        var way = Vector2.Zero;
        for (int i = 0; i < MostPushes; i++)
        {
            var step = StepOffHeroes(words, ears, mayGoAside: i < MostPushesAside);
            if (step == Vector2.Zero)
                break;
            way += step;
            words = new Box(words.Min + step, words.Max + step);
        }

        return way;
    }

    private Vector2 StepOffHeroes(in Box words, float ears, bool mayGoAside)
    {
        const float Clear = 0.5f; // pixels
        const float MostAside = 3f; // times the way up
        foreach (var hero in heroes)
        {
            if (!hero.Overlaps(words))
                continue;
            float up = hero.Max.Y - words.Min.Y + Clear;
            float left = hero.Min.X - words.Max.X - Clear, right = hero.Max.X - words.Min.X + Clear;
            float aside = -left < right ? left : right;
            return !mayGoAside || (up - ears) * MostAside <= MathF.Abs(aside) ? new Vector2(0f, up) : new Vector2(aside, 0f);
        }

        return Vector2.Zero;
    }
}
