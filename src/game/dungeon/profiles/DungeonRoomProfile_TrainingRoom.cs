namespace Cindervale;

/// <summary>An empty hall with three dummies.</summary>
public sealed class DungeonRoomProfile_TrainingRoom() : DungeonRoomProfile(DungeonRoomID.TrainingRoom)
{
    private const int Width = 12;
    private const int Height = 5;

    public override bool ShouldContainEasternDoor => false;

    protected override void _PopulateStructsWithStuff(GameStruct gameStruct, NetworkedRoomStructBlob blob, in DungeonRoomParams roomParams)
    {
        for (int cell = 0; cell < Width * Height; cell++)
            blob.roomStruct.AddWallVector(new Vector2(cell % Width, cell / Width));
        var dummy = CreatureTemplate.Get(CreatureTemplateID.Enemy_TrainingDummy)!;
        for (int x = 3; x <= 9; x += 3)
            blob.creatureStructs.Add(dummy.CreateNpcCreatureStruct(new Vector2(x, 0f), faceWest: true));
        blob.objectStructs.Add(new DungeonRoomObjectStruct(DungeonRoomObjectID.SpawnPoint, default));
        gameStruct.netIDDatabase.ImportRoomBlob(blob, out _);
    }
}
