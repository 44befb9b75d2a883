/*
 * Identifies skills by fixed numbers, with zero, the default, for none.
 */
namespace Cindervale;

public enum SkillID : ushort
{
    Null = 0,
    Lifeleech = 1,
    Swiftness = 2,
    Knockback = 3,
}
