namespace Cindervale.Engine;

/// <summary>
/// A circle of light around its object, with a core of its own and dark edges: seen on every wall, and from far away as wide on the screen as from nearby.
/// Where several overlap, the first to close is whole, and of the others one sees what lies outside of it: one line leads around all who close at once.
/// </summary>
public sealed class LightRing : Drawable
{
    internal const int Pieces = 48;
    private const int PiecesOfDash = 4, PiecesOfGap = 2; // of a broken line
    private const int PiecesOfTooth = 3; // it takes two of them, and the third is open
    private const float LengthOfTooth = 0.26f; // units
    private const float WidthOfEdge = 0.07f; // units, at most, of the dark one on each side: it is never wider than the line
    internal const float DensityOfEdge = 0.8f;
    private const float Softness = 0.015f; // units, between two colours
    private const float AtOnce = 0.05f;
    private const float SamePlace = 0.02f; // units: of two that cover each other, none gives way

    internal static readonly Color DarkEdge = Color.Hex("#0c0814");

    internal static readonly Vector2[] directions = [.. Enumerable.Range(0, Pieces + 1).Select(static i => Turn.Direction(i * 360f / Pieces))];
    private static readonly List<LightRing> shown = [];

    public float Radius = 1f; // units, to the middle of the line
    public float Width = 0.1f, WidthOfCore = 0.05f; // units
    public Color Color = Color.White;
    public Color Core = Color.White;

    /// <summary>Dashes, in place of a whole line.</summary>
    public bool IsBroken;

    /// <summary>Teeth that point to its middle, in place of a line.</summary>
    public bool HasTeeth;

    /// <summary>0 to 1, of all its colours.</summary>
    public float Light = 1f;

    /// <summary>Seconds, or whatever else tells who of several comes first.</summary>
    public float ClosesIn;

    /// <summary>Units: so close to one that closes sooner, it has no line, for two beside each other only blur.</summary>
    public float Berth;

    /// <summary>Another that overlaps it closes sooner.</summary>
    public bool ComesLater
    {
        get
        {
            foreach (var other in shown)
            {
                if (other != this && other.ClosesIn < ClosesIn - AtOnce && Vector2.Distance(other.Object.Position, Object.Position) < other.Radius + Radius)
                    return true;
            }

            return false;
        }
    }

    public override Box WorldBounds => new Box(Object.Position, Object.Position).Enlarged(Radius + (Width * 0.5f + WidthOfEdge) * (Camera.Main?.WidthOfLines ?? 1f));

    /// <summary>Whether a line that is seen leads through it.</summary>
    /// <param name="place">In the world.</param>
    public static bool AnyCrosses(in Box place)
    {
        foreach (var ring in shown)
        {
            var middle = ring.Object.Position;
            float near = Vector2.Distance(middle, Vector2.Clamp(middle, place.Min, place.Max));
            float far = Vector2.Max(Vector2.Abs(middle - place.Min), Vector2.Abs(place.Max - middle)).Length();
            if (near < ring.Radius + ring.Width && far > ring.Radius - ring.Width)
                return true;
        }

        return false;
    }

    public override void OnEnabled()
    {
        shown.Add(this);
        base.OnEnabled();
    }

    public override void OnDisabled()
    {
        shown.Remove(this);
        base.OnDisabled();
    }

    internal override void Draw(QuadBatch batch)
    {
        float scale = batch.Camera?.WidthOfLines ?? 1f;
        float core = WidthOfCore * 0.5f * scale, line = Width * 0.5f * scale, edge = line + MathF.Min(WidthOfEdge, Width) * scale, soft = Softness * scale;
        var (faint, dark, hot, pale) = (DarkEdge.WithAlpha(0f).Packed, DarkEdge.WithAlpha(Light * DensityOfEdge).Packed, Color.WithAlpha(Light).Packed, Core.WithAlpha(Light).Packed);
        ReadOnlySpan<(float From, uint Color)> bands =
        [
            (-edge, faint), (-line - soft, dark), (-line, hot), (-core - soft, hot), (-core, pale), (core, pale), (core + soft, hot), (line, hot),
            (line + soft, dark), (edge, faint),
        ];
        if (HasTeeth && !IsBroken)
        {
            DrawTeeth(batch, edge - line, dark);
            DrawTeeth(batch, 0f, hot);
            return;
        }

        var centre = Object.Position;
        for (int i = 0; i < Pieces; i++)
        {
            if (IsBroken && i % (PiecesOfDash + PiecesOfGap) >= PiecesOfDash)
                continue;
            var (from, to) = (directions[i], directions[i + 1]);
            if (!LeaveOpen(centre + from * Radius, centre + to * Radius, out float start, out float end))
                continue;
            (from, to) = (Vector2.Lerp(from, to, start), Vector2.Lerp(from, to, end));
            for (int band = 1; band < bands.Length; band++)
            {
                var ((inner, innerColor), (outer, outerColor)) = (bands[band - 1], bands[band]);
                batch.Add(centre + from * (Radius + outer), centre + to * (Radius + outer), centre + to * (Radius + inner), centre + from * (Radius + inner),
                    Texture.White, Vector2.Zero, Vector2.One, outerColor, outerColor, innerColor, innerColor);
            }
        }
    }

    /// <param name="batch">Into which they go.</param>
    /// <param name="around">Units by which they are larger.</param>
    /// <param name="color">Of all of them.</param>
    private void DrawTeeth(QuadBatch batch, float around, uint color)
    {
        float outer = Radius + Width * 0.5f;
        var centre = Object.Position;
        for (int i = 0; i < Pieces; i += PiecesOfTooth)
        {
            var (from, middle, to) = (directions[i], directions[i + 1], directions[i + 2]);
            if (!LeaveOpen(centre + from * Radius, centre + to * Radius, out _, out _))
                continue;
            var aside = (to - from) * (around / (to - from).Length());
            var tip = centre + middle * (outer - LengthOfTooth - Width - around * 2f);
            batch.Add(centre + from * (outer + around) - aside, centre + to * (outer + around) + aside, tip, tip, Texture.White, Vector2.Zero, Vector2.One, color, color, color, color);
        }
    }

    /// <summary>Which part of a piece lies in no other ring that closes as soon.</summary>
    /// <returns>False if there is none.</returns>
    private bool LeaveOpen(Vector2 from, Vector2 to, out float start, out float end)
    {
        (start, end) = (0f, 1f);
        foreach (var other in shown)
        {
            if (other == this || other.ClosesIn > ClosesIn + AtOnce)
                continue;
            var centre = other.Object.Position;
            float radius = other.Radius + (Berth > 0f && other.ClosesIn < ClosesIn - AtOnce ? Berth : -SamePlace);
            float atFrom = Vector2.Distance(from, centre) - radius, atTo = Vector2.Distance(to, centre) - radius;
            if (atFrom < 0f && atTo < 0f)
                return false;
            if (atFrom < 0f)
                start = MathF.Max(start, atFrom / (atFrom - atTo));
            else if (atTo < 0f)
                end = MathF.Min(end, atFrom / (atFrom - atTo));
        }

        return start < end;
    }
}
