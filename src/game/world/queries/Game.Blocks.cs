namespace Cindervale;

// Where there are walls and traps.
public sealed partial class Game
{
    public bool HasBlockOnPoint(Vector2 point) => Physics.IsCovered(point, Layer.Block);
    public bool HasBlockOrTrapOnPoint(Vector2 point) => Physics.AtPoint(point, Layer.BlocksOrTraps).Any;
    public bool HasBlockInPath(Vector2 from, Vector2 to) => Physics.LineCast(from, to, Layer.Block_Bitmask).Any;
    public bool HasBlockOrTrapInPath(Vector2 from, Vector2 to) => Physics.LineCast(from, to, Layer.BlocksOrTraps).Any;
}
