namespace Cindervale;

// What masons and time have left in the rock: low relief, never an opening, for nobody gets there.
public sealed partial class DungeonRoom
{
    private const float BetweenBuried = 1f; // cells
    private const float BetweenEqualBuried = 14f; // nearly the width of a view
    private const int BuryChance = 20; // percent, or all of them would begin at the same edge
    private const int LooseBlocks = 35;
    private const float SizeOfGiant = 1.4f;
    private const float SizeOfOthers = 0.8f; // of the real things: whatever is as large as a hall would look like one
    private const float FaintestBuried = 0.7f, ClearestBuried = 0.9f; // beside the way, where light falls on the rock, and in its depth
    private const float DepthOfFaintest = 1f, DepthOfClearest = 2f; // cells
    private const float FarthestGiant = 12f; // cells
    private const float StoneAround = 0.8f; // cells
    private const int WidestGap = 2; // cells
    private static readonly Color lightOfLoose = Grey(0.72f); // between the blocks at the edge and the mass

    private readonly List<(Box Area, Picture Picture)> buriedThings = []; // in cells
    private readonly HashSet<Vector2> looseBlocks = [];
    private RoomPieces buried = null!;

    /// <summary>Beside the room, wherever the mass is thick enough. In each room another one has the first choice.</summary>
    private void Bury()
    {
        buriedThings.Clear();
        buried.Begin();
        looseBlocks.Clear();
        CloseGaps();
        BuryGiant(Scenery.GetRelief(skin!.buried[NumberOfLook % skin.buried.Length]));
        // At first here and there beside the room, then wherever there is still space, and at last behind those, or large masses would look empty.
        foreach (var (chance, depth) in (ReadOnlySpan<(int, float)>)[(BuryChance, 0f), (100, 0f), (100, DepthOfClearest)])
        {
            for (int i = 0; i < skin!.buried.Length; i++)
                Bury(Scenery.GetRelief(skin.buried[(i + 2 * NumberOfLook) % skin.buried.Length]), chance, depth);
        }

        LoosenEdge();
        CloseGaps();
        buried.End();
    }

    /// <summary>One of them is huge, and lies as near to where the party comes in as it finds room.</summary>
    private void BuryGiant(Picture picture)
    {
        var size = picture.WorldSize / Scale * SizeOfGiant;
        float half = MathF.Min(size.X, size.Y) * 0.5f;
        var (entrance, nearest, place) = (FindEntrance(), FarthestGiant, default(Vector2?));
        for (int i = 0; i < depthColumns * depthRows; i++)
        {
            if (depths[i] < half)
                continue;
            var cell = firstDepth + new Vector2(i % depthColumns, i / depthColumns);
            float distance = Vector2.Distance(cell, entrance);
            if (distance < nearest && IsAllRock(Box.Around(cell, size)))
                (nearest, place) = (distance, cell);
        }

        if (place is not { } middle)
            return;
        buriedThings.Add((Box.Around(middle, size), picture));
        Engrave(picture, middle, SizeOfGiant).FlipX = false;
    }

    /// <summary>Some cells into the room: the eye leans there.</summary>
    private Vector2 FindEntrance()
    {
        foreach (var roomObject in instantiatedDungeonRoomObjects)
        {
            if (roomObject.id == DungeonRoomObjectID.CorridorWest)
                return roomObject.spawnVector.PlusX(5f);
        }

        return Vector2.Zero;
    }

    /// <param name="depth">How much rock lies at least between it and the room.</param>
    private void Bury(Picture picture, int chance, float depth)
    {
        var size = picture.WorldSize / Scale * SizeOfOthers;
        float nearest = depth + MathF.Min(size.X, size.Y) * 0.5f, farthest = depth + MathF.Max(size.X, size.Y) * 0.5f + 1.5f;
        for (int i = 0; i < depthColumns * depthRows; i++)
        {
            if (depths[i] < nearest || depths[i] > farthest)
                continue;
            var cell = firstDepth + new Vector2(i % depthColumns, i / depthColumns);
            var area = Box.Around(cell, size);
            if (Chance(cell, 8) >= chance || !IsFarFromOthers(area, picture) || !IsAllRock(area))
                continue;
            buriedThings.Add((area, picture));
            Engrave(picture, cell, SizeOfOthers).FlipX = Chance(cell, 9) < 50;
        }
    }

    /// <summary>Nothing in the rock outshines the way: the nearer to it, the fainter.</summary>
    private Sprite Engrave(Picture picture, Vector2 cell, float size)
    {
        var (reach, corner) = (picture.WorldSize / Scale * size * 0.5f, cell + Vector2.One); // the nearest one of each point
        float depth = DepthOfClearest;
        foreach (var side in (ReadOnlySpan<Vector2>)[north, east, south, west])
            depth = MathF.Min(depth, DepthAt(corner + side * reach));
        float clearness = MathF.Max(0f, depth - DepthOfFaintest) / (DepthOfClearest - DepthOfFaintest);
        var piece = PlaceInMass(picture, cell * Scale, scenery.Tint.WithAlpha(float.Lerp(FaintestBuried, ClearestBuried, clearness)));
        piece.Object.LocalScale = new Vector2(size);
        return piece;
    }

    /// <summary>Whole stone lies around it: what blocks cut off would look like a hole between them.</summary>
    private bool IsAllRock(Box area)
    {
        area = area.Enlarged(StoneAround);
        for (float x = MathF.Ceiling(area.Min.X + 0.5f); x <= area.Max.X + 0.5f; x++)
        {
            for (float y = MathF.Ceiling(area.Min.Y + 0.5f); y <= area.Max.Y + 0.5f; y++)
            {
                if (DepthAt(new Vector2(x, y)) < 1f || looseBlocks.Contains(new Vector2(x, y)))
                    return false;
            }
        }

        return true;
    }

    private bool IsFarFromOthers(Box area, Picture picture)
    {
        foreach (var other in buriedThings)
        {
            if (other.Area.Enlarged(BetweenBuried).Overlaps(area)
                || other.Picture == picture && Vector2.Distance(other.Area.Centre, area.Centre) < BetweenEqualBuried)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>A second row of two blocks here and there, or the ways would look like pipes. One alone would look lost.</summary>
    private void LoosenEdge()
    {
        if (scenery.Blocks == null)
            return;
        foreach (var block in blockVectors)
        {
            foreach (var side in (ReadOnlySpan<Vector2>)[north, east, south, west])
            {
                var (cell, along) = (block + side, new Vector2(MathF.Abs(side.Y), MathF.Abs(side.X)));
                var first = along.X > 0f ? cell with { X = Even(cell.X) } : cell with { Y = Even(cell.Y) };
                if (Chance(first, 10) < LooseBlocks && MayLieLoose(first, side) && MayLieLoose(first + along, side))
                {
                    PlaceLoose(first);
                    PlaceLoose(first + along);
                }
            }
        }

        static float Even(float number) => MathF.Floor(number * 0.5f) * 2f;
    }

    /// <summary>Thin rock is hewn all through: a dark gap between two rows of blocks would look like one more way.</summary>
    private void CloseGaps()
    {
        if (scenery.Blocks == null)
            return;
        foreach (var block in blockVectors)
        {
            foreach (var side in (ReadOnlySpan<Vector2>)[north, east, south, west])
            {
                var first = block + side;
                while (looseBlocks.Contains(first))
                    first += side;
                int width = 0;
                while (width <= WidestGap && IsMass(first + side * width))
                    width++;
                for (int i = 0; width <= WidestGap && i < width; i++)
                    PlaceLoose(first + side * i);
            }
        }
    }

    private void PlaceLoose(Vector2 cell)
    {
        if (looseBlocks.Add(cell))
            PlaceInMass(scenery.GetTile($"tile/block_{scenery.Blocks}_{(Chance(cell, 2) < 50 ? "a" : "b")}"), CornerOf(cell), lightOfLoose).FlipX = false;
    }

    /// <summary>No block lies there, not even for the eye.</summary>
    private bool IsMass(Vector2 cell) => IsFree(cell) && !looseBlocks.Contains(cell);

    private bool MayLieLoose(Vector2 cell, Vector2 side) => IsFree(cell) && IsBlock(cell - side) && !IsBuried(cell);

    private bool IsBuried(Vector2 cell)
    {
        var near = Box.Around(cell, new Vector2(2f * BetweenBuried));
        foreach (var thing in buriedThings)
        {
            if (thing.Area.Overlaps(near))
                return true;
        }

        return false;
    }

    private Sprite PlaceInMass(Picture picture, Vector2 at, Color tint)
    {
        var piece = buried.Place(picture, at);
        piece.Tint = tint;
        piece.OnlyInsideMasks = true;
        return piece;
    }
}
