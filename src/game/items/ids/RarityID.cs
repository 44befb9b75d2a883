/*
 * Ranks seven rarities in rising order in one byte, with zero for none.
 */
namespace Cindervale;

public enum RarityID : byte
{
    Null = 0,
    Rarity1_Basic = 1,
    Rarity2_Uncommon = 2,
    Rarity3_Rare = 3,
    Rarity4_Fabled = 4,
    Rarity5_Legendary = 5,
    Rarity6_Mythical = 6,
    Rarity7_Otherworldly = 7,
}
