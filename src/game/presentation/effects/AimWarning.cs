namespace Cindervale;

/// <summary>Shows whom a foe is about to strike from afar, where nobody sees anything fly: a thin line from his hand, brighter until the stroke comes. Or on whom something falls.</summary>
public sealed class AimWarning : CinderBehaviour
{
    public const float Duration = 0.45f; // seconds

    private const float Width = 0.24f, WidthOfEdge = 0.05f; // units

    private LightLine line = null!;
    private int lastShown;

    /// <summary>For this frame.</summary>
    /// <param name="striker">Who will strike, or what.</param>
    /// <param name="from">His hand.</param>
    /// <param name="to">Whom it will hurt.</param>
    /// <param name="secondsLeft">Not more than <see cref="Duration"/>.</param>
    public static void Show(SceneObject striker, Vector2 from, Vector2 to, float secondsLeft)
    {
        var warning = striker.Get<AimWarning>() ?? striker.Add(
            new AimWarning { line = striker.Add(new LightLine { SortingLayer = SortingLayers.Danger, WidthOfEdge = WidthOfEdge }) });
        warning.Enabled = warning.line.Enabled = true;
        warning.lastShown = Clock.FrameNumber;
        warning.Draw(from, to, 1f - MathF.Pow(Math.Clamp(secondsLeft / Duration, 0f, 1f), 2f));
    }

    private void Draw(Vector2 from, Vector2 to, float strength)
    {
        (line.From, line.To, line.Width) = (from, to, Width * strength);
        line.Color = CreatureTellProfile.Red.glowColor.WithAlpha(0.7f * strength);
        line.Core = CreatureTellProfile.Red.eyeColor.WithAlpha(strength);
    }

    /// <summary>He has struck, was struck, or sees nobody any more.</summary>
    public override void Late()
    {
        if (lastShown != Clock.FrameNumber)
            Enabled = line.Enabled = false;
    }
}
