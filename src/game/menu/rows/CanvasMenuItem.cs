namespace Cindervale;

/// <summary>A row on the screen. It shows one entry of a page, and holds nothing of its own.</summary>
public partial class CanvasMenuItem : CinderBehaviour
{
    /// <summary>The entry that it shows; null while it waits in its pool.</summary>
    public CategoryItem? categoryItem;

    /// <summary>Only in tall rows.</summary>
    public CanvasMenuItemNewGameContainer? newGameContainer;

    public void ReturnToPool() => Unfinished.Note("rows of the menu");
}
