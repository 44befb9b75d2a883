namespace Cindervale;

/// <summary>
/// A closed way round somebody, as far out as the room lets it be: along the floor and up its steps, away from him below on the side of his foe, and back high over his head. Whatever flies
/// there comes by at an even pace.
/// </summary>
public sealed class WheelWay
{
    private const int Rays = 96;
    private const int Pieces = 72;
    private const int Smoothings = 3;
    private const int OverHead = Rays / 12; // to either side

    /// <summary>Turns from over his head to just beyond his foe, who stands on his floor.</summary>
    internal const float PassesFoe = 0.7f;

    // Units.
    private const float Wide = 6.8f, High = 4.8f, Deep = 2.4f; // from his middle, at most
    private const float OverFloor = 0.36f; // and from all other rock
    private const float WidensBy = 0.2f; // from one ray to the next, above him: round what hangs there, and not into each gap
    private const float LeastRoom = 2.4f; // over his head, on average: who leaps over the low ones meets none up there
    private const float NearFoe = 2.5f; // who stands in a passage sees it turn before him
    private const float SamePlace = 0.05f;

    private const float LooksEvery = 0.15f; // seconds

    private readonly float[] reach = new float[Rays];
    private readonly Vector2[] rim = new Vector2[Rays], smooth = new Vector2[Rays];
    private readonly Vector2[] places = new Vector2[Pieces];
    private readonly bool[] isAtRock = new bool[Rays], scrapes = new bool[Pieces];
    private Vector2 hub;
    private bool isMirrored;
    private float measuredAt = float.NegativeInfinity; // game time

    /// <summary>In even steps, from over his head.</summary>
    public Vector2[] Places => places;

    /// <summary>Units.</summary>
    public float Length { get; private set; }

    /// <summary>There is enough of it to be one.</summary>
    public bool IsWide { get; private set; }

    /// <param name="turns">From over his head, behind him and below.</param>
    public Vector2 At(float turns)
    {
        float place = (turns - MathF.Floor(turns)) * Pieces;
        int whole = (int)place;
        return Vector2.Lerp(places[whole % Pieces], places[(whole + 1) % Pieces], place - whole);
    }

    /// <summary>Rock lies so close to it there that sparks fly.</summary>
    /// <param name="turns">As above.</param>
    public bool ScrapesAt(float turns) => scrapes[(int)((turns - MathF.Floor(turns)) * Pieces) % Pieces];

    /// <summary>It meets whoever stands there, unless rock keeps it from him.</summary>
    /// <param name="middle">Of somebody.</param>
    public bool ComesTo(Vector2 middle)
    {
        if (MathF.Abs(middle.X - hub.X) > Wide)
            return false;
        foreach (var place in places)
        {
            if (Vector2.DistanceSquared(place, middle) < NearFoe * NearFoe)
                return true;
        }

        return false;
    }

    /// <summary>Whoever stands still needn't look again at once.</summary>
    /// <param name="middle">His.</param>
    /// <param name="looksLeft">There is his foe.</param>
    public WheelWay Around(Vector2 middle, bool looksLeft)
    {
        if (Clock.Time < measuredAt + LooksEvery && isMirrored == looksLeft && Vector2.Distance(hub, middle) < SamePlace)
            return this;
        (hub, isMirrored, measuredAt) = (middle, looksLeft, Clock.Time);
        Measure();
        Smooth();
        Divide();
        return this;
    }

    private void Measure()
    {
        for (int i = 0; i < Rays; i++)
        {
            var way = DirectionOf(i);
            float farthest = 1f / (way / new Vector2(Wide, way.Y > 0f ? High : Deep)).Length();
            reach[i] = Physics.CircleCast(hub, hub + way * farthest, OverFloor, Layer.Block_Bitmask).First is { } rock ? rock.Distance : farthest;
            isAtRock[i] = reach[i] < farthest;
        }

        // Twice, so that both ends agree.
        for (int i = 1; i < 2 * Rays; i++)
            Narrow(i % Rays, (i - 1) % Rays);
        for (int i = 2 * Rays - 2; i >= 0; i--)
            Narrow(i % Rays, (i + 1) % Rays);
        float room = 0f;
        for (int i = -OverHead; i < OverHead; i++)
            room += reach[(i + Rays) % Rays];
        IsWide = room >= LeastRoom * OverHead * 2;
        for (int i = 0; i < Rays; i++)
            rim[i] = hub + DirectionOf(i) * reach[i];
    }

    private void Narrow(int ray, int beside)
    {
        if (DirectionOf(ray).Y > 0f && DirectionOf(beside).Y > 0f)
            reach[ray] = MathF.Min(reach[ray], reach[beside] + WidensBy);
    }

    private Vector2 DirectionOf(int ray)
    {
        var way = Turn.Direction(90f + ray * 360f / Rays);
        return isMirrored ? way with { X = -way.X } : way;
    }

    private void Smooth()
    {
        for (int time = 0; time < Smoothings; time++)
        {
            for (int i = 0; i < Rays; i++)
                smooth[i] = rim[i] * 0.5f + (rim[(i + 1) % Rays] + rim[(i + Rays - 1) % Rays]) * 0.25f;
            smooth.CopyTo(rim, 0);
        }
    }

    private void Divide()
    {
        Length = 0f;
        for (int i = 0; i < Rays; i++)
            Length += Vector2.Distance(rim[i], rim[(i + 1) % Rays]);
        float passed = 0f, step = Length / Pieces;
        int next = 0;
        for (int i = 0; i < Rays; i++)
        {
            var (from, to) = (rim[i], rim[(i + 1) % Rays]);
            float length = Vector2.Distance(from, to);
            for (; next < Pieces && next * step <= passed + length; next++)
                (places[next], scrapes[next]) = (length > 0f ? Vector2.Lerp(from, to, (next * step - passed) / length) : from, isAtRock[i]);
            passed += length;
        }
    }
}
