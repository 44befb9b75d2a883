/*
 * Builds the alert's widgets once, fills them for one alert at a time and fades them in and out.
 * SetAlert writes title, description and buttons, in that order, because the widths of the buttons
 * depend on the box that the text has sized. From then on Frame follows the shared state and
 * timer: fading in, showing, fading out, hidden. Hiding also disables the component, so Frame
 * rests until SetAlert enables it again. Modal alerts use the box in the middle with a shade
 * behind it, the others a single button in the corner.
 */
namespace Cindervale;

// What an alert looks like, and how it comes and goes.
public sealed partial class AlertBox
{
    private const float DefaultWidth = 540f, DefaultHeight = 300f, Widest = 720f; // canvas units
    private const int TitleSize = 24;
    private const float HeightOfLine = 30f;
    private const float BesideText = 52f, AboveText = 56f, BelowText = 116f; // below it are the buttons
    private const float ProgressBarHeight = 44f;
    private const float SmallScale = 0.9f;
    /// <summary>
    /// Where the box starts when it fades in and ends when it fades out, 22 units below its place.
    /// </summary>
    private static readonly Vector2 anchoredPositionLow = new(0f, -22f);
    private static readonly Vector2 gamepadDiagramSize = new(592f, 516f);

    /// <summary>
    /// Overshoots to 1.2 at 60 percent of the time and settles at 1. With the checkmark's 0.3
    /// seconds, the peak comes after 0.18.
    /// </summary>
    private static readonly Curve popping = new(new CurveKey(0f, 0f, 4f, 4f), new CurveKey(0.6f, 1.2f), new CurveKey(1f, 1f));

    internal static readonly SoundEffectProfile checkmarkSound = new("checkmark") { type = SoundEffectType.AlertBox };
    internal static readonly SoundEffectProfile disconnectedSound = new("message_wrong") { type = SoundEffectType.AlertBox };
    private static readonly SoundEffectProfile promptSound = new("message_show") { type = SoundEffectType.AlertBox };
    private static readonly SoundEffectProfile promptSound_corner = new("message_corner") { type = SoundEffectType.AlertBox };

    private UICanvas canvas = null!;
    private UIGroup overlay = null!, box = null!, corner = null!;
    private UIRect buttonContainer = null!;
    private UIRect topPoint = null!, bottomPoint = null!;
    private UIImage rim = null!;
    private UIRect ribbon = null!;
    private UIText header = null!, description = null!;
    private UIImage titleIcon = null!;
    private Scaler checkmark = null!;
    private InfiniteProgressBar infiniteProgressBar = null!;

    /// <summary>For whoever teaches the game a pad.</summary>
    public CustomGamepadDiagram customGamepadDiagram = null!;
    private UIImage diamond = null!;
    private Button buttonA = null!, buttonB = null!, giantConfirmButton = null!;
    /// <summary>
    /// The scale that fitting the box to the screen arrived at. Fading out starts from it, or a box
    /// made smaller would jump back to full size.
    /// </summary>
    private float modalScaleOnFinishedShowing = 1f;

    /// <summary>
    /// A language may ask for its own width; zero or less means the default. The height below works
    /// the same way.
    /// </summary>
    private static float DesiredWidth => Language.Current.alertBox_width > 0 ? Language.Current.alertBox_width : DefaultWidth;
    private static float BaseHeight => Language.Current.alertBox_height > 0 ? Language.Current.alertBox_height : DefaultHeight;

    /// <summary>
    /// Makes the widgets for both styles, whichever comes first; SetAlert later just switches them
    /// on and off. It ends hidden and registers the box for input.
    /// </summary>
    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.AlertBox, active: false);
        overlay = Widgets.Shade("overlay", canvas.Rect, Widgets.Night.WithAlpha(0.66f)).Object.Add<UIGroup>();

        box = Widgets.Group("box", canvas.Rect, new Vector2(0.5f), Vector2.Zero, new Vector2(DefaultWidth, DefaultHeight)).Object.Add<UIGroup>();
        var frame = box.Rect;
        rim = Widgets.Image("frame", frame, "ui/alert");
        // These two points are what must stay on the screen. The upper one lies 30 above the
        // frame, because the ribbon sticks out there.
        topPoint = Widgets.Group("top", frame, Vector2.One, new Vector2(0f, 30f), Vector2.Zero);
        bottomPoint = Widgets.Group("bottom", frame, Vector2.Zero, Vector2.Zero, Vector2.Zero);

        ribbon = Widgets.Group("ribbon", frame, new Vector2(0.5f, 1f), new Vector2(0f, 32f), new Vector2(1f, 72f));
        // FitTitle counts on these numbers: twice 84 of padding, and 44 for the icon, which is its
        // width of 32 plus the spacing of 12. Change them together.
        ribbon.Object.Add(new UILayoutHorizontal { Padding = new UIEdges(84f, 84f, 14f, 0f), Spacing = 12f, ControlsWidths = true, ControlsHeights = true });
        ribbon.Object.Add(new UIFitter { Horizontal = UIFit.Preferred });
        ribbon.Object.Add(new UIImage { Picture = Pictures.Get("ui/ribbon") });
        titleIcon = Widgets.Image("icon", ribbon, "title/badge");
        titleIcon.KeepsAspect = true;
        titleIcon.Object.Add(new UISizeWish { PreferredWidth = 32f, PreferredHeight = 32f });
        header = Widgets.Heading("header", ribbon, TitleSize);

        description = Widgets.Label("description", frame, 22, UIAlign.Centre, Widgets.Lilac);
        description.LineSpacing = 1.12f;
        checkmark = Widgets.Image("checkmark", frame, "ui/confirm").Object.Add(new Scaler { scaleA = new Vector2(0.2f), duration = 0.3f, curve = popping });
        // Lets the checkmark pop up even while the game's time is slowed or stopped.
        checkmark.timer.useUnscaledTime = true;
        infiniteProgressBar = InfiniteProgressBar.Make(frame, new Vector2(0.5f, 0f), new Vector2(0f, BelowText), 300f);

        customGamepadDiagram = CustomGamepadDiagram.Make(frame);
        customGamepadDiagram.Object.Get<UIRect>()!.AnchoredPosition = new Vector2(0f, 4f);

        buttonContainer = Widgets.Group("buttons", frame, new Vector2(0.5f, 0f), new Vector2(0f, 38f), new Vector2(10f, Button.Height));
        buttonA = Button.Make("A", buttonContainer, 200f, role: ButtonRole.Back, isQuiet: true);
        buttonB = Button.Make("B", buttonContainer, 200f, role: ButtonRole.Confirm);
        giantConfirmButton = Button.Make("OK", buttonContainer, 230f, role: ButtonRole.Confirm);
        diamond = Widgets.Image("ornament", frame, "ui/divider");
        diamond.Rect.Place(new Vector2(0.5f, 0f), new Vector2(0f, 56f), diamond.Picture!.Frame.Size);

        corner = Widgets.Group("corner", canvas.Rect, new Vector2(1f, 0f), new Vector2(-28f, 28f), new Vector2(240f, Button.Height)).Object.Add<UIGroup>();
        Hide();
        game.SetInputTaker(InputOrder.AlertBox, this);
    }

    #region One alert

    private void SetAlert(Alert alert)
    {
        // Starts the count anew, so that touches during an earlier alert do not help to close this
        // one.
        touchUps = 0;
        currentAlert = alert;
        pendingAlerts.Remove(alert);
        alert.OnStartedShowing();

        bool isModal = alert.style == AlertStyle.Modal;
        ribbon.Object.Active = alert.title.HasLength();
        titleIcon.Object.Active = alert.showTitleIcon;
        overlay.Object.Active = box.Object.Active = isModal;
        corner.Object.Active = !isModal;
        // This button serves both styles, so it moves to the parent that is visible. In the corner
        // it fills its parent; in the box Spread gives it a place and a width.
        buttonB.Object.SetParent(isModal ? buttonContainer.Object : corner.Object, keepWorldPlacement: false);
        if (!isModal)
            buttonB.panelRect.Stretch();

        WriteDescription(alert);
        rim.Picture = Pictures.Get(alert.ShowCheckmark ? "ui/panel" : "ui/alert"); // red is for what goes wrong
        checkmark.Object.Active = alert.ShowCheckmark;
        if (alert.ShowCheckmark)
        {
            // Measured from the middle of the box. WriteDescription puts a blank line before the
            // text to leave room for it.
            checkmark.Object.Get<UIRect>()!
                .Place(new Vector2(0.5f), new Vector2(0f, alert.checkmarkPosition == CheckmarkPosition.Visible_Higher ? 58f : 38f), new Vector2(56f));
            checkmark.BeginScaling();
            checkmarkSound.PlaySoundEffect();
        }
        // Must come after WriteDescription: Spread reads the width of the box and may enlarge it.
        UpdateButtons();
        SetCanvasActive(true);
    }

    /// <summary>
    /// Of the box, so that the ribbon with the title ends before its corners. Long titles make it wider, the longest ones are written smaller.
    /// </summary>
    private float FitTitle(Alert alert)
    {
        // Without an icon 248 units are kept free, with one 292, which leaves the title 472 or 428
        // of the widest box. A title 400 wide without an icon asks for 648, more than the default
        // 540, so the box becomes 648 wide.
        const float BesideTitle = 2f * 84f + 80f, IconAndGap = 44f;
        float beside = BesideTitle + (alert.showTitleIcon ? IconAndGap : 0f);
        header.WriteToFit(alert.title, TitleSize, Widest - beside);
        return MathF.Max(DesiredWidth, header.PreferredWidth + beside);
    }

    /// <summary>
    /// Sets the size of the box as well as the text, starting from the width the title needs.
    /// </summary>
    private void WriteDescription(Alert alert)
    {
        float width = FitTitle(alert);
        description.Text = alert.ShowCheckmark ? StringConsts.DoubleNewLine + alert.description : alert.description;
        infiniteProgressBar.Object.Active = alert.showInfiniteProgressBar;
        customGamepadDiagram.Object.Active = alert.id == AlertID.CustomGamepad_ListeningForInput;
        float below = BelowText + (alert.showInfiniteProgressBar ? ProgressBarHeight : 0f);
        // Both sides get the same margin, so the balanced lines stay in the middle. In a box of
        // 540 the text may take 436; if 400 are enough, 70 stay free on either side.
        float beside = (width - description.BalancedWidth(width - 2f * BesideText)) / 2f;
        description.Rect.Stretch(new UIEdges(beside, beside, AboveText, below));
        if (alert.id == AlertID.CustomGamepad_ListeningForInput)
        {
            description.Rect.Stretch(new UIEdges(24f, 24f, AboveText, below)); // one line above the picture
            // At least as large as the picture needs. Returning here skips the height reckoned
            // from the text and the extra lines.
            box.Rect.Size = Vector2.Max(gamepadDiagramSize, new Vector2(width, 0f));
            return;
        }
        // Words of others, such as a server's reason, may be longer than ours: nothing is cut off.
        float needed = description.HeightAt(width - 2f * BesideText) + AboveText + below;
        // The larger of two heights: the base with 30 for each extra line, so 300 becomes 360 with
        // two, or what the text needs with its margins.
        box.Rect.Size = new Vector2(width, MathF.Max(BaseHeight + HeightOfLine * alert.extraPaddingLines, needed));
    }

    /// <summary>Builds them anew from the alert that is shown.</summary>
    public void UpdateButtons()
    {
        if (currentAlert is not { } alert)
            return;
        // A lone action must be actionA. Otherwise this is logged and the buttons stay as they
        // were.
        if (alert is { actionA: null, actionB: not null })
        {
            Log.Error("ERROR: AlertBox.UpdateButtons: No case for this alert's actions");
            return;
        }

        var player = game.SystemPlayer;
        // Without any action the ornament takes the place of the buttons.
        buttonContainer.Object.Active = alert.actionA != null;
        diamond.Object.Active = alert.actionA == null;
        buttonA.Object.Active = buttonB.Object.Active = giantConfirmButton.Object.Active = false;
        if (alert.actionA is not { } a)
            return;
        if (alert.actionB is not { } b)
        {
            // In the corner it has to be buttonB, the one that SetAlert moves there.
            var only = alert.style == AlertStyle.Modal ? giantConfirmButton : buttonB;
            Write(only, player?.menusGoForward, a, null);
            if (alert.touchscreenGlyphOverride is { } glyph && player is { InputDeviceIsTouchscreen: true })
                only.SetGlyphAndText(glyph, a.ConfirmText);
            // Leaves before Spread and the prompt sound; both are for alerts that offer a choice.
            return;
        }
        Write(buttonA, player?.menusGoBack, a, a);
        Write(buttonB, player?.menusGoForward, b, b);
        Spread();
        (alert.style == AlertStyle.Modal ? promptSound : promptSound_corner).PlaySoundEffect();

        // SetText comes last, so the plain words have the final say when the alert wants no key
        // shown.
        void Write(Button button, InputAction? press, Action action, Action? askedForDimming)
        {
            button.UpdateButton(player, press, action.ConfirmText, askedForDimming, alert.touchscreen_showGlyphs);
            if (alert.hideGlyphAndKeyCode)
                button.SetText(action.ConfirmText);
        }
    }

    /// <summary>Both buttons side by side, as wide as their words need; the box grows with them. Of one width, unless one has much more to say.</summary>
    private void Spread()
    {
        const float Gap = 16f, Edges = 80f, Narrowest = 170f;
        if (currentAlert is { style: AlertStyle.Corner })
            return;
        // A box of 540 has room for 444. Wishes of 180 and 210 become 210 each; 180 and 250 stay
        // as they are, since twice 250 is too much but their sum fits. With 180 and 300 the box
        // grows to 576.
        float widthA = MathF.Max(Narrowest, buttonA.WantedWidth), widthB = MathF.Max(Narrowest, buttonB.WantedWidth);
        float room = box.Rect.Width - Edges - Gap;
        if (2f * MathF.Max(widthA, widthB) <= room)
            widthA = widthB = MathF.Max(widthA, widthB);
        if (widthA + widthB > room)
        {
            box.Rect.Width = MathF.Min(widthA + widthB + Gap + Edges, Widest);
            // Below 1 only when even the widest box is too small. Two buttons of 350 would need
            // 796; at 720 there is room for 624, so both shrink to 312.
            float squeeze = MathF.Min(1f, (box.Rect.Width - Edges - Gap) / (widthA + widthB));
            (widthA, widthB) = (widthA * squeeze, widthB * squeeze);
        }

        // The pair is centred on its container. Two buttons of 210 with the gap take 436, so left
        // is -218 and their middles lie at -113 and 113.
        float left = -(widthA + Gap + widthB) * 0.5f;
        buttonA.panelRect.AnchoredPosition = new Vector2(left + widthA * 0.5f, 0f);
        // Placed in full, not just moved, because a corner alert may have left this button
        // stretched.
        buttonB.panelRect.Place(new Vector2(0.5f), new Vector2(-left - widthB * 0.5f, 0f), new Vector2(widthB, Button.Height));
        buttonA.SetWidth(widthA);
        buttonB.SetWidth(widthB);
    }

    #endregion

    #region Coming and going

    public override void Frame()
    {
        if (state == FadableState.Hidden)
        {
            Hide();
            return;
        }
        if (IsFadingInOrShowing && currentAlert is { } alert)
        {
            // Checked each frame, since a change of rooms can begin or end while the alert is up.
            FollowSortingLayer(alert);
            // Repeated each frame, so a game state that is added later does not stay above the
            // alert.
            if (alert.FORCE_RETURN_TO_TITLE_SCREEN)
                game.MoveGameStateToTopOfStack(db.gameState_viewingAlertBox);
        }

        switch (state)
        {
            case FadableState.FadingIn:
                FadeIn(timer.PercentageDoneSmoothStep);
                break;
            case FadableState.Showing when currentAlert is { delayedAction: { } delayed, timer.IsDone: true } waiting:
                // Cleared before the action runs, so the next frame cannot run it again. It goes
                // by the alert that was waiting, as the action itself may bring up another.
                waiting.delayedAction = null;
                delayed.ExecuteAction();
                break;
            case FadableState.FadingOut:
                FadeOut(timer.PercentageDoneSmoothStep);
                break;
        }
    }

    private void FadeIn(float t)
    {
        overlay.Alpha = MathF.Max(overlay.Alpha, t); // between two alerts it does not flicker
        box.Alpha = corner.Alpha = t;
        box.Rect.AnchoredPosition = Vector2.Lerp(anchoredPositionLow, Vector2.Zero, t);
        corner.Object.LocalScale = new Vector2(SmallScale + (1f - SmallScale) * t);
        // Fits the box anew at each step of the slide. The search starts at full scale, so the
        // scale of an earlier alert does not linger.
        box.Object.EnsurePanelIsVisible(topPoint.Object, bottomPoint.Object, factorInScreenBoundOptions: true);
        if (!timer.IsDone)
            return;
        // Read at the end of the slide, when the box is in its final place.
        modalScaleOnFinishedShowing = box.Object.LocalScale.X;
        state = FadableState.Showing;
    }

    private void FadeOut(float t)
    {
        overlay.Alpha = box.Alpha = corner.Alpha = 1f - t;
        box.Rect.AnchoredPosition = Vector2.Lerp(Vector2.Zero, anchoredPositionLow, t);
        // Shrinks by a tenth of the fitted scale: a box at 0.8 ends at 0.72.
        box.Object.LocalScale = new Vector2(modalScaleOnFinishedShowing * (1f - 0.1f * t));
        corner.Object.LocalScale = new Vector2(1f - (1f - SmallScale) * t);
        if (!timer.IsDone)
            return;
        state = FadableState.Hidden;
        Hide();
    }

    private void FollowSortingLayer(Alert alert)
    {
        // Order 1 puts the alert in front of what has order 0 in the layer of the room change.
        var (layer, order) = alert.ShowAboveDungeonRoomTransitioner ? (SortingLayers.RoomTransitioner, 1) : (SortingLayers.AlertBox, 0);
        if (canvas.SortingLayer != layer)
            (canvas.SortingLayer, canvas.SortingOrder) = (layer, order);
    }

    /// <summary>
    /// Canvas and component go together, so a hidden box does no work per frame.
    /// </summary>
    private void SetCanvasActive(bool isShown)
    {
        canvas.Object.Active = isShown;
        Enabled = isShown;
    }

    private void Hide()
    {
        // The shade must be back at zero here: FadeIn never lowers it, so a leftover value would
        // make the next alert start with a dark screen.
        overlay.Alpha = box.Alpha = corner.Alpha = 0f;
        SetCanvasActive(false);
    }

    #endregion
}
