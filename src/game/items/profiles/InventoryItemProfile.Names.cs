namespace Cindervale;

public partial class InventoryItemProfile
{
    /// <summary>What such an item is called before it has earned a name.</summary>
    public string GetGenericName(ElementID elementID) => GetElementPair(elementID)?.DefaultName ?? GetString(itemID switch
    {
        InventoryItemID.Vessel => "ItemType_Vessel",
        _ when IsForShield => "ItemType_Shield",
        _ when IsForRune => "ItemType_Rune",
        _ => itemID.ToString().Replace("Weapon_", "ItemType_"),
    });

    /// <summary>Which of its names a new item gets. Always one draw.</summary>
    public byte GetRandomNameIndex(ElementID elementID, RarityTierComboID comboID, SeedFactory seedFactory)
    {
        if (GetElementPair(elementID) is { } pair)
            return (byte)seedFactory.GetRandomInt(0, pair.GetTotalNames(new RarityTierCombo(comboID)));
        Log.Error($"ERROR: pair for GetRandomNameIndex is null, ItemProfile: {itemID}");
        return 0;
    }

    /// <inheritdoc cref="GetRandomNameIndex(ElementID, RarityTierComboID, SeedFactory)"/>
    public static byte GetRandomNameIndex(InventoryItemID itemID, ElementID elementID, RarityTierComboID comboID, SeedFactory seedFactory) =>
        Get(itemID)?.GetRandomNameIndex(elementID, comboID, seedFactory) ?? 0;
}
