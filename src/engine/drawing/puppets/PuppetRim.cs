namespace Cindervale.Engine;

/// <summary>
/// A thin line of light around a whole figure, by which the eye finds it in any crowd. Draws all parts of the puppet on its object, and must lie behind them
/// unless it shines through what is before them.
/// </summary>
public sealed class PuppetRim : Drawable
{
    private const float ShadowWidth = 0.24f; // units

    private static readonly Vector2[] ring = [.. Enumerable.Range(0, 8).Select(static i => Turn.Direction(i * 45f))];

    public Color Color = Color.White;
    public float Width = 0.08f; // units

    /// <summary>Around the light. Dark, it keeps it off bright things behind.</summary>
    public Color Haze = Color.Hex("#0c0814");

    /// <summary>Of the haze; 0 for none.</summary>
    public float Shade = 1f;

    /// <summary>Seen over whatever hides the figure, if it lies before that; of itself the figure stays free.</summary>
    public bool ShinesThrough;

    private Puppet Puppet => Object.Get<Puppet>()!;

    public override Box WorldBounds
    {
        get
        {
            var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
            foreach (var sprite in Puppet.Sprites)
            {
                var bounds = sprite.WorldBounds;
                (min, max) = (Vector2.Min(min, bounds.Min), Vector2.Max(max, bounds.Max));
            }

            return new Box(min, max).Enlarged(ShadowWidth);
        }
    }

    internal override void Draw(QuadBatch batch)
    {
        if (!ShinesThrough)
        {
            DrawLine(batch);
            return;
        }

        batch.Use(Stencil.MarkFigure);
        DrawFigure(batch);
        batch.Use(Stencil.OutsideFigure);
        DrawLine(batch);
        batch.Use(Stencil.WipeFigure);
        DrawFigure(batch);
        batch.Use(Stencil.None);
    }

    private void DrawFigure(QuadBatch batch)
    {
        foreach (var sprite in Puppet.Sprites)
        {
            if (sprite.IsRunning)
                sprite.DrawShape(batch, [Vector2.Zero], alpha: 1f, filling: 0);
        }
    }

    private void DrawLine(QuadBatch batch)
    {
        if (Shade > 0f)
        {
            DrawShapes(batch, ShadowWidth, 0.1f * Shade, Haze.Straight);
            DrawShapes(batch, ShadowWidth * 0.6f, 0.14f * Shade, Haze.Straight);
        }

        DrawShapes(batch, Width, 1f, Color.Straight);
    }

    private void DrawShapes(QuadBatch batch, float width, float opacity, uint filling)
    {
        Span<Vector2> offsets = stackalloc Vector2[8];
        for (int i = 0; i < ring.Length; i++)
            offsets[i] = ring[i] * width;
        foreach (var sprite in Puppet.Sprites)
        {
            if (sprite.IsRunning)
                sprite.DrawShape(batch, offsets, opacity, filling);
        }
    }
}
