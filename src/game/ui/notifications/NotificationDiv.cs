/*
 * Builds and animates one notification panel that can be filled again and again. Make creates it
 * inactive, SetNotification writes the content and starts Appearing, and Advance leads it through
 * Visible, Disappearing and ShrinkingWhileHidden until it returns false. One timer serves all
 * states, so state and timer must change together, which Enter takes care of. In each frame the
 * NotificationSystem calls Advance first and then PlaceAt and Unfolded, which read the state and
 * timer that Advance may just have changed.
 */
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
    private const float BandHeight = 25f;
    private const int TitleSize = 15;
    /// <summary>
    /// The wide left side leaves room for the icon, which the layout does not know of.
    /// </summary>
    private static readonly UIEdges padding = new(84f, 22f, 14f, 15f);
    private const float SlideFrom = 125f;

    public UIRect panelRect = null!;
    private UIGroup canvasGroup = null!;
    private UIImage image = null!, image_titleBackground_top = null!, image_titleBackground_bottom = null!, image_bottomGlow = null!, whiteOverlay = null!;
    private UIText text_title = null!, textComponent = null!;

    private readonly Timer timer = new() { useUnscaledTime = true }; // a save can be announced while the game is paused
    private NotificationDivState state;
    /// <summary>
    /// Kept from SetNotification until Appearing ends, since the timer is busy with the slide
    /// before that.
    /// </summary>
    private float duration;

    public bool IsAppearing => state == Appearing;
    /// <summary>
    /// Fingers can only wipe away a panel in this state. Its alpha is 1 then, which is where the
    /// fade of Disappearing begins.
    /// </summary>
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
        whole.Object.Add(new UILayoutVertical { Padding = padding, Spacing = 7f, ControlsWidths = true, ControlsHeights = true, FillsWidth = true });
        // The height follows title and text; the 64 given above is only a start.
        whole.Object.Add(new UIFitter { Vertical = UIFit.Preferred });

        var glow = Widgets.Image("glow", whole, "ui/bar_plain");
        (glow.Rect.AnchorMin, glow.Rect.AnchorMax, glow.Rect.SizeDelta, glow.Rect.AnchoredPosition) =
            (Vector2.Zero, Vector2.UnitX, new Vector2(-100f, 3f), new Vector2(30f, 9f));
        var icon = Widgets.Image("icon", whole, null);
        icon.KeepsAspect = true;
        icon.Rect.Place(new Vector2(0f, 0.5f), new Vector2(13f, 0f), new Vector2(42f));
        // Behind the title, from the crimson field on, and fading to the right: the left half of the streak is cut off.
        var band = UIRect.Make("band", whole);
        (band.AnchorMin, band.AnchorMax, band.Pivot, band.SizeDelta, band.AnchoredPosition) =
            (Vector2.UnitY, Vector2.One, new Vector2(0.5f, 1f), new Vector2(-76f, BandHeight), new Vector2(26f, -11f));
        // The band is 372 - 76 = 296 wide and its middle is moved 26 to the right, so it shows
        // what lies between 64 and 360 of the panel's width.
        band.Object.Add<UIMask>();
        // The bottom streak fills the band, the top one only its upper 12.5 units. Created later,
        // the top one lies over the other.
        var (bottom, top) = (Streak("bottom", BandHeight), Streak("top", BandHeight * 0.5f));
        // These are placed by hand. Without this the vertical layout would stack them with title
        // and text and make the panel higher.
        glow.Rect.IgnoresLayout = icon.Rect.IgnoresLayout = band.IgnoresLayout = true;

        var title = Widgets.Heading("title", whole, TitleSize, UIAlign.MiddleLeft);
        var text = Widgets.Label("text", whole, 17, UIAlign.UpperLeft, Widgets.Lilac);
        // Made last, so that it covers the rest of the panel when it flashes.
        var flash = Widgets.Image("flash", whole, "ui/notification");
        flash.Rect.IgnoresLayout = true;
        return whole.Object.Add(new NotificationDiv
        {
            panelRect = whole,
            canvasGroup = whole.Object.Add<UIGroup>(),
            image = icon,
            image_titleBackground_top = top,
            image_titleBackground_bottom = bottom,
            image_bottomGlow = glow,
            whiteOverlay = flash,
            text_title = title,
            textComponent = text,
        });

        UIImage Streak(string name, float height)
        {
            // The anchors reach from -1 to 1, twice the width of the band: 592 units, of which the
            // left 296 fall outside the mask.
            var streak = Widgets.Image(name, band, "ui/streak");
            (streak.Rect.AnchorMin, streak.Rect.AnchorMax, streak.Rect.Pivot) = (new Vector2(-1f, 1f), Vector2.One, new Vector2(0.5f, 1f));
            (streak.Rect.SizeDelta, streak.Rect.AnchoredPosition) = (new Vector2(0f, height), Vector2.Zero);
            return streak;
        }
    }

    public bool ContainsPosition(Vector2 pixel) => panelRect.PixelBox.Contains(pixel);

    public void SetNotification(Notification notification)
    {
        var colors = notification.colorProfile;
        image.Object.Active = notification.sprite != null;
        image.Picture = notification.sprite;
        // Without a sprite the icon is hidden and keeps its old tint, because TintOf needs a
        // picture whose name it can read.
        if (notification.sprite != null)
            image.Tint = NotificationSystem.TintOf(notification.sprite);
        // The title has 372 - 84 - 22 = 266 units. It is given the normal size each time, so a
        // long title before it has no effect on this one.
        text_title.WriteToFit(notification.title.InCapitals(), TitleSize, Width - padding.Left - padding.Right);
        text_title.Tint = colors.TextTitleColor;
        textComponent.Text = notification.description;
        image_titleBackground_top.Tint = colors.TitleBackgroundColor_Top;
        image_titleBackground_bottom.Tint = colors.TitleBackgroundColor_Bottom;
        image_bottomGlow.Tint = colors.BottomGlowColor;
        duration = notification.duration;

        // A panel that is used again was shrunk to a height of 0 and had its flash switched off by
        // Advance.
        Object.LocalScale = Vector2.One;
        whiteOverlay.Object.Active = true;
        SetActiveIfNeeded();
        Enter(Appearing, 0.35f);
        panelRect.LayoutNow(); // the others make room for its real height
    }

    public void SetStateDisappearing(float seconds) => Enter(Disappearing, seconds);

    /// <summary>
    /// Comes in from the right at an even pace: halfway through Appearing it is still 62.5 units
    /// off. In other states only the height in the stack counts.
    /// </summary>
    internal void PlaceAt(float y) =>
        panelRect.AnchoredPosition = new Vector2(IsAppearing ? SlideFrom * timer.PercentageRemaining : 0f, y);

    /// <summary>False when it is over.</summary>
    internal bool Advance()
    {
        // Drawn before the timer is checked, so the last frame of a state still writes its end
        // value, such as an alpha of 0 before ShrinkingWhileHidden, which does not touch the
        // alpha.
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
                // Nothing is seen of the panel any more. This state only lets Unfolded go from 1
                // to 0, so that the panels below move up smoothly instead of jumping.
                Enter(ShrinkingWhileHidden, 0.5f);
                return true;
            // ShrinkingWhileHidden ends here. After false the caller must take the panel out of
            // its list, and it may be filled again.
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

public enum NotificationDivState : byte
{
    Null = 0,
    Appearing = 1,
    Visible = 2,
    Disappearing = 3,
    ShrinkingWhileHidden = 4,
}
