/*
 * Offers a single loading mode, which an unset value holds too.
 */
namespace Cindervale;

public enum DungeonRoomLoadingMode : byte
{
    Default = 0,
}
