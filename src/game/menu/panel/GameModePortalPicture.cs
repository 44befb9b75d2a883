/*
 * Builds a strip at the foot of a page: a portal picture with sparks and a turning swirl, and a
 * title and a line of text beside it. Make puts it together switched off and fastens the behaviour
 * to its outermost object, so nothing is seen until Show is called. Show decides from the wish of
 * the caller and the height of the page, and Frame turns the swirl.
 */
namespace Cindervale;

/// <summary>The portal behind which the special runs lie, at the foot of the page that offers them.</summary>
public sealed class GameModePortalPicture : CinderBehaviour
{
    // Canvas units.
    private const float Height = 108f;
    private const float SmallestPage = 460f; // with less it would stand on the facts
    private const float SwirlTurn = -40f; // degrees a second

    private UIRect page = null!;
    private UIText text_gameModeSelect = null!, text_startASpecialGameMode = null!;
    private UIImage swirl = null!;

    /// <param name="page">On which it stands.</param>
    /// <param name="beside">Where its words begin.</param>
    internal static GameModePortalPicture Make(UIRect page, float beside)
    {
        var whole = UIRect.Make("portal", page, active: false);
        (whole.AnchorMin, whole.AnchorMax, whole.Pivot) = (Vector2.Zero, Vector2.UnitX, new Vector2(0.5f, 0f));
        (whole.SizeDelta, whole.AnchoredPosition) = (new Vector2(0f, Height), new Vector2(0f, 14f));
        // It moves: the rest of the page need not be drawn again.
        whole.Object.Add(new UICanvas { SortingLayer = SortingLayers.Menu, SortingOrder = CanvasMenu.Order_RightPanel });

        var frame = Widgets.Image("frame", whole, "prop/waypoint_game_mode");
        var drawn = frame.Picture!.Frame;
        // Brings the picture to the strip's height whatever its own size: one 216 high is halved.
        // The socket, the sparks and the swirl use the same factor and so stay in proportion.
        float scale = Height / drawn.Size.Y;
        frame.Rect.Place(new Vector2(0f, 0.5f), Vector2.Zero, drawn.Size * scale);
        // The socket is measured from the picture's centre, as the group is anchored there. A
        // picture without "at-portal" fails here.
        var middle = Widgets.Group("middle", frame.Rect, new Vector2(0.5f), (frame.Picture.Socket("at-portal")!.Value - drawn.Centre) * scale, Vector2.Zero);
        var sparks = Widgets.Group("sparks", middle, new Vector2(0.5f), Vector2.Zero, Vector2.Zero).Object;
        sparks.LocalScale = new Vector2(scale);
        sparks.Add(new ParticleSystem { Recipe = ParticleRecipe.Get("gameModePortal"), Rate = 12f, IsUnscaled = true });
        sparks.Add<UIParticles>();
        var portal = new GameModePortalPicture
        {
            page = page,
            swirl = Widgets.Image("swirl", middle, "fx/swirl", Color.Hex("#8f9aff").WithAlpha(0.5f)),
            text_gameModeSelect = Widgets.Heading("title", whole, 18, UIAlign.LowerLeft, Color.Hex("#c9b8ff")),
            text_startASpecialGameMode = Widgets.Label("story", whole, 14, UIAlign.UpperLeft, Widgets.Lilac),
        };
        portal.swirl.Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(110f * scale));
        // The title fills the upper half and sits at its bottom, the story begins 4 units below
        // the middle.
        portal.text_gameModeSelect.Rect.Stretch(new UIEdges(beside, 0f, 0f, Height / 2f));
        portal.text_startASpecialGameMode.Rect.Stretch(new UIEdges(beside, 0f, Height / 2f + 4f, 0f));
        return whole.Object.Add(portal);
    }

    public void Show(bool isWanted)
    {
        // The height is read now, so a page that changes its size needs another call.
        Object.Active = isWanted && page.Height >= SmallestPage;
        if (!Object.Active)
            return;
        text_gameModeSelect.Text = GetString("GameMode_GameModeSelect").InCapitals();
        text_startASpecialGameMode.Text = GetString("GameMode_StartASpecialGameMode");
    }

    /// <summary>
    /// Unscaled time keeps it turning while the game's clock stands; one turn takes 9 seconds.
    /// </summary>
    public override void Frame() => swirl.Object.LocalAngle += SwirlTurn * Clock.UnscaledDelta;
}
