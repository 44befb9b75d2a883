/*
 * Tests how keys are taken, thrown, drawn by magnetism, recovered and spent on doors, and how
 * closed doors hold a hero back. Each test first calls Enter, which sets ground and hero, and then
 * acts by setting requests on the hero's body and letting steps run. A key has both a record in
 * the database and an object in the room, so the checks look at either or both. Enter also reports
 * the room to the poller for important gibs, whose work NoKeyGetsLost examines.
 */
namespace Cindervale.Tests;

public sealed class KeysAndDoorsTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;

    private static NetIDDatabase Records => Game.currentGameStruct.netIDDatabase;
    /// <summary>
    /// Null when no important gib has a record, which is how a lost key shows.
    /// </summary>
    private static GibStruct? Key => Records.gibStructs.Values.FirstOrDefault(static gib => gib.isImportant);

    private void Enter(params string[] plan)
    {
        ground = new TrainingGround(plan);
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        hero.creatureStruct.CreateInsertAndEquipStartingWeaponStruct();
        // 1000 lies far to the east of these rooms, so he faces the doors and throws in that
        // direction.
        hero.body!.FacePositionXImmediately(1000f);
        Game.importantGibPoller.OnRoomBecameReady(Game.currentGameStruct.CurrentDungeonRoomStruct!);
        Run(seconds: 0.3f);
    }

    private void Press()
    {
        hero.body!.requests.interact = true;
        Step();
    }

    [Test]
    public void BloodOnADoorRisesWithIt()
    {
        Enter("#######", "#h..d.#", "#######");
        var door = (DungeonRoomObject_Door)ground.Add(new DungeonRoomObjectStruct_Door(ground.CellOf('d')));
        Step();
        var place = door.Object.Position - new Vector2(0.7f, 0f);
        // A single puddle may fail to leave a decal, so twenty tries make it very likely that
        // there is something to measure.
        for (int i = 0; i < 20; i++)
            Game.CreateBloodPuddle(place); // it may leave no trace
        var drops = Game.dungeonRoom.instantiatedDecals;
        Assert.That(drops, Is.Not.Empty);
        door.SetDoorState(DoorState.Open, newTimerData: null);
        Step();
        // Taking the lowest drop means that all of them must have risen by more than 1.5, and
        // within the one step since the door was opened.
        Assert.That(drops.Min(static drop => drop.Object.Position.Y), Is.GreaterThan(place.Y + 1.5f));
    }

    [TestCase(GibID.Key_Yellow, DoorType.Regular, true, TestName = "the yellow key opens the way on")]
    [TestCase(GibID.Key_White, DoorType.Special, true, TestName = "the white key opens the chamber")]
    [TestCase(GibID.Key_White, DoorType.Regular, false, TestName = "the white key does not open the way on")]
    [TestCase(GibID.Key_Yellow, DoorType.Special, false, TestName = "the yellow key does not open the chamber")]
    public void DoorsOpenForTheirKeyAndKeepIt(GibID keyID, DoorType doorType, bool opens)
    {
        Enter("#######", "#h..d.#", "#######");
        var door = (DungeonRoomObject_Door)ground.Add(new DungeonRoomObjectStruct_Door(ground.CellOf('d')) { doorType = doorType });
        var key = ground.Drop(keyID, hero.body!.CenterPointPosition);
        Press();
        Assert.That(hero.CreatureStructIsHoldingKey, "a press takes what lies there");
        // Moves him straight to the door, with the key still in his hand.
        hero.body.Object.Position += new Vector2(4.4f, 0f);
        Step();
        Assert.That(door.GetInteractableActionStringForCreature(hero), Is.EqualTo(opens ? "Open" : "Needs a key"));
        Press();
        Run(seconds: 2f);

        Assert.That(door.doorStruct.doorState, Is.EqualTo(opens ? DoorState.Open : DoorState.Closed));
        // A fitting key loses its record and leaves the hand. A refused one keeps its record and
        // stays in the hand, which is why the two checks expect opposite values.
        Assert.That(Records.GetGibStruct(key.netID) == null, Is.EqualTo(opens), "the door keeps the key");
        Assert.That(hero.instantiatedTemporaryItem.Exists(), Is.EqualTo(!opens));
        Assert.That(hero.IsShowingWeaponOrTempItemOrShieldOrPotion, "the hand takes up the weapon again");
        Assert.That(Engine.SoundsPlayed, Does.Contain(opens ? "door_open" : "door_refused"));
        // The block is checked apart from the state, because a door could be marked as open and
        // still bar the way.
        Assert.That(Game.HasBlockOnPoint(door.Object.Position), Is.EqualTo(!opens));
    }

    [Test]
    public void WhoeverReachesHisDoorInAFightReadsHowToOpenIt()
    {
        Enter("#######", "#h..d.#", "#######");
        // The tooltip belongs to the hero's HUD, so camera and HUD are set up before he takes the
        // key and reaches the door.
        Camera.Main = Make("camera", hero.body!.CenterPointPosition, new Camera { Size = 10f }).Get<Camera>();
        Game.AssignPlayerHUDs();
        Game.UpdatePlayerHuds();
        ground.Add(new DungeonRoomObjectStruct_Door(ground.CellOf('d')));
        ground.Drop(GibID.Key_Yellow, hero.body.CenterPointPosition);
        Press();
        hero.body.Object.Position += new Vector2(4.4f, 0f);
        // Four blows 0.3 seconds apart keep blood and numbers coming for 1.2 seconds. The tooltip
        // has to be running in spite of them.
        for (int blow = 0; blow < 4; blow++)
        {
            hero.HUD!.SplashBlood();
            Game.ShowFloatingNumber(hero.body.CenterPointPosition.PlusX(1f), Database.Global.floatingTextProfile_enemyReceivedDamage, '-', 12);
            Run(seconds: 0.3f);
        }

        Assert.That(hero.HUD!.interactableTooltip!.IsRunning);
    }

    [Test]
    public void OfTwoThingsWithEqualRightTheOlderOneIsUsed()
    {
        Enter("#####", "#.h.#", "#####");
        // Both keys drop at the same point, so distance cannot decide between them and only their
        // order is left.
        var first = ground.Drop(GibID.Key_White, hero.body!.CenterPointPosition);
        ground.Drop(GibID.Key_Yellow, hero.body.CenterPointPosition);
        Press();
        Assert.That(hero.creatureStruct.holdingImportantGibNetID, Is.EqualTo(first.netID));
    }

    [Test]
    public void AThrownKeyHurtsEachEnemyOnceAndDrawsNoFriend()
    {
        Enter("###########", "#h..e.....#", "###########");
        var enemy = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), allowAI: false);
        ground.Drop(GibID.Key_Yellow, hero.body!.CenterPointPosition);
        Run(seconds: 0.5f);
        Press();
        // Two units west of the enemy and still facing east, he has it right in the path of his
        // throw.
        hero.body.Object.Position = enemy.body!.Object.Position - new Vector2(2f, 0f);
        Step();
        uint before = enemy.creatureStruct.CurrentHealth;
        // With a key in his hand, the attack request throws it.
        hero.body.requests.attackIsDown = true;
        Run(seconds: 2f);

        Assert.That(hero.instantiatedTemporaryItem.Exists(), Is.False);
        // One hit costs a tenth of the maximum health, rounded, but at least 1: a maximum of 100
        // gives 10, and a maximum of 4 gives 0.4, which rounds to 0 and is raised to 1. A second
        // hit on the same enemy would make the loss too large.
        Assert.That(before - enemy.creatureStruct.CurrentHealth, Is.EqualTo(Math.Max(1u, (uint)MathF.Round(enemy.creatureStruct.MaxHealth * 0.1f))));
        Assert.That(hero.creatureStruct.IsMissingHealth, Is.False);
    }

    [Test]
    public void MagnetismDrawsKeysUnlessTheyWereJustThrown()
    {
        Enter("###########", "#.....h...#", "###########");
        var key = ground.Drop(GibID.Key_Yellow, hero.body!.CenterPointPosition - new Vector2(3f, 0f)).gib!;
        // Lets the key come to rest first, so that any later change of its X comes from magnetism.
        Run(seconds: 1f);
        float before = key.Object.Position.X;
        hero.body.SetMagnetism(MagnetismStrength.Super);
        // Comes after the magnetism is switched on and has to hold it back. After 0.5 seconds the
        // key must still lie where it was, and after 2 seconds it must be within 1 of him.
        hero.body.OnAPlayerThrewTemporaryItem();
        Run(seconds: 0.5f);
        Assert.That(key.Object.Position.X, Is.EqualTo(before).Within(0.01f));
        Run(seconds: 1.5f);
        Assert.That(key.Object.Position.X, Is.EqualTo(hero.body.CenterPointPosition.X).Within(1f));
    }

    [TestCase(false, TestName = "a key that vanished with its carrier lies where he died")]
    [TestCase(true, TestName = "a key whose record is gone while it is carried comes back")]
    public void NoKeyGetsLost(bool wasCarried)
    {
        Enter("#########", "#h.....e#", "#########");
        var enemy = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), allowAI: false);
        enemy.creatureStruct.gibIDsToSpawnOnDeath.Add(GibID.Key_Yellow);
        Game.importantGibPoller.OnRoomBecameReady(Game.currentGameStruct.CurrentDungeonRoomStruct!);
        var place = enemy.body!.CenterPointPosition;
        if (wasCarried)
        {
            // The drop is given the enemy's ID, the same one that is reported to the poller as
            // dead further down.
            var key = ground.Drop(GibID.Key_Yellow, hero.body!.CenterPointPosition, enemy.NetID);
            Press();
            Assert.That(hero.CreatureStructIsHoldingKey);
            // Takes away the record while the hero still holds the object, then asks for a throw,
            // so he lets go of a key that the database no longer knows.
            Records.RemoveGibStruct(key.netID);
            hero.body.requests.attackIsDown = true;
            Step();
        }

        // With the list cleared, the enemy itself has no key left to drop, so the new one has to
        // come from the poller when it hears of the death.
        enemy.creatureStruct.gibIDsToSpawnOnDeath.Clear();
        Records.RemoveCreatureStruct(enemy.NetID, removeInventoryItemStructsToo: true, out _);
        Game.importantGibPoller.OnCreatureDied(enemy.NetID, place);
        Run(seconds: 1f);
        Assert.That(Key, Is.Not.Null);
        Assert.That(Vector2.Distance(Key!.gib!.Object.Position, place), Is.LessThan(1.5f));
        // One more second would reveal a poller that goes on making keys after the first.
        Run(seconds: 1f);
        Assert.That(Records.gibStructs.Values.Count(static gib => gib.isImportant), Is.EqualTo(1));
    }

    [Test]
    public void WhatIsInsideAWallComesBack()
    {
        Enter("########", "#......#", "#h.#...#", "########");
        var key = ground.Drop(GibID.Key_Yellow, new Vector2(6f, -3f)); // below the floor
        Run(seconds: 0.5f);
        // A wall behind the key is the wanted result: it is back in front of the room's rear wall
        // and no longer below the floor.
        Assert.That(Game.HasWallBehind(key.gib!.CenterPoint), $"The key is at {key.gib.CenterPoint}.");

        hero.body!.Object.Position = new Vector2(6f, 2f); // in the block beside him
        Run(seconds: 0.1f);
        Assert.That(Game.HasBlockOnPoint(hero.body.CenterPointPosition), Is.False, $"He is at {hero.body.CenterPointPosition}.");
    }

    [TestCase(0f, TestName = "nobody leaps into a closed door")]
    [TestCase(1.5f, TestName = "nobody leaps through a closed door")]
    public void ClosedDoorsHold(float behind)
    {
        // An offset of 0 puts him inside the door and 1.5 puts him past it. Both times he must end
        // more than 1 to the west of it, on the side he came from.
        Enter("#########", "#h..d...#", "#########");
        var door = ground.Add(new DungeonRoomObjectStruct_Door(ground.CellOf('d')));
        Step();
        hero.body!.Object.Position = door.Object.Position + new Vector2(behind, -1f);
        hero.body.katana_teleportedThisFrame = true;
        hero.body.Object.Get<CreaturePositionFixer>()!.Late(); // at the end of the frame in which he leapt, before anything pushes him
        Assert.That(hero.body.Object.Position.X, Is.LessThan(door.Object.Position.X - 1f));
    }
}
