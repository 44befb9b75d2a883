/*
 * Builds the right page of the menu and fills the head of the comparison card; the finished pieces
 * stay in fields that the layouts switch on, off and refill. BuildRightPanel makes the page, its
 * masked viewport and the scrolled content, then has BuildEngraving, BuildHead and BuildPlainPage
 * hang their parts in that content. BuildComparison puts its card into the menu's container
 * instead, so scrolling the page does not move it. ResetRightPanel relies on all these fields, so
 * the build has to be over before any layout is prepared. The ShowHeadOfComparison overloads write
 * into the same card, one for an item and one for a run.
 */
namespace Cindervale;

// The page on the right: what it is made of. A plain row has a title and a story; a thing has a head in its colour, its picture in a slot, and a list of facts
// below.
public sealed partial class CanvasMenu
{
    private const int rightPanelDefaultFontSize = 16, TitleFontSize = 19;
    private const float TitleHeight = 24f, BelowTitle = 11f, HeightOfStars = 24f;
    /// <summary>
    /// Lengths count from the top left of the content: the head ends at 164, so facts and progress
    /// bar begin 12 below it, at 176. Text starts at 116, beyond the slot, which ends at 1 + 104 =
    /// 105.
    /// </summary>
    private const float HeadHeight = 164f, TextBesidePicture = 116f, FactsTop = 176f, WidthOfComparison = 260f, LeastWidthOfComparison = 216f;
    /// <summary>
    /// What the card's width loses before the name: 18 + 18 of padding and 46 for the icon, with 2
    /// to spare. A card 260 wide leaves 176.
    /// </summary>
    private const float AroundNameOfComparison = 84f;
    /// <summary>
    /// The mask, the stage and the head's colour and edge all reach out by these same two numbers.
    /// Change them in one place only and the pictures are cut off or stop short.
    /// </summary>
    private const float PageBeyondPanel_Left = 22f, PageBeyondPanel_Right = 4f; // up to the list and to the frame

    private const float EngravingSize = 330f, EngravingY = -268f, LargestThing = 290f;
    private static readonly Color engravingColor = Color.Hex("#3d2a55").WithAlpha(0.35f);
    private const float WidestSlider = 480f;
    /// <summary>
    /// Size deltas of a rect stretched over the content, hence negative: -44 leaves a margin of 22
    /// on each of two opposite sides, -48 one of 24.
    /// </summary>
    private static readonly Vector2 paddingOfPage = new(-44f), paddingOfPlainPage = new(-48f, -44f);

    public UIRect rightPanelRectTransform = null!;

    /// <summary>What is seen of the page. Everything on it hangs in the container, which the scrollbar moves.</summary>
    public UIRect rightPanel_viewport = null!, rightPanel_scrollableContentContainer = null!;
    /// <summary>
    /// These are markers without a picture. ShowScrollbar hands them to the scrollbar, which
    /// compares what is seen with how far the content goes.
    /// </summary>
    public UIRect rightPanel_viewportMask_topPoint = null!, rightPanel_viewportMask_bottomPoint = null!;
    public UIRect rightPanel_scrollableContent_topPoint = null!, rightPanel_scrollableContent_bottomPoint = null!;
    public Scrollbar rightPanelScrollbar = null!;

    /// <summary>
    /// ResetRightPanel shows this exactly when the head is hidden, so the two never stand on the
    /// page together after a reset.
    /// </summary>
    public UIRect rightPanelPaddingRectTransform = null!;
    public UIText rightPanelTitleText = null!, rightPanelDescriptionText = null!;
    /// <summary>
    /// EndOfPage falls back on this point when the container of the facts is off.
    /// </summary>
    public UIRect rightPanelDescription_bottomPoint = null!;
    public UIImage rightPanelTitle_platformIcon = null!, logoAfterRightDescription = null!;

    private UIImage rightPanelKeyCap = null!;
    private UIText rightPanelKeyCap_text = null!;

    /// <summary>Below the words of a plain row.</summary>
    public MenuStage rightPanelStage = null!;
    private GameModePortalPicture rightPanelPortal = null!;
    /// <summary>
    /// ResetRightPanel turns this and the stage off for every mode but Generic. A Generic layout
    /// inherits their last state and has to set it itself.
    /// </summary>
    private UISlider rightPanelSlider = null!;

    // The head.
    public UIRect rightPanelFancyContainer = null!;
    public UIImage rightPanelFancyBackground = null!, rightPanelFancyTopLine = null!, rightPanelIconGlowImage = null!, rightPanelSlot = null!;
    public UIText rightPanelFancyTitle = null!, rightPanelFancyStars = null!, rightPanelFancySubtitle = null!;
    private UIText rightPanelPrice = null!;
    /// <summary>
    /// Taken from the built layout, where the row of stars lies above the subtitle, so that place
    /// can be found again after the subtitle has been moved.
    /// </summary>
    private float subtitleY_BelowStars;
    public UIImage rightPanelFancyPlatformIcon = null!, rightPanelIcon = null!;
    public InventoryItemIconObject rightPanelItemIcon = null!;
    public Scaler rightPanelIconScaler = null!;
    public SkillPointGroup rightPanelFancySkillPointGroup = null!;

    /// <summary>The thing itself, large and dull behind its facts.</summary>
    public UIImage rightPanelEngraving = null!;

    /// <summary>The thing itself, below its facts, if they are few.</summary>
    private InventoryItemIconObject rightPanelThing = null!;
    private UIGroup rightPanelThing_group = null!;

    /// <summary>
    /// Whether this is active also decides where the page ends for the scrollbar, see EndOfPage.
    /// </summary>
    public UIRect modifierUIGroupContainer = null!;
    public ModifierUIGroup modifierUIGroup = null!;
    public ProgressBar rightPanelProgressBar = null!;

    /// <summary>In the lower right corner: what the player has, beside what he looks at.</summary>
    public UIRect comparison_modifierUIGroupContainer = null!;
    public ModifierUIGroup comparison_modifierUIGroup = null!;
    private InventoryItemIconObject comparison_icon = null!;
    /// <summary>
    /// A run uses these labels too: its heading stays empty, and the stars' label carries the game
    /// ID.
    /// </summary>
    private UIText comparison_heading = null!, comparison_name = null!, comparison_stars = null!;

    public EmptyMessageContainer rightPanel_emptyMessageContainer = null!;

    /// <summary>Those of the title, who watch over a frame with nothing in it.</summary>
    private UIImage watchers = null!;

    /// <summary>
    /// Needs menuPanel_right and container to exist already. The content's children are made in
    /// order of depth, with stage and engraving first, since the engraving has to lie behind the
    /// facts.
    /// </summary>
    private void BuildRightPanel()
    {
        rightPanelRectTransform = UIRect.Make("page", menuPanel_right.Rect);
        (rightPanelRectTransform.AnchorMin, rightPanelRectTransform.AnchorMax) = (AnchorBetweenPanels, Vector2.One);
        // This sets AnchorMin, size and position anew, but not AnchorMax. The upper right corner
        // given just before is therefore the one that stays when the list goes away.
        SetRightPanelSizes(hasListBesideIt: true);

        // Hangs on the page and not in the content, so it stays at the lower edge and is neither
        // scrolled nor masked.
        watchers = Widgets.Image("watchers", rightPanelRectTransform, "title/front", CanvasMenuItemPanel.ColorOfOrnament);
        (watchers.Rect.AnchorMin, watchers.Rect.AnchorMax, watchers.Rect.Pivot) = (Vector2.Zero, new Vector2(1f, 0f), new Vector2(0.5f, 0f));
        watchers.Object.Active = false;
        rightPanel_viewport = UIRect.Make("viewport", rightPanelRectTransform).Stretch();
        // Negative padding widens the mask, by 22 to the left and 4 to the right. Without it the
        // head's colour would be cut at the viewport's edge before it reached the list and the
        // frame.
        rightPanel_viewport.Object.Add(new UIMask { Padding = new UIEdges(-PageBeyondPanel_Left, -PageBeyondPanel_Right, 0f, 0f) });
        rightPanel_viewportMask_topPoint = Point("top", rightPanel_viewport, new Vector2(0f, 1f));
        rightPanel_viewportMask_bottomPoint = Point("bottom", rightPanel_viewport, Vector2.Zero);
        var content = rightPanel_scrollableContentContainer = UIRect.Make("content", rightPanel_viewport).Stretch();
        rightPanel_scrollableContent_topPoint = Point("top", content, new Vector2(0f, 1f));
        rightPanelStage = MenuStage.Make(content, new UIEdges(-PageBeyondPanel_Left, -PageBeyondPanel_Right, 0f, 0f));
        BuildEngraving(content);
        rightPanelPortal = GameModePortalPicture.Make(content, TextBesidePicture);
        BuildHead(content);
        BuildPlainPage(content);
        rightPanelSlider = UISlider.Make(content, new Vector2(0.5f, 1f), Vector2.Zero, WidestSlider);
        rightPanelSlider.Object.Active = false;
        // The action is looked up when the slider moves, so one slider serves whichever row is
        // selected. With nothing selected the notch is dropped, yet the texts are still asked to
        // update.
        rightPanelSlider.Moved = notch =>
        {
            CurrentCategory?.SelectedItem?.action.ChooseSliderNotch(notch.byteAmount);
            NeedsToUpdateAppearance(updateTextOnly: true);
        };

        modifierUIGroupContainer = UIRect.Make("facts", content);
        modifierUIGroup = ModifierUIGroup.MakeForMenu(modifierUIGroupContainer, ModifierUIStyle.Menu);
        // Takes the spot just below the head where facts would begin. ResetRightPanel hides it, so
        // a layout that wants it must turn it on afterwards.
        rightPanelProgressBar = ProgressBar.Make(
            content, ProgressBarType.AchievementRightPanel, new Vector2(0f, 1f), new Vector2(TextBesidePicture, -FactsTop), new Vector2(320f, 24f));
        rightPanelProgressBar.Object.Active = false;
        // Anchored to the upper left corner of the content, so as built it coincides with the top
        // point.
        rightPanel_scrollableContent_bottomPoint = Point("bottom", content, new Vector2(0f, 1f));

        BuildComparison();
        SetWidthOfFacts(isBesideComparison: false);
        // A child of the page, since in the content it would scroll away with what it moves. The
        // touch area goes on the viewport, so it covers the visible page and not just the bar.
        rightPanelScrollbar = Scrollbar.Make(rightPanelRectTransform);
        rightPanelScrollbar.viewportTouchArea = rightPanel_viewport.Object.Add<TouchArea_VerticalScroller>();
        rightPanel_emptyMessageContainer = EmptyMessageContainer.Make(rightPanelRectTransform, 420f);
        rightPanel_emptyMessageContainer.Object.Active = false;
    }

    private void BuildComparison()
    {
        // Sits in the lower right corner. The height of 150 is only a start: the fitter below
        // replaces it with that of head, facts, padding and spacing.
        var card = comparison_modifierUIGroupContainer = Widgets.Group(
            "comparison", container, new Vector2(1f, 0f), new Vector2(4f, 14f), new Vector2(WidthOfComparison, 150f));
        // Where rows have the whole width, it lies over them.
        card.Object.Add(new UICanvas { SortingLayer = SortingLayers.Menu, SortingOrder = Order_ChosenRow });
        card.Object.Add(new UIImage { Picture = Pictures.Get("ui/panel_dark") });
        card.Object.Add(new UILayoutVertical { Padding = new UIEdges(18f, 14f), Spacing = 8f, ControlsWidths = true, FillsWidth = true });
        card.Object.Add(new UIFitter { Vertical = UIFit.Preferred });
        comparison_heading = Widgets.Label("heading", card, 12, UIAlign.MiddleLeft, Color.Hex("#a48fbb"));
        comparison_heading.Font = UIFont.Bold;
        comparison_heading.Rect.Place(Vector2.UnitY, new Vector2(6f, 24f), new Vector2(248f, 18f));
        // Left out of the vertical layout, because it stands above the card's upper edge, from 24
        // to 6 over it, and must not push head and facts down.
        comparison_heading.Rect.IgnoresLayout = true;
        var head = UIRect.Make("head", card);
        // 224 is the card's 260 less 18 of padding on either side.
        head.Size = new Vector2(224f, 40f);
        comparison_icon = InventoryItemIconObject.Make(head, new Vector2(18f, 0f), 42f);
        comparison_name = Widgets.Label("name", head, 16, UIAlign.UpperLeft);
        (comparison_name.Font, comparison_name.Wraps) = (UIFont.Bold, false);
        comparison_name.Rect.Stretch(new UIEdges(46f, 0f, 1f, 0f));
        comparison_stars = Widgets.Label("stars", head, 13, UIAlign.LowerLeft, goldColor);
        comparison_stars.Rect.Stretch(new UIEdges(46f, 0f, 0f, 1f));
        var facts = UIRect.Make("facts", card);
        facts.Object.Add(new UILayoutVertical { Padding = new UIEdges(22f, 0f, 0f, 0f), ControlsWidths = true, FillsWidth = true });
        facts.Object.Add(new UIFitter { Vertical = UIFit.Preferred });
        comparison_modifierUIGroup = ModifierUIGroup.MakeForMenu(facts, ModifierUIStyle.Comparison);
        card.Object.Active = false;
    }

    /// <summary>Name, picture and stars of what is compared; its facts come into <see cref="comparison_modifierUIGroup"/>.</summary>
    private void ShowHeadOfComparison(InventoryItemStruct item)
    {
        // Reads the card's present width for the name, so set that width before calling: 260 gives
        // the name 176, 216 only 132. The card itself is not turned on here. The stars come
        // without colour tags, as their label is gold already.
        comparison_heading.Text = (GetString(item.IsShield ? "Merchant_CurrentShield" : "Merchant_YourBestWeapon") + Language.Current.colon).InCapitals();
        comparison_icon.ShowItem(item);
        comparison_name.Tint = item.ItemNameColor;
        comparison_name.WriteToFit(item.Name, 16, comparison_modifierUIGroupContainer.Width - AroundNameOfComparison);
        comparison_stars.Text = item.GetStarsString(addColorTags: false);
    }

    private void ShowHeadOfComparison(GameStruct run)
    {
        // An item shown earlier leaves its heading, tint and stars behind, so each is overwritten
        // here. 176 is the room for text in a card of full width, 260 - 84.
        comparison_heading.Text = "";
        comparison_icon.ShowPicture("icon/plain_globe");
        comparison_name.Tint = Color.White;
        comparison_name.WriteToFit(UIText.Plain(run.gameName, GameStruct.MaxNameLength), 16, 176f);
        comparison_stars.WriteToFit(GetString("Network_GameID") + Language.Current.ColonAndSpace + UIText.Plain(run.onlineGameID), 13, 176f);
    }

    private void BuildEngraving(UIRect content)
    {
        rightPanelEngraving = Widgets.Image("engraving", content, null, engravingColor);
        rightPanelEngraving.KeepsAspect = true;
        (rightPanelEngraving.Rect.AnchorMin, rightPanelEngraving.Rect.AnchorMax) = (Vector2.One, Vector2.One);
        rightPanelEngraving.Rect.SizeDelta = new Vector2(EngravingSize);
        rightPanelEngraving.Object.Active = false;
        rightPanelThing = InventoryItemIconObject.Make(content, Vector2.Zero, LargestThing);
        rightPanelThing_group = rightPanelThing.Object.Add<UIGroup>();
        rightPanelThing.Object.Active = false;
    }

    /// <summary>
    /// The rows of text are bands measured from the head's top: name 40 to 80, stars 77 to 101,
    /// subtitle 102 to 124, price 126 to 150. Each bottom inset is HeadHeight minus the band's end,
    /// so for the name 164 - 80 = 84. A taller head thus leaves the rows where they are.
    /// </summary>
    private void BuildHead(UIRect content)
    {
        var head = rightPanelFancyContainer = UIRect.Make("head", content, active: false);
        (head.AnchorMin, head.AnchorMax, head.Pivot) = (new Vector2(0f, 1f), Vector2.One, new Vector2(0.5f, 1f));
        (head.SizeDelta, head.AnchoredPosition) = (new Vector2(0f, HeadHeight), Vector2.Zero);
        rightPanelFancyBackground = Widgets.Image("colour", head, "ui/menu_head");
        rightPanelFancyBackground.Rect.Stretch(new UIEdges(-PageBeyondPanel_Left, -PageBeyondPanel_Right, 0f, 0f));
        rightPanelFancyTopLine = Widgets.Image("edge", head, null);
        // The bottom inset of 164 - 5 = 159 leaves a strip 5 high along the top.
        rightPanelFancyTopLine.Rect.Stretch(new UIEdges(-PageBeyondPanel_Left, -PageBeyondPanel_Right, 0f, HeadHeight - 5f));
        rightPanelIconGlowImage = Widgets.Image("glow", head, "fx/glow");
        rightPanelIconGlowImage.Rect.Place(new Vector2(0f, 1f), new Vector2(-62f, 38f), new Vector2(240f));
        rightPanelSlot = Widgets.Image("slot", head, "ui/slot");
        rightPanelSlot.Rect.Place(new Vector2(0f, 1f), new Vector2(1f, -22f), new Vector2(104f));

        // An extra rect between slot and picture, so that the scaler enlarges only the picture
        // while the slot around it keeps its size.
        var popping = UIRect.Make("picture", rightPanelSlot.Rect).Stretch();
        rightPanelIconScaler = popping.Object.Add(new Scaler { scaleA = new Vector2(1.2f), duration = 0.25f });
        // Lets the pop run on even while game time is slowed or stopped.
        rightPanelIconScaler.timer.useUnscaledTime = true;
        rightPanelIcon = Widgets.Image("icon", popping, null);
        rightPanelIcon.KeepsAspect = true;
        rightPanelIcon.Rect.Stretch(new UIEdges(14f));
        // Centred in the slot, 52 being half of 104, and so in the same place as the plain icon.
        // ResetRightPanel touches neither, so a layout that shows one must see to the other.
        rightPanelItemIcon = InventoryItemIconObject.Make(popping, new Vector2(52f, 0f), 104f);
        rightPanelItemIcon.glow.Enabled = false; // the head has one

        rightPanelFancyTitle = Widgets.Heading("name", head, TitleFontSize, UIAlign.MiddleLeft);
        rightPanelFancyTitle.Rect.Stretch(new UIEdges(TextBesidePicture, 12f, 40f, HeadHeight - 80f));
        rightPanelFancyStars = Widgets.Label("stars", head, 18, UIAlign.MiddleLeft, goldColor);
        rightPanelFancyStars.Rect.Stretch(new UIEdges(TextBesidePicture, 12f, 77f, HeadHeight - 101f));
        rightPanelFancyStars.Outline = new UIOutline(Widgets.Ink, 2f);
        rightPanelFancySubtitle = Widgets.Label("kind", head, 15, UIAlign.MiddleLeft);
        rightPanelFancySubtitle.Wraps = false;
        rightPanelFancySubtitle.Rect.Stretch(new UIEdges(TextBesidePicture, 12f, 102f, HeadHeight - 124f));
        rightPanelPrice = Widgets.Label("price", head, 16, UIAlign.MiddleLeft);
        (rightPanelPrice.Font, rightPanelPrice.Wraps, rightPanelPrice.Outline) = (UIFont.Bold, false, new UIOutline(Widgets.Ink, 2f));
        rightPanelPrice.Rect.Stretch(new UIEdges(TextBesidePicture, 12f, 126f, HeadHeight - 150f));
        // Has to follow the Stretch above, which is what gives the subtitle its position.
        subtitleY_BelowStars = rightPanelFancySubtitle.Rect.AnchoredPosition.Y;
        rightPanelFancyPlatformIcon = Widgets.Image("platform", head, "title/badge");
        rightPanelFancyPlatformIcon.KeepsAspect = true;
        // -102 + 24 = -78: one row of stars higher than the subtitle is built, level with a
        // subtitle that has moved up because there are no stars.
        rightPanelFancyPlatformIcon.Rect.Place(new Vector2(0f, 1f), new Vector2(TextBesidePicture, -102f + HeightOfStars), new Vector2(22f));
        rightPanelFancySkillPointGroup = CanvasMenuItem.MakeSkillPoints(head);
        // Shares the row of the stars: 81 to 97 lies in the middle of their band from 77 to 101.
        rightPanelFancySkillPointGroup.Object.Get<UIRect>()!.Place(new Vector2(0f, 1f), new Vector2(TextBesidePicture, -81f), new Vector2(200f, 16f));
    }

    private void BuildPlainPage(UIRect content)
    {
        var page = rightPanelPaddingRectTransform = UIRect.Make("margins", content).Stretch();
        // Must come after Stretch, which would otherwise set the size again and lose the margins.
        page.SizeDelta = paddingOfPage;
        rightPanelTitleText = Widgets.Heading("title", page, TitleFontSize, UIAlign.MiddleLeft, Widgets.Ember);
        (rightPanelTitleText.Rect.AnchorMin, rightPanelTitleText.Rect.AnchorMax, rightPanelTitleText.Rect.Pivot) =
            (new Vector2(0f, 1f), Vector2.One, new Vector2(0.5f, 1f));
        (rightPanelTitleText.Rect.SizeDelta, rightPanelTitleText.Rect.AnchoredPosition) = (new Vector2(0f, TitleHeight), Vector2.Zero);
        rightPanelTitle_platformIcon = Widgets.Image("platform", rightPanelTitleText.Rect, "title/badge");
        rightPanelTitle_platformIcon.KeepsAspect = true;
        rightPanelTitle_platformIcon.Rect.Place(new Vector2(0f, 0.5f), Vector2.Zero, new Vector2(24f));

        // As high as its words, so that whoever scrolls knows where they end.
        var story = rightPanelDescriptionText = Widgets.Label("story", page, rightPanelDefaultFontSize, UIAlign.UpperLeft, Widgets.Lilac);
        (story.Rect.AnchorMin, story.Rect.AnchorMax, story.Rect.Pivot) = (new Vector2(0f, 1f), Vector2.One, new Vector2(0.5f, 1f));
        (story.Rect.SizeDelta, story.Rect.AnchoredPosition) = (Vector2.Zero, new Vector2(0f, -TitleHeight - BelowTitle));
        story.Object.Add(new UIFitter { Vertical = UIFit.Preferred });
        // Anchored to the lower left corner of the story, so it moves down by itself as the fitter
        // makes the text higher.
        rightPanelDescription_bottomPoint = Point("end", story.Rect, Vector2.Zero);
        rightPanelKeyCap = Widgets.Image("key", page, "glyph/key_chosen");
        rightPanelKeyCap_text = Widgets.Label("key name", page, 46, UIAlign.Centre, Widgets.Ink);
        (rightPanelKeyCap_text.Font, rightPanelKeyCap_text.Wraps) = (UIFont.Bold, false);
        rightPanelKeyCap.Object.Active = false;
        logoAfterRightDescription = Widgets.Image("logo", story.Rect, null);
        logoAfterRightDescription.KeepsAspect = true;
        // Hangs from the story's lower edge and follows its length: 80 high and placed at -96, it
        // begins 16 below the last line.
        logoAfterRightDescription.Rect.Place(Vector2.Zero, new Vector2(0f, -96f), new Vector2(220f, 80f));
        logoAfterRightDescription.Object.Add<TouchArea_AboutLogo>();
    }
}
