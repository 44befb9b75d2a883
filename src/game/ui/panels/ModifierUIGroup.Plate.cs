/*
 * Builds the plate over the room and fills it with one item at a time. MakeOverRoom makes the
 * outer rect, and BuildPlate and BuildSeat hang the plate and the round picture on it side by
 * side. ShowOverRoom then writes the head, fills the rows and calls Fit, which measures both and
 * sets the size. PointTo relies on that size, so it comes after the first ShowOverRoom. Touches
 * are tested against plate and circle through TouchArea_ItemPanel.
 */
namespace Cindervale;

// The panel over the room: a plate in the colour of its item, whose picture sticks out of it.
public sealed partial class ModifierUIGroup
{
    /// <summary>
    /// Fit keeps the width between the first two; the height is HeadHeight, the rows and one Margin
    /// below them.
    /// </summary>
    private const float SmallestWidth = 330f, LargestWidth = 440f, HeadHeight = 74f, Margin = 14f; // canvas units
    /// <summary>
    /// WordsX and NameX count from the left edge of the panel. Fit reckons the width with them too,
    /// so a change here moves both the words and the measure.
    /// </summary>
    private const float WordsX = 59f, NameX = 94f, SeatSize = 94f;
    /// <summary>
    /// Where the seat rests while the plate is open; UpdateSize moves it down from here as the
    /// plate shrinks.
    /// </summary>
    private static readonly Vector2 seatOffset = new(-11f, 19f);
    private static readonly Color levelColor = Color.Hex("#d8b878"), starColor = Color.Hex("#ffc145");

    /// <summary>
    /// Set by BuildPlate and BuildSeat, so they stay null in a group made for the menu.
    /// </summary>
    public UIRect panel = null!, seat = null!;
    public TouchArea touchArea = null!;
    private UIImage panel_rim = null!, panel_sheen = null!, panel_tail = null!, seatFrame = null!, itemTier = null!;
    private UIText text_itemName = null!, text_stars = null!;
    private ComparisonIcon comparisonIcon = null!;
    private InventoryItemIconObject icon = null!;
    private Scaler panelAnimation = null!, iconAnimation = null!;

    /// <summary>What it covers of the screen.</summary>
    public UIObstructor? obstructor;

    /// <summary>Held at its pivot; it grows from there.</summary>
    public static ModifierUIGroup MakeOverRoom(UIRect parent, Vector2 pivot)
    {
        var whole = UIRect.Make("item panel", parent);
        (whole.AnchorMin, whole.AnchorMax, whole.Pivot) = (Vector2.Zero, Vector2.Zero, pivot);
        // This id makes Frame call UpdateSize, without which the plate would not follow its timer.
        var group = whole.Object.Add(new ModifierUIGroup { id = ModifierUIGroupID.CornerHUD });
        group.BuildPlate(whole);
        return group;
    }

    private void BuildPlate(UIRect whole)
    {
        panelAnimation = Object.Add(new Scaler { scaleA = new Vector2(FloatConsts.ModifierUIScale), duration = 0.15f });
        // Fills the outer rect, so it takes on each size that Fit and UpdateSize give to that one.
        panel = UIRect.Make("panel", whole);
        panel.Pivot = Vector2.Zero;
        panel.Stretch();
        obstructor = panel.Object.Add(new UIObstructor { bottomLeftPoint = panel, topRightPoint = panel });
        // Scales the panel and not the outer rect, so the seat beside it keeps its size.
        // UpdateSize reads this scale to learn how far the plate is hidden.
        minimizer = panel.Object.Add(new UIMinimizer
        {
            containerForScaling = panel.Object,
            parentUIGroup = this,
            canvasGroupLerper = CanvasGroupLerper.Make(panel.Object.Add<UIGroup>()),
        });

        panel_tail = Widgets.Image("tail", panel, "ui/plate_tail");
        panel_tail.Rect.Place(new Vector2(0.5f, 0f), new Vector2(0f, -17f), new Vector2(44f, 24f));
        Widgets.Image("plate", panel, "ui/plate");
        // Its mask cuts off the sheen and the rows. The rim is hung on the panel instead, so it is
        // not cut.
        var window = UIRect.Make("window", panel).Stretch(new UIEdges(7f));
        window.Object.Add<UIMask>();
        panel_sheen = Widgets.Image("sheen", window, "ui/plate_sheen");
        (panel_sheen.Rect.AnchorMin, panel_sheen.Rect.AnchorMax, panel_sheen.Rect.Pivot) = (Vector2.UnitY, Vector2.One, new Vector2(0.5f, 1f));
        (panel_sheen.Rect.SizeDelta, panel_sheen.Rect.AnchoredPosition) = (new Vector2(0f, 66f), Vector2.Zero);
        panel_rim = Widgets.Image("rim", panel, "ui/plate_rim");

        text_itemName = Widgets.Heading("name", panel, 20, UIAlign.MiddleLeft);
        AtTop(text_itemName.Rect, NameX, 24f);
        text_stars = Widgets.Label("level and stars", panel, 18, UIAlign.MiddleLeft, levelColor);
        (text_stars.Font, text_stars.Wraps, text_stars.Outline) = (UIFont.Bold, false, new UIOutline(Widgets.Ink, 2f));
        AtTop(text_stars.Rect, NameX, 53f);
        itemTier = Widgets.Image("tier", panel, null);
        itemTier.KeepsAspect = true;
        itemTier.Rect.Place(Vector2.UnitY, new Vector2(NameX - 2f, -41f), new Vector2(24f));
        comparisonIcon = ComparisonIcon.Make(panel);
        comparisonIcon.image.Rect.Place(Vector2.One, new Vector2(-Margin, -38f), new Vector2(30f));

        // The rows lie in the window, so that they go where the panel becomes smaller.
        var rows = UIRect.Make("rows", window).Stretch(new UIEdges(WordsX - 7f, Margin - 5f, HeadHeight - 7f, 0f));
        // The edges above count from the window, which already lies 7 inside the panel: 59 - 7 =
        // 52 on the left and 74 - 7 = 67 at the top. This call also sets the style to OverRoom, on
        // which the rows depend.
        BuildRows(rows, ModifierUIStyle.OverRoom, spacing: 6f);
        BuildSeat(whole);

        // Places a rect with its left end at x and its middle y below the top edge. It stretches
        // with the panel, so the width is what x and Margin leave: 330 - 94 - 14 = 222 for the
        // name on the smallest plate.
        static void AtTop(UIRect rect, float x, float y)
        {
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (Vector2.UnitY, Vector2.One, new Vector2(0f, 0.5f));
            (rect.SizeDelta, rect.AnchoredPosition) = (new Vector2(-x - Margin, 30f), new Vector2(x, -y));
        }
    }

    private void BuildSeat(UIRect whole)
    {
        seat = UIRect.Make("seat", whole).Place(Vector2.UnitY, seatOffset, new Vector2(SeatSize));
        seatFrame = Widgets.Image("frame", seat, "ui/offscreen_badge");
        // A layer of its own, so that the flourish scales the picture and leaves the frame alone.
        var popping = UIRect.Make("item", seat).Stretch();
        iconAnimation = popping.Object.Add(new Scaler { scaleA = new Vector2(1.2f), duration = 0.25f });
        icon = InventoryItemIconObject.Make(popping, new Vector2(SeatSize / 2f, 0f), 80f);
        icon.glow.Enabled = false;
        touchArea = whole.Object.Add(new TouchArea_ItemPanel(this));
    }

    /// <summary>As it is seen: where it was before it shrank, a finger means the room.</summary>
    public bool PanelOrCircleIconContainsPixelPosition(Vector2 pixel)
    {
        // The seat is square, so half its width is the radius of the circle.
        var circle = seat.PixelBox;
        // The plate counts only while it is active; the circle counts even when the plate is gone.
        return panel.Object.ActiveInTree && panel.PixelBox.Contains(pixel) || Vector2.Distance(circle.Centre, pixel) <= circle.Size.X * 0.5f;
    }

    /// <summary>Shows an item to whoever holds it, or stands before the chest with it.</summary>
    /// <param name="item">Its facts depend on its kind.</param>
    /// <param name="viewer">At the chest; null for whoever has it.</param>
    /// <param name="view">Truncated for those who have not looked closely yet.</param>
    /// <param name="rimColor">Of the player, where there are several; null for that of the item.</param>
    /// <param name="showKeyboardShortcut">If a number key brings it.</param>
    public void ShowOverRoom(InventoryItemStruct item, Creature? viewer, ModifierUIView view, Color? rimColor, bool showKeyboardShortcut = false)
    {
        // The comparison goes into the head. DescribeEquipment gets no owner below, so the
        // strength row has no second icon.
        ShowHead(item, item.GetComparisonIconType(viewer?.creatureStruct, InventoryActionIntention.Buying), rimColor);
        panel_tail.Object.Active = viewer != null && rimColor != null; // whoever plays alone has the prompt there
        // Whichever branch follows has to add at least one row, as Fit measures the first one for
        // the condensed size.
        BeginRows();
        if (view == ModifierUIView.Truncated)
            Kind(GetString("Interactable_InspectForDetails") + Language.Current.threeDots, Database.modifierColorProfile_inspectForDetails);
        else if (item is SimpleItemStruct { vesselStruct: { } vessel })
            DescribePotion(vessel);
        else
            DescribeEquipment(item, owner: null, InventoryActionIntention.SelfManaging);
        // Asked in each view, even the truncated one; anything but a weapon is passed over inside.
        if (showKeyboardShortcut)
            ShowKeyboardShortcut(item);
        if (viewer != null)
            ShowReservation(item);
        EndRows();
        // Last, since it measures the name, the stars and the finished rows.
        Fit();
    }

    /// <summary>The tail stays above what the plate is about, as far as the plate reaches.</summary>
    /// <param name="fromMiddle">Canvas units to the right.</param>
    public void PointTo(float fromMiddle)
    {
        const float TailMargin = 40f;
        // At a width of 330 the tail may go 125 to either side, at 440 it may go 180. Before Fit
        // has set a width this is -40, and Math.Clamp throws when its lower bound is above the
        // upper one.
        float most = fullSize.X * 0.5f - TailMargin;
        panel_tail.Rect.AnchoredPosition = panel_tail.Rect.AnchoredPosition with { X = Math.Clamp(fromMiddle, -most, most) };
    }

    private void ShowHead(InventoryItemStruct item, ComparisonIconType comparison, Color? rimColor)
    {
        var color = item.ItemNameColor;
        panel_sheen.Tint = color.WithAlpha(0.38f);
        panel_rim.Tint = panel_tail.Tint = rimColor ?? color;
        seatFrame.Tint = color;
        text_itemName.Tint = color;
        // The plate has no width for this item yet, so the name is fitted to the widest one: 440 -
        // 94 - 14 = 332. Fit then takes the width from the result.
        text_itemName.WriteToFit(item.Name.InCapitals(), 20, LargestWidth - NameX - Margin);
        comparisonIcon.SetComparisonIcon(comparison);
        icon.ShowItem(item);

        // Null for a tier that does not exist or has no icon; badge, picture and the place of the
        // stars all follow from it.
        var tier = item.RarityTierCombo is { Exists: true, Tier: { HasAnIcon: true } found } ? found : null;
        itemTier.Object.Active = tier != null;
        itemTier.Picture = tier?.Icon;
        // Makes room for the badge, from 94 to 122. Fit adds this shift to the width, so it has to
        // be set before.
        text_stars.Rect.AnchoredPosition = new Vector2(tier != null ? NameX + 28f : NameX, text_stars.Rect.AnchoredPosition.Y);
        string level = GetString("COMMON_LvlX").Replace("[number]", NumberFormatter.FormatNumber(item.ItemLevel.itemLevel), StringComparison.Ordinal);
        // The stars come without tags of their own, so that starColor holds for all of them.
        text_stars.Text = $"{level}  {item.GetStarsString(addColorTags: false).WrapWithColor(starColor)}";
    }

    #region Rows that stand only here

    private void DescribePotion(VesselStruct vessel)
    {
        Row(vessel.Description_HealingInfo, sign: Sign_Heart);
        if (vessel.VesselExtension is not { } extension)
            return;
        Line();
        Kind(extension.String_AdditionalBuffOrEffect_Header, Database.modifierColorProfile_greyHeader, sign: null, size: 12);
        // The name and the duration frame the description only for a buff that lasts; other
        // effects have the description alone.
        if (extension.AppliesAdditionalBuffWithDuration)
            Row(extension.BuffNameWithColorTag);
        Row(extension.GetBuffDescriptionForTreasureChest(vessel.intensity));
        if (extension.AppliesAdditionalBuffWithDuration)
            Row(extension.DurationDetail);
    }

    /// <summary>Whose it is. Online, one's own name is green and every other one red.</summary>
    private void ShowReservation(InventoryItemStruct item)
    {
        // Null if nobody has reserved it or the item has no database to look in; then no row
        // appears.
        var reserved = item.reservedForPlayerNetID.HasValue ? item.parentNetIDDatabase?.GetPlayerStruct(item.reservedForPlayerNetID) : null;
        bool isForced = cheats.forcePlayerReservation.isEnabled;
        // With the cheat on, the first active human player stands in for the reservation, even on
        // an item without one.
        if ((isForced ? game.GetFirstActiveHumanPlayer()?.playerStruct : reserved) is not { } player)
            return;
        // The name passes through Plain since the sentence is shown in a row that reads tags.
        string words = GetString("DungeonRoomObject_ReservedForPlayerX_Plain")
            .Replace("[player_name]", isForced ? "Player XYZ" : UIText.Plain(player.name), StringComparison.Ordinal);
        Line();
        // The first active human player counts as oneself. The list is read only when online and
        // must not be empty then.
        Row(!device.isOnline ? words : player.netID == game.activeHumanPlayers[0].playerStruct?.netID ? words.WrapAsGreen() : words.WrapAsRed(), size: 14);
    }

    #endregion
}

/// <summary>
/// Keeps no shape of its own but asks the group at each test, so it follows the plate as that moves
/// and shrinks.
/// </summary>
public sealed class TouchArea_ItemPanel(ModifierUIGroup group) : TouchArea
{
    public override bool PositionIsInside(Vector2 pixel) => group.PanelOrCircleIconContainsPixelPosition(pixel);
}
