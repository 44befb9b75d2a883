/*
 * Turns the ids of an inventory into lists by kind, looking each one up in the database through
 * Collect. Weapon lists are kept in two sets, with and without junk, each holding one unsorted
 * list and one for each sort order used so far. Shields, potions and runes are gathered anew on
 * each call. Whoever changes the contents, their order or a junk mark must call
 * ClearWeaponStructCache, or the weapon lists go stale.
 */
namespace Cindervale;

// What is in it, kind by kind. Weapons are asked for in every frame by the displays, so their lists are kept: read them, but never change them.
public sealed partial class InventoryStruct
{
    private WeaponLists? weapons_all, weapons_noJunk; // none until somebody asks: most creatures of a server are never looked at

    private sealed class WeaponLists
    {
        public readonly List<WeaponStruct> unsorted = [];
        /// <summary>
        /// Indexed by the sort order itself, so Quantity must stay the highest value of
        /// InventorySortBy; a higher one would fall outside the array.
        /// </summary>
        public readonly List<WeaponStruct>?[] sorted = new List<WeaponStruct>?[(int)InventorySortBy.Quantity + 1];

        public void Clear()
        {
            // The unsorted list is emptied in place, so a caller still holding it sees it empty
            // and then refilled. Sorted lists are only let go, and a caller keeps the old one.
            unsorted.Clear();
            Array.Clear(sorted);
        }
    }

    private WeaponLists ListsOf(bool includeJunk) => includeJunk ? weapons_all ??= new() : weapons_noJunk ??= new();

    /// <summary>After anything has changed: what is there, its order, or what is junk.</summary>
    public void ClearWeaponStructCache(bool clearAll, bool clearJunk)
    {
        if (clearAll)
            weapons_all?.Clear();
        if (clearJunk)
            weapons_noJunk?.Clear();
        // The version moves on even if both flags are false.
        OnChanged();
    }

    public List<WeaponStruct> GetWeaponStructs_UnsortedGeneric(NetIDDatabase? database, bool includeJunk)
    {
        var weapons = ListsOf(includeJunk).unsorted;
        // Empty means not gathered yet, so an inventory without weapons is searched again on each
        // call. Once filled, the list is returned without consulting the database.
        if (weapons.Count == 0)
            Collect(weapons, database, includeJunk);
        return weapons;
    }

    public List<WeaponStruct> GetWeaponStructs_Sorted(NetIDDatabase? database, InventorySortBy sortBy, bool includeJunk = false)
    {
        var lists = ListsOf(includeJunk);
        // Sorted builds a list of its own, so the unsorted one keeps the order of the inventory.
        return lists.sorted[(int)sortBy] ??= InventoryItemSorter.Sorted(GetWeaponStructs_UnsortedGeneric(database, includeJunk), sortBy);
    }

    public int GetTotalWeaponStructs(NetIDDatabase? database, bool includeJunk) => GetWeaponStructs_UnsortedGeneric(database, includeJunk).Count;

    /// <summary>
    /// The list is new each time, so the caller may change it.
    /// </summary>
    public List<ShieldStruct> GetShieldStructs_UnsortedGeneric(NetIDDatabase? database, bool includeJunk) =>
        Collect(new List<ShieldStruct>(), database, includeJunk);

    public List<ShieldStruct> GetShieldStructs_Sorted(NetIDDatabase? database, InventorySortBy sortBy, bool includeJunk) =>
        InventoryItemSorter.Sorted(GetShieldStructs_UnsortedGeneric(database, includeJunk), sortBy);

    public List<SimpleItemStruct> GetPotionStructs_UnsortedGeneric(NetIDDatabase? database) => SimpleItems(database, static item => item.IsPotion);

    public List<SimpleItemStruct> GetPotionStructs_Sorted(NetIDDatabase? database, InventorySortBy sortBy) =>
        InventoryItemSorter.Sorted(GetPotionStructs_UnsortedGeneric(database), sortBy);

    public List<SimpleItemStruct> GetRuneStructs(NetIDDatabase? database) => SimpleItems(database, static item => item.IsRune);

    /// <summary>One for each entry, null where the run knows no such item.</summary>
    public List<InventoryItemStruct?> GetAllInventoryItemStructs(NetIDDatabase? database) => [.. itemNetIDs.Select(netID => Find(netID, database))];

    /// <summary>
    /// Junk is let through, so potions and runes marked as junk are still listed.
    /// </summary>
    private List<SimpleItemStruct> SimpleItems(NetIDDatabase? database, Predicate<SimpleItemStruct> wanted) =>
        Collect(new List<SimpleItemStruct>(), database, includeJunk: true).FindAll(wanted);

    private List<T> Collect<T>(List<T> items, NetIDDatabase? database, bool includeJunk) where T : InventoryItemStruct
    {
        // Appends in inventory order without clearing first, so the list must come in empty. T
        // does the filtering: an id that is unknown or of another kind fails the type test.
        foreach (var netID in itemNetIDs)
        {
            if (Find(netID, database) is T item && (includeJunk || !item.IsMarkedAsJunk))
                items.Add(item);
        }

        return items;
    }

    /// <summary>How many potions there are to drink. Entries that lead nowhere are struck off on this occasion.</summary>
    public int GetTotalAvailableHealthPotions(NetIDDatabase? database)
    {
        int total = 0;
        // Runs backwards because RemoveAt shifts only what lies behind it, which has been visited
        // already. Going forwards, the entry after a removed one would be skipped.
        for (int i = itemNetIDs.Count - 1; i >= 0; i--)
        {
            switch (Find(itemNetIDs[i], database))
            {
                case null:
                    Log.Warn($"WARNING: InventoryStruct.GetTotalAvailableHealthPotions: NetIDDatabase does not contain itemStruct for NetID {itemNetIDs[i]}\n" +
                        $"Removing NetID {itemNetIDs[i]} from inventoryStruct...");
                    itemNetIDs.RemoveAt(i);
                    break;
                case SimpleItemStruct { IsPotion: true } potion:
                    // Counts bottles, not stacks: stacks of 3 and 2 give 5.
                    total += potion.quantity;
                    break;
            }
        }

        return total;
    }

    /// <summary>Never the last weapon, nor the last shield.</summary>
    public bool HasSellableJunk(NetIDDatabase? database)
    {
        int weapons = 0, shields = 0, junkWeapons = 0, junkShields = 0;
        foreach (var netID in itemNetIDs)
        {
            switch (Find(netID, database))
            {
                case WeaponStruct weapon:
                    weapons++;
                    junkWeapons += weapon.IsMarkedAsJunk ? 1 : 0;
                    break;
                case ShieldStruct shield:
                    shields++;
                    junkShields += shield.IsMarkedAsJunk ? 1 : 0;
                    break;
                // Weapons and shields are caught above, so this is junk of another kind, which may
                // go even if it is the only one.
                case { IsMarkedAsJunk: true }:
                    return true;
            }
        }

        // Two weapons with one or both marked as junk give true, since one can go and one remains.
        // A single junk weapon gives false.
        return junkWeapons > 0 && weapons > 1 || junkShields > 0 && shields > 1;
    }
}
