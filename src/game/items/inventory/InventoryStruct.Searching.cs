namespace Cindervale;

// The items live in the run's database; what it does not know is passed over.
public sealed partial class InventoryStruct
{
    /// <summary>The stack that such a potion joins; null if there is none yet.</summary>
    public SimpleItemStruct? GetPotionStruct(VesselIntensity intensity, VesselExtensionID extensionID, NetIDDatabase? database)
    {
        foreach (var netID in itemNetIDs)
        {
            if (Find(netID, database) is SimpleItemStruct { vesselStruct: { } vessel } potion && vessel.intensity == intensity
                && vessel.extensionID == extensionID)
            {
                return potion;
            }
        }

        return null;
    }

    /// <summary>The stack that such a material joins.</summary>
    public SimpleItemStruct? GetSimpleItemStructWithItemID(InventoryItemID itemID, NetIDDatabase? database)
    {
        foreach (var netID in itemNetIDs)
        {
            if (Find(netID, database) is SimpleItemStruct item && item.itemID == itemID)
                return item;
        }

        return null;
    }

    /// <summary>The strongest weapon of that kind; the earlier one of equals.</summary>
    public WeaponStruct? GetBestWeaponStruct(InventoryItemID itemID, NetIDDatabase? database, NetID excludeNetID) =>
        GetBestWeapon(database, excludeNetID, itemID);

    public WeaponStruct? GetMostPowerfulWeaponStruct(NetIDDatabase? database) => GetBestWeapon(database, NetID.zero, InventoryItemID.Null);

    private WeaponStruct? GetBestWeapon(NetIDDatabase? database, NetID excludeNetID, InventoryItemID kind)
    {
        var (best, strongest) = ((WeaponStruct?)null, 0u);
        foreach (var netID in itemNetIDs)
        {
            if (netID == excludeNetID || Find(netID, database) is not WeaponStruct weapon || kind != InventoryItemID.Null && weapon.itemID != kind)
                continue;
            uint strength = weapon.Strength;
            if (best == null || strength > strongest)
                (best, strongest) = (weapon, strength);
        }

        return best;
    }

    /// <summary>Before the last item of its kind that is weaker, or at the end.</summary>
    public void InsertItemNetID(InventoryItemStruct? itemStruct)
    {
        if (itemStruct == null)
        {
            Log.Warn("WARNING: InventoryStruct.InsertItemNetID: itemStruct is null.");
            return;
        }

        if (itemStruct.IsWeapon)
            ClearWeaponStructCache(clearAll: true, clearJunk: true);
        int place = itemNetIDs.FindLastIndex(netID => Find(netID, itemStruct.parentNetIDDatabase) is { } other && IsStrongerOfItsKind(itemStruct, other));
        itemNetIDs.Insert(place < 0 ? itemNetIDs.Count : place, itemStruct.netID);
        OnChanged();
    }

    private static bool IsStrongerOfItsKind(InventoryItemStruct item, InventoryItemStruct other) => item is SimpleItemStruct simpleItem
        ? other is SimpleItemStruct otherSimpleItem && simpleItem.HealingValue > otherSimpleItem.HealingValue && otherSimpleItem.IsPotion
        : item.itemID == other.itemID && item.IsBetterThan(other);

    private static InventoryItemStruct? Find(NetID netID, NetIDDatabase? database) => database?.GetInventoryItemStruct(netID);
}
