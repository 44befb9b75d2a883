using static Cindervale.Singletons;

namespace Cindervale.Desktop;

/// <summary>Every kind of row, page, button, filter and tab of the large menu. Pages are real ones; only what they show is made up.</summary>
internal static partial class MenuPage
{
    public static void Build()
    {
        StartScene.Build();
        Game.Global.titleScreen.isBackground = true;
        new SceneObject("showing the menu").Add<Steering>();
    }

    private sealed class Steering : Component
    {
        private static readonly (KeyCode Key, int Scale)[] scales = [(KeyCode.F1, 100), (KeyCode.F2, 125), (KeyCode.F3, 150)];
        private static readonly (KeyCode Key, string Language)[] languages = [(KeyCode.F5, "English"), (KeyCode.F6, "German"), (KeyCode.F7, "Japanese")];

        private Category[] pages = [];
        private readonly List<CanvasMenuItemGroupDiv> headings = [];
        private int shown;

        public override void Frame()
        {
            if (App.Global.options is not { HasFinishedImporting: true } || Game.Global.SystemPlayer is not { } player)
                return;
            bool isNew = pages.Length == 0;
            if (isNew)
                pages = MakePages();
            int step = (player.tabNext.isDown || Keys.WentDown(KeyCode.Tab) ? 1 : 0) - (player.tabPrevious.isDown ? 1 : 0);
            shown = (shown + step + pages.Length) % pages.Length;
            if (ChangesOptions() || step != 0 || isNew)
                Show((Page)pages[shown]);
            if (player.menusMoveDown.isHeld_repeatTickThisFrame)
                Select(next: true);
            else if (player.menusMoveUp.isHeld_repeatTickThisFrame)
                Select(next: false);
            else if (player.menusGoForward.isDown)
                Confirm();
        }

        private static bool ChangesOptions()
        {
            foreach (var (key, scale) in scales)
            {
                if (Keys.WentDown(key))
                    App.Global.options.uiScale.SetInt(scale, saveToDisk: false);
            }
            foreach (var (key, name) in languages)
            {
                if (Keys.WentDown(key))
                    App.Global.options.SetLanguage(db.languages.Find(language => $"{language.id}" == name)!, writeOptionsToDisk: false);
            }
            return scales.Any(static row => Keys.WentDown(row.Key)) || languages.Any(static row => Keys.WentDown(row.Key));
        }

        private void Show(Page page)
        {
            var menu = canvasMenu;
            menu.currentPlayer = Game.Global.SystemPlayer;
            menu.currentCategory = page;
            menu.slidingContainer.Object.Active = true;
            menu.widthEnforcer.StartEnforcing();
            menu.tabGroupTitle.Text = page.Name.InCapitals();
            ShowTabs(menu, page.Tabs);
            ShowFilters(menu, page);

            page.OnAboutToShowMenuItems();
            menu.leftPanel.ReturnCanvasMenuItemsToPool();
            foreach (var heading in headings)
                heading.Object.Destroy();
            headings.Clear();
            CategoryItemGroup? group = null;
            foreach (var item in page.items)
            {
                if (item.itemGroup != null && item.itemGroup != group)
                {
                    headings.Add(CanvasMenuItemGroupDiv.Make("heading", menu.menuItemContainerRectTransform));
                    headings[^1].SetCategoryItemGroup(item.itemGroup);
                }
                group = item.itemGroup;
                var row = menu.leftPanel.CreateMenuItem(item.action.CanvasMenuItemType)!;
                (row.categoryItem, item.canvasMenuItem) = (item, row);
            }
            menu.UpdateRightPanelAndButtons(forceUpdate: true);
            menu.leftPanel.UpdateMenuItemAppearances(updateTextOnly: false);
        }

        private static void ShowTabs(CanvasMenu menu, TabGroup group)
        {
            foreach (var tab in menu.currentTabs)
                tab.Object.Destroy();
            menu.currentTabs.Clear();
            foreach (var profile in group.tabProfiles)
            {
                var tab = Tab.Make("tab", menu.tabContainerScaler.Object.Get<UIRect>()!);
                tab.SetProfile(profile);
                tab.SetColors(group.tabProfiles[0].tabID, animate: true, makeBrightAndFocusedIfNeeded: false);
                menu.currentTabs.Add(tab);
            }
            menu.tabContainerScaler.ScaleTabsAsNeeded();
            menu.UpdateTabNavigationGlyphs();
        }

        private static void ShowFilters(CanvasMenu menu, Page page)
        {
            if (menu.currentMenuFilters.Count > 0)
                menu.currentMenuFilters[0].Object.Destroy();
            menu.currentMenuFilters.Clear();
            menu.filterContainer.Object.Active = page.Filters.Length > 0;
            CanvasMenuFilter? previous = null;
            foreach (var group in page.Filters)
            {
                var bar = CanvasMenuFilter.Make("filter", previous == null ? menu.filterContainer : previous.Object.Get<UIRect>()!);
                bar.SetFilterGroup(group, page);
                bar.OnPlaced(previous);
                menu.currentMenuFilters.Add(bar);
                previous = bar;
            }
            float top = page.Filters.Length > 0 ? CanvasMenu.TOP_PADDING_IF_FILTERS_ARE_SHOWING : CanvasMenu.TOP_PADDING;
            var list = menu.leftPanelRectTransform;
            (list.SizeDelta, list.AnchoredPosition) = (list.SizeDelta with { Y = -top }, list.AnchoredPosition with { Y = -top / 2f });
        }

        private void Select(bool next)
        {
            var page = pages[shown];
            page.SelectedItem?.canvasMenuItem?.selectedBorder.FadeOut();
            if (next)
                page.SelectNextItem();
            else
                page.SelectPreviousItem();
            page.SelectedItem?.canvasMenuItem?.selectedBorder.ZoomIn();
            canvasMenu.UpdateRightPanelAndButtons(forceUpdate: true);
        }

        private void Confirm()
        {
            var item = pages[shown].SelectedItem;
            item?.action.ExecuteAction();
            item?.canvasMenuItem?.UpdateMenuItemAppearance(updateTextOnly: true);
            if (item is { action.IsChecked: true })
                item.canvasMenuItem?.AnimateCheckmark();
        }
    }
}
