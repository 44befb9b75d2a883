namespace Cindervale.Tests;

/// <summary>Base of all tests that need the whole game: it has started without a window and stands on the title screen.</summary>
public abstract class GameTest : EngineTest
{
    /// <summary>
    /// The same test always meets the same dungeon, and the same decisions of its foes. Whoever hunts for rare faults asks for others: <c>dotnet test -e
    /// CHANCE=any</c>, or the number that a failure names.
    /// </summary>
    internal static int ChanceOr(int usual) => Environment.GetEnvironmentVariable("CHANCE") switch
    {
        null => usual,
        "any" => Environment.TickCount,
        var number => int.Parse(number),
    };

    private protected static Game Game => Game.Global;
    private protected static Database Database => Database.Global;

    private static readonly int chance = ChanceOr(1);

    [SetUp]
    public void StartGame()
    {
        SeedFactory.Chance = new SeedFactory();
        SeedFactory.Chance.InitSeedFactory(chance);
        TestContext.Out.WriteLine($"To have this chance again: dotnet test -e CHANCE={chance}"); // shown if the test fails
        StartScene.Build();
        Engine.RunUntil(static () => Game.Global.Exists() && Game.Global.GameState == Database.Global.gameState_showingTitleScreen);
    }

    /// <summary>Only the files are left of what was.</summary>
    private protected void RestartProgram()
    {
        var files = Directory.GetFiles(Files.DataFolder).ToDictionary(static path => Path.GetFileName(path), System.IO.File.ReadAllBytes);
        StopEngine();
        StartEngine();
        Directory.CreateDirectory(Files.DataFolder);
        foreach (var (name, bytes) in files)
            System.IO.File.WriteAllBytes(Path.Combine(Files.DataFolder, name), bytes);
        StartGame();
    }

    /// <summary>Of the whole scene, also those that sleep: a test for what was left behind.</summary>
    private protected static int TotalComponents
    {
        get
        {
            var all = new List<Component>();
            foreach (var root in Scene.Roots)
                root.GetAllBelow(all, alsoInactive: true);
            return all.Count;
        }
    }
}
