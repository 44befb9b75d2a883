/*
 * Builds and lays out the bubble: Make creates its objects, Arrange measures a sentence and fixes
 * fullSize and the paper's lower left corner, and FitToText widens the paper as letters appear.
 * The origin of whole is the tip of the tail, so FollowSpeaker has to move only whole, and Grow
 * shrinks everything towards that tip. Late runs Step before FollowSpeaker, so MoveSparks reads a
 * paper size that already includes the newest letter.
 */
namespace Cindervale;

// Paper with a tail that points at its speaker. It is as high as its lines from the beginning and grows sideways with them, so that no letter moves.
public sealed partial class SpeechBubble
{
    // Canvas units.
    private const int FontSize = 27;
    private const float LineSpacing = 1.13f;
    private const float WidestText = 700f;
    private const float Sides = 32f, Ends = 21f, RoomForArrow = 30f;
    private const float TailHeight = 38f, TailWidth = 44f, TailOverlap = 7f, TailTip = 6f;
    private const float WidthForFullSize = 1600f;

    /// <summary>Of its width, on one side of the tail.</summary>
    private const float ShortSide = 0.4f;

    private UIRect whole = null!, paper = null!;
    private UIImage background = null!, tail = null!, arrow = null!;
    private UIText text = null!;
    private ParticleSystem sparks = null!;
    private Vector2 fullSize;

    public static SpeechBubble Make(UIRect canvas)
    {
        var whole = UIRect.Make("bubble", canvas, active: false);
        (whole.AnchorMin, whole.AnchorMax, whole.Pivot, whole.SizeDelta) = (Vector2.Zero, Vector2.Zero, Vector2.Zero, Vector2.Zero);
        var behind = UIRect.Make("sparks", whole);
        behind.SizeDelta = Vector2.Zero;
        var sparks = behind.Object.Add(new ParticleSystem { Recipe = ParticleRecipe.Get("speechSparks") });
        behind.Object.Add<UIParticles>();
        var paper = UIRect.Make("paper", whole);
        (paper.AnchorMin, paper.AnchorMax, paper.Pivot) = (Vector2.Zero, Vector2.Zero, Vector2.Zero);
        var background = Widgets.Image("background", paper, "ui/speech");
        // Its pivot lies 6 / 44 of the way along the lower edge, which puts the tip, not the
        // corner, on the origin of whole.
        var tail = Widgets.Image("tail", whole, "ui/speech_tail");
        (tail.Rect.AnchorMin, tail.Rect.AnchorMax, tail.Rect.Pivot) = (Vector2.Zero, Vector2.Zero, new Vector2(TailTip / TailWidth, 0f));
        (tail.Rect.Size, tail.Rect.AnchoredPosition) = (new Vector2(TailWidth, TailHeight), Vector2.Zero);
        var text = Widgets.Label("text", paper, FontSize, UIAlign.UpperLeft);
        text.LineSpacing = LineSpacing;
        var arrow = Widgets.Image("arrow", paper, "ui/arrow", Color.Hex("#ffb02e"));
        arrow.Rect.Place(new Vector2(1f, 0f), new Vector2(-30f, 27f), new Vector2(24f));
        arrow.Rect.Pivot = new Vector2(0.5f);
        arrow.Object.LocalAngle = -90f;
        return whole.Object.Add(new SpeechBubble
        {
            whole = whole,
            sparks = sparks,
            paper = paper,
            background = background,
            tail = tail,
            text = text,
            arrow = arrow,
            typewriter = new Typewriter(text, Halt, dotsOfSilence: 2),
        });
    }

    private void SetColorProfile(SpeechBubbleColorProfile profile)
    {
        background.Tint = tail.Tint = profile.Background;
        text.Tint = profile.Text;
    }

    private void Arrange(string sentence)
    {
        typewriter.Begin(sentence);
        arrow.Object.Active = false;
        // Measured only after Begin has given the text its new sentence. Text 306 wide makes 306 +
        // 64 + 30 = 400 units of paper, whose left edge then lies 160 left of the tip.
        float width = text.BalancedWidth(WidestText), height = text.HeightAt(width);
        fullSize = new Vector2(width + 2f * Sides + RoomForArrow, height + 2f * Ends);
        paper.AnchoredPosition = new Vector2(-fullSize.X * ShortSide, TailHeight - TailOverlap);
        text.Rect.Place(Vector2.UnitY, new Vector2(Sides, -Ends), new Vector2(width, height));
        text.Rect.Pivot = Vector2.UnitY;
        FitToText();
    }

    private void FitToText()
    {
        // Keeps paper over the whole tail from the first letter: at a full width of 400 the least
        // is 44 + 64 + 160 = 268. At 150 the sum would be 168, and Math.Clamp throws if its lower
        // bound is above the upper one, hence the Min.
        float least = MathF.Min(fullSize.X, TailWidth + 2f * Sides - paper.AnchoredPosition.X);
        float width = typewriter.IsDone ? fullSize.X : Math.Clamp(text.ShownWidth + 2f * Sides, least, fullSize.X);
        paper.Size = new Vector2(width, fullSize.Y);
    }

    private void Grow(float share) => Object.LocalScale = new Vector2(share * ScaleForScreen);

    /// <summary>
    /// A width of 1280 gives 0.8; below 1120 it stays at 0.7, above 1600 at 1.
    /// </summary>
    private static float ScaleForScreen => Math.Clamp(Banner.WidthOfScreen / WidthForFullSize, 0.7f, 1f);

    /// <summary>
    /// Needs a voice box and a main camera; Late checks the former before it calls.
    /// </summary>
    private void FollowSpeaker()
    {
        whole.AnchoredPosition = Camera.Main!.ToPixel(voiceBox!.PointOfSpeech) * app.options.uiScale.DownscalePercentage;
        MoveSparks();
    }

    private void MoveSparks()
    {
        // Paper 400 units wide makes a shape 4 wide and a rate of 80, so sparks stay equally dense
        // while it grows.
        const float UnitsOfParticles = 100f, RateForWidth = 20f;
        var size = paper.Size / UnitsOfParticles;
        sparks.ShapeSize = size;
        sparks.ShapePlace = (paper.AnchoredPosition + paper.Size * 0.5f) / UnitsOfParticles;
        sparks.Rate = RateForWidth * size.X;
    }
}
