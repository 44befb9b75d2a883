namespace Cindervale;

// What each kind of row is made of.
public partial class CanvasMenuItem
{
    private static readonly Color greenCircle = Color.Hex("#7bc558"), redCircle = Color.Hex("#f0374a");

    /// <summary>How far the blade reaches beyond its row.</summary>
    private static readonly UIEdges bladeEdges = new(6f, 40f, 5f, 5f), wideBladeEdges = new(8f, 8f, 7f, 7f);

    /// <summary>An inactive row at the end of a panel.</summary>
    internal static CanvasMenuItem Make(CanvasMenuItemType type, CanvasMenuItemPanel panel) => Make(new CanvasMenuItem(), type, panel);

    protected static T Make<T>(T item, CanvasMenuItemType type, CanvasMenuItemPanel panel) where T : CanvasMenuItem
    {
        var row = UIRect.Make(type.ToString(), panel.menuItemContainer, active: false);
        row.Size = new Vector2(panel.RowWidth, Action.DefaultMenuItemHeight);
        item.type = type;
        item.parentPanel = panel;
        item.canvas = row.Object.Add(new UICanvas { SortingLayer = panel.SortingLayer, SortingOrder = panel.OrderOfRows });
        item.canvasGroup = row.Object.Add<UIGroup>();
        item.plate = Widgets.Image("plate", row, "ui/menu_row");
        item.plate.Rect.Stretch(new UIEdges(3f, 3f, 0f, 0f));
        item.mouseHoverGlowImage = Widgets.Image("pointer", row, "ui/focus", CanvasMenu.hoverColor);
        item.mouseHoverGlowImage.Rect.Stretch(new UIEdges(1f, 1f, -1f, -1f));
        item.mouseHoverGlowImage.Object.Active = false;
        item.AddBlade(row);
        var flash = Widgets.Image("flash", row, null, Widgets.Cream.WithAlpha(0.22f));
        flash.Rect.Stretch(new UIEdges(7f, 7f, 4f, 4f));
        item.selectedOverlayFlasher = flash.Object.Add(
            new ColorLerper { graphic = flash, colorStart = flash.Tint, colorEnd = Widgets.Cream.WithAlpha(0f), duration = 0.18f });
        item.selectedOverlayFlasher.timer.useUnscaledTime = true;
        flash.Object.Active = false;

        item.AddTitle(row);
        item.AddWhatItsKindShows(row);
        item.AddRightEnd(row);
        return row.Object.Add(item);
    }

    private void AddBlade(UIRect row)
    {
        bool isWide = type is CanvasMenuItemType.ChunkyLoadGame or CanvasMenuItemType.LeaderboardEntry, isTall = type == CanvasMenuItemType.ChunkyNewGame;
        var edges = isWide ? wideBladeEdges : bladeEdges;
        var whole = UIRect.Make("chosen", row, active: false).Stretch();
        var glow = Widgets.Image("glow", whole, "fx/glow");
        glow.Rect.Stretch(new UIEdges(-60f, -90f, -34f, -34f));
        var blade = Widgets.Image("blade", whole, isWide ? "ui/menu_row_chosen_wide" : isTall ? "ui/menu_row_chosen_tall" : "ui/menu_row_chosen");
        blade.Rect.Stretch(new UIEdges(-edges.Left, -edges.Right, -edges.Top, -edges.Bottom));
        var mark = Widgets.Image("mark", whole, "ui/row_mark");
        mark.KeepsAspect = true;
        var place = isWide ? new Vector2(-27f, 0f) : new Vector2(8f, 0f);
        float side = isWide ? 0f : 1f;
        (mark.Rect.AnchorMin, mark.Rect.AnchorMax, mark.Rect.SizeDelta, mark.Rect.AnchoredPosition) =
            (new Vector2(side, 0.5f), new Vector2(side, 0.5f), new Vector2(isWide ? 28f : isTall ? 26f : 15f), place);
        selectedBorder = whole.Object.Add(new CanvasMenuItemSelectedBorder
        {
            row = this,
            image = blade,
            glow = glow,
            cursorImage = mark,
            cursorScaler = mark.Object.Add(new Scaler { scaleA = new Vector2(0.6f), duration = 0.12f }),
            normalSizeDelta = blade.Rect.SizeDelta,
            largeSizeDelta = blade.Rect.SizeDelta + new Vector2(16f),
            cursorImageNormalAnchoredPosition = place,
            cursorImageSmallLeftAnchoredPosition = place - new Vector2(4f, 0f),
            cursorImageFarLeftAnchoredPosition = place - new Vector2(14f, 0f),
        });
        selectedBorder.cursorScaler.timer.useUnscaledTime = true;
    }

    private void AddTitle(UIRect row)
    {
        titleMask = UIRect.Make("title", row).Stretch(new UIEdges(TitleX, RightEdge, 0f, 0f)).Object.Add<UIMask>();
        titleMask.Enabled = false;
        textComponent = Widgets.Label("words", titleMask.Rect, TitleFontSize, UIAlign.MiddleLeft, Widgets.Lilac);
        textComponent.Font = UIFont.Bold;
        textComponent.Rect.Pivot = new Vector2(0f, 0.5f);
        textComponent.Rect.AnchoredPosition = Vector2.Zero;
        textScaler = textComponent.Object.Add(new Scaler { scaleA = new Vector2(1.05f), duration = 0.12f });
        textScaler.timer.useUnscaledTime = true;
    }

    private void AddWhatItsKindShows(UIRect row)
    {
        switch (type)
        {
            case CanvasMenuItemType.Basic:
                platformIcon_image = Sign("platform", row, 19f, 22f, "title/badge");
                AddSubtitle(row, TitleX);
                AddFuse(row);
                break;
            case CanvasMenuItemType.Checkbox:
                checkbox = Sign("box", row, 19f, 22f, "ui/check_box");
                checkmark = Sign("tick", row, 20f, 22f, "ui/check_mark");
                checkmarkScaler = checkmark.Object.Add(new Scaler { scaleA = new Vector2(0.2f), curve = tick, duration = CheckDuration });
                checkmarkScaler.timer.useUnscaledTime = true;
                break;
            case CanvasMenuItemType.RadioButton:
                radioButton = Sign("ring", row, 19f, 22f, "ui/radio");
                radioButtonCircle = Sign("dot", row, 19f, 22f, "ui/radio_dot");
                break;
            case CanvasMenuItemType.ChunkyNewGame:
                newGameContainer = CanvasMenuItemNewGameContainer.Make(row);
                break;
            case CanvasMenuItemType.ChunkyLoadGame:
                savedGameContainer = CanvasMenuItemSavedGameContainer.Make(row);
                break;
            case CanvasMenuItemType.InventoryItem:
                wornMark = Widgets.Image("worn", row, null, CanvasMenu.goldColor);
                wornMark.Rect.Place(new Vector2(0f, 0.5f), Vector2.Zero, new Vector2(3f, 32f));
                wornMark.Object.ChildIndex = 1; // below the blade
                inventoryItemIconObject = InventoryItemIconObject.Make(row, new Vector2(24f, 0f), 34f);
                AddSubtitle(row, TitleX_AfterItem);
                comparisonIcon = ComparisonIcon.Make(row);
                comparisonIcon.image.Rect.Place(new Vector2(1f, 0.5f), new Vector2(-RightEdge, 0f), new Vector2(20f));
                break;
            case CanvasMenuItemType.LeaderboardEntry:
                leaderboardEntryContainer = CanvasMenuItemLeaderboardEntryContainer.Make(row);
                break;
            case CanvasMenuItemType.Skill or CanvasMenuItemType.Task:
                skillSpriteImage = Sign("picture", row, 27f, 38f, null);
                skillPointGroup = MakeSkillPoints(row);
                AddSubtitle(row, TitleX_AfterSkill);
                break;
            case CanvasMenuItemType.Changelog:
                changelogTag_background = Widgets.Image("tag", row, "ui/tag");
                changelogTag_background.Rect.Place(new Vector2(0f, 0.5f), new Vector2(10f, 0f), new Vector2(60f, 20f));
                changelogTag_text = Widgets.Label("words", changelogTag_background.Rect, 11);
                (changelogTag_text.Font, changelogTag_text.Wraps) = (UIFont.Bold, false);
                break;
        }
    }

    /// <summary>From small over too large to right.</summary>
    private static readonly Curve tick = new(new CurveKey(0f, 0f), new CurveKey(0.6f, 1.25f), new CurveKey(1f, 1f));

    private void AddSubtitle(UIRect row, float x)
    {
        subtitleLine = UIRect.Make("second line", row, active: false).Stretch(new UIEdges(x, RightEdge, 0f, 0f));
        subtitleLine.AnchoredPosition += new Vector2(0f, -10f);
        subtitleLine.Object.Add(new UILayoutHorizontal { Spacing = 4f, ControlsWidths = true, ControlsHeights = true, Align = UIAlign.MiddleLeft });
        itemTierBadge = InLine("tier", null);
        miniIcon = InLine("sign", null);
        subtitleCheckmark = InLine("tick", "ui/check_mark");
        subtitle = Widgets.Label("words", subtitleLine, SubtitleFontSize, UIAlign.MiddleLeft, Database.menuItemSubtitleColor);
        (subtitle.Font, subtitle.Wraps) = (UIFont.Bold, false);

        UIImage InLine(string name, string? picture)
        {
            var image = Widgets.Image(name, subtitleLine, picture);
            image.KeepsAspect = true;
            image.Object.Add(new UISizeWish { PreferredWidth = 15f, PreferredHeight = 16f, MinimumWidth = 15f });
            image.Object.Active = false;
            return image;
        }
    }

    private void AddFuse(UIRect row)
    {
        var way = UIRect.Make("fuse", row, active: false);
        (way.AnchorMax, way.AnchorMin, way.SizeDelta, way.AnchoredPosition) =
            (new Vector2(1f, 0f), Vector2.Zero, new Vector2(-TitleX - RightEdge, 3f), new Vector2(0f, 7.5f));
        Widgets.Image("unburnt", way, null, Color.Hex("#120a1c"));
        fuseEnd = Widgets.Image("burnt", way, null, Color.Hex("#f07a28")).Rect;
        Widgets.Image("ember", fuseEnd, "fx/glow", Widgets.Ember).Rect.Place(new Vector2(1f, 0.5f), new Vector2(10f, 0f), new Vector2(20f));
        fuse = way;
    }

    private void AddRightEnd(UIRect row)
    {
        keyCap = Widgets.Image("key", row, "glyph/key_1");
        keyCap.Object.Active = false;
        textComponent_rightAligned = Widgets.Label("at the right", row, RightAlignedFontSize, UIAlign.MiddleRight, CanvasMenu.valueColor);
        (textComponent_rightAligned.Font, textComponent_rightAligned.Wraps) = (UIFont.Bold, false);
        image_rightAligned = Widgets.Image("sign at the right", row, null);
        image_rightAligned.KeepsAspect = true;
        image_rightAligned.Rect.Place(new Vector2(1f, 0.5f), new Vector2(-RightEdge, 0f), new Vector2(26f));
        image_rightAlignedWarningSymbol = Widgets.Image("warning", row, "ui/exclamation");
        image_rightAlignedWarningSymbol.KeepsAspect = true;
        image_rightAlignedWarningSymbol.Rect.Place(new Vector2(1f, 0.5f), Vector2.Zero, new Vector2(22f));
        textComponent_rightAligned.Object.Active = image_rightAligned.Object.Active = image_rightAlignedWarningSymbol.Object.Active = false;
    }

    private static UIImage Sign(string name, UIRect row, float x, float size, string? picture)
    {
        var image = Widgets.Image(name, row, picture);
        image.KeepsAspect = true;
        (image.Rect.AnchorMin, image.Rect.AnchorMax, image.Rect.SizeDelta, image.Rect.AnchoredPosition) =
            (new Vector2(0f, 0.5f), new Vector2(0f, 0.5f), new Vector2(size), new Vector2(x, 0f));
        return image;
    }

    internal static SkillPointGroup MakeSkillPoints(UIRect row)
    {
        var line = Widgets.Group("ranks", row, new Vector2(0f, 0.5f), new Vector2(TitleX_AfterSkill, -10f), new Vector2(150f, 14f));
        line.Object.Add(new UILayoutHorizontal { Spacing = 3f, Align = UIAlign.MiddleLeft });
        var bevel = Widgets.Image("rank", line, "ui/radio");
        bevel.Rect.Place(new Vector2(0f, 0.5f), Vector2.Zero, new Vector2(13f));
        var dot = Widgets.Image("dot", bevel.Rect, "ui/radio_dot");
        return line.Object.Add(new SkillPointGroup { skillPoints = [bevel.Object.Add(new SkillPoint { bevel = bevel, dot = dot })] });
    }
}
