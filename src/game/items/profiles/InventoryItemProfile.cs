namespace Cindervale;

/// <summary>What all items of one kind share.</summary>
public partial class InventoryItemProfile(InventoryItemID itemID) : CinderClass
{
    // Kinds of weapons as players sort them; what is not named comes last.
    private static readonly InventoryItemID[] orderOfWeapons =
    [
        InventoryItemID.Weapon_Axe, InventoryItemID.Weapon_Katana, InventoryItemID.Weapon_Scythe, InventoryItemID.Weapon_Flail, InventoryItemID.Weapon_Bow,
        InventoryItemID.Weapon_Boomerang, InventoryItemID.Weapon_ElementalBall, InventoryItemID.Weapon_ElementalStaff, InventoryItemID.Weapon_LightningOrb,
        InventoryItemID.Weapon_Grenade, InventoryItemID.Weapon_StunBomb,
    ];

    public InventoryItemID itemID { get; } = itemID;

    /// <summary>The elements in which there are such items, the usual one first. Draws pick by index: the order is part of what a seed means.</summary>
    public ItemNameElementPair[] itemNameElementPairs
    {
        get;
        init
        {
            field = value;
            foreach (var pair in value)
                pair.BelongTo(itemID);
        }
    } = [];

    /// <summary>Where players sort by weapon, the lowest comes first.</summary>
    public byte weapon_sortBy_value { get; } = (byte)Array.IndexOf(orderOfWeapons, itemID);

    public bool IsForWeapon => itemID.ItemType() == InventoryItemType.Weapon;
    public bool IsForShield => itemID.ItemType() == InventoryItemType.Shield;
    public bool IsForSimpleItem => itemID.ItemType() == InventoryItemType.SimpleItem;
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

    public bool HasElementPairForElement(ElementID elementID) => GetElementPair(elementID) != null;

    public ElementID GetRandomElementID(SeedFactory seedFactory) => itemNameElementPairs[seedFactory.GetRandomInt(0, itemNameElementPairs.Length)].elementID;

    public float GetGoldValueMultiplier(Ruleset ruleset) => ruleset.GetInventoryItemGoldValueMultiplier(itemID);

    /// <summary>Null for what is no item.</summary>
    public static InventoryItemProfile? Get(InventoryItemID itemID) => db.dict_itemProfiles.TryGetValue(itemID, out var profile) ? profile : null;
}
