/*
 * Checks the queue of alerts, the game states that come and go with them, and the ways to answer.
 * Queue plays short scripts: Make builds an alert from each word, KindOf gives its identity, and
 * after each step the stack of game states is compared with the alert that is shown. The other
 * tests use Notes as buttons, which write a word into the list done and close the alert. So done
 * tells which answers ran, in what order and how often. Forget empties it before each test.
 */
namespace Cindervale.Tests;

/// <summary>One alert after the other, and nothing left behind.</summary>
public sealed class AlertTests : GameTest
{
    private static AlertBox Box => Game.alertBox;

    /// <summary>
    /// Outlives a single test when NUnit uses one instance of the class for all of them, which is
    /// its default.
    /// </summary>
    private readonly List<string> done = [];

    /// <summary>
    /// The same word is the label of the button and the entry in the list, so a test can click
    /// "Stay" and then look for "Stay".
    /// </summary>
    private sealed class Note(List<string> into, string what) : Action
    {
        public override string ConfirmText => what;

        public override void ExecuteAction()
        {
            // Noted before the alert is dismissed, since dismissing may already bring up the next
            // one.
            into.Add(what);
            Game.alertBox.DismissCurrentAlert();
        }
    }

    [SetUp]
    public void Forget() => done.Clear();

    /// <summary>
    /// A letter is an alert without identity, "C" and "S" are connecting and saving. Each brings a state of the game: "~" none, "^" another one. ">" shows one
    /// of its kind when it is closed. "!" dismisses, "-C" takes back all of a kind, "R" resets. After every step the stack holds what is shown, and nothing
    /// else.
    /// </summary>
    [TestCase("a b", "a", "b", TestName = "the second one waits")]
    [TestCase("a b !", "b", "", TestName = "the next one follows")]
    [TestCase("a b ! !", "", "", TestName = "after the last one there is none")]
    [TestCase("a~ b^ c !", "b^", "c", TestName = "each brings its own state")]
    [TestCase("C1 C2", "C2", "", TestName = "one of the same kind takes its place")]
    [TestCase("a C1 b C2", "a", "C2 b", TestName = "also in the queue")]
    [TestCase("a C1 S1 C2 !", "C2", "S1", TestName = "and keeps that place")]
    [TestCase("C1 a b -C", "a", "b", TestName = "what is taken back makes room")]
    [TestCase("a C1 b -C", "a", "b", TestName = "what waits can be taken back")]
    [TestCase("a C1 b c S1 -g", "C1", "S1", TestName = "all without identity at once")]
    [TestCase("a C1 -C -g", "", "", TestName = "everything can be taken back")]
    [TestCase("a> b !", "b", "a!", TestName = "one that is closed may lead to another one")]
    [TestCase("a> C1 b^ R", "", "", TestName = "after a reset there is none")]
    public void Queue(string steps, string shown, string waiting)
    {
        // For "a C1 S1 C2 !", a is shown while C1 and S1 wait. C2 takes the place of C1, ahead of
        // S1, and after the dismissal C2 is shown and S1 waits.
        foreach (string step in steps.Split(' '))
        {
            if (step == "!")
                Box.DismissCurrentAlert();
            else if (step == "R")
                Box.HardReset();
            else if (step[0] == '-')
                Box.ClearAlertsWithID(KindOf(step[1]));
            else
                Make(step).ShowAlert();
            // Checked before the game takes its step: the stack has to be right as soon as the
            // call returns, not a frame later.
            AssertNoStateIsLeftBehind();
            Step();
        }

        // No alert counts as an empty title, the way the cases write it.
        Assert.That(Box.currentAlert?.title ?? "", Is.EqualTo(shown));
        // Splitting an empty text would still give one entry; without the option it would cost a
        // dismissal and compare a title with nothing.
        foreach (string next in waiting.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            Box.DismissCurrentAlert();
            Assert.That(Box.currentAlert?.title, Is.EqualTo(next));
            AssertNoStateIsLeftBehind();
        }
        // Closes the last one. In the cases that end without an alert there is nothing to close,
        // and the call has to bear that.
        Box.DismissCurrentAlert();
        Run(seconds: 0.5f);
        Assert.That(Box.IsVisibleAtAll, Is.False);
        AssertNoStateIsLeftBehind();
    }

    /// <summary>
    /// The first letter gives the kind, the last one the state and what follows; the whole word is
    /// the title. So "b^" is without identity and brings the cutscene prompt, while "C1" is about
    /// connecting and brings the splash box.
    /// </summary>
    private static Alert Make(string title) => new(title, "", Alert.GetAction_DismissAlert())
    {
        id = KindOf(title[0]),
        correspondingGameState = title[^1] switch { '~' => null, '^' => Database.gameState_promptingToSkipCutscene, _ => Database.gameState_viewingSplashBox },
        onDismissedAction = title[^1] == '>' ? new ShowNext(title[0]) : null,
    };

    private sealed class ShowNext(char kind) : Action
    {
        /// <summary>
        /// From "a&gt;" comes "a!". Its last letter is no longer "&gt;", so it leads to no further
        /// alert.
        /// </summary>
        public override void ExecuteAction() => Make(kind + "!").ShowAlert();
    }

    private static void AssertNoStateIsLeftBehind()
    {
        var expected = new List<GameState> { Database.gameState_showingTitleScreen };
        // An alert adds the state of the box and its own, if it has one; OfType drops the null.
        // With the title screen below, "a~" gives two states and "b^" three.
        if (Box.currentAlert is { } alert)
            expected.AddRange(new[] { alert.correspondingGameState, Database.gameState_viewingAlertBox }.OfType<GameState>());
        foreach (var state in expected)
            Assert.That(state.IsOnStack, state.Name);
        // The loop shows that the expected states are there; the equal count then rules out
        // others.
        Assert.That(Game.TotalGameStatesInStack, Is.EqualTo(expected.Count), Game.GameStatesAsString);
    }

    /// <summary>
    /// Any other letter is Generic, so "-g" takes back a and b alike, though no alert is called g.
    /// </summary>
    private static AlertID KindOf(char letter) => letter switch { 'C' => AlertID.ConnectingToServer, 'S' => AlertID.SavingCharacters, _ => AlertID.Generic };

    [TestCase(KeyCode.Escape, "Stay")]
    [TestCase(KeyCode.Return, "Go")]
    public void KeysAnswer(KeyCode key, string answer)
    {
        // The first action is the one for Escape, the second the one for Return.
        new Alert("Well?", "", new Note(done, "Stay"), new Note(done, "Go")).ShowAlert();
        Run(seconds: 0.5f);
        Press(key);
        Step(3);
        Assert.That(done, Is.EqualTo([answer]));
        // It may still be fading out after three steps, so only showing and fading in are ruled
        // out.
        Assert.That(Box.IsFadingInOrShowing, Is.False);
    }

    [Test]
    public void AClickAnswersAndReachesNothingBehind()
    {
        new Alert("Well?", "", new Note(done, "Stay"), new Note(done, "Go")).ShowAlert();
        Run(seconds: 0.5f);
        Click("Stay");
        Step(3);
        Assert.That(done, Is.EqualTo(["Stay"]));
        // The title screen lies behind the button. Had the click reached it as well, another state
        // could be on top now.
        Assert.That(Game.GameState, Is.EqualTo(Database.gameState_showingTitleScreen));
    }

    /// <summary>The window can be closed at any moment; what its buttons said last was about something else.</summary>
    [Test]
    public void AQuestionHasItsOwnButtonsAlsoWhileASceneFades()
    {
        new Alert("Seen enough?", "", new Note(done, "Resume"), new Note(done, "Skip")).ShowAlert();
        Run(seconds: 0.5f);
        Click("Skip");
        Step(3);
        Game.cutscene.BeginFadingToBlack(CutsceneFinishType.Natural);
        new Alert("Leave the game?", "", new Note(done, "Stay"), new Note(done, "Go")).ShowAlert();
        // The scene is cut off while the second question is open. That must neither close it nor
        // give it back the words and actions of the first.
        Game.cutscene.HardResetCutscene();
        Run(seconds: 0.5f);
        Click("Stay");
        Step(3);
        Assert.That(done, Is.EqualTo(["Skip", "Stay"]));
    }

    [Test]
    public void ADelayedActionRunsOnceWhenItsTimeHasCome()
    {
        new Alert("First", "", Alert.GetAction_DismissAlert()).ShowAlert();
        // Nobody presses anything here: with a delay the action runs by itself.
        new Alert("Saving", "", new Note(done, "saved"), delay: 0.2f).ShowAlert();
        Run(seconds: 1f);
        // A second is five times the delay, so the time may count only from when the alert is
        // shown.
        Assert.That(done, Is.Empty, "it still waits behind the first");
        Box.DismissCurrentAlert();
        Run(seconds: 1f);
        // One entry after another full second also shows that the action isn't repeated.
        Assert.That(done, Is.EqualTo(["saved"]));
    }

    [Test]
    public void AnAlertThatLeadsToTheTitleTakesTheOthersWithIt()
    {
        new Alert("Lost", "", Alert.GetAction_DismissAlert()) { returnToTitleScreenInsteadOfClosing = true }.ShowAlert();
        new Alert("More", "", Alert.GetAction_DismissAlert()).ShowAlert();
        // This puts the return to the title on the stack at once; the alert that waits must not
        // come up on the way there.
        Box.DismissCurrentAlert();
        Assert.That(Database.gameState_returningToTitleScreen.IsOnStack);
        Engine.RunUntil(static () => Game.GameState == Database.gameState_showingTitleScreen);
        Assert.That(Box.IsVisibleAtAll, Is.False);
    }

    [Test]
    public void ALongTextIsReadToItsEnd()
    {
        var box = Game.scrollableAlertBox;
        // Sixty short lines, more than fit on the screen. They are set before the box is shown.
        box.text_body.Text = string.Join('\n', Enumerable.Range(1, 60));
        box.ShowSplashBox(playSoundEffect: false, newRevealSlowly: false, SplashBoxMode.BackerSignScrawl);
        Run(seconds: 0.5f);
        // Pixels count upwards from the lower edge, so a negative minimum lies below the screen.
        // Scrolling down moves the text up until its end is above zero.
        Assert.That(box.text_body.Rect.PixelBox.Min.Y, Is.Negative, "the end lies below the screen");
        Engine.Devices.Hold(KeyCode.Down);
        Run(seconds: 2f);
        Assert.That(box.text_body.Rect.PixelBox.Min.Y, Is.Positive);
        Engine.Devices.Release(KeyCode.Down);
        Press(KeyCode.Return);
        Run(seconds: 0.5f);
        // The cast gives both tuples the same type.
        Assert.That((box.IsActive, Game.GameState), Is.EqualTo((false, (GameState)Database.gameState_showingTitleScreen)));
    }
}
