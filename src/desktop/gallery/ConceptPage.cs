namespace Cindervale.Desktop;

/// <summary>
/// The picture with which the look of the game was decided, alive: what it shows must come out of the engine at 60 frames a second. Places are
/// written in pixels of that picture, from its upper left corner.
/// </summary>
internal static partial class ConceptPage
{
    private const float PixelsPerUnit = 50f;

    private static DungeonRoomSkin zone = DungeonRoomSkin.All[0];

    public static void Build() => Build(DungeonRoomSkin.All[0]);

    private static void Build(DungeonRoomSkin inZone)
    {
        zone = inZone;
        var room = new SceneObject("room");
        Camera.Main = new SceneObject("camera", room)
            .Add(new Camera { Size = 1080f / PixelsPerUnit / 2f, Background = Color.Hex("#0c0814"), LayerMask = ~(uint)Layer.UI_Bitmask });
        BuildWalls(room);
        BuildProps(room);
        BuildAir(room);
        var canvas = Easel.Hud(room);
        BuildFight(room, canvas);
        BuildHud(canvas);
    }

    /// <summary>Tiles and props take the colours of the zone, everything else keeps its own.</summary>
    private static Sprite Show(SceneObject to, string picture, Vector2 at, SortingLayer layer, int order = 0)
    {
        var sprite = Easel.Show(to, picture, at, layer, order);
        sprite.Picture = zone.GetPicture(picture);
        return sprite;
    }

    private static void ShowNextZone(SceneObject room)
    {
        room.Destroy();
        int next = (DungeonRoomSkin.All.ToList().IndexOf(zone) + 1) % DungeonRoomSkin.All.Length;
        Clock.Scale = 1f;
        Build(DungeonRoomSkin.All[next]);
    }

    private static Vector2 At(float x, float y) => new((x - 960f) / PixelsPerUnit, (540f - y) / PixelsPerUnit);

    /// <summary>Embers rise and ash falls, as if they had done so for a while.</summary>
    private static void BuildAir(SceneObject room)
    {
        foreach (var (recipe, rate) in new[] { ("soot_Generic", 3f), ("embersRise", 12f) })
        {
            var air = new SceneObject(recipe, room)
                .Add(new ParticleSystem { Recipe = ParticleRecipe.Get(recipe), Rate = rate, SortingLayer = SortingLayers.WorldEffects });
            air.Warm(seconds: 9f);
        }
    }
}
