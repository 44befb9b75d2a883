/*
 * Stages of a client's connection; fetching saved runs ends at NotConnected.
 */
namespace Cindervale;

public enum NetworkClientConnectionState : byte
{
    NotConnected = 0,
    Starting = 1,
    Connecting = 30,
    Connected = 31,
}
