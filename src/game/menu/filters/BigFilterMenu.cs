/*
 * Shows the filters of one group as a grid over the large menu and executes the chosen one.
 * LoadGroupsAndShowMenu sets groups, columns and cell size, then fills the grid; from then on
 * Frame reads the player's keys and touches, switches groups, moves the choice and closes the grid
 * before executing. Rows move between currentMenuItems and a pool, and chosen is an index into
 * currentMenuItems, so it is set anew after each refill.
 */
namespace Cindervale;

/// <summary>All choices of a filter side by side, for lists that are too long to pop up. A row opens it: <see cref="Action_BigFilterMenu_ShowMenu"/>.</summary>
public sealed class BigFilterMenu : CinderBehaviour
{
    private const float Width = 860f; // canvas units

    public readonly List<BigFilterMenuItem> currentMenuItems = [];
    public readonly FreeList<BigFilterMenuItem> availableMenuItems = new();

    private CanvasMenuItemPanel panel = null!;
    private UILayoutGrid gridLayoutGroup = null!;
    private List<FilterGroup> filterGroups = [];
    private int chosen;

    public FilterGroup? CurrentFilterGroup { get; private set; }

    /// <summary>Hidden until it is loaded.</summary>
    public static BigFilterMenu Make(UIRect parent)
    {
        var whole = UIRect.Make("big filter menu", parent, active: false).Stretch();
        whole.Object.Add(new UICanvas { SortingLayer = SortingLayers.ContextMenu });
        Widgets.Shade("shade", whole, Widgets.Night.WithAlpha(0.9f));
        var grid = Widgets.Group("choices", whole, new Vector2(0.5f), Vector2.Zero, new Vector2(Width, 10f));
        grid.Object.Add(new UIFitter { Vertical = UIFit.Preferred });
        var layout = grid.Object.Add(new UILayoutGrid { Spacing = new Vector2(12f, 6f) });
        var panel = CanvasMenuItemPanel.Make("rows", whole);
        panel.Object.Active = false; // only lends its rows their looks
        (panel.SortingLayer, panel.OrderOfRows) = (SortingLayers.ContextMenu, 1);
        return whole.Object.Add(new BigFilterMenu { panel = panel, gridLayoutGroup = layout });
    }

    /// <summary>
    /// Needs at least one group and one column. The list is kept, not copied, and Frame steps
    /// through it later.
    /// </summary>
    public void LoadGroupsAndShowMenu(List<FilterGroup> groups, int columns)
    {
        (filterGroups, CurrentFilterGroup) = (groups, groups[0]);
        gridLayoutGroup.Columns = columns;
        // With 4 columns a cell is 860 / 4 - 12 = 203 wide, and 4 cells with 3 gaps take 848 of
        // the 860 units.
        panel.columnWidth = Width / columns - gridLayoutGroup.Spacing.X;
        gridLayoutGroup.CellSize = new Vector2(panel.columnWidth, Action.DefaultMenuItemHeight);
        GenerateMenuItemsForFilterGroup(CurrentFilterGroup);
        SetActiveIfNeeded();
        InputPreventer.PreventInput();
    }

    public void GenerateMenuItemsForFilterGroup(FilterGroup group)
    {
        ReturnMenuItemsToPool();
        foreach (var filter in group.filters)
            CreateMenuItem(new Action_SelectFilter(filter));
        // IndexOf gives -1 for a current filter that is not in the group; Max turns that into the
        // first row.
        Choose(Math.Max(0, Array.IndexOf(group.filters, group.CurrentFilter)));
    }

    public void ReturnMenuItemsToPool()
    {
        foreach (var item in currentMenuItems)
        {
            item.Object.Active = false;
            availableMenuItems.Return(item);
        }

        currentMenuItems.Clear();
    }

    private void CreateMenuItem(Action action)
    {
        var item = availableMenuItems.Take() ?? BigFilterMenuItem.Make(panel, gridLayoutGroup.Object);
        // A reused row would keep its old place among the children. Put last, it keeps the grid in
        // the order of currentMenuItems, on which steps by index rely.
        item.Object.ChildIndex = int.MaxValue;
        item.action = action;
        currentMenuItems.Add(item);
        item.UpdateMenuItemAppearance(updateTextOnly: false);
    }

    private void Choose(int index)
    {
        // Needs at least one row, as Clamp throws if its upper bound is below 0. The choice stops
        // at the ends: of 10 rows in 4 columns, down from 7 leads to 11 and so to 9.
        chosen = Math.Clamp(index, 0, currentMenuItems.Count - 1);
        for (int i = 0; i < currentMenuItems.Count; i++)
        {
            if (i == chosen)
                currentMenuItems[i].selectedBorder.SetState_Normal();
            else
                currentMenuItems[i].selectedBorder.SetState_Hidden();
        }
    }

    /// <summary>Acts before the menu below it, which hears nothing meanwhile.</summary>
    public override void Frame()
    {
        if (InputPreventer.IsOn || canvasMenu.CurrentPlayer is not { } player)
            return;
        if (player.tabNext.isDown || player.tabPrevious.isDown)
        {
            // Count - 1 forward is one back: of 3 groups, previous from 0 gives 2, and next from 2
            // gives 3 % 3 = 0. Next wins if both are down.
            int next = filterGroups.IndexOf(CurrentFilterGroup!) + (player.tabNext.isDown ? 1 : filterGroups.Count - 1);
            CurrentFilterGroup = filterGroups[next % filterGroups.Count];
            GenerateMenuItemsForFilterGroup(CurrentFilterGroup);
        }

        int step = (player.menusNavigateRight.IsDownOrHeldRepeatThisFrame ? 1 : 0) - (player.menusNavigateLeft.IsDownOrHeldRepeatThisFrame ? 1 : 0)
            + gridLayoutGroup.Columns * ((player.menusMoveDown.IsDownOrHeldRepeatThisFrame ? 1 : 0) - (player.menusMoveUp.IsDownOrHeldRepeatThisFrame ? 1 : 0));
        // Looks at the first touch in the list only; -1 means no new touch, or one beside the
        // rows.
        int touched = Touches.Count > 0 && Touches.All[0].Phase == TouchPhase.Began
            ? currentMenuItems.FindIndex(static item => item.Rect.PixelBox.Contains(Touches.All[0].Position))
            : -1;
        if (step != 0 || touched >= 0)
            Choose(touched >= 0 ? touched : chosen + step);
        bool confirms = player.menusGoForward.isUp || touched >= 0;
        // Closed before the action runs, so a grid that the action opens stays open. Going back
        // closes without executing.
        if (confirms || player.menusGoBack.isUp)
            SetInactiveIfNeeded();
        if (confirms)
            currentMenuItems[chosen].action!.ExecuteAction();
        InputPreventer.PreventInput();
    }
}

/// <summary>One choice. Unlike other rows it stands for no entry of a page.</summary>
public sealed class BigFilterMenuItem : CanvasMenuItem
{
    public Action? action;

    public override Action? GetAction() => action;

    internal static BigFilterMenuItem Make(CanvasMenuItemPanel panel, SceneObject parent)
    {
        var item = Make(new BigFilterMenuItem(), CanvasMenuItemType.Basic, panel);
        // Moved into the grid because the panel is inactive and would hide its children.
        item.Object.SetParent(parent, keepWorldPlacement: false);
        return item;
    }
}

public sealed partial class Game
{
    /// <summary>Made when it is first needed.</summary>
    public BigFilterMenu bigFilterMenu => field ??= BigFilterMenu.Make(canvasMenu.canvas.Rect);
}
