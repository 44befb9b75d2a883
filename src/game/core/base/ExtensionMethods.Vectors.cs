namespace Cindervale;

/// <summary>Small geometry on points and boxes.</summary>
public static partial class ExtensionMethods
{
    public static Vector2 Plus(this Vector2 vector, float x, float y) => new(vector.X + x, vector.Y + y);
    public static Vector2 Plus(this Vector2 vector, Vector2 other) => vector + other;
    public static Vector2 Plus(this Vector3 vector, float x, float y) => new(vector.X + x, vector.Y + y);
    public static Vector2 Plus(this Vector3 vector, Vector2 other) => new(vector.X + other.X, vector.Y + other.Y);
    public static Vector2 PlusX(this Vector2 vector, float x) => new(vector.X + x, vector.Y);
    public static Vector2 PlusY(this Vector2 vector, float y) => new(vector.X, vector.Y + y);

    /// <summary>The greater of the two speeds along the axes, not the length.</summary>
    public static float Speed(this Vector2 vector) => MathF.Max(MathF.Abs(vector.X), MathF.Abs(vector.Y));

    public static bool IsInsideCircle(this Vector2 point, Vector2 centre, float radius) =>
        Vector2.DistanceSquared(point, centre) <= radius * radius;

    /// <summary>Edges included.</summary>
    public static bool IsInsideVectors(this Vector2 point, Vector2 bottomLeft, Vector2 topRight) =>
        new Box(bottomLeft, topRight).Contains(point);

    public static Vector2 BottomLeftPoint(this Box bounds) => bounds.Min;
    public static Vector2 TopRightPoint(this Box bounds) => bounds.Max;
}
