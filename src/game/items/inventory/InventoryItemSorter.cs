namespace Cindervale;

/// <summary>Puts items into the order that a player has chosen. Junk comes last in each, and equals stay as they were.</summary>
public static class InventoryItemSorter
{
    public static List<T> Sorted<T>(IEnumerable<T> items, InventorySortBy sortBy) where T : InventoryItemStruct =>
        [.. items.OrderBy(item => RankOf(item, sortBy))];

    private static Rank RankOf(InventoryItemStruct item, InventorySortBy sortBy)
    {
        bool isJunk = item.IsMarkedAsJunk;
        uint power = item.BaseDamageAsPlayerWeapon;
        int type = -(item.InventoryItemProfile?.weapon_sortBy_value ?? 0); // the only one that rises
        int element = item is WeaponStruct weapon ? Element.Get(weapon.elementID)?.sortBy_value ?? 0 : 0;
        return sortBy switch
        {
            InventorySortBy.Default or InventorySortBy.AttackPower => item switch
            {
                ShieldStruct => new(isJunk, item.BaseHealthAsPlayerShield),
                SimpleItemStruct potion => new(isJunk, potion.HealingValue),
                _ => new(isJunk, power, 0, type, element),
            },
            InventorySortBy.Health => new(isJunk, item.BaseHealthAsPlayerShield),
            InventorySortBy.WeaponType => new(isJunk, type, power),
            InventorySortBy.Element => new(isJunk, element, power, type),
            InventorySortBy.ModifierCount => new(isJunk, item.itemModifiers.Count, power, type, element),
            InventorySortBy.GoldValue =>
                new(isJunk, item.GetGoldValue(InventoryActionIntention.SelfManaging, isForBuyback: false, discount: 0), power, type, element),
            InventorySortBy.Quantity when item is SimpleItemStruct { IsPotion: true } potion => new(isJunk, potion.quantity, potion.HealingValue),
            _ => new(isJunk, 0),
        };
    }

    /// <summary>The greatest first. No struct: sorting by those is compiled anew for each kind, and the first look into a bag waits for it.</summary>
    private sealed class Rank(bool isJunk, long first, long second = 0, int third = 0, int fourth = 0) : IComparable<Rank>
    {
        private readonly bool isJunk = isJunk;
        private readonly long first = first, second = second;
        private readonly int third = third, fourth = fourth;

        public int CompareTo(Rank? other) => other == null ? 1
            : isJunk != other.isJunk ? isJunk.CompareTo(other.isJunk)
            : first != other.first ? other.first.CompareTo(first)
            : second != other.second ? other.second.CompareTo(second)
            : third != other.third ? other.third.CompareTo(third)
            : other.fourth.CompareTo(fourth);
    }
}
