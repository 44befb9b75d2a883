namespace Cindervale;

// The one way out of a room.
public sealed partial class DungeonRoomTransitioner
{
    /// <summary>
    /// Whatever leads the party away goes through here: what belongs to the room stays in it, no way leads beyond the last room, and the next one knows where
    /// everybody comes in.
    /// </summary>
    /// <param name="gate">A corridor, a waypoint, the portal, or the pedestal from which a storm carries them off.</param>
    /// <param name="roomNumber">0 is the home room.</param>
    public void LeaveRoom(DungeonRoomObjectStruct gate, int roomNumber)
    {
        var run = game.currentGameStruct;
        DungeonRoomObject.MakePlayersDropTemporaryItems_OfflineOnly(TemporaryItemThrowEvent.EnteringWaypointOrCorridor);
        ushort number = run.NearestRoomInDungeon(roomNumber);
        bool isNew = run.netIDDatabase.GetDungeonRoomStructWithRoomNumber(number) == null;
        var (loadType, saves) = gate switch
        {
            CorridorStruct { HeadsEast: var headsEast } => (DungeonRoomLoadType.Corridor, headsEast && isNew && app.options.autoSave.IsEnabled),
            PedestalStruct => (DungeonRoomLoadType.ConchShell, true),
            _ => (DungeonRoomLoadType.Waypoint, false),
        };
        BeginTransitioningToRoom(
            gate.netID, number, LoadingSpeed.Regular, repositionPlayerCreatures: true, saveGameWhenDone: saves && device.IsOffline, loadType);
    }
}
