namespace Cindervale.Desktop;

/// <summary>What most pages begin with: a room, cameras, a line of text, sprites by name.</summary>
internal static class Easel
{
    /// <summary>An empty room, seen by the main camera, with the sentence that says what to try.</summary>
    public static SceneObject Begin(string name, float size = 10.8f, string background = "#1d424c", bool explainsBelow = false)
    {
        var room = new SceneObject("room");
        Camera.Main = new SceneObject("camera", room).Add(new Camera { Size = size, Background = Color.Hex(background), LayerMask = ~(uint)Layer.UI_Bitmask });
        Explain(Hud(room), name, explainsBelow);
        return room;
    }

    /// <summary>Says what to try on that page: at the top, unless the display of a hero is there, and then beside the panel of his weapon.</summary>
    public static void Explain(UICanvas canvas, string name, bool isBelow = false)
    {
        if (Gallery.Pages.FirstOrDefault(page => page.Name == name) is not { } shown)
            return;
        var words = Write(canvas, shown.Try, new Vector2(0.5f, isBelow ? 0f : 1f), new Vector2(0f, -20f), 24);
        if (isBelow)
            words.Rect.Place(Vector2.UnitX, new Vector2(-30f, 20f), new Vector2(1300f, 60f));
    }

    /// <summary>A canvas of 1920 by 1080 before everything else.</summary>
    public static UICanvas Hud(SceneObject room)
    {
        var eye = new SceneObject("interface camera", room) { Layer = Layer.UI }
            .Add(new Camera { MeasuresInPixels = true, LayerMask = Layer.UI_Bitmask, Order = 1 });
        UICanvas.HudCamera = eye;
        var canvas = new SceneObject("canvas", room) { Layer = Layer.UI }.Add(new UICanvas { SortingLayer = SortingLayers.Hud });
        canvas.Object.Add(new UIScaler { ReferenceSize = new Vector2(1920f, 1080f), Match = 1f });
        return canvas;
    }

    public static UIText Write(UICanvas canvas, string text, Vector2 anchor, Vector2 offset, int size)
    {
        var align = (anchor.Y, anchor.X) switch
        {
            (1f, 0f) => UIAlign.UpperLeft,
            (1f, _) => UIAlign.UpperCentre,
            (0f, 0f) => UIAlign.LowerLeft,
            _ => UIAlign.LowerCentre,
        };
        return UIRect.Make("text", canvas.Rect).Place(anchor, offset, new Vector2(1800f, 60f)).Object
            .Add(new UIText { Text = text, FontSize = size, Align = align, Outline = new UIOutline(Color.Hex("#1a0f22"), 2f) });
    }

    public static Sprite Show(SceneObject to, string picture, Vector2 at, SortingLayer layer, int order = 0) =>
        to.AddPicture(picture, at, layer, order);

    /// <summary>A plain floor whose upper edge lies at that height.</summary>
    public static void AddFloor(SceneObject room, float height)
    {
        for (int x = -22; x < 22; x += 2)
        {
            for (int deep = 0; deep < 3; deep++)
            {
                Show(room, (x / 2 + deep & 1) == 0 ? "tile/block_stone_a" : "tile/block_stone_b", new Vector2(x, height - 2f * deep),
                    SortingLayers.Wall).Tint = Grey(1f - 0.35f * deep);
            }

            Show(room, "tile/ash_lip", new Vector2(x, height), SortingLayers.Wall, 1);
        }
    }

    public static SharedParticles AddParticles(SceneObject room) =>
        new SceneObject("particles", room).Add(new SharedParticles { Front = SortingLayers.WorldEffects, Behind = SortingLayers.RoomFront });

    public static Color Grey(float light) => new(light, light, light);
}
