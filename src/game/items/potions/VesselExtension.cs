namespace Cindervale;

/// <summary>What a potion does besides healing: a good state for a while, something that stays, or gold.</summary>
/// <param name="id">Names its texts, too.</param>
/// <param name="debuffID">Null for what has no state.</param>
/// <param name="color">Of the liquid and of the name.</param>
public sealed partial class VesselExtension(VesselExtensionID id, DebuffID debuffID, string color) : CinderClass
{
    private readonly string textID = "Vessel_" + id.ToString().Split('_')[0];

    public VesselExtensionID id { get; } = id;
    public DebuffID debuffID { get; } = debuffID;
    public Color liquidColor { get; } = Color.Hex(color);
    public Color nameColor => liquidColor;

    /// <summary>What stays for good must be found.</summary>
    public bool canBeStockedByMerchant { get; init; } = true;

    /// <summary>Makes no sense where enemies drop no gold.</summary>
    public bool relatedToGold { get; init; }

    /// <summary>0 for all but molten gold.</summary>
    public uint GetLiquidGoldAmount(VesselIntensity intensity, Ruleset ruleset) =>
        id == VesselExtensionID.LiquidGold_InstantlyGainGold ? (uint)((int)intensity * ruleset.Potion_LiquidGold_GoldAmountPerIntensity) : 0;

    /// <summary>Again and again until one is wanted; null if none ever is.</summary>
    public static VesselExtension? Draw(SeedFactory seedFactory, Ruleset ruleset, Predicate<VesselExtension> isWanted)
    {
        if (!Array.Exists(All, isWanted))
            return null;
        while (true)
        {
            var drawn = All[seedFactory.GetRandomInt(0, ruleset.TotalPotionEffects)];
            if (isWanted(drawn))
                return drawn;
        }
    }

    /// <summary>Draws pick by index: new ones go to the end, and a new ruleset knows one more of them.</summary>
    public static readonly VesselExtension[] All =
    [
        new(VesselExtensionID.MothersMilk_TempHealthRegen,        DebuffID.MothersMilk_TempHealthRegen,        "#fff6e2"),
        new(VesselExtensionID.OgresBlood_TempStunImmunity,        DebuffID.OgresBlood_TempStunImmunity,        "#d3e26a"),
        new(VesselExtensionID.ArcaneJuice_TempStunOnHit,          DebuffID.ArcaneJuice_TempStunOnHit,          "#e14bff"),
        new(VesselExtensionID.VampireTears_TempLifeLeech,         DebuffID.VampireTears_TempLifeLeech,         "#f0374a"),
        new(VesselExtensionID.WerewolfFoam_TempHealthOnKill,      DebuffID.WerewolfFoam_TempHealthOnKill,      "#fffdf4"),
        new(VesselExtensionID.LiquidGold_InstantlyGainGold,       DebuffID.Null,                               "#ffd27a") { relatedToGold = true },
        new(VesselExtensionID.KingsMarrow_TempGoldFind,           DebuffID.KingsMarrow_TempGoldFind,           "#ffc145") { relatedToGold = true },
        new(VesselExtensionID.PureedPorcupine_TempThorns,         DebuffID.PorcupineQuills,                    "#ffb066"),
        new(VesselExtensionID.DistilledSparrow_TempMovementSpeed, DebuffID.DistilledSparrow_TempMovementSpeed, "#7ff0cf"),
        new(VesselExtensionID.ViperVenom_TempPoisonOnHit,         DebuffID.ViperVenom_TempPoisonOnHit,         "#7ccf3a"),
        new(VesselExtensionID.DeathsBlend_TempDeathstrike,        DebuffID.DeathsBlend_TempDeathstrike,        "#cbb8ff"),
        new(VesselExtensionID.ArmadilloSweat_TempDamageReduction, DebuffID.ArmadilloSweat_TempDamageReduction, "#4aa8e8"),
        new(VesselExtensionID.WizardsBlood_TempDoubleDamage,      DebuffID.WizardsBlood_TempDoubleDamage,      "#ffe14a"),
        new(VesselExtensionID.BlacksmithsBrew_PermaAttackPower,   DebuffID.Null,                               "#7bc558") { canBeStockedByMerchant = false },
        new(VesselExtensionID.MapleSyrup_PermaMaxHealth,          DebuffID.Null,                               "#e8562a") { canBeStockedByMerchant = false },
        new(VesselExtensionID.RabbitSmoothie_PermaMovementSpeed,  DebuffID.Null,                               "#3fe0c0") { canBeStockedByMerchant = false },
        new(VesselExtensionID.KangarooBroth_TempKnockback,        DebuffID.KangarooBroth_TempKnockback,        "#ff8a4e"),
        new(VesselExtensionID.GenieMist_PermaLuck,                DebuffID.Null,                               "#b06cf0") { canBeStockedByMerchant = false },
        new(VesselExtensionID.ConcentratedClover_TempLuck,        DebuffID.ConcentratedClover_TempLuck,        "#c8f07a"),
        new(VesselExtensionID.MysteryMixture,                     DebuffID.Null,                               "#9a8ab8"),
    ];

    private static readonly OrderedMap<VesselExtensionID, VesselExtension> byID = All.ToOrderedMap(static extension => extension.id);

    public static VesselExtension? Get(VesselExtensionID id) => byID.GetValueOrDefault(id);
}
