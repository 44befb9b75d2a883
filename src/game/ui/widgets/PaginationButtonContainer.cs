namespace Cindervale;

/// <summary>Under a list with pages: to the one before, which one this is, and to the next.</summary>
public sealed class PaginationButtonContainer : CinderBehaviour
{
    private const float Height = 46f; // canvas units

    private UIText text_pageXOfY = null!;

    public UIRect PanelRect { get; private set; } = null!;
    public Button Button_Prev { get; private set; } = null!;
    public Button Button_Next { get; private set; } = null!;
    public bool IsActive => Object.ActiveInTree;

    /// <summary>A strip along the lower edge of its parent.</summary>
    public static PaginationButtonContainer Make(UIRect parent)
    {
        var whole = UIRect.Make("pages", parent, active: false);
        var result = new PaginationButtonContainer { PanelRect = whole, text_pageXOfY = Widgets.Label("page", whole, 15, tint: Widgets.Lilac) };
        result.Button_Prev = Turn("previous", 0f);
        result.Button_Next = Turn("next", 1f);
        result.InitForContextMenu();
        return whole.Object.Add(result);

        Button Turn(string name, float side)
        {
            var button = Button.Make(name, whole, 110f, fontSize: 15);
            button.panelRect.Place(new Vector2(side, 0.5f), new Vector2(side == 0f ? 8f : -8f, 0f), new Vector2(110f, 38f));
            return button;
        }
    }

    public void InitForContextMenu()
    {
        (PanelRect.Object.LocalScale, PanelRect.AnchorMin, PanelRect.AnchorMax, PanelRect.Pivot) = (Vector2.One, Vector2.Zero, new Vector2(1f, 0f), new Vector2(0.5f, 0f));
        (PanelRect.AnchoredPosition, PanelRect.SizeDelta) = (new Vector2(0f, -7f), new Vector2(0f, Height));
        Button_Prev.BecomeUnfocused();
        Button_Next.BecomeUnfocused();
    }

    public void UpdateButtons()
    {
        Button_Prev.SetText(GetString("Menus_Prev"));
        Button_Next.SetText(GetString("Menus_Next"));
    }

    public void SetPaginationText(int page, int total) => text_pageXOfY.Text = GetString("Leaderboards_PageXOfY")
        .Replace("[x]", NumberFormatter.FormatNumber(page), StringComparison.Ordinal).Replace("[y]", NumberFormatter.FormatNumber(total), StringComparison.Ordinal);

    /// <param name="pixel">Of the screen. A finger that begins there belongs to these buttons.</param>
    public bool PositionIsInsideContainer(Vector2 pixel) => Button_Prev.touchArea.PositionIsInside(pixel) || Button_Next.touchArea.PositionIsInside(pixel);
}
