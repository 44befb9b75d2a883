/*
 * Runs the pause menu: opening, closing, the choice of a button and the input for it.
 * ShowMiniPauseMenu rebuilds the buttons when the situation has changed, refreshes the hints and
 * fits the panel before it pops up. Input is taken while the menu's game state is the current one,
 * and each handled press calls InputPreventer, so that one press is not acted on twice. Reappear
 * brings the menu back as it was, without rebuilding the buttons.
 */
namespace Cindervale;

/// <summary>A short pause during a run: go on, save, leave. Its state of the game opens it; closing it removes that state.</summary>
public sealed partial class MiniPauseMenu : CinderBehaviour, ITakesInput
{
    private static readonly SoundEffectProfile openSound = new("menu_open");
    private static readonly SoundEffectProfile closeSound = new("menu_close");
    private static readonly SoundEffectProfile buttonChangeSound = new("menu_move");
    private static readonly SoundEffectProfile refusedSound = new("message_wrong") { type = SoundEffectType.AlertBox };

    /// <summary>
    /// What the buttons were built for; as a tuple it is compared element by element with Present.
    /// </summary>
    private (bool IsOnline, bool IsInRun, NetID Room, InputDevice? Device) builtFor;

    public readonly List<Button> buttons = [];
    public Button? currentButton;

    public bool IsActive => Object.Active;
    private static (bool, bool, NetID, InputDevice?) Present =>
        (device.isOnline, game.PlayerIsRompingThroughDungeon, game.currentGameStruct.currentDungeonRoomNetID, game.SystemPlayer?.inputDevice);

    public void HardReset()
    {
        Object.Active = false;
        builtFor = default; // in the next run the first button is chosen
    }

    public void ShowMiniPauseMenu()
    {
        Object.Active = true;
        // The count covers the first opening, when the default of builtFor might equal Present.
        if (builtFor != Present || buttons.Count == 0)
            RefreshButtons(); // in each room, and on each device, the first one is chosen
        // Within the same room and on the same device the last choice is kept.
        SetCurrentButton(currentButton != null && buttons.Contains(currentButton) ? currentButton : buttons[0]);
        UpdateHints();
        game.bigRoomName.HideImmediately();
        InputPreventer.PreventInput();
        onlineInfoContainer?.UpdateOnlineGameInfo(updateGameName: true, updatePlayers: true, updatePing: true);
        app.screenshotter.CaptureScreenshotAsTexture();
        panelScaler.ResetScale();
        // UpdateHints has run by now, as the space needed below the panel depends on it, and the
        // pop-up has not begun, so its scale is not caught midway.
        EnsureMiniPauseMenuIsVisibleWithinBounds();
        panelScaler.BeginScaling();
        openSound.PlaySoundEffect();
        session.LogAction(SessionActionID.OpenedMiniPauseMenu);
    }

    /// <summary>A page that it opened is closed again. The screen or the interface may have another size by now.</summary>
    public void Reappear()
    {
        if (IsActive)
            return;
        Object.Active = true;
        EnsureMiniPauseMenuIsVisibleWithinBounds();
    }

    public void CloseMiniPauseMenu(bool playSoundEffect)
    {
        // A TV remote can't close the menu: an alert is shown, the menu and its state stay, and
        // the refusal sounds even if playSoundEffect is false.
        if (game.SystemPlayer is { InputDeviceIsTvRemote: true })
        {
            if (game.IsCouchCoop)
                AlertBox.ShowAlert_TvRemoteNotSupported_ConnectGamepads();
            else
                AlertBox.ShowAlert_TvRemoteNotSupported_ConnectGamepadOrKeyboard();
            refusedSound.PlaySoundEffect();
            return;
        }

        if (playSoundEffect)
            closeSound.PlaySoundEffect();
        db.gameState_usingMiniPauseMenu.RemoveFromStack();
        Object.Active = false;
        session.LogAction(SessionActionID.ClosedMiniPauseMenu);
    }

    #region Input

    public bool TakesInputFrom(Player player) => IsActive && game.GameState == db.gameState_usingMiniPauseMenu;

    public void ProcessInputForPlayer(Player player)
    {
        if (InputPreventer.IsOn)
            return;
        if (player.toggleMainMenu.isUp)
            CloseMiniPauseMenu(playSoundEffect: true);
        else if (player.menusMoveUp.IsDownOrHeldRepeatThisFrame)
            Step(-1);
        else if (player.menusMoveDown.IsDownOrHeldRepeatThisFrame)
            Step(1);
        else if (player.menusGoForward.isUp)
            currentButton!.action!.ExecuteAction();
        else if (player.menusGoBack.isUp && !player.InputDeviceIsTvRemote)
            CloseMiniPauseMenu(playSoundEffect: true);
        else if (buttons.Find(static button => button.touchArea.IsDown) is { } touched)
            touched.action!.ExecuteAction();
        else
            return;
        // Reached only when a branch above has acted; the last one returns and leaves input free.
        InputPreventer.PreventInput();
    }

    private void Step(int by)
    {
        // Adding the count keeps the index from going below 0: with five buttons, up from the
        // first is (0 - 1 + 5) % 5 = 4. With a single button nothing changes and no sound is
        // played.
        if (SetCurrentButton(buttons[(buttons.IndexOf(currentButton!) + by + buttons.Count) % buttons.Count]))
            buttonChangeSound.PlaySoundEffect();
    }

    /// <returns>Whether it was another one before.</returns>
    public bool SetCurrentButton(Button button)
    {
        if (currentButton == button)
            return false;
        currentButton = button;
        Button.Mark(button, buttons);
        return true;
    }

    #endregion
}
