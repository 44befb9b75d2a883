namespace Cindervale.Engine;

/// <summary>
/// Where somebody will come down: a flat dish of light on the floor around its object, which fills from the middle until he is there, and a thin arc with an arrow that leads to
/// it. In the air it is only a thin bracket. Dark edges set it off from every wall, also for eyes that don't tell red from green.
/// </summary>
public sealed class LandingMark : Drawable
{
    // Units.
    private const float Thickness = 0.16f, ThicknessInAir = 0.08f;
    private const float HeightOfEnds = 0.2f, Slant = 0.1f;
    private const float WidthOfArc = 0.07f;
    private const float WidthOfEdge = 0.045f; // of the dark one on each side
    private const float ArrowAbove = 0.14f, HeightOfArrow = 0.26f, WidthOfArrow = 0.36f;
    private const float RisesBy = 1.1f; // above the higher of both ends

    private const int PiecesOfArc = 20;
    private const float LightOfUnfilled = 0.7f, LightOfArc = 0.75f;

    public float Width = 1f; // units

    /// <summary>Where the arc begins, in the world.</summary>
    public Vector2 From;

    /// <summary>0 to 1: how far the arc has come.</summary>
    public float Reached = 1f;

    /// <summary>0 to 1.</summary>
    public float Filled;

    public bool IsOnFloor = true;
    public Color Color = Color.White;
    public Color Core = Color.White;

    private Vector2 EndOfArc => At(0f, ArrowAbove + HeightOfArrow);
    private float Top => MathF.Max(From.Y, EndOfArc.Y) + RisesBy;

    public override Box WorldBounds
    {
        get
        {
            float half = Width * 0.5f + Slant;
            return new Box(Vector2.Min(From, At(-half, 0f)), Vector2.Max(From, At(half, 0f)) with { Y = Top })
                .Enlarged((Thickness + WidthOfEdge) * (Camera.Main?.WidthOfLines ?? 1f));
        }
    }

    internal override void Draw(QuadBatch batch)
    {
        float scale = batch.Camera?.WidthOfLines ?? 1f;
        uint dark = LightRing.DarkEdge.WithAlpha(Color.A * LightRing.DensityOfEdge).Packed;
        DrawArc(batch, (WidthOfArc + 2f * WidthOfEdge) * scale, dark);
        DrawArc(batch, WidthOfArc * scale, Color.WithAlpha(Color.A * LightOfArc).Packed);
        if (Reached >= 1f)
        {
            DrawArrow(batch, WidthOfEdge * scale, dark);
            DrawArrow(batch, 0f, Core.Packed);
        }

        float thickness = (IsOnFloor ? Thickness : ThicknessInAir) * scale;
        DrawDish(batch, thickness, WidthOfEdge * scale, dark);
        DrawDish(batch, thickness, 0f, (IsOnFloor ? Color.Blend(LightRing.DarkEdge, Color, LightOfUnfilled) : Color).Packed);
        if (IsOnFloor && Filled > 0f)
            DrawBar(batch, Width * 0.5f * Filled, thickness, 0f, Core.Packed);
    }

    private void DrawDish(QuadBatch batch, float thickness, float wider, uint color)
    {
        DrawBar(batch, Width * 0.5f, thickness, wider, color);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            float foot = side * Width * 0.5f;
            DrawPiece(batch, At(foot, -thickness * 0.5f), At(foot + side * Slant, HeightOfEnds + wider), MathF.Min(thickness, WidthOfArc) + 2f * wider, color);
        }
    }

    private void DrawBar(QuadBatch batch, float half, float thickness, float wider, uint color) =>
        DrawPiece(batch, At(-half - wider, -thickness * 0.5f), At(half + wider, -thickness * 0.5f), thickness + 2f * wider, color);

    /// <summary>Straight up from him, and straight down on the place, above all heads between.</summary>
    private void DrawArc(QuadBatch batch, float width, uint color)
    {
        var (to, top) = (EndOfArc, From.Y + (Top - From.Y) * 4f / 3f);
        var (rise, fall) = (From with { Y = top }, to with { Y = to.Y + (Top - to.Y) * 4f / 3f });
        var last = From;
        for (int i = 1; i <= PiecesOfArc; i++)
        {
            float t = Reached * i / PiecesOfArc, left = 1f - t;
            var next = left * left * left * From + 3f * left * left * t * rise + 3f * left * t * t * fall + t * t * t * to;
            DrawPiece(batch, last, next, width, color);
            last = next;
        }
    }

    private void DrawArrow(QuadBatch batch, float wider, uint color)
    {
        var tip = At(0f, ArrowAbove - 1.5f * wider);
        float half = WidthOfArrow * 0.5f + 1.5f * wider, back = ArrowAbove + HeightOfArrow + wider;
        batch.Add(At(-half, back), At(half, back), tip, tip, Texture.White, Vector2.Zero, Vector2.One, color, color, color, color);
    }

    private Vector2 At(float x, float y) => Object.Position + new Vector2(x, y);

    private static void DrawPiece(QuadBatch batch, Vector2 from, Vector2 to, float width, uint color)
    {
        var way = to - from;
        if (way == Vector2.Zero)
            return;
        var side = Vector2.Normalize(new Vector2(-way.Y, way.X)) * (width * 0.5f);
        batch.Add(from + side, to + side, to - side, from - side, Texture.White, Vector2.Zero, Vector2.One, color, color, color, color);
    }
}
