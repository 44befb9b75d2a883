/*
 * Tells whether the weapon wheel or a generic caller asked for the modifier UI.
 */
namespace Cindervale;

public enum ModifierUICaller : byte
{
    Generic = 0,
    WeaponWheel = 1,
}
