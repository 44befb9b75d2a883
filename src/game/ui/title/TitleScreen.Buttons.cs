/*
 * Makes the title's buttons, decides which are on show and turns the players' input into moves and
 * actions. UpdateButtonList rebuilds buttons from what the platform allows, and the ways between
 * buttons are worked out from that list. ProcessInputForPlayer picks one thing to do per call: it
 * changes the current button through SetCurrentButton or runs an action through Execute.
 * currentButton has to be set before the keys are read, since moving and confirming start from it.
 */
namespace Cindervale;

// The way into a run, the pages beside it, and the way out.
public sealed partial class TitleScreen : ITakesInput
{
    private static readonly SoundEffectProfile buttonChangeSound = new("menu_move");

    /// <summary>Further places in the middle row are not returned to by "up" and "down".</summary>
    private const int LastRemembered = 3;

    /// <summary>
    /// The bounds between which UpdateStrings chooses one common width for the middle row.
    /// </summary>
    private const float MiddleButtonWidth = 210f, WidestMiddleButton = 250f;

    private UIRect buttonContainer = null!;
    private UIGroup buttonsCanvasGroup = null!;
    private UIRect middleRow = null!;
    private Button playButton = null!, signInButton = null!, optionsButton = null!, feedbackButton = null!, exitButton = null!;

    /// <summary>In the order in which the keys pass them: play, the middle row, exit.</summary>
    private readonly List<Button> buttons = [];
    /// <summary>
    /// Holds the hidden ones too, whereas buttons has only those on show. An index in one list
    /// therefore does not fit the other.
    /// </summary>
    private readonly List<Button> middleButtons = [];
    internal Button? currentButton;
    private Button? lastMiddleButton; // "down" returns to it

    private void BuildButtons(UIRect all)
    {
        // Anchored to the lower edge and aligned to it, so the column grows upwards when a row is
        // added.
        buttonContainer = Widgets.Group("buttons", all, new Vector2(0.5f, 0f), new Vector2(0f, 34f), new Vector2(10f, 10f));
        buttonContainer.Object.Add(new UILayoutVertical { Spacing = 18f, Align = UIAlign.LowerCentre });
        buttonContainer.Object.Add(new UIFitter { Vertical = UIFit.Preferred });
        buttonsCanvasGroup = buttonContainer.Object.Add<UIGroup>();
        playButton = MakeButton("play", buttonContainer, new Vector2(340f, 92f), 44, new Action_ShowCanvasMenuWithCategory(ForceCategoryType.Play));
        middleRow = Widgets.Group("middle", buttonContainer, Vector2.Zero, Vector2.Zero, new Vector2(10f, Button.Height));
        middleRow.Object.Add(new UILayoutHorizontal { Spacing = 14f, Align = UIAlign.Centre });
        middleRow.Object.Add(new UIFitter { Horizontal = UIFit.Preferred });
        // The order of these calls is the order on the screen and for the keys. It also decides
        // which buttons fall within LastRemembered.
        signInButton = MakeMiddleButton("sign in", new Action_PromptUserToSignIn());
        MakeMiddleButton("progress", new Action_ShowCanvasMenuWithCategory(ForceCategoryType.Progress));
        optionsButton = MakeMiddleButton("options", new Action_ShowCanvasMenuWithCategory(ForceCategoryType.Options));
        MakeMiddleButton("notes", new Action_ShowCanvasMenuWithCategory(ForceCategoryType.Notes));
        feedbackButton = MakeMiddleButton("feedback", new Action_FeedbackWindow_Show());
        exitButton = MakeButton("exit", buttonContainer, new Vector2(190f, Button.Height), 22, new Action_PromptUserToExitApp(useSingleWordForTitle: true));
    }

    private Button MakeMiddleButton(string name, Action action)
    {
        var button = MakeButton(name, middleRow, new Vector2(MiddleButtonWidth, Button.Height), 22, action);
        middleButtons.Add(button);
        return button;
    }

    private static Button MakeButton(string name, UIRect parent, Vector2 size, int fontSize, Action action)
    {
        var button = Button.Make(name, parent, size.X, fontSize, isQuiet: true);
        button.panelRect.Size = size;
        button.action = action;
        return button;
    }

    /// <summary>Nobody signs in twice, and pages that do not exist have no button.</summary>
    private void UpdateButtonList()
    {
        buttons.Clear();
        buttons.Add(playButton);
        foreach (var button in middleButtons)
        {
            // A middle button with any other kind of action is hidden by the last case, so a new
            // one of that sort needs a case of its own here.
            button.Object.Active = button == signInButton ? OffersSignIn
                : button == feedbackButton ? platform.ShowFeedbackButton
                : button.action is Action_ShowCanvasMenuWithCategory { PageExists: true };
            if (button.Object.Active)
                buttons.Add(button);
        }
        // Only play and the active middle buttons have been added so far, so more than one means
        // the row is not empty. Adding exit earlier would spoil the test.
        middleRow.Object.Active = buttons.Count > 1;
        exitButton.Object.Active = platform.userCanExitGame;
        if (platform.userCanExitGame)
            buttons.Add(exitButton);
        // A remembered button that has just been hidden must not be returned to. Null is allowed,
        // and Middle then looks for another.
        if (lastMiddleButton is not { Object.Active: true })
            lastMiddleButton = optionsButton.Object.Active ? optionsButton : null;
        // The second button is the first of the middle row, or exit when that row is empty. While
        // no button has been chosen yet, the pattern fails and nothing is set.
        if (currentButton is { Object.Active: false })
            SetCurrentButton(buttons.Count > 1 ? buttons[1] : playButton);
    }

    private void SetCurrentButton(Button button)
    {
        if (currentButton == button)
            return;
        currentButton = button;
        // The index counts play as 0, so places 1 to 3 of the row are remembered. With all five on
        // show these are sign in, progress and options; from notes, "up" and then "down" leads
        // back to the one before.
        if (middleButtons.Contains(button) && buttons.IndexOf(button) <= LastRemembered)
            lastMiddleButton = button;
        MarkCurrentButton();
        // Silent while the buttons are not yet shown and on touch screens.
        if (IsShowingButtons && !InputDevice.ShouldShowTouchscreenButtons)
            buttonChangeSound.PlaySoundEffect(button == playButton ? 1f : button == exitButton ? 0.84f : 0.94f);
    }

    /// <summary>The player may have taken another device.</summary>
    internal void MarkCurrentButton()
    {
        if (currentButton != null)
            Button.Mark(currentButton, buttons);
    }

    #region Input

    /// <summary>
    /// The player is not looked at: everyone may steer the title, as long as it is in front and the
    /// game is in its state.
    /// </summary>
    public bool TakesInputFrom(Player player) => !isBackground && IsVisible && game.GameState == db.gameState_showingTitleScreen;

    public void ProcessInputForPlayer(Player player)
    {
        // During the opening a key only skips; no button can be chosen or run yet.
        if (!IsShowingButtons)
        {
            if (player.toggleMainMenu.isDown || player.AnyMainButtonIsDown)
            {
                PlayerWantsToSkip();
                InputPreventer.PreventInput(); // two players who hold the same keys skip one part
            }
            return;
        }

        // The first branch that applies wins: a click, then a move, then confirm, then back, then
        // the account panel. Back leaves the game only where exit is on show.
        if (buttons.Find(static button => button.touchArea.IsUp) is { } clicked)
        {
            SetCurrentButton(clicked);
            Execute(clicked);
        }
        else if (FindNext(player) is { } next)
        {
            SetCurrentButton(next);
        }
        else if (player.menusGoForward.isDown)
        {
            Execute(currentButton!);
        }
        else if (player.menusGoBack.isDown && exitButton.Object.Active)
        {
            Execute(exitButton);
        }
        else if (userInfo_touchArea.IsUp)
        {
            canvasMenu.ShowAccountTab();
        }
        else
        {
            // Nothing was done, so the input is left for others.
            return;
        }
        InputPreventer.PreventInput();
    }

    private static void Execute(Button button)
    {
        // Input is stopped before the action runs, so what the action opens does not take the same
        // press as its own.
        InputPreventer.PreventInput();
        button.action!.ExecuteAction();
    }

    /// <summary>
    /// Up wins over down, down over left, left over right when several are held. Null means no
    /// move.
    /// </summary>
    private Button? FindNext(Player player) => player.menusMoveUp.IsDownOrHeldRepeatThisFrame ? Above(currentButton!)
        : player.menusMoveDown.IsDownOrHeldRepeatThisFrame ? Below(currentButton!)
        : player.menusNavigateLeft.IsDownOrHeldRepeatThisFrame ? Beside(-1)
        : player.menusNavigateRight.IsDownOrHeldRepeatThisFrame ? Beside(1)
        : null;

    // Three rows, the middle one of which may be missing, and no way leads nowhere.
    private Button Middle => lastMiddleButton ?? middleButtons.Find(static button => button.Object.Active) ?? playButton;
    /// <summary>
    /// Without exit the way up from play leads to the middle row, and without that row to play
    /// itself.
    /// </summary>
    private Button Last => exitButton.Object.Active ? exitButton : Middle;
    /// <summary>
    /// Play goes up to the last row, exit to the middle row if there is one, and anything else to
    /// play.
    /// </summary>
    private Button Above(Button button) => button == playButton ? Last : button == exitButton && Middle != playButton ? Middle : playButton;
    /// <summary>
    /// Exit goes down to play, a middle button to exit or else to play, and play to the middle row
    /// or, without it, to the last one.
    /// </summary>
    private Button Below(Button button) =>
        button == exitButton ? playButton : button != playButton ? exitButton.Object.Active ? exitButton : playButton : Middle == playButton ? Last : Middle;

    private Button Beside(int step)
    {
        int at = buttons.IndexOf(currentButton!);
        // With exit on show, left and right run through all buttons as a ring; adding the count
        // keeps the index from going below zero. A lone play button is handled here too, since the
        // row below would have length 0 and the remainder would fail.
        if (exitButton.Object.Active || buttons.Count == 1)
            return buttons[(at + step + buttons.Count) % buttons.Count];
        // Play stands over a row of its own: either side leads to that end of it.
        int inRow = buttons.Count - 1;
        // From play, left gives the first of the row and right the last. Inside the row the ring
        // leaves play out: with four buttons, right from 4 gives 1 + (3 + 1 + 4) % 4 = 1, and left
        // from 1 gives 4.
        return at == 0 ? buttons[step < 0 ? 1 : inRow] : buttons[1 + (at - 1 + step + inRow) % inRow];
    }

    #endregion
}

public sealed partial class Game
{
    /// <summary>What is plugged in before that is no news.</summary>
    public bool playerHasSeenTitleScreenThisSession;
}
