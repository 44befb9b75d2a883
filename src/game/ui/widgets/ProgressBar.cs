/*
 * A bar whose filled part is stretched by its right anchor, with a line of text on it and a
 * congratulation under it. The two Show methods turn their counts into a share, set the bar, write
 * the text and activate the object. SetPercentageDone moves the bar alone and leaves text and
 * visibility as they are.
 */
namespace Cindervale;

/// <summary>How far something is: a bar that fills, and the numbers on it.</summary>
public sealed class ProgressBar : CinderBehaviour
{
    private const float Border = 4f;

    public ProgressBarType type;

    /// <summary>The filled part; its right anchor is the fraction.</summary>
    public UIRect resizableContainer = null!;

    public UIText text_progress = null!;

    /// <summary>For those who have everything.</summary>
    public UIText text_congrats = null!;

    public UIRect panelRect => Object.Get<UIRect>()!;

    public static ProgressBar Make(UIRect parent, ProgressBarType type, Vector2 anchor, Vector2 offset, Vector2 size)
    {
        var bar = Widgets.Group("progress", parent, anchor, offset, size);
        bar.Object.Add(new UIImage { Picture = Pictures.Get("ui/menu_field") });
        // The fill lives in this inset area, so even a full bar stays 4 units inside the frame.
        var room = UIRect.Make("room", bar).Stretch(new UIEdges(Border));
        var filled = Widgets.Image("filled", room, "ui/slider_fill").Rect;
        var words = Widgets.Label("words", bar, 13);
        (words.Font, words.Outline, words.Wraps) = (UIFont.Bold, new UIOutline(Widgets.Ink, 2f), false);
        var congrats = Widgets.Label("congratulation", bar, 13, tint: CanvasMenu.goldColor);
        // One bar height down, so it sits under the bar and not on the numbers.
        congrats.Rect.AnchoredPosition = new Vector2(0f, -size.Y);
        congrats.Object.Active = false;
        return bar.Object.Add(new ProgressBar
        {
            type = type,
            resizableContainer = filled,
            text_progress = words,
            text_congrats = congrats,
        });
    }

    /// <summary>"Progress: 12 / 50"</summary>
    public void ShowAndSetProgress(int current, int maximum)
    {
        SetPercentageDone(Share(current, maximum));
        Write($"{GetString("COMMON_Progress")}{Language.Current.ColonAndSpace}{current.ToStringWithCommas()} / {maximum.ToStringWithCommas()}");
        // The same bar may have shown completed achievements before, so the congratulation is
        // taken away.
        text_congrats.Object.Active = false;
        Object.Active = true;
    }

    /// <summary>"Achievements earned: 17 / 120 (14%)"</summary>
    public void ShowForAchievements(int earned, int total)
    {
        float share = Share(earned, total);
        SetPercentageDone(share);
        // The cast cuts off the fraction: 17 of 120 is 14.17 and shows as 14, and 119 of 120 shows
        // as 99 instead of being rounded up.
        Write($"{GetString("Achievement_AchievementsEarned")}{Language.Current.ColonAndSpace}{earned} / {total} ({((int)(share * 100f)).InPercent()})");
        // An empty list, 0 of 0, would pass the second test alone, but is nothing to congratulate
        // on.
        text_congrats.Object.Active = total > 0 && earned >= total;
        text_congrats.Text = GetString("Achievement_Congratulations_Exclaim");
        Object.Active = true;
    }

    /// <summary>
    /// Clamped here as well, since callers may pass a fraction of their own; an anchor above 1
    /// would push the fill out of its frame.
    /// </summary>
    public void SetPercentageDone(float part) => resizableContainer.AnchorMax = new Vector2(Math.Clamp(part, 0f, 1f), 1f);

    public void HideProgressBar() => Object.Active = false;

    /// <summary>
    /// Leaves two borders free at each end: a bar 200 wide has 184 for its words.
    /// </summary>
    private void Write(string words) => text_progress.WriteToFit(words, 13, panelRect.Width - 4f * Border);

    /// <summary>
    /// Without anything to reach the share is 0, which also avoids a division by zero. The cast
    /// comes before the division, or 12 / 50 would be cut to 0 instead of 0.24; 60 of 50 counts as
    /// 1.
    /// </summary>
    private static float Share(int done, int all) => all > 0 ? Math.Clamp((float)done / all, 0f, 1f) : 0f;
}
