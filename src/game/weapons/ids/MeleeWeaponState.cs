/*
 * Phases of a swing, with a pause before each way; starts Up.
 */
namespace Cindervale;

public enum MeleeWeaponState : byte
{
    Up = 0,
    PauseBeforeSwingingDown = 1,
    Down = 2,
    PauseBeforeReturningUp = 3,
    ReturningUp = 4,
}
