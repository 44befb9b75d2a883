namespace Cindervale;

// Cheap questions about the walls and ledges around it; whoever leads a creature asks them every frame. In a room that leans, the places on the
// body lean with it.
public sealed partial class CreatureBody
{
    private const float JumpRoom = 3f; // units above the middle
    private const float StepAhead = 0.3f; // units

    private Vector2 Tilted(Vector2 pivot, Vector2 point) => point with { Y = RoomTilt.TiltedHeight(pivot, point, CurrentRoomTiltedAngle) };

    /// <summary>Friends walk through each other.</summary>
    public bool IsFacingSomethingSolid
    {
        get
        {
            var check = wallCheckPoint.Position;
            float height = eyePoint.Position.Y - check.Y;
            if (CurrentRoomTiltedAngle != 0f)
                height = MathF.Abs(height);
            var start = Tilted(new Vector2(CenterPointPosition.X, check.Y), check);
            foreach (var hit in Physics.LineCast(start, start + new Vector2(0f, height), Layer.SolidForWalking))
            {
                if (!(IsFoeOnFoot && hit.Collider.Creature is { body.IsFoeOnFoot: true }))
                    return true;
            }

            return false;
        }
    }

    public bool IsAboutToWalkOffLedge_TightCheck
    {
        get
        {
            var check = floorCheckPoint.Position;
            return !game.HasBlockOnPoint(Tilted(new Vector2(CenterPointPosition.X, check.Y), check));
        }
    }

    public bool HasBlockOrTrapInFront => game.TotalBlocksOrTrapsOnPoint(Tilted(Object.Position, wallCheckPoint.Position)) > 0;

    /// <summary>Something that turns or runs to and fro will hurt it there, sooner or later.</summary>
    public bool IsInWayOfTrap => game.dungeonRoom.FindTrapInWay(ColliderBounds) != null;

    public bool IsAboutToWalkIntoWayOfTrap
    {
        get
        {
            var own = ColliderBounds;
            float step = IsFacingWest ? -StepAhead : StepAhead;
            return game.dungeonRoom.FindTrapInWay(new Box(own.Min.PlusX(step), own.Max.PlusX(step))) != null && !IsInWayOfTrap;
        }
    }

    public bool IsAlmostOnLedge
    {
        get
        {
            if (IsGrounded || HasBlockOrTrapInFront)
                return false;
            var start = new Vector2(floorCheckPoint.Position.X + (IsFacingWest ? -1f : 1f), Object.Position.Y);
            return game.TotalBlocksInPath(start, start - new Vector2(0f, 1.5f)) > 0;
        }
    }

    public bool IsOverChasm => !IsGrounded && !game.HasBlockOnPoint(centerPoint.Position - new Vector2(0f, 2f));

    public bool HasRoomToJump
    {
        get
        {
            if (flipper.IsFlipping)
                return false;
            var from = CenterPointPosition;
            float behind = CurrentRoomTiltedAngle == 0f ? backWallClearancePoint.Position.X : from.X;
            return game.TotalBlocksAndTrapsInPath(from, new Vector2(behind, from.Y + JumpRoom)) == 0 &&
                game.TotalBlocksAndTrapsInPath(from, from + new Vector2(0f, JumpRoom)) == 0;
        }
    }

    /// <summary>A free place beside somebody; the one to the east if there are two.</summary>
    public static void GetFreeBellyPositionInFrontOrBack(Vector2 targetCentre, out bool success, out Vector2 position)
    {
        for (int side = 1; side >= -1; side -= 2)
        {
            position = targetCentre + new Vector2(BellyOffset * side, 0f);
            success = game.TotalBlocksOrTrapsOnPoint(position) == 0;
            if (success)
                return;
        }

        (success, position) = (false, default);
    }
}
