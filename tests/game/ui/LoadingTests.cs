/*
 * Starts the loading scene with a callback that builds the game, and follows it until the title
 * takes over, a press ends it or the start fails. There is no game at the beginning, so each test
 * calls LoadingScene.Begin itself and, unless the start is meant to fail, waits for Game.Global
 * before touching anything of the game.
 */
namespace Cindervale.Tests;

/// <summary>The first screen, while there is no game yet.</summary>
public sealed class LoadingTests : EngineTest
{
    [Test]
    public void TheGameIsBuiltBehindTheFirstPictureAndTheTitleWaitsForTheLast()
    {
        // Stays -1 if the callback is never run, which then fails the check below as well.
        int framesBefore = -1;
        LoadingScene.Begin(() =>
        {
            framesBefore = Clock.FrameNumber;
            StartScene.Build();
        });
        Engine.RunUntil(static () => Game.Global.Exists() && Game.Global.GameState != null);
        Assert.That(framesBefore, Is.GreaterThan(1), "something is seen before the long work begins");
        Run(seconds: 8f);
        Assert.That(Game.Global.titleScreen.State, Is.EqualTo(TitleScreenManagerState.CleanUpLoadingScene));

        Engine.RunUntil(static () => LoadingScene.Current == null, withinSeconds: 5f);
        // Measured from the start of the clock, so it covers the building and the pictures
        // together.
        Assert.That(Clock.UnscaledTime, Is.EqualTo(11.2f).Within(0.3f));
        Engine.RunUntil(static () => Game.Global.titleScreen.State == TitleScreenManagerState.ShowingDeveloperPresents);
    }

    [Test]
    public void AnyPressEndsItOnceTheGameIsReady()
    {
        var pad = Engine.Devices.AttachPad("Impatient");
        LoadingScene.Begin(StartScene.Build);
        Engine.RunUntil(static () => Game.Global.Exists() && Game.Global.GameState != null);
        Run(seconds: 0.5f);
        pad.Press(PadControl.South);
        Run(seconds: 0.5f);
        Assert.That(LoadingScene.Current, Is.Null);
    }

    [Test]
    public void WhatThePlayerMustHearWaitsUntilItCanBeRead()
    {
        // Three bytes that are no account file must be in place before the game is built, as this
        // is what brings up the alert.
        System.IO.File.WriteAllBytes(Files.PathOf(File.NameWithExtension_Account), [1, 2, 3]);
        LoadingScene.Begin(StartScene.Build);
        Engine.RunUntil(static () => Game.Global.Exists() && Game.Global.alertBox.IsShowingFully);
        // The alert is already up but the loading scene still covers it, so this Return must not
        // close it. The same key works once the scene is gone.
        Press(KeyCode.Return);
        Run(seconds: 1f);
        Assert.That(Game.Global.alertBox.IsShowingFully, "nobody could see it yet");

        Engine.RunUntil(static () => LoadingScene.Current == null, withinSeconds: 15f);
        Press(KeyCode.Return);
        Run(seconds: 1f);
        Assert.That(Game.Global.alertBox.IsVisibleAtAll, Is.False);
    }

    [Test]
    public void AGameThatCannotStartSaysWhyAndEnds()
    {
        // The exception has to reach the loading scene's own handling instead of ending the test.
        // Both errors are announced beforehand because they are expected in the log.
        Scene.LetExceptionsThrough = false;
        ExpectError("the title is missing");
        ExpectError("the game cannot start");
        LoadingScene.Begin(static () => throw new System.IO.FileNotFoundException("the title is missing"));
        Step(5);
        Assert.That(Engine.FindText("the title is missing"), Is.Not.Null);
        Press(KeyCode.Space);
        Step();
        Assert.That((Application.IsQuitting, Application.ExitCode), Is.EqualTo((true, 1)));
    }
}
