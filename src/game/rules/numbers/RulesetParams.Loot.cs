using static Cindervale.ItemTierID;

namespace Cindervale;

// How good the things are that are found, and what may be found.
public partial class RulesetParams
{
    // Strength. The room in which a thing dropped gives its level; tier and rarity come on top.
    public float RoomNumberToItemLevelMultiplier { get; init; } = 0.35f;
    public float PLAYER_WEAPON_DAMAGE_FACTOR { get; init; } = 1f;
    public float PLAYER_SHIELD_HEALTH_FACTOR { get; init; } = 1f;
    public byte ShieldHealth_StartAmount { get; init; } = 11;
    public byte ShieldHealth_HealthPerItemLevel { get; init; } = 4; // above the first
    public sbyte ShieldHealth_EndAmount { get; init; } = -2;
    public OrderedMap<ItemTierID, ItemTierNumbers> ItemTierNumbers { get; init; } = // damage of weapons, health of shields
        ByTier<ItemTierNumbers>(new(0, 0), new(10, 30), new(15, 45), new(20, 60), new(25, 75));
    public OrderedMap<RarityID, uint> RarityWeaponDamageValues { get; init; } = ByRarity<uint>(0, 1, 2, 3, 5, 7, 10);
    public OrderedMap<RarityID, uint> RarityShieldHealthValues { get; init; } = ByRarity<uint>(0, 4, 8, 12, 16, 22, 30);

    // A thing counts as dropped in a room near the highest one reached. These say how near.
    public ushort REGULAR_CHEST_BOTTOM_ROOM_NUMBER_SPREAD { get; init; } = 5; // rooms down
    public List<RoomNumberSpread> LootRolling_RegularChestTopRoomNumberSpreads { get; init; } = // up to room 2: 2 up; what stands for down is not used
        [new(2, 2, 2), new(4, 5, 5), new(9, 5, 5), new(AnyHigher, 5, 5)];
    public List<RoomNumberSpread> HomeMerchant_RoomNumberSpreads { get; init; } = // up to room 2: none down, 2 up
        [new(2, 0, 2), new(5, 1, 5), new(AnyHigher, 2, 10)];
    public bool HomeMerchant_ForceMinRoomNumberToOne { get; init; }
    public bool HomeMerchant_LuckImprovesRoomNumbers { get; init; } = true;
    public byte LovelyLoot_RoomNumberIncrease_Min { get; init; } = 5; // rooms up, in rooms with lovely loot
    public byte LovelyLoot_RoomNumberIncrease_Max { get; init; } = 10; // included
    public List<LootRollExtraRoomNumberRange> Loot_LuckyRolls_ExtraRoomNumberRanges { get; init; } = // up to room 5: from 1 to below 3 more
        [new(5, 1, 3), new(10, 2, 5), new(15, 3, 7), new(20, 4, 9), new(30, 5, 11), new(AnyHigher, 5, 14)];
    public List<RoomNumberCap> LootRolling_RoomNumberCaps { get; init; } = // up to room 2: nothing better than from room 4
        [new(2, 4), new(4, 9), new(9, 14)];

    // Tiers and rarities.
    public ItemTierRoomNumberThreshold[] ItemTierRoomNumberThresholds { get; init; } = // each tier ends before its room; the fifth never ends
    [
        new(Tier1_Stars, 30), new(Tier2_Demonic_Skull, 60), new(Tier3_Radiant_Diamond, 90),
        new(Tier4_Royal_Crown, 120), new(Tier5_Celestial_Sun, 150),
    ];
    public float ItemTierRolling_RoomNumberSpreadPercentage { get; init; } = 0.1f; // share of the room number
    public byte LootRolling_FlatRarityChanceIncrease_RegularChest { get; init; } = 45; // percent, for each further star
    public byte LootRolling_FlatRarityChanceIncrease_HomeMerchant { get; init; } = 55; // likewise
    public byte LootRolling_FlatRarityChanceIncrease_EliteChest { get; init; } = 55; // likewise
    public OrderedMap<RarityID, RarityCap> LootRolling_RarityCaps { get; init; } = FirstRooms(1, 1, 5, 10, 15, 25, 35); // the first room for each

    // Kinds.
    public InventoryItemID[] WeaponPool { get; init; } = // draws pick by index
    [
        InventoryItemID.Weapon_Axe, InventoryItemID.Weapon_Bow, InventoryItemID.Weapon_ElementalBall,
        InventoryItemID.Weapon_Flail, InventoryItemID.Weapon_Katana, InventoryItemID.Weapon_LightningOrb,
        InventoryItemID.Weapon_StunBomb, InventoryItemID.Weapon_Scythe, InventoryItemID.Weapon_Grenade,
        InventoryItemID.Weapon_ElementalStaff, InventoryItemID.Weapon_Boomerang,
    ];
    public InventoryItemID[] ShieldPool { get; init; } = // likewise
    [
        InventoryItemID.Shield_Golden, InventoryItemID.Shield_Serpent, InventoryItemID.Shield_Darson,
        InventoryItemID.Shield_Ghoulhide, InventoryItemID.Shield_Legacy,
    ];
}
