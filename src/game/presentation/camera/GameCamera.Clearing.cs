namespace Cindervale;

// In a fight the eye rises or sinks for foes whom an edge of the picture or a display would cut off: at once and as far as he needs it for whoever strikes, for all
// others the less the further they are away. Heroes keep air above and below them, whoever else is there.
public sealed partial class GameCamera
{
    private const float MostRise = 3.4f; // units, up or down
    private const float AboveFoes = 0.8f, BelowFoes = 0.4f, BelowDisplay = 1.6f; // units that are still seen: hats, the floor, a leap
    private const float AboveTheGreat = 3f; // they rear up and raise what they strike with: the picture is there before they burn
    private const float BesideDisplay = 2f; // units in which somebody comes under it little by little
    private const float Near = 4.5f, Far = 7f, Farthest = 11f; // units above or below heroes: up to there foes count more than others, fully, and less and less
    private const float AirAboveHeroes = 0.28f, AirBelowHeroes = 0.25f; // of the picture's height
    private const float AirForStrikers = 0.7f; // of that: so much is left where they need the picture
    private const float PaceOfRise = 3.2f; // part of the way for each second, twice
    private const float StaysRisen = 1.5f; // seconds: foes who hop about there don't make the picture sway

    private float rise, risesTo, risenForFoes; // where it should be for all foes, on its way there, and where it would be
    private readonly Timer riseTimer = new();

    /// <param name="middle">Of the picture, if it did not rise.</param>
    /// <param name="delta">Seconds.</param>
    /// <returns>By how much it should rise now. What is asked for strikers and heroes comes at once: whoever calls goes there softly.</returns>
    private float FindRise(Vector2 middle, float delta)
    {
        var strikers = Leeway.Any;
        float wished = 0f;
        if (stage is { } seen)
            wished = FindRiseInFight(seen, middle, out strikers);
        else if (game.fightWatch.IsOnOrNear) // the picture has settled when they strike
            wished = FindRiseForFoes(middle, out strikers);
        if (stage != null || MathF.Abs(wished) > MathF.Abs(rise) || wished * rise < 0f || riseTimer.IsDone)
            rise = wished;
        if (wished != 0f && wished == rise)
            riseTimer.SetNewDuration(StaysRisen);
        float part = Math.Clamp(delta * PaceOfRise, 0f, 1f), height = engineCamera.VisibleSize.Y;
        risesTo = float.Lerp(risesTo, rise, part);
        risenForFoes = float.Lerp(risenForFoes, risesTo, part);
        var leastAir = stage != null ? RisesThatShow(figures, middle, Nearest, Nearest, belowDisplay: 0f) : WithAir(AirForStrikers);
        return leastAir.Keep(strikers.Keep((stage != null ? leastAir : WithAir(1f)).Keep(risenForFoes)));

        Leeway WithAir(float share) => RisesThatShow(figures, middle, height * AirAboveHeroes * share, height * AirBelowHeroes * share, BelowDisplay);
    }

    /// <param name="middle">Of the picture, if it did not rise.</param>
    /// <param name="strikers">What shows everybody who announces a blow.</param>
    private float FindRiseForFoes(Vector2 middle, out Leeway strikers)
    {
        float side = engineCamera.VisibleSize.X * 0.5f, up = 0f, down = 0f;
        var near = strikers = Leeway.Any;
        foreach (var foe in db.faction_dark.creaturesInRoom)
        {
            if (!foe.Exists() || foe is not { IsAlive: true, body: { } body } || MathF.Abs(body.CenterPointPosition.X - middle.X) > side)
                continue;
            var figure = body.ColliderBounds;
            float away = MathF.Max(figure.Min.Y - figures.Max.Y, figures.Min.Y - figure.Max.Y);
            if (away > Farthest)
                continue;
            var rises = RisesThatShow(figure, middle, foe.IsElite ? AboveTheGreat : AboveFoes, BelowFoes, AboveFoes);
            float share = Math.Clamp((Farthest - away) / (Farthest - Far), 0f, 1f);
            (up, down) = (MathF.Max(up, rises.Least * share), MathF.Min(down, rises.Most * share));
            if (away < Near)
                near = near.Shared(rises);
            if (body.tell is { IsSeen: true })
                strikers = strikers.Shared(rises);
        }

        return Math.Clamp(strikers.Keep(near.Keep(up + down)), -MostRise, MostRise);
    }

    /// <summary>With some units above and below him.</summary>
    private Leeway RisesThatShow(in Box figure, Vector2 middle, float above, float below, float belowDisplay)
    {
        float half = engineCamera.Size;
        if (IsTargetingCouchCoopCameraTarget)
            below += HeightOfDisplays / engineCamera.PixelsPerUnit;
        else
            above = MathF.Max(above, CoveredByDisplay(figure, middle.X, belowDisplay));
        return new Leeway(figure.Max.Y + above - middle.Y - half, figure.Min.Y - below - middle.Y + half);
    }

    /// <summary>The display of whoever plays alone is in the upper left corner.</summary>
    /// <returns>So many units have to be above a figure, or it would lie under that.</returns>
    private float CoveredByDisplay(in Box figure, float middle, float below)
    {
        if (game.GetFirstActiveHumanPlayer()?.hud?.obstructor is not { Object.ActiveInTree: true, Pixels: var display })
            return 0f;
        float unitsPerPixel = 1f / engineCamera.PixelsPerUnit, right = middle + (display.topRight.X - Screen.Size.X * 0.5f) * unitsPerPixel;
        float covered = (Screen.Size.Y - display.bottomLeft.Y) * unitsPerPixel + below;
        return covered * Math.Clamp((right - figure.Min.X) / BesideDisplay + 1f, 0f, 1f);
    }

    /// <summary>How far something may go.</summary>
    private readonly record struct Leeway(float Least, float Most)
    {
        public static readonly Leeway Any = new(float.NegativeInfinity, float.PositiveInfinity);

        public Leeway Shared(Leeway other) => new(MathF.Max(Least, other.Least), MathF.Min(Most, other.Most));

        /// <summary>The nearest that is in there; if nothing is, the middle.</summary>
        public float Keep(float value) => Least <= Most ? Math.Clamp(value, Least, Most) : (Least + Most) * 0.5f;
    }
}
