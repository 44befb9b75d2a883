/*
 * Draws a player's weapon slots on a menu page and moves the choice among them. ShowSlots has to
 * run first, and again when the weapons or the layout change: it fills weapons and places index
 * for index and makes sure that there are enough slots to show them. SelectSlot and ProcessInput
 * then work on these lists by index. Slots beyond the weapons are kept for later but inactive, so
 * weapons.Count, not slots.Count, tells how many are in use. Choosing here changes what the page
 * shows and equips nothing.
 */
namespace Cindervale;

/// <summary>The page on which a player arranges his wheel: the slots as they will stand around him, and the weapon in the chosen one.</summary>
public sealed class WeaponSelectorLoadoutContainer : CinderBehaviour
{
    private const float LargestScale = 1.4f, SmallestScale = 0.5f, SideMargin = 40f; // canvas units
    private const float WidthOfFacts = 320f, ScaleOfFacts = 0.72f;
    private const float Top = 64f; // of the slots, below what is said about them

    private readonly List<WeaponWheel2Slot> slots = [];
    /// <summary>
    /// A null entry is an empty slot; it still counts and can be chosen.
    /// </summary>
    private readonly List<WeaponStruct?> weapons = [];
    private readonly List<Vector2> places = [];
    private UIRect page = null!, container = null!;
    private UIText layoutTitle = null!, layoutDescription = null!, slotHeading = null!;
    private ModifierUIGroup uiGroup = null!;
    private UIRect corner = null!; // where the facts lie
    private WeaponSelectorLayout layout = WeaponSelectorLayout.GetLayoutByID(WeaponSelectorLayoutID.Dynamic);
    /// <summary>
    /// Length of a row as GetPlaces returned it, needed to step between rows; on the ring it is the
    /// number of slots.
    /// </summary>
    private int columns;

    public int CurrentSlotIndex { get; private set; }
    public WeaponSelectorLayoutID LayoutID => layout.ID;
    /// <summary>
    /// Null for an empty slot and also when there is no slot at all, so callers that need to tell
    /// these apart compare the index with weapons.Count.
    /// </summary>
    public WeaponStruct? CurrentWeapon => CurrentSlotIndex < weapons.Count ? weapons[CurrentSlotIndex] : null;

    public static WeaponSelectorLoadoutContainer Make(UIRect panel)
    {
        var page = UIRect.Make("wheel", panel).Stretch(new UIEdges(10f, 10f, 112f, 10f));
        var title = Widgets.Heading("layout", page, 19, UIAlign.UpperCentre, Widgets.Ember);
        var description = Widgets.Label("words", page, 16, UIAlign.UpperCentre, Widgets.Lilac);
        description.Rect.Stretch(new UIEdges(0f, 0f, 36f, 0f));
        var container = Widgets.Group("slots", page, new Vector2(0.5f, 1f), Vector2.Zero, Vector2.Zero);
        var corner = Widgets.Group("chosen weapon", page, Vector2.UnitX, new Vector2(-14f, 14f), Vector2.Zero);
        corner.Object.LocalScale = new Vector2(ScaleOfFacts);
        var facts = ModifierUIGroup.MakeOverRoom(corner, Vector2.UnitX);
        var slot = Widgets.Label("slot", facts.Object.Get<UIRect>()!, 17, UIAlign.LowerLeft, Widgets.Lilac);
        slot.Rect.Place(Vector2.UnitY, new Vector2(92f, 26f), new Vector2(240f, 22f));
        return page.Object.Add(new WeaponSelectorLoadoutContainer
        {
            page = page,
            container = container,
            layoutTitle = title,
            layoutDescription = description,
            uiGroup = facts,
            slotHeading = slot,
            corner = corner,
        });
    }

    /// <summary>As the player has them now. The chosen slot stays.</summary>
    public void ShowSlots(PlayerStruct player)
    {
        var newLayout = WeaponSelectorLayout.GetLayoutByID(player.weaponSelectorPrefs.LayoutID);
        // Layouts are shared single objects, so comparing references is enough. An index from one
        // layout means nothing in another, hence the return to the first slot.
        if (newLayout != layout)
            CurrentSlotIndex = 0;
        layout = newLayout;
        layout.AssignWeaponStructs(player, weapons);
        // Only after AssignWeaponStructs, which settles how many slots there are; for the grid it
        // may first resize the stored slots to the player's rows and columns.
        columns = layout.GetPlaces(weapons.Count, player.weaponSelectorPrefs, places);
        UpdateText();
        for (int i = 0; i < Math.Max(slots.Count, weapons.Count); i++)
        {
            // Slots are made only when the list has run out and are reused after that; those left
            // over are switched off just below.
            if (i == slots.Count)
                slots.Add(WeaponWheel2Slot.Make(container, isForLoadout: true));
            slots[i].Object.Active = i < weapons.Count;
            if (i >= weapons.Count)
                continue;
            slots[i].Init(weapons[i], NumberKeyOf(player, weapons[i]));
            slots[i].PutAt(places[i] * layout.CellSize);
        }

        ScaleSlots();
        // Last, because it needs the slots to exist. The clamp keeps the choice valid when weapons
        // have gone: index 4 becomes 2 when three are left, and 0 when none are.
        SelectSlot(Math.Clamp(CurrentSlotIndex, 0, Math.Max(0, weapons.Count - 1)), playSoundEffect: false);
    }

    /// <summary>Zero if no key brings it.</summary>
    private static int NumberKeyOf(PlayerStruct player, WeaponStruct? weapon) =>
        weapon != null && player.player is { CanUseNumberKeysToChangeWeapons: true }
        && player.GetKeyboardNumberShortcutForItem(weapon.netID) is not PlayerStruct.NoKey and var key ? key : 0;

    private void UpdateText()
    {
        layoutTitle.Text = GetString($"WeaponSelector_{layout.ID}").WithFancyHeaderSizes(24);
        string words = GetString($"WeaponSelector_{layout.ID}_Description");
        if (layout.ID != WeaponSelectorLayoutID.Dynamic)
            words += Language.Current.singleSpace + GetString("WeaponSelector_AddWeaponsToSlotsAsDesired");
        else if (weapons.Count == 0)
            words = GetString("Inventory_NoWeaponsAreAvailableToAdd") + StringConsts.DoubleNewLine + GetString("WeaponSelector_AllWeaponsAreMarkedAsJunk");
        // While this option is off, OnPlayerAcquiredItem puts no new weapon into a slot, so the
        // player is told which option that is.
        if (layout.ID != WeaponSelectorLayoutID.Dynamic && app.options.inventory_addNewWeaponsToSelector is { IsEnabled: false } option)
            words += StringConsts.NewLine + option.RightPanelTitle;
        layoutDescription.Text = words;
    }

    /// <summary>As large as there is room beside the facts of the weapon.</summary>
    private void ScaleSlots()
    {
        // The box below starts from the first place, so there has to be one.
        if (places.Count == 0)
            return;
        Box all = new(places[0], places[0]);
        foreach (var place in places)
            all = all.With(new Box(place, place));
        // The box spans the centres of the slots, so one cell is added for the halves that stick
        // out. A grid of 2 × 4 spans 3 × 1 cells between centres and so needs 4 × 2 cells, or 324
        // × 162 units.
        var size = (all.Size + Vector2.One) * layout.CellSize;
        var room = new Vector2(page.Width - WidthOfFacts - SideMargin, page.Height - Top);
        // The tighter direction decides. For those 324 × 162 units, a room of 648 × 243 gives 2
        // and 1.5, so 1.5, which is then cut to 1.4.
        float scale = Math.Clamp(MathF.Min(room.X / size.X, room.Y / size.Y), SmallestScale, LargestScale);
        container.Object.LocalScale = new Vector2(scale);
        // Moved left by half the width of the facts to leave them their room. The centre of the
        // box is subtracted because rows count from 1 upwards: two rows have their middle at 1.5
        // cells, not at the origin of the container.
        container.AnchoredPosition = new Vector2(-WidthOfFacts / 2f, -Top - room.Y / 2f) - all.Centre * layout.CellSize * scale;
    }

    public void SelectSlot(int index, bool playSoundEffect)
    {
        // ShowSlots may just have put a shorter list here, in which case the old index no longer
        // has a slot in use.
        if (CurrentSlotIndex < weapons.Count)
            slots[CurrentSlotIndex].SetAsRegularSlot();
        CurrentSlotIndex = index;
        var weapon = CurrentWeapon;
        // Before the early return, so that the facts also vanish when there are no slots.
        uiGroup.Object.Active = weapon != null;
        if (weapons.Count == 0)
            return;
        // The flag for the sound also decides the animation: a refresh by ShowSlots does neither,
        // a move by the player does both.
        slots[index].SetAsSelectedSlot("ui/wheel_slot_chosen_dark", animate: playSoundEffect);
        if (weapon != null)
        {
            const float AroundFacts = 30f;
            uiGroup.ShowOverRoom(weapon, viewer: null, ModifierUIView.Full, rimColor: null, showKeyboardShortcut: true);
            slotHeading.Text = GetString("Inventory_SlotX").Replace("[x]", $"{index + 1}", StringComparison.Ordinal) + Language.Current.colon;
            // Measured after ShowOverRoom, because the height depends on the weapon just shown.
            // Long facts shrink below the usual scale: with a room of 400 and a height of 740,
            // (400 - 30) / 740 gives 0.5. The 1 keeps a height of zero from dividing.
            float room = page.Height - Top, scale = MathF.Min(ScaleOfFacts, (room - AroundFacts) / MathF.Max(1f, uiGroup.Height));
            corner.Object.LocalScale = new Vector2(scale);
            corner.AnchoredPosition = corner.AnchoredPosition with { Y = (room - uiGroup.Height * scale) / 2f }; // in line with the slots
        }
        if (playSoundEffect)
            (weapon != null ? db.sound_selectSlot : db.sound_selectSlot_noItem).PlaySoundEffect();
    }

    /// <summary>Two taps on an empty slot that is chosen ask for a weapon.</summary>
    public bool IsAskedToFillSlot(Player player) =>
        player.inputDevice is InputDevice_Touchscreen { AnyTouchIsDown: true } fingers && CurrentWeapon == null && CurrentSlotIndex < weapons.Count
        && slots[CurrentSlotIndex].IsDoubleTapped(fingers);

    /// <returns>False if the way leads to the bars above the slots, or if nobody wants to go anywhere.</returns>
    public bool ProcessInput(Player player)
    {
        var directions =
            (player.menusMoveUp.IsDownOrHeldRepeatThisFrame ? SlotDirection.Up : SlotDirection.None) |
            (player.menusMoveDown.IsDownOrHeldRepeatThisFrame ? SlotDirection.Down : SlotDirection.None) |
            (player.menusNavigateLeft.IsDownOrHeldRepeatThisFrame
                ? SlotDirection.Left
                : SlotDirection.None) | (player.menusNavigateRight.IsDownOrHeldRepeatThisFrame ? SlotDirection.Right : SlotDirection.None);
        // A stick points at a slot of the ring. Pushed up once more at the uppermost it leads out, like the other keys.
        bool isPointing = layout.ID == WeaponSelectorLayoutID.Radial && player.inputDevice is { LeftStickIsMoving: true }
            && (CurrentSlotIndex != 0 || !player.menusMoveUp.isDown);
        // The stick replaces what the keys gave instead of adding to it.
        if (isPointing)
            directions = player.inputDevice!.LeftStickDirections;
        if (canvasMenu.HasCurrentMenuFilter)
        {
            // While a menu filter is current, down is the only direction that leads back, and it
            // leads to the first slot.
            if (player.menusMoveDown.IsDownOrHeldRepeatThisFrame)
            {
                canvasMenu.SetCurrentMenuFilter(null);
                SelectSlot(0, playSoundEffect: true);
                return true;
            }

            directions = SlotDirection.None; // but a finger finds its slot
        }

        int next;
        if (directions != SlotDirection.None)
        {
            next = layout.GetNewSlotIndex(places, columns, CurrentSlotIndex, directions, isPointing, isForCanvasMenu: true, out bool leavesUpwards);
            if (leavesUpwards)
            {
                // The slot loses its frame and its facts while the choice is above, but
                // CurrentSlotIndex stays as it was.
                slots[CurrentSlotIndex].SetAsRegularSlot();
                uiGroup.Object.Active = false;
            }

            if (leavesUpwards || weapons.Count == 0)
                return false;
        }
        else
        {
            // Only a touch that began in this frame counts, so a finger that rests or slides does
            // not choose again. Inactive slots are passed over, since they may still lie where an
            // earlier layout put them.
            next = Touches.Count > 0 && Touches.All[0] is { Phase: TouchPhase.Began } touch
                ? slots.FindIndex(slot => slot.Object.Active && slot.Contains(touch.Position))
                : -1;
            if (next < 0)
                return false;
        }

        // A stick held towards the chosen slot would otherwise select it anew, with its sound,
        // again and again. A key or a tap may select the same slot once more.
        if (next >= 0 && next < weapons.Count && (next != CurrentSlotIndex || !isPointing))
        {
            // A tap on a slot can come while a filter is current, so the filter is dropped here
            // too.
            canvasMenu.SetCurrentMenuFilter(null);
            SelectSlot(next, playSoundEffect: true);
        }

        return true;
    }
}
