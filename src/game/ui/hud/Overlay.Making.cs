/*
 * Builds overlays in two forms: Make gives one its own canvas, with a word and particles on four
 * edges, and MakeForHud puts a small one inside a player's display, with a single particle system.
 * Both leave the object inactive and fill in the fields that showing and hiding read later, so
 * nothing is seen before BeginShowingOverlay. WithTimerLine hangs the time bar on a finished
 * overlay and chooses its size and place by type.
 */
namespace Cindervale;

public sealed partial class Overlay
{
    public static readonly Color StunColor = Color.Hex("#9a3ce860");
    public static readonly Color PoisonColor = Color.Hex("#5cae2a58");

    /// <summary>
    /// In the same order as the systems from ScreenEdges.Make, because Show pairs them by index.
    /// With a hidden offset of 120 the right side starts at (120, 0), beyond the screen's edge, and
    /// comes in to (0, 0).
    /// </summary>
    private static readonly Vector2[] outwards = [Vector2.UnitY, Vector2.UnitX, -Vector2.UnitY, -Vector2.UnitX];

    /// <summary>Over the whole screen.</summary>
    public static Overlay Make(string name, SceneObject parent, string recipe, string languageString, Color color)
    {
        var canvas = Widgets.Canvas(name, parent, SortingLayers.ScreenTints, order: 1, active: false);
        Widgets.Shade("tint", canvas.Rect, color, "fx/screen_edge");
        var words = UIRect.Make("words", canvas.Rect);
        (words.AnchorMin, words.AnchorMax, words.SizeDelta, words.AnchoredPosition) =
            (new Vector2(0.5f, 1f), new Vector2(0.5f, 1f), Vector2.Zero, new Vector2(0f, -240f));
        // Lightened towards white and given full alpha, or the word would be as transparent as the
        // tint behind it.
        var text = Widgets.Heading("word", words, 54, tint: Color.Blend(color, Color.White, 0.45f).WithAlpha(1f));
        text.Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(900f, 70f));
        return canvas.Object.Add(new Overlay
        {
            languageString = languageString,
            canvasGroup = canvas.Object.Add<UIGroup>(),
            wordContainer = words,
            textComponent = text,
            zoomTextInAtStart = true,
            edgeParticles = ScreenEdges.Make(Widgets.WholeScreen("edges", canvas.Rect), recipe),
            hiddenOffset = new Vector2(120f),
            visibleOffset = Vector2.Zero,
        });
    }

    /// <summary>Below the word of an overlay over the screen, or below the health of one of several players.</summary>
    public Overlay WithTimerLine(Color color)
    {
        // Every type but Generic counts as small, so type has to be set before this is called;
        // MakeForHud does that in its initializer.
        bool isSmall = type != OverlayType.Generic;
        // A small overlay has no word container, so the track hangs on the overlay's own rectangle
        // instead.
        var track = Widgets.Image("time", wordContainer ?? canvasGroup.Rect, "ui/bar_plain", Widgets.Ink.WithAlpha(0.7f));
        track.Rect.Place(new Vector2(0.5f), isSmall ? new Vector2(57f, 32f) : new Vector2(0f, -56f), isSmall ? new Vector2(250f, 7f) : new Vector2(320f, 12f));
        var line = Widgets.Image("line", track.Rect, null, color.WithAlpha(1f));
        line.Rect.Stretch(new UIEdges(isSmall ? 1f : 3f));
        line.Fill = UIFill.FromLeft;
        // BeginShowingOverlay with a duration starts this line; the overload without one leaves it
        // alone.
        timerLine = track.Object.Add(new TimerLine { line = line });
        return this;
    }

    /// <summary>At the display of one of several players: particles rise from it, and the time runs down below the health.</summary>
    public static Overlay MakeForHud(OverlayType type, UIRect hud, float width)
    {
        bool isStun = type == OverlayType.CouchCoopStun;
        var whole = UIRect.Make(type.ToString(), hud, active: false);
        (whole.AnchorMin, whole.AnchorMax, whole.SizeDelta, whole.AnchoredPosition) = (Vector2.Zero, Vector2.Zero, Vector2.Zero, new Vector2(width / 2f, -90f));
        whole.Object.ChildIndex = 0; // nobody wants to read through bubbles
        var rising = UIRect.Make("bottom", whole);
        rising.SizeDelta = Vector2.Zero;
        var particles = rising.Object.Add(new ParticleSystem
        {
            Recipe = ParticleRecipe.Get(isStun ? "overlayStunned_edge" : "overlayPoisoned_edge"),
            ShapeSize = new Vector2(width / 100f, 0.25f),
            PartOfRate = isStun ? 0.25f : 0.45f,
        });
        rising.Object.Add<UIParticles>();
        // Both offsets stay equal here, so Show never moves the particles and only scales them. A
        // stun has no fade-out time of its own (-1) and leaves in the 0.275 seconds it came in;
        // the other case takes 0.25 in and 0.35 out.
        var overlay = whole.Object.Add(new Overlay
        {
            type = type,
            canvasGroup = whole.Object.Add<UIGroup>(),
            edgeParticles = [particles],
            scalesDuringTransition = true,
            transitionDuration = isStun ? 0.275f : 0.25f,
            customFadeoutDuration = isStun ? -1f : 0.35f,
        });
        // Only a stun gets a line; for other types a duration passed to BeginShowingOverlay has no
        // effect.
        return isStun ? overlay.WithTimerLine(StunColor) : overlay;
    }
}
