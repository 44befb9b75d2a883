/*
 * Builds the still part of the room from a map of letters and a list of props. BuildWalls goes
 * through the cells once: open ones get a wall with shadows from BuildWall, the others a block
 * darkened by Depth, and a lip of ash where the cell above is open. BuildProps then sets objects
 * at pixels of the picture that were matched to this map by hand, so a change to the cells may
 * leave them in the air or inside rock. Pictures come through Show, which reads the current zone,
 * so that must be set first.
 */
namespace Cindervale.Desktop;

// Rock, wall, light, and what stands about.
internal static partial class ConceptPage
{
    /// <summary>
    /// A cell is 100 pixels of the picture, which at 50 pixels per unit makes 2 units. Change these
    /// together with the 100f in BuildWalls.
    /// </summary>
    private const float Cell = 2f;
    private const int Left = -40, Top = -30; // of the first cell, in pixels

    // A dot is open; letters are the blocks of the rock: a and b plain, c with embers, d with the sign of the vale.
    private static readonly string[] cells =
    [
        "baabaaaaaaadbabbabab",
        "abaaab.........aabaa",
        "bbaba...........caab",
        "aaab.............bab",
        "bab..............aab",
        "aaa..............bba",
        "bbbba.....ba.....aba",
        "abb............aaabb",
        "bab..............aba",
        "aaaabaabbb..abbaaaab",
        "baaababaabbbaabbaaba",
        "abbaaabbabaaabababba",
    ];

    // How bright rock is, by its distance to the nearest open cell. The second step is that of corners.
    private static readonly float[] rockLight = [1f, 0.82f, 0.46f, 0.27f, 0.2f];

    /// <summary>
    /// Whatever lies outside the map counts as rock, so neighbours can be asked for without
    /// checking the edges.
    /// </summary>
    private static bool IsOpen(int x, int y) => y >= 0 && y < cells.Length && x >= 0 && x < cells[y].Length && cells[y][x] == '.';

    private static void BuildWalls(SceneObject room)
    {
        var mask = new Picture("rock", Texture.White, new Vector2(Cell * 100f));
        for (int y = 0; y < cells.Length; y++)
        {
            for (int x = 0; x < cells[y].Length; x++)
            {
                var corner = At(Left + x * 100f, Top + y * 100f);
                if (IsOpen(x, y))
                {
                    BuildWall(room, x, y, corner);
                    continue;
                }
                Show(room, "tile/block_stone_" + cells[y][x], corner, SortingLayers.Block).Tint = Easel.Grey(rockLight[Depth(x, y)]);
                // The corner is the upper left one, so the middle of the cell is one unit to the
                // right and one down.
                new SceneObject("rock", room) { LocalPosition = corner + new Vector2(1f, -1f) }.Add(new SpriteMask { Picture = mask });
                if (IsOpen(x, y - 1))
                    BuildLip(room, x, y, corner);
            }
        }
    }

    private static void BuildWall(SceneObject room, int x, int y, Vector2 corner)
    {
        // Mixed from the place alone, so each build gives the same wall. Cell (6, 2) yields 438 +
        // 302 + 444 = 1184, thus 84 and the third picture.
        int chance = (x * 73 + y * 151 + x * y * 37) % 100;
        Show(room, chance < 52 ? "tile/wall_stone_a" : chance < 80 ? "tile/wall_stone_b" : "tile/wall_stone_c", corner,
            SortingLayers.Wall).Tint = Easel.Grey(0.75f);
        if (!IsOpen(x, y + 1))
            Show(room, "tile/skirting_stone", corner - new Vector2(0f, Cell), SortingLayers.Wall, 1).Tint = Easel.Grey(0.8f);

        // Soft dark spots under ceilings and beside blocks; the rock itself hides their other half.
        if (!IsOpen(x, y - 1))
            AddDark(corner + new Vector2(1f, 0.1f), 2.3f, 0.42f);
        if (!IsOpen(x - 1, y))
            AddDark(corner + new Vector2(0f, -1f), 1.7f, 0.3f);
        if (!IsOpen(x + 1, y))
            AddDark(corner + new Vector2(Cell, -1f), 1.7f, 0.3f);

        void AddDark(Vector2 at, float radius, float strength)
        {
            // The radius is a scale of the glow picture, not a length in units.
            var spot = Show(room, "fx/glow", at, SortingLayers.BlockFade);
            spot.Tint = Color.Hex("#0c0814").WithAlpha(strength);
            spot.Object.LocalScale = new Vector2(radius);
        }
    }

    private static void BuildLip(SceneObject room, int x, int y, Vector2 corner)
    {
        Show(room, "tile/ash_lip", corner, SortingLayers.Block, 20);
        // An end piece is added only where the ledge juts into free space, with both the neighbour
        // and the cell above it open. The two blocks "ba" in the middle of the seventh row get one
        // at each side.
        if (IsOpen(x + 1, y) && IsOpen(x + 1, y - 1))
            Show(room, "tile/ash_lip_end", corner + new Vector2(Cell, 0f), SortingLayers.Block, 21);
        if (IsOpen(x - 1, y) && IsOpen(x - 1, y - 1))
            Show(room, "tile/ash_lip_end", corner, SortingLayers.Block, 21).FlipX = true;
    }

    /// <summary>
    /// Looks up to three cells away, diagonals counting as one step. Sharing an edge gives 0,
    /// touching at a corner 1, otherwise the distance, and 4 if nothing open is found. Cell (12,
    /// 10) touches the open (11, 9) only at its corner: 1, so its light is 0.82.
    /// </summary>
    private static int Depth(int x, int y)
    {
        int depth = 4;
        for (int dy = -3; dy <= 3; dy++)
        {
            for (int dx = -3; dx <= 3; dx++)
            {
                if (!IsOpen(x + dx, y + dy))
                    continue;
                int away = Math.Max(Math.Abs(dx), Math.Abs(dy));
                depth = Math.Min(depth, away == 1 && (dx == 0 || dy == 0) ? 0 : away);
            }
        }

        return depth;
    }

    private static void BuildProps(SceneObject room)
    {
        Show(room, "prop/window_vale", At(960f, 549f), SortingLayers.BlockFade, 40);
        EveningLight.OfVale.Shine(room, At(960f, 549f), size: 1f, toEast: false, out _);
        Show(room, "prop/banner", At(520f, 280f), SortingLayers.WallMarks);
        Show(room, "prop/banner", At(1420f, 280f), SortingLayers.WallMarks);
        foreach (var (x, y) in new[] { (375f, 453f), (630f, 743f), (1320f, 753f) })
            DungeonRoomObject_WallTorch.Hang(room, At(x, y - 26f), zone.sceneries[0]);

        // This is the exact middle of the ember block "c" in the third row. Order 12 puts the glow
        // over the blocks but under the lips of ash, which have 20.
        var crack = Show(room, "fx/glow", At(1610f, 220f), SortingLayers.Block, 12);
        crack.Blend = Blend.Additive;
        crack.Tint = Color.Hex("#ff5418").WithAlpha(0.95f);
        crack.Object.LocalScale = new Vector2(1.15f);
        crack.Object.Add(new Flicker { Brightness = 0.3f });

        // Height 869 is the floor here: the tenth row begins at -30 + 9 * 100 = 870.
        Light(Show(room, "prop/statue_demon", At(355f, 869f), SortingLayers.RoomBack, 10), 0.6f, 0.8f);
        Light(Show(room, "prop/candle", At(915f, 869f), SortingLayers.RoomBack, 10), 0.4f, 0.7f);
        Show(room, "prop/door_frame", At(1570f, 670f), SortingLayers.Door);
        // Squeezed to 17 percent of its width, the leaf looks swung open.
        Show(room, "prop/door_leaf", At(1549f, 670f), SortingLayers.Door, 2).Object.LocalScale = new Vector2(0.17f, 1f);
        Lights.AddGlow(room, At(1580f, 645f), 0.75f, Color.Hex("#ff7a3a").WithAlpha(0.4f), SortingLayers.Door, 1);
        // The spikes stand in the two open cells of the tenth row, one in the middle of each, on
        // rock that begins at 970.
        Show(room, "prop/trap_spikes", At(1010f, 971f), SortingLayers.RoomFront);
        Show(room, "prop/trap_spikes", At(1110f, 971f), SortingLayers.RoomFront);
        BuildChest(room, At(1270f, 869f));

        static void Light(Sprite thing, float flame, float glow) => Flames.Add(thing.Object, thing.SortingLayer, thing.SortingOrder + 2, flame, glow);
    }

    private static void BuildChest(SceneObject room, Vector2 at)
    {
        var chest = Show(room, "prop/chest_body", at, SortingLayers.RoomFront, 3);
        // The socket is given in pixels, 100 to a unit. The chest's picture must have "at-lid", or
        // this throws.
        var lid = chest.Picture!.Socket("at-lid")!.Value / 100f;
        // Order 2 puts the open lid behind the body at 3 and before the glow and the rays at 1.
        Show(chest.Object, "prop/chest_lid", lid, SortingLayers.RoomFront, 2).Object.LocalAngle = 62f;
        Lights.AddGlow(chest.Object, new Vector2(0f, 0.6f), 1.5f, Color.Hex("#ffb040").WithAlpha(0.8f), SortingLayers.RoomFront, 1);
        new SceneObject("rays", chest.Object) { LocalPosition = new Vector2(0f, 0.5f) }
            .Add(new ParticleSystem { Recipe = ParticleRecipe.Get("chestOpenRays"), Rate = 6f, SortingLayer = SortingLayers.RoomFront, SortingOrder = 1 });
        new SceneObject("sparkles", chest.Object) { LocalPosition = new Vector2(0f, 0.8f) }
            .Add(new ParticleSystem { Recipe = ParticleRecipe.Get("idleSparkles"), SortingLayer = SortingLayers.WorldEffects });
    }
}
