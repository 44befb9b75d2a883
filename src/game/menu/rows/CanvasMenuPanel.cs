namespace Cindervale;

/// <summary>One panel inside the frame. It draws for itself, so what changes on one leaves the others as they are.</summary>
public sealed class CanvasMenuPanel : CinderBehaviour
{
    public CanvasMenuPanelType type;
    public UICanvas canvas = null!;

    /// <summary>What the scrollbar moves is not in the panel, but comes and goes with it.</summary>
    private CinderBehaviour? content;

    /// <summary>Made when the page is first shown.</summary>
    public T Content<T>(Func<UIRect, T> make) where T : CinderBehaviour => (T)(content ??= make(canvasMenu.rightPanel_scrollableContentContainer));

    public UIRect Rect => canvas.Rect;
    public bool CanvasIsEnabled => Object.Active;

    /// <summary>Pages without a list stand before the empty page on the right.</summary>
    private bool FillsTheFrame => type is CanvasMenuPanelType.Loadout or CanvasMenuPanelType.Blessings or CanvasMenuPanelType.CoreAttributes
        or CanvasMenuPanelType.Journal or CanvasMenuPanelType.HighScores;

    public void EnableCanvas()
    {
        Object.Active = true;
        if (content != null)
            content.Object.Active = true;
        if (FillsTheFrame)
            canvasMenu.menuPanel_right.EnableCanvas();
    }

    public void DisableCanvas()
    {
        Object.Active = false;
        if (content != null)
            content.Object.Active = false;
    }
}
