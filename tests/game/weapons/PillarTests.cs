/*
 * Checks the pillars that an elite flame lord calls out of the floor: where they stand, when they
 * wound, what stops them, and that they end with him. Nothing is set up beforehand: a test must
 * first have the room built and the staff rammed, as this fills the hero and lord fields. That
 * helper returns as soon as pillars are in the room, before they can wound, and the test then
 * looks at their places or lets time pass.
 */
namespace Cindervale.Tests;

/// <summary>What the great do with a staff, and nobody else.</summary>
public sealed class PillarTests : GameTest
{
    /// <summary>
    /// Rows from top to bottom, parted by slashes, at which Meet splits them.
    /// </summary>
    private const string Hall = "####################/#..................#/#..................#/#..................#/#..f...h...........#/####################";

    private Creature hero = null!, lord = null!;

    /// <summary>One breaks out where he stands, and next to it there is room for him.</summary>
    [TestCase(0f, false, true), TestCase(1.45f, false, false), TestCase(-1.45f, false, false)]
    [TestCase(0f, true, false, TestName = "his shield stops it")]
    public void WhoeverStepsIntoAGapIsSafe(float step, bool hasShield, bool isHurt)
    {
        RamStaff(Hall, hasShield);
        uint health = hero.creatureStruct.CurrentHealth, least = health;
        int wounds = 0;
        // Reckoned once the pillars have their places, so a step leads away from the one meant for
        // him. Holding X in the loop keeps him there, while he may still move up and down.
        float place = hero.body!.Object.Position.X + step;
        for (int frame = 0; frame < 150; frame++)
        {
            hero.body.Object.Position = hero.body.Object.Position with { X = place };
            Step();
            // A wound is a new lowest health, so one that lasts over many frames is counted once.
            wounds += hero.creatureStruct.CurrentHealth < least ? 1 : 0;
            least = Math.Min(least, hero.creatureStruct.CurrentHealth);
            // 24 frames are 0.4 s.
            if (frame < 24)
                Assert.That(wounds, Is.Zero, "he has time to see it");
        }

        Assert.That(wounds, Is.EqualTo(isHurt ? 1 : 0));
        Run(seconds: 3f);
        Assert.That(Game.dungeonRoom.projectiles, Is.Empty);
    }

    [Test]
    public void NoneBreaksOutOnceTheirOwnerIsSlain()
    {
        RamStaff(Hall);
        // Six frames lie well inside the 24 in which no pillar may wound yet, so the lord falls
        // before they break out.
        Step(6);
        lord.creatureStruct.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(lord.creatureStruct.CurrentHealth, InventoryItemID.Weapon_Axe), null, default);
        // Holds both for a lord already taken away and for one who lies dead.
        Assert.That(lord.Exists() && lord.IsAlive, Is.False);
        Run(seconds: 4f);
        Assert.That((hero.creatureStruct.HasFullHealth, Game.dungeonRoom.projectiles.Count), Is.EqualTo((true, 0)));
    }

    [TestCase("####################/#..................#/#..................#/#...f.....h........#/#######.############/#######.############/####################", TestName = "over a pit")]
    [TestCase("####################/#..................#/#.........h........#/#...f..#########...#/####################", TestName = "up a step, and down again")]
    [TestCase("####################/#..................#/#..................#/#...f....h.##......#/####################", TestName = "up to a wall")]
    public void TheyComeOutOfTheFloor(string room)
    {
        RamStaff(room);
        float nearest = float.PositiveInfinity;
        foreach (var pillar in Game.dungeonRoom.projectiles)
        {
            var foot = pillar.Object.Position;
            // Block 0.2 below the foot and none 0.2 above it means that the foot is on a surface,
            // neither hanging over the pit nor buried in the step.
            Assert.That((Game.HasBlockOnPoint(foot.PlusY(-0.2f)), Game.HasBlockOnPoint(foot.PlusY(0.2f))), Is.EqualTo((true, false)), $"at {foot}");
            nearest = MathF.Min(nearest, MathF.Abs(foot.X - hero.body!.Object.Position.X));
        }

        Assert.That(nearest, Is.LessThan(0.3f), "where he stands");
    }

    private void RamStaff(string room, bool hasShield = false)
    {
        var ground = Meet(room);
        hero.body!.FacePositionXImmediately(lord.body!.CenterPointPosition.X);
        // Raised only after he has been turned to the lord, since a shield guards the side he
        // faces.
        if (hasShield)
            ProjectileTests.RaiseShield(ground, hero);
        lord.body.FacePositionXImmediately(hero.body.CenterPointPosition.X);
        // The tell comes before the press because it names the feat that the press is to carry
        // out. The lord's AI is off, so he begins nothing else.
        lord.ai.StartTell(sendNetworkMessage: false, wayAsTold: WayOfTheGreat.Feat);
        lord.CurrentWeapon!.OnAttackIsDown(out _, out _);
        Engine.RunUntil(static () => Game.dungeonRoom.projectiles.Count > 0, 1f);
        Assert.That(Game.dungeonRoom.projectiles, Has.All.InstanceOf<Projectile_Pillar>());
    }

    private TrainingGround Meet(string room)
    {
        var ground = new TrainingGround(room.Split('/'));
        Camera.Main = Make("camera", new Vector2(14f, 5f), new Camera { Size = 12f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        lord = ground.AddCreature(CreatureTemplateID.Enemy_FlameLord, ground.CellOf('f'), allowAI: false, isElite: true);
        Run(seconds: 0.3f);
        return ground;
    }
}
