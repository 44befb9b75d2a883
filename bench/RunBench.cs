using System.Numerics;

namespace Cindervale.Bench;

/// <summary>A long run with a full party, written and read as each save and each start does. Should stay below 5 and 10 ms.</summary>
public static class RunBench
{
    private const int Rooms = 60;

    public static void Run()
    {
        var run = LongRun();
        byte[] bytes = run.Bytes;
        Measure.Call("run, written", () => run.AddBytesToWriter(new DataWriter(bytes.Length)), batch: 1);
        Measure.Call("run, read", () => _ = new GameStruct(new DataReader(bytes)), batch: 1);
        Measure.Print("run, size", bytes.Length / 1000.0, "kB");
    }

    private static GameStruct LongRun()
    {
        var run = new GameStruct { gameModeID = GameModeID.ClassicEndless, difficultyID = DifficultyID.Feral };
        var database = run.netIDDatabase;
        for (ushort number = 0; number < Rooms; number++)
        {
            var room = new DungeonRoomStruct(number);
            for (int cell = 0; cell < 200; cell++)
                room.AddWallVector(new Vector2(cell % 25, cell / 25));
            database.InsertNewStruct(room, NetIDType.Master);

            var blob = new NetworkedRoomStructBlob(room);
            for (int i = 0; i < 8; i++)
            {
                blob.creatureStructs.Add(new CreatureStruct());
                blob.itemStructs.Add(new WeaponStruct(InventoryItemID.Weapon_Axe));
                blob.objectStructs.Add(new DungeonRoomObjectStruct_Door(new Vector2(i, 0f)));
                blob.gibStructs.Add(new GibStruct(GibID.Catbeast_Head));
            }

            database.ImportRoomBlob(blob, out _);
        }

        for (int i = 0; i < 4; i++)
            database.InsertNewStruct(new PlayerStruct { name = $"Player {i}" }, NetIDType.Master);
        return run;
    }
}
