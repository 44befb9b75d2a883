/*
 * Names what is hiding a label; zero means that nothing hides it.
 */
namespace Cindervale;

public enum ThingHidingLabel : byte
{
    Null = 0,
    Revival = 1,
    WeaponWheel = 2,
}
