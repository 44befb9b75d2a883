namespace Cindervale.Engine;

/// <summary>A closed line of light through places of the world, with dark edges as of a <see cref="LightRing"/>. Sparks run along it, and tell which way round.</summary>
public sealed class LightLoop : Drawable
{
    private const int StepsOfSpark = 5; // pieces that one is long

    /// <summary>The last one is followed by the first.</summary>
    public Vector2[] Places = [];

    public float Width = 0.08f, WidthOfEdge = 0.04f; // units; the last is that of the dark one on each side
    public float WidthOfSpark = 0.2f;
    public Color Color = Color.White;
    public Color Core = Color.White;

    /// <summary>Parts of the loop from the first place to the first spark.</summary>
    public float Turned;
    public int Sparks;

    public override Box WorldBounds
    {
        get
        {
            if (Places.Length == 0)
                return new Box(Object.Position, Object.Position);
            var box = new Box(Places[0], Places[0]);
            foreach (var place in Places)
                box = box.With(new Box(place, place));
            return box.Enlarged((WidthOfSpark + WidthOfEdge) * (Camera.Main?.WidthOfLines ?? 1f));
        }
    }

    internal override bool HasContent => Places.Length > 2;

    internal override void Draw(QuadBatch batch)
    {
        float scale = batch.Camera?.WidthOfLines ?? 1f;
        DrawLoop(batch, (Width + 2f * WidthOfEdge) * scale, LightRing.DarkEdge.WithAlpha(Color.A * LightRing.DensityOfEdge).Packed);
        DrawLoop(batch, Width * scale, Color.Packed);
        for (int i = 0; i < Sparks; i++)
            DrawSpark(batch, (Turned + i / (float)Sparks) * Places.Length, WidthOfSpark * scale);
    }

    private void DrawLoop(QuadBatch batch, float width, uint color)
    {
        var last = SideAt(0) * width;
        for (int i = 0; i < Places.Length; i++)
        {
            var next = SideAt(i + 1) * width;
            Add(batch, At(i), At(i + 1), last, next, color);
            last = next;
        }
    }

    /// <summary>Broad in front, and pointed behind.</summary>
    private void DrawSpark(QuadBatch batch, float head, float width)
    {
        int whole = (int)MathF.Floor(head);
        float part = head - whole;
        var (from, last) = (Vector2.Lerp(At(whole - StepsOfSpark), At(whole - StepsOfSpark + 1), part), Vector2.Zero);
        for (int i = 1; i <= StepsOfSpark; i++)
        {
            int place = whole - StepsOfSpark + i;
            var to = Vector2.Lerp(At(place), At(place + 1), part);
            var side = SideAt(place) * (width * i / StepsOfSpark);
            Add(batch, from, to, last, side, Core.Packed);
            (from, last) = (to, side);
        }
    }

    private Vector2 At(int place) => Places[(place % Places.Length + Places.Length) % Places.Length];

    private Vector2 SideAt(int place)
    {
        var way = At(place + 1) - At(place - 1);
        return way == Vector2.Zero ? Vector2.Zero : Vector2.Normalize(new Vector2(-way.Y, way.X)) * 0.5f;
    }

    private static void Add(QuadBatch batch, Vector2 from, Vector2 to, Vector2 side, Vector2 sideAtEnd, uint color) =>
        batch.Add(from + side, to + sideAtEnd, to - sideAtEnd, from - side, Texture.White, Vector2.Zero, Vector2.One, color, color, color, color);
}
