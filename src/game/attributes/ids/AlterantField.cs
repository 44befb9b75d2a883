/*
 * Tells maximum health from base attack power, in one byte.
 */
namespace Cindervale;

public enum AlterantField : byte
{
    MaxHealth = 0,
    BaseAttackPower = 1,
}
