namespace Cindervale;

// The keep is older than its rooms: halls, stairs and bones that were walled in show faintly in the rock. Nobody gets there.
public sealed partial class DungeonRoom
{
    private const float BetweenBuried = 1f; // cells
    private const float BetweenEqualBuried = 14f; // nearly the width of a view
    private const int BuryChance = 20; // percent, or all of them would begin at the same edge
    private const int LooseBlocks = 35;

    private static readonly Color buriedLight = Grey(0.85f);

    private readonly List<(Box Area, Picture Picture)> buriedThings = []; // in cells
    private RoomPieces buried = null!;

    /// <summary>Beside the room, wherever the mass is thick enough. Those that the look names first have the choice.</summary>
    private void Bury()
    {
        buriedThings.Clear();
        buried.Begin();
        foreach (int chance in (ReadOnlySpan<int>)[BuryChance, 100]) // at first here and there, then wherever there is still room
        {
            foreach (string name in skin!.buried)
                Bury(skin.GetPicture(name), chance);
        }

        LoosenEdge();
        buried.End();
    }

    private void Bury(Picture picture, int chance)
    {
        var size = picture.WorldSize / Scale;
        float nearest = MathF.Min(size.X, size.Y) * 0.5f, farthest = MathF.Max(size.X, size.Y) * 0.5f + 1.5f;
        for (int i = 0; i < depthColumns * depthRows; i++)
        {
            if (depths[i] < nearest || depths[i] > farthest)
                continue;
            var cell = firstDepth + new Vector2(i % depthColumns, i / depthColumns);
            var area = Box.Around(cell, size);
            if (Chance(cell, 8) >= chance || !IsAllRock(area) || !IsFarFromOthers(area, picture))
                continue;
            buriedThings.Add((area, picture));
            PlaceInMass(picture, cell * Scale, buriedLight).FlipX = Chance(cell, 9) < 50;
        }
    }

    /// <summary>Its rim may lie behind the first blocks.</summary>
    private bool IsAllRock(Box area)
    {
        for (float x = MathF.Ceiling(area.Min.X + 0.5f); x <= area.Max.X + 0.5f; x++)
        {
            for (float y = MathF.Ceiling(area.Min.Y + 0.5f); y <= area.Max.Y + 0.5f; y++)
            {
                if (DepthAt(new Vector2(x, y)) < 1f)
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

    /// <summary>A second block here and there, or the ways would look like pipes.</summary>
    private void LoosenEdge()
    {
        var (plain, second) = (skin!.GetPicture($"tile/block_{skin.tileSet}_a"), skin.GetPicture($"tile/block_{skin.tileSet}_b"));
        foreach (var block in blockVectors)
        {
            foreach (var side in (ReadOnlySpan<Vector2>)[north, east, south, west])
            {
                var cell = block + side;
                var pair = new Vector2(MathF.Floor(cell.X * 0.5f), cell.Y); // one alone looks lost
                if (IsFree(cell) && Chance(pair, 10) < LooseBlocks && IsFarFromOthers(Box.Around(cell, Vector2.Zero), plain))
                    PlaceInMass(Chance(cell, 2) < 50 ? plain : second, CornerOf(cell), Color.White).FlipX = false;
            }
        }
    }

    private Sprite PlaceInMass(Picture picture, Vector2 at, Color tint)
    {
        var piece = buried.Place(picture, at);
        piece.Tint = tint;
        piece.OnlyInsideMasks = true;
        return piece;
    }
}
