/*
 * Ties a FilterGroup to the page it rebuilds. A value without a case in FilterGroup.ShowChange
 * logs an error on a new choice, HighScores excepted.
 */
namespace Cindervale;

public enum FilterGroupType : byte
{
    Null = 0,
    Leaderboards = 1,
    Achievements = 2,
    Inventory_Weapons = 3,
    Merchant_SellToMerchant = 4,
    Inventory_Loadout = 5,
    Inventory_Loadout_Weapons = 6,
    Inventory_Shields = 7,
    Merchant_BuyFromMerchant = 8,
    Merchant_BuybackFromMerchant = 9,
    Inventory_Potions = 10,
    HighScores = 11,
}
