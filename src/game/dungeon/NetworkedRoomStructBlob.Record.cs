/*
 * Sends a whole new room as one message and builds it again at the other end. The parts carry no
 * tags here: each is known by its place alone, so AddBytesToWriter and the reading constructor
 * must go through them in the same order. A list begins with its count, two bytes wide for
 * creatures, objects and items and one byte for the other three. A change to order or width on one
 * side needs the same change on the other.
 */
namespace Cindervale;

// The room as it travels to other machines. Marks and loose gibs stay behind.
public sealed partial class NetworkedRoomStructBlob : INetworkMessageStruct<NetworkedRoomStructBlob>
{
    /// <summary>Where those stand whom the party meets again: each machine saw them last somewhere else.</summary>
    public readonly List<(NetID creatureNetID, Vector2 position)> creaturePositions = [];

    public NetworkedRoomStructBlob(DataReader reader) : this(ReadBeginning(reader, out bool refreshedStock, out var stock))
    {
        (homeMerchantRefreshedStock, homeMerchantInventoryStruct) = (refreshedStock, stock);
        creatureStructs.AddRange(reader.GetList(reader.GetUShort(), 2, static from => new CreatureStruct(from)));
        objectStructs.AddRange(reader.GetList(reader.GetUShort(), 2, DungeonRoomObjectStruct.NewFromReader));
        itemStructs.AddRange(reader.GetList(reader.GetUShort(), 2, InventoryItemStruct.NewFromReader));
        creaturePositions.AddRange(reader.GetList(reader.GetByte(), 11, static from => (from.GetNetID(), from.GetVector2())));
        gibStructs.AddRange(reader.GetList(reader.GetByte(), 2, GibStruct.NewFromReader));
        kittenShelfStructChanges.AddRange(reader.GetList(reader.GetByte(), 1, KittenShelfStruct.NewFromReader));
    }

    /// <summary>
    /// The primary constructor wants the room, yet the merchant's stock lies before it in the
    /// bytes. This reads both in their order and hands the stock out, for the body of the reading
    /// constructor to keep.
    /// </summary>
    private static DungeonRoomStruct ReadBeginning(DataReader reader, out bool refreshedStock, out InventoryStruct? stock)
    {
        refreshedStock = reader.GetBool();
        stock = refreshedStock ? new InventoryStruct(reader) : null;
        return new DungeonRoomStruct(reader);
    }

    public static NetworkedRoomStructBlob NewFromReader(DataReader reader) => new(reader);

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(homeMerchantRefreshedStock);
        // The flag tells the reader whether a stock follows. Whoever sets it must set the stock
        // too, or this throws.
        if (homeMerchantRefreshedStock)
            homeMerchantInventoryStruct!.AddBytesToWriter(writer);
        roomStruct.AddBytesToWriter(writer);
        writer.PutList(creatureStructs, ushort.MaxValue, static (to, it) => it.AddBytesToWriter(to));
        writer.PutList(objectStructs, ushort.MaxValue, static (to, it) => it.AddBytesToWriter(to));
        writer.PutList(itemStructs, ushort.MaxValue, static (to, it) => it.AddBytesToWriter(to));
        writer.PutList(creaturePositions, byte.MaxValue, static (to, it) =>
        {
            it.creatureNetID.AddBytesToWriter(to);
            to.Put(it.position);
        });
        // FindAll makes a new list, so the count covers the important gibs alone and gibStructs
        // itself keeps the others.
        writer.PutList(gibStructs.FindAll(static gib => gib.isImportant), byte.MaxValue, static (to, it) => it.AddBytesToWriter(to));
        writer.PutList(kittenShelfStructChanges, byte.MaxValue, static (to, it) => it.AddBytesToWriter(to));
    }

    public override string ToString() =>
        $"blob.roomStruct.RoomNumber: {roomStruct.roomNumber}\nblob.homeMerchantRefreshedStock: {homeMerchantRefreshedStock}\n" +
        $"blob.creatureStructs.Count: {creatureStructs.Count}\nblob.objectStructs.Count: {objectStructs.Count}\nblob.itemStructs.Count: {itemStructs.Count}\n" +
        $"blob.creaturePositions.Count: {creaturePositions.Count}\nblob.gibStructs.Count: {gibStructs.Count}\n" +
        $"blob.kittenShelfStructChanges.Count: {kittenShelfStructChanges.Count}";
}
