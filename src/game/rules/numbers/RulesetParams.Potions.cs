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
        (VesselExtensionID.ArcaneJuice_TempStunOnHit, 60),
        (VesselExtensionID.ArmadilloSweat_TempDamageReduction, 60),
        (VesselExtensionID.ConcentratedClover_TempLuck, 120),
        (VesselExtensionID.DeathsBlend_TempDeathstrike, 45),
        (VesselExtensionID.DistilledSparrow_TempMovementSpeed, 60),
        (VesselExtensionID.KangarooBroth_TempKnockback, 45),
        (VesselExtensionID.KingsMarrow_TempGoldFind, 45),
        (VesselExtensionID.MothersMilk_TempHealthRegen, 60),
        (VesselExtensionID.OgresBlood_TempStunImmunity, 60),
        (VesselExtensionID.PureedPorcupine_TempThorns, 120),
        (VesselExtensionID.VampireTears_TempLifeLeech, 60),
        (VesselExtensionID.ViperVenom_TempPoisonOnHit, 60),
        (VesselExtensionID.WerewolfFoam_TempHealthOnKill, 60),
        (VesselExtensionID.WizardsBlood_TempDoubleDamage, 45));
}
