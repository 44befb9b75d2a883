/*
 * Keeps a grip and the content it stands for in step: the grip's offset is the one scroll
 * position, and MoveContent derives the content's place from it. Keys, sticks, wheel, touch and
 * gliding end in SetGripOffset, which clamps the offset, moves both and lets the menu's category
 * remember it. The rects must be given before anything can scroll: ScrollbarUpdater takes them,
 * waits a frame and hands them to SetViewportAndContentPanelRects. While it waits, its Enabled
 * flag holds back the input in Scrollbar.Frame.
 */
using static Cindervale.InputDeviceButtonID;

namespace Cindervale;

/// <summary>
/// Moves a tall content inside a shorter viewport, beside which it stands. Keys, sticks and pads move its grip, a finger the content itself; each follows the
/// other.
/// </summary>
public sealed class Scrollbar : CinderBehaviour
{
    private const float BottomPadding = 40f; // below the content, in canvas units
    public const float NotchOffset = 40f; // for each notch of the mouse wheel
    /// <summary>
    /// Counted on the grip, so a long content runs by faster: if the grip has 300 units to go and
    /// the content 940, the content moves 1880 a second.
    /// </summary>
    private const float Speed = 600f; // a second
    private const float GlidingSpeed = 150f; // a second, for each unit of its velocity

    public UIGroup canvasGroup = null!;
    public ScrollbarUpdater updater = null!;
    public ScrollbarButton scrollbarButton_main = null!;

    /// <summary>Left out where everything can be seen at once.</summary>
    public UIRect look = null!;

    /// <summary>In which the grip moves.</summary>
    public UIRect track = null!;

    /// <summary>Drags the content.</summary>
    public TouchArea_VerticalScroller? viewportTouchArea;

    [Own] private ScrollbarParent parent;
    [Own] private UIRect? viewportTopPoint, viewportBottomPoint, content, contentTopPoint, contentBottomPoint;
    [Own] private float gripOffsetAtTouch, touchHeight;

    public bool IsForCanvasMenu => parent == ScrollbarParent.CanvasMenu;
    public bool IsForSplashBox => parent == ScrollbarParent.SplashBox;
    /// <summary>
    /// The exact comparison relies on the alpha being set to just 1 or 0, as the two methods below
    /// do; at 0.99 the bar would take no input.
    /// </summary>
    public bool IsVisible => canvasGroup.Alpha == 1f && Object.ActiveInTree;

    /// <summary>Along the right edge of its parent, hidden.</summary>
    public static Scrollbar Make(UIRect parent)
    {
        var whole = UIRect.Make("scrollbar", parent);
        (whole.AnchorMin, whole.AnchorMax, whole.Pivot) = (new Vector2(1f, 0f), Vector2.One, new Vector2(1f, 0.5f));
        (whole.SizeDelta, whole.AnchoredPosition) = (new Vector2(14f, -28f), new Vector2(-3f, 0f));
        // Parent of the room and so of the grip: switching it off hides both, while the whole
        // stays active.
        var look = Widgets.Image("track", whole, "ui/scroll_track").Rect;
        var track = UIRect.Make("room", look).Stretch(new UIEdges(1f, 1f, 2f, 2f));
        // Anchor and pivot are at the top of the track, so offset 0 is the top, lower places are
        // negative, and SizeDelta.Y is the grip's height.
        var grip = Widgets.Image("grip", track, "ui/scroll_handle");
        (grip.Rect.AnchorMin, grip.Rect.AnchorMax, grip.Rect.Pivot, grip.Rect.SizeDelta) =
            (new Vector2(0f, 1f), Vector2.One, new Vector2(0.5f, 1f), new Vector2(0f, 60f));
        var focus = Widgets.Image("focus", grip.Rect, "ui/focus", Widgets.Ember);
        focus.Rect.Stretch(new UIEdges(-6f));
        focus.Object.Active = false;
        var bar = whole.Object.Add(new Scrollbar
        {
            canvasGroup = whole.Object.Add(new UIGroup { Alpha = 0f }),
            look = look,
            track = track,
            scrollbarButton_main = grip.Object.Add(new ScrollbarButton
            {
                focusedContainer = focus.Rect,
                focusedBorderScaler = focus.Object.Add(new Scaler { scaleA = new Vector2(1.2f), duration = 0.12f }),
            }),
        });
        bar.updater = whole.Object.Add(new ScrollbarUpdater { scrollbar = bar });
        return bar;
    }

    /// <summary>
    /// Sets the alpha whatever the content's size; whether the track appears is decided by look
    /// when the content is measured.
    /// </summary>
    public void ShowScrollbarIfNeeded() => canvasGroup.Alpha = 1f;
    public void HideScrollbarIfNeeded() => canvasGroup.Alpha = 0f;

    #region Measures, in canvas units

    public float ViewportPixelHeight => Distance(viewportTopPoint, viewportBottomPoint);
    public float ContentPixelHeight => Distance(contentTopPoint, contentBottomPoint);
    public float ScrollbarScrollablePixelHeight => track.Height;
    /// <summary>
    /// The first case also covers missing rects, where both heights are 0, and so avoids dividing
    /// by 0. A viewport of 300 and a content of 1200 give 0.25.
    /// </summary>
    public float GripHeightPercentage => ContentPixelHeight <= ViewportPixelHeight ? 1f : ViewportPixelHeight / ContentPixelHeight;
    public float GripPixelHeight => ScrollbarScrollablePixelHeight * GripHeightPercentage;

    /// <summary>0 at the top, negative further down.</summary>
    public float CurrentGripPixelOffset => grip.AnchoredPosition.Y;

    /// <summary>
    /// A track of 400 and a share of 0.25 make a grip of 100, whose range ends at -300. With a
    /// share of 1 this is 0, and CanMove is false both ways.
    /// </summary>
    private float LowestGripOffset => GripPixelHeight - ScrollbarScrollablePixelHeight;

    private UIRect grip => scrollbarButton_main.panelRect;

    /// <summary>
    /// Divides pixels by the canvas's scale, so that the result is in the same units as the track's
    /// height. Without both points and a canvas it is 0.
    /// </summary>
    private static float Distance(UIRect? top, UIRect? bottom) => !top.Exists() || !bottom.Exists() || UICanvas.Above(top.Object) is not { } canvas ? 0f
        : MathF.Abs(top.ToPixel(Vector2.Zero).Y - bottom.ToPixel(Vector2.Zero).Y) / canvas.PixelsPerUnit;

    #endregion

    /// <summary>From now on it moves this content. Pages of the menu open where they were left.</summary>
    public void SetViewportAndContentPanelRects(
        UIRect viewportTop, UIRect viewportBottom, UIRect newContent, UIRect contentTop, UIRect contentBottom, ScrollbarParent newParent)
    {
        (viewportTopPoint, viewportBottomPoint, content, contentTopPoint, contentBottomPoint, parent) =
            (viewportTop, viewportBottom, newContent, contentTop, contentBottom, newParent);
        look.Object.Active = GripHeightPercentage < 1f;
        grip.SizeDelta = new Vector2(0f, GripPixelHeight);
        // Has to follow the new rects and the clamp they imply: a remembered -300 becomes -200 if
        // the range now ends there.
        SetGripOffset(IsForCanvasMenu && canvasMenu.IsActive ? canvasMenu.CurrentCategory?.ScrollbarLastYPosition ?? 0f : 0f);
        // Needed besides the call above, which returns early if the offset is unchanged, although
        // the content and its height are new.
        MoveContent();
    }

    /// <param name="direction">Below 0 for up.</param>
    public bool CanMove(int direction) => IsVisible && (direction < 0 ? CurrentGripPixelOffset < 0f : CurrentGripPixelOffset > LowestGripOffset);

    public void ResetToTop() => SetGripOffset(0f);
    public void AdjustGripOffset(float adjustment) => SetGripOffset(CurrentGripPixelOffset + adjustment);

    public void SetGripOffset(float offset)
    {
        float lowest = LowestGripOffset;
        // Asked before the clamp, which would hide that an end was passed; without it a glide
        // would go on pushing against the end.
        if (offset > 0f || offset < lowest)
            viewportTouchArea?.StopGliding();
        offset = Math.Clamp(offset, lowest, 0f);
        if (offset == CurrentGripPixelOffset)
            return;
        grip.AnchoredPosition = new Vector2(0f, offset);
        MoveContent();
        if (IsForCanvasMenu && canvasMenu.IsActive)
            canvasMenu.CurrentCategory?.RememberScrollbarYPosition(offset);
    }

    private void MoveContent()
    {
        if (!content.Exists())
            return;
        // It is 0 when the content fits, which then rests at 0 without bottom padding. Otherwise a
        // track of 400, a grip of 100 and an offset of -150 give half the way: 0.5 * (1200 - 300 +
        // 40) = 470.
        float way = ScrollbarScrollablePixelHeight - GripPixelHeight;
        float part = way > 0f ? Math.Clamp(-CurrentGripPixelOffset / way, 0f, 1f) : 0f;
        content.AnchoredPosition = content.AnchoredPosition with { Y = part * (ContentPixelHeight - ViewportPixelHeight + BottomPadding) };
    }

    #region Input

    public override void Frame()
    {
        // While the updater waits, the measures still belong to the previous content.
        if (!IsVisible || updater.Enabled || IsForCanvasMenu && !canvasMenu.IsActive)
            return;
        var player = IsForCanvasMenu ? canvasMenu.CurrentPlayer : game.SystemPlayer;
        if (player?.inputDevice is not { } device)
            return;
        // One source moves the grip in a frame: held keys or sticks come before the wheel, and the
        // wheel before the finger. A device with neither keys nor glyphs gives 0 and leaves it to
        // those two.
        float step = device.usesKeyboardKeys ? StepByKeys(player) : device.usesGlyphs ? StepByPad(device) : 0f;
        if (step != 0f)
            AdjustGripOffset(step * Speed * Clock.UnscaledDelta);
        else if (IsForSplashBox && Pointer.Wheel != 0f) // the menu knows what the wheel is for
            AdjustGripOffset(Pointer.Wheel * NotchOffset);
        else
            FollowFinger();
    }

    private float StepByKeys(Player player)
    {
        // Page keys work everywhere; the keys for moving through menus count only while no left
        // panel or context menu of the canvas menu is using them.
        float byPageKeys = Way(Keys.IsHeld(KeyCode.PageUp), Keys.IsHeld(KeyCode.PageDown));
        return IsForCanvasMenu && (canvasMenu.LeftPanelIsVisible || db.gameState_usingContextMenu.IsOnStack)
            ? byPageKeys
            : byPageKeys != 0f ? byPageKeys : Way(player.menusMoveUp.isHeld, player.menusMoveDown.isHeld);
    }

    private float StepByPad(InputDevice device)
    {
        // Comes first so that a remote with the grip focused can scroll even while the left panel
        // is visible, where the D-pad is otherwise left alone below.
        if (device.IsTvRemote && scrollbarButton_main.IsFocused && Way(device, DPadUp, DPadDown) is not 0f and var byRemote)
            return byRemote;
        if (Way(device, RightStickUp, RightStickDown) is not 0f and var byRightStick)
            return byRightStick;
        // The left thumb chooses rows where there are any.
        if (IsForCanvasMenu && canvasMenu.LeftPanelIsVisible)
            return 0f;
        return Way(device, LeftStickUp, LeftStickDown) is not 0f and var byLeftStick ? byLeftStick : Way(device, DPadUp, DPadDown);
    }

    private static float Way(InputDevice device, InputDeviceButtonID up, InputDeviceButtonID down) =>
        Way(device.GetButton(up).IsHeld, device.GetButton(down).IsHeld);
    /// <summary>
    /// Up is positive because offsets rise towards 0 at the top; it wins if both are held.
    /// </summary>
    private static float Way(bool up, bool down) => up ? 1f : down ? -1f : 0f;

    private void FollowFinger()
    {
        // Velocity has no sign, so the direction supplies it: a velocity of 2 moves the grip 300
        // units a second.
        if (viewportTouchArea is { IsHeld: false, velocity: > 0f } gliding)
            AdjustGripOffset(gliding.velocity * (gliding.scrollingDirection == Direction.South ? -GlidingSpeed : GlidingSpeed) * Clock.UnscaledDelta);
        if (viewportTouchArea is not { IsHeld: true } || UICanvas.Above(Object) is not { } canvas)
            return;
        float height = viewportTouchArea.TouchPosition.Y;
        // Later frames measure from this start, not from the frame before, so a finger that
        // overshoots an end has to come back before the grip moves again. At 2 pixels a unit and a
        // share of 0.25, a touch 100 pixels higher shifts the grip by -12.5.
        if (viewportTouchArea.IsDown)
            (gripOffsetAtTouch, touchHeight) = (CurrentGripPixelOffset, height);
        else
            SetGripOffset(gripOffsetAtTouch + (touchHeight - height) / canvas.PixelsPerUnit * GripHeightPercentage);
    }

    #endregion
}

/// <summary>The grip of a scrollbar.</summary>
public sealed class ScrollbarButton : CinderBehaviour
{
    /// <summary>Around it while the keys of a remote control move it.</summary>
    public UIRect focusedContainer = null!;
    public Scaler focusedBorderScaler = null!;

    public UIRect panelRect => Object.Get<UIRect>()!;
    /// <summary>
    /// Read from the frame's own activity, so it is also false while the track around the grip is
    /// hidden.
    /// </summary>
    public bool IsFocused => focusedContainer.Object.ActiveInTree;

    public void MakeFocused(bool focus)
    {
        focusedContainer.Object.Active = focus;
        if (focus)
            focusedBorderScaler.BeginScaling();
    }
}

/// <summary>Measures a new content one frame later, when its words have found their places.</summary>
public sealed class ScrollbarUpdater : CinderBehaviour
{
    public Scrollbar scrollbar = null!;
    [Own] private int frameToUpdate;
    [Own] private UIRect viewportTop = null!, viewportBottom = null!, content = null!, contentTop = null!, contentBottom = null!;
    [Own] private ScrollbarParent parent;

    /// <summary>
    /// Enabled doubles as the sign that a measurement is pending, so it starts off.
    /// </summary>
    public ScrollbarUpdater() => Enabled = false;

    public void UpdateScrollbarNextFrame(
        UIRect newViewportTop, UIRect newViewportBottom, UIRect newContent, UIRect newContentTop, UIRect newContentBottom, ScrollbarParent newParent)
    {
        (viewportTop, viewportBottom, content, contentTop, contentBottom, parent) =
            (newViewportTop, newViewportBottom, newContent, newContentTop, newContentBottom, newParent);
        // Asked in frame 100, it measures in frame 101. A second request before then replaces the
        // rects and starts the wait anew.
        frameToUpdate = Clock.FrameNumber + 1;
        scrollbar.ShowScrollbarIfNeeded();
        Enabled = true;
    }

    public override void Frame()
    {
        if (Clock.FrameNumber < frameToUpdate)
            return;
        Enabled = false;
        scrollbar.SetViewportAndContentPanelRects(viewportTop, viewportBottom, content, contentTop, contentBottom, parent);
        // Hiding the bar during the wait does not cancel the request: it is shown again here.
        scrollbar.ShowScrollbarIfNeeded();
    }
}
