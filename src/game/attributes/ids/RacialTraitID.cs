/*
 * Identifies racial traits by fixed two-byte numbers, with zero, the default, for none.
 */
namespace Cindervale;

public enum RacialTraitID : ushort
{
    Null = 0,
    ExtraSpeed = 1,
    ExtraStunChance = 2,
    ExtraHealth = 3,
    ExtraDamage = 4,
    LightningAOE = 5,
    ExtraGoldFind = 6,
    ExtraLuck = 7,
    ExtraKnockback = 8,
    ElementalResistance = 9,
    ExtraCritChance = 10,
}
