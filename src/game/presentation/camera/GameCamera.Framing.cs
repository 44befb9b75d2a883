namespace Cindervale;

// Whoever fights alone sees his fight from nearby, and not only himself: the nearest two who fight him, whoever burns, or is about to, and one of the great from his feet to his crest, also
// where he leaps. They stand on the floor of the fight, low in the frame. Whoever needs the picture has it at once, and it only comes closer again when nobody has needed that for a while:
// it doesn't pump. Whoever waits or looks on doesn't move it.
public sealed partial class GameCamera
{
    private const float ClosestFight = 0.58f; // of the default size
    private const float FarthestInFight = 0.17f, FarthestInDuel = 0.32f; // of the picture's width, from its middle to the hero
    private const float RestsWithin = 1f, RestsWithinInDuel = 0.9f; // units to each side of where the middle of the fight should be
    private const float AboveFight = 0.5f; // units from the hero to the middle of the picture
    private const float AsNearAsThat = 0.06f; // of the usual size: for less it doesn't come nearer
    private const float FitsFrom = 0.6f, FitsWithin = 0.7f, FitsInThreat = 0.95f; // of what is seen in peace, for a hero and one of the great
    private const float BeginsWithin = 0.8f; // of what is seen in peace: whoever is farther away comes nearer first
    private const float FarthestForThreat = 1.18f; // of the usual size: nobody is struck by somebody without a head
    private const float GoesBack = 4f, GoesBackForThreat = 9f; // part of the way for each second, twice: it is there before he is at the top of his leap
    private const float StaysBack = 2.5f; // seconds: they strike, and leap, again and again
    private const float ComesInBy = 4f; // units per second, on each side
    private const float FightsWithin = 5f, FightsBeside = 3.5f; // units from the hero: a foe there is in his fight, less and less and fully
    private const float SecondAbove = 2.5f; // units above or below him: if he has a foe beside him, others only look on from there

    // Units that are seen around them.
    private static readonly Box airOfHero = new(new Vector2(-2.6f, -Nearest), new Vector2(2.6f, Nearest)),
        airOfGreatOne = new(new Vector2(-1.2f, -0.8f), new Vector2(1.2f, 0.6f)),
        airOfFoe = new(new Vector2(-1f, -0.4f), new Vector2(1f, 0.8f)),
        airOfThreat = new(new Vector2(-2.2f, -0.6f), new Vector2(2.2f, 1.6f)), // he raises what he strikes or shoots with
        airOfFlame = new(new Vector2(-1.3f, -0.4f), new Vector2(1.3f, 0.9f)); // he is drawn larger than he is

    private const float BelowDisplayInFight = 0.2f; // units
    private const float FloorOfFight = 0.5f; // more that is seen below them
    private const float LessFloor = 1f; // while one of the great leaps
    private const float MostHeadroom = 8f;
    private const float FarthestFall = 3f, BelowLanding = 0.8f; // units: he sees where he comes down

    private Box? stage; // of the room, as much as the fight needs; null in peace
    private Box? threats; // likewise, whoever burns, with the hero; and one of the great with his floor
    private bool isDuel;
    private bool isCutOff; // somebody who burns, or is about to
    private float lowestNow; // of what it needs in this frame
    private float toFight; // units to the side, from the hero to the middle of his fight
    private float headroom; // units above it
    private readonly Timer staysBack = new();
    private float nearnessOfStage = 1f; // of the usual size

    private void WatchFight(bool fights, float delta)
    {
        if (targetCreature is { IsAlive: false })
            return; // it stays where he fell
        bool wasDuel = isDuel;
        isDuel = fights && game.greatDuel.IsOn && FitsWithHero(game.greatDuel.Figure);
        if (wasDuel && !isDuel && game.greatDuel.IsOn)
            stage = null; // it doesn't stay with him either
        if (!fights)
        {
            (stage, threats, nearnessOfStage, isCutOff) = (null, null, 1f, false);
            return;
        }

        FindHeadroom(delta);
        var hero = figures.Centre;
        Box foes = FoesInFight(), needed = Around(figures, airOfHero);
        if (targetCreature?.body is { IsGrounded: false } falling && falling.Exists())
            needed = needed.With(Box.Around(falling.CenterPointPosition.PlusY(-FreeOnWay(falling.CenterPointPosition, -FarthestFall)), new Vector2(0f, 2f * BelowLanding)));
        if (isDuel)
        {
            toFight = (game.greatDuel.Place.X - hero.X) * 0.5f;
            var great = Around(game.greatDuel.Figure, airOfGreatOne);
            needed = needed.With(great with { Max = great.Max.PlusY(game.greatDuel.Rises) });
            threats = (threats ?? figures).With(great);
            if (game.greatDuel.NeedsPicture && targetCreature?.body is { } leaping)
                needed = needed.With(Around(leaping.ColliderBounds, airOfHero)); // no edge comes nearer to him (GameCamera.Holding.cs)
        }

        lowestNow = MathF.Min(needed.Min.Y + LessFloor, foes.Min.Y);
        needed = needed.With(foes);
        var inwards = new Vector2(ComesInBy) * delta;
        stage = stage is { } before ? new Box(Vector2.Min(needed.Min, before.Min + inwards), Vector2.Max(needed.Max, before.Max - inwards)) : needed;
    }

    /// <summary>Whoever burns or is about to, and in any fight but a duel the nearest two. Notes where the middle of the fight is.</summary>
    private Box FoesInFight()
    {
        var hero = figures.Centre;
        var all = figures;
        var (first, second) = (figures, figures);
        float nearest = FightsWithin, next = FightsWithin, west = 0f, east = 0f;
        isCutOff = false;
        threats = null;
        foreach (var foe in db.faction_dark.creaturesInRoom)
        {
            if (!foe.Exists() || foe is not { IsAlive: true, body: { IsAway: false } body } || !body.Exists())
                continue;
            var figure = body.ColliderBounds;
            float distance = Vector2.Distance(figure.Centre, hero);
            if (body.tell is { IsSeen: true } ? IsAround(figure.Centre) : foe.ai.WaitsBecause == ReasonToWait.NobodySeesIt && TakesIntoFight(figure.Centre))
            {
                var whole = foe.IsElite ? GreatDuel.FigureOf(body) : figure;
                all = all.With(!foe.IsElite || isDuel && game.greatDuel.IsOf(foe) ? OffDisplay(figure, airOfThreat)
                    : OffDisplay(whole, body.tell is { Threatens: true } ? airInBlow : airBeforeBlow));
                var drawn = OffDisplay(whole, foe.IsElite ? airInBlow : airOfFlame);
                threats = (threats ?? figures).With(drawn);
                isCutOff |= !engineCamera.View.Contains(drawn);
            }

            if (isDuel || distance >= next || !foe.ai.IsFighting)
                continue;
            if (distance < nearest)
                (first, nearest, second, next) = (figure, distance, first, nearest);
            else
                (second, next) = (figure, distance);
        }

        Add(first, nearest);
        if (MathF.Abs(second.Centre.Y - hero.Y) < SecondAbove)
            Add(second, next);
        toFight = (west + east) * 0.5f;
        return all;

        void Add(in Box foe, float distance)
        {
            if (distance >= FightsWithin)
                return;
            float beside = (foe.Centre.X - hero.X) * Math.Clamp((FightsWithin - distance) / (FightsWithin - FightsBeside), 0f, 1f);
            (west, east) = (MathF.Min(west, beside), MathF.Max(east, beside));
            all = all.With(OffDisplay(foe, airOfFoe));
        }
    }

    private static Box Around(in Box figure, in Box air) => new(figure.Min + air.Min, figure.Max + air.Max);

    private Box OffDisplay(in Box figure, in Box air) =>
        Around(figure, air with { Max = air.Max with { Y = MathF.Max(air.Max.Y, CoveredByDisplay(figure, engineCamera.LooksAt.X, BelowDisplayInFight)) } });

    /// <summary>Whoever has left him far below, or above, fights with others there: the picture goes with the hero.</summary>
    private bool FitsWithHero(in Box great)
    {
        var both = figures.With(great).Size / WholeView;
        return MathF.Max(both.X, both.Y) < (game.greatDuel.NeedsPicture ? FitsInThreat : isDuel ? FitsWithin : FitsFrom);
    }

    /// <summary>As much as is seen in peace.</summary>
    private Vector2 WholeView => engineCamera.VisibleSize * (DefaultSize * closeness / engineCamera.Size);

    /// <param name="place">Of whom.</param>
    /// <param name="share">Of what one sees around the hero in peace.</param>
    private bool IsAround(Vector2 place, float share = 1f) => Box.Around(figures.Centre, WholeView * share).Contains(place);

    /// <summary>Whoever would clearly be seen in peace is in the fight, though the picture has come closer: it goes to him before he burns.</summary>
    public bool TakesIntoFight(Vector2 place) => stage != null && engineCamera == Camera.Main && IsAround(place, BeginsWithin);

    /// <summary>It has not come to him yet.</summary>
    public bool CutsOff(in Box figure) => stage != null && engineCamera == Camera.Main && !engineCamera.View.Contains(figure);

    private float FindNearness()
    {
        if (stage is not { } seen)
            return 1f;
        var whole = WholeView;
        float needed = Math.Clamp(MathF.Max(seen.Width / whole.X, seen.Height / whole.Y), ClosestFight / closeness, isDuel ? FarthestForThreat : 1f);
        if (needed > nearnessOfStage - AsNearAsThat)
            staysBack.SetNewDuration(StaysBack);
        return nearnessOfStage = needed < nearnessOfStage && staysBack.IsRunning ? Math.Clamp(nearness, needed, nearnessOfStage) : needed;
    }

    /// <param name="middle">Of the picture, if it did not rise.</param>
    /// <param name="free">What shows them from their feet to their crests, also where a leap takes one of the great.</param>
    private float FindRiseInFight(in Box seen, Vector2 middle, out Leeway free)
    {
        float half = engineCamera.Size, hero = figures.Centre.Y - middle.Y, asLow = seen.Min.Y - middle.Y + half, top = seen.Max.Y - middle.Y;
        if (isDuel && game.greatDuel.Figure is var great)
            top = MathF.Max(top, great.Max.Y + MathF.Max(game.greatDuel.Rises + airOfGreatOne.Max.Y, CoveredByDisplay(great, engineCamera.LooksAt.X, BelowDisplayInFight)) - middle.Y);
        float most = lowestNow - middle.Y + half; // who has struck below him needs no picture any more
        free = new Leeway(MathF.Min(top - half, most), most);
        return MathF.Min(hero + headroom * 0.5f, asLow - FloorOfFight);
    }

    /// <summary>Where nobody can leap, the floor is not so low: the picture would show the rock above.</summary>
    private void FindHeadroom(float delta)
    {
        float free = FreeOnWay(figures.Centre, MostHeadroom);
        if (isDuel)
            free = MathF.Max(free, FreeOnWay(game.greatDuel.Place, MostHeadroom));
        headroom = stage == null ? free : MathF.Max(free, headroom - ComesInBy * delta);
    }

    /// <summary>Units until there is rock.</summary>
    /// <param name="place">From where.</param>
    /// <param name="up">As far as that, down if it is less than 0.</param>
    private static float FreeOnWay(Vector2 place, float up) =>
        MathF.Abs(Physics.LineCast(place, place.PlusY(up), Layer.Block_Bitmask).First is { } rock ? rock.Point.Y - place.Y : up);

    private float FindLeanInFight(in Box seen)
    {
        float hero = figures.Centre.X, half = engineCamera.VisibleSize.X * 0.5f, rests = isDuel ? RestsWithinInDuel : RestsWithin;
        return new Leeway(seen.Max.X - hero - half, seen.Min.X - hero + half).Keep(Math.Clamp(leansTo.X, toFight - rests, toFight + rests));
    }
}
