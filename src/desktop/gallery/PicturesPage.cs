/*
 * Lays out still samples of sprite features in one room: recolouring, blending, flash, fading,
 * masking and drawing to a texture. Build makes them all once and places them by loop index, so a
 * new sample needs a free spot in the layout. Afterwards just Switches is at work, turning the
 * head that the far camera films and switching screen effects by key. Those effects are static and
 * belong to the whole screen, not to this room.
 */
namespace Cindervale.Desktop;

/// <summary>What one sprite can do, and what can be done to the whole screen.</summary>
internal static class PicturesPage
{
    private const string Head = "hero/goat_lord/head";

    public static void Build()
    {
        var room = Easel.Begin("pictures", size: 5.4f, background: "#2d3f4c");

        // The tiles of one zone in the colours of all.
        for (int i = 0; i < DungeonRoomSkin.All.Length; i++)
        {
            for (int half = 0; half < 2; half++)
            {
                var tile = Easel.Show(room, half == 0 ? "tile/block_stone_a" : "tile/wall_stone_a", new Vector2(-9f + i * 2.5f + half, 4f), SortingLayers.Wall);
                // The same picture is fetched again by its name, this time in the colours of zone
                // i. Zone 0 has its pair at -9 and -8, zone 1 at -6.5 and -5.5.
                tile.Picture = Pictures.Get(tile.Picture!.Name, DungeonRoomSkin.All[i].Recolouring);
                tile.Object.LocalScale = new Vector2(0.5f);
            }
        }

        // One glow, blended in three ways.
        foreach (var blend in Enum.GetValues<Blend>())
        {
            // The enum's value serves as the column, so 0, 1 and 2 land at -8, -5 and -2.
            var place = new Vector2(-8f + (int)blend * 3f, 0.6f);
            Easel.Show(room, "tile/block_stone_c", place + new Vector2(-1f, 1.4f), SortingLayers.Wall);
            Easel.Show(room, Head, place, SortingLayers.Creatures);
            var glow = Easel.Show(room, "fx/glow", place + new Vector2(0f, 0.5f), SortingLayers.WorldEffects);
            glow.Tint = Color.Hex("#ff8a5a").WithAlpha(0.8f);
            glow.Blend = blend;
        }

        // A flash from none to all, mirrored every other time; an axe that fades and turns.
        for (int i = 0; i < 6; i++)
        {
            var head = Easel.Show(room, Head, new Vector2(-3.2f + i * 1.7f, -4f), SortingLayers.Creatures);
            // Six heads make five steps: 0, 0.2 and on to 1, with the odd ones mirrored.
            head.Flash = Color.Hex("#fff6ea").WithAlpha(i / 5f);
            head.FlipX = i % 2 == 1;
            var axe = Easel.Show(room, "weapon/axe", new Vector2(1.5f + i * 1.4f, 1f), SortingLayers.HeldItems);
            // Starts at one sixth and not at zero, so that even the first axe can be seen.
            axe.Tint = Color.White.WithAlpha((i + 1) / 6f);
            axe.Object.LocalAngle = i * 30f;
        }

        // Blood that stays on its door.
        Easel.Show(room, "prop/door_frame", new Vector2(-7.5f, -4.6f), SortingLayers.Door);
        var leaf = Easel.Show(room, "prop/door_leaf", new Vector2(-7.5f, -4.6f), SortingLayers.Door);
        var stain = Easel.Show(room, "fx/glow", new Vector2(-7.2f, -3.7f), SortingLayers.Door, 1);
        stain.Tint = Color.Hex("#a01f4c");
        // Ties the stain to the leaf, which must exist by now. Its place in the layer, 1, puts it
        // apart from the leaf it lies on.
        stain.OnlyOn = leaf;

        // A camera far away draws into a texture that hangs here.
        var mirror = new RenderTexture(256, 256);
        // At (100, 100) it is far outside the main camera's view, so the head there is seen
        // through the texture alone. Camera and picture share the same RenderTexture.
        var far = new SceneObject("far away", room) { Position = new Vector2(100f, 100f) };
        far.Add(new Camera { Order = -1, Size = 1.6f, Target = mirror, Background = Color.Hex("#7a4fc0").WithAlpha(0.5f) });
        var prisoner = Easel.Show(far, "hero/cat_beast/head", Vector2.Zero, SortingLayers.Creatures).Object;
        new SceneObject("mirror", room) { Position = new Vector2(8f, -3.4f) }
            .Add(new Sprite { Picture = new Picture("mirror", mirror, new Vector2(200f, 200f)), SortingLayer = SortingLayers.RoomFront });

        room.Add(new Switches { turned = prisoner });
    }

    private sealed class Switches : Component
    {
        public SceneObject turned = null!;

        /// <summary>
        /// Sets how strong the fringe is, while F decides whether it shows.
        /// </summary>
        public override void FirstFrame() => ScreenEffects.Fringe.Strength = 0.25f;

        public override void Frame()
        {
            turned.LocalAngle += 40f * Clock.Delta;
            Toggle(KeyCode.F, ScreenEffects.Fringe);
            Toggle(KeyCode.B, ScreenEffects.Blur);
            Toggle(KeyCode.G, ScreenEffects.Grain);
        }

        /// <summary>
        /// Acts on the frame the key goes down, so holding it doesn't make the effect flicker.
        /// </summary>
        private static void Toggle(KeyCode key, ScreenEffect effect)
        {
            if (Keys.WentDown(key))
                effect.IsOn = !effect.IsOn;
        }
    }
}
