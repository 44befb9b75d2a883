namespace Cindervale.Engine;

/// <summary>
/// A crack along the floor out of which fangs of stone break, one after the other. Before that, all of its way glows, and small teeth already stand in it. Each fang is hot while it is
/// new, then stone, and sinks again; the crack stays a little longer.
/// </summary>
public sealed class FloorRift : Drawable
{
    public const int MostPlaces = 34;

    private const float SecondsToRise = 0.05f, StaysHotFor = 0.16f, StandsFor = 0.3f, SinksFor = 0.28f, CrackStaysFor = 1.1f;
    private const float Overshoots = 0.14f; // of its height, as it breaks out
    private const float HalfWidth = 0.28f, WidthOfInk = 0.07f, DepthInFloor = 0.12f; // units
    private const float LeansBy = 0.32f; // of its height, the way that it runs
    private const float HeightOfMark = 0.16f, HeightAtFlash = 0.34f; // of the small teeth before the blow, in units
    private const float WidthOfCrack = 0.13f, DepthOfZigzag = 0.09f;

    private static readonly float[] heights = [0.95f, 1.3f, 1.05f, 1.95f]; // units: every fourth is a large one
    private static readonly Color ink = Color.Hex("#1a0f22"), stone = Color.Hex("#b9a9c4"), shade = Color.Hex("#6d5a80");

    /// <summary>On the floor, one step apart, from its owner on.</summary>
    public readonly Vector2[] Places = new Vector2[MostPlaces];
    public int Count;

    /// <summary>0 to 1: how much of its way is marked before the blow.</summary>
    public float Marked;

    /// <summary>0 to 1: how soon the blow comes.</summary>
    public float Risen;

    /// <summary>Seconds since it began to break open; less than 0 before that.</summary>
    public float Age = -1f;

    /// <summary>Seconds from one fang to the next.</summary>
    public float Beat = 0.03f;

    public Color Color = Color.White; // of its light
    public Color Core = Color.White;

    /// <summary>Seconds until nothing of it is left.</summary>
    public float Lasts => Count * Beat + CrackStaysFor;

    internal override bool HasContent => Count > 1;

    public override Box WorldBounds
    {
        get
        {
            var box = new Box(Places[0], Places[0]);
            for (int i = 1; i < Count; i++)
                box = new Box(Vector2.Min(box.Min, Places[i]), Vector2.Max(box.Max, Places[i]));
            return box.Enlarged(heights[^1] + 1f);
        }
    }

    /// <summary>How high the fang at a place stands, in units.</summary>
    private float HeightAt(int i)
    {
        float full = heights[i % heights.Length];
        if (Age < 0f)
            return i < Marked * Count ? float.Lerp(HeightOfMark, HeightAtFlash, Risen * Risen) * (0.7f + 0.3f * full) : 0f;
        float age = Age - i * Beat;
        if (age <= 0f)
            return HeightAtFlash * (0.7f + 0.3f * full);
        if (age < SecondsToRise)
            return full * (1f + Overshoots) * age / SecondsToRise;
        float sunk = Math.Clamp((age - StandsFor) / SinksFor, 0f, 1f);
        return full * (1f + Overshoots * MathF.Max(0f, 1f - (age - SecondsToRise) / SecondsToRise)) * (1f - sunk * sunk);
    }

    /// <summary>1 while it is hot, then less.</summary>
    private float HeatAt(int i)
    {
        float age = Age - i * Beat;
        return Age < 0f || age <= 0f ? 1f : 1f - Math.Clamp((age - StaysHotFor) / StandsFor, 0f, 1f);
    }

    internal override void Draw(QuadBatch batch)
    {
        if (Count < 2)
            return;
        float side = Places[Count - 1].X < Places[0].X ? -1f : 1f;
        DrawCrack(batch);
        for (int i = Count - 1; i >= 0; i--)
        {
            float height = HeightAt(i);
            if (height <= 0.02f)
                continue;
            float half = HalfWidth * (0.55f + 0.45f * MathF.Min(1f, height)) * (1f + 0.25f * (i % 3 - 1)), lean = LeansBy * height * side * (0.6f + 0.4f * (i * 7 % 5) / 2f);
            var foot = Places[i] - new Vector2(0f, DepthInFloor);
            var tip = foot + new Vector2(lean, height + DepthInFloor);
            DrawFang(batch, foot, tip, half, HeatAt(i), Age < 0f || Age < i * Beat);
        }
    }

    private void DrawFang(QuadBatch batch, Vector2 foot, Vector2 tip, float half, float heat, bool isMark)
    {
        var (across, edge) = (new Vector2(half, 0f), new Vector2(WidthOfInk, 0f));
        var (left, right, middle) = (foot - across, foot + across, foot + across * 0.2f);
        uint dark = ink.Packed;
        var up = Vector2.Normalize(tip - foot) * WidthOfInk * 2f;
        batch.Add(left - edge, tip + up, tip + up, right + edge, Texture.White, Vector2.Zero, Vector2.One, dark, dark, dark, dark);
        Color hot = isMark ? Color : Color.Blend(stone, Color, heat), bright = isMark ? Core : Color.Blend(stone, Core, heat), deep = isMark ? Color : Color.Blend(shade, Color, heat);
        batch.Add(left, tip, tip, middle, Texture.White, Vector2.Zero, Vector2.One, hot.Packed, bright.Packed, bright.Packed, hot.Packed);
        batch.Add(middle, tip, tip, right, Texture.White, Vector2.Zero, Vector2.One, deep.Packed, hot.Packed, hot.Packed, deep.Packed);
    }

    private void DrawCrack(QuadBatch batch)
    {
        int end = Age < 0f ? (int)(Marked * (Count - 1)) : Count - 1;
        for (int i = 0; i < end; i++)
        {
            float left = Age < 0f ? 1f : 1f - Math.Clamp((Age - i * Beat - StandsFor) / (CrackStaysFor - StandsFor), 0f, 1f);
            var (from, to) = (Zigzag(i), Zigzag(i + 1));
            DrawPiece(batch, from, to, WidthOfCrack * (1f + Risen) * left, ink);
            DrawPiece(batch, from, to, WidthOfCrack * (0.3f + 0.5f * Risen) * left * HeatAt(i), Color.Blend(Color, Core, 0.5f));
        }
    }

    private Vector2 Zigzag(int i) => Places[i] - new Vector2(0f, DepthOfZigzag * (1f + i % 2));

    private static void DrawPiece(QuadBatch batch, Vector2 from, Vector2 to, float width, Color color)
    {
        if (width <= 0f || from == to)
            return;
        var way = to - from;
        var side = Vector2.Normalize(new Vector2(-way.Y, way.X)) * (width * 0.5f);
        uint packed = color.Packed;
        batch.Add(from + side, to + side, to - side, from - side, Texture.White, Vector2.Zero, Vector2.One, packed, packed, packed, packed);
    }
}
