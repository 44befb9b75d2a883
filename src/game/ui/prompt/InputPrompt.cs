namespace Cindervale;

/// <summary>
/// A box in which players type: names, passwords, chat. It edits one <see cref="CustomString"/>, which keeps its old text until the new one is confirmed. The
/// one in the middle of the screen is <see cref="Game.inputPrompt"/>; screens with a box of their own make it with <see cref="Make"/> and hand it their
/// players' input.
/// </summary>
public sealed partial class InputPrompt : CinderBehaviour, ITakesInput
{
    private const float FadeOutDuration = 0.15f; // seconds
    private const float GreenBorderDuration = 0.45f;

    private static readonly SoundEffectProfile sound_accept = new("text_accepted"), sound_cancel = new("menu_back");

    #region How it behaves, as its screen wants it

    public bool useTitleText;
    public bool addGameStateToStack;
    public bool showImmediately;
    public bool fadeOutImmediately;

    /// <summary>Off for a box that stays open as long as its window.</summary>
    public bool CanFadeOut = true;

    /// <summary>Typing counts only while the game does this.</summary>
    public GameState? requiredGameState;

    /// <summary>It has faded out, and its screen may follow.</summary>
    public Callback? FinishedFadingOut;

    #endregion

    public CustomString customString = new(0);
    private Action? actionOnConfirm;
    private InputPromptState state;
    private readonly Timer timer = new() { useUnscaledTime = true };
    private readonly Timer greenBorder_timer = new() { useUnscaledTime = true };
    private bool showedGreenBorderThisSession;

    public InputPromptState State => state;
    public bool IsShowing => Object.ActiveInTree && state is InputPromptState.FadingIn or InputPromptState.Showing or InputPromptState.ShowingGreenBorder;
    public bool IsFadingOut => state == InputPromptState.FadingOut;
    public bool CanAcceptInput => state == InputPromptState.Showing;

    /// <param name="newCustomString">What is edited.</param>
    /// <param name="stringID_title">Over the box.</param>
    /// <param name="newActionOnConfirm">Runs when the text has its new value.</param>
    public void ShowPromptForCustomString(CustomString newCustomString, string stringID_title = "", Action? newActionOnConfirm = null)
    {
        (customString, actionOnConfirm, placeholder, showedGreenBorderThisSession) = (newCustomString, newActionOnConfirm, newCustomString.example, false);
        if (titleTextComponent.Exists())
        {
            titleTextComponent.Object.Active = useTitleText && stringID_title.Length > 0;
            titleTextComponent.Text = titleTextComponent.Object.Active ? GetString(stringID_title) : "";
        }
        if (addGameStateToStack)
        {
            db.gameState_usingInputPrompt.currentInputPrompt = this;
            db.gameState_usingInputPrompt.AddToStack();
        }
        state = showImmediately ? InputPromptState.Showing : InputPromptState.FadingIn;
        timer.SetNewDuration(showImmediately ? 0f : FadeOutDuration);
        greenBorder.Active = false;
        Object.Active = Enabled = true;
        RealtimeInput = customString.theString;
        UpdateDisplay();
        UpdateGlyphContainer();
        InputPreventer.PreventInput(); // the press that opened it types nothing
        Frame();
    }

    #region Input

    public bool TakesInputFrom(Player player) => IsShowing;

    /// <summary>Of a keyboard only Escape and Return act, whatever the player has bound: every other key may be a letter.</summary>
    public void ProcessInputForPlayer(Player player)
    {
        if (!IsShowing || state == InputPromptState.ShowingGreenBorder || InputPreventer.IsOn)
            return;
        if (IsCancelledBy(player))
        {
            FadeOutInputPrompt(playCancelSound: true, showGreenBorderFirst: false);
            return;
        }
        bool isConfirmed = IsConfirmedBy(player);
        if (player.IsSystemPlayer)
            AmendRealtimeInputWithInputThisFrame(); // the last letters may come in the same frame as Return
        if (isConfirmed)
            ApplyInputToCustomStringAndFadeOut();
    }

    public bool IsCancelledBy(Player player) =>
        (player.IsUsingKeyboard ? Keys.WentDown(KeyCode.Escape) : player.menusGoBack.isDown) || IsClicked(button_cancel);

    public bool IsConfirmedBy(Player player) =>
        (player.IsUsingKeyboard ? Keys.WentDown(KeyCode.Return) || Keys.WentDown(KeyCode.KeypadEnter) : game.screenKeyboard.IsConfirmedBy(player))
        || IsClicked(button_confirm);

    private static bool IsClicked(Button? button) => button.Exists() && button.IsClicked();

    #endregion

    #region Closing

    public void ApplyInputToCustomString() => customString.SetStringAndTrimIfNeeded(realtimeInput.Trim());

    public void ApplyInputToCustomStringAndFadeOut()
    {
        if (!CanAcceptInput)
            return;
        ApplyInputToCustomString();
        FadeOutInputPrompt(playCancelSound: false, showGreenBorderFirst: true);
        canvasMenu.NeedsToUpdateAppearance(updateTextOnly: false);
        actionOnConfirm?.ExecuteAction();
        sound_accept.PlaySoundEffect();
        InputPreventer.PreventInput();
    }

    public void FadeOutInputPrompt(bool playCancelSound, bool showGreenBorderFirst)
    {
        if (!CanFadeOut)
            return;
        if (playCancelSound)
            sound_cancel.PlaySoundEffect();
        RemoveGameState();
        game.screenKeyboard.SetShown(false, startsWithCapital: false);
        InputPreventer.PreventInput();
        if (fadeOutImmediately)
        {
            Close();
            return;
        }
        showedGreenBorderThisSession = showGreenBorderFirst;
        greenBorder.Active = showGreenBorderFirst;
        state = showGreenBorderFirst ? InputPromptState.ShowingGreenBorder : InputPromptState.FadingOut;
        if (showGreenBorderFirst)
            greenBorder_timer.SetNewDuration(GreenBorderDuration);
        else
            timer.SetNewDuration(FadeOutDuration);
        Enabled = true;
        Frame();
    }

    /// <summary>Gone at once, and nothing is kept.</summary>
    public void HardReset()
    {
        if (state == InputPromptState.Null || !CanFadeOut)
            return;
        RemoveGameState();
        game.screenKeyboard.SetShown(false, startsWithCapital: false);
        Close();
    }

    private void RemoveGameState()
    {
        if (db.gameState_usingInputPrompt.currentInputPrompt == this)
            db.gameState_usingInputPrompt.RemoveFromStack();
    }

    private void Close()
    {
        showedGreenBorderThisSession = false;
        state = InputPromptState.Null;
        Object.Active = false;
        FinishedFadingOut?.Invoke();
    }

    #endregion
}

public enum InputPromptState : byte
{
    Null = 0,
    FadingIn = 1,
    Showing = 2,
    ShowingGreenBorder = 3,
    FadingOut = 4,
}
