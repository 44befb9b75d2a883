namespace Cindervale;

/// <summary>
/// Spreads the rows and headings of a page over as many pages as the screen needs. Headings go on where their rows go on, and none stands alone at the bottom.
/// </summary>
/// <remarks>Heights are in pixels of the screen. A book is filled anew whenever the menu shows a page; <see cref="Begin"/> makes the old one empty.</remarks>
public sealed class PseudoBook
{
    /// <summary>Rows and headings, each once.</summary>
    public readonly List<CinderClass> entries = [];
    public readonly List<PseudoPage> pages = [];
    private readonly HashSet<CinderClass> known = [];
    private readonly FreeList<PseudoPage> blankPages = new();

    public float pagePixelHeight, itemPixelHeight, groupDivPixelHeight;

    public PseudoBook() { }

    public PseudoBook(float pagePixelHeight, float itemPixelHeight, float groupDivPixelHeight) => Begin(pagePixelHeight, itemPixelHeight, groupDivPixelHeight);

    public void Begin(float newPagePixelHeight, float newItemPixelHeight, float newGroupDivPixelHeight)
    {
        (pagePixelHeight, itemPixelHeight, groupDivPixelHeight) = (newPagePixelHeight, newItemPixelHeight, newGroupDivPixelHeight);
        entries.Clear();
        known.Clear();
        for (int i = pages.Count - 1; i >= 0; i--) // the first is the first to be taken again
            blankPages.Return(pages[i]);
        pages.Clear();
    }

    /// <summary>Whatever is there already stays where it is, so a heading can be offered before each of its rows.</summary>
    public void AddItem(CinderClass entry)
    {
        if (!known.Add(entry))
            return;
        entries.Add(entry);
        if (pages.Count > 0 && !pages[^1].IsFull)
        {
            pages[^1].AddItem(entry);
            return;
        }

        var page = blankPages.Take() ?? new PseudoPage(this);
        page.Clear();
        pages.Add(page);
        page.AddItem(entry);
        if (pages.Count > 1)
            page.TakeHeadingFrom(pages[^2]);
    }

    /// <summary>All that can be seen of a page, with its headings.</summary>
    public void AddItems(Category category)
    {
        foreach (var item in category.Items)
        {
            if (!item.ShowOnCanvasMenu)
                continue;
            if (item.itemGroup != null)
                AddItem(item.itemGroup);
            AddItem(item);
        }
    }

    /// <summary>-1 if it stands nowhere.</summary>
    public int PageIndexOf(CategoryItem? item)
    {
        for (int i = 0; i < pages.Count; i++)
        {
            if (item != null && pages[i].entries.Contains(item))
                return i;
        }

        return -1;
    }
}

/// <summary>As much as can be seen at once.</summary>
public sealed class PseudoPage(PseudoBook book)
{
    public readonly List<CinderClass> entries = [];
    private float height;

    /// <summary>What reached the lower edge still belongs to it.</summary>
    public bool IsFull { get; private set; }

    internal void Clear()
    {
        entries.Clear();
        (height, IsFull) = (0f, false);
    }

    public void AddItem(CinderClass entry)
    {
        entries.Add(entry);
        height += HeightOf(entry);
        IsFull |= height >= book.pagePixelHeight;
    }

    internal void TakeHeadingFrom(PseudoPage previous)
    {
        if (previous.entries[^1] is CategoryItemGroup lonely)
        {
            previous.entries.RemoveAt(previous.entries.Count - 1);
            Head(lonely);
        }
        else if (entries is [CategoryItem { itemGroup: { } goesOn }])
        {
            Head(goesOn);
        }
    }

    private void Head(CategoryItemGroup heading)
    {
        entries.Insert(0, heading);
        height += HeightOf(heading); // counts from the next entry on: this page stays open
    }

    private float HeightOf(CinderClass entry) => entry switch
    {
        CategoryItem => book.itemPixelHeight,
        CategoryItemGroup => book.groupDivPixelHeight,
        _ => 0f,
    };
}
