/*
 * Tells a soul group that follows a creature from one bound for a demon statue.
 */
namespace Cindervale;

public enum SoulGroupState : byte
{
    FollowingCreature = 0,
    GoingToDemonStatue = 1,
}
