namespace Cindervale;

/// <summary>What is in a potion: how strong it heals, and what it does besides.</summary>
public sealed partial class VesselStruct : CinderClass
{
    /// <summary>Seconds in which a potion heals all that it can.</summary>
    public const int HealingDuration = 6;

    /// <summary>Null for a plain health potion.</summary>
    public VesselExtensionID extensionID;

    public VesselIntensity intensity;

    /// <summary>From which a mystery mixture draws its effect; 0 for all others.</summary>
    public int mysteryMixtureSeedInt;

    public VesselStruct() { }

    public VesselStruct(VesselIntensity intensity, VesselExtensionID extensionID, SeedFactory seedFactory)
    {
        (this.intensity, this.extensionID) = (intensity, extensionID);
        if (extensionID == VesselExtensionID.MysteryMixture)
            mysteryMixtureSeedInt = seedFactory.GetRandomInt(1, int.MaxValue);
    }

    /// <summary>One potion in three does more than heal.</summary>
    /// <param name="seedFactory">Draws whether, what, and what that is.</param>
    /// <param name="roomNumberForItemLevel">Decides how strong it is.</param>
    /// <param name="forceIntensity">Null to let the room decide.</param>
    /// <param name="isForMerchant">Merchants do not sell everything.</param>
    /// <param name="ruleset">Of the run.</param>
    /// <param name="allowVesselExtensions">Otherwise it only heals.</param>
    /// <param name="gameMode">Of the run.</param>
    public static VesselStruct RollNewVesselStruct(
        SeedFactory seedFactory, ushort roomNumberForItemLevel, VesselIntensity forceIntensity, bool isForMerchant, Ruleset ruleset,
        bool allowVesselExtensions, GameMode gameMode)
    {
        var intensity = forceIntensity == VesselIntensity.Null ? ruleset.GetVesselIntensityForRoomNumber(roomNumberForItemLevel) : forceIntensity;
        var extension = allowVesselExtensions && seedFactory.GetRandomInt(0, 3) == 2
            ? VesselExtension.Draw(seedFactory, ruleset,
                extension => (gameMode.EnemiesDropGold || !extension.relatedToGold) && (!isForMerchant || extension.canBeStockedByMerchant))
            : null;
        return new VesselStruct(intensity, extension?.id ?? VesselExtensionID.Null, seedFactory);
    }

    public bool HasVesselExtension => extensionID != VesselExtensionID.Null;
    public VesselExtension? VesselExtension => VesselExtension.Get(extensionID);
    public VesselIntensityProfile IntensityProfile => db.dict_vesselIntensityProfiles.TryGetValue(intensity, out var profile) ? profile : default;

    /// <summary>Potions that match lie in one stack.</summary>
    public bool Matches(VesselStruct? other) => other != null && other.intensity == intensity && other.extensionID == extensionID;

    public uint GetHealingValue(Ruleset ruleset) => ruleset.GetVesselHealingValue(intensity, extensionID);

    public override string ToString() => $"Potion VesselStruct (intensity {intensity}, extensionID {extensionID})";
}
