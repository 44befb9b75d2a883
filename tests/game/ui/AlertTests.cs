namespace Cindervale.Tests;

/// <summary>One alert after the other, and nothing left behind.</summary>
public sealed class AlertTests : GameTest
{
    private static AlertBox Box => Game.alertBox;

    private readonly List<string> done = [];

    private sealed class Note(List<string> into, string what) : Action
    {
        public override string ConfirmText => what;

        public override void ExecuteAction()
        {
            into.Add(what);
            Game.alertBox.DismissCurrentAlert();
        }
    }

    [SetUp]
    public void Forget() => done.Clear();

    /// <summary>A letter is an alert without identity, "c" and "s" with a capital are connecting and saving; "!" dismisses, "-C" takes back all of a kind.</summary>
    [TestCase("a b", "a", "b", TestName = "the second one waits")]
    [TestCase("a b !", "b", "", TestName = "the next one follows")]
    [TestCase("a b ! !", "", "", TestName = "after the last one there is none")]
    [TestCase("C1 C2", "C2", "", TestName = "one of the same kind takes its place")]
    [TestCase("a C1 b C2", "a", "C2 b", TestName = "also in the queue")]
    [TestCase("a C1 S1 C2 !", "C2", "S1", TestName = "and keeps that place")]
    [TestCase("C1 a b -C", "a", "b", TestName = "what is taken back makes room")]
    [TestCase("a C1 b -C", "a", "b", TestName = "what waits can be taken back")]
    [TestCase("a C1 b c -g", "C1", "", TestName = "all without identity at once")]
    [TestCase("a C1 -C -g", "", "", TestName = "everything can be taken back")]
    public void Queue(string steps, string shown, string waiting)
    {
        foreach (string step in steps.Split(' '))
        {
            if (step == "!")
                Box.DismissCurrentAlert();
            else if (step[0] == '-')
                Box.ClearAlertsWithID(KindOf(step[1]));
            else
                new Alert(step, "", Alert.GetAction_DismissAlert()) { id = KindOf(step[0]), correspondingGameState = Database.gameState_viewingSplashBox }.ShowAlert();
            Step();
        }

        Assert.That(Box.currentAlert?.title ?? "", Is.EqualTo(shown));
        Assert.That(Database.gameState_viewingAlertBox.IsOnStack, Is.EqualTo(shown.Length > 0));
        Assert.That(Database.gameState_viewingSplashBox.IsOnStack, Is.EqualTo(shown.Length > 0), "the state that came with the alert");
        foreach (string next in waiting.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            Box.DismissCurrentAlert();
            Assert.That(Box.currentAlert?.title, Is.EqualTo(next));
        }
        Box.DismissCurrentAlert();
        Run(seconds: 0.5f);
        Assert.That(Box.IsVisibleAtAll, Is.False);
        Assert.That(Game.GameState, Is.EqualTo(Database.gameState_showingTitleScreen));
    }

    private static AlertID KindOf(char letter) => letter switch { 'C' => AlertID.ConnectingToServer, 'S' => AlertID.SavingCharacters, _ => AlertID.Generic };

    [TestCase(KeyCode.Escape, "Stay")]
    [TestCase(KeyCode.Return, "Go")]
    public void KeysAnswer(KeyCode key, string answer)
    {
        new Alert("Well?", "", new Note(done, "Stay"), new Note(done, "Go")).ShowAlert();
        Run(seconds: 0.5f);
        Press(key);
        Step(3);
        Assert.That(done, Is.EqualTo([answer]));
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
        Assert.That(Game.GameState, Is.EqualTo(Database.gameState_showingTitleScreen));
    }

    [Test]
    public void ADelayedActionRunsOnceWhenItsTimeHasCome()
    {
        new Alert("First", "", Alert.GetAction_DismissAlert()).ShowAlert();
        new Alert("Saving", "", new Note(done, "saved"), delay: 0.2f).ShowAlert();
        Run(seconds: 1f);
        Assert.That(done, Is.Empty, "it still waits behind the first");
        Box.DismissCurrentAlert();
        Run(seconds: 1f);
        Assert.That(done, Is.EqualTo(["saved"]));
    }

    [Test]
    public void AnAlertThatLeadsToTheTitleTakesTheOthersWithIt()
    {
        new Alert("Lost", "", Alert.GetAction_DismissAlert()) { returnToTitleScreenInsteadOfClosing = true }.ShowAlert();
        new Alert("More", "", Alert.GetAction_DismissAlert()).ShowAlert();
        Box.DismissCurrentAlert();
        Assert.That(Database.gameState_returningToTitleScreen.IsOnStack);
        Engine.RunUntil(static () => Game.GameState == Database.gameState_showingTitleScreen);
        Assert.That(Box.IsVisibleAtAll, Is.False);
    }

    [Test]
    public void NobodyIsLockedIn()
    {
        new Alert { title = "Oops", description = "No way out?" }.ShowAlert();
        Run(seconds: 0.5f);
        Press(KeyCode.Return);
        Run(seconds: 0.5f);
        Assert.That(Box.IsVisibleAtAll, Is.False);
    }
}
