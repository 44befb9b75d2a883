/*
 * Lays a scrolling board of captioned cells over the running game, each with one widget or with a
 * button that opens something larger. Build makes the canvas and the empty board. Steering waits
 * for the options, fills the board once, and from then on moves the focus, scrolls the board and
 * runs the chosen button's action. The Add methods build on one another: alerts and prompts are
 * shows, a show is a button, and a button stands in a cell and joins the list that Steering walks
 * through.
 */
namespace Cindervale.Desktop;

/// <summary>Every widget in every state. The arrows or a pad choose a button, confirming presses it, and so does a click.</summary>
internal static class WidgetsPage
{
    /// <summary>
    /// Used for the grid and again in Choose to work out how far to scroll, so both follow a change
    /// made here.
    /// </summary>
    private static readonly Vector2 cell = new(286f, 118f);

    public static void Build()
    {
        StartScene.Build();
        Game.Global.titleScreen.isBackground = true;
        var canvas = Widgets.Canvas("widgets", Game.Global.Object, SortingLayers.Cutscene);
        Widgets.Image("back", canvas.Rect, null, Color.Hex("#1d424c"));
        // The anchors span the canvas from side to side at its top edge, and the pivot lies on
        // that edge too. So the board grows downwards when the fitter sets its height, and a
        // greater Y scrolls it up.
        var board = UIRect.Make("board", canvas.Rect);
        (board.AnchorMin, board.AnchorMax, board.Pivot) = (new Vector2(0f, 1f), Vector2.One, new Vector2(0.5f, 1f));
        (board.SizeDelta, board.AnchoredPosition) = (new Vector2(-20f, 0f), new Vector2(0f, -10f));
        board.Object.Add(new UILayoutGrid { CellSize = cell, Spacing = new Vector2(6f), Align = UIAlign.UpperCentre });
        board.Object.Add(new UIFitter { Vertical = UIFit.Preferred });
        board.Object.Add(new Steering { board = board });
    }

    /// <summary>Chooses among the buttons, and fills the board as soon as the game speaks.</summary>
    private sealed class Steering : Component
    {
        private static readonly (KeyCode Key, int Scale)[] scales = [(KeyCode.Digit1, 100), (KeyCode.Digit2, 125), (KeyCode.Digit3, 150)];

        public UIRect board = null!;
        private readonly List<Button> buttons = [];
        private int chosen;

        public override void Frame()
        {
            if (App.Global.options is not { HasFinishedImporting: true })
                return;
            // An empty list means that the board has not been filled. The first button is focused
            // directly, because Choose would return at once: chosen is already 0.
            if (buttons.Count == 0)
            {
                Fill();
                buttons[0].BecomeFocused();
            }
            foreach (var (key, scale) in scales)
            {
                // The scale acts at once but is not written to disk.
                if (Keys.WentDown(key))
                    App.Global.options.uiScale.SetInt(scale, saveToDisk: false);
            }
            // The pattern takes in both null and TitleScreen, and the && applies to either. So the
            // board is steered only while no alert, prompt or other taker has the input, and no
            // InputPreventer is on.
            if (Game.Global.GetInputTakerFor(Game.Global.SystemPlayer!) is null or TitleScreen && !InputPreventer.IsOn)
                Steer(Game.Global.SystemPlayer!);
        }

        private void Steer(Player player)
        {
            // Right and down both mean the next button, left and up the one before; down does not
            // jump to the row below. Opposite directions cancel out.
            int step = (player.menusNavigateRight.IsDownOrHeldRepeatThisFrame || player.menusMoveDown.IsDownOrHeldRepeatThisFrame ? 1 : 0)
                - (player.menusNavigateLeft.IsDownOrHeldRepeatThisFrame || player.menusMoveUp.IsDownOrHeldRepeatThisFrame ? 1 : 0);
            int clicked = buttons.FindIndex(static button => button.touchArea.IsUp);
            // A click goes before the arrows. Adding the count keeps the remainder from turning
            // negative: with 30 buttons, one step back from 0 gives 29 % 30, which is the last.
            Choose(clicked >= 0 ? clicked : (chosen + step + buttons.Count) % buttons.Count);
            // Read after Choose, so that a click acts on the button just clicked and not on the
            // one chosen before.
            var button = buttons[chosen];
            if (player.menusGoForward.isDown)
                button.SetCursorIsOverButton(true);
            if (player.menusGoForward.isUp)
                button.SetCursorIsOverButton(false);
            // Confirming acts when the key is let go, not when it goes down; until then the button
            // only looks pressed. Buttons without an action, such as the plain one, do nothing.
            if ((player.menusGoForward.isUp || clicked >= 0) && button.IsClickable)
                button.action?.ExecuteAction();
        }

        private void Choose(int next)
        {
            if (next == chosen)
                return;
            // The old button has to lose its focus before chosen is overwritten, or it would stay
            // lit beside the new one.
            buttons[chosen].BecomeUnfocused();
            chosen = next;
            buttons[chosen].BecomeFocused();
            // What is chosen stays on the screen.
            var row = buttons[chosen].panelRect.Object.Parent!.Get<UIRect>()!;
            // The height of the canvas, in which the chosen cell has to fit.
            float room = board.Object.Parent!.Get<UIRect>()!.Height;
            // Y falls below zero further down the board, so it is turned round, and one cell's
            // height is added to reach past the cell.
            float bottom = -row.AnchoredPosition.Y + cell.Y;
            // With a bottom of 700 and a room of 600 the board moves up to 110, which leaves 10
            // free below. With a bottom of 300 the result would be -290, and -10 wins, the place
            // that Build gave it.
            board.AnchoredPosition = new Vector2(0f, MathF.Max(-10f, bottom - room + 10f));
        }

        /// <summary>
        /// The order of the calls is the order in the grid and also that of the arrows. Only what
        /// comes through AddButton can be chosen; the widgets that are put straight into a Cell are
        /// just shown.
        /// </summary>
        private void Fill()
        {
            var player = Game.Global.SystemPlayer;
            var press = player!.menusGoForward;
            AddButton("plain", static button => button.SetText("Open the gate"));
            AddButton("with its key or sign", button => button.UpdateButton(player, press, "Take", null, true));
            AddButton("held down", static button =>
            {
                button.SetText("Held");
                button.retainHoverGlowImageEvenIfNotMousedOver = true;
                button.SetCursorIsOverButton(true);
            });
            // Focused by hand to show the state, so two buttons look chosen at first. Once the
            // arrows have gone over this one, it loses its focus like the others.
            AddButton("chosen", static button =>
            {
                button.SetText("Chosen");
                button.BecomeFocused();
            });
            AddButton("dimmed", static button =>
            {
                button.SetText("Not now");
                button.DimAsDisabled();
            });
            AddButton("locked", button => button.UpdateButton_SetAsLocked(player));
            AddButton("reload", static button => button.SetText("Refresh"), ButtonRole.Reload);
            // The message is made once along with its button, and each press displays that same
            // one.
            AddButton("a message pops up", static button =>
            {
                button.SetText("Drink");
                var message = ButtonPopUpMessage.Make(button);
                button.action = new Do(() => message.DisplayMessage(ConsumptionAvailability.CreatureHasFullHealth.Message()));
            });

            // Handed over as a function, so that each press makes a new alert instead of showing a
            // used one again.
            AddAlert("alert: question", static () => new Alert("Leave", "Leave this run and return to the title?\nThe run was saved a few seconds ago.",
                new Action_DismissAlert("Stay"), new Action_DismissAlert("Leave")));
            AddAlert("alert: plain", static () => new Alert("Version 2", "A kitten sat on the <color=#ffc46b>lever</color>.", Alert.GetAction_DismissAlert())
            {
                showTitleIcon = true,
            });
            AddAlert("alert: long words", static () => new Alert(
                "", string.Join(' ', Enumerable.Repeat("Whoever reads this to its end has earned a rest.", 9)), Alert.GetAction_DismissAlert()));
            AddAlert("alert: working, 3 s",
                static () => new Alert("Save", "Saving the run...", Alert.GetAction_DismissAlert(), 3f) { showInfiniteProgressBar = true });
            AddAlert("alert: done", static () => new Alert("Save", "Your run is saved.", Alert.GetAction_DismissAlert())
            {
                checkmarkPosition = CheckmarkPosition.Visible_Default,
            });
            AddAlert("alert: corner", static () => new Alert("", "", new Action_DismissAlert("Stay"), new Action_DismissAlert("Skip"))
            {
                style = AlertStyle.Corner,
            });

            AddShow("a long text", static () =>
            {
                var box = Game.Global.scrollableAlertBox;
                box.text_body.Text = string.Join('\n', Enumerable.Range(1, 60).Select(static number => $"Kitten {number} thanks you."));
                box.ShowSplashBox(playSoundEffect: true, newRevealSlowly: true, SplashBoxMode.BackerSignScrawl);
            });
            AddShow("devices for two", static () => Game.Global.inputDeviceAssigner.BeginFlow(2, InputDeviceAssignerIntention.ExecuteAction, null));
            AddShow("teaching a pad", static () => Database.Global.gameState_customGamepad_listeningForInput.PrepAndAddToStack(
                new CustomGamepadProfile(1), InputDeviceButtonID.LeftStickUp, CustomGamepadListenMode.Assigning));
            AddShow("what pads tell", static () => Game.Global.controllerDebugger.OpenDebugger());
            AddPrompt("type: a name", new CustomString(24));
            AddPrompt("type: a password", new CustomString(16) { isPassword = true });
            AddPrompt("type: a number", new CustomString(9) { onlyAllowNumbers = true });

            AddShow("notification", static () => NotificationSystem.CreateNotification(
                Game.Global.notificationSystem.icon_disk, "Save", "Your run is saved.", NotificationSystem.colorProfile_green));
            AddShow("notification of another", static () => NotificationSystem.CreateNotification(Game.Global.notificationSystem.icon_person, "Player",
                UIText.Plain("<size=90>Ogre</size>") + " has joined, and brings a herring that is longer than one line.",
                NotificationSystem.colorProfile_default));
            AddShow("achievement", static () => Game.Global.achievementBannerCanvas.ShowBannerForTask(Database.Global.list_tasks[0]));

            // Five notches with the values 1 to 5, labelled 20% to 100%.
            UISlider.Make(Cell("slider for fingers"), new Vector2(0.5f), new Vector2(0f, -24f), 230f)
                .SetNotches([.. Enumerable.Range(1, 5).Select(static number => new UISliderNotchValue((byte)number, $"{number * 20}%"))], current: 3);
            Tooltip.Make(Cell("tooltip"), new Vector2(0.5f, 0f), new Vector2(0f, 22f)).SetTooltipTextAndShow("Rescue");
            Tooltip.Make(Cell("tooltip that wraps"), new Vector2(0.5f, 0f), new Vector2(0f, 14f))
                .SetTooltipTextAndShow("It grows up to a width, then its words wrap", maxWidth: 230f);
            InfiniteProgressBar.Make(Cell("working"), new Vector2(0.5f), new Vector2(0f, -8f), 220f);
            var empty = EmptyMessageContainer.Make(Cell("nothing there"), 250f);
            empty.Object.Get<UIRect>()!.AnchoredPosition = new Vector2(0f, -12f);
            empty.SetText("No saved runs");
            // The group sits on the heading's own object, so the text pulses with it, and the
            // words can be set after the pulsing has begun.
            var pulsing = Widgets.Heading("text", Cell("pulsing"), 20, tint: Widgets.Ember).Object.Add<UIGroup>();
            // The four durations add up to 1.6 for one round.
            pulsing.Object.Add(new CanvasGroupPulser
            {
                canvasGroup = pulsing,
                revealingDuration = 0.4f,
                visibleDuration = 0.6f,
                hidingDuration = 0.4f,
                hiddenDuration = 0.2f,
            }).StartPulsing();
            pulsing.Object.Get<UIText>()!.Text = "Press any key";
            var icons = Cell("comparison");
            // Begins at 1, so the type with the value 0 is left out. The places run -75, -25, 25
            // and 75, which centres the four in the cell.
            for (int i = 1; i <= 4; i++)
            {
                var icon = ComparisonIcon.Make(icons);
                icon.SetComparisonIcon((ComparisonIconType)i);
                icon.image.Rect.Place(new Vector2(0.5f), new Vector2(-125f + 50f * i, -8f), new Vector2(40f));
            }
            var password = new CustomString(16) { isPassword = true };
            password.SetStringAndTrimIfNeeded("herring");
            Widgets.Label("text", Cell("typed"), 20).Text = $"{password.StringToDisplay}   {new CustomString(8).CosmeticStringToDisplay}";
        }

        /// <summary>
        /// The caption serves as the name of the object and as the words in its corner. The cell
        /// becomes a child of the board, so the grid sets its place and size, and callers place
        /// only what they put inside.
        /// </summary>
        private UIRect Cell(string caption)
        {
            var whole = UIRect.Make(caption, board);
            whole.Object.Add(new UIImage { Picture = Pictures.Get("ui/panel_dark"), Tint = Color.White.WithAlpha(0.6f) });
            var words = Widgets.Label("caption", whole, 14, UIAlign.UpperLeft, Widgets.Lilac);
            words.Rect.Stretch(new UIEdges(16f, 10f));
            words.Text = caption;
            return whole;
        }

        private void AddButton(string caption, Action<Button> prepare, ButtonRole role = ButtonRole.Plain)
        {
            var button = Button.Make("button", Cell(caption), 210f, role: role);
            button.panelRect.AnchoredPosition = new Vector2(0f, -8f);
            // The caller's part runs on the finished button, so it can replace its text, state and
            // action before Steering gets to see it.
            prepare(button);
            buttons.Add(button);
        }

        private void AddAlert(string caption, Func<Alert> make) => AddShow(caption, () => make().ShowAlert());

        /// <summary>
        /// The prompt gets the same CustomString at each press, because it is made once, when the
        /// board is filled.
        /// </summary>
        private void AddPrompt(string caption, CustomString text) =>
            AddShow(caption, () => Game.Global.inputPrompt.ShowPromptForCustomString(text, "COMMON_EditName"));

        /// <summary>
        /// Nothing is shown while the board is being filled: show is wrapped in a Do and runs when
        /// Steering executes the button's action.
        /// </summary>
        private void AddShow(string caption, System.Action show) => AddButton(caption, button =>
        {
            button.SetText("Show");
            button.action = new Do(show);
        });
    }

    /// <summary>
    /// The width is set ahead of the text and of the showing, so that it is in place for both.
    /// Callers that give none get 360.
    /// </summary>
    private static void SetTooltipTextAndShow(this Tooltip tooltip, string words, float maxWidth = 360f)
    {
        tooltip.maxWidth = maxWidth;
        tooltip.SetTooltipText(words);
        tooltip.ShowTooltipIfNeeded();
    }

    /// <summary>
    /// Lets a plain delegate serve as a button's action. Action without type arguments is the
    /// game's own class here, which is why the delegate is written as System.Action.
    /// </summary>
    private sealed class Do(System.Action what) : Action
    {
        public override void ExecuteAction() => what();
    }
}
