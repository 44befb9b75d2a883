namespace Cindervale;

/// <summary>
/// Spreads the rows and headings of a page over as many pages as the screen needs. Headings go on where their rows go on, and none stands alone at the bottom.
/// </summary>
/// <remarks>Heights are in pixels of the screen. A book is filled anew whenever the menu shows a page; <see cref="Begin"/> makes the old one empty.</remarks>
public sealed class PseudoBook
{
    private const int FewRows = 4; // look lost on the last page

    /// <summary>Rows and headings, each once.</summary>
    public readonly List<CinderClass> entries = [];
    public readonly List<PseudoPage> pages = [];
    private readonly HashSet<CinderClass> known = [];
    private readonly FreeList<PseudoPage> blankPages = new();
    private readonly List<(float Cost, int From)> bestWays = []; // for as many entries
    private readonly List<int> breaks = [];
    private bool hasHeadings;

    public float pagePixelHeight, itemPixelHeight, groupDivPixelHeight;

    public PseudoBook() { }

    public PseudoBook(float pagePixelHeight, float itemPixelHeight, float groupDivPixelHeight) => Begin(pagePixelHeight, itemPixelHeight, groupDivPixelHeight);

    public void Begin(float newPagePixelHeight, float newItemPixelHeight, float newGroupDivPixelHeight)
    {
        (pagePixelHeight, itemPixelHeight, groupDivPixelHeight) = (newPagePixelHeight, newItemPixelHeight, newGroupDivPixelHeight);
        entries.Clear();
        known.Clear();
        hasHeadings = false;
        EmptyPages();
    }

    private void EmptyPages()
    {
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
        hasHeadings |= entry is not CategoryItem;
        if (pages.Count > 0 && !pages[^1].IsFull)
        {
            pages[^1].AddItem(entry);
            return;
        }

        var page = BeginPage();
        page.AddItem(entry);
        if (pages.Count > 1)
            page.TakeHeadingFrom(pages[^2]);
    }

    private PseudoPage BeginPage()
    {
        var page = blankPages.Take() ?? new PseudoPage(this);
        page.Clear();
        pages.Add(page);
        return page;
    }

    /// <summary>
    /// Breaks the pages where headings stand, as far as that is possible. There are as many pages as before, and those before the last one are as full as can be.
    /// </summary>
    public void BreakAtHeadings()
    {
        // Pages of rows alone are full already, however many there are.
        if (pages.Count > 1 && (hasHeadings || pages[^1].entries.Count < FewRows))
            BreakAnew();
    }

    private void BreakAnew()
    {
        bestWays.Clear();
        bestWays.Add((0f, 0));
        for (int end = 1; end <= entries.Count; end++)
            bestWays.Add(FindLastPageBefore(end));

        EmptyPages();
        breaks.Clear();
        for (int end = entries.Count; end > 0; end = bestWays[end].From)
            breaks.Add(end);
        int next = 0;
        for (int i = breaks.Count - 1; i >= 0; i--)
        {
            var page = BeginPage();
            if (entries[next] is CategoryItem { itemGroup: { } goesOn })
                page.AddItem(goesOn);
            while (next < breaks[i])
                page.AddItem(entries[next++]);
        }
    }

    /// <summary>How the entries before that one are spread best: what it costs, and where their last page begins.</summary>
    private (float Cost, int From) FindLastPageBefore(int end)
    {
        const float AnotherPage = 1000f, TornGroup = 10f, LonelyRows = 5f;
        var best = (Cost: float.PositiveInfinity, From: end - 1);
        if (entries[end - 1] is CategoryItemGroup) // never at the bottom
            return best;

        float height = 0f;
        for (int from = end - 1; from >= 0; from--)
        {
            height += HeightOf(entries[from]);
            bool isTorn = entries[from] is CategoryItem { itemGroup: not null };
            float whole = isTorn ? height + groupDivPixelHeight : height;
            if (from < end - 1 && whole - itemPixelHeight >= pagePixelHeight)
                break;
            float unused = MathF.Max(0f, 1f - whole / pagePixelHeight);
            float cost = bestWays[from].Cost + AnotherPage + (isTorn ? TornGroup : 0f)
                + (end < entries.Count ? unused * unused : end - from < FewRows && entries[from] is CategoryItem ? LonelyRows : 0f);
            if (cost < best.Cost)
                best = (cost, from);
        }

        return best;
    }

    internal float HeightOf(CinderClass entry) => entry switch
    {
        CategoryItem => itemPixelHeight,
        CategoryItemGroup => groupDivPixelHeight,
        _ => 0f,
    };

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
        height += book.HeightOf(entry);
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
        height += book.HeightOf(heading); // counts from the next entry on: this page stays open
    }
}
