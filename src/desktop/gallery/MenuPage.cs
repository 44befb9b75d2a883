using static Cindervale.Singletons;

namespace Cindervale.Desktop;

/// <summary>Every kind of row, page, button, filter and tab of the large menu. All of it works; only what the pages tell is made up.</summary>
internal static partial class MenuPage
{
    public static void Build()
    {
        StartScene.Build();
        Game.Global.titleScreen.isBackground = true;
        new SceneObject("showing the menu").Add<Steering>();
    }

    /// <summary>Opens the menu, and again whenever it has been closed.</summary>
    private sealed class Steering : Component
    {
        private static readonly (KeyCode Key, int Scale)[] scales = [(KeyCode.F1, 100), (KeyCode.F2, 125), (KeyCode.F3, 150)];
        private static readonly (KeyCode Key, LanguageID Language)[] languages =
        [
            (KeyCode.F5, LanguageID.English), (KeyCode.F6, LanguageID.German), (KeyCode.F7, LanguageID.Japanese),
        ];

        public override void Frame()
        {
            if (App.Global.options is not { HasFinishedImporting: true } || Game.Global.SystemPlayer is not { } player)
                return;
            if (pages[0].Page.group == null)
                HangUpPages();
            if (canvasMenu.IsCompletelyHidden && game.GameState == db.gameState_showingTitleScreen)
            {
                canvasMenu.SetCategoryAndUpdateAppearance(canvasMenu.CurrentCategory ?? pages[0].Page, forceRebuildMenuItems: true);
                canvasMenu.SlideUp(showBlackOverlay: true, player, db.gameState_usingMainMenu, playSound: true);
            }
            foreach (var (key, scale) in scales)
            {
                if (Keys.WentDown(key))
                    App.Global.options.uiScale.SetInt(scale, saveToDisk: false);
            }
            foreach (var (key, language) in languages)
            {
                if (Keys.WentDown(key))
                    Speak(language);
            }
        }

        private static void Speak(LanguageID language) =>
            App.Global.options.SetLanguage(db.languages.Find(known => known.id == language)!, writeOptionsToDisk: false);

        /// <summary>Tabs lead to pages by their IDs, so these take the places of real ones.</summary>
        private static void HangUpPages()
        {
            var free = Enum.GetValues<CategoryID>().Reverse().Take(pages.Length).ToArray();
            var group = new TabGroup("Tab_Group_Options", [.. pages.Zip(free, static (page, id) => new TabProfile(page.Tab, id, page.Picture))]);
            foreach (var ((tab, _, page), id) in pages.Zip(free))
            {
                (page.group, page.tab) = (group, tab);
                game.dict_categories.Remove(id);
                game.dict_categories.Add(id, page);
            }
        }
    }
}
