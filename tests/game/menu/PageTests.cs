/*
 * Exercises categories, and the book that spreads them over sheets, without opening the menu. Page
 * counts how often CreateItems runs and lets a test change Source, which like isDirty makes
 * OnAboutToShowMenuItems build anew. Entries come from a pool that the pages share: ClearItems
 * returns them, CreateCategoryItem takes them out again. PageOf turns a string of x and - into a
 * page for the tests that move the choice.
 */
namespace Cindervale.Tests;

/// <summary>Pages without a screen: entries, the one that is chosen, and how they are spread.</summary>
public sealed class PageTests : GameTest
{
    private sealed class Page(int rows = 0) : Category
    {
        public int timesBuilt;
        public int shown;

        protected override int Source => shown;

        protected override void CreateItems()
        {
            timesBuilt++;
            for (int i = 0; i < rows; i++)
                CreateCategoryItem(new Action());
        }
    }

    /// <summary>
    /// Of the five calls three build. A dirty page starts afresh: three rows, not six, and the
    /// choice falls back to row 0. A changed source, here from 0 to 5, also builds just once, but
    /// the chosen index 2 stays.
    /// </summary>
    [Test]
    public void BuildsItsRowsWhenTheyAreMissingOrOld()
    {
        var page = new Page(3);
        page.OnAboutToShowMenuItems();
        page.SetSelectedItem(page.items[1]);
        page.OnAboutToShowMenuItems();
        Assert.That((page.timesBuilt, page.CurrentSelectedItemIndex), Is.EqualTo((1, 1)), "shown again");

        page.isDirty = true;
        page.OnAboutToShowMenuItems();
        Assert.That((page.timesBuilt, page.TotalItems, page.CurrentSelectedItemIndex), Is.EqualTo((2, 3, 0)), "dirty");

        page.SetSelectedItem(page.items[2]);
        page.shown = 5;
        page.OnAboutToShowMenuItems();
        page.OnAboutToShowMenuItems();
        Assert.That((page.timesBuilt, page.CurrentSelectedItemIndex), Is.EqualTo((3, 2)), "what it shows has changed");
    }

    [Test]
    public void EntriesWanderFromPageToPage()
    {
        var (first, second) = (new Page(), new Page());
        var entry = first.CreateCategoryItem(new Action());
        // Hidden on purpose: the entry must come out of the pool visible again, without the
        // setting from its last page.
        entry.ShowOnCanvasMenu = false;
        first.ClearItems();

        Assert.That(second.CreateCategoryItem(new Action()), Is.SameAs(entry));
        Assert.That((entry.category, entry.ShowOnCanvasMenu, first.SelectedItem), Is.EqualTo(((Category)second, true, (CategoryItem?)null)));
    }

    // "x" can be seen, "-" is hidden; the number is the chosen row, -1 for none.
    [TestCase("xxx", 0, 1, ExpectedResult = 1)]
    [TestCase("xxx", 2, 1, ExpectedResult = 0)]
    [TestCase("xxx", 0, -1, ExpectedResult = 2)]
    [TestCase("x--x", 0, 1, ExpectedResult = 3)]
    [TestCase("x--x", 0, -1, ExpectedResult = 3)]
    [TestCase("-x-", 1, 1, ExpectedResult = 1)]
    [TestCase("xxx", -1, 1, ExpectedResult = 0)]
    [TestCase("xxx", -1, -1, ExpectedResult = 2)]
    [TestCase("---", -1, 1, ExpectedResult = -1)]
    [TestCase("", -1, 1, ExpectedResult = -1)]
    public int StepsOverHiddenRows(string rows, int chosen, int direction)
    {
        var page = PageOf(rows, chosen);
        bool found = direction > 0 ? page.SelectNextItem() : page.SelectPreviousItem();
        // True means that a row is chosen, not that the choice moved: in "-x-" the step comes
        // round to row 1 itself and still succeeds.
        Assert.That(found, Is.EqualTo(page.SelectedItem != null));
        return page.CurrentSelectedItemIndex;
    }

    [TestCase("xxx", 1, ExpectedResult = 2)]
    [TestCase("x--", 0, ExpectedResult = -1)]
    public int HidingTheChosenRowChoosesTheNext(string rows, int chosen)
    {
        var page = PageOf(rows, chosen);
        // The setter itself moves the choice: from row 1 to 2 in "xxx", and to none in "x--",
        // where no other row can be seen.
        page.items[chosen].ShowOnCanvasMenu = false;
        return page.CurrentSelectedItemIndex;
    }

    [TestCase(3, 1, ExpectedResult = 1)]
    [TestCase(3, 2, ExpectedResult = 1)]
    [TestCase(1, 0, ExpectedResult = -1)]
    public int RemovingARowChoosesItsNeighbour(int rows, int removed)
    {
        var page = PageOf(new string('x', rows), removed);
        // The row behind takes over the freed index, so removing 1 of three leaves 1; behind the
        // last, 2, there is none, and the choice falls back to 1.
        page.RemoveSingleCategoryItem(page.items[removed]);
        return page.CurrentSelectedItemIndex;
    }

    private static Page PageOf(string rows, int chosen)
    {
        var page = new Page();
        // Rows are hidden before one is chosen, as hiding the chosen row would move the choice.
        foreach (char row in rows)
            page.CreateCategoryItem(new Action()).ShowOnCanvasMenu = row == 'x';
        page.SetSelectedItem(chosen < 0 ? null : page.items[chosen]);
        return page;
    }

    // Letters are headings, digits rows; a page holds 100, a row needs 30, a heading 20.
    [TestCase("A1234", ExpectedResult = "A123|A4")]
    [TestCase("A12B3", ExpectedResult = "A12|B3")]
    [TestCase("123456789", ExpectedResult = "1234|5678|9")]
    [TestCase("A1A2A3", ExpectedResult = "A123")]
    [TestCase("A12B3456", ExpectedResult = "A12|B345|B6")]
    public string SpreadsRowsOverPages(string entries)
    {
        var headings = new Dictionary<char, CategoryItemGroup>();
        var names = new Dictionary<CinderClass, char>();
        var page = new Page();
        CategoryItemGroup? heading = null;
        foreach (char entry in entries)
        {
            // A letter seen before gives the same group object again, so A1A2A3 needs its heading
            // only once. The map leads from each object back to its character.
            if (char.IsLetter(entry))
                names[heading = headings.TryGetValue(entry, out var known) ? known : headings[entry] = new CategoryItemGroup("")] = entry;
            else
                names[page.CreateCategoryItem(new Action(), heading)] = entry;
        }

        // In these cases the last row may reach over the 100: "1234" takes 120 and "A123" takes
        // 110, while "A12B3" would take 130 and is split. The split comes before B, since a
        // heading stays with its first row, and a group that goes on repeats its heading, as in
        // "A4".
        var book = new PseudoBook(100f, 30f, 20f);
        for (int i = 0; i < 2; i++) // used twice, as the menu does
        {
            book.Begin(100f, 30f, 20f);
            book.AddItems(page);
        }

        Assert.That(book.PageIndexOf(page.items[^1]), Is.EqualTo(book.pages.Count - 1));
        return string.Join('|', book.pages.Select(sheet => string.Concat(sheet.entries.Select(entry => names[entry]))));
    }

    [Test]
    public void AHugePageRestsAsQuietlyAsASmallOne()
    {
        var page = new Page(500);
        page.OnAboutToShowMenuItems();
        var book = new PseudoBook();
        Walk();
        Walk(); // lists have grown

        Assert.That(Garbage.Of(Walk), Is.Zero);

        void Walk()
        {
            page.OnAboutToShowMenuItems();
            // One step down and one up end where they began, so every walk does the same work.
            page.SelectNextItem();
            page.SelectPreviousItem();
            book.Begin(500f, 40f, 25f);
            book.AddItems(page);
            book.PageIndexOf(page.SelectedItem);
        }
    }

    [Test]
    public void EveryPageOfTheGameHasNamesAndGivesItsEntriesBack()
    {
        foreach (var page in Game.dict_categories.Values.Where(static page => !page.IsForContextMenu))
        {
            page.OnAboutToShowMenuItems();
            Assert.That(page.Name, Does.Not.StartWith("<"), page.ID.ToString());
            foreach (var item in page.items)
                Assert.That(item.action.Title, Is.Not.Empty.And.Not.StartWith("<Action"), $"{page.ID}: {item.action.GetType().Name}");
            page.ClearItems();
        }

        // An entry returned twice would later be handed to two pages, and one that kept its
        // category would still point at the page it left.
        Assert.That(Game.availableCategoryItems, Is.Unique.And.All.Matches<CategoryItem>(static item => item!.category == null));
    }
}
