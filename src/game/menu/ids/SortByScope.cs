/*
 * Decides which sort keys Filter_Inventory_SortBy offers and how they are named.
 */
namespace Cindervale;

public enum SortByScope : byte
{
    PersonalWeapons = 0,
    PersonalShields = 1,
    PersonalPotions = 2,
    Merchant = 3,
}
