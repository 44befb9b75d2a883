namespace Cindervale;

/// <summary>The terminal at which the party chooses how hard the run is.</summary>
public sealed partial class TerminalStruct(DungeonRoomObjectID id, Vector2 spawnVector) : DungeonRoomObjectStruct(id, spawnVector);
