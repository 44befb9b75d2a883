/*
 * Numbers the locked areas in one byte; an unset value is Null, which names no area.
 */
namespace Cindervale;

public enum LockedAreaID : byte
{
    Null = 0,
    Wisp = 1,
    DarkCorruption = 2,
    LovelyHairball = 3,
    Electric = 4,
    SpeedyKitten = 5,
    MasterBeam_Temperament = 6,
    Leaf = 7,
    StormCloud = 8,
    Multishot = 9,
}
