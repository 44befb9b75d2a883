namespace Cindervale;

// The display of whoever plays alone takes a corner of the picture. Foes who come there in a fight are brought out from under it: the eye rises a little.
public sealed partial class GameCamera
{
    private const float MostRise = 3.4f, AirBelowDisplay = 0.6f, BesideDisplay = 1f; // units
    private const float BelowHero = 4.6f, BelowFoes = 0.4f; // units that are still seen
    private const float FoesBelow = 9f; // units from the hero: so far down one looks for them
    private const float PaceOfRise = 3.2f; // part of the way for each second, twice
    private const float StaysRisen = 1.5f; // seconds: foes who hop about there don't make the picture sway

    private float rise, risesTo, risen; // where it should be, on its way there, and where it is
    private readonly Timer riseTimer = new();

    /// <returns>By how much it has risen.</returns>
    private float RiseAboveFoes(float delta)
    {
        bool mayRise = mode == GameCameraMode.Default && targetCreature != null && game.activeHumanPlayers.Count == 1
            && (game.fightWatch.IsOn || game.fightWatch.FoesAreNear); // the picture has settled when they strike
        float wished = mayRise ? FindRise(targetPosition + leansTo) : 0f;
        if (wished > rise || riseTimer.IsDone)
            rise = wished;
        if (wished > 0f && wished >= rise)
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
        float lowest = middle.Y - engineCamera.Size, needed = 0f, free = hero.CenterPointPosition.Y - BelowHero * closeness - lowest;
        foreach (var foe in db.faction_dark.creaturesOnScreen)
        {
            if (!foe.Exists() || !foe.body.Exists())
                continue;
            var figure = foe.body.ColliderBounds;
            float hidden = figure.Max.Y + AirBelowDisplay - corner.Y;
            if (figure.Min.X < corner.X + BesideDisplay && hidden is > 0f and <= MostRise)
                needed = MathF.Max(needed, hidden);
            else if (figure.Min.Y > lowest && Vector2.Distance(foe.body.CenterPointPosition, hero.CenterPointPosition) < FoesBelow)
                free = MathF.Min(free, figure.Min.Y - BelowFoes - lowest);
        }

        return Math.Clamp(needed, 0f, MathF.Max(0f, free));
    }
}
