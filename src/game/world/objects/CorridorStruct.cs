namespace Cindervale;

/// <summary>The way out of a room, to the next one (east) or back (west).</summary>
public sealed partial class CorridorStruct(DungeonRoomObjectID id, Vector2 spawnVector) : DungeonRoomObjectStruct(id, spawnVector)
{
    private static readonly RecordFields<CorridorStruct> fields = new(); // none yet, but their end was always written

    public bool HeadsEast => id == DungeonRoomObjectID.CorridorEast;

    private protected override IRecordFields OwnFields => fields;
}
