/*
 * Tells three dungeons apart in one byte; unset is Null.
 */
namespace Cindervale;

public enum DungeonType : byte
{
    Null = 0,
    HomeDungeon = 1,
    CourtyardDungeon = 2,
    EvilDungeon = 3,
}
