/*
 * Leaves the whole building of an ordinary room to a RoomGrower made for that one call, which gets
 * the run, the blob, the room's parameters and the number of keys.
 */
namespace Cindervale;

/// <summary>Grows the ordinary rooms of the dungeon, see <see cref="RoomGrower"/>.</summary>
public sealed class DungeonRoomProfile_GenericFillerRoom() : DungeonRoomProfile(DungeonRoomID.GenericRoom)
{
    /// <summary>
    /// Passed on to the grower below, so a change here reaches the room itself.
    /// </summary>
    public override byte TotalKeysForEnemiesToDrop => 1;

    /// <summary>
    /// The translated text must contain [number], or the room number will not show.
    /// </summary>
    public override string GetRoomProfileName(ushort roomNumber) =>
        GetString("DungeonRoom_RoomX").Replace("[number]", NumberFormatter.FormatNumber(roomNumber));

    protected override void _PopulateStructsWithStuff(GameStruct gameStruct, NetworkedRoomStructBlob blob, in DungeonRoomParams roomParams) =>
        new RoomGrower(gameStruct, blob, roomParams, TotalKeysForEnemiesToDrop).Grow();
}
