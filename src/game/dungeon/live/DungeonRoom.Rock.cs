namespace Cindervale;

// Rock goes on behind its first blocks and sinks into the night.
public sealed partial class DungeonRoom
{
    private const int RarePieceDistance = 6; // cells; two carved stones in one view look like a pattern

    private static readonly Color wallLight = Grey(0.75f), skirtingLight = Grey(0.8f), outerFade = Color.White.WithAlpha(0.4f);

    /// <summary>By how many blocks away the room is. The second step is that of corners; behind them rock grows thin, and the night shows through.</summary>
    private static readonly Color[] rockLight =
        [Grey(1f), Grey(0.82f), Color.White.WithAlpha(0.42f), Color.White.WithAlpha(0.23f), Color.White.WithAlpha(0.12f), Color.White.WithAlpha(0.05f)];

    private readonly List<SpriteMask> rockMasks = [];
    private readonly List<Vector2> rareBlocks = [], glowingBlocks = [];
    private readonly OrderedSet<Vector2> farRock = new();
    private RoomPieces lips = null!, farBlocks = null!;
    private Picture rockMask = null!;

    private static Color Grey(float light) => new(light, light, light);

    private void MakeRock()
    {
        farBlocks = new RoomPieces(new SceneObject("FarBlocks", shape), SortingLayers.Block);
        lips = new RoomPieces(new SceneObject("Lips", shape), SortingLayers.Block, 20);
        rockMask = new Picture("rock", Texture.White, new Vector2(Scale * 100f));
    }

    private void DrawRock()
    {
        string name = $"tile/block_{skin!.tileSet}_";
        var (plain, second, bright, carved) = (skin.GetPicture(name + "a"), skin.GetPicture(name + "b"), skin.GetPicture(name + "c"), skin.GetPicture(name + "d"));
        rareBlocks.Clear();
        glowingBlocks.Clear();
        farRock.Clear();
        foreach (var cell in blockVectors)
        {
            bool isCorner = !IsOpen(cell + north) && !IsOpen(cell + east) && !IsOpen(cell + south) && !IsOpen(cell + west);
            var picture = isCorner || !TakesRarePiece(cell) ? Plain(cell) : Chance(cell, 3) < 70 ? bright : carved;
            blocks.Place(picture, CornerOf(cell)).Tint = rockLight[isCorner ? 1 : 0];
            if (picture == bright && skin.glowOfBrightBlocks != null)
                glowingBlocks.Add(cell);
            farRock.Add(cell);
        }

        blocks.End();

        Picture Plain(Vector2 cell) => Chance(cell, 2) < 50 ? plain : second;
    }

    private void DrawFarRock()
    {
        var (plain, second) = (skin!.GetPicture($"tile/block_{skin.tileSet}_a"), skin.GetPicture($"tile/block_{skin.tileSet}_b"));
        farBlocks.Begin();
        for (int ring = 2, from = 0; ring < rockLight.Length; ring++)
        {
            int until = farRock.Count;
            for (; from < until; from++)
            {
                foreach (var offset in vectorOffsets)
                {
                    var cell = farRock.At(from) + offset;
                    if (!IsOpen(cell) && farRock.Add(cell))
                        farBlocks.Place(Chance(cell, 2) < 50 ? plain : second, CornerOf(cell)).Tint = rockLight[ring];
                }
            }
        }

        farBlocks.End();
        MaskRock();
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

    /// <summary>Torches light the rock where figures may stand before it, so their light keeps to these masks: one for each run of blocks in a row.</summary>
    private void MaskRock()
    {
        int used = 0;
        foreach (var cell in farRock)
        {
            if (farRock.Contains(cell + west))
                continue;
            int length = 1;
            while (farRock.Contains(cell + east * length))
                length++;
            if (used == rockMasks.Count)
                rockMasks.Add(new SceneObject("Mask", shape, active: false).Add(new SpriteMask { Picture = rockMask }));
            var mask = rockMasks[used++].Object;
            mask.SetLocalPlacement((cell + east * ((length - 1) * 0.5f)) * Scale, 0f, new Vector2(length, 1f));
            mask.Active = true;
        }

        for (; used < rockMasks.Count; used++)
            rockMasks[used].Object.Active = false;
    }
}
