namespace Cindervale;

// Whatever happens to somebody who plays alone, no edge of the picture and no display comes nearer to him than he is high: it gives way before him, as a cushion does. Friends share
// theirs (GameCamera.Sharing.cs): it would sway with each leap.
public sealed partial class GameCamera
{
    private const float Nearest = 2.2f; // units from a hero to an edge
    private const float Cushion = 1.3f, CushionInFight = 0.4f; // units before that in which an edge begins to give way: there the picture is as large as it has to be
    private const float PaceOfHolding = 24f; // part of the way for each second: a hero who lands doesn't jerk the picture

    private Vector2 held; // by how much edges have given way

    /// <param name="middle">Of the picture, as it would be if he could leave it.</param>
    /// <param name="delta">Seconds.</param>
    private void Hold(Vector2 middle, float delta)
    {
        var gives = Vector2.Zero;
        if (mode == GameCameraMode.Default && targetCreature?.body is { } hero && hero.Exists())
        {
            var figure = hero.ColliderBounds;
            var half = engineCamera.VisibleSize * 0.5f;
            Vector2 toUpper = middle + half - figure.Max, toLower = figure.Min - middle + half;
            float above = MathF.Max(Nearest, CoveredByDisplay(figure, middle.X, below: 0f));
            gives = new Vector2(Gives(toUpper.X, Nearest) - Gives(toLower.X, Nearest), Gives(toUpper.Y, above) - Gives(toLower.Y, Nearest));
        }

        held = Vector2.Lerp(held, gives, Math.Clamp(delta * PaceOfHolding, 0f, 1f));
        engineCamera.Lean += held;
    }

    /// <summary>More and more, and at last as much as he comes nearer.</summary>
    private float Gives(float distance, float nearest)
    {
        float cushion = float.Lerp(Cushion, CushionInFight, rest), into = nearest + cushion - distance;
        return into <= 0f ? 0f : into - cushion * (1f - MathF.Exp(-into / cushion));
    }
}
