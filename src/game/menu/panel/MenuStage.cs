namespace Cindervale;

/// <summary>
/// The lower half of a page that has only words: a small place of the keep, where a hero shows what a row is about, or waits beside a kitten. It lies far from
/// every room and is painted into a texture, but only while somebody sees it. This part holds the view and the order of a frame.
/// </summary>
public sealed partial class MenuStage : CinderBehaviour
{
    private const float FullScale = 66f; // canvas units for one of the world
    private const float HeightForFullScale = 372f; // canvas units; with less, what hangs on the wall would be cut off
    internal const float SmallestHeight = 125f; // and then his looks
    private const float LightingUp = 0.25f; // seconds
    private const float Floor = 0.62f, HeightOfHero = 2.2f; // world units above the lower edge, and up to the tips of his ears

    /// <summary>With large letters there is less room below them.</summary>
    private float CanvasUnitsPerWorldUnit => FullScale * MathF.Min(1f, view.Rect.Height / HeightForFullScale);

    private UIRect page = null!, whole = null!;
    private UIEdges edges;
    private UIImage view = null!; // dark until the place is there
    private UIText number = null!;
    private Camera camera = null!;

    /// <summary>Fills the page from some height down to its end.</summary>
    internal static MenuStage Make(UIRect page, UIEdges edges)
    {
        var whole = UIRect.Make("stage", page, active: false).Stretch(edges);
        var stage = new MenuStage { page = page, whole = whole, edges = edges, view = Widgets.Image("view", whole, null, Color.White.WithAlpha(0f)) };
        Widgets.Image("dark corners", whole, "fx/vignette", Widgets.Night.WithAlpha(0.8f));
        stage.number = Widgets.Heading("number", whole, 34, UIAlign.Centre, Color.Hex("#ffe14a"));
        stage.number.Object.Active = false;
        var torn = Widgets.Image("torn edge", whole, "ui/menu_torn");
        (torn.Rect.AnchorMin, torn.Rect.AnchorMax, torn.Rect.Pivot) = (new Vector2(0f, 1f), Vector2.One, new Vector2(0.5f, 1f));
        (torn.Rect.SizeDelta, torn.Rect.AnchoredPosition) = (new Vector2(0f, 28f), new Vector2(0f, 3f));
        return whole.Object.Add(stage);
    }

    /// <param name="top">Below the upper edge of the page, in canvas units.</param>
    /// <param name="newAct">What is shown again and again.</param>
    /// <param name="newRoom">Where.</param>
    public void Show(float top, StageAct newAct, StageRoom newRoom)
    {
        room = newRoom;
        Object.Active = page.Height - top >= SmallestHeight - 0.5f;
        edges = edges with { Top = top };
        whole.Stretch(edges);
        isSet &= act == newAct;
        act = newAct;
        if (!Object.Active || !IsBuiltForHero || isSet && roomOfWalls == room)
            return;
        GoOnInRoom(0f); // so the picture changes together with the words
        FitTexture();
    }

    public override void OnEnabled()
    {
        if (!place.Exists())
            return;
        place.Active = true;
        LoadPictures(place);
        view.Tint = Color.White.WithAlpha(Pictures.Progress < 1f ? 0f : 1f); // rooms that were entered since then have taken the pixels of some
    }

    public override void OnDisabled()
    {
        if (place.Exists())
            place.Active = false;
    }

    public override void Frame()
    {
        if (!IsBuiltForHero)
        {
            if (canvasMenu.IsSlidingIn)
                return; // building takes a moment, which nobody notices at rest
            Build();
            isSet = false;
            view.Tint = Color.White.WithAlpha(0f);
        }
        if (view.Tint.A < 1f)
            view.Tint = Color.White.WithAlpha(MathF.Min(1f, view.Tint.A + Clock.UnscaledDelta / LightingUp));
        GoOnInRoom(Clock.UnscaledDelta);
    }

    private void GoOnInRoom(float delta)
    {
        if (!RoomIsReady())
            return;
        if (!isSet)
            SetTheScene();
        GoOn(delta);
    }

    /// <summary>After everything that may have changed how large the page is, or the old picture would be stretched for a moment.</summary>
    public override void Late()
    {
        if (place.Exists())
            FitTexture();
    }

    private void FitTexture()
    {
        var size = view.Rect.PixelBox.Size;
        var (width, height) = ((int)MathF.Round(size.X), (int)MathF.Round(size.Y));
        if (width <= 0 || height <= 0 || camera.Target is { } target && target.Width == width && target.Height == height)
            return;
        camera.Target?.Free();
        view.Texture = camera.Target = new RenderTexture(width, height);
        camera.Size = view.Rect.Height / CanvasUnitsPerWorldUnit / 2f;
        camera.Object.LocalPosition = CameraAtRest;
    }

    private Vector2 CameraAtRest => new(0f, camera.Size - Floor);

    /// <summary>How high the hero can leap and keep his head below the torn edge, in world units.</summary>
    private float RoomToLeap => view.Rect.Height / CanvasUnitsPerWorldUnit - Floor - HeightOfHero;

    /// <summary>Half of what is seen of the place, in world units.</summary>
    private float HalfWidth => view.Rect.Width / CanvasUnitsPerWorldUnit / 2f;
}
