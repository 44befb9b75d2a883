namespace Cindervale;

/// <summary>What all items of one kind share. The rows stand in <c>Database.ItemProfiles.cs</c>.</summary>
/// <param name="itemID">The kind.</param>
/// <param name="itemNameElementPairs">The elements in which there are such items, the usual one first. Draws pick by index.</param>
public partial class InventoryItemProfile(InventoryItemID itemID, params ItemNameElementPair[] itemNameElementPairs) : CinderClass
{
    public InventoryItemID itemID { get; } = itemID;
    public ItemNameElementPair[] itemNameElementPairs { get; } = itemNameElementPairs;

    public SoundEffectProfile? onEquipSound { get; init; }

    public bool IsForWeapon => itemID.ItemType() == InventoryItemType.Weapon;
    public bool IsForShield => itemID.ItemType() == InventoryItemType.Shield;
    public bool IsForRune => itemID.IsRune();
    public bool IsForVessel => itemID == InventoryItemID.Vessel;

    public ElementID DefaultElementID => itemNameElementPairs.Length > 0 ? itemNameElementPairs[0].elementID : ElementID.Physical;

    /// <param name="elementID">Null for what has none.</param>
    public ItemNameElementPair? GetElementPair(ElementID elementID)
    {
        foreach (var pair in itemNameElementPairs)
        {
            if (pair.elementID == elementID)
                return pair;
        }

        return null;
    }

    public ElementID GetRandomElementID(SeedFactory seedFactory) => itemNameElementPairs[seedFactory.GetRandomInt(0, itemNameElementPairs.Length)].elementID;

    public float GetGoldValueMultiplier(Ruleset ruleset) => ruleset.GetInventoryItemGoldValueMultiplier(itemID);

    /// <summary>Null for what is no item.</summary>
    public static InventoryItemProfile? Get(InventoryItemID itemID) => db.dict_itemProfiles.TryGetValue(itemID, out var profile) ? profile : null;
}
