/*
 * Builds a fixed scene for looking at how things are drawn: a checkered wall framed by rock, two
 * torches with layered glows and three figures made of parts. Build hangs it all below one room
 * object, mostly through Show, which places one picture; Glow and Figure add scale, tint, blending
 * and sockets.
 */
namespace Cindervale;

/// <summary>A corner of a room with a hero in it: the first thing to look at when something about drawing has changed.</summary>
public static class SampleRoom
{
    public static IEnumerable<string> Pictures => Engine.Pictures.Names;

    public static void Build()
    {
        var room = new SceneObject("room");
        var eye = new SceneObject("camera", room).Add(new Camera { Size = 10.8f, Background = Color.Hex("#0c0814") });
        Camera.Main = eye;

        for (int x = -10; x < 10; x++)
        {
            for (int y = -6; y < 6; y++)
            {
                bool isRock = x < -7 || x > 6 || y is < -3 or > 3;
                // The lowest bit of the sum makes the checkers and, unlike a remainder, is never
                // negative: x = -7, y = 0 gives -21 & 1 = 1, so wall_stone_b.
                string name = isRock ? (x + y & 1) == 0 ? "tile/block_stone_a" : "tile/block_stone_b" : (x * 3 + y & 1) == 0 ? "tile/wall_stone_a" : "tile/wall_stone_b";
                var sprite = Show(room, name, new Vector2(x * 2f, y * 2f + 2f), isRock ? SortingLayers.Block : SortingLayers.Wall);
                sprite.Tint = isRock ? Color.White : new Color(0.75f, 0.75f, 0.75f);
            }
        }

        foreach (float x in new[] { -8f, 7f })
        {
            for (int times = 0; times < 2; times++)
                Glow(room, new Vector2(x, 0f), 8f, Color.Hex("#ff8a5a").WithAlpha(0.8f), Blend.Light);
            Glow(room, new Vector2(x, 0f), 8f, Color.Hex("#ff5418").WithAlpha(0.2f), Blend.Additive);
            Show(room, "prop/torch", new Vector2(x, -0.5f), SortingLayers.WallMarks);
        }

        Figure(room, "hero/goat_lord", new Vector2(-3f, -6f)).LocalScale = new Vector2(1f, 1f);
        Figure(room, "hero/cat_beast", new Vector2(3f, -6f)).LocalScale = new Vector2(-1f, 1f);
        Figure(room, "hero/goat_lord", new Vector2(0f, -6f)).GetBelow<Sprite>()!.Flash = Color.Hex("#fff6ea").WithAlpha(0.5f);
    }

    private static SceneObject Figure(SceneObject room, string folder, Vector2 place)
    {
        var figure = new SceneObject(folder, room) { Position = place };
        figure.Add<SortGroup>();
        var torso = Engine.Pictures.Get(folder + "/torso");
        // Lifts the hip so that the torso's at-ground socket ends up at the figure's place: a Y of
        // -150 puts the hip at 1.5. A torso without that socket makes this throw.
        var hip = new SceneObject("hip", figure) { LocalPosition = new Vector2(0f, -torso.Socket("at-ground")!.Value.Y / 100f) };
        (string Part, string Socket)[] parts = [("arm", "at-arm-far"), ("cape", "at-cape"), ("tail", "at-tail"), ("leg", "at-leg-far"), ("leg", "at-leg"), ("torso", ""), ("head", "at-head"), ("arm", "at-arm")];
        int order = 0;
        foreach (var (part, socket) in parts)
        {
            // The torso itself sits on the hip. A part without a socket or a picture is left out,
            // so a hero may lack a cape or a tail.
            var at = socket.Length == 0 ? Vector2.Zero : torso.Socket(socket);
            if (at == null || Engine.Pictures.Find($"{folder}/{part}") is not { } picture)
                continue;
            // The sorting order follows the list, with the far arm lowest, and goes up only for
            // parts that are made.
            var sprite = new SceneObject(part, hip) { LocalPosition = at.Value / 100f }.Add(new Sprite { Picture = picture, SortingLayer = SortingLayers.Creatures, SortingOrder = order++ });
            if (socket.EndsWith("-far", StringComparison.Ordinal))
                sprite.Tint = Color.Hex("#b0a4c4");
        }

        return figure;
    }

    private static Sprite Show(SceneObject room, string name, Vector2 place, SortingLayer layer) =>
        new SceneObject(name, room) { Position = place }.Add(new Sprite { Picture = Engine.Pictures.Get(name), SortingLayer = layer });

    private static void Glow(SceneObject room, Vector2 place, float radius, Color color, Blend blend)
    {
        var glow = Show(room, "fx/glow", place, SortingLayers.WallMarks);
        // Makes the glow twice the radius wide whatever the picture's size: radius 8 and a width
        // of 4 give 16 / 4 = 4.
        glow.Object.LocalScale = new Vector2(radius * 2f / glow.Picture!.WorldSize.X);
        glow.Tint = color;
        glow.Blend = blend;
    }
}
