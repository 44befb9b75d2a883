/*
 * Lets a player choose a kind of message, write it, allow or refuse technical data, and submit it.
 * Adding its state to the game-state stack calls ShowFeedbackWindow, removing it calls
 * CloseFeedbackWindow, and Frame switches the object off after the fade. The handlers for touch,
 * typing and menu keys move the selection through Focus, which keeps focused and
 * currentButtonIndex in step. Submit checks the conditions, and Send shows an alert whose action
 * hands BuildManualFeedback() to the submitter. The words stay until the submitter calls
 * OnFeedbackArrived.
 */
namespace Cindervale;

/// <summary>
/// Where a player writes to the makers of the game: which kind of words, the words, and whether they may see technical data. It stays as it was when it is
/// opened again. This part says who steers it and how; its looks stand in <c>FeedbackWindow.Building.cs</c>.
/// </summary>
public sealed partial class FeedbackWindow : CinderBehaviour, ITakesInput
{
    /// <summary>In the order in which the keys pass them.</summary>
    private enum FocusableThing : byte { TopButton_General, TopButton_Idea, TopButton_BugReport, TextArea, Checkbox, CloseButton, SubmitButton }

    private const float FadeDuration = 0.185f; // seconds

    private static readonly SoundEffectProfile openSound = new("menu_open"), closeSound = new("menu_close"), buttonChangeSound = new("menu_move");
    private static readonly SoundEffectProfile genericAlertSound = new("message_wrong") { type = SoundEffectType.AlertBox };
    private static readonly SoundEffectProfile sendingSound = new("saving") { type = SoundEffectType.AlertBox };
    private static readonly SoundEffectProfile checkboxSound = new("menu_confirm");

    private FocusableThing focused;
    /// <summary>
    /// Going up from the types or down from the checkbox returns to whichever bottom button had the
    /// focus last.
    /// </summary>
    private FocusableThing lastBottomButton = FocusableThing.SubmitButton;
    /// <summary>
    /// From 0 to 2: the index in feedbackTypeButtons and also the value of the matching
    /// FocusableThing. The casts between them need the first three members of the enum to keep the
    /// order of the buttons.
    /// </summary>
    private int currentButtonIndex;
    private bool isLeavingText; // "return" went down here, and not on the button that opened the window

    public string Words => inputPrompt.RealtimeInput;
    public bool OkayToSendDebugData { get; private set; } = true;
    /// <summary>
    /// One above the index: button 0 gives the type with the value 1, button 2 the one with the
    /// value 3.
    /// </summary>
    public GameClientFeedbackType CurrentFeedbackType => (GameClientFeedbackType)(currentButtonIndex + 1);

    private static bool IsCurrent => game.GameState == db.gameState_usingFeedbackWindow;

    #region Coming and going, as its state of the game does

    public void ShowFeedbackWindow()
    {
        Object.Active = true;
        canvasGroupLerper.FadeIn(0f, 1f, FadeDuration);
        InputPreventer.PreventInput(); // the press that opened it types nothing
        if (!app.screenshotter.HasPicture) // that of the last fault tells more than one of now
            app.screenshotter.CaptureScreenshotAsTexture();
        // Set directly and not through Focus, so that opening plays no move sound. With a keyboard
        // the player can write at once; otherwise, or without a system player, the chosen type has
        // the focus and the text waits for BeginTyping.
        focused = game.SystemPlayer is { IsUsingKeyboard: true } ? FocusableThing.TextArea : (FocusableThing)currentButtonIndex;
        isLeavingText = false;
        WriteTexts();
        UpdateFocusableThings();
        openSound.PlaySoundEffect();
    }

    public void CloseFeedbackWindow()
    {
        closeSound.PlaySoundEffect();
        game.screenKeyboard.SetShown(false, startsWithCapital: false);
        // Starts from the present alpha, because the window may be closed while it is still fading
        // in.
        canvasGroupLerper.FadeIn(canvasGroupLerper.canvasGroup.Alpha, 0f, FadeDuration);
        InputPreventer.PreventInput();
    }

    public override void Frame()
    {
        // CloseFeedbackWindow leaves the object active so that the fade can be seen. The test of
        // the stack keeps an open window from vanishing once its fade-in is over.
        if (!db.gameState_usingFeedbackWindow.IsOnStack && !canvasGroupLerper.Enabled)
            Object.Active = false;
    }

    public void HardReset() => Object.Active = false;

    /// <summary>What was written is not needed any more.</summary>
    public void OnFeedbackArrived()
    {
        // After a failed sending this isn't called, so the words are still there for another try.
        inputPrompt.Clear();
        db.gameState_usingFeedbackWindow.RemoveFromStack();
    }

    #endregion

    public void OnInputDeviceChanged()
    {
        // A hidden window can skip this, since ShowFeedbackWindow writes the texts and updates the
        // focus when it opens.
        if (!Object.Active)
            return;
        game.screenKeyboard.SetShown(false, startsWithCapital: false);
        WriteTexts();
        UpdateFocusableThings();
    }

    #region Input

    /// <summary>
    /// During the fade-out the object is still active but its state is off the stack, so both are
    /// asked.
    /// </summary>
    public bool TakesInputFrom(Player player) => Object.Active && IsCurrent;

    /// <summary>
    /// At most one handler acts per call, touch before keys. If two players sharing a device were
    /// both heard, one press of "down" in the text would pass the checkbox and land on a bottom
    /// button.
    /// </summary>
    public void ProcessInputForPlayer(Player player)
    {
        // During a run, the same keys are heard twice.
        if (InputPreventer.IsOn || !player.HasInputDevice || !player.IsSystemPlayer && player.inputDevice == game.SystemPlayer?.inputDevice)
            return;
        if (ProcessTouch())
            return;
        // Letters come from the system player. While no screen keyboard is shown, another player
        // steers by menu keys even if the text has the focus.
        bool isTyping = focused == FocusableThing.TextArea && player.IsSystemPlayer;
        if (game.screenKeyboard.IsVisible)
            ProcessScreenKeyboard(player);
        else if (isTyping && player.IsUsingKeyboard)
            ProcessTyping();
        else
            ProcessKeys(player);
    }

    private bool ProcessTouch()
    {
        // Gives -1 if no type button was clicked.
        int button = Array.FindIndex(feedbackTypeButtons, static button => button.IsClicked());
        if (button >= 0)
            Focus((FocusableThing)button);
        else if (touchArea_text.IsUp)
            BeginTyping();
        else if (touchArea_diagnostics.IsUp)
            ToggleDebugData();
        else if (button_close.IsClicked())
            Close();
        else if (button_submit.IsClicked())
            Submit();
        else
            return false;
        InputPreventer.PreventInput();
        return true;
    }

    /// <summary>Letters are letters, whatever the player has bound them to; only keys that write nothing lead away.</summary>
    private void ProcessTyping()
    {
        // Marked on the press and asked for on the release below. If Return opened the window, its
        // press fell outside this method, so the release finds false and the focus stays in the
        // text. The mark lasts over the frames in between until Focus clears it.
        isLeavingText |= Keys.WentDown(KeyCode.Return) || Keys.WentDown(KeyCode.KeypadEnter);
        inputPrompt.AmendRealtimeInputWithInputThisFrame(); // first: in a slow frame, a word and the key after it come together
        if (Keys.WentDown(KeyCode.Escape))
            Close();
        else if (Keys.WentDown(KeyCode.Up))
            Focus(Above(focused));
        else if (Keys.WentDown(KeyCode.Down) || Keys.WentDown(KeyCode.Tab))
            Focus(Below(focused));
        // Buttons act on that, and this one wants a press of its own.
        else if (isLeavingText && (Keys.WentUp(KeyCode.Return) || Keys.WentUp(KeyCode.KeypadEnter)))
            Focus(FocusableThing.SubmitButton);
    }

    private void ProcessScreenKeyboard(Player player)
    {
        // Going back and confirming both just put the screen keyboard away: words and focus stay,
        // and closing the window takes another press.
        if (player.menusGoBack.isDown || game.screenKeyboard.IsConfirmedBy(player))
        {
            game.screenKeyboard.SetShown(false, startsWithCapital: false);
            InputPreventer.PreventInput();
            return;
        }
        inputPrompt.AmendRealtimeInputWithInputThisFrame();
    }

    private void ProcessKeys(Player player)
    {
        // Moves react to the press and its repeats, forward and back to the release. The first
        // match wins, so a frame with both a move and "forward" just moves.
        if (player.menusMoveUp.IsDownOrHeldRepeatThisFrame)
            Focus(Above(focused));
        else if (player.menusMoveDown.IsDownOrHeldRepeatThisFrame)
            Focus(Below(focused));
        else if (player.menusNavigateLeft.IsDownOrHeldRepeatThisFrame)
            Focus(Beside(focused, -1));
        else if (player.menusNavigateRight.IsDownOrHeldRepeatThisFrame)
            Focus(Beside(focused, 1));
        else if (player.menusGoForward.isUp)
            Execute();
        else if (player.menusGoBack.isUp)
            Close();
    }

    private void Execute()
    {
        // The three types need no case, because Focus has selected the type on reaching its
        // button.
        switch (focused)
        {
            case FocusableThing.TextArea:
                BeginTyping();
                break;
            case FocusableThing.Checkbox:
                ToggleDebugData();
                break;
            case FocusableThing.CloseButton:
                Close();
                break;
            case FocusableThing.SubmitButton:
                Submit();
                break;
        }
        InputPreventer.PreventInput();
    }

    private void BeginTyping()
    {
        Focus(FocusableThing.TextArea);
        // Asks for a capital while there are no words yet. Without a system player the pattern
        // fails and no screen keyboard appears.
        if (game.SystemPlayer is { IsUsingKeyboard: false })
            game.screenKeyboard.SetShown(true, startsWithCapital: Words.Length == 0);
    }

    /// <summary>
    /// The rows form a ring: types, text, checkbox, bottom buttons. The last arm stands for the
    /// three types. From the text the way leads to the chosen type, as landing on another would
    /// change the choice.
    /// </summary>
    private FocusableThing Above(FocusableThing thing) => thing switch
    {
        FocusableThing.TextArea => (FocusableThing)currentButtonIndex,
        FocusableThing.Checkbox => FocusableThing.TextArea,
        FocusableThing.CloseButton or FocusableThing.SubmitButton => FocusableThing.Checkbox,
        _ => lastBottomButton,
    };

    /// <summary>
    /// Has to mirror Above, or going down and up again would not lead back to the same row.
    /// </summary>
    private FocusableThing Below(FocusableThing thing) => thing switch
    {
        FocusableThing.TextArea => FocusableThing.Checkbox,
        FocusableThing.Checkbox => lastBottomButton,
        FocusableThing.CloseButton or FocusableThing.SubmitButton => (FocusableThing)currentButtonIndex,
        _ => FocusableThing.TextArea,
    };

    /// <summary>
    /// Wraps within a row. Adding 3 keeps the remainder from going negative: left from 0 gives (0 -
    /// 1 + 3) % 3 = 2, right from 2 gives (2 + 1 + 3) % 3 = 0. With two bottom buttons, either
    /// direction swaps them.
    /// </summary>
    private static FocusableThing Beside(FocusableThing thing, int step) => thing switch
    {
        <= FocusableThing.TopButton_BugReport => (FocusableThing)(((int)thing + step + 3) % 3),
        FocusableThing.CloseButton => FocusableThing.SubmitButton,
        FocusableThing.SubmitButton => FocusableThing.CloseButton,
        _ => thing,
    };

    private void Focus(FocusableThing thing)
    {
        // Holds just for a type button that is already focused and chosen. The other things have
        // values from 3 up, which currentButtonIndex doesn't reach, so focusing one of them again
        // still clears isLeavingText, though without a sound.
        if (thing == focused && (int)thing == currentButtonIndex)
            return;
        if (thing != focused)
            buttonChangeSound.PlaySoundEffect();
        (focused, isLeavingText) = (thing, false);
        if (thing is FocusableThing.CloseButton or FocusableThing.SubmitButton)
            lastBottomButton = thing;
        // Reaching a type button selects it, with no confirming press.
        if (thing <= FocusableThing.TopButton_BugReport && (int)thing != currentButtonIndex)
        {
            currentButtonIndex = (int)thing;
            ShowCurrentType();
        }
        UpdateFocusableThings();
    }

    private void ToggleDebugData()
    {
        // Doesn't move the focus, so a touch on the checkbox leaves it where it was.
        OkayToSendDebugData = !OkayToSendDebugData;
        checkmark_diagnostics_scaler.Object.Active = OkayToSendDebugData;
        if (OkayToSendDebugData)
            checkmark_diagnostics_scaler.BeginScaling();
        checkboxSound.PlaySoundEffect();
    }

    private static void Close()
    {
        // This is enough to close the window: OnRemovedFromStack calls CloseFeedbackWindow.
        db.gameState_usingFeedbackWindow.RemoveFromStack();
        InputPreventer.PreventInput();
    }

    #endregion

    #region Sending

    public string AlertTitle => GetString("Feedback_Feedback");

    private string SendingMessage => GetString(currentButtonIndex switch
    {
        0 => "Feedback_SendingFeedbackToDeveloper",
        1 => "Feedback_SendingSuggestionToDeveloper",
        _ => "Feedback_SendingBugReportToDeveloper",
    }).AddThreeDots();

    /// <summary>
    /// The first check that fails shows one alert and ends the attempt, with window and words
    /// unchanged. Text made of spaces counts as empty. With the box unticked a bug report is
    /// refused, while an idea goes on to Send.
    /// </summary>
    private void Submit()
    {
        InputPreventer.PreventInput();
        if (!GameWebService.IsThere)
        {
            Refuse("Feedback_FailedToSubmit", "Feedback_NowhereToSend");
        }
        else if (!device.HasInternet)
        {
            Alert.ShowSimpleAlert_InternetRequired();
        }
        else if (string.IsNullOrWhiteSpace(Words))
        {
            Refuse("Feedback_TextRequired", currentButtonIndex switch
            {
                0 => "Feedback_PleaseEnterYourFeedback",
                1 => "Feedback_PleaseEnterYourIdeaOrSuggestion",
                _ => "Feedback_PleaseEnterYourBugReport",
            });
        }
        else if (CurrentFeedbackType == GameClientFeedbackType.Manual_BugReport && !OkayToSendDebugData)
        {
            Refuse("Feedback_DebugDataRequired", "Feedback_DebugDataRequired_Description");
        }
        else
        {
            Send();
        }

        static void Refuse(string stringID_title, string stringID_message)
        {
            genericAlertSound.PlaySoundEffect();
            Alert.ShowSimpleAlert(GetString(stringID_title), GetString(stringID_message));
        }
    }

    private void Send()
    {
        sendingSound.PlaySoundEffect();
        new Alert(AlertTitle, SendingMessage, new Action_FeedbackWindow_Submit_Phase2(), 0.75f)
        {
            // The submitter looks for this id before it replaces the alert with the answer; under
            // another id the player would not be shown the result.
            id = AlertID.SubmittingGameClientFeedback,
            showInfiniteProgressBar = true,
        }.ShowAlert();
    }

    /// <summary>
    /// Runs with the alert's action and not in Submit, so it takes type, words and consent as they
    /// stand at that moment.
    /// </summary>
    public GameClientFeedback BuildManualFeedback() => new(CurrentFeedbackType, Words, OkayToSendDebugData);

    #endregion
}

/// <summary>A player writes to the makers of the game.</summary>
public sealed class GameState_UsingFeedbackWindow : GameState
{
    /// <summary>
    /// Open and close the window by adding or removing this state. Calling ShowFeedbackWindow by
    /// itself would show a window that takes no input, since IsCurrent asks for the state.
    /// </summary>
    public override void OnAddedToStack() => game.feedbackWindow.ShowFeedbackWindow();
    public override void OnRemovedFromStack() => game.feedbackWindow.CloseFeedbackWindow();
}

public sealed class Action_FeedbackWindow_Show : Action
{
    public override string Title => GetString("Feedback_Feedback");
    public override string Description => GetString("Feedback_SendFeedbackToTheDeveloper");
    public override string ConfirmText => GetString("Feedback_SendFeedback").AddThreeDots();
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_EditPencil);

    public override void ExecuteAction()
    {
        // Submit asks again, because the connection may be lost while the player writes.
        if (device.HasInternet)
            db.gameState_usingFeedbackWindow.AddToStack();
        else
            Alert.ShowSimpleAlert_InternetRequired();
    }
}

/// <summary>Makes the report and sends it, once the player sees that something happens.</summary>
public sealed class Action_FeedbackWindow_Submit_Phase2 : Action
{
    public override void ExecuteAction() => device.feedbackSubmitter.BeginSubmittingFeedback(game.feedbackWindow.BuildManualFeedback());
}
