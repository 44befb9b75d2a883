/*
 * Drives faked pads and joysticks and checks which player holds which device, when the run pauses,
 * and what a taught profile makes of raw buttons and axes. Most tests take the same path: attach a
 * device, call Enter to start the run and deal out what is attached, change the device's state,
 * let frames pass, and then look at the players. Pads come with named controls, while joysticks
 * have bare numbered buttons and axes, which mean something through a custom profile whose gamepad
 * ID matches the joystick's name. The menu and restart tests also go through the saved options, so
 * they depend on settings and profiles being written to disk.
 */
namespace Cindervale.Tests;

/// <summary>Pads that come, go and are taught.</summary>
public sealed class GamepadTests : GameTest
{
    private static Player PlayerOne => Game.humanPlayers[0];
    /// <summary>
    /// Asks whether the state lies anywhere on the stack, so it can hold while an alert box is
    /// showing as well.
    /// </summary>
    private static bool IsPaused => Database.gameState_pausingDueToDisconnectedController.IsOnStack;

    /// <summary>
    /// Devices have to be attached before this call, because it deals out what is there. With two
    /// players the first keeps the keyboard and the second gets the pad that was attached first. A
    /// lone player starts with the keyboard even if pads are present, and changes over by pressing
    /// something on one.
    /// </summary>
    private void Enter(int players)
    {
        for (int i = 0; i < players; i++)
            Game.humanPlayers[i].SetPlayerEnabled(true);
        Database.gameState_rompingThroughDungeon.AddToStack();
        Step();
        Game.HandOutInputDevices();
        Step();
    }

    [Test]
    public void ALostPadPausesTheRunUntilItIsBack()
    {
        var pad = Engine.Devices.AttachPad("Anybody's Pad");
        Enter(players: 1);
        // The lone player still has the keyboard here, so this press is what moves him to the pad.
        // Without it the loss below would not concern him.
        pad.Press(PadControl.South);
        Step(2);
        Assert.That(PlayerOne.IsUsingGamepad, "whatever is pressed is played with");

        pad.Detach();
        Step();
        // Losing the pad stops time (scale 0) and gives the keyboard both to the player and to
        // whoever leads the menus, so that somebody can still answer.
        Assert.That((IsPaused, Clock.Scale, PlayerOne.IsUsingKeyboard, Game.SystemPlayer!.IsUsingKeyboard), Is.EqualTo((true, 0f, true, true)));

        // This is a new device object that shares nothing but the name with the lost one. It
        // returns to its player and ends the pause without a press.
        pad = Engine.Devices.AttachPad("Anybody's Pad");
        Step();
        Assert.That((IsPaused, Clock.Scale, PlayerOne.IsUsingGamepad), Is.EqualTo((false, 1f, true)));
        pad.Hold(PadControl.LeftStickLeft);
        // An action is down in its first frame and held from the next one on, so isHeld needs two
        // frames.
        Step(2);
        Assert.That(PlayerOne.moveWest.isHeld);
    }

    [Test]
    public void ARemoteOnlyPauses()
    {
        // Both devices are attached by the same call, so the name is what makes this one a remote.
        var remote = Engine.Devices.AttachPad("Living Room Remote");
        var pad = Engine.Devices.AttachPad("Anybody's Pad");
        Enter(players: 1);
        Assert.That(PlayerOne.IsUsingKeyboard);

        remote.Press(PadControl.South);
        Step(3);
        Assert.That((PlayerOne.InputDeviceIsTvRemote, Game.miniPauseMenu.IsActive), Is.EqualTo((true, true)));
        // The close is refused while the remote is the player's device: the menu stays active and
        // an alert box comes on top of it.
        Game.miniPauseMenu.CloseMiniPauseMenu(playSoundEffect: true);
        Assert.That((Game.miniPauseMenu.IsActive, Game.GameState), Is.EqualTo((true, (GameState)Database.gameState_viewingAlertBox)),
            "it asks for something to fight with");

        Game.alertBox.DismissCurrentAlert();
        // A press on the real pad replaces the remote, and after that the very same close call
        // succeeds.
        pad.Press(PadControl.North);
        Step(3);
        Game.miniPauseMenu.CloseMiniPauseMenu(playSoundEffect: true);
        Step(3);
        Assert.That((PlayerOne.InputDeviceIsTvRemote, Game.miniPauseMenu.IsActive), Is.EqualTo((false, false)));
    }

    [TestCase(true, 0.65f)]
    [TestCase(false, 0f)]
    public void BlowsAddUpInTheHands(bool wanted, float felt)
    {
        var pad = Engine.Devices.AttachPad("Anybody's Pad");
        Enter(players: 1);
        // Takes the last device in the list, the pad attached above, without needing a press. It
        // has to come before the next line, which writes to the profile the player has through
        // this device.
        PlayerOne.SetInputDevice(Game.inputDevices[^1]);
        PlayerOne.controllerProfile!.vibrate = wanted;
        // The strengths 0.05 and 0.5 come to 0.55, while 0.65 is expected above, so what is felt
        // is not their plain sum. Keep that in mind when changing either number.
        PlayerOne.AddVibration(0.05f, duration: 1f);
        PlayerOne.AddVibration(0.5f, duration: 0.1f);
        Step();
        Assert.That(pad.Vibration, Is.EqualTo(felt).Within(0.001f));
        // Outlasts the longer of the two vibrations, which takes 1 s, so nothing may be left of
        // either.
        Run(seconds: 1.1f);
        Assert.That(pad.Vibration, Is.Zero);
    }

    [Test]
    public void OnlyAPadThatSomebodyPlaysWithIsMissed()
    {
        var played = Engine.Devices.AttachPad("Played");
        var spare = Engine.Devices.AttachPad("Spare");
        Enter(players: 2); // player 1 has the keyboard
        // Player 2 was given "Played", the first one attached, so this pad is in nobody's hands
        // and its loss must not pause.
        spare.Detach();
        Step();
        Assert.That(IsPaused, Is.False);
        played.Detach();
        Step();
        // Player 2 is left with no device at all: the keyboard is not taken from player 1 for him.
        Assert.That((IsPaused, Game.humanPlayers[1].HasInputDevice, PlayerOne.IsUsingKeyboard), Is.EqualTo((true, false, true)));
    }

    /// <summary>With one device for two heroes nobody can go on; with a new pad they hand out both.</summary>
    [Test]
    public void TwoPlayersHandOutWhatIsLeft()
    {
        var pad = Engine.Devices.AttachPad("First");
        Enter(players: 2);
        pad.Detach();
        // The half seconds give each message time to appear before a key answers it. A key that
        // comes too early could be ignored.
        Run(seconds: 0.5f);
        Press(KeyCode.Return);
        Run(seconds: 0.5f);
        Assert.That(Engine.FindText("only the keyboard"), Is.Not.Null);
        Press(KeyCode.Return);
        Run(seconds: 0.5f);
        // Confirming does not resume the run. The game goes back to the message about the lost
        // controller and stays paused.
        Assert.That((IsPaused, Game.alertBox.IsShowingAlertWithID(AlertID.ControllerDisconnected)), Is.EqualTo((true, true)));

        // A pad with another name will do here: it goes to the player without a device, and the
        // pause ends with no key pressed.
        pad = Engine.Devices.AttachPad("Second");
        Run(seconds: 0.5f);
        Assert.That((IsPaused, Game.humanPlayers[1].inputDevice?.Name), Is.EqualTo((false, "Second")));
    }

    [Test]
    public void ATaughtJoystickPlaysLikeAPad()
    {
        // The profile's number is not tied to the joystick's slot. Elsewhere profile 1 serves a
        // stick in slot 2; the name is what joins them.
        var profile = Device.Global.gamepads.GetCustomGamepadProfile(2)!;
        // Four controls are named, but button 50 and axis -5 do not exist. South and the left
        // direction remain, hence the total of 2 below, and the shield on the right trigger stays
        // down.
        profile.ImportValuesFromIni(new Ini(null, false, false, """
            EngineGamepadID = Old Stick
            ABXY_South_ButtonID = 7
            ABXY_East_ButtonID = 50
            LeftStick_HorizontalAnalogID = 3
            LeftStickLeft_AnalogHeldValue = -1
            RightTrigger_AnalogID = -5
            RightTrigger_AnalogHeldValue = 1
            """));
        var stick = Engine.Devices.AttachJoystick("Old Stick", slot: 1);
        Device.Global.gamepads.UsesCustomGamepads = true;
        Enter(players: 1);

        // Both are set before the first frame, so that one frame must make the stick the player's
        // device and also hear the jump and the step to the west. The value -0.9 shows that an
        // axis need not reach its taught end of -1.
        stick.Buttons[7] = true;
        stick.Axes[3] = -0.9f;
        Step();
        Assert.That(PlayerOne.inputDevice?.Name, Is.EqualTo("Old Stick"));
        Assert.That((PlayerOne.jump.isDown, PlayerOne.moveWest.isDown, PlayerOne.raiseShield.isDown), Is.EqualTo((true, true, false)));
        Step();
        Assert.That((PlayerOne.jump.isDown, PlayerOne.moveWest.isDown, PlayerOne.moveWest.isHeld), Is.EqualTo((false, false, true)));

        Assert.That(profile.TotalControlsAssigned, Is.EqualTo(2), "numbers that no joystick has count as nothing");
        // Changing the style gives the device another ID while the axis is still leaning. The
        // movement must go on being held, and the change must not pass for a lost controller.
        new Action_CustomGamepad_SetStyle(2, "PlayStation5").ExecuteAction();
        Step();
        Assert.That((PlayerOne.inputDevice?.id, PlayerOne.moveWest.isHeld, IsPaused), Is.EqualTo((InputDeviceID.SonyPlayStation5Controller, true, false)),
            "other signs, the same hands");
        Engine.Devices.DetachJoystick(1);
        Run(seconds: 1.1f);
        Assert.That(PlayerOne.IsUsingKeyboard);
    }

    /// <summary>A trigger that is button and axis at once counts as a button; two directions share an axis, of which one end may be a button.</summary>
    [Test]
    public void AnUnknownPadIsTaughtControlByControl()
    {
        var profile = Device.Global.gamepads.GetCustomGamepadProfile(1)!;
        Device.Global.gamepads.UsesCustomGamepads = true;
        var stick = Engine.Devices.AttachJoystick("Old Stick", slot: 2);
        stick.Axes[5] = -1f; // it rests there
        Run(seconds: 1.1f);

        // Teaches one control from start to end: opens the listening state, presses, lets go, and
        // expects the state to have left the stack by itself. The caller passes just the press;
        // everything is put back to rest here, so that the next control does not hear the last
        // one.
        void Teach(InputDeviceButtonID control, System.Action press)
        {
            Database.gameState_customGamepad_listeningForInput.PrepAndAddToStack(profile, control, CustomGamepadListenMode.Assigning);
            Run(seconds: 0.5f);
            press();
            Step(2);
            Array.Clear(stick.Buttons);
            stick.Axes[3] = 0f;
            // Rest for this axis is -1 and not 0. Clearing it to 0 would itself be a movement.
            stick.Axes[5] = -1f;
            Run(seconds: 0.5f);
            Assert.That(Database.gameState_customGamepad_listeningForInput.IsOnStack, Is.False, $"{control} is taught");
        }

        Teach(InputDeviceButtonID.ABXY_South, () => stick.Buttons[7] = true);
        // Button and axis move in the same frame. Further down button 9 raises the shield while
        // axis 5 stays at -1, which proves that the button was the one stored.
        Teach(InputDeviceButtonID.RightTrigger, () => (stick.Buttons[9], stick.Axes[5]) = (true, 1f));
        Teach(InputDeviceButtonID.LeftStickLeft, () => stick.Axes[3] = -1f);
        Teach(InputDeviceButtonID.LeftStickRight, () => stick.Buttons[11] = true);
        Assert.That((profile.engineGamepadID, profile.TotalControlsAssigned), Is.EqualTo(("Old Stick", 4)));

        Enter(players: 1);
        stick.Axes[3] = -0.9f;
        Step(2);
        Assert.That((PlayerOne.inputDevice?.Name, PlayerOne.moveWest.isHeld), Is.EqualTo(("Old Stick", true)));
        // Axis 3 goes back to its middle while button 11 is pressed, so west must end and east
        // begin although the two directions were taught on different kinds of input.
        stick.Axes[3] = 0f;
        stick.Buttons[11] = stick.Buttons[9] = true;
        Step(2);
        Assert.That((PlayerOne.moveWest.isHeld, PlayerOne.moveEast.isHeld, PlayerOne.raiseShield.isHeld), Is.EqualTo((false, true, true)));

        // A fresh profile reads the saved file. Nothing in this test saves explicitly, so the
        // teaching itself must have written it.
        var read = new CustomGamepadProfile(1);
        read.ImportValuesFromIni(new Ini(null, false, false, App.Global.fileSystem.GetFileContentAsPlaintext("Options.CustomGamepad1")!));
        Assert.That((read.engineGamepadID, read.TotalControlsAssigned), Is.EqualTo(("Old Stick", 4)), "also after a restart");
    }

    /// <summary>Fingers take a few frames. What was pressed for the last control is let go meanwhile, and that is no answer.</summary>
    [TestCase(-1f, 1f, 1, TestName = "a trigger that rests at its end")]
    [TestCase(0f, 1f, 1, TestName = "a trigger that rests in the middle")]
    [TestCase(0f, -1f, -1, TestName = "an axis that goes the other way")]
    public void ATriggerIsTaughtByTheWayItGoes(float rest, float pressed, int side)
    {
        var profile = Device.Global.gamepads.GetCustomGamepadProfile(1)!;
        var stick = Engine.Devices.AttachJoystick("Old Stick", slot: 2);
        // Runs from a slow finger to one that is there at once. A full pull from -1 to 1 takes ten
        // frames at 0.2, while 2 jumps from rest to the end in one.
        foreach (float step in new[] { 0.2f, 0.33f, 0.5f, 0.66f, 2f })
        {
            (stick.Axes[3], stick.Axes[5]) = (-1f, rest);
            // Lets the game see the leaning stick and the resting trigger before it starts to
            // listen, so that these positions are where it begins.
            Step();
            Listen(InputDeviceButtonID.RightTrigger);
            stick.Axes[3] = 0f; // a stick that still leant
            Step(10);
            // Stops short of the end, which is then set exactly, since steps such as 0.33 would
            // not land on it. From -1 to 1 by 0.5 the axis shows -1, -0.5, 0 and 0.5, and then 1.
            for (float way = 0f; way < MathF.Abs(pressed - rest); way += step)
            {
                stick.Axes[5] = rest + side * way;
                Step();
            }

            stick.Axes[5] = pressed;
            Step(2);
            // The stored value is the end the axis moved towards, 1 or -1, wherever it rested.
            // Axis 3, which came back to the middle meanwhile, must not have been taken.
            profile.GetAnalogControls(InputDeviceButtonID.RightTrigger, out var axis, out var held);
            Assert.That((axis!.Value, held!.Value), Is.EqualTo((5, side)), $"{step} a frame");

            // Listens for the next control while the trigger is still pulled. Its way back to rest
            // is a large movement too, yet it must teach nothing.
            Listen(InputDeviceButtonID.LeftStickUp);
            stick.Axes[5] = rest;
            Step(30);
            Assert.That(profile.Knows(InputDeviceButtonID.LeftStickUp), Is.False);
            // The listening state is still open because nothing answered it. It has to be left
            // before the next pass opens it again.
            Press(KeyCode.Escape);
            Run(seconds: 0.5f);
        }

        void Listen(InputDeviceButtonID control)
        {
            Database.gameState_customGamepad_listeningForInput.PrepAndAddToStack(profile, control, CustomGamepadListenMode.Assigning);
            Step(2);
        }
    }

    /// <summary>The setting is for pads that were taught. Whoever holds another one still leads the menu, now and after a restart.</summary>
    [Test]
    public void OwnControllersTakeNobodysPadAway()
    {
        var pad = Engine.Devices.AttachPad("Known");
        Enter(players: 2);
        // Saving matters for the second half, where the setting must still be on after
        // RestartProgram.
        App.Global.options.customGamepads.SetEnabled(true, saveToDisk: true);
        Run(seconds: 1.1f);
        Assert.That((IsPaused, Game.humanPlayers[1].inputDevice?.Name), Is.EqualTo((false, "Known")));

        RestartProgram();
        // Nobody enters a dungeon after the restart, so this half is about the player who leads
        // the menus.
        pad = Engine.Devices.AttachPad("Known");
        Run(seconds: 1.1f);
        pad.Press(PadControl.PadDown);
        Step(2);
        Assert.That(Game.SystemPlayer!.IsUsingGamepad);
    }

    /// <summary>The game knows it, but its player has taught it anew: it comes back as the taught one.</summary>
    [Test]
    public void ATaughtPadThatIsPutBackGoesOnWithItsPlayer()
    {
        // Bears the name of a pad that the game can also use untaught, and teaches it one
        // direction.
        Device.Global.gamepads.GetCustomGamepadProfile(1)!.ImportValuesFromIni(new Ini(null, false, false, """
            EngineGamepadID = Known
            LeftStick_HorizontalAnalogID = 0
            LeftStickLeft_AnalogHeldValue = -1
            """));
        var pad = Engine.Devices.AttachPad("Known");
        // One device in the hand, seen in two ways: as a pad and as a joystick of the same name.
        // Both must therefore come and go together below.
        var stick = Engine.Devices.AttachJoystick("Known");
        Enter(players: 2);
        Device.Global.gamepads.UsesCustomGamepads = true;
        Step(2);
        Assert.That((IsPaused, Game.humanPlayers[1].inputDevice?.IsCustomGamepad), Is.EqualTo((false, true)), "the same hands");

        pad.Detach();
        Engine.Devices.DetachJoystick();
        Run(seconds: 1.1f);
        Assert.That(IsPaused);
        Engine.Devices.AttachPad("Known");
        stick = Engine.Devices.AttachJoystick("Known");
        Run(seconds: 1.1f);
        // Moves the raw axis and leaves the pad's own controls alone, so the hero can go west just
        // through the taught profile.
        stick.Axes[0] = -1f;
        Step(2);
        Assert.That((IsPaused, Game.humanPlayers[1].moveWest.isHeld), Is.EqualTo((false, true)));
    }

    /// <summary>As a player does it: by the rows of the menu, with the keyboard beside the new pad.</summary>
    [Test]
    public void AnUnknownPadIsSetUpOnItsPageAndPlaysAlsoTomorrow()
    {
        var stick = Engine.Devices.AttachJoystick("Old Stick", slot: 2);
        App.Global.options.customGamepads.SetEnabled(true, saveToDisk: true);
        Run(seconds: 1.1f);
        var overview = Game.GetCategory(CategoryID.CustomGamepads_Overview)!;
        new Action_ShowCanvasMenuWithCategory(overview).ExecuteAction();
        Engine.RunUntil(static () => Game.canvasMenu.IsShowingAndNotSliding);
        Choose("Controller 3: ");
        // Keeps the titles of the rows that listen for a control, in the order of the page. They
        // are collected before teaching starts and later serve to find the rows again by the
        // beginnings of their titles.
        string[] names = [.. Game.canvasMenu.CurrentCategory!.items.Select(static item => item.action).OfType<Action_CustomGamepad_BeginListeningForInput>()
            .Select(static row => row.Title)];
        int button = 0, axis = 0;
        Choose(names[0]);
        foreach (string name in names)
        {
            if (name != names[0])
                Press(KeyCode.Return); // the mark has gone on by itself
            Engine.RunUntil(static () => Game.alertBox.IsShowingFully);
            // Directions of a stick are played on axes; pressing a stick in, like all else, is
            // played on a button.
            bool isStick = name.Contains("stick ") && !name.EndsWith("pressed");
            // The index is worked out before axis++ counts on, so two directions in a row share
            // one axis: 0 and 1 give axis 0 at -1 and 1, 2 and 3 give axis 1 at -1 and 1.
            if (isStick)
                stick.Axes[axis / 2] = axis++ % 2 == 0 ? -1f : 1f;
            else
                stick.Buttons[button++] = true;
            Engine.RunUntil(static () => Game.alertBox.State == FadableState.Hidden);
            // The new pad must not take over the menu while it is being taught, or the next Return
            // would no longer count.
            Assert.That((Game.canvasMenu.CurrentPlayer!.IsUsingKeyboard, RowOf(name).IsChecked), Is.EqualTo((true, true)), name);
            Array.Clear(stick.Buttons);
            Array.Clear(stick.Axes);
            Step(2);
        }
        Assert.That((names.Length, RowOf("Name: ").Title), Is.EqualTo((24, "Name: <color=#ffcc5e>Old Stick</color>")));

        RestartProgram();
        stick = Engine.Devices.AttachJoystick("Old Stick", slot: 0); // somewhere else this time
        Run(seconds: 1.1f);
        Enter(players: 1);
        stick.Axes[1] = -1f; // left is the third direction
        Step(2);
        Assert.That((PlayerOne.inputDevice?.Name, PlayerOne.moveWest.isHeld), Is.EqualTo(("Old Stick", true)));
        // Leaves the run before the menu is opened again, undoing what Enter set up.
        PlayerOne.SetPlayerEnabled(false);
        Database.gameState_rompingThroughDungeon.RemoveFromStack();

        new Action_CustomGamepad_OpenCategoryToEdit(3).ExecuteAction();
        RowOf("Forget controller").ExecuteAction();
        Engine.RunUntil(static () => Game.alertBox.IsShowingFully);
        // Takes the alert's second choice directly, which confirms the forgetting. Both the
        // profile in memory and its file must then be gone.
        Game.alertBox.currentAlert!.actionB!.ExecuteAction();
        Step(2);
        Assert.That((Game.TotalCustomGamepadsInstantiated, App.Global.fileSystem.GetExistingFile("Options.CustomGamepad3")), Is.EqualTo((0, (File?)null)));

        // First throws if no title begins like this, so a missing or renamed row fails the test on
        // the spot.
        static Action RowOf(string title) => Game.canvasMenu.CurrentCategory!.items.First(item => item.action.Title.StartsWith(title)).action;

        void Choose(string title)
        {
            var page = Game.canvasMenu.CurrentCategory!;
            page.SetSelectedItem(page.items.First(item => item.action.Title.StartsWith(title)));
            Step();
            Press(KeyCode.Return);
            Step(2);
        }
    }

    [Test]
    public void WhoeverDoubtsHisPadSeesAndCopiesWhatItSends()
    {
        // The tags are there on purpose: the copied text must show them with full-width brackets,
        // so that a device's name cannot act as markup.
        var pad = Engine.Devices.AttachPad("<b>Doubtful</b>");
        var stick = Engine.Devices.AttachJoystick("Old Stick", slot: 1);
        Step();
        Game.controllerDebugger.OpenDebugger();
        pad.Hold(PadControl.West);
        (stick.Buttons[5], stick.Axes[2]) = (true, 0.5f);
        Step(2);
        // Joysticks are counted from one, so slot 1 reads "Joystick2", while buttons and axes keep
        // their index.
        foreach (string line in new[] { "West is pressed.", "Joystick2: Button5 is held.", "Joystick2: Analog2 raw value:" })
            Assert.That(Engine.FindText(line), Is.Not.Null, line);

        pad.Release(PadControl.West);
        Engine.Devices.Hold(KeyCode.LeftControl);
        Engine.Devices.Hold(KeyCode.C);
        Step(2);
        Engine.Devices.Release(KeyCode.C);
        Step(2);
        Assert.That(Clipboard.Text, Does.Contain("Joystick2: Analog2 raw value:\t0.5").And.Contain("＜b＞Doubtful"));
        Press(KeyCode.Escape);
        Step(2);
        // No run was entered, so closing the debugger leads back to the title screen.
        Assert.That((Game.controllerDebugger.Object.Active, Game.GameState), Is.EqualTo((false, (GameState)Database.gameState_showingTitleScreen)));
    }
}
