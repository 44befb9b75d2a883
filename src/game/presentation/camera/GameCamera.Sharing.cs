namespace Cindervale;

// One picture for several heroes: all of them stand inside a frame that displays and banners leave free. Whoever fights has more of the room that is left.
public sealed partial class GameCamera
{
    private const float SharedPace = 8f; // part of the way for each second, twice: nothing that heroes do jerks it
    private const float PaceForPanels = 3f; // they come and go at once
    private const float Hastens = 4f; // by so much in a second, when a panel has gone
    private const float LargestForFoes = 1.2f; // of the default size: a fight must be read from nearby
    private const float LargerForFoes = 1.2f; // of what heroes need who are far from each other
    private const float LargestForSight = 1.35f; // of the default size
    private const float LargestForWaiting = 1.6f, LargestForWaitingInFight = 1.3f, LargestForTwo = 1.6f; // of the default size
    private const float LeastApart = 1.2f, MostApart = 1.5f; // of the default size: from there on, every pixel counts for how large they are
    private const float LessRoom = 0.35f; // of what is left free above and below them
    private const float LeanInFight = 0.15f; // of the way to the open side: blows belong in the middle, as for whoever fights alone

    // For heroes who are suddenly somewhere else: units per second, how much faster in a second, and which part of the way for each second it goes at most.
    private const float Fastest = 40f, Hurries = 120f, Arrives = 15f;

    // Units of the room around heroes: who comes to them, on what they stand, and where a jump leads.
    private static readonly Vector2 roomBelow = new(1.8f, 2f), roomAbove = new(1.8f, 3f);
    private static readonly Vector2 sizeOfHero = new(1.2f, 1.6f);
    private static readonly Vector2 sightInFight = new(3.2f, 0f); // beyond that, on either side: whoever fights at the edge sees what comes
    private const float AboveLeaps = 1.4f; // units
    private const float SeenInShot = 0.6f; // of that
    private const float SeenAtOnce = 0.8f; // of that; the rest as soon as the picture has had time for it

    // Beyond it, pixels to the edge of the screen or to the displays, at a usual size of the interface.
    private const float BesideHeroes = 60f;
    private const float AboveHeroes = 34f; // their names; what is told there becomes faint before them
    private const float BelowHeroes = 40f; // the floor on which they stand
    private const float BesideFoes = 24f; // nobody looks for what is behind them

    private readonly List<HeroInView> heroes = [];
    private Box figures, ways, fights; // of all heroes; the same with the places to which they are on their way, and with their foes
    private Box leaps; // of all heroes, as high as they leap
    private float apart; // from 0 to 1
    private float topOfPanels;
    private Vector2 sharedMiddle; // of the picture
    private Vector2 goesTo; // on its way to where it should be
    private float pace = SharedPace;
    private float haste, hasteOfSize; // units per second
    private float fighting; // from 0 to 1

    private static float UnitOfInterface => app.options.uiScale.UpscalePercentage; // pixels

    /// <summary>The displays stand at the bottom of the screen, and heroes above them.</summary>
    public static float HeightOfDisplays => game.GetFirstActiveHumanPlayer()?.hud is HUD_Singleplayer { IsForCouchCoop: true } display ? display.TopPixel : 0f;

    private void WarpToHeroes()
    {
        greatOnes = null;
        LookAtHeroes(0f, anew: true);
        SetCameraSize(SizeForHeroes);
        goesTo = sharedMiddle = FindSharedMiddle(0f);
        engineCamera.Lean = sharedMiddle - Position;
    }

    private void LookAtHeroes(float delta, bool anew = false)
    {
        if (!anew && !game.currentGameStruct.AnyPlayerCreatureStands)
            return; // the last blow is what one wants to see
        var reachOfWaiting = ReachAt(float.Lerp(LargestForWaiting, LargestForWaitingInFight, fighting));
        var farthest = ReachAt(LargestForTwo);
        heroes.Clear();
        fighting = 0f;
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is not { body: { } body } hero || !body.Exists())
                continue;
            if (anew)
                player.inView.Begin(hero);
            var view = player.inView;
            view.Look(hero, delta, reachOfWaiting, farthest);
            fighting = MathF.Max(fighting, view.Weight);
            (figures, leaps, ways, fights) = heroes.Count == 0
                ? (view.Figure, view.Leap, view.Way, view.Fight)
                : (figures.With(view.Figure), leaps.With(view.Leap), ways.With(view.Way), fights.With(view.Fight));
            heroes.Add(view);
        }

        LookAtStrikers(delta);
        apart = heroes.Count == 0 ? 0f : Math.Clamp((Fit(WithRoom(ways, 1f)) / DefaultSize - LeastApart) / (MostApart - LeastApart), 0f, 1f);
        ways = new Box(Vector2.Lerp(ways.Min, figures.Min, apart * LessRoom), Vector2.Lerp(ways.Max, figures.Max, apart * LessRoom));
        topOfPanels = game.couchCoopCameraTarget.TopOfPanels - AboveHeroes * UnitOfInterface / engineCamera.PixelsPerUnit ?? float.NegativeInfinity;
    }

    /// <summary>The heroes with the room around them, and what they read.</summary>
    private Box Shown
    {
        get
        {
            var all = WithRoom(ways, 1f, apart);
            return all with { Max = all.Max with { Y = MathF.Max(all.Max.Y, topOfPanels) } };
        }
    }

    /// <summary>How far from a friend somebody may be while the picture is no larger than that.</summary>
    /// <param name="size">Of the default one.</param>
    private Vector2 ReachAt(float size)
    {
        var (lower, upper) = Margins(BesideHeroes);
        float unitsPerPixel = 2f * DefaultSize * size / engineCamera.PixelSize.Y;
        return Vector2.Max((engineCamera.PixelSize - lower - upper) * unitsPerPixel - roomBelow - roomAbove - sizeOfHero, Vector2.Zero);
    }

    /// <summary>How far two may be from each other: from there on, there is less room above and below them.</summary>
    private Vector2 ReachOfTwo(float size) => ReachAt(size).PlusY((roomBelow.Y + roomAbove.Y) * LessRoom);

    private static Box WithRoom(in Box all, float part, float apart = 0f)
    {
        var rooms = new Vector2(part, part * (1f - LessRoom * apart));
        return new Box(all.Min - roomBelow * rooms, all.Max + roomAbove * rooms);
    }

    /// <summary>As much as has to be seen, but not more.</summary>
    private float SizeForHeroes
    {
        get
        {
            if (heroes.Count == 0)
                return UsualSize;
            float usual = MathF.Max(float.Lerp(ClosestRoom, ClosestFightOfFriends, fighting), MathF.Min(closeness, closenessHere) * float.Lerp(1f, NearnessInFight, fighting)) * DefaultSize;
            if (FriendsFight && topOfPanels == float.NegativeInfinity)
            {
                usual = MathF.Max(ClosestFightOfFriends, MathF.Min(closeness, closenessHere) * NearnessInFight) * DefaultSize;
                float inShot = Fit(WithRoom(figures, SeenAtOnce, apart)), great = SizeForGreat(inShot);
                bool isUrgent = great > engineCamera.Size || Fit(strikers is { } seen ? figures.With(seen) : figures, BesideFoes) > engineCamera.Size;
                float shot = SizeOfShot(usual, MathF.Max(inShot, SizeForStrikers(inShot)), isUrgent);
                return MathF.Max(shot, game.activeHumanPlayers.Count > 2 ? inShot : 0f); // nobody else has a picture of his own
            }

            isShot = false;
            float forHeroes = MathF.Max(usual, Fit(Shown));
            float mostForFoes = MathF.Max(LargestForFoes * usual, LargerForFoes * forHeroes);
            var shown = Shown;
            float forSight = MathF.Min(LargestForSight * DefaultSize, Fit(new Box(shown.Min - sightInFight * fighting, shown.Max + sightInFight * fighting)));
            float forFoes = MathF.Max(MathF.Min(mostForFoes, Fit(fights, BesideFoes)), SizeForStrikers(forHeroes));
            return MathF.Min(LargestSize, MathF.Max(MathF.Max(forHeroes, forSight), forFoes));
        }
    }

    /// <summary>The size at which all of it is far enough from the edges, if the camera looks at the right place.</summary>
    private float Fit(in Box all, float beside = BesideHeroes)
    {
        var (lower, upper) = Margins(beside);
        var need = all.Size / Vector2.Max(engineCamera.PixelSize - lower - upper, Vector2.One);
        return MathF.Max(need.X, need.Y) * engineCamera.PixelSize.Y * 0.5f;
    }

    /// <summary>What stays free in the lower left and in the upper right corner, in pixels.</summary>
    private static (Vector2 Lower, Vector2 Upper) Margins(float beside)
    {
        float unit = UnitOfInterface;
        return (new Vector2(beside * unit, HeightOfDisplays + BelowHeroes * unit), new Vector2(beside, AboveHeroes) * unit);
    }

    private Vector2 FollowHeroes(float delta)
    {
        pace = game.couchCoopCameraTarget.TopOfPanels == null ? MathF.Min(SharedPace, pace + delta * Hastens) : PaceForPanels;
        float part = Math.Clamp(delta * pace, 0f, 1f);
        goesTo = Vector2.Lerp(goesTo, MiddleOfShotOr(FindSharedMiddle(delta)), part);
        sharedMiddle = Vector2.Lerp(sharedMiddle, goesTo, part);
        if (heroes.Count == 0)
            return sharedMiddle;
        // However fast they run or fall, they take the picture with them, and it hurries to whoever strikes them.
        var needed = KeepInside(strikers is { } seen ? KeepInside(sharedMiddle, seen, beside: 0f) : sharedMiddle, HeroesInAir);
        var missing = needed - sharedMiddle;
        float distance = missing.Length();
        float step = CatchUp(distance, delta, ref haste);
        sharedMiddle += step > 0f ? missing * (step / distance) : Vector2.Zero;
        return sharedMiddle = KeepInside(sharedMiddle, leaps, beside: 0f); // whoever leaps through half of the room
    }

    /// <summary>Only who leaps at the upper edge takes the picture with him.</summary>
    private Box HeroesInAir => HeroesWithSomeRoom.With(leaps with { Max = leaps.Max.PlusY(AboveLeaps) });

    /// <summary>A leap does not jerk the picture: it sets out softly and arrives so. There is room enough around heroes for that.</summary>
    /// <returns>How far it goes now.</returns>
    private static float CatchUp(float distance, float delta, ref float haste)
    {
        haste = distance > 0f ? MathF.Min(Fastest, haste + Hurries * delta) : 0f;
        return MathF.Min(haste * delta, distance * MathF.Min(1f, Arrives * delta));
    }

    /// <summary>Between the heroes while all is calm; else nearer to the fight, but the further they are from each other, the less.</summary>
    private Vector2 FindSharedMiddle(float delta)
    {
        var lean = leansTo * Distance; // the further apart they are, the more rock there could be beside them
        var (middle, sum, weights) = (target!.Position + lean, Vector2.Zero, 0f);
        if (heroes.Count == 0)
            return middle;
        foreach (var hero in heroes)
            (sum, weights) = (sum + hero.Fight.Centre * hero.Weight, weights + hero.Weight);
        if (weights > 0f)
            middle = Vector2.Lerp(middle, CouchCoopCameraTarget.AboveDisplays(sum / weights) + lean * LeanInFight, fighting);

        var shown = Shown;
        var (lower, upper) = Margins(BesideHeroes);
        float unitsPerPixel = 1f / engineCamera.PixelsPerUnit;
        var between = shown.Centre + (upper - lower) * (0.5f * unitsPerPixel);
        var half = engineCamera.VisibleSize * 0.5f;
        var free = Vector2.Max(half - (shown.Size + (lower + upper) * unitsPerPixel) * 0.5f, Vector2.Zero);
        var leeway = free * free / half;
        middle = Vector2.Clamp(middle, between - leeway, between + leeway);
        middle = KeepInside(middle, fights, BesideFoes);
        middle.Y += FindRise(middle, delta);
        return KeepStrikersInside(KeepInside(middle, shown));
    }

    /// <summary>The nearest middle of the picture from which all of it is far enough from the edges; if it is too large for that, its own.</summary>
    private Vector2 KeepInside(Vector2 middle, in Box all, float beside = BesideHeroes)
    {
        var (lower, upper) = Margins(beside);
        var half = engineCamera.VisibleSize * 0.5f;
        float unitsPerPixel = 1f / engineCamera.PixelsPerUnit;
        Vector2 least = all.Max + upper * unitsPerPixel - half, most = all.Min - lower * unitsPerPixel + half;
        return new Vector2(new Leeway(least.X, most.X).Keep(middle.X), new Leeway(least.Y, most.Y).Keep(middle.Y));
    }
}
