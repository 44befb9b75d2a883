namespace Cindervale;

// Whoever fights one of the great alone sees the two from nearby, with the middle between them in that of the picture. It leans aside, and goes as far back as it must, for others who
// strike. It stands on the floor of the two, low in the frame: so the great one fits in above it, from his feet to his crest, also where he leaps. All of that comes at once and goes
// slowly: the picture doesn't pump. Whoever only looks on doesn't move it.
public sealed partial class GameCamera
{
    private const float NearnessInDuel = 0.78f; // of what any other fight shows, at most
    private const float FarthestInDuel = 0.32f; // of the picture's width, from its middle to the hero
    private const float RestsWithinInDuel = 0.9f; // units to each side of where the middle between the two should be
    private const float AboveDuel = 0.5f; // units from the hero to the middle of the picture
    private const float AsNearAsThat = 0.06f; // of the usual size: for less it doesn't come nearer
    private const float FitsFrom = 0.72f, FitsWithin = 0.82f, FitsInThreat = 0.95f; // of what is seen in peace, for the two
    private const float FarthestForThreat = 1.18f; // of the usual size: nobody is struck by somebody without a head
    private const float GoesBackInDuel = 9f; // part of the way for each second, twice: it is there before he is at the top of his leap
    private const float StaysBack = 1.8f; // seconds: he leaps again and again
    private const float ComesInBy = 1.2f; // units per second, on each side

    // Units that are seen around them.
    private static readonly Box airOfHero = new(new Vector2(-2.6f, -Nearest), new Vector2(2.6f, Nearest)),
        airOfGreatOne = new(new Vector2(-0.3f, -0.8f), new Vector2(0.3f, 0.6f)),
        airOfStriker = new(new Vector2(-1f, -0.4f), new Vector2(1f, 0.8f));

    private const float BelowDisplayInDuel = 0.2f; // units
    private const float FloorOfDuel = 0.5f; // more that is seen below the two
    private const float LeastFloor = 1f; // less, while he leaps
    private const float MostHeadroom = 8f;

    private Box? stage; // what the duel needs, from the hero; null in any other fight
    private float lowestNow; // of what it needs in this frame
    private float headroom; // units above the two
    private readonly Timer staysBack = new();
    private float duelNearness = 1f; // of the usual size

    private Vector2 WayToGreatOne => game.greatDuel.Place - figures.Centre;

    private void WatchDuel(float delta)
    {
        if (targetCreature is { IsAlive: false })
            return; // it stays where he fell
        if (!game.greatDuel.IsOn || !FitsWithHero(game.greatDuel.Figure))
        {
            if (stage != null && game.greatDuel.IsOn)
                riseTimer.Reset(); // it doesn't stay with him either
            if (duelNearness > 1f)
                needsWidth.SetNewDuration(StaysWide);
            (stage, duelNearness) = (null, 1f);
            return;
        }

        FindHeadroom(delta);
        var hero = figures.Centre;
        var great = game.greatDuel.Figure;
        great = Around(great, airOfGreatOne with { Max = airOfGreatOne.Max with { Y = MathF.Max(airOfGreatOne.Max.Y, CoveredByDisplay(great, engineCamera.LooksAt.X, BelowDisplayInDuel)) } });
        var needed = Around(figures, airOfHero).With(great with { Max = great.Max.PlusY(game.greatDuel.Rises) });
        if (game.greatDuel.NeedsPicture && targetCreature?.body is { } leaping)
            needed = needed.With(Around(leaping.ColliderBounds, airOfHero)); // no edge comes nearer to him (GameCamera.Holding.cs)
        var seenInFight = engineCamera.VisibleSize * (DefaultSize * closeness * 0.5f / engineCamera.Size);
        foreach (var foe in db.faction_dark.creaturesInRoom)
        {
            if (!foe.Exists() || foe.body is not { tell: { IsSeen: true }, ColliderBounds: var figure })
                continue;
            var away = Vector2.Abs(figure.Centre - engineCamera.LooksAt);
            if (away.X < seenInFight.X && away.Y < seenInFight.Y)
                needed = needed.With(Around(figure, airOfStriker));
        }

        needed = new Box(needed.Min - hero, needed.Max - hero);
        lowestNow = needed.Min.Y;
        var inwards = new Vector2(ComesInBy) * delta;
        stage = stage is { } before ? new Box(Vector2.Min(needed.Min, before.Min + inwards), Vector2.Max(needed.Max, before.Max - inwards)) : needed;

        static Box Around(in Box figure, in Box air) => new(figure.Min + air.Min, figure.Max + air.Max);
    }

    /// <summary>Whoever has left him far below, or above, fights with others there: the picture goes with the hero.</summary>
    private bool FitsWithHero(in Box great)
    {
        var both = figures.With(great).Size / WholeView;
        return MathF.Max(both.X, both.Y) < (game.greatDuel.NeedsPicture ? FitsInThreat : stage == null ? FitsFrom : FitsWithin);
    }

    /// <summary>As much as is seen in peace.</summary>
    private Vector2 WholeView => engineCamera.VisibleSize * (DefaultSize * closeness / engineCamera.Size);

    /// <param name="inFight">How near any other fight is seen.</param>
    private float FindNearnessInDuel(float inFight)
    {
        if (stage is not { } seen)
            return inFight;
        var whole = WholeView;
        float needed = Math.Clamp(MathF.Max(seen.Width / whole.X, seen.Height / whole.Y), inFight * NearnessInDuel, FarthestForThreat);
        if (needed > duelNearness - AsNearAsThat)
            staysBack.SetNewDuration(StaysBack);
        return needed < duelNearness && staysBack.IsRunning ? duelNearness : duelNearness = needed;
    }

    /// <param name="middle">Of the picture, if it did not rise.</param>
    /// <param name="free">What shows him from his feet to his crest, also where his leap takes him.</param>
    private float FindRiseInDuel(in Box seen, Vector2 middle, out Leeway free)
    {
        float half = engineCamera.Size, hero = figures.Centre.Y - middle.Y, asLow = hero + seen.Min.Y + half;
        float top = MathF.Max(hero + seen.Max.Y, game.greatDuel.Figure.Max.Y + game.greatDuel.Rises + airOfGreatOne.Max.Y - middle.Y);
        float most = hero + lowestNow + half + LeastFloor; // who has struck below him needs no picture any more
        free = new Leeway(MathF.Min(top - half, most), most);
        return MathF.Min(hero + headroom * 0.5f, asLow - FloorOfDuel);
    }

    /// <summary>Where nobody can leap, the floor is not so low: the picture would show the rock above.</summary>
    private void FindHeadroom(float delta)
    {
        float free = MathF.Max(FreeAbove(figures.Centre), FreeAbove(game.greatDuel.Place));
        headroom = stage == null ? free : MathF.Max(free, headroom - ComesInBy * delta);

        static float FreeAbove(Vector2 place) => Physics.LineCast(place, place.PlusY(MostHeadroom), Layer.Block_Bitmask).First is { } rock ? rock.Point.Y - place.Y : MostHeadroom;
    }

    private float FindLeanInDuel(in Box seen)
    {
        float middle = WayToGreatOne.X * 0.5f, half = engineCamera.VisibleSize.X * 0.5f;
        return new Leeway(seen.Max.X - half, seen.Min.X + half).Keep(Math.Clamp(leansTo.X, middle - RestsWithinInDuel, middle + RestsWithinInDuel));
    }
}
