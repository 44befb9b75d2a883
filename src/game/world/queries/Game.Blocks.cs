/*
 * Answers through Physics, at a point or along a straight line; two methods look at blocks alone,
 * the other two count traps as well.
 */
namespace Cindervale;

// Where there are walls and traps.
public sealed partial class Game
{
    public bool HasBlockOnPoint(Vector2 point) => Physics.IsCovered(point, Layer.Block);
    public int TotalBlocksOrTrapsOnPoint(Vector2 point) => Physics.AtPoint(point, Layer.BlocksOrTraps).Count;
    public int TotalBlocksInPath(Vector2 from, Vector2 to) => Physics.LineCast(from, to, Layer.Block_Bitmask).Count;
    public int TotalBlocksAndTrapsInPath(Vector2 from, Vector2 to) => Physics.LineCast(from, to, Layer.BlocksOrTraps).Count;
}
