namespace Cindervale;

/// <summary>A door, chest, trap or other fixed thing in a room.</summary>
public partial class DungeonRoomObjectStruct : NetworkedCinderClass;
