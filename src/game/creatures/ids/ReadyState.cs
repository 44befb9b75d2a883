/*
 * Two resting states and the two changes between them, starting from NotReady.
 */
namespace Cindervale;

public enum ReadyState : byte
{
    NotReady = 0,
    BecomingReady = 1,
    Ready = 2,
    BecomingNotReady = 3,
}
