namespace Cindervale.Engine;

/// <summary>
/// A bolt from its object to one local unit further along: a thin core in a coloured line with a dark edge, and a soft glow around it. It has a few jags, and is as thin
/// however long it is. Side branches leave it at its knees, and others go on from its end: behind whomever it strikes, they are seen all around him.
/// </summary>
public sealed class LightningArc : Drawable
{
    // Units.
    private const float LengthOfPiece = 0.7f;
    private const float Jag = 0.26f, MostJag = 0.22f; // the second is a share of its length
    private const float WidthOfEdge = 0.04f;

    private const int MostPieces = 5;
    private const float WidthOfCore = 0.5f, WidthOfGlow = 4.5f, WidthOfBranch = 0.7f, WidthAtEnd = 0.6f; // shares of its own
    private const float EndOfBranch = 0.35f; // a finer one would break into dots
    private const float LeastBranching = 0.1f;
    private const float LengthOfBranch = 0.5f; // of what reaches beyond
    private const int Branches = 2, Forks = 4, PointsOfBranch = 4;
    private const float DegreesOfBranch = 38f, DegreesOfForks = 46f; // the latter from one to the next

    private const int PiecesOfCap = 3;

    private readonly Vector2[] points = new Vector2[MostPieces + 1 + (Branches + Forks) * PointsOfBranch];

    public float Width = 0.14f; // units
    public Color Color = Color.White;
    public Color Core = Color.White;
    public Color Edge = LightRing.DarkEdge;

    /// <summary>0 to 1, of the soft light around it.</summary>
    public float Glow = 0.5f;

    /// <summary>0 to 1, of all its colours.</summary>
    public float Light = 1f;

    /// <summary>Units, from its end; its side branches are a little shorter. Without it, it has neither.</summary>
    public float Beyond;

    /// <summary>0 to 1: its branches draw back before it fades.</summary>
    public float Branching = 1f;

    /// <summary>Of its shape.</summary>
    public int Seed;

    private Vector2 End => Object.ToWorld(Vector2.UnitX);

    public override Box WorldBounds => new Box(Vector2.Min(Object.Position, End), Vector2.Max(Object.Position, End))
        .Enlarged(Beyond + Jag + Width * WidthOfGlow * (Camera.Main?.WidthOfLines ?? 1f));

    internal override bool HasContent => Light > 0f;

    internal override void Draw(QuadBatch batch)
    {
        int count = LeadThroughJags();
        float scale = batch.Camera?.WidthOfLines ?? 1f, width = Width * scale;
        if (Glow > 0f)
            DrawAll(batch, count, width * WidthOfGlow, 0f, Color.WithAlpha(Glow * Light), isSoft: true);
        DrawAll(batch, count, width, WidthOfEdge * 2f * scale, Edge.WithAlpha(Edge.A * Light), isSoft: false);
        DrawAll(batch, count, width, 0f, Color.WithAlpha(Color.A * Light), isSoft: false);
        DrawAll(batch, count, width * WidthOfCore, 0f, Core.WithAlpha(Core.A * Light), isSoft: false);
    }

    /// <returns>How many points the bolt itself has; those of its branches come after them.</returns>
    private int LeadThroughJags()
    {
        var (from, to) = (Object.Position, End);
        var way = to - from;
        float length = way.Length();
        if (length == 0f)
            return 0;
        var side = new Vector2(-way.Y, way.X) * (MathF.Min(Jag, length * MostJag) / length);
        int pieces = Math.Clamp((int)MathF.Round(length / LengthOfPiece), 2, MostPieces);
        for (int i = 0; i <= pieces; i++)
        {
            bool isKnee = i > 0 && i < pieces;
            points[i] = from + way * ((i + (isKnee ? Chance(i) * 0.5f - 0.25f : 0f)) / pieces) + side * (isKnee ? SideOf(i) * (0.5f + Chance(i + 7) * 0.5f) : 0f);
        }

        if (Beyond <= 0f)
            return pieces + 1;
        float angle = Turn.AngleOf(way);
        for (int i = 0; i < Branches; i++)
        {
            int knee = Math.Min(1 + i, pieces - 1);
            LeadBranch(pieces + 1, i, points[knee], angle + (i == 0 ? 1f : -1f) * SideOf(1) * DegreesOfBranch, Beyond * LengthOfBranch);
        }

        for (int i = 0; i < Forks; i++)
            LeadBranch(pieces + 1, Branches + i, to, angle + (i - (Forks - 1) * 0.5f) * DegreesOfForks + Chance(i + 13) * 16f, Beyond);
        return pieces + 1;
    }

    private void LeadBranch(int first, int branch, Vector2 from, float angle, float length)
    {
        var way = Turn.Direction(angle) * (length * Branching * (0.75f + Chance(branch + 20) * 0.25f));
        var side = new Vector2(-way.Y, way.X) * (MostJag * 0.6f * SideOf(branch));
        int at = first + branch * PointsOfBranch;
        (points[at], points[at + 1], points[at + 2], points[at + 3]) = (from, from + way * 0.4f + side, from + way * 0.6f - side * 0.5f, from + way);
    }

    private float SideOf(int knee) => ((knee + Seed) & 1) == 0 ? 1f : -1f;

    /// <summary>0 to 1, the same in each picture.</summary>
    private float Chance(int index)
    {
        uint mixed = (uint)(Seed * 31 + index) * 2654435761u;
        return ((mixed ^ mixed >> 15) & 0xffff) / 65535f;
    }

    private void DrawAll(QuadBatch batch, int count, float width, float wider, Color color, bool isSoft)
    {
        if (count == 0)
            return;
        DrawWay(batch, points.AsSpan(0, count), width + wider, width * WidthAtEnd + wider, color.Packed, isSoft);
        DrawCap(batch, points[0], points[0] - points[1], width + wider, color.Packed, isSoft);
        DrawCap(batch, points[count - 1], points[count - 1] - points[count - 2], width * WidthAtEnd + wider, color.Packed, isSoft);
        if (Beyond <= 0f || Branching < LeastBranching)
            return;
        for (int i = 0; i < Branches + Forks; i++)
            DrawWay(batch, points.AsSpan(count + i * PointsOfBranch, PointsOfBranch), width * WidthOfBranch + wider, width * WidthOfBranch * EndOfBranch + wider, color.Packed, isSoft);
    }

    private static void DrawWay(QuadBatch batch, ReadOnlySpan<Vector2> way, float width, float widthAtEnd, uint color, bool isSoft)
    {
        var before = Vector2.Zero;
        for (int i = 0; i < way.Length; i++)
        {
            var across = Across(way, i) * (float.Lerp(width, widthAtEnd, (float)i / (way.Length - 1)) * 0.5f);
            if (i > 0 && isSoft)
            {
                batch.Add(way[i - 1] + before, way[i] + across, way[i], way[i - 1], Texture.White, Vector2.Zero, Vector2.One, 0, 0, color, color, Blend.Additive);
                batch.Add(way[i - 1], way[i], way[i] - across, way[i - 1] - before, Texture.White, Vector2.Zero, Vector2.One, color, color, 0, 0, Blend.Additive);
            }
            else if (i > 0)
            {
                batch.Add(way[i - 1] + before, way[i] + across, way[i] - across, way[i - 1] - before, Texture.White, Vector2.Zero, Vector2.One, color, color, color, color);
            }

            before = across;
        }
    }

    /// <summary>Its ends are round: else it would seem to be cut off, with all that its light lies on.</summary>
    private static void DrawCap(QuadBatch batch, Vector2 end, Vector2 outwards, float width, uint color, bool isSoft)
    {
        var (ahead, rim, blend) = (Vector2.Normalize(outwards) * (width * 0.5f), isSoft ? 0 : color, isSoft ? Blend.Additive : Blend.Normal);
        var last = end + new Vector2(ahead.Y, -ahead.X);
        for (int i = 1; i <= PiecesOfCap; i++)
        {
            var middle = end + Turned(i - 0.5f);
            var next = end + Turned(i);
            batch.Add(end, last, middle, next, Texture.White, Vector2.Zero, Vector2.One, color, rim, rim, rim, blend);
            last = next;
        }

        Vector2 Turned(float pieces)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * (pieces / PiecesOfCap - 0.5f));
            return new Vector2(ahead.X * cos - ahead.Y * sin, ahead.X * sin + ahead.Y * cos);
        }
    }

    /// <summary>At a knee it is longer, so that both pieces are as wide.</summary>
    private static Vector2 Across(ReadOnlySpan<Vector2> way, int i)
    {
        var last = Vector2.Normalize(way[Math.Max(i, 1)] - way[Math.Max(i, 1) - 1]);
        var next = i == 0 || i == way.Length - 1 ? last : Vector2.Normalize(way[i + 1] - way[i]);
        var middle = Vector2.Normalize(last + next);
        return new Vector2(-middle.Y, middle.X) / MathF.Max(Vector2.Dot(middle, last), 0.6f);
    }
}
