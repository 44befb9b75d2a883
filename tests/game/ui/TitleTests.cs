/*
 * Leads the title screen from its intro to its buttons and on into a run, the menu or an alert.
 * Most tests call SkipIntro first, because the buttons can only be used once the intro is over,
 * and then press keys themselves or let Choose walk to a button by its text. PlatformWithService
 * takes the place of the current platform where signing in is tested, and a prepared network
 * answer takes the place of the news.
 */
namespace Cindervale.Tests;

/// <summary>The way from the first picture into a run, by keys, pad and mouse.</summary>
public sealed class TitleTests : GameTest
{
    private static TitleScreen Title => Game.titleScreen;
    private static bool ARunHasBegun => Game.currentGameStruct.netIDDatabase.playerStructs.Count > 0;

    private void SkipIntro()
    {
        // Space is pressed anew on each round until the buttons show, so it does not matter how
        // many presses the intro takes.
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
        // A pad is attached only for its own case; in the others this stays null, and the branch
        // that presses it is not reached.
        var pad = device == "pad" ? Engine.Devices.AttachPad("Pad") : null;
        Step(5);
        // Two buttons follow each other on the way into a run. Only the mouse needs their names;
        // Return and the pad press whatever is selected, so these cases also check that the right
        // button is selected beforehand.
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

    private void Choose(string button)
    {
        Engine.RunUntil(() =>
        {
            // The text is read again after the press, so the search stops on the button it has
            // just reached and Return does not hit the one after it. Some button has to be
            // selected before this is called.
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
        // Pushes the selection to and fro in all four directions. Choose works afterwards only if
        // a button is still selected.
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

    /// <summary>An edition with a games service, and without a button that leaves the game.</summary>
    private sealed class PlatformWithService : Platform
    {
        public bool isSignedIn;

        public override bool SupportsMidGameSignIn => true;
        public override bool IsHookedAndReady => isSignedIn;
        /// <summary>
        /// The name holds a tag on purpose: the test expects it on the screen with full-width
        /// brackets, as plain text and not as bold type.
        /// </summary>
        public override string AccountDisplayName => "<b>Ogre";
        public override void StartStartingForStartup() { }
        public override void PickAndSetBestResolution() { }
        protected override IEnumerable<ScreenMode> FindResolutions() => [];

        public override void PromptUserToSignIn()
        {
            // Signing in succeeds at once, and the title is told to show the user within the same
            // call.
            isSignedIn = true;
            Title.ShowUserInfoPanel();
        }
    }

    [Test]
    public void WhoHasSignedInIsNamedAndNotAskedAgain()
    {
        // The platform has to be exchanged before the title is asked for its sign-in button.
        App.Global.currentPlatform = Make("platform", default, new PlatformWithService()).Get<PlatformWithService>()!;
        Title.ShowSignInButton();
        SkipIntro();
        Choose("Sign in");
        Assert.That((Engine.FindText("＜b＞Ogre") != null, Engine.FindText("Sign in") != null), Is.EqualTo((true, false)));
        // The button that was just used is gone, so the arrows and Return must still find another
        // one to act on.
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
        // The address is filled in only around OnLanguageChanged, which makes the title ask for
        // its news, and is emptied again at once.
        Makers.WebService = "https://example.org";
        Engine.Network.Answer = (_, _) => answer;
        Title.OnLanguageChanged();
        Makers.WebService = "";
        SkipIntro();
        Run(seconds: 2f);
        Assert.That(Engine.FindText(answer) != null && answer.Length > 1, Is.EqualTo(isShown));
    }
}
