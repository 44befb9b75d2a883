/*
 * Builds the dialogue box in OnCreated and has the methods that fill it: ShowSpeaker sets face and
 * ribbon, ShowSentence sizes and places the words, ApplyColorProfile tints the parts. OnCreated
 * must come first, as the widgets are null until then. ShowSpeaker must come before ShowSentence,
 * which reads from the portrait panel whether there is a face and lays out the words accordingly.
 */
namespace Cindervale;

// A frame with the face of whoever speaks, his name on a ribbon behind it, and room for three lines. Without a speaker the words stand in the middle.
public sealed partial class DialogueBox
{
    // Canvas units.
    private const float Width = 1120f, Height = 196f, AboveEdge = 32f, SideMargin = 24f;
    /// <summary>
    /// The second number follows from the layout: the portrait stands 34 above the box's lower
    /// edge, so its top is at 34 + 224 = 258, which is 62 more than the box's height of 196.
    /// ScaleForScreen counts with it, so it must change along with the portrait's size or place.
    /// </summary>
    private const float PortraitSize = 224f, PortraitSticksOut = 62f;
    private const float LeftOfWords = 300f, RightOfWords = 76f;
    private const int FontSize = 33, FontSize_long = 27;
    private const float LineHeight = 46f;

    /// <summary>
    /// ScaleForScreen takes the smallest of 1, what the width allows and what this share of the
    /// height allows. A canvas 600 high allows 600 * 0.34 / 258, about 0.79; one 1080 high would
    /// allow 1.42 and is kept at 1.
    /// </summary>
    private const float ShareOfScreen = 0.34f; // of its height, at most

    private UICanvas canvas = null!;
    private UIRect box = null!, portraitPanel = null!;
    private UIGroup canvasGroup = null!, sentenceCanvasGroup = null!;
    private UIImage background = null!, glow = null!, ribbon = null!, portraitGround = null!, portrait = null!, portraitFrame = null!, cornerArrow = null!;
    private UIText text_characterName = null!, text_sentence = null!;
    private SceneObject curseParticles = null!;
    private DialogueBoxColorProfile? currentColorProfile;

    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.Cutscene, order: 1, active: false);
        box = Widgets.Group("box", canvas.Rect, new Vector2(0.5f, 0f), new Vector2(0f, AboveEdge), new Vector2(Width, Height));
        canvasGroup = box.Object.Add<UIGroup>();
        curseParticles = Widgets.Group("curse", box, new Vector2(0.5f, 1f), new Vector2(0f, -30f), Vector2.Zero).Object;
        curseParticles.Add(new ParticleSystem { Recipe = ParticleRecipe.Get("curseDialogueParticles") });
        curseParticles.Add<UIParticles>();
        background = Widgets.Image("background", box, "ui/panel");

        var window = UIRect.Make("window", box).Stretch(new UIEdges(14f));
        window.Object.Add<UIMask>();
        glow = Widgets.Image("glow", window, "fx/glow");
        glow.Rect.Place(new Vector2(0f, 0.5f), new Vector2(-160f, 0f), new Vector2(640f, 420f));

        ribbon = Widgets.Image("ribbon", box, "ui/ribbon");
        text_characterName = Widgets.Heading("name", ribbon.Rect, 31);
        text_characterName.Rect.Stretch(new UIEdges(0f, 0f, 0f, 10f));

        portraitPanel = Widgets.Group("portrait", box, Vector2.Zero, new Vector2(30f, 34f), new Vector2(PortraitSize));
        var face = UIRect.Make("window", portraitPanel).Stretch(new UIEdges(20f));
        face.Object.Add<UIMask>();
        portraitGround = Widgets.Image("ground", face, null);
        portrait = Widgets.Image("face", face, null);
        portraitFrame = Widgets.Image("frame", portraitPanel, "ui/portrait_frame");

        text_sentence = Widgets.Label("sentence", box, FontSize, UIAlign.MiddleLeft);
        text_sentence.LineSpacing = 1.15f;
        sentenceCanvasGroup = text_sentence.Object.Add<UIGroup>();
        typewriter = new Typewriter(text_sentence, Halt, dotsOfSilence: 3);

        cornerArrow = Widgets.Image("arrow", box, "ui/arrow");
        cornerArrow.Rect.Place(new Vector2(1f, 0f), new Vector2(-34f, 24f), new Vector2(34f));
        // With the pivot in the middle, the arrow turns on the spot, and the lerper's positions
        // below are those of its centre: -34 - 17 = -51 and 24 + 17 = 41 for an arrow 34 wide.
        // From there it only rises by 4 and sinks again, as both x values are equal.
        cornerArrow.Rect.Pivot = new Vector2(0.5f);
        cornerArrow.Object.LocalAngle = -90f;
        cornerArrow.Object.Add(new AnchoredPositionLerper
        {
            behaviour = AnchoredPositionLerperBehaviour.DialogueBoxArrow,
            rectTransform = cornerArrow.Rect,
            doBothXAndY = true,
            xA = -51f,
            xB = -51f,
            yA = 41f,
            yB = 45f,
            autoStartWithDuration = 0.4f,
            repeat = true,
            pingPong = true,
        });
    }

    /// <summary>Small screens keep most of their room for the scene.</summary>
    private float ScaleForScreen => MathF.Min(
        1f, MathF.Min((canvas.Rect.Width - 2f * SideMargin) / Width, canvas.Rect.Height * ShareOfScreen / (Height + PortraitSticksOut)));

    private void ShowSpeaker(string name, Picture? face)
    {
        portraitPanel.Object.Active = glow.Object.Active = face != null;
        ribbon.Object.Active = name.Length > 0;
        portrait.Picture = face;
        text_characterName.Text = UIText.Plain(name).InCapitals();
        float left = face != null ? 232f : 40f;
        // The text must be set before this, as the width is measured from it: a name 200 wide gets
        // a ribbon of 350.
        float width = text_characterName.PreferredWidth + 150f;
        ribbon.Rect.Place(new Vector2(0f, 1f), new Vector2(left, 36f), new Vector2(width, 72f));
        ribbon.Rect.Pivot = new Vector2(0f, 1f);
    }

    /// <summary>What needs a third line is written smaller.</summary>
    private void ShowSentence(string sentence)
    {
        bool isSaid = portraitPanel.Object.Active;
        float left = isSaid ? LeftOfWords : RightOfWords, room = Width - left - RightOfWords;
        typewriter.Begin(sentence);
        // Back to the full size before measuring, or one long sentence would leave the next ones
        // small.
        text_sentence.FontSize = FontSize;
        // At 46 a line, two lines take 92 and three take 138. The limit of 115 lies between them,
        // so a height that is a little off still falls on the right side.
        if (text_sentence.HeightAt(room) > 2.5f * LineHeight)
            text_sentence.FontSize = FontSize_long;
        float width = text_sentence.BalancedWidth(room);
        text_sentence.Align = isSaid ? UIAlign.MiddleLeft : UIAlign.Centre;
        // Without a face the block stands in the middle of the box: if it is 600 wide, it starts
        // at (1120 - 600) / 2 = 260.
        text_sentence.Rect.Place(new Vector2(0f, 0.5f), new Vector2(isSaid ? left : (Width - width) / 2f, isSaid ? -10f : 0f), new Vector2(width, Height));
    }

    private void ApplyColorProfile(DialogueBoxColorProfile profile)
    {
        // No profile is set at first, so the first one goes through; after that, the same one
        // again changes nothing.
        if (profile == currentColorProfile)
            return;
        currentColorProfile = profile;
        (background.Tint, portraitFrame.Tint) = (profile.Frame, profile.PortraitFrame);
        (portraitGround.Tint, glow.Tint) = (profile.Ground, profile.Glow);
        (ribbon.Tint, text_characterName.Tint) = (profile.Ribbon, profile.Name);
        (text_sentence.Tint, cornerArrow.Tint) = (profile.Text, profile.Arrow);
        text_sentence.Slant = profile.Skew == 0f ? null : UISlant.Lean(profile.Skew);
        curseParticles.Active = profile.EnableCurseParticles;
    }
}
