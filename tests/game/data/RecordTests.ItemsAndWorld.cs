namespace Cindervale.Tests;

public partial class RecordTests
{
    private static readonly Kind[] kindsOfItemsAndWorld =
    [
        Row(() => new InventoryStruct(),         (record, writer) => record.AddBytesToWriter(writer), reader => new InventoryStruct(reader)),
        Row(() => new HealthPotionTicker(),      (record, writer) => record.AddBytesToWriter(writer), reader => new HealthPotionTicker(reader)),
        Row(() => new ChestItemTypeRoller(),     (record, writer) => record.AddBytesToWriter(writer), reader => new ChestItemTypeRoller(reader)),
        Row(() => new RewardSet(),               (record, writer) => record.AddBytesToWriter(writer), reader => new RewardSet(reader, null)),
        Row(() => new Journal(),                 (record, writer) => record.AddBytesToWriter(writer), reader => new Journal(reader, null)),
        Row(() => new DecalStruct(),             (record, writer) => record.AddBytesToWriter(writer), reader => new DecalStruct(reader)),
    ];
}
