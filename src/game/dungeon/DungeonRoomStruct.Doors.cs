/*
 * Tells a room's two ends apart by the X of its regular doors. With a single regular door both
 * methods return that one; with none both return null. The doors are looked up anew at each call.
 */
namespace Cindervale;

public partial class DungeonRoomStruct
{
    private IEnumerable<DungeonRoomObjectStruct_Door> RegularDoors(NetIDDatabase database) => database
        .GetDungeonRoomObjectStructsForRoom(netID, DungeonRoomObjectID.Door)
        .OfType<DungeonRoomObjectStruct_Door>()
        .Where(static door => door.IsRegularDoor);

    /// <summary>The way back.</summary>
    public DungeonRoomObjectStruct_Door? GetWesternDoorStruct(NetIDDatabase database) => RegularDoors(database).MinBy(static door => door.spawnVector.X);

    /// <summary>The way on.</summary>
    public DungeonRoomObjectStruct_Door? GetEasternDoorStruct(NetIDDatabase database) => RegularDoors(database).MaxBy(static door => door.spawnVector.X);
}
