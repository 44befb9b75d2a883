/*
 * Floods the log with one message while there is an OutputLogger but no game, then checks that a
 * different message still gets into it.
 */
namespace Cindervale.Tests;

public sealed class EarlyOutputLogTests : EngineTest
{
    [Test]
    public void WhatRepeatsBeforeTheGameIsThereDoesNotEndInItself()
    {
        new SceneObject("OutputLogger").Add<OutputLogger>();
        // With a game, some 150 repeats bring on the overflow handling that forces it to quit; 400
        // go well past that.
        for (int i = 0; i < 400; i++)
            Log.Warn("again");
        Log.Warn("and on");
        Assert.That(OutputLogger.Global.GetLogContents_CurrentSession(), Does.Contain("and on"));
    }
}
