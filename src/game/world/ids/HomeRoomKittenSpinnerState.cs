/*
 * Numbers the spinner's stages, from GoingUp through to Done.
 */
namespace Cindervale;

public enum HomeRoomKittenSpinnerState : byte
{
    Null = 0,
    GoingUp = 1,
    MidPause = 2,
    Shaking = 3,
    SpinningInPlace = 4,
    GoingToWaypoint = 5,
    Done = 6,
}
