namespace Cindervale;

/// <summary>Makes a long row of tabs smaller until it ends where it must, together with the buttons that turn them.</summary>
public sealed class TabContainerScaler : CinderBehaviour
{
    private const float Step = 0.02f;
    private const float Smallest = 0.52f; // the last step may lead one below

    /// <summary>The tabs must not go further right than this. What tells how to turn them may stand beside the frame.</summary>
    public UIRect topRightCornerForChecking = null!;

    public void ScaleTabsAsNeeded()
    {
        if (!Object.ActiveInTree || canvasMenu.currentTabs.Count == 0)
            return;
        float scale = 1f;
        Object.LocalScale = Vector2.One;
        Object.Get<UIRect>()!.LayoutNow();
        while (ReachesTooFar && scale >= Smallest)
        {
            scale -= Step;
            Object.LocalScale = new Vector2(scale);
        }
    }

    private bool ReachesTooFar
    {
        get
        {
            var (lastTab, hint) = (canvasMenu.currentTabs[^1].Object.Get<UIRect>()!, canvasMenu.tabGlyphNavigation_text_rectTransform);
            float endOfTabs = topRightCornerForChecking.ToPixel(Vector2.One).X, endOfHint = canvasMenu.EndOfScreen;
            if (canvasMenu.achievementProgressBar.Object.Active)
                endOfTabs = endOfHint = MathF.Min(endOfTabs, canvasMenu.achievementProgressBar.panelRect.PixelBox.Min.X);
            return lastTab.ToPixel(Vector2.One).X > endOfTabs || hint.Object.Active && hint.ToPixel(Vector2.One).X > endOfHint;
        }
    }
}
