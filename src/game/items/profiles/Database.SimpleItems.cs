namespace Cindervale;

// What lies in stacks or works in the bag, in the order in which players see it. The records belong to nobody: they answer for their kind.
public partial class Database
{
    public static readonly InventoryItemID[] simpleItemIDs =
    [
        InventoryItemID.SimpleItem_WeaponFragment, InventoryItemID.SimpleItem_RuneShard, InventoryItemID.SimpleItem_MysteriousVial,
        InventoryItemID.SimpleItem_WitheredBone, InventoryItemID.SimpleItem_SkullToken,
        InventoryItemID.Rune_FlashOfLight, InventoryItemID.Rune_BerserkerSkull, InventoryItemID.Rune_GiantToe,
        InventoryItemID.Vessel,
    ];

    public readonly OrderedMap<InventoryItemID, SimpleItemStruct> dict_inventoryItemIDs_simpleItemStructs = new();

    private void Rebuild_SimpleItems()
    {
        foreach (var itemID in simpleItemIDs)
            dict_inventoryItemIDs_simpleItemStructs.Register(itemID, new SimpleItemStruct(itemID));
    }

    /// <summary>Null if there is no such thing.</summary>
    public SimpleItemStruct? GetSimpleItemStructTemplateByID(InventoryItemID itemID)
    {
        if (dict_inventoryItemIDs_simpleItemStructs.TryGetValue(itemID, out var template))
            return template;
        Log.Error($"ERROR: db.dictionary_inventoryItemIDs_simpleItemStructs does not contain key for {itemID}");
        return null;
    }
}
