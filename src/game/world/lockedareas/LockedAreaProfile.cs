using static Cindervale.DungeonRoomObjectID;

namespace Cindervale;

/// <summary>A cell behind a white door, in which a kitten waits. Whoever frees it is blessed.</summary>
/// <param name="id">One for each blessing.</param>
/// <param name="blessingID">What the kitten grants.</param>
/// <param name="kittenStyle">How it looks, here and later on its shelf.</param>
/// <param name="dungeonRoomObjectEffectContainerID">What can be seen of the blessing before the door is open; Null for nothing.</param>
public sealed partial class LockedAreaProfile(
    LockedAreaID id, BlessingID blessingID, KittenStyle kittenStyle, DungeonRoomObjectID dungeonRoomObjectEffectContainerID = DungeonRoomObjectID.Null)
    : CinderClass
{
    public LockedAreaID id { get; } = id;
    public BlessingID blessingID { get; } = blessingID;
    public KittenStyle kittenStyle { get; } = kittenStyle;
    public DungeonRoomObjectID dungeonRoomObjectEffectContainerID { get; } = dungeonRoomObjectEffectContainerID;

    public static readonly LockedAreaProfile[] All =
    [
        new(LockedAreaID.Wisp,                   BlessingID.WispHealing,    KittenStyle.Wisp,       LockedAreaEffectContainer_Wisp),
        new(LockedAreaID.DarkCorruption,         BlessingID.DarkCorruption, KittenStyle.Corrupted,  LockedAreaEffectContainer_Corruption),
        new(LockedAreaID.LovelyHairball,         BlessingID.LovelyHairball, KittenStyle.LovelyHairball),
        new(LockedAreaID.Electric,               BlessingID.StaticCharge,   KittenStyle.Electric),
        new(LockedAreaID.SpeedyKitten,           BlessingID.Speedy,         KittenStyle.Speedy),
        new(LockedAreaID.MasterBeam_Temperament, BlessingID.MasterBeam,     KittenStyle.MasterBeam, LockedAreaEffectContainer_Temperament),
        new(LockedAreaID.Leaf,                   BlessingID.LeafShield,     KittenStyle.Leafy,      LockedAreaEffectContainer_Leaf),
        new(LockedAreaID.StormCloud,             BlessingID.StormCloud,     KittenStyle.StormCloud, LockedAreaEffectContainer_StormClouds),
        new(LockedAreaID.Multishot,              BlessingID.Multishot,      KittenStyle.Multishot,  LockedAreaEffectContainer_Multishot),
    ];

    private static readonly OrderedMap<LockedAreaID, LockedAreaProfile> byID = All.ToOrderedMap(static profile => profile.id);

    public static LockedAreaProfile? Get(LockedAreaID id) => byID.GetValueOrDefault(id);
    public static LockedAreaProfile? Get(DungeonRoomObjectID effectContainerID) =>
        Array.Find(All, profile => profile.dungeonRoomObjectEffectContainerID == effectContainerID);
    public static LockedAreaProfile? Get(BlessingID blessingID) => Array.Find(All, profile => profile.blessingID == blessingID);
}
