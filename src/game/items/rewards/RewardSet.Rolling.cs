/*
 * Draws the choices for one level-up. Roll finds the counts for the level, picks types, turns them
 * into kinds, may add a bonus, and only then rolls how good each reward is. The draws share one
 * stream, so adding, dropping or moving one changes what later draws give for the same seed.
 */
namespace Cindervale;

// The order of the draws is part of what a seed means: kinds first, then how good each one is.
public sealed partial class RewardSet
{
    /// <summary>
    /// IsTaken reads only this slot of pending sets, so it relies on Roll adding basic types before
    /// extra ones.
    /// </summary>
    private const int MysteryIndex = 2; // where full sets have theirs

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
        var seed = seedFactory ?? game.seedFactory_generic;
        var ruleset = gameStruct.Ruleset;
        var set = new RewardSet { creatureLevel = creatureLevel };
        var threshold = ruleset.DemonStatue_RewardCountThresholds[0];
        int total = 0;
        foreach (var next in ruleset.DemonStatue_RewardCountThresholds)
        {
            // Needs thresholds in ascending order. With thresholds at 5 and 10, level 7 uses the
            // first; level 3 leaves total at 0, so the set has neither choices nor bonus.
            if (next.creatureLevel > creatureLevel)
                break;
            threshold = next;
            total = next.TotalRewardCount;
        }

        var types = new List<RewardType>();
        AddSome(types, ruleset.DemonStatue_BasicRewardTypes, threshold.basicRewardCount, seed);
        AddSome(types, ruleset.DemonStatue_ExtraRewardTypes, threshold.extraRewardCount, seed);
        var rewards = new List<Reward>();
        for (int i = 0; i < Math.Min(total, types.Count); i++)
        {
            var reward = types[i] == RewardType.Mystery
                ? RollMystery(seed, currentRewards, gameStruct, pendingRewardSets)
                : Reward.New(BasicKind(types[i]), gameStruct);
            reward.consumeSoulGroup = true;
            rewards.Add(reward);
            // The draw is made even with the cheat on or the set already exposed, so neither
            // shifts the stream.
            if (reward is DemonStatueMysteryReward { CanBeExposed: true } && ruleset.DemonStatue_LuckyRollsExposeMysteryRewards)
                set.exposeMysteryReward |= seed.LuckyRoll(luck) | cheats.forceExposeMysteryReward.isEnabled;
        }

        if (rewards.Count > 0 && creatureLevel >= ruleset.DemonStatue_MinimumCreatureLevelForBonusRewards)
        {
            bool isForced = cheats.forceBonusReward.Decides(out var forced);
            var bonus = (DemonStatueMysteryReward)Reward.New(
                isForced ? forced : db.demonStatueBonusRewards[seed.GetRandomInt(0, ruleset.TotalBonusRewards)].RewardID, gameStruct);
            // consumeSoulGroup stays false, since the choice that brings the bonus already pays.
            bonus.isBonusReward = true;
            // Drawn before the bonus is added, so with 3 choices it is 0 to 2 and the bonus itself
            // lands at 3.
            set.bonusIndex = isForced ? (sbyte)0 : (sbyte)seed.GetRandomInt(0, rewards.Count);
            rewards.Add(bonus);
        }

        foreach (var reward in rewards)
            reward.Roll(seed, VesselIntensity.Null, luck);
        set.rewards = [.. rewards];
        return set;
    }

    /// <summary>
    /// Removes at random until count are left, so the survivors keep their order. Four types and a
    /// count of 2 take two draws, from 0 to 3 and from 0 to 2; a count of 4 or more takes none.
    /// </summary>
    private static void AddSome(List<RewardType> types, RewardType[] from, int count, SeedFactory seedFactory)
    {
        var some = new List<RewardType>(from);
        while (some.Count > count)
            some.RemoveAt(seedFactory.GetRandomInt(0, some.Count));
        types.AddRange(some);
    }

    private static RewardID BasicKind(RewardType type) => type switch
    {
        RewardType.Health => RewardID.DemonStatueBasic_HealthIncrease,
        RewardType.HealthAndAttackPowerCombo => RewardID.DemonStatueBasic_HealthAndAttackPowerCombo,
        _ => RewardID.DemonStatueBasic_AttackPowerIncrease,
    };

    private static Reward RollMystery(SeedFactory seedFactory, List<Reward> currentRewards, GameStruct gameStruct, List<RewardSet> pendingRewardSets)
    {
        if (cheats.forceMysteryReward.Decides(out var forced))
            return Reward.New(forced, gameStruct);
        var kinds = db.demonStatueMysteryRewards; // most can be had again and again, so that one always fits
        Reward kind;
        // Each refused kind costs another draw. The loop ends only if a kind within
        // TotalMysteryRewards is repeatable or not yet taken.
        do
            kind = kinds[seedFactory.GetRandomInt(0, gameStruct.Ruleset.TotalMysteryRewards)];
        while (!kind.CanBeAwardedMultipleTimes && IsTaken(kind.RewardID));
        // A new object, as the database entry is shared and rolling writes to the reward.
        return Reward.New(kind.RewardID, gameStruct);

        bool IsTaken(RewardID id) =>
            currentRewards.Exists(reward => reward.RewardID == id)
            || pendingRewardSets.Exists(set => set.rewards.Length > MysteryIndex && set.rewards[MysteryIndex].RewardID == id);
    }
}
