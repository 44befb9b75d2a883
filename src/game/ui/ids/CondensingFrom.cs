/*
 * Records what asked for condensing: a toggle, the weapon wheel or the automatic toggler.
 */
namespace Cindervale;

public enum CondensingFrom : byte
{
    ToggleState = 0,
    UsingWeaponWheel = 1,
    AutoToggler = 2,
}
