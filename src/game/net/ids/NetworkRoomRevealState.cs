/*
 * Steps towards revealing a room, beginning before the server is told.
 */
namespace Cindervale;

public enum NetworkRoomRevealState : byte
{
    HaveNotToldServerWeAreReady = 0,
    WaitingForEveryoneToBeReady = 1,
    EveryoneIsReady = 2,
}
