using static Cindervale.NotificationDivState;

namespace Cindervale;

/// <param name="sprite">An icon, if there is one.</param>
/// <param name="title">In the player's language, like the description.</param>
/// <param name="description">What has happened.</param>
/// <param name="colorProfile">Good, bad, rich?</param>
/// <param name="duration">Seconds to read it.</param>
/// <param name="player">Whom it is about, if it is one of those who play here.</param>
/// <param name="item">What it is about: shown as it is, in the colour of its rarity.</param>
/// <param name="isOver">Whether the player has answered it meanwhile, so that nobody has to read it any more.</param>
public sealed record Notification(
    Picture? sprite, string title, string description, NotificationColorProfile colorProfile, float duration, Player? player = null, InventoryItemStruct? item = null,
    Func<bool>? isOver = null)
{
    /// <summary>Told while he saw the room, and not on a page of the menu.</summary>
    public bool IsOfRoom { get; init; }
}

/// <summary>One notification on the screen. The <see cref="NotificationSystem"/> moves it and uses it again.</summary>
public sealed class NotificationDiv : CinderBehaviour
{
    public const float Width = 372f; // canvas units
    private const float BandHeight = 25f;
    private const int TitleSize = 15, TextSize = 17, TextSizeOnShelf = 15;
    private static readonly UIEdges padding = new(84f, 22f, 14f, 15f), paddingOnShelf = new(50f, 0f, 0f, 0f);
    private const float SlideFrom = 125f, SlideFromOnShelf = 20f;
    private const float SizeOfIcon = 42f, SizeOfItem = 52f, SizeOfSign = 18f;
    private static readonly Dictionary<Color, Recolouring> fields = [];
    private static readonly Vector2 fromItemToSign = new(8f, -18f);

    public UIRect panelRect = null!;
    private UIGroup canvasGroup = null!;
    private UIImage image = null!, titleBackground_top = null!, titleBackground_bottom = null!, bottomGlow = null!, whiteOverlay = null!;
    private UIText title = null!, text = null!;
    private UIImage ground = null!;
    private UIRect band = null!, placeOfItem = null!;
    private UILayoutVertical column = null!;
    private InventoryItemIconObject item = null!;

    private readonly Timer timer = new() { useUnscaledTime = true }; // a save can be announced while the game is paused
    private NotificationDivState state;

    public Notification? Notification { get; private set; }

    /// <summary>Whom it is about.</summary>
    public Player? Player => Notification?.player;

    /// <summary>Units that it may take beside the displays of a couch, where it needs no ground of its own; 0 if it stands somewhere else.</summary>
    public float WidthOnShelf
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            LayOut();
        }
    }

    /// <summary>Somebody or something is behind it that has to be seen.</summary>
    public bool givesWay;

    public bool IsAppearing => state == Appearing;
    public bool IsFullyVisible => state == Visible;

    /// <summary>It waits for a better place.</summary>
    public bool IsGone => IsFullyVisible && canvasGroup.Alpha == 0f;

    public float SecondsSeen => IsFullyVisible ? timer.SecondsElapsed : 0f;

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
        var ground = whole.Object.Add(new UIImage { Picture = Pictures.Get("ui/notification") });
        var column = whole.Object.Add(
            new UILayoutVertical { Padding = padding, Spacing = 7f, ControlsWidths = true, ControlsHeights = true, FillsWidth = true });
        whole.Object.Add(new UIFitter { Vertical = UIFit.Preferred });

        var glow = Widgets.Image("glow", whole, "ui/bar_plain");
        (glow.Rect.AnchorMin, glow.Rect.AnchorMax, glow.Rect.SizeDelta, glow.Rect.AnchoredPosition) =
            (Vector2.Zero, Vector2.UnitX, new Vector2(-100f, 3f), new Vector2(30f, 9f));
        var item = InventoryItemIconObject.Make(whole, Vector2.Zero, SizeOfItem);
        var placeOfItem = item.Object.Get<UIRect>()!;
        var icon = Widgets.Image("icon", whole, null);
        icon.KeepsAspect = true;
        icon.Rect.Place(new Vector2(0f, 0.5f), new Vector2(13f, 0f), new Vector2(SizeOfIcon));
        // Behind the title, from the crimson field on, and fading to the right: the left half of the streak is cut off.
        var band = UIRect.Make("band", whole);
        (band.AnchorMin, band.AnchorMax, band.Pivot, band.SizeDelta, band.AnchoredPosition) =
            (Vector2.UnitY, Vector2.One, new Vector2(0.5f, 1f), new Vector2(-76f, BandHeight), new Vector2(26f, -11f));
        band.Object.Add<UIMask>();
        var (bottom, top) = (Streak("bottom", BandHeight), Streak("top", BandHeight * 0.5f));
        glow.Rect.IgnoresLayout = placeOfItem.IgnoresLayout = icon.Rect.IgnoresLayout = band.IgnoresLayout = true;

        var title = Widgets.Heading("title", whole, TitleSize, UIAlign.MiddleLeft);
        var text = Widgets.Label("text", whole, TextSize, UIAlign.UpperLeft, Widgets.Lilac);
        var flash = Widgets.Image("flash", whole, "ui/notification");
        flash.Rect.IgnoresLayout = true;
        return whole.Object.Add(new NotificationDiv
        {
            panelRect = whole,
            canvasGroup = whole.Object.Add<UIGroup>(),
            image = icon,
            titleBackground_top = top,
            titleBackground_bottom = bottom,
            bottomGlow = glow,
            whiteOverlay = flash,
            title = title,
            text = text,
            ground = ground,
            band = band,
            column = column,
            item = item,
            placeOfItem = placeOfItem,
        });

        UIImage Streak(string name, float height)
        {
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
        if (notification.sprite != null)
            image.Tint = NotificationSystem.TintOf(notification.sprite);
        title.Text = notification.title.InCapitals();
        title.Tint = colors.TextTitleColor;
        text.Text = notification.description;
        titleBackground_top.Tint = colors.TitleBackgroundColor_Top;
        titleBackground_bottom.Tint = colors.TitleBackgroundColor_Bottom;
        bottomGlow.Tint = colors.BottomGlowColor;
        Notification = notification;
        item.Object.Active = notification.item != null;
        if (notification.item != null)
            item.ShowItem(notification.item);
        ground.Picture = Pictures.Get("ui/notification", notification.item != null ? FieldFor(notification.item.ItemNameColor) : null);
        givesWay = false;

        Object.LocalScale = Vector2.One;
        SetActiveIfNeeded();
        Enter(Appearing, 0.35f);
        LayOut();
    }

    /// <summary>In place of the crimson one: things of iron and fire are seen on it, and whoever looks there knows how rare it is.</summary>
    private static Recolouring FieldFor(Color color)
    {
        if (!fields.TryGetValue(color, out var field))
        {
            fields.Add(color, field = new Recolouring(
                $"notification {color.ToHex()}", ("cf3338", Dark(0.55f)), ("ff8a4e", color.ToHex()), ("7d2346", Dark(0.75f))));
        }

        return field;

        string Dark(float ink) => Color.Blend(color, Widgets.Ink, ink).ToHex();
    }

    private void LayOut()
    {
        bool isOnShelf = WidthOnShelf > 0f;
        ground.Enabled = band.Object.Active = bottomGlow.Object.Active = !isOnShelf;
        whiteOverlay.Object.Active = !isOnShelf && IsAppearing;
        panelRect.Width = isOnShelf ? WidthOnShelf : Width;
        column.Padding = isOnShelf ? paddingOnShelf : padding;
        PlaceIcon(isOnShelf ? 0f : 13f);
        text.FontSize = isOnShelf ? TextSizeOnShelf : TextSize;
        title.WriteToFit(title.Text, TitleSize, panelRect.Width - column.Padding.Left - column.Padding.Right);
        panelRect.LayoutNow(); // the others make room for its real height
    }

    /// <summary>Where an item is shown, it is a small sign at its foot.</summary>
    private void PlaceIcon(float left)
    {
        var middle = new Vector2(left + SizeOfIcon * 0.5f, 0f);
        placeOfItem.AnchoredPosition = middle;
        bool isSign = item.Object.Active;
        (image.Rect.SizeDelta, image.Rect.AnchoredPosition) = isSign ? (new Vector2(SizeOfSign), middle + fromItemToSign) : (new Vector2(SizeOfIcon), new Vector2(left, 0f));
    }

    public void SetStateDisappearing(float seconds) => Enter(Disappearing, seconds);

    internal void PlaceAt(float y) =>
        panelRect.AnchoredPosition = new Vector2(IsAppearing ? (WidthOnShelf > 0f ? SlideFromOnShelf : SlideFrom) * timer.PercentageRemaining : 0f, y);

    /// <summary>False when it is over.</summary>
    internal bool Advance()
    {
        switch (state)
        {
            case Appearing:
                canvasGroup.Alpha = timer.PercentageDoneSmoothStep;
                whiteOverlay.Tint = Widgets.Cream.WithAlpha(0.8f * timer.PercentageRemainingSmoothStep);
                break;
            case Visible:
                canvasGroup.Alpha = HudGround.StepBack(canvasGroup.Alpha, givesWay ? 0f : 1f);
                if (IsGone)
                    timer.ExtendDuration(Clock.UnscaledDelta); // nobody can read it now
                break;
            case Disappearing:
                canvasGroup.Alpha = MathF.Min(canvasGroup.Alpha, timer.PercentageRemainingSmoothStep); // it may be faint already
                break;
            case ShrinkingWhileHidden:
                Object.LocalScale = new Vector2(1f, timer.PercentageRemainingSmoothStep);
                break;
        }

        if (givesWay && WidthOnShelf > 0f)
            canvasGroup.Alpha = 0f; // two texts in one place can't be read for a moment

        if (!timer.IsDone && !(IsFullyVisible && Notification?.isOver?.Invoke() == true))
            return true;
        switch (state)
        {
            case Appearing:
                whiteOverlay.Object.Active = false;
                Enter(Visible, Notification!.duration);
                return true;
            case Visible:
                SetStateDisappearing(0.8f);
                return true;
            case Disappearing:
                Enter(ShrinkingWhileHidden, 0.5f);
                return true;
            default:
                HideImmediately();
                return false;
        }
    }

    public void HideImmediately()
    {
        state = NotificationDivState.Null;
        SetInactiveIfNeeded();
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
