/*
 * Steps of one wheel slot: delay, growth, full view, shrinking.
 */
namespace Cindervale;

public enum WeaponWheel2SlotState : byte
{
    Null = 0,
    Delay = 1,
    Enlarging = 2,
    Visible = 3,
    Shrinking = 4,
}
