using System.Globalization;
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

    /// <summary>A row for each place of ROOM, such as <c>vale 20 Axe,ash 6 Bow+Katana</c>, and with STORY=1 what has happened there.</summary>
    protected void PrintRooms(string otherwise, Func<string, ushort, InventoryItemID[], (object Row, IEnumerable<string> Story)> watch)
    {
        foreach (string place in (Environment.GetEnvironmentVariable("ROOM") ?? otherwise).Split(','))
        {
            Directory.GetFiles(Files.DataFolder).ToList().ForEach(System.IO.File.Delete); // a profile keeps twenty runs
            RestartProgram();
            string[] words = place.Split(' ');
            var (row, story) = watch(words[0], ushort.Parse(words[1], CultureInfo.InvariantCulture), words[2].Split('+').Select(static name => Enum.Parse<InventoryItemID>($"Weapon_{name}")).ToArray());
            TestContext.Progress.WriteLine($"| {place} | {row}");
            if (Environment.GetEnvironmentVariable("STORY") == "1")
                story.ToList().ForEach(static line => TestContext.Progress.WriteLine("    " + line));
        }
    }
}
