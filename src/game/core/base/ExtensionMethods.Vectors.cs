/*
 * Shifts points by returning new vectors, so the caller's own stays unchanged, and tests a point
 * against a Box made from two corners.
 */
namespace Cindervale;

/// <summary>Small geometry on points and boxes.</summary>
public static partial class ExtensionMethods
{
    public static Vector2 Plus(this Vector2 vector, float x, float y) => new(vector.X + x, vector.Y + y);
    /// <summary>
    /// The point (3, 4) moved by 2 gives (5, 4).
    /// </summary>
    public static Vector2 PlusX(this Vector2 vector, float x) => new(vector.X + x, vector.Y);
    public static Vector2 PlusY(this Vector2 vector, float y) => new(vector.X, vector.Y + y);

    /// <summary>Edges included.</summary>
    public static bool IsInsideVectors(this Vector2 point, Vector2 bottomLeft, Vector2 topRight) =>
        new Box(bottomLeft, topRight).Contains(point);
}
