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

    /// <summary>What stands beside the words, and does not grow with them.</summary>
    public readonly UIRect place;

    private readonly UIText words;

    public Banner(UIRect parent, Vector2 anchor, Vector2 offset, int fontSize, float height, bool isAlarm = false, bool givesWay = true)
    {
        place = UIRect.Make("place", parent);
        (place.AnchorMin, place.AnchorMax, place.SizeDelta, place.AnchoredPosition) = (anchor, anchor, Vector2.Zero, offset);
        container = UIRect.Make("container", place);
        container.SizeDelta = Vector2.Zero;
        streak = Widgets.Image("streak", container, "ui/streak", Widgets.Ink);
        streak.Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(LongestStreak, height));
        words = Widgets.Heading("words", container, fontSize);
        words.Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(1400f, height));
        if (givesWay)
            GivesWay.AddTo(place, words, isAlarm);
    }

    /// <summary>How wide the screen is, as far as the player sees it, for what follows his UI scale. In canvas units.</summary>
    public static float WidthOfScreen => game.canvas_room.Rect.Width;

    /// <summary>Words over the room shrink where there is little of it.</summary>
    public static float ScaleForScreen => Math.Clamp(WidthOfScreen / WidthForFullSize, SmallestScale, 1f);

    /// <summary>From the upper edge down to its middle, if it hangs there.</summary>
    public float Below => -place.AnchoredPosition.Y;

    /// <summary>End of the words, from the middle of the screen.</summary>
    public float Right => (place.AnchorMin.X - 0.5f) * WidthOfScreen + place.AnchoredPosition.X + words.PreferredWidth / 2f * Scale;

    /// <summary>Of the words, from their middle, in units of their place.</summary>
    public float HalfWidth => words.PreferredWidth / 2f;

    /// <summary>What its letters cover.</summary>
    public Box PixelBox
    {
        get
        {
            var letters = GivesWay.LettersOf(words);
            return new Box(words.Rect.ToPixel(letters.Min), words.Rect.ToPixel(letters.Max));
        }
    }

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

    /// <summary>At the upper edge, as near to its middle, or to another place there, as others leave room.</summary>
    /// <param name="left">In canvas units, like all here.</param>
    /// <param name="right">Where others begin.</param>
    /// <param name="below">The edge.</param>
    /// <param name="largest">Of its size, if it throbs.</param>
    /// <param name="size">Of the usual one.</param>
    /// <param name="wished">Where its middle would like to be.</param>
    /// <returns>False if nobody could read it there.</returns>
    public bool TryMoveBetween(float left, float right, float below, float largest = 1f, float size = 1f, float? wished = null)
    {
        float width = words.PreferredWidth + 2f * Air, scale = MathF.Min(ScaleForScreen * size, (right - left) / width);
        if (scale < SmallestScale * size)
            return false;
        float half = MathF.Min(scale * width * largest, right - left) / 2f;
        // Where it just fits, both ends may differ by a hair.
        MoveTo(Vector2.UnitY, new Vector2(MathF.Max(left + half, MathF.Min(wished ?? WidthOfScreen / 2f, right - half)), -below));
        place.Object.LocalScale = new Vector2(scale);
        streak.Rect.Width = MathF.Min(LongestStreak, width + 4f * Air);
        return true;
    }

    /// <summary>Where words at the upper edge have their middle, so that they stand below whatever is told there already. In canvas units, like its parameters.</summary>
    /// <param name="usual">Where nothing is told.</param>
    /// <param name="halfHeight">Of the words.</param>
    public static float BelowNews(float usual, float halfHeight) =>
        MathF.Max(usual, MathF.Max(game.yourHealthIsLow.Bottom, game.achievementBannerCanvas.Bottom) + halfHeight);

    /// <summary>Something in the room, or what a player reads about himself and his weapon.</summary>
    public bool HidesAnything => Hides(words);

    public bool HidesSomebody => HudGround.SomebodyIsBehind(words);
    public bool HidesFighter => HudGround.FighterIsBehind(words.Rect, GivesWay.LettersOf(words));
    public bool HidesBlade => HudGround.BladeIsBehind(words);
    public bool CoversNames => GivesWay.CoversNames(words);

    /// <inheritdoc cref="HudGround.PriceOf"/>
    public int PriceOfPlace => HudGround.PriceOf(words.Rect, GivesWay.LettersOf(words));

    /// <summary>With his next jump one could be behind it.</summary>
    public bool IsNearHero
    {
        get
        {
            var letters = GivesWay.LettersOf(words);
            return HidesSomebody || HudGround.HeroIsBehind(words.Rect, new Box(letters.Min.PlusY(-1f), letters.Max.PlusY(1f)));
        }
    }

    /// <inheritdoc cref="HidesAnything"/>
    public static bool Hides(UIText words)
    {
        var letters = GivesWay.LettersOf(words);
        return HudGround.AnythingComesBehind(words.Rect, letters) || HudGround.NamesComeBehind(words.Rect, letters)
            || HUD_Singleplayer.AnyIsIn(new Box(words.Rect.ToPixel(letters.Min), words.Rect.ToPixel(letters.Max)));
    }

    public void MoveTo(Vector2 anchor, Vector2 offset) => (place.AnchorMin, place.AnchorMax, place.AnchoredPosition) = (anchor, anchor, offset);

    /// <summary>The letters, and the streak behind them.</summary>
    public void SetColors(Color letters, Color behind) => (words.Tint, streak.Tint) = (letters, behind);
}
