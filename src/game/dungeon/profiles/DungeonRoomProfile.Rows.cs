/*
 * Keeps the room profiles in one static array, with an index by roomID built from it. Generic
 * relies on its entry being in the array, while Get answers null for an ID that has none.
 */
namespace Cindervale;

public abstract partial class DungeonRoomProfile
{
    public static readonly DungeonRoomProfile[] All =
    [
        new DungeonRoomProfile_CindervalesKeep_Home { skin_override = DungeonRoomSkinID.Generic, musicTrack = MusicTrackID.CindervaleKeep },
        new DungeonRoomProfile_GenericFillerRoom(),
        BossRoom(DungeonRoomID.RozeraduBossRoom, DungeonRoomSkinID.RozeraduLair),
        BossRoom(DungeonRoomID.HydraBossRoom, DungeonRoomSkinID.Sewers),
        new DungeonRoomProfile_TrainingRoom { skin_override = DungeonRoomSkinID.Generic },
        new DungeonRoomProfile_SuperSecretDevRoom_Treasure { skin_override = DungeonRoomSkinID.Sanctuary },
        .. DungeonRoomProfile_BullshotRoom.all,
    ];

    /// <summary>
    /// Has to stay below All: static fields are initialised in the order in which they are written,
    /// and above it this would read an array that is still null.
    /// </summary>
    private static readonly OrderedMap<DungeonRoomID, DungeonRoomProfile> byID = All.ToOrderedMap(static profile => profile.roomID);

    public static DungeonRoomProfile Generic => byID[DungeonRoomID.GenericRoom];

    public static DungeonRoomProfile? Get(DungeonRoomID id) => byID.GetValueOrDefault(id);

    private static DungeonRoomProfile_BossRoom BossRoom(DungeonRoomID roomID, DungeonRoomSkinID skin) =>
        new(roomID) { skin_override = skin, musicTrack = MusicTrackID.Boss };
}
