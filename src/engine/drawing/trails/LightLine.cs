namespace Cindervale.Engine;

/// <summary>
/// A thin straight line of light between two places of the world, pointed at both ends. From far away it is as wide on the screen as from nearby. With dark edges
/// it is seen on every wall, also before fire.
/// </summary>
public sealed class LightLine : Drawable
{
    private const float WidthOfCore = 0.4f;

    public Vector2 From, To;
    public float Width = 0.12f; // units, in its middle
    public float WidthAtStart; // it ends in a point
    public float WidthOfEdge; // of the dark one on each side
    public Color Color = Color.White;
    public Color Core = Color.White;

    public override Box WorldBounds =>
        new Box(Vector2.Min(From, To), Vector2.Max(From, To)).Enlarged((MathF.Max(Width, WidthAtStart) + WidthOfEdge) * (Camera.Main?.WidthOfLines ?? 1f));

    internal override void Draw(QuadBatch batch)
    {
        float width = batch.Camera?.WidthOfLines ?? 1f;
        if (WidthOfEdge > 0f)
            Draw(batch, width, WidthOfEdge * 2f, LightRing.DarkEdge.WithAlpha(Color.A * LightRing.DensityOfEdge).Packed);
        Draw(batch, width, 0f, Color.Packed);
        Draw(batch, width * WidthOfCore, 0f, Core.Packed);
    }

    private void Draw(QuadBatch batch, float share, float wider, uint color)
    {
        var way = To - From;
        if (way == Vector2.Zero)
            return;
        var (middle, side) = ((From + To) * 0.5f, Vector2.Normalize(new Vector2(-way.Y, way.X)) * (share * 0.5f));
        var (widest, start) = (side * (Width + wider), side * (WidthAtStart + wider));
        batch.Add(From + start, middle + widest, middle - widest, From - start, Texture.White, Vector2.Zero, Vector2.One, color, color, color, color);
        batch.Add(middle + widest, To, To, middle - widest, Texture.White, Vector2.Zero, Vector2.One, color, color, color, color);
    }
}
