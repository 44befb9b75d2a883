namespace Cindervale;

// A fight is a held shot: whoever plays alone crosses the picture with his lunges and hops, and takes it along only where he would get too far from where it wants to be.
// No edge of it and no display comes nearer to him than he is high: it gives way before him, as a cushion does. Friends share theirs (GameCamera.Sharing.cs).
public sealed partial class GameCamera
{
    private const float Nearest = 2.2f; // units from a hero to an edge
    private const float Cushion = 1.3f, CushionInFight = 0.4f; // units before that in which an edge begins to give way: there the picture is as large as it has to be
    private const float PaceOfHolding = 24f; // part of the way for each second: a hero who lands doesn't jerk the picture

    private static readonly Vector2 play = new(1.5f, 1.1f); // units to each side, in a fight
    private const float SettlesIn = 3f; // seconds: first it goes to the fight
    private const float PaceOfPlay = 9f; // part of the way for each second: it neither starts nor stops at once

    private Vector2 held; // by how much edges have given way, and the shot is held
    private Vector2 gaveWay;
    private float settled; // from 0 to 1
    private Vector2 restsAt, shotAt; // in the room: where the shot would be, and where it is

    /// <param name="middle">Of the picture, as it would be if he could leave it.</param>
    /// <param name="delta">Seconds.</param>
    private void Hold(Vector2 middle, float delta)
    {
        var (gives, shot) = (Vector2.Zero, middle);
        if (mode == GameCameraMode.Default && targetCreature?.body is { } hero && hero.Exists())
        {
            shot = HoldShot(middle, delta);
            var figure = hero.ColliderBounds;
            var half = engineCamera.VisibleSize * 0.5f;
            Vector2 toUpper = shot + half - figure.Max, toLower = figure.Min - shot + half;
            float above = MathF.Max(Nearest, CoveredByDisplay(figure, shot.X, below: 0f));
            gives = new Vector2(Gives(toUpper.X, Nearest) - Gives(toLower.X, Nearest), Gives(toUpper.Y, above) - Gives(toLower.Y, Nearest));
        }
        else
        {
            restsAt = shotAt = middle;
        }

        gaveWay = Vector2.Lerp(gaveWay, gives, Math.Clamp(delta * PaceOfHolding, 0f, 1f));
        held = gaveWay + shot - middle;
        engineCamera.Lean += held;
    }

    private Vector2 HoldShot(Vector2 middle, float delta)
    {
        settled = stage == null ? 0f : MathF.Min(1f, settled + delta / SettlesIn);
        var free = play * (rest * settled * settled);
        restsAt = Vector2.Clamp(restsAt, middle - free, middle + free);
        if (threats is { } burning)
        {
            var half = engineCamera.VisibleSize * 0.5f;
            restsAt = new Vector2(new Leeway(burning.Max.X - half.X, burning.Min.X + half.X).Keep(restsAt.X), new Leeway(burning.Max.Y - half.Y, burning.Min.Y + half.Y).Keep(restsAt.Y));
        }

        return shotAt = Vector2.Lerp(middle, Vector2.Lerp(shotAt, restsAt, Math.Clamp(delta * PaceOfPlay, 0f, 1f)), rest);
    }

    /// <summary>More and more, and at last as much as he comes nearer.</summary>
    private float Gives(float distance, float nearest)
    {
        float cushion = float.Lerp(Cushion, CushionInFight, rest), into = nearest + cushion - distance;
        return into <= 0f ? 0f : into - cushion * (1f - MathF.Exp(-into / cushion));
    }
}
