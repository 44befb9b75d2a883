namespace Cindervale;

/// <summary>A new room with everything in it, on its way into the <see cref="NetIDDatabase"/>.</summary>
public sealed partial class NetworkedRoomStructBlob(DungeonRoomStruct roomStruct)
{
    public DungeonRoomStruct roomStruct = roomStruct;
    public readonly List<CreatureStruct> creatureStructs = [];
    public readonly List<DungeonRoomObjectStruct> objectStructs = [];
    public readonly List<InventoryItemStruct> itemStructs = [];
    public readonly List<GibStruct> gibStructs = [];
    public readonly List<KittenShelfStruct> kittenShelfStructChanges = [];

    /// <summary>Only a server says so.</summary>
    public bool homeMerchantRefreshedStock;
    public InventoryStruct? homeMerchantInventoryStruct;
}
