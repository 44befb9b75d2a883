namespace Cindervale;

/// <summary>A tab above the menu. It measures from the top of a lit one to where that overlaps the frame; resting ones end at the frame's edge.</summary>
public sealed class Tab : CinderBehaviour
{
    public const float DefaultWidth = 80f;
    public const int DefaultFontSize = 14;
    public const float Height = 64f;

    // Units that a resting tab is lower at its top, and shorter at its foot.
    private const float RestsLower = 8f;
    private const float EndsEarlier = 9f;

    private const float BelowName = 5f, BelowRestingName = 10f; // letters that reach down end before the frame
    private const float BesideName = 20f, BesideLitName = 28f; // a lit one has a thicker edge

    private static readonly Color cream = Widgets.Cream;
    private static readonly Color muted = Color.Hex("#a48fbb");
    private static readonly Color restingImage = new(0.82f, 0.76f, 0.9f);

    private TabProfile? profile;
    private float usualWidth = DefaultWidth, widthOfName;
    private UIRect rectTransform = null!;
    private UIImage image = null!;
    private UIText text = null!;
    private UIImage activeContainer = null!, inactiveContainer = null!, brightAndFocusedContainer = null!;
    private Scaler scaler = null!;

    /// <summary>Lies under the mouse.</summary>
    public UIImage mouseHoverGlow = null!;

    public static Tab Make(string name, UIRect parent)
    {
        var whole = Widgets.Group(name, parent, new Vector2(0f, 1f), Vector2.Zero, new Vector2(DefaultWidth, Height));
        var atRest = new UIEdges(0f, 0f, RestsLower, EndsEarlier);
        var tab = new Tab { rectTransform = whole, inactiveContainer = Widgets.Image("resting", whole, "ui/tab") };
        tab.inactiveContainer.Rect.Stretch(atRest);
        tab.mouseHoverGlow = Widgets.Image("hovered", whole, "ui/tab_chosen", Color.White.WithAlpha(0.4f));
        tab.mouseHoverGlow.Rect.Stretch(atRest);
        tab.activeContainer = Widgets.Image("lit", whole, "ui/tab_chosen");
        tab.brightAndFocusedContainer = Widgets.Image("focused", whole, "ui/focus", Widgets.Ember);
        tab.brightAndFocusedContainer.Rect.Stretch(new UIEdges(-4f));

        var content = UIRect.Make("content", whole).Stretch();
        tab.scaler = content.Object.Add(new Scaler { scaleA = new Vector2(1.15f), scaleB = Vector2.One, duration = 0.12f });
        tab.scaler.timer.useUnscaledTime = true;
        tab.image = Widgets.Image("picture", content, null);
        tab.image.KeepsAspect = true;
        tab.text = Widgets.Label("name", content, DefaultFontSize);
        tab.text.Wraps = false;
        tab.text.Rect.Place(new Vector2(0.5f, 0f), new Vector2(0f, BelowName), new Vector2(DefaultWidth, 24f));
        tab.mouseHoverGlow.Object.Active = tab.brightAndFocusedContainer.Object.Active = tab.activeContainer.Object.Active = false;
        return whole.Object.Add(tab);
    }

    public TabProfile? Profile => profile;
    public TabID ID => profile?.tabID ?? TabID.Null;

    /// <summary>The keys are here, and not on the rows.</summary>
    public bool IsBrightAndFocused => brightAndFocusedContainer.Object.Active;
    public bool ActiveContainerIsActive => activeContainer.Object.Active;

    private void Widen()
    {
        rectTransform.Width = MathF.Max(usualWidth, widthOfName + (ActiveContainerIsActive ? BesideLitName : BesideName));
        text.Rect.AnchoredPosition = new Vector2(0f, ActiveContainerIsActive ? BelowName : BelowRestingName);
        image.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, ActiveContainerIsActive ? -11f : -13f), new Vector2(ActiveContainerIsActive ? 26f : 21f));
    }

    public bool InputIsInsideTab(Vector2 pixel) => rectTransform.PixelBox.Contains(pixel);

    public void SetProfile(TabProfile newProfile)
    {
        profile = newProfile;
        image.Picture = newProfile.sprite;
        UpdateTabText();
    }

    public void UpdateTabText()
    {
        const float MarginsOfWideOnes = 34f;
        if (profile == null)
            return;
        var font = text.Font;
        (text.Text, text.Font) = (profile.TabName, UIFont.Bold); // as while it is lit
        widthOfName = text.PreferredWidth;
        usualWidth = profile.customWidth > 0 ? MathF.Max(profile.customWidth, widthOfName + MarginsOfWideOnes) : DefaultWidth;
        text.Font = font;
        Widen();
    }

    /// <param name="litTab">That of the page which is shown.</param>
    /// <param name="animate">Lets it pop, if the player wants lively menus.</param>
    /// <param name="makeBrightAndFocusedIfNeeded">For remotes that have no buttons to change tabs.</param>
    public void SetColors(TabID litTab, bool animate, bool makeBrightAndFocusedIfNeeded)
    {
        bool isLit = ID == litTab;
        activeContainer.Object.Active = isLit;
        inactiveContainer.Object.Active = !isLit;
        brightAndFocusedContainer.Object.Active = isLit && makeBrightAndFocusedIfNeeded && canvasMenu.CurrentPlayer is null or { InputDeviceIsTvRemote: true };
        (image.Tint, text.Tint, text.Font) = isLit ? (Color.White, cream, UIFont.Bold) : (restingImage, muted, UIFont.Regular);
        Widen();
        if (isLit && animate && app.options.menuAnimations.IsEnabled)
            scaler.BeginScaling();
        else
            scaler.ResetScale();
    }
}
