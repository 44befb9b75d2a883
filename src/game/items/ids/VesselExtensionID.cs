/*
 * Names the extra effects of potions by fixed numbers, each written out, so that a new entry does
 * not shift the others. The deprecated names still occupy 1 to 4, and the rest start at 100.
 */
namespace Cindervale;

/// <summary>What a potion does besides healing.</summary>
public enum VesselExtensionID : ushort
{
    /// <summary>
    /// LootFactory.RollVessel reads this as no forced effect and leaves the choice to the roll.
    /// </summary>
    Null = 0,
    DoubleDamage_DEPRECATED = 1,
    Swiftness_DEPRECATED = 2,
    Knockback_DEPRECATED = 3,
    PoisonImmunity_DEPRECATED = 4,
    MothersMilk_TempHealthRegen = 100,
    OgresBlood_TempStunImmunity = 101,
    ArcaneJuice_TempStunOnHit = 102,
    VampireTears_TempLifeLeech = 103,
    WerewolfFoam_TempHealthOnKill = 104,
    LiquidGold_InstantlyGainGold = 105,
    KingsMarrow_TempGoldFind = 106,
    PureedPorcupine_TempThorns = 107,
    DistilledSparrow_TempMovementSpeed = 108,
    ViperVenom_TempPoisonOnHit = 109,
    DeathsBlend_TempDeathstrike = 110,
    ArmadilloSweat_TempDamageReduction = 111,
    WizardsBlood_TempDoubleDamage = 112,
    BlacksmithsBrew_PermaAttackPower = 113,
    MapleSyrup_PermaMaxHealth = 114,
    RabbitSmoothie_PermaMovementSpeed = 115,
    KangarooBroth_TempKnockback = 116,
    GenieMist_PermaLuck = 117,
    ConcentratedClover_TempLuck = 118,
    MysteryMixture = 119,
}
