/*
 * Identifies each kind of debuff by a number that opens its record and finds its row in
 * Debuff.All; picture names and potion texts are built from the member names, so a rename changes
 * those lookups too.
 */
namespace Cindervale;

/// <summary>The thousands follow the first letter of the name.</summary>
public enum DebuffID : ushort
{
    Null = 0,
    ArcaneJuice_TempStunOnHit = 1000,
    ArmadilloSweat_TempDamageReduction = 1001,
    Berserk = 2000,
    ConcentratedClover_TempLuck = 3000,
    DoubleDamage = 4000,
    DistilledSparrow_TempMovementSpeed = 4001,
    DeathsBlend_TempDeathstrike = 4002,
    Healing = 8000,
    Haste = 8001,
    KingsMarrow_TempGoldFind = 11000,
    KangarooBroth_TempKnockback = 11001,
    MothersMilk_TempHealthRegen = 13000,
    OgresBlood_TempStunImmunity = 15000,
    Poisoned = 16000,
    PoisonImmunity = 16001,
    PorcupineQuills = 16002,
    PowerStar = 16003,
    Stunned = 19000,
    /// <summary>
    /// V is the 22nd letter, hence 22000.
    /// </summary>
    VampireTears_TempLifeLeech = 22000,
    ViperVenom_TempPoisonOnHit = 22001,
    WispHealing = 23000,
    WerewolfFoam_TempHealthOnKill = 23001,
    WizardsBlood_TempDoubleDamage = 23002,
}
