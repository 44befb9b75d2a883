/*
 * Identifies curses by fixed numbers, with zero, the default, for none; each of the others names a
 * kind of enemy that spawns in pairs.
 */
namespace Cindervale;

public enum CurseID : ushort
{
    Null = 0,
    BanditsSpawnInPairs = 1,
    MagesSpawnInPairs = 2,
    OutlandersSpawnInPairs = 3,
    BushidoSpawnInPairs = 4,
    BloatsSpawnInPairs = 5,
    ZavivusSpawnInPairs = 6,
    ElementalLordsSpawnInPairs = 7,
    ConductorsSpawnInPairs = 8,
    CrescentWarriorsSpawnInPairs = 9,
    FlailKnightsSpawnInPairs = 10,
    ArchersSpawnInPairs = 11,
    GrenadiersSpawnInPairs = 12,
    LeapersSpawnInPairs = 13,
}
