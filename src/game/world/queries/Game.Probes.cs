namespace Cindervale;

// Short searches for those who plan their way. Nothing here makes garbage.
public sealed partial class Game
{
    public bool HasWallBehind(Vector2 point) => Physics.IsCovered(point, Layer.WallDecal);

    /// <summary>In the open, and not in the rock, in a door or behind the walls.</summary>
    public bool IsInRoom(Vector2 point) => HasWallBehind(point) && !HasBlockOnPoint(point);

    public int TotalBlocksOrClingFixersOnPoint(Vector2 point) => Physics.AtPoint(point, Layer.BlocksOrClingFixers).Count;

    /// <summary>The cell of the grid in which paths are found.</summary>
    public static Vector2 GetClosestVectorToPosition(Vector2 worldPosition) =>
        new(MathF.Round(worldPosition.X / 2f, MidpointRounding.ToEven), MathF.Round(worldPosition.Y / 2f, MidpointRounding.ToEven));
}
