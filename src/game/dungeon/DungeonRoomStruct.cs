namespace Cindervale;

/// <summary>One room of a run.</summary>
public partial class DungeonRoomStruct : NetworkedCinderClass;
