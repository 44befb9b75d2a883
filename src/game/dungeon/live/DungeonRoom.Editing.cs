namespace Cindervale;

// For the room editor, which changes the room while it is seen.
public sealed partial class DungeonRoom
{
    /// <summary>The cell around a point of the world.</summary>
    public static Vector2 GetSnappedCell(Vector2 world) =>
        new(MathF.Round(world.X / Scale, MidpointRounding.AwayFromZero), MathF.Round(world.Y / Scale, MidpointRounding.AwayFromZero));

    /// <summary>Builds rock and walls anew, after cells or what needs them have changed.</summary>
    public void RefreshSceneObjects()
    {
        if (CurrentDungeonRoomStruct is not { } room)
            return;
        CreateBlockVectorsAndBlocks(room);
        CreateWallDecals();
        CreateWallFades();
        CreateOuterBlockFades();
        CreateSkirtings();
    }

    public void RemoveDungeonRoomObject(DungeonRoomObject roomObject)
    {
        instantiatedDungeonRoomObjects.Remove(roomObject);
        if (roomObject.objectStruct is { } record)
        {
            record.roomObject = null;
            game.currentGameStruct.netIDDatabase.RemoveDungeonRoomObjectStruct(record.netID);
        }

        if (spawnPoint == roomObject)
            spawnPoint = null;
        roomObject.Object.Destroy();
    }
}
