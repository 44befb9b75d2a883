namespace Cindervale;

public sealed partial class LockedAreaProfile
{
    /// <summary>In cells.</summary>
    public static readonly Vector2 FromDoorToKitten = new(2f, 0f);

    /// <summary>Digs the chamber into the rock to the east of a cell.</summary>
    /// <param name="cell">In front of the door.</param>
    /// <param name="blob">The room.</param>
    /// <param name="doorCell">Opens for the white key.</param>
    /// <param name="enemyCell">For the guard behind the door.</param>
    public void CreateLockedArea(Vector2 cell, GameStruct gameStruct, NetworkedRoomStructBlob blob, out Vector2 doorCell, out Vector2 enemyCell)
    {
        blob.OpenRow(cell.Y, cell.X + 1f, cell.X + 3f);
        doorCell = cell.PlusX(1f);
        enemyCell = cell.PlusX(2f);
        blob.Add(new DungeonRoomObjectStruct_Door(doorCell) { doorType = DoorType.Special });

        var kitten = blob.AddNpc(CreatureTemplateID.LockedAreaKitten, doorCell + FromDoorToKitten, faceWest: true);
        kitten.kittenStyle = kittenStyle;
        kitten.tagID = TagID.LockedAreaKitten;
        kitten.throatMode = ThroatMode.KittenDistressedLocked;
        kitten.blessingIDToGrant = blessingID;

        // The shelf at home on which it will sit.
        int shelf = Array.FindIndex(gameStruct.kittenShelfStructs, static shelf => shelf.blessingID == BlessingID.Null);
        if (shelf >= 0)
            blob.kittenShelfStructChanges.Add(new KittenShelfStruct(gameStruct.kittenShelfStructs[shelf].shelfState, blessingID, (sbyte)shelf));
        if (dungeonRoomObjectEffectContainerID != DungeonRoomObjectID.Null)
            blob.Add(dungeonRoomObjectEffectContainerID, cell.X + 2.5f, cell.Y);
        gameStruct.spawnedBlessings.Add(blessingID);
    }
}
