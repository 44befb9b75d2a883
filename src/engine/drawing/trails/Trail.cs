namespace Cindervale.Engine;

/// <summary>A ribbon behind a moving object, as long as its way in the last moments: behind blades, shots and flails.</summary>
public sealed class Trail : Drawable
{
    private const float Spacing = 0.02f; // an object that moves less leaves no point of its own
    private const int Steps = 4; // from one point to the next; a fast blow covers a quarter of a circle in three frames

    private static readonly List<Trail> everywhere = [];

    private Point[] points = new Point[16]; // oldest first
    private int count;

    private record struct Point(Vector2 Place, float Age);

    /// <summary>How long a place stays part of the ribbon.</summary>
    public float Seconds = 0.25f;

    /// <summary>At the object. Towards its end the ribbon narrows to <see cref="EndWidth"/>.</summary>
    public float Width = 0.4f;
    public float EndWidth;

    public Color Color = Color.White;
    public Color EndColor = Color.White.WithAlpha(0f);

    /// <summary>Laid along the ribbon, its right edge at the object; null is plain colour.</summary>
    public Picture? Picture;
    public Blend Blend = Blend.Additive;

    public bool IsShown { get; private set; } = true;

    public void Show() => IsShown = true;

    /// <summary>It grows no more and fades away.</summary>
    public void Hide() => IsShown = false;

    /// <summary>Gone at once. Also needed after a leap to another place, which is no movement.</summary>
    public void Clear() => count = 0;

    public override Box WorldBounds
    {
        get
        {
            var box = new Box(Object.Position, Object.Position);
            for (int i = 0; i < count; i++)
                box = box.With(new Box(points[i].Place, points[i].Place));
            return box.Enlarged(MathF.Max(Width, EndWidth));
        }
    }

    internal override bool HasContent => count > 1;

    public override void OnEnabled()
    {
        base.OnEnabled();
        everywhere.Add(this);
        Clear();
    }

    public override void OnDisabled()
    {
        everywhere.Remove(this);
        base.OnDisabled();
    }

    /// <summary>Late in each frame, when everything stands at its place.</summary>
    internal static void AdvanceAll()
    {
        foreach (var trail in everywhere)
            trail.Advance();
    }

    private void Advance()
    {
        int gone = 0;
        for (int i = 0; i < count; i++)
        {
            points[i].Age += Clock.FrameDelta;
            if (points[i].Age > Seconds)
                gone = i; // the last one too old stays as the end towards which the ribbon shrinks
        }

        if (gone > 0)
        {
            count -= gone;
            Array.Copy(points, gone, points, 0, count);
        }
        if (count > 0 && points[count - 1].Age > Seconds)
            count = 0;

        var here = Object.Position;
        if (!IsShown || count > 0 && Vector2.DistanceSquared(points[count - 1].Place, here) < Spacing * Spacing)
            return;
        if (count == points.Length)
            Array.Resize(ref points, count * 2);
        points[count++] = new Point(here, 0f);
    }

    internal override void Draw(QuadBatch batch)
    {
        if (Picture is { IsReady: false })
            return;
        var texture = Picture?.Page ?? Texture.White;
        var (uvMin, uvMax) = Picture == null ? (Vector2.Zero, Vector2.One) : (Picture.UvMin, Picture.UvMax);

        Vector2 upper = default, lower = default;
        float lastU = 0f;
        uint lastColor = 0;
        bool isFirst = true;
        float end = count == 0 ? 1f : Math.Clamp(points[0].Age / Seconds, 0.01f, 1f); // also a ribbon that has just begun is pointed
        for (int i = 0; i < count - 1; i++)
        {
            var (before, from, to, after) = (points[Math.Max(0, i - 1)], points[i], points[i + 1], points[Math.Min(count - 1, i + 2)]);
            for (int step = isFirst ? 0 : 1; step <= Steps; step++)
            {
                float part = step / (float)Steps;
                float age = (from.Age + (to.Age - from.Age) * part) / Seconds;
                if (age > 1f)
                    continue;
                var (place, way) = Curve(before.Place, from.Place, to.Place, after.Place, part);
                if (way == Vector2.Zero)
                    continue;
                var side = Vector2.Normalize(new Vector2(-way.Y, way.X)) * (Width + (EndWidth - Width) * MathF.Min(age / end, 1f)) * 0.5f;
                float u = uvMax.X + (uvMin.X - uvMax.X) * age;
                uint color = Color.Blend(Color, EndColor, age).Packed;
                if (!isFirst)
                {
                    batch.Add(upper, place + side, place - side, lower, texture, new Vector2(lastU, uvMin.Y), new Vector2(u, uvMax.Y), lastColor, color,
                        color, lastColor, Blend);
                }

                (upper, lower, lastU, lastColor, isFirst) = (place + side, place - side, u, color, false);
            }
        }
    }

    /// <summary>A smooth curve through four points: a place between the middle two, and the way there.</summary>
    private static (Vector2 Place, Vector2 Way) Curve(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float t)
    {
        var first = c - a;
        var second = 2f * a - 5f * b + 4f * c - d;
        var third = 3f * (b - c) + d - a;
        return (b + 0.5f * t * (first + t * (second + t * third)), 0.5f * (first + t * (2f * second + 3f * t * third)));
    }
}
