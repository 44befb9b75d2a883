namespace Cindervale;

public sealed partial class ChestItemTypeRoller
{
    /// <summary>Two weapons, a shield and a potion, in some order, and then again.</summary>
    public InventoryItemType GetItemType(SeedFactory seedFactory)
    {
        if (itemTypes.Count == 0)
            itemTypes.AddRange([InventoryItemType.Weapon, InventoryItemType.Weapon, InventoryItemType.Shield, InventoryItemType.INTERNAL_POTION]);
        int index = seedFactory.GetRandomInt(0, itemTypes.Count);
        var itemType = itemTypes[index];
        itemTypes.RemoveAt(index);
        return itemType;
    }
}
