namespace Cindervale;

/// <summary>One panel inside the frame. It draws for itself, so what changes on one leaves the others as they are.</summary>
public sealed class CanvasMenuPanel : CinderBehaviour
{
    public CanvasMenuPanelType type;
    public UICanvas canvas = null!;

    /// <summary>What the scrollbar moves is not in the panel, but comes and goes with it.</summary>
    public CoreAttributeContainer? attributes;

    public UIRect Rect => canvas.Rect;
    public bool CanvasIsEnabled => Object.Active;

    /// <summary>Pages without a list stand before the empty page on the right.</summary>
    private bool FillsTheFrame => type is CanvasMenuPanelType.Loadout or CanvasMenuPanelType.Blessings or CanvasMenuPanelType.CoreAttributes or CanvasMenuPanelType.Journal or CanvasMenuPanelType.HighScores;

    public void EnableCanvas()
    {
        Object.Active = true;
        if (attributes != null)
            attributes.Object.Active = true;
        if (FillsTheFrame)
            canvasMenu.menuPanel_right.EnableCanvas();
    }

    public void DisableCanvas()
    {
        Object.Active = false;
        if (attributes != null)
            attributes.Object.Active = false;
    }
}
