namespace Cindervale;

/// <summary>
/// Makes a long row of tabs smaller until it ends where it must, together with the buttons that turn them. Before their names get too small, it leaves them
/// out.
/// </summary>
public sealed class TabContainerScaler : CinderBehaviour
{
    private const float Step = 0.02f;
    private const float Smallest = 0.52f; // the last step may lead one below

    /// <summary>The tabs must not go further right than this.</summary>
    public UIRect topRightCornerForChecking = null!;

    public void ScaleTabsAsNeeded()
    {
        const float SmallestWithNames = 0.85f;
        if (!Object.ActiveInTree || canvasMenu.currentTabs.Count == 0)
            return;
        if (FitTabs(areNarrow: false) >= SmallestWithNames || canvasMenu.GivesUpTabKey() && FitTabs(areNarrow: false) >= SmallestWithNames)
            return;
        FitTabs(areNarrow: true);
    }

    private float FitTabs(bool areNarrow)
    {
        foreach (var tab in canvasMenu.currentTabs)
            tab.IsNarrow = areNarrow;
        float scale = 1f;
        Object.LocalScale = Vector2.One;
        Object.Get<UIRect>()!.LayoutNow();
        var hint = canvasMenu.tabGlyphNavigation_text_rectTransform;
        var last = hint.Object.Active ? hint : canvasMenu.currentTabs[^1].Object.Get<UIRect>()!;
        float limit = topRightCornerForChecking.ToPixel(Vector2.One).X;
        if (canvasMenu.achievementProgressBar.Object.Active)
            limit = MathF.Min(limit, canvasMenu.achievementProgressBar.panelRect.PixelBox.Min.X);
        while (last.ToPixel(Vector2.One).X > limit && scale >= Smallest)
        {
            scale -= Step;
            Object.LocalScale = new Vector2(scale);
        }

        return scale;
    }
}
