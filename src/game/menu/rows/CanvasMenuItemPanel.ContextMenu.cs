/*
 * Turns the list of rows into a box that pops up and goes away again. MakeContextMenu builds it
 * hidden; the rows must be in it before ShowContextMenu, which hangs it on the filter bar or the
 * left panel, updates it and moves it up if it reaches too low. HideContextMenu undoes what
 * showing did to the rest of the menu: the dimmed panels and the entry on the stack of game
 * states.
 */
namespace Cindervale;

// The same list as a small box that pops up below a filter bar or beside the list.
public sealed partial class CanvasMenuItemPanel
{
    private const float UsualWidth = 238f;
    private const float Edge = 10f; // of the box, around the rows
    private const float RoomForPages = 44f; // below the rows
    private static readonly Vector2 restingPlace = new(-2f, -42f);

    public bool isContextMenu;

    /// <summary>The page that it shows.</summary>
    public Category? contextMenuCategory;
    public Scaler? scaler;
    public PaginationButtonContainer? paginationButtonContainer;

    private UIImage well = null!;

    /// <summary>Hidden until it is asked for.</summary>
    public static CanvasMenuItemPanel MakeContextMenu(UIRect parent)
    {
        var panel = Make("context menu", parent);
        panel.InitAsContextMenu();
        return panel;
    }

    private void InitAsContextMenu()
    {
        isContextMenu = true;
        SortingLayer = SortingLayers.ContextMenu;
        Object.Add(new UICanvas { SortingLayer = SortingLayer });
        // Counted within the layer of the box, which has a canvas of its own: rows lie at 1 and
        // the chosen one at 2.
        OrderOfRows = 1;
        Rect.Pivot = new Vector2(0f, 1f);
        Rect.IgnoresLayout = true; // a bar lays out its words
        Rect.Size = new Vector2(UsualWidth, 100f);
        Object.Add(new UIFitter { Vertical = UIFit.Preferred });
        Object.Add(new UILayoutVertical { Padding = new UIEdges(Edge), ControlsWidths = true, FillsWidth = true, ControlsHeights = true });
        well.Picture = Pictures.Get("ui/panel_dark");
        well.Rect.IgnoresLayout = true;
        well.Rect.Stretch();
        var lines = menuItemContainer.Object.Get<UILayoutVertical>()!;
        (lines.Spacing, lines.Padding) = (3f, UIEdges.None);
        paginationButtonContainer = PaginationButtonContainer.Make(Rect);
        scaler = Object.Add(new Scaler { scaleA = new Vector2(0.85f), duration = 0.1f });
        scaler.timer.useUnscaledTime = true;
        Object.Active = false;
    }

    public void ContextMenu_ResetPosition() => Rect.AnchoredPosition = restingPlace;

    /// <summary>Opens on the rows that it holds: below the bar in use, else beside the list.</summary>
    public void ShowContextMenu(Category newCategory, int pageX, int pageY)
    {
        if (!isContextMenu)
        {
            Log.Error($"ERROR: CanvasMenuItemPanel.ShowContextMenu: {Object.Name} is not a ContextMenu");
            return;
        }

        contextMenuCategory = newCategory;
        // HideContextMenu takes this off again, so a box that was shown must be closed through it
        // and not just made inactive.
        db.gameState_usingContextMenu.AddToStack();
        Rect.Width = newCategory.ContextMenuWidth;
        var bar = canvasMenu.currentMenuFilter;
        var parent = bar != null ? bar.Object : canvasMenu.leftPanel.Object;
        if (Object.Parent != parent)
            Object.SetParent(parent, keepWorldPlacement: false);
        // The left end of the bar, or the right edge of the list. With the pivot at the upper left
        // corner the box grows to the right and downwards from there.
        Rect.AnchorMin = Rect.AnchorMax = new Vector2(bar != null ? 0f : 1f, 1f);
        ContextMenu_ResetPosition();
        if (bar == null && canvasMenu.CurrentCategory?.SelectedItem?.canvasMenuItem is { } row)
        {
            // Levels the top of the box with the chosen row. Boxes are measured in pixels and
            // positions in units: a row 90 pixels below the top of the panel, at 1.5 pixels per
            // unit, gives -60.
            Rect.AnchoredPosition = new Vector2(
                restingPlace.X, (row.Rect.PixelBox.Max.Y - canvasMenu.leftPanelRectTransform.PixelBox.Max.Y) / canvasMenu.canvas.PixelsPerUnit);
        }

        UpdateMenuItemAppearances(updateTextOnly: false);
        paginationButtonContainer!.UpdateButtons();
        paginationButtonContainer.SetPaginationText(pageX, pageY);
        paginationButtonContainer.Object.Active = pageY > 1;
        menuItemContainer.Object.Get<UILayoutVertical>()!.Padding = new UIEdges(0f, 0f, 0f, pageY > 1 ? RoomForPages : 0f);
        canvasMenu.DimPanelOverlays(true);
        // Must be read before the box is made active, so that it grows only when it opens and not
        // when it is shown again while open, as for another page.
        bool opens = !Object.Active;
        Object.Active = true;
        KeepAboveLowerEdge();
        if (opens && app.options.menuAnimations.IsEnabled)
            scaler!.BeginScaling();
    }

    public void HideContextMenu(bool playFilterCancelSound)
    {
        if (!isContextMenu)
        {
            Log.Error($"ERROR: CanvasMenuItemPanel.HideContextMenu: {Object.Name} is not a ContextMenu");
            return;
        }

        InputPreventer.PreventInput();
        canvasMenu.DimPanelOverlays(false);
        db.gameState_usingContextMenu.RemoveFromStack();
        Object.Active = false;
        if (canvasMenu.IsActive)
            canvasMenu.UpdateButtons(usingContextMenu: false);
        canvasMenu.CurrentCategory?.SelectedItem?.canvasMenuItem?.selectedBorder.ShowCursor(true);
        if (playFilterCancelSound)
            db.filterCancelSoundProfile.PlaySoundEffect();
    }

    private void KeepAboveLowerEdge()
    {
        // The height follows from the rows through the fitter, so it has to be worked out now;
        // otherwise the box would be measured at its old height.
        Rect.LayoutNow();
        // Positive if the box ends below the panel. 30 pixels too low at 1.5 pixels per unit lifts
        // it by 20 units.
        float below = canvasMenu.leftPanelRectTransform.PixelBox.Min.Y - Rect.PixelBox.Min.Y;
        if (below > 0f)
            Rect.AnchoredPosition += new Vector2(0f, below / canvasMenu.canvas.PixelsPerUnit);
    }
}
