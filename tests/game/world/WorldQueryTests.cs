/*
 * Checks two calculations with known results: the velocity that brings a thrown body to a target
 * in a given time, and the grid cell closest to a position.
 */
namespace Cindervale.Tests;

public sealed class WorldQueryTests : EngineTest
{
    [TestCase(4f, 2f)]
    [TestCase(-3f, 0f)]
    [TestCase(0f, -1f)]
    public void AThrowLandsOnItsTarget(float x, float y)
    {
        const float Seconds = 1f;
        var thrown = Make("bomb", default, new Body(), new CircleCollider { Radius = 0.1f });
        thrown.Get<Body>()!.Velocity = Game.GetDesiredVelocity(Vector2.Zero, new Vector2(x, y), Seconds);
        Run(Seconds);
        // The flight is simulated in steps, so a small miss is allowed.
        Assert.That(Vector2.Distance(thrown.Position, new Vector2(x, y)), Is.LessThan(0.15f));
    }

    [TestCase(3f, -3f, 2f, -2f)]
    [TestCase(1f, 5f, 0f, 2f)]
    public void CellsOfTheGrid(float x, float y, float column, float row) =>
        Assert.That(Game.GetClosestVectorToPosition(new Vector2(x, y)), Is.EqualTo(new Vector2(column, row)));
}
