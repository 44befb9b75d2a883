/*
 * Tests a treasure chest from the first press to the empty, closed state, including its guard, its
 * reservation, saving and orders from the server. The setup puts the hero into the chest's own
 * cell, so Press reaches it without a walk, and clears the sounds so that a test finds only those
 * of its own actions. Record is read through the chest field, so a test that replaces the chest
 * checks the new record from then on. States advance with game time, which is why presses
 * alternate with Run.
 */
namespace Cindervale.Tests;

public sealed class TreasureChestTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;
    private DungeonRoomObject_TreasureChest chest = null!;

    private DungeonRoomObjectStruct_TreasureChest Record => chest.ChestStruct;

    [SetUp]
    public void EnterRoom()
    {
        ground = TrainingGround.Hall("#..h..e.#", height: 2);
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        chest = ground.AddChest(new ShieldStruct(InventoryItemID.Shield_Golden)
        {
            rarityTierCombo = new(RarityTierComboID.Tier1_Rarity3),
            droppedFromRoomNumber = 1,
        }, ground.CellOf('h'));
        Run(seconds: 0.3f);
        Engine.SoundsPlayed.Clear();
    }

    private void Press()
    {
        hero.body!.requests.interact = true;
        Step();
    }

    [Test]
    public void OpensInFourStepsShowsItsItemAndGivesIt()
    {
        Press();
        var states = new List<TreasureChestState>();
        // A state is noted only when it differs from the last one, so the list holds the order of
        // the states and not how long each took.
        for (int i = 0; i < 130; i++)
        {
            if (states.Count == 0 || states[^1] != Record.chestState)
                states.Add(Record.chestState);
            Step();
        }

        Assert.That(
            states, Is.EqualTo([TreasureChestState.Shaking, TreasureChestState.DelayBeforeOpening, TreasureChestState.LidGoingUp, TreasureChestState.Open]));
        // Kept in a variable because the chest no longer refers to the item once it has been
        // taken.
        var item = Record.ItemStruct!;
        Press();
        Assert.That(Record.ItemStruct, Is.SameAs(item), "the first press only looks");
        Press();
        Assert.That(Record.currentItemNetID.HasValue, Is.False);
        // The shield has to be in the inventory without being equipped, so the current shield is
        // still null.
        Assert.That((hero.creatureStruct.inventoryStruct!.ContainsItemNetID(item.netID), hero.creatureStruct.CurrentShieldStruct),
            Is.EqualTo((true, (ShieldStruct?)null)));
        Run(seconds: 1.5f);
        Assert.That(Record.chestState, Is.EqualTo(TreasureChestState.ClosedAndEmpty));
        Assert.That(Engine.SoundsPlayed, Is.SupersetOf(["chest_shake", "chest_open", "item_found"]));
    }

    [Test]
    public void ComesBeforeAWaypointAsLongAsItHoldsSomething()
    {
        ground.Add(new WaypointStruct(DungeonRoomObjectID.Waypoint, ground.CellOf('h') + new Vector2(0.5f, 0f), Record.netID));
        // The first press opens the chest, the second looks at the item and the third takes it,
        // which ends the loop. The waypoint is in reach as well but must not answer any of these
        // presses.
        while (Record.currentItemNetID.HasValue)
        {
            Press();
            Run(seconds: 2.2f); // its lid goes up meanwhile
            Assert.That(Database.gameState_usingWaypoint.IsOnStack, Is.False);
        }

        Press();
        Assert.That(Database.gameState_usingWaypoint.IsOnStack);
    }

    [Test]
    public void WhoeverWalksAwayHasStoppedLooking()
    {
        Game.AssignPlayerHUDs();
        Press();
        // Gives the lid time to open, so that the second press starts the inspection.
        Run(seconds: 2.2f);
        Press();
        Run(seconds: 0.5f);
        Assert.That(hero.IsInspectingTreasureChest);

        // He moves away without another press, so distance alone has to end the inspection.
        hero.body!.Object.Position += new Vector2(3f, 0f);
        Run(seconds: 0.1f);
        Assert.That(hero.IsInspectingTreasureChest, Is.False);
    }

    /// <summary>
    /// The times are chosen to fall inside the named state: 0.2 seconds after the press the chest
    /// still shakes, and after 1.35 its lid is rising. If the durations of the states change, these
    /// have to follow.
    /// </summary>
    [TestCase(TreasureChestState.Shaking, 0.2f), TestCase(TreasureChestState.LidGoingUp, 1.35f)]
    public void GoesOnWhereItWasWhenTheRunWasSaved(TreasureChestState state, float seconds)
    {
        Press();
        Run(seconds);
        // Read at the moment of saving, because the old chest goes on during the waits below.
        float part = Record.timer.PercentageDone;
        var writer = new DataWriter();
        Record.AddBytesToWriter(writer);
        // Progress that was saved as a point in time would be off by this wait, so the timer has
        // to come back with the part it had done.
        Run(seconds: 10f); // somebody loads the file much later

        var loaded = (DungeonRoomObjectStruct_TreasureChest)DungeonRoomObjectStruct.NewFromReader(new DataReader(writer.ToArray()));
        // The loaded record is given its database by hand before the object is built from it.
        loaded.parentNetIDDatabase = Record.parentNetIDDatabase;
        Run(seconds: 2f); // and its room is not built at once
        Engine.SoundsPlayed.Clear();
        chest = (DungeonRoomObject_TreasureChest)Game.dungeonRoom.InstantiateDungeonRoomObjectFromStruct(loaded)!;

        Assert.That(Record.chestState, Is.EqualTo(state));
        Assert.That(Record.timer.PercentageDone, Is.EqualTo(part).Within(0.02f));
        Assert.That(Engine.SoundsPlayed, Is.Empty, "its sound was heard before");
        Run(seconds: 2f);
        Assert.That(Record.chestState, Is.EqualTo(TreasureChestState.Open));
    }

    [Test]
    public void StaysLockedUntilItsGuardIsDead()
    {
        // The chest and its guard refer to each other by ID, and both directions are set before
        // the first press.
        var elite = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('e'), allowAI: false, isElite: true).creatureStruct;
        (Record.eliteCreatureNetID, elite.eliteChestNetID) = (elite.netID, Record.netID);
        Press();
        Assert.That(Record.chestState, Is.EqualTo(TreasureChestState.Closed));

        // Damage equal to his current health is just enough to kill him.
        elite.ReceiveDamage(hero, hero.body!.CenterPointPosition, new DamageBlob(elite.CurrentHealth, InventoryItemID.Weapon_Axe), null, default);
        Step();
        Assert.That(Engine.SoundsPlayed, Does.Contain("elite_unlocked"));
        // As somebody new may be called after loading.
        Record.eliteCreatureNetID = ground.AddCreature(CreatureTemplateID.Enemy_Archer, ground.CellOf('e'), allowAI: false).NetID;
        // The record names a living creature again, but that one has not been linked to the chest,
        // so the lock must not return.
        Press();
        Assert.That(Record.chestState, Is.EqualTo(TreasureChestState.Shaking));
    }

    [Test]
    public void GivesNothingToSomebodyElse()
    {
        // The item is reserved under an ID that is not the hero's, so his press must not even
        // start the shaking.
        Record.ItemStruct!.reservedForPlayerNetID = new NetID(NetIDType.Master, 9999);
        Press();
        Assert.That(Record.chestState, Is.EqualTo(TreasureChestState.Closed));
    }

    [Test]
    public void GivesItemsToWhomTheServerNamesHoweverFarItsLidHasCome()
    {
        var item = Record.ItemStruct!;
        // Builds the message as bytes, the hero's ID before the chest's, and hands it straight to
        // the client, so no press is involved.
        var word = new DataWriter();
        Network.message_interactWithDungeonRoomObject.PrepWriter(word, new NetworkStruct<NetID, NetID>(hero.NetID, Record.netID));
        Device.Global.relayClient.OnNetworkReceive(word.ToArray());
        Assert.That(Record.chestState, Is.EqualTo(TreasureChestState.Shaking));
        // The same message arrives again while the chest still shakes. The item has to change
        // hands at once, and the lid then finishes its course without it.
        Device.Global.relayClient.OnNetworkReceive(word.ToArray());
        Assert.That((Record.currentItemNetID, item.parentInventoryNetID), Is.EqualTo((NetID.zero, hero.NetID)));
        Run(seconds: 1.5f);
        Assert.That(Record.chestState, Is.EqualTo(TreasureChestState.ClosedAndEmpty));
    }

    [Test]
    public void EverythingThatCanBeFoundCanBeShown()
    {
        var run = Game.currentGameStruct;
        // With all three kinds switched on, the hundred rolls can yield weapons, shields and
        // vessels.
        var loot = new LootRollParams(LootSource.RegularChest, 60, lovelyLootIsActive: false) { rollWeapons = true, rollShields = true, rollVessels = true };
        for (int i = 0; i < 100; i++)
            // What has no picture is an error in the log.
            ground.AddChest(LootFactory.CreateAndInsertRandomItemStruct(run.seedFactory_itemRolling, run.netIDDatabase, loot)!, ground.CellOf('e'));
    }
}
