/*
 * Keeps the modes of the room editor apart, None being the default.
 */
namespace Cindervale;

public enum DungeonRoomEditorMode : byte
{
    None = 0,
    CarveWalls = 1,
    RestoreWalls = 2,
    SpawnMonsters = 3,
    DeleteMonsters = 4,
    SpawnObject = 5,
}
