/*
 * Builds and runs one bar that stands above the rows of a menu page and shows a legend and the
 * chosen filter. Make creates the widgets, SetFilterGroup then ties the bar to its group and page,
 * and OnPlaced sets its place, size and action. The text is read from the group only when
 * UpdateText runs. Later bars hang on the bar before them, so bars must be placed from left to
 * right. The menu tells a bar when it becomes current or stops being so, and that switches the
 * glow.
 */
namespace Cindervale;

/// <summary>A bar above the rows: what the choice is about, and what is chosen. The menu places one after the other.</summary>
public sealed class CanvasMenuFilter : CinderBehaviour
{
    public const float Height = 30f;
    /// <summary>
    /// SetFontSize does not hold its argument to this range; at these two sizes the legend comes
    /// out at 11 and 9.
    /// </summary>
    internal const int FontSize = 15, SmallestFontSize = 11;
    private const float Gap = 13f; // between two bars
    private const float Thin = 0.7f; // the edges of the track are drawn finer than those of sliders
    private const float LegendDuration = 0.135f; // seconds

    private static readonly Color muted = Color.Hex("#a48fbb");
    private static readonly SoundEffectProfile filterClickSoundProfile = new("filter_on");

    public Category? parentCategory;
    /// <summary>
    /// Null until SetFilterGroup has run, and UpdateText needs it.
    /// </summary>
    public FilterGroup filterGroup = null!;

    /// <summary>Opens the choices.</summary>
    public Action? action;

    private UIRect rectTransform = null!;
    private UIImage glow = null!;
    private Scaler glowScaler = null!;
    private AnchoredPositionLerper legendPositionLerper = null!;
    private UIText text_legend_hidden = null!, text_legend_visible = null!, text_content = null!;
    /// <summary>
    /// A positive minimum width marks the bar that fills the list; -1 leaves the width to the
    /// content.
    /// </summary>
    private UISizeWish width = null!;

    /// <summary>Lies under the mouse.</summary>
    public UIImage mouseHoverGlow = null!;

    public static CanvasMenuFilter Make(string name, UIRect parent)
    {
        var whole = Widgets.Group(name, parent, new Vector2(0f, 1f), Vector2.Zero, new Vector2(300f, Height));
        var bar = new CanvasMenuFilter { rectTransform = whole };
        var track = Widgets.Image("track", whole, "ui/slider_track");
        track.Rect.IgnoresLayout = true;
        // The track is laid out larger and then scaled back, so that only its edges get thinner.
        // With Thin at 0.7 the anchors run from about -0.21 to 1.21, which is 1.43 times the bar,
        // and 1.43 times 0.7 is the bar's own size again. Anchors and scale must therefore use the
        // same value.
        track.Rect.AnchorMin = new Vector2(0.5f - 0.5f / Thin);
        track.Rect.AnchorMax = new Vector2(0.5f + 0.5f / Thin);
        track.Object.LocalScale = new Vector2(Thin);
        bar.mouseHoverGlow = Widgets.Image("hovered", whole, "ui/focus", CanvasMenu.hoverColor);
        bar.mouseHoverGlow.Rect.Stretch(new UIEdges(-2f)).IgnoresLayout = true;
        bar.glow = Widgets.Image("focus", whole, "ui/focus", Widgets.Ember);
        bar.glow.Rect.Stretch(new UIEdges(-5f)).IgnoresLayout = true;
        bar.glowScaler = bar.glow.Object.Add(new Scaler { scaleA = new Vector2(1.05f, 1.2f), scaleB = Vector2.One, duration = 0.12f });
        // Unscaled time lets the glow move even while game time is slowed or stopped.
        bar.glowScaler.timer.useUnscaledTime = true;

        whole.Object.Add(new UILayoutHorizontal
        {
            Padding = new UIEdges(12f, 30f, 0f, 0f),
            Spacing = 8f,
            ControlsWidths = true,
            ControlsHeights = true,
            FillsHeight = true,
            Align = UIAlign.MiddleLeft,
        });
        // The bar grows with its legend and content. Track, glows and arrow ignore the layout and
        // so add no width.
        whole.Object.Add(new UIFitter { Horizontal = UIFit.Preferred });
        bar.width = whole.Object.Add(new UISizeWish());

        // An unseen legend holds the room; the one that is read may move in it.
        bar.text_legend_hidden = Legend(whole);
        // The default colour has no opacity: the text is laid out but not seen.
        bar.text_legend_hidden.Tint = default;
        // As a child of the unseen legend it is no part of the bar's own row, so sliding it from
        // -6 to 0 pushes nothing aside.
        bar.text_legend_visible = Legend(bar.text_legend_hidden.Rect);
        bar.text_legend_visible.Rect.Stretch();
        bar.text_legend_visible.Align = UIAlign.MiddleRight; // beside what is chosen
        bar.legendPositionLerper = bar.text_legend_visible.Object.Add(
            new AnchoredPositionLerper { rectTransform = bar.text_legend_visible.Rect, xA = -6f, xB = 0f });
        bar.legendPositionLerper.timer.useUnscaledTime = true;

        bar.text_content = Widgets.Label("content", whole, FontSize, UIAlign.MiddleLeft);
        (bar.text_content.Font, bar.text_content.Wraps) = (UIFont.Bold, false);
        var arrow = Widgets.Image("arrow", whole, "ui/arrow", Color.Hex("#ffc145"));
        // With its pivot in the middle, the arrow covers 10 to 22 from the right edge, inside the
        // 30 that the padding keeps free. The middle pivot also lets it turn on the spot.
        arrow.Rect.Place(new Vector2(1f, 0.5f), new Vector2(-16f, 0f), new Vector2(12f)).IgnoresLayout = true;
        arrow.KeepsAspect = true;
        arrow.Rect.Pivot = new Vector2(0.5f);
        arrow.Object.LocalAngle = -90f;
        bar.mouseHoverGlow.Object.Active = bar.glow.Object.Active = false;
        return whole.Object.Add(bar);

        static UIText Legend(UIRect parent)
        {
            var legend = Widgets.Label("legend", parent, 11, UIAlign.MiddleLeft, muted);
            (legend.Font, legend.Wraps) = (UIFont.Bold, false);
            return legend;
        }
    }

    /// <summary>
    /// Links both ways: the bar knows its group, and the group knows the bar that shows it now.
    /// </summary>
    public void SetFilterGroup(FilterGroup newFilterGroup, Category forCategory)
    {
        (filterGroup, parentCategory) = (newFilterGroup, forCategory);
        newFilterGroup.parentMenuFilter = this;
        UpdateText();
    }

    /// <summary>
    /// A choice changed in the group appears on the bar only after this has run.
    /// </summary>
    public void UpdateText() => SetText(filterGroup.Legend, filterGroup.CurrentFilter.NameForTopDisplay, filterGroup.Legend_HiddenText_LongestLength);

    private void SetText(string legend, string content, string legend_hidden)
    {
        // Both legends are put in capitals, since the room held must be measured in the letters
        // that are read.
        text_legend_hidden.Text = legend_hidden.InCapitals();
        text_legend_visible.Text = legend.InCapitals();
        text_content.Text = content;
    }

    internal void SetFontSize(int size)
    {
        const int LegendIsSmaller = 4;
        text_content.FontSize = size;
        // Both legends need the same size or the held room would not fit. Size 15 gives 11; size
        // 11 would give 7 and is raised to 9.
        text_legend_hidden.FontSize = text_legend_visible.FontSize = Math.Max(size - LegendIsSmaller, 9);
    }

    /// <summary>The menu has put it in its place: the first one on the left, the others each on the one before.</summary>
    public void OnPlaced(CanvasMenuFilter? previous)
    {
        // An action of the right kind is kept when the bar is placed again; anything else is
        // replaced.
        if (action is not Action_ShowContextMenuForFilterGroup)
            action = new Action_ShowContextMenuForFilterGroup(this);
        OnStoppedBeingCurrentMenuFilter();
        SetFontSize(FontSize);
        rectTransform.Pivot = new Vector2(0f, 1f);
        // A later bar starts at the right edge of the one before, so it moves along when that one
        // changes its width.
        rectTransform.AnchorMin = rectTransform.AnchorMax = new Vector2(previous == null ? 0f : 1f, 1f);
        rectTransform.AnchoredPosition = new Vector2(previous == null ? 0f : Gap, 0f);
        // Otherwise the layout of the bar before would line this one up among its own legend and
        // content.
        rectTransform.IgnoresLayout = previous != null;
        width.MinimumWidth = previous == null ? canvasMenu.ListWidth - 6f : -1f; // alone, it lies over the whole list
        // The bar before is no longer alone and shrinks to its content. Placing the first bar
        // again after the second would widen it once more.
        if (previous != null)
            previous.width.MinimumWidth = -1f;
    }

    /// <summary>The list has another width now.</summary>
    public void FitList()
    {
        // Bars that share the line carry -1 and are left as they are.
        if (width.MinimumWidth > 0f)
            width.MinimumWidth = canvasMenu.ListWidth - 6f;
    }

    public bool InputIsInsideMenuFilter(Vector2 pixel) => rectTransform.PixelBox.Contains(pixel);

    public void OnBecameCurrentMenuFilter()
    {
        // The page remembers which bar was current. IndexOf gives -1 if the menu's list does not
        // hold this bar.
        if (parentCategory != null)
            parentCategory.lastMenuFilterIndex = canvasMenu.currentMenuFilters.IndexOf(this);
        glow.Object.Active = true;
        AnimateMenuFilter();
        filterClickSoundProfile.PlaySoundEffect();
    }

    /// <summary>
    /// The index remembered by the page stays as it was.
    /// </summary>
    public void OnStoppedBeingCurrentMenuFilter() => glow.Object.Active = false;

    public void AnimateMenuFilter()
    {
        glowScaler.BeginScaling();
        legendPositionLerper.BeginLerping(LegendDuration);
    }
}
