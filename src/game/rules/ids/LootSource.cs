/*
 * Tells where loot comes from, which steers its room range, tier and rarity; no member is zero.
 */
namespace Cindervale;

public enum LootSource : byte
{
    HomeMerchant = 1,
    RegularChest = 2,
    EliteChest = 3,
}
