/*
 * Names a chest's stages; Closed and ClosedAndEmpty differ, so a test for one misses the other.
 */
namespace Cindervale;

public enum TreasureChestState : byte
{
    Null = 0,
    Closed = 1,
    Shaking = 2,
    DelayBeforeOpening = 3,
    LidGoingUp = 4,
    Open = 5,
    Closing = 6,
    ClosedAndEmpty = 7,
}
