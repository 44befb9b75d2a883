/*
 * Builds, under one canvas in the container, what surrounds the panels, and lays parts of it out
 * again later. BuildFrame runs from OnCreated, after the panels and the width enforcer exist, and
 * stores what it makes in fields that the rest of the menu uses. Much of it starts inactive and
 * must be switched on when a page needs it. ShareRoomBesideCounter, SplitSmallButtonsAt and
 * PlaceCloudSyncInfo only move what is already built, so they must not run before those parts are
 * made.
 */
namespace Cindervale;

// The frame, and what hangs on it: tabs, filters, buttons, the counter of pages.
public sealed partial class CanvasMenu
{
    // Canvas units, from the edges of the container.
    private const float FirstTab = 182f, TitleBeforeTabs = FirstTab - 4f, TitleWithoutTabs = 600f;
    private const int TabGroupTitleSize = 20;
    private const float ButtonHeight = 40f;
    private const float ButtonWidth = 190f;
    private const float BackButtonWidth = 164f, WidestBackButton = 240f;
    private const float BesideCounter = 92f; // from the middle
    private const float RefreshButtonWidth = 172f, RefreshButtonHeight = 38f;

    private void BuildFrame()
    {
        var front = UIRect.Make("frame", container).Stretch();
        front.Object.Add(new UICanvas { SortingLayer = SortingLayers.Menu, SortingOrder = Order_Frame });
        // Negative edges reach outside the container. The upper one lies 64 - 14 = 50 units below
        // its top, which leaves the tabs their room above the copper.
        Widgets.Image("copper", front, "ui/menu_frame").Rect.Stretch(new UIEdges(-25f, -32f, TOP_PADDING - 14f, -14f));
        BuildTabs(front);
        BuildFilters(front);
        BuildButtons(front);
        BuildGold(front);
        (cloudSyncInfo, cloudSyncInfo_image, cloudSyncInfo_text) = InfoLine("cloud", front, new Vector2(0f, 1f), Vector2.Zero);
        (achievementSync_container, achievementSync_icon, achievementSync_text_visible) = InfoLine(
            "achievements", front, new Vector2(1f, 1f), new Vector2(10f, -36f));
        achievementProgressBar = ProgressBar.Make(
            front, ProgressBarType.AchievementTopRight, new Vector2(1f, 1f), new Vector2(10f, -14f), new Vector2(270f, 24f));
        achievementProgressBar.Object.Active = false;

        paginationText = Widgets.Label("page", front, pageXOfY_fontSize, tint: mutedColor);
        paginationText.Outline = new UIOutline(Widgets.Ink, 2f);
        // Only the anchor and the size last: ShareRoomBesideCounter sets the offset, 53 units
        // below the container and further left in a narrow menu.
        paginationText.Rect.Place(new Vector2(0.5f, 0f), Vector2.Zero, new Vector2(140f, 24f));
        AddArrow(0f);
        AddArrow(1f);
        paginationText.Object.Active = false;
        text_leaderboard_entriesInfo = Widgets.Label("how many", front, pageXOfY_fontSize, tint: mutedColor);
        text_leaderboard_entriesInfo.Outline = paginationText.Outline;
        text_leaderboard_entriesInfo.Rect.Place(new Vector2(0.5f, 0f), new Vector2(-80f, -53f), new Vector2(240f, 24f)); // two buttons stand on its right
        text_leaderboard_entriesInfo.Object.Active = false;
        BuildTouchArrows(front);

        void AddArrow(float side)
        {
            // A child of the counter, so it moves, appears and vanishes with it.
            var arrow = Widgets.Image("arrow", paginationText.Rect, "ui/arrow", goldColor);
            arrow.KeepsAspect = true;
            // The pivot in its middle sets the arrow astride the end of the label and keeps it
            // there when it is turned.
            arrow.Rect.Place(new Vector2(side, 0.5f), Vector2.Zero, new Vector2(14f)).Pivot = new Vector2(0.5f);
            // One picture serves both ends; the left one is turned half round.
            arrow.Object.LocalAngle = side == 0f ? 180f : 0f;
        }
    }

    #region Tabs and filters

    private const float WidthOfTabKey = 76f;

    private void BuildTabs(UIRect front)
    {
        tabGroupTitle = Widgets.Heading("title", front, TabGroupTitleSize, UIAlign.MiddleLeft);
        tabGroupTitle.Rect.Place(new Vector2(0f, 1f), new Vector2(-12f, -10f), new Vector2(TitleBeforeTabs, 42f));

        var row = Widgets.Group("tabs", front, new Vector2(0f, 1f), new Vector2(FirstTab, 0f), new Vector2(0f, Tab.Height));
        // With the lower left corner as pivot, the row grows to the right and upwards if it is
        // widened or scaled, and its foot stays put. The offset of -Tab.Height then brings its
        // upper edge level with the top of the container.
        row.Pivot = new Vector2(0f, 0f);
        row.AnchoredPosition = new Vector2(FirstTab, -Tab.Height);
        row.Object.Add(new UILayoutHorizontal { ControlsHeights = true, FillsHeight = true });
        // The row was made with no width; this takes it from the tabs inside.
        row.Object.Add(new UIFitter { Horizontal = UIFit.Preferred });
        // The point lies 16 units beyond the right edge of the container and marks for the scaler
        // how far the tabs may reach.
        tabContainerScaler = row.Object.Add(new TabContainerScaler { topRightCornerForChecking = Point("end", front, Vector2.One, new Vector2(16f, 0f)) });

        // Hangs on the lower right corner of the row, so it follows the last tab however many
        // there are.
        var hint = Widgets.Group("browse", row, new Vector2(1f, 0f), Vector2.Zero, new Vector2(WidthOfTabKey, 55f));
        hint.Pivot = Vector2.Zero; // behind the last tab
        hint.AnchoredPosition = new Vector2(2f, 13f);
        // Otherwise the row would lay the hint out like one more tab and count it in its own
        // width.
        hint.IgnoresLayout = true;
        tabGlyphNavigation_text_rectTransform = hint;
        tabGlyphNavigation_text = Widgets.Label("word", hint, 14, UIAlign.LowerCentre, mutedColor);
        tabGlyphNavigation_text.Wraps = false;
        // The centres of the two signs are 34 units apart and each is 32 wide: they leave a gap of
        // 2 and take 66 of the 76 units of the hint.
        tabGlyph_previousTab = Glyph("previous", new Vector2(-17f, 8f));
        tabGlyph_nextTab = Glyph("next", new Vector2(17f, 8f));
        tabKey = Widgets.Label("key", hint, 14, UIAlign.Centre, Widgets.Ember);
        (tabKey.Font, tabKey.Wraps) = (UIFont.Bold, false);
        tabKey.Rect.Place(new Vector2(0.5f), new Vector2(0f, 4f), new Vector2(WidthOfTabKey, 24f));
        hint.Object.Active = false;

        UIImage Glyph(string name, Vector2 offset)
        {
            var glyph = Widgets.Image(name, hint, null);
            glyph.KeepsAspect = true;
            glyph.Rect.Place(new Vector2(0.5f), offset, new Vector2(32f));
            return glyph;
        }
    }

    private void BuildFilters(UIRect front)
    {
        // Begins 64 + 7 = 71 units below the top, in the room that opens when the panels start at
        // TOP_PADDING_IF_FILTERS_ARE_SHOWING instead of TOP_PADDING.
        filterContainer = Widgets.Group("filters", front, new Vector2(0f, 1f), new Vector2(-4f, -TOP_PADDING - 7f), new Vector2(0f, CanvasMenuFilter.Height));
        filterContainer.Object.Active = false;
        // Hangs on the frame and not in the filter container, so it can be seen while that is
        // inactive.
        filterLoadingIndicator = Widgets.Image("loading", front, "ui/hud_soul");
        filterLoadingIndicator.KeepsAspect = true;
        filterLoadingIndicator.Rect.Place(Vector2.One, new Vector2(6f, -TOP_PADDING - 8f), new Vector2(28f));
        filterLoadingIndicator.Object.Active = false;
    }

    #endregion

    #region Buttons

    private void BuildButtons(UIRect front)
    {
        backButton = AddButton("back", front, BackButtonWidth, ButtonRole.Back, isQuiet: true);
        backButton.panelRect.Place(Vector2.Zero, new Vector2(-7f, -62f), new Vector2(BackButtonWidth, ButtonHeight));
        confirmButton = AddButton("confirm", front, ButtonWidth, ButtonRole.Confirm);
        confirmButton.panelRect.Place(new Vector2(1f, 0f), new Vector2(14f, -62f), new Vector2(ButtonWidth, ButtonHeight));

        // Beside the counter of pages, however narrow the menu is.
        twoButtons = Widgets.Group("two buttons", front, new Vector2(1f, 0f), new Vector2(14f, -62f), Vector2.Zero);
        // The left anchor moves to the middle and the right one stays at the edge, so the group
        // widens with the container. Its height and the rest of its width come from
        // ShareRoomBesideCounter.
        twoButtons.AnchorMin = new Vector2(0.5f, 0f);
        // The width of 0 doesn't matter: SplitSmallButtonsAt stretches both buttons between
        // anchors, and so needs both to exist.
        confirmButton_smallA = AddButton("A", twoButtons, 0f, ButtonRole.Confirm);
        confirmButton_smallB = AddButton("B", twoButtons, 0f, ButtonRole.Confirm);
        // Both small buttons have the role Confirm; the index tells the second from the first.
        confirmButton_smallB.index = 1;
        SplitSmallButtonsAt(0.5f);
        ButtonPopUpMessage.Make(confirmButton);
        ButtonPopUpMessage.Make(confirmButton_smallA);

        refreshButton = Button.Make("refresh", front, RefreshButtonWidth, fontSize: 13, ButtonRole.Reload, RefreshButtonHeight, isQuiet: true);
        refreshButton.panelRect.Place(Vector2.One, refreshPlace_TopRight, new Vector2(RefreshButtonWidth, RefreshButtonHeight));
        refreshButton.container.Pivot = Vector2.One; // it is drawn smaller than it measures
        refreshButton.container.AnchoredPosition = Vector2.Zero;
        ScrollHint.Make(front);
        // The back button is not among them. The group of two stays active as well, and only its
        // buttons are switched off.
        foreach (var button in new[] { confirmButton, confirmButton_smallA, confirmButton_smallB, refreshButton })
            button.Object.Active = false;
    }

    /// <summary>In a narrow menu, the counter of pages leaves the two buttons on its right what the one on its left doesn't need.</summary>
    private void ShareRoomBesideCounter()
    {
        const float Share = 0.6f; // of what is missing
        // Zero at the default width. A menu 100 units narrower gives 60; a wider one would give a
        // negative number and push the counter to the right.
        float aside = (CanvasMenuWidthEnforcer.DefaultWidth - widthEnforcer.containerToResize.Width) * Share;
        paginationText.Rect.AnchoredPosition = new Vector2(-aside, -53f);
        // The left end of the group lies 92 - aside from the middle and the counter at -aside, so
        // they stay 92 apart. With 60 aside, that is 32 and -60. The right end stays 14 units
        // outside the container.
        twoButtons.SizeDelta = new Vector2(14f - BesideCounter + aside, ButtonHeight);
    }

    private static Button AddButton(string name, UIRect parent, float width, ButtonRole role, bool isQuiet = false) =>
        Button.Make(name, parent, width, fontSize: 14, role, ButtonHeight, isQuiet);

    /// <summary>
    /// Gives the first button the given part of the group, 0 to 1, and the second the rest. Each is
    /// 4 units narrower than its share and moved 2 outwards, so with pivots in the middle the outer
    /// ends stay flush and the gap is 8: in a group of 300 split at 0.5, they take 0 to 146 and 154
    /// to 300.
    /// </summary>
    private void SplitSmallButtonsAt(float part)
    {
        const float Gap = 8f;
        Stretch(confirmButton_smallA.panelRect, 0f, part, -Gap / 2f);
        Stretch(confirmButton_smallB.panelRect, part, 1f, Gap / 2f);

        static void Stretch(UIRect button, float from, float to, float aside)
        {
            (button.AnchorMin, button.AnchorMax) = (new Vector2(from, 0f), new Vector2(to, 1f));
            (button.SizeDelta, button.AnchoredPosition) = (new Vector2(-Gap / 2f, 0f), new Vector2(aside / 2f, 0f));
        }
    }

    #endregion

    private void BuildGold(UIRect front)
    {
        yourGold_container = Widgets.Group("gold", front, Vector2.One, new Vector2(16f, -10f), new Vector2(240f, 42f));
        // StepAsideForGold works out the merchant's place from the width and offset of these
        // words, so whoever moves them must let him step aside again.
        yourGold_words = Widgets.Label("words", yourGold_container, 14, UIAlign.MiddleRight, mutedColor);
        (yourGold_words.Font, yourGold_words.Wraps) = (UIFont.Bold, false);
        yourGold_textLerper = yourGold_container.Object.Add(new TextLerper { type = TextLerperType.CanvasMenu_YourGoldContainer, duration = 0.6f });
        yourGold_number = Widgets.Label("amount", yourGold_container, 22, UIAlign.MiddleRight, goldColor);
        (yourGold_number.Font, yourGold_number.Wraps) = (UIFont.Bold, false);
        var coin = Widgets.Image("coin", yourGold_container, "ui/hud_gold");
        // The middle of the coin sits on the right edge of the group, and it swells evenly around
        // that point.
        coin.Rect.Place(new Vector2(1f, 0.5f), Vector2.Zero, new Vector2(25f)).Pivot = new Vector2(0.5f);
        yourGold_coin = coin.Object.Add(new Scaler { scaleA = new Vector2(1.3f), duration = 0.15f });
        // Lets the coin move even while the game's own time stands still.
        yourGold_coin.timer.useUnscaledTime = true;
        yourGold_container.Object.Active = false;
    }

    /// <summary>Above the first heading, or at the other end of a wide list.</summary>
    private void PlaceCloudSyncInfo(bool besideHeading)
    {
        // Replaces the alignment that InfoLine chose from the corner. Anchor, pivot and alignment
        // must change together, or the line would grow away from its end of the list.
        cloudSyncInfo.Object.Get<UILayoutHorizontal>()!.Align = besideHeading ? UIAlign.MiddleRight : UIAlign.MiddleLeft;
        cloudSyncInfo.AnchorMin = cloudSyncInfo.AnchorMax = new Vector2(besideHeading ? EndOfWideList : 0f, 1f);
        cloudSyncInfo.Pivot = new Vector2(besideHeading ? 1f : 0f, 1f);
        // At the left, the line begins 76 units down and is 18 high: it ends at 94, just above the
        // panels if they start at TOP_PADDING_IF_CLOUD_SYNC_INFO_IS_SHOWING, 98.
        cloudSyncInfo.AnchoredPosition = besideHeading ? new Vector2(-8f, -TOP_PADDING - 6f) : new Vector2(6f, -TOP_PADDING - 12f);
    }

    /// <summary>A small sign and a few words, for what happens far away.</summary>
    private static (UIRect Line, UIImage Sign, UIText Words) InfoLine(string name, UIRect parent, Vector2 corner, Vector2 offset)
    {
        var line = Widgets.Group(name, parent, corner, offset, new Vector2(300f, 18f));
        line.Object.Add(new UILayoutHorizontal
        {
            Spacing = 6f,
            ControlsWidths = true,
            ControlsHeights = true,
            Align = corner.X > 0f ? UIAlign.MiddleRight : UIAlign.MiddleLeft,
        });
        var sign = Widgets.Image("sign", line, "title/badge");
        sign.KeepsAspect = true;
        // The line controls the widths and heights of its children, so the sign must state its
        // size as a wish.
        sign.Object.Add(new UISizeWish { PreferredWidth = 16f, PreferredHeight = 16f });
        var words = Widgets.Label("words", line, 13, UIAlign.MiddleLeft, Widgets.Lilac);
        words.Wraps = false;
        line.Object.Active = false;
        return (line, sign, words);
    }
}
