/*
 * Clears a creature's inventory item by item and reports which IDs left the ID database.
 */
namespace Cindervale;

public partial class CreatureStruct
{
    /// <summary>Empties the inventory, but for what a merchant keeps for buying back if that is wanted.</summary>
    public void RemoveAllItemStructsFromInventoryAndNetIDDatabase(bool removeBuybackItems, out HashSet<NetID> itemNetIDsRemovedFromIDDB)
    {
        itemNetIDsRemovedFromIDDB = [];
        // Backwards, since a removal shifts the entries behind it and a forward walk would skip
        // some.
        for (int i = inventoryStruct.itemNetIDs.Count - 1; i >= 0; i--)
        {
            var itemNetID = inventoryStruct.itemNetIDs[i];
            // Without a database no item is known as buyback, so none is kept.
            if (!removeBuybackItems && parentNetIDDatabase?.GetInventoryItemStruct(itemNetID) is { IsForBuyback: true })
                continue;
            inventoryStruct.RemoveItemNetID(itemNetID, this, equipAdjacentItemIfNeeded: false, removeFromNetIDDatabase: true, out bool removed);
            if (removed)
                itemNetIDsRemovedFromIDDB.Add(itemNetID);
        }
    }
}
