/*
 * Tests that the console keeps a limited number of messages, writes them only while it is open,
 * and keeps its keys from the game behind it.
 */
namespace Cindervale.Tests;

public sealed class DevConsoleTests : GameTest
{
    private static DevConsole Console => Game.Global.devConsole;

    [Test]
    public void ShowsTheLastSixtyMessagesAndTakesAllKeys()
    {
        Step(); // keys are heard from the second frame of a state on
        ExpectError("the kettle");
        Log.Error("the kettle <size=400> boils");
        // One error, these 58 and the line logged by F2 make 60. One more pushes out just the
        // oldest, the kettle, and message 0 stays.
        for (int i = 0; i < 58; i++)
            Log.Info($"message {i}.");
        Assert.That(Console.Text, Is.Empty, "nothing is written for nobody");

        Press(KeyCode.F2); // logs the states of the game: the sixtieth
        Step(30);
        // The brackets inside a message are replaced by wide ones, so logged text cannot act as
        // markup, while the console's own colour tag still does.
        Assert.That(Console.Text, Does.Contain("<color=#e00000>").And.Contain("the kettle ＜size=400＞ boils").And.Contain("message 57."));
        Log.Info("one more");
        Step(2);
        Assert.That(Console.Text, Does.Not.Contain("kettle").And.Contain("message 0.").And.Contain("one more"));

        var state = Game.Global.GameState;
        Press(KeyCode.Return);
        Assert.That(Game.Global.GameState, Is.EqualTo(state), "the title behind it hears nothing");
        Press(KeyCode.Escape);
        Step(30);
        Assert.That(Console.IsVisibleAtAll, Is.False);
        Assert.That(Game.Global.GameState, Is.EqualTo(state), "the key that closed it closed nothing else");
    }
}
