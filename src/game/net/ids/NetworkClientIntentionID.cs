/*
 * What a client wants from the server, sent with its handshake.
 */
namespace Cindervale;

public enum NetworkClientIntentionID : byte
{
    Null = 0,
    ConnectingAsHost = 1,
    ConnectingAsClient = 2,
    GettingOnlineCoopSavedGames = 3,
}
