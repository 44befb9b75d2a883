/*
 * Shows a panel above a point in the room, with a title, a description and, when asked for, a
 * second plate for the price. The first caller of SetPopUpInfo owns the panel: UpdateText fetches
 * his words once, Fit sets the width by them, and MoveTo places the whole again at each of his
 * calls. Late closes the panel in the first frame in which the owner hasn't called, which frees it
 * for somebody else. OnCreated has to come first, since it builds all the widgets that the other
 * methods write to.
 */
namespace Cindervale;

/// <summary>Something that a player reads about when he stands before it: an offering, a kitten.</summary>
public interface IPopUpInfo
{
    /// <summary>The popup hangs above it.</summary>
    SceneObject PopUpPoint { get; }

    /// <summary>
    /// Asked for only when the popup opens or the language changes, so a value that changes while
    /// somebody reads isn't seen until the popup has closed and opened again. The offset is in
    /// units of the room and is added to the height of PopUpPoint.
    /// </summary>
    void GetStringsAndColors(
        out string title, out string description, out bool showCursePanel, out string curseDescription, out bool curseIsLucky,
        out OfferingPopupColorProfile colorProfile, out float newWorldYOffset, out bool forceCursePanelTextOrange);
}

/// <summary>
/// The panel above the one thing that somebody could bargain for, with the price below it. Whoever wants to be described calls <see cref="SetPopUpInfo"/> in
/// each frame; it is gone as soon as nobody does.
/// </summary>
public sealed class OfferingPopup : CinderBehaviour
{
    // Canvas units.
    private const float PixelsAbove = 36f, AbovePrompt = 10f, TopMargin = 26f;
    /// <summary>
    /// The widths include a Margin at both sides: 320 leaves 272 for words, 480 leaves 432.
    /// </summary>
    private const float SmallestWidth = 320f, LargestWidth = 480f, Margin = 24f;
    /// <summary>
    /// The gap between the title and the line beside it, and the length of line that Fit asks for
    /// at each side.
    /// </summary>
    private const float LineMargin = 14f, ShortestLine = 26f;
    private const float SmallestScale = 0.6f;

    private static readonly Color curseTextColor = Color.Hex("#e6b8ff"), curseFancyBackgroundColor = Color.Hex("#7a1fb8").WithAlpha(0.4f),
        curseBottomGlowColor = Color.Hex("#a020ff").WithAlpha(0.5f),
        curseBorderColor = Color.Hex("#b06cf0");
    private static readonly Color luckyTextColor = Color.Hex("#c8f07a"), luckyFancyBackgroundColor = Color.Hex("#3b8a3a").WithAlpha(0.3f),
        luckyBottomGlowColor = Color.Hex("#7ccf3a").WithAlpha(0.35f),
        luckyBorderColor = Color.Hex("#7ccf3a");
    /// <summary>
    /// Replaces the colour of the words alone; the plate behind them still follows curseIsLucky.
    /// </summary>
    private static readonly Color curseTextColorOrange = Color.Hex("#ffb066");

    private SceneObject canvas = null!;
    /// <summary>
    /// MoveTo writes position and scale to the outer rect, while the Scaler sits on the inner one,
    /// so that opening and fitting to the screen don't share one object.
    /// </summary>
    private UIRect place = null!, rectTransform = null!, cursePanel = null!;
    private UIText text_offering_title = null!, text_offering_description = null!, text_curse_description = null!;
    private UIImage border = null!, fancyBackground = null!, topGlow = null!, diamond1 = null!, diamond2 = null!, titleLine1 = null!, titleLine2 = null!;
    private UIImage cursePanel_fancyBackground = null!, cursePanel_bottomGlow = null!, cursePanel_border = null!;
    private Scaler popping = null!;

    /// <summary>
    /// Whose words are shown. Null means that the next caller gets the panel.
    /// </summary>
    private IPopUpInfo? currentPopUpInfo;
    private Language? language;
    /// <summary>
    /// Set by each accepted call and cleared in Late, so it vouches for one frame only.
    /// </summary>
    private bool wasUpdatedThisFrame;
    private float worldYOffset;

    public bool IsActive => canvas.ActiveInTree;

    #region Each frame

    /// <summary>Of several players who stand before different things, the first one reads.</summary>
    public void SetPopUpInfo(IPopUpInfo info)
    {
        // A refused caller leaves wasUpdatedThisFrame alone and so can't keep the panel of another
        // open. Once the owner stops calling, Late frees the panel, and a caller who still asks
        // gets it in the following frame.
        if (currentPopUpInfo != null && currentPopUpInfo != info)
            return;
        if (currentPopUpInfo == null || language != Language.Current)
        {
            (currentPopUpInfo, language) = (info, Language.Current);
            // Has to run before MoveTo below, which needs the new worldYOffset and the height that
            // comes from the new words.
            UpdateText();
            game.bigRoomName.BeginFadingOutIfNeeded();
            popping.BeginScaling();
        }

        // Done at each call and not just at the first, because the point, the camera and the
        // height of the prompt may all change while he reads.
        canvas.Active = wasUpdatedThisFrame = true;
        MoveTo(info.PopUpPoint.Position.PlusY(worldYOffset));
    }

    /// <summary>Above the prompt, and as large as there is room below the upper edge of the screen.</summary>
    private void MoveTo(Vector2 worldPoint)
    {
        // Null without an active human player or with another kind of HUD; then the prompt counts
        // as 0 high and the scale may reach 1.
        var hud = game.GetFirstActiveHumanPlayer()?.hud as HUD_Singleplayer;
        // The larger of the two distances: a prompt 20 high leaves it at 36, one of 40 lifts the
        // panel to 50.
        var point = GameCamera.ConvertWorldPointToPixelPointWithUIScaling(
            worldPoint, 0f, MathF.Max(PixelsAbove, (hud?.HeightOfPromptInRoom ?? 0f) + AbovePrompt));
        // What is left between the foot of the panel and the upper edge, less TopMargin.
        float room = Canvas_ScreenBounds.Seen.Max.Y * app.options.uiScale.DownscalePercentage - point.Y - TopMargin;
        // A panel 300 high with room for 240 is drawn at 0.8. With room for 120 it would need 0.4,
        // but stays at 0.6 and reaches higher than the room allows.
        float scale = Math.Clamp(room / rectTransform.Height, SmallestScale, hud?.ScaleForScreen ?? 1f);
        place.Object.LocalScale = new Vector2(scale);
        // The pivot is at the middle of the lower edge, so the sides depend on the width as drawn,
        // after scaling. Only X is kept within the screen.
        place.AnchoredPosition = point with { X = Canvas_ScreenBounds.KeepBetweenSides(point.X, rectTransform.Width * scale) };
    }

    /// <summary>Where it ends in the room, so that the camera can make room for it. Null while nobody reads it.</summary>
    public Vector2? TopInRoom => !IsActive || currentPopUpInfo == null ? null
        : currentPopUpInfo.PopUpPoint.Position.PlusY(
            worldYOffset + (PixelsAbove + rectTransform.Height + TopMargin) * app.options.uiScale.UpscalePercentage / Camera.Main!.PixelsPerUnit);

    // After the displays have asked.
    public override void Late()
    {
        // The frame of the last call still passes; the next one finds the flag cleared and closes
        // the panel.
        if (!wasUpdatedThisFrame && canvas.Active)
            HardReset();
        wasUpdatedThisFrame = false;
    }

    /// <summary>Whoever comes next is described anew: his curse may have come over the run meanwhile.</summary>
    public void HardReset()
    {
        // With no owner left, even the same info counts as new at the next call, and its strings
        // are fetched again.
        canvas.Active = false;
        currentPopUpInfo = null;
    }

    #endregion
    #region What it says

    /// <summary>
    /// Needs currentPopUpInfo to be set. Besides the texts and colours it fills worldYOffset, which
    /// MoveTo and TopInRoom read.
    /// </summary>
    private void UpdateText()
    {
        currentPopUpInfo!.GetStringsAndColors(
            out string title, out string description, out bool showCursePanel, out string curseDescription, out bool curseIsLucky, out var colors,
            out worldYOffset, out bool forceOrange);
        // 480 - 2 * (24 + 14) = 404 units for the title at most.
        text_offering_title.WriteToFit(title, 21, LargestWidth - 2f * (Margin + LineMargin));
        text_offering_description.Text = description;
        text_offering_title.Tint = titleLine1.Tint = titleLine2.Tint = colors.titleColor;
        text_offering_description.Tint = colors.descriptionColor;
        (border.Tint, fancyBackground.Tint, topGlow.Tint) = (colors.borderColor, colors.fancyBackgroundColor, colors.topGlowColor.WithAlpha(0.5f));
        diamond1.Tint = diamond2.Tint = colors.diamondColor;

        cursePanel.Object.Active = showCursePanel;
        text_curse_description.Text = curseDescription;
        // Orange goes before luck, and luck before the colour of a curse.
        text_curse_description.Tint = forceOrange ? curseTextColorOrange : curseIsLucky ? luckyTextColor : curseTextColor;
        (cursePanel_fancyBackground.Tint, cursePanel_bottomGlow.Tint, cursePanel_border.Tint) = curseIsLucky
            ? (luckyFancyBackgroundColor, luckyBottomGlowColor, luckyBorderColor)
            : (curseFancyBackgroundColor, curseBottomGlowColor, curseBorderColor);
        // Comes last, because it measures the words written above.
        Fit(showCursePanel);
    }

    /// <summary>
    /// Sets the width only; the height follows from the UIFitter once the layout has run.
    /// </summary>
    private void Fit(bool showCursePanel)
    {
        // A title 200 wide asks for 200 + 2 * (26 + 14) = 280, so that a line fits at each side.
        float wanted = MathF.Max(text_offering_title.PreferredWidth + 2f * (ShortestLine + LineMargin), text_offering_description.PreferredWidth);
        // The price is written even when its plate is hidden, and must not widen the panel then.
        if (showCursePanel)
            wanted = MathF.Max(wanted, text_curse_description.PreferredWidth);
        rectTransform.Width = Math.Clamp(wanted + 2f * Margin, SmallestWidth, LargestWidth);
        // What remains beside the title: in a panel of 328, a title of 200 leaves 164 - 100 - 24 -
        // 14 = 26. A title of 404 in a panel of 480 leaves 0, and the lines vanish.
        float line = MathF.Max(0f, (rectTransform.Width - text_offering_title.PreferredWidth) / 2f - Margin - LineMargin);
        titleLine1.Rect.Width = titleLine2.Rect.Width = line;
        // At once, since MoveTo reads the height in the same call.
        rectTransform.LayoutNow();
    }

    #endregion
    #region How it is built

    public override void OnCreated()
    {
        var whole = Widgets.Canvas("canvas", Object, SortingLayers.Hud, order: 2, active: false, fillsScreen: true);
        canvas = whole.Object;
        // Anchored at the lower left corner, from which MoveTo counts its position.
        place = Widgets.Group("place", whole.Rect, Vector2.Zero, Vector2.Zero, Vector2.Zero);
        rectTransform = UIRect.Make("popup", place);
        (rectTransform.AnchorMin, rectTransform.AnchorMax, rectTransform.Pivot) = (Vector2.Zero, Vector2.Zero, new Vector2(0.5f, 0f));
        // The negative spacing slides the price 7 units under the offer.
        rectTransform.Object.Add(new UILayoutVertical { Spacing = -7f, ControlsWidths = true, ControlsHeights = true, FillsWidth = true });
        rectTransform.Object.Add(new UIFitter { Vertical = UIFit.Preferred });
        popping = rectTransform.Object.Add(new Scaler { scaleA = new Vector2(0.95f), duration = 0.12f, canvasGroup = rectTransform.Object.Add<UIGroup>() });

        // The price lies below the offer, half hidden by it.
        var offer = Plate("offer", new UIEdges(Margin, Margin, 15f, 18f), out fancyBackground, out topGlow, out border);
        cursePanel = Plate("curse", new UIEdges(Margin, Margin, 16f, 12f), out cursePanel_fancyBackground, out cursePanel_bottomGlow, out cursePanel_border);
        text_curse_description = Widgets.Label("price", cursePanel, 18);

        // Must exist before TitleLine is called, which hangs both lines on it.
        text_offering_title = Widgets.Heading("title", offer, 24);
        (titleLine1, diamond1) = TitleLine(left: true);
        (titleLine2, diamond2) = TitleLine(left: false);
        text_offering_description = Widgets.Label("description", offer, 19);
    }

    /// <summary>
    /// The layout stacks the words that are added later, and the plate grows with them. Background,
    /// window and rim stay out of the layout and only follow its size.
    /// </summary>
    private UIRect Plate(string name, UIEdges padding, out UIImage ground, out UIImage glow, out UIImage rim)
    {
        var plate = UIRect.Make(name, rectTransform);
        plate.Object.Add(
            new UILayoutVertical { Padding = padding, Spacing = 7f, ControlsWidths = true, ControlsHeights = true, FillsWidth = true, Align = UIAlign.Centre });
        Behind(Widgets.Image("plate", plate, "ui/plate"));
        var window = UIRect.Make("window", plate).Stretch(new UIEdges(7f));
        // Otherwise the layout would give the window a row of its own among the words.
        window.IgnoresLayout = true;
        window.Object.Add<UIMask>();
        ground = Widgets.Image("rays", window, "fx/rays");
        // Wider than LargestWidth, so the rays reach both sides of the widest panel; the mask cuts
        // off the rest.
        ground.Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(620f));
        // A band 60 high along the upper edge of the window, as wide as that. This holds for the
        // price too, although its field speaks of the bottom.
        glow = Widgets.Image("glow", window, "ui/plate_sheen");
        (glow.Rect.AnchorMin, glow.Rect.AnchorMax, glow.Rect.Pivot, glow.Rect.SizeDelta) =
            (Vector2.UnitY, Vector2.One, new Vector2(0.5f, 1f), new Vector2(0f, 60f));
        rim = Behind(Widgets.Image("rim", plate, "ui/plate_rim"));
        return plate;

        static UIImage Behind(UIImage image)
        {
            // Takes the image out of the layout and nothing more; the order in which the images
            // are made is left as it is.
            image.Rect.IgnoresLayout = true;
            return image;
        }
    }

    /// <summary>From the title to the edge, with a diamond at its inner end.</summary>
    private (UIImage Line, UIImage Diamond) TitleLine(bool left)
    {
        // The line starts at the outer edge, 0 or 1, and the diamond sits at the opposite end, 1
        // or 0.
        float side = left ? 0f : 1f;
        var line = Widgets.Image("line", text_offering_title.Rect, null);
        // The width holds only until Fit writes the real one.
        line.Rect.Place(new Vector2(side, 0.5f), Vector2.Zero, new Vector2(ShortestLine, 2f));
        var diamond = Widgets.Image("diamond", line.Rect, "ui/bullet");
        // Centred on the end of the line, so it moves along when Fit changes the length.
        diamond.Rect.Place(new Vector2(1f - side, 0.5f), Vector2.Zero, new Vector2(11f)).Pivot = new Vector2(0.5f);
        return (line, diamond);
    }

    #endregion
}
