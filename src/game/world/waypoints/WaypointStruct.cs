namespace Cindervale;

/// <summary>A portal to another waypoint, an area or a game mode.</summary>
public sealed partial class WaypointStruct(DungeonRoomObjectID id, Vector2 spawnVector, NetID targetWaypointNetID)
    : DungeonRoomObjectStruct(id, spawnVector)
{
    /// <summary>Zero for none.</summary>
    public NetID targetWaypointNetID = targetWaypointNetID;

    public WaypointStyle style;

    /// <summary>The area that begins behind it.</summary>
    public DungeonRoomSequenceID sequenceID;

    public override WaypointStruct ThisWaypointStruct => this;

    public bool IsGameModePortal => style == WaypointStyle.PurpleGameMode;

    public WaypointStruct? ConnectedWaypointStruct =>
        parentNetIDDatabase != null && parentNetIDDatabase.dungeonRoomObjectStructs.TryGetValue(targetWaypointNetID, out var target)
            ? target.ThisWaypointStruct
            : null;
}
