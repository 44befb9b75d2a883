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
        Database.Global = new Database();
        Database.Global.RebuildDatabase();
        var run = new GameStruct();
        run.OnEmptyGameStructCreated(GameSetupMode.CouchCoop, Ruleset.Default.ID, GameModeID.ClassicEndless, DifficultyID.Feral, "bench");
        for (int i = 0; i < 4; i++)
            run.AddNewPlayer(i, 4, default);
        run.OnPlayerWantsToCreateDungeon(quickRestart: true);
        for (ushort room = 2; room < Rooms; room++)
            run.CreateRoomStructIfNeeded(room, out _, out _);
        return run;
    }
}
