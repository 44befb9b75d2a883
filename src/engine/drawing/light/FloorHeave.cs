namespace Cindervale.Engine;

/// <summary>Slabs of the floor that a heavy body throws up as it comes down: a wave of them runs away from there, with light below each, and leaves a crack.</summary>
public sealed class FloorHeave : Drawable
{
    public const int MostPlaces = 12;

    private const float SecondsToRise = 0.06f, StandsFor = 0.1f, SinksFor = 0.24f, CrackStaysFor = 0.7f;
    private const float HalfWidth = 0.42f, HalfThickness = 0.3f, WidthOfInk = 0.07f; // units
    private const float Top = 0.12f, Chipped = 0.14f; // likewise
    private const float TipsBy = 26f; // degrees, away from where it began
    private const float WidthOfCrack = 0.12f;

    private static readonly float[] heights = [1.2f, 0.8f, 1.45f, 0.95f]; // units
    private static readonly Color ink = Color.Hex("#1a0f22"), stone = Color.Hex("#8a7a9c"), shade = Color.Hex("#5a4a6e"), top = Color.Hex("#d8c8e2");

    /// <summary>On the floor, one step apart, from where it begins.</summary>
    public readonly Vector2[] Places = new Vector2[MostPlaces];
    public int Count;

    /// <summary>Seconds since it began.</summary>
    public float Age;

    /// <summary>Seconds from one slab to the next.</summary>
    public float Beat = 0.08f;

    public Color Color = Color.White; // of the light below
    public Color Core = Color.White;

    /// <summary>Seconds until nothing of it is left.</summary>
    public float Lasts => Count * Beat + CrackStaysFor;

    internal override bool HasContent => Count > 0;

    public override Box WorldBounds
    {
        get
        {
            var box = new Box(Places[0], Places[0]);
            for (int i = 1; i < Count; i++)
                box = new Box(Vector2.Min(box.Min, Places[i]), Vector2.Max(box.Max, Places[i]));
            return box.Enlarged(2f);
        }
    }

    /// <summary>0 to 1: how far a slab has been thrown up.</summary>
    private float RisenAt(int i)
    {
        float age = Age - i * Beat;
        if (age <= 0f)
            return 0f;
        float sunk = Math.Clamp((age - SecondsToRise - StandsFor) / SinksFor, 0f, 1f);
        return MathF.Min(1f, age / SecondsToRise) * (1f - sunk * sunk);
    }

    internal override void Draw(QuadBatch batch)
    {
        float side = Count > 1 && Places[1].X < Places[0].X ? -1f : 1f;
        for (int i = 0; i < Count; i++)
        {
            float age = Age - i * Beat, left = age < 0f ? 0f : 1f - Math.Clamp((age - StandsFor) / (CrackStaysFor - StandsFor), 0f, 1f);
            var (along, down) = (new Vector2(HalfWidth, 0f), new Vector2(0f, WidthOfCrack * left));
            if (left > 0f)
                Quad(batch, Places[i] - along - down, Places[i] - along, Places[i] + along, Places[i] + along - down, ink, ink);
        }

        for (int i = Count - 1; i >= 0; i--)
        {
            float risen = RisenAt(i);
            if (risen > 0.02f)
                DrawSlab(batch, Places[i], heights[i % heights.Length] * risen, -side * risen * TipsBy * (0.7f + 0.3f * (i % 3)), risen);
        }
    }

    private void DrawSlab(QuadBatch batch, Vector2 floor, float height, float angle, float risen)
    {
        var (sin, cos) = MathF.SinCos(angle * (MathF.PI / 180f));
        Vector2 along = new(cos, sin), up = new(-sin, cos), middle = floor + new Vector2(0f, height - HalfThickness);
        Vector2 left = middle - along * HalfWidth, right = middle + along * HalfWidth, half = up * HalfThickness, edge = along * WidthOfInk, rim = up * WidthOfInk;
        var foot = new Vector2(HalfWidth * 0.8f, 0f);
        Quad(batch, floor - foot, left, right, floor + foot, Color.WithAlpha(0.25f * risen), Core.WithAlpha(risen));
        var chipped = along * Chipped;
        Quad(batch, left - edge + chipped - half - rim, left - edge + half + rim, right + edge - chipped + half + rim, right + edge - half - rim, ink, ink);
        Quad(batch, left + chipped - half, left + half, right - chipped + half, right - half, Color.Blend(shade, Color, 0.5f), stone);
        Quad(batch, left + half - up * Top, left + half, right - chipped + half, right - chipped * 0.6f + half - up * Top, top, top);
    }

    /// <param name="bottom">The colour of the first and the last corner.</param>
    /// <param name="above">That of the others.</param>
    private static void Quad(QuadBatch batch, Vector2 first, Vector2 second, Vector2 third, Vector2 fourth, Color bottom, Color above) =>
        batch.Add(first, second, third, fourth, Texture.White, Vector2.Zero, Vector2.One, bottom.Packed, above.Packed, above.Packed, bottom.Packed);
}
