namespace Cindervale.Engine;

/// <summary>A thin arrow that arches over whoever stands between two places: one sees whence, whither and over whom.</summary>
public sealed class ArchedArrow : Drawable
{
    private const int Steps = 12;
    private const float LengthOfHead = 0.34f, WidthOfHead = 0.4f; // units
    private const float WidthOfEdge = 0.05f;

    public Vector2 From, To;

    /// <summary>How far its middle lies beside the line between its ends, in units.</summary>
    public Vector2 Arch = Vector2.UnitY;

    public float Width = 0.1f; // units, at its head
    public float Done = 1f; // 0 to 1: how much of its way it has flown
    public Color Color = Color.White;

    /// <summary>Around it.</summary>
    public Color Edge = Color.Black;

    public override Box WorldBounds =>
        new Box(Vector2.Min(From, To) + Vector2.Min(Arch, default), Vector2.Max(From, To) + Vector2.Max(Arch, default)).Enlarged(WidthOfHead + WidthOfEdge);

    internal override void Draw(QuadBatch batch)
    {
        float length = Vector2.Distance(From, To);
        if (length < LengthOfHead || Done <= 0f)
            return;
        float neck = MathF.Max(0f, Done - LengthOfHead / length);
        Draw(batch, neck, WidthOfEdge, Edge);
        Draw(batch, neck, 0f, Color);
    }

    /// <summary>Out of nothing, and wider up to its head.</summary>
    private void Draw(QuadBatch batch, float neck, float edge, Color color)
    {
        var (last, lastSide, lastColor) = (From, Vector2.Zero, 0u);
        for (int i = 1; i <= Steps; i++)
        {
            float part = (float)i / Steps;
            var place = At(neck * part);
            var side = SideOf(place - last) * (Width * 0.5f * part + edge);
            uint nextColor = color.WithAlpha(color.A * part).Packed;
            batch.Add(last + lastSide, place + side, place - side, last - lastSide, Texture.White, Vector2.Zero, Vector2.One, lastColor, nextColor, nextColor, lastColor);
            (last, lastSide, lastColor) = (place, side, nextColor);
        }

        var way = At(Done) - last;
        if (way == Vector2.Zero)
            return;
        way = Vector2.Normalize(way);
        var (tip, wing, back) = (last + way * (LengthOfHead + edge * 2f), SideOf(way) * (WidthOfHead * 0.5f + edge * 1.6f), last - way * edge);
        uint packed = color.Packed;
        batch.Add(back + wing, tip, tip, back - wing, Texture.White, Vector2.Zero, Vector2.One, packed, packed, packed, packed);
    }

    private Vector2 At(float part) => Vector2.Lerp(From, To, part) + Arch * (4f * part * (1f - part));

    private static Vector2 SideOf(Vector2 way) => way == Vector2.Zero ? Vector2.Zero : Vector2.Normalize(new Vector2(-way.Y, way.X));
}
