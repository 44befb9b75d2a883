namespace Cindervale;

// What things are worth, what the slain leave, what merchants have.
public partial class RulesetParams
{
    // Quality.
    public OrderedMap<ItemTierID, byte> ItemTierPowerLevels { get; init; } = ByTier<byte>(1, 20, 30, 40, 50);
    public OrderedMap<ItemTierID, uint> ItemTierGoldValues { get; init; } = ByTier<uint>(0, 1000, 2000, 3000, 4000);
    public OrderedMap<RarityID, uint> RarityGoldValues { get; init; } = ByRarity<uint>(0, 150, 300, 450, 600, 750, 900);
    public byte RarityTierCombo_GoldValueMultiplier { get; init; } = 30; // for each step above the plainest
    public short RarityTierCombo_GoldValueAdjustment { get; init; } = -20; // for everything but the plainest

    // Things.
    public byte Weapon_BaseGoldValue { get; init; } = 80;
    public byte Weapon_GoldValueMultiplierAgainstItemLevel { get; init; } = 20;
    public byte Shield_BaseGoldValue { get; init; } = 80;
    public byte Shield_GoldValueMultiplierAgainstItemLevel { get; init; } = 20;
    public byte Potion_BaseGoldValue { get; init; } = 30;
    public byte Potion_GoldValueMultiplierAgainstHealingValue { get; init; } = 10;
    public byte Potion_GoldValueMultiplierAgainstIntensity { get; init; } = 50; // for potions that do more than heal
    public OrderedMap<ElementID, ushort> ElementGoldValues { get; init; } = new() { { ElementID.Arcane, 200 }, { ElementID.Poison, 100 } };
    public OrderedMap<InventoryItemID, float> InventoryItemGoldValueMultipliers { get; init; } = new()
    {
        { InventoryItemID.Weapon_Bow, 1.1f }, { InventoryItemID.Weapon_Flail, 0.9f },
        { InventoryItemID.Weapon_LightningOrb, 1.1f }, { InventoryItemID.Weapon_StunBomb, 0.9f },
    };
    public float SellToMerchant_GoldValueMultiplier { get; init; } = 0.5f; // both ways

    // Gold lying about.
    public OrderedMap<GibTreasureID, uint> GibTreasureGoldValues { get; init; } = new() // one must be worth 1, or gold is left over
    {
        { GibTreasureID.GoldCoin_Value1, 1 }, { GibTreasureID.BlueGem_Value5, 5 }, { GibTreasureID.RedGem_Value20, 10 },
    };
    public byte GoldPerMob_MinAmount { get; init; } = 1; // under SpecificAmount, like the next ones
    public byte GoldPerMob_InitialTopSpread { get; init; } = 3; // the most in room 1
    public float GoldPerMob_AdditionPerRoomNumber { get; init; } = 0.75f;
    public float GoldPerMob_MinorEnemyMultiplier { get; init; } = 0.1f;
    public float GoldPerMob_EliteEnemyMultiplier { get; init; } = 2f;
    public float GoldPerMob_LuckMultiplier { get; init; } = 1.1f;
    public float RoomMod_Wealth_GoldDropMultiplier { get; init; } = 1.5f;
    public float RoomMod_FullPockets_ProcChance { get; init; } = 0.5f; // from 0 to 1
    public byte RoomMod_FullPockets_MaxTreasuresDroppedPerMob { get; init; } = 20;

    // Gold by other ways.
    public short CoreAttribute_GoldFind_MaxAmount { get; init; } = 60; // 0 or less for no limit
    public byte ClassTrait_Bandit_GoldFindAmount { get; init; } = 10;
    public byte SpecialPotion_KingsMarrow_GoldFindAmount { get; init; } = 15;
    public int Potion_LiquidGold_GoldAmountPerIntensity { get; init; } = 200;

    // Merchants.
    public byte CoreAttribute_MerchantDiscount_MaxAmount { get; init; } = 50; // percent
    public byte MerchantBuybackItemLimit { get; init; } = 25; // of all merchants of a run together
    public byte HomeMerchant_NumberOfWeaponsToStock { get; init; } = 5;
    public byte HomeMerchant_NumberOfShieldsToStock { get; init; } = 3; // one for each player at least
    public ByteRange Merchant_BasicPotionStockRange { get; init; } = new(3, 5); // of each, for each player
    public byte Merchant_SpecialPotionMaxStockCount { get; init; } = 3; // of each
}
