/*
 * Builds the coloured texts for the name and description of each attribute. The rows choose one of
 * the functions below, and GetNameWithDynamicValue puts its result where the translated name has
 * its placeholder. Two rules decide the colour: Coloured compares with what is usual, Changed only
 * asks whether the amount is zero.
 */
using System.Globalization;

namespace Cindervale;

// How attributes read in the list of a hero. Gold is as everybody has it, light blue has changed, grey is nothing.
public sealed partial class CoreAttribute
{
    /// <summary>
    /// A translation without this placeholder is shown unchanged, and so without its value.
    /// </summary>
    private const string X = "[x]";

    /// <summary>"Luck: 12%"</summary>
    public string GetNameWithDynamicValue(AlterantTracker tracker) => ID == CoreAttributeID.RacialTrait
        ? GetString("COMMON_Character") + Language.Current.ColonAndSpace + shown(tracker)
        : GetString(Profile.StringID).Replace(X, shown(tracker));

    /// <summary>
    /// DamageLimit is a share here and is rounded up to whole percents, so 0.255 reads 26%, while
    /// its name shows an amount of damage. HeartHeal likewise gives the percentage here and health
    /// points in the name.
    /// </summary>
    public string GetDescription(AlterantTracker tracker) => ID switch
    {
        CoreAttributeID.DamageLimit => Profile.Description.Replace(
            X, Coloured(Digits((uint)MathF.Ceiling(tracker.DamageLimit * 100f)).InPercent(), HasUsualDamageLimit(tracker))),
        CoreAttributeID.HeartHeal => Profile.Description.Replace(X, PercentFrom(10)(tracker[ID])),
        CoreAttributeID.GoldFind when tracker.Ruleset?.GoldDropCalculation == GoldDropCalculation.SpecificAmount =>
            GetString("CoreAttribute_GoldFind_Description_v0_3"),
        CoreAttributeID.RacialTrait => GetString("RacialTrait_Trait") + Language.Current.ColonAndSpace +
            RacialTrait.Of(BodyOf(tracker)).GetDescription(tracker.Ruleset ?? Ruleset.Default) + Language.Current.period,
        _ => Profile.Description,
    };

    private static string Digits(uint amount) => amount.ToString(CultureInfo.InvariantCulture);

    private static string Coloured(string text, bool isUsual) =>
        isUsual ? text.WrapAsFakeGoldColorForCoreAttribute() : text.WrapAsLightBlueForCoreAttribute();

    private static string Value(uint amount, bool isUsual = false) => Coloured(NumberFormatter.FormatNumber(amount), isUsual);
    /// <summary>
    /// Zero is grey but keeps its form, so Plus(0) still reads "+0".
    /// </summary>
    private static string Changed(uint amount, string text) => amount == 0 ? text.WrapAsGrey() : text.WrapAsLightBlueForCoreAttribute();
    private static string Plain(uint amount) => Changed(amount, Digits(amount));
    private static string Plus(uint amount) => Changed(amount, "+" + NumberFormatter.FormatNumber(amount));
    private static string Percent(uint amount) => Changed(amount, Digits(amount).InPercent());
    /// <summary>
    /// Returns a formatter that remembers the usual amount. PercentFrom(25) makes 25 gold and 40
    /// light blue; zero would be light blue too, not grey.
    /// </summary>
    private static Func<uint, string> PercentFrom(uint usual) => amount => Coloured(Digits(amount).InPercent(), amount == usual);
    private static string NameOrNone(string? name) => name?.WrapAsLightBlueForCoreAttribute() ?? GetString("COMMON_None").WrapAsGrey();

    private static string ShowMaxHealth(AlterantTracker tracker)
    {
        // The creature's own MaxHealth comes first because a value from the server overrides the
        // tracker's. A trap has only the tracker's.
        uint health = tracker.alterantUser.ThisCreatureStruct?.MaxHealth ?? tracker.maxHealth;
        // Without a ruleset the comparison is with null and fails, so the number is light blue.
        return Value(health, health == tracker.Ruleset?.PLAYER_BASE_HEALTH + 10);
    }

    private static string ShowMovementSpeed(AlterantTracker tracker)
    {
        // Seven digits hide the noise of float arithmetic. A speed of 1.125 becomes "112.5", then
        // gets the decimal mark of the language.
        string percent = (tracker.MovementSpeed * 100f).ToString("G7", CultureInfo.InvariantCulture).Replace(".", Language.Current.decimalMark);
        return Coloured(percent.InPercent(), tracker.MovementSpeed == AlterantTracker.DefaultMovementSpeed);
    }

    /// <summary>
    /// Shows health points: a share of 0.1 of 120 health reads 12. The colour follows the
    /// percentage, so more maximum health alone keeps it gold. A trap shows 0.
    /// </summary>
    private static string ShowHeartHeal(AlterantTracker tracker) =>
        Value(tracker.alterantUser.ThisCreatureStruct?.GetAmountOfHealthToRecover(tracker.HeartHealAsFloat) ?? 0, tracker[CoreAttributeID.HeartHeal] == 10);

    /// <summary>Arcane weapons stun always, so that is what their holder sees.</summary>
    private static string ShowStunChance(AlterantTracker tracker) => Percent(
        tracker.alterantUser.ThisCreatureStruct?.CurrentWeaponStruct is { elementID: ElementID.Arcane } ? 100 : tracker[CoreAttributeID.ChanceToStunOnHit]);

    /// <summary>
    /// While the tracker reports the default, the constant is shown in gold in place of the sum.
    /// </summary>
    private static string ShowLifestealChance(AlterantTracker tracker) => tracker.LifestealChanceIsDefault
        ? Coloured(Digits(AlterantTracker.DefaultLifestealChance).InPercent(), isUsual: true)
        : Percent(tracker[CoreAttributeID.LifestealChance]);

    private static string ShowLifestealAmount(AlterantTracker tracker) => tracker.LifestealAmountIsDefault
        ? Coloured(Digits(AlterantTracker.DefaultLifestealAmount), isUsual: true)
        : Plain(tracker[CoreAttributeID.LifestealAmount]);

    private static string ShowBuffDuration(AlterantTracker tracker)
    {
        string seconds = GetString("COMMON_Xsecs").Replace(X, tracker.BuffDurationExtension.ToString(CultureInfo.InvariantCulture));
        // Only a real extension gets the plus sign; zero stays grey without it.
        return tracker.BuffDurationExtension == 0f ? seconds.WrapAsGrey() : ("+" + seconds).WrapAsLightBlueForCoreAttribute();
    }

    private static bool HasUsualDamageLimit(AlterantTracker tracker) => tracker.DamageLimit == AlterantTracker.DefaultDamageLimit;

    /// <summary>
    /// A trap has no body and gets Null, for which RacialTrait.Of answers the trait that changes
    /// nothing.
    /// </summary>
    private static CreatureBodyID BodyOf(AlterantTracker tracker) => tracker.alterantUser.ThisCreatureStruct?.creatureBodyID ?? CreatureBodyID.Null;
}
