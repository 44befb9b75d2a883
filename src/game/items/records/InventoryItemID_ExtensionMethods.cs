namespace Cindervale;

public static class InventoryItemID_ExtensionMethods
{
    /// <summary>The kind of record that such an item has; Null for what is no item, and for runes and potions that are not made any more.</summary>
    public static InventoryItemType ItemType(this InventoryItemID itemID) => itemID switch
    {
        >= InventoryItemID.Shield_Golden and <= InventoryItemID.Shield_Legacy => InventoryItemType.Shield,
        >= InventoryItemID.Weapon_Axe and <= InventoryItemID.Weapon_CindervaleWand => InventoryItemType.Weapon,
        >= InventoryItemID.SimpleItem_WeaponFragment and <= InventoryItemID.SimpleItem_SkullToken => InventoryItemType.SimpleItem,
        >= InventoryItemID.Rune_FlashOfLight and <= InventoryItemID.Rune_GiantToe => InventoryItemType.SimpleItem,
        InventoryItemID.Vessel => InventoryItemType.SimpleItem,
        _ => InventoryItemType.Null,
    };

    public static bool IsRune(this InventoryItemID itemID) => itemID is >= InventoryItemID.Rune_RuneOfCloaking and <= InventoryItemID.Rune_GiantToe;
}
