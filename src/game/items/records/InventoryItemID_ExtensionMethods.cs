namespace Cindervale;

public static class InventoryItemID_ExtensionMethods
{
    /// <summary>The kind of record that such an item has; Null for what is no item, and for runes and potions that are not made any more.</summary>
    public static InventoryItemType ItemType(this InventoryItemID itemID) =>
        WeaponRow.Get(itemID) != null ? InventoryItemType.Weapon
        : Array.IndexOf(Database.shieldIDs, itemID) >= 0 ? InventoryItemType.Shield
        : Array.IndexOf(Database.simpleItemIDs, itemID) >= 0 ? InventoryItemType.SimpleItem
        : InventoryItemType.Null;

    public static bool IsRune(this InventoryItemID itemID) =>
        itemID is >= InventoryItemID.Rune_RuneOfCloaking and < InventoryItemID.Potion_HealthPotion_Small_DEPRECATED;
}
