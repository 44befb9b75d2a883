/*
 * Tells three combat actions apart; zero is Attacked, so an unset value reads as an attack.
 */
namespace Cindervale;

public enum CombatAction : byte
{
    Attacked = 0,
    Jumped = 1,
    UsedShield = 2,
}
