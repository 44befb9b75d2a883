/*
 * Builds the profile of each kind of item and files it by its ID in dict_itemProfiles. Weapons,
 * shields and the potion also go into a group of their own, while the other simple items stand
 * only in the dictionary. Weapons come from the rows of WeaponRow, shields and simple items from
 * lists of IDs.
 */
using static Cindervale.InventoryItemID;

namespace Cindervale;

// All kinds of items. Draws pick elements by index, so their order is part of what a seed means.
public partial class Database
{
    public static readonly InventoryItemID[] shieldIDs = [Shield_Golden, Shield_Serpent, Shield_Darson, Shield_Ghoulhide, Shield_Legacy];

    public readonly OrderedMap<InventoryItemID, InventoryItemProfile> dict_itemProfiles = new();

    private void Rebuild_InventoryItemProfiles()
    {
        Register(itemProfileGroup_weapons, Array.ConvertAll(WeaponRow.All, Weapon));
        Register(itemProfileGroup_shields, Array.ConvertAll(shieldIDs, id => Plain(id, shieldSound_raise)));
        // The potion has no name pairs, so GetElementPair finds none for it and its generic name
        // comes from ItemType_Vessel.
        Register(itemProfileGroup_vessels, [new(Vessel)]);
    }

    private void Rebuild_SimpleItemProfiles()
    {
        foreach (var itemID in simpleItemIDs)
        {
            // The potion is in simpleItemIDs as well, and would otherwise be registered a second
            // time.
            if (itemID != Vessel) // in a group of its own
                dict_itemProfiles.Register(itemID, Plain(itemID));
        }
    }

    /// <summary>
    /// Group and dictionary hold the same profile objects. The group is added to and not emptied
    /// first, so each set should go in once.
    /// </summary>
    private void Register(InventoryItemProfileGroup group, InventoryItemProfile[] profiles)
    {
        group.inventoryItemProfiles.AddRange(profiles);
        foreach (var profile in profiles)
            dict_itemProfiles.Register(profile.itemID, profile);
    }

    private static InventoryItemProfile Weapon(WeaponRow row)
    {
        // The pairs keep the order of the row's elements, and the first of them becomes
        // DefaultElementID.
        var pairs = Array.ConvertAll(
            row.elements, element => new ItemNameElementPair(row.TextIDOf(element.elementID), element.elementID, element.projectileID));
        return new(row.itemID, pairs) { onEquipSound = row.equipSound };
    }

    /// <summary>Without elements.</summary>
    private static InventoryItemProfile Plain(InventoryItemID itemID, SoundEffectProfile? onEquipSound = null) =>
        new(itemID, new ItemNameElementPair("Item_" + itemID, ElementID.Null)) { onEquipSound = onEquipSound };
}
