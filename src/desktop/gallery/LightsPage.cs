/*
 * Builds a tiled wall, a floor, two figures and a torch with flames and a room light. Carrying
 * gets the torch and moves it by the arrow keys, so that the light can be looked at from different
 * places. It also switches bloom and vignette with B and V.
 */
namespace Cindervale.Desktop;

/// <summary>A wall, a block and a figure under one torch: the room takes its light, the figure keeps its colours.</summary>
internal static class LightsPage
{
    private const float Ground = -4f;

    public static void Build()
    {
        var room = Easel.Begin("lights", size: 7f, background: "#0c0814");
        for (int x = -14; x < 14; x += 2)
        {
            for (int y = (int)Ground; y < 8; y += 2)
            {
                // The sum is taken before the bit test, so stones change in pairs: at y = 0, x = 0
                // and 2 give the first, 4 and 6 the second. Each row up shifts the pattern, and
                // negative places work too.
                Easel.Show(room, (x + y * 3 & 4) == 0 ? "tile/wall_stone_a" : "tile/wall_stone_b", new Vector2(x, y + 2f),
                    SortingLayers.Wall).Tint = Easel.Grey(0.75f);
            }
        }

        Easel.AddFloor(room, Ground);
        foreach (float x in new[] { -3f, 2f })
        {
            var figure = Puppet.Build("hero/cat_beast", room, SortingLayers.Creatures);
            figure.Object.Position = new Vector2(x, Ground);
            figure.Object.Add(new Actor());
        }

        var torch = Easel.Show(room, "prop/torch", Vector2.Zero, SortingLayers.RoomBack, 1).Object;
        Flames.Add(torch, SortingLayers.RoomBack, 0);
        Lights.AddRoomLight(torch, new Vector2(0f, 0.4f), 8f, Color.Hex("#ff8a5a"), Color.Hex("#ff5418"), SortingLayers.BlockFade, 0);
        room.Add(new Carrying { torch = torch });
    }

    private sealed class Carrying : Component
    {
        public SceneObject torch = null!;

        public override void Frame()
        {
            // Opposite keys held together cancel out to 0.
            int x = (Keys.IsHeld(KeyCode.Right) ? 1 : 0) - (Keys.IsHeld(KeyCode.Left) ? 1 : 0);
            int y = (Keys.IsHeld(KeyCode.Up) ? 1 : 0) - (Keys.IsHeld(KeyCode.Down) ? 1 : 0);
            torch.Position += new Vector2(x, y) * 6f * Clock.Delta;
            if (Keys.WentDown(KeyCode.B))
                ScreenEffects.Bloom.IsOn = !ScreenEffects.Bloom.IsOn;
            if (Keys.WentDown(KeyCode.V))
                ScreenEffects.Vignette.IsOn = !ScreenEffects.Vignette.IsOn;
        }
    }
}
