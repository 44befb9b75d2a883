namespace Cindervale;

/// <summary>What a thing may be that is about to be found, and how good.</summary>
public partial struct LootRollParams(LootSource lootSource, ushort initialRoomNumber, bool lovelyLootIsActive)
{
    public LootSource lootSource = lootSource;

    /// <summary>The highest room that anybody has reached.</summary>
    public ushort initialRoomNumber = Math.Max((ushort)1, initialRoomNumber);

    public bool lovelyLootIsActive = lovelyLootIsActive;

    /// <summary>0 to 100.</summary>
    public byte luckChance;

    // What it may be.
    public bool rollWeapons;
    public bool rollShields;
    public bool rollVessels;

    /// <summary>Potions may do more than heal.</summary>
    public bool allowVesselExtensions = true;

    /// <summary>For whom it lies there; zero for anyone.</summary>
    public NetID playerNetIDReservation;

    // What is not left to chance. Null and 0 are; each that is set spares its own draw, and no other.
    public InventoryItemProfile? forceItemProfile;
    public ElementID forceElementID;
    public RarityTierComboID forceRarityTierComboID;
    public VesselExtensionID forceVesselExtensionID;
    public VesselIntensity forceVesselIntensity;
    public ushort forceFinalRoomNumber;
}
