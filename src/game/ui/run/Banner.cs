namespace Cindervale;

/// <summary>How the short messages of a run look: large letters on a dark streak that fades at both ends.</summary>
public sealed class Banner : CinderClass
{
    private const float SmallestScale = 0.7f;
    private const float LongestStreak = 900f, Air = 24f; // canvas units
    private const float WidthForFullSize = 1600f; // canvas units

    /// <summary>Large panels on a small screen: the display of the hero reaches to its middle.</summary>
    public const float NarrowScreen = 1440f;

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
        streak.Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(LongestStreak, height));
        words = Widgets.Heading("words", container, fontSize);
        words.Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(1400f, height));
    }

    /// <summary>How wide the screen is, as far as the player sees it, for what follows his UI scale. In canvas units.</summary>
    public static float WidthOfScreen => game.canvas_room.Rect.Width;

    /// <summary>Words over the room shrink where there is little of it.</summary>
    public static float ScaleForScreen => Math.Clamp(WidthOfScreen / WidthForFullSize, SmallestScale, 1f);

    /// <summary>From the upper edge down to its middle, if it hangs there.</summary>
    public float Below => -place.AnchoredPosition.Y;

    /// <summary>Of its words, before they are fitted into their place.</summary>
    public float HalfWidth => words.PreferredWidth / 2f;

    /// <summary>As it was fitted into its place.</summary>
    public float Scale => place.Object.LocalScale.Y;

    public string Text
    {
        get => words.Text;
        set
        {
            words.Text = value;
            place.Object.LocalScale = new Vector2(MathF.Min(ScaleForScreen, (WidthOfScreen - 40f) / MathF.Max(1f, words.PreferredWidth)));
        }
    }

    /// <summary>At the upper edge, as near to its middle as others leave room.</summary>
    /// <param name="left">In canvas units, like all here.</param>
    /// <param name="right">Where others begin.</param>
    /// <param name="below">The edge.</param>
    /// <param name="largest">Of its size, if it throbs.</param>
    /// <returns>False if nobody could read it there.</returns>
    public bool TryMoveBetween(float left, float right, float below, float largest = 1f)
    {
        float width = words.PreferredWidth + 2f * Air, scale = MathF.Min(ScaleForScreen, (right - left) / width);
        if (scale < SmallestScale)
            return false;
        float half = MathF.Min(scale * width * largest, right - left) / 2f;
        // Where it just fits, both ends may differ by a hair.
        MoveTo(Vector2.UnitY, new Vector2(MathF.Max(left + half, MathF.Min(WidthOfScreen / 2f, right - half)), -below));
        place.Object.LocalScale = new Vector2(scale);
        streak.Rect.Width = MathF.Min(LongestStreak, width + 4f * Air);
        return true;
    }

    public void MoveTo(Vector2 anchor, Vector2 offset) => (place.AnchorMin, place.AnchorMax, place.AnchoredPosition) = (anchor, anchor, offset);

    /// <summary>The letters, and the streak behind them.</summary>
    public void SetColors(Color letters, Color behind) => (words.Tint, streak.Tint) = (letters, behind);
}
