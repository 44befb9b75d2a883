namespace Cindervale;

/// <summary>How option files spell the order of an inventory.</summary>
public static class InventorySortBy_ExtensionMethods
{
    // The other orders are never kept.
    private static bool IsKept(InventorySortBy order) => order is InventorySortBy.AttackPower or InventorySortBy.Health or InventorySortBy.WeaponType
        or InventorySortBy.Element or InventorySortBy.ModifierCount or InventorySortBy.GoldValue or InventorySortBy.Quantity;

    public static string ToIniStringValue(this InventorySortBy order) => (IsKept(order) ? order : InventorySortBy.Default).ToString();
}
