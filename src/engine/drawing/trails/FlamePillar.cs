namespace Cindervale.Engine;

/// <summary>
/// Flames that stand on their object like a pillar: tongues run up its sides, around a pale heart and within a dark edge, so that it is seen on every wall. Where it will stand, a shaft of light may show it before.
/// </summary>
public sealed class FlamePillar : Drawable
{
    private const float LengthOfTongue = 1.3f, LongestTongue = 0.6f; // units; of its height
    private const float TonguesPerSecond = 5f;
    private const float TipRises = 0.5f; // of its length, over the next one
    private const float LeastTongue = 0.86f, MoreTongue = 0.3f; // shares of its size
    private const float WidthOfEdge = 0.1f; // units
    private const float Foot = 0.6f, Crown = 0.8f; // units from its ends
    private const float ShareOfEnd = 0.3f; // a low one has smaller ends
    private const float WiderFoot = 0.5f, WiderCrown = 0.9f; // shares of its width
    private const float PointFrom = 0.35f; // of its height
    private const float Sways = 0.1f; // units
    private const float Overlap = 0.05f; // likewise, of its two sides
    private const float WidthOfBody = 0.74f, WidthOfHeart = 0.4f, HeightOfBody = 0.95f, HeightOfHeart = 0.84f;
    private const float WidthOfGlow = 2.6f;
    private const float WidthOfSide = 0.07f, DensityOfShaft = 0.4f; // units; of its sides

    // How wide a tongue is, from its notch to its tip: shares of its length, and of half the width.
    private static readonly (float At, float Width)[] tongue = [(0f, 0.6f), (0.12f, 0.84f), (0.3f, 0.98f), (0.55f, 1.02f), (0.8f, 1.04f), (1f, 1.14f)];

    public float Width; // units
    public float Height; // likewise; 0 for no flames
    public float From; // likewise: below that, it has gone already
    public float HeightOfShaft;

    /// <summary>It spreads under a ceiling, and has no point.</summary>
    public bool IsStopped;

    public Color Color = Color.White;
    public Color Body = Color.White;
    public Color Heart = Color.White;

    /// <summary>Around it.</summary>
    public Color Glow;

    /// <summary>At its foot.</summary>
    public Color Shaft;

    /// <summary>From 0 to 1: no two have the same tongues.</summary>
    public float Seed;

    public override Box WorldBounds
    {
        get
        {
            var foot = Object.Position;
            var aside = new Vector2(Width * WidthOfGlow, 0f);
            return new Box(foot - aside, foot + aside + new Vector2(0f, MathF.Max(Height, HeightOfShaft) + LengthOfTongue));
        }
    }

    internal override bool HasContent => Height > 0f || HeightOfShaft > 0f;

    internal override void Draw(QuadBatch batch)
    {
        var foot = Object.Position;
        if (HeightOfShaft > 0f)
            DrawShaft(batch, foot);
        if (Height <= From)
            return;
        if (From == 0f)
            DrawGlow(batch, foot);
        DrawFlames(batch, foot, Width * 0.5f, Height, WidthOfEdge, LightRing.DarkEdge.Packed);
        DrawFlames(batch, foot, Width * 0.5f, Height, 0f, Color.Packed);
        DrawFlames(batch, foot, Width * 0.5f * WidthOfBody, IsStopped ? Height : Height * HeightOfBody, 0f, Body.Packed);
        DrawFlames(batch, foot, Width * 0.5f * WidthOfHeart, IsStopped ? Height : Height * HeightOfHeart, 0f, Heart.Packed);
    }

    private void DrawShaft(QuadBatch batch, Vector2 foot)
    {
        var (up, side, line) = (new Vector2(0f, HeightOfShaft), new Vector2(Width * 0.5f, 0f), new Vector2(WidthOfSide, 0f));
        Add(foot - side, side * 2f, Shaft.WithAlpha(Shaft.A * DensityOfShaft).Packed);
        Add(foot - side, line, Shaft.Packed);
        Add(foot + side - line, line, Shaft.Packed);

        void Add(Vector2 from, Vector2 across, uint color) =>
            batch.Add(from + up, from + up + across, from + across, from, Texture.White, Vector2.Zero, Vector2.One, 0, 0, color, color);
    }

    private void DrawGlow(QuadBatch batch, Vector2 foot)
    {
        uint color = Glow.Packed;
        var to = foot + new Vector2(0f, Height);
        for (int side = -1; side <= 1; side += 2)
        {
            var aside = new Vector2(side * Width * WidthOfGlow * 0.5f, 0f);
            batch.Add(to, to + aside, foot + aside, foot, Texture.White, Vector2.Zero, Vector2.One, 0, 0, 0, color, Blend.Additive);
        }
    }

    /// <param name="batch">Into which they go.</param>
    /// <param name="foot">Where they stand.</param>
    /// <param name="half">Of their width.</param>
    /// <param name="top">Units above their foot.</param>
    /// <param name="around">Units by which they are larger.</param>
    /// <param name="color">Of all of them.</param>
    private void DrawFlames(QuadBatch batch, Vector2 foot, float half, float top, float around, uint color)
    {
        for (int side = -1; side <= 1; side += 2)
        {
            float flow = Clock.Time * TonguesPerSecond + Seed * 10f + (side < 0 ? 0.5f : 0f), risen = MathF.Floor(flow);
            float length = MathF.Min(LengthOfTongue, Height * LongestTongue);
            int number = side - 2 * (int)risen;
            for (float start = (flow - risen - 1f) * length; start < top; start += length, number += 2)
                DrawTongue(batch, foot, side, start, length, LeastTongue + MoreTongue * Chance(number), half, top, around, color);
        }
    }

    private void DrawTongue(QuadBatch batch, Vector2 foot, float side, float start, float whole, float size, float half, float top, float around, uint color)
    {
        for (int i = 1; i < tongue.Length; i++)
        {
            var ((from, widthFrom), (to, widthTo)) = (tongue[i - 1], tongue[i]);
            float length = (to - from) * whole, begin = start + from * whole;
            float low = MathF.Max(begin, From), high = MathF.Min(begin + length, top);
            if (high <= low)
                continue;
            float inner = HalfAt(low, half, top) * float.Lerp(widthFrom, widthTo, (low - begin) / length) * size + around;
            float outer = HalfAt(high, half, top) * float.Lerp(widthFrom, widthTo, (high - begin) / length) * size + around;
            float rises = i < tongue.Length - 1 ? 0f : IsStopped ? around : TipRises * whole * size * MathF.Min(1f, half) * (high - begin) / length + around;
            var (below, above) = (foot + new Vector2(SwayAt(low), low), foot + new Vector2(SwayAt(high), high));
            var overlap = new Vector2(side * Overlap, 0f);
            batch.Add(below - overlap, below + new Vector2(side * inner, 0f), above + new Vector2(side * outer, rises), above - overlap + new Vector2(0f, high == top ? around : 0f),
                Texture.White, Vector2.Zero, Vector2.One, color, color, color, color);
        }
    }

    private float SwayAt(float height) => Sways * MathF.Min(1f, height) * MathF.Sin(height * 1.7f - Clock.Time * 11f + Seed * 6f);

    private float HalfAt(float height, float half, float top)
    {
        float end = MathF.Min(1f, top * ShareOfEnd), wide = From > 0f ? MathF.Min(1f, (height - From) / Foot) : 1f + WiderFoot * Squared(1f - height / (Foot * end));
        return half * (IsStopped ? wide + WiderCrown * Squared(1f - (top - height) / (Crown * end)) : wide * (1f - Squared((height / top - PointFrom) / (1f - PointFrom))));

        static float Squared(float share) => share <= 0f ? 0f : share * share;
    }

    /// <summary>0 to 1, the same in each picture.</summary>
    private static float Chance(int number)
    {
        uint mixed = (uint)number * 2654435761u;
        return ((mixed ^ mixed >> 15) & 0xffff) / 65535f;
    }
}
