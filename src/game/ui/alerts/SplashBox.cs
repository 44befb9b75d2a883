/*
 * Runs a box of text through a fade in, a time of being read and a fade out, with one closing
 * button and, if a subclass gives a ConfirmButtonAction, a second one. ShowSplashBox puts the
 * subclass's GameState on the stack, lays out the content and starts the fade; Frame moves state
 * along as fadeTimer runs out, and a closing fade ends in HardReset. Keys and buttons only execute
 * actions; in ScrollableAlertBox it is the closing action that calls CloseSplashBox. Title and
 * text are measured on opening, so they have to be written before that.
 */
namespace Cindervale;

/// <summary>A large box with a title, a text as long as it likes, and buttons below it. Whoever opens it writes the text first.</summary>
public abstract class SplashBox : CinderBehaviour, ITakesInput
{
    private const float SmallScale = 0.92f;
    private const float RegularFade = 0.185f, SlowFadeIn = 0.37f, SlowFadeOut = 0.2775f; // seconds
    private const float Width = 640f, RoomBelow = 76f, BesideTitle = 124f; // canvas units
    private const int TitleSize = 24;
    private static readonly Vector2 anchoredPositionLow = new(0f, -15f);

    private static readonly SoundEffectProfile sound_reveal_happy = new("message_show") { type = SoundEffectType.AlertBox };
    private static readonly SoundEffectProfile sound_close = new("menu_close") { type = SoundEffectType.AlertBox };

    /// <summary>
    /// Revealing turns into Shown and Closing into Hidden when fadeTimer is done. The GameState is
    /// kept apart from this: it stays on the stack through Closing, so IsActive holds until the
    /// fade has ended.
    /// </summary>
    private enum State : byte { Hidden, Revealing, Shown, Closing }

    /// <summary>
    /// Runs on real time, so the box also fades while the game is paused.
    /// </summary>
    private readonly Timer fadeTimer = new() { useUnscaledTime = true };
    private State state;
    private bool revealSlowly;
    private UIGroup canvasGroup_fadedOverlay = null!, canvasGroup_window = null!;
    private UIRect mainPanel = null!, scrollableViewport = null!;
    private UIRect viewport_topPoint = null!, viewport_bottomPoint = null!, content_topPoint = null!, content_bottomPoint = null!;
    private Scrollbar scrollbar = null!;
    private Button button_cancel = null!, button_confirm = null!;

    public UIText text_title = null!, text_body = null!;

    protected abstract GameState GameState { get; }
    protected abstract Action CloseAction { get; }

    /// <summary>Of a second button; there is none without it.</summary>
    protected virtual Action? ConfirmButtonAction => null;

    public bool IsActive => GameState.IsOnStack;
    private float FadeInDuration => revealSlowly ? SlowFadeIn : RegularFade;
    private float FadeOutDuration => revealSlowly ? SlowFadeOut : RegularFade;

    public override void OnCreated()
    {
        var canvas = Widgets.Canvas("canvas", Object, SortingLayers.Prompt, order: 2);
        canvasGroup_fadedOverlay = Widgets.Shade("overlay", canvas.Rect, Widgets.Night.WithAlpha(0.66f)).Object.Add<UIGroup>();
        var window = UIRect.Make("window", canvas.Rect).Stretch();
        canvasGroup_window = window.Object.Add<UIGroup>();
        mainPanel = Widgets.Image("panel", window, "ui/panel").Rect;

        var ribbon = Widgets.Image("ribbon", mainPanel, "ui/ribbon").Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, 32f), new Vector2(1f, 72f));
        // The ribbon grows with its title: 84 units of padding on either side of a title at most
        // 392 wide make 560, which stays within a panel of 640.
        ribbon.Object.Add(
            new UILayoutHorizontal { Padding = new UIEdges(BesideTitle - 40f, BesideTitle - 40f, 14f, 0f), ControlsWidths = true, ControlsHeights = true });
        ribbon.Object.Add(new UIFitter { Horizontal = UIFit.Preferred });
        text_title = Widgets.Heading("title", ribbon, TitleSize);

        var viewport = UIRect.Make("viewport", mainPanel).Stretch(new UIEdges(36f, 44f, 50f, RoomBelow + 24f));
        viewport.Object.Add<UIMask>();
        viewport_topPoint = Widgets.Group("top", viewport, new Vector2(0f, 1f), Vector2.Zero, Vector2.Zero);
        viewport_bottomPoint = Widgets.Group("bottom", viewport, Vector2.Zero, Vector2.Zero, Vector2.Zero);
        scrollableViewport = UIRect.Make("content", viewport);
        (scrollableViewport.AnchorMin, scrollableViewport.AnchorMax, scrollableViewport.Pivot) = (new Vector2(0f, 1f), Vector2.One, new Vector2(0.5f, 1f));
        scrollableViewport.SizeDelta = Vector2.Zero;
        text_body = Widgets.Label("body", scrollableViewport, 19, UIAlign.UpperLeft, Widgets.Lilac);
        text_body.LineSpacing = 1.12f;
        content_topPoint = Widgets.Group("top", scrollableViewport, new Vector2(0f, 1f), Vector2.Zero, Vector2.Zero);
        content_bottomPoint = Widgets.Group("bottom", scrollableViewport, Vector2.Zero, Vector2.Zero, Vector2.Zero);

        var besideText = UIRect.Make("beside the text", mainPanel).Stretch(new UIEdges(0f, 18f, 36f, RoomBelow + 10f));
        scrollbar = Scrollbar.Make(besideText);
        scrollbar.viewportTouchArea = viewport.Object.Add<TouchArea_VerticalScroller>();
        button_cancel = Button.Make("close", mainPanel, 230f, role: ButtonRole.Confirm);
        button_confirm = Button.Make("confirm", mainPanel, 230f, role: ButtonRole.Confirm);
        Hide();
    }

    /// <param name="playSoundEffect">It is good news.</param>
    /// <param name="newRevealSlowly">It takes its time.</param>
    /// <param name="newMode">What it is about.</param>
    public void ShowSplashBox(bool playSoundEffect, bool newRevealSlowly, SplashBoxMode newMode)
    {
        // A box that is still fading out counts as active, so a call during that fade does
        // nothing.
        if (IsActive)
            return;
        InputPreventer.PreventInput();
        if (playSoundEffect)
            sound_reveal_happy.PlaySoundEffect();
        // Set before Begin, as FadeInDuration reads it; the closing fade takes its length from it
        // too.
        revealSlowly = newRevealSlowly;
        bool isScrawl = newMode == SplashBoxMode.BackerSignScrawl;
        if (isScrawl)
            text_title.Text = GetString("KittenCollectathon_KittenBackers").InCapitals();
        text_body.Align = isScrawl ? UIAlign.UpperCentre : UIAlign.UpperLeft;
        // Has to come before RefreshContent, which does nothing as long as the state is not on the
        // stack.
        GameState.AddToStack();
        Object.Active = Enabled = true;
        RefreshContent();
        Begin(State.Revealing, FadeInDuration);
    }

    /// <param name="immediateHardReset">Without a fade, as when the party has died.</param>
    public void CloseSplashBox(bool immediateHardReset)
    {
        // Comes before the check of state, so that it also cuts a running fade short.
        if (immediateHardReset)
        {
            HardReset();
            return;
        }
        // A second call must not start the fade and its sound again.
        if (state is State.Hidden or State.Closing)
            return;
        sound_close.PlaySoundEffect();
        Begin(State.Closing, FadeOutDuration);
    }

    /// <summary>
    /// Also the regular end of a closing fade, reached from Frame. It is here that the state leaves
    /// the stack.
    /// </summary>
    public void HardReset()
    {
        GameState.RemoveFromStack();
        Hide();
    }

    private void Hide()
    {
        state = State.Hidden;
        Object.Active = false;
    }

    #region Content

    /// <summary>The text, the size of the screen or the player's device has changed.</summary>
    public void RefreshContent()
    {
        if (!IsActive)
            return;
        var screen = mainPanel.Object.Parent!.Get<UIRect>()!.Size;
        // On a screen of 1280 by 720 units this gives 640 by 560, on one of 600 by 480 it gives
        // 560 by 370.
        mainPanel.Place(new Vector2(0.5f), new Vector2(0f, -8f), new Vector2(MathF.Min(Width, screen.X - 40f), MathF.Min(560f, screen.Y - 110f)));
        text_title.WriteToFit(text_title.Text, TitleSize, mainPanel.Width - 2f * BesideTitle);
        // 80 is what the viewport leaves free at the sides, 36 and 44. They have to change
        // together, or the height is measured for another line width than the one shown.
        scrollableViewport.SizeDelta = new Vector2(0f, text_body.HeightAt(mainPanel.Width - 80f));
        // The scrollbar is given the four points next, so they have to be in their final places
        // first.
        mainPanel.LayoutNow();
        scrollbar.SetViewportAndContentPanelRects(
            viewport_topPoint, viewport_bottomPoint, scrollableViewport, content_topPoint, content_bottomPoint, ScrollbarParent.SplashBox);
        // Each refresh, also one after a change of screen size, takes the reader back to the top.
        scrollbar.ResetToTop();
        scrollbar.ShowScrollbarIfNeeded();
        UpdateButtons();
    }

    public override void OnNotice(Notice notice)
    {
        if (notice == Notice.ScreenSizeChanged)
            RefreshContent();
    }

    private void UpdateButtons()
    {
        var player = game.SystemPlayer; // on a couch, whoever has opened it
        // Alone, the closing button stands in the middle and goes with the forward key; beside a
        // second one it moves left, turns quiet and goes with the back key. Their places are 246
        // apart and each is 230 wide, which leaves a gap of 16.
        var confirm = ConfirmButtonAction;
        button_confirm.Object.Active = confirm != null;
        button_cancel.SetQuiet(confirm != null);
        button_cancel.panelRect.Place(new Vector2(0.5f, 0f), new Vector2(confirm != null ? -123f : 0f, 26f), new Vector2(230f, Button.Height));
        button_confirm.panelRect.Place(new Vector2(0.5f, 0f), new Vector2(123f, 26f), new Vector2(230f, Button.Height));
        button_cancel.UpdateButton(
            player, confirm != null ? player?.menusGoBack : player?.menusGoForward, CloseAction.ConfirmText, CloseAction, touchscreen_showGlyphs: true);
        if (confirm != null)
            button_confirm.UpdateButton(player, player?.menusGoForward, confirm.ConfirmText, confirm, touchscreen_showGlyphs: true);
    }

    #endregion

    #region Coming and going

    /// <summary>
    /// Frame runs at once, so that the window is not drawn for a moment with the alpha and size of
    /// its last state.
    /// </summary>
    private void Begin(State next, float duration)
    {
        state = next;
        fadeTimer.SetNewDuration(duration);
        Frame();
    }

    public override void Frame()
    {
        if (state == State.Shown)
            return;
        // 1 is fully there, 0 is gone. Halfway through either fade it is 0.5: alpha 0.5, scale
        // 0.96, and 7.5 units below the final place.
        float part = state == State.Revealing ? fadeTimer.PercentageDoneSmoothStep : fadeTimer.PercentageRemainingSmoothStep;
        canvasGroup_fadedOverlay.Alpha = canvasGroup_window.Alpha = part;
        canvasGroup_window.Object.LocalScale = new Vector2(SmallScale + (1f - SmallScale) * part);
        canvasGroup_window.Rect.AnchoredPosition = Vector2.Lerp(anchoredPositionLow, Vector2.Zero, part);
        if (!fadeTimer.IsDone)
            return;
        if (state == State.Revealing)
            state = State.Shown;
        else
            HardReset();
    }

    #endregion

    #region Input

    /// <summary>
    /// Still true while closing: the box goes on claiming the input, and ProcessInputForPlayer
    /// leaves it unused.
    /// </summary>
    public bool TakesInputFrom(Player player) => state != State.Hidden && game.GameState == GameState;

    public void ProcessInputForPlayer(Player player)
    {
        if (state is not (State.Revealing or State.Shown))
            return;
        // Back is asked first, so it wins if both come in one frame. Without a second action both
        // keys execute CloseAction.
        if (player.menusGoBack.isUp || button_cancel.IsClicked())
            CloseAction.ExecuteAction();
        else if (player.menusGoForward.isUp || button_confirm.IsClicked())
            (ConfirmButtonAction ?? CloseAction).ExecuteAction();
        else
            return;
        InputPreventer.PreventInput();
    }

    #endregion
}

/// <summary>A text that players read to its end, or not: <c>game.scrollableAlertBox.text_body.Text = names;</c>, then show it.</summary>
public sealed class ScrollableAlertBox : SplashBox
{
    private readonly Action_ScrollableAlertBox_Close action_close = new();

    protected override GameState GameState => db.gameState_viewingScrollableAlertBox;
    protected override Action CloseAction => action_close;
}

public sealed class Action_ScrollableAlertBox_Close : Action
{
    public override string ConfirmText => GetString("COMMON_OK");
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Confirm);
    public override void ExecuteAction() => game.scrollableAlertBox.CloseSplashBox(immediateHardReset: false);
}
