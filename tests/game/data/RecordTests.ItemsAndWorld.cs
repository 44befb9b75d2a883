namespace Cindervale.Tests;

public partial class RecordTests
{
    private static readonly Kind[] kindsOfItemsAndWorld =
    [
        Item(() => new WeaponStruct(InventoryItemID.Weapon_Boomerang)),
        Item(() => new WeaponStruct_Flail()),
        Item(() => new ShieldStruct(InventoryItemID.Shield_Serpent)),
        Item(() => new SimpleItemStruct(InventoryItemID.Vessel)),
        Gib(() => new GibStruct(GibID.Key_White)),
        Gib(() => new GibStruct_Soul()),
        Gib(() => new EliteOrbStruct()),
        RoomObject(() => new DungeonRoomObjectStruct(DungeonRoomObjectID.DemonStatue, default)),
        RoomObject(() => new CorridorStruct(DungeonRoomObjectID.CorridorEast, default)),
        RoomObject(() => new DungeonRoomObjectStruct_Door(default)),
        RoomObject(() => new DungeonRoomObjectStruct_TreasureChest(default, default)),
        RoomObject(() => new PedestalStruct(default, default, default, false)),
        RoomObject(() => new WaypointStruct(DungeonRoomObjectID.Waypoint, default, default)),
        RoomObject(() => new TrapStruct(DungeonRoomObjectID.Trap_Pinwheel, default)),
        Row(() => new InventoryStruct(),         (record, writer) => record.AddBytesToWriter(writer), reader => new InventoryStruct(reader)),
        Row(() => new HealthPotionTicker(),      (record, writer) => record.AddBytesToWriter(writer), reader => new HealthPotionTicker(reader)),
        Row(() => new ChestItemTypeRoller(),     (record, writer) => record.AddBytesToWriter(writer), reader => new ChestItemTypeRoller(reader)),
        Row(() => new RewardSet(),               (record, writer) => record.AddBytesToWriter(writer), reader => new RewardSet(reader, null)),
        Row(() => new Journal(),                 (record, writer) => record.AddBytesToWriter(writer), reader => new Journal(reader, null)),
        Row(() => new DecalStruct(),             (record, writer) => record.AddBytesToWriter(writer), reader => new DecalStruct(reader)),
        Row(() => KittenShelfStruct.empty,       (record, writer) => record.AddBytesToWriter(writer), KittenShelfStruct.NewFromReader),
        Row(() => new BackerKittenData(),        (record, writer) => record.AddBytesToWriter(writer), reader => new BackerKittenData(reader, null)),
        Row(() => new IntermissionResult(),      (record, writer) => record.AddBytesToWriter(writer), IntermissionResult.NewFromReader),
        Row(() => new PendingDebuffData(),       (record, writer) => record.AddBytesToWriter(writer), PendingDebuffData.NewFromReader),
        Row(() => new HighScoreBoard(),          (record, writer) => record.AddBytesToWriter(writer), reader => new HighScoreBoard(reader)),
        Row(() => new TaskProgress(),            (record, writer) => record.AddBytesToWriter(writer), reader => new TaskProgress(reader)),
        Row(() => new LeaderboardEntry(),        (record, writer) => record.AddBytesToWriter(writer), reader => new LeaderboardEntry(reader)),
    ];

    private static Kind Item(Func<InventoryItemStruct> empty) =>
        new(empty().GetType().Name, empty, (record, writer) => ((InventoryItemStruct)record).AddBytesToWriter(writer), InventoryItemStruct.NewFromReader);

    private static Kind Gib(Func<GibStruct> empty) =>
        new(empty().GetType().Name, empty, (record, writer) => ((GibStruct)record).AddBytesToWriter(writer), GibStruct.NewFromReader);

    private static Kind RoomObject(Func<DungeonRoomObjectStruct> empty) => new(
        empty().GetType().Name, empty, (record, writer) => ((DungeonRoomObjectStruct)record).AddBytesToWriter(writer), DungeonRoomObjectStruct.NewFromReader);
}
