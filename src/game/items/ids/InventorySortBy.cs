/*
 * Orders in which an inventory can be sorted; an unset value means Default.
 */
namespace Cindervale;

public enum InventorySortBy : byte
{
    Default = 0,
    AttackPower = 1,
    Health = 2,
    WeaponType = 3,
    Element = 4,
    ModifierCount = 5,
    GoldValue = 6,
    Newest = 7,
    Oldest = 8,
    AmountUsed = 9,
    Quantity = 10,
}
