/*
 * Names the steps of a double heartbeat: two swellings, each with its shrinking, then a pause.
 */
namespace Cindervale;

public enum HeartbeatThumperState : byte
{
    Null = 0,
    Enlarging1 = 1,
    Shrinking1 = 2,
    Enlarging2 = 3,
    Shrinking2 = 4,
    Pause = 5,
}
