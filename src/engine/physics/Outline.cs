namespace Cindervale.Engine;

/// <summary>A circle or a convex polygon where it stands in the world, and what can be asked of it. Edges belong to it; it is filled.</summary>
internal sealed class Outline(Collider? owner = null)
{
    public const int MostCorners = 8;

    private const float Hair = 1e-4f; // what rounding may take from a touch between edges that lie on each other

    private readonly Vector2[] corners = new Vector2[MostCorners]; // counter-clockwise
    private int count; // 0 for a circle

    public readonly Collider? Owner = owner;
    public int Leaf = -1; // its place in the tree
    public Box Bounds;

    public Vector2 Centre { get; private set; } // of a circle
    public float Radius { get; private set; }

    public bool IsCircle => count == 0;
    public ReadOnlySpan<Vector2> Corners => corners.AsSpan(0, count);

    /// <summary>Too small to stand in anybody's way, such as something scaled to nothing.</summary>
    public bool IsNothing => IsCircle ? Radius < 0.001f : MathF.Min(Bounds.Width, Bounds.Height) < 0.001f || Area < 1e-5f;

    public float Area
    {
        get
        {
            if (IsCircle)
                return MathF.PI * Radius * Radius;
            float twice = 0f;
            for (int i = 2; i < count; i++)
                twice += Cross(corners[i - 1] - corners[0], corners[i] - corners[0]);
            return twice * 0.5f;
        }
    }

    #region Shaping

    public void SetCircle(Vector2 centre, float radius)
    {
        count = 0;
        Centre = centre;
        Radius = radius;
        Bounds = new Box(centre - new Vector2(radius), centre + new Vector2(radius));
    }

    public void SetBox(in Box box, in Matrix3x2 place) =>
        SetPolygon([box.Min, new Vector2(box.Max.X, box.Min.Y), box.Max, new Vector2(box.Min.X, box.Max.Y)], place);

    /// <summary>Takes the corners counter-clockwise; a mirroring place turns their order round.</summary>
    public void SetPolygon(ReadOnlySpan<Vector2> from, in Matrix3x2 place)
    {
        count = from.Length;
        Radius = 0f;
        if (count == 0)
        {
            SetCircle(place.Translation, 0f);
            return;
        }

        bool mirrored = place.GetDeterminant() < 0f;
        var bounds = new Box(new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (int i = 0; i < count; i++)
        {
            var corner = Vector2.Transform(from[i], place);
            corners[mirrored ? count - 1 - i : i] = corner;
            bounds = new Box(Vector2.Min(bounds.Min, corner), Vector2.Max(bounds.Max, corner));
        }

        Bounds = bounds;
    }

    /// <summary>The corners of the convex shape around some points, counter-clockwise.</summary>
    public static Vector2[] HullOf(ReadOnlySpan<Vector2> points)
    {
        var sorted = points.ToArray();
        Array.Sort(sorted, static (a, b) => a.X != b.X ? a.X.CompareTo(b.X) : a.Y.CompareTo(b.Y));
        var hull = new List<Vector2>();
        for (int side = 0; side < 2; side++) // below from left to right, then above and back
        {
            int start = hull.Count;
            foreach (var point in sorted)
            {
                while (hull.Count >= start + 2 && Cross(hull[^1] - hull[^2], point - hull[^1]) <= 0f)
                    hull.RemoveAt(hull.Count - 1);
                hull.Add(point);
            }

            hull.RemoveAt(hull.Count - 1);
            Array.Reverse(sorted);
        }

        if (hull.Count is < 3 or > MostCorners)
            throw new ArgumentException($"A collider needs 3 to {MostCorners} corners, not {hull.Count}.");
        return [.. hull];
    }

    #endregion

    #region Overlaps

    public bool Contains(Vector2 point)
    {
        if (IsCircle)
            return Vector2.DistanceSquared(point, Centre) <= Radius * Radius;
        var from = corners[count - 1];
        for (int i = 0; i < count; i++)
        {
            var to = corners[i];
            if (Cross(to - from, point - from) < 0f)
                return false;
            from = to;
        }

        return true;
    }

    public bool OverlapsCircle(Vector2 centre, float radius) => IsCircle
        ? Vector2.DistanceSquared(centre, Centre) <= (radius + Radius) * (radius + Radius)
        : Contains(centre) || Vector2.DistanceSquared(centre, NearestOnEdge(centre)) <= radius * radius;

    /// <param name="other">Any other outline.</param>
    /// <param name="gap">How far apart they may be and still count.</param>
    public bool Overlaps(Outline other, float gap = 0f)
    {
        if (other.IsCircle)
            return OverlapsCircle(other.Centre, other.Radius + gap);
        if (IsCircle)
            return other.OverlapsCircle(Centre, Radius + gap);
        return !IsApart(this, other, gap + Hair) && !IsApart(other, this, gap + Hair);
    }

    /// <summary>Whether one of the sides of a polygon has the whole other polygon before it.</summary>
    private static bool IsApart(Outline one, Outline other, float gap)
    {
        var from = one.corners[one.count - 1];
        for (int i = 0; i < one.count; i++)
        {
            var to = one.corners[i];
            var outward = Vector2.Normalize(new Vector2(to.Y - from.Y, from.X - to.X));
            float nearest = float.MaxValue;
            for (int j = 0; j < other.count; j++)
                nearest = MathF.Min(nearest, Vector2.Dot(outward, other.corners[j] - from));
            if (nearest > gap)
                return true;
            from = to;
        }

        return false;
    }

    private Vector2 NearestOnEdge(Vector2 point)
    {
        var best = corners[0];
        float bestDistance = float.MaxValue;
        var from = corners[count - 1];
        for (int i = 0; i < count; i++)
        {
            var to = corners[i];
            var edge = to - from;
            float along = Math.Clamp(Vector2.Dot(point - from, edge) / edge.LengthSquared(), 0f, 1f);
            var near = from + edge * along;
            float distance = Vector2.DistanceSquared(point, near);
            if (distance < bestDistance)
                (best, bestDistance) = (near, distance);
            from = to;
        }

        return best;
    }

    #endregion

    #region Casts

    /// <summary>
    /// Where a circle (or a point, with radius 0) that flies in a direction first touches this shape. One that touches it from the start
    /// does so at distance 0.
    /// </summary>
    public bool Cast(Vector2 from, Vector2 direction, float length, float radius, out float distance, out Vector2 point, out Vector2 normal)
    {
        distance = 0f;
        normal = -direction;
        if (Contains(from))
        {
            point = from;
            return true;
        }

        if (radius > 0f && OverlapsCircle(from, radius))
        {
            point = IsCircle ? Centre + Vector2.Normalize(from - Centre) * Radius : NearestOnEdge(from);
            return true;
        }

        var flight = new Flight(from, direction, radius);
        if (direction == Vector2.Zero)
        {
            // It stays where it is, and there it touches nothing.
        }
        else if (IsCircle)
        {
            flight.MeetCircle(Centre, Radius);
        }
        else
        {
            flight.MeetSides(Corners);
            if (radius > 0f)
            {
                foreach (var corner in Corners)
                    flight.MeetCircle(corner, 0f);
            }
        }

        (distance, point, normal) = (flight.Distance, flight.Point, flight.Normal);
        return distance <= length;
    }

    /// <summary>A circle on its way, and the first thing that it met so far.</summary>
    private struct Flight(Vector2 from, Vector2 direction, float radius)
    {
        public float Distance = float.PositiveInfinity;
        public Vector2 Point, Normal;

        public void MeetCircle(Vector2 centre, float size)
        {
            var away = from - centre;
            float reach = size + radius;
            float along = Vector2.Dot(away, direction);
            float inside = along * along - away.LengthSquared() + reach * reach;
            if (along >= 0f || inside < 0f)
                return;
            float at = MathF.Max(0f, -along - MathF.Sqrt(inside));
            if (at >= Distance)
                return;
            Distance = at;
            Normal = (away + direction * at) / reach;
            Point = centre + Normal * size;
        }

        /// <summary>The sides of a polygon, moved outward by the radius. Their rounded joints are circles.</summary>
        public void MeetSides(ReadOnlySpan<Vector2> corners)
        {
            var next = corners[^1];
            foreach (var corner in corners)
            {
                var (start, end) = (next, corner);
                next = corner;
                float width = Vector2.Distance(start, end);
                var side = (end - start) / width;
                var outward = new Vector2(side.Y, -side.X);
                float towards = -Vector2.Dot(direction, outward);
                if (towards <= 0f)
                    continue;
                float at = (Vector2.Dot(from - start, outward) - radius) / towards;
                float along = Vector2.Dot(from + direction * at - start, side);
                if (at < 0f || at >= Distance || along < -Hair || along > width + Hair)
                    continue;
                Distance = at;
                Normal = outward;
                Point = start + side * Math.Clamp(along, 0f, width);
            }
        }
    }

    #endregion

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
