using static Cindervale.NotificationDivState;

namespace Cindervale;

/// <param name="sprite">An icon, if there is one.</param>
/// <param name="title">In the player's language, like the description.</param>
/// <param name="description">What has happened.</param>
/// <param name="colorProfile">Good, bad, rich?</param>
/// <param name="duration">Seconds to read it.</param>
public sealed record Notification(Picture? sprite, string title, string description, NotificationColorProfile colorProfile, float duration);

/// <summary>One notification on the screen. The <see cref="NotificationSystem"/> moves it and uses it again.</summary>
public sealed class NotificationDiv : CinderBehaviour
{
    private const float Width = 372f; // canvas units
    private const float SlideFrom = 125f;

    public UIRect panelRect = null!;
    private UIGroup canvasGroup = null!;
    private UIImage image = null!, titleBackground = null!, bottomGlow = null!, whiteOverlay = null!;
    private UIText title = null!, text = null!;

    private readonly Timer timer = new() { useUnscaledTime = true }; // a save can be announced while the game is paused
    private NotificationDivState state;
    private float duration;

    public bool IsAppearing => state == Appearing;
    public bool IsFullyVisible => state == Visible;

    /// <summary>How much of its height the others leave free for it.</summary>
    public float Unfolded => state switch
    {
        Appearing => timer.PercentageDoneSmoothStep,
        ShrinkingWhileHidden => timer.PercentageRemainingSmoothStep,
        _ => 1f,
    };

    public static NotificationDiv Make(UIRect stack)
    {
        var whole = UIRect.Make("notification", stack, active: false).Place(Vector2.One, Vector2.Zero, new Vector2(Width, 64f));
        whole.Object.Add(new UIImage { Picture = Pictures.Get("ui/notification") });
        whole.Object.Add(new UILayoutVertical { Padding = new UIEdges(84f, 22f, 14f, 15f), Spacing = 7f, ControlsWidths = true, ControlsHeights = true, FillsWidth = true });
        whole.Object.Add(new UIFitter { Vertical = UIFit.Preferred });

        var glow = Widgets.Image("glow", whole, "ui/bar_plain");
        (glow.Rect.AnchorMin, glow.Rect.AnchorMax, glow.Rect.SizeDelta, glow.Rect.AnchoredPosition) = (Vector2.Zero, Vector2.UnitX, new Vector2(-100f, 3f), new Vector2(30f, 9f));
        var icon = Widgets.Image("icon", whole, null);
        icon.KeepsAspect = true;
        icon.Rect.Place(new Vector2(0f, 0.5f), new Vector2(13f, 0f), new Vector2(42f));
        var band = Widgets.Image("band", whole, "ui/tag");
        (band.Rect.AnchorMin, band.Rect.AnchorMax, band.Rect.Pivot, band.Rect.SizeDelta, band.Rect.AnchoredPosition) =
            (Vector2.UnitY, Vector2.One, new Vector2(0.5f, 1f), new Vector2(-90f, 24f), new Vector2(30f, -9f));
        glow.Rect.IgnoresLayout = icon.Rect.IgnoresLayout = band.Rect.IgnoresLayout = true;

        var title = Widgets.Heading("title", whole, 15, UIAlign.MiddleLeft);
        var text = Widgets.Label("text", whole, 17, UIAlign.UpperLeft, Widgets.Lilac);
        var flash = Widgets.Image("flash", whole, "ui/notification");
        flash.Rect.IgnoresLayout = true;
        return whole.Object.Add(new NotificationDiv
        {
            panelRect = whole,
            canvasGroup = whole.Object.Add<UIGroup>(),
            image = icon,
            titleBackground = band,
            bottomGlow = glow,
            whiteOverlay = flash,
            title = title,
            text = text,
        });
    }

    public bool ContainsPosition(Vector2 pixel) => panelRect.PixelBox.Contains(pixel);

    public void SetNotification(Notification notification)
    {
        var colors = notification.colorProfile;
        image.Object.Active = notification.sprite != null;
        image.Picture = notification.sprite;
        if (notification.sprite != null)
            image.Tint = NotificationSystem.TintOf(notification.sprite);
        title.Text = notification.title.ToUpperInvariant();
        title.Tint = colors.TextTitleColor;
        text.Text = notification.description;
        titleBackground.Tint = colors.TitleBackgroundColor_Top;
        bottomGlow.Tint = colors.BottomGlowColor;
        duration = notification.duration;

        Object.LocalScale = Vector2.One;
        whiteOverlay.Object.Active = true;
        SetActiveIfNeeded();
        Enter(Appearing, 0.35f);
        panelRect.LayoutNow(); // the others make room for its real height
    }

    public void SetStateDisappearing(float seconds) => Enter(Disappearing, seconds);

    internal void PlaceAt(float y) =>
        panelRect.AnchoredPosition = new Vector2(IsAppearing ? SlideFrom * timer.PercentageRemaining : 0f, y);

    /// <summary>False when it is over.</summary>
    internal bool Advance()
    {
        switch (state)
        {
            case Appearing:
                canvasGroup.Alpha = timer.PercentageDoneSmoothStep;
                whiteOverlay.Tint = Widgets.Cream.WithAlpha(0.8f * timer.PercentageRemainingSmoothStep);
                break;
            case Disappearing:
                canvasGroup.Alpha = timer.PercentageRemainingSmoothStep;
                break;
            case ShrinkingWhileHidden:
                Object.LocalScale = new Vector2(1f, timer.PercentageRemainingSmoothStep);
                break;
        }

        if (!timer.IsDone)
            return true;
        switch (state)
        {
            case Appearing:
                whiteOverlay.Object.Active = false;
                Enter(Visible, duration);
                return true;
            case Visible:
                SetStateDisappearing(0.8f);
                return true;
            case Disappearing:
                Enter(ShrinkingWhileHidden, 0.5f);
                return true;
            default:
                state = NotificationDivState.Null;
                SetInactiveIfNeeded();
                return false;
        }
    }

    private void Enter(NotificationDivState next, float seconds)
    {
        state = next;
        timer.SetNewDuration(seconds);
    }
}
