/*
 * Works out the size, worth and wording of one mystery or bonus reward from the kind entry found
 * by its ID. Roll settles only the amount step; the number is worked out each time it is needed,
 * from the kind, the ruleset, that step and isBonusReward. Instant gold is paid out at once, while
 * other kinds go through the base class.
 */
namespace Cindervale;

/// <summary>A reward whose kind the player learns only after choosing it, if he isn't lucky.</summary>
public sealed partial class DemonStatueMysteryReward(RewardID rewardID, GameStruct? gameStruct) : Reward(rewardID, gameStruct)
{
    private const int LastBelowAverage = 67; // of 100
    private const int LastAverage = 89;

    private readonly Kind kind = kinds[rewardID];

    public StatIncreaseAmount amount;

    /// <summary>Comes on top of another choice and is worth less.</summary>
    public bool isBonusReward;

    public override bool IsDemonStatueReward => true;
    public override bool CanBeDemonStatueBonusReward => !kind.isNeverBonus;
    public override bool CanBeAwardedMultipleTimes => !kind.isUnique;
    public override bool IsRelatedToGold => kind.isGold;

    /// <summary>Luck may show it before the choice.</summary>
    public bool CanBeExposed => kind.canBeExposed;

    private int Value => ValueOf(RewardID);

    public override void Roll(SeedFactory seedFactory, VesselIntensity newIntensity, byte luck)
    {
        // The upper bound is exclusive, so roll runs from 0 to 100: 68 of the 101 values give
        // BelowAverage, 22 Average and 11 AboveAverage.
        int roll = seedFactory.GetRandomInt(0, 101);
        amount = roll <= LastBelowAverage ? StatIncreaseAmount.BelowAverage
            : roll <= LastAverage ? StatIncreaseAmount.Average
            : StatIncreaseAmount.AboveAverage;
        // The guard keeps the step from passing AboveAverage. It also means that a roll of 90 or
        // more makes no luck draw, which shifts later draws from the same stream.
        if (roll <= LastAverage && seedFactory.LuckyRoll(luck))
            amount++;
    }

    /// <summary>0 for every other kind than its own.</summary>
    private int ValueOf(RewardID id, Ruleset? ruleset = null)
    {
        // Also 0 without a ruleset, which is the case when neither the argument nor gameStruct
        // gives one.
        if (id != RewardID || kind.numbers == null || (ruleset ?? gameStruct?.Ruleset) is not { } rules)
            return 0;
        var (choice, bonus) = kind.numbers(rules);
        return (isBonusReward ? bonus : choice).GetAmount(amount);
    }

    protected override void _RewardToCreature(CreatureStruct creatureStruct)
    {
        if (RewardID == RewardID.DemonStatueMystery_InstantGold)
            creatureStruct.IncreaseGold((uint)Value);
        else
            base._RewardToCreature(creatureStruct);
    }

    #region What players read and see

    /// <summary>
    /// With an empty number, "+[x]% Speed" becomes "+% Speed" and the trim leaves "Speed".
    /// </summary>
    public override string Name => WithNumber(GetString(kind.nameText), "").WithoutColon().Trim(' ', '+', '%');

    public override string RewardString
    {
        get
        {
            string text = GetString(kind.text);
            string sign = kind.hasSign && !text.Contains('+') ? "+" : "";
            // Math.Abs drops a minus, so the text itself has to say that something is lowered.
            return WithNumber(text, $"{sign}{Math.Abs(Value)}".WithUnit(kind.unit));
        }
    }

    private static string WithNumber(string text, string number) =>
        text.Replace("[x]", number, StringComparison.Ordinal).Replace("[amount]", number, StringComparison.Ordinal);

    public override Picture NotificationSprite =>
        isBonusReward ? game.notificationSystem.icon_bonusRewardStar : kind.profile?.sprite ?? game.notificationSystem.icon_purpleMysteryMask;
    public override RewardProfile RewardProfile => kind.profile ?? Database.rewardProfile_default;

    #endregion
}
