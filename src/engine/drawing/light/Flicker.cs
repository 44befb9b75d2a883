namespace Cindervale.Engine;

/// <summary>Lets flames dance and their light waver: its object, and the sprites on it and below, as they were when it began.</summary>
public sealed class Flicker : Component
{
    private readonly List<Sprite> sprites = [];
    private readonly List<Color> tints = [];
    private Vector2 scale;
    private float angle;
    private float phase;

    /// <summary>Part of the brightness that comes and goes.</summary>
    public float Brightness = 0.12f;

    /// <summary>Part of the size that comes and goes; a flame grows upwards only.</summary>
    public Vector2 Growth = new(0.04f);

    /// <summary>Degrees to either side.</summary>
    public float Sway;

    /// <summary>Goes on while the game is paused.</summary>
    public bool IsUnscaled;

    public override void FirstFrame()
    {
        Object.GetAllBelow(sprites);
        foreach (var sprite in sprites)
            tints.Add(sprite.Tint);
        (scale, angle) = (Object.LocalScale, Object.LocalAngle);
        phase = (Object.Position.X * 1.7f + Object.Position.Y * 2.3f) % MathF.Tau; // no two torches of a room burn alike
    }

    public override void Frame()
    {
        if (!sprites.Exists(static sprite => sprite.IsVisible))
            return; // a room has dozens of torches that nobody sees
        float time = (IsUnscaled ? Clock.UnscaledTime : Clock.Time) + phase * 10f;
        // Three waves whose lengths never meet look like chance and cost nothing.
        float wave = (MathF.Sin(time * 11f) + MathF.Sin(time * 17.3f + phase) + MathF.Sin(time * 5.1f)) / 3f;
        Object.LocalScale = scale * (Vector2.One + Growth * wave);
        if (Sway != 0f)
            Object.LocalAngle = angle + Sway * (MathF.Sin(time * 4.3f) + MathF.Sin(time * 9.7f)) * 0.5f;
        for (int i = 0; i < sprites.Count; i++)
            sprites[i].Tint = tints[i].WithAlpha(tints[i].A * (1f + Brightness * wave));
    }
}
