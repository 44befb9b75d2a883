namespace Cindervale.Engine;

/// <summary>
/// A thin line of light around a whole figure, by which the eye finds it in any crowd. Draws all parts of the puppet on its object, and must lie behind them
/// unless it shines through what is before them. Its widths are those of a usual view: from further away it is as wide on the screen
/// (<see cref="Camera.WidthOfLines"/>).
/// </summary>
public sealed class PuppetRim : Drawable
{
    private const float ShadowWidth = 0.24f; // units
    private const float Thin = 0.04f; // units
    private const float InkOfShell = 0.04f; // units

    private static readonly Vector2[] ring = Directions(8);
    private static readonly Vector2[] corners = [new(1f, 1f), new(-1f, 1f), new(-1f, -1f), new(1f, -1f)]; // enough for a thin line
    private static readonly Vector2[] fineRing = Directions(16);

    // The end of what climbs is drawn in steps, each thinner than the last.
    private const int StepsOfTip = 5;
    private const float HeightOfTip = 0.3f; // units
    private const float ShareOfCore = 0.6f;
    private const float SoftEdge = 0.02f; // units

    public Color Color = Color.White;
    public float Width = 0.08f; // units

    /// <summary>0 to 1: how far a wider line has climbed up the first from the feet. At 1 it meets above the head.</summary>
    public float Risen;

    /// <summary>How far it reaches from the figure, in units.</summary>
    public float RisenWidth;

    /// <summary>Of its inner half.</summary>
    public Color Core = Color.White;

    /// <summary>Around the light. Dark, it keeps it off bright things behind.</summary>
    public Color Haze = Color.Hex("#0c0814");

    /// <summary>Of the haze; 0 for none.</summary>
    public float Shade = 1f;

    /// <summary>How far a hard shell reaches beyond all of that, in units; 0 for none.</summary>
    public float Shell;

    public Color ShellColor = Color.White;

    /// <summary>Between the figure and all of that, in units: light of its own colours stays apart from it. 0 for none.</summary>
    public float Gap;

    /// <summary>Seen over whatever hides the figure, if it lies before that; of itself the figure stays free.</summary>
    public bool ShinesThrough;

    /// <summary>No part of the figure is farther from its object, in units. Then nobody measures them all only to find out whether a camera sees any.</summary>
    public float Reach = float.PositiveInfinity;

    private Puppet Puppet => Object.Get<Puppet>()!;

    public override Box WorldBounds => float.IsFinite(Reach) ? Box.Around(Object.Position, new Vector2(2f * Reach))
        : Figure.Enlarged((ShadowWidth + RisenWidth + Shell + Gap) * (Camera.Main?.WidthOfLines ?? 1f));

    private Box Figure
    {
        get
        {
            var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
            foreach (var sprite in Puppet.Sprites)
            {
                var bounds = sprite.WorldBounds;
                (min, max) = (Vector2.Min(min, bounds.Min), Vector2.Max(max, bounds.Max));
            }

            return new Box(min, max);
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
        float scale = batch.Camera?.WidthOfLines ?? 1f;
        if (Shade > 0f)
        {
            DrawShapes(batch, ShadowWidth * scale, 0.1f * Shade, Haze.Straight, ring);
            DrawShapes(batch, ShadowWidth * 0.6f * scale, 0.14f * Shade, Haze.Straight, ring);
        }

        if (Shell > 0f)
        {
            float within = MathF.Max(Width, Risen > 0f ? RisenWidth : 0f) + Gap + Shell;
            DrawShapes(batch, (within + InkOfShell) * scale, 1f, Haze.Straight, fineRing);
            DrawShapes(batch, within * scale, 1f, ShellColor.Straight, fineRing);
        }

        if (Width > 0f)
            DrawShapes(batch, (Width + Gap) * scale, 1f, Color.Straight, Width < Thin ? corners : ring);
        if (Risen > 0f && batch.Camera is { } camera)
            DrawRisen(batch, camera, scale);
        if (Gap > 0f && Width > 0f)
            DrawShapes(batch, Gap * scale, 1f, Haze.Straight, ring);
    }

    private void DrawRisen(QuadBatch batch, Camera camera, float scale)
    {
        float gap = Gap * scale, widest = RisenWidth * scale + gap, softEdge = SoftEdge * scale, heightOfTip = HeightOfTip * scale;
        var figure = Figure;
        var bounds = figure.Enlarged(widest + softEdge);
        var toPixels = camera.ToPixels;
        float bottom = figure.Min.Y - widest, top = figure.Max.Y + widest;
        float from = bounds.Min.Y, to = float.Lerp(bottom - heightOfTip, top, Risen);
        for (int step = 0; step <= StepsOfTip; step++)
        {
            if (to > bottom)
            {
                float width = gap + (widest - gap) * (1f - step / (StepsOfTip + 1f));
                batch.PushClip(new Box(Vector2.Transform(bounds.Min with { Y = from }, toPixels), Vector2.Transform(bounds.Max with { Y = to }, toPixels)));
                DrawShapes(batch, width + softEdge, 0.16f, Color.Straight, ring);
                DrawShapes(batch, width, 1f, Color.Straight, fineRing);
                DrawShapes(batch, gap + (width - gap) * ShareOfCore, 1f, Core.Straight, fineRing);
                if (gap > 0f && Width == 0f) // nothing is dark where there is no light
                    DrawShapes(batch, gap, 1f, Haze.Straight, ring);
                batch.PopClip();
            }

            (from, to) = (MathF.Max(to, from), to + heightOfTip / StepsOfTip);
        }
    }

    private void DrawShapes(QuadBatch batch, float width, float opacity, uint filling, Vector2[] directions)
    {
        Span<Vector2> offsets = stackalloc Vector2[directions.Length];
        for (int i = 0; i < directions.Length; i++)
            offsets[i] = directions[i] * width;
        foreach (var sprite in Puppet.Sprites)
        {
            if (sprite.IsRunning)
                sprite.DrawShape(batch, offsets, opacity, filling);
        }
    }

    private static Vector2[] Directions(int count) => [.. Enumerable.Range(0, count).Select(i => Turn.Direction(i * 360f / count))];
}
