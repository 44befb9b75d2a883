namespace Cindervale;

// Short searches for those who plan their way. Nothing here makes garbage.
public sealed partial class Game
{
    /// <summary>A block is two units wide; the next one above or below a point is found this far away.</summary>
    private const float NextBlock = 1.5f;

    /// <summary>No room is wider or higher; a search that gets there has left the room.</summary>
    private const int LongestSearch = 200;

    public bool HasWallBehind(Vector2 point) => Physics.IsCovered(point, Layer.WallDecal);

    /// <summary>In the open, and not in the rock, in a door or behind the walls.</summary>
    public bool IsInRoom(Vector2 point) => HasWallBehind(point) && !HasBlockOnPoint(point);

    public int TotalBlocksOrClingFixersOnPoint(Vector2 point) => Physics.AtPoint(point, Layer.BlocksOrClingFixers).Count;

    /// <summary>Where a line meets its first block; (0, 0) if there is none.</summary>
    public Vector2 GetBlockIntersectionFromLine(Vector2 a, Vector2 b) => Physics.LineCast(a, b, Layer.Block_Bitmask).First?.Point ?? Vector2.Zero;

    public bool PointHasBlocksAboveAndBelow(Vector2 point) => HasBlockOnPoint(point.PlusY(NextBlock)) && HasBlockOnPoint(point.PlusY(-NextBlock));

    /// <summary>Walks along a ceiling to the first opening in it.</summary>
    public Vector2? GetCeilingEntryPointToWalkTo(Vector2 start, Direction direction)
    {
        float step = StepTo(direction);
        for (int i = 0; i < LongestSearch && !HasBlockOnPoint(start); i++, start.X += step)
        {
            if (!HasBlockOnPoint(start.PlusY(NextBlock)))
                return start.PlusX(step);
        }

        return null;
    }

    /// <summary>Walks along a floor to the first place without one.</summary>
    public Vector2? GetOppositeLedgeToWalkTo(Vector2 start, Direction direction)
    {
        float step = StepTo(direction);
        for (int i = 0; i < LongestSearch && !HasBlockOnPoint(start); i++, start.X += step)
        {
            if (!HasBlockOnPoint(start.PlusY(-NextBlock)))
                return start;
        }

        return null;
    }

    /// <summary>Climbs a shaft to the first way out to a side.</summary>
    public Vector2? GetUpwardsLVacantLocation(Vector2 start)
    {
        for (int i = 0; i < LongestSearch; i++)
        {
            start.Y++;
            if (!IsVacant(start))
                return null;
            if (IsVacant(start.PlusX(NextBlock)) || IsVacant(start.PlusX(-NextBlock)))
                return start;
        }

        return null;
    }

    private static bool IsVacant(Vector2 point) => !Physics.AtPoint(point, Layer.BlocksOrTraps).Any;
    private static float StepTo(Direction direction) => direction == Direction.West ? -1f : 1f;

    /// <summary>The cell of the grid in which paths are found.</summary>
    public static Vector2 GetClosestVectorToPosition(Vector2 worldPosition) =>
        new(MathF.Round(worldPosition.X / 2f, MidpointRounding.ToEven), MathF.Round(worldPosition.Y / 2f, MidpointRounding.ToEven));
}
