namespace Cindervale.Engine;

/// <summary>
/// Shows what physics sees: the outlines of all colliders in view, and whatever else is drawn into it during a frame. Solids that stand still
/// are grey, moving ones yellow, sleeping ones brown, triggers green.
/// </summary>
public sealed class PhysicsView : Drawable
{
    private const float LineWidth = 2f; // pixels
    private const int CirclePoints = 32;

    private static readonly Color standing = Color.Hex("#8fa3ad"), awake = Color.Hex("#ffd23e"), asleep = Color.Hex("#b0793c"), trigger = Color.Hex("#5fd08a");

    private readonly List<(Vector2 From, Vector2 To, Color Color)> lines = [];
    private int drawnIn; // the frame of the lines

    /// <summary>A mask of the layers whose colliders it shows.</summary>
    public int Layers = -1;

    public override Box WorldBounds => new(new Vector2(-1e6f), new Vector2(1e6f));

    public void Line(Vector2 from, Vector2 to, Color color)
    {
        if (drawnIn != Clock.FrameNumber)
            lines.Clear();
        drawnIn = Clock.FrameNumber;
        lines.Add((from, to, color));
    }

    public void Circle(Vector2 centre, float radius, Color color)
    {
        var from = centre + new Vector2(radius, 0f);
        for (int i = 1; i <= CirclePoints; i++)
        {
            var to = centre + Turn.Direction(360f * i / CirclePoints) * radius;
            Line(from, to, color);
            from = to;
        }
    }

    public void Rectangle(in Box box, Color color)
    {
        var (a, c) = (box.Min, box.Max);
        var (b, d) = (new Vector2(c.X, a.Y), new Vector2(a.X, c.Y));
        Line(a, b, color);
        Line(b, c, color);
        Line(c, d, color);
        Line(d, a, color);
    }

    /// <summary>Any collider, also one that is switched off.</summary>
    public void Shape(Collider collider, Color color)
    {
        foreach (var outline in collider.Outlines)
        {
            if (outline.IsCircle)
            {
                Circle(outline.Centre, outline.Radius, color);
                Line(outline.Centre, outline.Centre + Turn.Direction(collider.Object.Angle) * outline.Radius, color);
                continue;
            }

            var from = outline.Corners[^1];
            foreach (var to in outline.Corners)
            {
                Line(from, to, color);
                from = to;
            }
        }
    }

    internal override void Draw(QuadBatch batch)
    {
        foreach (var collider in Physics.InBox(batch.Camera!.View, Layers))
            Shape(collider, ColorOf(collider));

        float width = LineWidth / batch.Camera.PixelsPerUnit;
        foreach (var (from, to, color) in lines)
        {
            var along = to - from;
            float length = along.Length();
            if (length == 0f)
                continue;
            var across = new Vector2(along.Y, -along.X) * (width / length);
            batch.Add(from - across * 0.5f, along, across, Texture.White, Vector2.Zero, Vector2.One, color.Packed);
        }

        lines.Clear();
    }

    private static Color ColorOf(Collider collider) =>
        collider.IsTrigger ? trigger
        : collider.Body is not { Kind: not BodyKind.Static } body ? standing
        : body.IsAwake ? awake
        : asleep;
}
