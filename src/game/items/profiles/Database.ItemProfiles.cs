using static Cindervale.InventoryItemID;

namespace Cindervale;

// All kinds of items. Weapons that can be held bring their own rows.
public partial class Database
{
    public readonly OrderedMap<InventoryItemID, InventoryItemProfile> dict_itemProfiles = new();

    partial void Rebuild_InventoryItemProfiles()
    {
        Register(database2.itemProfileGroup_weapons,
        [
            new(Weapon_Canister)       { itemNameElementPairs = [new(ElementID.Physical, ProjectileID.Canister)] },
            new(Weapon_CindervaleWand) { itemNameElementPairs = [new(ElementID.Fire)] },
        ]);
        Register(database2.itemProfileGroup_shields,
        [
            Plain(Shield_Golden, shieldSound_raise), Plain(Shield_Serpent, shieldSound_raise), Plain(Shield_Darson, shieldSound_raise),
            Plain(Shield_Ghoulhide, shieldSound_raise), Plain(Shield_Legacy, shieldSound_raise),
        ]);
        Register(database2.itemProfileGroup_vessels, [new(Vessel)]);
    }

    partial void Rebuild_SimpleItemProfiles()
    {
        foreach (var itemID in new[]
        {
            SimpleItem_WeaponFragment, SimpleItem_RuneShard, SimpleItem_MysteriousVial, SimpleItem_WitheredBone, SimpleItem_SkullToken,
            Rune_FlashOfLight, Rune_BerserkerSkull, Rune_GiantToe,
        })
        {
            dict_itemProfiles.Register(itemID, Plain(itemID));
        }
    }

    private static InventoryItemProfile Plain(InventoryItemID itemID, SoundEffectProfile? onEquipSound = null) =>
        new(itemID) { itemNameElementPairs = [new(ElementID.Null)], onEquipSound = onEquipSound };

    private void Register(InventoryItemProfileGroup group, InventoryItemProfile[] profiles)
    {
        group.inventoryItemProfiles.AddRange(profiles);
        foreach (var profile in profiles)
            dict_itemProfiles.Register(profile.itemID, profile);
    }
}
