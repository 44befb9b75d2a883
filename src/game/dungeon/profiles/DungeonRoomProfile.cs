namespace Cindervale;

/// <summary>Makes rooms of one kind: fills an empty room with its shape, its things and its creatures, all drawn from the streams of the run.</summary>
public abstract partial class DungeonRoomProfile(DungeonRoomID roomID) : CinderClass
{
    public DungeonRoomID roomID { get; } = roomID;
    public DungeonRoomSkinID skin_override { get; init; }
    public MusicTrackID musicTrack { get; init; } // Null for that of the skin

    // Names of sounds.
    public string onRoomRevealSound { get; init; } = "room_reveal";
    public string waypointEntranceSound { get; init; } = "waypoint_blip";

    public virtual byte TotalKeysForEnemiesToDrop => 0;
    public virtual bool ShouldContainWesternDoor => true;
    public virtual bool ShouldContainEasternDoor => true;
    public virtual string GetRoomProfileName(ushort roomNumber) => GetString($"Room_{roomID}");
    public virtual DungeonRoomSkin Skin => DungeonRoomSkin.Get(skin_override) ?? DungeonRoomSkin.Default;

    /// <summary>Fills the blob and hands it to the run.</summary>
    protected abstract void _PopulateStructsWithStuff(GameStruct gameStruct, NetworkedRoomStructBlob blob, in DungeonRoomParams roomParams);

    /// <param name="gameStruct">The run.</param>
    /// <param name="roomStruct">Numbered and filed, but empty.</param>
    /// <param name="roomParams">What the run has planned for it.</param>
    public void PopulateStructsWithStuff(GameStruct gameStruct, DungeonRoomStruct? roomStruct, in DungeonRoomParams roomParams)
    {
        if (roomStruct == null)
        {
            Log.Error("ERROR: Can't call PopulateStructsWithStuff because roomStruct is null.");
            return;
        }

        if (!roomStruct.netID.HasValue)
        {
            Log.Error("ERROR: PopulateStructsWithStuff - roomStruct.netID is zero. netID must be assigned first!");
            return;
        }

        var blob = new NetworkedRoomStructBlob(roomStruct);
        roomStruct.roomID = roomID;
        _PopulateStructsWithStuff(gameStruct, blob, roomParams);
        var skin = cheats.forceRoomSkin.Decides(out var forced) ? forced : roomStruct.GetSkin(gameStruct);
        skin?.CreateDecalDoodadStructsForRoomStruct(roomStruct, gameStruct.seedFactory_roomCreation, blob.objectStructs, blob.creatureStructs);
    }
}
