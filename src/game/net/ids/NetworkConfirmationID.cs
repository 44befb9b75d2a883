/*
 * One-byte confirmations: peer added, game created, or everyone ready.
 */
namespace Cindervale;

public enum NetworkConfirmationID : byte
{
    Null = 0,
    PeerAddedToServerOkay = 1,
    GameCreatedOkay = 2,
    EveryoneIsReady = 3,
}
