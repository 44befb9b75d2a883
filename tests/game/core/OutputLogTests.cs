/*
 * Tests the log file of a real game: how repeated messages are cut short, what an error adds, and
 * what survives into the next session. Messages go in through the static Log, and the OutputLogger
 * of the scene writes them. The tests read the text back through Written. Too many repeats put a
 * state on the stack that ends the program.
 */
namespace Cindervale.Tests;

public sealed class OutputLogTests : GameTest
{
    private static string Written => OutputLogger.Global.GetLogContents_CurrentSession()!;

    /// <summary>
    /// A text that occurs twice splits the log into three pieces, hence the minus one.
    /// </summary>
    private static int Count(string text) => Written.Split(text).Length - 1;

    private static void Say(string text, int times)
    {
        for (int i = 0; i < times; i++)
            Log.Warn(text);
    }

    [Test]
    public void WhatRepeatsIsWrittenTwiceAndFinallyEndsTheGame()
    {
        // Of 150 equal messages two are written, followed by one note that the message repeats.
        // The limit isn't reached yet.
        Say("again", 150);
        Assert.That((Count("again"), Count("[[[ ^ REPEATING MESSAGE...")), Is.EqualTo((2, 1)));
        Assert.That(Database.gameState_forceQuittingDueToError.IsOnStack, Is.False);

        // These two go over the limit. The note is written once, and the state that quits is on
        // the stack at once.
        Say("again", 2);
        Assert.That(Count("OVERFLOW PREVENTION"), Is.EqualTo(1));
        Assert.That(Database.gameState_forceQuittingDueToError.IsOnStack, Is.True);
        // The program gives up by itself within this time, and its exit code must tell of a
        // failure.
        Engine.Run(seconds: 31f);
        Assert.That(Application.ExitCode, Is.Not.Zero);
    }

    [Test]
    public void AnErrorTellsWhatTheGameWasDoing()
    {
        ExpectError("broken");
        // The prefix in the message isn't repeated: the line bears the log's own ERROR mark, then
        // the bare text. The states on the stack follow, to show where it happened.
        Log.Error("ERROR: broken");
        Assert.That(Written,
            Does.Match(@"\d+:\d\d:\d\d, Frame \d+, ERROR »  broken").And.Contain("CRITICAL ERROR").And.Contain("GameStates: GameState_ShowingTitleScreen"));
    }

    /// <summary>The log drops what repeats. Whoever wants to hear of errors hears of it all the same, but not in every frame.</summary>
    [Test]
    public void EachErrorIsToldHoweverOftenItComes()
    {
        ExpectError("again and again");
        App.Global.options.showErrorMessages.SetEnabled(true, saveToDisk: false);
        // Four bursts of three frames each, 20 seconds apart. The sound is heard 4 times and not
        // 12, so errors in successive frames count as one, and a later burst is told again.
        for (int i = 0; i < 4; i++)
        {
            for (int frame = 0; frame < 3; frame++)
            {
                Log.Error("again and again");
                Step();
            }

            Run(seconds: 20f);
        }

        Assert.That(Engine.SoundsPlayed.Count(static sound => sound == "fatal_error"), Is.EqualTo(4));
    }

    [Test]
    public void AFullDiskHurtsNobody()
    {
        System.IO.File.Delete(OutputLogger.Global.FilePath);
        // A folder with the name of the log file makes writing fail without filling a disk.
        Directory.CreateDirectory(OutputLogger.Global.FilePath);
        Assert.DoesNotThrow(static () => Log.Warn("into the void"));
    }

    [Test]
    public void TheLogOfTheLastSessionIsKept()
    {
        Log.Info("the last words");
        // Destroying the logger ends its session. The next one must put the old text aside before
        // it starts its own log.
        OutputLogger.Global.Object.Destroy();
        Step();
        new SceneObject("OutputLogger").Add<OutputLogger>();
        Assert.That(OutputLogger.Global.GetLogContents_PreviousSession(), Does.Contain("the last words"));
        Assert.That(Written, Does.Not.Contain("the last words"));
    }
}
