namespace Cindervale.Engine;

/// <summary>A thin straight line of light between two places of the world, pointed at both ends.</summary>
public sealed class LightLine : Drawable
{
    private const float WidthOfCore = 0.4f;

    public Vector2 From, To;
    public float Width = 0.12f; // units, in its middle
    public Color Color = Color.White;
    public Color Core = Color.White;

    public override Box WorldBounds => new Box(Vector2.Min(From, To), Vector2.Max(From, To)).Enlarged(Width);

    internal override void Draw(QuadBatch batch)
    {
        Draw(batch, Width, Color.Packed);
        Draw(batch, Width * WidthOfCore, Core.Packed);
    }

    private void Draw(QuadBatch batch, float width, uint color)
    {
        var way = To - From;
        if (way == Vector2.Zero)
            return;
        var (middle, side) = ((From + To) * 0.5f, Vector2.Normalize(new Vector2(-way.Y, way.X)) * (width * 0.5f));
        batch.Add(From, middle + side, To, middle - side, Texture.White, Vector2.Zero, Vector2.One, color, color, color, color);
    }
}
