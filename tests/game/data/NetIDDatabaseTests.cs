/*
 * Checks the table that gives records their numbers and finds them again. The first tests cover
 * handing out, freeing and clashing numbers; the others cover importing a room, the tidying done
 * by Vacuum, and repairs made while a run is read. Vacuum tests build a sample run, tidy it and
 * compare what is left, mostly through Contents. Log messages are collected in a shared list,
 * since some rules are visible only there.
 */
namespace Cindervale.Tests;

public class NetIDDatabaseTests : WithRegistry
{
    /// <summary>
    /// Static and therefore shared by the tests, so Listen empties it before each one.
    /// </summary>
    private static readonly List<LogMessage> logged = [];

    [SetUp]
    public void Listen()
    {
        Clock.Reset(0);
        Log.Reset();
        logged.Clear();
        Log.Written += logged.Add;
    }

    /// <summary>
    /// Relies on Log.Reset to drop the handler that Listen added.
    /// </summary>
    [TearDown]
    public void StopListening() => Log.Reset();

    private static NetID Master(int value) => new(NetIDType.Master, (ushort)value);

    [Test]
    public void AFreedNumberRests()
    {
        // Numbers start at 1, as zero stands for none. A freed number is not reused at once: after
        // 2 is deleted, the next is 4.
        var database = new NetIDDatabase();
        Assert.That(Enumerable.Range(0, 3).Select(_ => database.GetNewNetID(NetIDType.Master)), Is.EqualTo(new[] { Master(1), Master(2), Master(3) }));
        database.DeleteLocalNetID(Master(2));
        Assert.That(database.GetNewNetID(NetIDType.Master), Is.EqualTo(Master(4)));
        // Each type counts for itself, so the first temporary number is 1 although three master
        // numbers were given.
        Assert.That(database.GetNewNetID(NetIDType.Temp).ushortValue, Is.EqualTo(1));

        // Uses up 5 to 65535. Only then does the count wrap round to the freed 2, and the request
        // after that gets zero.
        for (int i = 5; i <= ushort.MaxValue; i++)
            database.GetNewNetID(NetIDType.Master);
        Assert.That(database.GetNewNetID(NetIDType.Master), Is.EqualTo(Master(2)));
        Assert.That(database.GetNewNetID(NetIDType.Master), Is.EqualTo(NetID.zero), "all are in use");
        // The one error comes from the request that found nothing free; wrapping round to a rested
        // number is not logged.
        Assert.That(logged.Select(message => message.Type), Is.EqualTo(new[] { LogType.Error }));
    }

    [Test]
    public void ANumberNamesOneRecord()
    {
        var database = new NetIDDatabase();
        var creature = new CreatureStruct();
        database.InsertNewStruct(creature, NetIDType.Master);
        // Inserting the same object again is harmless: it reports false and logs nothing.
        database.InsertCreatureStruct(creature, true, out bool again);
        Assert.That((again, logged.Count), Is.EqualTo((false, 0)), "the same record");

        var gib = new GibStruct(GibID.Key_White);
        // Forces the gib onto the creature's number. The insert must be refused, and the message
        // names the type of the record that was there first.
        gib.AssignExistingNetID(database, creature.netID);
        database.InsertGibStruct(gib, true, out bool inserted);
        Assert.That(inserted, Is.False);
        Assert.That(logged.Single().Text, Does.Contain("CLASH: A struct has already been inserted with netID Master1\nType: CreatureStruct"));

        // Removing a gib that was never inserted must not free the number, or the next request
        // would hand out 1 while the creature still has it.
        database.RemoveGibStruct(creature.netID); // the number still names the creature
        Assert.That(database.GetNewNetID(NetIDType.Master), Is.EqualTo(Master(2)));
        Assert.That(database.ContainsNetID(creature.netID), Is.True);
    }

    [Test]
    public void AnEliteGuardsItsChest()
    {
        var run = SampleRun.With(rooms: 1);
        var blob = new NetworkedRoomStructBlob(run.RoomAt(0));
        // Just the second creature shares its elite number with the chest. The import gives both
        // records their numbers and then has each point to the other.
        blob.creatureStructs.AddRange([new CreatureStruct(), new CreatureStruct { eliteID = 3 }]);
        blob.objectStructs.Add(new DungeonRoomObjectStruct_TreasureChest(default, NetID.zero) { eliteID = 3 });
        // Shelves are numbered 0 to 8, so -1 and 9 are skipped and one change is counted.
        blob.kittenShelfStructChanges.AddRange([Shelf(-1), Shelf(2), Shelf(9)]); // there are nine
        run.netIDDatabase.ImportRoomBlob(blob, out string results);

        var elite = blob.creatureStructs[1];
        Assert.That(elite.eliteChestNetID, Is.EqualTo(blob.objectStructs[0].netID));
        Assert.That(((DungeonRoomObjectStruct_TreasureChest)blob.objectStructs[0]).eliteCreatureNetID, Is.EqualTo(elite.netID));
        // The room was already in the run, hence False, while both creatures are new.
        Assert.That(results, Does.StartWith("insertedRoom: False\ntotalCreaturesInserted: 2\n").And.EndsWith("totalKittenShelfChanges: 1\n"));

        static KittenShelfStruct Shelf(int index) => new(KittenShelfState.Ghost, BlessingID.Null, (sbyte)index);
    }

    // What is left in a room, seen from the party's: c creature, i item, k key, g loose gib, d open door, w walls.
    [TestCase(1, 5, "cikgddw", TestName = "A room right behind the party stays as it was")]
    [TestCase(1, 7, "cikddw", TestName = "A room six behind is tidied")]
    [TestCase(2, 12, "cikdw", TestName = "A room ten behind closes its western door")]
    [TestCase(1, 12, "k", TestName = "A room eleven behind is emptied, but keys stay")]
    [TestCase(0, 12, "cikgdw", TestName = "The home room only closes its eastern door")]
    public void Vacuum(int room, int party, string left)
    {
        // Rooms count from 0, so party + 1 rooms put the party in the last one. With 7, the rooms
        // run from 0 to 7 and room 1 lies six behind.
        var run = SampleRun.With(rooms: party + 1);
        run.netIDDatabase.Vacuum();
        Assert.That(Contents(run, room), Is.EqualTo(left));
    }

    [Test]
    public void OnlyTheRoomThatHomeLeadsBackToStaysWhole()
    {
        // The party is in room 19, which leaves rooms 2, 3 and 4 more than eleven behind; distance
        // alone would empty them down to their keys.
        var run = SampleRun.With(rooms: 20);
        var waypoints = new[] { 0, 3, 4 }.Select(room =>
            new WaypointStruct(DungeonRoomObjectID.Waypoint, default, NetID.zero) { parentDungeonRoomNetID = run.RoomAt(room).netID }).ToList();
        foreach (var waypoint in waypoints)
            run.netIDDatabase.InsertNewStruct(waypoint, NetIDType.Master);
        // Must follow the inserts, which give the waypoints their numbers. Only the home room's
        // waypoint gets a target; the one in room 4 leads nowhere and does not protect its room.
        waypoints[0].targetWaypointNetID = waypoints[1].netID;

        run.netIDDatabase.Vacuum();
        // Room 3 keeps its creature, item, key and walls, but loses the loose gib and has no open
        // door.
        Assert.That((Contents(run, 2), Contents(run, 3), Contents(run, 4)), Is.EqualTo(("k", "cikw", "k")));
    }

    /// <summary>
    /// Writes one letter per thing found, in a fixed order, so that two open doors read as "dd".
    /// Player creatures are left out.
    /// </summary>
    private static string Contents(GameStruct run, int roomNumber)
    {
        var database = run.netIDDatabase;
        var room = run.RoomAt(roomNumber);
        var creatures = database.GetCreatureStructsForDungeonRoom(room.netID).Where(creature => !creature.BelongsToAPlayer).ToList();
        // Items have no room of their own here; they are counted through the creatures still
        // present that carry them.
        var items = database.inventoryItemStructs.Values.Where(item => creatures.Exists(creature => creature.netID == item.parentInventoryNetID));
        var gibs = database.GetGibStructsForDungeonRoom(room.netID);
        var doors = database.GetDungeonRoomObjectStructsForRoom(room.netID, DungeonRoomObjectID.Door).Cast<DungeonRoomObjectStruct_Door>();
        return new string('c', creatures.Count) +
            new string('i', items.Count()) +
            new string('k', gibs.Count(gib => gib.isImportant)) +
            new string('g', gibs.Count(gib => !gib.isImportant)) +
            new string('d', doors.Count(door => door.doorState == DoorState.Open)) +
            (room.wallVectors.Count > 0 ? "w" : "");
    }

    [Test]
    public void MerchantsForgetWhatTheyBoughtFirst()
    {
        var run = SampleRun.With(rooms: 20);
        var merchant = new CreatureStruct { creatureBodyID = CreatureBodyID.Merchant, parentDungeonRoomNetID = run.RoomAt(19).netID };
        run.netIDDatabase.InsertNewStruct(merchant, NetIDType.Master);
        int limit = run.Ruleset.MerchantBuybackItemLimit;
        // Sells two more than the limit. Whatever the limit is, the first two sold, 0 and 1, must
        // go and the rest stay.
        var sold = Enumerable.Range(0, limit + 2).Select(_ => run.GiveItem(merchant)).ToList();
        foreach (var item in sold)
            item.previousOwnerCreatureNetIDForBuyback = merchant.netID;

        run.netIDDatabase.Vacuum();
        Assert.That(sold.Select(item => run.netIDDatabase.GetInventoryItemStruct(item.netID) != null),
            Is.EqualTo(Enumerable.Range(0, limit + 2).Select(i => i >= 2)));
    }

    [Test]
    public void AnItemWithoutANumberGetsOneWhenItsRunIsRead()
    {
        var run = SampleRun.With(rooms: 1);
        var owner = run.netIDDatabase.creatureStructs.At(0).Value;
        var item = run.GiveItem(owner);
        // Builds the faulty state by hand: the item leaves under its old number, loses it, returns
        // under zero, and zero is entered in the owner's list. The reset has to come after the
        // removal, which needs the old number.
        run.netIDDatabase.RemoveInventoryItemStruct(item.netID, out _);
        item.ResetNetIDToZero();
        run.netIDDatabase.InsertInventoryItemStruct(item, true, out _);
        owner.inventoryStruct.itemNetIDs.Add(NetID.zero);

        var read = GameStruct.NewFromUncompressedBytes(run.Bytes)!;
        // Single fails unless the list has exactly one entry, so the new number must replace the
        // zero and not stand beside it.
        var number = read.netIDDatabase.GetCreatureStruct(owner.netID)!.inventoryStruct.ItemNetIDs_Readonly.Single();
        Assert.That(number.HasValue, Is.True);
        Assert.That(read.netIDDatabase.GetInventoryItemStruct(number)!.parentInventoryNetID, Is.EqualTo(owner.netID));
        Assert.That(read.netIDDatabase.GetInventoryItemStruct(NetID.zero), Is.Null);
    }
}
