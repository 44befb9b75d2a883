/*
 * Builds the feedback window and paints its state. OnCreated makes the parts once, without most of
 * their words; WriteTexts fills those in, sets the widths that depend on the language, and runs
 * again when the language changes. ShowCurrentType and UpdateFocusableThings show what
 * currentButtonIndex and focused say, so they have to be called after those change.
 */
namespace Cindervale;

// The window and its parts.
public sealed partial class FeedbackWindow
{
    // Canvas units.
    private const float StandardWidth = 540f, Height = 446f, Edge = 30f;
    private const int LongestText = 3000; // letters

    /// <summary>
    /// These three arrays and feedbackTypeButtons share one index, so a new kind or another order
    /// has to be carried through all of them, and through the first values of FocusableThing.
    /// </summary>
    private static readonly string[] typeTexts = ["Feedback_Feedback", "Feedback_IdeaOrSuggestion", "Feedback_BugReport"];
    private static readonly string[] typeIcons = ["icon/interact_talk", "ui/star", "icon/debug"];
    private static readonly string[] placeholders =
    [
        "Feedback_GeneralFeedback_Placeholder", "Feedback_IdeaOrSuggestion_Placeholder", "Feedback_BugReport_Placeholder",
    ];

    private readonly Button[] feedbackTypeButtons = new Button[3];
    /// <summary>
    /// Set in OnCreated and not by a constructor, so nothing may use these parts before it has run.
    /// </summary>
    private UIRect rectTransform_mainPanel = null!, uiScalingPoint_top = null!, uiScalingPoint_bottom = null!;
    private UIText text_title = null!, text_textboxTitle = null!;
    private InputPrompt inputPrompt = null!;
    private Scaler checkmark_diagnostics_scaler = null!;
    private SceneObject checkbox_focus = null!;
    private UIText text_diagnostics_label = null!, text_diagnostics_description = null!;
    private TouchArea touchArea_text = null!, touchArea_diagnostics = null!;
    private Button button_close = null!, button_submit = null!;
    private CanvasGroupLerper canvasGroupLerper = null!;

    public override void OnCreated()
    {
        var canvas = Widgets.Canvas("canvas", Object, SortingLayers.Prompt, order: 1);
        canvasGroupLerper = CanvasGroupLerper.Make(canvas.Object.Add<UIGroup>(), isUnscaled: true);
        Widgets.Shade("shade", canvas.Rect, Widgets.Night.WithAlpha(0.66f));
        // The width is provisional: WriteTexts replaces it with the one for the language.
        var panel = rectTransform_mainPanel = Widgets.Image(
            "panel", canvas.Rect, "ui/panel").Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(StandardWidth, Height));
        // Two points without size, 12 units above and below the panel. WriteTexts hands them to
        // EnsurePanelIsVisible as the limits of what has to fit on the screen.
        uiScalingPoint_top = Widgets.Group("top", panel, new Vector2(0f, 1f), new Vector2(0f, 12f), Vector2.Zero);
        uiScalingPoint_bottom = Widgets.Group("bottom", panel, Vector2.Zero, new Vector2(0f, -12f), Vector2.Zero);
        text_title = Widgets.Heading("title", panel, 24, tint: Widgets.Ember);
        // Line ties a part to both sides of the panel, so it follows when the width changes: 540
        // wide leaves 540 - 2 * 30 = 480.
        Line(text_title.Rect, top: 22f, height: 32f);

        // Their place and final width come from WriteTypeButtons, since they depend on the
        // translated words.
        for (int i = 0; i < feedbackTypeButtons.Length; i++)
            feedbackTypeButtons[i] = Button.Make("kind", panel, 150f, fontSize: 14, height: 44f, isQuiet: true);
        text_textboxTitle = Widgets.Label("title of the text", panel, 16, UIAlign.MiddleLeft, Widgets.Lilac);
        Line(text_textboxTitle.Rect, top: 116f, height: 22f);

        var field = UIRect.Make("text", panel);
        Line(field, top: 142f, height: 132f);
        touchArea_text = field.Object.Add<TouchArea>();
        inputPrompt = InputPrompt.Make("words", field, fontSize: 17, wraps: true, InputPromptTextAlignment.Left);
        (inputPrompt.CanFadeOut, inputPrompt.requiredGameState, inputPrompt.customString) =
            (false, db.gameState_usingFeedbackWindow, new CustomString(LongestText));
        inputPrompt.Object.Active = true;
        BuildCheckbox(panel);

        button_close = Button.Make("close", panel, 200f, fontSize: 19, ButtonRole.Close, isQuiet: true);
        button_submit = Button.Make("submit", panel, 200f, fontSize: 19, ButtonRole.Confirm);
        // Both hang from the middle of the lower edge. Each is 200 wide and 108 off centre, which
        // leaves 16 units between them.
        button_close.panelRect.Place(new Vector2(0.5f, 0f), new Vector2(-108f, 22f), new Vector2(200f, 50f));
        button_submit.panelRect.Place(new Vector2(0.5f, 0f), new Vector2(108f, 22f), new Vector2(200f, 50f));
        game.LanguageChanged += WriteTexts;
    }

    private void BuildCheckbox(UIRect panel)
    {
        var row = UIRect.Make("technical data", panel);
        // The heights are fitted by hand: the text field ends at 142 + 132 = 274, this row at 286
        // + 76 = 362, and the lower buttons begin at 446 - 22 - 50 = 374. Making one part taller
        // means moving those below it and raising Height.
        Line(row, top: 286f, height: 76f);
        // The touch area spans the whole row, so the words can be touched as well as the box.
        touchArea_diagnostics = row.Object.Add<TouchArea>();
        var box = Widgets.Image("box", row, "ui/check_box").Rect.Place(new Vector2(0f, 1f), new Vector2(2f, -4f), new Vector2(30f));
        checkbox_focus = Widgets.Image("focus", box, "ui/focus", Widgets.Ember).Object;
        // Negative edges let the border stand out 7 units on each side of the box, 44 for its 30.
        checkbox_focus.Get<UIRect>()!.Stretch(new UIEdges(-7f));
        var checkmark = Widgets.Image("mark", box, "ui/check_mark");
        checkmark_diagnostics_scaler = checkmark.Object.Add(new Scaler { scaleA = new Vector2(0.4f), scaleB = Vector2.One, duration = 0.15f });
        checkmark_diagnostics_scaler.timer.useUnscaledTime = true;
        text_diagnostics_label = Widgets.Label("label", row, 18, UIAlign.UpperLeft);
        // Starts at 44, clear of the box, which ends at 2 + 30 = 32.
        text_diagnostics_label.Rect.Stretch(new UIEdges(44f, 0f, 6f, 0f));
        text_diagnostics_description = Widgets.Label("description", row, 14, UIAlign.UpperLeft, Widgets.Lilac);
        text_diagnostics_description.Rect.Stretch(new UIEdges(44f, 0f, 31f, 0f));
    }

    /// <summary>From edge to edge of the panel, a piece below its top.</summary>
    private static void Line(UIRect rect, float top, float height)
    {
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new Vector2(0f, 1f), Vector2.One, new Vector2(0.5f, 1f));
        (rect.AnchoredPosition, rect.SizeDelta) = (new Vector2(0f, -top), new Vector2(-2f * Edge, height));
    }

    private void WriteTexts()
    {
        // A hidden window is skipped, so its texts have to be written when it is shown, even if
        // the language has not changed since.
        if (!Object.Active)
            return;
        // A language may ask for its own width; 0 or less means the standard one. It is set first,
        // since the type buttons share out what lies between the edges.
        float width = Language.Current.feedbackWindow_width is > 0 and var wanted ? wanted : StandardWidth;
        rectTransform_mainPanel.Width = width;
        text_title.Text = GetString("Feedback_Feedback");
        WriteTypeButtons(width - 2f * Edge);

        text_diagnostics_label.Text = GetString("Feedback_SendDebugData");
        text_diagnostics_description.Text = GetString("Feedback_SendDebugData_Description") + Language.Current.singleSpace
            + GetString("Feedback_RequiredForBugReports").WrapWithColor(Widgets.Ember);
        var player = game.SystemPlayer;
        button_close.UpdateButton(player, player?.menusGoBack, GetString("COMMON_Close"), null, touchscreen_showGlyphs: true);
        button_submit.UpdateButton(player, player?.menusGoForward, GetString("Feedback_Submit"), null, touchscreen_showGlyphs: true);
        // After UpdateButton, so that Escape replaces the key that the call has put there.
        if (player is { IsUsingKeyboard: true }) // its keys write letters
            button_close.SetKeyAndText(KeyCode.Escape, GetString("COMMON_Close"));
        if (!InputDevice.ShouldShowTouchscreenButtons) // a key presses what has the focus, wherever that is
            button_submit.SetText(GetString("Feedback_Submit"));
        ShowCurrentType();
        // Last, when the panel has its final width.
        rectTransform_mainPanel.Object.EnsurePanelIsVisible(uiScalingPoint_top.Object, uiScalingPoint_bottom.Object, factorInScreenBoundOptions: true);
    }

    /// <summary>Side by side, each as wide as its word needs.</summary>
    private void WriteTypeButtons(float room)
    {
        const float Gap = 8f;
        float wanted = 0f;
        // The first pass fills the buttons and adds up their widths, the second places them; the
        // spare room is not known before all are measured.
        for (int i = 0; i < feedbackTypeButtons.Length; i++)
        {
            var button = feedbackTypeButtons[i];
            button.glyphImage.Picture = Pictures.Get(typeIcons[i]);
            button.SetText(GetString(typeTexts[i]));
            button.glyphImage.Object.Active = true;
            wanted += button.WantedWidth;
        }

        // What is left after words and gaps is shared equally. With 480 of room and words needing
        // 400, each button gets (480 - 16 - 400) / 3, about 21 more. If the words need 500, the
        // share is -12 and each button shrinks, so the row still ends at the edge.
        float left = Edge, spare = (room - (feedbackTypeButtons.Length - 1) * Gap - wanted) / feedbackTypeButtons.Length;
        foreach (var button in feedbackTypeButtons)
        {
            float width = button.WantedWidth + spare;
            button.panelRect.Place(new Vector2(0f, 1f), new Vector2(left, -64f), new Vector2(width, 44f));
            button.SetWidth(width);
            left += width + Gap;
        }
    }

    /// <summary>
    /// currentButtonIndex must be 0 to 2, as it picks from the arrays of texts and placeholders.
    /// </summary>
    private void ShowCurrentType()
    {
        for (int i = 0; i < feedbackTypeButtons.Length; i++)
            feedbackTypeButtons[i].canvasGroup.Alpha = i == currentButtonIndex ? 1f : 0.55f; // none is loud: that is the one that sends
        text_textboxTitle.Text = GetString(typeTexts[currentButtonIndex]) + Language.Current.colon;
        inputPrompt.SetPlaceholderString(GetString(placeholders[currentButtonIndex]) + StringConsts.DoubleNewLine + GetString("Feedback_FollowUpResponse"));
    }

    /// <summary>A border around what the keys would press; fingers need none.</summary>
    private void UpdateFocusableThings()
    {
        bool isShown = !InputDevice.ShouldShowTouchscreenButtons;
        // The cast relies on the first three values of FocusableThing being the kinds of feedback,
        // from 0 and in the order of the buttons.
        for (int i = 0; i < feedbackTypeButtons.Length; i++)
            SetFocus(feedbackTypeButtons[i], (FocusableThing)i);
        SetFocus(button_close, FocusableThing.CloseButton);
        SetFocus(button_submit, FocusableThing.SubmitButton);
        checkbox_focus.Active = isShown && focused == FocusableThing.Checkbox;
        // Does not ask isShown: the text field takes the focus on a touchscreen too, where only
        // the borders are left out.
        if (focused == FocusableThing.TextArea)
            inputPrompt.BecomeFocused();
        else
            inputPrompt.BecomeUnfocused();

        // Sets or clears, so each call also takes the border from the button that had it before.
        void SetFocus(Button button, FocusableThing thing)
        {
            if (isShown && focused == thing)
                button.BecomeFocused();
            else
                button.BecomeUnfocused();
        }
    }
}
