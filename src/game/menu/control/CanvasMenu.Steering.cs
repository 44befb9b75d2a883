/*
 * Turns one frame's requests, keys and clicks into a move through the menu. Frame slides the menu
 * and, if nothing holds input back, hands over to Steer, which tries its branches in a fixed order
 * and stops at the first that answers. No single field holds the focus: a tab is bright, or
 * currentMenuFilter is set, or else the rows have it, so a move has to take the old mark away as
 * it sets the new one. The requests read here stay set until Late forgets them. Pages change
 * through SetCategoryAndUpdateAppearance, and Execute leaves the new looks to Late.
 */
namespace Cindervale;

// Keys and pads. The focus is in one of three places: on the rows, on a filter bar or, with a television's remote, on a tab.
public sealed partial class CanvasMenu
{
    /// <summary>The bar that has the focus.</summary>
    [Own] public CanvasMenuFilter? currentMenuFilter;

    /// <summary>
    /// Lets a focused tab be confirmed the way rows and bars are: Confirms takes this action before
    /// it looks at either of them.
    /// </summary>
    public readonly Action_CanvasMenu_SelectCurrentTab action_selectCurrentTab = new();

    public bool HasCurrentMenuFilter => currentMenuFilter != null;
    public bool CurrentInputDeviceIsTvRemote => CurrentPlayer is { InputDeviceIsTvRemote: true };

    /// <summary>
    /// The slide goes on even while steering is held back, by a game state without menu navigation,
    /// an alert or the console for example.
    /// </summary>
    public override void Frame()
    {
        Slide();
        if (state == CanvasMenuState.Showing && game.GameState is { allowMenuNavigation: true } && !InputPreventer.IsOn && !alertBox.IsFadingInOrShowing
            && !game.devConsole.IsVisibleAtAll)
        {
            Steer(CurrentPlayer);
        }
    }

    /// <summary>
    /// The order of the branches is the order of precedence. Where two opposite requests arrive
    /// together, next beats previous and down beats up.
    /// </summary>
    private void Steer(Player? player)
    {
        // Read once, so a pop-up that opens or closes during the step does not change which of the
        // branches below are open to it.
        bool isPopUp = PopUpIsOpen;
        UpdateHover();
        // Left and right belong to a focused bar before anything else can use them. A pop-up shuts
        // out both of these, as tabs and bars belong to the page below it.
        if (!isPopUp && (GoesToTabByNumber() || player != null && GoesToNextFilter(player)))
            return;
        if (!isPopUp && (tabPrevious || tabNext) && currentTabs.Count > 0)
            TurnTab(tabNext ? 1 : -1);
        else if (!isPopUp && !goBack && PageSteersItself())
            return;
        else if (moveDown || moveUp)
            Move(moveDown ? 1 : -1, isPopUp);
        else if (goBack || IsClicked(backButton))
            GoBack(isPopUp);
        else if (Confirms(isPopUp) || !isPopUp && player != null && ShowsWhatElse(player))
            return;
        else if (refresh || IsClicked(refreshButton))
            Refresh();
        else if (!isPopUp && (filters_navigateLeft || filters_navigateRight))
            StepFilter(filters_navigateRight ? 1 : -1);
        else if (!MovesIntoScrollbar(player) && !TurnsWheel(isPopUp))
            AnswerTouch(isPopUp);
    }

    /// <summary>
    /// Asked after going back has been ruled out, so such a page cannot swallow the way out. If it
    /// answers true, the rest of the step is skipped, clicks on buttons included.
    /// </summary>
    private bool PageSteersItself() => !CurrentTabIsBrightAndFocused && currentCategory is { SelectedItem: null } page && page.SteersItself(goForward);

    /// <summary>
    /// One level at a time: the pop-up closes first, then a page gives way to its parent, and a
    /// page without a parent closes the menu.
    /// </summary>
    private void GoBack(bool isPopUp)
    {
        if (isPopUp)
        {
            HideContextMenu(playSoundEffect: true);
        }
        else if (currentCategory?.ParentCategory is { } parent)
        {
            SetCategoryAndUpdateAppearance(parent, forceRebuildMenuItems: false);
        }
        else
        {
            SlideDown(playSoundEffect: true);
            // SlideDown was asked for its own sound, so the one for going back is left out.
            return;
        }

        backSoundProfile.PlaySoundEffect();
    }

    private void Refresh()
    {
        // No action and a dimmed one are both turned away here, so neither runs nor sounds.
        if (refreshButton.action is not { DimRefreshButton: false } action)
            return;
        action.ExecuteAction();
        action.RefreshButtonSoundEffectProfile?.PlaySoundEffect();
    }

    #region Tabs

    /// <summary>That of the page which is shown.</summary>
    public Tab? CurrentTab => currentTabs.Find(static tab => tab.ActiveContainerIsActive);
    public bool CurrentTabIsBrightAndFocused => CurrentTab is { IsBrightAndFocused: true };
    private bool TabsAreFocusable => CurrentInputDeviceIsTvRemote; // it has no buttons that would turn them

    /// <summary>The keys 1 to 9.</summary>
    private bool GoesToTabByNumber()
    {
        if (!app.options.keyboard_numbersNavigateTabs.IsEnabled)
            return false;
        // Key 1 is index 0. With four tabs, the keys 5 to 9 do nothing.
        for (int i = 0; i < Math.Min(9, currentTabs.Count); i++)
        {
            if (!Keys.WentDown(KeyCode.Digit1 + i))
                continue;
            ShowPageOf(currentTabs[i]);
            // The key counts as used even if its tab is shown already, and the step ends.
            return true;
        }

        return false;
    }

    private void ShowPageOf(Tab tab)
    {
        // A page below this tab counts as being there too: neither page nor sound changes.
        if (tab.ID == currentCategory?.ParentTabID)
            return;
        SetCategoryAndUpdateAppearance(tab.Profile!.childCategory!, forceRebuildMenuItems: false);
        tabSelectSound.PlaySoundEffect();
    }

    /// <summary>
    /// Needs at least one tab, as the count divides; Steer checks that.
    /// </summary>
    private void TurnTab(int direction)
    {
        // Asked before the page changes, because ShowTabsOf colours the tabs without the bright
        // mark.
        bool wasFocused = CurrentTabIsBrightAndFocused;
        int index = currentTabs.FindIndex(static tab => tab.ActiveContainerIsActive);
        // Wraps at both ends. Of five tabs, back from index 0 gives (0 - 1 + 5) % 5 = 4, and on
        // from 4 gives 10 % 5 = 0. If no tab is lit, -1 counts as 0, so the next one is index 1.
        ShowPageOf(currentTabs[(Math.Max(index, 0) + direction + currentTabs.Count) % currentTabs.Count]);
        if (!wasFocused)
            return;
        InputPreventer.PreventInput();
        FocusTab();
    }

    /// <summary>
    /// Takes the focus from bar and row alike, then updates the buttons itself, since clearing the
    /// bar does not.
    /// </summary>
    private void FocusTab()
    {
        if (CurrentTab is not { } tab)
            return;
        tab.SetColors(tab.ID, animate: true, makeBrightAndFocusedIfNeeded: true);
        tabSelectSound.PlaySoundEffect();
        SetCurrentMenuFilter(null);
        MakeCurrentMenuItemFadeOut();
        UpdateButtons(usingContextMenu: false);
    }

    /// <summary>
    /// Does nothing unless the tab is bright, so it may be called whatever has the focus.
    /// </summary>
    private void UnfocusTab()
    {
        if (CurrentTab is { IsBrightAndFocused: true } tab)
            tab.SetColors(tab.ID, animate: false, makeBrightAndFocusedIfNeeded: false);
    }

    /// <summary>From a tab back to the rows.</summary>
    private void FocusRowsAgain()
    {
        UnfocusTab();
        changeSelectionSoundProfile.PlaySoundEffect();
        UpdateTabNavigationGlyphs();
        MakeCurrentMenuItemShowSelectedBorder(forceAnimatedBorder: true);
        UpdateButtons(usingContextMenu: false);
    }

    /// <summary>Confirmed while it has the focus.</summary>
    public void SelectCurrentTab()
    {
        if (CurrentTabIsBrightAndFocused)
            FocusRowsAgain();
    }

    #endregion

    #region Filters

    /// <summary>
    /// The old bar hears of its loss while it is still the current one. Null only takes the focus
    /// away.
    /// </summary>
    public void SetCurrentMenuFilter(CanvasMenuFilter? newMenuFilter)
    {
        currentMenuFilter?.OnStoppedBeingCurrentMenuFilter();
        currentMenuFilter = newMenuFilter;
        // Buttons are not updated on this way out: FocusTab and the way down in LeaveFilter see to
        // that themselves.
        if (newMenuFilter == null)
            return;
        newMenuFilter.OnBecameCurrentMenuFilter();
        UpdateButtons(usingContextMenu: false);
    }

    private bool GoesToNextFilter(Player player)
    {
        // Right wins if both are down, and holding a key repeats the step.
        int direction = player.menusNavigateRight.IsDownOrHeldRepeatThisFrame ? 1 : player.menusNavigateLeft.IsDownOrHeldRepeatThisFrame ? -1 : 0;
        if (currentMenuFilter == null || direction == 0)
            return false;
        StepFilter(direction);
        return true;
    }

    private void StepFilter(int direction)
    {
        // Moves a focus that is on the bars already, but does not bring it there. It wraps: of
        // three bars, left from the first gives (0 - 1 + 3) % 3 = 2.
        if (currentMenuFilter != null)
        {
            SetCurrentMenuFilter(
                currentMenuFilters[(currentMenuFilters.IndexOf(currentMenuFilter) + direction + currentMenuFilters.Count) % currentMenuFilters.Count]);
        }
    }

    /// <summary>
    /// Needs at least one bar, or the upper limit of the clamp would be -1 and it would throw.
    /// Callers ask HasMenuFilters first.
    /// </summary>
    private void FocusLastUsedFilter()
    {
        MakeCurrentMenuItemFadeOut();
        // The remembered index may come from a time with more bars: 3 with two bars becomes 1.
        // Without a page it is 0.
        SetCurrentMenuFilter(currentMenuFilters[Math.Clamp(currentCategory?.lastMenuFilterIndex ?? 0, 0, currentMenuFilters.Count - 1)]);
    }

    #endregion

    #region Up and down

    /// <summary>
    /// Where the focus is decides first, then whether the top of the rows is reached. What is left
    /// is a plain step from row to row.
    /// </summary>
    private void Move(int direction, bool isPopUp)
    {
        if (isPopUp)
        {
            StepRow(direction, isPopUp);
            return;
        }

        if (ScrollbarIsFocused || ReadsOn(direction))
            return; // the bar follows the same keys

        // No page and no chosen row both give -1.
        int selected = currentCategory?.CurrentSelectedItemIndex ?? -1;
        // Items that are not shown may stand before the first row: if 0 and 1 are hidden, 2 is at
        // the top. From 1 upwards there is surely a page, which IsFirstVisible relies on.
        bool isAtTop = selected < 1 || direction < 0 && IsFirstVisible(selected);
        if (currentMenuFilter != null)
            LeaveFilter(direction);
        else if (CurrentTabIsBrightAndFocused)
            LeaveTab(direction);
        else if (direction < 0 && isAtTop && HasMenuFilters)
            FocusLastUsedFilter();
        else if (direction < 0 && isAtTop && TabsAreFocusable)
            FocusTab();
        else if (selected < 0 && HasMenuFilters)
            FocusLastUsedFilter(); // there are no rows
        else
            StepRow(direction, isPopUp);
    }

    /// <summary>A page without a list is only read. Above its first line the way leads out of it, below its last one nowhere.</summary>
    private bool ReadsOn(int direction) => !LeftPanelIsVisible && currentMenuFilter == null && !CurrentTabIsBrightAndFocused
        && (rightPanelScrollbar.CanMove(direction) || direction > 0 && rightPanelScrollbar.CanMove(-1));

    private bool IsFirstVisible(int index) => currentCategory!.items.FindIndex(static item => item.ShowOnCanvasMenu) == index;

    /// <summary>
    /// Call it only while a bar has the focus. Down leads to the rows; up leads to the tab with a
    /// remote, else to the rows before if there are more parts, else nowhere.
    /// </summary>
    private void LeaveFilter(int direction)
    {
        if (direction > 0)
        {
            SetCurrentMenuFilter(null);
            changeSelectionSoundProfile.PlaySoundEffect();
            MakeCurrentMenuItemShowSelectedBorder(forceAnimatedBorder: true);
            UpdateRightPanelAndButtons(forceUpdate: false);
        }
        else if (TabsAreFocusable)
        {
            FocusTab();
        }
        else if (paginationText.Object.Active) // from the first row to the last, past the bars
        {
            // Confirms prefers a focused bar to a row, so the bar has to let go before the row is
            // stepped to.
            SetCurrentMenuFilter(null);
            StepRow(direction, isPopUp: false);
        }
        else
        {
            // The bar keeps the focus, and only shows and sounds that the key was noticed.
            currentMenuFilter!.AnimateMenuFilter();
            db.filterClickSoundProfile.PlaySoundEffect();
        }
    }

    private void LeaveTab(int direction)
    {
        // Nothing lies above the tabs.
        if (direction < 0)
            return;
        if (!HasMenuFilters)
        {
            FocusRowsAgain();
            return;
        }

        // Confirms asks the tab before the bar: left bright, it would take the presses meant for
        // the bar.
        UnfocusTab();
        FocusLastUsedFilter();
    }

    internal void StepRow(int direction, bool isPopUp)
    {
        if (_Category is not { } page)
            return;
        // Has to come before the selection moves, as it fades the row of whatever is selected at
        // that moment.
        MakeCurrentMenuItemFadeOut();
        if (!(direction > 0 ? page.SelectNextItem() : page.SelectPreviousItem()))
            return;
        MakeCurrentMenuItemShowSelectedBorder(forceAnimatedBorder: true);
        changeSelectionSoundProfile.PlaySoundEffect();
        if (isPopUp)
            UpdateButtons(usingContextMenu: true);
    }

    /// <summary>A row on another part of the page brings that part with it.</summary>
    public void MakeCurrentMenuItemShowSelectedBorder(bool forceAnimatedBorder)
    {
        if (_Category is not { SelectedItem: { } item } page)
            return;
        // PlaceRows makes rows just for the part that holds the selected item. The page is the
        // same one, so without force it would not be laid out again.
        if (item.canvasMenuItem == null)
            SetCategoryAndUpdateAppearance(page, forceRebuildMenuItems: true);
        // A chosen row takes the focus from the scrollbar.
        if (ScrollbarIsFocused)
            rightPanelScrollbar.scrollbarButton_main.MakeFocused(false);
        // Looked up again, since the rebuild above may have given the item its row. Steps force
        // the animation; Execute leaves it to the action.
        if (item.canvasMenuItem is not { } row || !forceAnimatedBorder && !item.action.AnimateSelectedBorder)
            return;
        row.selectedBorder.ZoomIn();
        if (app.options.menuAnimations.IsEnabled)
            row.textScaler.BeginScaling();
        row.OnBecameSelectedItem();
    }

    private void MakeCurrentMenuItemFadeOut()
    {
        if (_Category?.SelectedItem?.canvasMenuItem is not { } row)
            return;
        row.selectedBorder.FadeOut();
        row.textScaler.ResetScale();
    }

    #endregion

    #region The long text on the right

    public bool ScrollbarIsFocused => rightPanelScrollbar.scrollbarButton_main.IsFocused;

    /// <summary>A remote has no other way to a long text.</summary>
    private bool MovesIntoScrollbar(Player? player)
    {
        // Steer comes here late, so left and right have already gone to a bar if one has the
        // focus.
        if (!CurrentInputDeviceIsTvRemote || PopUpIsOpen || player == null || currentCategory?.SelectedItem?.action is not { ShowScrollbarIfNeeded: true })
            return false;
        // Right leads into the text and left leads out of it; the other key is not answered.
        if (!(ScrollbarIsFocused ? player.menusNavigateLeft.isDown : player.menusNavigateRight.isDown))
            return false;
        FocusScrollbar(!ScrollbarIsFocused);
        return true;
    }

    public void FocusScrollbar(bool focus)
    {
        if (focus)
        {
            rightPanelScrollbar.scrollbarButton_main.MakeFocused(true);
            currentCategory?.SelectedItem?.canvasMenuItem?.selectedBorder.ShowCursor(false);
            increaseSoundProfile.PlaySoundEffect();
            return;
        }

        // Asked before the row gets its border back, because that is what takes the focus off the
        // scrollbar.
        if (ScrollbarIsFocused)
            decreaseSoundProfile.PlaySoundEffect();
        MakeCurrentMenuItemShowSelectedBorder(forceAnimatedBorder: true);
    }

    #endregion

    /// <summary>Some rows can do more than their buttons say.</summary>
    private bool ShowsWhatElse(Player player)
    {
        bool clicks = HasPointer && Keys.WentDown(KeyCode.MouseRight);
        // The clicked row is chosen first, so that the lookup below finds its action and not that
        // of the row before. A click beside the rows ends here without a page.
        if (clicks && leftPanel.currentMenuItems.Find(static row => row.Rect.PixelBox.Contains(Pointer.Position)) is { categoryItem: { } item })
            Choose(item);
        else if (clicks || currentMenuFilter != null || !player.weaponInfo_toggle.isDown)
            return false;
        if (currentCategory?.SelectedItem?.action.PageOfWhatElse is not { } page)
            return false;
        db.filterClickSoundProfile.PlaySoundEffect();
        SetCategoryAndUpdateAppearance(page, forceRebuildMenuItems: false);
        UpdateButtons(usingContextMenu: true);
        return true;
    }

    #region Confirming

    private const float PauseAfterTalk = 0.4f; // seconds

    private readonly Timer talkTimer = new() { useUnscaledTime = true };

    /// <summary>A press that was still meant for the merchant's words buys nothing.</summary>
    private bool IsMeantForTalk => currentTabGroup == db.tabGroup_merchant && !talkTimer.IsDone;

    /// <summary>
    /// True means that the press is used up, whether or not anything could be done with it.
    /// </summary>
    private bool Confirms(bool isPopUp)
    {
        // A focused tab comes first, then a focused bar unless something pops up, then the chosen
        // row. A page without a chosen row may still offer its EmptyAction.
        var action = CurrentTabIsBrightAndFocused ? action_selectCurrentTab
            : !isPopUp && currentMenuFilter != null ? currentMenuFilter.action
            : _Category is { } page ? page.SelectedItem?.action ?? page.EmptyAction : null;
        if (action == null)
            return false;
        // The merchant's talk holds back the key but not a click on the button. With two buttons,
        // going forward confirms nothing.
        if (action.TotalConfirmButtonsToShow == 1 && (goForward && !IsMeantForTalk || IsClicked(confirmButton)))
        {
            Execute(action, confirmSoundProfile);
            return true;
        }

        if (action.TotalConfirmButtonsToShow != 2)
            return false;
        if (confirmSmallA || IsClicked(confirmButton_smallA))
        {
            Execute(action, decreaseSoundProfile);
            return true;
        }

        if (!confirmSmallB && !IsClicked(confirmButton_smallB))
            return false;
        // A button that cannot be pressed still ends the step, so the press does not fall through
        // to what comes after.
        if (action.ConfirmButtonBCanBePressed)
            ExecuteSecondary(action);
        return true;
    }

    private void Execute(Action action, SoundEffectProfile usualSound)
    {
        if (!action.ConfirmButtonACanBePressed)
            return;
        PlaySoundForAction(action, usualSound);
        // Row and update are read before the action runs, so a change of page by the action does
        // not alter which row is marked afterwards.
        var row = action.categoryItem?.canvasMenuItem;
        bool update = action.UpdateCanvasMenuAppearanceAfterExecuting;
        if (update && row != null && currentMenuFilter == null)
            MakeCurrentMenuItemShowSelectedBorder(forceAnimatedBorder: false);
        action.ExecuteAction();
        if (!update)
            return;
        // A row with an item's icon, or an action with two buttons, asks for texts only; a plain
        // row with one button asks for everything. Late carries it out.
        NeedsToUpdateAppearance(updateTextOnly: row?.inventoryItemIconObject != null || action.TotalConfirmButtonsToShow == 2);
        // Read after the action has run, so it is the new state that counts.
        if (action is { IsChecked: true, AnimateCheckmark: true })
            row?.AnimateCheckmark();
    }

    /// <summary>
    /// The caller has checked that the button can be pressed. Unlike Execute, this updates the
    /// looks at once. Without a SecondaryAction the sound comes from the action itself and all
    /// parts are updated.
    /// </summary>
    private void ExecuteSecondary(Action action)
    {
        var secondary = action.SecondaryAction;
        (secondary ?? action).SoundEffectProfile_Secondary?.PlaySoundEffect();
        action.ExecuteAction_Secondary();
        UpdateAppearanceParts(secondary?.CanvasMenuAppearancePartsToUpdateAfterExecuting ?? CanvasMenuParts.All, updateTextOnly: false);
    }

    public static void PlaySoundForAction(Action action, SoundEffectProfile fallbackSoundProfile)
    {
        // PlayConfirmSound decides alone: if it is off, even a custom sound stays silent.
        if (action.PlayConfirmSound)
            (action.CustomConfirmSoundProfile ?? fallbackSoundProfile).PlaySoundEffect();
    }

    #endregion
}
