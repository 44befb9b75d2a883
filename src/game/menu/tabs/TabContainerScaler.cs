namespace Cindervale;

/// <summary>
/// Makes a long row of tabs end where it must, together with the buttons that turn them: first they come closer to each other, then they get smaller, and
/// before their names get too small, it leaves them out.
/// </summary>
public sealed class TabContainerScaler : CinderBehaviour
{
    private const float Step = 0.02f;
    private const float Smallest = 0.52f; // the last step may lead one below

    /// <summary>The tabs must not go further right than this. What tells how to turn them may stand beside the frame.</summary>
    public UIRect topRightCornerForChecking = null!;

    public void ScaleTabsAsNeeded()
    {
        const float SmallestWithNames = 0.88f;
        if (!Object.ActiveInTree || canvasMenu.currentTabs.Count == 0)
            return;
        canvasMenu.ShortenTabKey(false);
        if (FitTabs(TabFit.Usual) == 1f)
            return;
        foreach (bool isShort in (ReadOnlySpan<bool>)[false, true])
        {
            canvasMenu.ShortenTabKey(isShort);
            float scale = FitTabs(TabFit.Close);
            if (scale == 1f)
                ShareRoomThatIsLeft();
            if (scale >= SmallestWithNames)
                return;
        }

        canvasMenu.ShortenTabKey(false);
        FitTabs(TabFit.WithoutName);
    }

    private float FitTabs(TabFit fit)
    {
        float lit = 0f, widest = 0f;
        foreach (var tab in canvasMenu.currentTabs)
        {
            tab.FitInto(fit);
            lit = tab.ActiveContainerIsActive ? tab.WidthWhileLit : lit;
            widest = MathF.Max(widest, tab.WidthWhileLit);
        }

        // Where only the lit one has a name, there must be room for the longest.
        float missing = fit == TabFit.WithoutName && lit > 0f ? (widest - lit) * canvasMenu.canvas.PixelsPerUnit : 0f;
        float scale = 1f;
        Object.LocalScale = Vector2.One;
        Object.Get<UIRect>()!.LayoutNow();
        while (PixelsLeft < missing * scale && scale >= Smallest)
        {
            scale -= Step;
            Object.LocalScale = new Vector2(scale);
        }

        return scale;
    }

    private void ShareRoomThatIsLeft()
    {
        float air = MathF.Floor(PixelsLeft / canvasMenu.canvas.PixelsPerUnit / canvasMenu.currentTabs.Count);
        foreach (var tab in canvasMenu.currentTabs)
            tab.FitInto(TabFit.Close, air);
    }

    /// <summary>Behind the last tab and what stands there; below 0 if they reach too far.</summary>
    private float PixelsLeft
    {
        get
        {
            var (lastTab, hint) = (canvasMenu.currentTabs[^1].Object.Get<UIRect>()!, canvasMenu.tabGlyphNavigation_text_rectTransform);
            float endOfTabs = topRightCornerForChecking.ToPixel(Vector2.One).X, endOfHint = canvasMenu.EndOfScreen;
            if (canvasMenu.achievementProgressBar.Object.Active)
                endOfTabs = endOfHint = MathF.Min(endOfTabs, canvasMenu.achievementProgressBar.panelRect.PixelBox.Min.X);
            float left = endOfTabs - lastTab.ToPixel(Vector2.One).X;
            return hint.Object.Active ? MathF.Min(left, endOfHint - hint.ToPixel(Vector2.One).X) : left;
        }
    }
}
