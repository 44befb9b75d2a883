/*
 * Draws a kitten from those still available and settles which reward it brings.
 * PullRandomKittenNumber takes the number out of the pool, looks it up in the table of fixed
 * rewards and asks DrawReward only if it is not there, then rolls the reward and files it under
 * the number. The random choices come from the SeedFactory that is passed in, so adding, dropping
 * or moving a draw changes the results that follow for the same seed.
 */
using static Cindervale.RewardID;

namespace Cindervale;

public sealed partial class BackerKittenData
{
    /// <summary>Some kittens always bring the same; all others draw.</summary>
    private static readonly Dictionary<byte, RewardID> rewardsOfKittens = new (RewardID Reward, byte[] Kittens)[]
    {
        (DemonStatueMystery_MovementSpeed, [15, 30, 97]),
        (DemonStatueMystery_Luck, [32, 60]),
        (DemonStatueMystery_StunOnHitChance, [31, 55]),
        (DemonStatueMystery_DeathstrikeChance, [8, 26, 28, 75]),
        (DemonStatueMystery_AllResist, [9, 47, 61]),
        (DemonStatueMystery_LightningResist, [14]),
        (DemonStatueMystery_LifestealChance, [18]),
        (DemonStatueMystery_HealthOnKill, [16, 37, 76]),
        (DemonStatueMystery_GoldFind, [27]),
        (DemonStatueMystery_AttackPower, [29, 99]),
        (DemonStatueMystery_MaxHealth, [39, 48, 96, 98]),
        (DemonStatueMystery_HealthRegen, [58, 73, 77, 78, 95]),
        (DemonStatueMystery_StunImmunity, [54, 67]),
        (DemonStatueMystery_PoisonImmunity, [57]),
        (DemonStatueMystery_Magnetism, [13]),
        (DemonStatueMystery_MultishotChance, [79]),
        (DemonStatueMystery_ChestFind, [1, 74]),
        (DemonStatueMystery_HeartFind, [45]),
        (DemonStatueMystery_ExtraHeartHeal, [17, 25]),
        (DemonStatueMystery_ExtraElementalBallDamage, [59]),
        (DemonStatueMystery_ExtraElementalStaffDamage, [38]),
        (DemonStatueMystery_ExtraPhysicalDamage, [24]),
        (DemonStatueMystery_ExtraFireDamage, [52, 68]),
        (DemonStatueMystery_ExtraPoisonDamage, [7]),
    }.SelectMany(static row => row.Kittens, static (row, number) => (number, row.Reward)).ToDictionary();

    /// <summary>One of the kittens that nobody has met yet; from now on it waits in a room with its reward.</summary>
    public byte PullRandomKittenNumber(SeedFactory seedFactory, GameStruct gameStruct, byte luck)
    {
        // There must be a number left: with an empty pool the next line has nothing to take.
        int index = seedFactory.GetRandomInt(0, kittenNumbersAvailable.Count);
        byte number = kittenNumbersAvailable[index];
        // Taken out by position, so that no later pull brings the same kitten.
        kittenNumbersAvailable.RemoveAt(index);

        // Kitten 14 has a row in the table and always brings DemonStatueMystery_LightningResist,
        // without a draw for the kind. Kitten 2 has none and goes to DrawReward.
        var reward = Reward.New(rewardsOfKittens.TryGetValue(number, out var own) ? own : DrawReward(seedFactory, gameStruct.Ruleset), gameStruct);
        reward.Roll(seedFactory, VesselIntensity.Null, luck);
        AddRewardFromRoomGeneration(number, reward);
        return number;
    }

    private RewardID DrawReward(SeedFactory seedFactory, Ruleset ruleset)
    {
        // The upper bound is exclusive: 0 and 1 give the two basic rewards, 2 goes on to the
        // mystery rewards.
        switch (seedFactory.GetRandomInt(0, 3))
        {
            case 0:
                return DemonStatueBasic_AttackPowerIncrease;
            case 1:
                return DemonStatueBasic_HealthIncrease;
        }

        // Stands after the first draw, so a forced reward replaces only the mystery case.
        if (cheats.forceMysteryReward.Decides(out var forced))
            return forced;
        var kinds = db.demonStatueMysteryRewards;
        Reward kind;
        // Draws again if the kind has to do with gold, or if it can be awarded only once and a
        // kitten in the dictionary already has it. Kinds from TotalMysteryRewards on are out of
        // reach. At least one kind below that must pass, or the loop does not end.
        do
            kind = kinds[seedFactory.GetRandomInt(0, ruleset.TotalMysteryRewards)];
        while (kind.IsRelatedToGold || !kind.CanBeAwardedMultipleTimes && dict_kittenNumbers_rewards.Values.Any(reward => reward.RewardID == kind.RewardID));
        return kind.RewardID;
    }
}
