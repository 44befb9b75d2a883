/*
 * Builds the typing box from nested rectangles, keeps its caret blinking and carries it through
 * opening and closing. Make and MakeForEverybody assemble the objects and share MakeField, which
 * fills the references that the rest of the class needs. From then on Frame drives the box: it
 * blinks the caret, calls for the screen keyboard, turns state and timer into opacity, and closes
 * the box when its fade is done. UpdateDisplay calls ShowLastWords after a change of the text and
 * starts the caret's cycle again. UpdateGlyphContainer stands apart from Frame and has to be
 * called when the device may have changed.
 */
namespace Cindervale;

// The box, its caret, and how it comes and goes.
public sealed partial class InputPrompt
{
    private const float caretDuration = 0.26f; // seconds, for each of its phases
    private const float BesideText = 16f, ButtonWidth = 250f; // canvas units
    private static readonly Vector2 panelSize = new(600f, 184f);
    private static readonly Color placeholder_fadedColor = Widgets.Lilac.WithAlpha(0.45f), placeholder_regularColor = Widgets.Cream, caretColor = Widgets.Ember;

    /// <summary>
    /// MakeField reads it once for the labels, while UpdateDisplay and ShowLastWords read it each
    /// time. So it has to be set before the field is made, and stay as it is.
    /// </summary>
    public InputPromptTextAlignment textAlignment;

    /// <summary>Makes room for the keyboard on the screen.</summary>
    public bool useAutoPositioning;

    /// <summary>
    /// In a box from Make, panel and field are one rectangle; in the one for everybody the field
    /// lies within the panel. The line is what moves behind the mask when a text is too long.
    /// </summary>
    private UIRect panel = null!, field = null!, line = null!;
    private UIGroup canvasGroup = null!;
    private SceneObject greenBorder = null!;
    private UIImage focusedBorder = null!;
    private UIText inputTextComponent = null!, caretText = null!;
    /// <summary>
    /// Title, counter, group and buttons stay null in a box from Make, so code that serves both
    /// kinds has to check for them.
    /// </summary>
    private UIText? titleTextComponent, text_wordCount;
    private UIRect? underneathPanel;
    private Button? button_cancel, button_confirm;

    /// <summary>
    /// Unscaled, so that the caret blinks on while the game's time is slowed or stopped.
    /// </summary>
    private readonly Timer caretTimer = new() { useUnscaledTime = true };
    private InputPromptCaretState caretState;
    private float caretStrength = 1f;

    #region Making

    /// <summary>
    /// A box for one text, without title and buttons, hidden until it is asked to show. It fills its parent until its <see cref="Rect"/> is placed.
    /// </summary>
    /// <param name="name">Of its object.</param>
    /// <param name="parent">The screen that it belongs to.</param>
    /// <param name="fontSize">Of what is typed.</param>
    /// <param name="wraps">It has several lines.</param>
    /// <param name="alignment">Where the text stands in it.</param>
    public static InputPrompt Make(string name, UIRect parent, int fontSize, bool wraps, InputPromptTextAlignment alignment)
    {
        var whole = UIRect.Make(name, parent, active: false).Stretch();
        var prompt = new InputPrompt { panel = whole, textAlignment = alignment, canvasGroup = whole.Object.Add<UIGroup>() };
        prompt.MakeField(whole, fontSize, wraps);
        // Joined to its object last, so that Frame cannot meet a box whose labels and borders are
        // still null.
        return whole.Object.Add(prompt);
    }

    /// <summary>The one for everybody: a panel with a title, a counter and what confirms or cancels.</summary>
    internal static InputPrompt MakeForEverybody(SceneObject container)
    {
        var canvas = Widgets.Canvas("InputPrompt", container, SortingLayers.Prompt, active: false);
        Widgets.Shade("shade", canvas.Rect, Widgets.Night.WithAlpha(0.55f));
        var panel = Widgets.Image("panel", canvas.Rect, "ui/panel").Rect;
        panel.Place(new Vector2(0.5f), Vector2.Zero, panelSize);
        var prompt = new InputPrompt
        {
            useTitleText = true,
            addGameStateToStack = true,
            useAutoPositioning = true,
            panel = panel,
            canvasGroup = canvas.Object.Add<UIGroup>(),
            titleTextComponent = Widgets.Heading("title", panel, 24, tint: Widgets.Ember),
            text_wordCount = Widgets.Label("count", panel, 15, UIAlign.MiddleRight, Widgets.Lilac.WithAlpha(0.7f)),
        };
        prompt.titleTextComponent.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, -26f), new Vector2(panelSize.X - 60f, 34f));
        prompt.text_wordCount.Rect.Place(new Vector2(1f, 0f), new Vector2(-40f, 18f), new Vector2(160f, 22f));
        var field = UIRect.Make("field", panel).Place(new Vector2(0.5f), new Vector2(0f, -10f), new Vector2(panelSize.X - 72f, 56f));
        prompt.MakeField(field, fontSize: 26, wraps: false);
        // The negative offset hangs the buttons under the panel. The group's width of 10 does not
        // limit them, as Spread places them from its middle outwards.
        prompt.underneathPanel = Widgets.Group(
            "underneath", panel, new Vector2(0.5f, 0f), new Vector2(0f, -Button.Height - 12f), new Vector2(10f, Button.Height));
        prompt.button_cancel = Button.Make("cancel", prompt.underneathPanel, ButtonWidth, fontSize: 18, isQuiet: true);
        prompt.button_confirm = Button.Make("confirm", prompt.underneathPanel, ButtonWidth, fontSize: 18);
        return canvas.Object.Add(prompt);
    }

    private void MakeField(UIRect whole, int fontSize, bool wraps)
    {
        field = whole;
        Widgets.Image("well", whole, "ui/panel_dark");
        focusedBorder = Widgets.Image("focus", whole, "ui/focus", Widgets.Ember);
        greenBorder = Widgets.Image("confirmed", whole, "ui/focus", Color.Hex("#9be15a")).Object;
        focusedBorder.Rect.Stretch(new UIEdges(-6f));
        greenBorder.Get<UIRect>()!.Stretch(new UIEdges(-6f));
        focusedBorder.Object.Active = greenBorder.Active = false;
        // The mask cuts off what a long text pushes out of the window. ShowLastWords counts on the
        // same BesideText at both sides.
        var window = UIRect.Make("window", whole).Stretch(new UIEdges(BesideText, BesideText, 6f, 6f));
        window.Object.Add<UIMask>();
        line = UIRect.Make("line", window).Stretch();
        // Centered wins whether the text wraps or not. On the left, several lines begin at the
        // top, and a single one stands at half the height.
        var align = (textAlignment, wraps) switch
        {
            (InputPromptTextAlignment.Centered, _) => UIAlign.Centre,
            (_, true) => UIAlign.UpperLeft,
            _ => UIAlign.MiddleLeft,
        };
        inputTextComponent = Widgets.Label("text", line, fontSize, align);
        // The caret is a label of its own, in which UpdateDisplay repeats the text unseen. Size,
        // alignment and wrapping have to match those of the text, or the caret drifts away from
        // the last letter.
        caretText = Widgets.Label("caret", line, fontSize, align, caretColor);
        inputTextComponent.Wraps = caretText.Wraps = wraps;
    }

    public UIRect Rect => panel;

    #endregion

    /// <summary>Of a line that is longer than the box, its end is read.</summary>
    private void ShowLastWords()
    {
        if (inputTextComponent.Wraps)
        {
            // Moves the text up by what is too high: 90 units in a window of 60 give 30, and a
            // text that fits gives 0.
            line.AnchoredPosition = new Vector2(0f, MathF.Max(0f, caretText.HeightAt(line.Width) - line.Height));
            return;
        }
        // The caret's label is measured, as it holds text and caret together. In the box for
        // everybody the field is 528 wide and leaves 496, so 560 units are 64 too long. Centred
        // text sticks out by half of that on each side and moves by 32; text on the left moves by
        // all 64.
        float tooLong = MathF.Max(0f, caretText.PreferredWidth - (field.Width - 2f * BesideText));
        line.AnchoredPosition = new Vector2(textAlignment == InputPromptTextAlignment.Left ? -tooLong : -tooLong * 0.5f, 0f);
    }

    /// <summary>The player may have taken another device.</summary>
    public void UpdateGlyphContainer()
    {
        if (game.SystemPlayer is not { } player)
            return;
        // Higher without a real keyboard, since the one on the screen may reach up to 0.57 of the
        // height.
        if (useAutoPositioning)
            panel.AnchorMin = panel.AnchorMax = new Vector2(0.5f, player.IsUsingKeyboard ? 0.666f : 0.8f);
        if (button_cancel == null || button_confirm == null)
            return;
        var (cancel, confirm) = (GetString("Menus_Cancel"), GetString("InputAction_Confirm"));
        // The buttons name what IsCancelledBy and IsConfirmedBy listen to, so a change there has
        // to be made here, too.
        if (player.IsUsingKeyboard)
        {
            button_cancel.SetKeyAndText(KeyCode.Escape, cancel);
            button_confirm.SetKeyAndText(KeyCode.Return, confirm);
        }
        else
        {
            button_cancel.UpdateButton(player, player.menusGoBack, cancel, null, touchscreen_showGlyphs: true);
            button_confirm.UpdateButton(player, player.toggleMainMenu, confirm, null, touchscreen_showGlyphs: true);
        }
        Spread(button_cancel, button_confirm);
    }

    /// <summary>As wide as the longer words need, and together no wider than the panel.</summary>
    private void Spread(Button left, Button right)
    {
        const float Gap = 16f;
        // Between 250 and (600 - 16) / 2 = 292. If the longer words want 310, both buttons get 292
        // and stand 154 to either side of the middle, which leaves the gap of 16 and fills the 600
        // exactly.
        float width = Math.Clamp(MathF.Max(left.WantedWidth, right.WantedWidth), ButtonWidth, (panelSize.X - Gap) / 2f);
        left.SetWidth(width);
        right.SetWidth(width);
        right.panelRect.AnchoredPosition = new Vector2((width + Gap) / 2f, 0f);
        left.panelRect.AnchoredPosition = -right.panelRect.AnchoredPosition;
    }

    #region On a screen with several parts

    /// <summary>
    /// The caret's object is switched and not its tint, which BlinkCaret writes again in the next
    /// frame.
    /// </summary>
    public void BecomeFocused() => focusedBorder.Object.Active = caretText.Object.Active = true;
    public void BecomeUnfocused() => focusedBorder.Object.Active = caretText.Object.Active = false;

    #endregion

    #region Frame by frame

    /// <summary>A box that stays open as long as its window listens from the start.</summary>
    public override void OnEnabled()
    {
        // A box that can fade out gets its state from ShowPromptForCustomString. The other kind
        // accepts letters as soon as it is enabled, except for the input that PreventInput holds
        // back.
        if (CanFadeOut)
            return;
        state = InputPromptState.Showing;
        InputPreventer.PreventInput();
    }

    public override void Frame()
    {
        BlinkCaret();
        if (CanFadeOut && state is InputPromptState.FadingIn or InputPromptState.Showing) // whatever the player types with at the moment
        {
            bool isAddress = placeholder.Length > 0; // its dots stand among the small letters
            game.screenKeyboard.SetShown(game.SystemPlayer is { IsUsingKeyboard: false }, startsWithCapital: realtimeInput.Length == 0 && !isAddress);
        }

        // Has to come before the timer is checked below: its new duration makes Close wait until
        // the fade has been seen.
        if (state == InputPromptState.ShowingGreenBorder && greenBorder_timer.IsDone)
        {
            state = InputPromptState.FadingOut;
            timer.SetNewDuration(FadeOutDuration);
        }
        canvasGroup.Alpha = state switch
        {
            InputPromptState.FadingIn => timer.PercentageDoneSmoothStep,
            InputPromptState.FadingOut => timer.PercentageRemainingSmoothStep,
            _ => 1f,
        };
        if (!timer.IsDone)
            return;
        if (state == InputPromptState.FadingIn)
            state = InputPromptState.Showing;
        else if (state == InputPromptState.FadingOut)
            Close();
    }

    private void BlinkCaret()
    {
        // Once the text is confirmed or cancelled no more letters are taken, so the caret is gone
        // during the green border and the fade.
        if (showedGreenBorderThisSession || IsFadingOut)
        {
            caretText.Tint = Color.Clear;
            return;
        }
        if (caretTimer.IsDone)
        {
            // Pause2 leads back to FadingIn and not to Pause0, with which the caret starts after a
            // change of the text. The four phases that repeat take 4 * 0.26 = 1.04 seconds.
            caretState = caretState == InputPromptCaretState.Pause2 ? InputPromptCaretState.FadingIn : caretState + 1;
            caretTimer.SetNewDuration(caretDuration);
        }
        float part = caretTimer.PercentageDoneSmoothStep;
        // The strength falls from 1 to 0 in FadingIn and climbs back in FadingOut: a part of 0.25
        // gives 0.75 on the way down and 0.25 on the way up.
        caretStrength = caretState switch
        {
            InputPromptCaretState.FadingIn => 1f - part,
            InputPromptCaretState.Pause1 => 0f,
            InputPromptCaretState.FadingOut => part,
            _ => 1f,
        };
        caretText.Tint = caretColor.WithAlpha(caretStrength);
    }

    #endregion
}

/// <summary>
/// BlinkCaret goes from one to the next by adding 1, so the order of the values is the order of the
/// blink.
/// </summary>
public enum InputPromptCaretState : byte
{
    Pause0 = 0,
    FadingIn = 1,
    Pause1 = 2,
    FadingOut = 3,
    Pause2 = 4,
}

/// <summary>
/// Zero is what a box has when its alignment is not set, as with the one for everybody.
/// </summary>
public enum InputPromptTextAlignment : byte
{
    Centered = 0,
    Left = 1,
}
