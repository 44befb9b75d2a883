namespace Cindervale;

// Which page stands on the right, and how it is cleared for the next one.
public sealed partial class CanvasMenu
{
    /// <summary>The last layout that was prepared. Several need no preparing while it is still theirs.</summary>
    public CanvasMenuRightPanelMode rightPanelMode;

    /// <summary>Hides the comparison in the late step, unless somebody shows it again before.</summary>
    public bool needToDisableModifierUIGroupContainer;

    /// <summary>Shows what is chosen, and what the buttons do with it.</summary>
    public void UpdateRightPanelAndButtons(bool forceUpdate)
    {
        if (!IsVisibleAtAll && !forceUpdate)
            return;
        bool usingContextMenu = db.gameState_usingContextMenu == game.GameState;
        if (usingContextMenu)
        {
            UpdateButtons(usingContextMenu);
            return;
        }

        needToDisableModifierUIGroupContainer = true;
        KeepPageBelowFilters();
        if (CurrentCategory is not { } page || !PreparePage(page))
        {
            HideButtonPopUpMessages();
            PrepRightPanel_Empty();
            rightPanelScrollbar.HideScrollbarIfNeeded();
        }
        UpdateButtons(usingContextMenu);
        game.canvas_screenBounds.Show(IsActive && CurrentCategory?.SelectedItem?.action is { ShowsScreenBounds: true });
        CurrentCategory?.SelectedItem?.action.OnBecameSelectedAction();
    }

    /// <returns>False if there is nothing to say.</returns>
    private bool PreparePage(Category page)
    {
        if (page.SelectedItem?.action is { } action)
        {
            if (!action.KeepsButtonPopUpMessages)
                HideButtonPopUpMessages();
            action.PrepRightPanelForMode();
            if (!action.ControlsScrollbarExclusively)
                ShowScrollbar(action.ShowScrollbarIfNeeded);
            return true;
        }
        if (page.UsesLoadoutContainer)
        {
            HideButtonPopUpMessages();
            PrepRightPanel_Empty();
            page.ShowLoadoutContainer();
            rightPanelScrollbar.HideScrollbarIfNeeded();
            return true;
        }
        if (page.PanelOfItsOwn == CanvasMenuPanelType.Null)
            return false;
        HideButtonPopUpMessages();
        PrepRightPanel_WholePage(page);
        return true;
    }

    #region Clearing it

    /// <summary>Everything that another layout may have left is gone; each layout then shows its own.</summary>
    /// <param name="newMode">What is prepared now.</param>
    /// <param name="showHead">For things with a picture.</param>
    /// <param name="showList">The list of rows stays beside it.</param>
    private void ResetRightPanel(CanvasMenuRightPanelMode newMode, bool showHead, bool showList = true)
    {
        rightPanelMode = newMode;
        foreach (var panel in menuPanels)
        {
            if (panel != menuPanel_left && panel != menuPanel_right)
                panel.DisableCanvas();
        }
        menuPanel_right.EnableCanvas();
        menuPanel_left.Object.Active = showList;
        SetLeftPanelWidth(isWide: false);
        SetRightPanelSizes(showList);
        rightPanelFancyContainer.Object.Active = showHead;
        rightPanelPaddingRectTransform.Object.Active = !showHead;
        rightPanelEngraving.Object.Active = rightPanelThing.Object.Active = false;
        rightPanelPortal.Show(newMode == CanvasMenuRightPanelMode.GameMode);
        if (newMode != CanvasMenuRightPanelMode.Generic)
            rightPanelStage.Object.Active = rightPanelSlider.Object.Active = false;
        modifierUIGroupContainer.Object.Active = showHead;
        rightPanelProgressBar.Object.Active = false;
        rightPanelFancySkillPointGroup.Object.Active = rightPanelFancyPlatformIcon.Object.Active = false;
        rightPanel_emptyMessageContainer.Object.Active = watchers.Object.Active = false;
        if (CurrentCategory is not { ScrollbarLastYPosition: not 0f })
            rightPanel_scrollableContentContainer.AnchoredPosition = Vector2.Zero;
        yourGold_container.Object.Active = false;
    }

    private void SetRightPanelSizes(bool hasListBesideIt)
    {
        var panel = rightPanelRectTransform;
        panel.AnchorMin = hasListBesideIt ? AnchorBetweenPanels : Vector2.Zero;
        panel.SizeDelta = new Vector2(hasListBesideIt ? RIGHT_PANEL_DEFAULT_SIZE_DELTA_X : 0f, -TOP_PADDING);
        panel.AnchoredPosition = new Vector2(hasListBesideIt ? RIGHT_PANEL_DEFAULT_ANCHORED_POSITION_X : 0f, -TOP_PADDING / 2f);
    }

    private const float EndOfWideList = 0.9f; // of the frame

    /// <summary>Saved runs need the room of both panels.</summary>
    private void SetLeftPanelWidth(bool isWide)
    {
        leftPanel.SetWidthOfWell(isWide);
        var rect = leftPanelRectTransform;
        rect.AnchorMax = isWide ? Vector2.One : AnchorBetweenPanels with { Y = 1f };
        rect.SizeDelta = rect.SizeDelta with { X = isWide ? 0f : LEFT_PANEL_DEFAULT_SIZE_DELTA_X };
        (menuItemContainerRectTransform.AnchorMin, menuItemContainerRectTransform.AnchorMax) = isWide
            ? (new Vector2(1f - EndOfWideList, 0f), new Vector2(EndOfWideList, 1f))
            : (Vector2.Zero, Vector2.One);
    }

    /// <summary>
    /// Bars have their place over the list. Where there is no list, they push the page down, all but a single one of the wheel, which knows of it.
    /// </summary>
    private void KeepPageBelowFilters()
    {
        bool isBesideList = CurrentCategory is { PanelOfItsOwn: CanvasMenuPanelType.Null, ID: not CategoryID.Leaderboards };
        bool reachesOver = currentMenuFilters.Count > 1 && !(isBesideList && FitFiltersOverList());
        rightPanel_viewport.Stretch(new UIEdges(0f, 0f, reachesOver ? TOP_PADDING_IF_FILTERS_ARE_SHOWING - TOP_PADDING : 0f, 0f));
    }

    /// <summary>Long words are written smaller there, too.</summary>
    private bool FitFiltersOverList()
    {
        const float IntoWell = 8f; // the list ends a little before its well
        var last = currentMenuFilters[^1].Object.Get<UIRect>()!;
        for (int size = CanvasMenuFilter.FontSize; size >= CanvasMenuFilter.SmallestFontSize; size--)
        {
            foreach (var bar in currentMenuFilters)
                bar.SetFontSize(size);
            filterContainer.LayoutNow();
            if (last.PixelBox.Max.X <= filterContainer.PixelBox.Min.X + (ListWidth + IntoWell) * canvas.PixelsPerUnit)
                return true;
        }

        return false;
    }

    #endregion

    #region Scrolling

    /// <summary>What lies lowest on the page, whichever layout it has.</summary>
    private UIRect EndOfPage => modifierUIGroupContainer.Object.Active ? modifierUIGroup.canvasMenuRightPanel_bottomPoint
        : rightPanelDescription_bottomPoint;

    private void ShowScrollbar(bool show)
    {
        if (show)
            ShowScrollbar(EndOfPage);
        else
            rightPanelScrollbar.HideScrollbarIfNeeded();
    }

    public void ShowScrollbar(UIRect bottom) =>
        rightPanelScrollbar.updater.UpdateScrollbarNextFrame(rightPanel_viewportMask_topPoint, rightPanel_viewportMask_bottomPoint,
            rightPanel_scrollableContentContainer, rightPanel_scrollableContent_topPoint, bottom, ScrollbarParent.CanvasMenu);

    #endregion

    #region Gold

    private const float CoinBeforeNumber = 15f; // from its middle

    /// <summary>Sold since the number was last written: it counts longer to what they brought.</summary>
    [Own] public int thingsSoldAtOnce;
    [Own] private (NetID Owner, uint Amount) goldShown;

    /// <summary>What the hero has. Whoever trades sees it grow and shrink.</summary>
    private void ShowYourGold(CreatureStruct hero)
    {
        var (owner, before) = goldShown;
        goldShown = (hero.netID, hero.Gold);
        yourGold_container.Object.Active = true;
        if (owner == hero.netID && before != hero.Gold && IsShowingAndNotSliding)
        {
            yourGold_textLerper.LerpText(before, hero.Gold, durationMultiplier: Math.Clamp(thingsSoldAtOnce, 1, 3));
            thingsSoldAtOnce = 0;
        }
        else if (owner != hero.netID || !yourGold_textLerper.Enabled)
        {
            yourGold_textLerper.Enabled = false;
            WriteYourGold(hero.Gold);
        }
    }

    /// <summary>Also while it counts.</summary>
    public void WriteYourGold(uint amount)
    {
        string number = NumberFormatter.FormatNumber(amount);
        yourGold_number.Text = number;
        yourGold_coin.Object.Get<UIRect>()!.AnchoredPosition = new Vector2(-yourGold_number.PreferredWidth - CoinBeforeNumber, 0f);
        yourGold_words.Text = GetString("Merchant_YourGold") + Language.Current.colon;
        yourGold_words.Rect.AnchoredPosition = new Vector2(-yourGold_number.PreferredWidth - 2f * CoinBeforeNumber - 6f, 0f);
        StepAsideForGold();
    }

    public void PopCoin()
    {
        if (app.options.menuAnimations.IsEnabled)
            yourGold_coin.BeginScaling();
    }

    #endregion
}
