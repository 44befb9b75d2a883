/*
 * Fills a two-column grid with cells and scales it to the width of its parent. Both Show methods
 * take the same path: Begin resets the counter, Next hands out cells in reading order, and End
 * hides those left over and sizes the grid. Cells are kept between calls, so a page can be
 * refilled.
 */
namespace Cindervale;

/// <summary>Two columns on a page of their own: all attributes of a hero in groups, or the blessings of his party.</summary>
public sealed class CoreAttributeContainer : CinderBehaviour
{
    private const float TopMargin = 6f, SideMargin = 24f, SmallestScale = 0.55f; // canvas units

    private readonly List<CoreAttributeContainerCell> cells = [];
    private int total;
    private UIRect grid = null!;
    private UILayoutGrid gridLayoutGroup = null!;

    /// <summary>Where it ends, for the scrollbar.</summary>
    public UIRect BottomPoint { get; private set; } = null!;

    public static CoreAttributeContainer Make(UIRect content)
    {
        var grid = UIRect.Make("attributes", content);
        (grid.AnchorMin, grid.AnchorMax, grid.Pivot) = (new Vector2(0.5f, 1f), new Vector2(0.5f, 1f), new Vector2(0.5f, 1f));
        grid.AnchoredPosition = new Vector2(0f, -TopMargin);
        var end = Widgets.Group("end", grid, Vector2.Zero, Vector2.Zero, Vector2.Zero);
        end.IgnoresLayout = true;
        return grid.Object.Add(new CoreAttributeContainer
        {
            grid = grid,
            gridLayoutGroup = grid.Object.Add(new UILayoutGrid { Columns = 2 }),
            BottomPoint = end,
        });
    }

    public void ShowCoreAttributes(AlterantTracker tracker)
    {
        Begin();
        foreach (var attribute in CoreAttribute.All)
        {
            // The attribute that carries a header opens its group, so the order of the list
            // decides the grouping.
            if (attribute.Profile.Header is { } header)
                AddHeader(header);
            Next().SetData(
                attribute.Profile.sprite, attribute.Profile.fadeColor, attribute.GetNameWithDynamicValue(tracker), attribute.GetDescription(tracker));
        }

        End();
    }

    /// <summary>The newest first.</summary>
    public void ShowBlessings(GameStruct run)
    {
        Begin();
        AddHeader($"{GetString("Blessing_Blessings")}{Language.Current.ColonAndSpace}{run.acquiredBlessings.Count} / {Blessing.All.Length}");
        for (int i = run.acquiredBlessings.Count - 1; i >= 0; i--)
        {
            // An entry without a blessing gets no cell, yet the header still counts it.
            if (Blessing.Get(run.acquiredBlessings[i]) is { } blessing)
                Next().SetData(blessing.Picture, Widgets.Ember, blessing.Name, blessing.Description, IconGlimmer.Of(blessing.ID));
        }

        End();
    }

    private void Begin()
    {
        total = 0;
        gridLayoutGroup.CellSize = new Vector2(Language.Current.CoreAttributeCellWidth, Language.Current.BlessingContainer_GridCellHeight);
    }

    private CoreAttributeContainerCell Next()
    {
        // Grows only when a page needs more cells than any page before it.
        if (total == cells.Count)
            cells.Add(CoreAttributeContainerCell.Make(grid));
        return cells[total++];
    }

    /// <summary>It begins a row, and has it for itself.</summary>
    private void AddHeader(string words)
    {
        // An odd count means the right column is still free: after 3 cells a blank fills index 3,
        // and the header starts the next row at 4.
        if (total % 2 == 1)
            Next().SetBlank();
        Next().SetHeader(words);
        Next().SetBlank();
    }

    private void End()
    {
        for (int i = total; i < cells.Count; i++)
            cells[i].Object.Active = false;
        var cell = gridLayoutGroup.CellSize;
        // Rows are rounded up: 5 cells need 3.
        grid.Size = new Vector2(2f * cell.X, (total + 1) / 2 * cell.Y);
        // Needs the grid's size from above. It only shrinks: a grid 800 wide in a parent of 648
        // gets (648 - 48) / 800 = 0.75.
        Object.LocalScale = new Vector2(Math.Clamp((grid.Object.Parent!.Get<UIRect>()!.Width - 2f * SideMargin) / grid.Width, SmallestScale, 1f));
    }
}
