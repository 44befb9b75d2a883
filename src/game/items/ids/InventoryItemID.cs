/*
 * Numbers the item kinds in ranges: shields from 1, weapons from 1000, simple items from 2000,
 * runes from 3000 and potions from 4000, with Vessel and Key as single entries at 5000 and 6000.
 */
namespace Cindervale;

/// <summary>Grouped by kind: shields, weapons, simple items, runes.</summary>
public enum InventoryItemID : ushort
{
    Null = 0,
    /// <summary>
    /// Shield.Build makes picture paths from the names of shields, so renaming one changes which
    /// pictures it asks for.
    /// </summary>
    Shield_Golden = 1,
    Shield_Serpent = 2,
    Shield_Darson = 3,
    Shield_Ghoulhide = 4,
    Shield_Legacy = 5,
    Weapon_Axe = 1000,
    Weapon_Bow = 1001,
    Weapon_Canister = 1002,
    Weapon_ElementalBall = 1003,
    Weapon_Flail = 1004,
    Weapon_Katana = 1005,
    /// <summary>
    /// ShieldAnswer.ToShot tests for this id before it looks at isOfGreat, so an orb gets the
    /// lightning answer either way.
    /// </summary>
    Weapon_LightningOrb = 1006,
    Weapon_StunBomb = 1007,
    Weapon_Scythe = 1008,
    Weapon_Grenade = 1009,
    Weapon_ElementalStaff = 1010,
    Weapon_Boomerang = 1011,
    Weapon_Empty = 1012,
    Weapon_Buzzsaw = 1013,
    Weapon_CindervaleWand = 1014,
    SimpleItem_WeaponFragment = 2000,
    SimpleItem_RuneShard = 2001,
    SimpleItem_MysteriousVial = 2002,
    SimpleItem_WitheredBone = 2003,
    SimpleItem_SkullToken = 2004,
    Rune_RuneOfCloaking = 3000,
    Rune_FlashOfLight = 3001,
    Rune_BerserkerSkull = 3002,
    Rune_GiantToe = 3003,
    Potion_HealthPotion_Small_DEPRECATED = 4000,
    Potion_HealthPotion_Medium_DEPRECATED = 4001,
    Potion_HealthPotion_Large_DEPRECATED = 4002,
    Potion_Haste_DEPRECATED = 4003,
    Potion_DoubleDamage_DEPRECATED = 4004,

    /// <summary>Every potion; its vessel says which.</summary>
    Vessel = 5000,

    /// <summary>A gib, never an item.</summary>
    Key = 6000,
}
