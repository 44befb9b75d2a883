namespace Cindervale.Tests;

/// <summary>On a couch, no foe disappears behind the heroes whom he fights.</summary>
public sealed class SeenAmongHeroesTests : GameTest
{
    private static readonly string[] hall = ["############", "#..........#", "#..........#", "#..........#", "#....e.....#", "############"];

    [Test]
    public void TwoHeroesMakeRoomForOneOfTheGreatBetweenThem()
    {
        var ground = new TrainingGround(hall);
        Camera.Main = Make("camera", new Vector2(11f, 5f), new Camera { Size = 8f }).Get<Camera>();
        var great = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), allowAI: false, isElite: true).body!;
        CreatureBody[] heroes = [ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('e').PlusX(-1f), isPlayed: true).body!, ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('e').PlusX(1f), isPlayed: true).body!];
        float share = 0f;
        for (int frame = 0; frame < 60; frame++)
        {
            heroes[0].Object.Position = great.Object.Position.PlusX(-1.2f);
            heroes[1].Object.Position = great.Object.Position.PlusX(1.2f);
            Step();
            share = HeapWatch.ShareIn(heroes, great);
        }

        Assert.That(share, Is.LessThan(0.1f));
    }
}
