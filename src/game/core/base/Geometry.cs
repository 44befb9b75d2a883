namespace Cindervale;

/// <summary>What our geometry adds to the framework's <see cref="Math"/>.</summary>
public static class Geometry
{
    extension(Math)
    {
        /// <summary>From one point to another in degrees: 0 is straight up, counter-clockwise is positive.</summary>
        public static float GetNiceAngle(Vector2 source, Vector2 target) => AngleInDeg(source, target) - 90f;

        /// <summary>From one point to another in degrees: 0 is to the right, counter-clockwise is positive.</summary>
        public static float AngleInDeg(Vector2 from, Vector2 to) => Turn.AngleOf(to - from);

        /// <summary>
        /// Where two segments meet. They may miss each other by the tolerance: near their ends it is a length, and generous for short
        /// segments. Parallel ones never meet.
        /// </summary>
        public static bool LineLineIntersection2(out Vector2 intersection, Vector2 p1, Vector2 p2, Vector2 p3, Vector2 p4, float tolerance)
        {
            intersection = default;
            var a = p2 - p1;
            var b = p3 - p4;
            if (AreApart(p1.X, p2.X, p3.X, p4.X, tolerance) || AreApart(p1.Y, p2.Y, p3.Y, p4.Y, tolerance))
                return false;

            var c = p1 - p3;
            float whole = a.Y * b.X - a.X * b.Y;
            float onFirst = b.Y * c.X - b.X * c.Y;
            float onSecond = a.X * c.Y - a.Y * c.X;
            if (whole == 0f || IsOutside(onFirst, whole, tolerance) || IsOutside(onSecond, whole, tolerance))
                return false;

            intersection = p1 + a * (onFirst / whole);
            return true;
        }
    }

    /// <summary>Two stretches of an axis with more than the tolerance between them.</summary>
    private static bool AreApart(float a1, float a2, float b1, float b2, float tolerance) =>
        MathF.Min(b1, b2) - MathF.Max(a1, a2) > tolerance || MathF.Min(a1, a2) - MathF.Max(b1, b2) > tolerance;

    private static bool IsOutside(float part, float whole, float tolerance) => whole > 0f
        ? part < -tolerance || part > whole + tolerance
        : part > tolerance || part < whole - tolerance;
}
