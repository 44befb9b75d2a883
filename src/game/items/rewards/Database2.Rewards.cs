/*
 * Keeps one template per reward and the lists from which demon statues draw. Rebuild_Rewards in
 * Database fills them, and GetRewardTemplate looks one up by its id, logging an error for an
 * unknown one.
 */
namespace Cindervale;

public sealed partial class Database2
{
    /// <summary>One of each kind, never granted.</summary>
    public readonly OrderedMap<RewardID, Reward> rewards = new();

    // Draws pick by index.
    public readonly List<Reward> demonStatueMysteryRewards = [];
    public readonly List<Reward> demonStatueBonusRewards = [];

    /// <summary>Null if there is no such reward.</summary>
    public Reward? GetRewardTemplate(RewardID id)
    {
        if (rewards.TryGetValue(id, out var reward))
            return reward;
        Log.Error($"ERROR: db2 does not contain Reward for key {id}");
        return null;
    }
}

public partial class Database
{
    partial void Rebuild_Rewards()
    {
        // GetValues goes by rising number, so a new id in between shifts the index of the later
        // ones.
        foreach (var id in Enum.GetValues<RewardID>())
        {
            if (id is RewardID.Null or RewardID.DemonStatueMystery_ShockOnHitChance)
                continue;
            var reward = Reward.New(id, null);
            database2.rewards.Register(id, reward);
            if (reward is DemonStatueMysteryReward)
                database2.demonStatueMysteryRewards.Add(reward);
            // A mystery reward can be in both lists.
            if (reward.CanBeDemonStatueBonusReward)
                database2.demonStatueBonusRewards.Add(reward);
        }
    }
}
