/*
 * Steps of the whole wheel; unlike its slots, it has no delay.
 */
namespace Cindervale;

public enum WeaponWheel2State : byte
{
    Null = 0,
    BecomingVisible = 1,
    Visible = 2,
    BecomingHidden = 3,
}
