/*
 * Lists the locked areas, tying each to the blessing it grants, the style of its kitten and, for
 * some, the effect shown before it. Rebuild_LockedAreaProfiles fills the list first and then the
 * map from the same objects, so both lookups hand out shared profiles; they find nothing until it
 * has run.
 */
using static Cindervale.DungeonRoomObjectID;

namespace Cindervale;

public partial class Database
{
    public readonly List<LockedAreaProfile> lockedAreaProfiles = [];
    public readonly OrderedMap<LockedAreaID, LockedAreaProfile> dict_lockedAreaProfiles = new();

    partial void Rebuild_LockedAreaProfiles()
    {
        // An area with an effect container also needs a style other than Default, because the
        // effect takes its light from that style. LovelyHairball, Electric and SpeedyKitten name
        // no effect here.
        lockedAreaProfiles.AddRange(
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
        ]);
        // The map is derived from the list, so a new area has to be added only above.
        foreach (var profile in lockedAreaProfiles)
            dict_lockedAreaProfiles.Register(profile.id, profile);
    }

    public LockedAreaProfile? GetLockedAreaProfile(LockedAreaID id) => dict_lockedAreaProfiles.TryGetValue(id, out var profile) ? profile : null;

    /// <summary>
    /// Walks the list, as the map knows only area IDs. The first match wins, so two areas with one
    /// blessing would hide the second; null means that no area grants it.
    /// </summary>
    public LockedAreaProfile? GetLockedAreaProfile(BlessingID blessingID)
    {
        foreach (var profile in lockedAreaProfiles)
        {
            if (profile.blessingID == blessingID)
                return profile;
        }

        return null;
    }
}
