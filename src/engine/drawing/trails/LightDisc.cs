namespace Cindervale.Engine;

/// <summary>A round field of light around its object, in which a stronger one grows from the middle to the edge.</summary>
public sealed class LightDisc : Drawable
{
    private const float LightInMiddle = 0.45f; // of that at the edge

    public float Radius = 1f; // units
    public Color Color = Color.White.WithAlpha(0.2f);

    /// <summary>0 to 1: how far the stronger light has come.</summary>
    public float Grown;

    /// <summary>It is added to the other.</summary>
    public Color ColorOfGrown = Color.White.WithAlpha(0.2f);

    public override Box WorldBounds => new Box(Object.Position, Object.Position).Enlarged(Radius);

    internal override void Draw(QuadBatch batch)
    {
        Draw(batch, Radius, Color);
        if (Grown > 0f)
            Draw(batch, Radius * Grown, ColorOfGrown);
    }

    private void Draw(QuadBatch batch, float radius, Color color)
    {
        var centre = Object.Position;
        var (middle, edge) = (color.WithAlpha(color.A * LightInMiddle).Packed, color.Packed);
        for (int i = 0; i < LightRing.Pieces; i++)
        {
            batch.Add(centre + LightRing.directions[i] * radius, centre + LightRing.directions[i + 1] * radius, centre, centre, Texture.White, Vector2.Zero, Vector2.One,
                edge, edge, middle, middle);
        }
    }
}
