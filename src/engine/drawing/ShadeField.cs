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

    public override Box WorldBounds => Area.Transformed(Object.WorldMatrix);
    internal override bool HasContent => DensityAt != null;

    internal override void Draw(QuadBatch batch)
    {
        var matrix = Object.WorldMatrix;
        if (DensityAt == null || !Matrix3x2.Invert(matrix, out var toLocal))
            return;
        var view = batch.Camera!.View.Transformed(toLocal).Shared(Area);
        var (first, last) = (Round(view.Min / TileSize), Round(view.Max / TileSize));
        for (float y = first.Y; y <= last.Y; y++)
        {
            var (left, upperLeft) = (DensityAt(new Vector2(first.X, y)), DensityAt(new Vector2(first.X, y + 1f)));
            for (float x = first.X; x <= last.X; x++)
            {
                var (right, upperRight) = (DensityAt(new Vector2(x + 1f, y)), DensityAt(new Vector2(x + 1f, y + 1f)));
                if (left + upperLeft + right + upperRight > 0f)
                {
                    batch.Add(Corner(x, y + 1f), Corner(x + 1f, y + 1f), Corner(x + 1f, y), Corner(x, y), Texture.White, Vector2.Zero, Vector2.One,
                        Shade(upperLeft), Shade(upperRight), Shade(right), Shade(left));
                }

                (left, upperLeft) = (right, upperRight);
            }
        }

        Vector2 Corner(float x, float y) => Vector2.Transform(new Vector2(x - 0.5f, y - 0.5f) * TileSize, matrix);
        uint Shade(float density) => Color.WithAlpha(Color.A * density).Packed;
        static Vector2 Round(Vector2 place) => new(MathF.Round(place.X), MathF.Round(place.Y));
    }
}
