/*
 * Shows a creature's weapons in slots around it and equips one as soon as it is chosen.
 * ShowWeaponWheel has to come first: it picks the layout, fills weaponStructs and places index for
 * index, and has PlaceSlots set up the slots. Late then keeps the wheel at the creature, shrinks
 * it where needed and moves the state from BecomingVisible to Visible, or from BecomingHidden to
 * Null, when the object is switched off. ProcessWeaponWheelInput turns keys, touches, mouse wheel
 * and stick into an index for SelectSlotIndex, which does the equipping.
 */
using static Cindervale.WeaponWheel2State;

namespace Cindervale;

/// <summary>
/// The weapons of a hero around him, while his player holds a key. Time goes on: whatever is chosen is in the hand at once, and the fight with it.
/// </summary>
public sealed class WeaponWheel2 : CinderBehaviour
{
    private const float FadeDuration = 0.1f;
    private const float NightAroundHero = 0.62f;
    private const float SmallestScale = 0.5f, ScaleStep = 0.1f, TopOfSlot = 36f; // canvas units

    private readonly Timer timer = new();
    private readonly List<WeaponWheel2Slot> slots = []; // also those that are free
    private readonly List<WeaponStruct?> weaponStructs = [];
    private readonly List<Vector2> places = [];
    private WeaponSelectorLayout layout = null!;
    private int columns;
    private WheelNotches notches;
    private UIRect rect = null!;

    public Creature creature = null!;
    public WeaponWheel2State state { get; private set; }

    /// <summary>-1 while none is chosen: the weapon in the hand may have no place here.</summary>
    public int CurrentSlotIndex { get; private set; } = -1;

    public IReadOnlyList<WeaponStruct?> WeaponStructs => weaponStructs;
    public bool IsShowing => Object.Active;

    /// <summary>It is shown and not already on its way out.</summary>
    public bool IsBeingNavigated => state is BecomingVisible or Visible;

    /// <summary>Not while its hero drinks or lies down.</summary>
    public bool CanBeShown => creature.CurrentState is not { allowWeaponWheelNavigation: false };

    public static WeaponWheel2 Make(Creature creature)
    {
        var rect = UIRect.Make("weapon wheel", game.canvas_itemsInRoom.Rect, active: false);
        (rect.AnchorMin, rect.AnchorMax, rect.SizeDelta) = (Vector2.Zero, Vector2.Zero, Vector2.Zero);
        // Before the panels of those who share the screen.
        rect.Object.Add(new UICanvas { SortingLayer = SortingLayers.Hud, SortingOrder = 2, IsPixelPerfect = false });
        return rect.Object.Add(new WeaponWheel2 { creature = creature, rect = rect });
    }

    #region Coming and going

    public void ShowWeaponWheel()
    {
        if (!CanBeShown || creature is not { player.playerStruct: { } player, body: { } body })
            return;
        // HideWeaponWheel takes this state away again.
        CreatureState.AffectCreature(db.creatureState_usingWeaponWheel, creature, duration: 0f);
        layout = WeaponSelectorLayout.Of(creature.player);
        layout.AssignWeaponStructs(player, weaponStructs);
        // The wheel opens all the same, without slots; the code below copes with empty lists.
        if (weaponStructs.Count == 0)
            game.ShowMiniWarning("WeaponSelector_NoWeaponsAvailable");
        columns = layout.GetPlaces(weaponStructs.Count, player.weaponSelectorPrefs, places);
        Object.Active = true;
        // Set anew at each opening, because FitScale only ever makes it smaller and would
        // otherwise start from the size of last time.
        Object.LocalScale = new Vector2(game.hud_singleplayer.ScaleForScreen);
        PlaceSlots();
        // Only now, since Begin calls Late at once, and that needs the layout, the places and the
        // scale.
        Begin(BecomingVisible);
        if (!game.IsCouchCoop)
            game.roomDimmer.Show(body.centerPoint, NightAroundHero);
        creature.HUD?.SetInventoryItem(creature, ForceBool.ForceFalse, ModifierUICaller.WeaponWheel);
        db.weaponWheel2_sound_open.PlaySoundEffect();
    }

    private void PlaceSlots()
    {
        // ShowWeaponWheel has already checked that there is a player.
        bool hasNumbers = creature.player!.CanUseNumberKeysToChangeWeapons;
        CurrentSlotIndex = -1;
        // Runs over the longer of the two lists: missing slots are made, and those left from a
        // fuller wheel are hidden.
        for (int i = 0; i < Math.Max(slots.Count, weaponStructs.Count); i++)
        {
            if (i == slots.Count)
                slots.Add(WeaponWheel2Slot.Make(rect, isForLoadout: false));
            if (i >= weaponStructs.Count)
            {
                slots[i].Object.Active = false;
                continue;
            }

            var weapon = weaponStructs[i];
            // Keys count from 1 and slots from 0. There are nine keys, so slots from index 9 on
            // get 0, which stands for no key.
            slots[i].Init(weapon, hasNumbers && i < 9 ? i + 1 : 0);
            slots[i].OnAboutToBeShownOnWheel(places[i] * layout.CellSize, i);
            if (weapon != null && weapon.netID == creature.creatureStruct.inventoryStruct.currentMainItemNetID)
                CurrentSlotIndex = i;
        }

        if (CurrentSlotIndex >= 0)
            slots[CurrentSlotIndex].SetAsSelectedSlot(FrameOfChosen, animate: false);
    }

    /// <summary>
    /// Rows are rounded up: 7 places in 5 columns give (7 + 5 - 1) / 5 = 2. An empty ring has a row
    /// length of 0, which Math.Max keeps from dividing.
    /// </summary>
    private string FrameOfChosen => InputDevice.ShouldShowTouchscreenButtons
        ? "ui/wheel_slot_chosen_plain"
        : layout.GetSlotBackgroundSelectedSprite((places.Count + columns - 1) / Math.Max(1, columns));

    public void HideWeaponWheel(bool hideImmediately)
    {
        // While it is already closing, only a call to hide at once gets through; another soft one
        // would restart the fade and its sound.
        if (!IsShowing || state == BecomingHidden && !hideImmediately)
            return;
        creature.RemoveCreatureState(CreatureStateID.UsingWeaponWheel);
        game.roomDimmer.Hide(hideImmediately);
        if (hideImmediately)
        {
            (state, Object.Active) = (Null, false);
            return;
        }

        foreach (var slot in slots)
            slot.BeginShrinking();
        // The object stays active until Late finds the timer done, so the slots can be seen
        // shrinking.
        Begin(BecomingHidden);
        db.weaponWheel2_sound_close.PlaySoundEffect();
    }

    private void Begin(WeaponWheel2State next)
    {
        state = next;
        timer.SetNewDuration(FadeDuration);
        // Puts the wheel in its place right away instead of waiting for the next regular call.
        Late();
    }

    // After the camera: it stays with its hero.
    public override void Late()
    {
        // While time stands still the wheel neither moves nor changes its state.
        if (Clock.Scale <= 0f)
            return;
        // Without a body there is nowhere to stand, so it goes without a fade.
        if (!creature.Exists() || creature.body is not { } body)
        {
            (state, Object.Active) = (Null, false);
            return;
        }

        rect.AnchoredPosition = GameCamera.ConvertWorldPointToPixelPointWithUIScaling(body.CenterPointPosition.PlusY(layout.YOffset));
        if (state != BecomingHidden)
            FitScale();
        if (!timer.IsDone)
            return;
        if (state == BecomingVisible)
            state = Visible;
        else if (state == BecomingHidden)
            (state, Object.Active) = (Null, false);
    }

    /// <summary>Small enough for the screen, and for the displays at its edges. It stays small: a wheel that breathes is hard to read.</summary>
    private void FitScale()
    {
        float scale = Object.LocalScale.X;
        // Stops at the first scale that fits, or once it is no longer above the smallest, even if
        // something is still covered. The last step may go a little below that limit: from 0.75 it
        // can go by 0.65 and 0.55 to 0.45.
        while (scale > SmallestScale && IsCovered(scale))
            scale -= ScaleStep;
        Object.LocalScale = new Vector2(scale);
    }

    private bool IsCovered(float scale)
    {
        float unit = app.options.uiScale.UpscalePercentage, edge = Canvas_ScreenBounds.Seen.Max.Y;
        foreach (var place in places)
        {
            // Turned into pixels, because the edge of the screen and the obstructing rectangles
            // are in pixels.
            var centre = (rect.AnchoredPosition + place * layout.CellSize * scale) * unit;
            // Of the screen's edges only the upper one is tested, with the top of the slot and not
            // its centre.
            if (centre.Y + TopOfSlot * scale * unit > edge)
                return true;
            if (game.IsCouchCoop)
                continue; // panels come and go there
            foreach (var covered in game.uiObstructorTracker.pixelSimpleRects)
            {
                // Here the centre alone counts, so a display may overlap the rim of a slot without
                // making the wheel smaller.
                if (covered.ContainsPosition(centre))
                    return true;
            }
        }

        return false;
    }

    #endregion

    #region Choosing

    /// <summary>While its key is held.</summary>
    public void ProcessWeaponWheelInput(Player player)
    {
        // Number keys come before touches and directions. A number beyond the last slot still ends
        // the input here, but SelectSlotIndex ignores it.
        if (player.CanUseNumberKeysToChangeWeapons && PressedNumber is >= 0 and var pressed)
        {
            SelectSlotIndex(pressed);
            return;
        }

        if (player.inputDevice is InputDevice_Touchscreen { AnyTouchIsDown: true } fingers)
        {
            ChooseByTouch(player, fingers);
            return;
        }

        int wheel = app.options.mouseWheel_weaponSelector.IsEnabled && player.IsUsingKeyboard ? notches.Take() : 0;
        bool isPointing = layout.ID == WeaponSelectorLayoutID.Radial && player.inputDevice is { LeftStickIsMoving: true };
        // The mouse wheel goes before the stick, and the stick before the other directions.
        var directions = wheel != 0 ? wheel > 0 ? SlotDirection.Left : SlotDirection.Right
            : isPointing ? player.inputDevice!.LeftStickDirections
            : player.ItemGridDirections;
        // The index may be -1 here. The ring and the grid then start from slot 0, while the
        // dynamic layout passes it on as it is.
        if (directions != SlotDirection.None)
            SelectSlotIndex(layout.GetNewSlotIndex(places, columns, CurrentSlotIndex, directions, isPointing, isForCanvasMenu: false, out _));
    }

    private static int PressedNumber
    {
        get
        {
            // Gives the index of the slot, so key 1 gives 0. If several are down, the lowest wins.
            for (int i = 0; i < 9; i++)
            {
                if ((KeyCode.Digit1 + i).IsDown())
                    return i;
            }

            return -1;
        }
    }

    /// <summary>One tap chooses, two choose and go on. Beside all slots: away with it.</summary>
    private void ChooseByTouch(Player player, InputDevice_Touchscreen fingers)
    {
        var pixel = fingers.FreshTouchPosition;
        // Hidden slots keep their old positions and must not catch the finger.
        int touched = slots.FindIndex(slot => slot.Object.Active && slot.Contains(pixel));
        if (touched >= 0)
        {
            SelectSlotIndex(touched);
            // A single tap, or any tap on an empty slot, leaves the wheel open. A double tap on a
            // weapon goes on to close it, as does a touch beside all slots.
            if (!slots[touched].ContainsItem || !slots[touched].IsDoubleTapped(fingers))
                return;
        }

        HideWeaponWheel(hideImmediately: false);
        player.showItemGrid.touchArea?.Reset();
    }

    /// <summary>Its weapon is in the hand at once. Nothing happens where there is no such slot.</summary>
    public void SelectSlotIndex(int index)
    {
        // Held directions may ask for the same slot again and again; returning here avoids
        // equipping it and playing its sound each time.
        if (index < 0 || index >= weaponStructs.Count || index == CurrentSlotIndex)
            return;
        if (CurrentSlotIndex >= 0)
            slots[CurrentSlotIndex].SetAsRegularSlot();
        CurrentSlotIndex = index;
        slots[index].SetAsSelectedSlot(FrameOfChosen, animate: true);
        // An empty slot can be chosen and gets the frame, but the hand keeps the weapon it has.
        if (weaponStructs[index] is not { } weapon)
        {
            db.sound_selectSlot_noItem.PlaySoundEffect();
            return;
        }

        creature.creatureStruct.AcquireOrEquipInventoryItemStruct(weapon, equip: true, transferringFromOtherCreature: false);
        // After equipping, so that the display is refreshed with the new weapon in the hand.
        creature.HUD?.SetInventoryItem(creature, ForceBool.ForceFalse, ModifierUICaller.WeaponWheel);
    }

    #endregion
}
