/*
 * Uses the rows of the option pages as a player would and compares what they show. RowsOf rebuilds
 * a page and hands out its actions, HoldsAValue picks those with a value, and WhatItShows turns
 * one into a line of text. Everything joins these lines over the pages into a snapshot, which is
 * compared before and after a restart or a reset. The other tests cover binding keys, dragging a
 * slider, the screen edges, deleting, and pages for several players. Where an alert or a menu has
 * to appear first, they let the engine run until it is there.
 */
namespace Cindervale.Tests;

/// <summary>The pages of the options, row by row, as the menu makes them.</summary>
public sealed class SettingsPagesTests : GameTest
{
    /// <summary>
    /// Evaluated anew at each use, and pages are found by their tab group, so a new page under the
    /// options is tested without being named here.
    /// </summary>
    private static IEnumerable<Category> Pages => Game.dict_categories.Values.Where(static page => page.ParentTabGroup == Database.tabGroup_options);

    /// <summary>
    /// The rows depend on the state of the game, so the page is rebuilt first. The result is a list
    /// of its own: rebuilding the page later doesn't disturb a loop over it.
    /// </summary>
    private static List<Action> RowsOf(Category page)
    {
        page.RebuildItems();
        return [.. page.items.Select(static item => item.action)];
    }

    /// <summary>The others lead to pages, ask for a key or delete something.</summary>
    private static bool HoldsAValue(Action row) => row is not Action_CustomGamepad_BeginListeningForInput
        && (row.ShowCheckbox || row.ShowRadioButton || row.PartOfSteps != null || row.GetType().Name.StartsWith("Action_SwitchOption"));

    /// <summary>
    /// The last part is True only for a ticked checkbox or the chosen radio button. A row that has
    /// neither shows False and has to differ in one of its titles.
    /// </summary>
    private static string WhatItShows(Action row) =>
        $"{row.Title} | {row.RightPanelTitle} | {row is { ShowCheckbox: true, IsChecked: true } or { ShowRadioButton: true, IsSelectedForRadioButton: true }}";

    /// <summary>
    /// The page ID tells apart rows that have the same title on two pages. The order counts too,
    /// since the arrays are compared element by element.
    /// </summary>
    private static string[] Everything => [.. Pages.SelectMany(static page => RowsOf(page).Where(HoldsAValue).Select(row => $"{page.ID}: {WhatItShows(row)}"))];

    [Test]
    public void EveryRowWorksAtOnceAndIsStillThereTomorrow()
    {
        int changed = 0;
        foreach (var page in Pages)
        {
            foreach (var row in RowsOf(page).Where(HoldsAValue))
            {
                // Choosing what is already chosen would change nothing, and the row would fail the
                // comparison below.
                if (row is { ShowRadioButton: true, IsSelectedForRadioButton: true })
                    continue;
                string before = WhatItShows(row);
                // A row that dims its confirm button has its value changed by the secondary
                // action.
                if (row.DimConfirmButton)
                    row.ExecuteAction_Secondary();
                else
                    row.ExecuteAction();
                Step();
                Assert.That(WhatItShows(row), Is.Not.EqualTo(before), $"{page.ID}, {row}");
                changed++;
            }
        }
        // Keeps the test from passing on nothing: if HoldsAValue no longer matched the rows, the
        // loops would run through without an assertion.
        Assert.That(changed, Is.GreaterThan(40));

        // Taken after the last change, because one row may alter what another shows.
        string[] left = Everything;
        RestartProgram();
        Assert.That(Everything, Is.EqualTo(left));
    }

    [Test]
    public void ResettingAPageBringsItsDefaultsBack()
    {
        string[] first = Everything;
        // ToArray gathers the rows of all pages before the first one runs, so the pages aren't
        // rebuilt between two changes.
        foreach (var row in Pages.SelectMany(RowsOf).Where(static row => HoldsAValue(row) && !row.ShowRadioButton).ToArray())
        {
            if (row.DimConfirmButton)
                row.ExecuteAction_Secondary();
            else
                row.ExecuteAction();
        }
        // Without a difference here the comparison after the reset would say nothing.
        Assert.That(Everything, Is.Not.EqualTo(first));
        // The reset rows come from freshly built pages and are gathered before the first reset, as
        // above.
        foreach (var row in Pages.SelectMany(RowsOf).OfType<Action_ResetOptionGroup>().ToArray())
            row.ExecuteAction();
        // Has to stand before the next loop, which resets the input groups too and so brings the
        // wheel back to its default.
        Assert.That(App.Global.options.mouseWheel_weaponSelector.IsEnabled, Is.False, "whoever resets his keys keeps his wheel");
        foreach (var group in new[] { OptionGroup.Input, OptionGroup.Input_KeyboardBindings })
            App.Global.options.ResetOptionGroup(group); // no page has a row for it
        Game.SystemPlayer!.controllerProfile!.vibrate = true; // resetting the buttons leaves it alone
        Assert.That(Everything, Is.EqualTo(first));
    }

    [Test]
    public void EveryActionTakesANewKeyOrButtonAndGivesItBack([Values] bool isPad)
    {
        var pad = Engine.Devices.AttachPad("Pad");
        // The game needs a few steps to notice the new pad; the press after it makes the pad the
        // device in use.
        Step(5);
        if (isPad)
            pad.Press(PadControl.South);
        Step(5);
        var page = Game.GetCategory(isPad ? CategoryID.ControllerProfile_ViewEdit : CategoryID.KeyboardProfile_ViewEdit)!;
        _ = RowsOf(Game.GetCategory(CategoryID.Input)!); // says whose keys they are
        // The rows that take a key are known by the colon at the end of their title. The same row
        // objects are asked again later, after the binding and after the reset.
        var rows = RowsOf(page).FindAll(static row => row.Title.EndsWith(':'));
        string[] first = [.. rows.Select(static row => row.RightPanelTitle)];
        // What a pad calls its button depends on the device, so the name is asked from it.
        string name = isPad ? Game.SystemPlayer!.inputDevice!.GetButton(InputDeviceButtonID.RightStickButton).Name : "F9";
        foreach (var row in rows)
        {
            row.ExecuteAction();
            // The row opens an alert that waits for input, so the key is pressed only once that is
            // fully shown.
            Engine.RunUntil(static () => Game.alertBox.IsShowingFully);
            if (isPad)
                pad.Press(PadControl.RightStickButton);
            else
                Engine.Devices.Press(KeyCode.F9);
            // The alert has to be gone before the next row opens its own.
            Engine.RunUntil(static () => Game.alertBox.State == FadableState.Hidden);
            // All rows get the same key in turn, so an action has to accept one that another
            // already uses. Each is checked right after its own turn; nothing is said about the
            // earlier ones.
            Assert.That(row.RightPanelTitle, Does.Contain(name));
        }

        // Single also demands that the page has exactly one reset row.
        RowsOf(page).OfType<Action_ResetOptionGroup>().Single().ExecuteAction();
        Assert.That(rows.Select(static row => row.RightPanelTitle), Is.EqualTo(first));
    }

    [Test]
    public void AnAmountCanBeDragged()
    {
        new Action_ShowCanvasMenuWithCategory(Game.GetCategory(CategoryID.AudioOptions)!).ExecuteAction();
        Engine.RunUntil(static () => Game.canvasMenu.IsShowingAndNotSliding);
        Step(2);
        var slider = Engine.The<UISlider>().Object.Get<UIRect>()!.PixelBox;
        // One pixel inside the left edge, at half the height: the lowest end of the slider, which
        // has to give an amount of 0.
        Click(new Vector2(slider.Min.X + 1f, slider.Centre.Y));
        Step(2);
        Assert.That((App.Global.options.masterVolume.IntAmount, Engine.FindText("Volume: 0%".ToUpperInvariant()) != null), Is.EqualTo((0, true)));
    }

    [Test]
    public void TheEdgesAreShownWhileTheyAreMoved()
    {
        var page = Game.GetCategory(CategoryID.VideoOptions)!;
        new Action_ShowCanvasMenuWithCategory(page).ExecuteAction();
        Engine.RunUntil(static () => Game.canvasMenu.IsShowingAndNotSliding);
        // The second option checks that the edges go away again once another row is selected.
        foreach (var option in new Option[] { App.Global.options.screenBounds_vertical, App.Global.options.fullscreen })
        {
            // The row is found by the text at its right, which is the same as that of the option.
            page.SetSelectedItem(page.items.Find(item => item.action.RightPanelTitle == option.RightPanelTitle));
            Game.canvasMenu.SetCategoryAndUpdateAppearance(page, forceRebuildMenuItems: true);
            Run(seconds: 0.7f);
            Assert.That(Game.canvas_screenBounds.Object.Children[0].Active, Is.EqualTo(option is Option_Number));
        }
    }

    [Test]
    public void WhatIsDeletedIsGoneOnlyAfterTheQuestion()
    {
        Game.account.AddHighScore(new HighScore(), out _);
        Game.account.dict_taskProgress[(TaskID)1] = new TaskProgress();
        foreach (var row in RowsOf(Game.GetCategory(CategoryID.AdvancedOptions)!).OfType<Action_PromptToDelete>())
        {
            row.ExecuteAction();
            Engine.RunUntil(static () => Game.alertBox.IsShowingFully);
            // The question is open but not answered, so the records still have to be there.
            if (row.Title == "Delete records")
                Assert.That(Game.account.highScoreBoards, Is.Not.Empty);
            // The second action is the one that deletes. It is called directly, without a click.
            Game.alertBox.currentAlert!.actionB!.ExecuteAction();
            Engine.RunUntil(static () => Game.alertBox.State == FadableState.Hidden);
        }
        Assert.That((Game.account.highScoreBoards.Count, Game.account.dict_taskProgress.Count), Is.EqualTo((0, 0)));
    }

    [Test]
    public void NothingIsDeletedInTheMiddleOfARun()
    {
        // Puts the state of a run on the stack, by which the rows below refuse to delete.
        Database.gameState_rompingThroughDungeon.AddToStack();
        foreach (var row in RowsOf(Game.GetCategory(CategoryID.AdvancedOptions)!).OfType<Action_PromptToDelete>())
        {
            row.ExecuteAction();
            // Without a second action there is nothing to agree to.
            Assert.That(Game.alertBox.currentAlert!.actionB, Is.Null);
            Assert.That(Game.alertBox.currentAlert.description, Does.EndWith("."), row.Title); // and is no name without a text
            // Clears the alert before the next row. Otherwise the new one would wait behind it,
            // and currentAlert would still be the old one.
            Game.alertBox.HardReset();
        }
    }

    [Test]
    public void SeveralPlayersHaveAPageEach()
    {
        Engine.Devices.AttachPad("Pad");
        Step(5);
        Press(KeyCode.F1); // the first player has the keyboard
        var ground = TrainingGround.Hall("#.hh.#");
        // Each h in the hall is a place for one hero, in the order of the signs.
        for (int i = 0; i < 2; i++)
            ground.AddHero(CreatureBodyID.Catbeast, ground.signs[i].Cell, isPlayed: true);
        Step(2);

        var ways = RowsOf(Game.GetCategory(CategoryID.Input)!).OfType<Action_ActivateInputCategoryForSpecificPlayer>().ToList();
        Assert.That(ways, Has.Count.EqualTo(2));
        var pages = new List<CategoryID?>();
        foreach (var way in ways)
        {
            // All ways lead to one shared page, whose rows follow the player chosen last. It has
            // to be read before the next way is taken.
            way.ExecuteAction();
            pages.AddRange(RowsOf(Game.category_inputForSpecificPlayer).Select(static row => row.CategoryToActivate?.ID).Where(static id => id != null));
        }
        // The first player has the two pages of the keyboard, the second only that of his pad.
        // Rows that lead to no page have dropped out.
        Assert.That(pages, Is.EqualTo([CategoryID.KeyboardProfile_ViewEdit, CategoryID.Keyboard_WeaponShortcuts, CategoryID.ControllerProfile_ViewEdit]));
    }
}
