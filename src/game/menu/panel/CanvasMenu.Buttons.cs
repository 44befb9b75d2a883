namespace Cindervale;

// The buttons below the frame, the extra one at its upper corner, and the signs that lead from tab to tab.
public sealed partial class CanvasMenu
{
    private static readonly Vector2 refreshPlace_TopRight = new(3f, -4f), refreshPlace_NearFilters = new(-18f, -76f);

    private const int MostTabsBesideRefreshButton = 6;

    /// <summary>Where the extra button was last.</summary>
    [Own] private RefreshButtonPosition previousRefreshButtonPosition;

    /// <summary>What pressing them would do now.</summary>
    public void UpdateButtons(bool usingContextMenu)
    {
        var player = CurrentPlayer;
        if (_Category is not { } page || player == null)
            return;
        ShowTouchArrowsIfNeeded();
        bool showsRefresh = page.ShowRefreshButton;
        if (CurrentTabIsBrightAndFocused)
        {
            ShowOneButton(player, action_selectCurrentTab);
            if (page.ID == CategoryID.Achievements)
                previousRefreshButtonPosition = RefreshButtonPosition.NearFilters;
        }
        else if (currentMenuFilter != null && !usingContextMenu)
        {
            ShowOneButton(player, currentMenuFilter.action);
        }
        else
        {
            ShowButtonsOfRow(player, page, page.SelectedItem?.action);
            if (page.SelectedItem?.action is { ShowRefreshButton: true } action)
            {
                refreshButton.action = action.RefreshButtonAction;
                refreshButton.UpdateButton(player, player.menus_refresh, action.RefreshButtonText, refreshButton.action, touchscreen_showGlyphs: true);
                refreshButton.SetWidth(MathF.Max(refreshButton.WantedWidth, action.RefreshButtonWidth));
                previousRefreshButtonPosition = action.RefreshButtonPosition;
                showsRefresh = true;
            }
        }

        refreshButton.Object.Active = showsRefresh;
        refreshButton.panelRect.AnchoredPosition = refreshPlace_TopRight;
        if (RefreshButtonReachesTabs)
            refreshButton.SetWidth(refreshButton.WantedWidth); // it needs no air beside its words
        if (previousRefreshButtonPosition == RefreshButtonPosition.NearFilters || currentTabs.Count > MostTabsBesideRefreshButton || RefreshButtonReachesTabs)
            refreshButton.panelRect.AnchoredPosition = refreshPlace_NearFilters;
        backButton.UpdateButton(player, player.menusGoBack, usingContextMenu ? GetString("Menus_Cancel") : page.BackString, null, touchscreen_showGlyphs: true);
        backButton.SetWidth(Math.Clamp(backButton.WantedWidth, BackButtonWidth, WidestBackButton)); // its letters are as large as those of its neighbours
    }

    /// <summary>Large and long words need more room than there is beside the key that turns the tabs.</summary>
    private bool RefreshButtonReachesTabs
    {
        get
        {
            var key = tabGlyphNavigation_text_rectTransform;
            return refreshButton.Object.Active && key.Object.ActiveInTree
                && key.PixelBox.Centre.X + tabGlyphNavigation_text.PreferredWidth / 2f * canvas.PixelsPerUnit > refreshButton.container.PixelBox.Min.X;
        }
    }

    /// <summary>Rows name the keys of their two buttons: the arrows for less and more, others for buying and equipping.</summary>
    public (InputAction A, InputAction B) GetKeysOfSmallButtons(Player player) =>
        _Category?.SelectedItem?.action.GetConfirmButtonInputActions(player) ?? (player.menusConfirm_smallA, player.menusConfirm_smallB);

    private void ShowButtonsOfRow(Player player, Category page, Action? action)
    {
        switch (action?.TotalConfirmButtonsToShow)
        {
            case 1:
                ShowOneButton(player, action, showsKey: action.ShowInputActionOnButton);
                break;
            case 2:
                var (a, b) = action.GetConfirmButtonInputActions(player);
                confirmButton.Object.Active = false;
                confirmButton_smallA.UpdateButton(player, a, action.ConfirmText, action, touchscreen_showGlyphs: true);
                confirmButton_smallB.SetQuiet(action.InventoryItemStruct != null); // less and more are equals; what else is done with a thing is not
                confirmButton_smallB.UpdateButton(player, b, action.ConfirmText_Secondary, action, touchscreen_showGlyphs: true);
                break;
            default:
                if (action == null && page.UsesLoadoutContainer)
                    NeedsToUpdateAppearance(updateTextOnly: false); // it drives the buttons itself
                else
                    ShowOneButton(player, action == null && page.Items.Count == 0 ? page.EmptyAction : null);
                break;
        }
    }

    /// <summary>None at all without an action.</summary>
    private void ShowOneButton(Player player, Action? action, bool showsKey = true)
    {
        confirmButton_smallA.Object.Active = confirmButton_smallB.Object.Active = false;
        if (action == null)
        {
            confirmButton.Object.Active = false;
            return;
        }

        confirmButton.UpdateButton(player, showsKey ? player.menusGoForward : null, action.ConfirmText, action, touchscreen_showGlyphs: true);
        // Long words get more room before they get smaller.
        confirmButton.SetWidth(Math.Clamp(confirmButton.WantedWidth, ButtonWidth, twoButtons.Width));
    }

    /// <summary>The extra button of a page; rows may bring their own.</summary>
    public void ShowRefreshButtonIfNeeded()
    {
        var action = CurrentCategory is { ShowRefreshButton: true } page ? page.RefreshButtonAction : null;
        refreshButton.Object.Active = action != null;
        if (action == null || CurrentPlayer is not { } player)
            return;
        refreshButton.action = action;
        refreshButton.UpdateButton(player, player.menus_refresh, action.ConfirmText, action, touchscreen_showGlyphs: true);
        refreshButton.SetWidth(MathF.Max(refreshButton.WantedWidth, action.RefreshButtonWidth));
    }

    /// <summary>Why a press did not work.</summary>
    public void ShowPopUpMessage(string message) =>
        (confirmButton_smallA.Object.ActiveInTree ? confirmButton_smallA : confirmButton).popUpMessage!.DisplayMessage(message);

    public void HideButtonPopUpMessages()
    {
        confirmButton.popUpMessage!.HideMessageImmediately();
        confirmButton_smallA.popUpMessage!.HideMessageImmediately();
        touchscreenPaginationTip.HideMessageImmediately();
    }

    /// <summary>Where the two small buttons meet, from 0 to 1.</summary>
    public void SetSmallConfirmButtonSize(float buttonAPercentage)
    {
        if (confirmButton_smallA.panelRect.AnchorMax.X == buttonAPercentage)
            return;
        SplitSmallButtonsAt(buttonAPercentage);
        confirmButton_smallA.FitWords();
        confirmButton_smallB.FitWords();
    }

    #region From tab to tab

    /// <summary>Behind the last tab: which buttons turn the tabs, or which key.</summary>
    public void UpdateTabNavigationGlyphs()
    {
        if (CurrentPlayer is not { } player)
            return;
        bool usesKey = player.IsUsingKeyboard;
        if (currentTabs.Count < 2 || !usesKey && player.inputDevice is not { IsTvRemote: false, HasBumpers: true })
        {
            HideTabNavigationGlyphs();
            return;
        }

        tabGlyphNavigation_text.Text = GetString("COMMON_Navigate");
        bool isOther = tabKey.Object.Active != usesKey;
        tabKey.Object.Active = usesKey;
        tabGlyph_previousTab.Object.Active = tabGlyph_nextTab.Object.Active = !usesKey;
        if (usesKey)
            tabKey.Text = $"[{player.tabNext.MainKeyCodeCombo.GetLocalisedName(allowArrowSymbols: true, getShortArrowKeys: true)}]";
        else
            (tabGlyph_previousTab.Picture, tabGlyph_nextTab.Picture) = (player.tabPrevious.ControllerButtonGlyph, player.tabNext.ControllerButtonGlyph);
        ShowTabNavigationGlyphs(true, isOther);
    }

    /// <summary>In pixels.</summary>
    internal float EndOfScreen => canvas.Rect.PixelBox.Max.X;

    public void HideTabNavigationGlyphs() => ShowTabNavigationGlyphs(false, areOthers: false);

    private void ShowTabNavigationGlyphs(bool show, bool areOthers)
    {
        if (tabGlyphNavigation_text_rectTransform.Object.Active == show && !areOthers)
            return;
        tabGlyphNavigation_text_rectTransform.Object.Active = show;
        tabContainerScaler.ScaleTabsAsNeeded();
    }

    #endregion
}
