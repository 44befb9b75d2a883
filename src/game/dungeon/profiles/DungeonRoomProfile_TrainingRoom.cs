/*
 * Opens a plain hall of twelve by five cells, sets three dummies on its floor and the spawn point
 * at its western end, and then imports the finished blob.
 */
namespace Cindervale;

/// <summary>An empty hall with three dummies.</summary>
public sealed class DungeonRoomProfile_TrainingRoom() : DungeonRoomProfile(DungeonRoomID.TrainingRoom)
{
    private const int Width = 12;
    private const int Height = 5;

    public override bool ShouldContainEasternDoor => false;

    protected override void _PopulateStructsWithStuff(GameStruct gameStruct, NetworkedRoomStructBlob blob, in DungeonRoomParams roomParams)
    {
        // OpenRow includes both ends, so 0 to Width - 1 makes twelve cells.
        for (int y = 0; y < Height; y++)
            blob.OpenRow(y, 0, Width - 1);
        // Gives x 3, 6 and 9. They face west, towards the spawn point at x 0.
        for (int x = 3; x <= 9; x += 3)
            blob.AddNpc(CreatureTemplateID.Enemy_TrainingDummy, new Vector2(x, 0f), faceWest: true).factionID = FactionID.Dark; // friends can't be hit
        blob.Add(DungeonRoomObjectID.SpawnPoint, 0f, 0f);
        gameStruct.netIDDatabase.ImportRoomBlob(blob, out _);
    }
}
