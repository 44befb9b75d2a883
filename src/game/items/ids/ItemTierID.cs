/*
 * Five item tiers whose numbers match their names, with Null below them.
 */
namespace Cindervale;

public enum ItemTierID : byte
{
    Null = 0,
    Tier1_Stars = 1,
    Tier2_Demonic_Skull = 2,
    Tier3_Radiant_Diamond = 3,
    Tier4_Royal_Crown = 4,
    Tier5_Celestial_Sun = 5,
}
