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
        private Category[] pages = [];
        private int shown = -1;

        public override void Frame()
        {
            if (App.Global.options is not { HasFinishedImporting: true } || Game.Global.SystemPlayer is not { } player)
                return;
            if (pages.Length == 0)
            {
                pages = MakePages();
                Show(0);
            }
            foreach (var (key, scale) in scales)
            {
                if (Keys.WentDown(key))
                {
                    App.Global.options.uiScale.SetInt(scale, saveToDisk: false);
                    Show(shown);
                }
            }
            if (player.tabNext.isDown || Keys.WentDown(KeyCode.Tab))
                Show((shown + 1) % pages.Length);
            if (player.menusMoveDown.isHeld_repeatTickThisFrame)
                Select(next: true);
            else if (player.menusMoveUp.isHeld_repeatTickThisFrame)
                Select(next: false);
        }

        private void Show(int index)
        {
            shown = index;
            var menu = canvasMenu;
            var page = pages[index];
            menu.currentPlayer = Game.Global.SystemPlayer;
            menu.currentCategory = page;
            menu.slidingContainer.Object.Active = true;
            menu.widthEnforcer.StartEnforcing();
            menu.leftPanel.ReturnCanvasMenuItemsToPool();
            page.OnAboutToShowMenuItems();
            menu.tabGroupTitle.Text = page.Name.InCapitals();
            ShowTabs(menu, index);
            foreach (var item in page.items)
            {
                var row = menu.leftPanel.CreateMenuItem(item.action.CanvasMenuItemType)!;
                (row.categoryItem, item.canvasMenuItem) = (item, row);
            }
            menu.UpdateRightPanelAndButtons(forceUpdate: true);
            menu.leftPanel.UpdateMenuItemAppearances(updateTextOnly: false);
        }

        private static void ShowTabs(CanvasMenu menu, int index)
        {
            foreach (var tab in menu.currentTabs)
                tab.Object.Destroy();
            menu.currentTabs.Clear();
            var group = new[] { db2.tabGroup_options, db2.tabGroup_play2, db2.tabGroup_play2, db2.tabGroup_inventory, db2.tabGroup_progress }[index];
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
    }
}
