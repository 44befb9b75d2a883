/*
 * Fills the map from room ID to the profile that makes such a room. Rebuild_DungeonRoomProfiles
 * creates the profiles and registers each under its own roomID, so the two getters have nothing to
 * find until it has run. The generic getter counts on its entry being there, while the lookup by
 * ID answers null for an unknown one.
 */
namespace Cindervale;

public partial class Database
{
    public readonly OrderedMap<DungeonRoomID, DungeonRoomProfile> dict_dungeonRoomProfiles = new();

    public DungeonRoomProfile dungeonRoomProfile_generic => dict_dungeonRoomProfiles[DungeonRoomID.GenericRoom];

    partial void Rebuild_DungeonRoomProfiles()
    {
        // The bullshot scenes are the same objects that their class keeps in its static array; the
        // other profiles are made anew by each rebuild.
        DungeonRoomProfile[] profiles =
        [
            new DungeonRoomProfile_CindervalesKeep_Home { skin_override = DungeonRoomSkinID.Generic, musicTrack = MusicTrackID.CindervaleKeep },
            new DungeonRoomProfile_GenericFillerRoom(),
            BossRoom(DungeonRoomID.RozeraduBossRoom, DungeonRoomSkinID.RozeraduLair),
            BossRoom(DungeonRoomID.HydraBossRoom, DungeonRoomSkinID.Sewers),
            new DungeonRoomProfile_TrainingRoom { skin_override = DungeonRoomSkinID.Generic },
            new DungeonRoomProfile_SuperSecretDevRoom_Treasure { skin_override = DungeonRoomSkinID.Sanctuary },
            .. DungeonRoomProfile_BullshotRoom.all,
        ];
        foreach (var profile in profiles)
            dict_dungeonRoomProfiles.Register(profile.roomID, profile);

        static DungeonRoomProfile BossRoom(DungeonRoomID roomID, DungeonRoomSkinID skin) =>
            new DungeonRoomProfile_BossRoom(roomID) { skin_override = skin, isBossRoom = true, musicTrack = MusicTrackID.Boss };
    }

    public DungeonRoomProfile? GetDungeonRoomProfileByRoomID(DungeonRoomID id) => dict_dungeonRoomProfiles.TryGetValue(id, out var profile) ? profile : null;
}
