namespace Cindervale;

/// <summary>What of the menu has to be drawn anew.</summary>
public readonly record struct CanvasMenuParts(bool leftPanel_allItems, bool leftPanel_currentItemOnly, bool rightPanel, bool buttons)
{
    public static readonly CanvasMenuParts All = new(leftPanel_allItems: true, leftPanel_currentItemOnly: false, rightPanel: true, buttons: true);
}
