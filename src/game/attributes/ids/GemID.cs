/*
 * Identifies gems by fixed numbers, with zero, the default, for none.
 */
namespace Cindervale;

public enum GemID : ushort
{
    Null = 0,
    MeleeTeleportation = 1,
    Stealth = 2,
    Poison = 3,
    HealthRegen = 4,
    Knockback = 5,
    Fire = 6,
    Cold = 7,
    Stunning = 8,
    Cleave = 9,
}
