/*
 * Gives the texts and pictures that a reward shows unless its subclass overrides them. Plus fills
 * in the number and adds a sign only where the text has none: "[amount] Attack Power" and
 * "+[amount] Attack Power" both give "+4 Attack Power" for 4.
 */
using System.Globalization;

namespace Cindervale;

// How a reward is shown.
public abstract partial class Reward
{
    private protected const string AttributeCross = "icon/plain_attribute_cross", Sword = "icon/base_damage", Heart = "icon/max_health";

    public virtual string Name => "<Reward.Name>";

    /// <summary>"+4 Attack Power"</summary>
    public virtual string RewardString => "<Reward.RewardString>";

    public virtual Picture NotificationSprite => Pictures.Get(AttributeCross);
    public virtual RewardProfile RewardProfile => Database.rewardProfile_default;

    /// <summary>Some languages write the plus themselves.</summary>
    internal static string Plus(string text, long amount, string unit = "") =>
        (text.Contains('+') ? "" : "+") + text.Replace("[amount]", amount.ToString(CultureInfo.InvariantCulture).WithUnit(unit));
}
