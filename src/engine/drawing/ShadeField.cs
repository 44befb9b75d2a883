namespace Cindervale.Engine;

/// <summary>
/// One colour laid over square cells: as dense at each of their corners as somebody says, and even between them. Only what is in view is asked for and drawn.
/// </summary>
public sealed class ShadeField : Drawable
{
    /// <summary>The width of a cell in units. Cell 0, 0 lies around the place of its object.</summary>
    public float TileSize = 1f;

    public Color Color;

    /// <summary>How far it reaches, in its own units.</summary>
    [Own] public Box Area;

    /// <summary>From 0 to 1, for the lower left corner of a cell.</summary>
    [Own] public Func<Vector2, float>? DensityAt;

    private (Vector2 Place, uint Shade)[] lower = [], upper = []; // corners of the row that is being drawn: each belongs to four cells

    public override Box WorldBounds => Area.Transformed(Object.WorldMatrix);
    internal override bool HasContent => DensityAt != null;

    internal override void Draw(QuadBatch batch)
    {
        var matrix = Object.WorldMatrix;
        if (DensityAt == null || !Matrix3x2.Invert(matrix, out var toLocal))
            return;
        var view = batch.Camera!.View.Transformed(toLocal).Shared(Area);
        var (first, last) = (Round(view.Min / TileSize), Round(view.Max / TileSize));
        int corners = (int)(last.X - first.X) + 2;
        if (corners > upper.Length)
            (lower, upper) = (new (Vector2, uint)[corners], new (Vector2, uint)[corners]);
        for (float y = first.Y; y <= last.Y + 1f; y++)
        {
            (lower, upper) = (upper, lower);
            for (int i = 0; i < corners; i++)
            {
                var corner = new Vector2(first.X + i, y);
                upper[i] = (Vector2.Transform((corner - new Vector2(0.5f)) * TileSize, matrix), Color.WithAlpha(Color.A * DensityAt(corner)).Packed);
            }

            if (y == first.Y)
                continue;
            for (int i = 1; i < corners; i++)
            {
                var (a, b, c, d) = (upper[i - 1], upper[i], lower[i], lower[i - 1]);
                if ((a.Shade | b.Shade | c.Shade | d.Shade) != 0)
                    batch.Add(a.Place, b.Place, c.Place, d.Place, Texture.White, Vector2.Zero, Vector2.One, a.Shade, b.Shade, c.Shade, d.Shade);
            }
        }

        static Vector2 Round(Vector2 place) => new(MathF.Round(place.X), MathF.Round(place.Y));
    }
}
