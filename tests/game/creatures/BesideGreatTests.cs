/*
 * Places a hero within the figure of an elite foe and checks that he gets out of it, once by
 * steering and once by being thrown when his shield stops a blow. Both tests use the same hall and
 * keep the foe's AI off, so that he starts no moves of his own.
 */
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
        // He starts 1.4 to the left of him and must end more than 1.3 to the right, so he has to
        // cover over 2.7 units in 0.4 seconds.
        hero.Object.Position = great.Object.Position + new Vector2(-1.4f, 1f);
        Engine.Devices.Hold(KeyCode.D);
        Run(seconds: OneMove);
        Assert.That(hero.CenterPointPosition.X, Is.GreaterThan(great.CenterPointPosition.X + InFigure));
    }

    [Test]
    public void WhoeverStopsHisBlowAboveHimIsThrownUpOutOfHisFigure()
    {
        var ground = new TrainingGround(hall);
        var great = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), allowAI: false, isElite: true);
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        ground.Give(hero, new ShieldStruct(InventoryItemID.Shield_Serpent) { rarityTierCombo = new(RarityTierComboID.Tier1_Rarity1) });
        ground.Arm(great, InventoryItemID.Weapon_Axe, ElementID.Physical);
        Step(10);
        hero.body!.Object.Position = great.body!.Object.Position + new Vector2(0.2f, 1.2f);
        // One frame in the new place before the height is read, so that putting him there doesn't
        // count as being thrown.
        Step();
        float height = hero.body.Object.Position.Y;
        // The stopped blow is called directly, so the test needs no swing that happens to hit the
        // shield.
        hero.CurrentShield!.StopBlade(new DamageBlob(1, InventoryItemID.Weapon_Axe), great, great.CurrentWeapon!);
        Run(seconds: 0.2f);
        // Without a throw he would be falling by now, not half a unit higher.
        Assert.That(hero.body.Object.Position.Y, Is.GreaterThan(height + 0.5f));
    }
}
