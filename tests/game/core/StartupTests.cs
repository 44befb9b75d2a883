/*
 * Starts the whole game inside the test engine and checks what the player gets to see, which files
 * are left and what is logged. A test first lays out files or arguments, then StartGame builds the
 * start scene and runs frames until the startup phase is Done. Alerts filters the engine's
 * messages for what the player was told, so it depends on everything logged since the messages
 * were last cleared. AccountWith makes the bytes of a sound account file to write, cut short or
 * compare with.
 */
namespace Cindervale.Tests;

/// <summary>How the game comes up from what it finds on the disk and on the command line.</summary>
public sealed class StartupTests : EngineTest
{
    private void StartGame(params string[] arguments)
    {
        // The arguments have to be in place before the scene is built, as startup reads them on
        // its way to Done.
        Application.Arguments = arguments;
        StartScene.Build();
        Engine.RunUntil(static () => Startup.phase == Cindervale.Startup.Phase.Done);
    }

    private static Startup Startup => Scene.FindByTag(nameof(Startup))!.Get<Startup>()!;

    private List<string> Alerts =>
        [.. Engine.Messages.Select(static message => message.Text).Where(static text => text.StartsWith("Alert:", StringComparison.Ordinal))];

    /// <summary>
    /// Keys are lowered and values keep their case; a key with no value after it becomes "true". In
    /// "-a -b c d" the d has no key left to belong to, so it counts as skipped. "-K 2" replaces "-k
    /// 1" because both are the same key, and the lone dash is skipped.
    /// </summary>
    [TestCase("-Foo Bar -baz", "foo=Bar baz=true", false)]
    [TestCase("-a -b c d", "a=true b=c", true)]
    [TestCase("-k 1 -K 2 -", "k=2", true)]
    [TestCase("-apiKey abc", "apikey=abc", false)]
    public void TheCommandLine(string typed, string expected, bool skipped)
    {
        var importer = new CommandLineArgumentImporter();
        importer.ImportArguments(typed.Split(' '));
        Assert.That(string.Join(' ', importer.arguments.Select(static pair => $"{pair.Key}={pair.Value}")), Is.EqualTo(expected));
        Assert.That(importer.SkippedAnArgument, Is.EqualTo(skipped));
        Assert.That(Engine.Messages, Has.None.Matches<LogMessage>(static message => message.Text.Contains("abc")), "secrets stay out of the log");
    }

    [TestCase("-VerboseStartup", true)]
    [TestCase("-windowed", false)]
    public void EveryStepIsToldIfAsked(string argument, bool told)
    {
        StartGame(argument);
        Assert.That(Engine.Messages.Exists(static message => message.Text == "Game.OnAwake: Accessing account ..."), Is.EqualTo(told));
    }

    [Test]
    public void TheTitleStandsInTheFourthFrame()
    {
        // Not StartGame, which would run on to Done: here the frames themselves are counted.
        StartScene.Build();
        Step(3);
        Assert.That(Game.Global.GameState, Is.Null);
        Step();
        Assert.That(Game.Global.GameState, Is.EqualTo(Database.Global.gameState_showingTitleScreen));
    }

    [Test]
    public void DamagedFilesAreKeptAndToldOnce()
    {
        byte[] account = AccountWith(deaths: 7);
        // Just one version was ever written, so the seven deaths must be read out of these twelve
        // bytes.
        Files.Write("Account.cv2", account[..12]);
        Files.Write("Options.Local.ini", new byte[20]);
        StartGame();

        Assert.That(Game.Global.account.totalDeaths, Is.EqualTo(7), "what could be read goes on");
        Assert.That(Files.Read("Account.cv2.damaged"), Is.EqualTo(account[..12]));
        Assert.That(Files.Read("Options.Local.ini.damaged"), Is.EqualTo(new byte[20]));
        Assert.That(Alerts, Has.Count.EqualTo(1));
        Assert.That(Alerts[0], Does.Contain("Account.cv2").And.Contain("Options.Local.ini"));

        // Alerts looks through all messages, so the first alert has to go before loading,
        // importing and telling are run once more in that order.
        Engine.Messages.Clear();
        App.Global.fileSystem.Clear_ThenLoadFilesFromDiskOrCloud();
        Game.Global.ImportAccountAndOptionsFromFileSystem();
        App.Global.fileSystem.TellPlayerAboutTroubles();
        Assert.That(Alerts, Is.Empty, "the next start finds nothing wrong");
    }

    [Test]
    public void TheAccountFromBeforeTheLastSaveIsBetterThanADamagedOne()
    {
        Files.Write("Account.cv2", AccountWith(deaths: 7));
        // The second write turns the sound account into the previous version, which startup is to
        // fall back on.
        Files.Write("Account.cv2", [1, 200]);
        StartGame();
        Assert.That(Game.Global.account.totalDeaths, Is.EqualTo(7));
        Assert.That(Files.Read("Account.cv2"), Is.EqualTo(AccountWith(deaths: 7)), "it stands in its place again");
    }

    [Test]
    public void AFolderThatCannotBeWrittenTo()
    {
        // A plain file takes the folder's path, so the directory cannot be created. The game must
        // still reach its title and tell the player once.
        Directory.Delete(Files.DataFolder);
        System.IO.File.WriteAllText(Files.DataFolder, "in the way");
        ExpectError("CreateSavefileDirectory");
        StartGame();
        Assert.That(Game.Global.GameStateStackContainsGameState(Database.Global.gameState_showingTitleScreen), Is.True);
        Assert.That(Alerts, Has.Count.EqualTo(1));
    }

    private static byte[] AccountWith(uint deaths) => new File(new Account { totalDeaths = deaths }).bytes;
}
