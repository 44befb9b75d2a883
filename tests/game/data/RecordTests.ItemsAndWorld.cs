/*
 * Adds items, gibs, room objects and other saved records to the kinds and byte forms that the
 * tests of RecordTests go through. Item, Gib and RoomObject wrap a factory of their family into a
 * Kind that writes and reads through the base class, while Row serves types that stand alone. The
 * tables are static fields, so they are built before any test or its SetUp runs, and an exception
 * in a constructor called there fails the whole class.
 */
namespace Cindervale.Tests;

public partial class RecordTests
{
    /// <summary>
    /// The spread makes one record of each room object kind, drops those that are already listed by
    /// hand above it, and keeps the first of each class, so that many ids sharing one class are
    /// tested once. Its factory takes just the id from that record and calls New again, so a test
    /// that changes its record does not touch the next one's.
    /// </summary>
    private static readonly Kind[] kindsOfItemsAndWorld =
    [
        Item(() => new WeaponStruct(InventoryItemID.Weapon_Boomerang)),
        Item(() => new WeaponStruct_Flail()),
        Item(() => new ShieldStruct(InventoryItemID.Shield_Serpent)),
        Item(() => new SimpleItemStruct(InventoryItemID.Vessel)),
        Gib(() => new GibStruct(GibID.Key_White)),
        Gib(() => new GibStruct_Soul()),
        Gib(() => new EliteOrbStruct()),
        RoomObject(() => new TrapStruct(DungeonRoomObjectID.Trap_Pinwheel, default)), // the only one with all fields
        RoomObject(() => new DungeonRoomObjectStruct_GenericTrigger(
            DungeonRoomObjectID.Trigger_HomeRoomKittenSnatching_RozeraduEntrance, default, enableTrigger: false)),
        .. RoomObjectKind.All.Select(static kind => kind.NewRecord(default))
            .Where(static record => record is not (TrapStruct or DungeonRoomObjectStruct_GenericTrigger))
            .DistinctBy(static record => record.GetType()).Select(static record => RoomObject(() => DungeonRoomObjectStruct.New(record.id, default))),
        Row(() => new InventoryStruct(),         (record, writer) => record.AddBytesToWriter(writer), reader => new InventoryStruct(reader)),
        Row(() => new HealthPotionTicker(),      (record, writer) => record.AddBytesToWriter(writer), reader => new HealthPotionTicker(reader)),
        Row(() => new ChestItemTypeRoller(),     (record, writer) => record.AddBytesToWriter(writer), reader => new ChestItemTypeRoller(reader)),
        Row(() => new RewardSet(),               (record, writer) => record.AddBytesToWriter(writer), reader => new RewardSet(reader)),
        Row(() => new Journal(),                 (record, writer) => record.AddBytesToWriter(writer), reader => new Journal(reader, null)),
        Row(() => new DecalStruct(),             (record, writer) => record.AddBytesToWriter(writer), reader => new DecalStruct(reader)),
        Row(() => KittenShelfStruct.empty,       (record, writer) => record.AddBytesToWriter(writer), KittenShelfStruct.NewFromReader),
        Row(() => new BackerKittenData(),        (record, writer) => record.AddBytesToWriter(writer), reader => new BackerKittenData(reader)),
        Row(() => new IntermissionResult(),      (record, writer) => record.AddBytesToWriter(writer), IntermissionResult.NewFromReader),
        Row(() => new PendingDebuffData(),       (record, writer) => record.AddBytesToWriter(writer), PendingDebuffData.NewFromReader),
        Row(() => new HighScoreBoard(),          (record, writer) => record.AddBytesToWriter(writer), reader => new HighScoreBoard(reader)),
        Row(() => new TaskProgress(),            (record, writer) => record.AddBytesToWriter(writer), reader => new TaskProgress(reader)),
        Row(() => new LeaderboardEntry(),        (record, writer) => record.AddBytesToWriter(writer), reader => new LeaderboardEntry(reader)),
    ];

    /// <summary>
    /// The name comes from an object made on the spot, since the factory's declared type is the
    /// base class and would name all items alike. Reading gets nothing but the bytes: nobody tells
    /// NewFromReader which class wrote them.
    /// </summary>
    private static Kind Item(Func<InventoryItemStruct> empty) =>
        new(empty().GetType().Name, empty, (record, writer) => ((InventoryItemStruct)record).AddBytesToWriter(writer), InventoryItemStruct.NewFromReader);

    /// <summary>
    /// The name is also a key: a line of the old records that begins with GibStruct_Soul is read by
    /// the first kind called so. A renamed class therefore no longer finds its line.
    /// </summary>
    private static Kind Gib(Func<GibStruct> empty) =>
        new(empty().GetType().Name, empty, (record, writer) => ((GibStruct)record).AddBytesToWriter(writer), GibStruct.NewFromReader);

    private static Kind RoomObject(Func<DungeonRoomObjectStruct> empty) => new(
        empty().GetType().Name, empty, (record, writer) => ((DungeonRoomObjectStruct)record).AddBytesToWriter(writer), DungeonRoomObjectStruct.NewFromReader);

    /// <summary>
    /// The order of the bytes is the writer's, not that of the initialiser: the statue sets netID
    /// first, yet its parent room 7 (000700) comes before its own 12 (000C00). Negative numbers are
    /// in two's complement, low byte first, so the -5 of the speed bonus is FBFF.
    /// </summary>
    private static readonly TestCaseData[] formsOfItemsAndWorld =
    [
        Form("statue", new DungeonRoomObjectStruct(DungeonRoomObjectID.DemonStatue, new(3f, -6f))
        {
            netID = new(NetIDType.Master, 12),
            parentDungeonRoomNetID = new(NetIDType.Master, 7),
        }.AddBytesToWriter, "0900 01 00004040 0000C0C0 03 000700 04 000C00 FF"),
        Form("closed door", new DungeonRoomObjectStruct_Door(default).AddBytesToWriter,
            "0300 01 0000000000000000 03 000000 02 0101FF 04 000000 FF"),
        Form("shield that saves from stuns", Shield().AddBytesToWriter, "02 0200 0413 05 01 394AFF 06 000500 FF"),
        Form("potion", new SimpleItemStruct(new VesselStruct { intensity = VesselIntensity.Weak }) { quantity = 3 }.AddBytesToWriter,
            "05 8813 06 000000 FF 01 0300 02 0601FF FF"),
        Form("bonus of speed", ItemModifier.New(ItemModifierID.ExtraMovementSpeed, -5).AddBytesToWriter, "C832 01 01FBFF FF"),
        Form("bonus reward", new DemonStatueMysteryReward(RewardID.DemonStatueMystery_AllResist, null)
        {
            consumeSoulGroup = true,
            amount = StatIncreaseAmount.BelowAverage,
            isBonusReward = true,
        }.AddBytesToWriter, "D507 01 FF 0101 02 FF"),
        Form("coin", new GibStruct(GibID.Treasure_GoldCoin_Value1).AddBytesToWriter, "1400 08 000000 09 000000 FF"),
        Form("empty shelf", KittenShelfStruct.empty.AddBytesToWriter, "FF"),
    ];

    /// <summary>
    /// A method, because the modifier has to be added by a call once the shield exists, which an
    /// object initialiser cannot do.
    /// </summary>
    private static ShieldStruct Shield()
    {
        var shield = new ShieldStruct(InventoryItemID.Shield_Serpent)
        {
            netID = new(NetIDType.Master, 5),
            rarityTierCombo = RarityTierCombo.Of(ItemTierID.Tier3_Radiant_Diamond, RarityID.Rarity5_Legendary),
        };
        // With the value 0 the modifier is just 394A and the closing FF, while the -5 in "bonus of
        // speed" takes a field of its own.
        shield.AddOrReplaceItemModifier(ItemModifier.New(ItemModifierID.StunImmunity, 0));
        return shield;
    }
}
