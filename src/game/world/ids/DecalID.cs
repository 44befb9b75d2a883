/*
 * Numbers the decals in groups with gaps between them. As saves hold the numbers, a new decal
 * needs an unused one, and none may be moved or given to another.
 */
namespace Cindervale;

/// <summary>Flat marks on walls and floors. Saved games hold the numbers.</summary>
public enum DecalID : ushort
{
    Null = 0,
    BloodSplat_01 = 1,
    BloodSplat_02 = 2,
    BloodSplat_03 = 3,
    BloodSplat_04 = 4,
    BloodSplat_05 = 5,
    BloodSplat_06 = 6,
    BloodPuddle_01 = 7,
    BloodPuddle_02 = 8,
    BloodPuddle_03 = 9,
    BloodFloor = 10,
    /// <summary>
    /// Scorch marks start at 20, which leaves 11 to 19 free.
    /// </summary>
    ScorchMark_01 = 20,
    ScorchMark_02 = 21,
    ScorchMark_03 = 22,
    ScorchMark_04 = 23,
    StunBombSplat = 30,
    ArrowStump_01 = 40,
    ArrowStump_02 = 41,
    ArrowStump_03 = 42,
    HydraLairWallGrate = 101,
    HydraLairCandle_01 = 102,
    HydraLairCandle_02 = 103,
    HydraLairCandle_03 = 104,
    HydraLairCandle_04 = 105,
    HydraLairCandle_05 = 106,
    HydraLairCandle_06 = 107,
}
