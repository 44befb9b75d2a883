#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

public sealed partial class RewardSet
{
    /// <summary>What a creature may choose from after a level-up.</summary>
    /// <param name="creatureLevel">Its new level.</param>
    /// <param name="seedFactory">The creature's own stream; null for those without one.</param>
    /// <param name="luck">0 to 100.</param>
    /// <param name="currentRewards">What it has already.</param>
    /// <param name="gameStruct">The run.</param>
    /// <param name="pendingRewardSets">What it has not chosen from yet.</param>
    public static RewardSet Roll(
        ushort creatureLevel, SeedFactory? seedFactory, byte luck, List<Reward> currentRewards, GameStruct gameStruct, List<RewardSet> pendingRewardSets)
    {
        Unfinished.Note("rewards at demon statues");
        return new RewardSet { creatureLevel = creatureLevel };
    }
}
