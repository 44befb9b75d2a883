namespace Cindervale.Engine;

/// <summary>Where somebody will stand in a moment: his outline, in the pose that he has now, and in it himself, as if of coloured glass. Light rises in it from the feet.</summary>
public sealed class PuppetGhost : Drawable
{
    private const float ShareOfCore = 0.5f;
    private const float SoftEdge = 0.25f; // units, at the top of the light
    private const int Directions = 12;
    private const float DensityOfFigure = 0.2f, DensityOfGlass = 0.35f;

    private readonly List<Sprite> parts = [];

    private static readonly Vector2[] ring = [.. Enumerable.Range(0, Directions).Select(static i => Turn.Direction(i * 360f / Directions))];

    /// <summary>It stands where the object of this is.</summary>
    public required Puppet Puppet { get; init; }

    /// <summary>In his hand.</summary>
    public Sprite? Held;

    /// <summary>From him to his ghost.</summary>
    public Vector2 Way;

    /// <summary>He will look to his other side there.</summary>
    public bool IsTurned;

    public float Width = 0.08f; // units
    public Color Color = Color.White;

    /// <summary>Of the inner half of its line.</summary>
    public Color Core = Color.White;

    /// <summary>Rises in him.</summary>
    public Color Light;

    /// <summary>0 to 1.</summary>
    public float Risen;

    public override Box WorldBounds
    {
        get
        {
            var figure = Figure;
            var (min, max) = (Placed(figure.Min), Placed(figure.Max));
            return new Box(Vector2.Min(min, max), Vector2.Max(min, max)).Enlarged(Width * (Camera.Main?.WidthOfLines ?? 1f));
        }
    }

    private Box Figure
    {
        get
        {
            var all = Puppet.Sprites[0].WorldBounds;
            foreach (var sprite in Puppet.Sprites)
            {
                if (sprite.IsRunning)
                    all = all.With(sprite.WorldBounds);
            }

            return Held == null ? all : all.With(Held.WorldBounds);
        }
    }

    private Vector2 Placed(Vector2 point) => Way + (IsTurned ? point with { X = 2f * Puppet.Object.Position.X - point.X } : point);

    internal override void Draw(QuadBatch batch)
    {
        int first = batch.Filling.Quads;
        float width = Width * (batch.Camera?.WidthOfLines ?? 1f);
        Span<Vector2> outer = stackalloc Vector2[Directions], inner = stackalloc Vector2[Directions];
        for (int i = 0; i < Directions; i++)
            (outer[i], inner[i]) = (ring[i] * width, ring[i] * (width * ShareOfCore));

        FindParts();
        batch.Use(Stencil.MarkFigure);
        DrawShapes(batch, [Vector2.Zero], filling: 0);
        batch.Use(Stencil.OutsideFigure);
        DrawShapes(batch, outer, Color.Straight);
        DrawShapes(batch, inner, Core.Straight);
        batch.Use(Stencil.InsideFigure);
        DrawGlass(batch);
        DrawLight(batch);
        DrawShapes(batch, [Vector2.Zero], filling: 0, DensityOfFigure); // of an outline alone nobody would know who it is
        batch.Use(Stencil.WipeFigure);
        DrawShapes(batch, [Vector2.Zero], filling: 0);
        batch.Use(Stencil.None);
        batch.Move(first, Way, IsTurned ? Puppet.Object.Position.X : null);
    }

    private void FindParts()
    {
        parts.Clear();
        foreach (var sprite in Puppet.Sprites)
        {
            if (sprite.IsRunning)
                parts.Add(sprite);
        }

        if (Held is { IsRunning: true })
            parts.Add(Held);
        parts.Sort(static (a, b) => a.sortKey.CompareTo(b.sortKey));
    }

    private void DrawShapes(QuadBatch batch, ReadOnlySpan<Vector2> offsets, uint filling, float alpha = 1f)
    {
        foreach (var part in parts)
            part.DrawShape(batch, offsets, alpha, filling);
    }

    /// <summary>Of one colour: it is no second foe.</summary>
    private void DrawGlass(QuadBatch batch)
    {
        var (figure, color) = (Figure, Color.WithAlpha(DensityOfGlass));
        Fill(batch, figure, figure.Min.Y, figure.Max.Y, color, color);
    }

    private void DrawLight(QuadBatch batch)
    {
        var figure = Figure;
        float top = float.Lerp(figure.Min.Y, figure.Max.Y + SoftEdge, Risen);
        Fill(batch, figure, figure.Min.Y, top - SoftEdge, Light, Light);
        Fill(batch, figure, MathF.Max(figure.Min.Y, top - SoftEdge), top, Light, Light.WithAlpha(0f));
    }

    private static void Fill(QuadBatch batch, in Box figure, float from, float to, Color below, Color above)
    {
        if (to <= from)
            return;
        uint lower = below.Packed, upper = above.Packed;
        batch.Add(new Vector2(figure.Min.X, to), new Vector2(figure.Max.X, to), new Vector2(figure.Max.X, from), new Vector2(figure.Min.X, from), Texture.White,
            Vector2.Zero, Vector2.One, upper, upper, lower, lower);
    }
}
