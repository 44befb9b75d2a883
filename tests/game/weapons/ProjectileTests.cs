/*
 * Fires shots through a long hall and checks what they strike, pass, bounce off or end at, and
 * that pooled and saved ones come back right. The set-up puts a hero with a weapon at one end and
 * a foe without AI further east; a shot takes its owner, side and direction from the weapon it is
 * launched with. Tests often overwrite its velocity or place, let a set time pass, and then read
 * health, the shot's state and the room's list. Shots and their records are used again after their
 * return, so several tests look for traces of an earlier flight.
 */
namespace Cindervale.Tests;

public sealed class ProjectileTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;
    private Creature foe = null!;

    private static DungeonRoom Room => Game.dungeonRoom;

    [SetUp]
    public void EnterRoom()
    {
        ground = TrainingGround.Hall("#..h.....f.........#", height: 4);
        Camera.Main = Make("camera", new Vector2(19f, 5f), new Camera { Size = 12f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'), allowAI: false);
        ground.Arm(hero, InventoryItemID.Weapon_ElementalBall, ElementID.Fire);
        Run(seconds: 0.5f);
    }

    /// <summary>
    /// Also serves the tests of melee weapons and pillars. The shield covers the side the creature
    /// faces, so turn him first. No time passes in here.
    /// </summary>
    internal static void RaiseShield(TrainingGround ground, Creature creature)
    {
        ground.Give(creature, new ShieldStruct(InventoryItemID.Shield_Golden) { rarityTierCombo = new RarityTierCombo(RarityTierComboID.Tier1_Rarity1) });
        creature.CurrentShield!.Raise(out _);
    }

    /// <summary>
    /// Fires in the name of the hero unless another is given; the shot's kind comes from the id,
    /// not from the weapon in hand.
    /// </summary>
    private Projectile Launch(ProjectileID id, Vector2 from, float angle = 0f, Creature? by = null) =>
        Projectile.CreateProjectile((by ?? hero).CurrentWeapon, ProjectileProfile.Get(id), Game.seedFactory_generic, from, angle)!;

    /// <summary>
    /// A side of -1 turns the target west, toward the coming arrow, and 1 turns him east, with his
    /// back to it. With 0 he has no shield.
    /// </summary>
    private static readonly object[][] whatAShotDoes =
    [
        // at whom, of whose side, behind a shield to that side, hurts, ends
        ["a foe is hurt",                        "foe",     0,  true,  true],
        ["a shield before him stops it",         "foe",     -1, false, true],
        ["the back of a shield does not",        "foe",     1,  true,  true],
        ["friends are not touched",              "friend",  0,  false, false],
        ["nobody is hurt by his own shot",       "hero",    0,  false, false],
        ["his own shield does not stop him",     "hero",    1,  false, false],
        ["a wall ends it",                       "wall",    0,  false, true],
        ["spikes end it",                        "spikes",  0,  false, true],
        ["other traps let it pass",              "trap",    0,  false, false],
    ];

    /// <summary>An arrow flies east, from three units before its target to three units behind it.</summary>
    [TestCaseSource(nameof(whatAShotDoes))]
    public void HitRules(string rule, string target, int shieldSide, bool hurts, bool ends)
    {
        var place = hero.body!.CenterPointPosition + new Vector2(6f, 0f);
        foe.body!.Object.Position = new Vector2(34f, foe.body.Object.Position.Y); // out of the way
        Creature? creature = null;
        switch (target)
        {
            case "foe" or "hero":
                creature = target == "foe" ? foe : hero;
                break;
            case "friend":
                creature = ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('f'));
                break;
            default:
                var spikes = new Spikes();
                // Wall, spikes and trap are the same box. The layer tells the wall from the other
                // two, and only the collider's Owner tells spikes from a trap that lets shots
                // pass.
                Make(target, place, new BoxCollider { Size = new Vector2(0.5f, 2f), Owner = target == "spikes" ? spikes : null }, spikes);
                // The thing just made is the last of the roots; its layer is set before any step
                // runs.
                var thing = Scene.Roots[Scene.Roots.Count - 1];
                thing.Layer = target == "wall" ? Layer.Block : Layer.Trap;
                break;
        }

        if (creature != null)
        {
            creature.body!.Object.Position = new Vector2(place.X, creature.body.Object.Position.Y);
            creature.body.FacePositionXImmediately(place.X + (shieldSide < 0 ? -5f : 5f));
            if (shieldSide != 0)
                RaiseShield(ground, creature);
            Run(seconds: 0.1f);
        }

        uint before = creature?.creatureStruct.CurrentHealth ?? 0;
        // The hero's own arrow starts inside him, as a shot from his hand would; the others start
        // three units to the west.
        var arrow = Launch(ProjectileID.ArrowBlade, place - new Vector2(target == "hero" ? 0f : 3f, 0f));
        while (!arrow.isBeingDestroyed && arrow.Object.Position.X < place.X + 3f)
            Step();
        // Without a creature the left side is null, and a comparison with null is false, which is
        // what the rows for wall, spikes and trap expect.
        Assert.That(creature?.creatureStruct.CurrentHealth < before, Is.EqualTo(hurts), rule);
        Assert.That(arrow.isBeingDestroyed, Is.EqualTo(ends), rule);
    }

    [Test]
    public void ABallLeapsPastFriendsAndBackFromWalls()
    {
        var friend = ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('f'));
        foe.body!.Object.Position = new Vector2(34f, foe.body.Object.Position.Y);
        Run(seconds: 0.1f);
        // The friend stands between the ball and the foe, so the foe can lose health only if the
        // ball gets past the friend.
        var ball = Launch(ProjectileID.Fireball_Fire, friend.body!.CenterPointPosition - new Vector2(3f, 0f));
        uint before = foe.creatureStruct.CurrentHealth;
        while (!ball.isBeingDestroyed)
            Step();

        Assert.That((friend.creatureStruct.CurrentHealth, foe.creatureStruct.CurrentHealth < before), Is.EqualTo((friend.creatureStruct.MaxHealth, true)));

        ball = Launch(ProjectileID.Fireball_Fire, new Vector2(4f, 4f));
        // The wall's face is at x = 1, three units away. At 9 units a second the ball is there
        // after a third of a second, so by 0.6 s it must be on its way back.
        ball.Velocity = new Vector2(-9f, 0f);
        Run(seconds: 0.6f);
        Assert.That(ball.Velocity.X, Is.Positive);
    }

    [TestCase(false, TestName = "an arrow flies level to the east")]
    [TestCase(true, TestName = "an arrow flies level to the west")]
    public void Flight(bool isWest)
    {
        // The angle stays 0 in both cases; the owner's facing alone turns the arrow round.
        hero.body!.FacePositionXImmediately(isWest ? -100f : 100f);
        var from = new Vector2(19f, 6f);
        var arrow = Launch(ProjectileID.ArrowBlade, from);
        Run(seconds: 0.5f);
        var way = arrow.Object.Position - from;
        // 8.5 units in half a second are 17 a second. From the middle at 19 it is 18 units to
        // either wall, so the 4 s that follow are ample.
        Assert.That(way.X, Is.EqualTo(isWest ? -8.5f : 8.5f).Within(0.5f));
        Assert.That(way.Y, Is.Zero.Within(0.01f));
        var record = arrow.ProjectileStruct!;
        Assert.That(Game.currentGameStruct.netIDDatabase.GetProjectileStruct(record.netID), Is.SameAs(record));

        Run(seconds: 4f);
        // The shot must leave the room's list and its record the database; one left behind in
        // either would pile up.
        Assert.That((Room.projectiles.Count, Game.currentGameStruct.netIDDatabase.projectileStructs.Count), Is.EqualTo((0, 0)), "it ended at a wall");
        // Single throws unless exactly one decal is left. It lies at the wall's face, 1 or 37, and
        // is mirrored for the west.
        var stump = Room.instantiatedDecals.Single();
        Assert.That(
            (stump.Object.Position.X, stump.Object.LocalScale.X), Is.EqualTo(isWest ? (1f, -1f) : (37f, 1f)).Within(0.1f), "and sticks there as it has flown");
    }

    [TestCase(ProjectileSizeID.Regular, false, TestName = "an arrow just misses a head")]
    [TestCase(ProjectileSizeID.Huge, true, TestName = "a huge one does not")]
    public void WhatIsLargerHitsWider(ProjectileSizeID size, bool hurts)
    {
        var tracker = hero.creatureStruct.AlterantTracker;
        // The alterant goes to the hero and is reckoned in before the launch, since a shot takes
        // its size from its owner.
        tracker.alterants.Add(new Alterant { ProjectileSize = size });
        tracker.RecalculateAlterantsViaAlterantRebuilder(rebuild: false, default);
        // The same path for both sizes, 0.9 above the foe's centre, so the size alone decides
        // whether it hits.
        Launch(ProjectileID.ArrowBlade, foe.body!.CenterPointPosition + new Vector2(-2f, 0.9f));
        // Starts at x = 20, east of the foe at 18, and flies away from him, so only the arrow can
        // hurt him. It begins half a unit over the floor, where a larger shot could easily catch.
        var wave = Launch(ProjectileID.Firewave_Fire, new Vector2(20f, 1.5f));
        Run(seconds: 0.3f);
        Assert.That((foe.creatureStruct.HasFullHealth, wave.isBeingDestroyed), Is.EqualTo((!hurts, false)), "and a wave still rolls over the floor");
    }

    [TestCase(ProjectileID.Grenade, false, TestName = "a grenade bounces off a pinwheel")]
    [TestCase(ProjectileID.ArrowBlade, true, TestName = "an arrow breaks on it")]
    public void OnABlade(ProjectileID id, bool ends)
    {
        var blade = TrapStruct.NewStructForPinwheel(new Vector2(8f, 3f), TrapPositionID.Ceiling, new Vector2(16f, 6f), new Vector2(16f, 6f), lerpDuration: 3f);
        ground.Add(blade);
        blade.QueueAlterantsForRebuilding();
        var shot = Launch(id, new Vector2(13f, 6f));
        // From x = 13 toward 16 at 12 units a second takes a quarter of a second, within the 0.3 s
        // that are run. A shot that bounces is then flying west.
        shot.Velocity = new Vector2(12f, 1f);
        Run(seconds: 0.3f);
        Assert.That((shot.isBeingDestroyed, shot.Velocity.X < 0f), Is.EqualTo((ends, !ends)));
    }

    [Test]
    public void APiercingShotHurtsEachFoeOnce()
    {
        // One unit behind the first, so the wave passes through both on one straight way.
        var behind = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f') + Vector2.UnitX, allowAI: false);
        Run(seconds: 0.3f);
        int hits = 0;
        var (first, second) = (foe.creatureStruct, behind.creatureStruct);
        var (a, b) = (first.CurrentHealth, second.CurrentHealth);
        Launch(ProjectileID.Firewave_Fire, foe.body!.CenterPointPosition - new Vector2(2f, 0f));
        for (int i = 0; i < 60; i++)
        {
            Step();
            // Counts falls of health from frame to frame, so a foe hurt again while the wave is
            // still passing through him would raise the sum above 2.
            hits += (first.CurrentHealth < a ? 1 : 0) + (second.CurrentHealth < b ? 1 : 0);
            (a, b) = (first.CurrentHealth, second.CurrentHealth);
        }

        Assert.That(hits, Is.EqualTo(2));
    }

    [Test]
    public void AGrenadeBouncesOffBodiesAndGoesOffWhenAnotherShotStrikesIt()
    {
        var grenade = Launch(ProjectileID.Grenade, foe.body!.CenterPointPosition + new Vector2(0f, 2f));
        // Standing still two units above the foe, it drops onto him.
        grenade.Velocity = Vector2.Zero;
        Run(seconds: 0.8f);
        Assert.That(grenade.isBeingDestroyed, Is.False, "bodies do not set it off");
        // Both shots are the hero's, so a grenade goes off even by a shot of its own side.
        Launch(ProjectileID.ArrowBlade, grenade.Object.Position - new Vector2(1f, 0f));
        Run(seconds: 0.2f);
        Assert.That(grenade.isBeingDestroyed);
    }

    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior)]
    [TestCase(CreatureTemplateID.Enemy_TrainingDummy, Description = "has no weapon, so nobody owns them")]
    public void BombsOfOneThrowOnlySetEachOtherOffOnceTheyHaveLeftTheHand(CreatureTemplateID thrower)
    {
        // Takes the place of the foe in the field; the dummy has no weapon to name an owner by.
        foe = ground.AddCreature(thrower, ground.CellOf('f'), allowAI: false);
        foe.body!.Object.Position = hero.body!.Object.Position + new Vector2(1f, 0f);
        // Three bombs with sideways parts of -0.5, 0 and 0.5, which start together in one hand and
        // must not set each other off there.
        for (int i = -1; i <= 1; i++)
            foe.ThrowGrenade(new Vector2(i * 0.5f, 0f), 0.65f, Game.seedFactory_generic);
        Run(seconds: 0.6f);
        Assert.That(Room.projectiles.Count(static bomb => !bomb.isBeingDestroyed), Is.EqualTo(3));

        var (one, other) = (Room.projectiles[0], Room.projectiles[2]);
        // Now that they have left the hand, the first is laid half a unit above the last and both
        // are stopped, so they meet whatever their flight was.
        one.Object.Position = other.Object.Position + new Vector2(0f, 0.5f);
        one.Velocity = other.Velocity = Vector2.Zero;
        Run(seconds: 0.4f);
        Assert.That((one.isBeingDestroyed, other.isBeingDestroyed), Is.EqualTo((true, true)));
    }

    [Test]
    public void AShotFromThePoolForgetsWhomItPassed()
    {
        ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('f')); // heroes do not stop each other's shots
        var own = hero.EngineCollider!;
        var shot = Launch(ProjectileID.Canister, new Vector2(20f, 6f));
        Assert.That(shot.circleCollider.Ignores(own));
        shot.ReturnToPool();
        // The foe needs a weapon of his own, because the launch takes the owner from it.
        ground.Arm(foe, InventoryItemID.Weapon_ElementalBall, ElementID.Fire);
        var again = Launch(ProjectileID.Canister, new Vector2(20f, 6f), by: foe);
        // The same object must come back, or the test would say nothing about reuse. It must no
        // longer ignore the hero's collider, or the foe's shot would pass through him.
        Assert.That((again, again.circleCollider.Ignores(own), again.Owner), Is.EqualTo((shot, false, foe)));
    }

    [Test]
    public void ARecordUsedAgainIsLikeANewOne()
    {
        var shot = Launch(ProjectileID.Firewave_Poison, new Vector2(20f, 6f), angle: 30f);
        var record = shot.ProjectileStruct!;
        (record.isBouncy, record.speed, record.sizeID, record.boomerang_timeElapsed) = (true, ProjectileSpeed.Fast, ProjectileSizeID.Huge, 1f);
        // With the fields above changed and a shield of three leaves attached, the record goes
        // back as unlike a new one as this test makes it.
        record.AttachProjectileShield(FakeProjectileID.Leaf, 3);
        shot.ReturnToPool();
        // Compares the written bytes, so what AddBytesToWriter puts down is covered without naming
        // the fields here.
        Assert.That(BytesOf(ProjectileStruct.Take()), Is.EqualTo(BytesOf(new ProjectileStruct())));

        static byte[] BytesOf(ProjectileStruct it)
        {
            var writer = new DataWriter();
            it.AddBytesToWriter(writer);
            return writer.ToArray();
        }
    }

    [Test]
    public void ASavedShotFliesOn()
    {
        var arrow = Launch(ProjectileID.ArrowBlade, new Vector2(10f, 6f), angle: 10f);
        Run(seconds: 0.2f);
        // Brings the flying shot's present values into its record, which would otherwise be
        // written without them.
        arrow.ProjectileStruct!.UpdateWithBehaviourValues();
        var writer = new DataWriter();
        arrow.ProjectileStruct.AddBytesToWriter(writer);
        var (place, velocity) = (arrow.Object.Position, arrow.Velocity);
        arrow.ReturnToPool();
        ground.Arm(foe, InventoryItemID.Weapon_Bow, ElementID.Physical);
        // Leaves a pooled arrow that was last the foe's, so a side left over from him would show
        // below.
        Launch(ProjectileID.ArrowBlade, new Vector2(10f, 6f), by: foe).ReturnToPool();

        var record = new ProjectileStruct(new DataReader(writer.ToArray()));
        // There is no weapon to take a side from, so it has to come out of the record. The values
        // are applied only once the shot exists.
        var again = Projectile.CreateProjectile(record, weapon: null)!;
        record.ApplyValuesToProjectile(again);
        // Compared without tolerance: saving must not round place or velocity.
        Assert.That((again.Object.Position, again.Velocity), Is.EqualTo((place, velocity)));
        Assert.That((again.destroyTimer.IsRunning, again.FactionIsLight), Is.EqualTo((true, true)), "and still belongs to its side");
    }

    [Test]
    public void SixtyShotsInFlightMakeNoGarbage()
    {
        // Pools and buffers grow to their size.
        for (int i = 0; i < 3; i++)
            Fly();
        // Measured after three full flights, so what the pools take once while growing is not
        // counted.
        Assert.That(Garbage.Of(Fly, allowed: 60), Is.AtMost(60), "the solver takes a little when their owner wakes, the shots nothing");

        Volley();
        Run(seconds: 0.5f);
        // Exactly sixty half a second on: none has ended early and none is left from the flights
        // before, so the measured flights did carry that many.
        Assert.That(Room.projectiles, Has.Count.EqualTo(60));

        void Fly()
        {
            Volley();
            Run(seconds: 7f);
        }

        void Volley()
        {
            // Six columns one unit apart and ten rows 0.4 apart, by whole-number division: shot 13
            // starts at x = 3 + 1 = 4 and y = 4.5 + 2 * 0.4 = 5.3. The two kinds take turns.
            for (int i = 0; i < 60; i++)
                Launch(i % 2 == 0 ? ProjectileID.DarkEruptionBolt : ProjectileID.ArrowBlade, new Vector2(3f + i % 6, 4.5f + i / 6 * 0.4f));
        }
    }

    /// <summary>
    /// A trap that ends shots, but only where it is also given to the collider as its Owner, as
    /// HitRules does for the spikes.
    /// </summary>
    private sealed class Spikes : Component, IStrikable
    {
        public bool StopsShots => true;
    }
}
