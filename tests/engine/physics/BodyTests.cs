namespace Cindervale.Tests;

public sealed class BodyTests : EngineTest
{
    private static BoxCollider Floor(float width = 40f) => Make("floor", new Vector2(0f, -0.5f), new BoxCollider { Size = new Vector2(width, 1f) }).Get<BoxCollider>()!;

    [Test]
    public void FallsAndComesToRestWithNoSpeedAtAll()
    {
        Floor();
        var ball = Make("ball", new Vector2(0f, 3f), new Body(), new CircleCollider());
        Run(seconds: 2f);
        Assert.That(ball.Position.Y, Is.EqualTo(0.5f).Within(0.02f));
        Assert.That(ball.Get<Body>()!.Velocity, Is.EqualTo(Vector2.Zero));
    }

    [Test]
    public void AThrowLandsOnItsTarget()
    {
        var (target, seconds) = (new Vector2(7f, 2.5f), 0.9f);
        var bomb = Make("bomb", default, new Body());
        bomb.Get<Body>()!.Velocity = new Vector2(target.X / seconds, seconds * 9.81f + target.Y / seconds);
        Run(seconds);
        Assert.That(Vector2.Distance(bomb.Position, target), Is.LessThan(0.15f));
    }
}
