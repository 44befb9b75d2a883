namespace Cindervale.Tests;

/// <summary>Nobody stays in the figure of one of the great, and no key is held up at it.</summary>
public sealed class BesideGreatTests : GameTest
{
    private const float InFigure = 1.3f; // units from middle to middle
    private const float OneMove = 0.4f; // seconds

    private static readonly string[] hall = ["############", "#..........#", "#..........#", "#..........#", "#h...e.....#", "############"];

    [Test]
    public void WhoeverLeapsIntoHimComesOutWhereHeSteersInOneMove()
    {
        var ground = new TrainingGround(hall);
        Camera.Main = Make("camera", new Vector2(11f, 5f), new Camera { Size = 8f }).Get<Camera>();
        var great = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), allowAI: false, isElite: true).body!;
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true).body!;
        Step(10);
        hero.Object.Position = great.Object.Position + new Vector2(-1.4f, 1f);
        Engine.Devices.Hold(KeyCode.D);
        Run(seconds: OneMove);
        Assert.That(hero.CenterPointPosition.X, Is.GreaterThan(great.CenterPointPosition.X + InFigure));
    }
}
