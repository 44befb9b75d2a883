namespace Cindervale;

public partial class DungeonRoomStruct
{
    public CorridorStruct? GetEasternCorridorStruct(NetIDDatabase database) => database.GetEasternCorridorStructForDungeonRoom(netID);

    /// <summary>Where players appear who come through that corridor or waypoint of another room. Zero if the room has no such place.</summary>
    public NetID GetAppropriatePlayerSpawnPointNetID(NetID fromObjectNetID)
    {
        if (parentNetIDDatabase?.GetSpawnPointStructForRoom(netID) is not { } spawnPoint)
        {
            Log.Warn($"WARNING: DungeonRoomStruct.GetAppropriatePlayerSpawnPointNetID: spawnPointStruct is null for Room {roomNumber} (netID {netID})");
            return NetID.zero;
        }

        if (!fromObjectNetID.HasValue)
            return device is { isOnline: true } && spawnPointObjectNetID.HasValue ? spawnPointObjectNetID : spawnPoint.netID;
        var gate = parentNetIDDatabase.GetDungeonRoomObjectStruct(fromObjectNetID) switch
        {
            CorridorStruct { HeadsEast: true } => spawnPoint,
            CorridorStruct => GetEasternCorridorStruct(parentNetIDDatabase), // back again
            WaypointStruct waypoint => waypoint.ConnectedWaypointStruct,
            PedestalStruct { parentDungeonRoomNetID: var from } when from == netID => // the storm found no room beyond this one, so it carries them to its end
                parentNetIDDatabase.GetDungeonRoomObjectStructForRoom(netID, DungeonRoomObjectID.KittenStatue),
            _ => null,
        };
        return (gate ?? spawnPoint).netID;
    }
}
