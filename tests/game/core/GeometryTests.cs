/*
 * Checks two helpers of the game's own Math: where two segments cross, and the angle from one
 * point to another.
 */
namespace Cindervale.Tests;

public class GeometryTests
{
    /// <summary>
    /// Without a meeting, the point is expected to be zero. Segments on one line have no single
    /// crossing, even where one lies within the other.
    /// </summary>
    [TestCase(0, 0, 10, 10, 0, 10, 10, 0, true, 5, 5, TestName = "Segments that cross meet")]
    [TestCase(0, 0, 1, 0, 5, 5, 6, 6, false, 0, 0, TestName = "Segments far apart do not meet")]
    [TestCase(0, 0, 10, 0, 2, 0, 8, 0, false, 0, 0, TestName = "Segments on one line do not meet")]
    public void Segments(float ax, float ay, float bx, float by, float cx, float cy, float dx, float dy, bool meet, float x, float y)
    {
        Assert.That(Math.LineLineIntersection2(out var point, new(ax, ay), new(bx, by), new(cx, cy), new(dx, dy), 1f), Is.EqualTo(meet));
        Assert.That(point, Is.EqualTo(new Vector2(x, y)));
    }

    /// <summary>
    /// Angles grow anticlockwise from straight up, so right is -90 and left is 90.
    /// </summary>
    [TestCase(0, 1, 0)]
    [TestCase(1, 0, -90)]
    [TestCase(-1, 0, 90)]
    public void StraightUpIsZero(float x, float y, float angle) =>
        Assert.That(Math.GetNiceAngle(default, new Vector2(x, y)), Is.EqualTo(angle).Within(0.001f));
}
