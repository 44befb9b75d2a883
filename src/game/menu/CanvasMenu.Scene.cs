namespace Cindervale;

// What the menu is made of, and where it lies: a copper frame in the dark, tabs above it, buttons below. The canvas measures 1280 by 720 where the player's UI
// scale is 100 per cent; larger scales leave less of it, and the frame holds fewer rows. The page on the right has a file of its own.
public sealed partial class CanvasMenu
{
    // From the upper edge of the container to the panels. Filters and the line about the cloud need room above them.
    public const float TOP_PADDING = 64f;
    public const float TOP_PADDING_IF_FILTERS_ARE_SHOWING = 105f;
    public const float TOP_PADDING_IF_CLOUD_SYNC_INFO_IS_SHOWING = 98f;

    // How the panels lie between their anchors, a third of the width and the rest.
    public const float LEFT_PANEL_DEFAULT_ANCHORED_POSITION_X = 0f;
    public const float LEFT_PANEL_DEFAULT_SIZE_DELTA_X = 14f;
    public const float RIGHT_PANEL_DEFAULT_ANCHORED_POSITION_X = 29f;
    public const float RIGHT_PANEL_DEFAULT_SIZE_DELTA_X = -29f;
    public static readonly Vector2 AnchorBetweenPanels = new(0.333f, 0f);

    public const int pageXOfY_fontSize = 14;
    private const float BelowContainer = 74f; // the buttons
    private const float RowSpacing = 4f;

    private const float AboveHeading = 2f; // that a list begins with
    private const float BelowLastRow = 3f; // at least, above the frame

    /// <summary>What lies over what. The chosen row points over the edge of its list, and the frame hides the ends of everything.</summary>
    internal const int Order_RightPanel = 1, Order_LeftPanel = 2, Order_Rows = 3, Order_ChosenRow = 4, Order_Frame = 5;

    public static readonly Color plateColor = Color.Hex("#2c1d3f"); // behind the page on the right
    public static readonly Color mutedColor = Color.Hex("#a48fbb"); // legends, and tabs at rest
    public static readonly Color valueColor = Color.Hex("#ffcc5e"); // what can be changed
    public static readonly Color hoverColor = Widgets.Lilac.WithAlpha(0.55f); // around what lies under the mouse
    public static readonly Color goldColor = Color.Hex("#ffc145");

    #region The whole

    public UICanvas canvas = null!;

    /// <summary>Darkest beside the frame, and slides with it.</summary>
    public UIImage blackOverlay = null!;
    public UIRect slidingContainer = null!;
    public CanvasMenuWidthEnforcer widthEnforcer = null!;

    /// <summary>Everything that a page shows hangs in it.</summary>
    public UIRect container = null!;

    public readonly List<CanvasMenuPanel> menuPanels = [];
    public CanvasMenuPanel menuPanel_left = null!, menuPanel_right = null!;

    // Pages without a list. Whoever builds such a page fills its panel.

    #endregion

    #region The list

    /// <summary>Beside a page. Saved runs need more.</summary>
    public float ListWidth => container.Width * AnchorBetweenPanels.X + LEFT_PANEL_DEFAULT_SIZE_DELTA_X;

    public CanvasMenuItemPanel leftPanel = null!;
    public UIRect leftPanelRectTransform => leftPanel.Rect;
    public UIRect menuItemContainerRectTransform => leftPanel.menuItemContainer;

    /// <summary>Its alpha counts only on pages that ask for it.</summary>
    public UIGroup menuItemsCanvasGroup = null!;
    public UILayoutVertical itemLayoutGroup = null!;
    public CanvasMenuItemGroupDiv groupDivTemplate = null!;

    // How much room there is for rows, and how much a heading takes.
    public UIRect leftColumn_topLeftPoint = null!, leftColumn_bottomLeftPoint = null!;

    #endregion

    #region Around the frame

    public UIText tabGroupTitle = null!;
    /// <summary>On the row in which tabs are made.</summary>
    public TabContainerScaler tabContainerScaler = null!;
    public UIRect tabGlyphNavigation_text_rectTransform = null!;
    public UIText tabGlyphNavigation_text = null!;
    public UIImage tabGlyph_previousTab = null!, tabGlyph_nextTab = null!;
    private UIText tabKey = null!;

    /// <summary>Where bars are made: the first one in it, every other one in the one before.</summary>
    public UIRect filterContainer = null!;
    public UIImage filterLoadingIndicator = null!;

    /// <summary>"Page 2 of 3".</summary>
    public UIText paginationText = null!;
    private UIText text_leaderboard_entriesInfo = null!;
    private UIRect twoButtons = null!;

    public Button backButton = null!, confirmButton = null!, confirmButton_smallA = null!, confirmButton_smallB = null!, refreshButton = null!;

    public UIRect yourGold_container = null!;
    private UIText yourGold_words = null!, yourGold_number = null!;
    private Scaler yourGold_coin = null!;
    public TextLerper yourGold_textLerper = null!;

    public UIRect cloudSyncInfo = null!, achievementSync_container = null!;
    public UIText cloudSyncInfo_text = null!, achievementSync_text_visible = null!;
    public UIImage cloudSyncInfo_image = null!, achievementSync_icon = null!;
    public readonly Color cloudSyncInfo_textColor_enabled = Widgets.Lilac, cloudSyncInfo_textColor_disabled = mutedColor;

    public ProgressBar achievementProgressBar = null!;

    #endregion

    #region Sounds

    public readonly SoundEffectProfile changeSelectionSoundProfile = new("menu_move"), confirmSoundProfile = new("menu_confirm"),
        backSoundProfile = new("menu_back");
    public readonly SoundEffectProfile appearSoundProfile = new("menu_open"), hideSoundProfile = new("menu_close");
    public readonly SoundEffectProfile increaseSoundProfile = new("menu_more"), decreaseSoundProfile = new("menu_less"), tabSelectSound = new("menu_tab");
    public readonly SoundEffectProfile purchaseErrorSoundProfile = new("menu_refused");
    public readonly SoundEffectProfile sound_comparisonShow = new("compare_show"), sound_comparisonHide = new("compare_hide");
    public readonly SoundEffectProfile sound_markAsJunk = new("mark_junk"), sound_itemSoldToMerchant = new("item_sold");
    public readonly SoundEffectProfile sound_refreshStart = new("refresh_start"), sound_refreshDone_withResults = new("refresh_found"),
        sound_refreshDone_noResults = new("refresh_empty");
    public readonly SoundEffectProfile touchscreenPaginationTip_popSound = new("message_corner");

    /// <summary>A list that somebody has waited for is complete.</summary>
    public void PlayRefreshDone(int entries)
    {
        if (IsActive)
            (entries > 0 ? sound_refreshDone_withResults : sound_refreshDone_noResults).PlaySoundEffect();
    }

    #endregion

    /// <summary>Once, with the rest of the interface. It stays hidden until it is opened.</summary>
    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.Menu);
        var scaler = canvas.Object.Get<UIScaler>()!;
        (scaler.ReferenceSize, scaler.Match, scaler.SmallestSize) = (new Vector2(1280f, 720f), 1f, new Vector2(820f, 480f));
        slidingContainer = UIRect.Make("sliding", canvas.Rect, active: false).Stretch();
        BuildShade();

        var width = Widgets.Group("width", slidingContainer, new Vector2(0.5f), Vector2.Zero, new Vector2(CanvasMenuWidthEnforcer.DefaultWidth, 0f));
        (width.AnchorMin, width.AnchorMax) = (new Vector2(0.5f, 0f), new Vector2(0.5f, 1f));
        (width.SizeDelta, width.AnchoredPosition) = (new Vector2(CanvasMenuWidthEnforcer.DefaultWidth, 0f), Vector2.Zero);
        container = UIRect.Make("container", UIRect.Make("above the buttons", width).Stretch(new UIEdges(0f, 0f, 0f, BelowContainer))).Stretch();
        BuildPeekingMerchant();
        widthEnforcer = slidingContainer.Object.Add(new CanvasMenuWidthEnforcer
        {
            containerToResize = width,
            outerPointLeft = Point("outer", container, new Vector2(0f, 0.5f), new Vector2(-34f, 0f)),
        });

        var plate = Widgets.Image("plate", container, null, plateColor);
        plate.Rect.Stretch(new UIEdges(-14f, -21f, TOP_PADDING - 3f, -3f));
        BuildPanels();
        BuildFrame();
        Pictures.Load(["glyph/key_1", "glyph/key_chosen", "icon/folder", "portrait/cat_beast", .. TabPictures]); // they would appear one after the other
        game.LanguageChanged += OnLanguageChanged;
    }

    private static IEnumerable<string> TabPictures =>
        new[] { db.tabGroup_play2, db.tabGroup_options, db.tabGroup_inventory, db.tabGroup_merchant, db.tabGroup_progress, db.tabGroup_notes }
            .SelectMany(static group => group.tabProfiles).Select(static tab => tab.pictureName).OfType<string>();

    /// <summary>Every panel slides with the menu.</summary>
    public void SetSlidingContainerPosition(float x, float y) => slidingContainer.AnchoredPosition = new Vector2(x, y);

    /// <summary>Screens that are high enough leave some air above the tabs.</summary>
    public void ResizeContainer()
    {
        const float HighScreen = 800f, Air = 12f;
        float air = Screen.Height >= HighScreen ? Air : 0f;
        (container.SizeDelta, container.AnchoredPosition) = (new Vector2(0f, -air), new Vector2(0f, -air / 2f));
        widthEnforcer.outerPointLeft.AnchoredPosition = new Vector2(NeedsRoomForTouchArrows ? -RoomForTouchArrows : -34f, 0f);
    }

    private static UIRect Point(string name, UIRect parent, Vector2 anchor, Vector2 offset = default) =>
        Widgets.Group(name, parent, anchor, offset, Vector2.Zero);

    private void BuildShade()
    {
        blackOverlay = Widgets.Shade("shade", slidingContainer, Color.White, "ui/menu_shade");
        blackOverlay.Rect.Stretch(new UIEdges(-190f, -190f, -130f, -130f));
        Widgets.Image("embers", blackOverlay.Rect, "fx/glow", Color.Hex("#ff5418").WithAlpha(0.14f)).Rect.Stretch(new UIEdges(30f, 30f, 550f, -210f));
        var edges = Widgets.WholeScreen("edges", slidingContainer);
        Strip("above", edge: 1f);
        Strip("below", edge: 0f);

        // Tabs, buttons and hints stand on it, whatever the room has there.
        void Strip(string name, float edge)
        {
            const float Height = 130f; // begins to fade behind the frame
            var strip = Widgets.Image(name, edges, "ui/menu_strip").Rect;
            (strip.AnchorMin, strip.AnchorMax, strip.Pivot) = (new Vector2(0f, edge), new Vector2(1f, edge), new Vector2(0.5f, 1f));
            (strip.SizeDelta, strip.AnchoredPosition) = (new Vector2(0f, Height), Vector2.Zero);
            strip.Object.LocalScale = new Vector2(1f, edge == 1f ? 1f : -1f);
        }
    }

    #region Who looks over the frame

    private const float PeekingHeight = 92f;
    private const float BesideGold = 80f; // from the middle of him to the words
    private const float Step = 24f; // he doesn't tremble while the number counts
    private const float NarrowContainer = 780f; // the tabs need all of it

    private UIImage peekingMerchant = null!;

    /// <summary>Behind the panels, so that he stands behind the frame.</summary>
    private void BuildPeekingMerchant()
    {
        peekingMerchant = Widgets.Image("merchant", container, "portrait/merchant");
        peekingMerchant.Rect.Place(Vector2.One, Vector2.Zero, new Vector2(PeekingHeight));
        peekingMerchant.Object.LocalScale = new Vector2(-1f, 1f);
        var rising = peekingMerchant.Object.Add(
            new AnchoredPositionLerper { rectTransform = peekingMerchant.Rect, doBothXAndY = true, yA = -TOP_PADDING, yB = 8f });
        rising.timer.useUnscaledTime = true;
        peekingMerchant.Object.Active = false;
    }

    private void LetMerchantPeek(bool peeks)
    {
        const float Rising = 0.7f; // seconds; the menu arrives first
        peeks &= container.Width >= NarrowContainer;
        peekingMerchant.Object.Active = peeks;
        if (!peeks)
            return;
        StepAsideForGold();
        peekingMerchant.Object.Get<AnchoredPositionLerper>()!.BeginLerping(app.options.menuAnimations.IsEnabled ? Rising : 0f);
    }

    private void StepAsideForGold()
    {
        float place = -MathF.Ceiling((yourGold_words.PreferredWidth - yourGold_words.Rect.AnchoredPosition.X + BesideGold) / Step) * Step;
        var rising = peekingMerchant.Object.Get<AnchoredPositionLerper>()!;
        rising.xA = rising.xB = place;
        peekingMerchant.Rect.AnchoredPosition = peekingMerchant.Rect.AnchoredPosition with { X = place };
        var (whole, keyOfTabs) = (container.PixelBox, tabGlyphNavigation_text_rectTransform);
        float pixels = whole.Size.X / container.Width, left = whole.Max.X + (place - PeekingHeight) * pixels;
        // He needs room.
        peekingMerchant.Object.Active = !keyOfTabs.Object.ActiveInTree
            || keyOfTabs.PixelBox.Centre.X + tabGlyphNavigation_text.PreferredWidth / 2f * pixels < left;
    }

    #endregion

    #region Panels

    private void BuildPanels()
    {
        menuPanel_right = AddPanel(CanvasMenuPanelType.RightPanel, Order_RightPanel);
        BuildRightPanel();
        menuPanel_left = AddPanel(CanvasMenuPanelType.LeftPanel, Order_LeftPanel);
        BuildLeftPanel();
        AddPanel(CanvasMenuPanelType.Loadout, Order_LeftPanel);
        AddPanel(CanvasMenuPanelType.Blessings, Order_LeftPanel);
        AddPanel(CanvasMenuPanelType.CoreAttributes, Order_LeftPanel);
        AddPanel(CanvasMenuPanelType.Journal, Order_LeftPanel);
        AddPanel(CanvasMenuPanelType.Leaderboards, Order_LeftPanel);
        AddPanel(CanvasMenuPanelType.HighScores, Order_LeftPanel);
    }

    private CanvasMenuPanel AddPanel(CanvasMenuPanelType type, int order)
    {
        var column = UIRect.Make(type.ToString(), container, active: false).Stretch();
        var panel = column.Object.Add(
            new CanvasMenuPanel { type = type, canvas = column.Object.Add(new UICanvas { SortingLayer = SortingLayers.Menu, SortingOrder = order }) });
        menuPanels.Add(panel);
        return panel;
    }

    private void BuildLeftPanel()
    {
        leftPanel = CanvasMenuItemPanel.Make("rows", menuPanel_left.Rect);
        leftPanel.AddOrnament();
        var rect = leftPanelRectTransform;
        (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, AnchorBetweenPanels with { Y = 1f });
        (rect.SizeDelta, rect.AnchoredPosition) =
            (new Vector2(LEFT_PANEL_DEFAULT_SIZE_DELTA_X, -TOP_PADDING), new Vector2(LEFT_PANEL_DEFAULT_ANCHORED_POSITION_X, -TOP_PADDING / 2f));
        itemLayoutGroup = leftPanel.menuItemContainer.Object.Get<UILayoutVertical>()!;
        itemLayoutGroup.Spacing = RowSpacing;
        menuItemsCanvasGroup = leftPanel.menuItemContainer.Object.Get<UIGroup>()!;

        leftColumn_topLeftPoint = Point("top of the column", rect, new Vector2(0f, 1f));
        leftColumn_bottomLeftPoint = Point("bottom of the column", rect, Vector2.Zero);
        groupDivTemplate = CanvasMenuItemGroupDiv.Make("heading", leftPanel.menuItemContainer);
        groupDivTemplate.Object.Active = false;
        var heading = groupDivTemplate.Object.Get<UIRect>()!;
    }

    #endregion
}
