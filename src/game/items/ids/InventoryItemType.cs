namespace Cindervale;

/// <summary>Records hold weapons, shields and simple items only; the internal kinds ask the loot roller for a potion or a rune.</summary>
public enum InventoryItemType : byte
{
    Null = 0,
    Weapon = 1,
    Shield = 2,
    Enchantment = 3,
    Consumable = 4,
    SimpleItem = 5,
    INTERNAL_POTION = 6,
    INTERNAL_RUNE = 7,
}
