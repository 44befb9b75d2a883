namespace Cindervale;

// The blocks around the open cells: all that one bumps into. Behind them lies the mass.
public sealed partial class DungeonRoom
{
    private const int RarePieceDistance = 7; // cells; two carved stones in one view look like a pattern

    /// <summary>Each room has two of them, and the next one two others. The first and the third shine.</summary>
    public const string RareBlocks = "cdfge";

    private static readonly Color skirtingLight = Grey(0.7f), wallLight = Grey(0.85f), outerFade = Color.White.WithAlpha(0.25f);

    private readonly List<SpriteMask> rockMasks = [];
    private readonly List<(Vector2 Cell, bool IsFirst)> rareBlocks = [];
    private readonly List<Vector2> glowingBlocks = [];
    private readonly Dictionary<Vector2, byte> waysOut = []; // open cells behind the mouths of corridors, and how deep in the dark they lie
    private RoomPieces lips = null!;
    private Picture rockMask = null!;

    private static Color Grey(float light) => new(light, light, light);

    private void MakeRock()
    {
        MakeMass();
        buried = new RoomPieces(new SceneObject("Buried", shape), SortingLayers.Block, -1);
        lips = new RoomPieces(new SceneObject("Lips", shape), SortingLayers.Block, 20);
        rockMask = new Picture("rock", Texture.White, new Vector2(Scale * 100f));
    }

    private void DrawRock()
    {
        var (plain, second) = scenery.Blocks is { } set ? (scenery.GetTile($"tile/block_{set}_a"), scenery.GetTile($"tile/block_{set}_b")) : default;
        rareBlocks.Clear();
        glowingBlocks.Clear();
        FindWaysOut();
        foreach (var cell in blockVectors)
        {
            char? rare = IsInLight(cell) ? ChooseRareBlock(cell) : null;
            var picture = rare != null ? scenery.GetTile($"tile/block_{skin!.tileSet}_{rare}") : Chance(cell, 2) < 50 ? plain : second;
            if (picture == null)
            {
                PlaceCrags(cell);
                continue;
            }

            blocks.Place(picture, CornerOf(cell)).FlipX = false;
            if (rare is 'c' or 'f' && skin!.glowOfBrightBlocks != null)
                glowingBlocks.Add(cell);
        }

        blocks.End();
    }

    /// <summary>Nobody has hewn this rock: boulders lie wherever it ends, and it goes on behind them. Those on top hide the others.</summary>
    private void PlaceCrags(Vector2 cell)
    {
        string variant = Chance(cell, 2) < 50 ? "a" : "b";
        var corner = CornerOf(cell);
        if (IsOpen(cell + west))
            Place("side", corner);
        if (IsOpen(cell + east))
            Place("side", corner.PlusX(Scale), flip: true);
        if (IsOpen(cell + south))
            Place("ceiling", corner);
        if (IsOpen(cell + north))
            Place("floor", corner);

        void Place(string side, Vector2 at, bool flip = false) => blocks.Place(scenery.GetTile($"tile/crag_{side}_{variant}"), at).FlipX = flip;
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

    private bool IsInLight(Vector2 block) => IsLit(block + north) || IsLit(block + east) || IsLit(block + south) || IsLit(block + west);
    private bool IsLit(Vector2 cell) => IsOpen(cell) && !waysOut.ContainsKey(cell);

    /// <summary>Of the two that this room has, the one that is further away from its like; null for most cells.</summary>
    private char? ChooseRareBlock(Vector2 cell)
    {
        if (Chance(cell, 4) >= 15)
            return null;
        var toNearest = (First: float.PositiveInfinity, Second: float.PositiveInfinity);
        foreach (var (other, isOtherFirst) in rareBlocks)
        {
            var away = Vector2.Abs(other - cell);
            float distance = MathF.Max(away.X, away.Y);
            if (distance < RarePieceDistance)
                return null;
            if (isOtherFirst)
                toNearest.First = MathF.Min(toNearest.First, distance);
            else
                toNearest.Second = MathF.Min(toNearest.Second, distance);
        }

        bool isFirst = toNearest.First >= toNearest.Second;
        rareBlocks.Add((cell, isFirst));
        return RareBlocks[(NumberOfLook * 2 + (isFirst ? 0 : 1)) % RareBlocks.Length];
    }

    private (Vector2 Min, Vector2 Max) FindOutermostCells()
    {
        if (finalWallVectors.Count == 0)
            return (Vector2.Zero, -Vector2.UnitY); // nothing but rock
        var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        foreach (var cell in finalWallVectors)
            (min, max) = (Vector2.Min(min, cell), Vector2.Max(max, cell));
        return (min, max);
    }

    /// <summary>
    /// Masks everything that is not open, for light that shall fall on rock only and for what drifts through the air: one mask for each run of cells in a row.
    /// </summary>
    private void MaskRock()
    {
        const float Beyond = 50f; // cells; further than anybody sees

        var (min, max) = FindOutermostCells();
        int used = 0;
        // The menu shows a place of its own, far away.
        mass.Area = shade.Area = new Box((min - new Vector2(Beyond)) * Scale, (max + new Vector2(Beyond)) * Scale);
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
