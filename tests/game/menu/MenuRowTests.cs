/*
 * Measures the menu on the screen and checks the behaviour of its rows and scrollbar.
 * MenuFitsTests runs at several screen sizes and letter scales: it sets language and scale, opens
 * pages, waits until the menu stops sliding, and compares pixel boxes through CheckRows, Holds and
 * LettersOf. Boxes are valid only after a step has laid the page out anew, so every change of page
 * or scale is followed by one before anything is measured. MenuRowTests leaves the menu closed and
 * works on the parts directly, switching on by hand what opening would have switched on.
 */
using static Cindervale.Singletons;

namespace Cindervale.Tests;

/// <summary>Whether all of the menu can be read, on every screen that players have, in the languages with the longest and the largest letters.</summary>
[TestFixture(1280, 720, 100)]
[TestFixture(1280, 720, 150)]
[TestFixture(1920, 1080, 150)]
[TestFixture(1024, 768, 100)]
[TestFixture(1024, 768, 150)]
public sealed class MenuFitsTests(int width, int height, int uiScale) : GameTest
{
    private static CanvasMenu Menu => Game.canvasMenu;

    /// <summary>
    /// Gives each fixture a screen of its own size, which the boxes are later compared with.
    /// </summary>
    private protected override Headless Start() => new(width, height);

    /// <summary>
    /// Carries the real title and description of an option, and has either a checkbox or the name
    /// of a key at its right, so both kinds of row are tried with genuine texts.
    /// </summary>
    private sealed class Row(Option option, bool hasBox) : Action
    {
        public override string Title => option.Title;
        public override string Description => option.Description;
        public override string ConfirmText => GetString("COMMON_Edit");
        public override bool ShowCheckbox => hasBox;
        public override bool UsesRightAlignedText => !hasBox;
        public override string RightAlignedText => GetString("KeyName_RightControl");
        public override bool RightAlignedTextIsKey => true;
    }

    private sealed class Page : Category
    {
        public override string Name => "Page";
        public override TabGroup ParentTabGroup => db.tabGroup_play2;

        protected override void CreateItems()
        {
            // A title of 19 characters gets a box, one of 18 a key name. The length is that of the
            // translated title, so the mixture of rows differs between languages.
            foreach (var option in App.Global.options.All)
                CreateCategoryItem(new Row(option, hasBox: option.Title.Length > 18), db.categoryItemGroup_keyboard);
        }
    }

    [Test]
    public void NothingIsCutAndNothingLiesOverAnythingElse(
        [Values(LanguageID.English, LanguageID.German, LanguageID.Russian, LanguageID.Japanese)] LanguageID language)
    {
        // The language comes before the page is made, since the titles decide which kind each row
        // becomes.
        App.Global.options.SetLanguage(Database.languages.Find(known => known.id == language)!, writeOptionsToDisk: false);
        var page = new Page();
        new Action_ShowCanvasMenuWithCategory(page).ExecuteAction();
        // While the menu slides its boxes are on their way, and measuring them would say nothing
        // about where they end up.
        Engine.RunUntil(static () => Menu.IsShowingAndNotSliding, withinSeconds: 2f);
        App.Global.options.uiScale.SetInt(uiScale, saveToDisk: false); // as on the page with the settings
        Step();
        CheckRows();
        Assert.That(Menu.currentTabs, Is.Not.Empty);
        Assert.That(Menu.currentTabs.TrueForAll(tab => Holds(new Box(Vector2.Zero, new Vector2(width, height)), tab.Object.Get<UIRect>()!.PixelBox)),
            "all tabs can be seen");
        var rows = new List<CanvasMenuItem>();
        // Collects the active rows that are really in the tree; a row left over from another page
        // would be here but missing from the panel's own list.
        Menu.menuItemContainerRectTransform.Object.GetAllBelow(rows, alsoInactive: false);
        Assert.That(rows, Is.EquivalentTo(Menu.leftPanel.currentMenuItems), "nothing of the old page is left");

        var screen = new Box(Vector2.Zero, new Vector2(width, height));
        Assert.That(Holds(screen, Menu.container.PixelBox) && Holds(screen, Menu.backButton.panelRect.PixelBox)
            && Holds(screen, Menu.confirmButton.panelRect.PixelBox), "the menu lies on the screen");
        Assert.That(Menu.confirmButton.panelRect.PixelBox.Overlaps(Menu.paginationText.Rect.PixelBox), Is.False);
        // Items with a row are on the sheet now shown and were checked with it. The test is made
        // afresh for each item, so after a turn the rest of the new sheet is passed over and the
        // next turn comes at the first item beyond it.
        foreach (var item in page.items)
        {
            if (item.canvasMenuItem != null)
                continue;
            page.SetSelectedItem(item); // turns to the next sheet
            Menu.SetCategoryAndUpdateAppearance(page, forceRebuildMenuItems: true);
            Step(2);
            CheckRows();
        }
    }

    [Test]
    public void SettingsFitInto([Values(LanguageID.German, LanguageID.Finnish, LanguageID.Japanese)] LanguageID language)
    {
        App.Global.options.SetLanguage(Database.languages.Find(known => known.id == language)!, writeOptionsToDisk: false);
        App.Global.options.uiScale.SetInt(uiScale, saveToDisk: false);
        new Action_ShowCanvasMenuWithCategory(Game.GetCategory(CategoryID.Language)!).ExecuteAction();
        Engine.RunUntil(static () => Menu.IsShowingAndNotSliding, withinSeconds: 2f);
        // The pages are taken from the game's own dictionary, so a new page in this tab group is
        // measured without any change here.
        foreach (var page in Game.dict_categories.Values.Where(
            static page => page.ParentTabGroup == Database.tabGroup_options && page.ID != CategoryID.InputForSpecificPlayer))
        {
            Menu.SetCategoryAndUpdateAppearance(page, forceRebuildMenuItems: true);
            Step(2);
            CheckRows();
        }
    }

    [Test]
    public void NothingLiesOverSavedRuns([Values(LanguageID.German, LanguageID.Polish)] LanguageID language)
    {
        App.Global.options.SetLanguage(Database.languages.Find(known => known.id == language)!, writeOptionsToDisk: false);
        App.Global.options.uiScale.SetInt(uiScale, saveToDisk: false);
        Game.gameSetup.CreateNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        new Action_ShowCanvasMenuWithCategory(ForceCategoryType.Play2_Singleplayer_LoadSavedGame).ExecuteAction();
        Engine.RunUntil(static () => Menu.IsShowingAndNotSliding, withinSeconds: 2f);
        Step(2);
        // The button has to be visible, or the check that no row overlaps it would mean nothing.
        Assert.That(Menu.refreshButton.Object.ActiveInTree);
        Assert.That(Menu.leftPanel.currentMenuItems.Exists(static row => row.Rect.PixelBox.Overlaps(Menu.refreshButton.container.PixelBox)), Is.False);
    }

    /// <summary>Of many tabs only the lit one has a name, and some names are long.</summary>
    [Test]
    public void WhicheverTabIsLitAllEndOnTheScreen([Values(LanguageID.German, LanguageID.Finnish)] LanguageID language)
    {
        App.Global.options.SetLanguage(Database.languages.Find(known => known.id == language)!, writeOptionsToDisk: false);
        App.Global.options.uiScale.SetInt(uiScale, saveToDisk: false);
        var ground = TrainingGround.Hall("#.h.#");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, new Vector2(2f, 1f), isPlayed: true);
        ground.Give(hero, new SimpleItemStruct(InventoryItemID.Rune_GiantToe) { quantity = 1 });
        ground.Give(hero, new SimpleItemStruct(InventoryItemID.SimpleItem_WitheredBone) { quantity = 1 });
        hero.creatureStruct.LearnOrUpgradeSkill(SkillID.Swiftness);
        Step(2);
        Menu.ShowPageTo(Game.activeHumanPlayers[0], Game.GetCategory(CategoryID.Inventory_Weapons)!, Database.gameState_playerViewingCreatureInventory);
        Engine.RunUntil(static () => Menu.IsShowingAndNotSliding, withinSeconds: 2f);
        // Makes sure that the row of tabs is full; with fewer of them a long name would have more
        // room and the check below would prove less.
        Assert.That(Menu.currentTabs, Has.Count.EqualTo(10));
        // Changing the category must leave this list as it is, because a List that is changed
        // during foreach throws.
        foreach (var tab in Menu.currentTabs)
        {
            Menu.SetCategoryAndUpdateAppearance(tab.Profile!.childCategory!, forceRebuildMenuItems: true);
            Step(2);
            // Uses the letters and not the rectangle, since text that doesn't wrap can run beyond
            // its rectangle and off the screen.
            Assert.That(LettersOf(Menu.tabGlyphNavigation_text).Max.X, Is.LessThanOrEqualTo(width), tab.Profile.TabName);
        }
    }

    [Test]
    public void WordsAboutAHeroStandApart([Values(LanguageID.German, LanguageID.Russian)] LanguageID language)
    {
        App.Global.options.SetLanguage(Database.languages.Find(known => known.id == language)!, writeOptionsToDisk: false);
        App.Global.options.uiScale.SetInt(uiScale, saveToDisk: false);
        TrainingGround.Hall("#.h.#").AddHero(CreatureBodyID.Catbeast, new Vector2(2f, 1f), isPlayed: true);
        Step(2);
        foreach (var id in (CategoryID[])[CategoryID.Inventory_CoreAttributes, CategoryID.Inventory_Journal, CategoryID.Inventory_Weapons,
            CategoryID.Inventory_Skills])
        {
            Menu.ShowPageTo(Game.activeHumanPlayers[0], Game.GetCategory(id)!, Database.gameState_playerViewingCreatureInventory);
            Engine.RunUntil(static () => Menu.IsShowingAndNotSliding, withinSeconds: 2f);
            Step(2);
            var texts = new List<UIText>();
            Menu.Object.GetAllBelow(texts, alsoInactive: false);
            // What nobody can see can't collide with anything, so hidden, empty and fully
            // transparent texts are dropped.
            texts.RemoveAll(static text => text.IsHidden || text.Words.Length == 0 || text.Tint.A == 0f);
            // Each text is compared with those before it, so every pair is met once: four texts
            // make 0 + 1 + 2 + 3 = 6 comparisons.
            for (int i = 0; i < texts.Count; i++)
            {
                var letters = LettersOf(texts[i]);
                var canvas = UICanvas.Above(texts[i].Object); // what is scrolled away lies behind the buttons
                Assert.That(texts.Take(i).Where(other => UICanvas.Above(other.Object) == canvas && LettersOf(other).Overlaps(letters))
                    .Select(static other => other.Words), Is.Empty, $"{id}: {texts[i].Words}");
            }
        }
    }

    /// <summary>Where they stand on the screen, without the air above and below them.</summary>
    internal static Box LettersOf(UIText text)
    {
        var box = text.Rect.PixelBox;
        // The scale is screen pixels per unit of the layout. Text that wraps has the width of its
        // rectangle to fill; other text has no limit, so its height is measured without wrapping.
        float scale = box.Size.X / text.Rect.Width, room = text.Wraps ? text.Rect.Width : float.MaxValue;
        var size = new Vector2(MathF.Min(text.PreferredWidth, room), text.HeightAt(room)) * scale;
        var align = new Vector2((int)text.Align % 3, 2 - (int)text.Align / 3) / 2f; // from the lower left
        // Shares out the spare room by alignment: 40 pixels of centred text in a box of 100 begin
        // 30 from the left. If the text is larger than the box the spare room is negative, and the
        // result sticks out, as the letters do.
        var corner = box.Min + (box.Size - size) * align;
        // Takes 15% of the letter size off above and below: letters of 20 at scale 2 lose 6 pixels
        // on each side. Without this, lines set close together would count as overlapping.
        var air = new Vector2(0f, 0.15f * text.FontSize * scale);
        return new Box(corner + air, corner + size - air);
    }

    /// <summary>
    /// Checks the sheet now on show; callers must have let the menu settle and taken a step since
    /// the last change.
    /// </summary>
    private static void CheckRows()
    {
        Assert.That(Menu.tabGroupTitle.PreferredWidth, Is.LessThanOrEqualTo(Menu.tabGroupTitle.Rect.Width), "the title ends before the first tab");
        var list = Menu.leftPanelRectTransform.PixelBox;
        // Starts at the top of the list and sinks to the lower edge of each row in turn. This
        // needs the panel to keep its rows from top to bottom; half a pixel is allowed for
        // rounding.
        float above = list.Max.Y;
        Assert.That(Menu.leftPanel.currentMenuItems, Is.Not.Empty);
        foreach (var row in Menu.leftPanel.currentMenuItems)
        {
            var box = row.Rect.PixelBox;
            Assert.That(
                (Holds(list, box), box.Max.Y <= above + 0.5f), Is.EqualTo((true, true)), $"{row.textComponent.Words} lies in the list, below its neighbour");
            above = box.Min.Y;
            Assert.That(row.titleMask.Enabled, Is.False, $"{row.textComponent.Words} can be read whole");
            // Asks how high the title would be when wrapped to its own width; a title that needs
            // more lines than the row can hold comes out higher than the row and its 4 units of
            // grace.
            Assert.That(row.textComponent.HeightAt(row.textComponent.Rect.Width), Is.LessThanOrEqualTo(row.Rect.Height + 4f), row.textComponent.Words);
        }
    }

    /// <summary>
    /// Two opposite corners are enough for upright boxes. The outer one grows by a pixel, so that
    /// rounding at a shared edge doesn't count as sticking out.
    /// </summary>
    private static bool Holds(in Box outer, in Box inner) => outer.Enlarged(1f).Contains(inner.Min) && outer.Enlarged(1f).Contains(inner.Max);
}

/// <summary>The rows themselves, without the menu around them.</summary>
public sealed class MenuRowTests : GameTest
{
    private static CanvasMenuItemPanel Panel => Game.canvasMenu.leftPanel;

    [Test]
    public void RowsThatAreTakenAgainNeverLeaveTheScreen()
    {
        // The menu isn't opened here, so its container and canvas are switched on by hand; under
        // an inactive parent the rows wouldn't count as shown.
        Game.canvasMenu.slidingContainer.Object.Active = true;
        Game.canvasMenu.menuPanel_left.EnableCanvas();
        // Three rows go back and two are asked for, in another order of types, so the pool has to
        // match by type and one basic row is left over.
        CanvasMenuItemType[] first = [CanvasMenuItemType.Basic, CanvasMenuItemType.Checkbox, CanvasMenuItemType.Basic],
            second = [CanvasMenuItemType.Checkbox, CanvasMenuItemType.Basic];
        var rows = Array.ConvertAll(first, type => Panel.CreateMenuItem(type)!);
        Step();
        Panel.ReturnCanvasMenuItemsToPool();
        var again = Array.ConvertAll(second, type => Panel.CreateMenuItem(type)!);
        // Checked before the next step on purpose: returned rows stay active until then, so one
        // that is taken again in the same frame doesn't flicker.
        Assert.That(rows.All(static row => row.Object.Active), "nobody has seen them go");
        Step();
        Assert.That(again, Is.SubsetOf(rows), "made only once");
        // After the step the row left over is inactive, and the two taken again are still there.
        Assert.That(rows.Where(static row => row.Object.Active), Is.EquivalentTo(again));
    }

    /// <summary>Players who want no motion get the result of it at once.</summary>
    [Test]
    public void WithoutLivelyMenusTheBladeIsThereAtOnce()
    {
        App.Global.options.menuAnimations.SetEnabled(false, saveToDisk: false);
        Game.canvasMenu.slidingContainer.Object.Active = true;
        Game.canvasMenu.menuPanel_left.EnableCanvas();
        var border = Panel.CreateMenuItem(CanvasMenuItemType.Basic)!.selectedBorder;
        // No step follows before the check, so the full size has to be set within the call itself;
        // fading out is given one step.
        border.ZoomIn();
        Assert.That((border.Object.Active, border.image.Rect.SizeDelta), Is.EqualTo((true, border.normalSizeDelta)));
        border.FadeOut();
        Step();
        Assert.That(border.Object.Active, Is.False);
    }

    [Test]
    public void AScrollbarMovesItsTextFromEndToEnd()
    {
        var canvas = Widgets.Canvas("canvas", Game.Object, SortingLayers.Menu);
        var viewport = Widgets.Group("viewport", canvas.Rect, new Vector2(0.5f), Vector2.Zero, new Vector2(300f, 200f));
        var content = Widgets.Group("content", viewport, new Vector2(0.5f, 1f), Vector2.Zero, new Vector2(300f, 800f));
        // Points without size mark the edges, so that the bar and the checks below can compare
        // where the edges lie in pixels.
        var (top, bottom) = (Point(viewport, 1f), Point(viewport, 0f));
        var (first, last) = (Point(content, 1f), Point(content, 0f));
        var bar = Scrollbar.Make(viewport);
        bar.SetViewportAndContentPanelRects(top, bottom, content, first, last, ScrollbarParent.SplashBox);
        // The viewport shows 200 of 800 units, a quarter of the text, so the grip fills a quarter
        // of its track.
        Assert.That(bar.GripPixelHeight, Is.EqualTo(bar.ScrollbarScrollablePixelHeight / 4f).Within(0.1f));

        // Far more than the track is long, so this also shows that the grip stops at its end;
        // negative offsets lead towards the end of the text.
        bar.AdjustGripOffset(-10_000f);
        Assert.That(last.ToPixel(Vector2.Zero).Y, Is.GreaterThanOrEqualTo(bottom.ToPixel(Vector2.Zero).Y), "its end can be read");
        bar.AdjustGripOffset(10_000f);
        Assert.That(first.ToPixel(Vector2.Zero).Y, Is.EqualTo(top.ToPixel(Vector2.Zero).Y).Within(0.5f), "and its beginning again");

        // A finger throws it upwards and lets go.
        bar.viewportTouchArea = viewport.Object.Add<TouchArea_VerticalScroller>();
        bar.ShowScrollbarIfNeeded();
        var finger = viewport.ToPixel(Vector2.Zero);
        // The finger rises 15 pixels a frame. The step in the loop's head also runs after the last
        // touch, so it is lifted 90 pixels above its start, 15 beyond the last touch, and is still
        // moving as it lets go.
        for (int i = 0; i < 6; i++, finger.Y += 15f)
        {
            Engine.Devices.Touch(0, finger);
            Step();
        }

        Engine.Devices.EndTouch(0, finger);
        Step();
        // Kept as the mark for the glide: a fifth of a second later the offset must be lower
        // still, and after three more seconds the speed must be exactly zero.
        float whenLetGo = bar.CurrentGripPixelOffset;
        Run(seconds: 0.2f);
        float afterwards = bar.CurrentGripPixelOffset;
        Run(seconds: 3f);
        Assert.That(whenLetGo, Is.Negative);
        Assert.That(afterwards, Is.LessThan(whenLetGo), "it glides on");
        Assert.That(bar.viewportTouchArea.velocity, Is.Zero, "and comes to rest");

        // Makes a rectangle without size at the given height of its parent: 0 is the lower edge, 1
        // the upper.
        static UIRect Point(UIRect of, float y) => Widgets.Group("point", of, new Vector2(0f, y), Vector2.Zero, Vector2.Zero);
    }
}
