namespace Cindervale;

// A hero beside thick rock would have half of the picture black: the eye leans to where the room is, and where foes come from.
public sealed partial class GameCamera
{
    private const float LeanPace = 1.2f; // part of the way for each second; slower than anybody walks
    private static readonly Vector2 farthestLean = new(4.5f, 1.6f); // units

    private Vector2 leanCell = new(float.NaN);
    private Vector2 openSide;

    private Vector2 WantedLean
    {
        get
        {
            if (mode != GameCameraMode.Default || targetCreature == null || !target.Exists() || !game.dungeonRoom.IsReady)
            {
                leanCell = new Vector2(float.NaN);
                return Vector2.Zero;
            }

            var cell = DungeonRoom.GetSnappedCell(target.Position);
            if (cell != leanCell)
                (leanCell, openSide) = (cell, Vector2.Clamp(game.dungeonRoom.MiddleOfOpenCellsAround(cell) - cell * DungeonRoom.Scale, -farthestLean, farthestLean));
            return openSide;
        }
    }
}
