/*
 * Chooses how the weapon selector is laid out; Dynamic is the default.
 */
namespace Cindervale;

public enum WeaponSelectorLayoutID : byte
{
    Dynamic = 0,
    Radial = 1,
    Grid = 2,
}
