namespace Cindervale;

/// <summary>
/// The large menu: pages of rows, tabs above them, buttons below. It slides in over whatever the game is doing, and one player at a time steers it. What it is
/// made of stands in <c>CanvasMenu.Scene.cs</c>, what it shows on the right in <c>panel</c>; here is what it does.
/// </summary>
public sealed partial class CanvasMenu : CinderBehaviour
{
    private const float slidingDuration = 0.3f; // seconds

    private readonly Timer slidingTimer = new() { useUnscaledTime = true };
    [Own] private CanvasMenuState state;
    [Own] private GameState? gameStateToRemoveOnClose;

    /// <summary>Opened in this frame; whoever opens it again only takes over the keys.</summary>
    [Own] public bool hasBeenToggledThisFrame;

    public CanvasMenu() => Enabled = false;

    /// <summary>Sliding or at rest.</summary>
    public bool IsVisibleAtAll => state != CanvasMenuState.Null;
    public bool IsCompletelyHidden => state == CanvasMenuState.Null;
    public bool IsActive => state is CanvasMenuState.SlidingIn or CanvasMenuState.Showing;
    public bool IsShowingAndNotSliding => state == CanvasMenuState.Showing;
    public bool IsSlidingIn => state == CanvasMenuState.SlidingIn;
    public bool IsSlidingDown => state == CanvasMenuState.SlidingOut;

    #region Who uses it

    [Own] public Player? currentPlayer;

    public Player? CurrentPlayer => currentPlayer.Exists() ? currentPlayer : null;

    public void SetPlayer(Player newPlayer)
    {
        if (newPlayer != currentPlayer)
            SetCurrentPlayer(newPlayer);
    }

    private void SetCurrentPlayer(Player newPlayer)
    {
        currentPlayer = newPlayer;
        UpdateTabGroupTitle();
        UpdateTabNavigationGlyphs();
    }

    /// <summary>Somebody who sells a weapon is not interrupted by the next one that comes to his hand.</summary>
    public bool IsShowingSellPageTo(Player player) => IsActive && currentCategory is { ID: CategoryID.Merchant_SellToMerchant } && currentPlayer == player;

    /// <summary>Keys and signs of another device.</summary>
    public void OnInputDeviceChangedForPlayer(Player player)
    {
        if (IsActive && player == CurrentPlayer && player is { HasInputDevice: true, InputDeviceIsTvRemote: false })
        {
            if (CurrentTabIsBrightAndFocused)
            {
                InputPreventer.PreventInput();
                FocusRowsAgain();
            }

            if (ScrollbarIsFocused)
                FocusScrollbar(false);
        }

        if (IsVisibleAtAll)
            widthEnforcer.StartEnforcing();
        NeedsToUpdateAppearance(updateTextOnly: false);
        UpdateTabNavigationGlyphs();
    }

    #endregion

    #region Opening and closing

    /// <param name="showBlackOverlay">For what lies behind and would distract.</param>
    /// <param name="player">Steers it from now on, also if it is open already.</param>
    /// <param name="gameStateToAddToStack">On the stack until the menu has gone.</param>
    /// <param name="playSound">Not if something else is heard already.</param>
    public void SlideUp(bool showBlackOverlay, Player player, GameState gameStateToAddToStack, bool playSound)
    {
        SetCurrentPlayer(player);
        if (hasBeenToggledThisFrame || IsActive)
            return;
        hasBeenToggledThisFrame = true;
        gameStateToRemoveOnClose?.RemoveFromStack(); // it was still on its way out, and somebody may have paused over it
        gameStateToRemoveOnClose = gameStateToAddToStack;
        gameStateToAddToStack.AddToStack();
        NeedsToUpdateAppearance(updateTextOnly: false);
        game.bigRoomName?.HideImmediately();
        yourGold_container.Object.Active = false;
        blackOverlay.Tint = Color.White.WithAlpha(showBlackOverlay ? 1f : 0.85f);
        slidingContainer.Object.Active = true;
        FitToScreen();
        Begin(CanvasMenuState.SlidingIn, playSound ? appearSoundProfile : null);
    }

    public void SlideDown(bool playSoundEffect, bool forceSlideDown = false)
    {
        if (!IsActive && !forceSlideDown)
            return;
        session.LogAction(SessionActionID.ClosedCanvasMenu);
        HideContextMenu(playSoundEffect: false);
        Begin(CanvasMenuState.SlidingOut, playSoundEffect ? hideSoundProfile : null);
        if (db.gameState_usingMiniPauseMenu.IsOnStack)
            game.miniPauseMenu.Reappear(); // seen already while this one leaves
    }

    public void SlideDownIfActive() => SlideDown(playSoundEffect: true);

    /// <param name="gameState">With which it was opened.</param>
    public void SlideDownIfOpenFor(GameState gameState)
    {
        if (gameStateToRemoveOnClose == gameState)
            SlideDown(playSoundEffect: false);
    }

    /// <summary>Away at once, as on the title screen.</summary>
    public void HardReset()
    {
        state = CanvasMenuState.Null;
        gameStateToRemoveOnClose = null; // the stack has been emptied
        db.gameState_usingMainMenu.RemoveFromStack();
        HideContextMenu(playSoundEffect: false);
        Hide();
        foreach (var page in game.dict_categories.Values)
            page.HardReset();
    }

    private void Begin(CanvasMenuState newState, SoundEffectProfile? sound)
    {
        state = newState;
        sound?.PlaySoundEffect();
        slidingTimer.SetNewDuration(slidingDuration);
        talkTimer.SetNewDuration(slidingDuration + PauseAfterTalk);
        Enabled = true;
        Frame();
    }

    private void Slide()
    {
        if (state is not (CanvasMenuState.SlidingIn or CanvasMenuState.SlidingOut))
            return;
        float visible = state == CanvasMenuState.SlidingIn ? slidingTimer.PercentageDoneSmoothStep : 1f - slidingTimer.PercentageDoneSmoothStep;
        SetSlidingContainerPosition(0f, canvas.Rect.Height / UIScaler.SeenPart.Y * (visible - 1f));
        (ScreenEffects.Blur.IsOn, ScreenEffects.Blur.Strength) = (visible > 0f, visible);
        if (state == CanvasMenuState.SlidingIn)
            InputPreventer.PreventInput();
        if (!slidingTimer.IsDone)
            return;
        if (state == CanvasMenuState.SlidingIn)
        {
            state = CanvasMenuState.Showing;
            game.miniPauseMenu.Object.Active = false; // covered by now: without it the room would light up for a moment
            tabContainerScaler.ScaleTabsAsNeeded();
            return;
        }

        state = CanvasMenuState.Null;
        var finished = gameStateToRemoveOnClose;
        gameStateToRemoveOnClose = null;
        Hide();
        finished?.RemoveFromStack();
    }

    private void Hide()
    {
        ScreenEffects.Blur.IsOn = false;
        slidingContainer.Object.Active = false;
        ForgetRequests();
        Enabled = false;
    }

    #endregion

    #region Openings of their own

    /// <summary>The page of the inventory that he looked at last.</summary>
    public void ShowInventoryOf(Player player)
    {
        if ((player.lastInventoryCategoryOpened ?? db.tabGroup_inventory.FirstPage) is { } page)
            ShowPageTo(player, page, db.gameState_playerViewingCreatureInventory);
    }

    /// <summary>What belongs to a hero, or is offered to him.</summary>
    /// <param name="player">Nobody else steers it.</param>
    /// <param name="page">Begins anew.</param>
    /// <param name="gameState">On the stack until the menu has gone.</param>
    public void ShowPageTo(Player player, Category page, GameState gameState)
    {
        SetPlayer(player);
        NullifyCurrentCategory();
        SetCategoryAndUpdateAppearance(page, forceRebuildMenuItems: true);
        SlideUp(showBlackOverlay: false, player, gameState, playSound: true);
    }

    public void ShowAccountTab()
    {
        if (game.FindCategory(CategoryID.Account) is { } page)
            new Action_ShowCanvasMenuWithCategory(page).ExecuteAction();
    }

    #endregion
}

public enum CanvasMenuState : byte
{
    Null = 0,
    SlidingIn = 1,
    Showing = 2,
    SlidingOut = 3,
}
