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
        ground = new TrainingGround(
            "####################",
            "#..................#",
            "#..................#",
            "#..................#",
            "#..h.....f.........#",
            "####################");
        Camera.Main = Make("camera", new Vector2(19f, 5f), new Camera { Size = 12f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'), allowAI: false);
        ground.Arm(hero, InventoryItemID.Weapon_ElementalBall, ElementID.Fire);
        Run(seconds: 0.5f);
    }

    internal static void RaiseShield(TrainingGround ground, Creature creature)
    {
        ground.Give(creature, new ShieldStruct(InventoryItemID.Shield_Golden) { rarityTierCombo = new RarityTierCombo(RarityTierComboID.Tier1_Rarity1) });
        creature.CurrentShield!.Raise(out _);
    }

    private Projectile Launch(ProjectileID id, Vector2 from, float angle = 0f, Creature? by = null) =>
        Projectile.CreateProjectile((by ?? hero).CurrentWeapon, ProjectileProfile.Get(id), Game.seedFactory_generic, from, angle)!;

    /// <summary>On its way back as well, unless it has struck him already.</summary>
    [Test]
    public void WhatAFoeHasThrownBurnsAsLongAsItCanHurtAHero()
    {
        ground.Arm(foe, InventoryItemID.Weapon_Boomerang, ElementID.Physical);
        var place = hero.body!.CenterPointPosition;
        Assert.That(Launch(ProjectileID.Boomerang, place.PlusX(3f)).rim.Enabled, Is.False, "a hero's");
        var thrown = Launch(ProjectileID.Boomerang, place.PlusX(3f), by: foe);
        Assert.That(thrown.rim.Enabled);
        thrown.ProcessCollisionAndOrCollider(
            null, hero.body.creatureColliders[0].thisCollider, ProjectileCollisionPhase.BouncingOrFlying, useContactPoint: true, out _, place);
        Run(seconds: 0.1f);
        Assert.That(thrown.rim.Enabled, Is.False);
    }

    /// <summary>It neither leaps off him nor lies on his face until it may strike him again.</summary>
    [Test]
    public void ABallFliesThroughWhoeverHasJustBeenStruck()
    {
        ground.Arm(foe, InventoryItemID.Weapon_ElementalBall, ElementID.Fire);
        var place = hero.body!.CenterPointPosition;
        var ball = Launch(ProjectileID.Fireball_Fire, place.PlusX(1.5f), by: foe);
        ball.Velocity = new Vector2(-8f, 2f);
        hero.Spare(0.4f);
        Engine.RunUntil(() => ball.Object.Position.X < place.X - 1f, withinSeconds: 0.4f);
        Assert.That(ball.rim.Enabled, Is.False, "one sees that it is harmless");
        Run(seconds: 0.3f);
        ball.Object.Position = place;
        Run(seconds: 0.1f);
        Assert.That(hero.creatureStruct.HasFullHealth);
    }

    /// <summary>Else it would seem to fly through him.</summary>
    [Test]
    public void AnArrowRingsOnOneOfTheGreatWhileHeRoars()
    {
        foe.creatureStruct.isElite = true;
        var arrow = Launch(ProjectileID.ArrowBlade, foe.body!.CenterPointPosition.PlusX(-3f));
        foe.Spare(1f);
        Run(seconds: 0.5f);
        Assert.That(Engine.SoundsPlayed, Does.Contain("blow_is_stood"));
        Assert.That((foe.creatureStruct.HasFullHealth, arrow.ProjectileStruct == null), Is.EqualTo((true, true)));
    }

    /// <summary>Nor does it strike him on its way home.</summary>
    [Test]
    public void ABoomerangThatFliesThroughAHeroIsDimAndSmallFromThenOn()
    {
        ground.Arm(foe, InventoryItemID.Weapon_Boomerang, ElementID.Physical);
        foe.creatureStruct.isElite = true;
        var place = hero.body!.CenterPointPosition;
        var thrown = Launch(ProjectileID.Boomerang, place.PlusX(3f), by: foe);
        var (size, touched) = (thrown.transformToScaleForSize.LocalScale.Y, hero.body.creatureColliders[0].thisCollider);
        hero.Spare(0.1f);
        for (int i = 0; i < 2; i++)
        {
            thrown.ProcessCollisionAndOrCollider(null, touched, ProjectileCollisionPhase.BouncingOrFlying, useContactPoint: true, out _, place);
            Assert.That((thrown.rim.Enabled, thrown.look.Tint.A < 1f, thrown.transformToScaleForSize.LocalScale.Y < size), Is.EqualTo((false, true, true)));
            Run(seconds: 0.2f);
        }

        Assert.That(hero.creatureStruct.HasFullHealth);
    }

    /// <summary>It still strikes foes, and looks like it.</summary>
    [Test]
    public void AHerosOwnBallStaysBrightWhenItFliesThroughHim()
    {
        var place = hero.body!.CenterPointPosition;
        var ball = Launch(ProjectileID.Fireball_Fire, place.PlusX(1.2f));
        ball.ProjectileStruct!.ownerTimer.Reset(); // as a wall does
        Engine.RunUntil(() =>
        {
            (ball.Object.Position, ball.Velocity) = (place.PlusX(1.2f), new Vector2(-1f, 0f));
            return ball.rim.Enabled && ball.HasWarned;
        });
        hero.Spare(0.4f);
        ball.Velocity = new Vector2(-8f, 2f);
        Engine.RunUntil(() => ball.Object.Position.X < place.X - 1f, withinSeconds: 0.4f);
        Assert.That((hero.creatureStruct.HasFullHealth, ball.look.Tint.A, ball.trail!.IsShown, ball.rim.Enabled), Is.EqualTo((true, 1f, true, false)));
    }

    [TestCase(ProjectileID.Firewave_Fire)]
    [TestCase(ProjectileID.ArrowBlade)]
    public void WhoeverIsStruckAtArmsLengthSeesByWhat(ProjectileID kind)
    {
        ground.Arm(foe, InventoryItemID.Weapon_ElementalStaff, ElementID.Fire);
        uint health = hero.creatureStruct.CurrentHealth;
        var look = Launch(kind, hero.body!.CenterPointPosition, by: foe).look;
        Assert.That(hero.creatureStruct.CurrentHealth, Is.LessThan(health), "in the frame of its launch");
        Assert.That((look.Enabled, look.SortingLayer, look.Object.LocalScale.X), Is.EqualTo((true, SortingLayers.Shots, 1f)), "whole, and before everybody");
        Run(seconds: 0.2f);
        Assert.That(look is { Enabled: true, SortingLayer: var layer } && layer == SortingLayers.Shots, Is.False);
    }

    /// <summary>Else it would hide whoever stands before his weapon.</summary>
    [Test]
    public void WhatOneOfTheGreatShootsGrowsOnItsWay()
    {
        ground.Arm(foe, InventoryItemID.Weapon_ElementalStaff, ElementID.Fire);
        foe.creatureStruct.isElite = true;
        var look = Launch(ProjectileID.ArrowBlade, hero.body!.CenterPointPosition.PlusX(4f), by: foe).look;
        Assert.That(look.Object.LocalScale.X, Is.LessThan(0.5f));
        Run(seconds: 0.12f);
        Assert.That(look.Object.LocalScale.X, Is.EqualTo(1f));
    }

    /// <summary>Neither his weapon nor the light of his blow hides it.</summary>
    [TestCase(ProjectileID.Grenade), TestCase(ProjectileID.StunBomb)]
    public void OfAllThatIsAroundAHeroAFoesBombIsSeenFirstButNotOnHisFace(ProjectileID kind)
    {
        ground.Arm(foe, InventoryItemID.Weapon_Grenade, ElementID.Fire);
        var look = Launch(kind, hero.body!.CenterPointPosition.PlusY(1.2f), by: foe).look;
        Step();
        Assert.That((look.SortingLayer, look.NotOn), Is.EqualTo((SortingLayers.Shots, hero.body.headRenderer)));
    }

    /// <summary>Nobody has seen it fly.</summary>
    [Test]
    public void ATrailLeadsFromTheHandToWhomeverAShotStrikesAtOnce()
    {
        var victim = foe.body!.CenterPointPosition;
        var hand = victim.PlusX(-0.9f);
        var trail = Launch(ProjectileID.ArrowBlade, hand).trail!;
        Engine.RunUntil(() => foe.creatureStruct.CurrentHealth < foe.creatureStruct.MaxHealth, withinSeconds: 0.1f);
        Step();
        Assert.That(trail.WorldBounds.Contains(hand) && trail.WorldBounds.Contains(victim));
    }

    /// <summary>By the time it hurts him, it has leapt off him.</summary>
    [Test]
    public void ABallThrowsThePictureTheWayInWhichItFlew()
    {
        float middle = Camera.Main!.Object.LocalPosition.X;
        Launch(ProjectileID.Fireball_Fire, foe.body!.CenterPointPosition.PlusX(-1.2f)).Velocity = new Vector2(9f, 0f);
        Engine.RunUntil(() => foe.IsHurtAndAlive, withinSeconds: 0.3f);
        Assert.That(Camera.Main.Object.LocalPosition.X, Is.GreaterThan(middle));
    }

    [Test]
    public void LightningBurnsUnlessAHeroHasCastIt()
    {
        foreach (var creature in (ReadOnlySpan<Creature>)[hero, foe])
            ground.Arm(creature, InventoryItemID.Weapon_LightningOrb, ElementID.Lightning);
        Assert.That((Burns(hero, foe), Burns(foe, hero)), Is.EqualTo((false, true)));

        static bool Burns(Creature caster, Creature target) => LightningBoltGroup.CreateLightningBoltGroup(
            null, caster.CurrentWeapon, caster.ProjectileSpawnPosition, target.body!.eyePoint, seed: 1, null, null, ProjectileSizeID.Regular, DamageSource.Generic)
            .Object.GetBelow<LightningArc>()!.Color == CreatureTellProfile.Red.glowColor;
    }

    [Test]
    public void LightningIsAlsoSeenAndHeardOnWhomeverItSlays()
    {
        ground.Arm(hero, InventoryItemID.Weapon_LightningOrb, ElementID.Lightning);
        foe.creatureStruct.CurrentHealth = 1;
        LightningBoltGroup.CreateLightningBoltGroup(
            null, hero.CurrentWeapon, hero.ProjectileSpawnPosition, foe.body!.eyePoint, seed: 1, null, null, ProjectileSizeID.Regular, DamageSource.Generic);
        Engine.SoundsPlayed.Clear();
        Engine.RunUntil(() => !foe.IsAlive, withinSeconds: 1f);
        Assert.That(Engine.ParticlesEmitted.GetValueOrDefault("lightningElectrocuteParticles"), Is.Positive);
        Assert.That(Engine.SoundsPlayed, Does.Contain("electric_hit"));
    }

    /// <summary>It doesn't wind around its edge to whoever lowers it in the next moment.</summary>
    [Test]
    public void LightningEndsAtTheShieldThatItTouches()
    {
        ground.Arm(foe, InventoryItemID.Weapon_LightningOrb, ElementID.Lightning);
        RaiseShield(ground, hero);
        for (int seed = 0; seed < 30; seed++)
        {
            hero.CurrentShield!.Raise(out _);
            var stroke = LightningBoltGroup.CreateLightningBoltGroup(
                null, foe.CurrentWeapon, foe.ProjectileSpawnPosition, hero.body!.eyePoint, seed, null, null, ProjectileSizeID.Regular, DamageSource.Generic);
            while (stroke.Object.Active)
            {
                foreach (var piece in stroke.Object.Children)
                {
                    if (piece.Active && Physics.LineCast(piece.Position, piece.ToWorld(Vector2.UnitX), Layer.Shield_Bitmask).Any)
                        hero.CurrentShield.Lower();
                }

                Step();
            }

            Assert.That(hero.creatureStruct.HasFullHealth, $"seed {seed}");
        }
    }

    /// <summary>One picture tells whether a shot of one of the great has hurt somebody.</summary>
    [Test]
    public void WhatAShieldStopsIsBlueAndAWoundBurns([Values] bool isStopped)
    {
        var great = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('h') + new Vector2(2f, 0f), allowAI: false, isElite: true);
        ground.Arm(great, InventoryItemID.Weapon_LightningOrb, ElementID.Lightning);
        if (isStopped)
            RaiseShield(ground, hero);
        var stroke = LightningBoltGroup.CreateLightningBoltGroup(
            null, great.CurrentWeapon, great.ProjectileSpawnPosition, hero.body!.eyePoint, seed: 1, null, null, ProjectileSizeID.Regular, DamageSource.Generic);
        var crater = new List<Sprite>();
        Engine.RunUntil(
            () =>
            {
                crater.Clear();
                Game.contacts.Object.GetAllBelow(crater, alsoInactive: false);
                return crater.RemoveAll(static sprite => !sprite.Enabled) >= 0 && crater.Count > 0;
            },
            withinSeconds: 1f);
        var edge = isStopped ? ContactShapes.blueOfShield : CreatureTellProfile.Red.glowColor;
        Assert.That((hero.creatureStruct.HasFullHealth, stroke.Object.GetBelow<LightningArc>()!.Color, crater[0].Tint), Is.EqualTo((isStopped, edge, edge)));
    }

    /// <summary>Also whoever guards the other side: he is no worse off than without a shield.</summary>
    [Test]
    public void LightningHurtsNoFriendOnItsWay([Values(-1, 0, 1)] int shieldSide)
    {
        ground.Arm(hero, InventoryItemID.Weapon_LightningOrb, ElementID.Lightning);
        var friend = ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('f'));
        var body = friend.body!;
        body.Object.Position = body.Object.Position with { X = (hero.body!.Object.Position.X + foe.body!.Object.Position.X) * 0.5f };
        body.FacePositionXImmediately(body.Object.Position.X + (shieldSide < 0 ? -5f : 5f));
        if (shieldSide != 0)
            RaiseShield(ground, friend);
        for (int seed = 0; seed < 10; seed++)
        {
            var stroke = LightningBoltGroup.CreateLightningBoltGroup(
                null, hero.CurrentWeapon, hero.ProjectileSpawnPosition, foe.body.eyePoint, seed, null, null, ProjectileSizeID.Regular, DamageSource.Generic);
            Engine.RunUntil(() => !stroke.Object.Active);
        }

        Assert.That((friend.creatureStruct.HasFullHealth, foe.creatureStruct.HasFullHealth), Is.EqualTo((true, shieldSide < 0)));
    }

    [TestCase(Projectile.GrenadeExplosionRadius)]
    [TestCase(ZavivuCorpse.ExplosionRadius)]
    [TestCase(BloatModule.Reach)]
    public void TheRingOfABlastCutsIntoWhoeverIsOnlyJustReached(float radius)
    {
        var centre = hero.body!.CenterPointPosition;
        float furthest = 4f;
        while (!hero.IsHurtAndAlive)
        {
            furthest -= 0.05f;
            ExplosionFactory.CreateExplosion(centre.PlusX(furthest), radius, force: 0f, foe, null, new DamageBlob(1), 0f, ExplosionType.Generic);
        }

        float line = BlastRing.Around(Make("blast", centre), radius).line.Radius - BlastRing.Width * 0.5f;
        Assert.That(line, Is.InRange(furthest - hero.body.ColliderBounds.Width * 0.5f, furthest));
    }

    [TestCase(0f, 3f, false, TestName = "ABombThatFallsInPlainSightNeedsNoLine")]
    [TestCase(0f, 6f, true, TestName = "ALineShowsOnWhomABombFallsFromAboveThePicture")]
    [TestCase(4f, 6f, false, TestName = "ABombThatFallsBesideAHeroShowsNoLine")]
    public void LineOfFall(float aside, float above, bool isShown)
    {
        ground.Arm(foe, InventoryItemID.Weapon_StunBomb, ElementID.Arcane);
        var place = hero.body!.CenterPointPosition;
        Camera.Main = Make("camera", place, new Camera { Size = 4f }).Get<Camera>();
        var bomb = Launch(ProjectileID.StunBomb, place + new Vector2(aside, above), by: foe);
        bomb.Velocity = new Vector2(0f, -15f);
        Step();
        Assert.That(bomb.Object.Get<AimWarning>() is { Enabled: true }, Is.EqualTo(isShown));
    }

    [Test]
    public void AHerosOwnBallBurnsOnlyWhileItComesBackToHim()
    {
        var ball = Launch(ProjectileID.Fireball_Fire, hero.body!.CenterPointPosition.PlusX(3f));
        Assert.That(Burns(ball, speed: -9f), Is.False, "nobody is hurt by what has just left his hand");
        ball.ProjectileStruct!.ownerTimer.Reset(); // as a wall does
        Assert.That((Burns(ball, speed: 9f), Burns(ball, speed: -9f)), Is.EqualTo((false, true)), "on its way back");
        Assert.That(Burns(ball, speed: -9f, up: 15f), Is.False, "it leaps over him");

        bool Burns(Projectile shot, float speed, float up = 0f)
        {
            shot.Velocity = new Vector2(speed, up);
            Step();
            return shot.rim.Enabled;
        }
    }

    [TestCase(ProjectileID.Fireball_Fire)]
    [TestCase(ProjectileID.Grenade)]
    public void AHerosOwnThrowHurtsHimOnlyOnceHeCouldSeeItTurnOnHimAndNotRightAfterAnotherBlow(ProjectileID kind)
    {
        foreach (var (seconds, isHurt) in (ReadOnlySpan<(float, bool)>)[(0.05f, false), (0.25f, true), (0.25f, false)])
        {
            uint health = hero.creatureStruct.CurrentHealth;
            var shot = Launch(kind, hero.body!.CenterPointPosition.PlusX(1.2f));
            shot.destroyTimer.SetNewDuration(0.5f);
            shot.ProjectileStruct!.ownerTimer.Reset(); // as a wall does
            for (float passed = 0f; passed < seconds; passed += Clock.FixedDelta)
            {
                (shot.Object.Position, shot.Velocity) = (hero.body.CenterPointPosition.PlusX(1.2f), new Vector2(-1f, 0f));
                Step();
            }

            if (shot.ActsLikeGrenade)
                shot.Explode();
            else
                shot.Velocity = new Vector2(-30f, 0f);
            Run(seconds: 0.05f);
            Assert.That(hero.creatureStruct.CurrentHealth < health, Is.EqualTo(isHurt), $"{seconds} s");
            shot.ReturnToPool();
        }
    }

    /// <summary>Above him it falls on his head, or its blast reaches him.</summary>
    [TestCase(ProjectileID.Grenade)]
    [TestCase(ProjectileID.Grenade_Lightning)]
    [TestCase(ProjectileID.Grenade_Poison)]
    [TestCase(ProjectileID.Canister)]
    [TestCase(ProjectileID.StunBomb)]
    public void AHerosOwnBombBurnsOnlyWhereItMayHurtHim(ProjectileID kind)
    {
        var bombs = new[] { 0f, 4f }.Select(aside => Launch(kind, hero.body!.CenterPointPosition + new Vector2(aside, 1.5f))).ToArray();
        Assert.That(bombs.Any(static bomb => bomb.rim.Enabled), Is.False, "in the picture in which it leaves his hand, nobody knows where it will fly");
        foreach (var bomb in bombs)
        {
            bomb.Velocity = Vector2.Zero;
            bomb.ProjectileStruct!.ownerTimer.Reset();
            bomb.destroyTimer.SetNewDuration(0.5f); // until then he has time to walk away
        }

        Step();
        Assert.That(bombs.Select(static bomb => bomb.rim.Enabled), Is.EqualTo(new[] { true, false }));
        Assert.That(bombs[0].look.SortingLayer, Is.EqualTo(SortingLayers.Blades), "he is seen before it");
        Assert.That(bombs.Any(static bomb => bomb.Object.Get<AimWarning>() != null), Is.EqualTo(kind == ProjectileID.StunBomb), "a line leads to him from what falls on his head");
        if (kind != ProjectileID.Grenade)
            return;
        var his = hero.body!.rim!.Color;
        Assert.That(bombs[0].Object.GetBelow<BlastRing>()!.line is { IsBroken: false, Enabled: true, Color: var color } && color != his, "its ring is that of any danger");
        Assert.That(bombs[0].rim.Color, Is.EqualTo(his), "and it is no foe's");
        hero.LetAnswer();
        Step();
        Assert.That(bombs[0].rim.Enabled, Is.False, "now it would spare him");
    }

    /// <summary>Also what one of the great throws, who has larger ones.</summary>
    [TestCase(ProjectileID.Grenade)]
    [TestCase(ProjectileID.StunBomb)]
    public void WhatAFoeLobsIsSmallBesideAHero(ProjectileID kind)
    {
        ground.Arm(foe, kind == ProjectileID.Grenade ? InventoryItemID.Weapon_Grenade : InventoryItemID.Weapon_StunBomb, ElementID.Fire);
        var place = hero.body!.CenterPointPosition;
        var (beside, away) = (HeightOf(1.5f), HeightOf(7f));
        Assert.That(beside, Is.LessThan(0.85f * hero.body.ColliderBounds.Height));
        Assert.That(away, Is.GreaterThan(1.2f * beside), "from afar one sees it all the same");

        float HeightOf(float aside)
        {
            var bomb = Launch(kind, place.PlusX(aside), by: foe);
            bomb.transformToScaleForSize.LocalScale = new Vector2(2f);
            Step();
            return bomb.look.Picture!.WorldSize.Y * bomb.look.Object.WorldScale.Y;
        }
    }

    /// <summary>The later one lies to his left, and the blasts don't set each other off.</summary>
    [TestCase(0f, true, TestName = "OfTwoBombsThatWillStrikeAHeroTheNextOneIsBright")]
    [TestCase(-1.4f, false, TestName = "ABombIsBrightIfItStrikesAHeroWhomTheNextOneWouldSpare")]
    [TestCase(-9f, false, TestName = "BombsFarFromHeroesAreEquallyBright")]
    public void PileOfBombs(float heroStandsAt, bool waits)
    {
        ground.Arm(foe, InventoryItemID.Weapon_Grenade, ElementID.Fire);
        var place = hero.body!.CenterPointPosition.PlusX(9f);
        var bombs = new[] { -0.7f, 0.7f }.Select(aside => Launch(ProjectileID.Grenade, place.PlusX(aside), by: foe)).ToArray();
        bombs[0].destroyTimer.SetNewDuration(0.9f);
        bombs[1].destroyTimer.SetNewDuration(0.5f);
        hero.body.Object.Position = hero.body.Object.Position.PlusX(9f + heroStandsAt);
        foreach (var bomb in bombs)
            (bomb.Velocity, bomb.thisRigidbody!.Simulated) = (Vector2.Zero, false);
        Run(seconds: 0.2f);
        Assert.That(bombs.Select(static bomb => bomb.look.Tint == Color.White), Is.EqualTo(new[] { !waits, true }));
        Run(seconds: 0.45f);
        Assert.That((bombs[0].look.Tint, bombs[0].isBeingDestroyed, bombs[1].isBeingDestroyed), Is.EqualTo((Color.White, false, true)), "now it is its turn");
    }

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
                Make(target, place, new BoxCollider { Size = new Vector2(0.5f, 2f), Owner = target == "spikes" ? spikes : null }, spikes);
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
        var arrow = Launch(ProjectileID.ArrowBlade, place - new Vector2(target == "hero" ? 0f : 3f, 0f));
        while (!arrow.isBeingDestroyed && arrow.Object.Position.X < place.X + 3f)
            Step();
        Assert.That(creature?.creatureStruct.CurrentHealth < before, Is.EqualTo(hurts), rule);
        Assert.That(arrow.isBeingDestroyed, Is.EqualTo(ends), rule);
    }

    /// <summary>It comes down on the head, a little behind the shield.</summary>
    [TestCase(0.8f, -1, false, TestName = "A shield held towards an archer on higher ground stops his arrow")]
    [TestCase(0.8f, 1, true, TestName = "One held away from him does not")]
    [TestCase(8f, -1, true, TestName = "Nor does it stop what falls from nearly straight above")]
    public void ArrowsFromAbove(float slope, int shieldSide, bool hurts)
    {
        var body = foe.body!;
        body.FacePositionXImmediately(body.Object.Position.X + shieldSide);
        RaiseShield(ground, foe);
        Run(seconds: 0.1f);
        var way = Vector2.Normalize(new Vector2(1f, -slope));
        var arrow = Launch(ProjectileID.ArrowBlade, new Vector2(body.CenterPointPosition.X - 0.15f * shieldSide, body.ColliderBounds.Max.Y) - way * 2f);
        arrow.Velocity = way * 15f;
        Run(seconds: 0.4f);
        Assert.That(foe.creatureStruct.CurrentHealth < foe.creatureStruct.MaxHealth, Is.EqualTo(hurts));
    }

    [TestCase(ProjectileID.ArrowBlade, false)]
    [TestCase(ProjectileID.Fireball_Fire, false)]
    [TestCase(ProjectileID.Grenade, true)]
    public void OnlyBombsOfASlainFoeStillStrike(ProjectileID kind, bool strikes)
    {
        ground.Arm(foe, InventoryItemID.Weapon_Bow, ElementID.Physical);
        var shot = Launch(kind, hero.body!.CenterPointPosition.PlusX(1.5f), by: foe);
        foe.creatureStruct.CurrentHealth = 0;
        foe.SlayOrFallOver(foe.body!.CenterPointPosition, forceZavivuExplosionNow: false);
        if (strikes)
            shot.Velocity = Vector2.Zero;
        Run(seconds: 2f);
        Assert.That(hero.creatureStruct.HasFullHealth, Is.EqualTo(!strikes));
    }

    /// <summary>Nor his own ball, which has just come back from a wall.</summary>
    [Test]
    public void NoShotWoundsAHeroWhileOneOfTheGreatFalls([Values] bool isHisOwn, [Values] bool isGreat)
    {
        ground.Arm(foe, InventoryItemID.Weapon_ElementalBall, ElementID.Fire);
        var slain = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'), isElite: isGreat, allowAI: false);
        var place = hero.body!.CenterPointPosition;
        var ball = Launch(ProjectileID.Fireball_Fire, place.PlusX(4f), by: isHisOwn ? hero : foe);
        ball.ProjectileStruct!.ownerTimer.Reset();
        for (float end = Clock.Time + 0.5f; Clock.Time < end; Step())
            (ball.Object.Position, ball.Velocity) = (place.PlusX(4f), new Vector2(-7f, 1f)); // long enough for him to see it
        slain.creatureStruct.CurrentHealth = 0;
        slain.SlayOrFallOver(slain.body!.CenterPointPosition, forceZavivuExplosionNow: false);
        Run(seconds: 0.8f);
        Assert.That(hero.creatureStruct.HasFullHealth, Is.EqualTo(isGreat));
    }

    [TestCase(1.6f, 0.5f, true)]
    [TestCase(2.6f, 0.5f, false)]
    [TestCase(1.6f, 0f, false, Description = "the foe has only just come so near")]
    public void LightningLeapsBackToWhoeverWasWarned(float distance, float secondsBefore, bool leapsBack)
    {
        ground.Arm(hero, InventoryItemID.Weapon_LightningOrb, ElementID.Lightning);
        Run(seconds: 0.3f);
        foe.body!.Object.Position = foe.body.Object.Position with { X = hero.body!.Object.Position.X + distance };
        Run(secondsBefore);
        hero.body.requests.attackIsDown = true;
        Run(seconds: 0.3f);
        Assert.That((foe.creatureStruct.CurrentHealth < foe.creatureStruct.MaxHealth, hero.creatureStruct.CurrentHealth < hero.creatureStruct.MaxHealth),
            Is.EqualTo((true, leapsBack)));

        uint health = hero.creatureStruct.CurrentHealth;
        hero.body.requests.attackIsDown = true;
        Run(seconds: 0.3f);
        Assert.That(hero.creatureStruct.CurrentHealth, Is.EqualTo(health), "he has time to step back");
    }

    [Test]
    public void ABallLeapsPastFriendsAndBackFromWalls()
    {
        var friend = ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('f'));
        foe.body!.Object.Position = new Vector2(34f, foe.body.Object.Position.Y);
        Run(seconds: 0.1f);
        var ball = Launch(ProjectileID.Fireball_Fire, friend.body!.CenterPointPosition - new Vector2(3f, 0f));
        uint before = foe.creatureStruct.CurrentHealth;
        while (!ball.isBeingDestroyed)
            Step();

        Assert.That((friend.creatureStruct.CurrentHealth, foe.creatureStruct.CurrentHealth < before), Is.EqualTo((friend.creatureStruct.MaxHealth, true)));

        ball = Launch(ProjectileID.Fireball_Fire, new Vector2(4f, 4f));
        ball.Velocity = new Vector2(-9f, 0f);
        Run(seconds: 0.6f);
        Assert.That(ball.Velocity.X, Is.Positive);
    }

    [TestCase(false, TestName = "an arrow flies level to the east")]
    [TestCase(true, TestName = "an arrow flies level to the west")]
    public void Flight(bool isWest)
    {
        hero.body!.FacePositionXImmediately(isWest ? -100f : 100f);
        var from = new Vector2(19f, 6f);
        var arrow = Launch(ProjectileID.ArrowBlade, from);
        Run(seconds: 0.5f);
        var way = arrow.Object.Position - from;
        Assert.That(way.X, Is.EqualTo(isWest ? -8.5f : 8.5f).Within(0.5f));
        Assert.That(way.Y, Is.Zero.Within(0.01f));
        var record = arrow.ProjectileStruct!;
        Assert.That(Game.currentGameStruct.netIDDatabase.GetProjectileStruct(record.netID), Is.SameAs(record));

        Run(seconds: 4f);
        Assert.That((Room.projectiles.Count, Game.currentGameStruct.netIDDatabase.projectileStructs.Count), Is.EqualTo((0, 0)), "it ended at a wall");
        var stump = Room.instantiatedDecals.Single();
        Assert.That(
            (stump.Object.Position.X, stump.Object.LocalScale.X), Is.EqualTo(isWest ? (1f, -1f) : (37f, 1f)).Within(0.1f), "and sticks there as it has flown");
    }

    /// <summary>Several of them would hide the fight. Whoever is struck first sees by what, though it made way for somebody's warning before.</summary>
    [Test]
    public void OfAHerosWaveOnlyTheEdgeRollsOn([Values] bool liesOnStriker)
    {
        var record = foe.creatureStruct;
        uint before = record.CurrentHealth;
        if (liesOnStriker)
        {
            foe.body!.tell!.StartTell(null);
            foe.body.tell.SecondsLeft = 0.3f;
        }

        var wave = Launch(ProjectileID.Firewave_Fire, foe.body!.CenterPointPosition.PlusX(-2.5f));
        float least = 1f;
        Engine.RunUntil(() =>
        {
            least = MathF.Min(least, record.CurrentHealth == before ? wave.look.Tint.A : 1f);
            return record.CurrentHealth < before;
        }, withinSeconds: 1f);
        Assert.That((least < 0.2f, wave.look.Tint.A), Is.EqualTo((liesOnStriker, 1f)));
        Run(seconds: 0.15f);
        Assert.That((wave.isBeingDestroyed, wave.look.Tint.A < 0.2f, wave.ownRim.Enabled), Is.EqualTo((false, true, true)));
    }

    [Test]
    public void APiercingShotHurtsEachFoeOnce()
    {
        var behind = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f') + Vector2.UnitX, allowAI: false);
        Run(seconds: 0.3f);
        int hits = 0;
        var (first, second) = (foe.creatureStruct, behind.creatureStruct);
        var (a, b) = (first.CurrentHealth, second.CurrentHealth);
        Launch(ProjectileID.Firewave_Fire, foe.body!.CenterPointPosition - new Vector2(2f, 0f));
        for (int i = 0; i < 60; i++)
        {
            Step();
            hits += (first.CurrentHealth < a ? 1 : 0) + (second.CurrentHealth < b ? 1 : 0);
            (a, b) = (first.CurrentHealth, second.CurrentHealth);
        }

        Assert.That(hits, Is.EqualTo(2));
    }

    [Test]
    public void AGrenadeDropsAtTheFeetOfWhoeverItMeetsAndGoesOffWhenAnotherShotStrikesIt()
    {
        var own = foe.body!.ColliderBounds;
        var grenade = Launch(ProjectileID.Grenade, own.Centre.PlusX(-1.5f));
        (grenade.spawnPosition, grenade.Velocity) = (own.Centre.PlusX(-5f), new Vector2(8f, 1f)); // from farther away than an arm's length
        Run(seconds: 0.8f);
        Assert.That(grenade.isBeingDestroyed, Is.False, "bodies do not set it off");
        Assert.That(grenade.Object.Position.X, Is.InRange(own.Min.X - 0.5f, own.Centre.X));
        grenade.Object.Position = grenade.Object.Position.PlusX(-2f); // else the arrow would strike him
        Launch(ProjectileID.ArrowBlade, grenade.Object.Position.PlusX(-1f));
        Run(seconds: 0.2f);
        Assert.That(grenade.isBeingDestroyed);
    }

    [TestCase(InventoryItemID.Weapon_ElementalStaff, ProjectileID.Firewave_Arcane)]
    [TestCase(InventoryItemID.Weapon_Bow, ProjectileID.ArrowBlade_Poison)]
    public void OnlyWhatFoesShootIsPale(InventoryItemID weapon, ProjectileID shot)
    {
        var place = hero.body!.CenterPointPosition.PlusX(3f);
        ground.Arm(foe, weapon, ElementID.Arcane);
        Assert.That((Launch(shot, place).look.Flash.A, Launch(shot, place, by: foe).look.Flash.A > 0.5f), Is.EqualTo((0f, true)));
    }

    /// <summary>In any element, and from the weapon in the hand to the sparks behind the shot; also if somebody else has shot the same one before.</summary>
    [TestCase(InventoryItemID.Weapon_ElementalBall, ElementID.Fire, ProjectileID.Fireball_Fire)]
    [TestCase(InventoryItemID.Weapon_ElementalBall, ElementID.Poison, ProjectileID.Fireball_Poison)]
    [TestCase(InventoryItemID.Weapon_ElementalStaff, ElementID.Arcane, ProjectileID.Firewave_Arcane)]
    [TestCase(InventoryItemID.Weapon_Grenade, ElementID.Lightning, ProjectileID.Grenade_Lightning)]
    public void MagicIsWarmInTheHandsOfFoesAndCoolInThoseOfHeroes(InventoryItemID weapon, ElementID elementID, ProjectileID kind)
    {
        var place = hero.body!.CenterPointPosition.PlusX(3f);
        ground.Arm(hero, weapon, elementID);
        ground.Arm(foe, weapon, elementID);
        Assert.That((IsWarm(hero.CurrentWeapon!.Magic.Color), IsWarm(foe.CurrentWeapon!.Magic.Color)), Is.EqualTo((false, true)));
        Assert.That(foe.CurrentWeapon.look.Picture, Is.Not.EqualTo(hero.CurrentWeapon.look.Picture));

        var shot = Launch(kind, place);
        var (picture, sparks) = (shot.look.Picture, shot.trailParticles?.Recipe);
        Assert.That(IsWarm(shot.roomLight.Tint), Is.False, "a hero's");
        shot.ReturnToPool();
        var again = Launch(kind, place, by: foe);
        Assert.That((again, IsWarm(again.roomLight.Tint)), Is.EqualTo((shot, true)), "a foe's");
        Assert.That(again.look.Picture, Is.Not.EqualTo(picture));
        Assert.That(sparks == null || again.trailParticles!.Recipe != sparks);

        static bool IsWarm(Color color) => color.R > 1.5f * color.B;
    }

    /// <summary>He knows it by that, also where it turns on him.</summary>
    [Test]
    public void ABallThatComesBackToItsHeroKeepsItsColours()
    {
        var ball = Launch(ProjectileID.Fireball_Fire, hero.body!.CenterPointPosition.PlusX(3f));
        var light = ball.roomLight.Tint;
        ball.ProjectileStruct!.ownerTimer.Reset(); // as a wall does
        ball.Velocity = new Vector2(-9f, 0f);
        Step();
        Assert.That((ball.roomLight.Tint, ball.rim.Enabled, ball.rim.Color), Is.EqualTo((light, true, CreatureTellProfile.Red.glowColor)), "in a red line");
        Assert.That(ball.look.Picture, Is.Not.EqualTo(Pictures.Get("shot/fireball")));
    }

    [Test]
    public void AShotFromThePoolForgetsWhomItPassed()
    {
        ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('f')); // heroes do not stop each other's shots
        var own = hero.EngineCollider!;
        var shot = Launch(ProjectileID.Canister, new Vector2(20f, 6f));
        Assert.That(shot.circleCollider.Ignores(own));
        shot.ReturnToPool();
        ground.Arm(foe, InventoryItemID.Weapon_ElementalBall, ElementID.Fire);
        var again = Launch(ProjectileID.Canister, new Vector2(20f, 6f), by: foe);
        Assert.That((again, again.circleCollider.Ignores(own), again.Owner), Is.EqualTo((shot, false, foe)));
    }

    [Test]
    public void ARecordUsedAgainIsLikeANewOne()
    {
        var shot = Launch(ProjectileID.Firewave_Poison, new Vector2(20f, 6f), angle: 30f);
        var record = shot.ProjectileStruct!;
        (record.isBouncy, record.speed, record.sizeID, record.boomerang_timeElapsed) = (true, ProjectileSpeed.Fast, ProjectileSizeID.Huge, 1f);
        record.AttachProjectileShield(FakeProjectileID.Leaf, 3);
        shot.ReturnToPool();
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
        arrow.ProjectileStruct!.UpdateWithBehaviourValues();
        var writer = new DataWriter();
        arrow.ProjectileStruct.AddBytesToWriter(writer);
        var (place, velocity) = (arrow.Object.Position, arrow.Velocity);
        arrow.ReturnToPool();
        ground.Arm(foe, InventoryItemID.Weapon_Bow, ElementID.Physical);
        Launch(ProjectileID.ArrowBlade, new Vector2(10f, 6f), by: foe).ReturnToPool();

        var record = new ProjectileStruct(new DataReader(writer.ToArray()));
        var again = Projectile.CreateProjectile(record, weapon: null)!;
        record.ApplyValuesToProjectile(again);
        Assert.That((again.Object.Position, again.Velocity), Is.EqualTo((place, velocity)));
        Assert.That((again.destroyTimer.IsRunning, again.FactionIsLight), Is.EqualTo((true, true)), "and still belongs to its side");
    }

    [Test]
    public void SixtyShotsInFlightMakeNoGarbage()
    {
        // Pools and buffers grow to their size.
        for (int i = 0; i < 3; i++)
            Fly();
        Assert.That(Garbage.Of(Fly, allowed: 60), Is.AtMost(60), "the solver takes a little when their owner wakes, the shots nothing");

        Volley();
        Run(seconds: 0.5f);
        Assert.That(Room.projectiles, Has.Count.EqualTo(60));

        void Fly()
        {
            Volley();
            Run(seconds: 7f);
        }

        void Volley()
        {
            for (int i = 0; i < 60; i++)
                Launch(i % 2 == 0 ? ProjectileID.DarkEruptionBolt : ProjectileID.ArrowBlade, new Vector2(3f + i % 6, 4.5f + i / 6 * 0.4f));
        }
    }

    private sealed class Spikes : Component, IStrikable
    {
        public bool StopsShots => true;
    }
}
