/*
 * Tells item tier groups of skill points from default ones.
 */
namespace Cindervale;

public enum SkillPointGroupType : byte
{
    Default = 0,
    ItemTier = 1,
}
