/*
 * Plays with simulated pads and keys and pulls pads out at awkward times: in a fight, in menus,
 * while devices are handed out and between rooms. The tests attach their pads first, then call
 * BeginInARoomWithFoes, and let the engine step after each change so that the game can react to
 * it. They check three things above all: that the run goes on, whether the pause for a lost pad is
 * on the stack, and who uses a gamepad after the pad has come back.
 */
namespace Cindervale.Tests;

/// <summary>No way of playing ends a run by itself: devices change hands all the time, and cables are loose.</summary>
public sealed class DevicesInPlayTests : GameTest
{
    /// <summary>
    /// Room 1 is where BeginInARoomWithFoes leads, so a fall back to the title or a change of room
    /// makes this false.
    /// </summary>
    private static bool IsInRun => Game.PlayerIsRompingThroughDungeon && Game.currentGameStruct.CurrentRoomNumber == 1;
    private static bool IsPaused => Database.gameState_pausingDueToDisconnectedController.IsOnStack;

    /// <summary>
    /// Pads have to be attached and stepped before this call, because it hands out the devices.
    /// Health without limit is switched on last, so that foes cannot end a run that a test expects
    /// to go on.
    /// </summary>
    private void BeginInARoomWithFoes(int players)
    {
        Game.gameSetup.seed = "vale";
        Game.gameSetup.EnterDungeonForTrial(players);
        Game.HandOutInputDevices();
        Arrive();
        Game.dungeonRoomTransitioner.BeginTransitioningToRoom(
            NetID.zero, 1, LoadingSpeed.Regular, true, saveGameWhenDone: false, DungeonRoomLoadType.DevCommandWarp);
        Arrive();
        Game.cheats.unlimitedHealth.isEnabled = true;

        // Needed twice: the warp may begin only when the first room is open, and the tests only
        // when the warp has faded out.
        void Arrive() => Engine.RunUntil(static () => Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);
    }

    [TestCase(1), TestCase(2)]
    public void TwoPadsAndAKeyboardByTurnsForTenMinutes(int players)
    {
        const float FrameLength = 1f / 20f; // seconds
        // At 20 frames a second this makes 12000 frames, with a press every 0.3 s, 2000 in all.
        const int Frames = 10 * 60 * 20, BetweenPresses = 6;

        FakePad[] pads = [Engine.Devices.AttachPad("One"), Engine.Devices.AttachPad("Two")];
        Step(2);
        BeginInARoomWithFoes(players);
        for (int frame = 0; frame < Frames; frame++)
        {
            // The remainder by three picks the device and the remainder by two the button. Turns 0
            // to 5 are pad One West, pad Two South, key Left, pad One South, pad Two West and key
            // Space; then it begins again.
            int turn = frame / BetweenPresses;
            if (frame % BetweenPresses == 0)
            {
                if (turn % 3 == 2)
                    Engine.Devices.Press(turn % 2 == 0 ? KeyCode.Left : KeyCode.Space);
                else
                    pads[turn % 3].Press(turn % 2 == 0 ? PadControl.West : PadControl.South);
            }

            Engine.Step(1, FrameLength);
            // Compares the exact state after each step, so even a pause of a single frame fails.
            Assert.That(Game.GameState, Is.EqualTo(Database.gameState_rompingThroughDungeon), $"after {frame * FrameLength:0} s");
        }
    }

    [Test]
    public void APadPulledOutAndPutBackInterruptsNothing([Values(1, 2)] int players, [Values("fight", "pause menu", "alert")] string where)
    {
        var pad = Engine.Devices.AttachPad("Loose cable");
        Step(2);
        BeginInARoomWithFoes(players);
        var owner = Game.activeHumanPlayers[^1];
        // A press, so that the last player is on this pad before its cable comes loose; the
        // assertion after it makes sure.
        pad.Press(PadControl.South);
        Run(seconds: 0.5f);
        Assert.That(owner.IsUsingGamepad);

        if (where == "pause menu")
            pad.Press(PadControl.Start);
        else if (where == "alert")
            new Alert("A question", "That waits for an answer.", new Action_DismissAlert("No"), new Action_DismissAlert("Yes")).ShowAlert();
        Run(seconds: 0.5f);
        // The fight, the pause menu or the alert. Each return of the pad has to find this same
        // state again.
        var before = Game.GameState;

        for (int time = 0; time < 3; time++)
        {
            pad.Detach();
            Run(seconds: 1f);
            Assert.That(IsInRun);
            // Attaching gives a new object, so the variable must follow it, or the later presses
            // would go to the detached pad.
            pad = Engine.Devices.AttachPad("Loose cable");
            Run(seconds: 1f);
            Assert.That((IsInRun, IsPaused, Game.GameState, owner.IsUsingGamepad), Is.EqualTo((true, false, before, true)), $"time {time}");
        }

        if (where != "fight")
        {
            pad.Press(PadControl.East); // back to the room
            Run(seconds: 0.5f);
        }

        // Being listed as a gamepad user is not enough: the pad that came back must also move him
        // by more than half a unit.
        float x = owner.creature!.body!.Object.Position.X;
        pad.Hold(PadControl.LeftStickRight);
        Run(seconds: 0.5f);
        Assert.That(owner.creature.body.Object.Position.X, Is.GreaterThan(x + 0.5f), "he walks on");
    }

    /// <summary>People hand out their devices just when one of them makes trouble.</summary>
    [Test]
    public void APadMayFailWhileDevicesAreHandedOut([Values] bool comesBackInTime)
    {
        var pad = Engine.Devices.AttachPad("Loose cable");
        Step(2);
        BeginInARoomWithFoes(players: 2);
        Game.inputDeviceAssigner.BeginFlow(2, InputDeviceAssignerIntention.ReassignDevicesMidRomp, null);
        Step(2);
        pad.Detach();
        Run(seconds: 0.5f);
        // The loss alone does not close the assigner; what follows is decided when Escape leaves
        // it.
        Assert.That(Game.GameState, Is.EqualTo(Database.gameState_usingInputDeviceAssigner));
        if (comesBackInTime)
            Engine.Devices.AttachPad("Loose cable");
        Step();
        Press(KeyCode.Escape);
        Run(seconds: 0.5f);
        Assert.That(IsPaused, Is.EqualTo(!comesBackInTime));
        if (!comesBackInTime)
            Engine.Devices.AttachPad("Loose cable");
        Run(seconds: 0.5f);
        // One of two players on a gamepad: the other has the keyboard.
        Assert.That((IsPaused, Game.activeHumanPlayers.Count(static player => player.IsUsingGamepad)), Is.EqualTo((false, 1)));
    }

    [TestCase(1, true, TestName = "Whoever loses his pad while a room opens is waited for then")]
    [TestCase(2, true, TestName = "Whoever loses his pad on a couch while a room opens is waited for then")]
    [TestCase(1, false, TestName = "A pad that was lost on the way out is forgotten")]
    public void APadIsLostBetweenRooms(int players, bool arrives)
    {
        var pad = Engine.Devices.AttachPad("Loose cable");
        Step(2);
        BeginInARoomWithFoes(players);
        pad.Press(PadControl.South);
        Step(2);
        Game.dungeonRoomTransitioner.BeginTransitioningToRoom(
            NetID.zero, 2, LoadingSpeed.Regular, true, saveGameWhenDone: false, DungeonRoomLoadType.DevCommandWarp);
        // Two steps only, so that the pad is lost while the transition still runs.
        Step(2);
        pad.Detach();
        Step(2);
        if (arrives)
        {
            Engine.RunUntil(static () => !Game.dungeonRoomTransitioner.IsActiveOrFading);
        }
        else
        {
            Game.HardResetBackToTitleScreen();
            BeginInARoomWithFoes(players);
        }

        Step();
        // The pause comes once the room is open. After a return to the title and a new run nobody
        // is waited for, and the pad that comes back later belongs to nobody.
        Assert.That(IsPaused, Is.EqualTo(arrives));
        Engine.Devices.AttachPad("Loose cable");
        Step(2);
        Assert.That((IsPaused, Game.activeHumanPlayers[^1].IsUsingGamepad), Is.EqualTo((false, arrives)));
    }

    [Test]
    public void WhoeverLosesThePadThatHeHasJustTakenIsWaitedForAsWell()
    {
        var (first, second) = (Engine.Devices.AttachPad("Loose cable"), Engine.Devices.AttachPad("Second"));
        Step(2);
        BeginInARoomWithFoes(players: 2);
        Game.inputDeviceAssigner.BeginFlow(2, InputDeviceAssignerIntention.ReassignDevicesMidRomp, null);
        foreach (var pad in new[] { first, second })
        {
            // Both bumpers held for half a second take the pad for a player. The first pad goes
            // right after that, while the second has yet to be taken, so the assigner closes with
            // one pad missing and the pause must follow.
            pad.Hold(PadControl.LeftBumper);
            pad.Hold(PadControl.RightBumper);
            Run(seconds: 0.5f);
            if (pad == first)
                pad.Detach();
            Run(seconds: 1f);
        }

        Assert.That((Game.inputDeviceAssigner.IsActive, IsPaused), Is.EqualTo((false, true)));
        Engine.Devices.AttachPad("Loose cable");
        Run(seconds: 0.5f);
        Assert.That((IsPaused, Game.activeHumanPlayers.Count(static player => player.IsUsingGamepad)), Is.EqualTo((false, 2)));
    }

    [Test]
    public void AFriendsLoosePadTakesNobodysMenu()
    {
        var pad = Engine.Devices.AttachPad("Loose cable");
        Step(2);
        BeginInARoomWithFoes(players: 2);
        // Gives the menus to the owner of the pad. Single also checks that exactly one player uses
        // a gamepad.
        Game.SystemPlayer!.SetInputDevice(Game.activeHumanPlayers.Single(static player => player.IsUsingGamepad).inputDevice);
        pad.Detach();
        Run(seconds: 0.5f);
        pad = Engine.Devices.AttachPad("Loose cable");
        Run(seconds: 0.5f);
        // A key press brings the menus to the keyboard, before the options open and the pad is
        // lost a second time.
        Press(KeyCode.LeftShift);
        Run(seconds: 0.5f);
        new Action_ShowCanvasMenuWithCategory(ForceCategoryType.Options).ExecuteAction();
        Run(seconds: 0.5f);
        Assert.That((Game.canvasMenu.IsActive, Game.SystemPlayer.IsUsingKeyboard), Is.EqualTo((true, true)));
        pad.Detach();
        Run(seconds: 0.5f);
        pad = Engine.Devices.AttachPad("Loose cable");
        Run(seconds: 0.5f);
        Assert.That((Game.canvasMenu.IsActive, Game.SystemPlayer.IsUsingKeyboard), Is.EqualTo((true, true)));
        // The keyboard must still be able to close the menu, not just be named as its device.
        Press(KeyCode.Escape);
        Run(seconds: 0.5f);
        Assert.That(Game.canvasMenu.IsActive, Is.False);
    }

    /// <summary>A friend on the keyboard has the menus meanwhile, but not for good.</summary>
    [Test]
    public void WhoeverHadTheOptionsOpenHasThemAgainWithHisPad()
    {
        var pad = Engine.Devices.AttachPad("Loose cable");
        Step(2);
        BeginInARoomWithFoes(players: 2);
        Game.SystemPlayer!.SetInputDevice(Game.activeHumanPlayers.Single(static player => player.IsUsingGamepad).inputDevice);
        new Action_ShowCanvasMenuWithCategory(ForceCategoryType.Options).ExecuteAction();
        Run(seconds: 0.5f);
        pad.Detach();
        Run(seconds: 0.5f);
        pad = Engine.Devices.AttachPad("Loose cable");
        Run(seconds: 0.5f);
        Assert.That(Game.canvasMenu.IsActive);
        // One press need not close the menu, so up to six are tried, half a second apart; the loop
        // ends as soon as it is closed.
        for (int i = 0; i < 6 && Game.canvasMenu.IsActive; i++)
        {
            pad.Press(PadControl.East);
            Run(seconds: 0.5f);
        }

        Assert.That(Game.canvasMenu.IsActive, Is.False);
    }

    /// <summary>The other one strikes and talks all the time: none of his presses may end the run for both.</summary>
    [Test]
    public void TheOtherPlayerGoesOnPressingWhileAPadIsGone()
    {
        var pad = Engine.Devices.AttachPad("Loose cable");
        Step(2);
        BeginInARoomWithFoes(players: 2);
        pad.Detach();
        Step();
        // Checked after each key, so that a failure names the key that ended the run.
        foreach (var key in new[] { KeyCode.Escape, KeyCode.Left, KeyCode.Space, KeyCode.Escape, KeyCode.E, KeyCode.Escape })
        {
            Press(key);
            Run(seconds: 0.4f);
            Assert.That(IsInRun, $"after {key}");
        }

        Engine.Devices.AttachPad("Loose cable");
        Run(seconds: 1f);
        Assert.That((IsInRun, Game.activeHumanPlayers[1].IsUsingGamepad), Is.EqualTo((true, true)));
    }
}
