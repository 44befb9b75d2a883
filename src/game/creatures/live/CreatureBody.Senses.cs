namespace Cindervale;

// Cheap questions about the walls and ledges around it; whoever leads a creature asks them every frame. In a room that leans, the places on the
// body lean with it.
public sealed partial class CreatureBody
{
    private const float JumpRoom = 3f; // units above the middle

    private Vector2 Tilted(Vector2 pivot, Vector2 point) => point with { Y = RoomTilt.TiltedHeight(pivot, point, CurrentRoomTiltedAngle) };

    public bool IsFacingSomethingSolid
    {
        get
        {
            var check = wallCheckPoint.Position;
            float height = eyePoint.Position.Y - check.Y;
            if (CurrentRoomTiltedAngle != 0f)
                height = MathF.Abs(height);
            var start = Tilted(new Vector2(CenterPointPosition.X, check.Y), check);
            return Physics.LineCast(start, start + new Vector2(0f, height), Layer.SolidForWalking).Any;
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

    /// <summary>A free place beside it with floor below; the one to the west if there are two.</summary>
    public void GetNearbyLedgeGroundPoint(out bool success, out Vector2 groundPoint)
    {
        var centre = centerPoint.Position;
        for (int side = -1; side <= 1; side += 2)
        {
            groundPoint = centre + new Vector2(1.5f * side, 0f);
            success = game.TotalBlocksOrTrapsOnPoint(groundPoint) == 0 && game.HasBlockOnPoint(groundPoint - new Vector2(0f, 1.5f));
            if (success)
                return;
        }

        (success, groundPoint) = (false, default);
    }

    /// <summary>
    /// To the nearest creature within reach to one side: from its middle and from just below its feet. -1 if there is none.
    /// </summary>
    public float DistanceToBlock(float horizontalOffset)
    {
        float nearest = -1f;
        var reach = new Vector2(horizontalOffset, 0f);
        Look(CenterPointPosition);
        Look(PositionForStandingOnCreatureCheck);
        return nearest;

        void Look(Vector2 from)
        {
            if (Physics.LineCast(from, from + reach, Layer.Creature_Bitmask, except: thisRigidbody).First is { } hit
                && (nearest < 0f || hit.Distance < nearest))
            {
                nearest = hit.Distance;
            }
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
