namespace Cindervale;

/// <summary>What is in a potion: how strong it heals, and what it does besides.</summary>
public sealed partial class VesselStruct : CinderClass
{
    /// <summary>Null for a plain health potion.</summary>
    public VesselExtensionID extensionID;

    public VesselIntensity intensity;

    /// <summary>From which a mystery mixture draws its effect; 0 for all others.</summary>
    public int mysteryMixtureSeedInt;

    public VesselStruct() { }

    public override string ToString() => $"Potion VesselStruct (intensity {intensity}, extensionID {extensionID})";
}
