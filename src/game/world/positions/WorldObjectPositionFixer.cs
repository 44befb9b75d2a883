namespace Cindervale;

/// <summary>
/// Brings back what was pushed into the rock, through a closed door or out of the room: to where all was well a moment ago, else into the nearest open cell.
/// What lies still costs nothing.
/// </summary>
public abstract class WorldObjectPositionFixer : CinderBehaviour
{
    private const float SamePlace = 0.05f * 0.05f; // units, squared: less than what may sink into the rock unseen

    [Own] private Vector2 lastGoodPosition;
    [Own] private bool lastGoodPositionIsValid;
    [Own] private bool positionHasBeenVerified;
    [Own] private int frameInitialized;

    /// <summary>Where it surely fits, if it does not fit where it appeared: the middle of the body from which it burst.</summary>
    [Own] private Vector2? parentWorldPosition;

    protected abstract Engine.Body? Rigidbody { get; }

    /// <summary>Its middle must be in the room.</summary>
    protected abstract Vector2 Centre { get; }

    /// <summary>Whether it would be well placed if it were moved by so much.</summary>
    protected abstract bool PositionIsOkay(Vector2 shift);

    /// <summary>Locked up things may be where they are, and some creatures slip through.</summary>
    protected virtual bool MindsDoors => true;

    /// <summary>From the cell's middle to where its object stands.</summary>
    protected virtual Vector2 PlaceInCell => Vector2.Zero;

    /// <summary>It begins a new life where it is now.</summary>
    public void InitFixer(Vector2? newParentWorldPosition = null)
    {
        Forget();
        parentWorldPosition = newParentWorldPosition;
        lastGoodPosition = newParentWorldPosition ?? Object.Position;
        frameInitialized = Clock.FrameNumber;
    }

    public void UnverifyPosition() => positionHasBeenVerified = false;

    private void Forget()
    {
        (lastGoodPosition, lastGoodPositionIsValid) = (Object.Position, false);
        UnverifyPosition();
    }

    public override void OnDisabled()
    {
        lastGoodPositionIsValid = false;
        UnverifyPosition();
    }

    public override void Late()
    {
        if (Clock.Scale <= 0f || Clock.FrameNumber == frameInitialized)
            return;
        if (!game.dungeonRoom.IsReady || game.dungeonRoomTransitioner.IsHidingTheRoomCompletelyBlack)
        {
            Forget(); // it is being put into another room
            return;
        }

        if (lastGoodPositionIsValid && positionHasBeenVerified && Vector2.DistanceSquared(Object.Position, lastGoodPosition) < SamePlace)
            return;
        if (IsOkay(Vector2.Zero) || MoveToParentPosition())
        {
            (lastGoodPosition, lastGoodPositionIsValid, parentWorldPosition) = (Object.Position, true, null);
            OnPositionIsOkay();
        }
        else
        {
            MoveTo(lastGoodPosition);
            OnRestored();
        }

        if (positionHasBeenVerified)
            return;
        if (!game.IsInRoom(Centre) && FindNearestOpenPlace() is { } place)
            MoveTo(lastGoodPosition = place);
        positionHasBeenVerified = true;
    }

    protected virtual void OnPositionIsOkay() { }
    protected virtual void OnRestored() { }

    private bool IsOkay(Vector2 shift) => PositionIsOkay(shift)
        && !(MindsDoors && game.dungeonRoom.IsShutOff(Object.Position + shift) && !game.dungeonRoom.IsShutOff(lastGoodPosition));

    private bool MoveToParentPosition()
    {
        if (parentWorldPosition is not { } place || !IsOkay(place - Object.Position))
            return false;
        MoveTo(place);
        return true;
    }

    private void MoveTo(Vector2 place)
    {
        Object.Position = place;
        if (Rigidbody is { } body)
            body.Velocity = Vector2.Zero;
    }

    private Vector2? FindNearestOpenPlace()
    {
        if (game.dungeonRoom.CurrentDungeonRoomStruct is not { } room)
            return null;
        Vector2? nearest = null;
        float smallest = float.PositiveInfinity;
        float angle = game.dungeonRoom.CurrentAngle;
        foreach (var cell in room.wallVectors)
        {
            var place = RoomTilt.TiltAboutRoom(cell * DungeonRoom.Scale, angle);
            float distance = Vector2.DistanceSquared(place, lastGoodPosition);
            if (distance < smallest && !game.dungeonRoom.IsShutOff(place) && !game.HasBlockOnPoint(place)) // a closed door fills its cell
                (nearest, smallest) = (place, distance);
        }

        return nearest is not { } found ? null : IsOkay(found + PlaceInCell - Object.Position) ? found + PlaceInCell : found;
    }
}

/// <summary>
/// Whoever is struck hard, or leaps too far, stays in the room all the same. Looks again now and then, because the room can change around somebody who stands
/// still.
/// </summary>
public sealed class CreaturePositionFixer : WorldObjectPositionFixer
{
    private const float Sinking = 0.1f; // units that feet may be below the edge of the floor: the weight presses them in, and floors can lean
    private const float Squeezing = 0.2f; // units that a crowd may press somebody into a wall

    // Seconds from one look to the next, also while time runs slowly.
    private const float PlayerPause = 1f;
    private const float LongestPause = 2f;

    public CreatureBody creatureBody = null!;

    private readonly Timer timer_unverify = new() { useUnscaledTime = true };

    protected override Engine.Body Rigidbody => creatureBody.thisRigidbody;
    protected override Vector2 Centre => creatureBody.CenterPointPosition;
    protected override bool MindsDoors => !creatureBody.IsKitten;
    protected override Vector2 PlaceInCell => new(0f, -DungeonRoom.Scale * 0.5f); // on the floor

    public override void OnEnabled() => InitFixer();

    public override void Late()
    {
        if (!creatureBody.MainCreatureCollider.thisCollider.Enabled)
            return;
        if (creatureBody.katana_teleportedThisFrame)
            UnverifyPosition();
        if (timer_unverify.IsDone)
        {
            UnverifyPosition();
            timer_unverify.SetNewDuration(creatureBody.BelongsToAPlayer ? PlayerPause : game.seedFactory_generic.GetRandomFloat(PlayerPause, LongestPause));
        }

        base.Late();
    }

    protected override bool PositionIsOkay(Vector2 shift)
    {
        var centre = Centre + shift;
        var size = creatureBody.ColliderBounds.Size;
        var (side, shin) = (new Vector2(size.X * 0.5f - Squeezing, 0f), centre.PlusY(size.Y * -0.25f));
        return game.HasWallBehind(creatureBody.ColliderBottomWorldPosition.PlusY(Sinking) + shift) && game.IsInRoom(centre)
            && !game.HasBlockOnPoint(centre + side) && !game.HasBlockOnPoint(centre - side)
            && !game.HasBlockOnPoint(shin + side) && !game.HasBlockOnPoint(shin - side);
    }

    protected override void OnPositionIsOkay() => creatureBody.katana_teleportedThisFrame = false;

    protected override void OnRestored()
    {
        if (!creatureBody.katana_teleportedThisFrame)
            return;
        creatureBody.katana_teleportedThisFrame = false;
        creatureBody.FacePositionXImmediately(creatureBody.katana_facePositionX);
    }
}

/// <summary>Loot that bursts out of somebody who stood at a wall does not stay in the wall.</summary>
public sealed class GibPositionFixer : WorldObjectPositionFixer
{
    private const float Edge = 0.9f; // of the shape, which may lie in the ash or touch the ceiling a little

    public Gib gib = null!;

    protected override Engine.Body? Rigidbody => gib.thisRigidbody;
    protected override Vector2 Centre => gib.CenterPoint;

    /// <summary>Stuck is what is in rock from top to bottom. It must not hang in a trap either, where nobody can fetch it.</summary>
    protected override bool PositionIsOkay(Vector2 shift)
    {
        var centre = Centre + shift;
        var up = new Vector2(0f, gib.thisCollider.Bounds.Size.Y * 0.5f * Edge);
        return game.HasWallBehind(centre) && (IsFree(centre) || IsFree(centre + up) || IsFree(centre - up));
    }

    private static bool IsFree(Vector2 point) => game.TotalBlocksOrClingFixersOnPoint(point) == 0;
}
