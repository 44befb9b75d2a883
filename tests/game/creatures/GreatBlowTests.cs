namespace Cindervale.Tests;

/// <summary>What the blow of one of the great does besides hurting.</summary>
public sealed class GreatBlowTests : GameTest
{
    private const string Hall = "############/#..........#/#......h.b.#/############";

    [TestCase(Hall, CreatureTemplateID.Enemy_CrescentWarrior, false, 0f, 2.4f, TestName = "a small foe throws nobody far")]
    [TestCase(Hall, CreatureTemplateID.Enemy_CrescentWarrior, true, 3f, 5f, TestName = "one of the great does")]
    [TestCase("############/#..........#/#.....h.b..#/#....#######/#....#######/############", CreatureTemplateID.Enemy_CrescentWarrior, true, 0f, 2.4f, TestName = "but not into a pit")]
    [TestCase("############/#.....sh.b.#/############", CreatureTemplateID.Enemy_CrescentWarrior, true, -5f, 0f, TestName = "nor over spikes that he would touch, but past the great one")]
    [TestCase(Hall, CreatureTemplateID.Enemy_FlailKnight, false, 0f, 1f, TestName = "a small one's ball throws nobody")]
    [TestCase(Hall, CreatureTemplateID.Enemy_FlailKnight, true, 3f, 5f, TestName = "that of one of the great does")]
    [TestCase(Hall, CreatureTemplateID.Enemy_Archer, false, 0f, 1f, TestName = "nor does a small one's arrow")]
    [TestCase(Hall, CreatureTemplateID.Enemy_Archer, true, 1.4f, 3f, TestName = "that of one of the great throws him half as far")]
    public void AHeroIsHurled(string room, CreatureTemplateID kind, bool isGreat, float least, float most)
    {
        var ground = new TrainingGround(room.Split('/'));
        Camera.Main = Make("camera", new Vector2(11f, 4f), new Camera { Size = 6f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        ground.AddCreature(kind, ground.CellOf('b'), isElite: isGreat);
        foreach (var (_, cell) in ground.signs.Where(static entry => entry.Sign == 's'))
            ground.Add(TrapStruct.New(DungeonRoomObjectID.Trap_Spikes, cell, TrapPositionID.Floor, Game.seedFactory_generic));
        Engine.RunUntil(() => hero.IsHurtAndAlive, 10f);
        var (from, health) = (hero.body!.CenterPointPosition.X, hero.creatureStruct.CurrentHealth);
        Step(45);
        Assert.That(from - hero.body.CenterPointPosition.X, Is.InRange(least, most));
        Assert.That(hero.creatureStruct.CurrentHealth, Is.EqualTo(health), "he comes down safely");
    }

    [TestCase(CreatureTemplateID.Enemy_FireSpitter), TestCase(CreatureTemplateID.Enemy_Archer), TestCase(CreatureTemplateID.Enemy_FlameLord)]
    public void WhatHeShootsPushesHimBack(CreatureTemplateID kind)
    {
        var ground = new TrainingGround("####################", "#..................#", "#..................#", "#...h.......b......#", "####################");
        Camera.Main = Make("camera", new Vector2(20f, 4f), new Camera { Size = 14f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(kind, ground.CellOf('b'), isElite: true).body!;
        Engine.RunUntil(() => Game.dungeonRoom.projectiles.Count > 0, 10f);
        float farthest = 0f;
        for (int frame = 0; frame < 10; frame++, Step())
            farthest = MathF.Max(farthest, foe.motion.WayToFigure(hero.body!.Object.Position.X).X);
        Assert.That(farthest, Is.GreaterThan(0.1f));
    }

    [Test]
    public void WhoeverGetsHisScytheHasAnArcOfHisOwnAgain()
    {
        var ground = new TrainingGround("########", "#.h..b.#", "########");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Outlander, ground.CellOf('b'), allowAI: false, isElite: true);
        ground.Arm(foe, InventoryItemID.Weapon_Scythe, ElementID.Physical);
        var scythe = (ScytheWeapon)foe.CurrentWeapon!;
        scythe.ShowSwoosh(default);
        ground.Arm(foe, InventoryItemID.Weapon_Axe, ElementID.Physical);
        ground.Arm(hero, InventoryItemID.Weapon_Scythe, ElementID.Physical);
        Assert.That(hero.CurrentWeapon, Is.SameAs(scythe));
        Assert.That((scythe.swoosh.Shape, scythe.swoosh.Object.LocalScale.X), Is.EqualTo(("scythe", 1.5f)));
    }

    /// <summary>It shakes him off his feet twice, and only then swells.</summary>
    [TestCase(false, TestName = "a great bloat bounds at a hero and throws him back")]
    [TestCase(true, TestName = "but not through his shield")]
    public void AGreatBloatBounds(bool isShielded)
    {
        var ground = new TrainingGround("##############/#............#/#............#/#....h..b....#/##############".Split('/'));
        Camera.Main = Make("camera", new Vector2(13f, 4f), new Camera { Size = 8f }).Get<Camera>();
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var bloat = ground.AddCreature(CreatureTemplateID.Enemy_Bloat, ground.CellOf('b'), isElite: true);
        var (throws, wasThrown) = (0, false);
        for (int frame = 0; frame < 600 && !bloat.body!.IsDoingBloatSequence; frame++)
        {
            if (isShielded)
                ProjectileTests.RaiseShield(ground, hero);
            Engine.Step();
            bool isThrown = hero.body!.thisRigidbody.Velocity.Y > 3f;
            throws += isThrown && !wasThrown ? 1 : 0;
            wasThrown = isThrown;
        }

        Assert.That((throws, bloat.body!.IsDoingBloatSequence, hero.creatureStruct.HasFullHealth), Is.EqualTo((isShielded ? 0 : 2, true, true)));
    }
}
