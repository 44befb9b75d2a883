namespace Cindervale.Engine;

/// <summary>Curved strokes around something round that turns fast, and straight ones behind it along the floor.</summary>
public sealed class WheelOfSpeed : Drawable
{
    private const int Arcs = 3, Pieces = 9;
    private const float LengthOfArc = 88f; // degrees
    private const float Width = 0.3f, WidthOfInk = 0.07f; // units, at the thick end
    private static readonly Color ink = Color.Hex("#1a0f22");

    public Vector2 Centre;
    public float Radius = 1f;

    /// <summary>Degrees, the way it rolls.</summary>
    public float Angle;

    /// <summary>1 to the east, -1 to the west.</summary>
    public float Forwards = 1f;

    /// <summary>0 to 1.</summary>
    public float Strength = 1f;

    public Color Color = Color.White;
    public Color Core = Color.White;

    internal override bool HasContent => Strength > 0f;

    public override Box WorldBounds => Box.Around(Centre, new Vector2(2f * (Radius + Width)));

    internal override void Draw(QuadBatch batch)
    {
        for (int arc = 0; arc < Arcs; arc++)
        {
            float head = Angle + arc * 360f / Arcs;
            DrawArc(batch, head, WidthOfInk, ink, ink);
            DrawArc(batch, head, 0f, Color, Core);
        }
    }

    /// <summary>Thick in front, and thin at its end.</summary>
    private void DrawArc(QuadBatch batch, float head, float more, Color outside, Color inside)
    {
        for (int i = 0; i < Pieces; i++)
        {
            var (from, to) = (Across(head, i, more), Across(head, i + 1, more));
            batch.Add(from.Inner, from.Outer, to.Outer, to.Inner, Texture.White, Vector2.Zero, Vector2.One, inside.Packed, outside.Packed, outside.Packed, inside.Packed);
        }
    }

    private (Vector2 Inner, Vector2 Outer) Across(float head, int piece, float more)
    {
        float share = (float)piece / Pieces, half = 0.5f * Width * Strength * (1f - share) + more * (1f - share * 0.8f);
        var (sin, cos) = MathF.SinCos((head - share * LengthOfArc * Strength) * (MathF.PI / 180f));
        var way = new Vector2(sin * Forwards, cos);
        return (Centre + way * (Radius - half), Centre + way * (Radius + half));
    }
}
