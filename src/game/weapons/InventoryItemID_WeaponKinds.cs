/*
 * Answers from fixed lists of item IDs whether a weapon strikes by hand, works from afar, launches
 * projectiles, or exists in a given element. Nothing is looked up or stored, so the answers depend
 * on the arguments alone. An ID that stands in no list gets false from each method, without an
 * error; a new weapon must therefore be added to its kind and to CanBeElement.
 */
namespace Cindervale;

/// <summary>How weapons fight, for those who only have their names: rules, records, room generation.</summary>
public static class InventoryItemID_WeaponKinds
{
    /// <summary>
    /// These four are named again in the first arm of CanBeElement; keep both in step.
    /// </summary>
    public static bool IsMeleeWeapon(this InventoryItemID itemID) => itemID
        is InventoryItemID.Weapon_Axe or InventoryItemID.Weapon_Flail or InventoryItemID.Weapon_Katana or InventoryItemID.Weapon_Scythe;

    /// <summary>
    /// The orb is ranged but launches nothing, so it is true here and false in LaunchesProjectiles.
    /// A bow is true in both, an axe in neither.
    /// </summary>
    public static bool IsRangedWeapon(this InventoryItemID itemID) => itemID == InventoryItemID.Weapon_LightningOrb || itemID.LaunchesProjectiles();

    /// <summary>Lightning needs none.</summary>
    public static bool LaunchesProjectiles(this InventoryItemID itemID) => itemID
        is InventoryItemID.Weapon_Boomerang or InventoryItemID.Weapon_Bow or InventoryItemID.Weapon_ElementalBall
        or InventoryItemID.Weapon_ElementalStaff or InventoryItemID.Weapon_Grenade or InventoryItemID.Weapon_StunBomb;

    /// <summary>Whether there are such weapons of that element.</summary>
    public static bool CanBeElement(this InventoryItemID itemID, ElementID elementID) => itemID switch
    {
        InventoryItemID.Weapon_Axe or InventoryItemID.Weapon_Flail or InventoryItemID.Weapon_Katana or InventoryItemID.Weapon_Scythe => elementID
            is ElementID.Arcane or ElementID.Fire or ElementID.Lightning or ElementID.Physical or ElementID.Poison,
        InventoryItemID.Weapon_Boomerang => elementID is ElementID.Physical or ElementID.Poison,
        InventoryItemID.Weapon_Bow => elementID is ElementID.Arcane or ElementID.Physical or ElementID.Poison,
        InventoryItemID.Weapon_ElementalBall or InventoryItemID.Weapon_ElementalStaff => elementID is ElementID.Arcane or ElementID.Fire or ElementID.Poison,
        InventoryItemID.Weapon_Grenade => elementID is ElementID.Fire or ElementID.Lightning or ElementID.Poison,
        InventoryItemID.Weapon_LightningOrb => elementID == ElementID.Lightning,
        InventoryItemID.Weapon_StunBomb => elementID == ElementID.Arcane,
        _ => false,
    };
}
