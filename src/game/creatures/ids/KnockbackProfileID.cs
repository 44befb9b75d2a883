/*
 * Knockback strengths in rising order, with zero for no profile.
 */
namespace Cindervale;

public enum KnockbackProfileID : byte
{
    Null = 0,
    Weak = 1,
    Strong = 2,
    Super = 3,
}
