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
        var pad = device == "pad" ? Engine.Devices.AttachPad("Pad") : null;
        Step(5);
        foreach (string button in new[] { "Play", "Start" })
        {
            if (device == "key")
                Press(KeyCode.Return);
            else if (device == "mouse")
                Click(button);
            else
                pad!.Press(PadControl.South);
            Run(seconds: 0.5f);
        }

        Assert.That(ARunHasBegun);
    }

    [Test]
    public void ANewRunIsWhatItsPageSays()
    {
        SkipIntro();
        Choose("Play");
        Run(seconds: 1f);
        string[] said = [.. new Action_EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID).Cards.Select(static card => card.Name)];
        Assert.That(said, Is.SubsetOf(Engine.Texts));
        Press(KeyCode.Return);
        Engine.RunUntil(static () => ARunHasBegun);
        var run = Game.currentGameStruct;
        var hero = run.netIDDatabase.playerStructs.At(0).Value.CreatureStruct!;
        Assert.That(said, Is.EqualTo([run.gameMode.Name, run.difficultyMode.Name, CharacterClass.Get(hero.characterClassID)!.Pair!.DefaultName]));
    }

    [Test]
    public void WhoeverWentBackOnceTooOftenStays()
    {
        SkipIntro();
        Press(KeyCode.Escape);
        Run(seconds: 0.5f);
        Assert.That(Game.alertBox.IsShowingAlertWithID(AlertID.ExitApp));
        Press(KeyCode.Return);
        Run(seconds: 0.5f);
        Assert.That(Game.GameState, Is.EqualTo(Database.gameState_showingTitleScreen));
    }

    private void Choose(string button)
    {
        Engine.RunUntil(() =>
        {
            if (Title.currentButton!.VisibleText != button)
                Press(KeyCode.Right);
            return Title.currentButton.VisibleText == button;
        });
        Press(KeyCode.Return);
        Step();
    }

    [Test]
    public void EveryWayLeadsToAButton()
    {
        SkipIntro();
        foreach (var key in new[]
        {
            KeyCode.Up, KeyCode.Up, KeyCode.Down, KeyCode.Down, KeyCode.Left, KeyCode.Left, KeyCode.Right, KeyCode.Right, KeyCode.Down,
        })
        {
            Press(key);
        }

        Choose("Quit");
        Assert.That(Game.alertBox.currentAlert?.id, Is.EqualTo(AlertID.ExitApp));
    }

    /// <summary>Options, the second row, and on to the page beside them, as fast as fingers are.</summary>
    [Test]
    public void NobodyWaitsForAPageThatComesOrGoes()
    {
        SkipIntro();
        Choose("Options");
        Assert.That(Game.canvasMenu.IsSlidingIn);
        Press(KeyCode.Down);
        Assert.That(Game.canvasMenu.CurrentCategory!.CurrentSelectedItemIndex, Is.EqualTo(1));
        Step(2);
        Press(KeyCode.Escape);
        Step(); // is let go: the page begins to close
        Press(KeyCode.Right);
        Press(KeyCode.Return);
        Run(seconds: 0.5f);
        Assert.That((Title.currentButton!.VisibleText, Game.canvasMenu.IsShowingAndNotSliding), Is.EqualTo(("About", true)));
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
        Choose("Sign in");
        Assert.That((Engine.FindText("＜b＞Ogre") != null, Engine.FindText("Sign in") != null), Is.EqualTo((true, false)));
        foreach (var key in new[] { KeyCode.Up, KeyCode.Down, KeyCode.Left, KeyCode.Right, KeyCode.Return })
            Press(key);
        Step();
        Assert.That(Game.canvasMenu.IsActive, "whatever is left leads into the menu");
    }

    [TestCase("The keep is open.", true)]
    [TestCase("<!DOCTYPE><HTML>Log in to this network</HTML>", false, TestName = "a page of somebody else's is no news")]
    [TestCase(".", false, TestName = "no news")]
    public void NewsAreShownOnceTheTitleStands(string answer, bool isShown)
    {
        Makers.WebService = "https://example.org";
        Engine.Network.Answer = (_, _) => answer;
        Title.OnLanguageChanged();
        Makers.WebService = "";
        SkipIntro();
        Run(seconds: 2f);
        Assert.That(Engine.FindText(answer) != null && answer.Length > 1, Is.EqualTo(isShown));
    }
}
