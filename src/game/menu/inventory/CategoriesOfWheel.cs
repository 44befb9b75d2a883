/*
 * Lets a player arrange weapons on a wheel of slots. The loadout page offers filters for layout,
 * order, columns and rows, and keeps the container that shows the slots. For the chosen slot,
 * Action_Loadout_ManageSlot either clears it or opens the page of weapons without a place in this
 * layout; there Action_Loadout_AddToSlot stores the weapon and returns to the loadout. All of them
 * share the container, which holds the layout and the current slot. It is null until the panel has
 * first been filled, so that must happen before a slot can be managed.
 */
namespace Cindervale;

/// <summary>Which weapons stand where on the wheel.</summary>
public sealed class Category_Inventory_Loadout : Category
{
    /// <summary>
    /// Passed to the groups for layout, rows and columns alike; the one for the order goes without.
    /// </summary>
    private static readonly string[] legends = ["Inventory_Layout", "Inventory_Rows", "Inventory_Columns"];

    private readonly FilterGroup filterGroup_layout = new("Inventory_Layout",
        Array.ConvertAll<WeaponSelectorLayoutID, Filter>(
            [WeaponSelectorLayoutID.Dynamic, WeaponSelectorLayoutID.Radial, WeaponSelectorLayoutID.Grid], static id => new Filter_Inventory_Loadout_Layout(id)),
        FilterGroupType.Inventory_Loadout, "Inventory_ChangeLayout", legends);
    private readonly FilterGroup filterGroup_sortBy = new(
        "Inventory_SortBy", Filter_Inventory_SortBy.CreateFilterArray(SortByScope.PersonalWeapons), FilterGroupType.Inventory_Loadout);
    private readonly FilterGroup filterGroup_columns = Numbers("Inventory_Columns", "Inventory_AdjustColumns", WeaponSelectorPrefs.Grid_MinColumns,
        WeaponSelectorPrefs.Grid_MaxColumns, Filter_Int_Purpose.Layout_Grid_Columns);
    private readonly FilterGroup filterGroup_rows = Numbers(
        "Inventory_Rows", "Inventory_AdjustRows", WeaponSelectorPrefs.Grid_MinRows, WeaponSelectorPrefs.Grid_MaxRows, Filter_Int_Purpose.Layout_Grid_Rows);

    /// <summary>
    /// Made by the first filling of the panel and kept from then on. The page of weapons and the
    /// slot actions read the layout and the slot index from it.
    /// </summary>
    public WeaponSelectorLoadoutContainer? container;

    public override CategoryID ID => CategoryID.Inventory_Loadout;
    public override string Name => GetString("Inventory_Weapons");
    public override TabGroup ParentTabGroup => db.tabGroup_inventory;
    public override TabID ParentTabID => TabID.Inventory_Loadout;
    public override CanvasMenuPanelType PanelOfItsOwn => CanvasMenuPanelType.Loadout;
    public override bool LogWarningIfCategoryIsEmpty => false;
    /// <summary>
    /// Null without a container and in the dynamic layout, where slots are not filled by hand. The
    /// action holds the page and not a slot, so it works on whichever slot is current when it runs.
    /// </summary>
    public override Action? EmptyAction => container is { LayoutID: not WeaponSelectorLayoutID.Dynamic } ? new Action_Loadout_ManageSlot(this) : null;

    /// <summary>
    /// Both ends are included, hence the + 1: from 2 to 5 makes Range(2, 4), which is 2, 3, 4, 5.
    /// If "to" were more than one below "from", Range would throw.
    /// </summary>
    private static FilterGroup Numbers(string legend, string confirmText, int from, int to, Filter_Int_Purpose purpose) =>
        new(legend, [.. Enumerable.Range(from, to - from + 1).Select(number => new Filter_Int(number, purpose))],
            FilterGroupType.Inventory_Loadout, confirmText, legends);

    public override void CreateAndShowFiltersIfNeeded()
    {
        if (canvasMenu.CurrentPlayer?.playerStruct is not { weaponSelectorPrefs: { } prefs })
            return;
        // The page keeps its filter groups, so their marks are set to the player's preferences
        // each time, before any group is shown.
        filterGroup_layout.ShowThatItIs(filter => filter.WeaponSelectorLayoutID == prefs.LayoutID);
        // Whoever never chose an order has that of the power.
        var order = prefs.Dynamic_InventorySortBy == InventorySortBy.Default ? InventorySortBy.AttackPower : prefs.Dynamic_InventorySortBy;
        filterGroup_sortBy.ShowThatItIs(filter => filter.InventorySortBy == order);
        filterGroup_columns.ShowThatItIs(filter => filter.Number == prefs.Grid_TotalColumns);
        filterGroup_rows.ShowThatItIs(filter => filter.Number == prefs.Grid_TotalRows);
        // The order matters only to the dynamic layout, and columns and rows only to the grid. Any
        // other layout offers just the choice of layout.
        FilterGroup[] groups = prefs.LayoutID switch
        {
            WeaponSelectorLayoutID.Dynamic => [filterGroup_layout, filterGroup_sortBy],
            WeaponSelectorLayoutID.Grid => [filterGroup_layout, filterGroup_columns, filterGroup_rows],
            _ => [filterGroup_layout],
        };
        // On true the method ends with the marks renewed and makes no filters; on false each group
        // gets its menu filter.
        if (canvasMenu.PrepForFilterGroups(groups))
            return;
        foreach (var group in groups)
            canvasMenu.CreateMenuFilter(group, this);
    }

    public override UIRect? FillPanelOfItsOwn(CanvasMenuPanel panel)
    {
        if (canvasMenu.CurrentPlayer?.playerStruct is not { } player)
            return null;
        // The panel's rectangle is used only when the container is first made. ShowSlots runs at
        // each filling, so a kept container still shows the slots of the current player.
        container ??= WeaponSelectorLoadoutContainer.Make(panel.Rect);
        container.ShowSlots(player);
        return canvasMenu.rightPanel_scrollableContent_topPoint;
    }

    /// <summary>
    /// Returns true when the page has dealt with the input itself. Going forward, or lacking a
    /// player or container, gives false, as does input that the container makes no use of.
    /// </summary>
    public override bool SteersItself(bool goForward)
    {
        if (goForward || canvasMenu.CurrentPlayer is not { } player || container == null)
            return false;
        // Asked before ProcessInput and left at once, so the same input does not reach the slots a
        // second time. In the dynamic layout EmptyAction is null, so nothing is done, yet the
        // input still counts as dealt with.
        if (container.IsAskedToFillSlot(player))
        {
            EmptyAction?.ExecuteAction();
            return true;
        }

        if (!container.ProcessInput(player))
            return false;
        // The input may have moved from a filled slot to an empty one, and the button's wording
        // depends on that.
        canvasMenu.UpdateButtons(usingContextMenu: false);
        return true;
    }
}

/// <summary>The weapons that have no place yet.</summary>
public sealed class Category_Inventory_Loadout_Weapons() : Category_SortedItems(SortByScope.PersonalWeapons, FilterGroupType.Inventory_Loadout_Weapons)
{
    public override CategoryID ID => CategoryID.Inventory_Loadout_Weapons;
    public override string Name => GetString("Inventory_Weapons");
    public override TabGroup ParentTabGroup => db.tabGroup_inventory;
    public override TabID ParentTabID => TabID.Inventory_Loadout;
    public override Category? ParentCategory => game.FindCategory(CategoryID.Inventory_Loadout);
    public override string EmptyCategoryMessage => GetString("Inventory_NoWeaponsAreAvailableToAdd");

    /// <summary>
    /// The loadout's version counts too, because placing a weapon takes it off this list while the
    /// inventory stays the same.
    /// </summary>
    protected override int Source => canvasMenu.CurrentPlayer is { InventoryStruct: { } inventory, playerStruct: { } player }
        ? HashCode.Combine(inventory.Version, player.LoadoutVersion, SortBy)
        : 0;

    protected override void CreateItems()
    {
        // The layout to compare with comes from the loadout page's container, so without one the
        // list stays empty.
        if (canvasMenu.CurrentPlayer is not { playerStruct: { } player, CreatureStruct: { } hero }
            || game.FindCategory(CategoryID.Inventory_Loadout) is not Category_Inventory_Loadout { container: { } slots })
        {
            return;
        }

        foreach (var weapon in hero.inventoryStruct.GetWeaponStructs_Sorted(hero.parentNetIDDatabase, SortBy, includeJunk: true))
        {
            // Looks only at the layout in use: a weapon placed in the grid is still offered for
            // the radial layout. Junk is offered as well.
            if (!player.weaponSelectorData.ContainsWeapon(slots.LayoutID, weapon.netID))
                CreateCategoryItem(new Action_Loadout_AddToSlot(weapon, player, slots), db.categoryItemGroup_weapons);
        }
    }
}

/// <summary>Empties the chosen slot, or leads to what could be put there.</summary>
public sealed class Action_Loadout_ManageSlot(Category_Inventory_Loadout page) : Action
{
    /// <summary>
    /// True also when there is no container, but ExecuteAction returns before that could lead
    /// anywhere.
    /// </summary>
    private bool IsEmpty => page.container is not { CurrentWeapon: not null };

    public override InputDeviceGlyphProfile? ConfirmButtonTouchscreenGlyphProfile =>
        Database.GlyphOf(IsEmpty ? InputDeviceGlyphID.Touchscreen_Plus : InputDeviceGlyphID.Touchscreen_Minus);
    public override string ConfirmText => IsEmpty ? GetString("Inventory_AddWeapon") + Language.Current.threeDots : GetString("Inventory_ClearSlot");

    public override void ExecuteAction()
    {
        if (page.container is not { } slots || canvasMenu.CurrentPlayer?.playerStruct is not { } player)
            return;
        // An empty slot is left as it is. Its index stays in the container, where
        // Action_Loadout_AddToSlot finds it once a weapon has been chosen.
        if (IsEmpty)
        {
            canvasMenu.SetCategoryAndUpdateAppearance(game.FindCategory(CategoryID.Inventory_Loadout_Weapons)!, forceRebuildMenuItems: true);
            return;
        }

        // Only the slot of this layout is cleared; other layouts keep theirs. The page stays open,
        // so the panel and buttons have to be renewed by force.
        player.weaponSelectorData.ClearSlotData(slots.LayoutID, slots.CurrentSlotIndex);
        db.sound_selectSlot_noItem.PlaySoundEffect();
        canvasMenu.UpdateRightPanelAndButtons(forceUpdate: true);
    }
}

/// <summary>Puts a weapon into the chosen slot.</summary>
public sealed class Action_Loadout_AddToSlot(WeaponStruct weapon, PlayerStruct player, WeaponSelectorLoadoutContainer slots)
    : Action_ViewInventoryItem(weapon, InventoryActionIntention.ChoosingForLoadout)
{
    public override string ConfirmText => GetString("Inventory_AddToSlot");
    public override InputDeviceGlyphProfile? ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Plus);

    public override void ExecuteAction()
    {
        // The slot is looked up when the button is pressed, not when the row is made. If there is
        // no data for it, nothing is stored, and the menu goes back to the loadout all the same.
        player.weaponSelectorData.GetSlotData(slots.LayoutID, slots.CurrentSlotIndex)?.SetDataForItem(weapon);
        canvasMenu.SetCategoryAndUpdateAppearance(game.FindCategory(CategoryID.Inventory_Loadout)!, forceRebuildMenuItems: true);
    }
}
