/*
 * Shows a banner for one task at a time and keeps further tasks in a queue. ShowTask fills the
 * banner and starts its move, then Frame leads it through the states by a single timer that Enter
 * sets anew for each of them. The component and its canvas are switched on by ShowTask and off by
 * Frame once the state is Null and nothing waits. OnCreated must have run before the first task
 * comes, because it builds what ShowTask writes to.
 */
using static Cindervale.AchievementBannerState;

namespace Cindervale;

/// <summary>Announces achievements, one after the other.</summary>
public sealed class AchievementBannerCanvas : CinderBehaviour
{
    private const float MoveDuration = 0.5f, ShowingDuration = 6f, FadeDuration = 0.8f; // seconds
    private const float LeastHeight = 90f, AroundText = 62f; // canvas units

    private readonly Queue<Task> tasksToShow = [];
    private readonly Timer timer = new() { useUnscaledTime = true };
    private AchievementBannerState state;
    private UICanvas canvas = null!;
    private UIRect banner = null!;
    private UIGroup canvasGroup = null!;
    private UIImage image = null!;
    private UIText text_achievementEarned = null!, text_titleAndDescription = null!;
    private AnchoredPositionLerper positionLerper = null!;

    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.Notifications, order: 1, active: false);
        banner = Widgets.Group("banner", canvas.Rect, new Vector2(0.5f, 1f), Vector2.Zero, new Vector2(480f, LeastHeight));
        banner.Object.Add(new UIImage { Picture = Pictures.Get("ui/panel") });
        canvasGroup = banner.Object.Add<UIGroup>();
        image = Widgets.Image("picture", banner, null);
        image.KeepsAspect = true;
        image.Rect.Place(new Vector2(0f, 0.5f), new Vector2(26f, 0f), new Vector2(62f));
        text_achievementEarned = Widgets.Heading("earned", banner, 16, UIAlign.UpperLeft, Widgets.Ember);
        text_achievementEarned.Rect.Stretch(new UIEdges(108f, 26f, 20f, 0f));
        text_titleAndDescription = Widgets.Label("text", banner, 17, UIAlign.UpperLeft, Widgets.Lilac);
        text_titleAndDescription.Rect.Stretch(new UIEdges(108f, 26f, 42f, 0f));
        positionLerper = banner.Object.Add(new AnchoredPositionLerper { rectTransform = banner, doBothXAndY = true, yA = 130f, yB = -104f, Enabled = false });
        positionLerper.timer.useUnscaledTime = true;
        Enabled = false;
    }

    /// <summary>Now, or after the one that is shown.</summary>
    public void ShowBannerForTask(Task task)
    {
        // A banner that is fading out does not make the new task wait: ShowTask takes it over at
        // once and starts the move again.
        if (state is BecomingVisible or Showing)
            tasksToShow.Enqueue(task);
        else
            ShowTask(task);
    }

    private void ShowTask(Task task)
    {
        canvas.Object.Active = Enabled = true;
        text_achievementEarned.Text = GetString("Achievement_AchievementEarned").InCapitals();
        text_titleAndDescription.Text = task.TitleAndDescriptionForAchievementBanner;
        image.Picture = task.AppropriateSprite;
        // 134 is the 108 and 26 that the text keeps free at its sides, so it wraps at 480 - 134 =
        // 346. A text 40 high gives 102; one 20 high would give 82 and is raised to 90.
        banner.Height = MathF.Max(LeastHeight, text_titleAndDescription.HeightAt(banner.Width - 134f) + AroundText);
        // The last fade, finished or cut short, has left the group transparent.
        canvasGroup.Alpha = 1f;
        positionLerper.BeginLerping(MoveDuration);
        Enter(BecomingVisible, MoveDuration);
    }

    public override void Frame()
    {
        if (state == FadingOut)
            canvasGroup.Alpha = timer.PercentageRemainingSmoothStep;
        if (timer.IsDone)
            GoOn();
        // The queue is only asked in Null or FadingOut, so nothing is taken from it while a banner
        // moves in or stands. GoOn may have entered FadingOut just above: a waiting task then
        // replaces the banner in the same frame, and the fade is cut off before it is seen.
        if (state is AchievementBannerState.Null or FadingOut && tasksToShow.TryDequeue(out var next))
            ShowTask(next);
        else if (state == AchievementBannerState.Null)
            canvas.Object.Active = Enabled = false;
    }

    private void GoOn()
    {
        switch (state)
        {
            case BecomingVisible: Enter(Showing, ShowingDuration); break;
            case Showing: Enter(FadingOut, FadeDuration); break;
            // Reached when the fade has run out; Frame then shows the next task or switches
            // everything off.
            default: state = AchievementBannerState.Null; break;
        }
    }

    private void Enter(AchievementBannerState next, float seconds)
    {
        state = next;
        timer.SetNewDuration(seconds);
    }
}

public enum AchievementBannerState : byte
{
    Null = 0,
    BecomingVisible = 1,
    Showing = 2,
    FadingOut = 3,
}
