/*
 * Tells apart the occasions for loading a room; unset is Null.
 */
namespace Cindervale;

public enum DungeonRoomLoadType : byte
{
    Null = 0,
    InitialLoad = 1,
    Corridor = 2,
    DevCommandWarp = 3,
    Waypoint = 4,
    ConchShell = 5,
}
