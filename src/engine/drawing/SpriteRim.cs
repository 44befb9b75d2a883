namespace Cindervale.Engine;

/// <summary>
/// A line of two colours around the <see cref="Sprite"/> on its object: what is small, and fast, and must be seen all the same, also from far away
/// (<see cref="Camera.WidthOfLines"/>). Lies behind it.
/// </summary>
public sealed class SpriteRim : Drawable
{
    private const float ShareOfCore = 0.55f;
    private const float WidthOfEdge = 0.06f; // units
    private const int Directions = 12;

    private static readonly Vector2[] ring = [.. Enumerable.Range(0, Directions).Select(static i => Turn.Direction(i * 360f / Directions))];

    public Color Color = Color.White;

    /// <summary>Of its inner half.</summary>
    public Color Core = Color.White;

    public float Width = 0.08f; // units

    /// <summary>A dark line around the others: with it they are seen on every wall.</summary>
    public bool HasDarkEdge;

    /// <summary>Where they are, it is open: it can lie before somebody who stands behind them.</summary>
    public IReadOnlyList<Sprite> NotOn = [];

    private Sprite Sprite => field ??= Object.Get<Sprite>()!;

    public override Box WorldBounds => Sprite.WorldBounds.Enlarged((Width + WidthOfEdge) * (Camera.Main?.WidthOfLines ?? 1f));

    internal override bool HasContent => Sprite.HasContent;

    internal override void Draw(QuadBatch batch)
    {
        if (NotOn.Count == 0)
        {
            Sprite.BeginMasked(batch);
            DrawLines(batch);
            Sprite.EndMasked(batch);
            return;
        }

        MarkHoles(batch, Stencil.MarkFigure);
        batch.Use(Stencil.OutsideFigure);
        DrawLines(batch);
        MarkHoles(batch, Stencil.WipeFigure);
        batch.Use(Stencil.None);
    }

    private void MarkHoles(QuadBatch batch, Stencil mark)
    {
        batch.Use(mark);
        for (int i = 0; i < NotOn.Count; i++)
        {
            if (NotOn[i].IsRunning)
                NotOn[i].DrawShape(batch, [Vector2.Zero], alpha: 1f, filling: 0);
        }
    }

    private void DrawLines(QuadBatch batch)
    {
        float scale = batch.Camera?.WidthOfLines ?? 1f, width = Width * scale;
        if (HasDarkEdge)
            DrawLine(batch, width + WidthOfEdge * scale, LightRing.DarkEdge);
        DrawLine(batch, width, Color);
        DrawLine(batch, width * ShareOfCore, Core);
    }

    private void DrawLine(QuadBatch batch, float width, Color color)
    {
        Span<Vector2> offsets = stackalloc Vector2[Directions];
        for (int i = 0; i < Directions; i++)
            offsets[i] = ring[i] * width;
        Sprite.DrawShape(batch, offsets, alpha: 1f, color.Straight);
    }
}
