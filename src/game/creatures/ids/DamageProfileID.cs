/*
 * Keys for damage profiles, one byte each, with zero kept for none.
 */
namespace Cindervale;

public enum DamageProfileID : byte
{
    Null = 0,
    GenericCrit = 1,
    PinwheelTrap = 2,
    KnockbackProfile = 3,
    Debuff = 4,
    Deathstrike = 5,
}
