namespace Cindervale;

// What lies in stacks or works in the bag, in the order in which players see it. The records belong to nobody: they answer for their kind.
public partial class Database
{
    public readonly List<InventoryItemID> simpleItemIDs = [];
    public readonly OrderedMap<InventoryItemID, SimpleItemStruct> dict_inventoryItemIDs_simpleItemStructs = new();

    partial void Rebuild_SimpleItems()
    {
        foreach (var itemID in dict_itemProfiles.Keys.Where(static itemID => itemID.ItemType() == InventoryItemType.SimpleItem).Order())
        {
            simpleItemIDs.Add(itemID);
            dict_inventoryItemIDs_simpleItemStructs.Register(itemID, new SimpleItemStruct(itemID));
        }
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
