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

    /// <summary>0 to roll it.</summary>
    public ushort forceFinalRoomNumber;

    // What it may be.
    public bool rollWeapons;
    public bool rollShields;
    public bool rollVessels;

    /// <summary>For whom it lies there; zero for anyone.</summary>
    public NetID playerNetIDReservation;
}
