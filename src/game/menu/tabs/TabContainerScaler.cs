namespace Cindervale;

/// <summary>
/// Makes a long row of tabs smaller until it ends where it must, together with the buttons that turn them. Before their names get too small, it leaves them
/// out.
/// </summary>
public sealed class TabContainerScaler : CinderBehaviour
{
    private const float Step = 0.02f;
    private const float Smallest = 0.52f; // the last step may lead one below

    /// <summary>The tabs must not go further right than this. What tells how to turn them may stand beside the frame.</summary>
    public UIRect topRightCornerForChecking = null!;

    public void ScaleTabsAsNeeded()
    {
        const float SmallestWithNames = 0.83f;
        if (!Object.ActiveInTree || canvasMenu.currentTabs.Count == 0)
            return;
        foreach (bool isShort in (ReadOnlySpan<bool>)[false, true])
        {
            canvasMenu.ShortenTabKey(isShort);
            if (FitTabs(areNarrow: false) >= SmallestWithNames)
                return;
        }

        canvasMenu.ShortenTabKey(false);
        FitTabs(areNarrow: true);
    }

    private float FitTabs(bool areNarrow)
    {
        foreach (var tab in canvasMenu.currentTabs)
            tab.IsNarrow = areNarrow;
        float scale = 1f;
        Object.LocalScale = Vector2.One;
        Object.Get<UIRect>()!.LayoutNow();
        var (lastTab, hint) = (canvasMenu.currentTabs[^1].Object.Get<UIRect>()!, canvasMenu.tabGlyphNavigation_text_rectTransform);
        float endOfTabs = topRightCornerForChecking.ToPixel(Vector2.One).X, endOfHint = canvasMenu.EndOfScreen;
        if (canvasMenu.achievementProgressBar.Object.Active)
            endOfTabs = endOfHint = MathF.Min(endOfTabs, canvasMenu.achievementProgressBar.panelRect.PixelBox.Min.X);
        while ((ReachesOver(lastTab, endOfTabs) || hint.Object.Active && ReachesOver(hint, endOfHint)) && scale >= Smallest)
        {
            scale -= Step;
            Object.LocalScale = new Vector2(scale);
        }

        return scale;
    }

    private static bool ReachesOver(UIRect part, float end) => part.ToPixel(Vector2.One).X > end;
}
