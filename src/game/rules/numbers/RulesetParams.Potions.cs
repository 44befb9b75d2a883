namespace Cindervale;

// Potions.
public partial class RulesetParams
{
    public byte Player_InitialPotionQuantity { get; init; } = 3;
    public PotionIntensityRoomNumberThreshold[] PotionIntensityRoomNumberThresholds { get; init; } = // each begins in the room after its number
        [.. Enumerable.Range(1, 17).Select(static number => new PotionIntensityRoomNumberThreshold((VesselIntensity)number, (ushort)(5 * number)))];
    public float PotionHealPercentage { get; init; } = 0.35f; // share of the health that a player should have by then
    public OrderedMap<byte, byte> PotionIntensityAdditionalHealValues { get; init; } = // by the number of the intensity
        ByIntensity(first: 5, step: 10);
    public float SpecialPotion_AdditionalHealingValuePercentage { get; init; } = 0.1f; // share on top, for potions that do more than heal
    public OrderedMap<VesselExtensionID, SpecialPotionData> SpecialPotionDatas { get; init; } = PotionEffects( // seconds
        new(VesselExtensionID.ArcaneJuice_TempStunOnHit, 60),
        new(VesselExtensionID.ArmadilloSweat_TempDamageReduction, 60),
        new(VesselExtensionID.ConcentratedClover_TempLuck, 120),
        new(VesselExtensionID.DeathsBlend_TempDeathstrike, 45),
        new(VesselExtensionID.DistilledSparrow_TempMovementSpeed, 60),
        new(VesselExtensionID.KangarooBroth_TempKnockback, 45),
        new(VesselExtensionID.KingsMarrow_TempGoldFind, 45),
        new(VesselExtensionID.MothersMilk_TempHealthRegen, 60),
        new(VesselExtensionID.OgresBlood_TempStunImmunity, 60),
        new(VesselExtensionID.PureedPorcupine_TempThorns, 120),
        new(VesselExtensionID.VampireTears_TempLifeLeech, 60),
        new(VesselExtensionID.ViperVenom_TempPoisonOnHit, 60),
        new(VesselExtensionID.WerewolfFoam_TempHealthOnKill, 60),
        new(VesselExtensionID.WizardsBlood_TempDoubleDamage, 45));
}
