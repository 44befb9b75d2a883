namespace Cindervale;

// How a page comes onto the screen: its tab, its filters, and as many of its rows as fit.
public sealed partial class CanvasMenu
{
    private readonly PseudoBook book = new();
    private readonly FreeList<Tab> availableTabs = new();
    private readonly FreeList<CanvasMenuFilter> availableMenuFilters = new();
    private readonly FreeList<CanvasMenuItemGroupDiv> availableGroupDivs = new();
    private readonly List<CanvasMenuItemGroupDiv> currentGroupDivs = [];

    public readonly List<Tab> currentTabs = [];
    public readonly List<CanvasMenuFilter> currentMenuFilters = [];

    [Own] public Category? currentCategory;
    [Own] private TabGroup? currentTabGroup;

    public Category? CurrentCategory => currentCategory;

    /// <summary>The next page and its tabs begin anew, even if they are the same ones.</summary>
    public void NullifyCurrentCategory()
    {
        (currentCategory, currentTabGroup) = (null, null);
        RebuildTabs();
        LetMerchantPeek(false);
    }

    private static bool PopUpIsOpen => game.GameState == db.gameState_usingContextMenu;

    /// <summary>The one that takes the keys: what pops up before what lies below.</summary>
    public Category? _Category => PopUpIsOpen ? game.contextMenu.contextMenuCategory : currentCategory;
    public CanvasMenuItemPanel _Panel => PopUpIsOpen ? game.contextMenu : leftPanel;

    public bool LeftPanelIsVisible => menuPanel_left.CanvasIsEnabled;

    /// <summary>Going back leads to another page and not out of the menu.</summary>
    public bool IsOnSubPage => _Category?.ParentCategory != null;

    /// <summary>The one way in which pages change.</summary>
    /// <param name="newCategory">One that pops up leaves the page below it as it is.</param>
    /// <param name="forceRebuildMenuItems">Also if it is shown already.</param>
    public void SetCategoryAndUpdateAppearance(Category newCategory, bool forceRebuildMenuItems)
    {
        bool isSame = newCategory == currentCategory;
        if (newCategory.IsForContextMenu)
        {
            HideButtonPopUpMessages();
            ShowPopUp(newCategory);
        }
        else
        {
            ShowTabsOf(newCategory, animate: !isSame);
            Remember(newCategory);
            if (!isSame || forceRebuildMenuItems)
                ShowPage(newCategory, isSame);
        }

        NeedsToUpdateAppearance(updateTextOnly: isSame && !forceRebuildMenuItems && newCategory.AllowUpdatingTextOnly);
        currentCategory?.OnCanvasMenuFinishedDisplayingMenuItems();
    }

    private void ShowPage(Category page, bool isSame)
    {
        if (!isSame)
            HideButtonPopUpMessages();
        page.OnAboutToShowMenuItems();
        leftPanel.ReturnCanvasMenuItemsToPool();
        ReturnGroupDivsToPool();
        if (!isSame)
        {
            ReturnMenuFiltersToPool();
            currentCategory = page;
            previousRefreshButtonPosition = page.ShowAchievementProgressBar ? RefreshButtonPosition.NearFilters : RefreshButtonPosition.TopRight;
            page.OnBecameActiveCategory();
        }

        page.CreateAndShowFiltersIfNeeded();
        ShowRefreshButtonIfNeeded();
        if (achievementProgressBar.Object.Active != page.ShowAchievementProgressBar) // the page fills it
        {
            achievementProgressBar.Object.Active = page.ShowAchievementProgressBar;
            UpdateTabNavigationGlyphs(); // their key has had to leave, or has its room back
            tabContainerScaler.ScaleTabsAsNeeded();
        }

        ResizeContainer(); // the screen may have changed since the menu was open
        EnforcePaddingForFiltersAndCloudSyncInfo();
        FillBook(page, HeightOfColumn);
        var (x, y) = PlaceRows(page, leftPanel);
        paginationText.Object.Active = y > 1 && page.AllowPaginationDots;
        if (paginationText.Object.Active)
            WritePageNumber(x, y);
        text_leaderboard_entriesInfo.Object.Active = page.InfoBelowRows != null;
        text_leaderboard_entriesInfo.Text = page.InfoBelowRows ?? "";
    }

    private void WritePageNumber(int x, int y)
    {
        const float Arrows = 40f; // with the gaps beside the words
        paginationText.WriteToFit(PaginationButtonContainer.GetPageXOfY(x, y), pageXOfY_fontSize, 2f * BesideCounter - Arrows);
        paginationText.Rect.Width = MathF.Max(140f, paginationText.PreferredWidth + Arrows);
    }

    private void ShowPopUp(Category page)
    {
        page.OnAboutToShowMenuItems();
        game.contextMenu.ReturnCanvasMenuItemsToPool();
        page.OnBecameActiveCategory();
        FillBook(page, HeightOfPopUp);
        var (x, y) = PlaceRows(page, game.contextMenu);
        game.contextMenu.ShowContextMenu(page, x, y);
    }

    public void HideContextMenu(bool playSoundEffect)
    {
        if (game.contextMenu.Object.Active) // also when its state has left the stack already
            game.contextMenu.HideContextMenu(playFilterCancelSound: playSoundEffect);
    }

    /// <summary>While something pops up, only the row or the bar that it belongs to stays bright.</summary>
    public void DimPanelOverlays(bool dim)
    {
        const float Dimmed = 0.4f;
        menuItemsCanvasGroup.Alpha = dim ? Dimmed : 1f;
        (menuPanel_right.Object.Get<UIGroup>() ?? menuPanel_right.Object.Add<UIGroup>()).Alpha = dim ? Dimmed : 1f;
        foreach (var row in leftPanel.currentMenuItems)
            row.canvasGroup.IgnoresParents = dim && currentMenuFilter == null && row.categoryItem is { IsSelected: true };
    }

    /// <summary>The menu opens again on the page of its kind that was seen last.</summary>
    private void Remember(Category page)
    {
        if (page.IsForPlayerInventory)
            CurrentPlayer?.lastInventoryCategoryOpened = page;
        else if (page.IsAMainOptionCategory)
            game.lastOptionCategoryOpened = page;
        else if (page.IsAMainPlayCategory)
            game.lastPlayCategoryOpened = page;
        else if (page.IsAMainProgressCategory)
            game.lastProgressCategoryOpened = page;
        else if (page.IsAMainNotesCategory)
            game.lastNotesCategoryOpened = page;
    }

    #region Rows

    // Of the world, like everything that is measured.
    private float HeightOfColumn => leftColumn_topLeftPoint.Object.Position.Y - leftColumn_bottomLeftPoint.Object.Position.Y
        - RoomForLastRow(currentCategory is { Items: [.., var last] } ? last.action.MenuItemHeight : Action.DefaultMenuItemHeight) * canvas.Object.WorldScale.Y;
    private float HeightOfPopUp => canvas.Rect.Height * 0.5f * canvas.Object.WorldScale.Y;

    /// <summary>Whatever begins above that still fits.</summary>
    private float RoomForLastRow(float rowHeight) =>
        itemLayoutGroup.Padding.Top + leftColumn_topLeftPoint.AnchoredPosition.Y + rowHeight + BelowLastRow;

    /// <summary>How many rows a page with bars above them and one heading shows at once, whichever page is there now.</summary>
    internal int RowsWithRoomBelowFilters(float rowHeight)
    {
        float column = leftPanelRectTransform.Height - TOP_PADDING_IF_FILTERS_ARE_SHOWING + TOP_PADDING - RoomForLastRow(rowHeight);
        return (int)MathF.Ceiling((column - CanvasMenuItemGroupDiv.Height - itemLayoutGroup.Spacing) / (rowHeight + itemLayoutGroup.Spacing));
    }

    /// <param name="page">Its first row tells how high all are.</param>
    /// <param name="roomInWorld">Heights are compared in canvas units.</param>
    private void FillBook(Category page, float roomInWorld)
    {
        float rowHeight = page.Items.Count > 0 ? page.Items[0].action.MenuItemHeight : Action.DefaultMenuItemHeight;
        book.Begin(roomInWorld / canvas.Object.WorldScale.Y, rowHeight + itemLayoutGroup.Spacing, CanvasMenuItemGroupDiv.Height + itemLayoutGroup.Spacing);
        book.AddItems(page);
    }

    /// <summary>Only the part of the page with the chosen row.</summary>
    /// <returns>Which part it is, and how many there are.</returns>
    private (int X, int Y) PlaceRows(Category page, CanvasMenuItemPanel panel)
    {
        int index = book.PageIndexOf(page.SelectedItem);
        if (index >= 0)
        {
            foreach (var entry in book.pages[index].entries)
            {
                if (entry is CategoryItem item && panel.CreateMenuItem(item.action.CanvasMenuItemType) is { } row)
                    (row.categoryItem, item.canvasMenuItem) = (item, row);
                else if (entry is CategoryItemGroup heading && panel == leftPanel)
                    PlaceHeading(heading, isForBoard: page.ID == CategoryID.Leaderboards);
            }
        }

        return book.pages.Count > 0 ? (index + 1, book.pages.Count) : (1, 1);
    }

    private void PlaceHeading(CategoryItemGroup heading, bool isForBoard)
    {
        var div = availableGroupDivs.Take() ?? CanvasMenuItemGroupDiv.Make("heading", menuItemContainerRectTransform);
        currentGroupDivs.Add(div);
        div.Object.ChildIndex = int.MaxValue;
        if (isForBoard)
            div.SetForLeaderboards();
        else
            div.SetCategoryItemGroup(heading);
        div.Object.Active = true;
    }

    private void ReturnGroupDivsToPool()
    {
        for (int i = currentGroupDivs.Count - 1; i >= 0; i--)
        {
            currentGroupDivs[i].Object.Active = false;
            availableGroupDivs.Return(currentGroupDivs[i]);
        }

        currentGroupDivs.Clear();
    }

    /// <summary>Rows begin below the bars and below the line about the cloud.</summary>
    private void EnforcePaddingForFiltersAndCloudSyncInfo()
    {
        // Four saved runs need all the height there is: the line stands beside their heading.
        bool listsRuns = currentCategory is Category_Play_Load { Items.Count: > 0 };
        float top = currentMenuFilters.Count > 0 ? TOP_PADDING_IF_FILTERS_ARE_SHOWING
            : currentCategory is { ShowsCloudSyncInfo: true } && !listsRuns ? TOP_PADDING_IF_CLOUD_SYNC_INFO_IS_SHOWING : TOP_PADDING;
        bool beginsWithHeading = currentCategory is { Items: [{ itemGroup: not null }, ..] }; // which keeps the first blade off the frame
        float margin = beginsWithHeading ? AboveHeading : CanvasMenuItemPanel.TopMargin;
        itemLayoutGroup.Padding = itemLayoutGroup.Padding with { Top = top - TOP_PADDING + margin };
        leftColumn_topLeftPoint.AnchoredPosition = new Vector2(0f, TOP_PADDING - top);
        PlaceCloudSyncInfo(besideHeading: listsRuns);
        ShowSyncInfo(cloudSyncInfo, cloudSyncInfo_text, "SignIn_CloudSync", currentCategory is { ShowsCloudSyncInfo: true });
        ShowSyncInfo(achievementSync_container, achievementSync_text_visible, "SignIn_AchievementSync",
            currentCategory is { ShowAchievementProgressBar: true } && platform is { SupportsMidGameSignIn: true, IsHookedAndReady: false });
    }

    private void ShowSyncInfo(UIRect line, UIText words, string stringID, bool isShown)
    {
        line.Object.Active = isShown;
        if (!isShown)
            return;
        words.Text = GetString(stringID) + Language.Current.ColonAndSpace + platform.CloudSyncState switch
        {
            CloudSyncState.Enabled_Done => GetString("COMMON_Enabled"),
            CloudSyncState.Enabled_Syncing => GetString("Network_Synchronizing").AddThreeDots(),
            _ => GetString("SignIn_NotSignedIn"),
        };
        words.Tint = platform.IsHookedAndReady ? cloudSyncInfo_textColor_enabled : cloudSyncInfo_textColor_disabled;
    }

    #endregion

    #region Tabs

    private void ShowTabsOf(Category page, bool animate)
    {
        bool isOtherGroup = page.ParentTabGroup != currentTabGroup;
        if (isOtherGroup)
        {
            currentTabGroup = page.ParentTabGroup;
            RebuildTabs();
            LetMerchantPeek(currentTabGroup == db.tabGroup_merchant);
        }

        UpdateTabGroupTitle(page);
        UpdateTabNavigationGlyphs();
        foreach (var tab in currentTabs)
            tab.SetColors(page.ParentTabID, animate, makeBrightAndFocusedIfNeeded: false);
        lastPointer = default; // something else may lie under it now
        if (isOtherGroup)
            tabContainerScaler.ScaleTabsAsNeeded(); // the lit one may be wider than the others
    }

    public void RebuildTabs()
    {
        for (int i = currentTabs.Count - 1; i >= 0; i--)
        {
            currentTabs[i].Object.Active = false;
            availableTabs.Return(currentTabs[i]);
        }

        currentTabs.Clear();
        foreach (var profile in currentTabGroup?.tabProfiles ?? [])
        {
            if (!profile.IsAllowed || !profile.IsAllowedOnCurrentPlatform)
                continue;
            var tab = availableTabs.Take() ?? Tab.Make("tab", tabContainerScaler.Object.Get<UIRect>()!);
            tab.Object.ChildIndex = int.MaxValue;
            tab.Object.Active = true;
            tab.SetProfile(profile);
            currentTabs.Add(tab);
        }

        tabContainerScaler.ScaleTabsAsNeeded();
    }

    private void UpdateTabGroupTitle() => UpdateTabGroupTitle(currentCategory);

    private void UpdateTabGroupTitle(Category? page)
    {
        tabGroupTitle.Rect.Width = currentTabs.Count > 0 ? TitleBeforeTabs : TitleWithoutTabs;
        tabGroupTitle.WriteToFit((page?.ParentTabGroup?.TabGroupName ?? page?.Name ?? "").InCapitalsButForTags(), TabGroupTitleSize, tabGroupTitle.Rect.Width);
    }

    #endregion

    #region Filters

    public bool HasMenuFilters => currentMenuFilters.Count > 0;

    /// <summary>Beside those that are there already.</summary>
    public CanvasMenuFilter CreateMenuFilter(FilterGroup filterGroup, Category forCategory)
    {
        var previous = currentMenuFilters.Count > 0 ? currentMenuFilters[^1] : null;
        var parent = previous?.Object.Get<UIRect>() ?? filterContainer;
        var bar = availableMenuFilters.Take() ?? CanvasMenuFilter.Make("filter", parent);
        bar.Object.SetParent(parent.Object, keepWorldPlacement: false);
        bar.SetFilterGroup(filterGroup, forCategory);
        bar.Object.Active = true;
        currentMenuFilters.Add(bar);
        bar.OnPlaced(previous);
        filterContainer.Object.Active = true;
        return bar;
    }

    public void ReturnMenuFiltersToPool()
    {
        currentMenuFilter = null;
        for (int i = currentMenuFilters.Count - 1; i >= 0; i--)
        {
            currentMenuFilters[i].Object.Active = false;
            currentMenuFilters[i].Object.SetParent(filterContainer.Object, keepWorldPlacement: false);
            availableMenuFilters.Return(currentMenuFilters[i]);
        }

        currentMenuFilters.Clear();
        filterContainer.Object.Active = false;
    }

    public bool CurrentMenuFiltersContainsFilterGroup(FilterGroup group) => currentMenuFilters.Exists(bar => bar.filterGroup == group);

    /// <summary>Pages whose bars change call it first: those that fit stay.</summary>
    /// <returns>False if the bars have to be made.</returns>
    public bool PrepForFilterGroups(params ReadOnlySpan<FilterGroup> groups)
    {
        bool fits = currentMenuFilters.Count == groups.Length;
        foreach (var group in groups)
            fits &= CurrentMenuFiltersContainsFilterGroup(group);
        if (!fits)
            ReturnMenuFiltersToPool();
        return fits;
    }

    #endregion

    /// <summary>All words anew.</summary>
    public void OnLanguageChanged()
    {
        NeedsToForceRebuildCurrentCategory(); // also what stands below the rows
        foreach (var tab in currentTabs)
            tab.UpdateTabText();
        tabContainerScaler.ScaleTabsAsNeeded();
        foreach (var bar in currentMenuFilters)
            bar.UpdateText();
        foreach (var heading in currentGroupDivs)
            heading.OnLanguageChanged();
        UpdateTabGroupTitle();
        UpdateTabNavigationGlyphs();
    }
}
