/*
 * Lets an elite archer shoot his arrows into the sky and watches what they do to a hero below. The
 * setup runs until arrows hang in the air, so each test begins just before they fall and only
 * decides where the hero stands, whether he has his shield up, or whether the archer still lives.
 * Hanging reads the projectiles of the current room and is shared by all of them.
 */
namespace Cindervale.Tests;

/// <summary>The feat of the great with a bow.</summary>
public sealed class ArrowRainTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!, archer = null!;

    private static int Hanging => Game.dungeonRoom.projectiles.Count(static arrow => arrow.HangsInAir);

    [SetUp]
    public void ShootAtTheSky()
    {
        ground = new TrainingGround("####################", "#..................#", "#..................#", "#..................#", "#.....h...b........#", "####################");
        Camera.Main = Make("camera", new Vector2(18f, 6f), new Camera { Size = 14f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        archer = ground.AddCreature(CreatureTemplateID.Enemy_Archer, ground.CellOf('b'), isElite: true);
        // The feat is ordered directly, so the test need not wait until the archer chooses it by
        // himself.
        archer.ai.StartTell(sendNetworkMessage: false, wayAsTold: WayOfTheGreat.Feat);
        Engine.RunUntil(static () => Hanging > 0, 10f);
        Assert.That(Hanging, Is.GreaterThan(2));
    }

    [TestCase(0f, false, 1, TestName = "one of them strikes a hero who stays where he is")]
    [TestCase(1.05f, false, 0, TestName = "between two lines he is safe")]
    [TestCase(0f, true, 0, TestName = "so he is behind his shield")]
    public void RainOfArrows(float step, bool raisesShield, int wounds)
    {
        hero.body!.Object.Position = hero.body.Object.Position.PlusX(step);
        if (raisesShield)
            ProjectileTests.RaiseShield(ground, hero);
        int seen = 0;
        // Health is read again after each pass, so every step in which it falls counts as one
        // wound, however deep. The loop lasts until no arrow hangs and all that remain are being
        // destroyed.
        for (uint health = hero.creatureStruct.CurrentHealth; Hanging > 0 || Game.dungeonRoom.projectiles.Exists(static arrow => !arrow.isBeingDestroyed); health = hero.creatureStruct.CurrentHealth)
        {
            Step();
            seen += hero.creatureStruct.CurrentHealth < health ? 1 : 0;
        }

        Assert.That(seen, Is.EqualTo(wounds));
    }

    [Test]
    public void TheyFallHarmlesslyOnceTheirArcherIsSlain()
    {
        archer.creatureStruct.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(archer.creatureStruct.MaxHealth, InventoryItemID.Weapon_Axe), null, default);
        Assert.That(archer.IsAlive, Is.False);
        Step(2);
        // Two steps after his death none may hang any more; the 200 steps that follow give them
        // time to fall and vanish without hurting the hero.
        Assert.That(Hanging, Is.Zero);
        Step(200);
        Assert.That((Game.dungeonRoom.projectiles.Count, hero.creatureStruct.HasFullHealth), Is.EqualTo((0, true)));
    }
}
