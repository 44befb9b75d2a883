namespace Cindervale;

/// <summary>
/// The lower half of a page that has only words: a small place of the keep, where a hero waits beside a kitten, or shows what a row is about. It lies far from every room and
/// is painted into a texture, but only while somebody sees it.
/// </summary>
public sealed class MenuStage : CinderBehaviour
{
    private const float CanvasUnitsPerWorldUnit = 66f;
    private const float SmallestHeight = 185f; // canvas units; with less the hero would lose his head
    private const float SecondsBetweenMotions = 1.7f;
    private const float LightingUp = 0.25f; // seconds
    private const float Floor = 0.62f; // above the lower edge
    private const float Footing = 0.08f; // ash would hide the feet
    private static readonly Vector2 farAway = new(0f, 3000f);

    private readonly Timer timer = new() { useUnscaledTime = true };
    private UIRect page = null!;
    private UIEdges edges;
    private UIImage view = null!; // dark until the place is there
    private SceneObject? place;
    private Camera camera = null!;
    private Puppet hero = null!, kitten = null!;
    private string heroFolder = "";
    private MotionPlayer player;
    private string? motion;

    /// <summary>Fills the page from some height down to its end.</summary>
    internal static MenuStage Make(UIRect page, UIEdges edges)
    {
        var whole = UIRect.Make("stage", page, active: false).Stretch(edges);
        var stage = new MenuStage { page = page, edges = edges, view = Widgets.Image("view", whole, null, Color.White.WithAlpha(0f)) };
        Widgets.Image("dark corners", whole, "fx/vignette", Widgets.Night.WithAlpha(0.8f));
        var torn = Widgets.Image("torn edge", whole, "ui/menu_torn");
        (torn.Rect.AnchorMin, torn.Rect.AnchorMax, torn.Rect.Pivot) = (new Vector2(0f, 1f), Vector2.One, new Vector2(0.5f, 1f));
        (torn.Rect.SizeDelta, torn.Rect.AnchoredPosition) = (new Vector2(0f, 28f), new Vector2(0f, 3f));
        return whole.Object.Add(stage);
    }

    /// <param name="top">Below the upper edge of the page, in canvas units.</param>
    /// <param name="newMotion">What the hero does again and again; null lets him wait.</param>
    public void Show(float top, string? newMotion)
    {
        Object.Active = page.Height - top >= SmallestHeight;
        Object.Get<UIRect>()!.Stretch(edges with { Top = top });
        if (motion == newMotion)
            return;
        motion = newMotion;
        timer.Reset();
    }

    public override void OnEnabled()
    {
        if (place.Exists())
            place.Active = true;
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
            view.Tint = Color.White.WithAlpha(0f);
        }
        if (view.Tint.A < 1f)
            view.Tint = Color.White.WithAlpha(MathF.Min(1f, view.Tint.A + Clock.UnscaledDelta / LightingUp));
        FitTexture();
        float time = Clock.UnscaledTime;
        if (motion != null && timer.IsDone)
        {
            player.Play(Motion.Get(motion));
            timer.SetNewDuration(SecondsBetweenMotions);
        }

        var pose = hero.Rest;
        pose.Breathe(time);
        player.Apply(ref pose, Clock.UnscaledDelta);
        pose.Offset.Y += Footing;
        hero.Show(pose);
        pose = kitten.Rest;
        pose.Breathe(1.3f * time + 1f);
        pose.Offset.Y += Footing;
        kitten.Show(pose);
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
        camera.Object.LocalPosition = new Vector2(0f, camera.Size - Floor);
    }

    #region The place

    private static string FolderOfHero => canvasMenu.CurrentPlayer?.creature?.body?.profile.figure.folder ?? "hero/cat_beast";
    private bool IsBuiltForHero => place.Exists() && heroFolder == FolderOfHero;

    private void Build()
    {
        heroFolder = FolderOfHero;
        camera?.Target?.Free();
        place?.Destroy();
        place = new SceneObject("Stage of the menu") { Position = farAway };
        camera = new SceneObject("eye", place).Add(new Camera { Background = Color.Hex("#10202a"), LayerMask = ~(uint)Layer.UI_Bitmask, Order = -5 });
        BuildWalls();
        AddTorch(-3.3f);
        AddTorch(3.9f);
        hero = AddFigure(heroFolder, -1.2f, glow: 0.3f, mirrored: false);
        if (hero[PuppetPart.Arm] != null)
            hero.Hold("weapon/axe");
        kitten = AddFigure("hero/kitten", 1.3f, glow: 0.15f, mirrored: true);
    }

    private void BuildWalls()
    {
        var skin = DungeonRoomSkin.Default;
        for (int x = -4; x < 4; x++)
        {
            for (int y = 0; y < 4; y++)
                Put(skin.GetPicture((x * 7 + y * 3 & 3) == 0 ? "tile/wall_stone_b" : "tile/wall_stone_a"), 2f * x, 2f + 2f * y, SortingLayers.Wall, 0, 0.75f);
            Put(skin.GetPicture("tile/skirting_stone"), 2f * x, 0.02f, SortingLayers.Wall, 1, 0.8f);
            Put(skin.GetPicture((x & 1) == 0 ? "tile/block_stone_a" : "tile/block_stone_b"), 2f * x, 0f, SortingLayers.Block, 0, 0.8f);
            Put(skin.GetPicture("tile/ash_lip"), 2f * x, 0f, SortingLayers.Block, 20, 0.8f);
        }

        var window = Put(Pictures.Get("prop/window_vale"), 0.35f, 1.45f, SortingLayers.BlockFade, 40, 0.9f);
        window.LocalScale = new Vector2(0.72f);
    }

    private SceneObject Put(Picture picture, float x, float y, SortingLayer layer, int order, float light)
    {
        var thing = new SceneObject(picture.Name, place) { LocalPosition = new Vector2(x, y) };
        thing.Add(new Sprite { Picture = picture, SortingLayer = layer, SortingOrder = order, Tint = new Color(light, light, light) });
        return thing;
    }

    private void AddTorch(float x)
    {
        var torch = Put(Pictures.Get("prop/torch"), x, 1.7f, SortingLayers.RoomBack, 1, 1f);
        Flames.Add(torch, SortingLayers.RoomBack, 0);
        Lights.AddRoomLight(torch, new Vector2(0f, 0.4f), 3.4f, Color.Hex("#ff8a5a"), Color.Hex("#ff5418"), SortingLayers.BlockFade, 60);
    }

    private Puppet AddFigure(string folder, float x, float glow, bool mirrored)
    {
        var puppet = Puppet.Build(folder, place, SortingLayers.Creatures);
        puppet.Object.LocalPosition = new Vector2(x, 0f);
        puppet.Object.LocalScale = new Vector2(mirrored ? -1f : 1f, 1f);
        Put(Pictures.Get("fx/shadow"), x, -0.02f, SortingLayers.Block, 30, 1f);
        Lights.AddGlow(puppet.Object, new Vector2(0f, 0.8f), 1.9f, Color.Hex("#ffb070").WithAlpha(glow), SortingLayers.Creatures, -20);
        return puppet;
    }

    #endregion
}
