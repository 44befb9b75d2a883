/*
 * Draws a frame with a repeating stripe picture inside, and Frame shifts that picture by the
 * clock, so nobody has to report any progress.
 */
namespace Cindervale;

/// <summary>Something goes on, and nobody knows for how long: running stripes.</summary>
public sealed class InfiniteProgressBar : CinderBehaviour
{
    private const float SecondsPerStripe = 0.8f;

    public UIImage stripes = null!;

    public static InfiniteProgressBar Make(UIRect parent, Vector2 anchor, Vector2 offset, float width)
    {
        var bar = Widgets.Group("progress", parent, anchor, offset, new Vector2(width, 34f));
        bar.Object.Add(new UIImage { Picture = Pictures.Get("ui/bar_frame") });
        var stripes = Widgets.Image("stripes", bar, "ui/progress_stripe");
        stripes.Rect.Stretch(new UIEdges(9f, 9f, 8f, 8f));
        stripes.Repeats = true;
        return bar.Object.Add(new InfiniteProgressBar { stripes = stripes });
    }

    /// <summary>
    /// One stripe passes in 0.8 seconds, also while the game's time is stopped. The remainder keeps
    /// the offset between -1 and 0, and a whole repeat looks like none: after 2 seconds, -2.5
    /// becomes -0.5.
    /// </summary>
    public override void Frame() => stripes.RepeatOffset = new Vector2(-Clock.UnscaledTime / SecondsPerStripe % 1f, 0f);
}
