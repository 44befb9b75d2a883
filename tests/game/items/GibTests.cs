namespace Cindervale.Tests;

/// <summary>What the slain leave behind, and who gets it.</summary>
public sealed class GibTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;

    private static GameStruct TheRun => Game.currentGameStruct;
    private static List<Gib> Pieces => Game.dungeonRoom.instantiatedGibs;

    [SetUp]
    public void EnterRoom()
    {
        ground = new TrainingGround("##############", "#............#", "#............#", "#h....a.....k#", "##############");
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        Run(seconds: 0.3f);
    }

    private void Slay(CreatureTemplateID templateID, char sign, bool isElite = false, InventoryItemID weapon = InventoryItemID.Weapon_Axe)
    {
        var victim = ground.AddCreature(templateID, ground.CellOf(sign), allowAI: false, isElite: isElite);
        Step();
        var record = victim.creatureStruct;
        record.ReceiveDamage(
            hero, hero.body!.CenterPointPosition, new DamageBlob(record.CurrentHealth, weapon), null, new(weapon, ElementID.Physical, FactionID.Light));
        Step();
    }

    /// <summary>Then none of the slain is the last one of the room.</summary>
    private Creature AddWitness() => ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('k'), allowAI: false);

    private static Gib Drop(GibID id, Vector2 position)
    {
        var record = new GibStruct(id) { position = position };
        TheRun.netIDDatabase.ImportSingleGibStruct(record, TheRun.currentDungeonRoomNetID, out _);
        return record.InstantiateGib()!;
    }

    [Test]
    public void AKeyLiesBehindWhoeverFightsThereAndBeforeEverybodyElse()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('a'), allowAI: false);
        var key = Drop(GibID.Key_Yellow, foe.body!.CenterPointPosition);
        Run(seconds: 0.5f);
        Assert.That(key.spriteRenderer.SortingLayer.Index, Is.LessThan(SortingLayers.Foes.Index));
        foe.body.Object.Position += new Vector2(5f, 0f);
        Run(seconds: 0.2f);
        Assert.That(key.spriteRenderer.SortingLayer, Is.EqualTo(SortingLayers.Heroes));
    }

    [Test]
    public void LootBesideAHeroWhispersAsLongAsSeveralFoesAreCloseToHim()
    {
        var place = hero.body!.CenterPointPosition;
        var (near, far) = (Drop(GibID.Treasure_RedGem_Value20, place + new Vector2(3f, 0f)), Drop(GibID.Treasure_RedGem_Value20, place + new Vector2(12f, 0f)));
        Run(seconds: 1f);
        Assert.That(near.spriteRenderer.Tint.A, Is.EqualTo(1f));
        var foes = Enumerable.Range(1, 3).Select(i => ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('h') + new Vector2(i * 0.5f, 0f), allowAI: false)).ToList();
        Run(seconds: 0.3f);
        Assert.That(near.spriteRenderer.Tint.A, Is.LessThan(0.5f));
        Assert.That(far.spriteRenderer.Tint.A, Is.EqualTo(1f));
        foreach (var foe in foes)
            foe.body!.Object.Position += new Vector2(9f, 0f);
        Run(seconds: 2f);
        Assert.That(near.spriteRenderer.Tint.A, Is.EqualTo(1f));
    }

    /// <summary>A foe's bomb is danger enough.</summary>
    [Test]
    public void RemainsAroundAHeroAreFaintWhileSomethingIsAboutToHurtHim()
    {
        var thrower = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('k'), allowAI: false);
        ground.Arm(thrower, InventoryItemID.Weapon_Grenade, ElementID.Fire);
        var place = hero.body!.CenterPointPosition;
        var (near, far) = (Drop(GibID.Goatlord_Head, place.PlusX(2.5f)), Drop(GibID.Goatlord_Head, place.PlusX(7f)));
        Run(seconds: 1.5f);
        Assert.That(near.spriteRenderer.Tint.A, Is.EqualTo(1f));
        Projectile.CreateProjectile(thrower.CurrentWeapon, ProjectileProfile.Get(ProjectileID.Grenade), Game.seedFactory_generic, place.PlusX(1f), 0f);
        Run(seconds: 0.5f);
        Assert.That((near.spriteRenderer.Tint.A < 0.5f, far.spriteRenderer.Tint.A), Is.EqualTo((true, 1f)));
    }

    [Test]
    public void LootRestsUntilTheFightIsOver()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('h') + new Vector2(2f, 0f), allowAI: false);
        var place = hero.body!.CenterPointPosition + new Vector2(12f, 0f);
        var (gem, heart) = (Drop(GibID.Treasure_RedGem_Value20, place), Drop(GibID.SmallHeart, place));
        Run(seconds: 1f);
        foe.body!.tell!.StartTell(null);
        Run(seconds: 0.3f);
        Assert.That((gem.spriteRenderer.Tint.A < 0.5f, heart.spriteRenderer.Tint.A), Is.EqualTo((true, 1f)), "one may need a heart just then");
        foe.body.tell.FadeOut();
        Run(seconds: 5f);
        Assert.That(gem.spriteRenderer.Tint.A, Is.EqualTo(1f));
    }

    [Test]
    public void EveryPieceOfTheGameCanLieInARoom()
    {
        foreach (var id in Enum.GetValues<GibID>().Where(static id => id != GibID.Null))
        {
            if (id == GibID.Soul)
                continue;
            var gib = Drop(id, new Vector2(12f, 4f));
            Assert.That(gib.id, Is.EqualTo(id));
            Assert.That(gib.spriteRenderer.Picture!.WorldSize.X, Is.GreaterThan(0f), id.ToString());
        }

        Run(seconds: 5f);
        Assert.That(Pieces.Where(static gib => gib.id != GibID.SmallHeart && gib.thisRigidbody!.Velocity != Vector2.Zero).Select(static gib => gib.id),
            Is.Empty, "all come to rest");
        Assert.That(Pieces, Has.All.Matches<Gib>(static gib => gib!.Object.Position.Y is > 0.5f and < 4f), "on the floor");
        Assert.That(Engine.SoundsPlayed, Is.SupersetOf(["coin_lands", "soft_lands", "debris_lands"]));
        var heart = Pieces.Single(static gib => gib.id == GibID.SmallHeart);
        Engine.RunUntil(() => heart.thisRigidbody!.Velocity.Y > 0.5f, withinSeconds: 2f); // it beats
    }

    [Test]
    public void InALowPassageTheSlainAreThrownAlongIt()
    {
        ground = new TrainingGround("##############", "#h...a......k#", "##############");
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        AddWitness();
        Slay(CreatureTemplateID.Enemy_CrescentWarrior, 'a');
        var head = Pieces.OfType<Gib_BodyPart>().Single(static piece => piece.profile.isHead);
        float stood = head.Object.Position.X;
        Run(seconds: 0.5f);
        Assert.That(head.Object.Position.X - stood, Is.GreaterThan(1.4f));
    }

    [Test]
    public void RemainsLoseTheirLightWhereTheyLie()
    {
        Slay(CreatureTemplateID.Enemy_CrescentWarrior, 'a');
        var head = Pieces.OfType<Gib_BodyPart>().Single(static piece => piece.profile.isHead);
        Assert.That(head.spriteRenderer.Tint, Is.EqualTo(Color.White));
        Assert.That(head.spriteRenderer.Picture!.Name, Does.Contain("lifeless"), "its eyes");
        Run(seconds: 7f);
        Assert.That((head.spriteRenderer.Tint.R < 0.7f, head.Enabled), Is.EqualTo((true, false)));
    }

    [Test]
    public void RemainsAndLootStepBackBehindThoseWhoFightThere()
    {
        AddWitness();
        Slay(CreatureTemplateID.Enemy_CrescentWarrior, 'a', weapon: InventoryItemID.Null); // where he stood
        var coin = Drop(GibID.Treasure_GoldCoin_Value1, new Vector2(6f, 2f));
        Run(seconds: 3f);
        var head = Pieces.OfType<Gib_BodyPart>().Single(static piece => piece.profile.isHead);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('a'), allowAI: false);
        float place = head.spriteRenderer.WorldBounds.Centre.X;
        MoveTo(foe, place);
        MoveTo(hero, place - 5f);
        Run(seconds: 1f);
        Assert.That(head.spriteRenderer.Tint.A, Is.EqualTo(1f), "nobody fights");

        foe.ai.StartTell(sendNetworkMessage: false);
        Run(seconds: 0.5f);
        Assert.That(head.spriteRenderer.Tint.A, Is.LessThan(0.2f));
        Assert.That(coin.spriteRenderer.SortingLayer.Index, Is.LessThan(SortingLayers.Foes.Index));

        MoveTo(foe, place - 3f);
        Run(seconds: 2f);
        Assert.That(head.spriteRenderer.Tint.A, Is.EqualTo(1f), "whoever stood before it has gone");

        static void MoveTo(Creature creature, float x) => creature.body!.Object.Position = creature.body.Object.Position with { X = x };
    }

    [TestCase(CreatureTemplateID.Enemy_CrescentWarrior, 4), TestCase(CreatureTemplateID.Enemy_Bloat, 5), TestCase(CreatureTemplateID.Enemy_PoisonSpitter, 4)]
    public void TheSlainBurstIntoTheirOwnParts(CreatureTemplateID templateID, int parts)
    {
        AddWitness();
        Slay(templateID, 'a');
        bool bursts = Pieces.Count > 0;
        Engine.RunUntil(static () => Pieces.Count > 0, withinSeconds: 1f); // a bloat swells for a last time, and bursts to all sides
        var remains = Pieces.OfType<Gib_BodyPart>().ToList();
        Assert.That(remains, Has.Count.EqualTo(parts));
        if (bursts)
        {
            RunUntilTheyComeApart();
            Assert.That(remains, Has.All.Matches<Gib>(static gib => gib!.thisRigidbody!.Velocity.X > 0f), "away from the blow");
        }

        Assert.That(TheRun.netIDDatabase.gibStructs, Has.Count.EqualTo(Pieces.Count), "each has its record");
    }

    [Test]
    public void OfWhatNobodySeesTheOldestIsUsedAgainAndWhatIsInSightStays()
    {
        var here = hero.body!.CenterPointPosition;
        var far = here + new Vector2(300f, 0f);
        Litter(here, 15);
        Step();
        Litter(far, 400);
        Assert.That((Pieces.Count, Pieces.Count(piece => piece.Object.Position.X < far.X - 100f)), Is.EqualTo((35, 15)));
        var marks = Game.dungeonRoom.instantiatedDecals;
        Assert.That((marks.Count, marks.Count(mark => mark.Object.Position.X < far.X - 100f)), Is.EqualTo((250, 15)));
        Assert.That(marks[15].Object.Position.X, Is.GreaterThan(far.X + 1f), "the first ones have gone");

        static void Litter(Vector2 at, int times)
        {
            for (int i = 0; i < times; i++)
            {
                GibFactory.CreateDebris(GibID.GlassShard_01, at, 0f, at, Vector2.Zero, 0f);
                Database.decalGroup_bloodSplats.CreateDecal(DecalID.BloodSplat_01, at + new Vector2(i * 0.01f, 0f), 0f, 1f, out _);
            }
        }
    }

    [Test]
    public void TheLastBlowIsSeenAndThrowsAsFarAsItsWeaponWeighs()
    {
        AddWitness();
        Slay(CreatureTemplateID.Enemy_CrescentWarrior, 'a', weapon: InventoryItemID.Weapon_Katana);
        var light = Pieces.OfType<Gib_BodyPart>().ToList();
        Assert.That(light, Has.All.Matches<Gib>(static gib => gib!.spriteRenderer.Flash.A > 0.5f));
        Run(seconds: 0.12f);
        Assert.That(light, Has.All.Matches<Gib>(static gib => gib!.spriteRenderer.Flash == default));
        RunUntilTheyComeApart();
        float thrownByKatana = light.Average(static gib => gib.thisRigidbody!.Velocity.X);
        Assert.That(light, Has.All.Matches<Gib>(static gib => gib!.spriteRenderer.Flash == default), "one sees who it was, until he lies there");
        Run(seconds: 1.6f);
        Assert.That(light, Has.All.Matches<Gib>(static gib => gib!.spriteRenderer.Flash is { A: > 0.4f } ash && Scenery.Lightness(ash) < 0.3f));

        Slay(CreatureTemplateID.Enemy_CrescentWarrior, 'a', weapon: InventoryItemID.Weapon_Scythe);
        RunUntilTheyComeApart();
        Assert.That(Pieces.OfType<Gib_BodyPart>().Except(light).Average(static gib => gib.thisRigidbody!.Velocity.X), Is.GreaterThan(thrownByKatana + 1f));
    }

    /// <summary>One sees who it was, and how hard he was struck.</summary>
    [Test]
    public void TheSlainFlyOffWholeAlongTheBlow()
    {
        AddWitness();
        Slay(CreatureTemplateID.Enemy_CrescentWarrior, 'a');
        var parts = Pieces.OfType<Gib_BodyPart>().Select(static piece => piece.spriteRenderer.Object).ToList();
        float stood = Middle(), size = Size();
        Run(seconds: 0.3f);
        Assert.That(Middle() - stood, Is.InRange(2f, 4f));
        Assert.That(Size(), Is.InRange(size * 1.2f, size * 1.5f), "in one piece, and larger");
        Run(seconds: 0.5f);
        Assert.That(Size(), Is.GreaterThan(size + 0.3f));

        float Middle() => parts.Average(static part => part.Position.X);
        float Size() => parts.Max(part => Vector2.Distance(part.Position, parts[0].Position));
    }

    [Test]
    public void WhoeverFliesIntoAWallComesApartThere()
    {
        ground = new TrainingGround("##############", "#............#", "#............#", "#hk........a.#", "##############");
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        AddWitness();
        Slay(CreatureTemplateID.Enemy_CrescentWarrior, 'a');
        var head = Pieces.OfType<Gib_BodyPart>().Single(static piece => piece.profile.isHead);
        float stood = head.Object.Position.X;
        RunUntilTheyComeApart();
        Step(3);
        Assert.That(head.Object.Position.X - stood, Is.GreaterThan(1f), "the wall throws no piece back to where he was slain");
    }

    [Test]
    public void WhoeverDiesOfPoisonBurstsWhereHeStandsAndBowlsNobodyOver()
    {
        var witness = AddWitness();
        var victim = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('k') - new Vector2(1.5f, 0f), allowAI: false);
        Run(seconds: 0.3f);
        var record = victim.creatureStruct;
        record.ReceiveDamage(null, Vector2.Zero, new DamageBlob(record.CurrentHealth) { amountIsFromPoisonDebuff = true }, null, new(InventoryItemID.Weapon_Axe, ElementID.Poison, FactionID.Light));
        Step();
        Assert.That(Pieces.OfType<Gib_BodyPart>().Select(static piece => piece.thisRigidbody!.Simulated), Is.Not.Empty.And.All.True);
        float stood = witness.body!.Object.Position.X;
        Run(seconds: 0.5f);
        Assert.That(witness.body.Object.Position.X, Is.EqualTo(stood).Within(0.1f));
    }

    private void RunUntilTheyComeApart() => Engine.RunUntil(static () => Pieces.OfType<Gib_BodyPart>().All(static piece => piece.thisRigidbody!.Simulated), withinSeconds: 1f);

    [Test]
    public void ASlainFlyerFallsAtOnceAndItsBurstLooksLikeNoSecondBlow()
    {
        AddWitness();
        var flyer = ground.AddCreature(CreatureTemplateID.Enemy_Zavivu, ground.CellOf('a') + new Vector2(0f, 1.5f), allowAI: false);
        Step(2);
        float height = flyer.body!.CenterPointPosition.Y;
        flyer.creatureStruct.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(flyer.creatureStruct.CurrentHealth), null, default);
        Run(seconds: 0.1f);
        Assert.That(flyer.body!.CenterPointPosition.Y, Is.LessThan(height - 0.4f));
        Engine.RunUntil(static () => Pieces.OfType<Gib_BodyPart>().Any(), withinSeconds: 1f);
        Assert.That(Pieces.OfType<Gib_BodyPart>(), Has.All.Matches<Gib>(static gib => gib!.spriteRenderer.Flash == default));
    }

    [Test]
    public void OneOfTheGreatFallsAwayFromHisSlayerInOnePieceAndNobodyThreatensTheHeroMeanwhile()
    {
        var witness = AddWitness();
        Slay(CreatureTemplateID.Enemy_CrescentWarrior, 'a');
        RunUntilTheyComeApart();
        Assert.That((AnyFlies(), hero.attackAnnouncedTimer.IsDone), Is.EqualTo((true, true)), "one of many");

        Run(seconds: 3f);
        Slay(CreatureTemplateID.Enemy_CrescentWarrior, 'a', isElite: true);
        Assert.That((AnyFlies(), hero.attackAnnouncedTimer.IsDone), Is.EqualTo((false, false)));
        var head = Pieces.OfType<Gib_BodyPart>().Last(static gib => gib.profile.isHead).spriteRenderer.Object;
        var stood = head.Position;
        Assert.That(Threatens(), Is.False, "nor does anybody who has to answer");
        Run(seconds: 0.9f);
        float way = MathF.Sign(stood.X - hero.body!.Object.Position.X);
        Assert.That((AnyFlies(), (head.Position.X - stood.X) * way > 0.5f), Is.EqualTo((false, true)), "he lies there");
        Run(seconds: 0.9f);
        Assert.That((hero.attackAnnouncedTimer.IsDone, Threatens()), Is.EqualTo((true, true)));

        bool Threatens()
        {
            witness.ai.StartTell(sendNetworkMessage: true);
            return witness.body!.tell!.IsShowing;
        }

        static bool AnyFlies() => Pieces.OfType<Gib_BodyPart>().Max(static gib => gib.thisRigidbody!.Velocity.Length()) > 2f;
    }

    [Test]
    public void HeadsOfElitesAreLargerAndGoBackToTheirSize()
    {
        Slay(CreatureTemplateID.Enemy_CrescentWarrior, 'a', isElite: true);
        var head = Pieces.OfType<Gib_BodyPart>().First(static gib => gib.profile.isHead);
        Assert.That(head.spriteRenderer.Object.LocalScale.Y, Is.GreaterThan(1.5f), "as it was while he stood");
        head.RemoveFromNetIDDatabaseAndReturnToPool();
        Assert.That(Drop(head.id, new Vector2(12f, 4f)), Is.SameAs(head));
        Assert.That(head.spriteRenderer.Object.LocalScale.Y, Is.EqualTo(1f));

        var torso = Pieces.OfType<Gib_BodyPart>().First(static gib => gib.spriteRenderer.Object.ChildCount > 0); // with his collar
        torso.RemoveFromNetIDDatabaseAndReturnToPool();
        Assert.That(torso.spriteRenderer.Object.ChildCount, Is.Zero, "the next one has his own");
    }

    [Test]
    public void ASoulWaitsForItsHeroAndThenHurriesToHim()
    {
        Slay(CreatureTemplateID.Enemy_CrescentWarrior, 'k');
        var soul = Pieces.OfType<Gib_Soul>().Single();
        uint before = hero.creatureStruct.Souls;
        Run(seconds: 3f);
        Assert.That(soul.isInPool, Is.False, "it stays where nobody is near");

        hero.body!.Object.Position = new Vector2(18f, 1f);
        Run(seconds: 5f); // it gathers speed
        Assert.That(soul.isInPool);
        Assert.That(hero.creatureStruct.Souls, Is.EqualTo(before + 1));
    }

    [Test]
    public void CoinsAreTakenByWalkingOverThemAndKeysAreNot()
    {
        uint gold = hero.creatureStruct.Gold;
        Drop(GibID.Treasure_RedGem_Value20, hero.body!.CenterPointPosition);
        Drop(GibID.Key_Yellow, hero.body.CenterPointPosition);
        Run(seconds: 0.2f);
        Assert.That(hero.creatureStruct.Gold, Is.EqualTo(gold + 10));
        Assert.That(Pieces.Select(static gib => gib.id), Is.EqualTo([GibID.Key_Yellow]));
        Assert.That(Engine.SoundsPlayed, Does.Contain("gem_large"));
    }

    [Test]
    public void FriendsOnOneCouchShareTheGoldButTheDeadGetNone()
    {
        var friend = ground.AddHero(CreatureBodyID.GoatLord, ground.CellOf('k'));
        uint gold = friend.creatureStruct.Gold;
        Drop(GibID.Treasure_GoldCoin_Value1, hero.body!.CenterPointPosition);
        Run(seconds: 0.1f);
        Assert.That(friend.creatureStruct.Gold, Is.EqualTo(gold + 1));

        friend.creatureStruct.CurrentHealth = 0;
        Drop(GibID.Treasure_GoldCoin_Value1, hero.body!.CenterPointPosition);
        Run(seconds: 0.1f);
        Assert.That(friend.creatureStruct.Gold, Is.EqualTo(gold + 1));
    }

    [Test]
    public void WhatLiesInARoomLiesThereAgain()
    {
        Slay(CreatureTemplateID.Enemy_CrescentWarrior, 'k');
        Run(seconds: 3f);
        var head = Pieces.First(static gib => gib is Gib_BodyPart { profile.isHead: true });
        var (position, angle, picture) = (head.Object.Position, head.Object.Angle, head.spriteRenderer.Picture!.Name);
        TheRun.netIDDatabase.UpdateStructsWithBehaviourValues();
        var record = head.gibStruct!;
        Game.dungeonRoom.EmptyDungeonRoom(returnPlayerCreatures: false);
        Assert.That(record.gib, Is.Null);

        var again = record.ResumeGib()!;
        Run(seconds: 0.5f);
        Assert.That(Vector2.Distance(again.Object.Position, position), Is.LessThan(0.1f));
        Assert.That(again.Object.Angle, Is.EqualTo(angle).Within(3f));
        Assert.That(again.spriteRenderer.Picture!.Name, Is.EqualTo(picture), "dressed as he was");
    }
}
