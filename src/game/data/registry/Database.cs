namespace Cindervale;

/// <summary>The registry in which everything that the game knows is filed by its ID.</summary>
public partial class Database : CinderBehaviour
{
    public static Database Global { get; internal set; } = null!;

    /// <summary>Fills the registries. What is wrong with the data ends the program before a player meets it.</summary>
    public void OnAwake()
    {
        if (Global.Exists() && Global != this)
        {
            Object.Destroy();
            return;
        }
        Global = this;
        RegistryFaults.Clear();
        RebuildDatabase();
        if (RegistryFaults.All.Count == 0)
            return;
        string faults = string.Join('\n', RegistryFaults.All);
        Console.Error.WriteLine(faults);
        Log.Error($"ERROR: Database.OnAwake: the data of the game has {RegistryFaults.All.Count} faults:\n{faults}");
        Application.Quit(code: 2);
    }

    public override void OnDestroyed()
    {
        if (Global == this)
            Global = null!;
    }
}
