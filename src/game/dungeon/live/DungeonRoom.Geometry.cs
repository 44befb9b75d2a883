/*
 * Turns a room's record and its room objects into two sets of cells, finalWallVectors and
 * blockVectors, then builds the colliders and places the pictures of rock and walls from them.
 * MakeGeometry has to run first, since it makes the colliders and piece holders that the rest
 * fills. CreateBlockVectorsAndBlocks comes next, because the other Create methods only read the
 * two sets. Cells become positions when multiplied by Scale. A drawing pass calls Begin on its
 * pieces, places what the neighbours of each cell ask for, and closes with End.
 */
namespace Cindervale;

// Everything that follows from the open cells alone: what is solid, and how rock and walls look.
public sealed partial class DungeonRoom
{
    private const float TallBlock = 2.5f; // nothing that is pushed hard slips out through the lowest blocks

    /// <summary>Clockwise from the north. Blocks are made in this order.</summary>
    private static readonly Vector2[] vectorOffsets = [new(0, 1), new(1, 1), new(1, 0), new(1, -1), new(0, -1), new(-1, -1), new(-1, 0), new(-1, 1)];

    /// <summary>
    /// Steps of one cell for lookups in the sets. The fades also add them to scaled positions,
    /// where they shift by one unit, not by one cell.
    /// </summary>
    private static readonly Vector2 north = new(0, 1), east = new(1, 0), south = new(0, -1), west = new(-1, 0);

    /// <summary>The open cells: those of the record, and those that room objects need.</summary>
    public readonly OrderedSet<Vector2> finalWallVectors = new();

    /// <summary>The cells around them. Whatever is in neither set is free.</summary>
    public readonly OrderedSet<Vector2> blockVectors = new();

    /// <summary>All blocks as one collider.</summary>
    [Own] public MergedBlocks compositeCollider_blocks = null!;

    /// <summary>The open cells as one trigger: whoever is in it is in the room.</summary>
    [Own] public MergedBlocks wallArea = null!;

    private RoomPieces blocks = null!, walls = null!, wallFades = null!, wallFadeCorners = null!, outerBlockFades = null!, outerBlockCornerFades = null!,
        skirtingObjects = null!;

    private void MakeGeometry()
    {
        compositeCollider_blocks = new SceneObject("Blocks", shape) { Layer = Layer.Block }.Add(new MergedBlocks());
        wallArea = new SceneObject("Area", shape) { Layer = Layer.WallDecal }.Add(new MergedBlocks { IsTrigger = true });
        blocks = new RoomPieces(Container("BlockPieces"), SortingLayers.Block);
        walls = new RoomPieces(Container("Walls"), SortingLayers.Wall);
        wallFades = new RoomPieces(Container("WallFades"), SortingLayers.BlockFade);
        wallFadeCorners = new RoomPieces(Container("WallFadeCorners"), SortingLayers.BlockFade);
        outerBlockFades = new RoomPieces(Container("OuterBlockFades"), SortingLayers.Block, 2);
        outerBlockCornerFades = new RoomPieces(Container("OuterBlockCornerFades"), SortingLayers.Block, 2);
        skirtingObjects = new RoomPieces(Container("Skirtings"), SortingLayers.Wall, 1);
        MakeRock();
        MakeLandmarks();

        SceneObject Container(string name) => new(name, shape);
    }

    /// <summary>
    /// Blocks are counted by cells, the others by their pieces. Landmarks, lips and lit faces are
    /// left out.
    /// </summary>
    public (int Blocks, int Walls, int WallFades, int WallFadeCorners, int OuterFades, int OuterCornerFades, int Skirtings) TotalPieces =>
        (blockVectors.Count, walls.Count,
            wallFades.Count, wallFadeCorners.Count, outerBlockFades.Count, outerBlockCornerFades.Count, skirtingObjects.Count);

    private bool IsOpen(Vector2 cell) => finalWallVectors.Contains(cell);
    private bool IsBlock(Vector2 cell) => blockVectors.Contains(cell);
    /// <summary>
    /// The answer changes while blocks are being made: a cell that becomes a block later in the
    /// loop still counts as free.
    /// </summary>
    private bool IsFree(Vector2 cell) => !IsBlock(cell) && !IsOpen(cell);

    #region What is solid

    private void CreateBlockVectorsAndBlocks(DungeonRoomStruct room)
    {
        blockVectors.Clear();
        finalWallVectors.Clear();
        foreach (var cell in room.wallVectors)
            finalWallVectors.Add(cell);
        // Room objects have to be in the list by now. A cell named by both the record and an
        // object is kept once.
        foreach (var roomObject in instantiatedDungeonRoomObjects)
        {
            if (roomObject.addToFinalWallVectors)
                finalWallVectors.Add(roomObject.spawnVector);
            foreach (var cell in roomObject.ExtraWallVectors)
                finalWallVectors.Add(cell);
        }

        compositeCollider_blocks.Clear();
        wallArea.Clear();
        blocks.Begin();
        // The open cells must be complete before the first block is made, or a block could take a
        // cell that is opened afterwards. A lone open cell gets eight blocks; two side by side
        // share some and get ten.
        foreach (var cell in finalWallVectors)
        {
            wallArea.Add(Box.Around(cell * Scale, new Vector2(Scale)));
            foreach (var offset in vectorOffsets)
                CreateBlockAtVectorIfNeeded(cell + offset);
        }

        DrawRock();
        wallArea.Build();
        GenerateBlockGeometry();
    }

    private void CreateBlockAtVectorIfNeeded(Vector2 cell)
    {
        if (!IsFree(cell))
            return;
        blockVectors.Add(cell);
        // Depends on the order of vectorOffsets. Around a lone open cell, the block to the east
        // finds nothing below it yet and becomes tall, although the south-east one follows; the
        // block to the west comes after the south-west one and gets only Scale.
        float height = IsFree(cell + south) ? TallBlock : Scale;
        // The middle of the upper edge. The box hangs from it, so a tall block grows downwards
        // only and its top stays level with the others.
        var top = cell * Scale + new Vector2(0f, Scale * 0.5f);
        compositeCollider_blocks.Add(Box.Around(top - new Vector2(0f, height * 0.5f), new Vector2(Scale, height)));
    }

    /// <summary>Queries see the new walls in the next line.</summary>
    public void GenerateBlockGeometry() => compositeCollider_blocks.Build();

    /// <summary>Null for ordinary rock.</summary>
    public void SetPhysicsMaterial(PhysicsMaterial? material) => compositeCollider_blocks.Material = material;

    #endregion
    #region Walls and their shades

    private void CreateWallDecals()
    {
        var (plain, second, third) =
            (scenery.GetTile($"tile/wall_{scenery.Wall}_a"), scenery.GetTile($"tile/wall_{scenery.Wall}_b"), scenery.GetTile($"tile/wall_{scenery.Wall}_c"));
        // WallLightAt measures from litCorner, so the corner has to be found before the first tile
        // gets its tint.
        FindLitCorner();
        walls.Begin();
        // Of the hundred values, 0 to 51 give the first tile, 52 to 79 the second and 80 to 99 the
        // third: about 52, 28 and 20 percent.
        foreach (var cell in finalWallVectors)
            walls.Place(Chance(cell, 1) switch { < 52 => plain, < 80 => second, _ => third }, CornerOf(cell)).Tint = WallLightAt(cell);
        walls.End();
    }

    private void CreateWallFades()
    {
        var (fade, corner) = (Pictures.Get("fx/wall_fade"), Pictures.Get("fx/wall_fade_corner"));
        wallFades.Begin();
        wallFadeCorners.Begin();
        foreach (var block in blockVectors)
        {
            // A corner piece is for a block that juts into the room: with north, east and
            // north-east all open, it gets two straight fades and one corner. If the diagonal is
            // rock, the corner is left out.
            bool n = IsOpen(block + north), e = IsOpen(block + east), s = IsOpen(block + south), w = IsOpen(block + west);
            Fade(n, north, 180f);
            Corner(n && e, north + east, 270f);
            Fade(w, west, 270f);
            Corner(e && s, east + south, 180f);
            Fade(s, south, 0f);
            Corner(w && s, west + south, 90f);
            Fade(e, east, 90f);
            Corner(w && n, west + north, 0f);

            void Fade(bool isNeeded, Vector2 side, float angle)
            {
                if (isNeeded)
                    wallFades.Place(fade, block * Scale + side, angle);
            }

            void Corner(bool isNeeded, Vector2 side, float angle)
            {
                if (isNeeded && IsOpen(block + side))
                    wallFadeCorners.Place(corner, block * Scale + side, angle);
            }
        }

        wallFades.End();
        wallFadeCorners.End();
    }

    private void CreateOuterBlockFades()
    {
        var (fade, corner) = (Pictures.Get("fx/rock_fade"), Pictures.Get("fx/rock_fade_corner"));
        outerBlockFades.Begin();
        outerBlockCornerFades.Begin();
        foreach (var block in blockVectors)
        {
            // Only the fades are skipped: DrawMass and LightFaces below still run, and End still
            // closes both passes.
            if (scenery.Blocks == null)
                break; // boulders lie in the mass, and nothing parts them from it
            Fade(north, 0f);
            Fade(east, 270f);
            Fade(south, 180f);
            Fade(west, 90f);
            Corner(north, east, 90f);
            Corner(east, south, 0f);
            Corner(south, west, 270f);
            Corner(west, north, 180f);

            void Fade(Vector2 side, float angle)
            {
                if (IsFree(block + side))
                    outerBlockFades.Place(fade, block * Scale + side, angle).Tint = outerFade;
            }

            void Corner(Vector2 one, Vector2 other, float angle)
            {
                // The opposite of a jutting corner: if north and east are blocks and north-east is
                // free, the free cell sits in a bend of the rock, where this block has no straight
                // fade on either side.
                if (IsFree(block + one + other) && IsBlock(block + one) && IsBlock(block + other))
                    outerBlockCornerFades.Place(corner, block * Scale + one + other, angle).Tint = outerFade;
            }
        }

        DrawMass();
        LightFaces();
        outerBlockFades.End();
        outerBlockCornerFades.End();
    }

    private void CreateSkirtings()
    {
        var (skirting, lip, lipEnd) = (scenery.GetTile($"tile/skirting_{scenery.Wall}"), skin!.GetPicture(skin.lip), skin.GetPicture(skin.lip + "_end"));
        skirtingObjects.Begin();
        lips.Begin();
        foreach (var block in blockVectors)
        {
            if (!IsOpen(block + north))
                continue;
            var corner = CornerOf(block);
            skirtingObjects.Place(skirting, corner).Tint = skirtingLight;
            lips.Place(lip, corner).FlipX = false;
            // The lip ends only where the cell beside the block and the one above that are both
            // open. The west end uses the same picture, mirrored, at the block's own corner.
            if (IsOpen(block + east) && IsOpen(block + east + north))
                lips.Place(lipEnd, corner + new Vector2(Scale, 0f)).FlipX = false;
            if (IsOpen(block + west) && IsOpen(block + west + north))
                lips.Place(lipEnd, corner).FlipX = true;
        }

        skirtingObjects.End();
        lips.End();
    }

    /// <summary>Tiles hang from their upper left corner.</summary>
    private static Vector2 CornerOf(Vector2 cell) => cell * Scale + new Vector2(-Scale, Scale) * 0.5f;

    /// <summary>0 to 99, always the same for a cell: a room looks the same whenever it is entered, and costs no seed a draw.</summary>
    private static int Chance(Vector2 cell, int salt)
    {
        // Cell and salt go into one number, so two questions about the same cell need different
        // salts, or they get the same answer. Being unsigned, it leaves no negative remainder.
        uint mixed = (uint)((int)cell.X * 73856093 ^ (int)cell.Y * 19349663 ^ salt * 83492791);
        mixed = (mixed ^ mixed >> 13) * 0x5bd1e995;
        return (int)((mixed ^ mixed >> 15) % 100);
    }

    #endregion
}
