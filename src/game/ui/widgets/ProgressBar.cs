namespace Cindervale;

/// <summary>How far the players are: with one achievement, or with all of them.</summary>
public sealed class ProgressBar : CanvasChild
{
    private const float HeightInRightPanel = -111f; // canvas units
    private static readonly Vector2 anchoredPosition = new(-16f, -40f), sizeDelta = new(0f, 23f);

    public ProgressBarType type;

    /// <summary>Its right anchor is the part that is done.</summary>
    public UIRect resizableContainer = null!;
    public UIText text_progress = null!, text_congrats = null!;
    public bool moveAnchoredPosition;

    /// <summary>Along the lower edge of its parent, until it is placed.</summary>
    public static ProgressBar Make(UIRect parent, ProgressBarType type)
    {
        const float Height = 30f;
        var whole = Widgets.Image("progress", parent, "ui/bar_frame").Rect;
        (whole.AnchorMin, whole.AnchorMax, whole.Pivot) = (Vector2.Zero, new Vector2(1f, 0f), new Vector2(0.5f, 0f));
        (whole.SizeDelta, whole.AnchoredPosition) = (new Vector2(-32f, Height), new Vector2(0f, 12f));
        var track = UIRect.Make("track", whole).Stretch(new UIEdges(8f, 8f, 7f, 7f));
        var done = Widgets.Image("done", track, "ui/bar_plain", Color.Hex("#b8562a")).Rect;
        var text = Widgets.Label("figures", whole, 14);
        (text.Font, text.Outline) = (UIFont.Bold, new UIOutline(Widgets.Ink, 2f));
        var congrats = Widgets.Label("all", whole, 14, tint: Widgets.Ember);
        congrats.Rect.AnchoredPosition = new Vector2(0f, -Height);
        congrats.Object.Active = false;
        return whole.Object.Add(new ProgressBar { type = type, resizableContainer = done, text_progress = text, text_congrats = congrats });
    }

    public void ShowAndSetProgress(Task task, SceneObject? newParent = null)
    {
        if (newParent != null)
            Object.SetParent(newParent, keepWorldPlacement: false);
        if (moveAnchoredPosition)
            (rt.AnchoredPosition, rt.SizeDelta) = (anchoredPosition, sizeDelta);
        SetPercentageDone(task.PercentageDone);
        text_progress.Text = $"{GetString("COMMON_Progress")}{Language.Current.ColonAndSpace}{NumberFormatter.FormatNumber(task.CurrentValue)} / {NumberFormatter.FormatNumber(task.maxValue)}";
        if (type == ProgressBarType.AchievementRightPanel)
            rt.AnchoredPosition = new Vector2(rt.AnchoredPosition.X, HeightInRightPanel);
        Show();
    }

    public void ShowForAchievements()
    {
        var (total, completed) = (game.account.TotalAchievements, game.account.TotalAchievementsCompleted);
        float part = total == 0 ? 0f : (float)completed / total;
        SetPercentageDone(part);
        text_progress.Text = $"{GetString("Achievement_AchievementsEarned")}{Language.Current.ColonAndSpace}{completed} / {total} ({(int)(part * 100f)}%)";
        text_congrats.Object.Active = total > 0 && completed >= total;
        text_congrats.Text = GetString("Achievement_Congratulations_Exclaim");
        Show();
    }

    public void SetPercentageDone(float part)
    {
        part = Math.Clamp(part, 0f, 1f);
        resizableContainer.AnchorMax = new Vector2(part, 1f);
        resizableContainer.Object.Active = part > 0f;
    }

    /// <summary>The menu keeps its bar outside of the canvas while nobody sees it.</summary>
    public void Show()
    {
        if (type == ProgressBarType.AchievementTopRight)
            MoveIntoCanvas();
        else
            Object.Active = true;
    }

    public void HideProgressBar()
    {
        if (type == ProgressBarType.AchievementTopRight)
            MoveOutOfCanvas();
        else
            Object.Active = false;
    }
}
