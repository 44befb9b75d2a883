/*
 * Builds a hall of 12 by 5 open cells, turns four of them back into rock and puts a corridor into
 * the middle row at either end. Torches, spikes, the altar's trigger and the spawn point follow.
 * Everything is gathered in the blob, which is handed to the run at the end.
 */
namespace Cindervale;

/// <summary>A hall full of spikes with an altar in it. The boss comes when somebody touches the altar.</summary>
public sealed class DungeonRoomProfile_BossRoom(DungeonRoomID roomID) : DungeonRoomProfile(roomID)
{
    private const int Width = 12;
    private const int Height = 5;
    private const int RowOfDoors = 2;

    protected override void _PopulateStructsWithStuff(GameStruct gameStruct, NetworkedRoomStructBlob blob, in DungeonRoomParams roomParams)
    {
        for (int y = 0; y < Height; y++)
            blob.OpenRow(y, 0, Width - 1);
        // wallVectors holds the open cells, so taking these out leaves rock: two blocks in row 2,
        // each two cells wide.
        foreach (int x in (ReadOnlySpan<int>)[3, 4, 7, 8]) // two platforms
            blob.roomStruct.wallVectors.Remove(new Vector2(x, 2f));

        blob.AddNumbered(new CorridorStruct(DungeonRoomObjectID.CorridorWest, new Vector2(0f, RowOfDoors)));
        blob.AddNumbered(new CorridorStruct(DungeonRoomObjectID.CorridorEast, new Vector2(Width - 1, RowOfDoors)));
        blob.Add(DungeonRoomObjectID.WallTorch, 0.5f, 3.5f);
        blob.Add(DungeonRoomObjectID.WallTorch, 10.5f, 3.5f);
        for (int y = 0; y < Height; y++)
        {
            // The corridors stand in this row, so both ends of it stay free of spikes.
            if (y == RowOfDoors)
                continue;
            AddSpikes(0, y, TrapPositionID.WestBlock);
            AddSpikes(Width - 1, y, TrapPositionID.EastBlock);
        }

        for (int x = 0; x <= Width; x++) // the last ones are lost in the rock
            AddSpikes(x, Height - 1, TrapPositionID.Ceiling);
        blob.Add(DungeonRoomObjectID.RozeraduBossCutsceneTrigger, 3f, 0f);
        blob.Add(DungeonRoomObjectID.SpawnPoint, 0f, 0f);
        gameStruct.netIDDatabase.ImportRoomBlob(blob, out _);

        void AddSpikes(int x, int y, TrapPositionID position) =>
            blob.Add(TrapStruct.New(DungeonRoomObjectID.Trap_Spikes, new Vector2(x, y), position, gameStruct.seedFactory_roomCreation));
    }
}
