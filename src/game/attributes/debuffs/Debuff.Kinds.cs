/*
 * Holds the table of debuffs from which others are copied, and the lookup into it. Row gives a
 * debuff its name text, picture and colours; Potion works out the texts and the picture from the
 * ID and then hands over to Row. The map byID is built from All, Get reads it, and New in
 * Debuff.cs copies what Get finds. The entries are shared and belong to no creature, so apply a
 * copy from New or Take, not an entry itself.
 */
namespace Cindervale;

public partial class Debuff
{
    /// <summary>
    /// Serves as the pain limit and, turned round, as the number in the description: (1 - 0.1) *
    /// 100 is rounded to 90. Without the rounding, the cast to int would cut off any fraction.
    /// </summary>
    private const float ArmadilloSweatLimit = 0.1f;
    /// <summary>
    /// The description shows this chance, not the amount. The amount is LifestealShare of the
    /// creature's maximum health rounded up, so 0.05 of 90 health gives 5.
    /// </summary>
    private const byte VampireTearsChance = 35;
    private const byte ConcentratedCloverLuck = 10;

    /// <summary>
    /// An ID without a row here makes New throw, so a new DebuffID needs a row too. Copies share
    /// their row's Profile and idle list, but get a timer of their own. The X functions run when a
    /// description is asked for, so KingsMarrow shows the amount of the ruleset passed in then.
    /// </summary>
    public static readonly Debuff[] All =
    [
        Row(new Debuff_Stunned(), "COMMON_Stunned", "#2a1a3e", "#e14bff", BuffGoodness.IsBad, spin: 180f),
        Row(new Debuff_Poisoned(), "Debuff_Poisoned", "#2c1a4e", "#7ccf3a", BuffGoodness.IsBad),
        Row(new(DebuffID.Berserk), "Debuff_Berserk", "#4a1626", "#ff7a2e"),
        Row(new(DebuffID.Healing) { CanBeExtended = false }, "Debuff_Healing", "#4a1e3a", "#3fe0c0"),
        Row(new(DebuffID.Haste) { ForceMaximumMovementSpeed = true, StringID_Description = "Debuff_Haste_Description" },
            "Debuff_Haste", "#2a3a6e", "#ffc145"),
        Row(new(DebuffID.DoubleDamage) { BaseDamageMultiplier = 2f, StringID_Description = "Debuff_DoubleDamage_Description" },
            "Debuff_DoubleDamage", "#2c3a5e", "#ff8a4e"),
        Row(new(DebuffID.PoisonImmunity) { PoisonImmunity = true, StringID_Description = "Debuff_PoisonImmunity_Description" },
            "Debuff_PoisonImmunity", "#1e3a34", "#ffc145"),
        Row(new(DebuffID.WispHealing) { GenericHealthRegen = true }, "Debuff_WispHealing", "#2a2a5e", "#7ff0cf"),
        Potion(new(DebuffID.MothersMilk_TempHealthRegen) { GenericHealthRegen = true }, "#5e2a4e", "#fff6e2"),
        Potion(new(DebuffID.OgresBlood_TempStunImmunity) { StunImmunity = true }, "#4a2a4e", "#d3e26a"),
        Potion(new(DebuffID.ArcaneJuice_TempStunOnHit) { StunOnHitChance = 100 }, "#3a1a5e", "#e14bff"),
        Potion(new(DebuffID.VampireTears_TempLifeLeech)
            { LifestealChance = VampireTearsChance, LifestealShare = 0.05f, X = static _ => VampireTearsChance }, "#2a3a5e", "#f0374a"),
        Potion(new(DebuffID.WerewolfFoam_TempHealthOnKill) { HealthOnKillShare = 0.15f }, "#5e2a2a", "#fffdf4"),
        Potion(new(DebuffID.KingsMarrow_TempGoldFind)
        {
            ExtraGoldFindBy = static ruleset => ruleset.SpecialPotion_KingsMarrow_GoldFindAmount,
            X = static ruleset => ruleset.SpecialPotion_KingsMarrow_GoldFindAmount,
        }, "#5e2438", "#ffc145"),
        Row(new Debuff_PorcupineQuills { StringID_Description = "Vessel_PureedPorcupine_Description" }, "Debuff_PorcupineQuills", "#1f4a4a", "#ffb066"),
        Potion(new(DebuffID.DistilledSparrow_TempMovementSpeed) { ForceMaximumMovementSpeed = true }, "#1f4a5e", "#7ff0cf"),
        Potion(new Debuff_ViperVenom_TempPoisonOnHit(), "#4a2a5e", "#7ccf3a"),
        Potion(new(DebuffID.DeathsBlend_TempDeathstrike) { DeathstrikeChance = 100 }, "#5a4a7e", "#cbb8ff"),
        Potion(new(DebuffID.ArmadilloSweat_TempDamageReduction)
            { PainLimitOverride = ArmadilloSweatLimit, X = static _ => (int)MathF.Round((1f - ArmadilloSweatLimit) * 100f) }, "#2c4a5e", "#4aa8e8"),
        Potion(new(DebuffID.WizardsBlood_TempDoubleDamage) { BaseDamageMultiplier = 2f }, "#1f4a4a", "#ffe14a"),
        Potion(new(DebuffID.KangarooBroth_TempKnockback) { KnockbackProfile = KnockbackProfile.Get(KnockbackProfileID.Super) }, "#1f4a56", "#ff8a4e"),
        Potion(new(DebuffID.ConcentratedClover_TempLuck) { Luck = ConcentratedCloverLuck, X = static _ => ConcentratedCloverLuck }, "#5e3a1e", "#c8f07a"),
        Row(new(DebuffID.PowerStar)
            { GrantsInvincibility = true, DeathstrikeChance = 100, CanBeExtended = false, ShouldBeRemovedOnRoomTransition = true },
            "Debuff_Invincibility", "#4a1e6e", "#ffe14a"),
    ];

    /// <param name="ground">Of the label above the creature.</param>
    /// <param name="arc">Of the time that is left.</param>
    /// <param name="spin">Of the icon, in degrees per second.</param>
    private static Debuff Row(
        Debuff debuff, string stringID, string ground, string arc, BuffGoodness goodness = BuffGoodness.IsGood, float spin = 0f, string? icon = null)
    {
        debuff.StringID = stringID;
        // Without an icon the picture is named after the ID, not after stringID: PowerStar keeps
        // its own picture though its text is Debuff_Invincibility.
        debuff.Profile = new BuffProfile((icon ?? debuff.DebuffID.ToString()).ToPictureName())
        {
            // Not only for show: IsGood reads it, and a debuff that is not good cannot have its
            // duration extended.
            goodness = goodness,
            labelBackgroundColor = Color.Hex(ground),
            labelInnerArcFadeColor = Color.Hex(arc),
            labelIconRotationSpeed = spin,
        };
        return debuff;
    }

    /// <summary>Called after the potion from which it comes.</summary>
    private static Debuff Potion(Debuff debuff, string ground, string arc)
    {
        string name = debuff.DebuffID.ToString();
        // VampireTears_TempLifeLeech is cut at index 12 and leaves VampireTears, hence the text
        // Vessel_VampireTears. An ID without "_Temp" gives -1 and the cut throws while the table
        // is built; PorcupineQuills therefore goes through Row and names its description itself.
        string potion = name[..name.IndexOf("_Temp", StringComparison.Ordinal)];
        debuff.StringID_Description = $"Vessel_{potion}_Description";
        return Row(debuff, $"Vessel_{potion}", ground, arc, icon: potion);
    }

    /// <summary>
    /// Must stay below All, because static fields are set in text order and All would still be null
    /// here.
    /// </summary>
    private static readonly OrderedMap<DebuffID, Debuff> byID = All.ToOrderedMap(static debuff => debuff.DebuffID);

    /// <summary>An unused one of that kind, to ask what it does.</summary>
    public static Debuff? Get(DebuffID debuffID) => byID.GetValueOrDefault(debuffID);
}
