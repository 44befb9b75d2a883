namespace Cindervale;

/// <summary>How the short messages of a run look: large letters on a dark streak that fades at both ends.</summary>
public sealed class Banner : CinderClass
{
    private const float SmallestScale = 0.7f;
    private const float LengthOfStreak = 900f; // canvas units
    private const float WidthForFullSize = 1600f; // canvas units

    /// <summary>What grows, shakes or fades.</summary>
    public readonly UIRect container;
    public readonly UIImage streak;
    private readonly UIRect place;
    private readonly UIText words;

    public Banner(UIRect parent, Vector2 anchor, Vector2 offset, int fontSize, float height)
    {
        place = UIRect.Make("place", parent);
        (place.AnchorMin, place.AnchorMax, place.SizeDelta, place.AnchoredPosition) = (anchor, anchor, Vector2.Zero, offset);
        container = UIRect.Make("container", place);
        container.SizeDelta = Vector2.Zero;
        streak = Widgets.Image("streak", container, "ui/streak", Widgets.Ink);
        streak.Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(LengthOfStreak, height));
        words = Widgets.Heading("words", container, fontSize);
        words.Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(1400f, height));
    }

    /// <summary>How wide the screen is, as far as the player sees it, for what follows his UI scale. In canvas units.</summary>
    public static float WidthOfScreen => game.canvas_room.Rect.Width;

    /// <summary>Words over the room shrink where there is little of it.</summary>
    public static float ScaleForScreen => Math.Clamp(WidthOfScreen / WidthForFullSize, SmallestScale, 1f);

    public string Text
    {
        get => words.Text;
        set
        {
            words.Text = value;
            place.Object.LocalScale = new Vector2(MathF.Min(ScaleForScreen, (WidthOfScreen - 40f) / MathF.Max(1f, words.PreferredWidth)));
        }
    }

    /// <summary>The letters, and the streak behind them.</summary>
    public void SetColors(Color letters, Color behind) => (words.Tint, streak.Tint) = (letters, behind);
}
