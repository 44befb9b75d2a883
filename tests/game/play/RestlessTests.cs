/*
 * Feeds random input to the running game, one game minute at a time, and checks after each that
 * nothing was logged as a fault and that the title screen can be reached. Enter begins or loads a
 * run, RestlessFingers press for up to 3600 frames, and GoToTitle finds the way out. The input may
 * also quit the program, which is allowed: the round then ends early and the program is restarted
 * for the next one. The list of pads is shared by all three steps and filled anew in each round.
 */
namespace Cindervale.Tests;

/// <summary>Some players press everything. Nothing may break of it, and there is always a way back into the dungeon.</summary>
public sealed class RestlessTests : GameTest
{
    private const int Minute = 60 * 60; // frames

    private readonly List<FakePad> pads = [];

    [TestCase(1)]
    [TestCase(2)]
    public void WhateverIsPressedTheGameGoesOn(int players) => Press(players, minutes: 3);

    [Explicit("Takes some minutes: dotnet test --filter WhateverIsPressedForHours")]
    [Test]
    public void WhateverIsPressedForHoursTheGameGoesOn([Values(1, 2, 4)] int players) => Press(players, minutes: 120);

    private void Press(int players, int minutes)
    {
        for (int minute = 0; minute < minutes; minute++)
        {
            Enter(players, minute);
            // Each minute has a number of its own: if ChanceOr gave 2, minute 1 would use 2001. An
            // overflow simply wraps round.
            var fingers = new RestlessFingers(Engine, unchecked(ChanceOr(players) * 1000 + minute), pads);
            for (int frame = 0; frame < Minute && !Application.IsQuitting; frame++)
            {
                fingers.Press();
                Step();
            }

            // A key still held down would disturb the way to the title and the next round.
            fingers.LetGo();
            if (!Application.IsQuitting)
                GoToTitle(fingers);
            Assert.That(Engine.Faults(), Is.Empty, fingers.Story);
            if (Application.IsQuitting)
                RestartProgram();
        }
    }

    /// <summary>Each time a run of his own, or one that he left.</summary>
    private void Enter(int players, int minute)
    {
        pads.Clear();
        for (int player = 1; player < players; player++)
            pads.Add(Engine.Devices.AttachPad("Xbox Wireless Controller"));
        Step(2);
        var files = App.Global.fileSystem;
        // Even minutes begin a new run if there is room for its file; odd ones load the first
        // saved run. Without any saved run a new one begins in either case, so saved is set
        // whenever the other branch is reached.
        if (minute % 2 == 0 && files.HasRoomToCreateSavedGame || files.SavedGameFiles is not [var saved, ..])
        {
            Game.gameSetup.seed = $"itch {minute}";
            Game.gameSetup.EnterDungeonAsNewGame(players == 1 ? GameSetupMode.Singleplayer : GameSetupMode.CouchCoop, players, Ruleset.Default.ID);
        }
        else
        {
            Assert.That(Game.LoadSavedGameFromFile(saved, LoadingSpeed.Regular, isQuickRestart: false));
        }

        // Allows 40 waits of half a second, so 20 seconds of game time. Devices are handed out
        // again in each round, until everybody is in and the fade is over.
        for (int patience = 40; !Game.PlayerIsRompingThroughDungeon || Game.dungeonRoomTransitioner.IsActiveOrFading; patience--)
        {
            Assert.That(patience, Is.GreaterThan(0), () => $"Nobody gets in: {Game.GameStatesAsString} {string.Join(", ", Engine.Texts)}");
            Game.HandOutInputDevices();
            Run(seconds: 0.5f);
        }
    }

    /// <summary>Whoever closes what is open gets back to where he can play, or to where he can begin.</summary>
    private void GoToTitle(RestlessFingers fingers)
    {
        // Allows 120 tries of half a second, one minute of game time. A run is left directly;
        // elsewhere pads and keyboard take turns, since a page may listen to one of them. With one
        // player there are no pads, and the even tries just wait.
        for (int patience = 120; Game.GameState != Database.gameState_showingTitleScreen && !Application.IsQuitting; patience--)
        {
            Assert.That(patience, Is.GreaterThan(0), () => $"There is no way out of {Game.GameStatesAsString}: {fingers.Story}");
            if (Game.GameState == Database.gameState_rompingThroughDungeon)
                new Action_ReturnToTitleWithoutSaving().ExecuteAction();
            else if (patience % 2 == 0)
                pads.ForEach(static pad => pad.Press(PadControl.East)); // whoever opened a page closes it
            else
                Press(Game.GameState == Database.gameState_gameOverScreen ? KeyCode.Return : KeyCode.Escape);
            Run(seconds: 0.5f);
        }

        pads.ForEach(static pad => pad.Detach());
    }
}
