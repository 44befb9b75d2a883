/*
 * Places three action buttons around a common pivot in the lower right quarter of the screen, and
 * two buttons for using and healing above them. Make builds the objects; LayOut, run again when
 * options or screen size change, first assigns actions to slots, then moves the pivot, cuts the
 * quarter into three touch zones and places the use section. Show fits the use buttons to their
 * words with the measures LayOut left behind. Each TouchscreenCombatButton joins a visible plate
 * to a separate touch area and repaints itself in Late when the held state changes.
 */
namespace Cindervale;

/// <summary>
/// A large button and two smaller ones for the right thumb, and above them what can be used and drunk just now. The thumb need not hit them: each has a whole
/// part of the lower right quarter of the screen, as the lines between them divide it.
/// </summary>
public sealed class CreatureTouchArea_CombatButtons : CinderBehaviour
{
    // Canvas units from the point between the buttons.
    private const float Side = 78f, Up = 76f, Down = 72f;
    private const float UseButtonHeight = 54f, SmallestScaleOfUse = 0.8f, SmallestUseButton = 150f, LargestUseButton = 400f;

    // Who is asked first has the large button, the next one stands left of the third.
    private static readonly InputActionID[][] orders =
    [
        [InputActionID.Creature_RaiseShield, InputActionID.Creature_Attack, InputActionID.Creature_Jump],
        [InputActionID.Creature_RaiseShield, InputActionID.Creature_Jump, InputActionID.Creature_Attack],
        [InputActionID.Creature_Attack, InputActionID.Creature_Jump, InputActionID.Creature_RaiseShield],
        [InputActionID.Creature_Attack, InputActionID.Creature_RaiseShield, InputActionID.Creature_Jump],
        [InputActionID.Creature_Jump, InputActionID.Creature_Attack, InputActionID.Creature_RaiseShield],
        [InputActionID.Creature_Jump, InputActionID.Creature_RaiseShield, InputActionID.Creature_Attack],
    ];

    private UIRect quarter = null!, pivotPoint = null!, useSection = null!;
    private TouchscreenCombatButton top = null!, bottomLeft = null!, bottomRight = null!;
    /// <summary>
    /// Left by the last LayOut: the distance from the use section to the right edge in canvas
    /// units, and the scale by which Show turns it into the section's own units.
    /// </summary>
    private float sideOfUse, scaleOfUse;

    public Button interact = null!, quickHeal = null!;

    /// <summary>Whose actions they fire.</summary>
    [Own] internal Player? player;

    internal IEnumerable<TouchscreenCombatButton> Slots => [top, bottomLeft, bottomRight];

    public Vector2 PivotPixel => pivotPoint.ToPixel(Vector2.Zero);
    public Vector2 UsePixel => useSection.ToPixel(Vector2.Zero);

    /// <summary>
    /// An id found neither in top nor in bottomLeft yields bottomRight. That is right for the three
    /// actions because each row of orders names them once; other ids get bottomRight too.
    /// </summary>
    public TouchscreenCombatButton GetCombatButton(InputActionID id) =>
        top.inputActionID == id ? top : bottomLeft.inputActionID == id ? bottomLeft : bottomRight;

    /// <summary>Thumbs that still lie on them do nothing until they come down again.</summary>
    public void ResetIsHeldStates()
    {
        foreach (var slot in Slots)
            slot.touchArea.Reset();
    }

    private static bool BigButtonIsOnTop => app.options.touchscreen_actions_buttonLayout.IntAmount == 0;

    /// <param name="parent">For the three buttons, which step back when the hero can't fight.</param>
    /// <param name="bounds">For the others: whoever revives a friend needs them.</param>
    public static CreatureTouchArea_CombatButtons Make(UIRect parent, UIRect bounds)
    {
        var quarter = UIRect.Make("combat buttons", parent);
        (quarter.AnchorMin, quarter.AnchorMax, quarter.SizeDelta, quarter.AnchoredPosition) =
            (new Vector2(0.5f, 0f), new Vector2(1f, 0.5f), Vector2.Zero, Vector2.Zero);
        // The plates hang on pivotPoint, so they move and scale together; the touch areas hang on
        // quarter itself and divide it by anchors.
        var group = new CreatureTouchArea_CombatButtons
        {
            quarter = quarter,
            pivotPoint = Widgets.Group("pivot", quarter, Vector2.Zero, Vector2.Zero, Vector2.Zero),
        };
        group.top = TouchscreenCombatButton.Make("top", quarter, group.pivotPoint);
        group.bottomLeft = TouchscreenCombatButton.Make("left", quarter, group.pivotPoint);
        group.bottomRight = TouchscreenCombatButton.Make("right", quarter, group.pivotPoint);
        group.useSection = Widgets.Group("use", bounds, Vector2.Zero, Vector2.Zero, Vector2.Zero);
        group.interact = UseButton("interact", app.options.touchscreen_holdToActivate_interact);
        group.quickHeal = UseButton("heal", app.options.touchscreen_holdToActivate_heal);
        return quarter.Object.Add(group);

        Button UseButton(string name, Option_Switch hold)
        {
            var button = Button.Make(name, group.useSection, SmallestUseButton, fontSize: 21, height: UseButtonHeight);
            var filling = Widgets.Image("hold", button.backgroundImage.Rect, "ui/bar_plain", Widgets.Ember.WithAlpha(0.6f));
            filling.Rect.Stretch(new UIEdges(9f, 9f, 7f, 9f));
            (filling.Fill, filling.FillAmount) = (UIFill.FromLeft, 0f);
            button.touchArea.holdToActivate = button.Object.Add(new HoldToActivate { option = hold, circle = filling });
            button.Object.Add(new Scaler { scaleA = new Vector2(0.8f), duration = 0.12f });
            button.Object.Active = false;
            return button;
        }
    }

    #region Where they lie

    internal void LayOut(float scale)
    {
        // Comes first, because TouchscreenCombatButton.LayOut paints at once and looks up the
        // colours of the assigned action, which throws for an id missing from looks.
        AssignActions();
        var options = app.options;
        float ownScale = scale * options.touchscreen_actions_iconSize.IntAmount / 100f, half = TouchscreenCombatButton.Size / 2f;
        bool isOnTop = BigButtonIsOnTop;
        // Options slide the pivot from 0.65 to 0.78 of the quarter's width and from 0.37 to 0.60
        // of its height: with both at one half, a quarter of 800 by 450 gives 572 and 218.25.
        var wished = quarter.Size * new Vector2(
            0.65f + 0.13f * options.touchscreen_positionX_actionButtons.AsPercentage, 0.37f + 0.23f * options.touchscreen_positionY_actionButtons.AsPercentage);
        // Keeps the right button inside the right edge and the lowest plate above the bottom. With
        // ownScale 1.5 the right one reaches 1.5 × (78 + 68) = 219 out, so in a width of 800 a
        // wished 624 becomes 581.
        var place = new Vector2(
            CreatureTouchAreas.Inside(wished.X, 0f, ownScale * (Side + half), quarter.Width),
            CreatureTouchAreas.Inside(wished.Y, ownScale * ((isOnTop ? Down : Up) + half), 0f, quarter.Height));
        pivotPoint.AnchoredPosition = place;
        pivotPoint.Object.LocalScale = new Vector2(ownScale);

        // The sign flips the whole figure: with -1 the slot called top lies below the pivot and
        // the other two above it. The plates are equal in size; top is the large one by its zone,
        // which spans the full width.
        float up = isOnTop ? 1f : -1f;
        // As parts of the quarter, these are the lines between the zones, which meet without
        // overlap. For 0.715 and 0.485 with the big button on top, top has everything above 0.485,
        // bottomLeft what is below that and left of 0.715, bottomRight the rest.
        var (x, y) = (place.X / quarter.Width, place.Y / quarter.Height);
        top.LayOut(new Vector2(0f, up * Up), new Vector2(0f, isOnTop ? y : 0f), new Vector2(1f, isOnTop ? 1f : y));
        bottomLeft.LayOut(new Vector2(-Side, -up * Down), new Vector2(0f, isOnTop ? 0f : y), new Vector2(x, isOnTop ? y : 1f));
        bottomRight.LayOut(new Vector2(Side, -up * Down), new Vector2(x, isOnTop ? 0f : y), new Vector2(1f, isOnTop ? y : 1f));

        var whole = useSection.Object.Parent!.Get<UIRect>()!.Size;
        // The use buttons shrink less than the others: a scale of 0.6 becomes 0.8 here, while
        // ownScale is already computed and stays as it was.
        scale = MathF.Max(scale, SmallestScaleOfUse);
        (scaleOfUse, sideOfUse) = (scale, whole.X / 2f - place.X);
        useSection.Object.LocalScale = new Vector2(scale);
        // place counts from the middle of the screen, where the quarter begins, so adding half the
        // width brings the section over the pivot.
        useSection.AnchoredPosition = new Vector2(
            whole.X / 2f + place.X, whole.Y * (0.5f + 0.15f * options.touchscreen_interact_positionY.AsPercentage) + scale * UseButtonHeight / 2f);
        // The switch binds before the plus, so the offset is 59, 69 or 79, against a button height
        // of 54.
        quickHeal.panelRect.AnchoredPosition = new Vector2(0f, 59f + options.touchscreen_interact_spacing.IntAmount switch { 25 => 10f, 50 => 20f, _ => 0f });
    }

    private void AssignActions()
    {
        // The option must lie between 0 and 5, one number for each row of orders; another throws.
        var order = orders[app.options.touchscreen_actions_buttonOrder.IntAmount];
        top.SetImageAndTouchAreaValues(order[0]);
        bottomLeft.SetImageAndTouchAreaValues(order[1]);
        bottomRight.SetImageAndTouchAreaValues(order[2]);
        // Runs after the three ids are set, since GetCombatButton searches by id. Slots without
        // the attack get an empty list, which clears a link left by an earlier order.
        foreach (var slot in Slots)
        {
            // Whoever strikes has lowered his shield.
            slot.touchArea.touchAreasToResetUponOnDown = slot.inputActionID == InputActionID.Creature_Attack
                ? [GetCombatButton(InputActionID.Creature_RaiseShield).touchArea]
                : [];
            // Null until CreatureTouchAreas.AssignTo has run. Joining again at each layout matters
            // because a new order moves an action to another slot's area.
            if (player != null)
                CreatureTouchAreas.Assign(player.GetInputAction(slot.inputActionID)!, slot.touchArea);
        }
    }

    #endregion

    #region What can be used

    /// <summary>What lies before the hero, and what a finger would do to it.</summary>
    public void ShowInteract(string words, Picture sign) => Show(interact, words, sign);

    public void HideInteract() => interact.Object.Active = false;

    public void SetQuickHeal(bool isShown)
    {
        // Lets callers repeat the same wish without setting the text or starting the scaling
        // again.
        if (isShown == quickHeal.Object.Active)
            return;
        quickHeal.Object.Active = false;
        if (isShown)
            Show(quickHeal, GetString("InputAction_Creature_QuickHeal"), Pictures.Get("ui/hud_potion"));
    }

    /// <summary>Whoever arranges them must see them, whatever lies before the hero.</summary>
    internal void ShowInteractButtonsForTouchscreenConfigurator(bool show)
    {
        HideInteract();
        if (show)
            ShowInteract(GetString("InputAction_Interact"), Pictures.Get("icon/interact_hand"));
        SetQuickHeal(show);
        // The sample words have replaced or hidden the real ones, so the HUD has to supply them
        // again.
        game.hud_singleplayer.AskAgainForInteractable();
    }

    private void Show(Button button, string words, Picture sign)
    {
        bool wasShown = button.Object.Active;
        button.Object.Active = true;
        // The widest first, so WantedWidth is read at the same width whatever words were there
        // before. The result is then clamped: 120 gives 150, 500 gives 400.
        button.SetWidth(LargestUseButton);
        button.SetPictureAndText(sign, words);
        float width = Math.Clamp(button.WantedWidth, SmallestUseButton, LargestUseButton);
        button.SetWidth(width);
        // Long words on a narrow screen: their end stays inside.
        float room = sideOfUse / scaleOfUse - 8f;
        // Shifts left only by what would stick out: with 176 to the edge and a scale of 1, room is
        // 168, so a width of 400 moves by 168 - 200 = -32 and one of 300 stays at 0.
        button.panelRect.AnchoredPosition = button.panelRect.AnchoredPosition with { X = MathF.Min(0f, room - width / 2f) };
        // Only a button that was hidden scales in; new words on a visible one just replace the
        // old.
        if (!wasShown)
            button.Object.Get<Scaler>()!.BeginScaling();
    }

    #endregion
}

/// <summary>One of the three buttons: a plate with a sign, and the part of the screen that belongs to it.</summary>
public sealed class TouchscreenCombatButton : CinderBehaviour
{
    public const float Size = 136f; // canvas units
    private const float SignSize = 74f, PlateOpacity = 0.7f, PressedScale = 0.94f;

    private static readonly Dictionary<InputActionID, (string Sign, Color Rim)> looks = new()
    {
        [InputActionID.Creature_Attack] = ("touch/attack", Color.Hex("#ff6a4e")),
        [InputActionID.Creature_RaiseShield] = ("touch/shield", Color.Hex("#6fb4ff")),
        [InputActionID.Creature_Jump] = ("touch/jump", Color.Hex("#8fe06a")),
    };

    private UIRect plateRect = null!;
    private UIImage plate = null!, rim = null!, sign = null!;
    /// <summary>
    /// Null asks for a repaint, as it equals neither held state.
    /// </summary>
    private bool? isLit;

    public TouchArea touchArea = null!;
    public InputActionID inputActionID { get; private set; }

    public static TouchscreenCombatButton Make(string name, UIRect quarter, UIRect pivot)
    {
        var plate = Widgets.Image(name, pivot, "touch/plate");
        var button = new TouchscreenCombatButton
        {
            plateRect = plate.Rect,
            plate = plate,
            rim = Widgets.Image("rim", plate.Rect, "touch/rim"),
            sign = Widgets.Image("sign", plate.Rect, null),
        };
        button.sign.Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(SignSize));
        button.touchArea = UIRect.Make(name, quarter).Object.Add(new TouchArea { creatureStateIDsProhibitingTouching = [CreatureStateID.UsingWeaponWheel] });
        return plate.Object.Add(button);
    }

    /// <summary>The shield stays up until it is tapped again: a thumb can't hold it and fight.</summary>
    internal void SetImageAndTouchAreaValues(InputActionID id)
    {
        // A touch or a raised shield on this slot must not carry over to the action that takes its
        // place.
        if (inputActionID != id)
            touchArea.Reset();
        inputActionID = id;
        // Set on each call, so a slot that loses the shield loses the toggling as well.
        touchArea.tapToToggle = touchArea.isForShield = id == InputActionID.Creature_RaiseShield;
        sign.Picture = Pictures.Get(looks[id].Sign);
    }

    /// <param name="place">From the point between the buttons.</param>
    /// <param name="from">Of the lower right quarter of the screen, the part where it reacts.</param>
    /// <param name="to">The other corner of that.</param>
    internal void LayOut(Vector2 place, Vector2 from, Vector2 to)
    {
        plateRect.Place(new Vector2(0.5f), place, new Vector2(Size));
        var area = touchArea.Object.Get<UIRect>()!;
        (area.AnchorMin, area.AnchorMax, area.SizeDelta, area.AnchoredPosition) = (from, to, Vector2.Zero, Vector2.Zero);
        // Options or the action may have changed while the held state did not, so Late must get
        // past its first check.
        isLit = null;
        Late();
    }

    public override void Late()
    {
        if (isLit == touchArea.IsHeld)
            return;
        isLit = touchArea.IsHeld;
        var (options, look) = (app.options, looks[inputActionID]);
        float background = options.touchscreen_actions_backgroundOpacity.AsPercentage;
        plate.Picture = Pictures.Get(isLit.Value ? "touch/plate_lit" : "touch/plate");
        plate.Tint = (isLit.Value ? look.Rim : Color.White).WithAlpha(PlateOpacity * background);
        rim.Tint = isLit.Value ? Widgets.Cream : look.Rim.WithAlpha(PlateOpacity * background);
        sign.Tint = Color.White.WithAlpha(isLit.Value ? 1f : options.touchscreen_actions_iconOpacity.AsPercentage);
        // Only the plate shrinks, from 136 to about 128; the touch area hangs on the quarter and
        // keeps its size.
        plateRect.Object.LocalScale = new Vector2(isLit.Value ? PressedScale : 1f);
    }
}
