namespace Cindervale;

/// <summary>Puts items into the order that a player has chosen. Junk comes last in each, and equals stay as they were.</summary>
public static class InventoryItemSorter
{
    public static List<T> Sorted<T>(IEnumerable<T> items, InventorySortBy sortBy) where T : InventoryItemStruct =>
        [.. items.OrderBy(static item => item.IsMarkedAsJunk).ThenByDescending(item => KeyOf(item, sortBy))];

    /// <summary>The greatest first.</summary>
    private static (long, long, long, long) KeyOf(InventoryItemStruct item, InventorySortBy sortBy)
    {
        uint power = item.BaseDamageAsPlayerWeapon;
        int type = -(item.InventoryItemProfile?.weapon_sortBy_value ?? 0); // the only one that rises
        int element = item is WeaponStruct weapon ? Element.Get(weapon.elementID)?.sortBy_value ?? 0 : 0;
        return sortBy switch
        {
            InventorySortBy.Default or InventorySortBy.AttackPower => item switch
            {
                ShieldStruct => (item.BaseHealthAsPlayerShield, 0, 0, 0),
                SimpleItemStruct potion => (potion.HealingValue, 0, 0, 0),
                _ => (power, 0, type, element),
            },
            InventorySortBy.Health => (item.BaseHealthAsPlayerShield, 0, 0, 0),
            InventorySortBy.WeaponType => (type, power, 0, 0),
            InventorySortBy.Element => (element, power, type, 0),
            InventorySortBy.ModifierCount => (item.itemModifiers.Count, power, type, element),
            InventorySortBy.GoldValue => (item.GetGoldValue(InventoryActionIntention.SelfManaging, isForBuyback: false, discount: 0), power, type, element),
            InventorySortBy.Quantity => item is SimpleItemStruct { IsPotion: true } potion ? (potion.quantity, potion.HealingValue, 0, 0) : default,
            _ => default,
        };
    }
}
