/*
 * Tells the small warnings apart: a generic one, players' wishes to move on, loading, and kittens
 * left.
 */
namespace Cindervale;

public enum MiniWarningType : byte
{
    Null = 0,
    GenericRed = 1,
    PlayerWantsToUseWaypoint = 2,
    PlayerWantsToAdvance = 3,
    PlayerWantsToGoBack = 4,
    WaitingForPlayersToLoad = 5,
    KittensRemaining = 6,
}
