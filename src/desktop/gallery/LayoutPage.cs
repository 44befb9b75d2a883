/*
 * Builds a screen on which many sizes come from contents: layout components share out room among
 * children, and fitters take over the size that a column or row asks for. Build sets up the HUD
 * camera and a scaled canvas, then hangs four groups on it. Two of the helpers hand back what has
 * to change later, the notice's text and the column of rows, and Playing gets both. From then on
 * Playing writes words, scrolls the rows and sets the UI scale by keys, while Running moves the
 * stripes on its own.
 */
namespace Cindervale.Desktop;

/// <summary>A notice whose size follows from its words, a list behind a mask, bars, and the same words in many writings.</summary>
internal static class LayoutPage
{
    private static readonly Color cream = Color.Hex("#fffdf4"), ink = Color.Hex("#1a0f22"), ember = Color.Hex("#ffc46b");

    public static void Build()
    {
        var eye = new SceneObject("HUD camera").Add(new Camera { Size = 5f, Background = Color.Hex("#17343d") });
        UICanvas.HudCamera = eye;
        var canvas = new SceneObject("canvas").Add(new UICanvas());
        canvas.Object.Add(new UIScaler());
        Easel.Explain(canvas, "layout");

        var notice = AddNotice(canvas.Object);
        var list = AddList(canvas.Object);
        AddBars(canvas.Object);
        AddWritings(canvas.Object);
        canvas.Object.Add(new Playing { story = notice, list = list });
    }

    private static UIText AddNotice(SceneObject into)
    {
        // The frame grows with the column of things inside it, and the column with every text.
        var panel = UIRect.Make("notice", into).Place(new Vector2(0.5f), new Vector2(-14f, 0f), new Vector2(490f, 1f));
        panel.Object.Add(Show("ui/alert"));
        panel.Object.Add(new UILayoutVertical
        {
            Padding = new UIEdges(48f, 48f, 64f, 44f),
            Spacing = 16f,
            ControlsWidths = true,
            ControlsHeights = true,
            FillsWidth = true,
            Align = UIAlign.UpperCentre,
        });
        // Takes over the column's preferred height, so the 1 given to Place does not last. Only
        // Vertical is set, so the width stays 490 and a longer story makes the notice taller, not
        // wider.
        panel.Object.Add(new UIFitter { Vertical = UIFit.Preferred });

        // Empty until Playing writes the first words on its first frame.
        var story = Write(panel.Object, "", 20);
        story.Align = UIAlign.UpperCentre;
        story.LineSpacing = 1.1f;

        var shelf = UIRect.Make("shelf", panel);
        // Five cells of 72 and four gaps of 10 make a row 400 wide. A sixth good would open a
        // second row and so heighten the notice.
        shelf.Object.Add(new UILayoutGrid { CellSize = new Vector2(72f), Spacing = new Vector2(10f), Columns = 5, Align = UIAlign.UpperCentre });
        // Colours and pictures belong together by index. The loop counts the goods, so there must
        // be at least as many tiers, or tiers[i] throws.
        string[] tiers = ["#b8b2a6", "#7bc558", "#4aa8e8", "#b06cf0", "#ff9b2f"];
        string[] goods = ["ui/hud_heart", "ui/hud_soul", "ui/hud_key", "ui/hud_potion", "ui/hud_kitten"];
        for (int i = 0; i < goods.Length; i++)
        {
            var slot = UIRect.Make("slot", shelf);
            slot.Object.Add(Show("ui/slot")).Tint = Color.Hex(tiers[i]);
            // An edge of 14 on each side leaves 44 of the slot's 72 for the picture.
            var good = UIRect.Make("good", slot).Stretch(new UIEdges(14f)).Object.Add(Show(goods[i]));
            good.KeepsAspect = true;
        }

        var buttons = UIRect.Make("buttons", panel);
        buttons.Object.Add(new UILayoutHorizontal { Spacing = 20f, ControlsWidths = true, ControlsHeights = true, Align = UIAlign.Centre });
        foreach (var label in new[] { "Open the gate", "Stay" })
        {
            var button = UIRect.Make("button", buttons);
            button.Object.Add(Show("ui/button"));
            // The padding around the label gives the button its size, so "Stay" comes out narrower
            // than "Open the gate".
            button.Object.Add(new UILayoutHorizontal { Padding = new UIEdges(28f, 18f), ControlsWidths = true, ControlsHeights = true });
            var words = Write(button.Object, label, 20);
            words.Font = UIFont.Bold;
            words.Shadow = new UIShadow(ink, new Vector2(0f, -2f));
        }

        var ribbon = UIRect.Make("ribbon", panel).Place(new Vector2(0.5f, 1f), new Vector2(0f, 30f), new Vector2(1f, 72f));
        // Without this the column would stack the ribbon below the buttons and count it in the
        // notice's height. Left out, it stays at the top edge, raised by 30.
        ribbon.IgnoresLayout = true;
        ribbon.Object.Add(new UILayoutHorizontal { Padding = new UIEdges(84f, 84f, 13f, 0f), ControlsWidths = true, ControlsHeights = true });
        // Only the width follows the heading; the height of 72 from Place stays.
        ribbon.Object.Add(new UIFitter { Horizontal = UIFit.Preferred });
        ribbon.Object.Add(Show("ui/ribbon"));
        var heading = Write(ribbon.Object, "The vale is burning!", 22);
        heading.Font = UIFont.Heading;
        heading.Align = UIAlign.Centre;
        heading.Outline = new UIOutline(ink, 2f);
        return story;
    }

    /// <summary>
    /// Returns the moving column and not the panel, because scrolling shifts that column behind the
    /// mask.
    /// </summary>
    private static UIRect AddList(SceneObject into)
    {
        var panel = UIRect.Make("list", into).Place(Vector2.Zero, new Vector2(24f, 24f), new Vector2(340f, 520f));
        panel.Object.Add(Show("ui/panel"));
        // The edges leave an opening of 296 by 476. Fourteen rows of 56 with 13 gaps of 6 need
        // 862, so 386 of the column is hidden at a time.
        var opening = UIRect.Make("opening", panel).Stretch(new UIEdges(22f));
        opening.Object.Add<UIMask>();
        // Anchored along the whole top edge with the pivot at the top: the width follows the
        // opening, and the fitter lets the column grow downwards from a fixed upper end.
        var rows = UIRect.Make("rows", opening);
        (rows.AnchorMin, rows.AnchorMax, rows.Pivot, rows.SizeDelta) = (new Vector2(0f, 1f), Vector2.One, new Vector2(0.5f, 1f), Vector2.Zero);
        // Heights are not controlled here, so each row keeps the 56 it gets from Place, while its
        // width of 1 gives way to that of the column.
        rows.Object.Add(new UILayoutVertical { Spacing = 6f, ControlsWidths = true, FillsWidth = true });
        rows.Object.Add(new UIFitter { Vertical = UIFit.Preferred });
        for (int i = 1; i <= 14; i++)
        {
            var row = UIRect.Make("row", rows).Place(new Vector2(0f, 1f), Vector2.Zero, new Vector2(1f, 56f));
            row.Object.Add(Show(i == 2 ? "ui/row_chosen" : "ui/row"));
            // Name and worth both cover the whole row and stay apart only by their alignment, left
            // and right.
            var name = Write(row.Object, $"Helmet of Embers\n<size=13><color=#a4894e>Level {i}</color> ★★★</size>", 17);
            name.Rect.Stretch(new UIEdges(18f, 18f, 0f, 0f));
            name.Align = UIAlign.MiddleLeft;
            // The invariant culture fixes the comma as separator, as in 1,250 or 17,500, whatever
            // the system's language.
            var worth = Write(row.Object, (i * 1250).ToString("N0", System.Globalization.CultureInfo.InvariantCulture), 20);
            worth.Rect.Stretch(new UIEdges(18f, 18f, 0f, 0f));
            worth.Align = UIAlign.MiddleRight;
            worth.Font = UIFont.Heading;
            worth.Tint = ember;
        }

        return rows;
    }

    private static void AddBars(SceneObject into)
    {
        var bars = UIRect.Make("bars", into).Place(new Vector2(0f, 1f), new Vector2(24f, -24f), new Vector2(340f, 130f));
        // Controls neither widths nor heights, so the bars keep their own 340 by 36. Three of them
        // with two gaps of 8 take 124 of the 130.
        bars.Object.Add(new UILayoutVertical { Spacing = 8f });
        foreach (var (tint, amount) in new[] { ("#f0374a", 0.7f), ("#b06cf0", 0.35f) })
        {
            var bar = UIRect.Make("bar", bars).Place(new Vector2(0f, 1f), Vector2.Zero, new Vector2(340f, 36f));
            bar.Object.Add(Show("ui/bar_frame"));
            // Inside the frame's edge of 9 the filling is 322 wide. It keeps that size and is cut
            // off by FillAmount: at 0.7 about 225 shows, from the left.
            var filling = UIRect.Make("filling", bar).Stretch(new UIEdges(9f)).Object.Add(Show("ui/bar_plain"));
            (filling.Tint, filling.Fill, filling.FillAmount) = (Color.Hex(tint), UIFill.FromLeft, amount);
        }

        var waiting = UIRect.Make("bar", bars).Place(new Vector2(0f, 1f), Vector2.Zero, new Vector2(340f, 36f));
        waiting.Object.Add(Show("ui/bar_frame"));
        var stripes = UIRect.Make("stripes", waiting).Stretch(new UIEdges(9f)).Object.Add(Show("ui/progress_stripe"));
        stripes.Repeats = true;
        // Has to sit on the same object as the image, which Running looks up there.
        stripes.Object.Add(new Running());

        var clock = UIRect.Make("clock", into).Place(new Vector2(0f, 1f), new Vector2(390f, -30f), new Vector2(90f)).Object.Add(Show("ui/medal_gold"));
        (clock.Fill, clock.FillAmount) = (UIFill.Clockwise, 0.7f);
    }

    private static void AddWritings(SceneObject into)
    {
        var page = UIRect.Make("writings", into).Place(new Vector2(1f, 0.5f), new Vector2(-24f, 0f), new Vector2(380f, 1f));
        page.Object.Add(Show("ui/panel"));
        page.Object.Add(new UILayoutVertical { Padding = new UIEdges(30f), Spacing = 10f, ControlsWidths = true, ControlsHeights = true, FillsWidth = true });
        // The page's height follows its lines, so a writing can be added below without touching a
        // size.
        page.Object.Add(new UIFitter { Vertical = UIFit.Preferred });
        foreach (int size in new[] { 12, 14, 16, 20 })
            Write(page.Object, $"Kätzchen, où ça? Łódź, Ağrı {size}", size);
        Write(page.Object, "Котята спят у огненного озера.", 18);
        Write(page.Object, "小猫在火湖边睡着了、一点也不担心。", 18);
        Write(page.Object, "• ★ ◀ ▶ ↑ ↓ → ← » <color=#7bc558>+15 %</color> <color=#ff4a2e>-3</color>", 18);
        var outlined = Write(page.Object, "Outline Жар 1,250", 30);
        outlined.Outline = new UIOutline(ink, 3f);
        outlined.Tint = ember;
        var bevelled = Write(page.Object, "Bevel", 40);
        (bevelled.Font, bevelled.Bevel, bevelled.Tint) = (UIFont.Bold, new UIBevel(cream, Color.Hex("#8a4238"), 1.5f), Color.Hex("#f07a28"));
        var slanted = Write(page.Object, "Slanted label", 22);
        slanted.Slant = UISlant.Lean(4f);
        // Same font, size and outline as the Cyrillic line below, so that the two can be compared.
        var heading = Write(page.Object, "Level 27 +3%", 34);
        (heading.Font, heading.Outline) = (UIFont.Heading, new UIOutline(ink, 3f));
        var foreign = Write(page.Object, "Уровень 27", 34);
        (foreign.Font, foreign.Outline) = (UIFont.Heading, new UIOutline(ink, 3f));
    }

    private static UIImage Show(string picture) => new() { Picture = Pictures.Get(picture) };

    /// <summary>
    /// Each text gets an object of its own under the given one. Callers override font, tint or
    /// alignment on the returned text.
    /// </summary>
    private static UIText Write(SceneObject into, string words, int size) =>
        UIRect.Make("text", into).Object.Add(new UIText { Text = words, FontSize = size, Tint = cream });

    /// <summary>Lets the stripes of a bar run.</summary>
    private sealed class Running : Component
    {
        /// <summary>
        /// Worked out from the whole time and not added up frame by frame, so no error gathers: the
        /// offset falls by 1 every 0.8 seconds. Unscaled time keeps it independent of the game's
        /// pace.
        /// </summary>
        public override void Frame() => Object.Get<UIImage>()!.RepeatOffset = new Vector2(-Clock.UnscaledTime / 0.8f, 0f);
    }

    /// <summary>Writes the notice word by word, and listens to the keys that the page names.</summary>
    private sealed class Playing : Component
    {
        /// <summary>
        /// Split at spaces into 27 words, so a tag must not contain a space itself. A coloured or
        /// enlarged phrase may span words, and its closing tag then comes only with the last of
        /// them.
        /// </summary>
        private const string Story = "Three <color=#ffc46b>kittens</color> are still beyond the <color=#ff4a2e>lake of fire</color>. "
            + "Whoever goes now will meet the <size=26>horned lady</size> at the gate, and she has not slept for days.";

        private static readonly (KeyCode Key, float Scale)[] scales = [(KeyCode.Digit1, 100f), (KeyCode.Digit2, 125f), (KeyCode.Digit3, 150f)];
        private static readonly string[] words = Story.Split(' ');

        public UIText story = null!;
        public UIRect list = null!;
        private int shown = 14;

        public override void FirstFrame() => story.Text = string.Join(' ', words.Take(shown));

        public override void Frame()
        {
            foreach (var (key, scale) in scales)
            {
                if (Keys.WentDown(key))
                    UIScaler.UIScale = scale;
            }
            if (Keys.WentDown(KeyCode.Space))
            {
                // Runs from 1 to the number of words and begins again: 14 becomes 15, and 27
                // becomes 1. The text is therefore never empty.
                shown = shown % words.Length + 1;
                story.Text = string.Join(' ', words.Take(shown));
            }
            // Down wins when both keys are held. A positive step lifts the column and brings lower
            // rows into the opening, 400 units a second.
            float step = Keys.IsHeld(KeyCode.Down) ? 400f : Keys.IsHeld(KeyCode.Up) ? -400f : 0f;
            list.AnchoredPosition += new Vector2(0f, step * Clock.UnscaledDelta);
        }
    }
}
