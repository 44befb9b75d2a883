namespace Cindervale;

/// <summary>The editor in which the developers build rooms.</summary>
public sealed partial class DungeonRoomEditor : CinderBehaviour;
