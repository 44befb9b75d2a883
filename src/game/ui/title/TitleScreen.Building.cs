/*
 * Builds the title's canvases, logo, opening credits and corners, and keeps them fitted to the
 * screen, the language and the interface scale. OnCreated builds the interface canvas in drawing
 * order, while the art behind it is made by BuildArt on a canvas of its own. After that Late
 * drifts the art, follows the menu and refits when the scale option changes; OnNotice refits when
 * the screen does, and OnLanguageChanged renews the news and the words. FitArt and Drift share
 * artLayers and artHeight.
 */
namespace Cindervale;

// What the title is made of. Everything is measured for a screen of 1080 lines.
public sealed partial class TitleScreen
{
    /// <summary>
    /// Index of the first ear in both pieces and letters: 0 to 10 are letters, 11 and 12 the ears.
    /// It has to move along when a letter is added to or taken from pieces.
    /// </summary>
    private const int FirstEar = 11; // after the letters
    private static readonly Vector2 reference = new(1920f, 1080f);

    private static readonly (string Picture, Vector2 Place)[] pieces =
    [
        ("letter_1_c", new(-623f, 0f)), ("letter_2_i", new(-522f, 0f)), ("letter_3_n", new(-414f, 0f)), ("letter_4_d", new(-278f, 0f)),
        ("letter_5_e", new(-154f, 0f)),
        ("letter_6_r", new(-30f, 0f)), ("letter_7_v", new(90f, 0f)), ("letter_8_a", new(209f, 0f)), ("letter_9_l", new(331f, 0f)),
        ("letter_10_e", new(445f, 0f)),
        ("letter_11_2", new(607f, 0f)), ("ear_left", new(-257f, 128f)), ("ear_right", new(-1f, 128f)),
    ];

    // Behind everything, seen by the main camera, so that the embers shine.
    private UICanvas? canvas_art;
    /// <summary>
    /// Ordered from far to near: back, middle, lady, front. FitArt and Drift go by the index, so
    /// the order matters.
    /// </summary>
    private readonly List<UIRect> artLayers = [];
    private float artHeight;
    private UIImage night = null!;

    private UICanvas canvas_ui = null!;
    private UIRect letterContainer = null!;
    private UIImage logoImage = null!;
    private readonly TitleScreenLetter[] letters = new TitleScreenLetter[pieces.Length]; // the ears come last
    private Span<TitleScreenLetter> ears => letters.AsSpan(FirstEar);

    private SceneObject presents = null!;
    private Scaler presentsScaler = null!;
    private readonly UIGroup[] devParts = new UIGroup[3];
    /// <summary>
    /// One height for each entry of devParts, which BuildPresents walks with the same index: badge,
    /// developer, "presents".
    /// </summary>
    private readonly float[] devHeights = [120f, -92f, -190f];
    private UIText text_developer = null!, text_presents = null!;

    private UIImage whiteCircle = null!;
    private UIGroup whiteOverlay = null!;

    private SceneObject bigTitle = null!;
    private UIGroup cornerStuffCanvasGroup = null!;
    private UIText versionTextComponent = null!, copyrightTextComponent = null!;
    private NewsContainer newsContainer = null!;

    public override void OnCreated()
    {
        canvas_ui = Widgets.Canvas("canvas", Object, SortingLayers.Title, order: 1);
        FitToHeight(canvas_ui);
        BuildLogo();
        BuildPresents();

        // What is made later is drawn over what came before, so the title lies above the logo and
        // the credits, and the flash and the white shade above them all.
        var all = UIRect.Make("title", canvas_ui.Rect).Stretch();
        bigTitle = all.Object;
        // Buttons come before corners, because the account panel in the corner may call
        // UpdateButtonList while it is being built.
        BuildButtons(all);
        BuildCorners(all);

        whiteCircle = Widgets.Image("flash", canvas_ui.Rect, "fx/glow");
        whiteCircle.Rect.Place(new Vector2(0.5f, 1f), Vector2.Zero, new Vector2(6000f));
        (whiteCircle.Rect.Pivot, whiteCircle.Rect.AnchoredPosition) = (new Vector2(0.5f), new Vector2(0f, -290f));
        whiteOverlay = Widgets.Shade("white", canvas_ui.Rect, Widgets.Cream).Object.Add<UIGroup>();
        game.SetInputTaker(InputOrder.TitleScreen, this);
        game.LanguageChanged += OnLanguageChanged;
        newsContainer.OnLanguageChanged(); // the first one was chosen before anybody saw the title
    }

    private static void FitToHeight(UICanvas canvas)
    {
        // A match of 1 scales by height alone: the canvas stays 1080 units high and only its width
        // follows the shape of the screen.
        var scaler = canvas.Object.Get<UIScaler>()!;
        (scaler.ReferenceSize, scaler.Match) = (reference, 1f);
    }

    #region The burning vale

    private void BuildArt()
    {
        // Further calls do nothing while the canvas lives. If it has gone, all is built again, and
        // clearing artLayers below drops the layers of the old one.
        if (canvas_art.Exists())
            return;
        canvas_art = Widgets.Canvas("vale", Object, SortingLayers.Title, fillsScreen: true);
        canvas_art.Object.Layer = Layer.Default;
        canvas_art.Camera = game.gameCamera.engineCamera;
        canvas_art.IsPixelPerfect = false; // it drifts
        FitToHeight(canvas_art);
        artLayers.Clear();
        AddArt("back");
        AddArt("middle");
        AddEmbers("embers_far", 0.6f);
        AddArt("lady");
        AddArt("front");
        // Made after the four pictures and the far embers, so it covers them, while the near
        // embers are drawn over it. It is not in artLayers and therefore neither drifts nor scales
        // with them.
        night = Widgets.Image("night", canvas_art.Rect, null, Widgets.Night);
        AddEmbers("embers_near", 1f);
        FitArt();
    }

    private void AddArt(string picture)
    {
        // Anchor and pivot are at the middle of the lower edge, so FitArt's scaling grows a layer
        // upwards and to both sides and leaves its foot in place.
        var layer = UIRect.Make(picture, canvas_art!.Rect);
        (layer.AnchorMin, layer.AnchorMax, layer.Pivot, layer.SizeDelta) = (new Vector2(0.5f, 0f), new Vector2(0.5f, 0f), new Vector2(0.5f, 0f), reference);
        layer.Object.Add(new UIImage { Picture = Pictures.Get("title/" + picture) });
        artLayers.Add(layer);
    }

    private void AddEmbers(string name, float part)
    {
        var rect = UIRect.Make(name, canvas_art!.Rect);
        (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition) = (new Vector2(0.5f, 0f), new Vector2(0.5f, 0f), new Vector2(0f, 20f));
        var embers = rect.Object.Add(new ParticleSystem { Recipe = ParticleRecipe.Get("titleEmbers") });
        // The share of the recipe's own rate: 0.6 gives the far embers three fifths of it.
        embers.Rate *= part;
        rect.Object.Add<UIParticles>();
    }

    /// <summary>The sky covers every screen; those who stand on the ledges are never cut off.</summary>
    private void FitArt()
    {
        // The screen's shape compared with 16:9. 2560 by 1080 gives 1.33 and 1440 by 1080 gives
        // 0.75; the lower bound of 1 avoids dividing by a height of zero.
        float width = Screen.Size.X / MathF.Max(1f, Screen.Size.Y) * reference.Y / reference.X;
        // At 1.33 this is -4 - 0.33 * 1080 * 0.55, about -202; at 1 or narrower it stays -4. The
        // value is only kept here, and Drift puts it on the layers.
        artHeight = -4f - MathF.Max(0f, width - 1f) * reference.Y * 0.55f; // on wide screens the keep would hide behind the logo
        // The first two layers, back and middle, do not go below full size; the lady and the front
        // shrink with a narrow screen. At 0.75 that makes 1.04 against 0.78. The extra 4 percent
        // is the margin that hides the edges while the layers drift.
        for (int i = 0; i < artLayers.Count; i++)
            artLayers[i].Object.LocalScale = new Vector2((i < 2 ? MathF.Max(1f, width) : width) * 1.04f);
    }

    /// <summary>What is near moves more than what is far.</summary>
    private void Drift()
    {
        // One swing there and back takes about 28.6 seconds (2π / 0.22). With menu animations off
        // the layers rest in the middle but still get their height.
        float way = app.options.menuAnimations.IsEnabled ? MathF.Sin(Clock.UnscaledTime * 0.22f) : 0f;
        // The offset grows by 5 units a layer: at most 5 for the back and 20 for the front. A
        // larger one would need a larger margin in FitArt.
        for (int i = 0; i < artLayers.Count; i++)
            artLayers[i].AnchoredPosition = new Vector2(way * 5f * (i + 1), artHeight);
    }

    #endregion

    private void BuildLogo()
    {
        letterContainer = UIRect.Make("logo", canvas_ui.Rect, active: false);
        (letterContainer.AnchorMin, letterContainer.AnchorMax, letterContainer.SizeDelta, letterContainer.AnchoredPosition) =
            (new Vector2(0.5f, 1f), new Vector2(0.5f, 1f), Vector2.Zero, new Vector2(0f, -352f));
        for (int i = 0; i < pieces.Length; i++)
        {
            // Counts 11, 12, 0, 1 and so on to 10: the ears are made first and drawn lowest, yet
            // each piece keeps its own index in letters.
            int piece = (i + FirstEar) % pieces.Length; // the ears stand behind the letters
            letters[piece] = TitleScreenLetter.Make(
                letterContainer, "title/" + pieces[piece].Picture, pieces[piece].Place, new Vector2(piece < FirstEar ? 0.2f : 1f, 0f));
        }

        var sparks = UIRect.Make("sparks", letterContainer);
        var system = sparks.Object.Add(new ParticleSystem { Recipe = ParticleRecipe.Get("titleLetterPop"), PlaysAtOnce = false });
        sparks.Object.Add<UIParticles>();
        // Moved to the front of the children, so the sparks are drawn behind ears and letters
        // alike. All the letters share this one system.
        sparks.Object.ChildIndex = 0;
        foreach (var letter in letters)
            letter.sparks = system;

        logoImage = Widgets.Image("whole", letterContainer, "title/logo");
        var frame = logoImage.Picture!.Frame;
        (logoImage.Rect.AnchorMin, logoImage.Rect.AnchorMax, logoImage.Rect.Pivot) = (new Vector2(0.5f), new Vector2(0.5f), -frame.Min / frame.Size);
        (logoImage.Rect.SizeDelta, logoImage.Rect.AnchoredPosition) = (frame.Size, Vector2.Zero);
    }

    private void BuildPresents()
    {
        var whole = Widgets.Group("presents", canvas_ui.Rect, new Vector2(0.5f), Vector2.Zero, new Vector2(1000f, 500f));
        presents = whole.Object;
        // Scales the three parts and the glow together, as they are all children of the same
        // group.
        presentsScaler = whole.Object.Add(new Scaler { scaleA = new Vector2(0.94f), duration = 2.5f });
        var glow = Widgets.Image("glow", whole, "fx/glow", Color.Hex("#ff6a2a58"));
        glow.Rect.Place(new Vector2(0.5f), new Vector2(0f, devHeights[0]), new Vector2(900f, 620f));
        for (int i = 0; i < devParts.Length; i++)
            devParts[i] = Widgets.Group("part", whole, new Vector2(0.5f), new Vector2(0f, devHeights[i]), new Vector2(1000f, 60f)).Object.Add<UIGroup>();
        var badge = Widgets.Image("badge", devParts[0].Rect, "title/badge");
        badge.Rect.Place(new Vector2(0.5f), Vector2.Zero, badge.Picture!.Frame.Size * 1.5f);
        text_developer = Widgets.Heading("developer", devParts[1].Rect, 50, tint: Widgets.Ember);
        text_presents = Widgets.Heading("presents", devParts[2].Rect, 26, tint: Widgets.Lilac);
        var line = Widgets.Image("line", devParts[2].Rect, "ui/divider");
        line.Rect.Place(new Vector2(0.5f), new Vector2(0f, 42f), line.Picture!.Frame.Size);
    }

    private void BuildCorners(UIRect all)
    {
        var corners = UIRect.Make("corners", all).Stretch(new UIEdges(26f, 26f, 0f, 20f));
        cornerStuffCanvasGroup = corners.Object.Add<UIGroup>();
        versionTextComponent = Widgets.Label("version", corners, 18, UIAlign.LowerLeft, Widgets.Lilac);
        copyrightTextComponent = Widgets.Label("rights", corners, 18, UIAlign.LowerRight, Widgets.Lilac);
        versionTextComponent.Outline = copyrightTextComponent.Outline = new UIOutline(Widgets.Ink, 2f);
        newsContainer = NewsContainer.Make(corners);
        BuildAccountPanel(corners);
    }

    #region Words

    public void OnLanguageChanged()
    {
        // The news is asked for again even while the title is out of sight; the words are renewed
        // only when it is visible.
        newsContainer.OnLanguageChanged();
        if (IsVisible)
            UpdateStrings();
    }

    private void UpdateStrings()
    {
        versionTextComponent.Text = platform.ShowAlphaEarlyAccessText
            ? app.version.GetString_VersionXXXAndExtras(appendLetter: true)
            : app.version.GetString_VersionXXX(appendLetter: true);
        copyrightTextComponent.Text = Makers.RightsHolder.HasLength() ? $"© {app.version.date.year} {Makers.RightsHolder}" : "";
        // The partner is named only in Simplified Chinese and only if there is one; the verb below
        // then changes from singular to plural.
        bool hasPartner = Language.Current.id == LanguageID.ChineseSimplified && Makers.DistributionPartner.HasLength();
        text_developer.Text = hasPartner ? $"{Makers.DeveloperName}  <size=18>＆</size>  {Makers.DistributionPartner}" : Makers.DeveloperName;
        text_presents.Text = Makers.DeveloperName.HasLength() ? GetString(hasPartner ? "Title_Present_Verb" : "Title_Presents_Verb").InCapitals() : "";
        // The texts have to be set before the widths are measured below.
        foreach (var button in middleButtons.Append(playButton).Append(exitButton))
            button.SetTextFromActionTitle();
        // All middle buttons take the width of the one that wants most, between 210 and 250.
        // Wishes of 180, 232 and 200 give 232, a wish of 270 gives 250, and with no active button
        // the 0 becomes 210.
        float width = Math.Clamp(middleButtons.Where(static button => button.Object.Active).Select(static button => button.WantedWidth).DefaultIfEmpty().Max(),
            MiddleButtonWidth, WidestMiddleButton);
        foreach (var button in middleButtons)
            button.SetWidth(width);
    }

    #endregion

    #region Sizes

    /// <summary>
    /// The interface scale of the last fitting. Late compares it with the option and refits when
    /// they differ.
    /// </summary>
    private float fittedForScale;

    public override void OnNotice(Notice notice)
    {
        if (notice == Notice.ScreenSizeChanged && canvas_art.Exists())
        {
            FitArt();
            ScaleLogoAndButtons();
        }
    }

    /// <summary>On narrow screens, and with a large interface, both shrink until they leave each other room.</summary>
    private void ScaleLogoAndButtons()
    {
        float asPlayersLike = fittedForScale = app.options.uiScale.IntAmount / 100f;
        // Leaves 30 units free on either side of the logo.
        float room = canvas_ui.Rect.Width - 60f;
        // The test below reads the play button's place, which has to be up to date before it is
        // measured.
        buttonContainer.LayoutNow();
        // Tries 1, 0.95 and so on down to 0.2. The limit lies between 0.2 and 0.15, so small
        // rounding errors do not change the number of steps. If nothing fits, the smallest size
        // stays.
        for (float scale = 1f; scale > 0.17f; scale -= 0.05f)
        {
            // Both scales are set before the test because it measures where things really are. The
            // player's scale touches only the buttons: at 120 percent and step 0.9 they get 1.08
            // and the logo 0.9.
            letterContainer.Object.LocalScale = new Vector2(scale);
            buttonContainer.Object.LocalScale = new Vector2(scale * asPlayersLike);
            // The logo must fit the width, and the top of the play button must stay 30 of the
            // logo's own units below the logo's origin. WorldScale turns those units into world
            // lengths.
            bool fits = logoImage.Rect.Width * scale <= room
                && playButton.panelRect.ToWorld(Vector2.One).Y <= letterContainer.Object.Position.Y - 30f * letterContainer.Object.WorldScale.Y;
            if (fits)
                return;
        }
    }

    #endregion

    public override void Late()
    {
        Drift();
        FollowMenu();
        if (fittedForScale != app.options.uiScale.IntAmount / 100f)
            ScaleLogoAndButtons();
    }

    /// <summary>Under an open menu the title is blurred with the rest of the picture, and its corners make room.</summary>
    private void FollowMenu()
    {
        bool isBelowMenu = canvasMenu.IsVisibleAtAll;
        var camera = isBelowMenu ? game.gameCamera.engineCamera : game.hudCamera;
        if (canvas_ui.Camera != camera)
        {
            // Layer and camera change together, so that the canvas stays in view of the camera
            // that now draws it.
            canvas_ui.Object.SetLayerOfTree(isBelowMenu ? Layer.Default : Layer.UI);
            canvas_ui.Camera = camera;
        }
        // The corners stay, blurred, when post-processing is on. Without it they would stand sharp
        // under the menu, so they fade out; the buttons fade in both cases.
        FadeTo(cornerStuffCanvasGroup, isBelowMenu && !app.options.usePostProcessingEffects.IsEnabled ? 0f : 1f);
        FadeTo(buttonsCanvasGroup, isBelowMenu ? 0f : 1f);

        static void FadeTo(UIGroup group, float wanted)
        {
            // At most 4 a second, so a full fade takes a quarter of a second, in unscaled time.
            // The step is held to what is left and does not overshoot.
            if (group.Alpha != wanted)
                group.Alpha += Math.Clamp(wanted - group.Alpha, -Clock.UnscaledDelta * 4f, Clock.UnscaledDelta * 4f);
        }
    }
}
