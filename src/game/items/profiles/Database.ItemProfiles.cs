using static Cindervale.ElementID;
using static Cindervale.InventoryItemID;

namespace Cindervale;

// All kinds of items: one row each. Draws pick elements by index, so their order is part of what a seed means.
public partial class Database
{
    public readonly OrderedMap<InventoryItemID, InventoryItemProfile> dict_itemProfiles = new();

    partial void Rebuild_InventoryItemProfiles()
    {
        Register(database2.itemProfileGroup_weapons,
        [
            Weapon(Weapon_Axe,            1,  Physical, Fire, Poison, Lightning, Arcane),
            Weapon(Weapon_Katana,         2,  Physical, Fire, Poison, Lightning, Arcane),
            Weapon(Weapon_Scythe,         3,  Physical, Fire, Poison, Lightning, Arcane),
            Weapon(Weapon_Flail,          4,  Physical, Fire, Poison, Lightning, Arcane),
            Weapon(Weapon_Bow,            5,  (Physical, ProjectileID.ArrowBlade), (Poison, ProjectileID.ArrowBlade_Poison), (Arcane, ProjectileID.ArrowBlade_Arcane)),
            Weapon(Weapon_Boomerang,      6,  (Physical, ProjectileID.Boomerang), (Poison, ProjectileID.Boomerang_Poison)),
            Weapon(Weapon_ElementalBall,  7,  (Fire, ProjectileID.Fireball_Fire), (Poison, ProjectileID.Fireball_Poison), (Arcane, ProjectileID.Fireball_Arcane)),
            Weapon(Weapon_ElementalStaff, 8,  (Fire, ProjectileID.Firewave_Fire), (Poison, ProjectileID.Firewave_Poison), (Arcane, ProjectileID.Firewave_Arcane)),
            Weapon(Weapon_LightningOrb,   9,  Lightning),
            Weapon(Weapon_Grenade,        10, (Fire, ProjectileID.Grenade), (Lightning, ProjectileID.Grenade_Lightning), (Poison, ProjectileID.Grenade_Poison)),
            Weapon(Weapon_StunBomb,       11, (Arcane, ProjectileID.StunBomb)),

            // Nobody finds these.
            new(Weapon_Canister,       new ItemNameElementPair("Item_Weapon_Canister", Physical, ProjectileID.Canister))   { weapon_sortBy_value = 12 },
            new(Weapon_Buzzsaw,        new ItemNameElementPair("Item_Weapon_Buzzsaw", Physical))                           { weapon_sortBy_value = 13 },
            new(Weapon_CindervaleWand, new ItemNameElementPair("Item_Weapon_CindervaleWand", Fire))                        { weapon_sortBy_value = 14 },
            new(Weapon_Empty,          new ItemNameElementPair("Item_Weapon_Empty", Physical))                             { weapon_sortBy_value = 15 },
        ]);
        Register(database2.itemProfileGroup_shields, Array.ConvertAll([Shield_Golden, Shield_Serpent, Shield_Darson, Shield_Ghoulhide, Shield_Legacy], Shield));
        Register(database2.itemProfileGroup_vessels, [new(Vessel)]);
    }

    partial void Rebuild_SimpleItemProfiles()
    {
        foreach (var itemID in simpleItemIDs)
        {
            if (itemID != Vessel) // in a group of its own
                dict_itemProfiles.Register(itemID, Plain(itemID));
        }
    }

    private void Register(InventoryItemProfileGroup group, InventoryItemProfile[] profiles)
    {
        group.inventoryItemProfiles.AddRange(profiles);
        foreach (var profile in profiles)
            dict_itemProfiles.Register(profile.itemID, profile);
    }

    private static InventoryItemProfile Weapon(InventoryItemID itemID, byte sortBy_value, params ElementID[] elementIDs) =>
        Weapon(itemID, sortBy_value, Array.ConvertAll(elementIDs, static elementID => (elementID, ProjectileID.Null)));

    private static InventoryItemProfile Weapon(InventoryItemID itemID, byte sortBy_value, params (ElementID ElementID, ProjectileID ProjectileID)[] elements)
    {
        string name = itemID.ToString().Replace("Weapon_", "Item_");
        return new(itemID, Array.ConvertAll(elements, element => new ItemNameElementPair(name + "_" + element.ElementID, element.ElementID, element.ProjectileID)))
        {
            weapon_sortBy_value = sortBy_value,
        };
    }

    /// <summary>Without elements.</summary>
    private static InventoryItemProfile Plain(InventoryItemID itemID) => new(itemID, new ItemNameElementPair("Item_" + itemID, ElementID.Null));

    private InventoryItemProfile Shield(InventoryItemID itemID)
    {
        var profile = Plain(itemID);
        profile.onEquipSound = shieldSound_raise;
        return profile;
    }
}
