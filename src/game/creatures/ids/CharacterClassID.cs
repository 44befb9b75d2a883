namespace Cindervale;

/// <summary>A weapon and its element. Saved in creature records and in the account: new classes get new numbers.</summary>
public enum CharacterClassID : ushort
{
    Null = 0,
    AxeMaster = 1,
    AxeMaster_Fire = 2,
    AxeMaster_Poison = 3,
    AxeMaster_Lightning = 4,
    AxeMaster_Arcane = 5,
    ScytheMaster = 10,
    KatanaMaster = 20,
    FlailMaster = 30,
    GrenadeMaster = 40,
    GrenadeMaster_Poison = 41,
    GrenadeMaster_Lightning = 42,
    LightningOrbMaster = 50,
    StunBombMaster = 60,
    BoomerangMaster = 70,
    BoomerangMaster_Poison = 71,
    BowMaster = 80,
    BowMaster_Poison = 81,
    BowMaster_Arcane = 82,
    BallMaster_Fire = 90,
    BallMaster_Poison = 91,
    BallMaster_Arcane = 92,
    StaffMaster_Fire = 100,
    StaffMaster_Poison = 101,
    StaffMaster_Arcane = 102,

    // Enemies only.
    Buzzsaw = 110,
    Bloat = 120,
}
