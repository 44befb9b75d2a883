namespace Cindervale.Tests;

/// <summary>The way from the first picture into a run, by keys, pad and mouse.</summary>
public sealed class TitleTests : GameTest
{
    private static TitleScreen Title => Game.titleScreen;
    private static bool ARunHasBegun => Game.currentGameStruct.netIDDatabase.playerStructs.Count > 0;

    private void SkipIntro()
    {
        Engine.RunUntil(() =>
        {
            Press(KeyCode.Space);
            return Title.IsShowingButtons;
        });
        Step(2);
    }

    [Test]
    public void TheIntroEndsByItself()
    {
        Engine.RunUntil(static () => Title.IsShowingButtons, withinSeconds: 20f);
        Assert.That(Engine.SoundsPlayed.Count(static sound => sound == "title_letter"), Is.EqualTo(11));
        Assert.That(Engine.FindText("Play"), Is.Not.Null);
    }

    [Test]
    public void AKeyAButtonOrAClickPlays([Values("key", "pad", "mouse")] string device)
    {
        SkipIntro();
        if (device == "key")
            Press(KeyCode.Return);
        else if (device == "mouse")
            Click("Play");
        else
            PressPad(PadControl.South);
        Step(3);
        Assert.That(ARunHasBegun);
    }

    private void PressPad(PadControl control)
    {
        var pad = Engine.Devices.AttachPad("Pad");
        Step(5);
        pad.Press(control);
        Step();
    }

    /// <summary>It must neither vanish without a word nor bar the way.</summary>
    [TestCase(true, TestName = "a damaged run goes on as it was before the last save")]
    [TestCase(false, TestName = "without that, a new one begins and the player hears why")]
    public void ADamagedRun(bool hasBackup)
    {
        var file = Game.gameSetup.CreateNewGame(GameSetupMode.Singleplayer, 1, Database.DefaultRuleset.ID)!;
        file.bytes = file.bytes[..900];
        App.Global.fileSystem.AddOrReplaceFile(file, commitFile: true, out _);
        string backup = Files.PathOf(file.NameWithExtension) + ".bak";
        if (!hasBackup)
            System.IO.File.Delete(backup);
        SkipIntro();
        Press(KeyCode.Return);
        Engine.RunUntil(static () => Game.GameState == Database.gameState_viewingAlertBox);
        Assert.That(Game.lastSavedGameFileLoaded!.NameWithExtension, Is.EqualTo(hasBackup ? "SavedGame.001.cv2" : "SavedGame.002.cv2"));
        Assert.That(Game.alertBox.currentAlert?.title, Is.EqualTo(hasBackup ? "Damaged files" : "Damaged run"));
        Assert.That(Files.Read(hasBackup ? "SavedGame.001.cv2.damaged" : "SavedGame.001.cv2"), Has.Length.EqualTo(900));
    }

    [Test]
    public void PlayGoesOnWithTheNewestRun()
    {
        Game.gameSetup.seed = "old";
        Game.gameSetup.CreateNewGame(GameSetupMode.Singleplayer, 1, Database.DefaultRuleset.ID);
        Run(seconds: 2f);
        Game.gameSetup.seed = "new";
        var newest = Game.gameSetup.CreateNewGame(GameSetupMode.Singleplayer, 1, Database.DefaultRuleset.ID);
        SkipIntro();
        Press(KeyCode.Return);
        Assert.That(Game.lastSavedGameFileLoaded, Is.SameAs(newest));
    }

    [Test]
    public void EveryWayLeadsToAButton()
    {
        SkipIntro();
        foreach (var key in new[] { KeyCode.Up, KeyCode.Up, KeyCode.Down, KeyCode.Down, KeyCode.Left, KeyCode.Left, KeyCode.Right, KeyCode.Right, KeyCode.Down })
            Press(key);
        Press(KeyCode.Return);
        Step();
        Assert.That(Game.alertBox.currentAlert?.id, Is.EqualTo(AlertID.ExitApp), "an odd number of steps between two buttons ends on the second");
    }

    /// <summary>An edition with a games service, and without a button that leaves the game.</summary>
    private sealed class PlatformWithService : Platform
    {
        public bool isSignedIn;

        public override bool SupportsMidGameSignIn => true;
        public override bool IsHookedAndReady => isSignedIn;
        public override string AccountDisplayName => "<b>Ogre";
        public override void StartStartingForStartup() { }
        public override void PickAndSetBestResolution() { }
        protected override IEnumerable<ScreenMode> FindResolutions() => [];

        public override void PromptUserToSignIn()
        {
            isSignedIn = true;
            Title.ShowUserInfoPanel();
        }
    }

    [Test]
    public void WhoHasSignedInIsNamedAndNotAskedAgain()
    {
        App.Global.currentPlatform = Make("platform", default, new PlatformWithService()).Get<PlatformWithService>()!;
        Title.ShowSignInButton();
        SkipIntro();
        Press(KeyCode.Down);
        Press(KeyCode.Return);
        Step();
        Assert.That((Engine.FindText("＜b＞Ogre") != null, Engine.FindText("Sign in") != null), Is.EqualTo((true, false)));
        foreach (var key in new[] { KeyCode.Up, KeyCode.Down, KeyCode.Left, KeyCode.Right, KeyCode.Return })
            Press(key);
        Step();
        Assert.That(ARunHasBegun, "only one button is left");
    }

    [TestCase("The keep is open.", true)]
    [TestCase("<!DOCTYPE><HTML>Log in to this network</HTML>", false, TestName = "a page of somebody else's is no news")]
    [TestCase(".", false, TestName = "no news")]
    public void NewsAreShownOnceTheTitleStands(string answer, bool isShown)
    {
        StringConsts.WebsiteAddress = "https://example.org";
        Engine.Network.Answer = (_, _) => answer;
        Title.OnLanguageChanged();
        StringConsts.WebsiteAddress = "";
        SkipIntro();
        Run(seconds: 2f);
        Assert.That(Engine.FindText(answer) != null && answer.Length > 1, Is.EqualTo(isShown));
    }
}
