#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

/// <summary>The will of a creature that nobody plays.</summary>
public sealed partial class CreatureAI : CinderBehaviour
{
    public Creature creature = null!;

    public static bool ShouldBeEnabledForCreature(Creature creature, bool allowAI) => false;

    public void BeginPatrollingOrFollowing() => Unfinished.Note("creatures with a will");
}
