namespace Cindervale;

public partial class Database
{
    /// <summary>One of each kind, never granted.</summary>
    public readonly OrderedMap<RewardID, Reward> rewards = new();

    // Draws pick by index: a new one gets a number behind all others, and a new ruleset knows one more of them.
    public readonly List<Reward> demonStatueMysteryRewards = [];
    public readonly List<Reward> demonStatueBonusRewards = [];

    private void Rebuild_Rewards()
    {
        foreach (var id in Enum.GetValues<RewardID>())
        {
            if (id is RewardID.Null or RewardID.DemonStatueMystery_ShockOnHitChance)
                continue;
            var reward = Reward.New(id, null);
            rewards.Register(id, reward);
            if (reward is DemonStatueMysteryReward)
                demonStatueMysteryRewards.Add(reward);
            if (reward.CanBeDemonStatueBonusReward)
                demonStatueBonusRewards.Add(reward);
        }
    }
}
