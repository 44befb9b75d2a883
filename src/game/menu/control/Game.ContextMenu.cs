namespace Cindervale;

public sealed partial class Game
{
    /// <summary>Pops up over the large menu: the choices of a filter, or what can be done with a row. Made when it is first needed.</summary>
    public CanvasMenuItemPanel contextMenu => field ??= CanvasMenuItemPanel.MakeContextMenu(canvasMenu.container);
}

public sealed partial class Player
{
    /// <summary>His inventory opens again on the page that he saw last.</summary>
    [Own] public Category? lastInventoryCategoryOpened;
}
