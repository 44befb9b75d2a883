namespace Cindervale;

/// <summary>What shines through a large window and lays its beams across the room.</summary>
public readonly record struct EveningLight(Color Glow, Color Beams)
{
    public static readonly EveningLight OfVale = new(Color.Hex("#ff4a38"), Color.Hex("#ff9a6a"));
    public static readonly EveningLight OfMoon = new(Color.Hex("#3f74ff"), Color.Hex("#9cc4ff"));

    private static readonly (float X, float Width, float Strength)[] beams = [(-1.6f, 0.9f, 0.46f), (0.36f, 0.68f, 0.4f), (1.72f, 0.3f, 0.36f)];

    /// <param name="to">Where it hangs.</param>
    /// <param name="sill">The middle of the lower edge of the window.</param>
    /// <param name="size">Of the window; 1 for the largest.</param>
    /// <param name="toEast">Where its beams fall.</param>
    /// <param name="glow">Lies over the window.</param>
    public SceneObject Shine(SceneObject to, Vector2 sill, float size, bool toEast, out Sprite glow)
    {
        var evening = new SceneObject("evening", to) { LocalPosition = sill, LocalScale = new Vector2(toEast ? -size : size, size) };
        glow = Lights.AddGlow(evening, new Vector2(0.3f, 2.6f), 4.2f, Glow.WithAlpha(0.24f), SortingLayers.BlockFade, 41);
        foreach (var (x, width, strength) in beams)
        {
            var beam = evening.AddPicture("fx/light_shaft", new Vector2(x, 4.6f), SortingLayers.BlockFade, 30); // the window lies over their beginning
            beam.Object.SetLocalPlacement(beam.Object.LocalPosition, -35f, new Vector2(width, 2.7f));
            beam.Blend = Blend.Additive;
            beam.Tint = Beams.WithAlpha(strength);
        }

        return evening;
    }
}
