namespace Cindervale;

// One picture for several heroes: whoever fights stands well inside it, with room towards his foes, and his friends are at least seen.
public sealed partial class GameCamera
{
    private const float SharedPace = 8f; // part of the way for each second, twice: nothing that heroes do jerks it
    private const float PaceForPanels = 3f; // they come and go at once
    private const float Hastens = 4f; // by so much in a second, when a panel has gone
    private const float LargestForDisplays = 1.3f; // of the default size: rather than let heroes become tiny, displays let them through
    private const float LargestForFoes = 1.15f; // of the same: a fight must be read from nearby
    private const float LeanInFight = 0.6f; // of the way to the open side: beside a wall, half of the picture would be rock
    private const float MarginOfFight = 0.1f; // of the picture

    // Pixels from the edge of the screen.
    private const float PlayerMargin = 120f;
    private const float MarginBesideFight = 70f; // of those who only watch
    private const float HeightOfWarnings = 140f; // a name stands over the hero's head
    private const float HeightOfName = 90f; // enough for those who only watch
    private const float BelowFight = 50f;

    private readonly List<HeroInView> heroes = [];
    private Vector2 sharedMiddle; // of the picture
    private Vector2 goesTo; // on its way to where it should be
    private float pace = SharedPace;
    private float fighting; // from 0 to 1

    private static float UnitOfInterface => app.options.uiScale.UpscalePercentage; // pixels

    /// <summary>The displays stand at the bottom of the screen, and heroes above them.</summary>
    private static float HeightOfDisplays => game.activeHumanPlayers[0].hud is HUD_Singleplayer { IsForCouchCoop: true } display
        ? display.TopPixelOfWords
        : PlayerMargin * UnitOfInterface;

    private float TopMargin => float.Lerp(HeightOfWarnings, HeightOfName, fighting) * UnitOfInterface;

    private void WarpToHeroes()
    {
        LookAtHeroes(0f, anew: true);
        SetCameraSize(SizeForHeroes);
        goesTo = sharedMiddle = FindSharedMiddle();
        engineCamera.Lean = sharedMiddle - Position;
    }

    private void LookAtHeroes(float delta, bool anew = false)
    {
        heroes.Clear();
        fighting = 0f;
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is not { body: { } body } hero || !body.Exists())
                continue;
            if (anew)
                player.inView.Begin(hero);
            player.inView.Look(hero, delta);
            fighting = MathF.Max(fighting, player.inView.Weight);
            heroes.Add(player.inView);
        }

        if (heroes.Count > 0 && game.couchCoopCameraTarget.TopOfPanels is { } top)
            heroes[0].ReachUpTo(top - TopMargin / engineCamera.PixelsPerUnit);
    }

    /// <summary>As much as has to be seen, but not more.</summary>
    private float SizeForHeroes
    {
        get
        {
            float size = MathF.Max(UsualSize, Fit(withFoes: false, HeightOfDisplays));
            if (size > LargestForDisplays * DefaultSize)
                size = MathF.Max(LargestForDisplays * DefaultSize, Fit(withFoes: false, PlayerMargin * UnitOfInterface));
            return MathF.Min(LargestSize, MathF.Max(size, MathF.Min(LargestForFoes * DefaultSize, Fit(withFoes: true, HeightOfDisplays))));
        }
    }

    /// <summary>The size at which all are far enough from the edges, if the camera looks at the right place.</summary>
    private float Fit(bool withFoes, float bottom)
    {
        var screen = engineCamera.PixelSize;
        float unitsPerPixel = 0f;
        foreach (var one in heroes)
        {
            foreach (var other in heroes)
            {
                var (upper, lower) = withFoes ? (one.Fight, other.Fight) : (one.Figure, other.Figure);
                var room = new Vector2(screen.X - SideMargin(one) - SideMargin(other), screen.Y - TopMargin - BottomMargin(other, bottom));
                var need = (upper.Max - lower.Min) / Vector2.Max(room, Vector2.One);
                unitsPerPixel = MathF.Max(unitsPerPixel, MathF.Max(need.X, need.Y));
            }
        }

        return unitsPerPixel * screen.Y * 0.5f;
    }

    private float SideMargin(HeroInView hero) =>
        float.Lerp(float.Lerp(PlayerMargin, MarginBesideFight, fighting) * UnitOfInterface, MarginOfFight * engineCamera.PixelSize.X, hero.Weight);

    private static float BottomMargin(HeroInView hero, float displays) => displays + hero.Weight * BelowFight * UnitOfInterface;

    private Vector2 FollowHeroes(float delta)
    {
        pace = game.couchCoopCameraTarget.TopOfPanels == null ? MathF.Min(SharedPace, pace + delta * Hastens) : PaceForPanels;
        float part = Math.Clamp(delta * pace, 0f, 1f);
        goesTo = Vector2.Lerp(goesTo, FindSharedMiddle(), part);
        return sharedMiddle = Vector2.Lerp(sharedMiddle, goesTo, part);
    }

    /// <summary>Between the heroes while all is calm; else where the fight is, but nobody leaves the picture.</summary>
    private Vector2 FindSharedMiddle()
    {
        var (calm, sum, weights) = (target!.Position + leansTo, Vector2.Zero, 0f);
        foreach (var hero in heroes)
            (sum, weights) = (sum + hero.Fight.Centre * hero.Weight, weights + hero.Weight);
        if (weights == 0f)
            return KeepHeroesInside(calm);
        var fight = CouchCoopCameraTarget.AboveDisplays(sum / weights) + leansTo * LeanInFight;
        return KeepHeroesInside(Vector2.Lerp(calm, fight, fighting));
    }

    private Vector2 KeepHeroesInside(Vector2 middle)
    {
        var half = engineCamera.VisibleSize * 0.5f;
        float unitsPerPixel = 1f / engineCamera.PixelsPerUnit;
        (float Place, float Weight) west = (float.PositiveInfinity, 0f), east = (float.NegativeInfinity, 0f), low = west, high = east;
        foreach (var hero in heroes)
        {
            var (figure, side, bottom) = (hero.Figure, SideMargin(hero) * unitsPerPixel, BottomMargin(hero, HeightOfDisplays) * unitsPerPixel);
            if (figure.Min.X - side < west.Place)
                west = (figure.Min.X - side, hero.Weight);
            if (figure.Max.X + side > east.Place)
                east = (figure.Max.X + side, hero.Weight);
            if (figure.Min.Y - bottom < low.Place)
                low = (figure.Min.Y - bottom, hero.Weight);
            if (figure.Max.Y > high.Place)
                high = (figure.Max.Y, hero.Weight);
        }

        high.Place += TopMargin * unitsPerPixel;
        return new Vector2(Keep(middle.X, west, east, half.X), Keep(middle.Y, low, high, half.Y));

        // If the picture is still too small for both, whoever fights is seen.
        static float Keep(float middle, (float Place, float Weight) first, (float Place, float Weight) last, float half)
        {
            const float Calm = 0.01f; // then both count
            float least = last.Place - half, most = first.Place + half;
            return least <= most
                ? Math.Clamp(middle, least, most)
                : float.Lerp(most, least, (last.Weight + Calm) / (first.Weight + last.Weight + 2f * Calm));
        }
    }
}
