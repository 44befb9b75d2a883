namespace Cindervale.Engine;

/// <summary>What the game may change about a recipe for one system.</summary>
internal record struct ParticleSettings()
{
    public Color Color = Color.White;
    public Color? OtherColor;
    public Vector2? ShapeSize;
    public Vector2 ShapePlace;
    public float? Aim;
    public Between Rise;
    public Vector2 Noise;
}
