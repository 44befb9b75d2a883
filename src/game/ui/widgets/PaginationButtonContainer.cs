/*
 * Lays out a strip with two buttons and the page number between them. Make leaves it inactive and
 * without a page number, so the owner has to call UpdateButtons and SetPaginationText and activate
 * it. It keeps no page of its own: the numbers come from the caller with each call.
 */
namespace Cindervale;

/// <summary>Below a list of several pages: one back, where it stands, one on.</summary>
public sealed class PaginationButtonContainer : CinderBehaviour
{
    public const float Height = 46f;
    private const int FontSize = 12;
    /// <summary>
    /// BesideText is what the label leaves free on either side: the button and a gap of 2, so 76.
    /// </summary>
    private const float FromEdge = 8f, WidthOfButton = 74f, BesideText = WidthOfButton + 2f;

    public Button Button_Prev = null!, Button_Next = null!;
    public UIText text_pageXOfY = null!;

    public bool IsActive => Object.ActiveInTree;
    public UIRect PanelRect => Object.Get<UIRect>()!;

    /// <summary>A strip along the lower edge of its parent, as wide as that is.</summary>
    public static PaginationButtonContainer Make(UIRect parent)
    {
        var strip = UIRect.Make("pages", parent, active: false);
        // Keeps a layout on the parent from lining the strip up with its other children.
        strip.IgnoresLayout = true;
        (strip.AnchorMin, strip.AnchorMax, strip.Pivot) = (Vector2.Zero, new Vector2(1f, 0f), new Vector2(0.5f, 0f));
        (strip.SizeDelta, strip.AnchoredPosition) = (new Vector2(-2f * FromEdge, Height), new Vector2(0f, 2f));
        var text = Widgets.Label("page", strip, FontSize, tint: CanvasMenu.mutedColor);
        text.Wraps = false;
        text.Rect.Stretch(new UIEdges(BesideText, BesideText, 0f, 0f));
        return strip.Object.Add(new PaginationButtonContainer { Button_Prev = Make("previous", 0f), Button_Next = Make("next", 1f), text_pageXOfY = text });

        // The side is the horizontal anchor: 0 for the left end of the strip, 1 for the right.
        Button Make(string name, float side)
        {
            var button = Button.Make(name, strip, WidthOfButton, fontSize: FontSize, height: 32f, isQuiet: true);
            button.panelRect.Place(new Vector2(side, 0.5f), Vector2.Zero, new Vector2(WidthOfButton, 32f));
            return button;
        }
    }

    /// <summary>
    /// The words are fetched at the time of the call, so it has to run again after a change of
    /// language.
    /// </summary>
    public void UpdateButtons()
    {
        Button_Prev.SetText(GetString("Menus_Prev"));
        Button_Next.SetText(GetString("Menus_Next"));
    }

    /// <summary>
    /// Fitted to the room between the buttons: in a parent 300 wide the strip has 284, and 284 - 2
    /// * 76 leaves 132. The strip needs its final width before this is called.
    /// </summary>
    public void SetPaginationText(int x, int y) => text_pageXOfY.WriteToFit(GetPageXOfY(x, y), FontSize, text_pageXOfY.Rect.Width);

    /// <summary>"Page 2 of 3"</summary>
    public static string GetPageXOfY(int x, int y) => GetString("Leaderboards_PageXOfY")
        .Replace("[x]", x.ToStringWithCommas(), StringComparison.Ordinal)
        .Replace("[y]", y.ToStringWithCommas(), StringComparison.Ordinal);
}
