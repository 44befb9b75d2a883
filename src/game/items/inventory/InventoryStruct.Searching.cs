namespace Cindervale;

// The items live in the run's database; entries that it does not know are passed over.
public sealed partial class InventoryStruct
{
    /// <summary>The stack that such a potion joins; null if there is none yet.</summary>
    public SimpleItemStruct? GetPotionStruct(VesselIntensity intensity, VesselExtensionID extensionID, NetIDDatabase? database) => Find<SimpleItemStruct>(
        database, potion => potion.vesselStruct is { } vessel && vessel.intensity == intensity && vessel.extensionID == extensionID);

    /// <summary>The stack that such a material joins.</summary>
    public SimpleItemStruct? GetSimpleItemStructWithItemID(InventoryItemID itemID, NetIDDatabase? database) =>
        Find<SimpleItemStruct>(database, item => item.itemID == itemID);

    /// <summary>The strongest weapon of that kind; the earlier one of equals.</summary>
    public WeaponStruct? GetBestWeaponStruct(InventoryItemID itemID, NetIDDatabase? database, NetID excludeNetID)
    {
        WeaponStruct? best = null;
        foreach (var netID in itemNetIDs)
        {
            if (netID != excludeNetID && database?.GetInventoryItemStruct(netID) is WeaponStruct weapon && weapon.itemID == itemID &&
                (best == null || weapon.BaseDamageAsPlayerWeapon > best.BaseDamageAsPlayerWeapon))
            {
                best = weapon;
            }
        }

        return best;
    }

    /// <summary>In the order of the inventory.</summary>
    public List<WeaponStruct> GetWeaponStructs_UnsortedGeneric(NetIDDatabase? database, bool includeJunk)
    {
        var weapons = new List<WeaponStruct>();
        foreach (var netID in itemNetIDs)
        {
            if (database?.GetInventoryItemStruct(netID) is WeaponStruct weapon && (includeJunk || !weapon.IsMarkedAsJunk))
                weapons.Add(weapon);
        }

        return weapons;
    }

    /// <summary>Without junk.</summary>
    public List<WeaponStruct> GetWeaponStructs_Sorted(NetIDDatabase? database, InventorySortBy sortBy)
    {
        Unfinished.Note($"weapons sorted by {sortBy}");
        return GetWeaponStructs_UnsortedGeneric(database, includeJunk: false);
    }

    private T? Find<T>(NetIDDatabase? database, Predicate<T> wanted) where T : InventoryItemStruct
    {
        foreach (var netID in itemNetIDs)
        {
            if (database?.GetInventoryItemStruct(netID) is T item && wanted(item))
                return item;
        }

        return null;
    }

    /// <summary>Before the last of its kind that is weaker, or at the end.</summary>
    public void InsertItemNetID(InventoryItemStruct item)
    {
        int place = itemNetIDs.Count;
        for (int i = itemNetIDs.Count - 1; i >= 0; i--)
        {
            if (item.parentNetIDDatabase?.GetInventoryItemStruct(itemNetIDs[i]) is { } other && IsStrongerOfItsKind(item, other))
            {
                place = i;
                break;
            }
        }

        itemNetIDs.Insert(place, item.netID);
    }

    private static bool IsStrongerOfItsKind(InventoryItemStruct item, InventoryItemStruct other) => item switch
    {
        SimpleItemStruct { vesselStruct: { } vessel } => other is SimpleItemStruct { vesselStruct: { } otherVessel } && item.GameStruct?.Ruleset is { } ruleset &&
            ruleset.GetVesselHealingValue(vessel.intensity, vessel.extensionID) > ruleset.GetVesselHealingValue(otherVessel.intensity, otherVessel.extensionID),
        _ => item.itemID == other.itemID &&
            (item.BaseDamageAsPlayerWeapon > other.BaseDamageAsPlayerWeapon || item.BaseHealthAsPlayerShield > other.BaseHealthAsPlayerShield),
    };
}
