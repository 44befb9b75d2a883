namespace Cindervale.Engine;

/// <summary>
/// A thin line of light around a whole figure, by which the eye finds it in any crowd. Draws all parts of the puppet on its object, and must lie behind them
/// unless it shines through what is before them.
/// </summary>
public sealed class PuppetRim : Drawable
{
    private const float ShadowWidth = 0.24f; // units

    private static readonly Vector2[] ring = Directions(8);
    private static readonly Vector2[] fineRing = Directions(32); // far from the figure, eight corners would be seen
    private const float WidthOfRing = 0.06f, BandOfRing = 0.05f; // units

    public Color Color = Color.White;
    public float Width = 0.08f; // units

    /// <summary>Of a second line outside the first, which it sets off from any ground.</summary>
    public Color Band = Color.Clear;

    /// <summary>How far from the figure the second line reaches, in units; none if that is not beyond the first.</summary>
    public float WidthOfBand;

    /// <summary>Around the light. Dark, it keeps it off bright things behind.</summary>
    public Color Haze = Color.Hex("#0c0814");

    /// <summary>Of the haze; 0 for none.</summary>
    public float Shade = 1f;

    /// <summary>Units around the figure at which a second, thin line follows its outline; none within the first.</summary>
    public float Ring;

    /// <summary>Seen over whatever hides the figure, if it lies before that; of itself the figure stays free.</summary>
    public bool ShinesThrough;

    /// <summary>How far from the figure it is drawn, in units: a place to which it is about to go.</summary>
    public Vector2 Aside;

    /// <summary>Lies evenly on the whole figure, of one that shines through.</summary>
    public Color Veil = Color.Clear;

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

            var reach = new Vector2(MathF.Max(ShadowWidth, Ring + BandOfRing));
            return new Box(min + Aside - reach, max + Aside + reach);
        }
    }

    internal override void Draw(QuadBatch batch)
    {
        if (Ring > Width)
            DrawRing(batch);
        if (!ShinesThrough)
        {
            DrawLine(batch);
            return;
        }

        batch.Use(Stencil.MarkFigure);
        DrawFigure(batch);
        batch.Use(Stencil.OutsideFigure);
        DrawLine(batch);
        if (Veil.A > 0f)
        {
            batch.Use(Stencil.InsideFigure);
            batch.Add(Matrix3x2.Identity, WorldBounds, Texture.White, Vector2.Zero, Vector2.One, Veil.Packed);
        }

        batch.Use(Stencil.WipeFigure);
        DrawFigure(batch);
        batch.Use(Stencil.None);
    }

    private void DrawRing(QuadBatch batch)
    {
        batch.Use(Stencil.MarkFigure);
        DrawShapes(batch, Ring - WidthOfRing, 1f, filling: 0, fineRing);
        batch.Use(Stencil.OutsideFigure);
        if (Band.A > 0f)
            DrawShapes(batch, Ring + BandOfRing, 1f, Band.Straight, fineRing);
        DrawShapes(batch, Ring, 1f, Color.Straight, fineRing);
        batch.Use(Stencil.WipeFigure);
        DrawShapes(batch, Ring - WidthOfRing, 1f, filling: 0, fineRing);
        batch.Use(Stencil.None);
    }

    private void DrawFigure(QuadBatch batch)
    {
        foreach (var sprite in Puppet.Sprites)
        {
            if (sprite.IsRunning)
                sprite.DrawShape(batch, [Aside], alpha: 1f, filling: 0);
        }
    }

    private void DrawLine(QuadBatch batch)
    {
        if (Shade > 0f)
        {
            DrawShapes(batch, ShadowWidth, 0.1f * Shade, Haze.Straight, ring);
            DrawShapes(batch, ShadowWidth * 0.6f, 0.14f * Shade, Haze.Straight, ring);
        }

        if (WidthOfBand > Width)
            DrawShapes(batch, WidthOfBand, 1f, Band.Straight, ring);
        DrawShapes(batch, Width, 1f, Color.Straight, ring);
    }

    private void DrawShapes(QuadBatch batch, float width, float opacity, uint filling, Vector2[] directions)
    {
        Span<Vector2> offsets = stackalloc Vector2[directions.Length];
        for (int i = 0; i < directions.Length; i++)
            offsets[i] = Aside + directions[i] * width;
        foreach (var sprite in Puppet.Sprites)
        {
            if (sprite.IsRunning)
                sprite.DrawShape(batch, offsets, opacity, filling);
        }
    }

    private static Vector2[] Directions(int count) => [.. Enumerable.Range(0, count).Select(i => Turn.Direction(i * 360f / count))];
}
