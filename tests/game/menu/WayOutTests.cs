/*
 * Opens the rows of the title menus and the buttons of the pause menu with one input device at a
 * time, and checks that going back leads to where it began. Each test calls Take, which fills the
 * fields device, pad and stick; Confirm, GoBack, Press and Point read them to choose between key,
 * pad, joystick, click and touch, so Take has to come before them. The tests keep the text of the
 * game's state stack as the place to return to. GoBackUntil then presses the way out again and
 * again, and fails if too many tries are needed.
 */
namespace Cindervale.Tests;

/// <summary>Nobody is ever locked in or left out, whatever he holds.</summary>
public sealed class WayOutTests : GameTest
{
    private static CanvasMenu Menu => Game.canvasMenu;

    /// <summary>
    /// Set by Take. At most one of pad and stick is not null; when both are null, Press falls back
    /// to the keyboard.
    /// </summary>
    private string device = "";
    private FakePad? pad;
    private JoystickReport? stick;

    /// <summary>
    /// Behind every row of every page, with one device only: the pages, prompts and alerts to which it leads, and the way back to where it began.
    /// </summary>
    [Test]
    public void EveryRowLeadsBack([Values("keyboard", "mouse", "pad", "unknown pad", "finger", "remote")] string with)
    {
        // The state is read after Take, so whatever its input changes already belongs to the
        // starting point.
        Take(with);
        string title = Game.GameStatesAsString;
        int ways = 0;
        TabGroup[] ofTheTitle = [Database.tabGroup_play2, Database.tabGroup_progress, Database.tabGroup_options, Database.tabGroup_notes];
        // ToArray fixes the list of pages before any row is run, so an action that changes the
        // dictionary can't break the loop.
        foreach (var page in Game.dict_categories.Values.Where(
            page => page is { IsForContextMenu: false, ID: not CategoryID.Debug } && ofTheTitle.Contains(page.ParentTabGroup)).ToArray())
        {
            Show(page);
            // An empty page still gets one pass, with i = 0, which tries its EmptyAction.
            for (int i = 0; i < Math.Max(1, page.Items.Count); i++)
            {
                // The row before may have led all the way out to the title, so the page is opened
                // again only if it is not already there and at rest.
                if (Menu.CurrentCategory != page || !Menu.IsShowingAndNotSliding)
                    Show(page);
                if (i < page.Items.Count)
                    page.SetSelectedItem(page.Items[i]);
                // The action is read after the rebuild, and the count is tested again: a list that
                // became shorter gives EmptyAction instead of an index out of range.
                Menu.SetCategoryAndUpdateAppearance(page, forceRebuildMenuItems: true);
                Step(2);
                var action = i < page.Items.Count ? page.Items[i].action : page.EmptyAction;
                // Rows that confirming would not take anywhere are passed over and not counted: no
                // action, a dimmed button, none or several confirm buttons, and switches that only
                // change a value.
                if (action is null or { DimConfirmButton: true } or { TotalConfirmButtonsToShow: not 1 } or { ShowCheckbox: true } or { ShowRadioButton: true }
                    || action.GetType().Name.StartsWith("Action_SwitchOption"))
                {
                    continue;
                }

                Confirm();
                Run(seconds: 0.4f);
                // && binds before ||, so there are two good endings: this page at rest with the
                // main menu as the current state, or the title itself.
                GoBackUntil(() => Menu.IsShowingAndNotSliding && Menu.CurrentCategory == page && Game.GameState == Database.gameState_usingMainMenu
                    || Game.GameStatesAsString == title, $"{page.ID}, {action.Title}");
                ways++;
            }

            GoBackUntil(() => Game.GameStatesAsString == title, $"out of {page.ID}");
        }

        // Without this the test would also pass if the filters above skipped nearly everything.
        Assert.That(ways, Is.GreaterThan(60));
    }

    [Test]
    public void EveryButtonOfThePauseLeadsBack([Values("keyboard", "mouse", "pad", "unknown pad", "finger")] string with)
    {
        var ground = TrainingGround.Hall("#h.#");
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        Game.AssignPlayerHUDs();
        Step(2);
        Take(with);
        string playing = Game.GameStatesAsString;
        Database.gameState_usingMiniPauseMenu.AddToStack();
        Run(seconds: 0.3f);
        string paused = Game.GameStatesAsString;
        // If the pause had not opened, the comparisons with paused below would prove nothing.
        Assert.That(paused, Is.Not.EqualTo(playing));
        foreach (var button in Game.miniPauseMenu.buttons.Skip(1).ToArray())
        {
            Game.miniPauseMenu.SetCurrentButton(button);
            Step();
            // Confirm would point at the confirm button of the canvas menu, which is not the pause
            // menu's, so mouse and finger go to the button itself.
            if (IsPointing)
                Point(button);
            else
                Confirm();
            Run(seconds: 0.5f);
            Assert.That(Game.GameStatesAsString, Is.Not.EqualTo(paused), button.VisibleText);
            // The states can match while the canvas menu is still in sight, hence the second
            // condition before the next button is tried.
            GoBackUntil(() => Game.GameStatesAsString == paused && Menu.IsCompletelyHidden, button.VisibleText);
        }

        GoBackUntil(() => Game.GameStatesAsString == playing, "back to the run");
    }

    private void Show(Category page)
    {
        new Action_ShowCanvasMenuWithCategory(page).ExecuteAction();
        Engine.RunUntil(static () => Menu.IsShowingAndNotSliding, withinSeconds: 2f);
        Step();
    }

    /// <summary>
    /// Tests isBack before each try, so being there already costs no press. Tries 0 to 11 may act;
    /// if the place is still not reached at 12, the assertion fails and names the device, the place
    /// and the states.
    /// </summary>
    private void GoBackUntil(Func<bool> isBack, string where)
    {
        for (int tries = 0; !isBack(); tries++)
        {
            Assert.That(tries, Is.LessThan(12), $"{device}: locked in at {where}: {Game.GameStatesAsString}");
            if (Game.dungeonRoomTransitioner.IsActiveOrFading) // the row began a run
            {
                // Going back is no use during the transition, so it waits until the run is being
                // played and then leaves by the state that returns to the title. This counts as
                // one try.
                Engine.RunUntil(static () => Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);
                Database.gameState_returningToTitleScreen.AddToStack();
                Engine.RunUntil(static () => Game.GameState == Database.gameState_showingTitleScreen);
                Run(seconds: 0.5f);
                continue;
            }

            GoBack();
            Run(seconds: 0.4f);
        }
    }

    #region One device

    private bool IsPointing => device is "mouse" or "finger";

    /// <summary>
    /// Makes the named device the one in use and asserts that the game noticed. Keyboard and mouse
    /// need no preparation; the others are attached or touched and give one input.
    /// </summary>
    private void Take(string with)
    {
        (device, pad, stick) = (with, null, null);
        if (with == "unknown pad")
        {
            // The profile bears the name of the joystick attached below, numbers its four buttons
            // 0 to 3 and takes -1 on axis 1 as up.
            Device.Global.gamepads.GetCustomGamepadProfile(1)!.ImportValuesFromIni(new Ini(null, false, false, """
                EngineGamepadID = Old Stick
                ABXY_South_ButtonID = 0
                ABXY_East_ButtonID = 1
                ABXY_West_ButtonID = 2
                ABXY_North_ButtonID = 3
                LeftStick_VerticalAnalogID = 1
                LeftStickUp_AnalogHeldValue = -1
                """));
            stick = Engine.Devices.AttachJoystick("Old Stick");
            Step();
            App.Global.options.customGamepads.SetEnabled(true, saveToDisk: false);
            // Pushes the stick up as the profile describes it, then lets go, so that the game sees
            // an input from this device and no direction stays held.
            stick.Axes[1] = -1f;
            Step(2);
            stick.Axes[1] = 0f;
        }
        else if (with is "pad" or "remote")
        {
            pad = Engine.Devices.AttachPad(with == "pad" ? "Pad" : "Living Room Remote");
            Step(2);
            pad.Press(PadControl.PadUp);
        }
        else if (with == "finger")
        {
            Tap(new Vector2(Screen.Width / 2f, Screen.Height - 5f));
        }

        Run(seconds: 0.3f);
        // Keyboard and mouse give (true, false, false), finger (false, true, false), remote
        // (false, false, true). Both pads give three times false.
        Assert.That((Game.SystemPlayer!.IsUsingKeyboard, Game.SystemPlayer.InputDeviceIsTouchscreen, Game.SystemPlayer.InputDeviceIsTvRemote),
            Is.EqualTo((with is "keyboard" or "mouse", with == "finger", with == "remote")));
    }

    private void Confirm()
    {
        if (IsPointing)
            Point(Menu.confirmButton);
        else
            Press(Game.SystemPlayer!.menusGoForward, KeyCode.Return);
    }

    /// <summary>
    /// WayOut is worked out anew at each call, because each step back may bring another window to
    /// the front.
    /// </summary>
    private void GoBack()
    {
        if (IsPointing)
            Point(WayOut);
        else
            Press(Game.SystemPlayer!.menusGoBack, KeyCode.Escape);
    }

    /// <summary>The page of buttons lets him give them other tasks on the way; the signs on the screen follow.</summary>
    private void Press(InputAction action, KeyCode key)
    {
        // The ID is one higher than the PadControl: ID 1 becomes control 0, which on the joystick
        // is button 0, South in the profile from Take. It is read at each press, since a row may
        // have changed the binding.
        var control = (PadControl)(action.MainControllerButton.ID - 1);
        int button = (int)control;
        if (stick != null)
        {
            // Held for two steps and then released, so that the next press of the same button is a
            // new one.
            stick.Buttons[button] = true;
            Step(2);
            stick.Buttons[button] = false;
        }
        else if (pad != null)
        {
            pad.Press(control);
        }
        else
        {
            Engine.Devices.Press(key);
        }

        Step(3);
    }

    private void Point(Button? button)
    {
        // WayOut gives null while the log is open, and then the middle of the screen is used.
        var place = button?.panelRect.PixelBox.Centre ?? new Vector2(Screen.Width, Screen.Height) / 2f;
        if (device == "mouse")
            Engine.Devices.Click(place);
        else
            Tap(place);
        Step(3);
    }

    private void Tap(Vector2 pixel)
    {
        // Touch and EndTouch get the same number and the same pixel, so they make one touch that
        // doesn't move. The steps between let the game see it held.
        Engine.Devices.Touch(1, pixel);
        Step(3);
        Engine.Devices.EndTouch(1, pixel);
        Step(2);
    }

    /// <summary>
    /// The button that whoever looks at the screen would take for it, on the window that lies before all others. The log goes wherever it is touched.
    /// </summary>
    private static Button? WayOut
    {
        get
        {
            if (Game.devConsole.IsVisibleAtAll)
                return null;
            // The order decides: the first window that is active and has an active button is
            // taken, so the alert comes before the menu it covers.
            foreach (var window in new CinderBehaviour[]
            {
                Game.alertBox, Game.inputPrompt, Game.feedbackWindow, Game.controllerDebugger,
                Game.scrollableAlertBox, Game.inputDeviceAssigner, Menu, Game.miniPauseMenu,
            })
            {
                var buttons = new List<Button>();
                window.Object.GetAllBelow(buttons, alsoInactive: false);
                // The first button with one of these names wins; a window without one is left by
                // its first button.
                if (window.Object.ActiveInTree && buttons.Count > 0)
                    return buttons.Find(static button => button.Object.Name is "A" or "back" or "cancel" or "close") ?? buttons[0];
            }

            // Null is already taken to mean the middle of the screen, so finding nothing has to be
            // an error.
            throw new InvalidOperationException($"There is no button: {Game.GameStatesAsString}");
        }
    }

    #endregion
}
