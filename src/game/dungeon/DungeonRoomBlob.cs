namespace Cindervale;

/// <summary>Names a room by its record, or a room that nobody has made yet by its kind and number.</summary>
public readonly record struct DungeonRoomBlob(NetID dungeonRoomNetID, DungeonRoomID roomProfileID, short roomNumber, NetID connectedCorridorNetID)
{
}
