/*
 * Builds one chat line and runs it from sliding in to fading out. Make creates the widgets once;
 * SetData fills them for a message, measures the line and restarts both timers. The panel then
 * stacks its rows by Height through PlaceAt, so SetData has to come first. Frame moves and fades
 * the row and finally gives it back to the panel, which reuses it: whatever a message may change
 * must be set again in SetData.
 */
namespace Cindervale;

/// <summary>One line of the chat: who says it, and what. It fades when it has been there for a while.</summary>
public sealed class ChatPanelRow : CinderBehaviour
{
    private const float rowDuration_visible = 9f, rowDuration_fadingOut = 1.2f; // seconds
    private const float SlideDuration = 0.2f, SlideFrom = 60f;
    private const float TagHeight = 28f, BesideName = 10f, AfterTag = 12f; // canvas units
    private const int FontSize = 18;

    /// <summary>
    /// Unscaled, so lines go on fading when game time is slowed or stopped.
    /// </summary>
    private readonly Timer timer = new() { useUnscaledTime = true };
    private readonly Timer sliding = new() { useUnscaledTime = true };
    private ChatPanel panel = null!;
    private UIRect rect = null!;
    private UIGroup canvasGroup = null!;
    private UIImage nameBackgroundImage = null!, streak = null!;
    private UIText text_name = null!, text_message = null!, text_extraLoot = null!;
    private ChatPanelRowState state;
    /// <summary>
    /// Kept from PlaceAt, because the slide places the row again in later frames.
    /// </summary>
    private float y;

    public float Height { get; private set; }

    public static ChatPanelRow Make(UIRect parent, ChatPanel panel)
    {
        var rect = UIRect.Make("line", parent);
        var streak = Widgets.Image("shade", rect, "ui/streak", Widgets.Ink.WithAlpha(0.7f));
        var background = Widgets.Image("who", rect, "ui/tag");
        var name = Widgets.Label("name", background.Rect, 16);
        (name.Outline, name.Wraps) = (new UIOutline(Widgets.Ink, 2f), false);
        var row = new ChatPanelRow
        {
            panel = panel,
            rect = rect,
            canvasGroup = rect.Object.Add<UIGroup>(),
            streak = streak,
            nameBackgroundImage = background,
            text_name = name,
            text_message = Line("message"),
            text_extraLoot = Line("thing"),
        };
        return rect.Object.Add(row);

        UIText Line(string name)
        {
            var line = Widgets.Label(name, rect, FontSize, UIAlign.UpperLeft);
            line.Outline = new UIOutline(Widgets.Ink, 2.5f);
            return line;
        }
    }

    internal void SetData(in ChatPanel.Said said, bool animate)
    {
        var line = said.Line;
        // Uses the name stored with the line, so it still works after the sender has left. Lines
        // of the game get the fallback too, but do not show it.
        string sender = said.CachedPlayerName is { Length: > 0 } name ? UIText.Plain(name, PlayerStruct.MaxNameLength) : "<UnknownPlayer>";
        var profile = ChatPanelMessageProfile.Of(line.type);
        // An emote gets no tag, as its profile has no NameID; its sender goes into the words
        // instead. "/me waves" arrives as "waves" and reads as the name followed by "waves".
        string label = line.type == ChatPanelMessageType.PlayerMessage ? sender : profile.NameID.Length > 0 ? GetString(profile.NameID) : "";
        // Cut and made plain before the sender is put in front, so the name takes nothing from the
        // length allowed for the message.
        string words = profile.AllowRichText ? line.message : UIText.Plain(line.message, ChatPanelMessageStruct.MessageMaxLength);
        if (line.type == ChatPanelMessageType.PlayerCustomEmote)
            words = sender + " " + words;

        float x = 0f;
        nameBackgroundImage.Object.Active = label.Length > 0;
        if (label.Length > 0)
        {
            nameBackgroundImage.Tint = line.IsSaidByPlayer
                ? db.GetCouchCoopPlayerProfile(said.ColorID).creatureLabelBackgroundColor
                : profile.NameBackground;
            text_name.Text = label;
            // A name 60 wide gives a tag of 60 + 2 * 10 = 80, and the words start at x = 80 + 12 =
            // 92.
            float width = text_name.PreferredWidth + 2f * BesideName;
            nameBackgroundImage.Rect.Place(Vector2.UnitY, Vector2.Zero, new Vector2(width, TagHeight));
            x = width + AfterTag;
        }

        // Long lines wrap behind the name.
        text_message.Tint = profile.MessageColor;
        text_message.Text = words;
        // What the tag leaves of the parent's width: 440 - 92 = 348 in the example above, or all
        // 440 without a tag.
        float room = ((UIRect)rect.Object.Parent!.Get<UIRect>()!).Width - x;
        float height = MathF.Max(TagHeight, text_message.HeightAt(room));
        text_message.Rect.Place(Vector2.UnitY, new Vector2(x, -3f), new Vector2(room, height));
        // Set both ways, since a reused row may still show the second text of its last message.
        text_extraLoot.Object.Active = line.extraLootString.HasLength();
        if (text_extraLoot.Object.Active)
        {
            (text_extraLoot.Text, text_extraLoot.Tint) = (line.extraLootString!, line.extraLootColor);
            // Placed with the height of the message alone, then added to it: below a message 28
            // high it starts at -28, and the row becomes 56 high.
            text_extraLoot.Rect.Place(Vector2.UnitY, new Vector2(x, -height), new Vector2(room, TagHeight));
            height += TagHeight;
        }

        Height = height;
        // Reaches 60 beyond the line on either side, hence 120 more width. The smaller value
        // counts because the preferred width of a long text can exceed the room in which it wraps.
        streak.Rect.Place(new Vector2(0f, 0.5f), new Vector2(-60f, 0f), new Vector2(MathF.Min(room, text_message.PreferredWidth) + x + 120f, height + 8f));
        (state, canvasGroup.Alpha) = (ChatPanelRowState.Visible, 1f);
        timer.SetNewDuration(rowDuration_visible);
        // Lines shown again when the box opens are not animated and stand in place at once.
        sliding.SetNewDuration(animate ? SlideDuration : 0f);
    }

    /// <summary>
    /// Called again whenever the panel restacks; a slide under way keeps its progress and just
    /// continues at the new height.
    /// </summary>
    public void PlaceAt(float newY)
    {
        y = newY;
        Slide();
    }

    private void Slide() =>
        rect.Place(Vector2.Zero, new Vector2(sliding.IsDone ? 0f : SlideFrom * sliding.PercentageRemainingSmoothStep, y), new Vector2(0f, Height));

    public override void Frame()
    {
        if (sliding.HasDuration)
        {
            // Placed once more in the frame in which the timer ends, so the row lands exactly at
            // 0; the reset then stops further placing.
            Slide();
            if (sliding.IsDone)
                sliding.Reset();
        }

        canvasGroup.Alpha = state == ChatPanelRowState.FadingOut ? timer.PercentageRemainingSmoothStep : 1f;
        if (!timer.IsDone)
            return;
        // The timer serves both stages. Its first end, after 9 seconds, starts the fade below; its
        // second, 1.2 seconds later, ends the row's stay.
        if (state == ChatPanelRowState.FadingOut)
        {
            // Leaves at once, as the lines below would start another fade on a row that is already
            // back in the pool.
            panel.ReturnToPool(this);
            return;
        }

        state = ChatPanelRowState.FadingOut;
        timer.SetNewDuration(rowDuration_fadingOut);
    }
}
