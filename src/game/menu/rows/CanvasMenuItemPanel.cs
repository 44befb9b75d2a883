namespace Cindervale;

/// <summary>A list of rows: the one in the menu, or the one that pops up over it. Rows are lent from a pool and never destroyed.</summary>
public sealed partial class CanvasMenuItemPanel : CinderBehaviour
{
    /// <summary>The blade of the first row reaches up to the frame, but not over it.</summary>
    internal const float TopMargin = 8f;

    private const float HeightOfOrnament = 245f;
    internal static readonly Color ColorOfOrnament = new(0.42f, 0.3f, 0.6f, 0.55f);

    /// <summary>The parent of the rows; it lays them out in their order.</summary>
    public UIRect menuItemContainer = null!;
    public SortingLayer SortingLayer = SortingLayers.Menu;
    public int OrderOfRows = CanvasMenu.Order_Rows;

    /// <summary>Of rows that lie in a grid elsewhere; 0 for those in the list.</summary>
    public float columnWidth;

    /// <summary>Those shown, in order.</summary>
    public readonly List<CanvasMenuItem> currentMenuItems = [];
    private readonly List<CanvasMenuItem> availableMenuItems = [];
    private CanvasMenuItemPoolCleaner itemPoolCleaner = null!;
    private UIRect? ornament;
    private UIRect watchers = null!; // over the whole frame
    private bool isWide;

    public int OrderOfChosenRow => OrderOfRows + 1;
    public UIRect Rect => Object.Get<UIRect>()!;
    public float RowWidth => columnWidth > 0f ? columnWidth : menuItemContainer.Width;

    public static CanvasMenuItemPanel Make(string name, UIRect parent)
    {
        var panel = UIRect.Make(name, parent);
        var well = Widgets.Image("well", panel, "ui/menu_well");
        var column = UIRect.Make("column", panel).Stretch();
        column.Object.Add(new UILayoutVertical { ControlsWidths = true, FillsWidth = true, Padding = new UIEdges(0f, 0f, TopMargin, 0f) });
        column.Object.Add<UIGroup>();
        column.Object.Add(new UIMask { Padding = new UIEdges(-70f, -70f, 0f, 0f) }); // the blade may point out of the list, but no row hangs out below it
        var made = panel.Object.Add(new CanvasMenuItemPanel { menuItemContainer = column, well = well });
        made.itemPoolCleaner = panel.Object.Add(new CanvasMenuItemPoolCleaner { panel = made });
        made.SetWidthOfWell(wide: false);
        return made;
    }

    /// <summary>A row at the end of the list. Null if there is no such kind.</summary>
    public CanvasMenuItem? CreateMenuItem(CanvasMenuItemType type)
    {
        if (type is CanvasMenuItemType.Null || !Enum.IsDefined(type))
        {
            Log.Error($"ERROR: CanvasMenuItemPanel.CreateMenuItem: No case for type {type}");
            return null;
        }

        int index = availableMenuItems.FindIndex(row => row.type == type);
        var row = index >= 0 ? availableMenuItems[index] : CanvasMenuItem.Make(type, this);
        if (index >= 0)
            availableMenuItems.RemoveAt(index);
        currentMenuItems.Add(row);
        row.Object.ChildIndex = int.MaxValue;
        row.Object.Active = true;
        return row;
    }

    /// <summary>The well in which the rows lie reaches to the page beside them, or over the whole frame.</summary>
    internal void SetWidthOfWell(bool wide)
    {
        isWide = wide;
        well.Rect.Stretch(wide ? new UIEdges(-12f, -18f, 0f, 0f) : new UIEdges(-4f, -14f, 0f, 0f));
    }

    public void ReturnCanvasMenuItemsToPool()
    {
        while (currentMenuItems.Count > 0)
            currentMenuItems[^1].ReturnMenuItemToPool();
    }

    public void UpdateMenuItemAppearances(bool updateTextOnly)
    {
        foreach (var row in currentMenuItems)
            row.UpdateMenuItemAppearance(updateTextOnly);
        LetTallRowsMatch();
        if (ornament == null)
            return;
        bool hasRoom = FreeHeight >= HeightOfOrnament;
        (ornament.Object.Active, watchers.Object.Active) = (hasRoom && !isWide, hasRoom && isWide);
        watchers.SizeDelta = new Vector2(0f, well.Rect.Width * 9f / 16f);
    }

    /// <summary>Below the last row.</summary>
    private float FreeHeight
    {
        get
        {
            var lines = menuItemContainer.Object.Get<UILayoutVertical>()!;
            float free = menuItemContainer.Height - lines.Padding.Top;
            foreach (var line in menuItemContainer.Object.Children)
                free -= HeightOf(line);
            foreach (var row in availableMenuItems) // those of the last page leave with this frame
                free += HeightOf(row.Object);
            return free;

            float HeightOf(SceneObject line) => line.Active ? line.Get<UIRect>()!.Height + lines.Spacing : 0f;
        }
    }

    /// <summary>Kittens watch over short lists, and over wide ones with all others from the title.</summary>
    internal void AddOrnament()
    {
        ornament = UIRect.Make("kittens", Rect, active: false);
        (ornament.AnchorMax, ornament.AnchorMin, ornament.Pivot) = (new Vector2(1f, 0f), Vector2.Zero, new Vector2(0.5f, 0f));
        (ornament.SizeDelta, ornament.AnchoredPosition) = (new Vector2(10f, HeightOfOrnament), new Vector2(5f, 3f));
        ornament.Object.Add<UIMask>();
        ornament.Object.ChildIndex = 1; // before the well, behind the rows
        Widgets.Image("front", ornament, "title/front", ColorOfOrnament).Rect.Place(new Vector2(0f, 1f), new Vector2(-980f, 397f), new Vector2(1400f, 787f));
        watchers = Widgets.Image("watchers", well.Rect, "title/front", ColorOfOrnament).Rect;
        (watchers.AnchorMin, watchers.AnchorMax, watchers.Pivot) = (Vector2.Zero, Vector2.UnitX, new Vector2(0.5f, 0f));
        watchers.Object.Active = false;
    }

    public void UpdateSingleMenuItemAppearance(CanvasMenuItem? menuItem)
    {
        menuItem?.UpdateMenuItemAppearance(updateTextOnly: true);
        LetTallRowsMatch();
    }

    private void LetTallRowsMatch()
    {
        if (currentMenuItems.Exists(static row => row.newGameContainer != null))
            Widgets.WriteAlike(currentMenuItems.Where(static row => row.newGameContainer != null).Select(static row => row.newGameContainer!.text_large));
    }

    internal void TakeBack(CanvasMenuItem row)
    {
        currentMenuItems.Remove(row);
        availableMenuItems.Add(row);
        itemPoolCleaner.Enabled = true;
    }

    /// <summary>Now, and not at the end of the next frame.</summary>
    public void HideReturnedMenuItems() => itemPoolCleaner.Enabled = false;

    /// <summary>What has not been taken again leaves the screen.</summary>
    internal void HideAvailableMenuItems()
    {
        foreach (var row in availableMenuItems)
            row.Object.Active = false;
    }
}

/// <summary>Hides the rows of a panel that nobody took again in the frame in which they were given back.</summary>
public sealed class CanvasMenuItemPoolCleaner : Component
{
    public CanvasMenuItemPanel panel = null!;

    public CanvasMenuItemPoolCleaner() => Enabled = false;

    public override void Late() => Enabled = false;
    public override void OnDisabled() => panel.HideAvailableMenuItems();
}
