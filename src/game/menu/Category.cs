namespace Cindervale;

/// <summary>
/// A page of the menu. It owns its entries, knows which one is chosen, and answers what the menu asks about it. A plain page says its name, its tab and its
/// rows: see docs/menu.md.
/// </summary>
public class Category : CinderClass
{
    /// <summary>Null: it can't be looked up, only reached by whoever holds it.</summary>
    public virtual CategoryID ID => CategoryID.Null;

    #region Names

    public virtual string Name => "<Category.Name>";

    // On the row that leads here.
    public virtual string MenuItemName => Name + Language.Current.threeDots;
    public virtual string RightPanelTitle => Name;
    public virtual string Description => "<Category.Description>";
    public virtual string ConfirmText => "<Category.ConfirmText>";
    public virtual InputDeviceGlyphProfile? TouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Forward);

    #endregion

    #region Its place in the menu

    /// <summary>The tabs above it, and which of them is lit.</summary>
    public virtual TabGroup? ParentTabGroup => null;
    public virtual TabID ParentTabID => TabID.Null;

    /// <summary>Asked whenever the menu opens.</summary>
    public virtual bool ShowsItsTab => true;

    /// <summary>Where the way back leads. Without one it leads out of the menu.</summary>
    public virtual Category? ParentCategory => null;
    public virtual string BackString => GetString(ParentCategory != null ? "Menus_Back" : "Menus_Close");

    // The menu opens again on the page that was seen last among these.
    public bool IsForPlayerInventory => ParentTabGroup == db.tabGroup_inventory && ParentCategory == null;
    public virtual bool IsAMainOptionCategory => false;
    public virtual bool IsAMainPlayCategory => false;
    public virtual bool IsAMainProgressCategory => false;
    public virtual bool IsAMainNotesCategory => false;

    /// <summary>Rows that lead here do nothing while this is false.</summary>
    public virtual bool IsOkayToActivate => true;

    /// <summary>What it showed to that player is gone: the menu goes back.</summary>
    public virtual bool ShouldBeClosed(Player player) => false;

    /// <summary>It pops up over another page.</summary>
    public virtual bool IsForContextMenu => false;
    public virtual float ContextMenuWidth => 200f;

    #endregion

    #region Entries

    public readonly List<CategoryItem> items = [];

    /// <summary>They are made anew when the page is next shown.</summary>
    public bool isDirty;

    /// <summary>
    /// What its entries are made of, as one number: versions and plain values by <c>HashCode.Combine</c>. When it is another one the entries are made anew, at
    /// once if somebody looks at them. So nobody has to tell the page of changes.
    /// </summary>
    protected virtual int Source => 0;

    private int builtFrom;
    private LanguageID builtIn; // rows may keep words that were read when they were made; Null for pages that others fill
    private bool sortsWhenOpened;

    public bool IsOutdated => isDirty || HasAnotherSource || sortsWhenOpened && canvasMenu.CurrentCategory != this;

    private bool HasAnotherSource => Source != builtFrom || builtIn != LanguageID.Null && builtIn != Language.Current.id;

    /// <summary>What has just changed moves no row under the hand of the player. All find their places when the page is next opened.</summary>
    public void LeaveRowsWhereTheyAre() => (builtFrom, sortsWhenOpened) = (Source, true);

    private CategoryItem? selectedItem;

    /// <summary>What the menu lists. A page that still waits for its data may answer another list.</summary>
    public virtual List<CategoryItem> Items => items;
    public int TotalItems => items.Count;
    public int CurrentSelectedItemIndex => selectedItem == null ? -1 : items.IndexOf(selectedItem);

    public CategoryItem? SelectedItem => Items.Count > 0 ? selectedItem : null;

    public void SetSelectedItem(CategoryItem? item)
    {
        if (item == selectedItem)
            return;
        selectedItem = item;
        if (ShowsCloudSyncInfo)
            canvasMenu.NeedsToUpdateAppearance(updateTextOnly: false);
    }

    /// <summary>The rows of the page, in order, by <see cref="CreateCategoryItem(Action, CategoryItemGroup?)"/>.</summary>
    protected virtual void CreateItems() { }

    /// <summary>Makes all entries anew, now. Who only sees that something came or went keeps his place.</summary>
    public virtual void RebuildItems()
    {
        int place = isDirty ? -1 : CurrentSelectedItemIndex;
        var thing = selectedItem?.action.InventoryItemStruct;
        isDirty = sortsWhenOpened = false;
        (builtFrom, builtIn) = (Source, Language.Current.id);
        ClearItems();
        CreateItems();
        if (place >= 0 && items.Count > 0)
            SetSelectedItem(items.Find(item => thing != null && item.action.InventoryItemStruct == thing) ?? items[Math.Min(place, items.Count - 1)]);
    }

    /// <summary>Adds a row. The first one is chosen.</summary>
    public CategoryItem CreateCategoryItem(Action action, CategoryItemGroup? itemGroup = null)
    {
        var pool = game.availableCategoryItems;
        var item = pool.Count > 0 ? pool[^1] : new CategoryItem();
        if (pool.Count > 0)
            pool.RemoveAt(pool.Count - 1);
        item.Place(this, action, itemGroup);
        items.Add(item);
        if (selectedItem == null)
            SetSelectedItem(item);
        return item;
    }

    /// <summary>Adds a row that leads to another page.</summary>
    public CategoryItem CreateCategoryItem(CategoryID pageID, CategoryItemGroup? itemGroup = null) =>
        CreateCategoryItem(new Action_ActivateCategory(game.GetCategory(pageID)), itemGroup);

    /// <summary>Adds the row of a setting, where it works.</summary>
    public void CreateCategoryItem(Option option, CategoryItemGroup? itemGroup = null)
    {
        if (option.WorksOnCurrentPlatform)
            CreateCategoryItem(option.CreateAction(), itemGroup);
    }

    public void ClearItems()
    {
        selectedItem = null;
        while (items.Count > 0)
            items[^1].ReturnToPool();
    }

    /// <summary>Its neighbour is chosen.</summary>
    public void RemoveSingleCategoryItem(CategoryItem item)
    {
        int index = items.IndexOf(item);
        if (index < 0)
            return;
        item.ReturnToPool();
        SetSelectedItem(items.Count == 0 ? null : items[Math.Min(index, items.Count - 1)]);
        if (canvasMenu.IsActive)
            canvasMenu.NeedsToUpdateAppearance(updateTextOnly: true);
    }

    /// <summary>The next one that can be seen, from the last on to the first. False if there is none at all.</summary>
    public bool SelectNextItem() => Step(1);

    /// <inheritdoc cref="SelectNextItem"/>
    public bool SelectPreviousItem() => Step(-1);

    /// <summary>Only the chosen tall row shines.</summary>
    public void DimNewGamePersonIcons()
    {
        foreach (var item in items)
        {
            if (item != selectedItem)
                item.canvasMenuItem?.newGameContainer?.DimPersonIcon();
        }
    }

    private bool Step(int direction)
    {
        int index = FindVisible(direction);
        if (index < 0)
            return false; // nothing was chosen and nothing is: what the page shows stays as it is
        SetSelectedItem(items[index]);
        canvasMenu.UpdateRightPanelAndButtons(forceUpdate: false);
        return true;
    }

    /// <summary>Comes back to where it began if nothing else can be seen.</summary>
    private int FindVisible(int direction)
    {
        int start = CurrentSelectedItemIndex;
        int index = start >= 0 || direction > 0 ? start : 0;
        for (int i = 0; i < items.Count; i++)
        {
            index = (index + direction + items.Count) % items.Count;
            if (items[index].ShowOnCanvasMenu)
                return index;
        }

        return start;
    }

    #endregion

    #region What is shown with them

    /// <summary>Shown again without need, only its texts are written anew.</summary>
    public virtual bool AllowUpdatingTextOnly => true;

    /// <summary>"Page 2 of 3".</summary>
    public virtual bool AllowPaginationDots => true;

    /// <summary>In place of a page number; null for nothing.</summary>
    public virtual string? InfoBelowRows => null;

    /// <summary>The arrows beside the frame, for fingers.</summary>
    public virtual bool ShowTouchArrows => TotalItems > 0;

    public virtual bool ShowsCloudSyncInfo => false;
    public virtual bool ShowAchievementProgressBar => false;

    /// <summary>A page that needs the whole frame names the panel that is its own, and fills it below.</summary>
    public virtual CanvasMenuPanelType PanelOfItsOwn => CanvasMenuPanelType.Null;

    /// <returns>Where it ends, for the scrollbar. Null: there is nothing to show, and the page says so.</returns>
    public virtual UIRect? FillPanelOfItsOwn(CanvasMenuPanel panel) => null;

    // In place of an empty page.
    public virtual bool UsesLoadoutContainer => false;
    public virtual bool UsesLeaderboardSplash => false;
    public virtual void ShowLoadoutContainer() { }

    /// <summary>Pages without rows, such as the wheel's, answer keys in their own way, each frame in which nobody goes elsewhere.</summary>
    /// <returns>Whether they did.</returns>
    public virtual bool SteersItself(bool goForward) => false;

    public virtual bool ShowRefreshButton => false;
    public virtual Action? RefreshButtonAction => null;
    public virtual bool RetrievesRelayServers => false;

    #endregion

    #region Empty

    public virtual string EmptyCategoryMessage => GetString("Menus_Sentence_ThisCategoryIsEmpty");

    /// <summary>Above that message.</summary>
    public virtual string? EmptyPicture => null;

    /// <summary>Played below those words, across the whole frame; null leaves it to the watchers.</summary>
    public virtual StageAct? EmptyAct => null;

    /// <summary>What the confirm button does as long as there are no rows.</summary>
    public virtual Action? EmptyAction => null;
    public virtual bool ShowLoadingSoul => false;
    public virtual bool LogWarningIfCategoryIsEmpty => true;

    #endregion

    #region Filters

    /// <summary>The bar that was used last; the way up from the rows leads there.</summary>
    public int lastMenuFilterIndex;

    /// <summary>Pages with filters make their bars here, by <c>canvasMenu.CreateMenuFilter</c>.</summary>
    public virtual void CreateAndShowFiltersIfNeeded() { }
    public virtual void OnFilterBecameSelected() { }

    /// <summary>Choosing once more what is chosen already still makes the rows anew.</summary>
    public virtual bool ShouldBeDirtiedWhenMenuFilterRemainsTheSame => false;
    public void SetDirtiedBecauseMenuFilterRemainedTheSame() => builtFrom = ~Source;

    #endregion

    #region When something happens

    /// <summary>Once, during start-up.</summary>
    public virtual void InitCategory() { }

    /// <summary>Back on the title screen.</summary>
    public virtual void HardReset() { }

    /// <summary>Before the menu lists the rows. Makes them if there are none, or if the page <see cref="IsOutdated"/>.</summary>
    public virtual void OnAboutToShowMenuItems()
    {
        if (IsOutdated || items.Count == 0)
            RebuildItems();
    }

    public virtual void OnBecameActiveCategory() { }
    public virtual void OnCanvasMenuFinishedDisplayingMenuItems() { }

    /// <summary>Each frame in which it is the page of the menu.</summary>
    public virtual void OnCanvasMenuLateUpdate()
    {
        if (HasAnotherSource)
            canvasMenu.NeedsToForceRebuildCurrentCategory();
    }

    /// <summary>Before it is shown again on a screen of another size.</summary>
    public virtual void OnScreenResolutionChanged() { }

    private (CategoryItem? Item, float Y) scrolled;

    // The bar beside the page on the right. Whoever changes a setting goes on reading about it where he was.
    public virtual void RememberScrollbarYPosition(float y) => scrolled = (selectedItem, y);
    public virtual float ScrollbarLastYPosition => selectedItem != null && selectedItem == scrolled.Item ? scrolled.Y : 0f;

    #endregion
}

/// <summary>Opens again where its long text was left, until that text is another one.</summary>
public class ScrollableCategory : Category
{
    private (int Source, LanguageID Language, float Y) scrolled;

    public override void RememberScrollbarYPosition(float y) => scrolled = (Source, Language.Current.id, y);
    public override float ScrollbarLastYPosition => (Source, Language.Current.id) == (scrolled.Source, scrolled.Language) ? scrolled.Y : 0f;
    public override void HardReset() => scrolled = default;
}
