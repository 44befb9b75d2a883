namespace Cindervale.Tests;

public sealed class RangedWeaponTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;

    [SetUp]
    public void EnterRoom()
    {
        ground = new TrainingGround(
            "##################",
            "#................#",
            "#................#",
            "#..h.........f...#",
            "##################");
        Camera.Main = Make("camera", new Vector2(17f, 3f), new Camera { Size = 10f }).Get<Camera>();
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
    }

    private int Shots(InventoryItemID itemID, ElementID elementID, bool isHeld, float seconds)
    {
        ground.Arm(hero, itemID, elementID);
        Run(seconds: 0.5f);
        int shots = 0, last = 0;
        for (float left = seconds; left > 0f; left -= 1f / 60f)
        {
            var body = hero.body!;
            body.requests.attackIsDown = true;
            (body.requests.attackIsDown_LEGIT, body.requests.attackIsDown_forHoldToAttackOption) = (!isHeld, isHeld);
            Step();
            int launched = Game.currentGameStruct.netIDDatabase.projectileStructs.Values.Count(static record => record.parentCreatureNetID.HasValue);
            shots += Math.Max(0, launched - last);
            last = launched;
        }

        return shots;
    }

    [TestCase(InventoryItemID.Weapon_Bow, ElementID.Physical, 5)]
    [TestCase(InventoryItemID.Weapon_ElementalBall, ElementID.Fire, 5)]
    [TestCase(InventoryItemID.Weapon_StunBomb, ElementID.Arcane, 3)]
    [TestCase(InventoryItemID.Weapon_Boomerang, ElementID.Physical, 2, TestName = "nobody throws a boomerang that is not back")]
    public void AHeldButtonRepeatsAtAPaceOfItsOwn(InventoryItemID itemID, ElementID elementID, int shots)
    {
        ground.AddCreature(CreatureTemplateID.Enemy_TrainingDummy, ground.CellOf('f'));
        Assert.That(Shots(itemID, elementID, isHeld: true, seconds: 1f), Is.EqualTo(shots).Within(1));
    }

    [Test]
    public void HeldBombsWaitForSomebodyToStrike() =>
        Assert.That(Shots(InventoryItemID.Weapon_StunBomb, ElementID.Arcane, isHeld: true, seconds: 1f), Is.Zero);

    [Test]
    public void ABowTurnsToItsTargetAndShootsThere()
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_TrainingDummy, ground.CellOf('f'));
        foe.body!.thisRigidbody.Kind = BodyKind.Static;
        foe.body.Object.Position = hero.body!.Object.Position + new Vector2(4f, 3f);
        Step(); // then it has its health
        uint before = foe.creatureStruct.CurrentHealth;
        Shots(InventoryItemID.Weapon_Bow, ElementID.Physical, isHeld: false, seconds: 0.6f);
        Assert.That(hero.CurrentWeapon!.ThisRangedWeapon!.containerToRotateForAutoAim.LocalAngle, Is.InRange(25f, 50f));
        Assert.That(foe.creatureStruct.CurrentHealth, Is.LessThan(before));
        Run(seconds: 1f);
        foe.body.Object.Position = hero.body.Object.Position + new Vector2(-4f, 0f);
        hero.body.pendingMovementDirection = Direction.West;
        hero.body.requests.attackIsDown = hero.body.requests.attackIsDown_LEGIT = true;
        Step();
        var arrow = Game.dungeonRoom.projectiles.Single(static shot => !shot.isBeingDestroyed).Velocity;
        Assert.That(MathF.Abs(arrow.Y / arrow.X), Is.LessThan(0.2f), "though he has only just turned to him");
    }

    private static readonly string[][] placesToThrow =
    [
        ["along a passage", "##############", "#..h.....f...#", "##############"],
        ["over a wall", "##############", "#............#", "#............#", "#............#", "#..h..#..f...#", "##############"],
        ["not through the floor", "##############", "#..h.........#", "##############", "#.....f......#", "##############"],
    ];

    /// <summary>Nothing that is thrown flies through rock, least of all back onto the head of whoever threw it.</summary>
    [Test]
    public void BombsFlyWhereThereIsRoom(
        [Values(InventoryItemID.Weapon_Grenade, InventoryItemID.Weapon_StunBomb)] InventoryItemID bomb, [ValueSource(nameof(placesToThrow))] string[] place)
    {
        ground = new TrainingGround(place[1..]);
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_TrainingDummy, ground.CellOf('f'));
        Step(); // then it has its health
        uint before = foe.creatureStruct.CurrentHealth;
        for (int throws = 0; throws < 3 && foe.creatureStruct.CurrentHealth == before; throws++) // none is aimed exactly
        {
            Shots(bomb, bomb == InventoryItemID.Weapon_Grenade ? ElementID.Fire : ElementID.Arcane, isHeld: false, seconds: 1.5f);
            for (int i = 0; i < 120; i++)
            {
                Step();
                Assert.That(Game.dungeonRoom.projectiles.Exists(static shot => !shot.isBeingDestroyed && Game.HasBlockOnPoint(shot.Object.Position)), Is.False);
            }
        }

        Assert.That((foe.creatureStruct.CurrentHealth < before, hero.creatureStruct.HasFullHealth), Is.EqualTo((!place[0].StartsWith("not"), true)));
    }

    [TestCase(800f)]
    [TestCase(-800f)]
    public void ABombStaysBesideWhoeverItHasStruck(float spin)
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_TrainingDummy, ground.CellOf('f'));
        Shots(InventoryItemID.Weapon_Grenade, ElementID.Fire, isHeld: false, seconds: 0.1f);
        var bomb = Game.dungeonRoom.projectiles.Single();
        (bomb.Object.Position, bomb.Velocity, bomb.Spin) = (foe.body!.CenterPointPosition.PlusX(-2f), new Vector2(19f, 0f), spin);
        Run(seconds: 2f);
        Assert.That(foe.IsHurtAndAlive);
    }

    /// <summary>No press of whoever has a foe at his nose comes to nothing.</summary>
    [Test]
    public void WhoeverIsAtArmsLengthIsStruckAtOnce(
        [Values(
            InventoryItemID.Weapon_Bow, InventoryItemID.Weapon_Boomerang, InventoryItemID.Weapon_ElementalBall, InventoryItemID.Weapon_ElementalStaff, InventoryItemID.Weapon_Grenade,
            InventoryItemID.Weapon_StunBomb)]
        InventoryItemID itemID,
        [Values("1.1 0", "1.1 -1.2", "0.2 1.7", "-0.2 -1.7", "-0.2 0")] string place)
    {
        ground = new TrainingGround(["##########", .. Enumerable.Repeat("#........#", 4), "#...h....#", .. Enumerable.Repeat("#........#", 4), "##########"]);
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_TrainingDummy, ground.CellOf('h'));
        hero.body!.thisRigidbody.Kind = foe.body!.thisRigidbody.Kind = BodyKind.Static;
        ground.Arm(hero, itemID, WeaponRow.Get(itemID)!.elements[0].elementID);
        float[] way = [.. place.Split(' ').Select(float.Parse)];
        for (int i = 0; i < 50; i++)
        {
            foe.body.Object.Position = hero.body.Object.Position + new Vector2(way[0], way[1]); // else both would make room
            hero.body.requests.attackIsDown = hero.body.requests.attackIsDown_LEGIT = i == 30;
            Step();
        }

        Assert.That((foe.IsHurtAndAlive, hero.creatureStruct.HasFullHealth), Is.EqualTo((true, true)));
    }

    /// <summary>His wave is wider than the head of his staff, and would end on the edge between them.</summary>
    [Test]
    public void AStaffStrikesWhoeverItTouchesBelowAnEdge()
    {
        ground = new TrainingGround("######", "#h...#", "##f..#", "######");
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h').PlusX(0.4f));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_TrainingDummy, ground.CellOf('f'));
        ground.Arm(hero, InventoryItemID.Weapon_ElementalStaff, ElementID.Fire);
        Run(seconds: 0.5f);
        Press();
        Run(seconds: 0.4f);
        Assert.That(foe.IsHurtAndAlive);
    }

    /// <summary>Under a low ceiling it would hang before his face for half a second.</summary>
    [Test]
    public void AFoesBombIsAtWhoeverStandsBesideHimAtOnce()
    {
        ground = new TrainingGround("####", "#h.#", "####");
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('h') + new Vector2(1.8f, 0f));
        ground.Arm(foe, InventoryItemID.Weapon_StunBomb, ElementID.Arcane);
        for (int frame = 0; frame < 300 && Game.dungeonRoom.projectiles.Count == 0; frame++)
            Step();
        Run(seconds: 0.2f);
        Assert.That(hero.creatureStruct.HasFullHealth, Is.False);
    }

    private void Press()
    {
        hero.body!.requests.attackIsDown = hero.body.requests.attackIsDown_LEGIT = true;
        Step();
    }

    /// <returns>It is on its way.</returns>
    private WeaponStruct ThrowBoomerang(ProjectileSpeed speed = ProjectileSpeed.Default)
    {
        var weapon = ground.Arm(hero, InventoryItemID.Weapon_Boomerang, ElementID.Physical);
        Run(seconds: 0.5f);
        Press();
        Game.dungeonRoom.projectiles.Single().ProjectileStruct!.speed = speed;
        Run(seconds: 0.3f);
        Assert.That(weapon.waitingForBoomerangToReturn);
        return weapon;
    }

    [Test]
    public void ABoomerangThatMeetsNobodyComesBackToTheHand()
    {
        var weapon = ThrowBoomerang();
        Assert.That(Game.dungeonRoom.projectiles.Single().look.SortingLayer, Is.Not.EqualTo(SortingLayers.Shots), "it would hide his face when it arrives");
        Run(seconds: 5f);
        Assert.That((weapon.waitingForBoomerangToReturn, Game.dungeonRoom.projectiles.Count), Is.EqualTo((false, 0)));
    }

    /// <summary>Also in a room that slows down all shots: nobody stands there for seconds with an empty hand and a dead key.</summary>
    [Test]
    public void ABoomerangThatMeetsNobodyComesBackAtOnceIfItsHeroPressesAgain()
    {
        var weapon = ThrowBoomerang(ProjectileSpeed.Slow);
        Press();
        Run(seconds: 0.35f);
        Assert.That(weapon.waitingForBoomerangToReturn, Is.False);
    }

    /// <summary>The first key calls it, the second one asks for the next throw.</summary>
    [Test]
    public void WhoeverPressesWhileHisBoomerangComesBackThrowsItAsSoonAsHeHasIt()
    {
        var weapon = ThrowBoomerang();
        var first = weapon.waitingForBoomerangToReturn_projectileNetID;
        Press();
        Press();
        Run(seconds: 0.35f);
        Assert.That(weapon.waitingForBoomerangToReturn);
        Assert.That(weapon.waitingForBoomerangToReturn_projectileNetID, Is.Not.EqualTo(first));
    }

    /// <summary>Most players press again long before it is back.</summary>
    [Test]
    public void WhoeverGoesOnPressingIsSeenToThrowAndToHoldOutHisHand()
    {
        ground.Arm(hero, InventoryItemID.Weapon_Boomerang, ElementID.Physical);
        ground.AddCreature(CreatureTemplateID.Enemy_TrainingDummy, ground.CellOf('f'));
        Run(seconds: 0.5f);
        var (body, arm) = (hero.body!.puppet!.Body, hero.body.puppet[PuppetPart.Arm]!);
        float farthest = 0f, longest = 0f; // degrees forward; times his arm
        for (int frame = 0; frame < 60; frame++)
        {
            hero.body.requests.attackIsDown = hero.body.requests.attackIsDown_LEGIT = frame % 4 == 0;
            Step();
            if (frame < 18)
                farthest = MathF.Max(farthest, -body.LocalAngle);
            else
                longest = MathF.Max(longest, arm.LocalScale.Y);
        }

        Assert.That(farthest, Is.GreaterThan(25f));
        Assert.That(longest, Is.GreaterThan(1.5f));
    }

    /// <summary>Behind his head nobody would see that he is about to strike.</summary>
    [Test]
    public void AHeroLiftsHisStaffOverHisHead()
    {
        ground.Arm(hero, InventoryItemID.Weapon_ElementalStaff, ElementID.Fire);
        Run(seconds: 0.5f);
        Press();
        float highest = 0f;
        for (; Game.dungeonRoom.projectiles.Count == 0; Step())
            highest = MathF.Max(highest, hero.CurrentWeapon!.look.WorldBounds.Max.Y - hero.body!.headRenderer!.WorldBounds.Max.Y);
        Assert.That(highest, Is.GreaterThan(0.3f));
    }

    /// <summary>It may strike before anybody has seen it fly. Those of foes are known by what flies.</summary>
    [TestCase(InventoryItemID.Weapon_Bow, ElementID.Physical)]
    [TestCase(InventoryItemID.Weapon_ElementalBall, ElementID.Fire)]
    [TestCase(InventoryItemID.Weapon_ElementalStaff, ElementID.Fire)]
    [TestCase(InventoryItemID.Weapon_LightningOrb, ElementID.Lightning)]
    [TestCase(InventoryItemID.Weapon_Grenade, ElementID.Fire)]
    public void AHerosShotLightsUpAsItLeavesHisHand(InventoryItemID itemID, ElementID elementID)
    {
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('f'), allowAI: false, isElite: true);
        Creature[] both = [hero, foe];
        foreach (var one in both)
            ground.Arm(one, itemID, elementID);
        Run(seconds: 0.5f);
        foreach (var one in both)
            one.body!.requests.attackIsDown = one.body.requests.attackIsDown_LEGIT = true;
        bool[] shone = [false, false];
        for (int frame = 0; frame < 24; frame++)
        {
            Step();
            for (int i = 0; i < both.Length; i++)
                shone[i] |= both[i].CurrentWeapon!.ThisRangedWeapon!.release!.IsShown;
        }

        Assert.That(shone, Is.EqualTo(new[] { true, false }));
    }

    /// <summary>He shoots and puts it away at once: when he has it again, nothing leaves his hand.</summary>
    [Test]
    public void TheLightOfAShotDoesNotWaitUntilHeTakesHisWeaponAgain()
    {
        ground.Arm(hero, InventoryItemID.Weapon_ElementalBall, ElementID.Fire);
        Run(seconds: 0.5f);
        var (weapon, body) = (hero.CurrentWeapon!.ThisRangedWeapon!, hero.body!);
        body.requests.attackIsDown = body.requests.attackIsDown_LEGIT = true;
        Engine.RunUntil(() => weapon.release!.IsShown, withinSeconds: 0.5f);
        weapon.OnCreatureBeganDrinkingPotion();
        Run(seconds: 0.5f);
        weapon.OnCreatureFinishedDrinkingPotion();
        Step();
        Assert.That(weapon.Object.ActiveInTree);
        Assert.That(weapon.release!.IsShown, Is.False);
    }

    /// <summary>He may have met somebody who stands elsewhere here.</summary>
    [Test]
    public void ABoomerangTurnsAroundWhereverItIsWhenItHasForItsThrower()
    {
        var weapon = ThrowBoomerang();
        var word = new DataWriter();
        new NetworkStruct<NetID, NetID>(hero.NetID, hero.NetID).AddBytesToWriter(word);
        Network.message_setNextBoomerangTarget.ProcessReceivedPacket(null!, new DataReader(word.Written.ToArray()), Game.currentGameStruct);
        Run(seconds: 0.4f);
        Assert.That(weapon.waitingForBoomerangToReturn, Is.False);
    }

    [TestCase(0.8f)]
    [TestCase(2f)]
    public void ABoomerangIsSoonBackFromWhoeverStandsNear(float distance)
    {
        var weapon = ground.Arm(hero, InventoryItemID.Weapon_Boomerang, ElementID.Physical);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_TrainingDummy, ground.CellOf('f'));
        foe.body!.thisRigidbody.Kind = BodyKind.Static;
        foe.body.Object.Position = hero.body!.Object.Position.PlusX(distance);
        Run(seconds: 0.5f);
        uint before = foe.creatureStruct.CurrentHealth;
        hero.body.requests.attackIsDown = hero.body.requests.attackIsDown_LEGIT = true;
        Run(seconds: 0.7f);
        Assert.That((weapon.waitingForBoomerangToReturn, foe.creatureStruct.CurrentHealth < before), Is.EqualTo((false, true)));
    }
}
