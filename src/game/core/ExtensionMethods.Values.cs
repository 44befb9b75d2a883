namespace Cindervale;

/// <summary>What IDs and fractions mean in numbers.</summary>
public static partial class ExtensionMethods
{
    /// <summary>Of the part of its health that a creature still has.</summary>
    public static HealthSeverity GetHealthSeverity(this float fractionOfHealth) => fractionOfHealth switch
    {
        <= 0.25f => HealthSeverity.Critical,
        <= 0.5f => HealthSeverity.Low,
        _ => HealthSeverity.NotSevere,
    };

    /// <summary>How much health a statue gives; 0 if it gives something else.</summary>
    public static byte AsHealthIncreaseAmountForPlayer(this StatIncreaseAmount amount, Ruleset ruleset, RewardType type) => type switch
    {
        RewardType.HealthAndAttackPowerCombo => ruleset.DemonStatue_RewardNumbers_HealthDamageCombo_Health.GetAmount(amount),
        RewardType.Health => ruleset.DemonStatue_RewardNumbers_Health.GetAmount(amount),
        _ => 0,
    };

    /// <summary>How much attack power a statue gives; 0 if it gives something else.</summary>
    public static byte AsAttackPowerIncreaseAmountForPlayer(this StatIncreaseAmount amount, Ruleset ruleset, RewardType type) => type switch
    {
        RewardType.HealthAndAttackPowerCombo => ruleset.DemonStatue_RewardNumbers_HealthDamageCombo_Damage.GetAmount(amount),
        RewardType.AttackPower => ruleset.DemonStatue_RewardNumbers_Damage.GetAmount(amount),
        _ => 0,
    };

    /// <summary>A player wrote it; the others are sent by the game.</summary>
    public static bool IsManual(this GameClientFeedbackType type) =>
        type is GameClientFeedbackType.Manual_GeneralFeedback or GameClientFeedbackType.Manual_IdeaOrSuggestion or GameClientFeedbackType.Manual_BugReport;
}
