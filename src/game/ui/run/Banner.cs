namespace Cindervale;

/// <summary>How the short messages of a run look: large letters on a dark streak that fades at both ends.</summary>
public sealed class Banner : CinderClass
{
    /// <summary>What grows, shakes or fades.</summary>
    public readonly UIRect container;
    public readonly UIImage streak;
    private readonly UIText words;

    public Banner(UIRect parent, Vector2 anchor, Vector2 offset, int fontSize, float height)
    {
        var place = UIRect.Make("place", parent);
        (place.AnchorMin, place.AnchorMax, place.SizeDelta, place.AnchoredPosition) = (anchor, anchor, Vector2.Zero, offset);
        container = UIRect.Make("container", place);
        container.SizeDelta = Vector2.Zero;
        streak = Widgets.Image("streak", container, "ui/streak", Widgets.Ink);
        streak.Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(900f, height));
        words = Widgets.Heading("words", container, fontSize);
        words.Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(1400f, height));
    }

    public string Text
    {
        get => words.Text;
        set
        {
            words.Text = value;

            // Small windows and long words meet more often than one would think.
            float room = Screen.Width * app.options.uiScale.DownscalePercentage * 0.94f;
            words.Object.LocalScale = new Vector2(MathF.Min(1f, room / MathF.Max(1f, words.PreferredWidth)));
        }
    }

    /// <summary>The letters, and the streak behind them.</summary>
    public void SetColors(Color letters, Color behind) => (words.Tint, streak.Tint) = (letters, behind);
}
