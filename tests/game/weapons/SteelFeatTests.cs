namespace Cindervale.Tests;

/// <summary>What only the great do with a katana or a flail.</summary>
public sealed class SteelFeatTests : GameTest
{
    private static readonly string[] hall =
    [
        "################", "#..............#", "#..............#", "#..............#", "#.....h..b.....#", "################",
    ];

    private (Creature Hero, Creature Foe) Begin(CreatureTemplateID kind)
    {
        var ground = new TrainingGround(hall);
        Camera.Main = Make("camera", new Vector2(16f, 6f), new Camera { Size = 8f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(kind, ground.CellOf('b'), isElite: true);
        Step(2);
        foe.ai.StartTell(sendNetworkMessage: false, wayAsTold: WayOfTheGreat.Feat);
        return (hero, foe);
    }

    private static bool Warns(Creature foe) => foe.body!.puppet!.Object.Get<LeapWarning>() is { Enabled: true };

    [TestCase(0f, true, TestName = "the hammer strikes whoever stays")]
    [TestCase(-2.6f, false, TestName = "and nobody who has left its place")]
    public void Hammer(float leaves, bool strikes)
    {
        var (hero, foe) = Begin(CreatureTemplateID.Enemy_FlailKnight);
        var flail = (Flail)foe.CurrentWeapon!;
        Engine.RunUntil(() => flail.IsBusySwinging && Warns(foe), 5f);
        Step(24);
        hero.body!.Object.Position += new Vector2(leaves, 0f);
        Engine.RunUntil(() => flail.IsLimp, 1f);
        Assert.That(hero.creatureStruct.HasFullHealth, Is.Not.EqualTo(strikes));
        Step(2);
        Assert.That(Warns(foe), Is.False);
        Engine.RunUntil(() => !flail.IsLimp, 2.5f);
    }
}
