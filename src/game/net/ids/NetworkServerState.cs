/*
 * Whether a server on this device is starting or already running.
 */
namespace Cindervale;

public enum NetworkServerState : byte
{
    Null = 0,
    Starting = 1,
    RunningOnThisDevice = 2,
}
