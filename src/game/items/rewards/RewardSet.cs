namespace Cindervale;

/// <summary>What a creature may choose from at a demon statue after one level-up.</summary>
public sealed partial class RewardSet : CinderClass
{
    /// <summary>The choices in order; the bonus, if there is one, is the last.</summary>
    public Reward[] rewards = [];

    /// <summary>The level for which the set was rolled.</summary>
    public ushort creatureLevel;

    /// <summary>The choice that brings the bonus along; -1 for none.</summary>
    public sbyte bonusIndex = -1;

    /// <summary>The player sees what the mystery choices are.</summary>
    public bool exposeMysteryReward;

    public RewardSet() { }

    public bool OffersBonus => bonusIndex >= 0;

    /// <summary>The bonus that comes with that choice, or null.</summary>
    public Reward? GetBonusRewardFromRegularReward(Reward regularReward) =>
        OffersBonus && ReferenceEquals(rewards[bonusIndex], regularReward) ? rewards[^1] : null;
}
