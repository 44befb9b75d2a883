namespace Cindervale;

public sealed partial class InventoryStruct
{
    /// <summary>Takes an item out, and out of the run if asked.</summary>
    /// <param name="itemNetID">The item.</param>
    /// <param name="parentCreatureStruct">Whose inventory this is.</param>
    /// <param name="equipAdjacentItemIfNeeded">If it was in hand, its neighbour takes its place.</param>
    /// <param name="removeFromNetIDDatabase">Nobody else gets it.</param>
    /// <param name="removedFromIDDB">The run knew it, and now forgets it.</param>
    public void RemoveItemNetID(
        NetID itemNetID, CreatureStruct parentCreatureStruct, bool equipAdjacentItemIfNeeded, bool removeFromNetIDDatabase, out bool removedFromIDDB)
    {
        var database = parentCreatureStruct.parentNetIDDatabase;
        var neighbour = equipAdjacentItemIfNeeded ? FindNeighbour(itemNetID, parentCreatureStruct, database) : null;
        if (currentMainItemNetID == itemNetID)
            currentMainItemNetID = NetID.zero;
        if (currentShieldNetID == itemNetID)
            currentShieldNetID = NetID.zero;
        itemNetIDs.Remove(itemNetID);
        ClearWeaponStructCache(clearAll: true, clearJunk: true);
        if (neighbour != null)
            parentCreatureStruct.AcquireOrEquipInventoryItemStruct(neighbour, equip: true, transferringFromOtherCreature: false);

        removedFromIDDB = false;
        if (removeFromNetIDDatabase)
            database?.RemoveInventoryItemStruct(itemNetID, out removedFromIDDB);
        parentCreatureStruct.ParentPlayerStruct?.weaponSelectorData.RemoveWeapon(itemNetID);
    }

    /// <summary>The one after it in the order that the player sees; before it if it is the last. Null if it is not in hand, or alone.</summary>
    private InventoryItemStruct? FindNeighbour(NetID itemNetID, CreatureStruct owner, NetIDDatabase? database)
    {
        if (currentMainItemNetID == itemNetID)
        {
            if (owner.ParentPlayerStruct is not { IsUsingDynamicLoadout: true } playerStruct)
                return NextTo(itemNetID, GetWeaponStructs_UnsortedGeneric(database, includeJunk: true));
            // Whoever gives away his only good weapon goes on with junk: it beats bare hands.
            var sortBy = playerStruct.weaponSelectorPrefs.Dynamic_InventorySortBy;
            return NextTo(itemNetID, GetWeaponStructs_Sorted(database, sortBy, includeJunk: false))
                ?? NextTo(itemNetID, GetWeaponStructs_Sorted(database, sortBy, includeJunk: true));
        }

        return currentShieldNetID == itemNetID ? NextTo(itemNetID, GetShieldStructs_Sorted(database, InventorySortBy.Health, includeJunk: true)) : null;
    }

    private static T? NextTo<T>(NetID itemNetID, List<T> items) where T : InventoryItemStruct
    {
        int index = items.FindIndex(item => item.netID == itemNetID);
        return index < 0 || items.Count < 2 ? null : items[index < items.Count - 1 ? index + 1 : index - 1];
    }

    /// <summary>An item got another number. It moves to the end.</summary>
    public void RemapItemNetIDs(NetID oldNetID, NetID newNetID)
    {
        if (currentMainItemNetID == oldNetID)
            currentMainItemNetID = newNetID;
        else if (currentShieldNetID == oldNetID)
            currentShieldNetID = newNetID;
        itemNetIDs.Remove(oldNetID);
        itemNetIDs.Add(newNetID);
        ClearWeaponStructCache(clearAll: true, clearJunk: true);
    }
}
