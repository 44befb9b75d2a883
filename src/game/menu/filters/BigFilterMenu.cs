namespace Cindervale;

/// <summary>A filter with so many choices that they need the whole screen. They stand in columns; several groups are turned like tabs.</summary>
public sealed class BigFilterMenu : CinderBehaviour, ITakesInput
{
    private const float ColumnWidth = 250f, Gap = 10f;

    private readonly Choices page = new();
    private CanvasMenuItemPanel panel = null!;
    private UILayoutGrid gridLayoutGroup = null!;
    private UIText text_menuInfo_pageXOfY = null!;
    private Button button_cancel = null!, button_confirm = null!;
    private List<FilterGroup> filterGroups = [];
    private FilterGroup? currentFilterGroup;

    public bool IsShowing => Object.Active;

    internal static BigFilterMenu Make(UIRect parent)
    {
        var whole = UIRect.Make("big filter", parent, active: false).Stretch();
        whole.Object.Add(new UICanvas { SortingLayer = SortingLayers.ContextMenu });
        Widgets.Image("night", whole, null, Widgets.Night.WithAlpha(0.9f));
        var menu = new BigFilterMenu
        {
            panel = CanvasMenuItemPanel.MakeGrid("choices", whole, new Vector2(ColumnWidth, Action.DefaultMenuItemHeight), new Vector2(Gap)),
            text_menuInfo_pageXOfY = Widgets.Label("page", whole, 14, tint: CanvasMenu.mutedColor),
            button_cancel = Button.Make("cancel", whole, 190f, fontSize: 14, ButtonRole.Back, height: 40f, isQuiet: true),
            button_confirm = Button.Make("confirm", whole, 190f, fontSize: 14, ButtonRole.Confirm, height: 40f),
        };
        menu.gridLayoutGroup = menu.panel.menuItemContainer.Object.Get<UILayoutGrid>()!;
        menu.text_menuInfo_pageXOfY.Rect.Place(new Vector2(0.5f, 0f), new Vector2(0f, 24f), new Vector2(160f, 24f));
        menu.button_cancel.panelRect.Place(new Vector2(0.5f, 0f), new Vector2(-200f, 16f), new Vector2(190f, 40f));
        menu.button_confirm.panelRect.Place(new Vector2(0.5f, 0f), new Vector2(200f, 16f), new Vector2(190f, 40f));
        return whole.Object.Add(menu);
    }

    public void LoadGroupsAndShowMenu(List<FilterGroup> groups, int columns)
    {
        filterGroups = groups;
        gridLayoutGroup.Columns = columns;
        GenerateMenuItemsForFilterGroup(groups[0]);
        Object.Active = true;
        InputPreventer.PreventInput();
    }

    public void Hide()
    {
        Object.Active = false;
        InputPreventer.PreventInput();
    }

    private void GenerateMenuItemsForFilterGroup(FilterGroup group)
    {
        currentFilterGroup = group;
        panel.ReturnCanvasMenuItemsToPool();
        page.Fill(group);
        foreach (var item in page.items)
        {
            var row = panel.CreateMenuItem(CanvasMenuItemType.Basic)!;
            (row.categoryItem, item.canvasMenuItem) = (item, row);
        }

        panel.UpdateMenuItemAppearances(updateTextOnly: false);
        text_menuInfo_pageXOfY.Text = filterGroups.Count > 1 ? PaginationButtonContainer.GetPageXOfY(filterGroups.IndexOf(group) + 1, filterGroups.Count) : "";
        var player = canvasMenu.CurrentPlayer;
        button_cancel.UpdateButton(player, player?.menusGoBack, GetString("Menus_Cancel"), null, touchscreen_showGlyphs: true);
        button_confirm.UpdateButton(player, player?.menusGoForward, GetString("COMMON_Select"), null, touchscreen_showGlyphs: true);
    }

    #region Input

    public bool TakesInputFrom(Player player) => Object.ActiveInTree;

    public void ProcessInputForPlayer(Player player)
    {
        if (player != canvasMenu.CurrentPlayer)
            return;
        int turn = (player.tabNext.isDown ? 1 : 0) - (player.tabPrevious.isDown ? 1 : 0);
        if (player.menusGoBack.isUp || button_cancel.touchArea.IsUp)
            Hide();
        else if (player.menusGoForward.isUp || button_confirm.touchArea.IsUp)
            Choose();
        else if (turn != 0 && filterGroups.Count > 1)
            GenerateMenuItemsForFilterGroup(filterGroups[(filterGroups.IndexOf(currentFilterGroup!) + turn + filterGroups.Count) % filterGroups.Count]);
        else if (player.menusNavigateLeft.isHeld_repeatTickThisFrame)
            Step(-1);
        else if (player.menusNavigateRight.isHeld_repeatTickThisFrame)
            Step(1);
        else if (player.menusMoveUp.isHeld_repeatTickThisFrame)
            Step(-gridLayoutGroup.Columns);
        else if (player.menusMoveDown.isHeld_repeatTickThisFrame)
            Step(gridLayoutGroup.Columns);
        else if (Touches.Count > 0 && panel.currentMenuItems.Find(static row => row.Rect.PixelBox.Contains(Touches.All[0].Position)) is { } touched)
            Select(touched.categoryItem!);
    }

    private void Step(int by)
    {
        int index = page.CurrentSelectedItemIndex + by;
        if (index >= 0 && index < page.items.Count)
            Select(page.items[index]);
    }

    private void Select(CategoryItem item)
    {
        if (item.IsSelected)
            return;
        page.SelectedItem?.canvasMenuItem?.selectedBorder.FadeOut();
        page.SetSelectedItem(item);
        item.canvasMenuItem?.selectedBorder.ZoomIn();
        canvasMenu.changeSelectionSoundProfile.PlaySoundEffect();
    }

    private void Choose()
    {
        canvasMenu.confirmSoundProfile.PlaySoundEffect();
        Hide();
        page.SelectedItem?.action.ExecuteAction();
    }

    #endregion

    private sealed class Choices : Category
    {
        public override bool IsForContextMenu => true;

        public void Fill(FilterGroup group)
        {
            ClearItems();
            foreach (var filter in group.filters)
            {
                var item = CreateCategoryItem(new Action_SelectFilter(filter));
                if (filter == group.CurrentFilter)
                    SetSelectedItem(item);
            }
        }
    }
}

public sealed partial class Game
{
    /// <summary>Made when it is first needed.</summary>
    public BigFilterMenu bigFilterMenu
    {
        get
        {
            if (field == null)
                SetInputTaker(InputOrder.BigFilterMenu, field = BigFilterMenu.Make(canvasMenu.canvas.Rect));
            return field;
        }
    }
}
