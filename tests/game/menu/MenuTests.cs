/*
 * Plays the large menu through simulated keys, pads and mouse and reads the outcome from the menu,
 * the game states and the text on screen. Open brings a page up and returns when it rests; Close
 * and Leave go back until the menu is hidden. Page serves where a test needs a known number of
 * rows. Tests that compare GameStatesAsString take it before opening, because the menu has to give
 * back exactly the states it found.
 */
namespace Cindervale.Tests;

/// <summary>The large menu as players use it: opened, steered and closed.</summary>
public sealed class MenuTests : GameTest
{
    private static CanvasMenu Menu => Game.canvasMenu;

    /// <summary>Rows that only remember that they were chosen.</summary>
    private sealed class Page(int rows, float rowHeight = Action.DefaultMenuItemHeight) : Category
    {
        public int executed;
        public Category? parent;
        public FilterGroup? filter;

        public override string Name => "Page";
        public override Category? ParentCategory => parent;

        /// <summary>
        /// A new filter is created only when PrepForFilterGroups returns false; a page without a
        /// filter calls neither.
        /// </summary>
        public override void CreateAndShowFiltersIfNeeded()
        {
            if (filter != null && !Menu.PrepForFilterGroups(filter))
                Menu.CreateMenuFilter(filter, this);
        }

        protected override void CreateItems()
        {
            for (int i = 0; i < rows; i++)
                CreateCategoryItem(new Row(this, i, rowHeight));
        }

        private sealed class Row(Page page, int index, float height) : Action
        {
            public override float MenuItemHeight => height;
            public override string Title => $"Row {index + 1}";
            public override string RightPanelTitle => Title;
            public override string Description => "Nothing.";
            public override string ConfirmText => "Count";
            /// <summary>
            /// Any row adds to the same count on the page, so a test learns how often something was
            /// confirmed, but not which row it was.
            /// </summary>
            public override void ExecuteAction() => page.executed++;
        }
    }

    /// <summary>Such pages need a run; the others can also be opened from the title screen.</summary>
    private static bool BelongsToAHero(Category page) => page.ParentTabGroup is { includePlayerNameInTitle: true };

    private static Category[] PagesOfTheGame => [.. Game.dict_categories.Values.Where(static page => !page.IsForContextMenu)];

    /// <summary>
    /// Pages of a hero are shown to activeHumanPlayers[0], so EnterRun has to come first for them.
    /// </summary>
    private void Open(Category page)
    {
        if (BelongsToAHero(page))
            Menu.ShowPageTo(Game.activeHumanPlayers[0], page, Database.gameState_playerViewingCreatureInventory);
        else
            new Action_ShowCanvasMenuWithCategory(page).ExecuteAction();
        Engine.RunUntil(static () => Menu.IsShowingAndNotSliding, withinSeconds: 2f);
        Step();
    }

    /// <summary>Down and up again.</summary>
    private void Tap(KeyCode key)
    {
        Press(key);
        Step(2);
    }

    private void Close() => Leave(() => Press(KeyCode.Escape));

    /// <summary>Over all pages that lie on the way.</summary>
    private void Leave(System.Action goBack) => Engine.RunUntil(
        () =>
        {
            // The condition is asked again and again but goes back only while the menu rests, so
            // no key is spent on a menu in motion, and a page with a parent simply takes another
            // go.
            if (Menu.IsShowingAndNotSliding)
                goBack();
            return Menu.IsCompletelyHidden;
        },
        withinSeconds: 4f);

    /// <summary>
    /// Each hero takes the sign of his own index, so there must be at least as many signs in the
    /// hall as players.
    /// </summary>
    private static void EnterRun(int players = 1)
    {
        var ground = TrainingGround.Hall("#.hh.#");
        for (int i = 0; i < players; i++)
            ground.AddHero(CreatureBodyID.Catbeast, ground.signs[i].Cell, isPlayed: true);
    }

    #region Opening and closing

    [Test]
    public void EveryPageLeavesTheGameAsItWas([Values] bool duringARun)
    {
        if (duringARun)
        {
            EnterRun();
            Step(2);
            Press(KeyCode.Escape);
            Assert.That(Game.GameState, Is.EqualTo(Database.gameState_usingMiniPauseMenu));
        }

        // Taken after the pause menu is up, since that is what every page must return to during a
        // run.
        string before = Game.GameStatesAsString;
        foreach (var page in PagesOfTheGame.Where(page => duringARun || !BelongsToAHero(page)))
        {
            Open(page);
            Assert.That(Menu.CurrentCategory, Is.SameAs(page));
            Assert.That(Game.GameStatesAsString, Is.Not.EqualTo(before));
            Close();
            Assert.That(Game.GameStatesAsString, Is.EqualTo(before), $"after {page}");
            Assert.That(Game.miniPauseMenu.IsActive, Is.EqualTo(duringARun));
        }
    }

    /// <summary>
    /// SlideUp comes three frames into the slide down, before the first opening has finished
    /// leaving. Had its main menu state stayed, closing would not lead back to the states taken at
    /// the start.
    /// </summary>
    [Test]
    public void OpenedAgainWhileItLeavesItForgetsWhatItWasOpenedFor()
    {
        string before = Game.GameStatesAsString;
        Open(new Page(3));
        Menu.SlideDown(playSoundEffect: true);
        Step(3);
        Menu.SlideUp(showBlackOverlay: false, Game.SystemPlayer!, Database.gameState_usingMerchantMenu, playSound: true);
        // The first letter is left out so that the state matches with a capital or without.
        Assert.That(Game.GameStatesAsString, Does.Not.Contain("MainMenu").And.Contain("erchant"));
        Run(seconds: 1f);
        Close();
        Assert.That(Game.GameStatesAsString, Is.EqualTo(before));
    }

    /// <summary>
    /// Game time is measured over half a second of frames: offline it must stand still, online it
    /// must advance by 0.5 s, give or take 0.02 s.
    /// </summary>
    [Test]
    public void ARunWaitsForItsPlayerButNotForFriendsElsewhere([Values] bool isOnline)
    {
        EnterRun();
        Device.Global.isOnline = isOnline;
        Open(new Page(3));
        float from = Clock.Time;
        Run(seconds: 0.5f);
        Assert.That(Clock.Time - from, Is.EqualTo(isOnline ? 0.5f : 0f).Within(0.02f));
        // The flag is global and outlives this method, so it is put back here.
        Device.Global.isOnline = false;
        Close();
        Assert.That(Clock.Scale, Is.EqualTo(1f));
    }

    #endregion

    #region Steering

    /// <summary>
    /// The chosen row goes 0, 1, 0, 2: Down takes effect within Press itself, and Up from row 0
    /// wraps to the last. Confirming runs one frame later, on release.
    /// </summary>
    [Test]
    public void AnswersInTheFrameOfThePress()
    {
        var page = new Page(3);
        Open(page);
        Press(KeyCode.Down);
        Assert.That(page.CurrentSelectedItemIndex, Is.EqualTo(1));
        Step();
        Tap(KeyCode.Up);
        Press(KeyCode.Up);
        Assert.That(page.CurrentSelectedItemIndex, Is.EqualTo(2), "past the first comes the last");
        Press(KeyCode.Return);
        Assert.That(page.executed, Is.Zero, "confirming waits for the key to come up");
        Step();
        Assert.That(page.executed, Is.EqualTo(1));
    }

    [Test]
    public void LongPagesTurnWithTheChosenRow()
    {
        var page = new Page(30);
        Open(page);
        int shown = Menu.leftPanel.currentMenuItems.Count;
        Assert.That(shown, Is.InRange(5, 20));
        Assert.That(Engine.FindText("Row 1"), Is.Not.Null);
        // One Down for each row on the sheet moves the choice from index 0 to the first row of the
        // second sheet: with 10 rows shown that is Row 11.
        for (int i = 0; i < shown; i++)
            Tap(KeyCode.Down);
        Assert.That((Engine.FindText($"Row {shown + 1}") != null, Engine.FindText("Row 2") != null && shown > 19), Is.EqualTo((true, false)));
        Assert.That(Menu.paginationText.Text, Does.Contain("2"));
    }

    /// <summary>
    /// The page is built again once it is up, and the number of rows must not change; otherwise the
    /// first layout reckoned with another height. The last row must also end no lower than the
    /// container does.
    /// </summary>
    [Test]
    public void TheFirstOpeningCutsNoRowOff([Values(40f, 48f)] float rowHeight)
    {
        var page = new Page(60, rowHeight);
        Open(page);
        int shown = Menu.leftPanel.currentMenuItems.Count;
        Menu.ForceRebuildCurrentCategory();
        Assert.That(shown, Is.EqualTo(Menu.leftPanel.currentMenuItems.Count));
        Assert.That(Menu.leftPanel.currentMenuItems[^1].Rect.PixelBox.Min.Y, Is.GreaterThanOrEqualTo(Menu.container.PixelBox.Min.Y));
    }

    /// <summary>The bar of achievements takes room from the tabs, but only there.</summary>
    [Test]
    public void TheKeyOfTheTabsIsThereAgainAfterAchievements()
    {
        Open(Game.GetCategory(CategoryID.AudioOptions)!);
        Assert.That(Menu.tabGlyphNavigation_text.Object.ActiveInTree);
        Menu.SetCategoryAndUpdateAppearance(Game.GetCategory(CategoryID.Achievements)!, forceRebuildMenuItems: true);
        Step(2);
        Menu.SetCategoryAndUpdateAppearance(Game.GetCategory(CategoryID.AudioOptions)!, forceRebuildMenuItems: true);
        Step(2);
        Assert.That(Menu.tabGlyphNavigation_text.Object.ActiveInTree);
    }

    [Test]
    public void AFilterIsChosenAboveTheRows()
    {
        string before = Game.GameStatesAsString;
        var filter = new FilterGroup(
            "COMMON_Players", [new Filter_PlayerCount(1), new Filter_PlayerCount(2), new Filter_PlayerCount(3)], FilterGroupType.HighScores);
        var page = new Page(3) { filter = filter };
        Open(page);
        // With a filter, Up from row 0 goes to it instead of wrapping to the last row. Return
        // opens its pop-up, where Down moves from the first entry to the second, which is "2".
        Tap(KeyCode.Up);
        Tap(KeyCode.Return);
        Assert.That(Game.GameState, Is.EqualTo(Database.gameState_usingContextMenu));
        Tap(KeyCode.Down);
        Tap(KeyCode.Return);
        Assert.That(
            (filter.CurrentFilter.Name, Game.GameState, Menu.HasCurrentMenuFilter), Is.EqualTo(("2", (GameState)Database.gameState_usingMainMenu, true)));

        // The filter still has the focus, so Return opens the pop-up again. Escape closes only
        // that: the step down is dropped and the menu stays.
        Tap(KeyCode.Return);
        Tap(KeyCode.Down);
        Tap(KeyCode.Escape);
        Assert.That((filter.CurrentFilter.Name, Menu.IsShowingAndNotSliding), Is.EqualTo(("2", true)), "called off");
        // The first Down leaves the filter for row 0, the second goes on to row 1.
        Tap(KeyCode.Down);
        Tap(KeyCode.Down);
        Assert.That((Menu.HasCurrentMenuFilter, page.CurrentSelectedItemIndex), Is.EqualTo((false, 1)), "back on the rows");

        // Up over row 0 to the filter again, so that the menu leaves while its pop-up is open; the
        // states of both must go.
        Tap(KeyCode.Up);
        Tap(KeyCode.Up);
        Tap(KeyCode.Return);
        Menu.SlideDown(playSoundEffect: true); // somebody else needs the screen
        Run(seconds: 1f);
        Assert.That(Game.GameStatesAsString, Is.EqualTo(before));
    }

    [Test]
    public void ALongPopUpTurnsItsPagesAndIsGoneWithTheRunThatItBelongedTo()
    {
        Open(Game.GetCategory(CategoryID.HighScores)!);
        Tap(KeyCode.Up);
        Tap(KeyCode.Return);
        var popUp = Game.contextMenu;
        int shown = popUp.currentMenuItems.Count;
        // With n rows on the first sheet, indexes 0 to n - 1, the button must choose index n.
        Click(popUp.paginationButtonContainer!.Button_Next.panelRect.PixelBox.Centre);
        Step(2);
        Assert.That(popUp.contextMenuCategory!.CurrentSelectedItemIndex, Is.EqualTo(shown), "the first row of the second page");

        // The reset comes while the pop-up is open. The next menu must neither show it nor keep
        // its own rows dimmed, hence the alpha of 1.
        Game.HardResetBackToTitleScreen();
        Open(Game.GetCategory(CategoryID.AudioOptions)!);
        Assert.That((popUp.Object.Active, Menu.menuItemsCanvasGroup.Alpha), Is.EqualTo((false, 1f)));
    }

    /// <summary>The arrows are named below it, and nothing else changes it.</summary>
    [Test]
    public void OnlyItsOwnKeysChangeAnAmount()
    {
        var volume = App.Global.options.masterVolume;
        int before = volume.IntAmount;
        Open(Game.GetCategory(CategoryID.AudioOptions)!);
        foreach (var key in new[] { KeyCode.Return, KeyCode.E })
            Tap(key);
        Assert.That(volume.IntAmount, Is.EqualTo(before));
        // This can only hold if the volume does not start at its lowest amount.
        Tap(KeyCode.Left);
        Assert.That(volume.IntAmount, Is.LessThan(before));
    }

    /// <summary>
    /// Thirty rows take more than one sheet, so there is a page number to read. It has to change
    /// within a frame, without the page being opened again.
    /// </summary>
    [Test]
    public void ANewLanguageIsReadEverywhereAtOnce()
    {
        Open(new Page(30));
        Game.SetLanguage(Language.GetLanguage("German")!);
        Step();
        Assert.That(Menu.paginationText.Text, Does.StartWith("Seite 1"));
    }

    [Test]
    public void WhatLiesUnderTheMouseGlows()
    {
        var page = new Page(3);
        Open(page);
        foreach (var (row, glows) in new[] { (1, true), (0, false) }) // the chosen one shines anyway
        {
            Engine.Devices.Pointer = page.items[row].canvasMenuItem!.Rect.PixelBox.Centre;
            Step();
            // Only the middle flag can be true: row 0 is the chosen one and gets no hover glow,
            // and the glow of row 1 must go out when the pointer leaves it.
            Assert.That(page.items.Select(static item => item.canvasMenuItem!.mouseHoverGlowImage.Object.Active), Is.EqualTo(new[] { false, glows, false }));
        }
    }

    /// <summary>
    /// The first Escape swaps to the parent while the menu stays up; the parent has none of its
    /// own, so the second starts the slide down.
    /// </summary>
    [Test]
    public void TheWayBackLeadsOverTheParentPage()
    {
        var parent = new Page(2);
        Open(new Page(2) { parent = parent });
        Press(KeyCode.Escape);
        Step(2);
        Assert.That((Menu.CurrentCategory, Menu.IsShowingAndNotSliding), Is.EqualTo(((Category)parent, true)));
        Press(KeyCode.Escape);
        Step(2);
        Assert.That(Menu.IsSlidingDown);
    }

    [TestCase(true, TestName = "an inventory is steered by whom it belongs to")]
    [TestCase(false, TestName = "the options are steered by everybody on the couch")]
    public void FriendsSteerWhatBelongsToAll(bool isInventory)
    {
        var pad = Engine.Devices.AttachPad("Pad");
        Step(5);
        Press(KeyCode.F1); // the first player has the keyboard
        EnterRun(players: 2);
        Step(2);
        Assert.That((Game.activeHumanPlayers[0].IsUsingKeyboard, Game.activeHumanPlayers[1].IsUsingGamepad), Is.EqualTo((true, true)));

        var page = new Page(5);
        // SlideUp is given a player and a state but no page, so the page is set beforehand.
        Menu.SetCategoryAndUpdateAppearance(page, forceRebuildMenuItems: true);
        var (player, state) = isInventory
            ? (Game.activeHumanPlayers[0], Database.gameState_playerViewingCreatureInventory)
            : (Game.SystemPlayer!, (GameState)Database.gameState_usingMainMenu);
        Menu.SlideUp(showBlackOverlay: false, player, state, playSound: true);
        Run(seconds: 1f);
        pad.Press(PadControl.PadDown);
        Step(3);
        // The pad belongs to the second player. In the inventory of the first it moves nothing, so
        // the keyboard goes from row 0 to 1; in the shared options both devices count and reach
        // row 2.
        Assert.That(page.CurrentSelectedItemIndex, Is.EqualTo(isInventory ? 0 : 1), "the friend");
        Press(KeyCode.Down);
        Step(3);
        Assert.That(page.CurrentSelectedItemIndex, Is.EqualTo(isInventory ? 1 : 2));
        pad.Press(PadControl.East);
        Step(3);
        Assert.That(Menu.IsShowingAndNotSliding, Is.EqualTo(isInventory));
    }

    /// <summary>Every row, every tab and the way out, with one device only. Pages that are built later walk along.</summary>
    [Test]
    public void EveryPageCanBeWalkedWith([Values("keys", "pad", "mouse")] string device)
    {
        var pad = device == "pad" ? Engine.Devices.AttachPad("Pad") : null;
        EnterRun();
        Step(5);
        foreach (var page in PagesOfTheGame)
        {
            Open(page);
            var rows = page.Items.Where(static item => item.ShowOnCanvasMenu).ToArray();
            int first = Array.IndexOf(rows, page.SelectedItem);
            var seen = new HashSet<CategoryItem?>();
            for (int i = 0; i < rows.Length; i++)
            {
                seen.Add(page.SelectedItem);
                // The target is the row after the current one, wrapping at the end: with 5 rows
                // and first at 3, i = 1 gives row 0. A row on another sheet may have no
                // canvasMenuItem, so the target is null and the mouse turns the wheel.
                GoOn(KeyCode.Down, PadControl.PadDown, rows[(first + i + 1) % rows.Length].canvasMenuItem?.Rect);
            }

            // After as many steps as there are rows, each must have been chosen once and the
            // choice be back at its start. The length is asked first because first is -1 on a page
            // without rows.
            Assert.That((seen.Count, rows.Length == 0 || page.SelectedItem == rows[first]), Is.EqualTo((rows.Length, true)), $"the rows of {page}");
            bool hasTab = Menu.CurrentTab != null; // that of the developers is only there when they want it
            // The number of tabs is read once, so the walk is exactly one round. Without a current
            // tab IndexOf gives -1 and the round begins at tab 0.
            for (int i = 0, tabs = Menu.currentTabs.Count; i < tabs; i++)
                GoOn(KeyCode.Tab, PadControl.RightBumper, Menu.currentTabs[(Menu.currentTabs.IndexOf(Menu.CurrentTab!) + 1) % tabs].Object.Get<UIRect>());
            Assert.That(Menu.CurrentCategory?.ParentTabID == page.ParentTabID || !hasTab, $"once around the tabs of {page}");
            Leave(() => GoOn(KeyCode.Escape, PadControl.East, Menu.backButton.panelRect));
        }

        // Only the device under test acts, and it goes straight to Engine.Devices or the pad, so
        // that the same two frames follow whichever it is.
        void GoOn(KeyCode key, PadControl control, UIRect? target)
        {
            if (pad != null)
                pad.Press(control);
            else if (device == "keys")
                Engine.Devices.Press(key);
            else if (target != null)
                Engine.Devices.Click(target.PixelBox.Centre);
            else
                Engine.Devices.Wheel = -1f; // the next row lies on the next sheet
            Step(2);
        }
    }

    #endregion

    /// <summary>
    /// The measured part is 300 frames without input, so whatever is allocated in any of them
    /// counts.
    /// </summary>
    [Test]
    public void AnOpenMenuMakesNoGarbage()
    {
        Open(new Page(500));
        Run(seconds: 8f); // the title screen behind it has come to rest as well
        Assert.That(Garbage.Of(() => Step(300)), Is.Zero);
    }
}
