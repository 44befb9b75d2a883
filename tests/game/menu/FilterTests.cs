/*
 * Exercises filter groups in three settings: alone through the select action, in the pop-up opened
 * from a filter bar, and in the big menu that shows several groups. Each test builds its own
 * group, changes the choice by action or key, and then reads the group's current filter. The big
 * menu adds shared state, since its rows move between a list in use and a list in reserve.
 */
namespace Cindervale.Tests;

public sealed class FilterTests : GameTest
{
    private sealed class Choice(string name, List<string> heard) : Filter
    {
        public override string Name => name;
        public override void OnFilterChanged() => heard.Add(name);
    }

    [Test]
    public void OnlyANewChoiceIsHeard()
    {
        var heard = new List<string>();
        var group = new FilterGroup("Inventory_SortBy", [new Choice("a", heard), new Choice("b", heard), new Choice("c", heard)], FilterGroupType.HighScores);
        // A new group already stands on its first filter, so 0 changes nothing, the second 1
        // repeats the first, and b and c remain to be heard.
        foreach (int choice in new[] { 0, 1, 1, 2 })
            new Action_SelectFilter(group.filters[choice]).ExecuteAction();

        Assert.That(heard, Is.EqualTo(["b", "c"]));
        Assert.That(group.CurrentFilter, Is.SameAs(group.filters[2]));
    }

    [Test]
    public void ItsPopUpBeginsWithWhatCounts()
    {
        var group = new FilterGroup("Inventory_SortBy", Filter_Inventory_SortBy.CreateFilterArray(SortByScope.PersonalWeapons), FilterGroupType.HighScores);
        group.CurrentFilter = group.filters[2];
        var bar = CanvasMenuFilter.Make("bar", UIRect.Make("bars"));
        bar.SetFilterGroup(group, Game.category_mainMenu);

        var popUp = Game.category_contextMenuForFilterGroup;
        popUp.SetFilterGroup(bar);
        Assert.That((popUp.TotalItems, popUp.CurrentSelectedItemIndex), Is.EqualTo((5, 2)));
    }

    [Test]
    public void TheBigMenuLendsItsRowsFromGroupToGroup()
    {
        var menu = BigFilterMenu.Make(Game.canvasMenu.canvas.Rect);
        var five = new FilterGroup("Inventory_SortBy", Filter_Inventory_SortBy.CreateFilterArray(SortByScope.PersonalWeapons), FilterGroupType.HighScores);
        var three = new FilterGroup("Inventory_SortBy", Filter_Inventory_SortBy.CreateFilterArray(SortByScope.PersonalShields), FilterGroupType.HighScores);
        menu.LoadGroupsAndShowMenu([five], columns: 2);
        menu.GenerateMenuItemsForFilterGroup(three);
        // The first group made five rows; the second takes three of them and leaves 5 - 3 = 2 in
        // reserve.
        Assert.That((menu.currentMenuItems.Count, menu.availableMenuItems.Count), Is.EqualTo((3, 2)));

        new Action_ShowCanvasMenuWithCategory(ForceCategoryType.Play).ExecuteAction();
        Run(seconds: 0.5f);
        // With two columns, one step down passes a whole line, from index 0 to index 2.
        Press(KeyCode.Down);
        Press(KeyCode.Return);
        Step();
        Assert.That((Array.IndexOf(three.filters, three.CurrentFilter), menu.Object.Active), Is.EqualTo((2, false)));
    }
}
