/*
 * Whether a client is still waiting for a dungeon room struct.
 */
namespace Cindervale;

public enum NetworkClientLoadingState : byte
{
    Null = 0,
    WaitingToReceiveDungeonRoomStruct = 1,
}
