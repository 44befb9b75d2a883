namespace Cindervale;

// The display of whoever plays alone takes a corner of the picture. Foes who come there in a fight are brought out from under it: the eye rises a little. Else it sinks for
// those who wait below him, or rises for those above. On a shared screen it rises or sinks for those near the heroes whom one of its edges would cut off.
public sealed partial class GameCamera
{
    private const float MostRise = 3.4f, MostSinkAlone = 2.6f, AirBelowDisplay = 0.6f, BesideDisplay = 1f; // units
    private const float BelowHero = 4.6f, BelowFoes = 0.4f; // units that are still seen
    private const float HeadOfLeaper = 2.8f; // units above the middle of whoever stands
    private const float FoesBelow = 9f; // units from the hero: so far down one looks for them
    private const float NearFriends = 5f, AboveFriends = 8f, BelowFriends = 11f; // units from heroes on a shared screen: they drop further than they leap
    private const float PaceOfRise = 3.2f; // part of the way for each second, twice
    private const float StaysRisen = 1.5f; // seconds: foes who hop about there don't make the picture sway

    private float rise, risesTo, risen; // where it should be, on its way there, and where it is
    private readonly Timer riseTimer = new();

    /// <param name="middle">Of the picture, if it did not rise.</param>
    /// <param name="delta">Seconds.</param>
    /// <returns>By how much it has risen.</returns>
    private float RiseAboveFoes(Vector2 middle, float delta)
    {
        bool mayRise = mode == GameCameraMode.Default && game.fightWatch.IsOnOrNear; // the picture has settled when they strike
        float wished = !mayRise ? 0f
            : IsTargetingCouchCoopCameraTarget ? FindRiseForFriends(middle)
            : targetCreature != null && game.activeHumanPlayers.Count == 1 ? FindRise(middle)
            : 0f;
        if (MathF.Abs(wished) > MathF.Abs(rise) || wished * rise < 0f || riseTimer.IsDone)
            rise = wished;
        if (wished != 0f && wished == rise)
            riseTimer.SetNewDuration(StaysRisen);
        float part = Math.Clamp(delta * PaceOfRise, 0f, 1f);
        risesTo = float.Lerp(risesTo, rise, part);
        return risen = float.Lerp(risen, risesTo, part);
    }

    private float FindRise(Vector2 middle)
    {
        if (game.activeHumanPlayers[0] is not { hud.obstructor: { Object.ActiveInTree: true } display, creature.body: { } hero } || !hero.Exists())
            return 0f;
        var pixels = display.Pixels;
        var corner = middle + (new Vector2(pixels.topRight.X, pixels.bottomLeft.Y) - Screen.Size * 0.5f) / engineCamera.PixelsPerUnit;
        float lowest = middle.Y - engineCamera.Size;
        float mayRise = hero.CenterPointPosition.Y - BelowHero * closeness - lowest;
        float rise = FindRise(corner, lowest, hero.CenterPointPosition, mayRise, out float free);
        figures = hero.ColliderBounds;
        if (figures.Min.X < corner.X + BesideDisplay) // he himself counts for more than all who wait below
        {
            float hidden = targetPosition.Y + HeadOfLeaper - corner.Y;
            (rise, free) = (Math.Clamp(hidden, rise, MostRise), Math.Clamp(-hidden, 0f, free));
        }

        return rise > 0f ? rise : Math.Clamp(FindRiseForFriends(middle), -free, MathF.Max(0f, mayRise));
    }

    /// <returns>Below 0 if it should sink: whoever waits where they are about to land is seen before.</returns>
    private float FindRiseForFriends(Vector2 middle)
    {
        var wished = KeepInside(middle, WithFoes(middle, AboveFriends, NearFriends), BesideFoes);
        wished = KeepInside(wished, WithFoes(middle, NearFriends, BelowFriends), BesideFoes); // counts for more
        wished = KeepInside(wished, WithFoes(middle, NearFriends, NearFriends), BesideFoes); // and this for most
        return Math.Clamp(wished.Y - middle.Y, -MostRise, MostRise);
    }

    /// <summary>The heroes, and whoever is in the picture or above or below it, but no further from them.</summary>
    private Box WithFoes(Vector2 middle, float above, float below)
    {
        float side = engineCamera.VisibleSize.X * 0.5f;
        var all = figures;
        foreach (var foe in db.faction_dark.creaturesInRoom)
        {
            if (!foe.Exists() || foe is not { IsAlive: true, body: { } body } || MathF.Abs(body.CenterPointPosition.X - middle.X) > side)
                continue;
            var figure = body.ColliderBounds;
            if (figure.Min.Y < figures.Max.Y + above && figure.Max.Y > figures.Min.Y - below)
                all = all.With(figure);
        }

        return all;
    }

    /// <param name="corner">The lower right one of what covers foes.</param>
    /// <param name="lowest">What is seen of the room.</param>
    /// <param name="hero">His middle.</param>
    /// <param name="free">Units by which it may rise for his sake.</param>
    /// <param name="freeBelow">And by which it may sink, so that nobody gets under the display.</param>
    private static float FindRise(Vector2 corner, float lowest, Vector2 hero, float free, out float freeBelow)
    {
        float needed = 0f;
        freeBelow = MostSinkAlone;
        foreach (var foe in db.faction_dark.creaturesOnScreen)
        {
            if (!foe.Exists() || !foe.body.Exists())
                continue;
            var figure = foe.body.ColliderBounds;
            float hidden = figure.Max.Y + AirBelowDisplay - corner.Y;
            bool isBeside = figure.Min.X < corner.X + BesideDisplay;
            if (isBeside && hidden <= 0f)
                freeBelow = MathF.Min(freeBelow, -hidden);
            if (isBeside && hidden is > 0f and <= MostRise)
                needed = MathF.Max(needed, hidden);
            else if (figure.Min.Y > lowest && Vector2.Distance(foe.body.CenterPointPosition, hero) < FoesBelow)
                free = MathF.Min(free, figure.Min.Y - BelowFoes - lowest);
        }

        return Math.Clamp(needed, 0f, MathF.Max(0f, free));
    }
}
