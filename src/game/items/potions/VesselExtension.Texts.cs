/*
 * Builds what players read about an extension: its name, its flavour and what it does. Text IDs
 * grow from textID, so LiquidGold_InstantlyGainGold looks up Vessel_LiquidGold and the same with
 * _Flavour or _Description. Extensions with a state borrow name and description from their Debuff
 * and add a duration; the others fill amounts into a text of their own. Numbers come from the
 * current ruleset or from PotionReward, not from this class.
 */
using System.Globalization;

namespace Cindervale;

public sealed partial class VesselExtension
{
    private const string GoldTag = "<color=#FFD300>";

    public string PotionName => GetString(textID);
    /// <summary>
    /// The name of the smith is a text of its own, so it is put in after the lookup, in the
    /// player's language.
    /// </summary>
    public string Flavour => GetString($"{textID}_Flavour").Replace("[blacksmith_name]", GetString("CreatureBody_BlacksmithVedevare"));

    public bool AppliesAdditionalBuffWithDuration => debuffID != DebuffID.Null;
    public Debuff? Debuff => Debuff.Get(debuffID);
    /// <summary>
    /// Empty for extensions without a state, so callers need not check for null.
    /// </summary>
    public string BuffName => Debuff?.Name ?? "";
    public string BuffDescription => Debuff?.GetDescription(game.CurrentRuleset) ?? "";
    public string BuffNameWithColorTag => BuffName.WrapWithColor(nameColor);

    /// <summary>How long it lasts, as far as anybody knows.</summary>
    public string String_AdditionalBuffOrEffect_Header => GetString(id == VesselExtensionID.MysteryMixture ? "LevelUp_Mystery"
        : AppliesAdditionalBuffWithDuration ? "Potion_AdditionalBuff" : "Potion_AdditionalEffect");

    /// <summary>"Lasts 60 s."</summary>
    public string DurationDetail => GetString("Potion_LastsXSeconds")
        .Replace("[amount_seconds]", game.CurrentRuleset.GetSpecialPotionBuffDuration(id).ToString(CultureInfo.InvariantCulture));

    /// <summary>For the panels of the menu, under a head of its own.</summary>
    public string GetDescription(VesselIntensity intensity) =>
        "\n\n" + VesselStruct.Header(String_AdditionalBuffOrEffect_Header) + (AppliesAdditionalBuffWithDuration
            ? $"{BuffNameWithColorTag} – {BuffDescription}{Language.Current.singleSpace}{DurationDetail}"
            : GetBuffDescriptionForTreasureChest(intensity));

    /// <summary>
    /// The arm for states stands first and takes every extension that has a debuffID, so the ids
    /// below it are only those without one. The mystery mixture shows its plain text and gives no
    /// amount, because its effect is not told beforehand. A new extension without a state needs an
    /// arm here, or players see the placeholder at the end.
    /// </summary>
    public string GetBuffDescriptionForTreasureChest(VesselIntensity intensity) => id switch
    {
        _ when AppliesAdditionalBuffWithDuration => BuffDescription,
        VesselExtensionID.LiquidGold_InstantlyGainGold => Describe(GoldTag, GetLiquidGoldAmount(intensity, game.CurrentRuleset)),
        VesselExtensionID.BlacksmithsBrew_PermaAttackPower => Describe("<color=#9be15a>", PotionReward.GetBaseDamage(intensity)),
        VesselExtensionID.MapleSyrup_PermaMaxHealth => Describe("<color=#ff7a6a>", PotionReward.GetHealthIncrease(intensity)),
        VesselExtensionID.RabbitSmoothie_PermaMovementSpeed =>
            Describe(Database.modifierColorProfile_default.mainTextColor.ToColorTag(), PotionReward.GetSpeedAdjustment(intensity), "%"),
        VesselExtensionID.GenieMist_PermaLuck => Describe(GoldTag, PotionReward.GetLuckIncrease(intensity), "%"),
        VesselExtensionID.MysteryMixture => GetString($"{textID}_Description"),
        _ => "<VesselExtension.GetDescription>",
    };

    /// <summary>
    /// Each such text may hold [x] for the amount and a pair of colour marks around it. The plus
    /// sign is put on here, so the texts must not bring their own.
    /// </summary>
    private string Describe(string colorTag, long number, string unit = "") => GetString($"{textID}_Description")
        .Replace("[color_start]", colorTag).Replace("[color_stop]", StringConsts.ClosingColorTag)
        .Replace("[x]", ("+" + NumberFormatter.FormatNumber(number)).WithUnit(unit));
}
