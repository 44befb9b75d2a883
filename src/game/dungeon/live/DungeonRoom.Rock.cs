namespace Cindervale;

// Rock goes on behind its first blocks and sinks into the night.
public sealed partial class DungeonRoom
{
    private const int RarePieceDistance = 6; // cells; two carved stones in one view look like a pattern

    private static readonly Color wallLight = Grey(0.75f), skirtingLight = Grey(0.8f), outerFade = Color.White.WithAlpha(0.4f);

    /// <summary>
    /// By how many blocks away the room is. The second step is that of corners; behind them the night shows through, but the rock never ends, and never turns
    /// black: a room lies in something.
    /// </summary>
    private static readonly Color[] rockLight =
        [Grey(1f), Grey(0.82f), Color.White.WithAlpha(0.46f), Color.White.WithAlpha(0.27f), Color.White.WithAlpha(0.2f)];

    private readonly List<SpriteMask> rockMasks = [];
    private readonly List<Vector2> rareBlocks = [], glowingBlocks = [];
    private readonly OrderedMap<Vector2, byte> rockDepths = new(); // steps of the light; what is not listed lies deeper
    private readonly Dictionary<Vector2, byte> waysOut = []; // open cells behind the mouths of corridors, and how deep in the dark they lie
    private RoomPieces lips = null!;
    private Picture? farPicture, farPicture_second;
    private Picture rockMask = null!;
    private TileField farRock = null!;

    private static Color Grey(float light) => new(light, light, light);

    private void MakeRock()
    {
        farRock = new SceneObject("FarRock", shape)
            .Add(new TileField { SortingLayer = SortingLayers.Block, SortingOrder = -1, TileSize = Scale, TileAt = FarRockAt });
        lips = new RoomPieces(new SceneObject("Lips", shape), SortingLayers.Block, 20);
        rockMask = new Picture("rock", Texture.White, new Vector2(Scale * 100f));
    }

    private void DrawRock()
    {
        string name = $"tile/block_{skin!.tileSet}_";
        var (plain, second, bright, carved) =
            (skin.GetPicture(name + "a"), skin.GetPicture(name + "b"), skin.GetPicture(name + "c"), skin.GetPicture(name + "d"));
        rareBlocks.Clear();
        glowingBlocks.Clear();
        rockDepths.Clear();
        FindWaysOut();
        foreach (var cell in blockVectors)
        {
            byte depth = DepthOfBlock(cell);
            var picture = depth > 0 || !TakesRarePiece(cell) ? Plain(cell) : Chance(cell, 3) < 70 ? bright : carved;
            blocks.Place(picture, CornerOf(cell)).Tint = rockLight[depth];
            if (picture == bright && skin.glowOfBrightBlocks != null)
                glowingBlocks.Add(cell);
            rockDepths.TryAdd(cell, depth);
        }

        blocks.End();

        Picture Plain(Vector2 cell) => Chance(cell, 2) < 50 ? plain : second;
    }

    /// <summary>Where the party comes from and goes to lies in the dark, and so does the rock around it: the eye shall go into the room.</summary>
    private void FindWaysOut()
    {
        waysOut.Clear();
        foreach (var roomObject in instantiatedDungeonRoomObjects)
        {
            byte depth = 0;
            if (roomObject is DungeonRoomObject_Corridor corridor)
            {
                foreach (var cell in corridor.ExtraWallVectors)
                    waysOut.TryAdd(cell, ++depth);
            }
            else if (roomObject.id == DungeonRoomObjectID.HomeRoomMysteryCorridorParticles)
            {
                for (float x = 2f; x >= 0f; x--)
                    waysOut.TryAdd(roomObject.spawnVector.PlusX(x), ++depth);
            }
        }
    }

    private byte DepthOfBlock(Vector2 block)
    {
        int least = rockLight.Length - 1;
        foreach (var offset in vectorOffsets)
        {
            var cell = block + offset;
            if (IsOpen(cell))
                least = Math.Min(least, waysOut.GetValueOrDefault(cell) + (offset.X != 0f && offset.Y != 0f ? 1 : 0));
        }

        return (byte)least;
    }

    private void DrawFarRock()
    {
        (farPicture, farPicture_second) = (skin!.GetPicture($"tile/block_{skin.tileSet}_a"), skin.GetPicture($"tile/block_{skin.tileSet}_b"));
        for (byte ring = 2; ring < rockLight.Length; ring++)
        {
            for (int i = 0, known = rockDepths.Count; i < known; i++)
            {
                var (block, depth) = rockDepths.At(i);
                if (depth >= ring)
                    continue;
                foreach (var offset in vectorOffsets)
                {
                    if (!IsOpen(block + offset))
                        rockDepths.TryAdd(block + offset, ring);
                }
            }
        }

        MaskRock();
    }

    private (Picture?, Color) FarRockAt(Vector2 cell)
    {
        if (farPicture == null || IsOpen(cell) || IsBlock(cell))
            return default;
        int depth = rockDepths.TryGetValue(cell, out byte known) ? known : rockLight.Length - 1;
        return (Chance(cell, 2) < 50 ? farPicture : farPicture_second, rockLight[depth]);
    }

    private bool TakesRarePiece(Vector2 cell)
    {
        if (Chance(cell, 4) >= 15)
            return false;
        foreach (var other in rareBlocks)
        {
            var away = Vector2.Abs(other - cell);
            if (MathF.Max(away.X, away.Y) < RarePieceDistance)
                return false;
        }

        rareBlocks.Add(cell);
        return true;
    }

    /// <summary>
    /// Masks everything that is not open, for light that shall fall on rock only and for what drifts through the air: one mask for each run of cells in a row.
    /// </summary>
    private void MaskRock()
    {
        const float Beyond = 50f; // cells; further than anybody sees

        var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        foreach (var cell in finalWallVectors)
            (min, max) = (Vector2.Min(min, cell), Vector2.Max(max, cell));
        int used = 0;
        if (finalWallVectors.Count == 0)
            (min, max) = (Vector2.Zero, -Vector2.UnitY); // nothing but rock
        farRock.Area = new Box((min - new Vector2(Beyond)) * Scale, (max + new Vector2(Beyond)) * Scale); // the menu shows a place of its own, far away
        Mask(min.X - Beyond, max.X + Beyond, max.Y + 1f, max.Y + Beyond);
        Mask(min.X - Beyond, max.X + Beyond, min.Y - Beyond, min.Y - 1f);
        for (float y = min.Y; y <= max.Y; y++)
        {
            float from = min.X - Beyond;
            for (float x = min.X; x <= max.X; x++)
            {
                if (!IsOpen(new Vector2(x, y)))
                    continue;
                if (from < x)
                    Mask(from, x - 1f, y, y);
                from = x + 1f;
            }

            Mask(from, max.X + Beyond, y, y);
        }

        for (; used < rockMasks.Count; used++)
            rockMasks[used].Object.Active = false;

        void Mask(float fromX, float toX, float fromY, float toY)
        {
            if (used == rockMasks.Count)
                rockMasks.Add(new SceneObject("Mask", shape, active: false).Add(new SpriteMask { Picture = rockMask }));
            var mask = rockMasks[used++].Object;
            mask.SetLocalPlacement(new Vector2(fromX + toX, fromY + toY) * 0.5f * Scale, 0f, new Vector2(toX - fromX + 1f, toY - fromY + 1f));
            mask.Active = true;
        }
    }
}
