namespace Cindervale.Engine;

/// <summary>
/// Square tiles, without end if nobody sets one. Only those in view are asked for and drawn, so a field costs the same however far it reaches.
/// </summary>
public sealed class TileField : Drawable
{
    private static readonly Box everywhere = new(new Vector2(float.NegativeInfinity), new Vector2(float.PositiveInfinity));

    /// <summary>The width of a tile in units. Cell 0, 0 lies around the place of its object.</summary>
    public float TileSize = 1f;

    /// <summary>How far it reaches, in its own units: other cameras may look at other places of the same world.</summary>
    [Own] public Box? Area;

    /// <summary>Shows only where a <see cref="SpriteMask"/> covers it.</summary>
    public bool OnlyInsideMasks;

    /// <summary>What lies in a cell, hung from its upper left corner; null leaves it empty.</summary>
    [Own] public Func<Vector2, (Picture? Picture, Color Tint)>? TileAt;

    public override Box WorldBounds => Area is { } area ? area.Transformed(Object.WorldMatrix) : everywhere;
    internal override bool HasContent => TileAt != null;

    internal override void Draw(QuadBatch batch)
    {
        var matrix = Object.WorldMatrix;
        if (TileAt == null || !Matrix3x2.Invert(matrix, out var toLocal))
            return;
        var view = batch.Camera!.View.Transformed(toLocal);
        var (first, last) = (Round(view.Min / TileSize), Round(view.Max / TileSize));
        batch.Use(OnlyInsideMasks ? Stencil.InsideMarks : Stencil.None);
        for (float y = first.Y; y <= last.Y; y++)
        {
            for (float x = first.X; x <= last.X; x++)
            {
                var (picture, tint) = TileAt(new Vector2(x, y));
                if (picture is not { IsReady: true })
                    continue;
                var corner = new Vector2(x - 0.5f, y + 0.5f) * TileSize;
                var frame = new Box(corner + picture.Frame.Min / 100f, corner + picture.Frame.Max / 100f);
                batch.Add(matrix, frame, picture.Page!, picture.UvMin, picture.UvMax, tint.Packed);
            }
        }

        batch.Use(Stencil.None);
        static Vector2 Round(Vector2 place) => new(MathF.Round(place.X), MathF.Round(place.Y));
    }
}
