/*
 * Identifies blessings by fixed numbers, with zero, the default, for none.
 */
namespace Cindervale;

public enum BlessingID : ushort
{
    Null = 0,
    WispHealing = 1,
    DarkCorruption = 2,
    LovelyHairball = 3,
    StaticCharge = 4,
    Speedy = 5,
    MasterBeam = 6,
    LeafShield = 7,
    StormCloud = 8,
    Multishot = 9,
}
