namespace Cindervale;

/// <summary>
/// The number by which a thing in a room is saved and sent; each belongs to one <see cref="RoomObjectKind"/>. Only those need a name here of which others
/// speak: rules, rooms and tools.
/// </summary>
public enum DungeonRoomObjectID : ushort
{
    Null = 0,
    CorridorWest = 1,
    CorridorEast = 2,
    Door = 3,
    SpawnPoint = 4,
    TreasureChest = 5,
    Waypoint = 6,
    RozeraduBossCutsceneTrigger = 7,
    WallTorch = 8,
    DemonStatue = 9,
    Trap_Spikes = 10,
    Trap_FireTrap = 11,
    Trap_LightningTrap = 12,
    Trap_Pinwheel = 13,
    KittenShelf = 14,
    Trap_ElementalSpinner_Fire = 20,
    Trap_ElementalSpinner_Arcane = 21,
    Trap_ElementalSpinner_Poison = 22,
    WeaponRack = 23,
    ChainLinkBridge = 24,
    HydraBossWaterContainer = 25,
    HydraBanner = 26,
    MagicMirror = 27,
    Pedestal = 30,
    HomeRoomChain_Single = 31,
    HomeRoomMysteryCorridorParticles = 32,
    Terminal = 50,
    Trigger_HomeRoomKittenSnatching_RozeraduEntrance = 1000,
    LockedAreaEffectContainer_Corruption = 2000,
    LockedAreaEffectContainer_Wisp = 2001,
    LockedAreaEffectContainer_Leaf = 2002,
    LockedAreaEffectContainer_StormClouds = 2003,
    LockedAreaEffectContainer_Multishot = 2004,
    LockedAreaEffectContainer_Temperament = 2005,
    KittenStatue = 3000,
    BackerSignScrawl = 3001,
}
