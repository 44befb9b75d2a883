namespace Cindervale;

// In cells.
public sealed partial class NetworkedRoomStructBlob
{
    /// <summary>Opens a row of cells from the west to the east.</summary>
    public void OpenRow(float y, float fromX, float toX)
    {
        for (float x = fromX; x <= toX; x++)
            roomStruct.AddWallVector(new Vector2(x, y));
    }

    public T Add<T>(T roomObject) where T : DungeonRoomObjectStruct
    {
        objectStructs.Add(roomObject);
        return roomObject;
    }

    /// <summary>Adds something to which others refer, so that it needs its number at once.</summary>
    public T AddNumbered<T>(T roomObject) where T : DungeonRoomObjectStruct
    {
        roomObject.AssignNewNetID(roomStruct.parentNetIDDatabase, NetIDType.Master);
        return Add(roomObject);
    }

    public void Add(DungeonRoomObjectID id, float x, float y) => Add(DungeonRoomObjectStruct.New(id, new Vector2(x, y)));

    public CreatureStruct AddNpc(CreatureTemplateID id, Vector2 cell, bool faceWest)
    {
        var npc = CreatureTemplate.Get(id)!.CreateNpcCreatureStruct(cell, faceWest);
        creatureStructs.Add(npc);
        return npc;
    }

    public void AddKey(GibID keyID, Vector2 cell, float tiltedAngle = 0f) =>
        gibStructs.Add(new GibStruct(keyID) { position = SpawnVector.ToWorldPositionWithTiltApplied(cell, tiltedAngle) });
}
