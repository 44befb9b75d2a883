/*
 * Holds the colours and pictures of rewards. The short constructor derives all colours from one
 * hex value: "#ffc145" serves unchanged as title and border, at half opacity as bottom glow, and
 * blended with white at 0.35 for the particles.
 */
namespace Cindervale;

/// <summary>How a kind of reward looks where players choose.</summary>
public sealed record RewardProfile(
    Color titleColor, Picture sprite, float iconSize, Color demonStatueRewardBottomGlowColor, Color demonStatueIconBorderColor,
    Color demonStatueIconParticleColor)
{
    /// <summary>Everything follows from one colour.</summary>
    public RewardProfile(string icon, string color) : this(
        Color.Hex(color), Pictures.Get(icon), iconSize: 1f, Color.Hex(color).WithAlpha(0.5f), Color.Hex(color),
        Color.Blend(Color.Hex(color), Color.White, 0.35f))
    { }
}

public partial class Database
{
    /// <summary>
    /// What Reward answers unless overridden, and the fallback for mystery kinds without a profile.
    /// </summary>
    public static readonly RewardProfile rewardProfile_default = new("icon/reward", "#fff0d2");
    public static readonly RewardProfile rewardProfile_attackPower = new("icon/base_damage", "#7bc558");
    public static readonly RewardProfile rewardProfile_health = new("icon/max_health", "#f0374a");
    public static readonly RewardProfile rewardProfile_healthAndAttackPowerCombo = new("icon/health_and_attack_power", "#ff8a4e");
    public static readonly RewardProfile rewardProfile_wealth = new("icon/wealth", "#ffc145");
}
